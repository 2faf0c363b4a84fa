using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Protocol;
using Emberhold.UserData;

namespace Emberhold.Town.Summoning;

/// <summary>
/// Whom a summon asks for: anybody of a kind, or before all others a guest
/// who stays for a while. Price, chances and presents follow from it.
/// </summary>
/// <param name="Guest">A hero, or a pair of eidolons; 0 is nobody in particular.</param>
public readonly record struct SummonCall(SummonType Type, int Guest = 0)
{
    public static implicit operator SummonCall(SummonType type) => new(type);

    public static SummonCall For(int guest) => new(Utils.IsIdEidolonPair(guest) ? SummonType.Eidolon : SummonType.Hero, guest);

    /// <summary>The guests who are here now.</summary>
    public static IEnumerable<SummonCall> GuestsOf(SummonType type) =>
        EventOnlineService
            .Instance.GetEventRateUpActiveInGroup()
            .Select(entry => For(entry.EventType))
            .Where(call => call.Type == type);

    public SummonKind Kind => SummonKind.Of(Type);
    public TypeBuilding Building => Kind.Building;

    /// <summary>The page where it is made.</summary>
    public QuestGoToMessage Place => new(TabHomeIds.Town, Building, Kind.Page, Guest);

    public SummonPrice Prices => ((Guest > 0 ? Kind.GuestPrice : null) ?? Kind.Price)(Tables.GetData<TavernSummonPriceConfig>());

    /// <summary>The free ones of a day are shared by all calls of a kind.</summary>
    public bool IsFree => Player.BuildingUserData.TavernUserData.GetSummonFreeNumber(Type) < Prices.NumberFreePerDay;

    /// <summary>What the price is booked under.</summary>
    public string Source => Guest > 0 ? $"{Kind.Source}_banner" : Kind.Source;

    internal int Level => Player.GetBuildingUpgradeDataByType(Building)!.BuildingLevel;

    /// <summary>What may come at the building's level.</summary>
    public BaseTavernConfig Table => Rules?.At(Level) ?? Kind.Table(Tables.GetData<TavernBuildingConfig>(), Level);

    // ---- the guest ----

    /// <summary>The hero, or the two of a pair.</summary>
    public int[] Units =>
        Guest == 0 ? []
        : Utils.IsIdEidolonPair(Guest) ? [Utils.GetIdEidolonByPairId(Guest).Id1, Utils.GetIdEidolonByPairId(Guest).Id2]
        : [Guest];

    public string[] Names =>
        [.. Units.Select(unit => Utils.IsIdHero(unit) ? LocalizeUtils.GetNameHero(unit) : LocalizeUtils.GetNameEidolon(unit))];

    public bool IsHere => Guest == 0 || Visit?.IsOpenEvent == true;

    /// <summary>Seconds until the guest leaves; 0 where that isn't known.</summary>
    public long TimeLeft => Visit is { StartTime: >= 0 } visit ? Math.Max(0, visit.TimeEventOpenRemain) : 0;

    /// <summary>How often a call brings the guest whole, in percent. Shards don't count.</summary>
    public float Chance
    {
        get
        {
            int[] units = Units;
            return Table
                .Chances(Guest)
                .Where(row => row.Item.ResourceType != ResourceType.Fragment && units.Contains(row.Item.ResourceId))
                .Sum(row => row.Percent);
        }
    }

    /// <summary>What comes to whoever calls the guest often.</summary>
    public Presents Presents
    {
        get
        {
            var record = Record;
            return new(
                record.PityValue,
                record.ListClaimedPity,
                (Rules?.PityConfigs ?? []).Select(step => new Present(
                    step.Milestone,
                    step.Milestone,
                    [.. step.PityReward.Select(Missing)]
                )),
                record.AddPityClaim,
                "rate_up_pity"
            );
        }
    }

    /// <summary>Of a pair, the one who isn't here yet comes first.</summary>
    private ResourceDataExtra Missing(ResourceDataExtra gift) =>
        gift.ResourceType == ResourceType.Eidolon
        && Array.Find(Units, unit => !Player.InventoryUserData.IsUnlockedEidolon(unit)) is > 0 and var unit
            ? gift with
            {
                ResourceId = unit,
            }
            : gift;

    internal RateUpUserData Record => Player.EventUserData.GetRateUpData(Guest);

    private EventRateUpConfig? Rules => Guest > 0 ? Tables.GetRateUp(Guest) : null;
    private EventSchedule? Visit => EventOnlineService.Instance.GetEventData((EventOnlineType)Guest);
}
