using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>Gear, runes and soulbound items. One list holds them all; the lists by kind and rarity are made from it when someone asks.</summary>
public sealed partial class InventoryUserData
{
    private Dictionary<int, GearItem>? byId;
    private ILookup<EquipmentType, GearItem>? byType;

    [field: Saved("1")]
    public List<GearItem> GearItems { get; private set; } = [];

    /// <summary>Every kind of item ever held: the codex.</summary>
    [field: Saved("5")]
    public List<int> GearUnlocks { get; private set; } = [];

    /// <summary>The number that the next new item takes.</summary>
    [field: Saved("6")]
    public int UIdGearCache
    {
        get => Math.Max(field, 1);
        set => Set(ref field, value);
    }

    [field: Saved("7")]
    public int CapacityItems
    {
        get;
        set => Set(ref field, value);
    }

    public GearItem? GetGearItem(int id) =>
        (byId ??= GearItems.DistinctBy(item => item.ID).ToDictionary(item => item.ID)).GetValueOrDefault(id);

    /// <summary>Whether it is the player's: things that are only shown, and those of others, may have the same number.</summary>
    public bool Owns(GearItem item) => GetGearItem(item.ID) == item;

    /// <summary>A number for a new item. None is given twice, also after items are gone.</summary>
    public int GetUGearId() => UIdGearCache++;

    public int GetNumberGear() => GearItems.Count;

    /// <summary>Null where so many new items find a place.</summary>
    public Refusal? IfFull(int more) =>
        GetNumberGear() + more - CapacityItems is > 0 and var missing ? Refusal.FullBag(missing) : null;

    /// <summary>At least so many more places, and what they cost together; null where there aren't as many to be had.</summary>
    public (int Number, ResourceData Price)? MorePlaces(int least = 1)
    {
        if (Places is not { } row)
            return null;
        int packs = (least + row.QuantitySlotItem - 1) / row.QuantitySlotItem,
            number = packs * row.QuantitySlotItem;
        // The last one may go beyond the most.
        return CapacityItems + number - row.QuantitySlotItem < row.NumberSlotMax
            ? (number, row.ExchangePrice.Times(packs))
            : null;
    }

    public Refusal? BuyPlaces(int least = 1)
    {
        if (MorePlaces(least) is not { } places)
            return "toast_message/max_slot_inventory";
        if (RewardUtils.Pay("gear", places.Price) is { } isShort)
            return isShort;
        CapacityItems += places.Number;
        return null;
    }

    public bool GearIsUnlocked(int fullId) => GearUnlocks.Contains(fullId);

    /// <summary>The items of a kind, the strongest first.</summary>
    public List<GearItem> GetGearItemByType(EquipmentType type) =>
        [
            .. (
                byType ??= GearItems
                    .Where(HasRow)
                    .OrderByDescending(item => item.CpGear)
                    .ToLookup(item => Row(item.FullId).Key.EquipmentType)
            )[type],
        ];

    public List<GearItem> GetListSoulboundItem() => GetGearItemByType(EquipmentType.Soulbound);

    public GearItem? GetGearItemFreeByType(EquipmentType type) => GetGearItemByType(type).Find(item => item.IsItemFree());

    /// <param name="suits">What else is asked of it.</param>
    public GearItem? CompareCpGearItemFreeByType(EquipmentType type, float power, Predicate<GearItem>? suits = null) =>
        GetGearItemByType(type).Find(item => item.CpGear > power && item.IsItemFree() && suits?.Invoke(item) != false);

    /// <summary>The hero's own soulbound item before one made for nobody.</summary>
    public GearItem? GetSoulboundItemFree(int heroId) => FreeSoulbound(heroId, 0) ?? FreeSoulbound(0, 0);

    /// <summary>A better soulbound item than the worn one. The hero's own is better than any other, whatever its power.</summary>
    public GearItem? CompareCpSoulboundItemFree(int heroId, int wornId, float power) =>
        GetGearItem(wornId)?.VictimHero == heroId
            ? FreeSoulbound(heroId, power)
            : FreeSoulbound(heroId, 0) ?? FreeSoulbound(0, power);

    /// <summary>Copies that may go into a promotion, the weakest first.</summary>
    public List<GearItem> GetGearItemCopy(int id, int fullId, int promoteLevel, EquipmentType type)
    {
        var copies = GetGearItemByType(type)
            .FindAll(item =>
                item.ID != id && item.FullId == fullId && item.LevelPromote == 0 && item.IsItemFree() && !item.IsLock
            );
        copies.Reverse();
        return copies;
    }

    public void AddGear(GearItem? gear)
    {
        if (gear == null)
            return;
        GearItems.Add(Own(gear));
        var row = Row(gear.FullId);
        gear.VictimHero = row.VictimActiveEffect;
        Rearrange();
        if (!GearIsUnlocked(gear.FullId))
        {
            GearUnlocks.Add(gear.FullId);
            this.PostEvent(EventDispatcherIDs.UnlockGear, gear.FullId);
            if (row.Key.EquipmentType == EquipmentType.Soulbound && row.VictimActiveEffect >= 1)
                GrowthOffers.OpenForSoulbound(gear.FullId);
        }
        this.PostEvent(EventDispatcherIDs.CollectGear, gear.FullId);
    }

    public void RemoveGear(GearItem gear)
    {
        if (GearItems.Remove(gear))
            Rearrange();
    }

    /// <summary>An item has grown: it may stand elsewhere now.</summary>
    public void SortingGearItem(GearItem gear)
    {
        gear.UpdateCp();
        Rearrange();
    }

    /// <summary>Mends what the tables have changed since the items were made, and puts the strongest first.</summary>
    public void SortingGear()
    {
        ValidateCapacity();
        foreach (var gear in GearItems.Where(HasRow))
        {
            var row = Row(gear.FullId);
            gear.VictimHero = row.VictimActiveEffect;
            if (gear.MainStat.StatType == row.StatBonus.StatType)
                continue;
            gear.MainStat = EquipmentExtension.GetEquipmentStat(row.StatBonus);
            gear.MainStat.AddStatValue(
                row.StatBonusPerLevelEnhance * gear.Level + row.StatBonusPerLevelPromote * gear.LevelPromote
            );
            gear.UpdateCp();
        }
        var sorted = GearItems.OrderByDescending(gear => gear.CpGear).ToList();
        GearItems.Clear();
        GearItems.AddRange(sorted);
        Rearrange();
    }

    /// <summary>
    /// Heroes and items agree on who wears what. Worn things that are gone, things on two heroes
    /// at once and wrong owners come from damaged or old records; such items go back to the bag.
    /// </summary>
    private void ValidateHeroEquipment()
    {
        var worn = GetListHeroUnlocked()
            .SelectMany(hero =>
                hero.Gears.Concat(hero.Runes).Append(hero.MythicId).Where(id => id > 0).Select(id => (Id: id, Hero: hero))
            )
            .ToLookup(pair => pair.Id, pair => pair.Hero);
        foreach (var heroes in worn)
        {
            var item = GetGearItem(heroes.Key);
            if (item != null && heroes.Count() == 1 && heroes.First().HeroId == item.IDOwner)
                continue;
            string what = $"Item {heroes.Key} ({item?.FullId.ToString() ?? "gone"}) of {item?.IDOwner ?? 0}",
                wearers = string.Join(", ", heroes.Select(hero => hero.HeroId));
            Log.Error($"{what} is worn by {wearers}: taken off", this);
            foreach (var hero in heroes)
                hero.Unequip(heroes.Key);
            item?.IDOwner = 0;
        }
        foreach (
            var item in GearItems.Where(item => item.IDOwner > 0 && GetHero(item.IDOwner)?.CheckEquipGearId(item.ID) != true)
        )
        {
            Log.Error($"Item {item.ID} ({item.FullId}) isn't worn by its owner {item.IDOwner}: freed", this);
            item.IDOwner = 0;
        }
    }

    private static CapacityItemConfig? Places => Tables.GetData<InventorySellConfig>().CapacityConfig.FirstOrDefault();

    /// <summary>The bag never has fewer places than a new one.</summary>
    private void ValidateCapacity()
    {
        int start = Places?.NumberSlotStart ?? 0;
        if (CapacityItems < start)
            CapacityItems = start;
    }

    /// <summary>The item's row; an empty one, with the id 0, where there is none.</summary>
    private static EquipmentBaseStatConfigItem Row(int fullId) => Tables.GetData<EquipmentBaseStatConfig>().GetGearConfig(fullId);

    private static bool HasRow(GearItem gear) => Row(gear.FullId).Key.Id >= 1;

    private GearItem? FreeSoulbound(int heroId, float power) =>
        GetListSoulboundItem()
            .Find(item => item.IsItemFree() && Math.Max(item.VictimHero, 0) == heroId && (power <= 0 || item.CpGear > power));

    private void Rearrange()
    {
        (byId, byType) = (null, null);
        DataChanged();
    }
}
