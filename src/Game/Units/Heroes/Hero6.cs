using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Humble, Beekeeper: heals the most hurt heroes slowly, all at once.

public sealed record Hero6Skill1Config(
    float HealValue,
    float Cooldown = 12,
    int NumberTarget = 3,
    float HealInterval = 2,
    float HealDuration = 4
) : SkillData(HealValue, HealDuration, NumberTarget), IHasCooldown
{
    public override Hero6Skill1Config At(SkillWorth w) => new(new float[] { 300, 600, 1000, 1700, 2600 }[w.Level - 1]);
}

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
