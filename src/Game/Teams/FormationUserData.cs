using Emberhold.UserData;

namespace Emberhold.Teams;

/// <summary>The team of each mode, and how many slots the player has opened.</summary>
[Block("formationuserdata")]
public sealed class FormationUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public Dictionary<FormationType, FormationData> TeamDict { get; private set; } = [];

    [field: Saved("1")]
    public int MaxHero
    {
        get => Math.Min(field, ConfigStatic.MAX_HERO_TEAM);
        set => Set(ref field, value);
    } = ConfigStatic.START_SLOT_HERO;

    [field: Saved("2")]
    public int MaxEidolon
    {
        get => Math.Min(field, ConfigStatic.MAX_EIDOLON_TEAM);
        set => Set(ref field, value);
    }

    [field: Saved("3")]
    public int MaxPet
    {
        get => Math.Min(field, ConfigStatic.MAX_PET_TEAM);
        set => Set(ref field, value);
    }

    public void SetMaxHero(int slots) => MaxHero = Math.Clamp(slots, ConfigStatic.START_SLOT_HERO, ConfigStatic.MAX_HERO_TEAM);

    public void SetMaxEidolon(int slots) => MaxEidolon = Math.Clamp(slots, 0, ConfigStatic.MAX_EIDOLON_TEAM);

    public void SetMaxPet(int slots) => MaxPet = Math.Clamp(slots, 0, ConfigStatic.MAX_PET_TEAM);

    /// <summary>The mode's team; without one, an empty one that is the player's from now on.</summary>
    public FormationData GetFormationData(FormationType type) =>
        TeamDict.TryGetValue(type, out var team) ? team : TeamDict[type] = Own(new FormationData());

    /// <summary>Puts another team in the place of the mode's.</summary>
    public void UpdateFormationData(FormationType type, FormationData data) => TeamDict[type] = Own(data);

    /// <summary>A mode that has no team yet begins with that of the campaign.</summary>
    public void BeginTeam(FormationType type)
    {
        var (team, own) = (GetFormationData(type), GetFormationData(FormationType.Campaign));
        if (team.GetNumberHeroInTeam() > 0 || own.GetNumberHeroInTeam() == 0)
            return;
        team.SetTeam([.. own.TeamHeroes], [.. own.GetListEidolon()], [.. own.PetIds]);
        team.LeadSlot = own.LeadSlot;
    }

    public void RemoveFormationData(FormationType type)
    {
        if (TeamDict.Remove(type))
            DataChanged();
    }

    /// <summary>Once it is known who is the player's.</summary>
    public void Complete()
    {
        foreach (var team in TeamDict.Values)
            team.RemoveStrangers();
    }

    public override void RefreshData()
    {
        foreach (var team in TeamDict.Values)
            team.RemoveDoubles();
    }
}
