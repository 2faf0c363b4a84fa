using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Bullets;

/// <summary>Flies straight at its target, follows it, and hits nobody else. When the target dies it flies on to where that happened.</summary>
public class StraightProjectile : BaseBullet
{
    /// <summary>Where its target was seen last: his middle, and the ground below.</summary>
    private Vector2 goal,
        ground;

    public StraightProjectile() => Look = "shot-orb-{element}";

    /// <summary>Units of the world in a second.</summary>
    public float Speed { get; init; } = 10;

    protected override void Start() => (goal, ground) = Target != null ? (MiddleOf(Target), Target.PosWorld) : (Place, Place);

    protected override void Tick()
    {
        if (CanBeHit(Target))
            (goal, ground) = (MiddleOf(Target!), Target!.PosWorld);
        var way = goal - Place;
        float step = Speed * Time.Delta,
            left = way.Length();
        if (left > Math.Max(step, Radius))
        {
            Place += way / left * step;
            return;
        }
        Place = goal;
        Land(ground, CanBeHit(Target) ? Target : null);
        Finish();
    }
}

/// <summary>Flies a fixed way and hits every foe whom it touches, once each time, without stopping.</summary>
public class StraightProjectileOver : BaseBullet
{
    private RangeUnit touch = null!;
    private float left;

    /// <summary>On the ground it flies from feet to feet, however tall they are, and there it meets bodies.</summary>
    private Vector2 shadow,
        shadowWay;

    public StraightProjectileOver() => Look = "shot-bolt-{element}";

    public float Speed { get; init; } = 12;

    /// <summary>How fast it is where its flight ends, when that differs: it gets there evenly.</summary>
    public float? EndSpeed { get; init; }

    /// <summary>How far it flies.</summary>
    public float Length { get; init; } = 8;

    /// <summary>Where it flies; towards its target when nothing is said.</summary>
    public Vector2 Direction { get; set; }

    /// <summary>Ends at the first one it touches, where it may burst.</summary>
    public bool StopsAtFirst { get; init; }

    /// <summary>Where it starts, seen from above.</summary>
    protected virtual Vector2 Ground => Place with { Y = Math.Min(Place.Y, Attacker.PosWorld.Y) };

    protected override void Start()
    {
        shadow = Ground;
        if (Direction == default && Target != null)
            (Direction, shadowWay) = (MiddleOf(Target) - Place, Target.PosWorld - shadow);
        else
            shadowWay = Direction = Direction == default ? Attacker.FaceDirection : Direction;
        (Direction, shadowWay) = (Direction.Direction(), shadowWay.Direction());
        left = Length;
        touch = Around(shadow, Radius);
        touch.UnitInRange += Touch;
    }

    protected override void Tick()
    {
        // In steps so small that it meets everybody in turn.
        float speed = Speed + ((EndSpeed ?? Speed) - Speed) * (1 - left / Length);
        for (float way = Math.Min(speed * Time.Delta, left); way > 0 && !IsGone; )
        {
            float step = Math.Min(way, Radius + 0.3f);
            Place += Direction * step;
            shadow += shadowWay * step;
            (way, left) = (way - step, left - step);
            (touch.Place, touch.Trail) = (shadow, shadowWay * step);
            touch.Update();
        }
        if (left > 0 || IsGone)
            return;
        if (StopsAtFirst)
            Land(shadow, null);
        Finish();
    }

    private void Touch(CharacterModel unit)
    {
        if (IsGone)
            return;
        if (!StopsAtFirst)
        {
            Strike(unit);
            return;
        }
        Land(shadow, unit);
        Finish();
    }
}

/// <summary>
/// A lob: flies an arc to its target, in a fixed time. One that <see cref="CanMiss"/> comes down where the
/// target stood, and hits it when that is still there, or comes while it lies on the ground.
/// </summary>
public class CurveProjectile : BaseBullet
{
    private const float LieSeconds = 0.5f;

    private Vector2 from,
        to,
        lift;

    public CurveProjectile() => Look = "shot-flask";

    /// <summary>Seconds of the flight.</summary>
    public float Duration { get; init; } = 0.75f;

    /// <summary>How far above the straight line it rises.</summary>
    public float MaxHeight { get; init; } = 2;

    /// <summary>Doesn't follow the target: a player may step aside.</summary>
    public bool CanMiss { get; init; }

    /// <summary>Bursts on the ground too, not only on whom it was thrown at.</summary>
    public bool BurstsOnGround { get; init; }

    /// <summary>Where it lands; at its target when nothing is said.</summary>
    public Vector2? Goal { get; init; }

    protected override void Start()
    {
        // It is thrown at a body, and the ground is below that.
        lift = Goal == null && Target != null ? Target.EffectMidPosition : default;
        (from, to) = (Place, Goal ?? (Target != null ? MiddleOf(Target) : Place));
    }

    protected override void Tick()
    {
        if (!CanMiss && Goal == null && CanBeHit(Target))
            to = MiddleOf(Target!);
        float t = Math.Min(Age / Duration, 1);
        Place = Vector2.Lerp(from, to, t) + new Vector2(0, MaxHeight * 4 * t * (1 - t));
        // On its way up it flies over everybody.
        if (t > 0.5f && CanBeHit(Target) && Vector2.Distance(Place, MiddleOf(Target!)) <= Radius + Target!.Character!.BodyRadius)
        {
            Land(Target.PosWorld, Target);
            Finish();
        }
        else if (t == 1 && BurstsOnGround)
        {
            Land(Place - lift, null);
            Finish();
        }
        else if (Age >= Duration + LieSeconds)
            Finish();
    }
}

/// <summary>Thrown at somebody: quicker and flatter than a lob.</summary>
public sealed class ThrownProjectile : CurveProjectile
{
    public ThrownProjectile() => (Duration, MaxHeight) = (0.5f, 1);
}

/// <summary>A bolt between its shooter and its target. It strikes once, a moment after it shows.</summary>
public class TetherProjectile : BaseBullet
{
    private PlayingEffect? bolt;
    private bool hasStruck;

    /// <summary>How it looks: an effect that leads to its target.</summary>
    public string Bolt { get; init; } = "chain-{element}";

    public float DelayDealDamage { get; init; } = 0.2f;
    public float ExpireTime { get; init; } = 1;

    /// <summary>Where it starts; at the shooter when nothing is said.</summary>
    public CharacterModel? From { get; init; }

    protected override void Start()
    {
        // The effect starts at the middle of a body by itself.
        Place = (From ?? Attacker).PosWorld;
        if (Target != null)
            bolt = StatusVfx.Play(Attacker, Bolt, Place, 1, Target.PosWorld - Place);
    }

    protected override void Tick()
    {
        if (bolt.Exists() && CanBeHit(Target))
            bolt.Aim = Target!.PosWorld - Place;
        if (!hasStruck && Age >= DelayDealDamage)
        {
            hasStruck = true;
            if (CanBeHit(Target))
                Land(Target!.PosWorld, Target);
        }
        if (Age >= ExpireTime)
            Finish();
    }
}
