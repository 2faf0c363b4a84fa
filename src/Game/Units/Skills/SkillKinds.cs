using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Views;

namespace Emberhold.Units.Skills;

/// <summary>A skill with the numbers of its row.</summary>
public abstract class RowSkill<T> : CharacterSkillBehavior where T : SkillData
{
    /// <summary>Of the level that the unit has learned.</summary>
    protected T Row { get; private set; } = null!;

    protected IAnimation? Figure => Unit.Animation;

    /// <summary>The skill's animation; its blow is the event of the same name.</summary>
    protected string AnimName { get; set; } = "";

    protected override void InitSkill()
    {
        Row = MySkillModel!.GetSkillData<T>() ?? throw new InvalidOperationException($"{GetType().Name} has no row of its own.");
        if (Row is IHasCooldown row) InitSkillCooldown(row.Cooldown);
        AnimName = Figure?.GetAnimationName(AnimationType.Skill1 + SkillId) ?? "";
        Begin();
    }

    /// <summary>The skill is learned and bound: it listens, counts from 0, or makes its circles.</summary>
    protected virtual void Begin() { }

    /// <summary>Hears the blows of an animation. One listener for each name.</summary>
    protected void OnBlow(string animation, Action blow) => Figure?.SubscribeAnimationEvent(blow, animation);
}

/// <summary>
/// A skill that the unit casts when it is ready and has a target. Its animation plays, and <see cref="Strike"/> does what the skill is about
/// each time the animation reaches its blow. Without a figure it strikes at once.
/// </summary>
public abstract class ActiveSkill<T> : RowSkill<T> where T : SkillData
{
    private bool isOver = true;

    public sealed override SkillType SkillType => SkillType.Active;

    /// <summary>Strikes at every blow that the animation shows, each time with a part of the whole. Otherwise only the first one counts.</summary>
    protected virtual bool HasManyBlows => false;

    protected override void InitSkill()
    {
        base.InitSkill();
        isOver = true;
        OnBlow(AnimName, () =>
        {
            if (isOver) return;
            isOver = !HasManyBlows;
            Strike();
        });
        OwnerModel.SkillCancellationEvent += id => isOver |= id == SkillId;
        // Each skill of a unit listens to a word of its own.
        OnCue(SkillId == 0 ? "cast_time" : $"cast_time_{SkillId}", Warn);
    }

    /// <summary>Hears what the skill's animation tells beside its blows, with the seconds that it gives. One listener for each name.</summary>
    protected void OnCue(string name, Action<float> cue) => (Figure as SkeletonAnimatorComponent)?.RegisterListenCallbackEventData(seconds =>
    {
        if (IsCasting) cue(seconds / AttackTimeScale);
    }, name);

    /// <summary>The animation begins; the blow comes in so many seconds. Warnings on the ground start here.</summary>
    protected virtual void Warn(float seconds) { }

    /// <summary>Shows on the unit while it begins; empty for nothing.</summary>
    protected virtual string CastVfx => "cast-{element}";

    protected override float GetDurationSkill() => Figure?.GetAnimationLength(AnimName) ?? 0;

    protected override void Execute()
    {
        base.Execute();
        PlayCast();
    }

    protected void PlayCast()
    {
        isOver = false;
        if (CastVfx.Length > 0 && PlayVfx(CastVfx, OwnerModel) is { } vfx) CastLifetime.OnEnd(vfx.Stop);
        if (Figure is { } figure && figure.GetAnimationLength(AnimName) > 0) figure.SetAnimation(AnimName, loop: false, timeScale: AttackTimeScale);
        else Strike();
    }

    /// <summary>The moment of the blow.</summary>
    protected virtual void Strike() { }
}

/// <summary>A skill that acts by itself, on what it hears from its unit and others.</summary>
public abstract class PassiveSkill<T> : RowSkill<T> where T : SkillData
{
    public sealed override SkillType SkillType => SkillType.Passive;
}

/// <summary>An active skill that takes the place of every n-th normal attack instead of cooling down.</summary>
public abstract class CountedSkill<T> : ActiveSkill<T> where T : SkillData
{
    /// <summary>Attacks since the last use.</summary>
    protected int Attacks { get; set; }

    /// <summary>Which attack it replaces; 0 for none.</summary>
    protected abstract int Every { get; }

    protected override void InitSkill()
    {
        base.InitSkill();
        Attacks = 0;
        OwnerModel.OnAttack += (_, _, _, _, _) => Attacks++;
    }

    public override bool CheckCondition() => !IgnoreSkill && OwnerModel.HasTarget && Every > 0 && Attacks + 1 >= Every;

    protected override void Execute()
    {
        Attacks = 0;
        PlayCast();
    }
}

/// <summary>
/// A passive skill that now and then takes the place of a normal attack: the attack plays the skill's animation, at its own pace, and lands as
/// <see cref="Strike"/>.
/// </summary>
public abstract class AttackSkill<T> : PassiveSkill<T> where T : SkillData
{
    protected override void InitSkill()
    {
        base.InitSkill();
        OnBlow(AnimName, Strike);
        Unit.GetBehavior<CharacterAttackBehavior>()?.Replacements.Add(type => Replaces(type) ? AnimName : null);
    }

    /// <summary>Asked once for each attack, so it may draw lots or count.</summary>
    protected abstract bool Replaces(AttackType type);

    protected abstract void Strike();
}
