using Emberhold.Quests;
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>Seven days for newcomers: quests, and bundles on offer for a week.</summary>
public sealed class EventNewbieUserData : IRoamingDataChange
{
    public const int BUNDLE_DAY = 7;

    private const int LastDay = 7,
        DailyBundles = 4,
        BundlesTake = BUNDLE_DAY * ConfigStatic.TIME_SECONDS_OF_DAY;

    [field: Saved("00")]
    public int CurrentDay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("01")]
    public List<QuestItemUserData> DailyQuest { get; private set; } = [];

    [field: Saved("03")]
    public long TimeResetNewDay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("04")]
    public Dictionary<int, int> BundlePurchased
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>Below 1 until the bundles were first shown.</summary>
    [field: Saved("05")]
    public long TimeCloseBundle
    {
        get => NoLater(field, BundlesTake);
        set => Set(ref field, value);
    } = -1;

    /// <summary>Whoever plays has reached the first day.</summary>
    public int Today => Math.Max(1, CurrentDay);

    public int NumbQuestClaimed => DailyQuest.Count(quest => quest.IsReceived);

    public void ResetNewDay()
    {
        ResetBundleNewDay();
        if (Player.DailyUserData.IsLater)
            TimeCloseBundle = NoLater(TimeCloseBundle, BundlesTake);
        long visit = Player.DailyUserData.LastVisit;
        if (TimeResetNewDay == visit || CurrentDay >= LastDay)
            return;
        (TimeResetNewDay, CurrentDay) = (visit, CurrentDay + 1);
    }

    public void ResetBundleNewDay()
    {
        for (int bundle = 0; bundle < DailyBundles; bundle++)
            if (BundlePurchased.Remove(bundle))
                DataChanged();
    }

    public int GetTotalQuest() => DailyQuest.Count;

    /// <summary>The first look opens the bundles for a week.</summary>
    public bool CheckShowBundle()
    {
        if (TimeCloseBundle < 1)
            TimeCloseBundle = TimeManager.StartTimeOfDaySeconds + BundlesTake;
        return TimeManager.NowInSeconds < TimeCloseBundle;
    }

    /// <summary>Their week hasn't begun yet, or still runs.</summary>
    public bool HasBundles => TimeCloseBundle < 1 || TimeManager.NowInSeconds < TimeCloseBundle;

    public bool IsCanShowNotiBundle() => HasBundles && GetNumberPurchase(0) == 0;

    public int GetNumberPurchase(int bundle) => BundlePurchased.GetValueOrDefault(bundle);

    public void PurchaseBundle(int bundle) => this.Count(BundlePurchased, bundle, 1);

    public void ClearDataEvent()
    {
        (CurrentDay, BundlePurchased, TimeCloseBundle) = (0, [], 0);
        DailyQuest.Clear();
    }
}
