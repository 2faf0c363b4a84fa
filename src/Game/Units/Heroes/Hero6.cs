using Emberhold.Config;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Humble, Beekeeper: heals the most hurt heroes slowly, all at once.

public sealed record Hero6Skill1Config(float Cooldown, int NumberTarget, float HealValue, float HealInterval, float HealDuration)
    : SkillData(HealValue, HealDuration),
        IHasCooldown;

/// <summary>Heals the most hurt heroes bit by bit, also when the fight is over. Honey takes its time.</summary>
public sealed class Hero6Skill1 : ActiveSkill<Hero6Skill1Config>
{
    public override bool NeedsTarget => false;

    /// <summary>In a fight it does no harm to begin early. Afterwards nobody eats honey for fun.</summary>
    public override bool CheckCondition() =>
        base.CheckCondition()
        && (
            OwnerModel.HasTarget
            || Team.FindInTeam(OwnerModel.TeamType, static unit => unit is HeroModel { CanHeal: true }) != null
        );

    protected override void Strike()
    {
        StopKept();
        foreach (var hero in MostHurt.Take(Row.NumberTarget))
            ApplyAndKeep(new RegenEffectModel(OwnerModel, hero, Row.HealValue, Row.HealDuration, Row.HealInterval));
    }
}
