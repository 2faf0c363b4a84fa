/*
 * Holds the player's saved collection and the ways to change it. Complete brings the saved lists
 * in line with the tables, and its steps build on each other: thin out duplicates, add missing
 * records, unlock the starters, then check and sort the gear. Because records exist before
 * ownership, finding one proves nothing; the Unlock flag does. Shards and boxes are spent by
 * adding a negative number, with the result held within range.
 */
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Heroes;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>
/// What the player has collected: heroes, eidolons, gear, shards and
/// choices. Heroes and eidolons have a record before they are owned.
/// </summary>
[Block("inventoryuserdata")]
public sealed partial class InventoryUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public List<HeroItem> HeroItems { get; private set; } = [];

    [field: Saved("2")]
    public List<ShardItem> ShardItems { get; private set; } = [];

    /// <summary>By rarity, how many heroes were ever unlocked.</summary>
    [field: Saved("8")]
    public Dictionary<RarityType, int> NumberHeroUnlocked { get; private set; } = [];

    [field: Saved("9")]
    public List<EidolonItem> EidolonItems { get; private set; } = [];

    [field: Saved("10")]
    public List<SelectItem> SelectItems { get; private set; } = [];

    /// <summary>Skins as earlier versions kept them.</summary>
    [field: Saved("11")]
    public List<int> SkinUnlocked { get; private set; } = [];

    /// <summary>How many presents lay in the bag when the player last looked.</summary>
    [field: Saved("12")]
    public int PresentsSeen
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Gives every hero and eidolon of the tables one record, and the player the starters.</summary>
    public void Complete()
    {
        // Where there are two of one, the one that has come further stays.
        Thin(HeroItems, hero => hero.HeroId, hero => (hero.Unlock, hero.LevelPromote, hero.Level));
        // Tuples compare from the left: an unlocked record at level 1 beats a locked one at level
        // 50, and promotion counts before level.
        Thin(EidolonItems, eidolon => eidolon.ID, eidolon => (eidolon.Unlock, eidolon.LevelPromote, eidolon.Level));
        foreach (var row in Tables.GetAllHeroStatsBaseInfo())
            AddHero(row.Id);
        // AddEidolon returns the known record or a new one, so the assignment also brings the
        // class of old records up to date with the table.
        foreach (var row in Tables.GetData<EidolonBaseStatConfig>().EidolonBaseStats)
            AddEidolon(row.Id, row.ClassEidolon).ClassEidolon = row.ClassEidolon;
        // Has to follow the loop over the hero table, since UnlockHero does nothing for a hero
        // without a record.
        foreach (int id in ConfigStatic.listHeroDefaults)
            UnlockHero(id);
        // Must come after the thinning: two unlocked records of one hero would count as two
        // wearers, and their gear would be taken off.
        ValidateHeroEquipment();
        SortingGear();
    }

    public HeroItem? GetHero(int heroId) => HeroItems.Find(hero => hero.HeroId == heroId);

    public bool IsUnlockedHero(int heroId) => GetHero(heroId) is { Unlock: true };

    public List<HeroItem> GetListHeroUnlocked() => HeroItems.FindAll(hero => hero.Unlock);

    /// <summary>Adds the record of a hero that isn't owned yet, unless there is one.</summary>
    public HeroItem AddHero(int heroId)
    {
        if (GetHero(heroId) is { } known)
            return known;
        var hero = Own(new HeroItem(heroId, (RarityType)Utils.GetRarityHero(heroId)));
        HeroItems.Add(hero);
        return hero;
    }

    public void UnlockHero(int heroId)
    {
        if (GetHero(heroId) is not { } hero)
            return;
        Unlock(hero);
        if (!Utils.IsIdHeroUr(heroId))
            return;
        GrowthOffers.OpenForHero(heroId);
    }

    /// <summary>
    /// Adds up the tally that Unlock keeps; the records in HeroItems are not counted.
    /// </summary>
    public int GetNumberHeroUnlock() => NumberHeroUnlocked.Values.Sum();

    public int GetNumberHeroUnlock(RarityType rarity) => NumberHeroUnlocked.GetValueOrDefault(rarity);

    public EidolonItem? GetEidolon(int eidolonId) => EidolonItems.Find(eidolon => eidolon.ID == eidolonId);

    /// <summary>
    /// True also for an eidolon that isn't owned, since a record is enough. IsUnlockedEidolon tells
    /// whether it is owned.
    /// </summary>
    public bool CheckHaveEidolon(int eidolonId) => GetEidolon(eidolonId) != null;

    public bool IsUnlockedEidolon(int eidolonId) => GetEidolon(eidolonId) is { Unlock: true };

    public List<EidolonItem> GetAllEidolonUnlocked() => EidolonItems.FindAll(eidolon => eidolon.Unlock);

    /// <summary>Adds the record of an eidolon that isn't owned yet, unless there is one.</summary>
    public EidolonItem AddEidolon(int eidolonId, UnitClass eidolonClass)
    {
        if (GetEidolon(eidolonId) is { } known)
            return known;
        var eidolon = Own(new EidolonItem(eidolonId, eidolonClass));
        EidolonItems.Add(eidolon);
        return eidolon;
    }

    public void UnlockEidolon(int eidolonId)
    {
        if (GetEidolon(eidolonId) is not { } eidolon)
            return;
        eidolon.Unlock = true;
        GrowthOffers.OpenForEidolon(eidolonId);
    }

    public ShardItem? GetShardItem(int id, FragmentType type) =>
        ShardItems.Find(shard => shard.ShardId == id && shard.ShardType == type);

    public int GetNumberShard(int id, FragmentType type) => GetShardItem(id, type)?.ShardQuantity ?? 0;

    public List<ShardItem> GetAllShardItems() => ShardItems.FindAll(shard => shard.ShardQuantity > 0);

    public void AddShardItem(int id, FragmentType type, int number, bool isSpend = false)
    {
        // A missing record is created with 0 first, also when spending, so the sum below has
        // something to work on.
        if (GetShardItem(id, type) is not { } shard)
            ShardItems.Add(shard = Own(new ShardItem(id, type, 0)));
        // With 5 held, adding 3 gives 8, but spending 9 gives 0 and reports no failure. A caller
        // that needs the full amount has to check GetNumberShard beforehand.
        shard.ShardQuantity = Sum(shard.ShardQuantity, isSpend ? -number : number);
    }

    public void RemoveShardItem(int id, FragmentType type, int number) => AddShardItem(id, type, number, isSpend: true);

    /// <summary>
    /// Sets the numbers to 0 and keeps the records, which is why readers of the list filter by
    /// quantity.
    /// </summary>
    public void RemoveAllShard() => ShardItems.ForEach(shard => shard.ShardQuantity = 0);

    public SelectItem? GetSelectItem(SelectItemType type) => SelectItems.Find(item => item.SelectItemType == type);

    public SelectItem? GetSelectItem(int type) => GetSelectItem((SelectItemType)type);

    public void AddSelectItem(SelectItemType type, int number, bool isSpend = false)
    {
        if (GetSelectItem(type) is not { } item)
            SelectItems.Add(item = Own(new SelectItem(type, 0)));
        item.Quantity = Sum(item.Quantity, isSpend ? -number : number);
        // Logs the amount asked for; the stock may have changed by less where Sum stopped at a
        // limit.
        Log.Info($"{(isSpend ? "Spend" : "Add")} item select {type}: {(isSpend ? -number : number)}");
    }

    private void Thin<T, TRank>(List<T> records, Func<T, int> id, Func<T, TRank> rank)
    {
        // Keeps the highest-ranked record of each id. RemoveAll on a plain list reports nothing,
        // so DataChanged is called, but only if something was really removed.
        var best = records.GroupBy(id).Select(same => same.MaxBy(rank)!).ToHashSet();
        if (records.RemoveAll(record => !best.Contains(record)) > 0)
            DataChanged();
    }

    /// <summary>
    /// Adds as long, because int.MaxValue + 1 would wrap to a negative int and be clamped to 0;
    /// this way it stays at int.MaxValue.
    /// </summary>
    private static int Sum(int held, int change) => (int)Math.Clamp((long)held + change, 0, int.MaxValue);

    private void Unlock(HeroItem hero)
    {
        // Leaving early keeps a second unlock of the same hero, such as a starter at a later
        // Complete, from raising the tally again.
        if (hero.Unlock)
            return;
        hero.Unlock = true;
        NumberHeroUnlocked[hero.RarityType] = GetNumberHeroUnlock(hero.RarityType) + 1;
    }
}
