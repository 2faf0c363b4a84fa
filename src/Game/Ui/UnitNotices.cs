/*
 * Decides which upgrade and equipment markers are due for heroes, eidolons, pets and the campaign
 * formation. Tests pairs each NotifyType with a check whose int is a unit id, or a FormationType
 * for empty team slots; the team-wide checks ignore it or run the single-unit check over the
 * formation. The checks only read player data and config tables, so their answers follow the state
 * at the moment they are called. A missing unit or cost row counts as nothing to report.
 */
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Teams;

namespace Emberhold.Ui;

/// <summary>Heroes, eidolons and pets of the campaign team that could be stronger.</summary>
public sealed class UnitNotices : INotices
{
    /// <summary>
    /// RunesFrom is inclusive, a LevelPromote of 10 already opens the runes; TopEidolonPromote is
    /// exclusive, so an eidolon at 20 is never reported.
    /// </summary>
    private const int RunesFrom = 10,
        TopEidolonPromote = 20;

    /// <summary>
    /// Each number serves both as index into hero.Runes and as offset from HeroRuneSlot0, so those
    /// four NotifyType values must stay consecutive.
    /// </summary>
    private static readonly int[] RuneSlots = [0, 1, 2, 3];
    private static InventoryUserData Bag => Player.InventoryUserData;
    private static FormationData Formation => Player.FormationUserData.GetFormationData(FormationType.Campaign);

    /// <summary>
    /// Every read builds a new list, but the lambdas look up Bag and Formation only when they run.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [
            (NotifyType.HeroLevelUpAll, _ => Bag.CanShowNotifyHeroUpgrade()),
            (NotifyType.HeroPromoteAll, _ => Bag.CanShowNotifyHeroPromote()),
            (NotifyType.HeroLevelUp, id => Bag.GetHero(id)?.CanShowNotifyUpgrade() == true),
            (NotifyType.HeroPromote, id => Bag.GetHero(id)?.CanShowNotifyPromote() == true),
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
            (NotifyType.EidolonLevelUp, CanRaiseEidolon),
            (NotifyType.EidolonPromote, CanPromoteEidolon),
            (NotifyType.EidolonLevelUpAll, _ => Formation.GetListEidolon().Any(CanRaiseEidolon)),
            (NotifyType.EidolonPromoteAll, _ => Formation.GetListEidolon().Any(CanPromoteEidolon)),
            (NotifyType.PetLevelUp, id => Player.PetUserData.GetPet(id)?.CanShowNotifyUpgrade() == true),
            (NotifyType.PetLevelUpAll, _ => Player.PetUserData.CanShowNotifyPetUpgrade()),
            (NotifyType.PetPromote, id => Player.PetUserData.GetPet(id)?.CheckNotiPromote() == true),
            (NotifyType.PetPromoteAll, _ => Player.PetUserData.CanShowNotifyPetPromote()),
            (NotifyType.PetFeedBerry, IsHungry),
            (NotifyType.PetFeedBerryAll, _ => Formation.PetIds.Any(IsHungry)),
            (NotifyType.TeamSlotEmptyAll, team => HasEmptySlot(Player.FormationUserData.GetFormationData((FormationType)team))),
        ];

    /// <summary>Something free is better than what the hero wears, or fills an empty place.</summary>
    private static bool HasBetterGear(int heroId)
    {
        if (!Formation.CheckHasHero(heroId) || Bag.GetHero(heroId) is not { Unlock: true } hero)
            return false;
        // Walks the enum by number: Weapon must stay lowest and Ring highest of the worn types. An
        // empty place is compared as -1, below a worn item whose CpGear is 0.
        for (var type = EquipmentType.Weapon; type <= EquipmentType.Ring; type++)
            if (Bag.CompareCpGearItemFreeByType(type, Bag.GetGearItem(hero.GetGearId(type))?.CpGear ?? -1) != null)
                return true;
        // With no mythic item worn, a free soulbound one is enough; otherwise it has to win the
        // comparison with the CpGear of the worn one.
        return hero.MythicId <= 0
            ? Bag.GetSoulboundItemFree(heroId) != null
            : Bag.CompareCpSoulboundItemFree(heroId, hero.MythicId, Bag.GetGearItem(hero.MythicId)?.CpGear ?? 0) != null;
    }

    /// <summary>
    /// Unlike HasBetterGear, this looks only at empty places (gear id 0) and doesn't ask whether
    /// the hero is in the formation.
    /// </summary>
    private static bool CanFill(int heroId, EquipmentType type) =>
        Bag.GetHero(heroId) is { Unlock: true } hero && hero.GetGearId(type) == 0 && Bag.GetGearItemFreeByType(type) != null;

    /// <summary>
    /// Free runes aren't counted against slots: one free rune marks two empty slots alike.
    /// </summary>
    private static bool CanFillRune(int heroId, int slot) =>
        Bag.GetHero(heroId) is { Unlock: true, LevelPromote: >= RunesFrom } hero
        && hero.Runes[slot] == 0
        && Bag.GetGearItemFreeByType(EquipmentType.Rune) != null;

    /// <summary>
    /// Gives null for an eidolon outside the campaign formation or still locked, which turns both
    /// eidolon checks false.
    /// </summary>
    private static EidolonItem? InTeam(int eidolonId) =>
        Formation.GetListEidolon().Contains(eidolonId) && Bag.GetEidolon(eidolonId) is { Unlock: true } eidolon ? eidolon : null;

    /// <summary>
    /// The price stands in the row of the level to be reached: at level 4, row 5 is read.
    /// </summary>
    private static bool CanRaiseEidolon(int id) =>
        InTeam(id) is { } eidolon
        && eidolon.Level < eidolon.LevelCap
        && Tables.GetData<EidolonUpgradeConfig>().GetUpgradeData(id)?.GetLevelData(eidolon.Level + 1) is { } cost
        && Player.CurrencyRoamingData.Gold >= cost.GoldRequire
        && Player.CurrencyRoamingData.AncientStone >= cost.AncientStoneRequire;

    /// <summary>
    /// Here the price stands in the row of the present LevelPromote: at 4, row 4 is read.
    /// </summary>
    private static bool CanPromoteEidolon(int id) =>
        InTeam(id) is { LevelPromote: < TopEidolonPromote } eidolon
        && Tables.GetData<EidolonPromoteConfig>().GetEidolonPromoteData(id)?.GetLevelData(eidolon.LevelPromote) is { } cost
        && Player.CurrencyRoamingData.Gold >= cost.GoldRequire
        && Bag.GetNumberShard(id, FragmentType.Eidolon) >= cost.FragmentRequire;

    private static bool IsHungry(int petId) =>
        Formation.PetIds.Contains(petId) && Player.PetUserData.GetPet(petId)?.CheckNotiFeedBerry() == true;

    private static bool HasEmptySlot(FormationData team)
    {
        var slots = Player.FormationUserData;
        // Take comes before the search, so places beyond the player's maximum don't count: with
        // MaxHero 3, ids 5, 6, 7, 0 show no gap, while 5, 0, 7 do.
        return team
            .TeamHeroes.Take(slots.MaxHero)
            .Concat(team.GetListEidolon().Take(slots.MaxEidolon))
            .Concat(team.PetIds.Take(slots.MaxPet))
            .Any(id => id < 1);
    }
}
