using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units.Behaviors;

/// <summary>Keeps the figure in step with what the unit does when it neither attacks nor casts: standing, walking, held, frozen.</summary>
[Serves(CharacterBehaviorType.Animate)]
public class CharacterAnimateBehavior : CharacterBehavior, IUpdateManually, IDisable
{
    private float lastSpeed = 1;
    private Direction heading = Direction.LeftOrRight;
    private string running = "";

    protected IAnimation? Animation => Owner.Animation;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        RegisterEvent();
        PlayFirstAnim();
        return true;
    }

    protected void RegisterEvent()
    {
        OwnerModel.MovementChangedEvent += OnMovementChanged;
        OwnerModel.DirectionChangedEvent += OnDirectionChanged;
        OwnerModel.TargetedEvent += OnTargetEvent;
        OwnerModel.HardCCImpactedEvent += OnHardCCImpactHandle;
        OwnerModel.HardCCStoppedEvent += OnHardCCStopHandle;
        OwnerModel.PlaySkillCompleteEvent += _ => PlayIdleWhenFree();
    }

    protected virtual void PlayFirstAnim() => PlayAnimation(AnimationType.Idle, loop: true);

    public void Disable() => ContinuePlayAnim();

    /// <summary>Plays it unless it plays already.</summary>
    public void PlayAnimation(AnimationType type, bool loop) => Play(Animation?.GetAnimationName(type), loop);

    private void Play(string? name, bool loop)
    {
        if (name != null && Animation!.GetAnimationNameCurrent() != name)
            Animation.SetAnimation(name, loop);
    }

    public void PauseAnim()
    {
        if (Animation == null)
            return;
        if (Animation.Speed != 0)
            lastSpeed = Animation.Speed;
        Animation.Speed = 0;
    }

    public void ContinuePlayAnim() => SetAnimTimeScale(lastSpeed);

    public void SetAnimTimeScale(float speed)
    {
        if (Animation != null)
            Animation.Speed = speed;
    }

    // --- following the unit ---

    /// <summary>Whoever is steered against a wall stands.</summary>
    private bool IsWalking => OwnerModel is { IsOnItsWay: true, IsHeldUp: false };

    protected void OnMovementChanged()
    {
        if (OwnerModel.IsDead)
            return;
        if (!IsWalking)
        {
            var means = OwnerModel.Aim.Type;
            if (means == AttackType.None ? !OwnerModel.IsPlayingSkill : !OwnerModel.IsReadyToAttack)
                PlayAnimation(AnimationType.Idle, loop: true);
        }
        else if (!OwnerModel.IsInHardCcPriority2Status && !OwnerModel.IsInHardCcPriority3Status)
        {
            Run();
        }
    }

    /// <summary>People step up, down or aside, as they go, and always show their faces.</summary>
    private void Run()
    {
        if (Animation == null)
            return;
        var way = OwnerModel.Heading;
        // Whoever goes up or down keeps to it a little longer: nobody wavers on a slant.
        float steepness = MathF.Abs(way.Y) - MathF.Abs(way.X) * (heading == Direction.LeftOrRight ? 1.2f : 0.8f);
        heading =
            steepness <= 0 ? Direction.LeftOrRight
            : way.Y > 0 ? Direction.Up
            : Direction.Down;
        running = Animation.GetAnimationName(AnimationType.Move, heading);
        OwnerModel.StepsUpOrDown = running != Animation.GetAnimationName(AnimationType.Move);
        Play(running, loop: true);
    }

    protected void OnDirectionChanged() => Animation?.SetFlip(OwnerModel.FaceRight);

    protected void OnTargetEvent((bool HasTarget, AttackType Type) state)
    {
        if (state.Type == AttackType.None)
            PlayIdleWhenFree();
    }

    private void PlayIdleWhenFree()
    {
        if (!OwnerModel.IsDead && !OwnerModel.IsPlayingSkill && !IsWalking)
            PlayAnimation(AnimationType.Idle, loop: true);
    }

    protected virtual void OnHardCCImpactHandle(StatusEffectType type)
    {
        if (OwnerModel.IsDead)
            return;
        if (type == StatusEffectType.Freeze)
            PauseAnim();
        else if (EffectHelper.IsHardCc(type))
            PlayAnimation(AnimationType.Idle, loop: true);
    }

    protected virtual void OnHardCCStopHandle(StatusEffectType type)
    {
        if (type == StatusEffectType.Freeze)
            ContinuePlayAnim();
        if (OwnerModel.IsDead)
        {
            if (type == StatusEffectType.Freeze)
                PlayAnimation(AnimationType.Die, loop: false);
        }
        else if (IsWalking)
            Run();
        // Whoever is rooted strikes and casts all the same, and ends what he has begun.
        else if (type != StatusEffectType.Root || OwnerModel is { IsPlayingSkill: false, IsInAttack: false })
            PlayAnimation(AnimationType.Idle, loop: true);
    }

    public virtual void Update()
    {
        string? now = Animation?.GetAnimationNameCurrent();
        bool runs = now == running;
        if (!runs && (now != Animation?.GetAnimationName(AnimationType.Idle) || !OwnerModel.IsMoving))
            return;
        if (IsWalking)
            Run();
        // Whoever comes to a foe goes on into his blow. Who has none ready by now, or never strikes, stands.
        else if (runs && !OwnerModel.IsInHardCcStatus)
            PlayIdleWhenFree();
    }
}
