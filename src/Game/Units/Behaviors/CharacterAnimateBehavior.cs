using Emberhold.Battle;
using Emberhold.Units.Effects;
using Emberhold.Units.Team;
using Emberhold.Units.Views;

namespace Emberhold.Units.Behaviors;

/// <summary>
/// Keeps the figure in step with what the unit does when it neither attacks nor casts: standing, walking, held, frozen.
/// In automatic battles it also sends a leader on that stands about for too long.
/// </summary>
[Serves(CharacterBehaviorType.Animate)]
public class CharacterAnimateBehavior : CharacterBehavior, IUpdateManually, IDisable
{
    private const float TimeoutIdle = 1.3f;

    private float lastSpeed = 1, idleFor;

    protected IAnimation? Animation => Owner.Animation;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        RegisterEvent();
        PlayFirstAnim();
        return true;
    }

    protected virtual void RegisterEvent()
    {
        OwnerModel.MovementChangedEvent += OnMovementChanged;
        OwnerModel.DirectionChangedEvent += OnDirectionChanged;
        OwnerModel.TargetedEvent += OnTargetEvent;
        OwnerModel.HardCCImpactedEvent += OnHardCCImpactHandle;
        OwnerModel.HardCCStoppedEvent += OnHardCCStopHandle;
        OwnerModel.PlaySkillCompleteEvent += _ => PlayIdleWhenFree();
    }

    protected virtual void PlayFirstAnim() => PlayAnimation(AnimationType.Idle, loop: true);

    public virtual void Disable() => ContinuePlayAnim();

    /// <summary>Plays it unless it plays already.</summary>
    public virtual void PlayAnimation(AnimationType type, bool loop)
    {
        idleFor = 0;
        Play(Animation?.GetAnimationName(type), loop);
    }

    /// <summary>The same for a way that leads up (0°), down (180°) or aside.</summary>
    public virtual void PlayAnimation(AnimationType type, bool loop, float moveAngle) =>
        Play(Animation?.GetAnimationName(type, moveAngle < 45 ? Direction.Up : moveAngle > 135 ? Direction.Down : Direction.LeftOrRight), loop);

    private void Play(string? name, bool loop)
    {
        if (name != null && Animation!.GetAnimationNameCurrent() != name) Animation.SetAnimation(name, loop);
    }

    public void PauseAnim()
    {
        if (Animation == null) return;
        if (Animation.Speed != 0) lastSpeed = Animation.Speed;
        Animation.Speed = 0;
    }

    public void ContinuePlayAnim() => SetAnimTimeScale(lastSpeed);

    public void SetAnimTimeScale(float speed)
    {
        if (Animation != null) Animation.Speed = speed;
    }

    // --- following the unit ---

    private bool IsWalking => OwnerModel.IsMoving || OwnerModel.IsPathNavMoving;

    protected virtual void OnMovementChanged()
    {
        if (OwnerModel.IsDead || Animation == null) return;
        if (!IsWalking)
        {
            var means = OwnerModel.IsBeingTargeted.Type;
            if (means == AttackType.None ? !OwnerModel.IsPlayingSkill : !OwnerModel.IsReadyToAttack) PlayAnimation(AnimationType.Idle, loop: true);
        }
        else if (!OwnerModel.IsInHardCcPriority2Status && !OwnerModel.IsInHardCcPriority3Status)
        {
            if (Animation.CanMove4Direction) PlayAnimation(AnimationType.Move, loop: true, AngleFromUp(OwnerModel.MoveDestination - OwnerModel.PosWorld));
            else PlayAnimation(AnimationType.Move, loop: true);
        }
    }

    private static float AngleFromUp(Vector2 way) => MathF.Abs(MathF.Atan2(way.X, way.Y)) * 180 / MathF.PI;

    protected virtual void OnDirectionChanged() => Animation?.SetFlip(OwnerModel.FaceRight);

    protected virtual void OnTargetEvent((bool HasTarget, AttackType Type) state)
    {
        if (state.Type == AttackType.None) PlayIdleWhenFree();
    }

    private void PlayIdleWhenFree()
    {
        if (!OwnerModel.IsDead && !OwnerModel.IsPlayingSkill && !IsWalking) PlayAnimation(AnimationType.Idle, loop: true);
    }

    protected virtual void OnHardCCImpactHandle(StatusEffectType type)
    {
        if (OwnerModel.IsDead) return;
        if (type == StatusEffectType.Freeze) PauseAnim();
        else if (EffectHelper.IsHardCc(type)) PlayAnimation(AnimationType.Idle, loop: true);
    }

    protected virtual void OnHardCCStopHandle(StatusEffectType type)
    {
        if (type == StatusEffectType.Freeze) ContinuePlayAnim();
        if (!OwnerModel.IsDead) PlayAnimation(OwnerModel.IsMoving ? AnimationType.Move : AnimationType.Idle, loop: true);
        else if (type == StatusEffectType.Freeze) PlayAnimation(AnimationType.Die, loop: false);
    }

    // --- a leader that stands about ---

    public virtual void Update()
    {
        if (!OwnerModel.IsLeader || !GameplayDataManager.Instance.IsAutoBattle) return;
        idleFor += Time.Delta;
        if (idleFor < TimeoutIdle || !OwnerModel.CanAutoMove || GameplayDataManager.Instance.GameState != GameState.Playing) return;
        if (Animation is { } figure && figure.GetAnimationNameCurrent() != figure.GetAnimationName(AnimationType.Idle)) return;
        idleFor = 0;
        SendLeaderOn().Forget();
    }

    private async Task SendLeaderOn()
    {
        if (LeaderHeroManager.Instance is not { } team) return;
        var place = OwnerModel.PosWorld;
        var safe = team.GenPosSafe(place);
        if (!safe.IsSame(place))
        {
            OwnerModel.StartMovePathNav(safe);
            team.MoveAllyFollowLeader(OwnerModel, safe);
            await Wait.Until(() => !OwnerModel.IsPathNavMoving, Lifetime.Token);
        }
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(team.GetPointRally(OwnerModel.UnitId), TeamFocus.All));
    }
}
