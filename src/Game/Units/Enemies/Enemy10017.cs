using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

/// <summary>Hingeworth, Night Doorman: takes his door everywhere, and hides behind it when hurt.</summary>
public sealed class Enemy10017 : Enemy;

/// <summary>Goes behind it as soon as he is hurt. Nothing gets him out from there before he has had enough.</summary>
[Serves(CharacterBehaviorType.ExecuteSkill, For = typeof(Enemy10017))]
public sealed class Enemy10017ExecuteSkillBehavior : CharacterExecuteSkillBehavior
{
    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        OwnerModel.OnTakeDamage += _ =>
        {
            if (OwnerModel is { IsDead: false, IsInSkillLockedStatus: false, IsPlayingSkill: false })
                GetSkillReady()?.ExecuteSkill();
        };
        return true;
    }

    protected override void OnHardCCImpacted(StatusEffectType type)
    {
        if (!OwnerModel.IsPlayingSkill)
            base.OnHardCCImpacted(type);
    }
}

/// <summary>Behind his door only frost shows on him.</summary>
[Serves(CharacterBehaviorType.Animate, For = typeof(Enemy10017))]
public sealed class Enemy10017AnimateBehavior : CharacterAnimateBehavior
{
    protected override void OnHardCCImpactHandle(StatusEffectType type)
    {
        if (!OwnerModel.IsPlayingSkill || type == StatusEffectType.Freeze)
            base.OnHardCCImpactHandle(type);
    }

    protected override void OnHardCCStopHandle(StatusEffectType type)
    {
        if (!OwnerModel.IsPlayingSkill)
            base.OnHardCCStopHandle(type);
        else if (type == StatusEffectType.Freeze)
            ContinuePlayAnim();
    }
}

public sealed record Enemy10017Skill1Config(float Cooldown = 14, float ReducePercent = 30, float Duration = 4)
    : SkillData,
        IHasCooldown;

/// <summary>Takes less harm behind his door, and gives some of it back.</summary>
public sealed class Enemy10017Skill1 : ActiveSkill<Enemy10017Skill1Config>
{
    protected override float GetDurationSkill() => base.GetDurationSkill() + Row.Duration;

    /// <summary>He rests from when he comes out.</summary>
    protected override float GetSkillCooldown() => base.GetSkillCooldown() + GetDurationSkill();

    protected override void Strike()
    {
        Apply(TakesLess(OwnerModel, Row.ReducePercent, Row.Duration, vfx: "shield"));
        Apply(new DmgReflectEffectModel(OwnerModel, OwnerModel, Row.ReducePercent / 100, Row.Duration));
    }
}
