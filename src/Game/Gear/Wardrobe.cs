using Emberhold.Heroes;
using Emberhold.Teams;

namespace Emberhold.Gear;

/// <summary>
/// Puts things on heroes and takes them off. Whatever changes tells
/// the player what it brought, and the saved teams their new power.
/// </summary>
public static class Wardrobe
{
    /// <summary>The places for gear, in the order in which heroes keep them.</summary>
    public static readonly EquipmentType[] Places =
    [
        EquipmentType.Weapon,
        EquipmentType.Robe,
        EquipmentType.Ring,
        EquipmentType.Necklace,
    ];

    /// <param name="slot">Which of the places for runes; gear and keepsakes have one place each.</param>
    public static void Wear(int heroId, GearItem item, int slot = 0)
    {
        if (Player.InventoryUserData.GetHero(heroId) is not { } hero || item.IDOwner == heroId)
            return;
        // Who wore it until now is weaker without it.
        if (Player.InventoryUserData.GetHero(item.IDOwner) is { } owner)
            Change(owner, () => Remove(owner, item), tells: false);
        Change(hero, () => Put(hero, item, slot));
        CheckFull(hero);
    }

    public static void TakeOff(GearItem item)
    {
        if (Player.InventoryUserData.GetHero(item.IDOwner) is { } owner)
            Change(owner, () => Remove(owner, item));
    }

    public static void TakeAllOff(HeroItem hero) => Change(hero, hero.UnequipAll);

    /// <summary>The strongest that nobody else wears. False when the hero has it on already.</summary>
    public static bool WearBest(HeroItem hero)
    {
        hero.PostEvent(EventDispatcherIDs.ClickButtonAutoEquip);
        bool found = false;
        Change(hero, () =>
        {
            foreach (var item in Better(hero).ToList())
                Take(item, 0);
            if (hero.LevelPromote < ConfigStatic.HERO_RUNE_EQUIP_LEVEL)
                return;
            var runes = BestRunes(hero);
            foreach (var rune in runes.Where(rune => rune.IDOwner == 0))
                Take(rune, Array.FindIndex(hero.Runes, worn => !runes.Exists(other => other.ID == worn)));
        });
        CheckFull(hero);
        return found;

        void Take(GearItem item, int slot)
        {
            found = true;
            Put(hero, item, slot);
        }
    }

    /// <summary>Gear and a keepsake that nobody wears, and that would make the hero stronger.</summary>
    public static IEnumerable<GearItem> Better(HeroItem hero)
    {
        var soulbound = Player.InventoryUserData.GetGearItem(hero.MythicId) is { } worn
            ? Player.InventoryUserData.CompareCpSoulboundItemFree(hero.HeroId, worn.ID, worn.CpGear)
            : Player.InventoryUserData.GetSoulboundItemFree(hero.HeroId);
        return Places.Select(type => Better(hero.GetGearId(type), type)).Append(soulbound).OfType<GearItem>();
    }

    /// <summary>What a hero could wear in a place: all but what it wears, and no keepsake made for another.</summary>
    public static List<GearItem> Choices(int heroId, EquipmentType type) =>
        [
            .. Player
                .InventoryUserData.GetGearItemByType(type)
                .Where(item => item.IDOwner != heroId && (item.VictimHero < 1 || item.VictimHero == heroId))
                .OrderByDescending(item => item.VictimHero == heroId),
        ];

    /// <summary>Four of one set do more than the strongest of each, whatever their power says.</summary>
    private static List<GearItem> BestRunes(HeroItem hero)
    {
        var runes = Player
            .InventoryUserData.GetGearItemByType(EquipmentType.Rune)
            .Where(rune => rune.IsItemFree() || rune.IDOwner == hero.HeroId)
            .ToList();
        return runes
            .GroupBy(rune => GearLooks.RowOf(rune).Key.SetId)
            .Select(set => set.Take(hero.Runes.Length).ToList())
            .Where(set => set.Count == hero.Runes.Length)
            .MaxBy(set => set.Sum(rune => rune.CpGear))
            ?? [.. runes.Take(hero.Runes.Length)];
    }

    private static GearItem? Better(int wornId, EquipmentType type) =>
        Player.InventoryUserData.GetGearItem(wornId) is { } worn
            ? Player.InventoryUserData.CompareCpGearItemFreeByType(type, worn.CpGear)
            : Player.InventoryUserData.GetGearItemFreeByType(type);

    private static void Put(HeroItem hero, GearItem item, int slot)
    {
        item.IDOwner = hero.HeroId;
        switch (GearLooks.RowOf(item).Key.EquipmentType)
        {
            case EquipmentType.Soulbound:
                hero.EquipSoulbound(item.ID);
                break;
            case EquipmentType.Rune:
                hero.EquipRune(slot, item.ID);
                break;
            case var type:
                hero.EquipGear(type, item.ID);
                break;
        }
    }

    private static void Remove(HeroItem hero, GearItem item)
    {
        item.IDOwner = 0;
        hero.Unequip(item.ID);
    }

    /// <summary>Does something that makes a hero stronger or weaker.</summary>
    public static void Change(HeroItem hero, Action change, bool tells = true)
    {
        HeroDataModel sheet = new(hero);
        change();
        sheet.UpdateCacheData(CacheType.Gear, showToast: tells);
        TeamPower.Update();
        hero.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    private static void CheckFull(HeroItem hero)
    {
        if (!hero.Gears.Contains(0))
            hero.PostEvent(EventDispatcherIDs.EquipGearFullSlot);
    }
}
