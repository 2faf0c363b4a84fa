/*
 * Checks that an area of foes works through its waves and reports itself clear, and that the
 * battle at home moves from place to place. Most tests build a SpawnEnemyControl from rows made by
 * Foes, let game time pass and look at who is alive in it. The last test runs IdleCampaignControl
 * with a real team and has to give workers real time as well, through Wait and Watch. The default
 * tables are opened for each test and replaced by the empty ones afterwards, because tables are
 * shared by all tests.
 */
using Emberhold.Battles;
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Qa;
using Emberhold.Units;
using Emberhold.Units.Enemies;
using Emberhold.Units.Targeting;

namespace Emberhold.Tests;

/// <summary>Waves end, whatever happens to those who come in them.</summary>
public sealed class WaveTests : IDisposable
{
    /// <summary>
    /// An enemy id for which nobody appears: a wave made of it alone must be passed over and not
    /// waited for.
    /// </summary>
    private const int Nobody = 4999;

    private readonly HeadlessHost host = new();
    private readonly Lifetime lifetime = new();

    public WaveTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
    }

    public void Dispose()
    {
        lifetime.End();
        host.Dispose();
        EmptyTables.Open();
    }

    /// <summary>
    /// A ratio of 0 doesn't mean never: rows that leave it out do bring their foes, while 1e-9f
    /// brings practically nobody.
    /// </summary>
    private static WaveConfigItem Foes(int wave, int enemyId = 4001, int number = 1, float ratio = 0) =>
        new()
        {
            Id = 7,
            WaveId = wave,
            EnemyId = enemyId,
            EnemyLevel = 1,
            EnemyNumber = number,
            RatioSpawn = ratio,
        };

    private SpawnEnemyControl Open(float triggerRadius, params WaveConfigItem[] rows)
    {
        SpawnEnemyControl area = new(7, new(5, 5), rows, lifetime, triggerRadius);
        host.Run(area.Open);
        return area;
    }

    /// <summary>
    /// The unit is its own attacker, so no second one is needed; 1e9 is far above the health of
    /// those who come here.
    /// </summary>
    private static void Kill(CharacterModel unit) =>
        unit.Interactable!.GetHit(unit.GetDamageInfo(1e9f, DamageType.DIRECT, DamageSource.FromOther, unit, unit));

    [Fact]
    public void Waves_go_on_over_those_who_never_come_or_vanish()
    {
        List<int> cleared = [];
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.AreaClear,
            id =>
            {
                if (id == 7)
                    cleared.Add(7);
            },
            lifetime
        );
        // Wave 0 brings nobody, wave 1 brings three and its unlikely row none, and wave 2 has no
        // rows at all. The area must get over both gaps by itself.
        var area = Open(0, Foes(0, Nobody), Foes(1, number: 3), Foes(1, ratio: 1e-9f), Foes(3, number: 2));
        host.Run(1);
        Assert.Equal(3, area.ListCharacterAlive.Count);

        // All three are taken out before the first is killed, since the list changes as they go.
        // One dies, one is destroyed and one is hidden; only if each counts as gone do the two of
        // wave 3 come.
        var (dead, gone, hidden) = (area.ListCharacterAlive[0], area.ListCharacterAlive[1], area.ListCharacterAlive[2]);
        Kill(dead);
        gone.OwnerTransform!.Destroy();
        hidden.OwnerTransform!.SetActive(false);
        host.Run(1);
        Assert.Equal(2, area.ListCharacterAlive.Count);
        Assert.False(area.IsClear);

        // ToArray is needed because killing a unit changes the list that is being walked.
        foreach (var unit in area.ListCharacterAlive.ToArray())
            Kill(unit);
        host.Run(0.1f);
        Assert.True(area.IsClear);
        Assert.Equal([7], cleared);
    }

    /// <summary>A chest by the road may sleep on. Where it decides the battle, nobody would look for the last foe in it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_chest_comes_out_when_the_battle_waits_for_nobody_else(bool counts)
    {
        // The units stand in the list in the order of the rows: the chest is 0, the ordinary foe
        // 1.
        var area = Open(0, Foes(0, 10001), Foes(0));
        area.Counts = counts;
        var chest = (Sleeper)area.ListCharacterAlive[0].Character!;
        host.Run(3);
        Assert.False(chest.IsAwake);
        Kill(area.ListCharacterAlive[1]);
        host.Run(2);
        Assert.Equal(counts, chest.IsAwake);
    }

    [Fact]
    public void An_ambush_waits_for_the_team_and_comes_once()
    {
        var area = Open(3, Foes(0, number: 2));
        host.Run(1);
        Assert.Empty(area.ListCharacterAlive);
        Assert.False(area.IsClear);
        // The area lies at (5, 5) with a radius of 3; the team arrives 2 away from it, which is
        // inside.
        Team.CalculatePositionsAtTarget(new(5, 7));
        host.Run(1);
        Assert.Equal(2, area.ListCharacterAlive.Count);
    }

    [Fact]
    public void At_home_the_team_beats_place_after_place_until_nobody_watches()
    {
        TestBattles.MakeTeams([2009, 3005, 1009], 100, []);
        var home = Wait(IdleCampaignControl.Open(lifetime));
        List<int> places = [];
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.AreaClear, id => places.Add(id), lifetime);
        home.Show();
        Watch(() => places.Count >= 4);
        // After the third place the first comes again. Watch looks only once per game second, so
        // more than four may be there, hence Take.
        Assert.Equal([1, 2, 3, 1], places.Take(4));

        // Others are sent, and change their clothes.
        TestBattles.MakeTeams([3018, 1001], 100, []);
        Watch(() => Team.GetAllHero(TeamType.Ally) is [{ UnitId: 3018 }, { UnitId: 1001 }]);
        Player.InventoryUserData.GetHero(3018)!.SkinId = 1;
        Watch(() => Team.GetAllHero(TeamType.Ally) is [{ UnitId: 3018, SkinId: 1 }, _]);

        home.Hide();
        host.Run(5);
        Assert.False(Battle.IsInMapIdle);
        Assert.Empty(FieldUnits.Instance.All);
        Assert.Equal(0, Team.NumberMember);

        // Plays up to 90 game seconds, one at a time, and sleeps after each so that workers get on
        // with their loading. The condition is asserted at the end, so running out of time fails
        // the test.
        void Watch(Func<bool> until)
        {
            for (int i = 0; i < 90 && !until(); i++)
            {
                host.Run(1, 1 / 30f);
                Thread.Sleep(5);
            }
            Assert.True(until());
        }
    }

    /// <summary>Workers read the map in their own time.</summary>
    private T Wait<T>(Task<T> work)
    {
        while (!work.IsCompleted)
        {
            host.Step(0.002f);
            Thread.Sleep(1);
        }
        // GetResult throws the error of a failed task itself, not wrapped in an AggregateException
        // as Result would.
        return work.GetAwaiter().GetResult();
    }
}
