using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Clatterby, Armour with Nobody In: a boss who puts himself together first. Nothing holds him, or sticks to him.</summary>
public sealed class Enemy10013 : Enemy
{
    protected override bool IsUnshakable => true;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        Appear();
    }
}

public sealed record Enemy10013Skill1Config(float HpPercentBelow = 40, float BonusAspdValue = 30) : SkillData;

/// <summary>Strikes faster when he has little health left: he is rattled.</summary>
public sealed class Enemy10013Skill1 : PassiveSkill<Enemy10013Skill1Config>
{
    protected override void Begin() =>
        _ = new WhileBuff(
            this,
            () => OwnerModel.HpPercent <= Row.HpPercentBelow / 100,
            () => [Raise(OwnerModel, StatType.AttackSpeed, Row.BonusAspdValue, -1, "rage")]
        );
}

public sealed record Enemy10013Skill2Config(float Cooldown = 8, float BonusAttackPercent = 150, float HealBaseHpPercent = 5)
    : SkillData,
        IHasCooldown;

/// <summary>Hits the target and heals by it. That puts his own dents right.</summary>
public sealed class Enemy10013Skill2 : ActiveSkill<Enemy10013Skill2Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        Deal(target, PercentOf(StatType.Damage, Row.BonusAttackPercent), DamageType.PHYSICS);
        Heal(OwnerModel, OwnerModel.MaxHp * Row.HealBaseHpPercent / 100);
    }
}
