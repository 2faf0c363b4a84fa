using Emberhold.Art;
using Emberhold.Config;
using Emberhold.Events.Boards;
using Emberhold.Protocol;
using Emberhold.Quests;
using Emberhold.Ui;
using SkiaSharp;

namespace Emberhold.Events.Festivals;

/// <summary>A door of a festival's front page. The title is that of the window behind it.</summary>
/// <param name="Waits">When it has something for the player: one of them is enough for a red dot.</param>
public sealed record Door(string Window, string Icon, params Func<Festival, bool>[] Waits)
{
    public string Title => TitleOf(Window);

    public static string TitleOf(string window) => $"popup/title_{window["Screens/".Length..].Replace("_modal", "")}";
}

/// <summary>The fight of a festival: where its rules lie, whom the player sends, on which field, and what a further try costs.</summary>
/// <param name="Host">Whose rift it is, in the outfit of the season.</param>
/// <param name="EndsEarly">Whether it takes no tries in the festival's last days.</param>
/// <param name="Won">Tells its quests of a win.</param>
public sealed record FestivalFight(
    ModeType Mode,
    FormationType Team,
    string Map,
    string Table = "",
    AdsPlacementType Clips = AdsPlacementType.None,
    int Host = 0,
    bool EndsEarly = false,
    GameEvent? Won = null
)
{
    /// <summary>Teams on its stages; else a boss of the day.</summary>
    public bool IsRift => Host > 0;
}

/// <summary>What a season brings. Each table has names of its own for it.</summary>
public sealed record Season(
    CheckinDayConfig[] Days,
    QuestItemDataDay[] Quests,
    BaseEventExchangeLevelConfig[] Shelves,
    IapConfigItem[] Packages,
    IapConfigItem[] Skins,
    IapConfigItem? Limited = null
)
{
    public static readonly Season None = new([], [], [], [], []);

    public static Season Of(EventSeason? season) =>
        season switch
        {
            FestivalConfig fair => new(
                fair.Checkin,
                Always(fair.QuestArr),
                One(fair.ExchangeConfig),
                fair.Bundle,
                fair.SkinBundle
            ),
            EventHalloweenConfig night => new([], Always(night.Quest), One(night.Exchange), night.Bundle, night.SkinBundle),
            RiftEventConfig rift => new(
                [],
                rift.QuestDayArr,
                rift.ExchangeConfig,
                rift.Bundle,
                rift.SkinBundle,
                rift.LimitedBundle.FirstOrDefault()
            ),
            EventSummer1Config sun => new(sun.Checkin, Always(sun.QuestArr), [], sun.Bundle, sun.SkinBundle),
            EventSummer2Config sea => new(sea.Checkin, Always(sea.QuestArr), One(sea.ExchangeArr), sea.Bundle, sea.SkinBundle),
            EventMidAutumnFestivalConfig moon => new(
                moon.Checkin,
                Always(moon.Quests),
                One(moon.Exchanges),
                moon.Bundles,
                moon.SkinBundles
            ),
            EventBlackFridayConfig sale => new(
                [.. sale.Checkin.Select(day => new CheckinDayConfig(day.Day, [day.RewardFree, day.RewardPre]))],
                Always(sale.Quest),
                [],
                sale.Bundle,
                sale.Skin,
                sale.Limited.FirstOrDefault()
            ),
            EventBirthDayConfig day => new(day.Checkin, [], [], day.LimitedOffer, []),
            EventSoulboundConfig attic => new([], Always(attic.QuestArr), [], attic.Bundle, []),
            EventHeroConfig light => new([], Always(light.Quest), [], light.Bundle, []),
            BundleSeasonConfig wardrobe => new([], [], [], [], wardrobe.Bundle),
            _ => None,
        };

    private static QuestItemDataDay[] Always(QuestItemData[] quests) => [new(1, quests)];

    private static BaseEventExchangeLevelConfig[] One(BaseEventExchangeConfig[] goods) => [new(0, 0, goods)];
}

/// <summary>All that tells one festival from the next. The pages draw any of them; a new one is a row here and a scene in art/backdrops.</summary>
/// <param name="Scene">Its picture in town.</param>
/// <param name="Bright">Its ribbon.</param>
/// <param name="Deep">Its cards.</param>
/// <param name="Host">Who speaks for it.</param>
/// <param name="About">What the button "info" tells.</param>
/// <param name="Words">What its texts are called: "game_event/spring_quest_0".</param>
public sealed record Festival(
    EventOnlineType Type,
    string Hub,
    string Scene,
    string Song,
    string Bright,
    string Deep,
    string Host,
    MoneyType Money,
    string About,
    string Words
)
{
    public static readonly Festival[] All =
    [
        new(
            EventOnlineType.Spring,
            ScreenIds.spring_modal,
            "fair-spring",
            "events-spring",
            "#3FA85A",
            "#A8487E",
            "keeper-pettree",
            MoneyType.SpringGoldenLeaf,
            "spring_des",
            "spring"
        )
        {
            IsInStreets = true,
            Table = season => Row<EventSpringSeasonConfig, EventSpringConfig>(season),
            Quests = QuestContainerIds.EventSpring,
            Clips = AdsPlacementType.SpringCheckin,
            Fight = new(
                ModeType.SpringBossRush,
                FormationType.Spring,
                "spring-rush",
                "BossRushSpringConfig",
                AdsPlacementType.SpringBossRush,
                EndsEarly: true,
                Won: EventDispatcherIDs.SpringBossRush
            ),
            Doors =
            [
                new(ScreenIds.spring_boss_rush_modal, "eidolon-face", Waiting.Tries, Waiting.Trophies),
                new(ScreenIds.spring_checkin_modal, "check-in", Waiting.Days),
                new(ScreenIds.spring_quest_modal, "quest", Waiting.Quests),
                new(ScreenIds.spring_exchange_modal, "golden-leaf"),
                new(ScreenIds.spring_skin_modal, "coat-hanger"),
                new(ScreenIds.spring_package_modal, "bundle-gift", Waiting.Presents),
            ],
        },
        new(
            EventOnlineType.BirthDay,
            ScreenIds.birth_day_modal,
            "fair-birthday",
            "events",
            "#E8507F",
            "#2F78B8",
            "keeper-goddess",
            MoneyType.Gem,
            "birthday_des",
            "birthday"
        )
        {
            IsInStreets = true,
            Table = season => Row<EventBirthDaySeasonConfig, EventBirthDayConfig>(season),
            Presents = BirthdayLevels.TakePresents,
            Doors =
            [
                new(ScreenIds.birth_day_checkin_modal, "cake", Waiting.Days),
                new(ScreenIds.birth_day_levels_modal, "account-level", _ => BirthdayLevels.Wait),
                new(ScreenIds.birth_day_offers_modal, "bundle-gift"),
            ],
        },
        new(
            EventOnlineType.Summer1,
            ScreenIds.event_summer_1_modal,
            "fair-midsummer",
            "events-summer",
            "#E8782E",
            "#A85A24",
            "keeper-berryfarm",
            MoneyType.SunCoin,
            "summer_1_desc",
            "summer_1"
        )
        {
            Sign = "SummerEvent",
            IsInStreets = true,
            Table = season => Row<EventSummer1SeasonConfig, EventSummer1Config>(season),
            Quests = QuestContainerIds.EventSummer1,
            ParcelClips = AdsPlacementType.EventSummer1Bundle,
            Clips = AdsPlacementType.SummerCheckin,
            Presents = () => SunWheel.Presents.Take(),
            Doors =
            [
                new(ScreenIds.summer_1_spin_modal, "sun-coin", Waiting.Money, _ => SunWheel.Presents.Wait),
                new(ScreenIds.summer_1_checkin_modal, "check-in", Waiting.Days),
                new(ScreenIds.summer_1_list_quest_modal, "quest"),
                new(ScreenIds.summer_1_skin_modal, "coat-hanger"),
                new(ScreenIds.summer_1_package_modal, "bundle-gift", Waiting.Presents),
            ],
        },
        new(
            EventOnlineType.Summer2,
            ScreenIds.summer_2_modal,
            "fair-seaside",
            "events-summer",
            "#F0604A",
            "#1F7AA8",
            "keeper-airship",
            MoneyType.Summer2Exchange,
            "summer_2_desc",
            "summer_2"
        )
        {
            Sign = "SummerEvent2",
            IsInStreets = true,
            Table = season => Row<EventSummer2SeasonConfig, EventSummer2Config>(season),
            Quests = QuestContainerIds.EventSummer2,
            ParcelClips = AdsPlacementType.EventSummer2Bundle,
            Clips = AdsPlacementType.SummerCheckin,
            Doors =
            [
                new(ScreenIds.summer_2_seashell_secrets_modal, "toy-spade", _ => Waiting.Holds(MoneyType.Summer2Ticket)),
                new(ScreenIds.summer_2_checkin_modal, "check-in", Waiting.Days),
                new(ScreenIds.summer_2_list_quest_modal, "quest"),
                new(ScreenIds.summer_2_exchange_modal, "seashell", Waiting.Goods),
                new(ScreenIds.summer_2_skin_modal, "coat-hanger"),
                new(ScreenIds.summer_2_package_modal, "bundle-gift", Waiting.Presents),
            ],
        },
        new(
            EventOnlineType.GoldenFall,
            ScreenIds.golden_fall_modal,
            "fair-leaf",
            "events-autumn",
            "#D8562A",
            "#8A4428",
            "keeper-bakery",
            MoneyType.OliveBranch,
            "golden_fall_des",
            "golden_fall"
        )
        {
            IsInStreets = true,
            Table = season => Row<EventGoldenFallSeasonConfig, EventGoldenFallConfig>(season),
            Quests = QuestContainerIds.EventGoldenFall,
            Clips = AdsPlacementType.GoldenFallCheckin,
            Fight = new(
                ModeType.GoldenFallBossRush,
                FormationType.GoldenFall,
                "leaf-rush",
                "BossRushGoldenFallConfig",
                AdsPlacementType.GoldenFallBossRush,
                Won: EventDispatcherIDs.GoldenFallBossRush
            ),
            Doors =
            [
                new(ScreenIds.golden_fall_boss_rush_modal, "eidolon-face", Waiting.Tries, Waiting.Trophies),
                new(ScreenIds.golden_fall_checkin_modal, "check-in", Waiting.Days),
                new(ScreenIds.golden_fall_quest_modal, "quest", Waiting.Quests),
                new(ScreenIds.golden_fall_exchange_modal, "olive-branch"),
                new(ScreenIds.golden_fall_skin_modal, "coat-hanger"),
                new(ScreenIds.golden_fall_package_modal, "bundle-gift", Waiting.Presents),
            ],
        },
        new(
            EventOnlineType.MidAutumnFestival,
            ScreenIds.mid_autumn_festival_modal,
            "fair-moon-supper",
            "events-lunar",
            "#D08A24",
            "#34489A",
            "keeper-goddess",
            MoneyType.Lantern,
            "maf_des",
            "maf"
        )
        {
            IsInStreets = true,
            Table = season => Row<EventMidAutumnFestivalSeasonConfig, EventMidAutumnFestivalConfig>(season),
            Quests = QuestContainerIds.EventMidAutumnFestival,
            ParcelClips = AdsPlacementType.MidAutumnFestivalBundle,
            Clips = AdsPlacementType.MidAutumnFestivalCheckin,
            Presents = () => MoonDice.Presents.Take(),
            Doors =
            [
                new(ScreenIds.mid_autumn_festival_dice_modal, "die", _ => Waiting.Holds(MoneyType.Dice)),
                new(ScreenIds.mid_autumn_festival_checkin_modal, "check-in", Waiting.Days),
                new(ScreenIds.mid_autumn_festival_features_modal, "mooncake", Waiting.Quests, Waiting.Goods, Waiting.Presents),
                new(ScreenIds.mid_autumn_festival_skin_modal, "coat-hanger"),
            ],
        },
        new(
            EventOnlineType.Halloween,
            ScreenIds.halloween_modal,
            "fair-pumpkin-night",
            "events-pumpkin",
            "#E8701E",
            "#5C3692",
            "keeper-altar",
            MoneyType.HalloweenCoin,
            "halloween_event_des",
            "halloween"
        )
        {
            IsInStreets = true,
            Table = season => Row<EventHalloweenSeasonConfig, EventHalloweenConfig>(season),
            Quests = QuestContainerIds.EventHalloween,
            Fight = new(
                ModeType.HalloweenBossRush,
                FormationType.Halloween,
                "pumpkin-rush",
                "BossRushHalloweenConfig",
                AdsPlacementType.HalloweenBossRush
            ),
            Doors =
            [
                new(ScreenIds.halloween_boss_rush_modal, "looming-shadow", Waiting.Tries, Waiting.Trophies),
                new(ScreenIds.halloween_quest_modal, "door-knocker", Waiting.Quests),
                new(ScreenIds.halloween_exchange_modal, "pumpkin"),
                new(ScreenIds.halloween_skin_modal, "coat-hanger"),
                new(ScreenIds.halloween_package_modal, "bundle-gift", Waiting.Presents),
            ],
        },
        new(
            EventOnlineType.BlackFriday,
            ScreenIds.black_friday_modal,
            "fair-night-sale",
            "events",
            "#1F8FA0",
            "#2C3470",
            "keeper-blackmarket",
            MoneyType.BlackFridayTicket,
            "black_friday_des",
            "black_friday"
        )
        {
            Table = season => Row<EventBlackFridaySeasonConfig, EventBlackFridayConfig>(season),
            Quests = QuestContainerIds.EventBlackFriday,
            ParcelClips = AdsPlacementType.BlackFridayBundle,
            Clips = AdsPlacementType.BlackFridayCheckIn,
            Doors =
            [
                new(ScreenIds.black_friday_gacha_modal, "hero-ticket", Waiting.Money),
                new(ScreenIds.black_friday_checkin_modal, "check-in", Waiting.Days),
                new(ScreenIds.black_friday_quest_modal, "quest", Waiting.Quests),
                new(ScreenIds.black_friday_limited_modal, "price-tag"),
                new(ScreenIds.black_friday_skin_modal, "coat-hanger"),
                new(ScreenIds.black_friday_bundle_modal, "bundle-gift", Waiting.Presents),
            ],
        },
        new(
            EventOnlineType.Xmas,
            ScreenIds.xmas_modal,
            "fair-snowlight",
            "events-winter",
            "#D0343F",
            "#37609E",
            "keeper-tavern",
            MoneyType.XmasSnowflake,
            "xmas_des",
            "xmas"
        )
        {
            IsInStreets = true,
            Table = season => Row<EventXmasSeasonConfig, EventXmasConfig>(season),
            Quests = QuestContainerIds.EventXmas,
            Fight = new(ModeType.XmasRift, FormationType.Xmas, "snowlight-rift", Host: 3021001),
            Limited = ScreenIds.xmas_limited_modal,
            Key = MoneyType.XmasStaminaPoint,
            Points = MoneyType.XmasPassPoint,
            Pass = () => Tables.GetData<EventXmasPassConfig>().PassDataConfig,
            Doors =
            [
                new(ScreenIds.xmas_rift_modal, "holly-key", Waiting.Keys),
                new(ScreenIds.xmas_quest_modal, "candle", Waiting.Quests),
                new(ScreenIds.xmas_pass_modal, "gingerbread", Waiting.Pass),
                new(ScreenIds.xmas_exchange_modal, "ice"),
                new(ScreenIds.xmas_skin_modal, "coat-hanger"),
                new(ScreenIds.xmas_package_modal, "bundle-gift", Waiting.Presents),
            ],
        },
        new(
            EventOnlineType.LunarNY,
            ScreenIds.lunar_modal,
            "fair-lantern-night",
            "events-lunar",
            "#D8342F",
            "#96294A",
            "keeper-academy",
            MoneyType.LunarNYLixi,
            "lunar_des",
            "lunar"
        )
        {
            Sign = "Lunar",
            IsInStreets = true,
            Table = season => Row<EventLunarNYSeasonConfig, EventLunarNYConfig>(season),
            Quests = QuestContainerIds.EventLunaNY,
            Fight = new(ModeType.LunarRift, FormationType.Lunar, "lantern-rift", Host: 3016001),
            Limited = ScreenIds.lunar_limited_modal,
            Key = MoneyType.LunarNYStaminaPoint,
            Points = MoneyType.LunarNYPassPoint,
            Pass = () => Tables.GetData<EventLunarNYPassConfig>().PassDataConfig,
            Doors =
            [
                new(ScreenIds.lunar_rift_modal, "lantern-key", Waiting.Keys),
                new(ScreenIds.lunar_quest_modal, "quest", Waiting.Quests),
                new(ScreenIds.lunar_pass_modal, "blossom", Waiting.Pass),
                new(ScreenIds.lunar_exchange_modal, "red-envelope"),
                new(ScreenIds.lunar_skin_modal, "coat-hanger"),
                new(ScreenIds.lunar_package_modal, "bundle-gift", Waiting.Presents),
            ],
        },
        new(
            EventOnlineType.SoulboundEvent,
            ScreenIds.event_soulbound_modal,
            "fair-attic-sale",
            "events",
            "#9A7FB8",
            "#8A5A3C",
            "keeper-townhall",
            MoneyType.StarSoulboundEvent,
            "soulbound_event_desc",
            "soulbound_event"
        )
        {
            Table = season => Row<EventSoulboundSeasonConfig, EventSoulboundConfig>(season),
            Quests = QuestContainerIds.EventSoulbound,
            Presents = AtticCalls.OpenAll,
            Doors = [new(ScreenIds.soulbound_list_quest_modal, "quest", Waiting.Quests)],
            Waits = [Waiting.Quests, _ => AtticCalls.Wait, Waiting.Presents, _ => AtticCalls.IsFree(1)],
        },
        new(
            EventOnlineType.Newbie,
            ScreenIds.event_newbie_modal,
            "fair-welcome",
            "events",
            "#3FA85A",
            "#3F5FB0",
            "keeper-goddess",
            MoneyType.None,
            "",
            "newbie"
        )
        {
            Sign = "EventNewbie",
            IsPersonal = true,
            Own = () =>
                new(
                    [],
                    [
                        .. Tables
                            .GetData<NewbieDataConfig>()
                            .QuestArr.Select(day => new QuestItemDataDay(day.DayId, day.QuestItemData)),
                    ],
                    [],
                    [],
                    []
                ),
            Quests = QuestContainerIds.EventNewbie,
            Waits = [Waiting.Quests, _ => Player.EventUserData.NewbieUserData.IsCanShowNotiBundle()],
        },
        new(
            EventOnlineType.EventHero,
            ScreenIds.event_hero,
            "fair-spotlight",
            "events",
            "#D0408A",
            "#7A3A78",
            "keeper-tavern",
            MoneyType.None,
            "",
            "event_hero"
        )
        {
            Table = season => Row<EventHeroSeasonConfig, EventHeroConfig>(season),
            Quests = QuestContainerIds.EventHero,
            WhatIsMissing = () => FeatureUnlockUtils.WhatIsMissing(1, 5, "game_event/event_hero_title"),
            Waits = [Waiting.Quests, Waiting.Presents],
        },
        new(
            EventOnlineType.EidolonEvent,
            ScreenIds.eidolon_event,
            "fair-reunion",
            "events-lunar",
            "#8A5FE0",
            "#5A4AA0",
            "keeper-altar",
            MoneyType.None,
            "",
            "eidolon_event"
        )
        {
            Own = () =>
                new(
                    [],
                    [new(1, Tables.GetData<EidolonEventQuestConfig>().QuestLevelData)],
                    [],
                    Tables.GetData<IapDataConfig>().EidolonEventPackages,
                    []
                ),
            Quests = QuestContainerIds.EventEidolon,
            WhatIsMissing = () => FeatureUnlockUtils.WhatIsMissing(FeatureType.AltarBuilding),
            Waits = [Waiting.Quests, Waiting.Presents],
        },
        new(
            EventOnlineType.SkinBundle,
            ScreenIds.skin_bundle_modal_0,
            "fair-wardrobe",
            "events",
            "#C0508F",
            "#8A3F7A",
            "keeper-academy",
            MoneyType.Gem,
            "",
            "skin_bundle"
        )
        {
            Table = season => Row<EventSkinBundleConfig, BundleSeasonConfig>(season),
        },
    ];

    /// <summary>It is kept in the streets, too: the town looks like its scene.</summary>
    public bool IsInStreets { get; init; }

    /// <summary>It begins with the player, whatever the calendar says.</summary>
    public bool IsPersonal { get; init; }

    public Func<int, EventSeason?> Table { get; init; } = _ => null;

    /// <summary>What it brings when no season's table tells it.</summary>
    public Func<Season>? Own { get; init; }

    /// <summary>The first is the heart of the festival and has the large button.</summary>
    public Door[] Doors { get; init; } = [];

    /// <summary>Where its money is spent.</summary>
    public Door Market => Doors.First(door => door.Window.Contains("exchange"));

    public QuestContainerIds Quests { get; init; }

    /// <summary>Where days that were missed are made up for.</summary>
    public AdsPlacementType Clips { get; init; } = AdsPlacementType.None;

    /// <summary>Where its parcels for a clip are counted.</summary>
    public AdsPlacementType ParcelClips { get; init; } = AdsPlacementType.AdPack;

    public FestivalFight? Fight { get; init; }

    /// <summary>The window of its one big offer, where no door leads there.</summary>
    public string Limited { get; init; } = "";

    /// <summary>What a fight of its rift costs, and the points of its pass.</summary>
    public MoneyType Key { get; init; } = MoneyType.None;

    public MoneyType Points { get; init; } = MoneyType.None;

    /// <summary>What a level of its pass asks, and what it costs.</summary>
    public Func<BaseEventPassDataConfig?> Pass { get; init; } = () => null;

    /// <summary>Gives what else waits in its windows for whoever has come so far.</summary>
    public Func<List<ResourceDataExtra>>? Presents { get; init; }

    /// <summary>What the player has to do before it opens; null when it does.</summary>
    public Func<string?> WhatIsMissing { get; init; } = () => null;

    /// <summary>What its icon in town is called, "Town/btnLunar", and its name there, "town/name_btn_lunar".</summary>
    public string Sign
    {
        get => field ?? $"{Type}";
        init;
    }

    public string ShortName =>
        $"town/name_btn_{string.Concat(Sign.Select((letter, i) => char.IsUpper(letter) ? (i > 0 ? "_" : "") + char.ToLowerInvariant(letter) : $"{letter}"))}";

    /// <summary>All that may wait behind its note.</summary>
    public Func<Festival, bool>[] Waits
    {
        get => field ?? [.. Doors.SelectMany(door => door.Waits)];
        init;
    }

    /// <summary>Whether something waits for the player in any of its windows.</summary>
    public bool HasNews => HasOneOf(Waits);

    public string Name => $"game_event/event_name_{(int)Type}";
    public string Line => $"game_event/event_line_{(int)Type}";
    public SKColor Colour => Bright.ToColour();

    /// <summary>A card in the festival's own colour.</summary>
    public Frame Card => Frame.Card with { Colour = Deep.ToColour().Mix(Tint.White, 0.2f) };

    public EventSchedule? Entry => EventOnlineService.Instance.GetEventData(Type);
    public BaseEventOnlineUserData? Record => EventOnlineService.Instance.GetEventUserData<BaseEventOnlineUserData>(Type);

    public bool IsOn => Entry?.IsOpenEvent == true;
    public bool IsOver => Entry is { IsOpenEvent: false, StartTime: >= 0, TimeEventOpenRemain: <= 0 };

    /// <summary>The day of the festival, from 1. Each begins at the hour of the first.</summary>
    public int Today =>
        Entry is { } entry
            ? (int)Math.Max(0, (TimeManager.NowInSeconds - entry.StartTime) / ConfigStatic.TIME_SECONDS_OF_DAY) + 1
            : 1;

    /// <summary>Its fights and quests close before its doors do, so that everything can still be spent.</summary>
    public bool IsInLastDays => Entry != null && UntilLastDays <= 0;

    /// <summary>In seconds.</summary>
    public long UntilLastDays => (Entry?.TimeEventOpenRemain ?? 0) - ConfigStatic.EVENT_QUEST_EXPIRE_TIME;

    /// <summary>Those of the season that the player's record is about: it may be over.</summary>
    public EventSeason? Rules => Table(Record?.SeasonId ?? Entry?.SeasonId ?? 0);
    public Season Season => Own?.Invoke() ?? Season.Of(Rules);

    /// <summary>The outfits that it sells, by their full ids.</summary>
    public int[] Skins => SkinStand.SkinsOf(Season.Skins);

    /// <summary>Whether something waits behind this door.</summary>
    public bool HasNewsAt(Door door) => HasOneOf(door.Waits);

    public static Festival? Find(EventOnlineType type) => Array.Find(All, one => one.Type == type);

    /// <summary>The one that the whole town dresses for.</summary>
    public static Festival? InTown => Array.Find(All, one => one is { IsOn: true, IsInStreets: true });

    /// <summary>Whose fight this is; null for the modes that are always there.</summary>
    public static Festival? Of(ModeType mode) => Array.Find(All, one => one.Fight?.Mode == mode);

    /// <summary>Whose window this is.</summary>
    public static Festival Of(string window) => Find(window) ?? throw new ArgumentException($"{window} belongs to no event.");

    public static Festival? Find(string window) =>
        Array.Find(All, one =>
            one.Hub == window
            || one.Limited == window
            || one.Doors.Any(door => door.Window == window)
            || one.Type == EventOnlineType.SkinBundle && FestivalSkins.Wardrobe.Contains(window)
        );

    private bool HasOneOf(Func<Festival, bool>[] waits) =>
        (IsOn || IsPersonal) && waits.Any(waits => UINotify.Holds(() => waits(this), Type));

    private static TSeason Row<TTable, TSeason>(int season)
        where TTable : SeasonConfig<TSeason>
        where TSeason : EventSeason => Tables.GetData<TTable>().GetSeasonConfig(season);
}
