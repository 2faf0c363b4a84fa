using System.Numerics;

namespace Emberhold.Engine;

/// <summary>Something whose colours can be multiplied: red, green, blue, and its opacity.</summary>
public interface ITinted
{
    Vector4 Tint { get; set; }
}

public sealed class SpriteFaderClip(float start, float seconds, Vector4? color = null) : TimelineClip(start, seconds)
{
    public Vector4 Color { get; } = color ?? new(0, 0, 0, 1);
}

/// <summary>Tints a figure or a prop, and gives it its own colour back at the end.</summary>
public sealed class SpriteRendererFaderTrack(ITinted sprite, params IEnumerable<SpriteFaderClip> clips) : TimelineTrack<SpriteFaderClip>(clips)
{
    private Vector4 before;

    protected internal override void Began() => before = sprite.Tint;
    protected internal override void Ended() => sprite.Tint = before;

    protected override void Mix(float delta) =>
        sprite.Tint = Clips.Aggregate(before, (tint, clip) => tint + clip.Weight * (clip.Color - before));
}
