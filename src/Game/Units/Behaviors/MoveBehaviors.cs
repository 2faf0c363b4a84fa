using Emberhold.Battle;
using Emberhold.Core;
using Emberhold.Units.Effects;

namespace Emberhold.Units.Behaviors;

/// <summary>Moves the unit's object along its direction, and at once to where a push or pull put it.</summary>
[Serves(CharacterBehaviorType.MoveByTransform)]
public sealed class CharacterMoveBehavior : CharacterBehavior, IUpdateManually
{
    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        OwnerModel.MovePositionUpdatedEvent += () => Owner.SetPositionUnit(OwnerModel.MovePosition);
        return OwnerModel.RequireMoveSpeed();
    }

    public void Update()
    {
        if (OwnerModel.MoveDirection != Vector2.Zero && OwnerModel.IsMoveable)
            Owner.SetPositionUnit(OwnerModel.PosCache + OwnerModel.MoveDirection * (OwnerModel.GetTotalStatValue(StatType.MoveSpeed) * Time.Delta));
    }
}

/// <summary>Walks the unit along paths. Whatever ends a walk clears <see cref="CharacterModel.IsPathNavMoving"/>, which others wait for.</summary>
[Serves(CharacterBehaviorType.MoveByPathNav)]
public class CharacterMovePathNavBehavior : CharacterBehavior, IUpdateManually, IDisable
{
    /// <summary>How far the point that followers aim at trails behind the leader.</summary>
    private const float FollowDistance = 1;

    protected PathNavAgentMove Move { get; private set; } = null!;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        Move = transform.GetOrAdd<PathNavAgentMove>();
        Move.Model = OwnerModel;
        Move.Finished = HandleDestinationReached;
        OwnerModel.MovePathNavDestinationEvent += MovePathNavChange;
        OwnerModel.MovePolyCancellationEvent += Cancel;
        OwnerModel.DeathEvent += _ => Cancel();
        return true;
    }

    public virtual void Disable() => Move.Stop();

    protected virtual void MovePathNavChange(Vector2 point)
    {
        Move.Stop();
        if (point.IsNoPoint() || IsHeld)
        {
            HandleDestinationReached();
            return;
        }
        OwnerModel.PositionPrevCache = OwnerModel.PosWorld;
        OwnerModel.MoveDestination = point;
        OwnerModel.IsPathNavMoving = true;
        OwnerModel.MovementChangedEvent?.Invoke();
        Move.SetDestination(point);
    }

    private bool IsHeld => OwnerModel.IsDead || OwnerModel.IsInHardCcStatus && !OwnerModel.IsInEnchant;

    private void HandleDestinationReached()
    {
        OwnerModel.PosCache = OwnerModel.PosWorld;
        OwnerModel.SetMovePathNavDirection(Vector2.Zero);
        OwnerModel.IsPathNavMoving = false;
        OwnerModel.MovementChangedEvent?.Invoke();
    }

    private void Cancel()
    {
        Move.Stop();
        OwnerModel.IsPathNavMoving = false;
    }

    public virtual void Update()
    {
        if (!OwnerModel.IsPathNavMoving) return;
        if (OwnerModel.IsMoving || IsHeld)
        {
            Cancel();
            OwnerModel.MovementChangedEvent?.Invoke();
        }
        else if (OwnerModel.IsLeader && GameplayDataManager.Instance.IsAutoBattle)
        {
            var way = OwnerModel.PosWorld - OwnerModel.PositionPrevCache;
            if (way.LengthSquared() >= FollowDistance * FollowDistance) OwnerModel.PositionPrevCache += way.Direction() * FollowDistance;
        }
    }
}

internal static class Moving
{
    public static bool RequireMoveSpeed(this CharacterModel model)
    {
        if (model.GetUnitStat(StatType.MoveSpeed) != null) return true;
        Log.Error("Require MoveSpeed for this behavior to work!", model);
        return false;
    }
}
