using Emberhold.Config;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Puts himself together first. Nothing holds an armour with nobody in, or sticks to it.</summary>
public sealed class Enemy10013 : Enemy
{
    protected override bool IsUnshakable => true;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        Appear();
    }
}

public sealed record Enemy10013Skill1Config(float HpPercentBelow, float BonusAspdValue) : SkillData;

/// <summary>Rattled, he strikes faster.</summary>
public sealed class Enemy10013Skill1 : PassiveSkill<Enemy10013Skill1Config>
{
    protected override void Begin() =>
        _ = new WhileBuff(
            this,
            () => OwnerModel.HpPercent <= Row.HpPercentBelow / 100,
            () =>
                [
                    new StatBuffEffectModel(
                        OwnerModel,
                        OwnerModel,
                        Row.BonusAspdValue / 100,
                        StatType.AttackSpeed,
                        -1,
                        StatModifyType.TotalMultiply
                    ),
                ]
        );
}

public sealed record Enemy10013Skill2Config(float Cooldown, float BonusAttackPercent, float HealBaseHpPercent)
    : SkillData,
        IHasCooldown;

/// <summary>A blow that puts his own dents right.</summary>
public sealed class Enemy10013Skill2 : ActiveSkill<Enemy10013Skill2Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        Deal(target, PercentOf(StatType.Damage, Row.BonusAttackPercent), DamageType.PHYSICS);
        Apply(new HealEffectModel(OwnerModel, OwnerModel, OwnerModel.MaxHp * Row.HealBaseHpPercent / 100));
    }
}
