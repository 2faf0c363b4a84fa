using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Skills;

/// <summary>A skill with the numbers of its row.</summary>
public abstract class RowSkill<T> : CharacterSkillBehavior
    where T : SkillData
{
    /// <summary>Of the level that the unit has learned.</summary>
    protected T Row { get; private set; } = null!;

    protected IAnimation? Figure => Unit.Animation;

    /// <summary>The skill's animation; its blow is the event of the same name.</summary>
    protected string AnimName { get; set; } = "";

    protected override void InitSkill()
    {
        Row = MySkillModel!.GetSkillData<T>() ?? throw new InvalidOperationException($"{GetType().Name} has no row of its own.");
        if (Row is IHasCooldown row)
            InitSkillCooldown(row.Cooldown);
        AnimName = Figure?.GetAnimationName(AnimationType.Skill1 + SkillId) ?? "";
        Begin();
    }

    /// <summary>The skill is learned and bound: it listens, counts from 0, or makes its circles.</summary>
    protected virtual void Begin() { }

    /// <summary>Hears the blows of an animation. One listener for each name.</summary>
    protected void OnBlow(string animation, Action blow) => Figure?.SubscribeAnimationEvent(blow, animation);
}

/// <summary>
/// A skill that the unit casts when it is ready and has a target. Its animation plays, and <see cref="Strike"/>
/// does what the skill is about each time the animation reaches its blow. Without a figure it strikes at once.
/// </summary>
public abstract class ActiveSkill<T> : RowSkill<T>
    where T : SkillData
{
    private bool isOver = true,
        hasWarned;

    public sealed override SkillType SkillType => SkillType.Active;

    /// <summary>Strikes at every blow that the animation shows, each time with a part of the whole. Otherwise only the first one counts.</summary>
    protected virtual bool HasManyBlows => false;

    /// <summary>The cast has begun, and its blow is still to come.</summary>
    protected bool IsDrawn => IsCasting && !isOver;

    protected override void InitSkill()
    {
        base.InitSkill();
        isOver = true;
        OnBlow(AnimName, () =>
        {
            if (isOver)
                return;
            isOver = !HasManyBlows;
            Strike();
        });
        OwnerModel.SkillCancellationEvent += id => isOver |= id == SkillId;
        // Each skill of a unit listens to a word of its own. A clip that goes round and round says it each time.
        OnCue(SkillId == 0 ? "cast_time" : $"cast_time_{SkillId}", seconds =>
        {
            if (!hasWarned)
                Warn(seconds);
            hasWarned = true;
        });
    }

    protected override void Frame()
    {
        base.Frame();
        // Foes strike where they have warned of it, wherever everybody has gone.
        if (IsDrawn && OwnerModel is not (EnemyModel or BossModel))
            KeepEyesOnTarget();
    }

    /// <summary>Hears what the skill's animation tells beside its blows, with the seconds that it gives. One listener for each name.</summary>
    protected void OnCue(string name, Action<float> cue) =>
        (Figure as SkeletonAnimatorComponent)?.RegisterListenCallbackEventData(
            seconds =>
            {
                if (IsCasting)
                    cue(seconds / AttackTimeScale);
            },
            name
        );

    /// <summary>The animation begins; the blow comes in so many seconds. Warnings on the ground start here.</summary>
    protected virtual void Warn(float seconds) { }

    /// <summary>Shows on the unit while it begins; empty for nothing.</summary>
    protected virtual string CastVfx => "cast-{element}";

    protected override float GetDurationSkill() => Figure?.GetAnimationLength(AnimName) ?? 0;

    /// <summary>From now on a cast takes as long as a normal attack.</summary>
    protected void KeepPaceWithAttacks()
    {
        Hurry(StatType.AttackSpeed, OwnerModel.GetTotalStatValue(StatType.AttackSpeed));
        OwnerModel.StatChangedEvent += Hurry;
    }

    private void Hurry(StatType stat, float value)
    {
        if (stat == StatType.AttackSpeed && GetDurationSkill() is > 0 and var length)
            AttackTimeScale = length / CharacterAttackBehavior.ValidateAttackSpeedTime(value);
    }

    protected override void Execute()
    {
        base.Execute();
        PlayCast();
    }

    protected void PlayCast()
    {
        isOver = hasWarned = false;
        if (CastVfx.Length > 0)
            PlayVfx(CastVfx, OwnerModel).Until(CastLifetime);
        if (Figure is { } figure && figure.GetAnimationLength(AnimName) > 0)
            figure.SetAnimation(AnimName, loop: false, timeScale: AttackTimeScale);
        else
            Strike();
    }

    /// <summary>The moment of the blow.</summary>
    protected virtual void Strike() { }
}

/// <summary>Cast only while a foe is near enough. What it does may reach farther or less far.</summary>
public abstract class NearSkill<T> : ActiveSkill<T>
    where T : SkillData
{
    protected abstract float Reach { get; }

    /// <summary>Those who are that near.</summary>
    protected RangeUnit Near { get; private set; } = null!;

    protected override void InitSkill()
    {
        base.InitSkill();
        Near = FoesIn(Reach);
    }

    public override bool CheckCondition() => base.CheckCondition() && !Near.IsEmpty;
}

/// <summary>Goes on for a while after its first blow and does the same again every interval. What breaks off the cast ends it.</summary>
public abstract class ChannelSkill<T> : ActiveSkill<T>
    where T : SkillData
{
    private float windUp;

    protected abstract float Duration { get; }
    protected abstract float Interval { get; }

    /// <summary>Throws or strikes anew each time, and is seen to. Otherwise the clip goes round and round.</summary>
    protected virtual bool ShowsEachTime => false;

    protected override void Warn(float seconds) => windUp = seconds;

    protected sealed override void Strike()
    {
        // So long from here on, whatever the clip still has to show.
        CooldownReadyToAttack(Duration);
        CastLifetime.OnEnd(Ended);
        if (!ShowsEachTime)
            Figure?.SetAnimation(AnimName, loop: true);
        Open();
        Channel(Math.Max(1, (int)MathF.Ceiling(Duration / Interval - 0.001f)));
    }

    private void Channel(int left)
    {
        Tick();
        // It may have ended itself by that.
        if (left <= 1 || !IsCasting)
            return;
        if (ShowsEachTime)
            After(Interval - windUp, () => Figure?.SetAnimation(AnimName, loop: false));
        After(Interval, () => Channel(left - 1));
    }

    /// <summary>It begins to work. What shows meanwhile hangs on the cast.</summary>
    protected virtual void Open() { }

    protected abstract void Tick();

    /// <summary>It is over; <see cref="CharacterSkillBehavior.IsCutShort"/> when something broke it off.</summary>
    protected virtual void Ended() { }
}

/// <summary>A skill that acts by itself, on what it hears from its unit and others.</summary>
public abstract class PassiveSkill<T> : RowSkill<T>
    where T : SkillData
{
    public sealed override SkillType SkillType => SkillType.Passive;
}

/// <summary>
/// A passive skill that acts whenever it is ready and has a reason to: say
/// which in <see cref="CharacterSkillBehavior.CheckCondition"/>. It breaks
/// off nothing that the unit does, and only silence, death and its own entrance keep it still.
/// </summary>
public abstract class ReflexSkill<T> : PassiveSkill<T>
    where T : SkillData
{
    protected sealed override void Frame()
    {
        base.Frame();
        if (
            MySkillModel is not { IsReady: true }
            || !Battle.UnitsAct
            || OwnerModel.IsDead
            || OwnerModel.IsSilenced
            || OwnerModel.IsPosing
            || !CheckCondition()
        )
            return;
        StartCooldown();
        Act();
    }

    protected abstract void Act();
}

/// <summary>A passive skill that raises its unit's stats for good, as its row says.</summary>
public abstract class BonusSkill<T> : PassiveSkill<T>
    where T : SkillData, IHasInstantBuff
{
    protected override void Begin()
    {
        foreach (var (value, stat, layer) in Row.GetBuffData())
            StatSheet.Strengthen(OwnerModel, new(stat, value, layer));
    }
}

/// <summary>
/// Saves its unit from death, once in a battle and once in a whole run of the labyrinth. It lies there for a while,
/// where no hit and no effect reaches it and foes turn to others; then it is back with a share of its health.
/// </summary>
public abstract class SecondLifeSkill<T> : PassiveSkill<T>
    where T : SkillData
{
    private TimedForm form = null!;

    protected abstract float HealthPercent { get; }

    /// <summary>How long it lies there; as long as its clip when nothing is said.</summary>
    protected virtual float Seconds => Figure?.GetAnimationLength(AnimName) ?? 0;

    /// <summary>How it looks meanwhile, such as "cocoon". That body rests, while its own plays the clip of the skill.</summary>
    protected virtual string Look => "";

    protected sealed override bool IsOutOfReach => true;

    protected sealed override float GetDurationSkill() => Seconds;

    protected override void InitSkill()
    {
        base.InitSkill();
        form = new(this) { Look = Look };
        CastInsteadOfFalling(againstAll: true);
    }

    protected sealed override void Execute()
    {
        OwnerModel.IsImmune = true;
        CastLifetime.OnEnd(() =>
        {
            OwnerModel.IsImmune = false;
            form.End();
            if (OwnerModel.IsDead)
                return;
            OwnerModel.SetCurrentHp(OwnerModel.MaxHp * HealthPercent / 100, DamageSource.FromRevive);
            Rise();
        });
        form.Begin(Seconds);
        Figure?.SetAnimation(Look.Length > 0 ? "idle" : AnimName, loop: Look.Length > 0);
        Fall();
    }

    /// <summary>Nobody is left to hide from: it rises at once, and is saved as it stands then.</summary>
    public sealed override void HandleLabyrinthClearRoom()
    {
        CancelSkill();
        LeaveRoom();
        base.HandleLabyrinthClearRoom();
    }

    protected virtual void Fall() { }

    protected virtual void Rise() { }

    /// <summary>The room is clear, and the unit stands.</summary>
    protected virtual void LeaveRoom() { }
}
