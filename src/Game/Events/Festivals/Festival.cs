using System.Text.Json;
using Emberhold.Art;
using Emberhold.Config;
using Emberhold.Events.Boards;
using Emberhold.Protocol;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town.Summoning;
using SkiaSharp;

namespace Emberhold.Events.Festivals;

/// <summary>The fight of a festival: where its rules lie, whom the player sends, on which field, and what a further try costs.</summary>
/// <param name="Errand">What quests call it.</param>
/// <param name="Host">Whose rift it is, in the outfit of the season.</param>
/// <param name="Light">What lights a stage of its rift.</param>
/// <param name="Source">What its rift's gifts are booked under.</param>
/// <param name="EndsEarly">Whether it takes no tries in the festival's last days.</param>
/// <param name="Won">Tells its quests of a win.</param>
public sealed record FestivalFight(
    ModeType Mode,
    FormationType Team,
    TargetQuestType Errand,
    string Map,
    string Table = "",
    AdsPlacementType Ads = AdsPlacementType.None,
    int Host = 0,
    string Light = "",
    string Source = "",
    bool EndsEarly = false,
    GameEvent? Won = null
)
{
    /// <summary>Teams on its stages; else a boss of the day.</summary>
    public bool IsRift => Host > 0;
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
    /// <summary>When several run, the first here greets first.</summary>
    public static readonly Festival[] All =
    [
        new(
            EventOnlineType.GoldenFall,
            ScreenIds.golden_fall_modal,
            Scene: "fair-leaf",
            Song: "events-autumn",
            Bright: "#D8562A",
            Deep: "#8A4428",
            Host: "keeper-bakery",
            Money: MoneyType.OliveBranch,
            About: "golden_fall_des",
            Words: "golden_fall"
        )
        {
            Saved = player => player.EventGoldenFallUserData,
            Bundles = StoreBundleType.GoldenFallBundle,
            IsInStreets = true,
            EndsCalmly = true,
            Table = season => Row<EventGoldenFallSeasonConfig, EventGoldenFallConfig>(season),
            Quests = QuestContainerIds.EventGoldenFall,
            Ads = AdsPlacementType.GoldenFallCheckin,
            Fight = new(
                ModeType.GoldenFallBossRush,
                FormationType.GoldenFall,
                TargetQuestType.GoldenFallBossRush,
                "leaf-rush",
                "BossRushGoldenFallConfig",
                AdsPlacementType.GoldenFallBossRush,
                Won: EventDispatcherIDs.GoldenFallBossRush
            ),
            Doors =
            [
                Door.Rush(ScreenIds.golden_fall_boss_rush_modal),
                Door.Days(ScreenIds.golden_fall_checkin_modal),
                Door.Quests(ScreenIds.golden_fall_quest_modal),
                Door.Market(ScreenIds.golden_fall_exchange_modal, "olive-branch"),
                Door.Skins(ScreenIds.golden_fall_skin_modal),
                Door.Bundles(ScreenIds.golden_fall_package_modal),
            ],
        },
        new(
            EventOnlineType.EventHero,
            ScreenIds.event_hero,
            Scene: "fair-spotlight",
            Song: "events",
            Bright: "#D0408A",
            Deep: "#7A3A78",
            Host: "keeper-tavern",
            Money: MoneyType.None,
            About: "",
            Words: "event_hero"
        )
        {
            Saved = player => player.EventHeroUserData,
            Bundles = StoreBundleType.EventHeroBundle,
            Guests = SummonType.Hero,
            Table = season => Row<EventHeroSeasonConfig, EventHeroConfig>(season),
            Quests = QuestContainerIds.EventHero,
            WhatIsMissing = () => FeatureUnlockUtils.WhatIsMissing(1, 5, "game_event/event_hero_title"),
            Waits = [Waiting.Quests, Waiting.Presents],
        },
        new(
            EventOnlineType.Summer1,
            ScreenIds.event_summer_1_modal,
            Scene: "fair-midsummer",
            Song: "events-summer",
            Bright: "#E8782E",
            Deep: "#A85A24",
            Host: "keeper-berryfarm",
            Money: MoneyType.SunCoin,
            About: "summer_1_desc",
            Words: "summer_1"
        )
        {
            Saved = player => player.EventSummer1UserData,
            Bundles = StoreBundleType.Summer1Bundle,
            Family = one => new SummerQuests(one),
            Sign = "SummerEvent",
            IsInStreets = true,
            Table = season => Row<EventSummer1SeasonConfig, EventSummer1Config>(season),
            Quests = QuestContainerIds.EventSummer1,
            BundleAds = AdsPlacementType.EventSummer1Bundle,
            Ads = AdsPlacementType.SummerCheckin,
            Presents = () => Summer1Wheel.Presents.Take(),
            Doors =
            [
                new(ScreenIds.summer_1_spin_modal, "sun-coin", Waiting.Money, _ => Summer1Wheel.Presents.Wait),
                Door.Days(ScreenIds.summer_1_checkin_modal),
                Door.Quests(ScreenIds.summer_1_list_quest_modal),
                Door.Skins(ScreenIds.summer_1_skin_modal),
                Door.Bundles(ScreenIds.summer_1_package_modal),
            ],
        },
        new(
            EventOnlineType.Summer2,
            ScreenIds.summer_2_modal,
            Scene: "fair-seaside",
            Song: "events-summer",
            Bright: "#F0604A",
            Deep: "#1F7AA8",
            Host: "keeper-airship",
            Money: MoneyType.Summer2Exchange,
            About: "summer_2_desc",
            Words: "summer_2"
        )
        {
            Saved = player => player.EventSummer2UserData,
            Bundles = StoreBundleType.Summer2Bundle,
            SecondMoney = MoneyType.Summer2Ticket,
            Family = one => new SummerQuests(one),
            Sign = "SummerEvent2",
            IsInStreets = true,
            Table = season => Row<EventSummer2SeasonConfig, EventSummer2Config>(season),
            Quests = QuestContainerIds.EventSummer2,
            BundleAds = AdsPlacementType.EventSummer2Bundle,
            Ads = AdsPlacementType.SummerCheckin,
            Doors =
            [
                new(ScreenIds.summer_2_seashell_secrets_modal, "toy-spade", Waiting.SecondMoney),
                Door.Days(ScreenIds.summer_2_checkin_modal),
                Door.Quests(ScreenIds.summer_2_list_quest_modal),
                Door.Market(ScreenIds.summer_2_exchange_modal, "seashell", Waiting.Goods),
                Door.Skins(ScreenIds.summer_2_skin_modal),
                Door.Bundles(ScreenIds.summer_2_package_modal),
            ],
        },
        new(
            EventOnlineType.SoulboundEvent,
            ScreenIds.event_soulbound_modal,
            Scene: "fair-attic-sale",
            Song: "events",
            Bright: "#9A7FB8",
            Deep: "#8A5A3C",
            Host: "keeper-townhall",
            Money: MoneyType.StarSoulboundEvent,
            About: "soulbound_event_desc",
            Words: "soulbound_event"
        )
        {
            Saved = player => player.EventSoulboundUserData,
            Bundles = StoreBundleType.SoulboundBundle,
            BundleAds = AdsPlacementType.SoulboundEventExchange,
            SecondMoney = MoneyType.TokenSoulboundEvent,
            Family = one => new EventSoulboundQuests(one),
            Table = season => Row<EventSoulboundSeasonConfig, EventSoulboundConfig>(season),
            Quests = QuestContainerIds.EventSoulbound,
            Presents = EventSoulboundCalls.OpenAll,
            Doors = [Door.Quests(ScreenIds.soulbound_list_quest_modal)],
            Waits = [Waiting.Quests, _ => EventSoulboundCalls.Wait, Waiting.Presents, _ => EventSoulboundCalls.IsFree(1)],
        },
        new(
            EventOnlineType.Spring,
            ScreenIds.spring_modal,
            Scene: "fair-spring",
            Song: "events-spring",
            Bright: "#3FA85A",
            Deep: "#A8487E",
            Host: "keeper-pettree",
            Money: MoneyType.SpringGoldenLeaf,
            About: "spring_des",
            Words: "spring"
        )
        {
            Saved = player => player.SpringEventUserData,
            Bundles = StoreBundleType.SpringBundle,
            IsInStreets = true,
            Table = season => Row<EventSpringSeasonConfig, EventSpringConfig>(season),
            Quests = QuestContainerIds.EventSpring,
            Ads = AdsPlacementType.SpringCheckin,
            Fight = new(
                ModeType.SpringBossRush,
                FormationType.Spring,
                TargetQuestType.SpringBossRush,
                "spring-rush",
                "BossRushSpringConfig",
                AdsPlacementType.SpringBossRush,
                EndsEarly: true,
                Won: EventDispatcherIDs.SpringBossRush
            ),
            Doors =
            [
                Door.Rush(ScreenIds.spring_boss_rush_modal),
                Door.Days(ScreenIds.spring_checkin_modal),
                Door.Quests(ScreenIds.spring_quest_modal),
                Door.Market(ScreenIds.spring_exchange_modal, "golden-leaf"),
                Door.Skins(ScreenIds.spring_skin_modal),
                Door.Bundles(ScreenIds.spring_package_modal),
            ],
        },
        new(
            EventOnlineType.BirthDay,
            ScreenIds.birth_day_modal,
            Scene: "fair-birthday",
            Song: "events",
            Bright: "#E8507F",
            Deep: "#2F78B8",
            Host: "keeper-goddess",
            Money: MoneyType.Gem,
            About: "birthday_des",
            Words: "birthday"
        )
        {
            Saved = player => player.BirthDayEventUserData,
            Bundles = StoreBundleType.BirthDayLimitedOfferBundle,
            IsInStreets = true,
            Table = season => Row<EventBirthDaySeasonConfig, EventBirthDayConfig>(season),
            Presents = BirthdayPresents.Take,
            Doors =
            [
                Door.Days(ScreenIds.birth_day_checkin_modal, "cake"),
                new(ScreenIds.birth_day_levels_modal, "account-level", _ => BirthdayPresents.Wait),
                Door.Bundles(ScreenIds.birth_day_offers_modal),
            ],
        },
        new(
            EventOnlineType.LunarNY,
            ScreenIds.lunar_modal,
            Scene: "fair-lantern-night",
            Song: "events-lunar",
            Bright: "#D8342F",
            Deep: "#96294A",
            Host: "keeper-academy",
            Money: MoneyType.LunarNYLixi,
            About: "lunar_des",
            Words: "lunar"
        )
        {
            Saved = player => player.LunarNyEventUserData,
            Bundles = StoreBundleType.LunarNyBundle,
            IsHeardInTown = true,
            Sign = "Lunar",
            IsInStreets = true,
            Table = season => Row<EventLunarNYSeasonConfig, EventLunarNYConfig>(season),
            Quests = QuestContainerIds.EventLunaNY,
            Fight = new(
                ModeType.LunarRift,
                FormationType.Lunar,
                TargetQuestType.LunarNyRift,
                "lantern-rift",
                Host: 3016001,
                Light: "paper-lantern",
                Source: "lunar_ny_rift"
            ),
            Limited = ScreenIds.lunar_limited_modal,
            Key = MoneyType.LunarNYStaminaPoint,
            Points = MoneyType.LunarNYPassPoint,
            Pass = () => Tables.GetData<EventLunarNYPassConfig>().PassDataConfig,
            Doors =
            [
                Door.Rift(ScreenIds.lunar_rift_modal, "lantern-key"),
                Door.Quests(ScreenIds.lunar_quest_modal),
                Door.Pass(ScreenIds.lunar_pass_modal, "blossom"),
                Door.Market(ScreenIds.lunar_exchange_modal, "red-envelope"),
                Door.Skins(ScreenIds.lunar_skin_modal),
                Door.Bundles(ScreenIds.lunar_package_modal),
            ],
        },
        new(
            EventOnlineType.Xmas,
            ScreenIds.xmas_modal,
            Scene: "fair-snowlight",
            Song: "events-winter",
            Bright: "#D0343F",
            Deep: "#37609E",
            Host: "keeper-tavern",
            Money: MoneyType.XmasSnowflake,
            About: "xmas_des",
            Words: "xmas"
        )
        {
            Saved = player => player.XmasEventUserData,
            Bundles = StoreBundleType.XmasBundle,
            IsHeardInTown = true,
            IsInStreets = true,
            Table = season => Row<EventXmasSeasonConfig, EventXmasConfig>(season),
            Quests = QuestContainerIds.EventXmas,
            Fight = new(
                ModeType.XmasRift,
                FormationType.Xmas,
                TargetQuestType.XmasRift,
                "snowlight-rift",
                Host: 3021001,
                Light: "candle",
                Source: "xmas_rift"
            ),
            Limited = ScreenIds.xmas_limited_modal,
            Key = MoneyType.XmasStaminaPoint,
            Points = MoneyType.XmasPassPoint,
            Pass = () => Tables.GetData<EventXmasPassConfig>().PassDataConfig,
            Doors =
            [
                Door.Rift(ScreenIds.xmas_rift_modal, "holly-key"),
                Door.Quests(ScreenIds.xmas_quest_modal, "candle"),
                Door.Pass(ScreenIds.xmas_pass_modal, "gingerbread"),
                Door.Market(ScreenIds.xmas_exchange_modal, "ice"),
                Door.Skins(ScreenIds.xmas_skin_modal),
                Door.Bundles(ScreenIds.xmas_package_modal),
            ],
        },
        new(
            EventOnlineType.BlackFriday,
            ScreenIds.black_friday_modal,
            Scene: "fair-night-sale",
            Song: "events",
            Bright: "#1F8FA0",
            Deep: "#2C3470",
            Host: "keeper-blackmarket",
            Money: MoneyType.BlackFridayTicket,
            About: "black_friday_des",
            Words: "black_friday"
        )
        {
            Saved = player => player.EventBlackFridayUserData,
            Bundles = StoreBundleType.BlackFridayBundle,
            PutsSoldOutLast = true,
            EndsCalmly = true,
            Table = season => Row<EventBlackFridaySeasonConfig, EventBlackFridayConfig>(season),
            Quests = QuestContainerIds.EventBlackFriday,
            BundleAds = AdsPlacementType.BlackFridayBundle,
            Ads = AdsPlacementType.BlackFridayCheckIn,
            Doors =
            [
                new(ScreenIds.black_friday_gacha_modal, "hero-ticket", Waiting.Money),
                Door.Days(ScreenIds.black_friday_checkin_modal),
                Door.Quests(ScreenIds.black_friday_quest_modal),
                new(ScreenIds.black_friday_limited_modal, "price-tag") { Page = typeof(FestivalLimited) },
                Door.Skins(ScreenIds.black_friday_skin_modal),
                Door.Bundles(ScreenIds.black_friday_bundle_modal),
            ],
        },
        new(
            EventOnlineType.Halloween,
            ScreenIds.halloween_modal,
            Scene: "fair-pumpkin-night",
            Song: "events-pumpkin",
            Bright: "#E8701E",
            Deep: "#5C3692",
            Host: "keeper-altar",
            Money: MoneyType.HalloweenCoin,
            About: "halloween_event_des",
            Words: "halloween"
        )
        {
            Saved = player => player.EventHalloweenUserData,
            Bundles = StoreBundleType.HalloweenBundle,
            IsInStreets = true,
            EndsCalmly = true,
            Table = season => Row<EventHalloweenSeasonConfig, EventHalloweenConfig>(season),
            Quests = QuestContainerIds.EventHalloween,
            Fight = new(
                ModeType.HalloweenBossRush,
                FormationType.Halloween,
                TargetQuestType.HalloweenBossRush,
                "pumpkin-rush",
                "BossRushHalloweenConfig",
                AdsPlacementType.HalloweenBossRush
            ),
            Doors =
            [
                Door.Rush(ScreenIds.halloween_boss_rush_modal, "looming-shadow"),
                Door.Quests(ScreenIds.halloween_quest_modal, "door-knocker"),
                Door.Market(ScreenIds.halloween_exchange_modal, "pumpkin"),
                Door.Skins(ScreenIds.halloween_skin_modal),
                Door.Bundles(ScreenIds.halloween_package_modal),
            ],
        },
        new(
            EventOnlineType.MidAutumnFestival,
            ScreenIds.mid_autumn_festival_modal,
            Scene: "fair-moon-supper",
            Song: "events-lunar",
            Bright: "#D08A24",
            Deep: "#34489A",
            Host: "keeper-goddess",
            Money: MoneyType.Lantern,
            About: "maf_des",
            Words: "maf"
        )
        {
            Saved = player => player.MidAutumnFestivalEventUserData,
            Bundles = StoreBundleType.MidAutumnFestivalBundle,
            SecondMoney = MoneyType.Dice,
            IsQuiet = true,
            IsInStreets = true,
            Table = season => Row<EventMidAutumnFestivalSeasonConfig, EventMidAutumnFestivalConfig>(season),
            Quests = QuestContainerIds.EventMidAutumnFestival,
            BundleAds = AdsPlacementType.MidAutumnFestivalBundle,
            Ads = AdsPlacementType.MidAutumnFestivalCheckin,
            Presents = () => MidAutumnDice.Presents.Take(),
            Doors =
            [
                new(ScreenIds.mid_autumn_festival_dice_modal, "die", Waiting.SecondMoney),
                Door.Days(ScreenIds.mid_autumn_festival_checkin_modal),
                new(ScreenIds.mid_autumn_festival_features_modal, "mooncake", Waiting.Quests, Waiting.Goods, Waiting.Presents),
                Door.Skins(ScreenIds.mid_autumn_festival_skin_modal),
            ],
        },
        new(
            EventOnlineType.EidolonEvent,
            ScreenIds.eidolon_event,
            Scene: "fair-reunion",
            Song: "events-lunar",
            Bright: "#8A5FE0",
            Deep: "#5A4AA0",
            Host: "keeper-altar",
            Money: MoneyType.None,
            About: "",
            Words: "eidolon_event"
        )
        {
            Saved = player => player.EidolonEventUserData,
            Bundles = StoreBundleType.EidolonBundle,
            IsQuiet = true,
            Guests = SummonType.Eidolon,
            Own = () =>
                Season.None with
                {
                    Quests = [new(1, Tables.GetData<EidolonEventQuestConfig>().QuestLevelData)],
                    Packages = Tables.GetData<IapDataConfig>().EidolonEventPackages,
                },
            Quests = QuestContainerIds.EventEidolon,
            WhatIsMissing = () => FeatureUnlockUtils.WhatIsMissing(FeatureType.AltarBuilding),
            Waits = [Waiting.Quests, Waiting.Presents],
        },
        new(
            EventOnlineType.Newbie,
            ScreenIds.event_newbie_modal,
            Scene: "fair-welcome",
            Song: "events",
            Bright: "#3FA85A",
            Deep: "#3F5FB0",
            Host: "keeper-goddess",
            Money: MoneyType.None,
            About: "",
            Words: "newbie"
        )
        {
            Family = one => new NewbieQuests(one),
            Sign = "EventNewbie",
            IsPersonal = true,
            IsQuiet = true,
            Own = () =>
                Season.None with
                {
                    Quests =
                    [
                        .. Tables
                            .GetData<NewbieDataConfig>()
                            .QuestArr.Select(day => new QuestItemDataDay(day.DayId, day.QuestItemData)),
                    ],
                },
            Quests = QuestContainerIds.EventNewbie,
            Waits = [Waiting.Quests, _ => Player.EventUserData.NewbieUserData.IsCanShowNotiBundle()],
        },
        new(
            EventOnlineType.SkinBundle,
            ScreenIds.skin_bundle_modal_0,
            Scene: "fair-wardrobe",
            Song: "events",
            Bright: "#C0508F",
            Deep: "#8A3F7A",
            Host: "keeper-academy",
            Money: MoneyType.Gem,
            About: "",
            Words: "skin_bundle"
        )
        {
            Table = season => Row<EventSkinBundleConfig, BundleSeasonConfig>(season),
            Doors = [.. FestivalSkins.SkinBundles.Select(Door.Skins)],
        },
    ];

    /// <summary>It is kept in the streets, too: the town looks like its scene.</summary>
    public bool IsInStreets { get; init; }

    /// <summary>The town sings its song by day and night.</summary>
    public bool IsHeardInTown { get; init; }

    /// <summary>It doesn't open by itself when the player comes to town.</summary>
    public bool IsQuiet { get; init; }

    /// <summary>The time that is left doesn't turn red in its last hours.</summary>
    public bool EndsCalmly { get; init; }

    /// <summary>It begins with the player, whatever the calendar says.</summary>
    public bool IsPersonal { get; init; }

    /// <summary>What is kept of it among the player's data.</summary>
    public Func<EventUserData, BaseEventOnlineUserData?> Saved { get; init; } = _ => null;

    /// <summary>As what its parcels are sold.</summary>
    public StoreBundleType Bundles { get; init; } = StoreBundleType.None;

    /// <summary>It has no time for what is gone.</summary>
    public bool PutsSoldOutLast { get; init; }

    /// <summary>Who is easier to call while it runs, and stands on its stage.</summary>
    public SummonType? Guests { get; init; }

    public Func<int, EventSeason?> Table { get; init; } = _ => null;

    /// <summary>What it brings when no season's table tells it.</summary>
    public Func<Season>? Own { get; init; }

    /// <summary>The first is the heart of the festival and has the large button.</summary>
    public Door[] Doors { get; init; } = [];

    /// <summary>Where its money is spent.</summary>
    public Door Market => Doors.First(door => door.Page == typeof(FestivalExchange));

    public QuestContainerIds Quests { get; init; }

    /// <summary>Some only give and sell.</summary>
    public bool HasQuests => Quests != QuestContainerIds.Daily;

    /// <summary>How they count and pay.</summary>
    internal Func<Festival, EventQuests> Family { get; init; } = festival => new(festival);

    /// <summary>Where days that were missed are made up for.</summary>
    public AdsPlacementType Ads { get; init; } = AdsPlacementType.None;

    /// <summary>Where its parcels for an ad are counted.</summary>
    public AdsPlacementType BundleAds { get; init; } = AdsPlacementType.AdPack;

    public FestivalFight? Fight { get; init; }

    /// <summary>The window of its one big offer, where no door leads there.</summary>
    public string Limited { get; init; } = "";

    /// <summary>Some games and stalls take a money of their own.</summary>
    public MoneyType SecondMoney { get; init; } = MoneyType.None;

    /// <summary>What a fight of its rift costs, and the points of its pass.</summary>
    public MoneyType Key { get; init; } = MoneyType.None;

    public MoneyType Points { get; init; } = MoneyType.None;

    /// <summary>All that is worth nothing without it.</summary>
    public MoneyType[] OwnMoney =>
        [.. new[] { Money, SecondMoney, Key, Points }.Where(money => money is not (MoneyType.None or MoneyType.Gem))];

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

    public string ShortName => $"town/name_btn_{JsonNamingPolicy.SnakeCaseLower.ConvertName(Sign)}";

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
    public BaseEventOnlineUserData? Record => Saved(Player.EventUserData);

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

    /// <summary>The outfits that it sells, by their full ids; also that of its one big offer.</summary>
    public int[] Skins => SkinStand.SkinsOf([.. Season.Skins.Append(Season.Limited).OfType<IapConfigItem>()]);

    /// <summary>Whether something waits behind this door.</summary>
    public bool HasNewsAt(Door door) => HasOneOf(door.Waits);

    /// <summary>For tabs and buttons: whoever follows a red dot finds it again on what leads on.</summary>
    public bool HasOneOf(params Func<Festival, bool>[] waits) =>
        (IsOn || IsPersonal) && waits.Any(waits => UINotify.Holds(() => waits(this), Type));

    public static Festival? Find(EventOnlineType type) => Array.Find(All, one => one.Type == type);

    /// <summary>The one that the whole town dresses for.</summary>
    public static Festival? InTown => Array.Find(All, one => one is { IsOn: true, IsInStreets: true });

    /// <summary>Whose fight this is; null for the modes that are always there.</summary>
    public static Festival? Of(ModeType mode) => Array.Find(All, one => one.Fight?.Mode == mode);

    /// <summary>Whose window this is.</summary>
    public static Festival Of(string window) => Find(window) ?? throw new ArgumentException($"{window} belongs to no event.");

    public static Festival? Find(string window) =>
        Array.Find(All, one => one.Hub == window || one.Limited == window || one.Doors.Any(door => door.Window == window));

    /// <summary>One comes to its doors by a page of their own. The wardrobe's are opened from town, each in its season.</summary>
    public bool HasFrontPage => Doors.Length > 1 && !Array.Exists(Doors, door => door.Window == Hub);

    /// <summary>Which of its windows are pages that festivals share.</summary>
    internal IEnumerable<(string Window, Type? Page)> Pages =>
        [
            .. Doors.Select(door => (door.Window, door.Page)),
            (Hub, HasFrontPage ? typeof(FestivalHub) : null),
            (Limited, Limited == "" ? null : typeof(FestivalLimited)),
        ];

    private static TSeason Row<TTable, TSeason>(int season)
        where TTable : EventSeasonConfig<TSeason>
        where TSeason : EventSeason => Tables.GetData<TTable>().GetSeasonConfig(season);
}
