using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>An offer that ends at a set time or when it was bought often enough.</summary>
public sealed class FlashSaleNewUserData : IRoamingDataChange
{
    /// <summary>How long it lasts. Older records don't tell: all of theirs lasted a day.</summary>
    [Saved("07")]
    private long takes = ConfigStatic.TIME_SECONDS_OF_DAY;

    public FlashSaleNewUserData() { }

    public FlashSaleNewUserData(int id, int limit, long timeEnd)
    {
        Id = id;
        takes = timeEnd - TimeManager.NowInSeconds;
        TimeEnd = timeEnd;
        Limit = limit;
        IsHaveTime = true;
    }

    [field: Saved("00")]
    public int Id
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("02")]
    public long TimeEnd
    {
        get => NoLater(field, takes);
        set => Set(ref field, value);
    }

    [field: Saved("03")]
    public int NumberBought
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("04")]
    public int Limit
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>As the server's clock says; while it doesn't answer, as it said last.</summary>
    [field: Saved("05")]
    public bool IsHaveTime
    {
        get => TimeManager.IsSyncedTime ? field = TimeManager.NowInSeconds < TimeEnd : field;
        set => Set(ref field, value);
    }

    [field: Saved("06")]
    public bool IsShowed
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Notes when it ends now.</summary>
    public void NoteEnd() => TimeEnd = NoLater(TimeEnd, takes);

    public bool IsSoldOut => NumberBought >= Limit;
    public bool IsActive => IsHaveTime && !IsSoldOut;
}
