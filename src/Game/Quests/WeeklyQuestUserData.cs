/*
 * Holds weekly quest progress: points, claimed chests, quests and the time at which the week ends.
 * ResetNewWeek turns the week: it packs the finished one into a record, then either restores the
 * week kept in Left or clears everything for a new one. While IsCanResetNewDay is false it returns
 * at once, so an early call changes nothing.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

public sealed class WeeklyQuestUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public int WeeklyPoint
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("01")]
    public List<int> ChestClaims { get; private set; } = [];

    [field: Saved("02")]
    public List<QuestItemUserData> WeeklyQuest { get; private set; } = [];

    [field: Saved("03")]
    public long TimeResetNewWeek
    {
        get => WeekEnd(ref field);
        set => Set(ref field, value);
    }

    /// <summary>The week before. Its date comes again when a clock was wrong for a while: then it goes on, with all that was done.</summary>
    [field: Saved("04")]
    private LeftSeason Left { get; set; } = new();

    public long GetTimeRemainReset() => NewDay.WeekLeft(TimeResetNewWeek);

    public bool IsCanResetNewDay() => NewDay.IsWeekDue(TimeResetNewWeek);

    public QuestItemUserData? GetQuest(int id) => WeeklyQuest.Find(quest => quest.ID == id);

    public void ResetNewWeek()
    {
        if (!IsCanResetNewDay())
            return;
        var before = Left;
        // Emptied before the write, or each saved week would carry the one before it inside its
        // own record.
        Left = new();
        LeftSeason last = new(TimeResetNewWeek, SavedJson.Write(this));
        if (before.Id == NewDay.WeekEnd)
        {
            SavedJson.Fill(this, before.Record);
            SetDataSave(RoamingData);
            QuestManager.Instance.GetQuest(QuestContainerIds.Weekly)?.UpdateUserDataQuests();
        }
        else
        {
            TimeResetNewWeek = NewDay.WeekEnd;
            WeeklyPoint = 0;
            ChestClaims.Clear();
            foreach (var quest in WeeklyQuest)
                quest.ResetData();
        }
        // Set only after the fill, so that the old record can't replace the week just closed.
        Left = last;
        DataChanged();
    }

    public void ClaimChest(int chestId) => this.Note(ChestClaims, chestId);
}
