namespace Emberhold.Units;

public abstract partial class CharacterModel
{
    private const float HurrySpeed = 1;

    /// <summary>Whoever gets on no faster than this share of his pace doesn't run.</summary>
    private const float Still = 0.3f;

    /// <summary>Moves along <see cref="MoveDirection"/>: by the joystick, or to keep up with the leader.</summary>
    public bool IsMoving { get; set; }

    /// <summary>Walks a path that was searched for it.</summary>
    public bool IsPathNavMoving { get; set; }

    /// <summary>Is steered, or walks a path.</summary>
    public bool IsOnItsWay => IsMoving || IsPathNavMoving;

    /// <summary>Is steered against a wall, and stands there.</summary>
    public bool IsHeldUp => IsMoving && Heading.Length() <= Still;

    /// <summary>Has fallen behind, and catches up with the team.</summary>
    public bool Hurries { get; set; }

    /// <summary>Has its place beside a leader on his way, and goes no faster than he does.</summary>
    public bool KeepsPace { get; set; }

    /// <summary>Nobody hurries or holds back who leads by now, or has found somebody to fight.</summary>
    public float WalkSpeed
    {
        get
        {
            float speed = GetTotalStatValue(StatType.MoveSpeed);
            return IsLeader || HasTarget ? speed
                : Hurries ? speed + HurrySpeed
                : KeepsPace && Team.Leader is { } leader ? Math.Min(speed, leader.GetTotalStatValue(StatType.MoveSpeed))
                : speed;
        }
    }

    /// <summary>Where it wants to go.</summary>
    public Vector2 MoveDirection { get; set; }

    public Vector2 MoveDestination { get; set; }

    /// <summary>A point that trails the walking unit; followers go there.</summary>
    public Vector2 PositionPrevCache { get; set; }

    /// <summary>Walks on in this direction; zero stops. Hears of it who listens for starts and stops, not for turns.</summary>
    public void SetMoveDirection(Vector2 value)
    {
        bool isStop = value.IsSame(Vector2.Zero);
        if (isStop && IsMoving)
            StopMove();
        else if (!value.IsSame(MoveDirection))
        {
            MoveDirection = value;
            if (IsMoving || isStop)
                return;
            IsMoving = true;
            // Whoever is steered turns at once.
            Step(value, float.MaxValue);
            MovementChangedEvent?.Invoke();
        }
    }

    public void StopMove()
    {
        if (!IsMoving)
            return;
        IsMoving = false;
        MoveDirection = Vector2.Zero;
        MovementChangedEvent?.Invoke();
    }

    /// <summary>The heading on a path.</summary>
    public void SetMovePathNavDirection(Vector2 value)
    {
        if (!IsPlayingSkill)
            MoveDirection = value;
    }

    /// <summary>Starts a walk to a point and returns at once. <see cref="Points.NoPoint"/> stops.</summary>
    public void StartMovePathNav(Vector2 destination)
    {
        IsPathNavMoving = !destination.IsNoPoint();
        MovePathNavDestinationEvent?.Invoke(destination);
    }

    public void StopMovePathNav()
    {
        if (IsPathNavMoving)
            StartMovePathNav(Points.NoPoint);
    }

    /// <summary>Leaves whatever way it is on, because something better to do has come.</summary>
    public void CancelWalk()
    {
        SetMovePathNavDirection(Vector2.Zero);
        MovePolyCancellationEvent?.Invoke();
    }

    /// <summary>Walks to a point once no skill plays, and ends when it got there or gave up.</summary>
    public async Task SetMovePathNav(Vector2 destination, CancellationToken token = default)
    {
        if (IsPlayingSkill)
            await Wait.Until(() => !IsPlayingSkill, token);
        MovePathNavDestinationEvent?.Invoke(destination);
        if (IsPathNavMoving)
            await Wait.Until(() => !IsPathNavMoving, token);
    }

    /// <summary>Sends a follower to its place beside the leader.</summary>
    public void MoveFollowLeader(int index, Vector2 pointTarget) => AutoMovementChangedEvent?.Invoke(index, pointTarget);

    /// <summary>Where it will be in so many seconds when it walks on: what falls down takes a while.</summary>
    public Vector2 PlaceIn(float seconds)
    {
        if (!IsOnItsWay)
            return PosWorld;
        float way = WalkSpeed * seconds;
        // It goes no further than to whom it wants to strike.
        if (CurrentTargetedTarget is { } target)
            way = Math.Clamp(Vector2.Distance(PosWorld, target.PosWorld) - GetDistantAttack(target), 0, way);
        return PosWorld + MoveDirection.Direction() * way;
    }
}

/// <summary>Vectors as movers compare them.</summary>
public static class VectorExtensions
{
    public static bool IsSame(this Vector2 one, Vector2 other) => Vector2.DistanceSquared(one, other) < 1e-10f;

    /// <summary>Of length 1, or zero when there is next to no length.</summary>
    public static Vector2 Direction(this Vector2 way)
    {
        float length = way.Length();
        return length > 1e-5f ? way / length : Vector2.Zero;
    }
}
