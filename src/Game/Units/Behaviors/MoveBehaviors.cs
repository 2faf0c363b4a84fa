using Emberhold.Battles;

namespace Emberhold.Units.Behaviors;

/// <summary>Moves the unit's object along its direction.</summary>
[Serves(CharacterBehaviorType.MoveByTransform)]
public sealed class CharacterMoveBehavior : CharacterBehavior, IUpdateManually
{
    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        return OwnerModel.RequireMoveSpeed();
    }

    public void Update()
    {
        if (OwnerModel.MoveDirection != Vector2.Zero && OwnerModel.IsMoveable)
            Owner.SetPositionUnit(
                OwnerModel.PosWorld + OwnerModel.MoveDirection * (OwnerModel.GetTotalStatValue(StatType.MoveSpeed) * Time.Delta)
            );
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
        Move.Serve(OwnerModel, HandleDestinationReached);
        OwnerModel.MovePathNavDestinationEvent += MovePathNavChange;
        OwnerModel.MovePolyCancellationEvent += Cancel;
        OwnerModel.DeathEvent += _ => Cancel();
        return true;
    }

    public void Disable() => Move.Stop();

    protected void MovePathNavChange(Vector2 point)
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
        OwnerModel.EventMovementChanged();
        Move.Go(point);
    }

    private bool IsHeld => OwnerModel.IsDead || OwnerModel.IsInHardCcStatus && !OwnerModel.IsInEnchant;

    private void HandleDestinationReached()
    {
        OwnerModel.SetMovePathNavDirection(Vector2.Zero);
        OwnerModel.IsPathNavMoving = false;
        OwnerModel.EventMovementChanged();
    }

    private void Cancel()
    {
        Move.Stop();
        OwnerModel.IsPathNavMoving = false;
    }

    public void Update()
    {
        if (!OwnerModel.IsPathNavMoving)
            return;
        if (OwnerModel.IsMoving || IsHeld)
        {
            Cancel();
            // Whoever is stunned in the middle of a step would glide on in that direction once it is free.
            if (!OwnerModel.IsMoving)
                OwnerModel.MoveDirection = Vector2.Zero;
            OwnerModel.EventMovementChanged();
        }
        else if (OwnerModel.IsLeader && Battle.IsAutoBattle)
        {
            var way = OwnerModel.PosWorld - OwnerModel.PositionPrevCache;
            if (way.LengthSquared() >= FollowDistance * FollowDistance)
                OwnerModel.PositionPrevCache += way.Direction() * FollowDistance;
        }
    }
}

/// <summary>
/// Moves the player's heroes through the physics, so that walls stop them. The others do as the leader
/// does, whatever the stick says: they walk round what he walks round, wait when he gets no further, and hurry when they fall behind.
/// </summary>
[Serves(CharacterBehaviorType.MoveByPhysic)]
public class CharacterPhysicMoveBehavior : CharacterBehavior, IPhysicsUpdatable, IDisable
{
    private const float Closest = 1,
        Farthest = 1.8f,
        HurryFrom = 0.5f,
        AtPlace = 0.3f,
        Haste = 3,
        SmoothSeconds = 0.1f;

    /// <summary>Slower than this nobody walks: he stands.</summary>
    private const float Rest = 0.3f;

    private SolidBody? body;
    private Vector2 pull,
        side;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        body = transform.Get<SolidBody>();
        OwnerModel.DeathEvent += _ => Disable();
        OwnerModel.HardCCImpactedEvent += _ => Stand();
        return OwnerModel.RequireMoveSpeed();
    }

    public void Disable()
    {
        OwnerModel.Hurries = false;
        Stand();
    }

    private void Stand()
    {
        pull = Vector2.Zero;
        if (body != null)
            body.Velocity = Vector2.Zero;
    }

    public void Update()
    {
        if (body == null || Battle.IsInMapIdle)
            return;
        if (!Battle.UnitsAct || !OwnerModel.IsMoveable)
        {
            Stand();
            return;
        }
        if (OwnerModel.IsMoving)
            OwnerModel.Step(body.Heading, Time.FixedDelta);
        else
            side = default;
        body.Velocity = Smooth(
            body.Velocity,
            OwnerModel is { IsLeader: false, IsMoving: true } && Team.Leader is { } leader
                ? Follow(leader)
                : OwnerModel.MoveDirection * OwnerModel.WalkSpeed
        );
    }

    /// <summary>As the leader goes, and to his own place beside him: whoever ran after him would end in a line behind him.</summary>
    private Vector2 Follow(CharacterModel leader)
    {
        // As they stand they go: nobody runs back at the first step for a place on the other side.
        if (side == default)
        {
            side = OwnerModel.PosWorld - leader.PosWorld;
            side =
                side.Length() < Closest
                    ? Team.Beside(OwnerModel, leader.PosWorld) - leader.PosWorld
                    : side.Direction() * Math.Min(side.Length(), Farthest);
        }
        var way = GamePlayHelper.GetFreePlace(leader.PosWorld, side) - OwnerModel.PosWorld;
        float far = OwnerModel.Hurries ? AtPlace : HurryFrom;
        OwnerModel.Hurries = way.LengthSquared() >= far * far;
        var velocity =
            (leader.IsMoving ? leader.Heading * leader.WalkSpeed : default) + (OwnerModel.Hurries ? way * Haste : default);
        float speed = Math.Min(velocity.Length(), OwnerModel.WalkSpeed);
        return speed < Rest ? default : velocity.Direction() * speed;
    }

    /// <summary>Eases into a new velocity like a damped spring.</summary>
    private Vector2 Smooth(Vector2 now, Vector2 wanted)
    {
        const float stiffness = 2 / SmoothSeconds;
        float decay = MathF.Exp(-stiffness * Time.FixedDelta);
        var off = now - wanted;
        var step = (pull + stiffness * off) * Time.FixedDelta;
        pull = (pull - stiffness * step) * decay;
        now = wanted + (off + step) * decay;
        return wanted == Vector2.Zero && now.Length() < Rest ? default : now;
    }
}

internal static class Moving
{
    public static bool RequireMoveSpeed(this CharacterModel model)
    {
        if (model.GetUnitStat(StatType.MoveSpeed) != null)
            return true;
        Log.Error("Require MoveSpeed for this behavior to work!", model);
        return false;
    }
}
