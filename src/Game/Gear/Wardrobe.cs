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
            {
                found = true;
                Put(hero, item, 0);
            }
            if (hero.LevelPromote >= ConfigStatic.HERO_RUNE_EQUIP_LEVEL)
                foreach (int[] runes in BetterRunes(hero))
                    found |= TryOn(hero, runes);
        });
        CheckFull(hero);
        return found;
    }

    /// <summary>Gear and a keepsake that nobody wears, and that would make the hero stronger.</summary>
    public static IEnumerable<GearItem> Better(HeroItem hero)
    {
        var soulbound = Player.InventoryUserData.GetGearItem(hero.MythicId) is { } worn
            ? Player.InventoryUserData.CompareCpSoulboundItemFree(hero.HeroId, worn.ID, worn.CpGear)
            : Player.InventoryUserData.GetSoulboundItemFree(hero.HeroId);
        return Places.Select(type => Better(hero.GetGearId(type), type)).Append(soulbound).OfType<GearItem>();
    }

    /// <summary>What would make somebody of the campaign's team stronger, by its ids.</summary>
    public static HashSet<int> BetterForTeam() =>
        [
            .. Player
                .FormationUserData.GetFormationData(FormationType.Campaign)
                .TeamHeroes.Select(Player.InventoryUserData.GetHero)
                .OfType<HeroItem>()
                .SelectMany(Better)
                .Select(item => item.ID),
        ];

    /// <summary>What a hero could wear in a place: all but what it wears, and no keepsake made for another.</summary>
    public static List<GearItem> Choices(int heroId, EquipmentType type) =>
        [
            .. Player
                .InventoryUserData.GetGearItemByType(type)
                .Where(item => item.IDOwner != heroId && (item.VictimHero < 1 || item.VictimHero == heroId))
                .OrderByDescending(item => item.VictimHero == heroId),
        ];

    /// <summary>
    /// What may be better than the runes that a hero wears: a stronger one in each
    /// place, the strongest of all, and those of each kind, for sets bring something too.
    /// </summary>
    private static IEnumerable<int[]> BetterRunes(HeroItem hero)
    {
        for (int slot = 0; slot < hero.Runes.Length; slot++)
            if (Better(hero.Runes[slot], EquipmentType.Rune) is { } rune)
                yield return [.. hero.Runes[..slot], rune.ID, .. hero.Runes[(slot + 1)..]];
        var all = Player
            .InventoryUserData.GetGearItemByType(EquipmentType.Rune)
            .FindAll(rune => rune.IsItemFree() || rune.IDOwner == hero.HeroId);
        foreach (var some in all.GroupBy(rune => GearLooks.RowOf(rune).Key.SetId).Prepend<IEnumerable<GearItem>>(all))
            if (some.Take(hero.Runes.Length).Select(rune => rune.ID).ToArray() is var runes && runes.Length == hero.Runes.Length)
                yield return runes;
    }

    /// <summary>They stay on if the hero is stronger with them, or as strong with better ones.</summary>
    private static bool TryOn(HeroItem hero, int[] runes)
    {
        int[] before = [.. hero.Runes];
        var worth = Worth();
        WearRunes(runes);
        if (Worth().CompareTo(worth) > 0)
            return true;
        WearRunes(before);
        return false;

        (int, float) Worth() =>
            (
                new HeroDataModel(hero).GetCombatPower(),
                hero.Runes.Sum(id => Player.InventoryUserData.GetGearItem(id)?.CpGear ?? 0)
            );

        void WearRunes(int[] ids)
        {
            hero.UnequipAllRune();
            for (int slot = 0; slot < ids.Length; slot++)
                if (Player.InventoryUserData.GetGearItem(ids[slot]) is { } rune)
                    Put(hero, rune, slot);
        }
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
