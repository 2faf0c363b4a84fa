using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Town;

namespace Emberhold.Ui;

/// <summary>
/// The ways from anywhere to anywhere. One is taken at a time, under a cover that always lifts: what fails or lasts too long ends at home, with a word.
/// </summary>
public static class DirectionGoTo
{
    public static bool IsInBattle => Navigator.Main.IsScreenOpen(ScreenIds.Battles);

    private const float Patience = 40;

    internal static readonly Dictionary<ModeType, string> BattleScreens = new()
    {
        [ModeType.Campaign] = ScreenIds.battle_campaign_scene,
        [ModeType.DailyDungeon] = ScreenIds.battle_dungeon_scene,
        [ModeType.Arena] = ScreenIds.battle_arena_scene,
        [ModeType.Tower] = ScreenIds.battle_tower_scene,
        [ModeType.XmasRift] = ScreenIds.battle_tower_scene,
        [ModeType.LunarRift] = ScreenIds.battle_tower_scene,
        [ModeType.WorldBoss] = ScreenIds.battle_world_boss_scene,
        [ModeType.Labyrinth] = ScreenIds.battle_labyrinth_scene,
        [ModeType.HeroTrial] = ScreenIds.battle_hero_trial_scene,
        [ModeType.SpringBossRush] = ScreenIds.battle_boss_rush_scene,
        [ModeType.GoldenFallBossRush] = ScreenIds.battle_boss_rush_scene,
        [ModeType.HalloweenBossRush] = ScreenIds.battle_boss_rush_scene,
    };

    /// <summary>Where a mode is at home: the tab, what has to be open, and the windows that lead to it.</summary>
    private sealed record Home(
        TabHomeIds Tab,
        Func<IEnumerable<(string Key, object[] Args)>> Windows,
        bool IsOnline = false,
        EventOnlineType Event = EventOnlineType.None
    );

    private static readonly Dictionary<ModeType, Home> Homes = new()
    {
        [ModeType.DailyDungeon] = new(TabHomeIds.ShadowRealm, () => Dungeon((DungeonMode)Battle.MapId)),
        [ModeType.Tower] = new(TabHomeIds.ShadowRealm, () => Tower((TowerModeType)Battle.MapId)),
        [ModeType.Arena] = new(TabHomeIds.ShadowRealm, () => [(ScreenIds.arena_modal, [true])], IsOnline: true),
        [ModeType.WorldBoss] = new(TabHomeIds.ShadowRealm, () => [(ScreenIds.world_boss_modal, [])], IsOnline: true),
        [ModeType.Labyrinth] = new(TabHomeIds.ShadowRealm, () => [(ScreenIds.labyrinth_modal, [])]),
    };

    /// <summary>Where a currency is spent.</summary>
    private static readonly Dictionary<MoneyType, QuestGoToMessage> Spending = new()
    {
        [MoneyType.Gem] = new(TabHomeIds.Town, TypeBuilding.BlackMarket),
        [MoneyType.Bread] = new(TabHomeIds.Campaign, TypeBuilding.TownHall),
        [MoneyType.GearStone] = new(TabHomeIds.Heroes, TypeBuilding.TownHall),
        [MoneyType.ArenaTicket] = new(TabHomeIds.ShadowRealm, TypeBuilding.TownHall),
        [MoneyType.ArenaCoin] = new(TabHomeIds.ShadowRealm, TypeBuilding.TownHall),
        [MoneyType.HeroGachaTicket] = new(TabHomeIds.Town, TypeBuilding.Tavern),
        [MoneyType.HeroRateupGachaTicket] = new(TabHomeIds.Town, TypeBuilding.Tavern),
        [MoneyType.GearGachaTicket] = new(TabHomeIds.Town, TypeBuilding.Tavern),
        [MoneyType.GearRateupGachaTicket] = new(TabHomeIds.Town, TypeBuilding.Tavern),
        [MoneyType.SoulboundTicket] = new(TabHomeIds.Town, TypeBuilding.Tavern),
        [MoneyType.EidolonGachaTicket] = new(TabHomeIds.Town, TypeBuilding.Altar),
    };

    private sealed class Journey
    {
        public bool IsOn;
    }

    /// <summary>Somebody is on the way; other wishes are refused until the end.</summary>
    public static bool IsTravelling => Singleton<Journey>.Instance.IsOn;

    private static Navigator Screens => Navigator.Main;

    // ---- into a battle ----

    public static void GotoBattleCampaign(int map, int stage, DifficultType difficulty) =>
        Fight(new StageOrder(map, stage, difficulty));

    public static void GotoDungeonBattle(DungeonMode dungeon, int floor) => Fight(new DungeonOrder(dungeon, floor));

    public static void GotoVaultBattle(int vault, int level) => Fight(new VaultOrder(vault, level));

    public static void GotoWorldBossBattle() => Fight(new(ModeType.WorldBoss));

    public static void GotoArenaBattle() => Fight(new(ModeType.Arena));

    public static void GotoTowerBattle(TowerModeType tower, int floor) => Fight(new TowerOrder(tower, floor));

    public static void GotoRiftBattle(ModeType rift, int stage) => Fight(new RiftOrder(rift, stage));

    public static void GotoLabyrinthBattle(int level, int room, int subId) => Fight(new RoomOrder(level, room, subId));

    public static void GotoBossRushBattle(ModeType mode, int bossId) => Fight(new RushOrder(mode, bossId));

    /// <param name="modalSource">The view to come back to.</param>
    public static void GotoHeroTrialBattle(int heroId, int skinIndex, string modalSource) =>
        Fight(new TrialOrder(heroId, skinIndex, modalSource));

    /// <summary>The same battle once more.</summary>
    public static void ReloadBattle() => Fight(Battle.Order);

    // ---- home again ----

    public static Task GotoHome(TabHomeIds tab) => Travel(LoadingType.None, _ => GoHome(tab));

    public static Task GotoCampaign(CampaignCallbackType wish) =>
        Travel(LoadingType.None, _ => GoHome(TabHomeIds.Campaign, wish));

    /// <summary>To a dungeon, once it is open.</summary>
    /// <param name="floor">Where the player wants to go on.</param>
    public static Task GotoDungeonMode(DungeonMode mode, int floor = 0)
    {
        if (Dungeons.WhatIsMissing(mode) is not { } missing)
            return GotoMode(Homes[ModeType.DailyDungeon] with { Windows = () => Dungeon(mode, floor) });
        PopupUtils.ShowToastMessage(missing);
        return Task.CompletedTask;
    }

    /// <summary>To the windows of a mode; after a battle of it, to where it was started.</summary>
    public static Task GotoMode(ModeType mode) =>
        mode == ModeType.HeroTrial ? GotoMode(Trial())
        : Homes.TryGetValue(mode, out var home) ? GotoMode(home)
        : Festival.Of(mode) is { } festival
            ? GotoMode(
                new Home(
                    TabHomeIds.Town,
                    () => [(festival.Hub, []), (festival.Doors[0].Window, [])],
                    IsOnline: true,
                    festival.Type
                )
            )
        : mode == ModeType.Campaign ? GotoCampaign(CampaignCallbackType.GoSelectStage)
        : GotoHome(TabHomeIds.Town);

    // ---- to the start ----

    /// <summary>The game starts again from what is saved: in another language, or with restored data.</summary>
    public static Task GoToStartScene(LoadingType cover = LoadingType.None) => Travel(cover, async _ =>
        {
            await Leave();
            await Screens.PopToRootAsync(animate: false);
            await Screens.ReloadScreenAsync(ScreenIds.start_scene);
        });

    public static Task ReloadGame()
    {
        ArenaService.Instance.CleanCache();
        return GoToStartScene();
    }

    /// <summary>Whether there is a place where a currency is spent.</summary>
    public static bool CanUse(MoneyType money) => Spending.ContainsKey(money);

    /// <summary>Shows where a currency is spent.</summary>
    public static void UseResourceMoney(MoneyType money) =>
        GoTo(Spending.GetValueOrDefault(money, new(TabHomeIds.Town, TypeBuilding.TownHall))).Forget();

    /// <summary>Closes all windows and goes to a place of the home screen; out of a battle first home. What is still locked says why, and nothing else happens.</summary>
    public static async Task GoTo(QuestGoToMessage place)
    {
        if (place.TabHomeId == TabHomeIds.Town && Doors.WhatIsMissing(place.BuildingTarget) is { } missing)
        {
            PopupUtils.ShowToastMessage(missing);
            return;
        }
        await GoHomeFor(place);
        if (place.Page != "")
            Doors.Enter(place.BuildingTarget, place.Page, place.Guest);
    }

    /// <summary>To a window that is opened from the home screen, once its feature is open.</summary>
    public static async Task Open(FeatureType feature, TabHomeIds tab, string window, params object[] args)
    {
        if (
            feature != FeatureType.None
            && !(Connection.IsConnect(true, true) && FeatureUnlockUtils.CheckFeatureUnlock(feature, true))
        )
            return;
        await GoHomeFor(new(tab, TypeBuilding.Last));
        await Screens.LoadModalAsync(window, args);
    }

    private static async Task GoHomeFor(QuestGoToMessage place)
    {
        if (IsInBattle)
            await GotoHome(place.TabHomeId);
        else
            await Screens.PopAllModalAsync();
        MessageManager.Instance.PublisherGlobal(place);
        Greetings.Instance.Leave();
    }

    /// <summary>All battles begin here.</summary>
    private static void Fight(BattleOrder order)
    {
        if (IsTravelling || !BattleScreens.TryGetValue(order.Mode, out string? screen))
            return;
        if (!ViewBook.Has(screen))
        {
            PopupUtils.ShowComingSoon();
            return;
        }
        Battle.Take(order);
        Travel(LoadingType.StartBattle, async road =>
            {
                bool isReady = false;
                EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.LoadingBattleDone, (_, _) => isReady = true, road);
                await Leave();
                await Screens.PopToRootAsync(animate: false);
                Battle.Take(order);
                await Screens.LoadScreenAsync(new(screen, Animate: false));
                await Wait.Until(() => isReady, road.Token);
            })
            .Forget();
    }

    private static Task GotoMode(Home home)
    {
        // Asked now: on the way the battle is forgotten, and midnight may pass.
        var windows = home.Windows().ToList();
        return Travel(LoadingType.None, async _ =>
        {
            bool isReached = !home.IsOnline || Connection.IsConnect(true, true);
            await GoHome(home.Tab);
            if (!isReached)
                return;
            if (EventOnlineService.Instance.CheckEventOnlineOpen(home.Event))
                foreach (var (key, args) in windows)
                    await Screens.LoadModalAsync(new(key, Animate: false), args);
            else
                PopupUtils.ShowToastMessage("toast_message/event_has_end");
        });
    }

    /// <summary>A tried outfit leads back to the event that offered it; else to the hero's own, where it hangs.</summary>
    private static Home Trial()
    {
        var (source, skin) = (Battle.ModalSource, Battle.StageId);
        if (Festival.Find(source) is not { } festival)
            return new(TabHomeIds.Heroes, () =>
                [(ScreenIds.hero_info_main_modal, [Utils.GetIdHeroBySkinId(skin), Heroes(), skin % 1000])]
            );
        return new(
            TabHomeIds.Town,
            () =>
                festival.Doors.Any(door => door.Window == source)
                    ? [(festival.Hub, [skin]), (source, [skin])]
                    : [(source, [skin])],
            IsOnline: true,
            festival.Type
        );
    }

    /// <summary>The rarest first, and of these whoever is here.</summary>
    private static int[] Heroes() =>
        [
            .. Player
                .InventoryUserData.HeroItems.OrderByDescending(hero => hero.RarityType)
                .ThenByDescending(hero => hero.Unlock)
                .Select(hero => hero.HeroId),
        ];

    private static async Task GoHome(TabHomeIds tab, CampaignCallbackType wish = CampaignCallbackType.None)
    {
        bool wasInBattle = IsInBattle;
        await Leave();
        if (wasInBattle)
            await Screens.PopToRootAsync(animate: false);
        await Screens.ReloadScreenAsync(ScreenIds.home_scene, tab, wish);
    }

    /// <summary>Nothing of the place behind comes along.</summary>
    private static async Task Leave()
    {
        await Screens.PopAllModalAsync(animate: false);
        if (IsInBattle)
            (Battle.GameState, Battle.ModeType) = (GameState.None, ModeType.None);
        UnitPools.Clear();
        MessageManager.Instance.PublisherGlobal(new RemoveAllHeroMessage());
    }

    /// <summary>What every way has in common. The lifetime given to the steps ends with the journey.</summary>
    public static async Task Travel(LoadingType cover, Func<Lifetime, Task> steps)
    {
        var journey = Singleton<Journey>.Instance;
        if (journey.IsOn)
            return;
        journey.IsOn = true;
        // A battle may have been left in its pause, or at double speed.
        Time.Scale = 1;
        using var road = new Lifetime();
        try
        {
            await Screens.ShowActivity(ScreenIds.loading_activity, cover);
            await InTime(steps(road));
        }
        catch (Exception e)
        {
            Log.Exception(e, nameof(DirectionGoTo));
            try
            {
                await InTime(GoHome(TabHomeIds.Town));
            }
            catch (Exception again)
            {
                Log.Exception(again, nameof(DirectionGoTo));
            }
            PopupUtils.ShowToastMessage(LocalizeUtils.GetText("toast_message/error_support_discord"));
        }
        finally
        {
            journey.IsOn = false;
            Pictures.GiveBack();
            await Screens.HideActivity(ScreenIds.loading_activity);
        }
    }

    private static async Task InTime(Task steps)
    {
        if (await Task.WhenAny(steps, Wait.RealSeconds(Patience)) != steps)
            throw new TimeoutException($"Nobody arrived within {Patience} seconds.");
        await steps;
    }

    private static IEnumerable<(string, object[])> Dungeon(DungeonMode mode, int floor = 0)
    {
        yield return (ScreenIds.dungeon_modal, []);
        if (mode != DungeonMode.RuneDungeon)
        {
            yield return (ScreenIds.dungeon_mode_modal, [mode, floor]);
            yield break;
        }
        yield return (ScreenIds.dungeon_rune_mode_modal, []);
        int rune = Battle.StagePrefId;
        if (
            Tables
                .GetData<DungeonDataConfig>()
                .RuneModes.Any(row => row.ModeId == rune && row.DayOpen.Contains(TimeManager.DayOfWeek))
        )
            yield return (ScreenIds.dungeon_rune_diff_modal, [rune]);
    }

    private static IEnumerable<(string, object[])> Tower(TowerModeType mode)
    {
        yield return (ScreenIds.tower_main_modal, []);
        if (
            mode == TowerModeType.MainTower
            || Tables.GetData<TowerConfigData>().CheckDayUnlockSubTower(mode, (int)TimeManager.DayOfWeek)
        )
            yield return (ScreenIds.tower_mode_modal, [mode]);
    }
}
