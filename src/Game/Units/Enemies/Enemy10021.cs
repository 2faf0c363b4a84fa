using Emberhold.Config.Skills;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Strikes midnight, and all around stand still.</summary>
public sealed class Enemy10021Skill1 : ActiveSkill<Enemy10021Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike() =>
        HitAll(FoesIn(2.5f), Row.BonusAtk, foe => Apply(new StunEffectModel(OwnerModel, foe, Row.EffectDuration)));
}
