using Emberhold.Units.Targeting;

namespace Emberhold.Units.Bullets;

/// <summary>Lies where it was put and strikes everybody around it once, after a moment: a falling pot, a pillar of fire.</summary>
public class StaticObject : BaseBullet
{
    private bool hasStruck;

    public StaticObject() => Burst = 1;

    /// <summary>Until it strikes.</summary>
    public float DelayTime { get; init; } = 0.3f;

    /// <summary>Until it is gone.</summary>
    public float ExpireTime { get; init; } = 1;

    /// <summary>Warns of it on the ground until it strikes.</summary>
    public bool Warns { get; init; }

    protected override float LookScale => Burst;

    protected override void Start()
    {
        if (Warns) Skills.Indicator.Circle(Attacker, Place, Burst * Size, DelayTime, Lifetime);
    }

    protected override void Tick()
    {
        if (!hasStruck && Age >= DelayTime)
        {
            hasStruck = true;
            Land(Place, Target);
        }
        if (Age >= ExpireTime) Finish();
    }
}

/// <summary>A zone that hits whoever is in it when it comes, and again every interval, until its time is over.</summary>
public class IntervalStaticObject : BaseBullet
{
    private RangeUnit inside = null!;
    private int ticks;

    public IntervalStaticObject() => (Look, Impact, Burst) = ("zone-{element}", "tick-{element}", 1.5f);

    public float Duration { get; init; } = 4;
    public float Interval { get; init; } = 1;

    /// <summary>Told of everybody who comes in.</summary>
    public Action<CharacterModel>? OnEnter { get; init; }

    /// <summary>Told of everybody who goes out, also because the zone ends.</summary>
    public Action<CharacterModel>? OnLeave { get; init; }

    /// <summary>Goes with a unit.</summary>
    public CharacterModel? Follows { get; init; }

    /// <summary>Seconds that the zone still lies there.</summary>
    public float TimeLeft => Math.Max(Duration - Age, 0);

    protected override float LookScale => Burst;

    protected override void Start()
    {
        inside = Around(Place, Burst);
        inside.UnitInRange = OnEnter;
        inside.UnitOutRange = OnLeave;
    }

    protected override void Tick()
    {
        if (Follows is { } unit) Place = unit.PosWorld;
        if (Age >= Duration || Follows is { IsDead: true })
        {
            Finish();
            return;
        }
        inside.Place = Place;
        inside.Update();
        if (Age < ticks * Interval) return;
        ticks++;
        // Who dies by it may take others along.
        foreach (var victim in inside.Targets.ToArray()) Strike(victim, showsImpact: false);
        ShowImpact(Place, Burst);
    }

    protected override void Destroyed() => inside?.Clear();
}
