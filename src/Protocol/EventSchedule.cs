namespace Emberhold.Protocol;

/// <summary>When a live event runs, as the schedule in the remote configuration says.</summary>
public class EventSchedule
{
    [JsonPropertyName("eventType")]
    public int EventType { get; set; }

    /// <summary>The season; the odd spelling is what the document has.</summary>
    [JsonPropertyName("seasionId")]
    public int SeasonId { get; set; }

    [JsonPropertyName("isLive")]
    public bool IsLive { get; set; }

    /// <summary>Below 0 the event follows <see cref="IsLive"/> alone.</summary>
    [JsonPropertyName("startTime")]
    public long StartTime { get; set; }

    [JsonPropertyName("endTime")]
    public long EndTime { get; set; }

    [JsonPropertyName("endTimeMaintained")]
    public long EndTimeMaintained { get; set; }
}
