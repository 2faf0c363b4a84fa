using System.Numerics;

namespace Emberhold.Engine;

/// <summary>A circle that moves its object in fixed steps. Obstacles stop it, and it slides along them.</summary>
public sealed class SolidBody : Component
{
    public Vector2 Velocity { get; set; }
    public float Radius { get; set; } = 0.3f;

    protected internal override void OnEnabled() => Physics.Join(this);
    protected internal override void OnDisabled() => Physics.Leave(this);

    internal void Move(float seconds)
    {
        if (Velocity == Vector2.Zero) return;
        var place = Owner.WorldPosition;
        var way = Velocity * seconds;
        // Short strides: none passes through a wall.
        int strides = 1 + (int)(way.Length() / (Radius * 0.5f));
        for (int i = 0; i < strides; i++) place = Physics.Walls.PushOut(place + way / strides, Radius);
        Owner.WorldPosition = place;
    }
}
