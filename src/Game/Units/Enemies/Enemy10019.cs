using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Encorio, Who Dies Beautifully: a boss who gets up again once.

public sealed record Enemy10019Skill1Config : SkillData;

/// <summary>Gets up once after he has fallen. He dies beautifully, and then does it again.</summary>
public sealed class Enemy10019Skill1 : SecondLifeSkill<Enemy10019Skill1Config>
{
    protected override float HealthPercent => 20;
}

public sealed record Enemy10019Skill2Config(float Cooldown = 8, float BonusAttackPercent = 150) : SkillData, IHasCooldown;

/// <summary>Thrusts at the target, as far as the third row.</summary>
public sealed class Enemy10019Skill2 : ActiveSkill<Enemy10019Skill2Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Hit(target, Row.BonusAttackPercent);
    }
}

public sealed record Enemy10019Skill3Config(float Cooldown = 12, float BonusAttackPercent = 100, float BleedDuration = 3)
    : SkillData,
        IHasCooldown;

/// <summary>Bows through everybody before him, and they bleed.</summary>
public sealed class Enemy10019Skill3 : ActiveSkill<Enemy10019Skill3Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        var hit = OwnerModel.GetDamageInfoWithCritChance(
            PercentOf(StatType.Damage, Row.BonusAttackPercent),
            DamageType.PHYSICS,
            DamageSource.FromSkill_1,
            OwnerModel,
            target,
            CritChance
        );
        Shoot(new StraightProjectileOver { OnHit = Wound }, hit);
    }

    private void Wound(CharacterModel foe) => Apply(new BleedEffectModel(OwnerModel, foe, Row.BleedDuration));
}
