using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Campaign;
using Emberhold.Events;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Modes;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town;
using Emberhold.Town.Summoning;

namespace Emberhold.Tutorial;

using static TabHomeIds;
using static TutorialGroup;

/// <summary>
/// All that new players learn, a line for each lesson. On every view
/// the first one is given that is due and whose widget is there.
/// Conditions read what the player has done and never what was shown: nobody gets lost, wherever they stray or begin again.
/// </summary>
internal static class Lessons
{
    private const string Fight = ScreenIds.battle_campaign_scene,
        Victory = ScreenIds.victory_modal,
        Defeat = ScreenIds.defeat_modal,
        Home = ScreenIds.home_scene,
        Map = ScreenIds.map_info_modal,
        World = ScreenIds.world_map_modal,
        Stage = ScreenIds.stage_info_modal,
        Team = ScreenIds.team_formation_modal,
        TownMap = ScreenIds.town_map_modal,
        Tavern = ScreenIds.tavern_modal,
        Guests = ScreenIds.tavern_summon_result,
        Hero = ScreenIds.hero_info_main_modal,
        Chest = ScreenIds.idle_reward_modal,
        Reward = ScreenIds.main_quest_float,
        Market = ScreenIds.black_market_modal,
        Bakery = ScreenIds.bakery_modal,
        Hall = ScreenIds.town_hall_info_main_modal,
        Smithy = ScreenIds.blacksmith_modal,
        Dungeons = ScreenIds.dungeon_modal,
        Floors = ScreenIds.dungeon_mode_modal,
        Sending = ScreenIds.formation_modal,
        Gear = ScreenIds.gear_detail_modal,
        Hammer = ScreenIds.gear_enhance_modal,
        Arena = ScreenIds.arena_modal,
        Rivals = ScreenIds.arena_find_opponent_modal,
        Rival = ScreenIds.review_opponent_modal,
        Altar = ScreenIds.altar_modal,
        Eidolon = ScreenIds.eidolon_info_main_modal;

    /// <summary>She comes as the first reward.</summary>
    private const int Linnet = 1010;

    private const int EidolonLevel = 18;

    public static Lesson[] All { get; } =
    [
        // ---- the first evening: two fights, a tavern, a guest who glows, and a chest ----
        .. Quest(1, [Say(1, Fight, IsFighting), Steer(Fight), .. WayTo(1), Hint(7, Stage, "fight")]),
        Claim(2, quest: 1),
        // It appears with the fifth stage.
        Hint(35, Fight, "auto", () =>
            IsFighting()
            && !Player.CampaignUserData.EnableAutoPlay
            && !Player.CampaignUserData.StageClear(1, 5, DifficultType.Normal)
        ),
        .. Quest(
            2,
            [
                Hint(3, Victory, "next"),
                Press(4, Stage, "team", () => !IsInTeam(Linnet)),
                Press(5, Team, $"hero {Linnet}", () => !IsInTeam(Linnet)),
                Hint(6, Team, "back"),
                Hint(7, Stage, "fight"),
                .. WayTo(2),
            ]
        ),
        Claim(8, quest: 2),
        // Fights are lost when somebody stays at home.
        .. While(
            () => IsLed() && HasRoom(),
            [Hint(4, Defeat, "swap"), Hint(4, Stage, "team", () => !GuestWaits()), Hint(0, Team, "auto", () => !GuestWaits())]
        ),
        .. Quest(3, [Hint(9, Victory, "next"), Hint(6, Team, "back"), Hint(10, Stage, "fight"), .. WayTo(3)]),
        Claim(11, quest: 3),
        .. Quest(
            4,
            [
                Hint(12, Victory, "confirm"),
                Hint(23, Map, "back"),
                .. WayToTavern(IsTavernToBuild),
                .. Talk(Tavern, 28, 29, 30, 31, 32),
                Press(33, Tavern, "upgrade"),
            ]
        ),
        Claim(34, quest: 4),
        .. Quest(
            5,
            [
                .. While(
                    IsAtHeroes,
                    [
                        Hint(36, Tavern, "summon 10", () => Holds(MoneyType.HeroGachaTicket, ConfigStatic.SUMMON_10)),
                        // Whoever has called somebody alone before goes on one by one.
                        Hint(0, Tavern, "summon 1", CanInvite),
                    ]
                ),
                // Somebody who visits takes other tickets, and so does the gear counter.
                Hint(0, Tavern, "guest 0", CanInvite),
                Hint(0, Tavern, "tab hero-ticket", CanInvite),
                .. WayToTavern(CanInvite),
            ]
        ),
        // Her word comes when the show is over: before that there is nothing to point at, and cards still come where it would stand.
        Hint(37, Guests, "done", () =>
            IsLed() && Shows(Guests, "newcomer") && Navigator.Main.TopModal is TavernSummonResult { IsOver: true }
        ),
        Claim(38, quest: 5),
        .. Quest(
            6,
            [
                Hint(39, Tavern, "back"),
                Hint(40, Home, "heroes", () => CanRaiseGuest() && !IsAt(Heroes)),
                Hint(41, Home, () => $"hero {Guest}", CanRaiseGuest),
                Hint(42, Hero, "level-up", CanRaiseGuest),
            ]
        ),
        Claim(43, quest: 6),
        .. Quest(
            7,
            [
                Hint(44, Hero, "back"),
                Hint(48, Stage, "team", GuestWaits),
                Hint(49, Team, () => $"place {WeakestPlace}", () => GuestWaits() && IsTeamFull()),
                Hint(50, Team, () => $"hero {Guest}", GuestWaits),
                Hint(51, Team, "back"),
                Hint(52, Stage, "fight"),
                .. WayTo(4),
            ]
        ),
        Claim(53, quest: 7),
        .. Quest(
            8,
            [
                Hint(22, Victory, "confirm"),
                Hint(13, Map, "back"),
                Hint(45, Home, "campaign", () => !IsAt(Campaign)),
                Say(14, Home),
                Hint(15, Home, "claim"),
                Hint(16, Chest, "collect"),
            ]
        ),
        Claim(17, quest: 8),
        .. Quest(9, [Hint(45, Home, "campaign", () => !IsAt(Campaign)), Hint(18, Home, "fight")]),
        // ---- on their own, from errand to errand: everybody who opens a door in town has a few words to say ----
        .. Errand(10, [Hint(54, Victory, "next"), Hint(55, Stage, "fight")]),
        Claim(56, quest: 10),
        .. Errand(
            11,
            [
                Hint(57, Victory, "confirm"),
                Hint(58, Map, "back"),
                .. WayIn(TypeBuilding.BlackMarket, town: 59, map: 60, sign: 61, enter: 62),
                .. Talk(Market, 63, 64, 65, 66, 67),
                Hint(68, Market, "upgrade"),
            ]
        ),
        Claim(69, quest: 11),
        .. Errand(
            12,
            [
                Hint(70, Market, "tab market-tent", () => !Shows(Market, "buy")),
                Hint(71, Market, "buy"),
                .. WayIn(TypeBuilding.BlackMarket, town: 59, map: 60, sign: 61, enter: 62),
            ]
        ),
        Claim(72, quest: 12),
        .. Errand(
            13,
            [
                Hint(162, Market, "back"),
                Hint(163, Home, "campaign", () => !IsAt(Campaign)),
                Hint(164, Home, "fight"),
                // A tap on the crown asks who shall wear it, and then everybody has one.
                Hint(161, Team, () => $"crown {PlaceOf(Guest)}", GuestFollows),
                Hint(160, Team, () => $"crown {Fighters.LeadSlot}", GuestFollows),
            ]
        ),
        .. Errand(
            17,
            [
                Hint(73, Victory, "confirm"),
                Hint(74, Map, "back"),
                .. WayIn(TypeBuilding.Bakery, town: 75, map: 76, sign: 77, enter: 78),
                .. Talk(Bakery, 79, 80, 81, 82, 83, 84),
                Hint(85, Bakery, "upgrade"),
            ]
        ),
        .. Errand(
            18,
            [
                .. While(
                    IsBaked,
                    [
                        Hint(87, Bakery, "collect"),
                        Hint(87, Home, "collect"),
                        .. WayIn(TypeBuilding.Bakery, town: 75, map: 76, sign: 77, enter: 78),
                    ]
                ),
                Hint(86, Bakery, "back"),
            ]
        ),
        // What keepers hand over waits for everybody, also for those who were ahead of the errand or too quick to hear of it.
        // It doesn't end with the last errand.
        .. While(
            () => !IsLed(),
            [
                Say(94, Dungeons, () => DungeonKinds.WhatIsMissing(DungeonMode.GoblinLair) == null),
                Say(137, Dungeons, () => DungeonKinds.WhatIsMissing(DungeonMode.SlimeCave) == null),
                // The hall can grow long before there are medals to spend.
                .. Talk(Hall, 101, 110),
                Say(154, Smithy, () => IsOpen(FeatureType.EquipmentEnhance)),
                Say(154, Hero, () => IsOpen(FeatureType.EquipmentEnhance)),
            ]
        ),
        .. Errand(
            22,
            [
                Hint(88, Victory, "confirm"),
                Hint(89, Map, "back"),
                Say(90, Home),
                Hint(91, Home, "realm", () => !IsAt(ShadowRealm)),
                Hint(92, Home, Dungeons),
                .. WayDown(DungeonMode.GoblinLair, door: 93, floor: 95, fight: 96),
            ]
        ),
        .. Errand(
            26,
            [
                Hint(97, Victory, "confirm"),
                Hint(98, Map, "back"),
                .. WayIn(TypeBuilding.TownHall, town: 99, map: 60, sign: 100, enter: 100),
                .. Talk(Hall, 102, 103, 104, 105, 106, 107, 108, 109),
                Hint(0, Hall, "tab medal", () => !Shows(Hall, "raise")),
                Hint(111, Hall, "raise"),
            ]
        ),
        // ---- gear: where it comes from, who wears it, and what a hammer does to it ----
        .. Errand(
            32,
            [
                Hint(112, Victory, "confirm"),
                Hint(113, Map, "back"),
                .. WayToGear(),
                .. Talk(Tavern, 118, 119, 120, 121),
                Hint(122, Tavern, "tab gear-ticket"),
            ]
        ),
        .. Errand(
            33,
            While(
                () => Holds(MoneyType.GearGachaTicket, ConfigStatic.SUMMON_10),
                [
                    .. WayToGear(),
                    Hint(122, Tavern, "tab gear-ticket", () => !IsAtGear()),
                    Say(123, Tavern, IsAtGear),
                    Hint(124, Tavern, "summon 10", IsAtGear),
                ]
            )
        ),
        .. Errand(34, [Hint(125, Tavern, "back"), .. WayToHangers()]),
        .. Errand(
            36,
            [
                Hint(130, Victory, "confirm"),
                Hint(131, Map, "back"),
                .. Talk(Home, 132, 133),
                Hint(134, Home, "realm", () => !IsAt(ShadowRealm)),
                Hint(135, Home, Dungeons),
                .. WayDown(DungeonMode.SlimeCave, door: 136, floor: 138, fight: 139),
            ]
        ),
        .. Errand(
            38,
            [
                Hint(140, Victory, "confirm"),
                Hint(141, Map, "back"),
                .. WayIn(TypeBuilding.Blacksmith, town: 142, map: 143, sign: 144, enter: 145),
                .. Talk(Smithy, 146, 147, 148, 149),
                Hint(150, Smithy, "upgrade"),
            ]
        ),
        .. Errand(
            39,
            [
                Hint(151, Smithy, "back"),
                // Whoever has asked for the best when there was nothing to wear.
                .. While(() => Wearer == 0 && HasCoat(), WayToHangers()),
                .. While(
                    () => Wearer > 0,
                    [
                        Hint(152, Home, "heroes", () => !IsAt(Heroes)),
                        Hint(153, Home, () => $"hero {Wearer}"),
                        Hint(156, Hero, () => $"{WornAt} 0", CanHammer),
                        Hint(155, Hero, "tab tunic", CanHammer),
                        Hint(157, Gear, "enhance", CanHammer),
                        Hint(158, Hammer, "enhance", CanHammer),
                    ]
                ),
            ]
        ),
        .. Errand(40, [Hint(159, Home, "campaign", () => !IsAt(Campaign))]),
        // ---- until stage 2-5 the way to what is to be done next glows ----
        .. While(
            () => !IsLed() && !Player.CampaignUserData.StageClear(2, 5, DifficultType.Normal),
            [
                Glow(Home, () => TabOf(Task), () => !IsAt(Task)),
                Glow(Home, () => "fight", () => IsAt(Campaign) && Task == Campaign),
                Glow(Map, NextStage, () => Task == Campaign),
            ]
        ),
        // ---- the Long Candle ----
        .. Later(
            TutTower,
            () => IsOpen(FeatureType.TowerOfDarkness, EventOnlineType.Tower),
            [
                Press(179, Victory, "confirm"),
                .. OffTheMap(180),
                Press(181, Home, "realm", () => !IsAt(ShadowRealm)),
                Press(182, Home, ScreenIds.tower_main_modal),
                Press(0, ScreenIds.tower_main_modal, "MainTower"),
                Press(183, ScreenIds.tower_mode_modal, "fight"),
            ]
        ),
        // ---- the Friendly Ring: first a team for the times when you're out, then a rival ----
        .. Later(
            ArenaDefFormation,
            () => IsOnline(FeatureType.Arena, EventOnlineType.Arena),
            [.. WayToRing(), Press(169, Arena, "defence"), Press(170, Team, "auto", () => IsOver(Arena))]
        ),
        .. Later(
            ArenaFight,
            () => IsOnline(FeatureType.Arena, EventOnlineType.Arena),
            [
                .. While(
                    CanPlayInRing,
                    [Press(171, Team, "back", () => IsOver(Arena)), .. WayToRing(), Press(172, Arena, "find")]
                ),
                // The list begins with the strongest, and a first fight should be won.
                Press(
                    173,
                    Rivals,
                    () => $"fight {Player.ArenaUserData.ArenaFindPlayerIdData.LastOrDefault()}",
                    () => Holds(MoneyType.ArenaTicket, 1)
                ),
                Press(174, Rival, "team", IsRingTeamEmpty),
                Press(175, Team, "auto", () => IsOver(Rival) && IsRingTeamEmpty()),
                Press(176, Team, "back", () => IsOver(Rival)),
                Press(177, Rival, "fight", () => Holds(MoneyType.ArenaTicket, 1)),
                Say(178, ScreenIds.victory_arena_modal),
                Say(178, ScreenIds.defeat_arena_modal),
            ]
        ),
        // ---- the altar: build it, ring for somebody big, train them, take them along ----
        .. Later(
            TutUpgradeAltar,
            () =>
                IsOpen(FeatureType.AltarBuilding)
                && Player.GetBuildingUpgradeDataByType(TypeBuilding.Altar) is { BuildingLevel: 0 }
                && BuildingManager.CanStart(TypeBuilding.Altar),
            [.. WayToAltar(), Press(187, Altar, "upgrade")]
        ),
        .. Later(
            TutGachaEidolon,
            // The tickets are given once. Whoever has called one by one goes on when there are ten again.
            () =>
                IsOpen(FeatureType.GachaEidolon)
                && (!FirstGifts.HasBell || Holds(MoneyType.EidolonGachaTicket, ConfigStatic.SUMMON_10)),
            [
                .. WayToAltar(),
                Press(188, Altar, "tab eidolon-ticket", () => !Shows(Altar, "summon 10")),
                Press(189, Altar, "summon 10", () => FirstGifts.HasBell),
            ]
        ),
        .. Later(
            TutUpgradeEidolon,
            () => Friend > 0,
            [
                .. While(
                    CanRaiseFriend,
                    [
                        Press(0, Guests, "done", () => IsOver(Altar)),
                        .. WayToAltar(),
                        Press(190, Altar, "tab eidolon-face", () => !Shows(Altar, "eidolon *")),
                        Press(191, Altar, () => $"eidolon {Friend}"),
                        Press(192, Eidolon, "level-up", IsAtFriend),
                    ]
                ),
                Press(193, Eidolon, "back", () => IsAtFriend() && Growth.Of(Friend).Level > 1),
            ]
        ),
        .. Later(
            TutEquipEidolon,
            () => Friend > 0 && IsOpen(FeatureType.Eidolon1st) && !Fighters.GetListEidolon().Any(id => id > 0),
            [
                Press(194, Altar, "back"),
                Press(195, Home, "campaign", () => !IsAt(Campaign)),
                Press(196, Home, "fight"),
                Press(197, Map, NextStage),
                Press(198, Stage, "team"),
                Press(0, Team, "tab eidolon-face", () => IsOver(Stage) && !Shows(Team, "unit *")),
                Press(199, Team, () => $"unit {Friend}", () => IsOver(Stage)),
            ]
        ),
        // ---- the giant, and the hard road ----
        .. Later(
            TutWorldBoss,
            () => IsOnline(FeatureType.RailBoss, EventOnlineType.WorldBoss),
            [
                Press(200, Victory, "confirm"),
                .. OffTheMap(201),
                Press(202, Home, "realm", () => !IsAt(ShadowRealm)),
                Press(203, Home, ScreenIds.world_boss_modal),
                Press(204, ScreenIds.world_boss_modal, "team"),
            ]
        ),
        .. Later(
            TutHardCampaign,
            () => IsOpen(FeatureType.HardCampaign),
            [Press(205, Victory, "confirm"), Press(0, World, "back"), Press(206, Home, "fight"), Press(207, Map, "tab hard-map")]
        ),
    ];

    // ---- lines of the table ----

    private static Lesson Say(int step, string on, Func<bool>? when = null) =>
        new(
            LessonKind.Say,
            step,
            on,
            () => "",
            () => !TutorialManager.Instance.CheckStepComplete(step) && when?.Invoke() != false
        );

    private static IEnumerable<Lesson> Talk(string on, params IEnumerable<int> steps) => steps.Select(step => Say(step, on));

    private static Lesson Press(int step, string on, string what, Func<bool>? when = null) => Press(step, on, () => what, when);

    private static Lesson Press(int step, string on, Func<string> what, Func<bool>? when = null) =>
        new(LessonKind.Press, step, on, what, when ?? Always);

    private static Lesson Hint(int step, string on, string what, Func<bool>? when = null) => Hint(step, on, () => what, when);

    private static Lesson Hint(int step, string on, Func<string> what, Func<bool>? when = null) =>
        new(LessonKind.Hint, step, on, what, when ?? Always);

    /// <summary>The reward of a main quest.</summary>
    private static Lesson Claim(int step, int quest) =>
        Hint(step, Reward, "claim quest", () => !IsDone(EndTutorial) && TutorialManager.Instance.Pays(quest));

    private static Lesson Glow(string on, Func<string> what, Func<bool> when) => new(LessonKind.Glow, 0, on, what, when);

    private static Lesson Steer(string on) => new(LessonKind.Steer, 0, on, () => "stick", IsFighting);

    private static IEnumerable<Lesson> While(Func<bool> isOn, IEnumerable<Lesson> lessons) =>
        lessons.Select(lesson => lesson with { When = () => isOn() && lesson.When() });

    /// <summary>While a main quest is to be done, and somebody leads.</summary>
    private static IEnumerable<Lesson> Quest(int quest, IEnumerable<Lesson> lessons) =>
        While(() => IsLed() && TutorialManager.Instance.AsksFor(quest), lessons);

    /// <summary>While a main quest is to be done, for those who are on their own.</summary>
    private static IEnumerable<Lesson> Errand(int quest, IEnumerable<Lesson> lessons) =>
        While(() => !IsLed() && TutorialManager.Instance.AsksFor(quest) && !IsDone(EndTutorial), lessons);

    /// <summary>A chapter for those who have come so far. All of them need a connection.</summary>
    private static IEnumerable<Lesson> Later(TutorialGroup group, Func<bool> isOpen, IEnumerable<Lesson> lessons) =>
        While(() => !IsLed() && !IsDone(group) && isOpen() && Connection.IsConnect(showNotify: false), lessons);

    /// <summary>Whoever has won the last stage of a map stands on the map of the world.</summary>
    private static IEnumerable<Lesson> OffTheMap(int step) => [Press(step, Map, "back"), Press(step, World, "back")];

    /// <summary>From wherever somebody is to a stage of the first map.</summary>
    private static IEnumerable<Lesson> WayTo(int stage) =>
        [
            Hint(45, Home, "campaign", () => !IsAt(Campaign)),
            Hint(46, Home, "fight"),
            Hint(stage == 4 ? 47 : 19, Map, $"stage 1-{stage}"),
        ];

    private static IEnumerable<Lesson> WayToTavern(Func<bool> when) =>
        While(when, WayIn(TypeBuilding.Tavern, town: 24, map: 25, sign: 26, enter: 27));

    private static IEnumerable<Lesson> WayToRing() =>
        [
            Press(165, Victory, "confirm"),
            .. OffTheMap(166),
            Press(167, Home, "realm", () => !IsAt(ShadowRealm)),
            Press(168, Home, Arena),
        ];

    private static IEnumerable<Lesson> WayToAltar() => WayIn(TypeBuilding.Altar, town: 0, map: 184, sign: 185, enter: 186);

    private static IEnumerable<Lesson> WayToGear() => WayIn(TypeBuilding.Tavern, town: 114, map: 115, sign: 116, enter: 117);

    /// <summary>To the first guest's gear, for the best that there is.</summary>
    private static IEnumerable<Lesson> WayToHangers() =>
        [
            Hint(126, Home, "heroes", () => !IsAt(Heroes)),
            Hint(127, Home, () => $"hero {Guest}"),
            Hint(129, Hero, "wear-best"),
            Hint(128, Hero, "tab tunic"),
        ];

    /// <summary>From the door of a dungeon to the fight on its next floor.</summary>
    private static IEnumerable<Lesson> WayDown(DungeonMode mode, int door, int floor, int fight) =>
        [
            Hint(door, Dungeons, $"{mode}"),
            .. While(
                () => Navigator.Main.Modals.Any(view => view is DungeonModeModal room && room.Mode == mode),
                [
                    Hint(floor, Floors, () => $"floor {Player.DungeonUserData.GetDungeonDataByMode(mode)!.CurrentStage + 1}"),
                    Hint(fight, Sending, "fight"),
                ]
            ),
        ];

    /// <summary>Through the town to somebody's door. The steps have the words for each part of the way.</summary>
    private static IEnumerable<Lesson> WayIn(TypeBuilding building, int town, int map, int sign, int enter) =>
        [
            Hint(town, Home, "town", () => !IsAt(TabHomeIds.Town)),
            Hint(enter, Home, $"enter {building}"),
            Hint(map, Home, "map", () => IsFarFrom(building)),
            Hint(sign, TownMap, $"{building}"),
        ];

    private static string NextStage() =>
        CampaignProgress.Next(Player.CampaignUserData.Difficult) is { } next ? $"stage {CampaignProgress.Say(next)}" : "";

    // ---- conditions ----

    private static bool Always() => true;

    private static bool IsLed() => TutorialManager.Instance.IsLeading;

    private static bool IsDone(TutorialGroup group) => TutorialManager.Instance.CheckCompleteGroupTutorial(group);

    private static bool IsOpen(FeatureType feature, EventOnlineType mode = EventOnlineType.None) =>
        FeatureUnlockUtils.CheckFeatureUnlock(feature)
        && (mode == EventOnlineType.None || EventOnlineService.Instance.CheckEventOnlineOpen(mode));

    /// <summary>For modes that only the server can open.</summary>
    private static bool IsOnline(FeatureType feature, EventOnlineType mode) =>
        IsOpen(feature, mode) && TimeManager.IsSyncedTime && !Online.IsShut;

    private static bool IsFighting() => Battle.GameState is GameState.Playing or GameState.Pause;

    private static bool IsAt(TabHomeIds tab) => Navigator.Main.Screen is HomeScene home && home.Current == tab;

    private static bool Shows(string view, string what) =>
        Navigator.Main.TopModal is { } top && top.Key == view && top.Find(what) != null;

    /// <summary>The view on top was opened from this one.</summary>
    private static bool IsOver(string view) => Navigator.Main.Modals.Reverse().ElementAtOrDefault(1)?.Key == view;

    /// <summary>In town, but neither there nor on the way.</summary>
    private static bool IsFarFrom(TypeBuilding building) =>
        Navigator.Main.Screen is HomeScene { Current: TabHomeIds.Town } home
        && home[TabHomeIds.Town] is TownTab { HasTown: true } town
        && town.With != building;

    private static bool Holds(MoneyType money, int amount) => Player.CurrencyRoamingData.GetMoney(money) >= amount;

    /// <summary>Where the current main quest is done.</summary>
    private static TabHomeIds Task =>
        QuestManager.Instance.GetQuest<MainQuestContainer>()?.Current is { IsCanReceive: false } quest
            ? QuestGuide.Place(quest).TabHomeId
            : Campaign;

    private static string TabOf(TabHomeIds tab) =>
        tab switch
        {
            Campaign => "campaign",
            Heroes => "heroes",
            ShadowRealm => "realm",
            _ => "town",
        };

    private static bool IsTavernToBuild() =>
        Player.BuildingUserData.TavernUserData.BuildingData is { BuildingLevel: 0, EndUpgradeTime: 0 };

    private static bool CanInvite() => Holds(MoneyType.HeroGachaTicket, 1);

    /// <summary>The first who came whole and glows; 0 while nobody has.</summary>
    private static int Guest =>
        Player.InventoryUserData.GetListHeroUnlocked().Find(hero => hero.RarityType == RarityType.Legendary)?.HeroId ?? 0;

    /// <summary>The first eidolon who woke up.</summary>
    private static int Friend => Player.InventoryUserData.GetAllEidolonUnlocked().FirstOrDefault()?.ID ?? 0;

    /// <summary>On that one's page, for others may be looked at, too.</summary>
    private static bool IsAtFriend() => Shows(Eidolon, $"stats {Friend}");

    private static bool IsBaked() => BuildingManager.Made(Player.BuildingUserData.BakeryUserData).Amount > 0;

    /// <summary>Each counter shows the tickets that it takes.</summary>
    private static bool IsAtGear() => Shows(Tavern, $"{MoneyType.GearGachaTicket}");

    private static bool IsAtHeroes() => Shows(Tavern, $"{MoneyType.HeroGachaTicket}");

    /// <summary>Something in the bag suits the first guest.</summary>
    private static bool HasCoat() => Player.InventoryUserData.GetHero(Guest) is { } guest && Wardrobe.Better(guest).Any();

    /// <summary>The greatest who wears something; 0 while nobody does.</summary>
    private static int Wearer =>
        Player
            .InventoryUserData.GetListHeroUnlocked()
            .Where(hero => hero.Gears.Any(id => id > 0))
            .MaxBy(hero => hero.RarityType)
            ?.HeroId
        ?? 0;

    private static EquipmentType WornAt =>
        Wardrobe.Places[Array.FindIndex(Player.InventoryUserData.GetHero(Wearer)!.Gears, id => id > 0)];

    private static bool CanHammer() =>
        Player.InventoryUserData is var bag
        && bag.GetGearItem(bag.GetHero(Wearer)!.GetGearId(WornAt)) is { } gear
        && GearWork.NextLevel(gear) is { } step
        && Holds(MoneyType.Gold, step.GoldCost)
        && Holds(GearWork.MaterialOf(gear), step.ExpCost);

    private static bool CanRaiseGuest() => Guest > 0 && Growth.Of(Guest).CanPayLevel;

    private static bool CanRaiseFriend() => Friend > 0 && Growth.Of(Friend) is { Level: < EidolonLevel, CanPayLevel: true };

    private static bool GuestWaits() => Guest > 0 && !IsInTeam(Guest);

    /// <summary>Along, but not in front.</summary>
    private static bool GuestFollows() =>
        IsOver(Stage) && Guest > 0 && PlaceOf(Guest) is >= 0 and var place && place != Fighters.LeadSlot;

    private static int PlaceOf(int hero) => Array.IndexOf(Fighters.TeamHeroes, hero);

    /// <summary>As far as is known: only the ring itself asks whether it has a break.</summary>
    private static bool CanPlayInRing() =>
        Holds(MoneyType.ArenaTicket, 1) && ArenaService.Instance.ConfigData?.IsMaintained(TimeManager.NowInSeconds) != true;

    private static bool IsRingTeamEmpty() =>
        Player.FormationUserData.GetFormationData(FormationType.ArenaAttack).GetNumberHeroInTeam() == 0;

    private static FormationData Fighters => Player.FormationUserData.GetFormationData(FormationType.Campaign);

    private static bool IsInTeam(int hero) => Fighters.CheckHasHero(hero);

    /// <summary>Whoever makes room: never the leader. Ids rise with rarity.</summary>
    private static int WeakestPlace =>
        Enumerable
            .Range(0, Fighters.TeamHeroes.Length)
            .Where(place => Fighters.TeamHeroes[place] > 0 && place != Fighters.LeadSlot)
            .MinBy(place => Fighters.TeamHeroes[place]);

    private static bool HasRoom() =>
        !IsTeamFull() && Player.InventoryUserData.GetListHeroUnlocked().Exists(hero => !IsInTeam(hero.HeroId));

    private static bool IsTeamFull() => Fighters.GetNumberHeroInTeam() >= Player.FormationUserData.MaxHero;
}
