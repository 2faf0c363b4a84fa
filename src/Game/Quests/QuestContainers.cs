/*
 * Names, for five quest families, where their rows and their saved records are and under which
 * source their claims are booked. QuestContainer does the work with these answers: it makes a
 * quest for each row, binds it to the record with the same id and pays claims. QuestManager makes
 * the families through the Registry and keys them by Id, so two families must not share one. Rows
 * and Records are expressions, read from the tables and from Player at each access, so replaced
 * player data is seen at the next binding.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>Today's errands. Other quests count how many of them are done.</summary>
public sealed class DailyQuestContainer : QuestContainer
{
    public override QuestContainerIds Id => QuestContainerIds.Daily;
    public override string Source => "daily_quest";
    public override bool Renews => true;
    protected override IEnumerable<QuestItemData> Rows => Tables.GetData<DailyQuestConfig>().QuestLevelData;
    protected override ICollection<QuestItemUserData> Records => Player.DailyUserData.DailyQuestUserData.DailyQuest;

    protected override void HandleQuestComplete(BaseQuest quest)
    {
        // The event for the whole set goes out before the one for the single quest. Since a
        // finished quest can report again when it passes its goal further, listeners may hear it
        // more than once a day.
        if (GetQuests().All(other => other.IsComplete))
            this.PostEvent(EventDispatcherIDs.CompleteAllDailyQuest);
        this.PostEvent(EventDispatcherIDs.CompleteDailyQuest);
    }
}

public sealed class WeeklyQuestContainer : QuestContainer
{
    public override QuestContainerIds Id => QuestContainerIds.Weekly;
    public override string Source => "weeky_quest";
    public override bool Renews => true;
    protected override IEnumerable<QuestItemData> Rows => Tables.GetData<WeeklyQuestConfig>().QuestLevelData;
    protected override ICollection<QuestItemUserData> Records => Player.DailyUserData.WeeklyQuestUserData.WeeklyQuest;
}

/// <summary>Ladders for life.</summary>
public sealed class AchievementQuestContainer : QuestContainer
{
    public override QuestContainerIds Id => QuestContainerIds.Achievement;
    public override string Source => "achievement";
    protected override IEnumerable<QuestItemData> Rows => Tables.GetData<AchievementQuestConfig>().QuestLevelData;
    protected override ICollection<QuestItemUserData> Records => Player.DailyUserData.AchievementUserData.AchievementQuest;

    protected override void HandleQuestComplete(BaseQuest quest) => Report(quest);
}

public sealed class ArenaAchievementContainer : QuestContainer
{
    public override QuestContainerIds Id => QuestContainerIds.ArenaAchievement;
    public override string Source => "arena_achievement";
    protected override IEnumerable<QuestItemData> Rows => Tables.GetData<ArenaAchievementConfig>().QuestLevelData;
    protected override ICollection<QuestItemUserData> Records => Player.ArenaUserData.ArenaAchievementUserData.AchievementQuest;
    /// <summary>
    /// New records are bound to this block and it is marked as changed. It has to be the block that
    /// holds Records, or the change would be noted on DailyUserData instead.
    /// </summary>
    protected override ISaveRoamingData Block => Player.ArenaUserData;
}

public sealed class WorldBossAchievementContainer : QuestContainer
{
    public override QuestContainerIds Id => QuestContainerIds.WorldBossAchievement;
    public override string Source => "world_boss_achievement";
    protected override IEnumerable<QuestItemData> Rows => Tables.GetData<WorldBossAchievementConfig>().QuestLevelData;
    protected override ICollection<QuestItemUserData> Records => Player.WorldBossUserData.WorldBossAchievementUserData;
    /// <summary>
    /// As with the arena, the records lie outside DailyUserData, so the block must be named here.
    /// </summary>
    protected override ISaveRoamingData Block => Player.WorldBossUserData;
}
