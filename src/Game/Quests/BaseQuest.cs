using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>Whether a quest still counts. The quests of an event end before the event does.</summary>
public enum QuestState
{
    NORMAL = 0,
    EXPIRED = 1,
}

/// <summary>
/// A count that climbs a ladder of levels, each with a goal and a reward. Its kind knows what moves the
/// count; the saved record holds all that changes, so a record that begins anew is a quest that begins anew.
/// </summary>
/// <param name="family">Knows what holds for all of its quests; null for one that stands alone.</param>
public sealed class BaseQuest(QuestItemData row, QuestKind kind, QuestContainer? family = null)
{
    private QuestItemUserData record = new(row.QuestId);
    private Lifetime? listening;

    /// <summary>A goal is reached, or was passed further.</summary>
    public event Action<BaseQuest>? OnFinish;

    public int QuestId => row.QuestId;
    public QuestType QuestType => row.QuestType;
    public TargetQuestType TargetType => row.TargetQuestType;
    public FeatureFocusType FeatureFocusType => row.FeatureFocusType;

    /// <summary>It belongs to a day or a week: what was done before doesn't count.</summary>
    public bool Renews => family?.Renews == true;

    public QuestState QuestState => family?.HasEnded == true ? QuestState.EXPIRED : QuestState.NORMAL;

    /// <summary>The goal of the current level.</summary>
    public int Count => Level.Count;

    /// <summary>Who or what the level is about.</summary>
    public IReadOnlyList<int> Victims => Level.Victims;

    /// <summary>The first of them, if there is one.</summary>
    public int? Victim => Victims.Count > 0 ? Victims[0] : null;

    public IReadOnlyList<ResourceDataExtra> Rewards => Level.Rewards;
    public bool IsComplete => record.IsComplete;
    public bool IsReceived => record.IsReceived;
    public bool IsCanReceive => record.CanReceive;

    public float GetProgressComplete() => (float)CurrentCount / Math.Max(1, Count);

    /// <summary>The running total, for all levels. A quest of one level stops at its goal; others go on and pay level after level.</summary>
    public int CurrentCount
    {
        get => record.Count;
        set
        {
            if (!CanCount)
                return;
            record.Count = value;
            if (value < Count)
                return;
            record.SetComplete(true);
            OnFinish?.Invoke(this);
        }
    }

    private int Last => row.QuestData.Length - 1;

    /// <summary>Tables may lose levels that players have reached.</summary>
    private QuestData Level => row.QuestData[Math.Clamp(record.Level, 0, Last)];

    private bool CanCount =>
        QuestState == QuestState.NORMAL
        && (row.CumulativeType == CumulativeType.Progress || Player.DailyUserData.MainQuestUserData.QuestId == QuestId)
        && (Last > 0 || CurrentCount < Count);

    /// <summary>Begins to count.</summary>
    public void Init()
    {
        CleanEventQuest();
        kind.Listen(this, listening = new());
    }

    /// <summary>Counts no more.</summary>
    public void CleanEventQuest() => listening?.End();

    /// <summary>Goes on with what is saved, and counts what was done before.</summary>
    public void SetUserData(QuestItemUserData saved)
    {
        record = saved;
        // The table has grown above a player who was through.
        if (IsReceived && record.Level < Last)
            GoUp();
        CatchUp();
        CompleteIfReached();
    }

    /// <summary>The count with today in it, once it has begun for the player; null when it is counted already.</summary>
    public int? CountToday()
    {
        long visit = Player.DailyUserData.LastVisit;
        if (record.Day == visit || !TimeManager.IsSyncedTime || Player.DailyUserData.CheckResetNewDay())
            return null;
        record.Day = visit;
        return CurrentCount + 1;
    }

    /// <summary>Takes over how far the player has come already, where the kind can tell.</summary>
    public void CatchUp()
    {
        if (kind.Reached?.Invoke(this) is { } reached && reached > CurrentCount)
            CurrentCount = reached;
    }

    /// <summary>Notes the level as paid and goes on to the next. Whoever calls it gives the <see cref="Rewards"/> of before.</summary>
    public void SetClaimed()
    {
        record.SetReceived(true);
        if (record.Level < Last)
            GoUp();
    }

    /// <summary>Claims every level that is due, the lowest first; answers what they pay.</summary>
    public List<ResourceDataExtra> GetRewardAllLevelComplete()
    {
        List<ResourceDataExtra> rewards = [];
        while (IsCanReceive)
        {
            rewards.AddRange(Rewards);
            SetClaimed();
        }
        return rewards;
    }

    /// <summary>The same for a quest that nobody counts any more.</summary>
    internal static List<ResourceDataExtra> TakeFinished(QuestItemData row, QuestItemUserData saved) =>
        new BaseQuest(row, new(row.QuestType, row.TargetQuestType)) { record = saved }.GetRewardAllLevelComplete();

    /// <summary>Counts up to the goal at once, for operators. Whoever is beyond it stays there.</summary>
    public void SetCompleteProgress() => CurrentCount = Math.Max(CurrentCount, Count);

    private void CompleteIfReached()
    {
        if (CurrentCount >= Count && !IsComplete && !IsReceived)
            record.SetComplete(true);
    }

    private void GoUp()
    {
        record.Level++;
        record.SetReceived(false);
        record.SetComplete(CurrentCount >= Count);
        if (IsComplete)
            OnFinish?.Invoke(this);
    }
}
