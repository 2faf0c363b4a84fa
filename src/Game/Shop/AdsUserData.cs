/*
 * Counts the ads watched today for each placement and holds them against the limits in
 * AdsLimitConfig. AdsManager asks CanWatchAds before it shows an ad and calls CountAdsInDay once
 * one was seen to its end. ResetNewDay empties the counts when the stored end of the day is due.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>How many ads were watched today, by placement.</summary>
[Block("adsuserdata")]
public sealed class AdsUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public Dictionary<AdsPlacementType, int> CurrAdsInDay
    {
        get;
        set => Set(ref field, value);
    } = [];

    // Old saves hold something else under "1".
    [field: Saved("3")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    public override IEnumerable<Action> NewDayResets => [ResetNewDay];

    public bool IsCanResetNewDay() => NewDay.IsDue(TimeResetNewDay);

    /// <summary>A placement without a limit always may.</summary>
    public bool CanWatchAds(AdsPlacementType placement) =>
        GetNumberLimitAds(placement) is var limit && (limit < 1 || GetNumberAdsShowed(placement) < limit);

    /// <summary>
    /// A placement without an entry counts as 0.
    /// </summary>
    public int GetNumberAdsShowed(AdsPlacementType placement) => CurrAdsInDay.GetValueOrDefault(placement);

    public int GetNumberLimitAds(AdsPlacementType placement) => Tables.GetData<AdsLimitConfig>().GetLimit(placement);

    public void CountAdsInDay(AdsPlacementType placement)
    {
        // Writing into the dictionary doesn't run the setter of CurrAdsInDay, so the change has to
        // be reported by hand.
        CurrAdsInDay[placement] = GetNumberAdsShowed(placement) + 1;
        DataChanged();
    }

    public void ResetAdsInDayByType(AdsPlacementType placement)
    {
        if (CurrAdsInDay.Remove(placement))
            DataChanged();
    }

    public void ResetNewDay()
    {
        // Both are set together: with the old end left in place, the next call would empty the
        // counts again.
        if (IsCanResetNewDay())
            (TimeResetNewDay, CurrAdsInDay) = (NewDay.End, []);
    }
}
