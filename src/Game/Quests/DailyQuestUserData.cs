/*
 * Keeps the saved points, claimed chests and quest records of the day. DailyUserData runs
 * ResetNewDay among its resets for a new day, and TimeResetNewDay notes the day for which that was
 * done.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

public sealed class DailyQuestUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public int DailyPoint
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("01")]
    public List<int> ChestClaims { get; private set; } = [];

    [field: Saved("02")]
    public List<QuestItemUserData> DailyQuest { get; private set; } = [];

    [field: Saved("03")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    public bool IsCanResetNewDay() => NewDay.IsDue(TimeResetNewDay);

    public long GetTimeRemainReset() => TimeManager.EndTimeOfDaySeconds - TimeManager.NowInSeconds;

    public void ResetNewDay()
    {
        if (!IsCanResetNewDay())
            return;
        TimeResetNewDay = NewDay.End;
        DailyPoint = 0;
        ChestClaims.Clear();
        // The records stay in the list and are reset in place, so quests that hold one keep the
        // same object.
        foreach (var quest in DailyQuest)
            quest.ResetData();
    }

    public void ClaimChest(int chestId) => this.Note(ChestClaims, chestId);
}
