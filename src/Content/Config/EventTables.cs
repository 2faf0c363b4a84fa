/*
 * Builds the season data of the events as fresh config objects: gifts, parcels, shops, games and
 * quests. The festival methods share the same parts: Bundles makes the parcels, Shop sends its
 * goods through Goods for prices and limits, and the lists in Errands become quests through
 * Ladder, Today or Until. Xmas and LunarNewYear both go through Rift, which adds shelves, a pass
 * and the stages made by Guard. Many ids are positions in the lists, so an entry moved or put in
 * the middle renumbers those after it. The only running total lives inside one call of Rift, and
 * it needs the shelves built in order.
 */
using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Config.QuestType;
using static Emberhold.Core.MoneyType;
using static Emberhold.Core.TargetQuestType;

namespace Emberhold.Content.Config;

/// <summary>
/// What comes with the seasons. A day of an event is worth some 180 gems, two weeks 2500: shop, games, quests and gifts together.
/// Who comes every day can buy the whole shop by the end. `EconomyTests` adds it up.
/// </summary>
public static class EventTables
{
    /// <summary>Quests close so many days before their event.</summary>
    internal const int ClosedDays = 3;

    /// <summary>
    /// Spring and GoldenFall take their bosses from the same first list, so a change there changes
    /// both rushes. Only Halloween uses the second.
    /// </summary>
    private static readonly int[] Eidolons = [9909, 9911, 9913, 9914],
        DressedUp = [3003001, 3010001, 3015001, 3029001];

    /// <summary>
    /// Differs from GoldenFallRush only in the coin, which has to be the one that Spring hands to
    /// its Shop, or the winnings buy nothing there.
    /// </summary>
    public static BossRushConfig SpringRush() => BossTables.Rush(Eidolons, SpringGoldenLeaf);

    public static BossRushConfig GoldenFallRush() => BossTables.Rush(Eidolons, OliveBranch);

    /// <summary>
    /// HalloweenCoin is also what the Halloween shop and quests use, so the three must change
    /// together.
    /// </summary>
    public static BossRushConfig HalloweenRush() => BossTables.Rush(DressedUp, HalloweenCoin);

    /// <summary>
    /// The length of 21 days stands here twice, for the shop and for the quests, and both must
    /// change together. The ladder gets 21 - 3 = 18 steps for each of the five errands, so the
    /// quests pay at most 5 * 18 * 10 = 900 leaves.
    /// </summary>
    public static EventSpringSeasonConfig Spring() =>
        new()
        {
            Seasons =
            [
                new()
                {
                    // No gift is passed to Bundles, so the parcels have the ids 0 to 3 and no
                    // offer of the day comes before them.
                    Checkin = FestivalGifts.Spring,
                    Bundle = Bundles(StoreBundleType.SpringBundle, guest: EventOnlineType.Spring),
                    SkinBundle = SkinTables.BundlesOf(EventOnlineType.Spring, StoreBundleType.SpringSpecialBundle),
                    ExchangeConfig = Shop(SpringGoldenLeaf, 21, EventOnlineType.Spring),
                    QuestArr = Errands.Spring.Ladder(
                        21 - ClosedDays,
                        Reward.Of(SpringGoldenLeaf, 10),
                        FeatureFocusType.EventSpring
                    ),
                },
            ],
        };

    /// <summary>
    /// Built like Spring, with 18 steps for each errand. The errand that spends Bread asks for 20
    /// times the day, so 20 at first and 360 on the last step, and its steps carry the number of
    /// Bread so that only this item is meant.
    /// </summary>
    public static EventGoldenFallSeasonConfig GoldenFall() =>
        new()
        {
            Seasons =
            [
                new()
                {
                    // Ladder gets no focus here, so the quests keep its default of None.
                    Checkin = FestivalGifts.GoldenFall,
                    Bundle = Bundles(StoreBundleType.GoldenFallBundle, guest: EventOnlineType.GoldenFall),
                    SkinBundle = SkinTables.BundlesOf(EventOnlineType.GoldenFall, StoreBundleType.GoldenFallSpecialBundle),
                    ExchangeConfig = Shop(OliveBranch, 21, EventOnlineType.GoldenFall),
                    QuestArr = Errands.GoldenFall.Ladder(21 - ClosedDays, Reward.Of(OliveBranch, 10)),
                },
            ],
        };

    /// <summary>
    /// 18 days leave 15 steps for each of the four errands. At 15 coins a step that makes 4 * 15 *
    /// 15 = 900, the same sum as the 900 of Spring, although the event is shorter.
    /// </summary>
    public static EventHalloweenSeasonConfig Halloween() =>
        new()
        {
            Seasons =
            [
                new()
                {
                    // With a gift of the day, Bundles gives that one the id 0 and moves the four
                    // parcels to 1 to 4. Taking the gift away would renumber them.
                    Bundle = Bundles(StoreBundleType.HalloweenBundle, PriceType.Free, EventOnlineType.Halloween),
                    SkinBundle = SkinTables.BundlesOf(EventOnlineType.Halloween, StoreBundleType.SkinBundle),
                    Exchange = Shop(HalloweenCoin, 18, EventOnlineType.Halloween),
                    Quest = Errands.Halloween.Ladder(18 - ClosedDays, Reward.Of(HalloweenCoin, 15)),
                },
            ],
        };

    /// <summary>Ten days of summons. Who only uses the day's tickets gets through the first four.</summary>
    public static EventHeroSeasonConfig HeroEvent()
    {
        (int Summons, ResourceDataExtra[] Gifts)[] steps =
        [
            (5, [Reward.Gem(100)]),
            (10, [Reward.Gem(100), Reward.Of(HeroGachaTicket, 1)]),
            (15, [Reward.Gem(100), Reward.Of(GearGachaTicket, 1)]),
            (20, [Reward.Gem(100), Reward.Of(HeroGachaTicket, 2)]),
            (40, [Reward.Of(HeroGachaTicket, 3)]),
            (80, [Reward.Box(SelectItemType.HERO_ALL)]),
        ];
        // Each row becomes a quest of its own with a single step at level 0, not one quest with
        // six steps. The row's position is the quest id, so new rows belong at the end.
        return new()
        {
            Seasons =
            [
                new()
                {
                    // Without a guest the largest parcel holds two hero tickets and two chests in
                    // place of shards. Passing None on to the shards would need a guest that
                    // belongs to no festival.
                    Bundle = Bundles(StoreBundleType.EventHeroBundle, PriceType.Free),
                    Quest =
                    [
                        .. steps.Select((step, i) => QuestTables.Quest(i, Summon, Hero, [new(0, step.Summons, [], step.Gifts)])),
                    ],
                },
            ],
        };
    }

    /// <summary>
    /// Coin, stamina and points are all of type MoneyType and stand side by side, so the compiler
    /// won't notice if two are swapped. The first errand of the list has to be the win of the rift,
    /// because Rift counts that one differently from the rest.
    /// </summary>
    public static EventXmasSeasonConfig Xmas() =>
        new()
        {
            Seasons =
            [
                Rift(
                    new EventXmasConfig(),
                    22,
                    EventOnlineType.Xmas,
                    XmasSnowflake,
                    XmasStaminaPoint,
                    XmasPassPoint,
                    StoreBundleType.XmasBundle,
                    StoreBundleType.XmasLimitedBundle,
                    FeatureFocusType.EventXmas,
                    Errands.Xmas
                ),
            ],
        };

    /// <summary>
    /// The same rift in 18 days instead of 22. Its shelves shrink to 18 / 22, about 0.82, so a
    /// limit of 5 becomes 4 and one of 4 becomes 3, while 2 and 1 stay. Its quests come in 8
    /// groups, for the days 1, 3 and so on up to 15.
    /// </summary>
    public static EventLunarNYSeasonConfig LunarNewYear() =>
        new()
        {
            Seasons =
            [
                Rift(
                    new EventLunarNYConfig(),
                    18,
                    EventOnlineType.LunarNY,
                    LunarNYLixi,
                    LunarNYStaminaPoint,
                    LunarNYPassPoint,
                    StoreBundleType.LunarNyBundle,
                    StoreBundleType.LunarNyLimitedBundle,
                    FeatureFocusType.EventLunar,
                    Errands.LunarNewYear
                ),
            ],
        };

    /// <summary>
    /// The points must be the same currency that Xmas passes to Rift, since the stages there hand
    /// out what this pass counts in.
    /// </summary>
    public static EventXmasPassConfig XmasPass() =>
        new() { PassDataConfig = new(100, Reward.Of(XmasPassPoint, 100), Reward.Gem(60)) };

    /// <summary>
    /// Tied in the same way to the points that LunarNewYear passes to Rift.
    /// </summary>
    public static EventLunarNYPassConfig LunarPass() =>
        new() { PassDataConfig = new(100, Reward.Of(LunarNYPassPoint, 100), Reward.Gem(60)) };

    /// <summary>
    /// Dice from the quests are what moves a player on DiceBoard, and the lanterns won there pay in
    /// this shop. Changing the pay here therefore changes how many rounds are walked and how much
    /// can be bought.
    /// </summary>
    public static EventMidAutumnFestivalSeasonConfig MidAutumn()
    {
        // Made first because its length is the id of the login quest added behind it, here 4. Lair
        // and cave have two shares and pay 2 dice a step, the other two errands 1, so 11 steps
        // bring 11 * 6 = 66 dice.
        var errands = Errands.MidAutumn.Ladder(14 - ClosedDays, Reward.Of(Dice, 1), FeatureFocusType.EventMidAutumnFestival);
        return new()
        {
            Seasons =
            [
                new()
                {
                    // The login quest pays 2, 4 and 6 dice at 3, 7 and 11 days in a row. Its last
                    // step fits exactly into the 14 - 3 = 11 days on which the quests are open, so
                    // a longer streak could not be finished in time.
                    Checkin = FestivalGifts.MidAutumn,
                    SkinBundles = SkinTables.BundlesOf(
                        EventOnlineType.MidAutumnFestival,
                        StoreBundleType.MidAutumnFestivalSkinBundle
                    ),
                    Exchanges = Shop(Lantern, 10, EventOnlineType.MidAutumnFestival),
                    Bundles = Bundles(
                        StoreBundleType.MidAutumnFestivalBundle,
                        PriceType.WatchAds,
                        EventOnlineType.MidAutumnFestival
                    ),
                    Quests =
                    [
                        .. errands,
                        QuestTables.Quest(
                            errands.Length,
                            Count,
                            StreakLogin,
                            [.. new[] { 3, 7, 11 }.Select((days, i) => new QuestData(i, days, [], [Reward.Of(Dice, 2 + 2 * i)]))],
                            focus: FeatureFocusType.EventMidAutumnFestival
                        ),
                    ],
                },
            ],
        };
    }

    /// <summary>
    /// Twenty places round the table, laid a little richer every ten rounds.
    /// A day's dice lead round twice, the whole event some thirty times.
    /// </summary>
    public static EventMidAutumnFestivalDiceBoardSeasonConfig DiceBoard()
    {
        // The rounds from which each richer table holds. The amounts grow with the index 0, 1, 2
        // and not with the round, and the three lists per round below are made from this one
        // array, so that their borders agree.
        int[] tiers = [0, 10, 20];
        // Odd places give lanterns. Even ones are halved first, so that the five other dishes take
        // turns: place 6 gives 6 / 2 % 5 = 3, which is gems, and so does place 16. On the last
        // tier, 2, that is 5 + 2 * 2 = 9 gems, and a lantern place gives 19.
        ResourceDataExtra Dish(int tile, int tier) =>
            tile % 2 == 1
                ? Reward.Of(Lantern, 11 + 4 * tier)
                : (tile / 2 % 5) switch
                {
                    0 => Reward.Of(Bread, 5 + 2 * tier),
                    1 => Reward.Of(GearStone, 15 + 5 * tier),
                    2 => Reward.Of(TinyGoldChest, 1),
                    3 => Reward.Gem(5 + 2 * tier),
                    _ => Reward.Of(TinyHeroExpChest, 1),
                };
        // Twenty places are ten odd ones with lanterns and ten even ones, so each of the five
        // other dishes lies there exactly twice. Another number of places would upset that balance
        // unless it is a multiple of ten.
        DiceBoardTile[] Table(int tier) => [.. Enumerable.Range(0, 20).Select(tile => new DiceBoardTile([Dish(tile, tier)]))];
        // The order counts: the position of a feast decides the round that it rewards, so the best
        // ones stand last.
        ResourceDataExtra[] feasts =
        [
            Reward.Gem(20),
            Reward.Of(SmallGoldChest, 1),
            Reward.Of(SmallHeroExpChest, 1),
            Reward.Gem(30),
            Reward.Of(Bread, 40),
            Reward.Of(GearStone, 100),
            Reward.Gem(50),
            Reward.Of(GearGachaTicket, 1),
            Reward.Gem(80),
            Reward.Of(HeroGachaTicket, 1),
        ];
        return new()
        {
            Seasons =
            [
                new()
                {
                    // The first feast comes with round 1 and the others every third round after
                    // it: 4, 7 and so on, until the tenth comes with 3 * 9 + 1 = 28. That keeps
                    // the last within the thirty or so rounds of the summary; an eleventh would
                    // need round 31.
                    RoundRewards = [.. feasts.Select((feast, i) => new DiceBoardRoundReward(3 * i + 1, [feast]))],
                    TilesOfRounds = [.. tiers.Select((round, tier) => new DiceBoardTileOfRound(round, Table(tier)))],
                    CompleteRoundRewards =
                    [
                        .. tiers.Select(
                            (round, tier) => new DiceBoardCompleteRoundRewards(round, [Reward.Of(Lantern, 10 + 2 * tier)])
                        ),
                    ],
                    // A plate says all that comes.
                    CompleteRollRewards = [.. tiers.Select(round => new DiceBoardCompleteRollRewards(round, []))],
                },
            ],
        };
    }

    /// <summary>Ten gifts, worth some 35 gems a turn. Four sun coins a day.</summary>
    public static EventSummer1SeasonConfig Summer1()
    {
        // The rates of the wheel add up to 100, so each reads as a percentage: the box with a hero
        // comes once in a hundred turns. Whoever raises one rate should lower another, or all the
        // other chances shift as well.
        const int Days = 21;
        (ResourceDataExtra Gift, float Rate)[] wheel =
        [
            (Reward.Of(GearStone, 30), 18),
            (Reward.Gem(30), 9),
            (Reward.Of(TinyGoldChest, 1), 16),
            (Reward.Of(HeroGachaTicket, 1), 3),
            (Reward.Of(Bread, 20), 12),
            (Reward.Of(GearGachaTicket, 1), 7),
            (Reward.Of(TinyHeroExpChest, 1), 16),
            (Reward.Of(PetGachaTicket, 1), 4),
            (Reward.Gem(10), 14),
            (Reward.Box(SelectItemType.HERO_ALL), 1),
        ];
        (int Turns, ResourceDataExtra Gift)[] steps =
        [
            (10, Reward.Of(GearGachaTicket, 1)),
            (20, Reward.Gem(60)),
            (40, Reward.Of(EidolonGachaTicket, 1)),
            (60, Reward.Of(HeroGachaTicket, 1)),
            (80, Reward.Of(HeroGachaTicket, 1)),
        ];
        // Slots and steps get their position in the two lists above as id, and a step names a
        // total of turns, so its list has to rise.
        return new()
        {
            Seasons =
            [
                new()
                {
                    // Today gives each errand one step with the count of a single day, since these
                    // quests begin anew daily. Three errands at one coin each make three sun coins
                    // a day from quests.
                    Checkin = FestivalGifts.Summer1,
                    Bundle = Bundles(StoreBundleType.Summer1Bundle, PriceType.WatchAds, EventOnlineType.Summer1),
                    SkinBundle = SkinTables.BundlesOf(EventOnlineType.Summer1, StoreBundleType.EventSkinSummer1Bundle),
                    QuestArr = Errands.Summer1.Today(Reward.Of(SunCoin, 1)),
                    CommonConfig = new(3 * Days, Reward.Gem(10)),
                    LuckyWheelConfig = new(
                        Reward.Of(SunCoin, 1),
                        Reward.Of(SunCoin, 10),
                        [.. wheel.Select((slot, i) => new ItemSpinConfig(i, slot.Rate, slot.Gift))],
                        [.. steps.Select((step, i) => new AccumulatedSpinConfig(i, step.Turns, step.Gift))]
                    ),
                },
            ],
        };
    }

    /// <summary>
    /// Three spades a day. A beach hides its prize, worth 60 to 100 gems,
    /// under the fourth hole on average. Every hole has shells for the stalls.
    /// </summary>
    public static EventSummer2SeasonConfig Summer2()
    {
        // Only the first beach number of each row is written down; the last one follows from the
        // next row. The rows must therefore start at 0 and rise, or beaches would be left out or
        // belong to two rows.
        const int Days = 14;
        (int First, ResourceDataExtra[] Prizes)[] beaches =
        [
            (0, [Reward.Gem(60), Reward.Of(SmallGoldChest, 2), Reward.Of(SmallHeroExpChest, 2)]),
            (3, [Reward.Gem(70), Reward.Of(GearGachaTicket, 1), Reward.Of(GearStone, 200)]),
            (6, [Reward.Gem(80), Reward.Of(GearGachaTicket, 1), Reward.Of(Bread, 80)]),
            (10, [Reward.Gem(100), Reward.Of(SmallGoldChest, 3), Reward.Of(SmallHeroExpChest, 3)]),
            (50, [Reward.Gem(100)]),
        ];
        // A row ends just before the next one starts: the rows cover 0 to 2, 3 to 5, 6 to 9, 10 to
        // 49 and 50 to 999. The last row has no successor, so 999 closes it.
        int LastOf(int beach) => beach + 1 < beaches.Length ? beaches[beach + 1].First - 1 : 999;
        return new()
        {
            Seasons =
            [
                new()
                {
                    // Read as the chance in percent of each hole in turn, the six numbers of
                    // Seashell bear out the fourth hole of the summary: 1 + 0.9 + 0.765 + 0.612 +
                    // 0.428 + 0.214 makes about 3.9 holes. The last one is 100, so the search ends
                    // at the sixth hole at the latest.
                    CommonConfig = new(2 * Days),
                    Checkin = FestivalGifts.Summer2,
                    Bundle = Bundles(StoreBundleType.Summer2Bundle, PriceType.WatchAds, EventOnlineType.Summer2),
                    SkinBundle = SkinTables.BundlesOf(EventOnlineType.Summer2, StoreBundleType.EventSkinSummer2Bundle),
                    ExchangeArr = Shop(Summer2Exchange, 10, EventOnlineType.Summer2),
                    QuestArr = Errands.Summer2.Today(Reward.Of(Summer2Ticket, 1)),
                    Seashell = new(
                        [10, 15, 20, 30, 50, 100],
                        Reward.Of(Summer2Exchange, 20),
                        [.. beaches.Select((beach, i) => new SeashellRewardConfig(i, beach.First, LastOf(i), beach.Prizes))],
                        [
                            Reward.Of(Summer2Exchange, 50),
                            Reward.Of(Bread, 10),
                            Reward.Of(TinyGoldChest, 1),
                            Reward.Of(TinyHeroExpChest, 1),
                            Reward.Of(GearStone, 20),
                        ]
                    ),
                },
            ],
        };
    }

    /// <summary>
    /// Stars open presents with tokens, tokens buy at the stalls: each
    /// row is better than the one before. One summon a day is free.
    /// </summary>
    public static EventSoulboundSeasonConfig Soulbound()
    {
        (ResourceDataExtra Item, int Price)[][] rows =
        [
            [(Reward.Of(Bread, 20), 15), (Reward.Of(TinyGoldChest, 2), 15), (Reward.Of(SoulboundStone, 20), 15)],
            [(Reward.Of(GearStone, 100), 30), (Reward.Of(SmallGoldChest, 1), 25), (Reward.Of(SoulboundStone, 40), 30)],
            [(Reward.Of(GearGachaTicket, 1), 60), (Reward.Of(SmallHeroExpChest, 2), 45), (Reward.Of(SoulboundStone, 60), 45)],
            [(Reward.Of(SoulboundTicket, 1), 100), (Reward.Of(SoulboundStone, 80), 60)],
        ];
        // Going once through the eight tiers brings 8 * 20 = 160 tokens, at 20, 40 and so on up to
        // 160 stars. One of everything at the stalls costs 45 + 85 + 150 + 160 = 440, so the star
        // rewards alone pay for it only in the third round.
        const int Rounds = 3,
            Tiers = 8;
        // The event takes its price from the tavern, so a change there reaches it too. The with
        // expression below makes a copy with one free summon a day and leaves the tavern's own
        // entry as it is.
        var call = TavernTables.Prices().SummonSoulboundDatas;
        return new()
        {
            Seasons =
            [
                new()
                {
                    // Only the first two of the usual parcels are kept, with the ids 0 and 1. The
                    // two boxes of choice take over 2 and 3, which the cut has freed, so the ids
                    // stay without gaps or doubles.
                    CommonConfig = new(Rounds, 30, 5, 50),
                    Bundle =
                    [
                        .. Bundles(StoreBundleType.SoulboundBundle)[..2],
                        Soulbound(2, SelectItemType.EVENT_SOULBOUND_POOL_1),
                        Soulbound(3, SelectItemType.EVENT_SOULBOUND_POOL_2),
                    ],
                    ExchangeConfig = [.. rows.Select(Stalls)],
                    QuestArr = Errands.EventSoulbound.Today(Reward.Of(StarSoulboundEvent, 6), FeatureFocusType.EventSoulbound),
                    StarReward =
                    [
                        .. Enumerable
                            .Range(1, Tiers)
                            .Select(tier => new EventSoulboundStarReward(tier, 20 * tier, [Reward.Of(TokenSoulboundEvent, 20)])),
                    ],
                    SeasonalConfigs =
                    [
                        .. new[] { Hero, Equipment, TargetQuestType.Soulbound, ArenaMode }.Select(
                            kind => new EventSoulboundConditionAddStar(kind, [Reward.Of(StarSoulboundEvent, 1)])
                        ),
                    ],
                    SummonPriceConfig = [call with { NumberFreePerDay = 1 }],
                },
            ],
        };
        // Select hands over each row with its index, which sets the ids, the level and the stones
        // of that row.
        static EventSoulboundExchangeLevelConfig Stalls((ResourceDataExtra Item, int Price)[] goods, int row)
        {
            // Three ids are set aside for each row: row 2 has 6 to 8, and the shorter last row 9
            // and 10. A fourth item in a row would get the same id as the first item of the next
            // one.
            var offers = goods.Select(
                (good, i) =>
                    new BaseEventExchangeConfig(3 * row + i, good.Item, Reward.Of(TokenSoulboundEvent, good.Price), Limit: 1)
            );
            // Levels count from 1 while rows count from 0. The stones grow by two with each row:
            // 2, 4, 6 and 8.
            return new(row + 1, Reward.Of(SoulboundStone, 2 * row + 2), [.. offers]);
        }

        // The player chooses which one it holds.
        static IapConfigItem Soulbound(int id, SelectItemType pool) =>
            ShopTables.Bundle(StoreBundleType.SoulboundBundle, id, 0, [Reward.Choice(pool)]);
    }

    /// <summary>What the heroes' pages sell all year, for less: four outfits at a time, six times a year.</summary>
    public static EventSkinBundleConfig SkinBundles() =>
        new()
        {
            Seasons =
            [
                .. SkinTables.OfSkinBundles.Select(
                    (skins, season) =>
                        new BundleSeasonConfig
                        {
                            SeasonId = season,
                            Bundle = SkinTables.Bundles(skins, StoreBundleType.EventSkinBundle, 20),
                        }
                ),
            ],
        };

    /// <summary>Seven days, six errands each; the last one of a day is to do the others.</summary>
    public static NewbieDataConfig Newbie()
    {
        (QuestType, TargetQuestType, int, int[])[][] days =
        [
            [
                (Complete, ClearStage, 1, [10110]),
                (Summon, Hero, 10, []),
                (Upgrade, HeroLevelHighest, 10, [0]),
                (Count, Online, 1, [1]),
                (Kill, AnyEnemy, 100, []),
            ],
            [
                (Complete, ClearStage, 1, [10201]),
                (Summon, Equipment, 10, []),
                (Upgrade, HeroLevelHighest, 20, [0]),
                (Complete, WinGoblinLair, 2, []),
                (Count, Online, 1, [2]),
            ],
            [
                (Complete, ClearStage, 1, [10301]),
                (Summon, Hero, 20, []),
                (Complete, WinSlimeCave, 4, []),
                (Count, TargetQuestType.DailyPoint, 100, []),
                (Count, Online, 1, [3]),
            ],
            [
                (Complete, ClearStage, 1, [10401]),
                (Summon, Equipment, 30, []),
                (Upgrade, HeroLevelHighest, 30, [0]),
                (Complete, ArenaMode, 3, []),
                (Count, Online, 1, [4]),
            ],
            [
                (Complete, ClearStage, 1, [10501]),
                (Summon, TargetQuestType.Eidolon, 10, []),
                (Enhance, AnyEquipment, 20, []),
                (Spent, ConsumableItem, 500, [(int)Bread]),
                (Count, Online, 1, [5]),
            ],
            [
                (Complete, ClearStage, 1, [10601]),
                (Summon, Hero, 40, []),
                (Upgrade, HeroLevelHighest, 40, [0]),
                (Complete, WinEidolonRuin, 2, []),
                (Count, Online, 1, [6]),
            ],
            [
                (Complete, ClearStage, 1, [10701]),
                (Summon, TargetQuestType.Pet, 10, []),
                (Spent, ConsumableItem, 1000, [(int)Gem]),
                (Count, TargetQuestType.DailyPoint, 500, []),
                (Count, Online, 1, [7]),
            ],
        ];
        // Small things every day first; the presents after them come once, one a day.
        IapConfigItem[] offers =
        [
            ShopTables.Today(StoreBundleType.NewbieBundle, 0, PriceType.Free, [Reward.Gem(20)]),
            ShopTables.Today(StoreBundleType.NewbieBundle, 1, PriceType.WatchAds, [Reward.Of(Bread, 20)]),
            ShopTables.Today(StoreBundleType.NewbieBundle, 2, PriceType.Money, [Reward.Of(GearGachaTicket, 1)]),
            ShopTables.Today(StoreBundleType.NewbieBundle, 3, PriceType.Money, [Reward.Of(HeroGachaTicket, 1)]),
            .. new[] { Reward.Of(GearGachaTicket, 2), Reward.Of(HeroGachaTicket, 1), Reward.Of(EidolonGachaTicket, 1) }.Select(
                (gift, i) =>
                    ShopTables.Offer(
                        StoreBundleType.NewbieBundle,
                        4 + i,
                        [gift, Reward.Of(SmallGoldChest, 1), Reward.Of(SmallHeroExpChest, 1)]
                    )
            ),
        ];
        // Days count from 0 in the code and from 1 in the data. AllOf gets the number of the
        // written errands without itself, for it could never be done if it waited for its own end.
        // The first four offers have no condition; the three behind them, with i of 4, 5 and 6,
        // get the days 1, 3 and 5 from 2 * i - 7.
        return new()
        {
            QuestArr =
            [
                .. days.Select(
                    (errands, day) => new DayArrQuestItem(day + 1, [.. errands.Select(Errand(day)), AllOf(day, errands.Length)])
                ),
            ],
            Bundle =
            [
                .. offers.Select(
                    (offer, i) =>
                        new IapConditionItem(offer, i < 4 ? ConditionType.None : ConditionType.Day, i < 4 ? 0 : 2 * i - 7)
                ),
            ],
        };

        // By turns they pay in five ways.
        static Func<(QuestType Type, TargetQuestType Target, int Count, int[] About), int, QuestItemData> Errand(int day) =>
            (errand, i) =>
            {
                // The place in the day picks the currency, so the first errand of a day pays in
                // gems and the fifth in gear stones. There are five entries for five errands, and
                // a sixth errand would run past the end of the array and throw.
                var reward = Reward.Worth(new[] { Gem, HeroGachaTicket, Bread, GearGachaTicket, GearStone }[i], 60);
                // Each day owns six ids: its errands take 6 * day to 6 * day + 4, and AllOf the
                // one after them. Day 0 has 0 to 5 and the last day 36 to 41.
                return Step(6 * day + i, errand.Type, errand.Target, new(0, errand.Count, errand.About, [reward]));
            };

        // Closes a day with the sixth id, which the errands leave free.
        static QuestItemData AllOf(int day, int errands)
        {
            // Day 6 is the seventh and last one, since days count from 0 here, and it ends with
            // the great prize instead of gems.
            var reward = day == 6 ? Reward.Box(SelectItemType.HERO_ALL, 5) : Reward.Gem(60);
            // The number of the day goes along as day + 1, the same number that the day's entry in
            // QuestArr carries, so that the quest looks at the errands of its own day.
            return Step(6 * day + 5, Complete, CompleteAllQuest, new(0, errands, [day + 1], [reward]));
        }

        // Each newbie quest has a single level and the same focus, so both are set in this one
        // place for Errand and AllOf.
        static QuestItemData Step(int id, QuestType type, TargetQuestType target, QuestData level) =>
            QuestTables.Quest(id, type, target, [level], focus: FeatureFocusType.EventNewbie);
    }

    /// <summary>
    /// A present to begin with, then parcels for gems, each larger and cheaper
    /// than the last. Where an event has a gift of the day, that comes first.
    /// </summary>
    /// <param name="guest">The largest one brings shards of who is at home at this festival.</param>
    internal static IapConfigItem[] Bundles(
        StoreBundleType type,
        PriceType? gift = null,
        EventOnlineType guest = EventOnlineType.None
    )
    {
        // The gift takes the id 0 if there is one, and the parcels start behind it. The test is
        // for null and not for a certain price, so a gift that is free counts as well.
        int first = gift == null ? 0 : 1;
        // The order is part of the contract: ids rise with the position, and Soulbound cuts off
        // the first two. With a guest, one hero ticket and five shards replace the second ticket
        // and the chests of the largest parcel.
        return
        [
            .. gift is { } price ? new[] { ShopTables.Today(type, 0, price, [Reward.Gem(10)]) } : [],
            ShopTables.Offer(type, first, [Reward.Of(GearGachaTicket, 1), Reward.Of(Bread, 20)]),
            ShopTables.Bundle(type, first + 1, 10, [Reward.Of(HeroGachaTicket, 1), Reward.Of(SmallGoldChest, 1)]),
            ShopTables.Bundle(type, first + 2, 15, [Reward.Of(EidolonGachaTicket, 1), Reward.Of(PetGachaTicket, 1)]),
            ShopTables.Bundle(
                type,
                first + 3,
                20,
                guest == EventOnlineType.None
                    ? [Reward.Of(HeroGachaTicket, 2), Reward.Of(SmallHeroExpChest, 2)]
                    : [Reward.Of(HeroGachaTicket, 1), ShardsOf(guest, 5)]
            ),
        ];
    }

    /// <summary>
    /// SkinTables.Guests needs an entry for the festival. Shop looks it up whenever it is called,
    /// while Bundles does so only after ruling out None.
    /// </summary>
    private static ResourceDataExtra ShardsOf(EventOnlineType festival, int number) =>
        Reward.Shards(FragmentType.Hero, SkinTables.Guests[festival], number);

    /// <summary>The goods for an event of so many days, a fifth cheaper than elsewhere. One of them is only here.</summary>
    private static BaseEventExchangeConfig[] Shop(MoneyType coin, int days, EventOnlineType festival) =>
        Goods(
            coin,
            days / 14f,
            [
                (Reward.Box(SelectItemType.HERO_ALL), 1),
                (ShardsOf(festival, 1), 2),
                (Reward.Of(HeroGachaTicket, 1), 2),
                (Reward.Of(EidolonGachaTicket, 1), 1),
                (Reward.Of(PetGachaTicket, 1), 1),
                (Reward.Of(GearGachaTicket, 1), 2),
                (Reward.Of(Bread, 50), 2),
                (Reward.Of(SmallHeroExpChest, 1), 2),
                (Reward.Of(GearStone, 100), 2),
            ]
        );

    /// <summary>
    /// The price is four fifths of what the whole item is worth in gems, rounded: 100 gems make 80
    /// coins. Limits grow with the size but never fall below 1, so nothing vanishes from a short
    /// event. From Shop, limits of 1 and 2 become 2 and 3 in 21 days, 1 and 3 in 18 days, and 1 and
    /// 1 in 10 days. Rounding sends a half to the even number, which is why 1.5 becomes 2.
    /// </summary>
    private static BaseEventExchangeConfig[] Goods(
        MoneyType coin,
        float size,
        (ResourceDataExtra Item, int Limit)[] goods,
        int firstId = 0
    ) =>
        [
            .. goods.Select(
                (good, i) =>
                    new BaseEventExchangeConfig(
                        firstId + i,
                        good.Item,
                        Reward.Of(coin, (int)MathF.Round(0.8f * Reward.GemsOf(good.Item))),
                        Math.Max(1, (int)MathF.Round(good.Limit * size))
                    )
            ),
        ];

    /// <summary>
    /// A stage of a rift: one guest alone for whoever has just begun, and then as strong as every fourth floor of the tower.
    /// Those who dress up for the festival lead the way by turns, and bring others at each one.
    /// </summary>
    private static BaseEventStageConfig Guard(EventOnlineType kind, int stage)
    {
        // The power shown for stage 1, which can't come from the tower because its floor works out
        // as 0.
        const int first = 3_500;
        // Part of the key under which FairLevels finds the levels. Whatever isn't Xmas counts as
        // lunar, so a further rift needs a name of its own here.
        string rift = kind == EventOnlineType.Xmas ? "xmas" : "lunar";
        // Each number holds a hero and an outfit: all but the last three digits are the hero, the
        // last three the skin, so 3015001 would be hero 3015 in skin 1. The list must not be
        // empty, as its first entry and its length are used below.
        int[] guests = SkinTables.OfEvents[kind];
        // Four floors a stage and one more for every five stages: stage 1 gives 0, stage 2 gives
        // 4, stage 5 gives 17 and stage 20 gives 80. The second floor lies 0 to 9 higher, by the
        // last digit of the first guest's hero number. The guests lead in turn, beginning with the
        // first at stage 1.
        int floor = 4 * (stage - 1) + stage / 5,
            // Each festival meets the tower elsewhere: no two rifts are alike.
            elsewhere = floor + guests[0] / 1000 % 10,
            leader = guests[(stage - 1) % guests.Length];
        // Only the heroes are taken from the other floor, to stand in for those of the team below.
        int[] others = [.. TowerTables.Opponents(elsewhere).Select(foe => foe.EnemyId)];
        // Math.Max matters for stage 1 alone, whose floor is 0; from stage 2 on the floor is at
        // least 4 anyway.
        var team = TowerTables.Opponents(Math.Max(floor, 4), elsewhere);
        // The leader takes the first place, and the others get new heroes but keep the rest of
        // what the tower gave them. The leader's hero is filtered out so that it doesn't stand
        // there twice. Zip stops at the shorter side: with as many others as there are in the
        // team, one is to spare, and that makes up for the one filtered out.
        team =
        [
            team[0] with
            {
                EnemyId = leader / 1000,
                Skin = leader % 1000,
            },
            .. team.Skip(1).Zip(others.Where(hero => hero != leader / 1000), (foe, hero) => foe with { EnemyId = hero }),
        ];
        // Stage 1 keeps only the leader, at level 1 and without promotion. From stage 2 on the
        // whole team stands, with levels that FairLevels gives for this rift and stage. The power
        // shown follows the floor and not the one elsewhere.
        return new()
        {
            StageId = stage,
            Time = 120,
            RecCp = stage == 1 ? first : TowerTables.PowerOf(floor),
            OpponentInfos =
                stage == 1
                    ? [team[0] with { EnemyLevel = 1, LevelPromote = 0 }]
                    : [.. team.Select(foe => foe with { EnemyLevel = FairLevels.Of(rift, stage, foe.EnemyLevel) })],
            ConditionNextStage = 1,
        };
    }

    /// <summary>
    /// Twenty stages for ten keys a day. Shelves open one after the other, the best one last.
    /// </summary>
    private static T Rift<T>(
        T season,
        int days,
        EventOnlineType kind,
        MoneyType coin,
        MoneyType stamina,
        MoneyType points,
        StoreBundleType bundle,
        StoreBundleType limited,
        FeatureFocusType focus,
        Errand[] errands
    )
        where T : RiftEventConfig
    {
        // The limits on the shelves are written for an event of LongEvent days, and a shorter one
        // gets its share of them. So LongEvent is a measure and not the length of this event.
        const int Stages = 20,
            Levels = 20,
            Keys = 10,
            LongEvent = 22;
        (ResourceDataExtra Item, int Limit)[][] shelves =
        [
            [(Reward.Of(GearStone, 100), 5), (Reward.Of(SmallHeroExpChest, 1), 5), (Reward.Of(SmallGoldChest, 1), 5)],
            [(Reward.Of(GearGachaTicket, 1), 4), (Reward.Of(PetGachaTicket, 1), 2), (Reward.Of(EidolonGachaTicket, 1), 2)],
            [(Reward.Of(HeroGachaTicket, 1), 1), (Reward.Box(SelectItemType.HERO_ALL), 1), (Reward.Of(Bread, 50), 4)],
        ];
        // What it costs to buy all the shelves built so far. It is 0 for the first shelf, which is
        // therefore open from the start.
        int spent = 0;
        // Reads the running total and then adds to it, so it must run once for each shelf and in
        // their order. The spread into ExchangeConfig does just that; going through the Select a
        // second time would make the shelves open too late. The threshold is cut down to a full
        // 50: after 900 coins, three quarters are 675 and the shelf opens at 650.
        BaseEventExchangeLevelConfig Shelf((ResourceDataExtra, int)[] goods, int level)
        {
            // Most of the shelves before, not their last things.
            int opens = (int)(0.75f * spent) / 50 * 50;
            // The cast keeps the fraction: as whole numbers 18 / 22 would be 0, and each limit
            // would drop to 1. Four ids are set aside for a shelf and three are used, so the
            // shelves start at 0, 4 and 8.
            var offers = Goods(coin, (float)days / LongEvent, goods, 4 * level);
            // Added only after the threshold is fixed, so a shelf doesn't count its own goods. It
            // uses the rounded prices and scaled limits, which are what the player really pays.
            spent += offers.Sum(good => good.Price.ResourceNumber * good.Limit);
            return new(level, opens, offers);
        }
        // The window shows every other day.
        var groups = Enumerable.Range(0, (days - ClosedDays + 1) / 2).Select(group => (Group: group, Day: 2 * group + 1));
        // Copies the season that was passed in and fills the copy, so what isn't named here stays
        // as it came. In QuestDayArr the first errand is found by comparing values and asks for
        // one win more per group; the others ask for their daily amount times the day. At Xmas,
        // group 2 is day 5: three wins of the rift, 2 * 5 = 10 enhancements, and the ids 8 to 11.
        return season with
        {
            Bundle = Bundles(bundle, PriceType.Free, kind),
            SkinBundle = SkinTables.BundlesOf(kind, StoreBundleType.SkinBundle),
            DailyReward = new([Reward.Of(stamina, Keys)], 10 * Keys),
            LimitedBundle =
            [
                ShopTables.Bundle(
                    limited,
                    0,
                    30,
                    [
                        Reward.Of(HeroGachaTicket, 5),
                        Reward.Skin(SkinTables.OfLimitedOffers[kind]),
                        Reward.Of(SmallGoldChest, 5),
                        Reward.Of(SmallHeroExpChest, 5),
                    ]
                ),
            ],
            ExchangeConfig = [.. shelves.Select(Shelf)],
            PassConfig =
            [
                .. Enumerable
                    .Range(1, Levels)
                    .Select(level => new BaseEventPassConfig(
                        level,
                        [level % 5 == 0 ? Reward.Of(GearGachaTicket, 1) : Reward.Gem(35)],
                        [level % 2 == 0 ? Reward.Of(Bread, 15) : Reward.Of(TinyGoldChest, 1)]
                    )),
            ],
            // Each day asks for one more win of the rift, and for all that can be done until then of the rest.
            QuestDayArr =
            [
                .. groups.Select(day => new QuestItemDataDay(
                    day.Day,
                    errands.Until(
                        errands.Length * day.Group,
                        errand => errand == errands[0] ? day.Group + 1 : errand.ADay * day.Day,
                        Reward.Of(coin, 30),
                        focus
                    )
                )),
            ],
            StageConfig = [.. Enumerable.Range(1, Stages).Select(stage => Guard(kind, stage))],
            StageRewardConfig =
            [
                .. Enumerable
                    .Range(1, Stages)
                    .Select(stage => new BaseEventStageRewardConfig(
                        stage,
                        [Reward.Of(coin, 20 + 2 * stage), Reward.Of(points, 50)],
                        [Reward.Of(coin, 2 + stage / 4), Reward.Of(points, 12)]
                    )),
            ],
        };
    }
}
