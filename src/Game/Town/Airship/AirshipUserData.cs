/*
 * Keeps the airship's saved state: its building, the voyages on offer and taken, and two counters
 * for the day. AirshipQuests holds the rules and changes this record through its small methods,
 * which also report each change. ResetNewDay just zeroes the counters; the old offers go when
 * AirshipQuests.Offered is next read, and taken voyages stay.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Town.Airship;

/// <summary>
/// GetQuestStatus gives Doing or Complete. A claimed voyage is taken off the list, not marked.
/// </summary>
public enum AirshipQuestStatus
{
    None = 0,
    Doing = 1,
    Complete = 2,
    Claimed = 3,
}

/// <summary>Voyages: those offered and those under way.</summary>
public sealed class AirshipUserData : IRoamingDataChange
{
    /// <summary>Beside the daily one.</summary>
    public const int LIMIT_NUMBER_RESET_FREE = 1;

    [field: Saved("00")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    /// <summary>How often the offer was renewed today.</summary>
    [field: Saved("01")]
    public int TimeResetQuest
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("02")]
    public List<AirshipQuestUserData> ListQuest
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("03")]
    public List<AirshipTakenQuestUserData> ListTakenQuest
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>
    /// Limits how many places are filled in a day. With 4 places and 4 added, a ship that leaves
    /// isn't replaced until tomorrow, but a fifth place brings one more.
    /// </summary>
    [field: Saved("04")]
    public int NumberQuestAddDaily
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Ships on their way to places that there are no more come home.</summary>
    public void Complete()
    {
        var table = Tables.GetData<AirshipQuestConfig>();
        // A dropped ship also frees its crew, since heroes count as away while a taken voyage
        // names them.
        int offers = ListQuest.RemoveAll(quest => !table.Knows(quest)),
            ships = ListTakenQuest.RemoveAll(quest => !table.Knows(quest.QuestId));
        if (offers + ships > 0)
            DataChanged();
    }

    public bool IsResetDaily() => TimeResetQuest < 1;

    /// <summary>
    /// The day's first draw sets the counter to 1, which leaves one free swap; from 2 on it costs
    /// gems.
    /// </summary>
    public bool IsFreeResetQuest() => TimeResetQuest < 1 + LIMIT_NUMBER_RESET_FREE;

    /// <summary>
    /// Counts the paid swaps before this one: 0 at counter 2, so the lowest price, and 1 at counter
    /// 3, so one increase.
    /// </summary>
    public int GetPriceResetCounter() => TimeResetQuest - 1 - LIMIT_NUMBER_RESET_FREE;

    /// <summary>
    /// A counter below zero is lifted first, so the result is at least 1 and IsResetDaily turns
    /// false.
    /// </summary>
    public void ResetQuest() => TimeResetQuest = Math.Max(TimeResetQuest, 0) + 1;

    public void AddQuest(AirshipQuestUserData quest) => Change(ListQuest, list => list.Add(quest));

    public void RemoveQuest(int index) => Change(ListQuest, list => list.RemoveAt(index));

    public void RemoveAllQuest() => Change(ListQuest, list => list.Clear());

    public void AddTakenQuest(AirshipTakenQuestUserData quest) => Change(ListTakenQuest, list => list.Add(Own(quest)));

    public void RemoveTakenQuest(int index) => Change(ListTakenQuest, list => list.RemoveAt(index));

    public void ResetNewDay() => (TimeResetQuest, NumberQuestAddDaily) = (0, 0);

    /// <summary>
    /// Editing a list in place doesn't pass its setter, so the change must be reported here.
    /// </summary>
    private void Change<T>(List<T> list, Action<List<T>> change)
    {
        change(list);
        DataChanged();
    }
}

/// <summary>A voyage on offer and the hero classes it asks for.</summary>
public sealed class AirshipQuestUserData
{
    [field: Saved("0")]
    public int QuestId { get; set; }

    [field: Saved("1")]
    public int[] ClassRequired { get; set; } = [];
}

/// <summary>A voyage under way, or back and not yet claimed.</summary>
public sealed class AirshipTakenQuestUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public int QuestId { get; set; }

    [field: Saved("1")]
    public int[] HeroId { get; set; } = [];

    [field: Saved("2")]
    public long TimeComplete
    {
        get => Until(ref field, AirshipQuests.TimeOf(QuestId));
        set => Set(ref field, value);
    }

    public long GetRemainTime() => TimeComplete - TimeManager.NowInSeconds;

    /// <summary>
    /// With 1 second left it is still Doing, at 0 or below Complete.
    /// </summary>
    public AirshipQuestStatus GetQuestStatus() => GetRemainTime() < 1 ? AirshipQuestStatus.Complete : AirshipQuestStatus.Doing;
}
