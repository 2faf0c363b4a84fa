using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>The rate-up summon of one hero or eidolon pair.</summary>
public sealed class RateUpUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public int PityValue
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public List<int> ListClaimedPity
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("2")]
    public Dictionary<int, int> DictBought
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("3")]
    public Dictionary<int, int> DictFreeClaim
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("4")]
    public bool IsClickNoti
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>What the next call for this guest brings, drawn ahead like those of the tavern.</summary>
    [field: Saved("5")]
    public List<ResourceDataExtra> Sum1 { get; private set; } = [];

    [field: Saved("6")]
    public List<ResourceDataExtra> Sum10 { get; private set; } = [];

    public int GetNumberBuy(int pack) => DictBought.GetValueOrDefault(pack);

    public void AddNumberBuy(int pack) => this.Count(DictBought, pack, 1);

    public int GetFreeClaim(int pack) => DictFreeClaim.GetValueOrDefault(pack);

    public void AddFreeClaim(int pack) => this.Count(DictFreeClaim, pack, 1);

    public void AddPityClaim(int milestone) => this.Note(ListClaimedPity, milestone);

    /// <summary>A pack was bought, and what comes with it for free is still there.</summary>
    public bool FreePackNoti(int pack) => GetNumberBuy(pack) > 0 && GetFreeClaim(pack) == 0;

    public bool FreePackNoti() => DictBought.Keys.Any(FreePackNoti);

    /// <summary>The guest comes again. The calls go on counting: <see cref="GuestCalls.Rest"/>.</summary>
    public void ClearData() => (IsClickNoti, DictBought, DictFreeClaim) = (false, [], []);
}
