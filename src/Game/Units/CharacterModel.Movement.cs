using Emberhold.Units.Targeting;

namespace Emberhold.Units;

public abstract partial class CharacterModel
{
    /// <summary>Nobody strikes so far up or down, whatever the reach.</summary>
    private const float StrikeHeight = 0.75f;

    private const float HurrySpeed = 1;

    /// <summary>How long somebody takes to look where he goes, and how much of it must lead aside: nobody wavers on his way up or down.</summary>
    private const float TurnSeconds = 0.12f,
        Aslant = 0.45f;

    /// <summary>For so long whoever has turned goes on looking there, unless his way leads well aside: ways wind.</summary>
    private const float SteadySeconds = 1,
        WellAslant = 0.6f;

    /// <summary>Whoever is seen from before or behind as he goes needn't turn until his way leads so far aside.</summary>
    private const float Sideways = 0.75f;

    /// <summary>For so long at the end of his way everybody looks at his foe, wherever it leads.</summary>
    private const float LastSeconds = 0.3f;

    /// <summary>How far somebody walks round a foe for a place of his own.</summary>
    private const float Crowding = 4;

    /// <summary>Whoever is on his way to one place goes to another only when that saves him so much.</summary>
    private const float Wavering = 0.8f;

    /// <summary>Who is so much more in others' way than elsewhere steps aside, if that doesn't take him longer.</summary>
    private const float Crowded = 0.3f,
        AsideSeconds = 0.5f;

    /// <summary>Where one can stand around a target: on which side, and in which row.</summary>
    private static readonly (int Side, int Row)[] StrikeSpots = [(-1, 0), (1, 0), (-1, -1), (1, -1), (-1, 1), (1, 1)];

    private double turnedAt;

    /// <summary>Moves along <see cref="MoveDirection"/>: by the joystick, or to keep up with the leader.</summary>
    public bool IsMoving { get; set; }

    /// <summary>Walks a path that was searched for it.</summary>
    public bool IsPathNavMoving { get; set; }

    /// <summary>Is steered, or walks a path.</summary>
    public bool IsOnItsWay => IsMoving || IsPathNavMoving;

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

    /// <summary>Where it gets on, also round what is in its way: all who walk look there.</summary>
    public Vector2 Heading { get; private set; }

    /// <summary>Is drawn on its way up or down, not to a side.</summary>
    public bool StepsUpOrDown { get; set; }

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
            turnedAt = Time.Now;
            DirectionChangedEvent?.Invoke();
        }
    } = true;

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

    /// <summary>It gets on in this direction, and looks there.</summary>
    public void Step(Vector2 direction, float seconds)
    {
        Heading = Vector2.Lerp(direction, Heading, MathF.Exp(-seconds / TurnSeconds));
        var way = Heading;
        if (!IgnoreTarget && CurrentTargetedTarget is { IsDead: false } foe && WayLeftTo(foe) < LastSeconds * WalkSpeed)
            way = (foe.PosWorld - PosWorld).Direction();
        float aslant =
            StepsUpOrDown ? Sideways
            : Time.Now - turnedAt < SteadySeconds ? WellAslant
            : Aslant;
        if (MathF.Abs(way.X) > aslant)
            Face(way);
    }

    /// <summary>It stops at its place, or as soon as it can strike: in reach, and nearly level with its foe.</summary>
    private float WayLeftTo(CharacterModel foe)
    {
        Vector2 way = MoveDestination - PosWorld,
            between = foe.PosWorld - PosWorld;
        float length = way.Length(),
            untilLevel = (MathF.Abs(between.Y) - StrikeHeight) * length / Math.Max(MathF.Abs(way.Y), 0.01f);
        return Math.Min(length, Math.Max(between.Length() - LongerReach(foe), untilLevel));
    }

    /// <summary>Turns to its target, or to the direction when it has none.</summary>
    public void FaceDirectionTarget(Vector2 direction = default)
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

    /// <summary>How far it and its target may stand apart for a blow; less when one is much higher than the other.</summary>
    public float GetDistantAttack(CharacterModel target) => ReachFrom(PosWorld, target);

    public bool IsInReach(CharacterModel target) => Vector2.Distance(PosWorld, target.PosWorld) <= GetDistantAttack(target);

    /// <summary>Whether a normal blow would land from there.</summary>
    public bool CanStrikeFrom(Vector2 place, CharacterModel target) =>
        Math.Abs(place.Y - target.PosWorld.Y) < StrikeHeight
        && Vector2.Distance(place, target.PosWorld) <= ReachFrom(place, target);

    private float ReachFrom(Vector2 place, CharacterModel target)
    {
        float reach = LongerReach(target);
        return Math.Abs(place.Y - target.PosWorld.Y) >= 0.75f * reach ? 0.75f * reach : reach;
    }

    private float LongerReach(CharacterModel target) =>
        Math.Max(GetBaseStatValue(StatType.DistanceAttack), target.GetBaseStatValue(StatType.DistanceAttack));

    /// <summary>
    /// A place beside the target, well in reach, that is near and that nobody else has. Blows are seen from the side, and both stand
    /// level while there is room: who always stepped a little higher than the other would lead the fight off the field.
    /// </summary>
    public Vector2 PointToStrike(CharacterModel target)
    {
        float reach = LongerReach(target),
            distance = Math.Max(reach - 0.2f, reach / 2),
            between = Math.Min(0.4f * reach, 0.6f),
            least = float.MaxValue;
        Vector2 best = target.PosWorld,
            ground = PathMap.Current?.Nearest(best) ?? best;
        foreach (var (side, row) in StrikeSpots)
        {
            float up = row * between;
            var spot = target.PosWorld + new Vector2(side * MathF.Sqrt(distance * distance - up * up), up);
            // Before a wall one stands closer to the target: behind it, or stopped by it, one would be out of reach.
            var place = GamePlayHelper.GetValidPointInSafeArea(ground, spot, 0);
            float cost =
                Vector2.Distance(PosWorld, place)
                + MathF.Abs(up)
                + Crowding * (FieldUnits.Instance.CrowdAt(place, this, target) + Vector2.Distance(place, spot))
                + (IsPathNavMoving && Vector2.Distance(place, MoveDestination) > between ? Wavering : 0);
            if (cost < least)
                (least, best) = (cost, place);
        }
        return best;
    }

    private bool ReachesFrom(Vector2 place, CharacterModel target) =>
        Aim.Type == AttackType.AttackRange
            ? Vector2.Distance(place, target.PosWorld) < GetTotalStatValue(StatType.AttackRange) - 0.05f
            : CanStrikeFrom(place, target);

    /// <summary>A step aside, to where others leave it more room and it still reaches its target; none when it stands well.</summary>
    public Vector2? FreerPlace(CharacterModel target)
    {
        const int around = 8;
        float least = FieldUnits.Instance.CrowdAt(PosWorld, this, target) - Crowded;
        Vector2? best = null;
        if (least < 0)
            return null;
        foreach (float far in (ReadOnlySpan<float>)[0.5f, 0.9f, 1.4f])
            for (int i = 0; i < around && far < WalkSpeed * AsideSeconds; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                var place = PosWorld + far * new Vector2(cos, sin);
                // Further than a step he would run backwards, or turn round twice.
                if (
                    far > LastSeconds * WalkSpeed
                    && Vector2.Dot(place - PosWorld, (target.PosWorld - PosWorld).Direction()) < -far / 2
                )
                    continue;
                if (!ReachesFrom(place, target) || !GamePlayHelper.ValidatePointInAreaSafe(PosWorld, place))
                    continue;
                float crowd = FieldUnits.Instance.CrowdAt(place, this, target) + 0.1f * far;
                if (crowd < least)
                    (least, best) = (crowd, place);
            }
        return best;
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
