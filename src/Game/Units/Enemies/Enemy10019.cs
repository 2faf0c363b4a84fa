using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

public sealed record Enemy10019Skill1Config : SkillData;

/// <summary>He dies beautifully, and then does it again.</summary>
public sealed class Enemy10019Skill1 : SecondLifeSkill<Enemy10019Skill1Config>
{
    protected override float HealthPercent => 20;
}

public sealed record Enemy10019Skill2Config(float Cooldown, float BonusAttackPercent) : SkillData, IHasCooldown;

/// <summary>A thrust to the third row.</summary>
public sealed class Enemy10019Skill2 : ActiveSkill<Enemy10019Skill2Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Hit(target, Row.BonusAttackPercent);
    }
}

public sealed record Enemy10019Skill3Config(float Cooldown, float BonusAttackPercent, float BleedDuration)
    : SkillData,
        IHasCooldown;

/// <summary>A bow that goes through everybody.</summary>
public sealed class Enemy10019Skill3 : ActiveSkill<Enemy10019Skill3Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        Shoot(
            new StraightProjectileOver { OnHit = foe => Apply(new BleedEffectModel(OwnerModel, foe, Row.BleedDuration)) },
            OwnerModel.GetDamageInfoWithCritChance(
                PercentOf(StatType.Damage, Row.BonusAttackPercent),
                DamageType.PHYSICS,
                DamageSource.FromSkill_1,
                OwnerModel,
                target,
                OwnerModel.GetTotalStatValue(StatType.CritChance)
            )
        );
    }
}
