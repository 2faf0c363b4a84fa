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
            // Beside other things, some are better that weren't before.
            while (WearBetter(hero))
                found = true;
        });
        CheckFull(hero);
        return found;
    }

    /// <summary>Whether there is anything for <see cref="WearBest"/> to do.</summary>
    public static bool HasBetter(HeroItem hero) => Better(hero).Any() || BetterRunes(hero).Any();

    private static bool WearBetter(HeroItem hero)
    {
        bool found = false;
        // One after the other: what is on already counts for the next.
        foreach (var item in Better(hero))
        {
            found = true;
            Put(hero, item, 0);
        }
        foreach (var runes in BetterRunes(hero))
        {
            found = true;
            hero.UnequipAllRune();
            for (int slot = 0; slot < runes.Length; slot++)
                if (runes[slot] is { } rune)
                    Put(hero, rune, slot);
        }
        return found;
    }

    /// <summary>Gear and a keepsake that nobody wears, and that would make the hero stronger.</summary>
    public static IEnumerable<GearItem> Better(HeroItem hero)
    {
        foreach (var type in Places)
            if (Better(hero, type, [hero.GetGearId(type)]) is { } gear)
                yield return gear;
        var worn = Player.InventoryUserData.GetGearItem(hero.MythicId);
        var soulbound =
            worn == null
                ? Player.InventoryUserData.GetSoulboundItemFree(hero.HeroId)
                : Player.InventoryUserData.CompareCpSoulboundItemFree(hero.HeroId, worn.ID, worn.CpGear);
        // What the hero's own one does in battle is worth more than any number.
        if (soulbound != null && (soulbound.VictimHero == hero.HeroId || IsBetter(hero, [soulbound], [worn])))
            yield return soulbound;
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
    /// Runes for all places with which the hero is stronger: a better one for each,
    /// the best of all, and those of each kind, for sets bring something too.
    /// </summary>
    private static IEnumerable<GearItem?[]> BetterRunes(HeroItem hero)
    {
        if (hero.LevelPromote < ConfigStatic.HERO_RUNE_EQUIP_LEVEL)
            yield break;
        for (int slot = 0; slot < hero.Runes.Length; slot++)
            if (Better(hero, EquipmentType.Rune, hero.Runes, slot) is { } rune)
                yield return With(Items(hero.Runes), slot, rune);
        var all = Player
            .InventoryUserData.GetGearItemByType(EquipmentType.Rune)
            .FindAll(rune => rune.IsItemFree() || rune.IDOwner == hero.HeroId);
        foreach (var some in all.GroupBy(rune => GearLooks.RowOf(rune).Key.SetId).Prepend<IEnumerable<GearItem>>(all))
        {
            GearItem[] runes = [.. some.Take(hero.Runes.Length)];
            if (runes.Length == hero.Runes.Length && IsBetter(hero, runes, Items(hero.Runes)))
                yield return runes;
        }
    }

    /// <summary>The strongest free thing that is stronger than the worn one, in itself and on this hero: shares count differently for each.</summary>
    /// <param name="places">What is worn of this kind, in all places for it.</param>
    private static GearItem? Better(HeroItem hero, EquipmentType type, int[] places, int place = 0)
    {
        var worn = Items(places);
        return Player.InventoryUserData.CompareCpGearItemFreeByType(type, worn[place]?.CpGear ?? float.MinValue, item =>
            IsBetter(hero, With(worn, place, item), worn)
        );
    }

    private static GearItem?[] Items(int[] ids) => [.. ids.Select(Player.InventoryUserData.GetGearItem)];

    private static GearItem?[] With(GearItem?[] worn, int place, GearItem item) =>
        [.. worn[..place], item, .. worn[(place + 1)..]];

    /// <summary>Whether the hero is stronger with some things than with others, or as strong with stronger ones.</summary>
    private static bool IsBetter(HeroItem hero, GearItem?[] these, GearItem?[] others)
    {
        return Worth(these).CompareTo(Worth(others)) > 0;

        (int, float) Worth(GearItem?[] some)
        {
            GearItem[] things = [.. some.OfType<GearItem>()];
            return (new HeroDataModel(hero, things).GetCombatPower(), things.Sum(item => item.CpGear));
        }
    }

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
