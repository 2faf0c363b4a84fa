/*
 * Keeps what the player has taken from the newer pass tables, and the daily claim of a
 * subscription. Passes wraps these lists in a PassEdition and Pass.Claim adds to them directly, so
 * whoever changes a list must call DataChanged afterwards. The flags go through Change instead,
 * and the subscription's time through Set.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>
/// The levels claimed of the passes' newer tables, and which passes have
/// moved to them. The older ones are kept by <see cref="ShopUserData"/>.
/// </summary>
[Block("passuserdata")]
public sealed class PassUserData : ISaveRoamingData
{
    /// <summary>
    /// Holds the levels of steps, not their positions in the table. Nobody outside can replace the
    /// list, but its content is open to change.
    /// </summary>
    [field: Saved("0")]
    public List<int> LvlAccClaimed { get; private set; } = [];

    [field: Saved("1")]
    public List<int> LvlAccPreClaimed { get; private set; } = [];

    [field: Saved("2")]
    public bool IsNewLevel1
    {
        get;
        set => Change(ref field, value);
    }

    [field: Saved("3")]
    public bool IsNewLevel2
    {
        get;
        set => Change(ref field, value);
    }

    [field: Saved("4")]
    public bool IsNewLevel3
    {
        get;
        set => Change(ref field, value);
    }

    [field: Saved("5")]
    public List<int> HeroGrowthClaimed { get; private set; } = [];

    [field: Saved("6")]
    public List<int> HeroGrowthPreClaimed { get; private set; } = [];

    [field: Saved("7")]
    public bool IsNewHero
    {
        get;
        set => Change(ref field, value);
    }

    [field: Saved("8")]
    public List<int> EquipmentGrowthClaimed { get; private set; } = [];

    [field: Saved("9")]
    public List<int> EquipmentGrowthPreClaimed { get; private set; } = [];

    [field: Saved("10")]
    public bool IsNewEquipment
    {
        get;
        set => Change(ref field, value);
    }

    [field: Saved("11")]
    public List<int> CampaignClaimed { get; private set; } = [];

    [field: Saved("12")]
    public List<int> CampaignPreClaimed { get; private set; } = [];

    [field: Saved("13")]
    public bool IsNewCampaign1
    {
        get;
        set => Change(ref field, value);
    }

    [field: Saved("14")]
    public List<int> TowerClaimed { get; private set; } = [];

    [field: Saved("15")]
    public List<int> TowerPreClaimed { get; private set; } = [];

    [field: Saved("16")]
    public bool IsNewTower
    {
        get;
        set => Change(ref field, value);
    }

    public void ClearPassUserData()
    {
        // Each list of this class has to be named here, or it would keep its levels. The flags
        // aren't touched: a pass that has moved on stays in its second edition, with nothing
        // taken.
        List<int>[] claimed =
        [
            LvlAccClaimed,
            LvlAccPreClaimed,
            HeroGrowthClaimed,
            HeroGrowthPreClaimed,
            EquipmentGrowthClaimed,
            EquipmentGrowthPreClaimed,
            CampaignClaimed,
            CampaignPreClaimed,
            TowerClaimed,
            TowerPreClaimed,
        ];
        // Emptied in place, so an edition that already holds one of these lists sees it empty too.
        // One DataChanged then covers them all.
        Array.ForEach(claimed, list => list.Clear());
        DataChanged();
    }

    private void Change(ref bool field, bool value)
    {
        // Setting a flag to the value it already has does nothing, so Set is reached only by a
        // real change.
        if (field != value)
            Set(ref field, value);
    }
}

/// <summary>A monthly subscription: until when today's reward counts as claimed.</summary>
public sealed class SubscriptionUserData : IRoamingDataChange
{
    [field: Saved("1")]
    public long TimeResetClaim
    {
        get;
        set => Set(ref field, value);
    }

    public bool IsTaken => !NewDay.IsDue(TimeResetClaim);

    /// <summary>Today's gift is there, and the server has told which day it is.</summary>
    public bool Waits => TimeManager.IsSyncedTime && !IsTaken;

    /// <summary>Gives today's gift, once.</summary>
    public List<ResourceDataExtra> Claim(SubscriptionConfigItem offer, out Refusal? why)
    {
        // Null when the hour is known. A caller can thus tell two empty results apart: with a
        // reason the claim was refused, without one today's gift was already taken.
        why = Connection.HourMissing;
        if (why != null || IsTaken)
            return [];
        // Noted before the gift is given, so a second call on the same day stops at IsTaken.
        TimeResetClaim = NewDay.End;
        var given = RewardUtils.AddRewards(offer.DailyRewards, $"{offer.BundleType}");
        // Posted last, so that listeners find the gift taken and Waits false.
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>
    /// Back to the value that a new record starts with.
    /// </summary>
    public void Clear() => TimeResetClaim = 0;
}
