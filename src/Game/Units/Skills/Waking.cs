namespace Emberhold.Units.Skills;

/// <summary>A skill that wakes fallen teammates. Of several that could, one does it: the lowest rank first, then whoever came first.</summary>
public interface IWakingSkill
{
    /// <summary>It could do it right now, so that others leave it to this one.</summary>
    bool CanWake { get; }

    int Rank { get; }
}

public static class Waking
{
    /// <summary>The heroes of a side who nap and may be woken.</summary>
    public static List<CharacterModel> Fallen(TeamType side) => Team.GetAllHero(side).FindAll(hero => hero.CanBeRevive);

    /// <summary>The first of them. Makes no list: for questions that come in every frame.</summary>
    public static CharacterModel? Next(TeamType side) => Team.FindHero(side, static hero => hero.CanBeRevive);

    /// <summary>Nobody is at it already, or comes before this skill.</summary>
    public static bool IsTurnOf<T>(T skill)
        where T : CharacterSkillBehavior, IWakingSkill =>
        !Team.GetAllTeamActive(skill.Model.TeamType)
            .SelectMany(unit => unit.Character?.GetListAllSkill() ?? [])
            .Any(other =>
                other is IWakingSkill waking
                && (
                    other.IsCasting
                    || waking.CanWake && (waking.Rank, other.Model.UnitUId).CompareTo((skill.Rank, skill.Model.UnitUId)) < 0
                )
            );
}
