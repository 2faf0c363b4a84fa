using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Views;

namespace Emberhold.Units.Skills;

/// <summary>An active skill that takes the place of every n-th normal attack instead of cooling down.</summary>
public abstract class CountedSkill<T> : ActiveSkill<T>
    where T : SkillData
{
    /// <summary>Attacks since the last use.</summary>
    protected int Attacks { get; set; }

    /// <summary>Which attack it replaces; 0 for none.</summary>
    protected abstract int Every { get; }

    protected override void InitSkill()
    {
        base.InitSkill();
        Attacks = 0;
        OwnerModel.OnAttack += _ => Attacks++;
    }

    public override bool CheckCondition() => !IgnoreSkill && OwnerModel.HasTarget && Every > 0 && Attacks + 1 >= Every;

    protected override void Execute()
    {
        Attacks = 0;
        PlayCast();
    }
}

/// <summary>
/// A passive skill that now and then takes the place of a normal attack:
/// the attack plays the skill's animation, at its own pace, and lands as
/// <see cref="Strike"/>.
/// </summary>
public abstract class AttackSkill<T> : PassiveSkill<T>
    where T : SkillData
{
    /// <summary>Who fights near and far may have a clip for each.</summary>
    protected virtual string ClipOf(AttackType type) => AnimName;

    protected override void InitSkill()
    {
        base.InitSkill();
        foreach (string clip in new[] { ClipOf(AttackType.AttackMelee), ClipOf(AttackType.AttackRange) }.Distinct())
            OnBlow(clip, () =>
            {
                OwnerModel.FaceTarget();
                Strike();
            });
        Unit.GetBehavior<CharacterAttackBehavior>()?.Replacements.Add(type => Replaces(type) ? ClipOf(type) : null);
    }

    /// <summary>Asked once for each attack, so it may draw lots or count.</summary>
    protected abstract bool Replaces(AttackType type);

    protected abstract void Strike();
}

/// <summary>
/// A passive skill that takes the place of every n-th attack. Unlike a <see cref="CountedSkill{T}"/>
/// it is an attack itself: as fast as the others, and silence doesn't keep it off.
/// </summary>
public abstract class NthAttackSkill<T> : AttackSkill<T>
    where T : SkillData
{
    /// <summary>Attacks since the last one that it replaced.</summary>
    protected int Attacks { get; set; }

    /// <summary>Which attack it replaces; 0 for none.</summary>
    protected abstract int Every { get; }

    /// <summary>Those of another kind count too, and it waits for the next that fits.</summary>
    protected virtual bool Fits(AttackType type) => true;

    protected override void InitSkill()
    {
        base.InitSkill();
        Attacks = 0;
        OwnerModel.OnAttack += _ => Attacks++;
    }

    protected sealed override bool Replaces(AttackType type)
    {
        if (Every <= 0 || Attacks + 1 < Every || !Fits(type))
            return false;
        Attacks = 0;
        return true;
    }

    public override void HandleLabyrinthClearRoom()
    {
        base.HandleLabyrinthClearRoom();
        Attacks = 0;
    }
}

/// <summary>A passive skill that has a say in what the unit's normal attacks shoot.</summary>
public abstract class ShotSkill<T> : PassiveSkill<T>
    where T : SkillData
{
    protected override void InitSkill()
    {
        base.InitSkill();
        Unit.GetBehavior<CharacterAttackBehavior>()?.Shots.Add(Fire);
    }

    /// <summary>A normal shot is about to fly. Answers whether something else flew in its place.</summary>
    protected abstract bool Fire(DamageInfo shot);

    /// <summary>The normal shot, with another hit.</summary>
    protected void FireNormal(DamageInfo shot) => Shoot(Unit.Owner.Get<ShootComponent>()!.MakeBullet(), shot);
}
