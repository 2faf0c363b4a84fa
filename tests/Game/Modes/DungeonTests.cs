/*
 * Plays rune dungeon sweeps, a rune fight and the Agony tower's windows against the server clock.
 * Each test first moves that clock on by whole days until what it needs is open, then takes away
 * one condition at a time and checks that the way is barred. Clock, player and bag are shared
 * state, so the order of steps within a test matters.
 */
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Modes;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.Towers;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class DungeonTests : GameTests
{
    private static InventoryUserData Bag => Player.InventoryUserData;

    [Fact]
    public void A_vault_is_swept_when_it_is_open_was_won_and_paid_and_all_runes_find_room()
    {
        const int mode = 1,
            level = 9;
        while (DungeonKinds.UntilOpen(DungeonKinds.Table.RuneModes[mode]) > 0)
            TimeManager.AddTimeServer(ConfigStatic.TIME_SECONDS_OF_DAY);
        RewardUtils.AddReward(new(MoneyType.RuneDungeonKey, 5), "test");
        // Five keys are there, but level 9 has not been won yet.
        Assert.Null(Sweep(3));

        Player.DungeonUserData.RuneDungeon.AddPassLevel(mode, level);
        // Won now, but six runs ask for more than the five keys.
        Assert.Null(Sweep(6));
        // Now and then there is none.
        GameRandom.Rules.Seed(1);
        var runes = Sweep(3)!.Where(gift => gift.ResourceType == ResourceType.Rune).ToList();
        Assert.NotEmpty(runes);
        Assert.All(runes, rune => Assert.Equal(rune.ResourceId, Bag.GetGearItem(rune.ExtendData)?.FullId));

        // The next day has to be a closed one for this mode; the clock then goes back, so that the
        // full bag alone is what refuses.
        TimeManager.AddTimeServer(ConfigStatic.TIME_SECONDS_OF_DAY);
        Assert.Null(Sweep(1));
        TimeManager.AddTimeServer(-ConfigStatic.TIME_SECONDS_OF_DAY);
        Bag.CapacityItems = Bag.GetNumberGear();
        Assert.Null(Sweep(1));
        // 5 keys less 3 runs leaves 2, so no refused sweep took a key or left a rune.
        Assert.Equal((2, runes.Count), (Player.CurrencyRoamingData.GetMoney(MoneyType.RuneDungeonKey), Bag.GetNumberGear()));

        static List<ResourceDataExtra>? Sweep(int runs) =>
            DungeonKinds.Sweep(DungeonMode.RuneDungeon, level, runs, out _, runeMode: mode);
    }

    [Fact]
    public void Whoever_has_filled_the_bag_by_sweeping_fights_for_no_more_runes()
    {
        while (DungeonKinds.UntilOpen(DungeonKinds.Table.RuneModes[0]) > 0)
            TimeManager.AddTimeServer(ConfigStatic.TIME_SECONDS_OF_DAY);
        RewardUtils.AddReward(new(MoneyType.RuneDungeonKey, 1), "test");
        host.Run(() => DungeonRuneDiffModal.Open(0));
        Tap("level 0");
        // The bag fills up only after the level is chosen, so the tap on fight itself has to look
        // again.
        Bag.CapacityItems = Bag.GetNumberGear();
        Tap("fight");
        Assert.False(DirectionGoTo.IsTravelling);
    }

    [Fact]
    public void No_window_leads_into_a_tower_that_has_shut_at_midnight()
    {
        while (!IsOpen())
            TimeManager.AddTimeServer(ConfigStatic.TIME_SECONDS_OF_DAY);
        host.Run(() => TowerModeModal.Open(TowerModeType.Agony));
        FormationModal.Open(new(() => { }), FormationType.Agony);
        host.Run(() => SweepModal.Open(MoneyType.Gold, price: 1, _ => { }));
        Assert.Equal(3, Navigator.Main.Modals.Count());
        while (IsOpen())
            TimeManager.AddTimeServer(ConfigStatic.TIME_SECONDS_OF_DAY);
        // Moving the clock is not enough here: the event tells the three open windows of the new
        // day.
        Player.PostEvent(EventDispatcherIDs.RefreshNewDay);
        host.Run(1);
        Assert.Null(Navigator.Main.TopModal);

        static bool IsOpen() =>
            Tables.GetData<TowerConfigData>().CheckDayUnlockSubTower(TowerModeType.Agony, (int)TimeManager.DayOfWeek);
    }
}
