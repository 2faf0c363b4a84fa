/*
 * Keeps the player's saved state for online events, one record for each. Fixed events have a
 * property that stores through Set under its own Saved key. Events of one hero or eidolon pair
 * have dictionaries instead, filled on demand by GetOrAddEventOnline and GetRateUpData:
 * EventOnlineService binds records of the first kind to the schedule, and EventSales counts
 * purchases in the second. NewDayResets gathers what a new day has to run.
 */
using Emberhold.Events.Festivals;
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>The player's part in the online events: a record for each.</summary>
[Block("eventuserdata")]
public sealed class EventUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public EventNewbieUserData NewbieUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    /// <summary>Rate-up events, by hero or eidolon pair.</summary>
    [field: Saved("1")]
    public Dictionary<int, BaseEventOnlineUserData> EventOnlineData
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("3")]
    public EidolonEventUserData EidolonEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("4")]
    public Dictionary<int, RateUpUserData> DictRateUpEvent
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("5")]
    public EventHalloweenUserData EventHalloweenUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("6")]
    public EventBlackFridayUserData EventBlackFridayUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("7")]
    public XmasEventUserData XmasEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("8")]
    public LunarNYEventUserData LunarNyEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("9")]
    public BirthDayEventUserData BirthDayEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("10")]
    public SpringEventUserData SpringEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("11")]
    public EventSoulboundUserData EventSoulboundUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("12")]
    public Summer1EventUserData EventSummer1UserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("13")]
    public Summer2EventUserData EventSummer2UserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("14")]
    public EventHeroUserData EventHeroUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("15")]
    public EventGoldenFallUserData EventGoldenFallUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("16")]
    public MidAutumnFestivalEventUserData MidAutumnFestivalEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    /// <summary>
    /// The schedule's refresh is listed ahead of the resets, so that records are bound to the
    /// current entries first. OfType drops a festival whose Saved gives null or another type of
    /// record.
    /// </summary>
    public override IEnumerable<Action> NewDayResets =>
        [
            EventOnlineService.Instance.RefreshNewDay,
            NewbieUserData.ResetNewDay,
            .. Festival
                .All.Select(festival => festival.Saved(this))
                .OfType<BaseEventOnlineUserData>()
                .Select(record => (Action)record.ResetNewDay),
        ];

    /// <summary>
    /// Even a read through EventOnlineService.GetEventUserData ends here for a hero or pair, so
    /// asking is enough to create the record.
    /// </summary>
    public BaseEventOnlineUserData GetOrAddEventOnline(int key)
    {
        if (!EventOnlineData.TryGetValue(key, out var data))
            EventOnlineData[key] = data = Own(new BaseEventOnlineUserData());
        return data;
    }

    /// <summary>
    /// Asking for an unknown hero adds a record, so don't call this while looping over
    /// DictRateUpEvent: the insertion would break the enumeration.
    /// </summary>
    public RateUpUserData GetRateUpData(int heroId)
    {
        if (!DictRateUpEvent.TryGetValue(heroId, out var data))
            DictRateUpEvent[heroId] = data = Own(new RateUpUserData());
        return data;
    }

    /// <summary>
    /// Called for its side effect: afterwards the hero has a record.
    /// </summary>
    public void ValidateRateUp(int heroId) => GetRateUpData(heroId);

    /// <summary>
    /// A hero without a record is left without one. Rest is asked after ClearData, and its pity
    /// value and claimed list are what the record keeps.
    /// </summary>
    public void ResetRateUpData(int heroId)
    {
        if (!DictRateUpEvent.TryGetValue(heroId, out var record))
            return;
        record.ClearData();
        (record.PityValue, record.ListClaimedPity) = GuestCalls.Rest(heroId);
    }

    /// <summary>
    /// Puts in a new dictionary through the setter; a record fetched earlier is then no longer the
    /// one in use.
    /// </summary>
    public void ClearRateUpDict() => DictRateUpEvent = [];
}
