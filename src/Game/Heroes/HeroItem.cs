/*
 * Keeps what is saved of one hero: level, stars, transcendence, skills, outfit and the numbers of
 * the items it wears. Wearing has two sides that must agree: a slot holds the item's number, and
 * the item's IDOwner names the hero. This class clears the owner of an item that leaves a slot,
 * but the caller sets it on the one put on. Single values report changes through Set, and Wear
 * calls DataChanged for the slot arrays. The lists of worn records are filled on request and don't
 * follow later changes by themselves.
 */
using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.UserData;

namespace Emberhold.Heroes;

/// <summary>One hero: how far raised, what worn. What it wears stays in the inventory; slots hold the items' numbers, 0 for none.</summary>
public sealed class HeroItem : IRoamingDataChange
{
    /// <summary>
    /// Kept from the first reading of RarityType, so HeroId has to be set before that; a later
    /// change of HeroId doesn't reach it.
    /// </summary>
    private RarityType? rarity;

    public HeroItem() { }

    public HeroItem(int id, RarityType heroRarity)
    {
        (HeroId, Level) = (id, 1);
        // One skill for each rarity up to the hero's own, with only the first one learned. Rarity
        // 2 gives skills 0, 1 and 2 at levels 1, 0 and 0.
        for (int k = 0; k <= (int)heroRarity; k++)
            Skills.Add(new(k, k == 0 ? 1 : 0));
    }

    /// <summary>
    /// The text is the key in the save, so a key in use must not be changed or given to another
    /// property.
    /// </summary>
    [field: Saved("0")]
    public int HeroId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public int Level
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public int Exp
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("3")]
    public bool Unlock
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("4")]
    public List<Skill> Skills
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("5")]
    public int LevelPromote
    {
        // The limits apply on reading, not on writing. Adding one at the maximum stores a number
        // beyond it, yet the maximum is still what is read.
        get => Math.Clamp(field, 0, ConfigStatic.HERO_PROMOTE_MAX);
        set => Set(ref field, value);
    }

    [field: Saved("6")]
    public int LevelTranscend
    {
        get => Math.Clamp(field, 0, ConfigStatic.HERO_LEVEL_TRANSCENDENCE_MAX);
        set => Set(ref field, value);
    }

    // Old saves hold something else under "7".
    [field: Saved("8")]
    public int[] Gears { get; private set; } = new int[4];

    [field: Saved("9")]
    public int[] Runes { get; private set; } = new int[4];

    [field: Saved("10")]
    public int MythicId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("11")]
    public int SkinId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("12")]
    public int ChromaId
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The worn records, for screens and the unit factory; filled by the Get...Equipped methods.</summary>
    public List<GearItem> GearEquipData { get; set; } = [];

    public List<GearItem> RuneEquipData { get; set; } = [];
    public GearItem? SoulboundEquipData { get; set; }

    public RarityType RarityType => rarity ??= (RarityType)Utils.GetRarityHero(HeroId);
    /// <summary>
    /// Hero 12 in outfit 3 gives 12003. Numbers stay distinct as long as SkinId is below 1000.
    /// </summary>
    public int FullSkinId => HeroId * 1000 + SkinId;

    /// <summary>In the clothes and colours that it wears.</summary>
    public string Look => SkinId > 0 ? PathUtils.GetLook(FullSkinId, ChromaId) : $"{HeroId}";

    /// <summary>The kind of soulbound item worn, 0 for none.</summary>
    public int SoulboundId => SoulboundEquipData?.ID == MythicId ? SoulboundEquipData.FullId : Item(MythicId)?.FullId ?? 0;

    public int LevelCap => Utils.GetEidolonLevelCapByPromote(LevelPromote);

    public void SetUnlock(bool unlock) => Unlock = unlock;

    /// <summary>
    /// Answers 0 for an empty slot and also for a type that has no gear slot, such as Rune.
    /// </summary>
    public int GetGearId(EquipmentType type) => SlotOf(type) is { } slot ? Gears[slot] : 0;

    public int[] GetRuneFullId() => [.. Runes.Select(id => Item(id)?.FullId ?? 0)];

    /// <summary>Puts on an item whose owner the caller has set; frees the one worn before.</summary>
    public void EquipGear(EquipmentType type, int gearId)
    {
        if (SlotOf(type) is { } slot)
            Wear(Gears, slot, gearId);
    }

    public void UnequipGearById(int gearId) => TakeOff(Gears, gearId);

    public void EquipRune(int slot, int runeId)
    {
        // A slot outside 0 to 3 is passed over without a word, and nothing changes.
        if (slot is >= 0 and < 4)
            Wear(Runes, slot, runeId);
    }

    public void UnequipRuneSlot(int slot)
    {
        if (slot is >= 0 and < 4 && Runes[slot] != 0)
            Wear(Runes, slot, 0);
    }

    public void UnequipRune(int runeId) => TakeOff(Runes, runeId);

    public void UnequipAllRune()
    {
        for (int slot = 0; slot < Runes.Length; slot++)
            UnequipRuneSlot(slot);
    }

    public void EquipSoulbound(int soulboundId)
    {
        // The old item has to be freed while MythicId still names it. With 0 as the new number the
        // slot is left empty.
        Free(MythicId);
        MythicId = soulboundId;
    }

    public void UnequipSoulbound() => EquipSoulbound(0);

    /// <summary>Takes an item off, wherever it is worn.</summary>
    public void Unequip(int id)
    {
        // The caller needn't know the place: where the item isn't worn, the calls do nothing. The
        // check for id > 0 keeps 0 from matching an empty MythicId.
        UnequipGearById(id);
        UnequipRune(id);
        if (id > 0 && MythicId == id)
            UnequipSoulbound();
    }

    public void UnequipAll()
    {
        for (int slot = 0; slot < Gears.Length; slot++)
            if (Gears[slot] != 0)
                Wear(Gears, slot, 0);
        UnequipSoulbound();
        UnequipAllRune();
    }

    /// <summary>
    /// Empty slots hold 0, so without the lower bound 0 would pass for a worn item.
    /// </summary>
    public bool CheckEquipGearId(int gearId) =>
        gearId >= 1 && (Gears.Contains(gearId) || Runes.Contains(gearId) || MythicId == gearId);

    public void GetDataGearEquipped() => Collect(Gears, GearEquipData);

    public void GetDataRuneEquipped() => Collect(Runes, RuneEquipData);

    public void GetDataSoulboundEquipped() => SoulboundEquipData = Item(MythicId);

    /// <summary>The level that the player's gold and experience would pay for, were they all for this hero.</summary>
    public int LevelWithinReach()
    {
        var costs = Tables.GetData<HeroUpgradeCostConfig>();
        var money = Player.CurrencyRoamingData;
        int level = Level;
        long exp = money.HeroExp + Exp,
            gold = money.Gold;
        // The condition itself pays: each round takes the next level's price from both sums, and
        // the level counts only if neither falls below 0. With 250 gold, ample experience and
        // prices of 100, 120 and 140, the gold goes to 150, 30 and -110, so two levels are in
        // reach. It also stops at the cap that the present stars allow.
        while (
            level < LevelCap
            && costs.GetUpgradeCost(level + 1) is { } cost
            && (exp -= cost.ExpRequire) >= 0
            && (gold -= cost.GoldRequire) >= 0
        )
            level++;
        return level;
    }

    private static GearItem? Item(int id) => id > 0 ? Player.InventoryUserData.GetGearItem(id) : null;

    private static int? SlotOf(EquipmentType type) =>
        type switch
        {
            EquipmentType.Weapon => 0,
            EquipmentType.Robe => 1,
            EquipmentType.Ring => 2,
            EquipmentType.Necklace => 3,
            _ => null,
        };

    /// <summary>
    /// Does nothing for 0 or for an item that is no longer there. The item itself stays in the
    /// inventory, only without an owner.
    /// </summary>
    private static void Free(int id) => Item(id)?.IDOwner = 0;

    /// <summary>
    /// Refills the same list instead of making a new one. Empty slots are skipped, so a place in
    /// the list isn't a slot number.
    /// </summary>
    private static void Collect(int[] slots, List<GearItem> into)
    {
        into.Clear();
        foreach (int id in slots)
            if (Item(id) is { } item)
                into.Add(item);
    }

    private void Wear(int[] slots, int slot, int id)
    {
        // An item put on again in its own slot must not be freed, because that would clear the
        // owner that the caller has just set.
        if (slots[slot] != id)
            Free(slots[slot]);
        slots[slot] = id;
        // Writing into an array doesn't pass through a property's setter, so the change has to be
        // reported here.
        DataChanged();
    }

    private void TakeOff(int[] slots, int id)
    {
        // 0 would match the empty slots. The loop below goes on after a match, so a number found
        // in two slots is cleared from both.
        if (id < 1)
            return;
        for (int slot = 0; slot < slots.Length; slot++)
            if (slots[slot] == id)
                Wear(slots, slot, 0);
    }
}
