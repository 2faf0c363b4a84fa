/*
 * Keeps saved facts about the account: marks for testers and operators, play time, the first
 * opening and battles lost by stage. Simple values change through Set, and GameAnalytics reads the
 * test mark before it tells anything. RefreshData stamps the first opening, from which the days
 * are counted.
 */
using Emberhold.UserData;

namespace Emberhold.Backend;

[Block("analyticsuserdata")]
public sealed class AnalyticsUserData : ISaveRoamingData
{
    [Saved("3")]
    private long firstOpen;

    /// <summary>
    /// While true, GameAnalytics tells only a service that is a LogAnalytics.
    /// </summary>
    [field: Saved("0")]
    public bool IsAccountTest
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public bool IsAccountOperator
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public long TimePlaySeconds
    {
        get;
        set => Set(ref field, value);
    }

    public long TimeFirstOpenSeconds => Since(ref firstOpen);

    /// <summary>By stage key, battles lost before the first victory.</summary>
    [field: Saved("4")]
    public Dictionary<long, int> NumberPlayBeforeVictory { get; private set; } = [];

    /// <summary>A gift of the server opened the testers' tools.</summary>
    [field: Saved("5")]
    public bool HasTools
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Integer division drops the day that is still running: a day and a half gives 1.
    /// </summary>
    public long DaysSinceFirstOpen => (TimeManager.NowInSeconds - TimeFirstOpenSeconds) / ConfigStatic.TIME_SECONDS_OF_DAY;

    public void AddNumberPlayBeforeVictory(long stageKey)
    {
        NumberPlayBeforeVictory[stageKey] = GetNumberPLayBeforeVictory(stageKey) + 1;
        // The dictionary is changed in place and passes no setter, so the change is reported here.
        DataChanged();
    }

    /// <summary>
    /// A stage without an entry gives 0, so its first loss is stored as 1.
    /// </summary>
    public int GetNumberPLayBeforeVictory(long stageKey) => NumberPlayBeforeVictory.GetValueOrDefault(stageKey);

    public override void RefreshData()
    {
        // Zero means not stamped yet; later calls keep the first time.
        if (firstOpen == 0)
            Set(ref firstOpen, TimeManager.NowInSeconds);
    }
}
