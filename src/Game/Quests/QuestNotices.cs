/*
 * Ties each kind of notice to a test of whether something waits to be claimed.
 */
using Emberhold.Shared;

namespace Emberhold.Quests;

public sealed class QuestNotices : INotices
{
    /// <summary>
    /// The tests look up the families when they run, not when the list is made, so they still hold
    /// after QuestManager has replaced its families. The number they are handed is ignored.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [
            (NotifyType.CheckIn, _ =>
                FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.Checkin) && Player.DailyUserData.CheckinUserData.IsCanCheckIn
            ),
            (NotifyType.DailyQuest, _ => IsReady(QuestContainerIds.Daily) || PointChests.Daily.Wait),
            (NotifyType.WeeklyQuest, _ => IsReady(QuestContainerIds.Weekly) || PointChests.Weekly.Wait),
            (NotifyType.Achievement, _ => IsReady(QuestContainerIds.Achievement)),
            (NotifyType.MainQuest, _ => QuestManager.Instance.GetQuest<MainQuestContainer>()?.Current?.IsCanReceive == true),
            (NotifyType.ArenaAchievement, _ => IsReady(QuestContainerIds.ArenaAchievement)),
            (NotifyType.HallMedal, _ => IsReady(QuestContainerIds.TownHallQuest)),
            (NotifyType.WorldBossAchievement, _ => IsReady(QuestContainerIds.WorldBossAchievement)),
        ];

    /// <summary>
    /// A family that isn't there gives null, and null is not greater than 0, so its notice stays
    /// off.
    /// </summary>
    private static bool IsReady(QuestContainerIds family) => QuestManager.Instance.GetQuest(family)?.GetCountCanReceive() > 0;
}
