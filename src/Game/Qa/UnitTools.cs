/*
 * Offers the tools of the Units page, which add, raise and remove heroes, eidolons and pets, set
 * the eidolon places and handle what a hero wears. Heroes, eidolons and pets share one path: Add
 * and Update go through the chosen ids and call the raise method of that kind, which reads its own
 * static fields for the targets. In those methods a blank or zero target means leave as it is.
 * Promotion is written before level and skills, since both are worked out from it. Impossible
 * requests end in a ToolRefusal.
 */
using Emberhold.Bag;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Qa;

/// <summary>Gives, raises and takes away heroes, eidolons and pets, and undresses heroes.</summary>
public sealed class UnitTools : ITools
{
    /// <summary>
    /// The ceiling for transcendence typed in by hand, applied in RaiseHero.
    /// </summary>
    private const int Transcendences = 50;

    /// <summary>
    /// The fields made by Choice offer all units at once, while Wearer is made without that entry
    /// because its tools act on a single hero.
    /// </summary>
    private static readonly Field Hero = Choice("Hero", () => Known.Heroes),
        HeroPromotion = new("Promotion"),
        HeroLevel = new("Level"),
        Transcendence = new("Transcendence"),
        HeroShards = new("Shards"),
        Eidolon = Choice("Eidolon", () => Known.Eidolons),
        EidolonPromotion = new("Promotion"),
        EidolonLevel = new("Level"),
        EidolonShards = new("Shards"),
        Slots = new("Slots", "2"),
        Pet = Choice("Pet", () => Known.Pets),
        PetPromotion = new("Promotion"),
        PetLevel = new("Level"),
        PetShards = new("Shards"),
        Wearer = new("Hero", options: () => Known.Heroes),
        Item = new("Item number");

    /// <summary>
    /// The actions look up the player's data and the fields when clicked, so the groups can be
    /// built once and still work on whoever is playing.
    /// </summary>
    public IEnumerable<ToolGroup> Groups =>
        [
            new(
                ToolPage.Units,
                "Heroes",
                [Hero, HeroPromotion, HeroLevel, Transcendence, HeroShards],
                new("Add", () => Add(Hero, HeroShards, ResourceType.Hero, FragmentType.Hero, Bag.IsUnlockedHero, RaiseHero)),
                new("Update", () => Update(Hero, Bag.IsUnlockedHero, RaiseHero)),
                new("Remove", RemoveHeroes) { Question = "Send them away?" }
            ),
            new(
                ToolPage.Units,
                "Eidolons",
                [Eidolon, EidolonPromotion, EidolonLevel, EidolonShards],
                new("Add", () =>
                    Add(Eidolon, EidolonShards, ResourceType.Eidolon, FragmentType.Eidolon, Bag.IsUnlockedEidolon, RaiseEidolon)
                ),
                new("Update", () => Update(Eidolon, Bag.IsUnlockedEidolon, RaiseEidolon)),
                new("Remove", RemoveEidolons) { Question = "Send them away?" }
            ),
            new(
                ToolPage.Units,
                "Pets",
                [Pet, PetPromotion, PetLevel, PetShards],
                new("Add", () =>
                    Add(Pet, PetShards, ResourceType.Pet, FragmentType.Pet, Player.PetUserData.IsUnlockedPet, RaisePet)
                ),
                new("Update", () => Update(Pet, Player.PetUserData.IsUnlockedPet, RaisePet)),
                new("Remove", () => Each(Pet, Player.PetUserData.RemovePet)) { Question = "Send them away?" }
            ),
            new(
                ToolPage.Units,
                "Places for eidolons",
                [Slots],
                new Tool("Set", () => Player.FormationUserData.SetMaxEidolon(Slots.Needed))
            ),
            new(
                ToolPage.Units,
                "What a hero wears",
                [Wearer, Item],
                new("Show", ShowSlots) { IsSilent = true },
                new("Undress", () => Worn().UnequipAll()),
                new("Free Item", FreeItem)
            ),
        ];

    private static InventoryUserData Bag => Player.InventoryUserData;

    /// <summary>
    /// The entry for all stands first, and a Field shows its first option until something is
    /// chosen, so an untouched choice means all units.
    /// </summary>
    private static Field Choice(string name, Func<IEnumerable<string>> units) =>
        new(name, options: () => units().Prepend(Known.All));

    private static void Each(Field units, Action<int> change)
    {
        // The ids are copied before the first change, so an action that adds or removes units
        // can't disturb the list being walked.
        foreach (int id in units.Ids().ToList())
            change(id);
    }

    /// <summary>Whoever is there already, or is wanted in pieces, comes as shards.</summary>
    private static void Add(
        Field units,
        Field shards,
        ResourceType kind,
        FragmentType piece,
        Func<int, bool> isThere,
        Action<int> raise
    ) => Each(units, id =>
        {
            // With no number typed, a new unit comes whole and one already there gets 1 shard.
            // With 30 typed, either gets 30 shards and isn't raised. A 1 counts like no number, so
            // a new unit still comes whole.
            if (shards.Number > 1 || isThere(id))
                RewardUtils.AddReward(new ResourceDataExtra(piece, id, Math.Max(1, shards.Number)), TestGrants.Source);
            else
            {
                // The unit must be in the bag before raise, which looks it up by id.
                RewardUtils.AddReward(new(kind, id, 1), TestGrants.Source);
                raise(id);
            }
        });

    private static void Update(Field units, Func<int, bool> isThere, Action<int> raise)
    {
        // Chosen units that aren't unlocked are skipped without a word; only when none is left
        // does the tool refuse. The ids are gathered before any unit is raised.
        int[] known = [.. units.Ids().Where(isThere)];
        if (known.Length == 0)
            throw new ToolRefusal("Not in this town!");
        Array.ForEach(known, raise);
    }

    /// <summary>As far as such a hero can come. The skills are those that its promotions teach.</summary>
    private static void RaiseHero(int id)
    {
        // Expects a hero that is there: Add has just granted it, and Update has filtered for
        // unlocked ones.
        var hero = Bag.GetHero(id)!;
        // A hero whose rarity is numbered 2 stops at 2 * 5 + 5 = 15, so 40 typed becomes 15. Zero
        // or less changes nothing.
        if (HeroPromotion.Number > 0)
            hero.LevelPromote = Math.Min(HeroPromotion.Number, (int)hero.RarityType * 5 + 5);
        // Read after the promotion, so the new promotion and not the old one decides how high the
        // level may go.
        if (HeroLevel.Number > 0)
            hero.Level = Math.Min(HeroLevel.Number, hero.LevelCap);
        // Heroes below Unique keep what they have, whatever is typed.
        if (Transcendence.Number > 0 && hero.RarityType >= RarityType.Unique)
            hero.LevelTranscend = Math.Min(Transcendence.Number, Transcendences);
        // Runs even if no number was typed, which brings the skills in line with the promotion the
        // hero already has.
        UnitsManager.Learn(
            hero.Skills,
            Tables.GetData<HeroPromoteConfig>().GetPromoteHeroLevelReached(hero.RarityType, hero.LevelPromote)
        );
    }

    private static void RaiseEidolon(int id)
    {
        var eidolon = Bag.GetEidolon(id)!;
        // Promotion and level are taken as typed, without the ceilings that heroes and pets have.
        if (EidolonPromotion.Number > 0)
            eidolon.LevelPromote = EidolonPromotion.Number;
        if (EidolonLevel.Number > 0)
            eidolon.Level = EidolonLevel.Number;
        // Takes the promotion rows from the front, as many as the promotion says: at 3, the first
        // three. An eidolon without promotion data is taught from an empty list.
        UnitsManager.Learn(
            eidolon.Skills,
            Tables.GetData<EidolonPromoteConfig>().GetEidolonPromoteData(id)?.PromoteConfigs.Take(eidolon.LevelPromote) ?? []
        );
    }

    private static void RaisePet(int id)
    {
        // A pet that the player lacks or the table doesn't know is passed over silently, so the
        // rest of a choice of all still gets raised.
        if (Player.PetUserData.GetPet(id) is not { } pet || Tables.GetData<PetBaseStatConfig>().GetPetConfig(id) is not { } row)
            return;
        var steps = Tables.GetData<PetPromoteConfig>();
        // The ceiling depends on the rarity in the pet's base row, and the level below is then
        // held to the LevelCap of the promoted pet.
        if (PetPromotion.Number > 0)
            pet.Promote = Math.Min(PetPromotion.Number, steps.GetLevelMax(row.Rarity));
        if (PetLevel.Number > 0)
            pet.Level = Math.Min(PetLevel.Number, pet.LevelCap);
        // A skill's level is counted anew from the steps reached, where Value is the skill's ID
        // plus one. Unlocking or upgrading steps with the values 1, 1 and 2 give skill 0 level 2
        // and skill 1 level 1; a skill without such a step gets 0.
        foreach (var skill in pet.Skills)
            skill.Level = steps
                .GetPromotePetLevelReached(row.Rarity, pet.Promote)
                .Count(step =>
                    step.PromoteType is PromoteType.UnlockSkill or PromoteType.UpgradeLevelSkill && step.Value - 1 == skill.ID
                );
    }

    /// <summary>They forget all they learned. The one who keeps the town stays.</summary>
    private static void RemoveHeroes() => Each(Hero, id =>
        {
            // The first hero is spared only when all are sent away; chosen by name, it goes like
            // any other. Ids without a hero are skipped.
            if (Bag.GetHero(id) is not { } hero || id == ConfigStatic.FIRST_HERO_ID && Hero.Text == Known.All)
                return;
            (hero.Level, hero.LevelPromote, hero.LevelTranscend) = (1, 0, 0);
            // Levels and skills are reset before the hero is locked, so one unlocked again later
            // doesn't start with the old progress.
            UnitsManager.Learn(hero.Skills, []);
            hero.SetUnlock(false);
        });

    private static void RemoveEidolons() => Each(Eidolon, id =>
        {
            // Unlike with heroes, no eidolon is spared when all are chosen.
            if (Bag.GetEidolon(id) is not { } eidolon)
                return;
            (eidolon.Level, eidolon.LevelPromote) = (1, 0);
            UnitsManager.Learn(eidolon.Skills, []);
            eidolon.SetUnlock(false);
        });

    // ---- what a hero wears ----

    private static HeroItem Worn() => Bag.GetHero(Wearer.Number) ?? throw new ToolRefusal("Not in this town!");

    private static void ShowSlots()
    {
        // Refuses when the hero isn't found. The popup then lists four gear slots by their ids,
        // one line per rune and the soulbound last.
        var hero = Worn();
        var gear = new[] { EquipmentType.Weapon, EquipmentType.Robe, EquipmentType.Necklace, EquipmentType.Ring }.Select(type =>
            $"{type}: {hero.GetGearId(type)}"
        );
        PopupUtils.ShowPopupInfo(
            string.Join("<br>", [.. gear, .. hero.Runes.Select(rune => $"Rune: {rune}"), $"Soulbound: {hero.MythicId}"])
        );
    }

    private static void FreeItem()
    {
        // Catches both an unknown item number and an item whose owner is 0; past this point the
        // item exists and names an owner.
        if (Bag.GetGearItem(Item.Number) is not { IDOwner: > 0 } item)
            throw new ToolRefusal("Nobody wears it.");
        // The owner's id is needed to find the hero, so it is cleared only afterwards. If that
        // hero no longer exists, the item is still set free by the line that follows.
        Bag.GetHero(item.IDOwner)?.Unequip(item.ID);
        item.IDOwner = 0;
    }
}
