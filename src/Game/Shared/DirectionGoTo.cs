using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Campaign;
using Emberhold.Events;
using Emberhold.Modes;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.Labyrinth;
using Emberhold.Modes.Towers;
using Emberhold.Town;
using Emberhold.Town.Stalls;

namespace Emberhold.Shared;

/// <summary>
/// The ways from anywhere to anywhere. One is taken at a time, under a cover
/// that always lifts: what fails or lasts too long ends at home, with a word.
/// </summary>
public static class DirectionGoTo
{
    public static bool IsInBattle => BattleScene.Current != null;

    private const float Patience = 40;

    /// <summary>Where a currency is spent.</summary>
    private static readonly Dictionary<MoneyType, QuestGoToMessage> Spending = new()
    {
        [MoneyType.Gold] = new(TabHomeIds.Heroes, TypeBuilding.TownHall),
        [MoneyType.Gem] = BlackMarket.Place,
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
        [MoneyType.PetGachaTicket] = new(TabHomeIds.Town, TypeBuilding.PetTree),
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

    public static void GotoWorldBossBattle() => Fight(new(ModeType.WorldBoss));

    public static void GotoArenaBattle() => Fight(new(ModeType.Arena));

    public static void GotoTowerBattle(TowerModeType tower, int floor) => Fight(new TowerOrder(tower, floor));

    public static void GotoLabyrinthBattle(int level, int room, int subId) => Fight(new RoomOrder(level, room, subId));

    /// <param name="modalSource">The view to come back to.</param>
    public static void GotoHeroTrialBattle(int heroId, int skinIndex, string modalSource, int chroma = 0) =>
        Fight(new TrialOrder(heroId, skinIndex, modalSource, chroma));

    /// <summary>The same battle once more.</summary>
    public static void ReloadBattle() => Fight(Battle.Order);

    // ---- home again ----

    public static Task GotoHome(TabHomeIds tab) => Travel(LoadingType.None, _ => GoHome(tab));

    public static Task GotoCampaign(CampaignCallbackType wish) => Travel(LoadingType.None, async _ =>
        {
            await GoHome(TabHomeIds.Campaign);
            await CampaignWays.Follow(wish);
        });

    /// <summary>To a dungeon, once it is open.</summary>
    /// <param name="floor">Where the player wants to go on.</param>
    public static Task GotoDungeonMode(DungeonMode mode, int floor = 0)
    {
        if (DungeonKinds.WhatIsMissing(mode) is not { } missing)
            return GoBack(DungeonKinds.WayBack(mode, floor));
        PopupUtils.ShowToastMessage(missing);
        return Task.CompletedTask;
    }

    /// <summary>To the windows of a mode; after a battle of it, to where it was started.</summary>
    public static Task GotoMode(ModeType mode) => GoBack(GameMode.Of(mode, Battle.MapId).Back());

    // ---- to the start ----

    /// <summary>The game starts again from what is saved: in another language, or with restored data.</summary>
    public static Task GoToStartScene(LoadingType cover = LoadingType.None) => Travel(cover, async _ =>
        {
            await Leave();
            await Screens.PopToRootAsync(animate: false);
            await Screens.ReloadScreenAsync(() => new StartScene());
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

    /// <summary>
    /// Closes all windows and goes to a place of the home screen; out of a battle
    /// first home. What is still locked says why, and nothing else happens.
    /// </summary>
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

    /// <summary>What opens a window that asks for nothing, for lists of windows.</summary>
    public static Func<Task> Window(string key) => () => Screens.LoadModalAsync(key);

    /// <summary>To a window that is opened from the home screen, once its feature is open.</summary>
    public static Task Open(FeatureType feature, TabHomeIds tab, string window) => Open(feature, tab, Window(window));

    public static async Task Open(FeatureType feature, TabHomeIds tab, Func<Task> window)
    {
        if (
            feature != FeatureType.None
            && !(Connection.IsConnect() && FeatureUnlockUtils.CheckFeatureUnlock(feature, isShowPopup: true))
        )
            return;
        await GoHomeFor(new(tab, TypeBuilding.Last));
        await window();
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
    public static void Fight(BattleOrder order)
    {
        if (IsTravelling || order.Mode == ModeType.None)
            return;
        Battle.Take(order);
        Travel(LoadingType.StartBattle, async road =>
            {
                bool isReady = false;
                EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.LoadingBattleDone, () => isReady = true, road);
                await Leave();
                await Screens.PopToRootAsync(animate: false);
                Battle.Take(order);
                await Screens.LoadScreenAsync(Battle.Mode.Screen, animate: false);
                await Wait.Until(() => isReady, road.Token);
            })
            .Forget();
    }

    private static Task GoBack(WayBack way)
    {
        // Asked now: on the way the battle is forgotten, and midnight may pass.
        var windows = way.Windows.ToList();
        return Travel(LoadingType.None, async _ =>
        {
            bool isReached = !way.IsOnline || Connection.IsConnect();
            await GoHome(way.Tab);
            if (!isReached)
                return;
            if (EventOnlineService.Instance.CheckEventOnlineOpen(way.Event))
                foreach (var open in windows)
                    await open();
            else
                PopupUtils.ShowToastMessage("toast_message/event_has_end");
        });
    }

    private static async Task GoHome(TabHomeIds tab)
    {
        bool wasInBattle = IsInBattle;
        await Leave();
        if (wasInBattle)
            await Screens.PopToRootAsync(animate: false);
        await HomeScene.Open(tab);
    }

    /// <summary>Nothing of the place behind comes along.</summary>
    private static async Task Leave()
    {
        await Screens.PopAllModalAsync(animate: false);
        Battle.Leave();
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
            await LoadingActivity.Show(cover);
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
            PopupUtils.ShowToastMessage("toast_message/error_support_discord");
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
}
