using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Battle;
using Emberhold.Campaign;
using Emberhold.Events;
using Emberhold.Heroes;
using Emberhold.Teams;
using Emberhold.Town;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Tutorial;

using static TabHomeIds;
using static TutorialGroup;

/// <summary>
/// All that new players learn, a line for each lesson. On every view the first one is given that is due and whose widget is there.
/// Conditions read what the player has done and never what was shown: nobody gets lost, wherever they stray or begin again.
/// </summary>
internal static class Lessons
{
    private const string Battle = ScreenIds.battle_campaign_scene, Victory = ScreenIds.victory_modal, Home = ScreenIds.home_scene, Map = ScreenIds.map_info_modal,
        Stage = ScreenIds.stage_info_modal, Team = ScreenIds.team_formation_modal, TownMap = ScreenIds.town_map_modal, Tavern = ScreenIds.tavern_modal,
        Guests = ScreenIds.tavern_summon_result, Hero = ScreenIds.hero_info_main_modal, Chest = ScreenIds.idle_reward_modal, Reward = ScreenIds.main_quest_float,
        Arena = ScreenIds.arena_modal, Rivals = ScreenIds.arena_find_opponent_modal, Rival = ScreenIds.review_opponent_modal, Altar = ScreenIds.altar_modal, Eidolon = ScreenIds.eidolon_info_main_modal;

    /// <summary>The main quests that it leads through; the next one is the way back to the slimes.</summary>
    public const int LedQuests = 8;

    /// <summary>She comes as the first reward.</summary>
    public const int Linnet = 1010;

    private const int EidolonLevel = 18;

    public static Lesson[] All { get; } =
    [
        // ---- the first evening: two fights, a tavern, a guest who glows, and a chest ----
        .. Quest(1, [
            Say(1, Battle, IsFighting),
            Steer(Battle),
            .. WayTo(1),
            Press(7, Stage, "fight"),
        ]),
        Claim(2, quest: 1),

        .. Quest(2, [
            Press(3, Victory, "next"),
            Press(4, Stage, "team", () => !IsInTeam(Linnet)),
            Press(5, Team, $"hero {Linnet}", () => !IsInTeam(Linnet)),
            Press(6, Team, "back"),
            Press(7, Stage, "fight"),
            .. WayTo(2),
        ]),
        Claim(8, quest: 2),

        .. Quest(3, [
            Press(9, Victory, "next"),
            Press(10, Stage, "fight"),
            .. WayTo(3),
        ]),
        Claim(11, quest: 3),

        .. Quest(4, [
            Press(12, Victory, "confirm"),
            Press(23, Map, "back"),
            .. WayToTavern(),
            Say(28, Tavern),
            Say(29, Tavern),
            Say(30, Tavern),
            Say(31, Tavern),
            Say(32, Tavern),
            Press(33, Tavern, "upgrade"),
        ]),
        Claim(34, quest: 4),

        .. Quest(5, [
            Press(36, Tavern, "summon 10", CanInvite),
            .. WayToTavern(CanInvite),
        ]),
        Say(37, Guests, IsLed),
        Press(0, Guests, "done", IsLed),
        Claim(38, quest: 5),

        .. Quest(6, [
            Press(39, Tavern, "back"),
            Press(40, Home, "heroes", () => CanRaiseGuest() && !IsAt(Heroes)),
            Press(41, Home, () => $"hero {Guest}", CanRaiseGuest),
            Press(42, Hero, "level-up", CanRaiseGuest),
        ]),
        Claim(43, quest: 6),

        .. Quest(7, [
            Press(44, Hero, "back"),
            Press(48, Stage, "team", GuestWaits),
            Press(49, Team, "place 1", () => GuestWaits() && IsTeamFull()),
            Press(50, Team, () => $"hero {Guest}", GuestWaits),
            Press(51, Team, "back"),
            Press(52, Stage, "fight"),
            .. WayTo(4),
        ]),
        Claim(53, quest: 7),

        .. Quest(8, [
            Press(22, Victory, "confirm"),
            Press(13, Map, "back"),
            Press(45, Home, "campaign", () => !IsAt(Campaign)),
            Say(14, Home),
            Press(15, Home, "claim"),
            Press(16, Chest, "collect"),
        ]),
        Claim(17, quest: 8),

        .. Quest(9, [
            Press(45, Home, "campaign", () => !IsAt(Campaign)),
            Press(18, Home, "fight"),
        ]),

        // ---- on their own: until stage 2-5 the way to the next fight glows ----
        .. While(() => IsDone(ClaimIdle) && !Player.CampaignUserData.StageClear(2, 5, DifficultType.Normal), [
            Glow(Home, "campaign", () => IsAt(TabHomeIds.Town)),
            Glow(Home, "fight", () => IsAt(Campaign)),
            Glow(Map, NextStage),
        ]),

        // ---- the Long Candle ----
        .. Later(TutTower, () => IsOpen(FeatureType.TowerOfDarkness, EventOnlineType.Tower), [
            Press(179, Victory, "confirm"),
            Press(180, Map, "back"),
            Press(181, Home, "realm", () => !IsAt(ShadowRealm)),
            Press(182, Home, ScreenIds.tower_main_modal),
            Press(0, ScreenIds.tower_main_modal, "MainTower"),
            Press(183, ScreenIds.tower_mode_modal, "fight"),
        ]),

        // ---- the Friendly Ring: first a team for the times when you're out, then a rival ----
        .. Later(ArenaDefFormation, () => IsOpen(FeatureType.Arena, EventOnlineType.Arena), [
            Press(165, Victory, "confirm"),
            Press(166, Map, "back"),
            Press(167, Home, "realm", () => !IsAt(ShadowRealm)),
            Press(168, Home, Arena),
            Press(169, Arena, "defence"),
            Press(170, Team, "auto"),
        ]),
        .. Later(ArenaFight, () => IsOpen(FeatureType.Arena, EventOnlineType.Arena), [
            Press(171, Team, "back"),
            Press(172, Arena, "find", () => Holds(MoneyType.ArenaTicket, 1)),
            Press(173, Rivals, "fight *", () => Holds(MoneyType.ArenaTicket, 1)),
            Press(177, Rival, "fight", () => Holds(MoneyType.ArenaTicket, 1)),
            Say(178, ScreenIds.victory_arena_modal),
            Say(178, ScreenIds.defeat_arena_modal),
        ]),

        // ---- the altar: build it, ring for somebody big, train them, take them along ----
        .. Later(TutUpgradeAltar, () => IsOpen(FeatureType.AltarBuilding) && BuildingManager.CanStart(TypeBuilding.Altar), [
            .. WayToAltar(),
            Press(187, Altar, "upgrade"),
        ]),
        .. Later(TutGachaEidolon, () => IsOpen(FeatureType.GachaEidolon), [
            .. WayToAltar(),
            Press(188, Altar, "tab eidolon-ticket", () => !Shows(Altar, "summon 10")) with { First = FirstGifts.PayForEidolons },
            Press(189, Altar, "summon 10", () => Holds(MoneyType.EidolonGachaTicket, 10)),
        ]),
        .. Later(TutUpgradeEidolon, () => Friend > 0, [
            Press(0, Guests, "done"),
            .. While(CanRaiseFriend, WayToAltar()),
            Press(190, Altar, "tab eidolon-face", () => CanRaiseFriend() && !Shows(Altar, "eidolon *")),
            Press(191, Altar, () => $"eidolon {Friend}", CanRaiseFriend),
            Press(192, Eidolon, "level-up", CanRaiseFriend),
            Press(193, Eidolon, "back"),
        ]),
        .. Later(TutEquipEidolon, () => Friend > 0 && IsOpen(FeatureType.Eidolon1st) && !Fighters.GetListEidolon().Any(id => id > 0), [
            Press(194, Altar, "back"),
            Press(195, Home, "campaign", () => !IsAt(Campaign)),
            Press(196, Home, "fight"),
            Press(197, Map, NextStage),
            Press(198, Stage, "team"),
            Press(0, Team, "tab eidolon-face", () => !Shows(Team, "unit *")),
            Press(199, Team, () => $"unit {Friend}"),
        ]),

        // ---- the giant, and the hard road ----
        .. Later(TutWorldBoss, () => IsOpen(FeatureType.RailBoss, EventOnlineType.WorldBoss), [
            Press(200, Victory, "confirm"),
            Press(201, Map, "back"),
            Press(202, Home, "realm", () => !IsAt(ShadowRealm)),
            Press(203, Home, ScreenIds.world_boss_modal),
            Press(204, ScreenIds.world_boss_modal, "team"),
        ]),
        .. Later(TutHardCampaign, () => IsOpen(FeatureType.HardCampaign), [
            Press(205, Victory, "confirm"),
            Press(207, Map, "tab hard-map"),
        ]),
    ];

    // ---- lines of the table ----

    private static Lesson Say(int step, string on, Func<bool>? when = null) => new(LessonKind.Say, step, on, () => "", () => !Player.TutorialUserData.CheckStepComplete(step) && when?.Invoke() != false);

    private static Lesson Press(int step, string on, string what, Func<bool>? when = null) => Press(step, on, () => what, when);

    private static Lesson Press(int step, string on, Func<string> what, Func<bool>? when = null) => new(LessonKind.Press, step, on, what, when ?? Always);

    /// <summary>The reward of a main quest, with all of its window in the light.</summary>
    private static Lesson Claim(int step, int quest) => Press(step, Reward, "claim quest", () => TutorialManager.Instance.Pays(quest)) with { ShowsWindow = true };

    private static Lesson Glow(string on, string what, Func<bool> when) => new(LessonKind.Glow, 0, on, () => what, when);

    private static Lesson Glow(string on, Func<string> what) => new(LessonKind.Glow, 0, on, what, Always);

    private static Lesson Steer(string on) => new(LessonKind.Steer, 0, on, () => "stick", IsFighting);

    private static IEnumerable<Lesson> While(Func<bool> isOn, IEnumerable<Lesson> lessons) => lessons.Select(lesson => lesson with { When = () => isOn() && lesson.When() });

    /// <summary>While a main quest is to be done.</summary>
    private static IEnumerable<Lesson> Quest(int quest, IEnumerable<Lesson> lessons) => While(() => TutorialManager.Instance.AsksFor(quest), lessons);

    /// <summary>A chapter for those who have come so far. All of them need a connection.</summary>
    private static IEnumerable<Lesson> Later(TutorialGroup group, Func<bool> isOpen, IEnumerable<Lesson> lessons) => While(() => !IsLed() && !IsDone(group) && isOpen() && Connection.IsConnect(false, true), lessons);

    /// <summary>From wherever somebody is to a stage of the first map.</summary>
    private static IEnumerable<Lesson> WayTo(int stage) =>
        [Press(45, Home, "campaign", () => !IsAt(Campaign)), Press(46, Home, "fight"), Press(stage == 4 ? 47 : 19, Map, $"stage {stage}")];

    private static IEnumerable<Lesson> WayToTavern(Func<bool>? when = null) => While(when ?? IsTavernToBuild,
        [Press(24, Home, "town", () => !IsAt(TabHomeIds.Town)), Press(27, Home, "enter Tavern"), Press(25, Home, "map", () => IsFarFrom(TypeBuilding.Tavern)), Press(26, TownMap, "Tavern")]);

    private static IEnumerable<Lesson> WayToAltar() =>
        [Press(186, Home, "enter Altar"), Press(184, Home, "map", () => IsFarFrom(TypeBuilding.Altar)), Press(185, TownMap, "Altar")];

    private static string NextStage() => CampaignProgress.Next(CampaignProgress.Player.Difficult) is { } next ? $"stage {next.StageId}" : "";

    // ---- conditions ----

    private static BaseUserData Player => BaseUserData.Instance;

    private static bool Always() => true;

    private static bool IsLed() => TutorialManager.Instance.IsLeading;

    private static bool IsDone(TutorialGroup group) => TutorialManager.Instance.CheckCompleteGroupTutorial(group);

    private static bool IsOpen(FeatureType feature, EventOnlineType mode = EventOnlineType.None) =>
        FeatureUnlockUtils.CheckFeatureUnlock(feature) && (mode == EventOnlineType.None || EventOnlineService.Instance.CheckEventOnlineOpen(mode));

    private static bool IsFighting() => GameplayDataManager.Instance.GameState is GameState.Playing or GameState.Pause;

    private static bool IsAt(TabHomeIds tab) => Navigator.Main.Screen is HomeScene home && home.Current == tab;

    private static bool Shows(string view, string what) => Navigator.Main.TopModal is { } top && top.Key == view && top.Find(what) != null;

    /// <summary>In town, but neither there nor on the way.</summary>
    private static bool IsFarFrom(TypeBuilding building) => Navigator.Main.Screen is HomeScene { Current: TabHomeIds.Town } home && home[TabHomeIds.Town] is TownTab { HasTown: true } town && town.With != building;

    private static bool Holds(MoneyType money, int amount) => Player.CurrencyRoamingData.GetMoney(money) >= amount;

    private static bool IsTavernToBuild() => Player.BuildingUserData.TavernUserData.BuildingData is { BuildingLevel: 0, EndUpgradeTime: 0 };

    private static bool CanInvite() => Holds(MoneyType.HeroGachaTicket, ConfigStatic.SUMMON_10);

    /// <summary>The first who came whole and glows; 0 while nobody has.</summary>
    private static int Guest => Player.InventoryUserData.GetListHeroUnlocked().Find(hero => hero.RarityType == RarityType.Legendary)?.HeroId ?? 0;

    /// <summary>The first eidolon who woke up.</summary>
    private static int Friend => Player.InventoryUserData.GetAllEidolonUnlocked().FirstOrDefault()?.ID ?? 0;

    private static bool CanRaiseGuest() => Guest > 0 && CanRaise(Guest);

    private static bool CanRaiseFriend() => Friend > 0 && Player.InventoryUserData.GetEidolon(Friend)!.Level < EidolonLevel && CanRaise(Friend);

    private static bool CanRaise(int unit) => Growth.Of(unit) is { } growth && growth.Level < growth.LevelCap && growth.LevelPrice.All(price => Holds(price.Money, price.Amount));

    private static bool GuestWaits() => Guest > 0 && !IsInTeam(Guest);

    private static FormationData Fighters => Player.FormationUserData.GetFormationData(FormationType.Campaign);

    public static bool IsInTeam(int hero) => Fighters.CheckHasHero(hero);

    private static bool IsTeamFull() => Fighters.GetNumberHeroInTeam() >= Player.FormationUserData.MaxHero;
}
