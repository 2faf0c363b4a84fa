using Emberhold.Backend;
using Emberhold.Events.Festivals;
using Emberhold.Protocol;
using Emberhold.Quests;

namespace Emberhold.Events;

/// <summary>Whether an event is open.</summary>
public static class EventScheduleExtensions
{
    extension(EventSchedule entry)
    {
        /// <summary>
        /// Without a start, or during maintenance, only the operators'
        /// switch counts; else the time does too, as the server tells it.
        /// </summary>
        public bool IsOpenEvent
        {
            get
            {
                if (entry.StartTime < 0 || entry.EndTimeMaintained > 0)
                    return entry.IsLive;
                long now = TimeManager.NowInSeconds;
                return entry.IsLive && TimeManager.IsSyncedTime && entry.StartTime < now && now < entry.EndTime;
            }
        }

        public long TimeEventOpenRemain => entry.EndTime - TimeManager.NowInSeconds;
        public long TimeEventMaintainedRemain => entry.EndTimeMaintained - TimeManager.NowInSeconds;
    }
}

/// <summary>The schedule document: entries by event.</summary>
public sealed class EventOnlineConfig
{
    [System.Text.Json.Serialization.JsonPropertyName("eventConfig")]
    public Dictionary<int, EventSchedule?>? EventConfig { get; init; }
}

/// <summary>
/// Holds the schedule of live events and binds each player's record
/// to it: a new season resets the record, an ended one is settled.
/// </summary>
public sealed class EventOnlineService : Singleton<EventOnlineService>
{
    private static readonly EventOnlineType[] Offline =
    [
        EventOnlineType.None,
        EventOnlineType.Arena,
        EventOnlineType.Tower,
        EventOnlineType.WorldBoss,
    ];

    private Dictionary<int, EventSchedule> schedule = [];

    public bool IsInit { get; private set; }

    public void SetData(EventOnlineConfig? config)
    {
        schedule = [];
        foreach (var (type, entry) in config?.EventConfig ?? [])
        {
            if (entry == null)
                Log.Error($"data: {type} == null");
            else if (!Enum.IsDefined((EventOnlineType)type))
                Log.Error($"event: {type} is not deploy");
            else
                (schedule[type] = entry).EventType = type;
        }
        foreach (var entry in schedule.Values)
            MainLoop.Guard(() => Bind(entry), this);
        // Those who have left aren't in the calendar any more.
        foreach (var guest in Player.EventUserData.EventOnlineData.Values.ToList())
            MainLoop.Guard(guest.Settle, this);
        MainLoop.Guard(GuestCalls.GoOn, this);
        QuestManager.Instance.ReadEvents();
        IsInit = true;
    }

    /// <summary>A new day: records take over what the schedule says now.</summary>
    public void RefreshNewDay()
    {
        foreach (var entry in schedule.Values)
            MainLoop.Guard(() => Bind(entry), this);
    }

    public EventSchedule? GetEventData(EventOnlineType type) => schedule.GetValueOrDefault((int)type);

    public T? GetEventUserData<T>(EventOnlineType type)
        where T : BaseEventOnlineUserData => Record(type) as T;

    /// <summary>The modes that don't depend on the schedule are always open; without a connection the caller decides.</summary>
    public bool CheckEventOnlineOpen(EventOnlineType type, bool canOpenNotInternet = false) =>
        Offline.Contains(type)
        || (Connection.IsConnect(showNotify: false) ? GetEventData(type)?.IsOpenEvent == true : canOpenNotInternet);

    /// <summary>
    /// Why a mode can't be entered now, and when it opens again; null when
    /// it is open. Only the maze needs the schedule to be open at all.
    /// </summary>
    public string? WhatShuts(EventOnlineType mode)
    {
        if (GetEventData(mode) is not { } entry)
            return Offline.Contains(mode) ? null : "common/connect_internet";
        if (entry.IsOpenEvent)
            return null;
        long left = entry.EndTimeMaintained > 0 ? entry.TimeEventMaintainedRemain : entry.StartTime - TimeManager.NowInSeconds;
        return left < 1
            ? "common/coming_soon"
            : LocalizeUtils.GetFormattedText("toast_message/server_maintained_notice", Utils.ChangeColorOrange(Texts.Time(left)));
    }

    /// <summary>The heroes and eidolon pairs that are easier to meet now.</summary>
    public List<EventSchedule> GetEventRateUpActiveInGroup() =>
        [.. schedule.Values.Where(entry => IsEventOnlineGroup((EventOnlineType)entry.EventType) && entry.IsOpenEvent)];

    /// <summary>Events of one hero or one pair of eidolons.</summary>
    public static bool IsEventOnlineGroup(EventOnlineType type) =>
        Utils.IsIdHeroUr((int)type) || (int)type / 100 is >= 9901 and <= 9999;

    private void Bind(EventSchedule entry)
    {
        if (Record((EventOnlineType)entry.EventType) is { } record)
            record.SetDataConfig(entry);
    }

    private static BaseEventOnlineUserData? Record(EventOnlineType type) =>
        IsEventOnlineGroup(type) ? Player.EventUserData.GetOrAddEventOnline((int)type) : Festival.Find(type)?.Record;
}
