/*
 * Lays out the stages, rewards and opening rules of the game modes outside the campaign. Rewards
 * come from fixed sums or from Curves, and the fights are built by StageTables.Fight, which takes
 * a map, a stage and a level of strength. Dungeons and DungeonStages describe the same stages from
 * two sides, pay and foes, so their counts and numbering must agree. The labyrinth is put together
 * level by level through Room, and the airship from short lists that run in the order of Rarities.
 */
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units;
using static Emberhold.Core.MoneyType;

namespace Emberhold.Content.Config;

/// <summary>The arena, the daily dungeons, the maze and the airship. Each step of a mode is as hard as a stage of the campaign.</summary>
public static class ModeTables
{
    /// <summary>
    /// Vaults is also the number of rune kinds, since Dungeons wraps the kinds around by it.
    /// </summary>
    private const int Stages = 10, Vaults = 10, Levels = 10, Rooms = 8, Hour = 3600;

    private static readonly RarityType[] Rarities = [RarityType.Rare, RarityType.Epic, RarityType.Unique, RarityType.Legendary];

    /// <summary>
    /// A defeat pays half the coins of a win. The first numbers in the pool add up to 100.
    /// </summary>
    public static ArenaModeConfig Arena() => new()
    {
        ArenaConfig = new()
        {
            TicketFee = 1, TicketMax = 5, TimeWaitRefreshOpponent = 600, FeeRefreshOpponent = 10, TimeBattleArena = 120, MapUnlockArena = 2, StageUnlockArena = 20, RatioReduceAtk = 60,
            WinRewards = [Reward.Of(ArenaCoin, 20)], LoseRewards = [Reward.Of(ArenaCoin, 10)],
        },
        PoolRewards = [new(30, Reward.Of(GearStone, 25)), new(25, Reward.Of(Bread, 10)), new(20, Reward.Gem(10)), new(15, Reward.Of(TinyGoldChest, 1)), new(10, Reward.Of(TinyHeroExpChest, 1))],
    };

    /// <summary>A medal for every 50 points above the first hundred. The last three go by places.</summary>
    public static ArenaRankingConfig ArenaRanking() => new()
    {
        RewardRankings = [.. Enumerable.Range(0, (int)ArenaRankType.Top1 + 1).Select(rank =>
        {
            // Rank 0 covers 0 to 149, rank 1 covers 150 to 199, and so on, each ending one point
            // below the next. From Master up the lower bound stays the same and the upper one is
            // 0, because places tell those ranks apart.
            int first = rank == 0 ? 0 : 100 + 50 * Math.Min(rank, (int)ArenaRankType.Master);
            return new ArenaRewardRankingData((ArenaRankType)rank, first, rank >= (int)ArenaRankType.Master ? 0 : 149 + 50 * rank, [Reward.Gem(50 * (rank + 1)), Reward.Of(ArenaCoin, 20 * (rank + 1))]);
        })],
    };

    /// <summary>
    /// Pay is reckoned at campaign level 60 × stage, and Share(50, stage) grows from 30 to 75. The
    /// rune dungeon has its stages emptied and its preview replaced, as RuneModes and RuneDiffs
    /// describe it instead. The days come from a remainder of 6 plus 1, so never Sunday by
    /// themselves: vault 0 opens on Monday and Thursday. Vault 0 drops kinds 1 and 2, and vault 9
    /// drops 10 and 1, so every kind is found in two vaults.
    /// </summary>
    public static DungeonDataConfig Dungeons() => new()
    {
        Modes =
        [
            Dungeon(DungeonMode.SlimeCave, SlimeKey, stage => [Reward.Of(HeroExp, Curves.ExpHours(60 * stage, 1.5f))]),
            Dungeon(DungeonMode.GoblinLair, GoblinKey, stage => [Reward.Gold(Curves.GoldHours(60 * stage, 1.5f)), Reward.Of(GearStone, Share(45, stage))]),
            Dungeon(DungeonMode.EidolonRuin, EidolonKey, stage => [Reward.Of(AncientStone, Share(50, stage)), Reward.Of(DivineEssence, Share(6, stage))]),
            Dungeon(DungeonMode.DarkForest, DarkForestKey, stage => [Reward.Of(PetFood, Share(50, stage)), stage % 2 == 0 ? Reward.Of(PetGachaTicket, 1) : Reward.Of(PetFood, 190)]),
            Dungeon(DungeonMode.RuneDungeon, RuneDungeonKey, _ => []) with { Stages = [], RewardPreview = [new(ResourceType.Rune, GearTables.RuneId(EquipmentRarity.Ultimate, 1), 1), Reward.Of(MagicDust, 50)] },
        ],
        // Two kinds of runes a vault, three days a week; on Sundays all are open.
        RuneModes = [.. Enumerable.Range(0, Vaults).Select(vault => new RuneModeConfig(vault, [DayOfWeek.Sunday, (DayOfWeek)(vault % 6 + 1), (DayOfWeek)((vault + 3) % 6 + 1)],
            [.. from rarity in ItemTables.RareRarities from kind in new[] { vault + 1, (vault + 1) % Vaults + 1 } select GearTables.RuneId(rarity, kind)]))],
        RuneDiffs = [.. Enumerable.Range(0, Stages).Select(diff => new RuneDiffConfig(diff,
            [new(EquipmentRarity.Unique, 1, 1, 85 - 5 * diff), new(EquipmentRarity.Legendary, 1, 1, 15 + 4 * diff), new(EquipmentRarity.Ultimate, 1, 1, 2 * diff)]))],
    };

    public static DungeonStageInfoConfig DungeonStages()
    {
        // Each dungeon is home to the foes of one land.
        (DungeonMode Mode, int Map)[] homes = [(DungeonMode.SlimeCave, 3), (DungeonMode.GoblinLair, 8), (DungeonMode.EidolonRuin, 28), (DungeonMode.DarkForest, 18)];
        // Foes run from level 20 at stage 1 to 560 at stage 10, always 40 below the level the pay
        // is reckoned at. Rune fights go from 240 to 600 on maps 21 to 25. Fight counts stages
        // from 1 but rune difficulties count from 0, so StageId is set back to match RuneDiffs.
        return new()
        {
            Stages = homes.ToDictionary(home => home.Mode, home => Enumerable.Range(1, Stages).Select(stage => StageTables.Fight(home.Map, stage, 60 * stage - 40)).ToArray()),
            RuneStages = [.. Enumerable.Range(0, Vaults).Select(vault => Enumerable.Range(0, Stages).Select(diff => StageTables.Fight(21 + vault % 5, diff + 1, 240 + 40 * diff) with { StageId = diff }).ToArray())],
        };
    }

    /// <summary>Eight rooms a level, the last with a boss. A room lies in one of several places, and each leads on to any of the next.</summary>
    public static LabyrinthDataConfig Labyrinth() => new()
    {
        LevelConfigs = [.. Enumerable.Range(1, Levels).Select(level => new LabyrinthLevelConfig(level, 0, 0, 0, [Reward.Of(SoulboundTicket, 1), Reward.Of(SoulboundStone, 60)],
            [.. Enumerable.Range(1, Rooms).Select(room => new LabyrinthRoomConfig(room, room == Rooms, [.. Enumerable.Range(1, Ways(room)).Select(way => Room(level, room, way))]))]))],
        MasteryConfigs = [.. BuildingTables.Tree([1, 2, 4, 2, 4, 2, 4, 2, 4, 2, 2, 1]).GroupBy(node => node.Line).Select(line => new LabyrinthMasteryConfig(line.Key, [.. line.Select(node => new NodeConfig
        {
            Id = node.Id, Slot = node.Slot, LevelMax = 10, LineId = line.Key, IconName = $"{(int)Lessons[node.Id % Lessons.Length]}", Price = [Reward.Of(LabyrinthMastery, line.Key)],
            ChildId = node.After, NoteRequire = BuildingTables.Halfway(node.Before), BuffStat = new(Lessons[node.Id % Lessons.Length], 3, StatModifyType.BaseMultiply, TeamType: TeamType.Ally),
        })]))],
    };

    /// <summary>
    /// A node's id picks its stat by remainder, and its icon with it. Reordering or lengthening
    /// this list changes what existing nodes give.
    /// </summary>
    private static readonly StatType[] Lessons = [StatType.Damage, StatType.Health, StatType.Armor, StatType.Resistance];

    private static int Ways(int room) => room == Rooms ? 1 : 2;

    /// <summary>
    /// The next room's ways are listed as the choices leading on. The boss room has no next room,
    /// so it lists a single 1 without asking Ways for a ninth.
    /// </summary>
    private static LabyrinthRoomVariantConfig Room(int level, int room, int way)
    {
        bool isBoss = room == Rooms;
        // The remainder plus 1 keeps the map between 1 and Curves.Maps. Way adds 1, so the two
        // places of a room lie on different lands.
        int map = (5 * level + 3 * room + way) % Curves.Maps + 1;
        // Strength depends on the level alone, from 105 at level 1 to 510 at level 10; the boss
        // differs by borrowing stage 20 of its map. The ids are then overwritten, so the fight is
        // known by level, room and way instead of the campaign map it came from. A full run of
        // seven rooms and the boss pays 90 coins and 10 mastery.
        return new(room, [.. Enumerable.Range(1, isBoss ? 1 : Ways(room + 1))], [new(1, Reward.Of(LabyrinthCoin, isBoss ? 20 : 10)), new(1, Reward.Of(LabyrinthMastery, isBoss ? 3 : 1))],
            StageTables.Fight(map, isBoss ? 20 : room, 60 + 45 * level) with { MapId = level, StageId = room, StagePrefId = way });
    }

    public static AirshipQuestConfig Airship()
    {
        // Here and in hours, the entries stand in the order of Rarities, so a new rarity needs one
        // in both.
        ResourceDataExtra[][] pay = [[Reward.Of(Wood, 30)], [Reward.Of(NormalSoul, 8)], [Reward.Gem(12)], [Reward.Of(GearGachaTicket, 1), Reward.Of(NormalSoul, 10)]];
        int[] hours = [1, 2, 4, 8];
        // Quest rates add up to 100 at every level: 50, 30, 15, 5 at first and 14, 30, 33, 23 at
        // level 10. Quest ids go by eights, 0 to 7 Rare and 24 to 31 Legendary. A Legendary voyage
        // asks for one hero of each rarity and lasts 28,800 seconds.
        return new()
        {
            Feature = [.. Enumerable.Range(1, Levels).Select(level => new AirshipFeatureConfig(level, 3 + level / 2, 5 * (level - 1)))],
            QuestRate = [.. Enumerable.Range(1, Levels).Select(level => new AirshipQuestRateConfig(level, [50 - 4 * (level - 1), 30, 15 + 2 * (level - 1), 5 + 2 * (level - 1)]))],
            QuestItem = [.. Enumerable.Range(0, 32).Select(id => new AirshipQuestItemConfig(id, Rarities[id / 8], pay[id / 8], $"quest/airship_quest_{id}"))],
            // Each voyage takes one hero more, of a rarity more.
            QuestRequired = [.. Rarities.Select((rarity, i) => new AirshipQuestRequireConfig(rarity, Rarities[..(i + 1)], hours[i] * Hour))],
            BonusReward = [.. Rarities.Select(rarity => new AirshipBonusRewardConfig(rarity, 20, [new(50, Reward.Of(Bread, 5)), new(30, Reward.Of(GearStone, 20)), new(20, Reward.Gem(5))]))],
            ResetPrice = [.. Enumerable.Range(1, Levels).Select(_ => new AirshipResetPriceConfig(20, 10))],
        };
    }

    /// <summary>
    /// The preview shows what stage 1 pays. The pay function is called again for it, so it should
    /// depend on nothing but the stage.
    /// </summary>
    private static DungeonModeConfig Dungeon(DungeonMode mode, MoneyType key, Func<int, ResourceDataExtra[]> pay) => new()
    {
        Mode = mode, FreeLimit = 2, Key = Reward.Of(key, 1), RewardPreview = pay(1), Stages = [.. Enumerable.Range(1, Stages).Select(stage => new DungeonStageConfig(stage, pay(stage)))],
    };

    /// <summary>Half of it at first, and a tenth more with each stage.</summary>
    private static int Share(int number, int stage) => (int)MathF.Round(number * (0.5f + 0.1f * stage));
}
