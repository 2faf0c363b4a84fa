using System.Numerics;

namespace Emberhold.Engine;

public enum TweenType { Linear, Deceleration, Harmonic, Custom }

/// <summary>Leads an army, or one thing alone, to a marker.</summary>
public sealed class ArmyMarchClip(float start, float seconds, SceneObject endLocation) : TimelineClip(start, seconds)
{
    public SceneObject EndLocation => endLocation;

    /// <summary>Where somebody alone sets out; without it, where it stands. Soldiers always set out where they stand.</summary>
    public SceneObject? StartLocation { get; init; }

    /// <summary>Whether somebody alone moves, or only turns. Soldiers always move.</summary>
    public bool TweenPosition { get; init; } = true;

    public bool TweenRotation { get; init; } = true;
    public TweenType TweenType { get; init; }

    /// <summary>For <see cref="TweenType.Custom"/>: leads from 0 to 1. One that doesn't is refused, and nobody moves.</summary>
    public Func<float, float> CustomCurve
    {
        get;
        init
        {
            bool isNormalised = MathF.Abs(value(0)) < 1e-6f && MathF.Abs(value(1) - 1) < 1e-6f;
            if (!isNormalised) Log.Error("Custom Curve is not normalised. Curve must start at 0,0 and end at 1,1.");
            field = isNormalised ? value : _ => 0;
        }
    } = share => share;

    /// <summary>The radius of the ring on which soldiers stand around the marker; it grows from the first to the last of them.</summary>
    public float SeparationDistance { get; init; } = 1;

    /// <inheritdoc cref="SeparationDistance"/>
    public float MinMultiplier { get; init; } = 0.8f;

    /// <inheritdoc cref="SeparationDistance"/>
    public float MaxMultiplier { get; init; } = 1.2f;

    /// <summary>Where the first one stands on the ring, in radians.</summary>
    public float StartingAngleOffset { get; init; }

    /// <summary>Whether they stay where they came to when no clip leads them.</summary>
    public bool HoldLastPosition { get; init; } = true;

    internal float Eased => Math.Clamp(TweenType switch
    {
        TweenType.Deceleration => ((Progress - 2) * Progress + 1) * Progress * MathF.PI / 2 + Smooth,
        TweenType.Harmonic => Smooth,
        TweenType.Custom => CustomCurve(Progress),
        _ => Progress,
    }, 0, 1);

    private float Smooth => Progress * Progress * (3 - 2 * Progress);

    internal Vector2 PlaceOnRing(int index, int count)
    {
        float share = count == 1 ? 0.5f : index / (count - 1f);
        var (sin, cos) = MathF.SinCos(StartingAngleOffset + index * MathF.Tau / count);
        return new Vector2(cos, sin) * (SeparationDistance * float.Lerp(MinMultiplier, MaxMultiplier, share));
    }
}

/// <summary>Moves the children of an object, or the object itself when it has none.</summary>
public sealed class ArmyMarchTrack(SceneObject army, params IEnumerable<ArmyMarchClip> clips) : TimelineTrack<ArmyMarchClip>(clips)
{
    private readonly record struct Pose(Vector2 At, float Turn);

    private sealed class Walker(SceneObject who)
    {
        public readonly SceneObject Who = who;
        public readonly Pose Start = PoseOf(who);
        public Pose Last = PoseOf(who);
    }

    private Walker[] walkers = [];

    protected internal override void Ended() => walkers = [];

    protected override void Mix(float delta)
    {
        if (!army.Exists()) return;
        bool isAlone = army.Children.Count == 0;
        IReadOnlyList<SceneObject> all = isAlone ? [army] : army.Children;
        // Who joins or leaves on the way makes all set out again from where they are.
        if (!walkers.Select(walker => walker.Who).SequenceEqual(all)) walkers = [.. all.Select(who => new Walker(who))];

        var marches = Clips.Where(clip => clip.EndLocation.Exists()).ToArray();
        bool holds = marches.FirstOrDefault()?.HoldLastPosition ?? true;
        for (int i = 0; i < walkers.Length; i++)
        {
            var walker = walkers[i];
            var rest = isAlone ? PoseOf(army) : walker.Start;
            var (at, turn, weight) = (rest.At, rest.Turn, 0f);
            foreach (var march in marches)
            {
                if (march.Weight <= 0) continue;
                var from = isAlone && march.StartLocation.Exists() ? PoseOf(march.StartLocation) : walker.Start;
                var to = PoseOf(march.EndLocation);
                // The first march says how the ring looks, so that nobody changes places between two of them.
                if (!isAlone) to = to with { At = to.At + marches[0].PlaceOnRing(i, walkers.Length) };
                if (march.TweenPosition || !isAlone) at += march.Weight * (Vector2.Lerp(from.At, to.At, march.Eased) - rest.At);
                if (march.TweenRotation) turn += march.Weight * Way(rest.Turn, from.Turn + Way(from.Turn, to.Turn) * march.Eased);
                weight += march.Weight;
            }
            if (weight > 1e-6f || !holds) walker.Last = new(at, turn);
            walker.Who.WorldPosition = walker.Last.At;
            walker.Who.Rotation = walker.Last.Turn - TurnOf(walker.Who.Parent);
        }
    }

    private static Pose PoseOf(SceneObject thing) => new(thing.WorldPosition, TurnOf(thing));

    private static float TurnOf(SceneObject? thing) => thing == null ? 0 : thing.Rotation + TurnOf(thing.Parent);

    /// <summary>The shorter way round, in degrees.</summary>
    private static float Way(float from, float to) => MathF.IEEERemainder(to - from, 360);
}
