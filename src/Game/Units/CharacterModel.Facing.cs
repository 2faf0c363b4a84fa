namespace Emberhold.Units;

/// <summary>Where it looks: on its way where it gets on, at the end of it and for a blow at its foe.</summary>
public abstract partial class CharacterModel
{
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

    private double turnedAt;

    /// <summary>Where it gets on, also round what is in its way: all who walk look there.</summary>
    public Vector2 Heading { get; private set; }

    /// <summary>Is drawn on its way up or down, not to a side.</summary>
    public bool StepsUpOrDown { get; set; }

    public Vector2 FaceDirection { get; set; } = -Vector2.UnitX;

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

    /// <summary>It gets on in this direction, and looks there.</summary>
    public void Step(Vector2 direction, float seconds)
    {
        Heading = Vector2.Lerp(direction, Heading, MathF.Exp(-seconds / TurnSeconds));
        var way = Heading;
        if (CurrentTargetedTarget is { IsDead: false } foe && WayLeftTo(foe) < LastSeconds * WalkSpeed)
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

    /// <summary>Turns to whom it fights.</summary>
    public void FaceTarget()
    {
        if (CurrentTargetedTarget is { IsDead: false } target && target.OwnerTransform.Exists())
            Face((target.PosWorld - PosWorld).Direction());
    }

    public void Face(Vector2 way)
    {
        if (!OwnerTransform.Exists() || way.IsSame(Vector2.Zero))
            return;
        FaceDirection = way;
        FaceRight = way.X > 0;
    }
}
