using System.Collections;
using System.Reflection;
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Pets;
using Emberhold.Town.Training;

namespace Emberhold.Teams;

/// <summary>A whole team as it travels to other players: what it takes to fight it or to show it.</summary>
public sealed class TeamData
{
    /// <summary>With their worn items filled in.</summary>
    public List<HeroItem> FormationData { get; set; } = [];

    /// <summary>The level of the player's town hall.</summary>
    public int LevelCodex { get; set; }

    /// <summary>How many percent town and gear add to a team of which nothing else is known. It doesn't travel.</summary>
    public float Kit { get; init; }

    public Dictionary<int, int> DictMastery { get; set; } = [];
    public float TimeExistBuff { get; set; }
    public float TimeSummonSummonReducePvp { get; set; }
    public Dictionary<int, int> DictLinking { get; set; } = [];
    public Dictionary<UnitClass, AcademyClassMasteryUserData> DictAcademy { get; set; } = [];
    public List<EidolonItem> ListEidolons { get; set; } = [];
    public List<PetItem> ListPets { get; set; } = [];

    /// <summary>The player's own team of a mode, as it stands.</summary>
    public static TeamData Of(FormationType type)
    {
        var (team, altar) = (Player.FormationUserData.GetFormationData(type), Player.BuildingUserData.AltarUserData);
        var heroes = team.TeamHeroes.Select(Player.InventoryUserData.GetHero).OfType<HeroItem>().ToList();
        foreach (var hero in heroes)
        {
            hero.GetDataGearEquipped();
            hero.GetDataRuneEquipped();
            hero.GetDataSoulboundEquipped();
        }
        return new()
        {
            FormationData = heroes,
            LevelCodex = Player.BuildingUserData.TownHallUserData.HallLevel,
            DictMastery = altar.DictMastery,
            TimeExistBuff = altar.TimeExistBuff,
            TimeSummonSummonReducePvp = altar.TimeSummonReducePvp,
            DictLinking = altar.DictLinking,
            DictAcademy = Player.BuildingUserData.AcademyUserData.DictClassMasteryData,
            ListEidolons = [.. team.GetListEidolon().Select(Player.InventoryUserData.GetEidolon).OfType<EidolonItem>()],
            ListPets = [.. team.PetIds.Select(Player.PetUserData.GetPet).OfType<PetItem>()],
        };
    }

    public byte[] Pack() => ConvertUtils.CompressByte(new ObjectStreamWriter().Write(TeamStream.Write(this)!));

    /// <summary>
    /// A team from outside. Its records belong to no block: they are copies to
    /// fight with. What is no team is an <see cref="InvalidDataException"/>.
    /// </summary>
    public static TeamData Unpack(byte[] bytes)
    {
        var team =
            TeamStream.Read(ObjectStreamReader.Read(ConvertUtils.DecompressByte(bytes)), typeof(TeamData)) as TeamData
            ?? throw new InvalidDataException("The stream holds no team.");
        team.KeepToTheRules();
        return team;
    }

    /// <summary>
    /// Nobody may bring more, or grow higher, than the game allows:
    /// levels are added up row by row. Whom no table knows stays at home.
    /// </summary>
    private void KeepToTheRules()
    {
        FormationData.RemoveAll(hero => Tables.GetHeroStatsBaseInfo(hero.HeroId) == null);
        ListEidolons.RemoveAll(eidolon => Tables.GetEidolonStatsBaseInfo(eidolon.ID) == null);
        ListPets.RemoveAll(pet => Tables.GetData<PetBaseStatConfig>().GetPetConfig(pet.PetId) == null);
        if (
            FormationData.Count > ConfigStatic.MAX_HERO_TEAM
            || ListEidolons.Count > ConfigStatic.MAX_EIDOLON_TEAM
            || ListPets.Count > ConfigStatic.MAX_PET_TEAM
        )
            throw new InvalidDataException("Nobody has so many in a team.");
        foreach (var hero in FormationData)
        {
            hero.Level = Math.Clamp(hero.Level, 1, ConfigStatic.HERO_LEVEL_MAX);
            hero.GearEquipData =
            [
                .. Worn(hero.GearEquipData).DistinctBy(TypeOf).Where(gear => TypeOf(gear) < EquipmentType.Soulbound),
            ];
            hero.RuneEquipData =
            [
                .. Worn(hero.RuneEquipData).Where(rune => TypeOf(rune) == EquipmentType.Rune).Take(hero.Runes.Length),
            ];
            hero.SoulboundEquipData = Worn([hero.SoulboundEquipData])
                .FirstOrDefault(item => TypeOf(item) == EquipmentType.Soulbound);
        }
        foreach (var eidolon in ListEidolons)
            (eidolon.Level, eidolon.LevelPromote) = (Math.Max(eidolon.Level, 1), Math.Max(eidolon.LevelPromote, 0));
        foreach (var pet in ListPets)
            (pet.Level, pet.Promote, pet.ListAteBerry) = (
                Math.Clamp(pet.Level, 1, ConfigStatic.PET_LEVEL_MAX),
                Math.Clamp(pet.Promote, 0, ConfigStatic.PET_PROMOTE_MAX),
                [
                    .. pet
                        .ListAteBerry.DistinctBy(eaten => (eaten.BerryType, eaten.BerryRarity))
                        .GroupBy(eaten => eaten.BerryType)
                        .SelectMany(meals => Eaten(pet, meals)),
                ]
            );
        foreach (var lessons in DictAcademy.Values)
            Limit(lessons.DictMastery, id => Tables.GetData<AcademyBuildingConfig>().GetNode(id)?.LevelMax);
        Limit(DictMastery, id => Tables.GetData<AltarBuildingConfig>().GetNode(id)?.LevelMax);
        (TimeExistBuff, TimeSummonSummonReducePvp) = (
            AltarUserData.Seconds(DictMastery, StatType.LifeTime),
            AltarUserData.Seconds(DictMastery, StatType.TimeReducePvp)
        );
    }

    /// <summary>The last berry may carry a stat past its cap. Whoever boasts of more has one kind of them counted.</summary>
    private static IEnumerable<BerryEatUserData> Eaten(PetItem pet, IGrouping<BerryType, BerryEatUserData> meals)
    {
        float ValueOf(BerryEatUserData meal) => PetFeeding.ValueOf(meal.BerryType, meal.BerryRarity);
        float cap = Tables.GetData<PetStatCapConfig>().GetPetConfig(pet.PetId)?.GetStatCap(meals.Key)?.CapValue ?? 0;
        return meals.Sum(meal => ValueOf(meal) * meal.BerryNumber) - meals.Max(ValueOf) < cap ? meals : meals.Take(1);
    }

    private static EquipmentType TypeOf(GearItem item) => GearLooks.RowOf(item).Key.EquipmentType;

    /// <summary>Things that there are, and no better than they can be.</summary>
    private static List<GearItem> Worn(IEnumerable<GearItem?> items)
    {
        var known = items.OfType<GearItem>().Where(item => GearLooks.RowOf(item) != EquipmentBaseStatConfigItem.None).ToList();
        known.ForEach(EquipmentExtension.KeepToTable);
        return known;
    }

    private static void Limit(Dictionary<int, int> lessons, Func<int, int?> highest)
    {
        foreach (var (id, level) in lessons.ToList())
            if (highest(id) is { } most)
                lessons[id] = Math.Clamp(level, 0, most);
            else
                lessons.Remove(id);
    }
}
