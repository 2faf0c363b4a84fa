/*
 * Holds a player's saved black market state in two halves: the offer of the day with its
 * purchases, and the soul shop with its heroes, purchases and end time. BlackMarket decides what
 * goes into the lists, while this class counts and clears. ListBoughtIndex holds positions in
 * ListShopItemIdId, so the two must be emptied together.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Town.Stalls;

/// <summary>Today's offer and what was bought of it, and the soul shop, which renews at its own pace.</summary>
public sealed class BlackMarketUserData : IRoamingDataChange
{
    private const int SoulHeroes = 3;

    [field: Saved("00")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    /// <summary>
    /// Item id to number bought today. BlackMarket.Change leaves it alone, so daily limits hold
    /// however often the goods change.
    /// </summary>
    [field: Saved("01")]
    public Dictionary<int, int> DictBuy
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("02")]
    public List<int> ListBoughtIndex
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("03")]
    public int NumberRefresh
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("04")]
    public List<int> ListShopItemIdId
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("06")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    /// <summary>
    /// Order matters: BlackMarket.SoulShop uses a shard row's id as the index here, so row 0 sells
    /// the first hero.
    /// </summary>
    [field: Saved("07")]
    public List<int> ListSoulHeroIds
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("08")]
    public long TimeResetSoulShop
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("09")]
    public Dictionary<int, int> DictBuySoulShop
    {
        get;
        set => Set(ref field, value);
    } = [];

    public void AddBuyDict(int id, int number) => this.Count(DictBuy, id, number);

    public void AddListBoughtIndex(int index) => this.Note(ListBoughtIndex, index);

    public void AddBuySoulShopDict(int id, int number) => this.Count(DictBuySoulShop, id, number);

    public int GetSoulShopNumberBuy(int id) => DictBuySoulShop.GetValueOrDefault(id);

    public void AddListHeroIndex(int heroId) => this.Note(ListSoulHeroIds, heroId);

    /// <summary>
    /// An empty list is due even before the time is synced, so a new player gets heroes at once;
    /// later renewals need synced time.
    /// </summary>
    public bool IsCanResetNewSoulShop() =>
        ListSoulHeroIds.Count == 0
        || TimeManager.IsSyncedTime
            && NewDay.IsDue(
                TimeResetSoulShop,
                TimeManager.NowInSeconds + Tables.GetData<BlackMarketShopConfig>().TimeRefreshSoulShop
            );

    /// <summary>The heroes added last take the place of those before; purchases start anew.</summary>
    public void ResetSoulShop()
    {
        // With [1, 2, 3] held and 4, 5, 6 added, the first three go. On the first invitation only
        // three are there, and they stay.
        if (ListSoulHeroIds.Count > SoulHeroes)
            ListSoulHeroIds.RemoveRange(0, SoulHeroes);
        DictBuySoulShop = [];
    }

    public void ResetNewDay()
    {
        if (NewDay.IsDue(TimeResetNewDay))
        {
            TimeResetNewDay = NewDay.End;
            ListShopItemIdId = [];
            ListBoughtIndex = [];
            DictBuy = [];
            NumberRefresh = 0;
        }
        // Clears purchases only; new heroes and the next end time come from BlackMarket.Invite.
        if (IsCanResetNewSoulShop())
            ResetSoulShop();
    }
}
