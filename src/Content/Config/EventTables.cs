using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Config.QuestType;
using static Emberhold.Core.MoneyType;
using static Emberhold.Core.TargetQuestType;

namespace Emberhold.Content.Config;

/// <summary>What comes with the seasons. A coin of an event is worth a gem in its shop; two weeks bring some 2500 of them.</summary>
public static class EventTables
{
    private static readonly int[] Eidolons = [9909, 9911, 9913, 9914], DressedUp = [3003001, 3010001, 3015001, 3029001];

    public static BossRushConfig SpringRush() => BossTables.Rush(Eidolons, SpringGoldenLeaf);
    public static BossRushConfig GoldenFallRush() => BossTables.Rush(Eidolons, OliveBranch);
    public static BossRushConfig HalloweenRush() => BossTables.Rush(DressedUp, HalloweenCoin);

    public static EventSpringSeasonConfig Spring() => new()
    {
        Seasons =
        [
            new()
            {
                Checkin = Checkin(SpringGoldenLeaf), Bundle = Bundles(StoreBundleType.SpringBundle), SkinBundle = SkinTables.BundlesOf(EventOnlineType.Spring, StoreBundleType.SpringSpecialBundle),
                DailyReward = Daily(SpringGoldenLeaf), ExchangeConfig = Shop(SpringGoldenLeaf), QuestArr = Errands(SpringGoldenLeaf, FeatureFocusType.EventSpring, SpringBossRush),
            },
        ],
    };

    public static EventGoldenFallSeasonConfig GoldenFall() => new()
    {
        Seasons =
        [
            new()
            {
                Checkin = Checkin(OliveBranch), Bundle = Bundles(StoreBundleType.GoldenFallBundle), SkinBundle = SkinTables.BundlesOf(EventOnlineType.GoldenFall, StoreBundleType.GoldenFallSpecialBundle),
                DailyReward = Daily(OliveBranch), ExchangeConfig = Shop(OliveBranch), QuestArr = Errands(OliveBranch, FeatureFocusType.None, GoldenFallBossRush),
            },
        ],
    };

    public static EventHalloweenSeasonConfig Halloween() => new()
    {
        Seasons =
        [
            new()
            {
                Bundle = Bundles(StoreBundleType.HalloweenBundle), SkinBundle = SkinTables.BundlesOf(EventOnlineType.Halloween, StoreBundleType.SkinBundle),
                Exchange = Shop(HalloweenCoin), Quest = Errands(HalloweenCoin, FeatureFocusType.None, HalloweenBossRush),
            },
        ],
    };

    public static EventHeroSeasonConfig HeroEvent() => new()
    {
        Seasons =
        [
            new()
            {
                Bundle = Bundles(StoreBundleType.EventHeroBundle),
                Quest = [.. new[] { 10, 30, 60, 100, 150, 200 }.Select((summons, i) => QuestTables.Quest(i, Summon, Hero, [new(0, summons, [], [Reward.Gem(50 + 50 * i), Reward.Of(HeroGachaTicket, 1 + i / 2)])]))],
            },
        ],
    };

    public static EventXmasSeasonConfig Xmas() => new() { Seasons = [Rift(new EventXmasConfig(), EventOnlineType.Xmas, XmasSnowflake, XmasStaminaPoint, XmasPassPoint, StoreBundleType.XmasBundle, StoreBundleType.XmasLimitedBundle, FeatureFocusType.EventXmas, XmasRift)] };
    public static EventLunarNYSeasonConfig LunarNewYear() => new() { Seasons = [Rift(new EventLunarNYConfig(), EventOnlineType.LunarNY, LunarNYLixi, LunarNYStaminaPoint, LunarNYPassPoint, StoreBundleType.LunarNyBundle, StoreBundleType.LunarNyLimitedBundle, FeatureFocusType.EventLunar, LunarNyRift)] };

    public static EventXmasPassConfig XmasPass() => new() { PassDataConfig = new(100, Reward.Of(XmasPassPoint, 100), Reward.Gem(60)) };
    public static EventLunarNYPassConfig LunarPass() => new() { PassDataConfig = new(100, Reward.Of(LunarNYPassPoint, 100), Reward.Gem(60)) };

    public static EventMidAutumnFestivalSeasonConfig MidAutumn() => new()
    {
        Seasons =
        [
            new()
            {
                Checkin = Checkin(Dice, 5), SkinBundles = SkinTables.BundlesOf(EventOnlineType.MidAutumnFestival, StoreBundleType.MidAutumnFestivalSkinBundle), Exchanges = Shop(Lantern),
                Bundles = Bundles(StoreBundleType.MidAutumnFestivalBundle),
                Quests = [QuestTables.Quest(0, Count, StreakLogin, [.. new[] { 3, 7, 14 }.Select((days, i) => new QuestData(i, days, [], [Reward.Of(Dice, 5 * days)]))], focus: FeatureFocusType.EventMidAutumnFestival), .. Errands(Dice, FeatureFocusType.EventMidAutumnFestival, null, 3, 1)],
            },
        ],
    };

    /// <summary>Twenty places round the table. Each round is laid a little richer.</summary>
    public static EventMidAutumnFestivalDiceBoardSeasonConfig DiceBoard()
    {
        MoneyType[] dishes = [Lantern, Bread, Lantern, GearStone, Lantern, TinyGoldChest, Lantern, Gem, Lantern, TinyHeroExpChest];
        return new()
        {
            Seasons =
            [
                new()
                {
                    RoundRewards = [.. Enumerable.Range(1, 10).Select(round => new DiceBoardRoundReward(round, [Reward.Of(Lantern, 50 + 10 * round)]))],
                    TilesOfRounds = [.. Enumerable.Range(1, 10).Select(round => new DiceBoardTileOfRound(round, [.. Enumerable.Range(0, 20).Select(tile =>
                        new DiceBoardTile(tile, tile == 0 ? [] : [dishes[tile % dishes.Length] is Lantern ? Reward.Of(Lantern, 10 + round) : Reward.Worth(dishes[tile % dishes.Length], 10 + round)]))]))],
                    CompleteRoundRewards = [new(1, [Reward.Gem(20)]), new(5, [Reward.Gem(50)]), new(10, [Reward.Of(HeroGachaTicket, 1)])],
                    CompleteRollRewards = [new(1, [Reward.Of(Lantern, 2)]), new(5, [Reward.Of(Lantern, 3)]), new(10, [Reward.Of(Lantern, 4)])],
                },
            ],
        };
    }

    public static EventSummer1SeasonConfig Midsummer()
    {
        (ResourceDataExtra Gift, float Rate)[] wheel =
        [
            (Reward.Of(TinyGoldChest, 1), 22), (Reward.Of(TinyHeroExpChest, 1), 22), (Reward.Of(GearStone, 50), 20), (Reward.Gem(30), 14), (Reward.Of(GearGachaTicket, 1), 10),
            (Reward.Of(HeroGachaTicket, 1), 8), (Reward.Box(SelectItemType.EIDOLON_ALL), 2.5f), (Reward.Box(SelectItemType.HERO_ALL), 1.5f),
        ];
        return new()
        {
            Seasons =
            [
                new()
                {
                    Checkin = Checkin(SunCoin, 2), Bundle = Bundles(StoreBundleType.Summer1Bundle), SkinBundle = SkinTables.BundlesOf(EventOnlineType.Summer1, StoreBundleType.EventSkinSummer1Bundle),
                    QuestArr = Errands(SunCoin, FeatureFocusType.None, null, 1, 0), CommonConfig = new(100, Reward.Gem(10)),
                    LuckyWheelConfig = new(Reward.Of(SunCoin, 1), Reward.Of(SunCoin, 10), [.. wheel.Select((slot, i) => new ItemSpinConfig(i, slot.Rate, slot.Gift))],
                        [.. new[] { 10, 30, 50, 80, 120 }.Select((turns, i) => new AccumulatedSpinConfig(i, turns, Reward.Of(HeroGachaTicket, 1 + i / 2)))]),
                },
            ],
        };
    }

    public static EventSummer2SeasonConfig Seaside() => new()
    {
        Seasons =
        [
            new()
            {
                CommonConfig = new(150), Checkin = Checkin(Summer2Ticket, 3), Bundle = Bundles(StoreBundleType.Summer2Bundle), SkinBundle = SkinTables.BundlesOf(EventOnlineType.Summer2, StoreBundleType.EventSkinSummer2Bundle),
                ExchangeArr = Shop(Summer2Exchange), QuestArr = Errands(Summer2Ticket, FeatureFocusType.None, null, 2, 0),
                Seashell = new([10, 15, 20, 30, 50, 100], Reward.Of(Summer2Ticket, 1),
                    [.. Enumerable.Range(0, 5).Select(i => new SeashellRewardConfig(i, 3 * i + 1, i == 4 ? 999 : 3 * i + 3, [Reward.Box(i % 2 == 0 ? SelectItemType.EVENT_SUMMER_2 : SelectItemType.HERO_ALL)]))],
                    [Reward.Of(Summer2Exchange, 20), Reward.Of(Bread, 10), Reward.Of(TinyGoldChest, 1), Reward.Of(TinyHeroExpChest, 1), Reward.Of(GearStone, 20)]),
            },
        ],
    };

    public static EventSoulboundSeasonConfig Soulbound() => new()
    {
        Seasons =
        [
            new()
            {
                CommonConfig = new(3, 100, 5, 40), Bundle = Bundles(StoreBundleType.SoulboundBundle),
                ExchangeConfig = [.. Enumerable.Range(0, 4).Select(shelf => new EventSoulboundExchangeLevelConfig(shelf, Reward.Of(SoulboundStone, 50 + 50 * shelf),
                    [.. Goods(TokenSoulboundEvent).Skip(2 * shelf).Take(3).Select((good, i) => good with { Id = 3 * shelf + i })]))],
                QuestArr = Errands(StarSoulboundEvent, FeatureFocusType.EventSoulbound, null, 5, 0),
                StarReward = [.. Enumerable.Range(1, 8).Select(tier => new EventSoulboundStarReward(tier, 50 * tier, [Reward.Of(TokenSoulboundEvent, 50), Reward.Of(SoulboundTicket, tier % 2 + 1)]))],
                SeasonalConfigs = [.. new[] { Hero, Equipment, TargetQuestType.Soulbound, ArenaMode }.Select(kind => new EventSoulboundConditionAddStar(kind, [Reward.Of(StarSoulboundEvent, 1)]))],
                SummonPriceConfig = [TavernTables.Prices().SummonSoulboundDatas],
            },
        ],
    };

    public static EventSkinBundleConfig Wardrobe() => new() { Seasons = [new() { Bundle = SkinTables.BundlesOf(EventOnlineType.SkinBundle, StoreBundleType.EventSkinBundle) }] };

    /// <summary>Seven days, six errands each; the last one of a day is to do the others.</summary>
    public static NewbieDataConfig FirstWeek()
    {
        (QuestType, TargetQuestType, int, int[])[][] days =
        [
            [(Complete, ClearStage, 1, [10110]), (Summon, Hero, 10, []), (Upgrade, HeroLevelHighest, 10, [0]), (Count, Online, 1, [1]), (Enhance, AnyEquipment, 3, [])],
            [(Complete, ClearStage, 1, [10201]), (Summon, Equipment, 10, []), (Upgrade, HeroLevelHighest, 20, [0]), (Complete, WinGoblinLair, 2, []), (Count, Online, 1, [2])],
            [(Complete, ClearStage, 1, [10301]), (Summon, Hero, 20, []), (Complete, WinSlimeCave, 4, []), (Count, TargetQuestType.DailyPoint, 100, []), (Count, Online, 1, [3])],
            [(Complete, ClearStage, 1, [10401]), (Summon, Equipment, 30, []), (Upgrade, HeroLevelHighest, 30, [0]), (Complete, ArenaMode, 3, []), (Count, Online, 1, [4])],
            [(Complete, ClearStage, 1, [10501]), (Summon, TargetQuestType.Eidolon, 10, []), (Enhance, AnyEquipment, 20, []), (Spent, ConsumableItem, 500, [(int)Bread]), (Count, Online, 1, [5])],
            [(Complete, ClearStage, 1, [10601]), (Summon, Hero, 40, []), (Upgrade, HeroLevelHighest, 40, [0]), (Complete, WinEidolonRuin, 2, []), (Count, Online, 1, [6])],
            [(Complete, ClearStage, 1, [10701]), (Summon, TargetQuestType.Pet, 10, []), (Spent, ConsumableItem, 1000, [(int)Gem]), (Count, TargetQuestType.DailyPoint, 500, []), (Count, Online, 1, [7])],
        ];
        return new()
        {
            QuestArr = [.. days.Select((day, d) => new DayArrQuestItem(d + 1,
            [
                .. day.Select((quest, i) => QuestTables.Quest(6 * d + i, quest.Item1, quest.Item2, [new(0, quest.Item3, quest.Item4, [Reward.Worth(new[] { Gem, HeroGachaTicket, Bread, GearGachaTicket, GearStone }[i], 60)])], focus: FeatureFocusType.EventNewbie)),
                QuestTables.Quest(6 * d + 5, Complete, CompleteAllQuest, [new(0, day.Length, [d + 1], [d == 6 ? Reward.Box(SelectItemType.HERO_ALL, 5) : Reward.Gem(60)])], focus: FeatureFocusType.EventNewbie),
            ]))],
            Bundle = [.. Enumerable.Range(0, 6).Select(i => new IapConditionItem(ShopTables.Offer(StoreBundleType.NewbieBundle, i, 500, [Reward.Of(HeroGachaTicket, 2), Reward.Of(SmallGoldChest, 2)]), ConditionType.Day, i + 1))],
        };
    }

    /// <summary>Fourteen days, sixty gems' worth each.</summary>
    internal static CheckinDayConfig[] Checkin(MoneyType coin, int number = 60) => [.. Enumerable.Range(1, 14).Select(day => new CheckinDayConfig(day, [Reward.Of(coin, number)]))];

    private static BaseEventDailyRewardSeasonConfig Daily(MoneyType coin, int number = 20) => new([Reward.Of(coin, number)], 10 * number);

    /// <summary>Half a dozen parcels, each worth a little more than the last.</summary>
    internal static IapConfigItem[] Bundles(StoreBundleType type) =>
    [
        .. Enumerable.Range(0, 6).Select(i => ShopTables.Offer(type, i, 300 + 100 * i, [Reward.Worth(new[] { HeroGachaTicket, GearGachaTicket, EidolonGachaTicket }[i % 3], 200 + 60 * i), Reward.Worth(SmallGoldChest, 60), Reward.Worth(SmallHeroExpChest, 60)])),
    ];

    private static BaseEventExchangeConfig[] Shop(MoneyType coin) => Goods(coin);

    private static BaseEventExchangeConfig[] Goods(MoneyType coin)
    {
        (ResourceDataExtra Item, int Gems, int Limit)[] goods =
        [
            (Reward.Box(SelectItemType.HERO_ALL), 600, 1), (Reward.Of(HeroGachaTicket, 1), 160, 5), (Reward.Of(EidolonGachaTicket, 1), 120, 5), (Reward.Of(PetGachaTicket, 1), 120, 5),
            (Reward.Of(GearGachaTicket, 1), 64, 10), (Reward.Of(Bread, 50), 40, 10), (Reward.Of(SmallGoldChest, 1), 30, 10), (Reward.Of(SmallHeroExpChest, 1), 30, 10), (Reward.Of(GearStone, 100), 40, 10),
        ];
        return [.. goods.Select((good, i) => new BaseEventExchangeConfig(i, good.Item, Reward.Of(coin, good.Gems), good.Limit))];
    }

    /// <summary>What one does every day anyway, and the event's own fights; together 120 coins a day.</summary>
    internal static QuestItemData[] Errands(MoneyType coin, FeatureFocusType focus, TargetQuestType? fight, int each = 20, int bonus = 0)
    {
        (QuestType, TargetQuestType, int)[] errands = [(Count, Online, 1), (Play, DailyDungeon, 2), (Summon, Hero, 1), (Count, TargetQuestType.DailyPoint, 60), (Enhance, AnyEquipment, 3), fight is { } own ? (own is XmasRift or LunarNyRift ? Complete : Play, own, 1) : (Play, ArenaMode, 2)];
        return [.. errands.Select((errand, i) => QuestTables.Quest(i, errand.Item1, errand.Item2, [new(0, errand.Item3, [], [Reward.Of(coin, each + (i == 0 ? bonus : 0))])], focus: focus))];
    }

    /// <summary>Twenty stages, as strong as every fourth floor of the tower.</summary>
    private static T Rift<T>(T season, EventOnlineType kind, MoneyType coin, MoneyType stamina, MoneyType points, StoreBundleType bundle, StoreBundleType limited, FeatureFocusType focus, TargetQuestType fight) where T : RiftEventConfig
    {
        var goods = Goods(coin);
        return season with
        {
            Bundle = Bundles(bundle), SkinBundle = SkinTables.BundlesOf(kind, StoreBundleType.SkinBundle), LimitedBundle = Bundles(limited)[..3], DailyReward = Daily(stamina, 10),
            ExchangeConfig = [.. new[] { 0, 500, 1200 }.Select((spent, shelf) => new BaseEventExchangeLevelConfig(shelf, spent, [.. goods.Reverse().Skip(3 * shelf).Take(3).Select((good, i) => good with { Id = 3 * shelf + i })]))],
            PassBundle = [ShopTables.Offer(bundle, 100, 500, [Reward.Of(points, 500)])],
            PassConfig = [.. Enumerable.Range(1, 20).Select(level => new BaseEventPassConfig(level, [Reward.Worth(level % 5 == 0 ? HeroGachaTicket : Gem, 90)], [Reward.Worth(level % 2 == 0 ? Bread : TinyGoldChest, 30)]))],
            QuestDayArr = [.. Enumerable.Range(1, 14).Select(day => new QuestItemDataDay(day, [.. Errands(coin, focus, fight).Take(day == 1 ? 6 : 2).Select((quest, i) => quest with { QuestId = day == 1 ? i : 4 + 2 * (day - 1) + i })]))],
            StageConfig = [.. Enumerable.Range(1, 20).Select(stage => new BaseEventStageConfig { StageId = stage, Time = 120, OpponentInfos = TowerTables.Opponents(4 * stage), ConditionNextStage = 1 })],
            StageRewardConfig = [.. Enumerable.Range(1, 20).Select(stage => new BaseEventStageRewardConfig(stage, [Reward.Of(coin, 20 + 2 * stage), Reward.Of(points, 20)], [Reward.Of(coin, 5 + stage), Reward.Of(points, 10)]))],
        };
    }
}
