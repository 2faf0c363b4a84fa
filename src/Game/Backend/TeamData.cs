using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Backend;

/// <summary>A whole team as others meet it: every record is a copy that belongs to nobody's progress.</summary>
[Saved]
public sealed class TeamData
{
    private const int MostMembers = 12;

    [field: Saved("0")] public List<HeroItem> FormationData { get; private set; } = [];

    /// <summary>The level of the player's town hall.</summary>
    [field: Saved("1")] public int LevelCodex { get; set; }

    [field: Saved("3")] public Dictionary<int, int> DictMastery { get; private set; } = [];
    [field: Saved("4")] public float TimeExistBuff { get; set; }
    [field: Saved("5")] public float TimeSummonSummonReducePvp { get; set; }
    [field: Saved("6")] public Dictionary<int, int> DictLinking { get; private set; } = [];
    [field: Saved("7")] public Dictionary<UnitClass, AcademyClassMasteryUserData> DictAcademy { get; private set; } = [];
    [field: Saved("8")] public List<EidolonItem> ListEidolons { get; private set; } = [];
    [field: Saved("9")] public List<PetItem> ListPets { get; private set; } = [];

    /// <summary>What the heroes wear, by hero: their own records name items of an inventory that doesn't travel.</summary>
    [field: Saved("10")] public Dictionary<int, WornItems> Worn { get; private set; } = [];

    /// <summary>As it travels; a missing team is nothing.</summary>
    public static byte[]? Pack(TeamData? team)
    {
        if (team == null) return null;
        team.Worn = team.FormationData.ToDictionary(hero => hero.HeroId, hero => new WornItems { Gear = hero.GearEquipData, Runes = hero.RuneEquipData, Soulbound = hero.SoulboundEquipData });
        return ConvertUtils.CompressByte(ConvertUtils.ObjectToByteArray(SavedJson.Write(team)));
    }

    /// <summary>A team from outside. What can't be read is an <see cref="InvalidDataException"/>.</summary>
    public static TeamData? Unpack(byte[]? packed)
    {
        if (packed is not { Length: > 0 }) return null;
        TeamData? team;
        try
        {
            team = SavedJson.Read<TeamData>(ConvertUtils.ByteArrayToText(ConvertUtils.DecompressByte(packed)));
        }
        catch (Exception e) when (e is System.Text.Json.JsonException or EndOfStreamException)
        {
            throw new InvalidDataException("This is no team.", e);
        }
        if (team == null) return null;
        if (team.FormationData.Count > MostMembers || team.ListEidolons.Count > MostMembers || team.ListPets.Count > MostMembers) throw new InvalidDataException("Nobody has that many in a team.");
        foreach (var hero in team.FormationData)
            if (team.Worn.TryGetValue(hero.HeroId, out var worn)) (hero.GearEquipData, hero.RuneEquipData, hero.SoulboundEquipData) = (worn.Gear, worn.Runes, worn.Soulbound);
        return team;
    }
}

/// <summary>What one hero wears.</summary>
public sealed class WornItems
{
    [field: Saved("0")] public List<GearItem> Gear { get; set; } = [];
    [field: Saved("1")] public List<GearItem> Runes { get; set; } = [];
    [field: Saved("2")] public GearItem? Soulbound { get; set; }
}
