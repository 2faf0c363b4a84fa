/*
 * Describes quests as data: which action counts, on which targets, and what each level pays. A
 * QuestItemData row carries its levels as QuestData, and the subclasses of QuestListConfig add
 * nothing to their base but a type that tells one list from another. Hall quests are read in two
 * steps: GetHallQuest picks the group by its type, then GetQuestByRarity filters inside that
 * group. No player progress is kept here.
 */
namespace Emberhold.Config;

public enum QuestType
{
    Kill = 0,
    Build = 1,
    Play = 2,
    Complete = 3,
    Use = 4,
    Buy = 5,
    Sell = 6,
    Count = 7,
    Equip = 8,
    Spent = 9,
    Enhance = 10,
    Upgrade = 11,
    Earn = 12,
    Summon = 13,
    Own = 14,
    Promote = 15,
}

public enum CumulativeType
{
    Progress = 0,
    Accumulation = 1,
}

public enum FeatureFocusType
{
    None = 0,
    EventNewbie = 1,
    EventXmas = 2,
    EventLunar = 3,
    EventSpring = 4,
    EventSoulbound = 5,
    EventMidAutumnFestival = 6,
}

/// <summary>One level of a quest: how many of which targets, and what that pays.</summary>
public sealed record QuestData(int Level, int Count, int[] Victims, ResourceDataExtra[] Rewards);

/// <summary>
/// The last two parameters may be left out, which gives Progress and None. Rows compare their
/// QuestData arrays by reference, so two rows built apart with the same numbers aren't equal.
/// </summary>
public sealed record QuestItemData(
    int QuestId,
    int Loop,
    QuestType QuestType,
    TargetQuestType TargetQuestType,
    QuestData[] QuestData,
    CumulativeType CumulativeType = CumulativeType.Progress,
    FeatureFocusType FeatureFocusType = FeatureFocusType.None
);

/// <summary>Quests that open on one day of an event.</summary>
public sealed record QuestItemDataDay(int OpenDay, QuestItemData[] QuestData);

/// <summary>A list of quests. Each list has a class of its own, so that each has a key.</summary>
public abstract class QuestListConfig : BaseConfig
{
    public QuestItemData[] QuestLevelData { get; init; } = [];
}

public sealed class DailyQuestConfig : QuestListConfig;

public sealed class WeeklyQuestConfig : QuestListConfig;

public sealed class MainQuestConfig : QuestListConfig;

public sealed class AchievementQuestConfig : QuestListConfig;

public sealed class ArenaAchievementConfig : QuestListConfig;

public sealed class WorldBossAchievementConfig : QuestListConfig;

public sealed class EidolonEventQuestConfig : QuestListConfig;

public sealed record ChestLevelData(int ChestIndex, int PointRequire, ResourceDataExtra[] Rewards);

public sealed class QuestChestConfig : BaseConfig
{
    public ChestLevelData[] DailyChestLevelData { get; init; } = [];
    public ChestLevelData[] WeeklyChestLevelData { get; init; } = [];
}

public enum TypeHallQuest
{
    Hero = 0,
    Equipment = 1,
    Pet = 2,
    Enemy = 3,
    Eidolon = 4,
    Skin = 5,
}

public sealed record HallQuest(
    int Rarity,
    QuestType QuestType,
    TargetQuestType TargetQuestType,
    int Victim,
    ResourceDataExtra Reward
);

public sealed record HallQuestItem(TypeHallQuest TypeHallQuest, HallQuest[] HallQuests)
{
    /// <summary>
    /// Builds a new list on each call, in table order, and an empty one when no quest has that
    /// rarity. With rarities 1, 2, 1, asking for 1 gives the first and third quest.
    /// </summary>
    public List<HallQuest> GetQuestByRarity(int rarity) => [.. HallQuests.Where(quest => quest.Rarity == rarity)];
}

/// <summary>What the codex of the town hall pays for.</summary>
public sealed class TownHallQuestConfig : BaseConfig
{
    public HallQuestItem[] HallQuestItems { get; init; } = [];

    /// <summary>
    /// Matches on the type and not on the position, so the groups may stand in any order. The first
    /// match wins; null means that the table has no such group.
    /// </summary>
    public HallQuestItem? GetHallQuest(TypeHallQuest typeHallQuest) =>
        Array.Find(HallQuestItems, item => item.TypeHallQuest == typeHallQuest);
}
