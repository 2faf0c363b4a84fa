using System.Numerics;

namespace Emberhold.Engine;

/// <summary>
/// A circle that moves its object in fixed steps. Obstacles don't stop it for long: it looks ahead, and walks
/// round what is soon passed, and else along the edge, as far as that leads on at all.
/// </summary>
public sealed class SolidBody : Component
{
    /// <summary>Who is so far from his last step has been moved by something else.</summary>
    private const float Pushed = 0.5f;

    private readonly Detour detour = new();
    private Vector2 left;

    public Vector2 Velocity { get; set; }

    /// <summary>Where it really gets on, along a wall or round it: as long as 1, or less when something holds it up.</summary>
    public Vector2 Heading { get; private set; }

    public float Radius { get; set; } = 0.3f;

    /// <summary>So far its next step leads: it needs no way round what lies behind that.</summary>
    public float Reach { get; set; } = float.MaxValue;

    protected internal override void OnEnabled() => Physics.Join(this);

    protected internal override void OnDisabled() => Physics.Leave(this);

    internal void Move(float seconds)
    {
        float length = Velocity.Length() * seconds;
        if (length == 0)
        {
            Heading = Vector2.Zero;
            return;
        }
        var place = Owner.WorldPosition;
        if (Vector2.Distance(place, left) > Pushed)
            detour.Forget();
        var there = Walk(place, detour.Ahead(place, Vector2.Normalize(Velocity), Reach), length);
        if (detour.Instead(place, Vector2.Distance(there, place) / length, seconds) is { } other)
            there = Walk(place, other, length);
        Heading = (there - place) / length;
        Owner.WorldPosition = left = there;
        Reach = float.MaxValue;
    }

    private Vector2 Walk(Vector2 place, Vector2 direction, float length)
    {
        // Short strides: none passes through a wall.
        int strides = 1 + (int)(length / (Radius * 0.5f));
        for (int i = 0; i < strides; i++)
            place = Physics.Walls.PushOut(place + direction * (length / strides), Radius);
        return place;
    }
}
