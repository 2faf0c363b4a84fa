using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>A monthly subscription: until when today's reward counts as claimed.</summary>
public sealed class SubscriptionUserData : IRoamingDataChange
{
    [field: Saved("1")]
    public long TimeResetClaim
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Seconds until the next claim; below 0 it is open.</summary>
    public long GetTimeResetClaim() => TimeResetClaim - Core.TimeManager.NowInSeconds;

    /// <summary>Today's gift is taken.</summary>
    public void Claim() => TimeResetClaim = NewDay.End;

    /// <summary>A day may have begun before this is noticed, and its gift been taken.</summary>
    public void ResetNewDay()
    {
        if (TimeResetClaim != NewDay.End)
            Clear();
    }

    public void Clear() => TimeResetClaim = 0;
}
