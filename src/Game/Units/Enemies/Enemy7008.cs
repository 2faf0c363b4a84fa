using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Avalamb, Rolling Lamb: rolls over crowds, and stuns some.

public sealed record Enemy7008Skill1Config(
    float Cooldown = 10,
    float BonusAttackPercent = 80,
    float RateStun = 30,
    float Duration = 1
) : SkillData, IHasCooldown;

/// <summary>Rolls over everybody near it, and some see stars.</summary>
public sealed class Enemy7008Skill1 : ActiveSkill<Enemy7008Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike() => HitAll(FoesIn(1.8f), Row.BonusAttackPercent, foe =>
        {
            if (Luck(Row.RateStun))
                Apply(new StunEffectModel(OwnerModel, foe, Row.Duration));
        });
}
