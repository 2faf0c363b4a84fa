using Emberhold.Config;
using Emberhold.Config.Skills;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Units.Pets;

/// <summary>A pet that now and then helps somebody: it says whom, and what each of them gets.</summary>
public abstract class PetCast<T> : ActiveSkill<T> where T : SkillData
{
    /// <summary>Chosen when the blow lands: <see cref="Heroes"/>, <see cref="Hurt"/>, or whoever fits among them.</summary>
    protected abstract IEnumerable<CharacterModel> Whom { get; }

    protected abstract IEnumerable<StatusEffectModel> Gifts(CharacterModel unit);

    protected IEnumerable<CharacterModel> Heroes => LeaderHeroManager.Instance.GetAllHeroActive(OwnerModel.TeamType);

    /// <summary>Heroes, called pets and eidolons.</summary>
    protected IEnumerable<CharacterModel> Team => LeaderHeroManager.Instance.GetAllTeamActive(OwnerModel.TeamType);

    /// <summary>Those of the team who miss some health, the weakest first.</summary>
    protected IEnumerable<CharacterModel> Hurt => Team.Where(unit => unit.CanHeal).OrderBy(unit => unit.CurrentHp);

    /// <summary>For <see cref="CharacterSkillBehavior.CheckCondition"/>, which asks in every frame.</summary>
    protected bool IsAnybodyHurt => LeaderHeroManager.Instance.FindInTeam(OwnerModel.TeamType, static unit => unit.CanHeal) != null;

    protected sealed override void Strike()
    {
        foreach (var unit in Whom.ToArray())
            foreach (var gift in Gifts(unit)) Apply(gift);
    }
}

public sealed class Pet9805Skill1 : PetCast<Pet9805Skill1Config>
{
    public override bool CheckCondition() => base.CheckCondition() && IsAnybodyHurt;

    protected override IEnumerable<CharacterModel> Whom => Hurt.Take(1);
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel unit) => [new HealEffectModel(OwnerModel, unit, unit.MaxHp * Row.HealPercent / 100)];
}

public sealed class Pet9807Skill1 : PetCast<Pet9807Skill1Config>
{
    protected override IEnumerable<CharacterModel> Whom => Heroes;
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) => [Raise(hero, StatType.AttackSpeed, Row.BuffAspd, Row.Duration)];
}
