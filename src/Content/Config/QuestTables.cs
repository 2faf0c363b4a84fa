/*
 * Builds the quest, chest, achievement and medal tables as plain config objects, made anew on each
 * call, with no state kept between calls. Each public method lists its rows through a small helper
 * that fixes what the rows have in common, such as ten points for a daily quest or 20 gems for an
 * achievement level. Those helpers end in Quest, except for the town hall rows, which end in
 * Medals. The main chain goes from Stage to Errand to Quest, and Errand adds income computed from
 * the quest's id. Counts say how much is asked; the victims array narrows the target, for instance
 * to one stage.
 */
using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Config.QuestType;
using static Emberhold.Core.MoneyType;
using static Emberhold.Core.TargetQuestType;

namespace Emberhold.Content.Config;

/// <summary>What the player is asked to do. Ids are those of the quests' texts.</summary>
public static class QuestTables
{
    /// <summary>Ten errands, ten points each.</summary>
    public static DailyQuestConfig Daily() =>
        new()
        {
            QuestLevelData =
            [
                Day(0, Count, Online, 1),
                Day(1, Complete, AnyStage, 5),
                Day(2, Kill, AnyEnemy, 50),
                Day(3, Buy, BuyOnBlackMarket, 1),
                Day(4, Summon, HeroOrEquipment, 1),
                Day(5, Play, DailyDungeon, 2),
                Day(6, Play, ArenaMode, 2),
                Day(7, Count, CollectBakeryOrMine, 1),
                Day(8, Enhance, AnyEquipment, 1),
                Day(9, Count, CollectIdle, 2),
            ],
        };

    /// <summary>
    /// Ten quests of ten WeeklyPoint each add up to 100, the number on the last weekly chest, so
    /// these quests fill the row only if all ten are done. Dropping one, or lowering the points in
    /// Week, leaves them short of that chest: nine quests give 90. Quest 7 leans on the daily
    /// table, since it counts a day on which all the daily quests were completed.
    /// </summary>
    public static WeeklyQuestConfig Weekly() =>
        new()
        {
            QuestLevelData =
            [
                Week(0, Count, Online, 5),
                Week(1, Complete, AnyStage, 40),
                Week(2, Kill, AnyEnemy, 500),
                Week(3, Buy, BuyOnBlackMarket, 7),
                Week(4, Summon, Hero, 10),
                Week(5, Play, DailyDungeon, 10),
                Week(6, Complete, ArenaMode, 10),
                Week(7, Count, CompleteAllQuestDaily, 1),
                Week(8, Play, WorldBossMode, 5),
                Week(9, Upgrade, AnyHero, 30),
            ],
        };

    /// <summary>
    /// Both rows climb 20, 40, 60, 80, 100, so with ten points a quest every second finished quest
    /// reaches another chest. The top number has to match what Daily and Weekly can pay, which is
    /// 10 x 10 = 100 in each. Rewards are listed per chest and are not running totals: the five
    /// daily chests hold 10 + 10 + 15 + 15 + 30 = 80 gems together, the five weekly ones 5 x 50 =
    /// 250 gems and seven HeroGachaTicket.
    /// </summary>
    public static QuestChestConfig Chests() =>
        new()
        {
            DailyChestLevelData =
            [
                new(0, 20, [Reward.Gem(10), Reward.Of(Bread, 20)]),
                new(1, 40, [Reward.Gem(10), Reward.Of(TinyHeroExpChest, 1), Reward.Of(GearStone, 30)]),
                new(2, 60, [Reward.Gem(15), Reward.Of(TinyGoldChest, 1), Reward.Of(Bread, 20)]),
                new(
                    3,
                    80,
                    [Reward.Gem(15), Reward.Of(TinyHeroExpChest, 1), Reward.Of(GearGachaTicket, 2), Reward.Of(GearStone, 30)]
                ),
                new(4, 100, [Reward.Gem(30), Reward.Of(TinyGoldChest, 1), Reward.Of(HeroGachaTicket, 1), Reward.Of(Bread, 20)]),
            ],
            WeeklyChestLevelData =
            [
                new(0, 20, [Reward.Gem(50), Reward.Of(HeroGachaTicket, 1)]),
                new(
                    1,
                    40,
                    [
                        Reward.Gem(50),
                        Reward.Of(HeroGachaTicket, 1),
                        Reward.Of(EidolonGachaTicket, 1),
                        Reward.Of(PetGachaTicket, 1),
                    ]
                ),
                new(2, 60, [Reward.Gem(50), Reward.Of(HeroGachaTicket, 1), Reward.Of(SoulboundTicket, 1)]),
                new(
                    3,
                    80,
                    [
                        Reward.Gem(50),
                        Reward.Of(HeroGachaTicket, 2),
                        Reward.Of(EidolonGachaTicket, 1),
                        Reward.Of(PetGachaTicket, 1),
                        Reward.Of(SoulboundTicket, 1),
                    ]
                ),
                new(
                    4,
                    100,
                    [
                        Reward.Gem(50),
                        Reward.Of(HeroGachaTicket, 2),
                        Reward.Of(EidolonGachaTicket, 1),
                        Reward.Of(PetGachaTicket, 1),
                        Reward.Of(SoulboundTicket, 1),
                    ]
                ),
            ],
        };

    /// <summary>The third of the first team. The second quest asks for her.</summary>
    private const int Linnet = 1010;

    /// <summary>The chain that leads through the first two maps, a quest for about every stage.</summary>
    public static MainQuestConfig Main() =>
        new()
        {
            QuestLevelData =
            [
                Stage(1, 1, 1, new(ResourceType.Hero, Linnet, 1)),
                Stage(2, 1, 2),
                Stage(3, 1, 3),
                Errand(4, Upgrade, Tavern, 1, [1], Reward.Of(HeroGachaTicket, 10)),
                Errand(5, Summon, Hero, 10),
                Errand(6, Upgrade, AnyHero, 4) with
                {
                    CumulativeType = CumulativeType.Accumulation,
                },
                Stage(7, 1, 4),
                Errand(8, Count, CollectIdle, 1),
                Stage(9, 1, 5),
                Stage(10, 1, 6),
                Errand(11, Upgrade, BlackMarket, 1, [1]),
                Errand(12, Buy, BuyOnBlackMarket, 1),
                Stage(13, 1, 8),
                Errand(14, Kill, AnyEnemy, 30),
                Stage(15, 1, 10),
                Errand(16, Count, CutTree, 5),
                Errand(17, Upgrade, Bakery, 1, [1]),
                Errand(18, Earn, Bakery, 1),
                Stage(19, 1, 12),
                Errand(20, Upgrade, AnyHero, 30),
                Stage(21, 1, 15),
                Errand(22, Complete, WinGoblinLair, 1),
                Stage(23, 1, 18),
                Stage(24, 1, 20),
                Stage(25, 2, 1),
                Errand(26, Upgrade, CodexLevel, 1),
                Stage(27, 2, 2),
                Errand(28, Kill, AnyEnemy, 80),
                Stage(29, 2, 3),
                Errand(30, Upgrade, AnyHero, 60),
                Stage(31, 2, 4),
                Errand(32, Count, SelectTabEquipmentGacha, 1, [], Reward.Of(GearGachaTicket, 10)),
                Errand(33, Summon, Equipment, 10),
                Errand(34, Equip, AutoEquip, 1),
                Stage(35, 2, 5),
                Errand(36, Complete, WinSlimeCave, 1),
                Stage(37, 2, 7),
                Errand(38, Upgrade, BlackSmith, 1, [1]),
                Errand(39, Enhance, AnyEquipment, 1),
                Stage(40, 2, 10),
            ],
        };

    /// <summary>
    /// Unlike the daily quests, an achievement has many levels, one for each number in its list,
    /// and each level pays the same 20 gems however hard it is. The length of a list therefore sets
    /// its worth: ten dungeon levels come to 200 gems, eight steps of wins to 160. Lists used by
    /// several rows are named first, so that one edit changes all of those rows.
    /// </summary>
    public static AchievementQuestConfig Achievements()
    {
        // dungeon is 1 to 10 in steps of one, and tower is 10 to 100 in steps of ten. The arrays
        // are shared between rows, which works because Feat only reads them and makes new
        // QuestData for each row. Adding a ninth number to wins gives another level, and 20 more
        // gems, to each of the five achievements that use it.
        int[] dungeon = [.. Enumerable.Range(1, 10)],
            wins = [10, 30, 60, 100, 200, 300, 500, 1000],
            summons = [10, 50, 100, 200, 500, 1000, 2000, 5000],
            tower = [.. Enumerable.Range(1, 10).Select(i => 10 * i)];
        // Ids run from 0 to 33 in the order of the rows, and they also pick the quests' texts, so
        // a new achievement takes the next free id rather than pushing the others along. The
        // numbers are totals to reach, in rising order, and not amounts to add: Online at 3, 7, 14
        // asks for four more after the first level, then seven more. Row 12 alone passes a victim,
        // 20, which Feat puts on all eight of its levels.
        return new()
        {
            QuestLevelData =
            [
                Feat(0, Complete, GoblinLairLevel, dungeon),
                Feat(1, Complete, SlimeCaveLevel, dungeon),
                Feat(2, Upgrade, AccountLevel, [5, 10, 15, 20, 30, 40, 50, 60, 80, 100, 120]),
                Feat(3, Complete, ArenaMode, wins),
                Feat(4, Complete, TowerMode, tower),
                Feat(5, Kill, AnyEnemy, [100, 500, 1000, 5000, 10_000, 20_000, 50_000, 100_000]),
                Feat(6, Count, Online, [3, 7, 14, 30, 60, 100, 200, 365]),
                Feat(7, Summon, Hero, summons),
                Feat(8, Summon, Equipment, summons),
                Feat(9, Complete, FirstClear, [10, 20, 40, 60, 100, 150, 200, 300, 400, 500, 600]),
                Feat(10, Complete, FirstPerfectClear, [5, 20, 40, 60, 100, 150, 200, 300, 400, 500, 600]),
                Feat(11, Upgrade, HeroLevelHighest, [10, 20, 30, 40, 50, 60, 80, 100, 120, 150, 200]),
                Feat(12, Upgrade, AnyHero, [5, 10, 15, 20, 30, 40, 50, 60], 20),
                Feat(13, Count, CutTree, [10, 50, 100, 200, 500, 1000]),
                Feat(14, Count, CollectChest, [1, 5, 10, 20, 50, 100]),
                Feat(15, Upgrade, TownHall, [2, 3, 4, 5, 6, 7, 8, 9, 10]),
                Feat(16, Upgrade, CodexLevel, [1, 3, 5, 8, 10, 15, 20]),
                Feat(17, Summon, Eidolon, summons),
                Feat(18, Complete, EidolonRuinLevel, dungeon),
                Feat(19, Complete, WinSlimeCave, wins),
                Feat(20, Complete, WinGoblinLair, wins),
                Feat(21, Complete, WinEidolonRuin, wins),
                Feat(22, Count, DamageWorldBoss, [100_000, 300_000, 1_000_000, 3_000_000, 10_000_000, 30_000_000]),
                Feat(23, Complete, TowerOfAgonyLevel, [5, 10, 15, 20, 25, 30, 35, 40, 45, 50]),
                Feat(24, Complete, TowerOfMiseryLevel, [5, 10, 15, 20, 25, 30, 35, 40, 45, 50]),
                Feat(25, Complete, LabyrinthLevel, dungeon),
                Feat(26, Complete, DarkForestLevel, dungeon),
                Feat(27, Summon, Pet, summons),
                Feat(28, Upgrade, AnyPet, [10, 50, 100, 200, 500, 1000]),
                Feat(29, Enhance, AnyEquipment, [10, 50, 100, 200, 500, 1000]),
                Feat(30, Complete, RuneDungeonLevel, dungeon),
                Feat(31, Complete, WinRuneDungeon, wins),
                Feat(32, Complete, WinDarkForest, wins),
                Feat(33, Upgrade, AcademyLevel, [5, 20, 50, 100, 200, 400]),
            ],
        };
    }

    /// <summary>A score to reach each.</summary>
    public static ArenaAchievementConfig Arena() =>
        new()
        {
            QuestLevelData =
            [
                .. Enumerable
                    .Range(1, 20)
                    .Select(step =>
                        Quest(step, Complete, ArenaPoint, [new QuestData(0, 1, [100 * step], [Reward.Of(ArenaCoin, 20)])])
                    ),
            ],
        };

    /// <summary>The damage of one fight.</summary>
    public static WorldBossAchievementConfig WorldBoss() =>
        new()
        {
            QuestLevelData =
            [
                .. new[]
                {
                    20_000,
                    50_000,
                    100_000,
                    200_000,
                    500_000,
                    1_000_000,
                    2_000_000,
                    5_000_000,
                    10_000_000,
                    20_000_000,
                }.Select(
                    (damage, i) =>
                        Quest(
                            i + 1,
                            Count,
                            DamageWorldBoss,
                            [new QuestData(0, damage, [], [Reward.Gem(20), Reward.Of(WorldBossCoin, 10 * (i + 1))])]
                        )
                ),
            ],
        };

    /// <summary>Medals for everybody you meet and everybody you train. The victim is the step: every so many levels.</summary>
    public static TownHallQuestConfig HallMedals() =>
        new()
        {
            HallQuestItems =
            [
                new(TypeHallQuest.Hero, [.. Enumerable.Range(0, 4).SelectMany(HeroMedals)]),
                new(TypeHallQuest.Equipment, [.. Enumerable.Range(1, 6).SelectMany(GearMedals)]),
                new(TypeHallQuest.Pet, [.. Enumerable.Range(0, 4).SelectMany(PetMedals)]),
                new(TypeHallQuest.Enemy, [Medals(0, Count, EnemyUnlock, 1, 1), Medals(1, Count, EnemyUnlock, 1, 3)]),
                new(
                    TypeHallQuest.Eidolon,
                    [Medals(0, Own, Eidolon, 1, 5), Medals(0, Upgrade, Eidolon, 20, 1), Medals(0, Promote, Eidolon, 1, 1)]
                ),
            ],
        };

    /// <summary>
    /// Owning pays more the rarer the hero: 2 + 2 x rarity gives 2, 4, 6 and 8 medals for rarities
    /// 0 to 3. Upgrading pays one medal for every 20 levels and promoting one for every step,
    /// whatever the rarity. HallMedals calls this for each rarity and flattens the arrays, so the
    /// hero list holds twelve rows, three to a rarity.
    /// </summary>
    private static HallQuest[] HeroMedals(int rarity) =>
        [Medals(rarity, Own, Hero, 1, 2 + 2 * rarity), Medals(rarity, Upgrade, Hero, 20, 1), Medals(rarity, Promote, Hero, 1, 1)];

    /// <summary>
    /// Gear rarities run from 1 to 6 in HallMedals, where heroes and pets start at 0, so the rarity
    /// cannot serve as a bonus here without an offset. The pay is flat: one medal for a piece owned
    /// and one for every ten enhancements, which makes twelve rows in all.
    /// </summary>
    private static HallQuest[] GearMedals(int rarity) =>
        [Medals(rarity, Own, Equipment, 1, 1), Medals(rarity, Enhance, Equipment, 10, 1)];

    /// <summary>
    /// Works like HeroMedals with a gentler slope: 1 + rarity gives 1 to 4 medals for owning a pet
    /// of rarity 0 to 3. The upgrade step is 30 levels where heroes need 20, so the same number of
    /// levels earns fewer medals on pets.
    /// </summary>
    private static HallQuest[] PetMedals(int rarity) =>
        [Medals(rarity, Own, Pet, 1, 1 + rarity), Medals(rarity, Upgrade, Pet, 30, 1), Medals(rarity, Promote, Pet, 1, 1)];

    /// <summary>
    /// The common end of all quest rows, and internal so that other tables of the assembly can use
    /// it too. The second constructor argument is 0 for every quest made here. Progress is the
    /// default way of counting; Errand passes Accumulation for Summon quests, and main quest 6 sets
    /// it afterwards using a with expression, because its type is Upgrade. The goal may sit in
    /// either place: Arena asks for a count of 1 and puts the score, 100 to 2000, in the victims,
    /// while WorldBoss puts the damage itself in the count and leaves the victims empty.
    /// </summary>
    internal static QuestItemData Quest(
        int id,
        QuestType type,
        TargetQuestType target,
        QuestData[] levels,
        CumulativeType cumulative = CumulativeType.Progress,
        FeatureFocusType focus = FeatureFocusType.None
    ) => new(id, 0, type, target, levels, cumulative, focus);

    /// <summary>
    /// Makes a quest with a single level, numbered 0, and no victims, so the target alone says what
    /// counts. Day(2, Kill, AnyEnemy, 50) becomes one level with a count of 50 that pays 10
    /// DailyPoint. The pay does not depend on the count, which keeps the sum for the chests easy to
    /// check.
    /// </summary>
    private static QuestItemData Day(int id, QuestType type, TargetQuestType target, int count) =>
        Quest(id, type, target, [new(0, count, [], [Reward.Of(MoneyType.DailyPoint, 10)])]);

    /// <summary>
    /// The same shape as Day but paid in WeeklyPoint. The two currencies must stay apart, because
    /// each row of chests has its own climb to 100.
    /// </summary>
    private static QuestItemData Week(int id, QuestType type, TargetQuestType target, int count) =>
        Quest(id, type, target, [new(0, count, [], [Reward.Of(WeeklyPoint, 10)])]);

    /// <summary>
    /// Packs map and stage into one number for the victim: map 1 stage 1 is 10101, map 2 stage 10
    /// is 10210. A stage number has to stay below 100, or it would run into the next map: map 1
    /// stage 100 would equal map 2 stage 0. ShopTables.Stage uses the same formula, so the two must
    /// change together. The count is 1, since a stage is cleared or not, and a gift goes in front
    /// of the usual income. The id also sets that income in Errand, so renumbering a stage changes
    /// what it pays.
    /// </summary>
    private static QuestItemData Stage(int id, int map, int stage, ResourceDataExtra? gift = null) =>
        Errand(id, Complete, ClearStage, 1, [10_000 + 100 * map + stage], gift);

    /// <summary>
    /// Half an hour of income, some Bread, and what it takes to go on. What can be done in a
    /// minute at any time waits for its turn; trees, foes and levels count from the first day.
    /// </summary>
    private static QuestItemData Errand(
        int id,
        QuestType type,
        TargetQuestType target,
        int count,
        int[]? victims = null,
        ResourceDataExtra? gift = null
    ) =>
        Quest(
            id,
            type,
            target,
            [
                new(
                    0,
                    count,
                    victims ?? [],
                    [
                        .. gift is null ? [] : new[] { gift },
                        Reward.Gold(Curves.GoldHours(id, 0.5f)),
                        Reward.Of(HeroExp, Curves.ExpHours(id, 0.5f)),
                        Reward.Of(Bread, 5),
                    ]
                ),
            ],
            type is Summon ? CumulativeType.Accumulation : CumulativeType.Progress
        );

    /// <summary>
    /// Turns each count into a level numbered by its place in the list, from 0: [1, 5, 10, 20, 50,
    /// 100] becomes levels 0 to 5, worth 120 gems together. Appending a count leaves the earlier
    /// levels as they are, while inserting one shifts the number of every level behind it. The
    /// victims array is the same object on all levels, and empty when the caller gives none.
    /// </summary>
    private static QuestItemData Feat(int id, QuestType type, TargetQuestType target, int[] counts, params int[] victims) =>
        Quest(id, type, target, [.. counts.Select((count, level) => new QuestData(level, count, victims, [Reward.Gem(20)]))]);

    /// <summary>
    /// Here step means how much progress earns one payment, not a total to reach: Medals(0,
    /// Upgrade, Eidolon, 20, 1) stands for one medal every 20 levels. It builds a HallQuest
    /// directly and has no list of levels, so the row has no last level of its own.
    /// </summary>
    private static HallQuest Medals(int rarity, QuestType type, TargetQuestType target, int step, int medals) =>
        new(rarity, type, target, step, Reward.Of(HallMedal, medals));
}
