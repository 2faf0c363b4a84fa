using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>How far one quest has come.</summary>
public sealed class QuestItemUserData : IRoamingDataChange
{
    public QuestItemUserData() { }

    public QuestItemUserData(int questId) => ID = questId;

    [field: Saved("0")]
    public int ID
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Goes on when the quest moves to its next level.</summary>
    [field: Saved("1")]
    public int Count
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public int Level
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("3")]
    public int Receive
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("4")]
    public int Complete
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The end of the last day that was counted, for quests that count days.</summary>
    [field: Saved("5")]
    public long Day
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whom a medal of the hall is for, and for what. The ids of its quests change when somebody joins.</summary>
    [field: Saved("6")]
    public int HallKey
    {
        get;
        set => Set(ref field, value);
    }

    public bool IsReceived => Receive > 0;
    public bool IsComplete => Complete > 0;
    public bool CanReceive => !IsReceived && IsComplete;

    public void SetComplete(bool complete) => Complete = complete ? 1 : 0;

    public void SetReceived(bool received) => Receive = received ? 1 : 0;

    public void ResetData()
    {
        Count = 0;
        Level = 0;
        Receive = 0;
        Complete = 0;
        Day = 0;
    }
}
