namespace Emberhold.Units;

public abstract partial class CharacterModel
{
    /// <summary>Moves along <see cref="MoveDirection"/>: by the joystick, or to keep up with the leader.</summary>
    public bool IsMoving { get; set; }

    /// <summary>Walks a path that was searched for it.</summary>
    public bool IsPathNavMoving { get; set; }

    public Vector2 MoveDirection { get; set; }
    public Vector2 MoveDestination { get; set; }

    /// <summary>A point that trails the walking unit; followers go there.</summary>
    public Vector2 PositionPrevCache { get; set; }

    public Vector2 FaceDirection { get; set; } = -Vector2.UnitX;

    /// <summary>Faces the given direction even when it has a target.</summary>
    public bool IgnoreTarget { get; set; }

    public bool FaceRight
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            DirectionChangedEvent?.Invoke();
        }
    } = true;

    /// <summary>Walks on in this direction; zero stops. Hears of it who listens for starts and stops, not for turns.</summary>
    public void SetMoveDirection(Vector2 value)
    {
        bool isStop = value.IsSame(Vector2.Zero);
        if (!isStop)
            Face(value);
        if (isStop && IsMoving)
            StopMove();
        else if (!value.IsSame(MoveDirection))
        {
            MoveDirection = value;
            if (IsMoving || isStop)
                return;
            IsMoving = true;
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

    /// <summary>The heading on a path. With a target the unit goes on looking at that.</summary>
    public void SetMovePathNavDirection(Vector2 value)
    {
        if (IsPlayingSkill)
            return;
        if (!HasTarget && !value.IsSame(Vector2.Zero))
            Face(value);
        MoveDirection = value;
    }

    /// <summary>Turns to its target, or to the direction when it has none.</summary>
    public virtual void FaceDirectionTarget(Vector2 direction = default)
    {
        if (!OwnerTransform.Exists())
            return;
        if (!IgnoreTarget && CurrentTargetedTarget is { IsDead: false } target && target.OwnerTransform.Exists())
            direction = (target.PosWorld - PosWorld).Direction();
        FaceDirectionTargetMove(direction);
    }

    public void FaceDirectionTargetMove(Vector2 direction)
    {
        if (OwnerTransform.Exists() && !direction.IsSame(Vector2.Zero))
            Face(direction);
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

    /// <summary>How far it and its target may stand apart for a blow; less when one is much higher than the other.</summary>
    public float GetDistantAttack(CharacterModel target)
    {
        float reach = Math.Max(GetBaseStatValue(StatType.DistanceAttack), target.GetBaseStatValue(StatType.DistanceAttack));
        return Math.Abs(PosCache.Y - target.PosCache.Y) >= 0.75f * reach ? 0.75f * reach : reach;
    }

    public bool IsInReach(CharacterModel target) => Vector2.Distance(PosCache, target.PosCache) <= GetDistantAttack(target);

    /// <summary>The nearer side of the target, well in reach: blows are seen from the side.</summary>
    public Vector2 PointToStrike(CharacterModel target)
    {
        float reach = GetDistantAttack(target),
            distance = Math.Max(reach - 0.2f, reach / 2);
        int side = PosCache.X < target.PosCache.X ? -1 : 1,
            mates = 0;
        Team.FindInTeam(TeamType, mate =>
        {
            if (
                mate != this
                && mate.UnitUId < UnitUId
                && mate.CurrentTargetedTarget == target
                && mate.PosCache.X < target.PosCache.X == side < 0
            )
                mates++;
            return false;
        });
        // The first stands level with it, the next a step lower, the third on the other side.
        if (mates >= 2)
            side = -side;
        return target.PosWorld
            + new Vector2(
                side * distance,
                mates == 0 ? 0.25f
                    : mates == 1 ? -0.6f
                    : 0
            );
    }

    private void Face(Vector2 direction)
    {
        FaceDirection = direction;
        FaceRight = direction.X > 0;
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
