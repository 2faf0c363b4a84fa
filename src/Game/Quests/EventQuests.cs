using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>
/// The quests of an event while it runs: those of its season, with what the event's
/// record holds of them. Some open day by day. They count before, and wait.
/// </summary>
internal class EventQuests(Festival festival) : QuestContainer
{
    private Dictionary<int, int> days = [];

    /// <summary>A family for every event that has quests.</summary>
    public static IEnumerable<EventQuests> All => Festival.All.Where(one => one.HasQuests).Select(one => one.Family(one));

    public override QuestContainerIds Id => festival.Quests;
    public override string Source => $"{festival.Words}_quest";

    /// <summary>Rifts close theirs before the rest.</summary>
    public override bool HasEnded => festival.IsOver || festival.Key != MoneyType.None && festival.IsInLastDays;

    /// <summary>The day of the event, from 1.</summary>
    public virtual int Today => festival.Today;

    /// <summary>Seconds until a day begins.</summary>
    public virtual long TimeUntil(int day) =>
        festival.Entry!.StartTime + (day - 1) * (long)ConfigStatic.TIME_SECONDS_OF_DAY - TimeManager.NowInSeconds;

    /// <summary>The days on which quests open.</summary>
    public IEnumerable<int> Days => days.Values.Distinct().Order();

    /// <summary>What the quests have paid, the most they may, and the words for it; null where that has no end.</summary>
    public virtual (int Paid, int Most, string Text)? Cap => null;

    public bool IsAtCap => Cap is { } cap && cap.Paid >= cap.Most;

    protected override IEnumerable<QuestItemData> Rows =>
        festival.IsOn ? festival.Season.Quests.SelectMany(day => day.QuestData) : [];
    protected override ICollection<QuestItemUserData> Records => festival.Record!.Quest.Values;
    protected override ISaveRoamingData Block => Player.EventUserData;

    protected Festival Festival => festival;

    public IEnumerable<BaseQuest> Of(int day) => GetQuests().Where(quest => DayOf(quest) == day);

    public bool IsOpen(BaseQuest quest) => DayOf(quest) <= Today;

    public override bool CheckCanReceive(BaseQuest quest) => quest.IsCanReceive && IsOpen(quest);

    /// <summary>Begins anew each time: another season may have come.</summary>
    public override void ReadQuestsData()
    {
        ClearQuestContainer();
        days = festival
            .Season.Quests.SelectMany(day => day.QuestData.Select(row => (row.QuestId, day.OpenDay)))
            .DistinctBy(row => row.QuestId)
            .ToDictionary();
        base.ReadQuestsData();
    }

    /// <summary>Gives what was finished and never claimed, once the event is over and its quests aren't read any more.</summary>
    public static List<ResourceDataExtra> TakeFinished(Festival festival)
    {
        // Some pay by themselves; what is left of them lies beyond their cap.
        if (festival.Record is not { } record || record is ISummerEventUserData)
            return [];
        var owed = festival
            .Season.Quests.SelectMany(day => day.QuestData)
            .Where(row => row.QuestData.Length > 0 && record.Quest.ContainsKey(row.QuestId))
            .SelectMany(row => BaseQuest.TakeFinished(row, record.Quest[row.QuestId]));
        return RewardUtils.AddRewards(RewardUtils.CompactGift(owed.ToList()), $"{festival.Words}_quest");
    }

    protected override void Add(QuestItemUserData record) => festival.Record!.Quest[record.ID] = record;

    protected int DayOf(BaseQuest quest) => days.GetValueOrDefault(quest.QuestId);
}

/// <summary>Seven days for newcomers, whenever they begin.</summary>
internal sealed class NewbieQuests(Festival festival) : EventQuests(festival)
{
    private static EventNewbieUserData Record => Player.EventUserData.NewbieUserData;

    public override string Source => "event_newbie";

    public override int Today => Record.Today;

    public override long TimeUntil(int day) =>
        TimeManager.GetEndTimeOfDaySecondsRemain() + (day - Today - 1) * (long)ConfigStatic.TIME_SECONDS_OF_DAY;

    protected override IEnumerable<QuestItemData> Rows => Festival.Season.Quests.SelectMany(day => day.QuestData);
    protected override ICollection<QuestItemUserData> Records => Record.DailyQuest;

    /// <summary>The last quest of a day is to do the others.</summary>
    public int CountDone(int day) =>
        Of(day).Count(quest => quest.IsComplete && quest.TargetType != TargetQuestType.CompleteAllQuest);

    public override void ReadQuestsData()
    {
        base.ReadQuestsData();
        // Some were finished before the last one listened.
        this.PostEvent(EventDispatcherIDs.NewbieCompleteQuest);
    }

    protected override void Add(QuestItemUserData record) => Records.Add(record);

    protected override void HandleQuestComplete(BaseQuest quest)
    {
        this.PostEvent(EventDispatcherIDs.NewbieCompleteQuest);
        Report(quest);
    }
}
