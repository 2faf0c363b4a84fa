using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Tollard, Midnight Bell: stuns all who stand near.

public sealed record Enemy10021Skill1Config(float Cooldown = 14, int BonusAtk = 60, float EffectDuration = 1)
    : SkillData,
        IHasCooldown;

/// <summary>Hits and stuns everybody around: it strikes midnight.</summary>
public sealed class Enemy10021Skill1 : ActiveSkill<Enemy10021Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike() =>
        HitAll(FoesIn(2.5f), Row.BonusAtk, foe => Apply(new StunEffectModel(OwnerModel, foe, Row.EffectDuration)));
}
