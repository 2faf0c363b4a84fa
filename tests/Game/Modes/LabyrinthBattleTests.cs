using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Units;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class LabyrinthBattleTests : PlayedTests
{
    /// <summary>What is asked wins half of the walks; luck decides nothing any more with three times as much.</summary>
    [Fact]
    public void A_team_that_is_stronger_than_asked_gets_through_all_rooms_of_the_labyrinth()
    {
        float asked =
            3 * Tables.GetData<LabyrinthDataConfig>().GetLevelConfig(1)!.RoomConfig[^1].GetRoomVariantConfig(1).StageInfo.RecCp;
        int level = 1;
        do TestBattles.MakeTeams(Heroes, ++level, []);
        while (TeamPower.Of(Player.FormationUserData.GetFormationData(FormationType.Labyrinth)) < asked);
        Open("labyrinth-1", level);
        Assert.Equal(ScreenIds.victory_dungeon_modal, End(900));
        Assert.Equal(1, Player.LabyrinthUserData.LevelHighest);
    }

    /// <summary>Whoever leaves after a fight comes back as the team stands there, not as it stood at the last blow.</summary>
    [Fact]
    public void Who_gets_up_after_a_fight_is_up_in_the_next_room_too()
    {
        Open("labyrinth-1", 200, [3026, 3005, 3018, 3016, 1009]);
        var run = Player.LabyrinthUserData;
        EnterRoom(1);
        var woken = HeroOf(3018);
        foreach (int id in new[] { 3018, 3016, 3026 })
            Beat(HeroOf(id));
        woken.ReviveCharacterDelay(2, 1).Forget();
        SweepRoom();
        // Nobody is left to hide from in a cocoon, and a friend is woken at once.
        Assert.True(run.DictCacheHero[3026].HpCache > 1 && run.DictCacheHero[3016].HpCache > 1);
        Assert.False(HeroOf(3026).IsDamageable);
        Assert.Equal(0, run.DictCacheHero[3018].HpCache);
        host.Run(3, 1 / 30f);
        Assert.True(woken.CurrentHp > 1);
        Assert.Equal(woken.CurrentHp, run.DictCacheHero[3018].HpCache);

        // The report tells of the whole walk, and the next one begins at nothing.
        BattleScene.Current!.BattleController.EndGame(false);
        Assert.NotEmpty(run.TrackingData);
        Open("labyrinth-1", 200);
        host.Run(3, 1 / 30f);
        Assert.Empty(run.TrackingData);
    }

    /// <summary>A break costs nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_skills_of_the_fallen_get_ready_in_the_next_room(bool leaves)
    {
        Open("labyrinth-1", 200);
        EnterRoom(1);
        HeroOf(3016).Character!.GetListAllSkill()![0].ExtendCurrentCooldown(30);
        Beat(HeroOf(3016));
        SweepRoom();
        if (leaves)
            TakeABreak();
        EnterRoom(2);
        var fallen = HeroOf(3016);
        float left = fallen.SkillModels![0].CurrentCooldown;
        host.Run(3, 1 / 30f);
        // Great blows hold the time for a moment.
        Assert.InRange(left - fallen.SkillModels[0].CurrentCooldown, 2, 3.1f);
        Assert.True(fallen is { IsDead: true, Untargetable: true } && !fallen.Character!.Animation!.IsVisible);
        fallen.ReviveCharacter(1);
        Assert.True(fallen is { IsDead: false, Untargetable: false } && fallen.Character.Animation.IsVisible);
    }

    /// <summary>His pets make him hardier only when he is there.</summary>
    [Fact]
    public void Nobody_gets_well_by_a_break()
    {
        Open("labyrinth-1", 200, pets: 9829);
        EnterRoom(1);
        SweepRoom();
        var hero = HeroOf(3016);
        float left = hero.MaxHp - 1;
        hero.SetCurrentHp(left, DamageSource.FromCheat);
        TakeABreak();
        Assert.Equal(left, HeroOf(3016).CurrentHp);
    }

    /// <summary>The gate looks open all the time, and the chest may be out of sight.</summary>
    [Fact]
    public void Who_steers_is_led_to_the_chest_of_a_swept_room()
    {
        Open("labyrinth-1", 200);
        EnterRoom(1);
        var map = BattleScene.Current!.BattleController.Map;
        Assert.Null(map.FirstErrand());
        SweepRoom();
        Assert.Equal(map.PlaceOf('C'), map.FirstErrand()?.Place);
    }

    [Fact]
    public void What_the_labyrinth_teaches_for_the_start_of_a_room_ends_with_its_time()
    {
        var secret = Tables
            .GetData<LabyrinthDataConfig>()
            .MasteryNodeConfig.Values.First(node =>
                node.BuffStat is { TriggerPoint: AffectTriggerPoint.OnStartBattle, TeamType: TeamType.Ally }
            );
        Open("labyrinth-1", 200);
        Player.LabyrinthUserData.DictMastery[secret.Id] = secret.LevelMax;
        Battle.IsAutoBattle = true;
        while (Player.LabyrinthUserData.RoomIdCurrent == 0 || Battle.GameState != GameState.Playing)
            Step();
        Assert.Equal(1, Running());
        // Nobody goes on to the next room meanwhile.
        Battle.IsAutoBattle = false;
        for (double end = Time.Now + secret.BuffStat!.Duration + 1; Time.Now < end; )
            Step();
        Assert.Equal(0, Running());

        static int Running() =>
            Team.Leader!.StatusEffects.Concat(Team.Leader.InnateEffects)
                .Count(effect => !effect.HasFinished && effect.StatusEffectModel is StatBuffEffectModel { SenderModel: null });

        void Step()
        {
            host.Step(1 / 30f);
            if (Battle.GameState == GameState.Prepare)
                Thread.Sleep(1);
        }
    }

    /// <summary>A nest lets out spiders whom nobody has to beat, and a cast may last longer than the fight.</summary>
    [Fact]
    public void Whoever_was_called_is_gone_with_his_room()
    {
        Begin("labyrinth-1", [3024, 3018]);
        EnterRoom(1);
        UnitsManager.Instance.CreateEnemy(10005, 1, Team.Leader!.PosWorld, []);
        SweepRoom();
        HeroOf(3024).Character!.GetListAllSkill()![0].ExecuteSkill();
        host.Run(2, 1 / 30f);
        Assert.DoesNotContain(FieldUnits.Instance.All, unit =>
            unit.CharacterModel is EnemyModel { IsDead: false } or HeroPetModel { IsDead: false }
        );
    }

    /// <summary>The last one stands on borrowed time, which ends with the room: the next walk doesn't begin with the fallen.</summary>
    [Fact]
    public void A_walk_that_is_lost_with_its_room_leaves_nothing()
    {
        Open("labyrinth-1", 200);
        EnterRoom(1);
        foreach (int id in Heroes)
            Beat(HeroOf(id));
        host.Run(3, 1 / 30f);
        Assert.Equal([3005], Team.GetAllHeroActive(TeamType.Ally).Select(hero => hero.UnitId));
        SweepRoom();
        Assert.Equal(GameState.EndGame, Battle.GameState);
        Assert.Empty(Player.LabyrinthUserData.DictCacheHero);
    }

    /// <summary>Workers still paint the next room, and then its foes would come to wherever he is.</summary>
    [Fact]
    public void Who_leaves_at_a_gate_meets_nobody_from_behind_it()
    {
        Begin("labyrinth-1");
        this.PostEvent(EventDispatcherIDs.AutoPlay, true);
        while (Battle.GameState != GameState.Prepare)
            host.Step(1 / 30f);
        host.Run(() => Navigator.Main.PopToRootAsync(animate: false));
        for (int i = 0; i < 200; i++)
        {
            host.Step(1 / 30f);
            Thread.Sleep(5);
        }
        Assert.DoesNotContain(FieldUnits.Instance.All, unit => unit.CharacterModel is EnemyModel);
    }

    private static CharacterModel HeroOf(int id) => Team.FindHero(TeamType.Ally, hero => hero.UnitId == id)!;

    private void TakeABreak()
    {
        host.Run(() => Navigator.Main.PopToRootAsync(animate: false));
        Battle.Take(new(ModeType.Labyrinth));
        Patiently(Navigator.Main.LoadScreenAsync(Battle.Mode.Screen, animate: false));
    }

    private void EnterRoom(int room)
    {
        Battle.IsAutoBattle = true;
        this.PostEvent(EventDispatcherIDs.AutoPlay, true);
        while (Player.LabyrinthUserData.RoomIdCurrent < room || Battle.GameState != GameState.Playing)
        {
            host.Step(1 / 30f);
            if (Battle.GameState == GameState.Prepare)
                Thread.Sleep(1);
        }
        this.PostEvent(EventDispatcherIDs.AutoPlay, false);
        Battle.IsAutoBattle = false;
    }

    private void SweepRoom()
    {
        while (!Player.LabyrinthUserData.IsRoomClear && Battle.GameState == GameState.Playing)
        {
            BattleScene.Current!.BattleController.Map.Foes.ToList().ForEach(Beat);
            host.Run(0.2f, 1 / 30f);
        }
    }
}
