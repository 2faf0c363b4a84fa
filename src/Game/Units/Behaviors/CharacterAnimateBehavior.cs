using Emberhold.Battles;
using Emberhold.Units.Effects;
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

    private float lastSpeed = 1,
        idleFor;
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

    private bool IsWalking => OwnerModel.IsMoving || OwnerModel.IsPathNavMoving;

    protected virtual void OnMovementChanged()
    {
        if (OwnerModel.IsDead)
            return;
        if (!IsWalking)
        {
            var means = OwnerModel.IsBeingTargeted.Type;
            if (means == AttackType.None ? !OwnerModel.IsPlayingSkill : !OwnerModel.IsReadyToAttack)
                PlayAnimation(AnimationType.Idle, loop: true);
        }
        else if (!OwnerModel.IsInHardCcPriority2Status && !OwnerModel.IsInHardCcPriority3Status)
        {
            Run();
        }
    }

    /// <summary>People are seen from behind, from the front or aside, as they go.</summary>
    private void Run()
    {
        if (Animation == null)
            return;
        idleFor = 0;
        var way = OwnerModel.MoveDirection;
        // Whoever goes up or down is seen so a little longer: nobody wavers on a slant.
        float steepness = MathF.Abs(way.Y) - MathF.Abs(way.X) * (heading == Direction.LeftOrRight ? 1.2f : 0.8f);
        heading =
            steepness <= 0 ? Direction.LeftOrRight
            : way.Y > 0 ? Direction.Up
            : Direction.Down;
        running = Animation.GetAnimationName(AnimationType.Move, heading);
        Play(running, loop: true);
    }

    protected virtual void OnDirectionChanged() => Animation?.SetFlip(OwnerModel.FaceRight);

    protected virtual void OnTargetEvent((bool HasTarget, AttackType Type) state)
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
        if (!OwnerModel.IsDead && OwnerModel.IsMoving)
            Run();
        else if (!OwnerModel.IsDead)
            PlayAnimation(AnimationType.Idle, loop: true);
        else if (type == StatusEffectType.Freeze)
            PlayAnimation(AnimationType.Die, loop: false);
    }

    public virtual void Update()
    {
        if (IsWalking && Animation?.GetAnimationNameCurrent() == running)
            Run();
        SendLeaderOn();
    }

    // --- a leader that stands about ---

    /// <summary>
    /// Gathers the team around him. The battle itself looks for new goals (KeepGoing in its controller), and can't do this one's work: a team that is only
    /// called on to the next foe arrives one by one, and some stages ask for a third more power then.
    /// </summary>
    private void SendLeaderOn()
    {
        if (!OwnerModel.IsLeader || !Battle.IsAutoBattle)
            return;
        idleFor += Time.Delta;
        if (idleFor < TimeoutIdle || !OwnerModel.CanAutoMove || Battle.GameState != GameState.Playing)
            return;
        if (Animation is { } figure && figure.GetAnimationNameCurrent() != figure.GetAnimationName(AnimationType.Idle))
            return;
        idleFor = 0;
        GoOn().Forget();
    }

    private async Task GoOn()
    {
        var place = OwnerModel.PosWorld;
        var safe = Team.GenPosSafe(place);
        if (!safe.IsSame(place))
        {
            OwnerModel.StartMovePathNav(safe);
            Team.MoveAllyFollowLeader(OwnerModel, safe);
            await Wait.Until(() => !OwnerModel.IsPathNavMoving, Lifetime.Token);
        }
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(Team.GetPointRally(OwnerModel.UnitId), TeamFocus.All));
    }
}
