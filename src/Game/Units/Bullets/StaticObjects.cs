using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Bullets;

/// <summary>Lies where it was put and strikes everybody around it once, after a moment: a falling pot, a pillar of fire.</summary>
public class StaticObject : BaseBullet
{
    /// <summary>How long all falling things fall.</summary>
    private const float FallSeconds = 0.3f;

    private bool hasStruck,
        isFalling;

    public StaticObject() => Burst = 1;

    /// <summary>Until it strikes.</summary>
    public float DelayTime { get; init; } = 0.3f;

    /// <summary>Until it is gone.</summary>
    public float ExpireTime { get; init; } = 1;

    /// <summary>Warns of it on the ground until it strikes.</summary>
    public bool Warns { get; init; }

    /// <summary>What comes down, and lands with the blow: "fall-anchor".</summary>
    public string Falls { get; init; } = "";

    protected override float LookScale => Burst;

    protected override void Start()
    {
        if (Warns)
            Skills.Indicator.Circle(Attacker, Place, Burst * Size, DelayTime, Lifetime);
    }

    protected override void Tick()
    {
        if (!isFalling && Age >= DelayTime - FallSeconds)
        {
            isFalling = true;
            if (Falls.Length > 0)
                StatusVfx.Play(Attacker, Falls, Place, Burst * Size);
        }
        if (!hasStruck && Age >= DelayTime)
        {
            hasStruck = true;
            Land(Place, Target);
        }
        if (Age >= ExpireTime)
            Finish();
    }
}

/// <summary>
/// Lies there until somebody steps near, and goes off a moment later: on everybody
/// around, or on the first one there when it has no <see cref="BaseBullet.Burst"/>.
/// When nobody comes it is gone in the end.
/// </summary>
public sealed class Trap : BaseBullet
{
    private RangeUnit near = null!;
    private float goesOff;

    /// <summary>Until it can go off at all.</summary>
    public float ArmSeconds { get; init; }

    /// <summary>From the first step near it until it goes off.</summary>
    public float FuseSeconds { get; init; } = 0.26f;

    public float ExpireTime { get; init; } = 1.5f;

    protected override void Start() => (near, goesOff) = (Around(Place, Math.Max(Burst, Radius)), float.PositiveInfinity);

    protected override void Tick()
    {
        if (Age >= ArmSeconds && float.IsInfinity(goesOff) && !near.IsEmpty)
            goesOff = Age + FuseSeconds;
        if (Age >= goesOff)
            Land(Place, near.SelectTarget());
        if (Age >= goesOff || Age >= ExpireTime && float.IsInfinity(goesOff))
            Finish();
    }
}

/// <summary>A zone that hits whoever is in it when it comes, and again every interval, until its time is over.</summary>
public class IntervalStaticObject : BaseBullet
{
    /// <summary>How often it tells of those who are in it.</summary>
    public const float LookSeconds = 0.125f;

    private RangeUnit inside = null!;
    private float lookLeft;
    private int ticks;

    public IntervalStaticObject() => (Look, Impact, Burst) = ("zone-{element}", "tick-{element}", 1.5f);

    public float Duration { get; init; } = 4;
    public float Interval { get; init; } = 1;

    /// <summary>Told of everybody who comes in.</summary>
    public Action<CharacterModel>? OnEnter { get; init; }

    /// <summary>Told again and again of everybody who is in it: for what lasts as long as he stays, and how long that is.</summary>
    public Action<CharacterModel>? Inside { get; init; }

    /// <summary>Told of everybody who goes out, also because the zone ends.</summary>
    public Action<CharacterModel>? OnLeave { get; init; }

    /// <summary>Goes with a unit.</summary>
    public CharacterModel? Follows { get; init; }

    /// <summary>A strip from its place to there instead of a circle, as wide as that would be. It may turn and grow.</summary>
    public Vector2 Way { get; set; }

    /// <summary>Seconds that the zone still lies there.</summary>
    public float TimeLeft => Math.Max(Duration - Age, 0);

    protected override float LookScale => Way == default ? Burst : 1;

    protected override void Start()
    {
        inside = Around(Place, Burst);
        inside.UnitInRange += OnEnter;
        inside.UnitOutRange += OnLeave;
    }

    protected override void Tick()
    {
        if (Follows is { } unit)
            Place = unit.PosWorld;
        if (Age >= Duration || Follows is { IsDead: true })
        {
            Finish();
            return;
        }
        (inside.Place, inside.Way) = (Place, Way);
        Shown?.Aim = Way;
        inside.Update();
        if (Inside != null && (lookLeft -= Time.Delta) <= 0)
        {
            lookLeft += LookSeconds;
            foreach (var guest in inside.Targets.ToArray())
                Inside(guest);
        }
        if (Age < ticks * Interval)
            return;
        ticks++;
        // Who dies by it may take others along.
        CharacterModel[] victims = [.. inside.Targets];
        foreach (var victim in victims)
            Strike(victim, showsImpact: false);
        if (Way == default)
            ShowImpact(Place, Burst);
        OnLand?.Invoke(Place, victims.Length);
    }

    protected override void Destroyed() => inside?.Clear();
}
