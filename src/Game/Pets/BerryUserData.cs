/*
 * Keeps the stock of berries in three saved dictionaries, one each for epic, unique and legendary,
 * counted by kind. StockOf picks the dictionary and the other methods reach the numbers through
 * it. AddBerry is where numbers change; it also drops the cached list, so the next GetListBerry
 * without arguments builds it anew.
 */
using Emberhold.UserData;

namespace Emberhold.Pets;

/// <summary>So many berries of one kind and rarity.</summary>
public readonly record struct BerryItem(BerryType BerryType, RarityType BerryRarity, int BerryNumber);

/// <summary>The stock of berries.</summary>
[Block("berryuserdata")]
public sealed class BerryUserData : ISaveRoamingData
{
    /// <summary>
    /// This order is also the order of the lists: legendary comes first and epic last.
    /// </summary>
    private static readonly RarityType[] Rarities = [RarityType.Legendary, RarityType.Unique, RarityType.Epic];
    private static readonly BerryType[] Kinds = [.. Enum.GetValues<BerryType>().Where(kind => kind != BerryType.None).Order()];

    /// <summary>
    /// Built on demand and handed out as it is, so callers share one list and must not alter it.
    /// AddBerry sets it back to null.
    /// </summary>
    private List<BerryItem>? known;

    [field: Saved("0")]
    public Dictionary<BerryType, int> DictEpic { get; private set; } = [];

    [field: Saved("1")]
    public Dictionary<BerryType, int> DictUnique { get; private set; } = [];

    [field: Saved("2")]
    public Dictionary<BerryType, int> DictLegendary { get; private set; } = [];

    public void AddBerry(RarityType rarity, BerryType berry, int number)
    {
        if (StockOf(rarity) is not { } stock)
            return;
        // The sum is made as long, so it stops at int.MaxValue instead of turning negative; taking
        // 5 from a stock of 3 leaves 0.
        stock[berry] = (int)Math.Clamp((long)stock.GetValueOrDefault(berry) + number, 0, int.MaxValue);
        known = null;
        // The dictionary is altered in place and no setter runs, so the change is reported here.
        DataChanged();
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    public void SubBerry(RarityType rarity, BerryType berry, int number) => AddBerry(rarity, berry, -number);

    public int GetBerry(RarityType rarity, BerryType berry) => StockOf(rarity)?.GetValueOrDefault(berry) ?? 0;

    /// <summary>All that is in stock, the rarest first.</summary>
    public List<BerryItem> GetListBerry() =>
        known ??= [
            .. Rarities.SelectMany(rarity => Kinds.Select(kind => Item(rarity, kind))).Where(item => item.BerryNumber > 0),
        ];

    /// <summary>What is in stock of some kinds, kind by kind.</summary>
    public List<BerryItem> GetListBerry(IEnumerable<BerryType> kinds) =>
        [.. kinds.SelectMany(kind => Rarities.Select(rarity => Item(rarity, kind))).Where(item => item.BerryNumber > 0)];

    private BerryItem Item(RarityType rarity, BerryType kind) => new(kind, rarity, GetBerry(rarity, kind));

    private Dictionary<BerryType, int>? StockOf(RarityType rarity) =>
        rarity switch
        {
            RarityType.Epic => DictEpic,
            RarityType.Unique => DictUnique,
            RarityType.Legendary => DictLegendary,
            _ => null,
        };
}
