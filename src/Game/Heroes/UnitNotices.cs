/*
 * Decides which notices are lit for growing, equipping and feeding units and for filling the team.
 * Tests pairs each notice type with a function that takes an id and answers yes or no. The
 * functions hold no results: they read the player's data at each call, so an answer fits the
 * moment it is asked for. Notices for a single unit use the id, those for the whole team ignore
 * it, and the one for empty places takes it as a formation type.
 */
using Emberhold.Bag;
using Emberhold.Gear;
using Emberhold.Pets;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town;

namespace Emberhold.Heroes;

/// <summary>Heroes, eidolons and pets of the campaign team that could be stronger.</summary>
public sealed class UnitNotices : INotices
{
    /// <summary>
    /// Each number is both an index into a hero's runes and an offset from HeroRuneSlot0, so the
    /// notice types of the slots must follow each other in the same order.
    /// </summary>
    private static readonly int[] RuneSlots = [0, 1, 2, 3];
    private static InventoryUserData Bag => Player.InventoryUserData;
    /// <summary>
    /// Only the campaign team counts here; the test for empty places fetches its own formation
    /// instead.
    /// </summary>
    private static FormationData Formation => Player.FormationUserData.GetFormationData(FormationType.Campaign);

    /// <summary>
    /// Growing yields two tests at a time, one for a single unit and one for the team, from the
    /// same condition. The tests for single gear slots don't ask whether the hero is in the team;
    /// HasBetterGear does.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [
            .. Growing(NotifyType.HeroLevelUp, NotifyType.HeroLevelUpAll, () => Heroes, unit => unit.CanPayLevel),
            .. Growing(NotifyType.HeroPromote, NotifyType.HeroPromoteAll, () => Heroes, unit => unit.CanPayStar),
            .. Growing(NotifyType.EidolonLevelUp, NotifyType.EidolonLevelUpAll, () => Eidolons, unit => unit.CanPayLevel),
            .. Growing(NotifyType.EidolonPromote, NotifyType.EidolonPromoteAll, () => Eidolons, unit => unit.CanPayStar),
            .. Growing(NotifyType.PetLevelUp, NotifyType.PetLevelUpAll, () => Pets, unit => unit.CanPayLevel),
            .. Growing(NotifyType.PetPromote, NotifyType.PetPromoteAll, () => Pets, unit => unit.CanPayStar),
            (NotifyType.HeroEquipment, HasBetterGear),
            (NotifyType.HeroEquipmentAll, _ => Formation.TeamHeroes.Any(HasBetterGear)),
            (NotifyType.HeroEquipmentWeapon, id => CanFill(id, EquipmentType.Weapon)),
            (NotifyType.HeroEquipmentRobe, id => CanFill(id, EquipmentType.Robe)),
            (NotifyType.HeroEquipmentNecklace, id => CanFill(id, EquipmentType.Necklace)),
            (NotifyType.HeroEquipmentRing, id => CanFill(id, EquipmentType.Ring)),
            (NotifyType.HeroEquipmentSoulbound, id =>
                Bag.GetHero(id) is { Unlock: true, MythicId: 0 } && Bag.GetSoulboundItemFree(id) != null
            ),
            (NotifyType.HeroRune, id => Formation.CheckHasHero(id) && RuneSlots.Any(slot => CanFillRune(id, slot))),
            (NotifyType.HeroEquipmentRuneAll, _ => Formation.TeamHeroes.Any(id => RuneSlots.All(slot => CanFillRune(id, slot)))),
            .. RuneSlots.Select<int, (NotifyType, Func<int, bool>)>(slot =>
                (NotifyType.HeroRuneSlot0 + slot, id => CanFillRune(id, slot))
            ),
            (NotifyType.PetFeedBerry, IsHungry),
            (NotifyType.PetFeedBerryAll, _ => Pets.Any(IsHungry)),
            (NotifyType.TeamSlotEmptyAll, team => HasEmptySlot(Player.FormationUserData.GetFormationData((FormationType)team))),
        ];

    /// <summary>
    /// Ids without an unlocked hero drop out, so Growth is never asked about them by the tests. The
    /// two below do the same for eidolons and pets.
    /// </summary>
    private static IEnumerable<int> Heroes => Formation.TeamHeroes.Where(id => Bag.GetHero(id) is { Unlock: true });
    private static IEnumerable<int> Eidolons => Formation.GetListEidolon().Where(id => Bag.GetEidolon(id) is { Unlock: true });
    private static IEnumerable<int> Pets => Formation.PetIds.Where(id => Player.PetUserData.GetPet(id) != null);

    /// <summary>Something that one of the team can do, and the same for any of them.</summary>
    private static (NotifyType, Func<int, bool>)[] Growing(
        NotifyType one,
        NotifyType any,
        Func<IEnumerable<int>> team,
        Func<Growth, bool> can
    ) => [(one, id => team().Contains(id) && can(Growth.Of(id))), (any, _ => team().Any(id => can(Growth.Of(id))))];

    /// <summary>
    /// Team and ownership are asked first, so the wardrobe is searched only for heroes that count.
    /// One better piece is enough.
    /// </summary>
    private static bool HasBetterGear(int heroId) =>
        Formation.CheckHasHero(heroId) && Bag.GetHero(heroId) is { Unlock: true } hero && Wardrobe.Better(hero).Any();

    /// <summary>
    /// Gear id 0 means that nothing is worn. A worn piece gives false even if a better one lies in
    /// the bag; that is for HasBetterGear to find.
    /// </summary>
    private static bool CanFill(int heroId, EquipmentType type) =>
        Bag.GetHero(heroId) is { Unlock: true } hero && hero.GetGearId(type) == 0 && Bag.GetGearItemFreeByType(type) != null;

    /// <summary>
    /// The hero must be unlocked and promoted far enough before the slot is looked at; then the
    /// slot has to be empty and a free rune at hand. The same free rune can light several slots at
    /// once.
    /// </summary>
    private static bool CanFillRune(int heroId, int slot) =>
        Bag.GetHero(heroId) is { Unlock: true, LevelPromote: >= ConfigStatic.HERO_RUNE_EQUIP_LEVEL } hero
        && hero.Runes[slot] == 0
        && Bag.GetGearItemFreeByType(EquipmentType.Rune) != null;

    /// <summary>
    /// The pet must be owned and in the team, have at least one berry to eat, and the feature must
    /// be open. The checks stop at the first no.
    /// </summary>
    private static bool IsHungry(int petId) =>
        Pets.Contains(petId)
        && new PetFeeding(petId).Berries.Count > 0
        && FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.PetFeedBerry);

    /// <summary>A place is free, or the hall could open one now, and somebody who isn't in the team could stand there.</summary>
    private static bool HasEmptySlot(FormationData team)
    {
        var slots = Player.FormationUserData;
        // A seat that could be opened now counts as free already. With four seats, all taken, and
        // one that can be opened, 4 < 5 holds, and the notice lights if an unlocked hero is
        // outside the team.
        int seats = slots.MaxHero + (BuildingManager.CanOpenSeat ? 1 : 0);
        // These calls go to the local function below, not to the gear check of the same name. An
        // id of 0 or less is an empty place, and a list shorter than the open places counts as
        // having room. One kind with both room and a spare unit is enough.
        return CanFill(team.TeamHeroes, seats, Bag.GetListHeroUnlocked().Select(hero => hero.HeroId))
            || CanFill(team.GetListEidolon(), slots.MaxEidolon, Bag.GetAllEidolonUnlocked().Select(eidolon => eidolon.ID))
            || CanFill(team.PetIds, slots.MaxPet, Player.PetUserData.DictPetItem.Keys);

        // The list grows only when the team's window is opened.
        static bool CanFill(IReadOnlyList<int> places, int open, IEnumerable<int> all) =>
            places.Take(open).Count(id => id > 0) < open && all.Except(places).Any();
    }
}
