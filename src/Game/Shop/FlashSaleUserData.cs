using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>The flash sale of one kind of bundle. It runs once for each player.</summary>
public sealed class FlashSaleUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public int Id
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("01")]
    public StoreBundleType BundleType
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>0 until it began.</summary>
    [field: Saved("02")]
    public long TimeStart
    {
        get => NoLater(field, 0);
        set => Set(ref field, value);
    }

    /// <summary>How often it was bought.</summary>
    [field: Saved("03")]
    public int Limit
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("04")]
    public long Duration
    {
        get;
        set => Set(ref field, value);
    }

    public IapFlashSaleConfigItem? GetLocalIAP() => Tables.GetData<IapDataConfig>().GetFlashSaleConfigItem(BundleType);

    public bool CanActiveBundle() => TimeStart < 1 && GetLocalIAP()?.IsPassMapCondition() == true;

    public bool CanShowBundle() => CanBuyIAP() && GetTimeRemain() >= 0;

    public bool CanBuyIAP() => GetLocalIAP() is { } row && Limit < row.Limit;

    public void ActiveBundle() => TimeStart = TimeManager.NowInSeconds;

    /// <summary>Seconds left, below 0 when it is over; -1 without a row in the shop's table.</summary>
    public long GetTimeRemain()
    {
        if (Duration == 0 && GetLocalIAP() is { } row)
            Duration = row.Time;
        return Duration == 0 ? -1 : TimeStart + Duration - TimeManager.NowInSeconds;
    }
}
