/*
 * Runs changes over time on scene objects, or on a bare number. The methods in Tweens build a
 * Tween and put it in the shared Running list, and Tweens.Step moves each on by the deltas that
 * Time.Advance has set for the frame. A tween reads its starting value on its first shown step,
 * not when it is made, so one with a delay starts from wherever the object is by then. Once over,
 * it is dropped from the list at the end of that pass.
 */
using System.Numerics;

namespace Emberhold.Engine;

/// <summary>A change that takes a while. It ends with its target; killed, it leaves things where they stand.</summary>
public sealed class Tween
{
    private readonly SceneObject? target;
    private readonly Lifetime? lifetime;
    private readonly float seconds;
    private readonly Func<Action<float>> begin;
    private Action<float>? show;
    private bool isReal;
    private float time,
        delay;
    private Ease ease = Engine.Ease.OutQuad;
    private Action? done;
    /// <summary>
    /// Made only when somebody asks for Done while the tween still runs.
    /// </summary>
    private TaskCompletionSource? finish;

    /// <param name="begin">Looks how things stand when it starts, and answers what shows a share of the way.</param>
    internal Tween(SceneObject? target, Lifetime? lifetime, float seconds, Func<Action<float>> begin)
    {
        this.target = target;
        this.lifetime = lifetime;
        this.seconds = seconds;
        this.begin = begin;
    }

    public bool IsOver { get; private set; }

    /// <summary>Ends with the tween, also when it is killed.</summary>
    public Task Done => IsOver ? Task.CompletedTask : (finish ??= new()).Task;

    /// <summary>
    /// The tween is already in the list when this and the other settings are chained on; they count
    /// from its next step.
    /// </summary>
    public Tween Ease(Ease ease)
    {
        this.ease = ease;
        return this;
    }

    /// <summary>
    /// Comes on top of the duration: with a delay of 0.5 and 2 seconds to run, a time of 1 is a
    /// share of 0.25.
    /// </summary>
    public Tween Delay(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Goes on during the pause.</summary>
    public Tween RealTime()
    {
        isReal = true;
        return this;
    }

    /// <summary>
    /// Actions add up and run in the order given, but only when the tween reaches its end, not when
    /// it is killed or its target goes.
    /// </summary>
    public Tween OnDone(Action action)
    {
        done += action;
        return this;
    }

    public void Kill() => End();

    internal void Step()
    {
        if (IsOver)
            return;
        // Tested before anything is shown, so a destroyed object isn't touched again.
        if (target is { IsDestroyed: true } || lifetime is { IsOver: true })
        {
            End();
            return;
        }
        time += isReal ? Time.RealDelta : Time.Delta;
        if (time < delay)
            return;
        // A duration of 0 or less jumps to the end, which also avoids a division by zero. The cap
        // at 1 makes the last step land on the goal however long the frame was.
        float share = seconds <= 0 ? 1 : Math.Min((time - delay) / seconds, 1);
        (show ??= begin())(ease.At(share));
        if (share < 1)
            return;
        // Ended before the actions run, so they find IsOver true, and one that throws isn't run
        // again.
        End();
        done?.Invoke();
    }

    private void End()
    {
        if (IsOver)
            return;
        IsOver = true;
        finish?.TrySetResult();
    }
}

/// <summary>Moves, fades, punches and shakes, written on the object that does them.</summary>
public static class Tweens
{
    private static readonly List<Tween> Running = [];

    extension(SceneObject thing)
    {
        public Tween TweenMove(Vector2 to, float seconds) => Move(thing, seconds, (from, share) => from + (to - from) * share);

        /// <summary>Flies through all points on one smooth curve, and turns to where it goes.</summary>
        public Tween TweenPath(IReadOnlyList<Vector2> points, float seconds)
        {
            SmoothPath path = new(points);
            return Run(thing, seconds, () => share =>
                {
                    // The heading comes from two places just behind and ahead. At clamps its
                    // share, so at either end one of them is the end point itself.
                    var way = path.At(share + 0.01f) - path.At(share - 0.01f);
                    (thing.Position, thing.Rotation) = (path.At(share), MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
                });
        }

        public Tween TweenScale(Vector2 to, float seconds) => Resize(thing, seconds, (from, share) => from + (to - from) * share);

        public Tween TweenScale(float to, float seconds) => thing.TweenScale(new Vector2(to), seconds);

        // Goes from number to number without wrapping at 360: from 350 to 10 it turns back through
        // 180.
        public Tween TweenRotate(float degrees, float seconds) => Run(thing, seconds, () =>
            {
                float from = thing.Rotation;
                return share => thing.Rotation = from + (degrees - from) * share;
            });

        public Tween TweenFade(float alpha, float seconds) => Run(thing, seconds, () =>
            {
                float from = thing.Alpha;
                return share => thing.Alpha = from + (alpha - from) * share;
            });

        /// <summary>Knocks the size, which swings back to what it was.</summary>
        public Tween TweenPunchScale(Vector2 strength, float seconds) =>
            Resize(thing, seconds, (from, share) => from + strength * Swing(share)).Ease(Ease.Linear);

        /// <summary>Trembles, less and less, and ends in its place.</summary>
        public Tween TweenShake(float strength, float seconds)
        {
            // A phase of its own keeps things shaken together from moving alike. It is drawn from
            // Looks, so the numbers of Rules stay as they were.
            float phase = GameRandom.Looks.Float(0, 100);
            // The factor 1 - share brings the offset to 0 at the end. Linear replaces the default
            // OutQuad, which would rush the first trembles and drag the last.
            return Move(thing, seconds, (from, share) => from + Tremble(share) * strength * (1 - share)).Ease(Ease.Linear);

            Vector2 Tremble(float share) => new(MathF.Sin(phase + share * 63), MathF.Sin(phase * 1.7f + share * 79));
        }
    }

    /// <summary>Counts from one number to another and reports each step.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> report, Lifetime? lifetime = null) =>
        Run(new(null, lifetime, seconds, () => share => report(from + (to - from) * share)));

    internal static void Step()
    {
        // The count is taken first: a tween started by another's step or action waits for the next
        // pass.
        int count = Running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = Running[i];
            try
            {
                tween.Step();
            }
            catch (Exception e)
            {
                // Without this, a tween that fails would fail and be logged again at each step.
                tween.Kill();
                Log.Exception(e, tween);
            }
        }
        // Moves those still running to the front in their old order, then cuts off the rest. It
        // goes by the full count, so tweens added during the pass are kept.
        int keep = 0;
        for (int i = 0; i < Running.Count; i++)
            if (!Running[i].IsOver)
                Running[keep++] = Running[i];
        Running.RemoveRange(keep, Running.Count - keep);
    }

    /// <summary>
    /// Drops the tweens without ending them: no OnDone action runs, and Done isn't completed here.
    /// </summary>
    internal static void Reset() => Running.Clear();

    private static Tween Move(SceneObject thing, float seconds, Func<Vector2, float, Vector2> way) => Run(thing, seconds, () =>
        {
            var from = thing.Position;
            return share => thing.Position = way(from, share);
        });

    private static Tween Resize(SceneObject thing, float seconds, Func<Vector2, float, Vector2> way) => Run(thing, seconds, () =>
        {
            var from = thing.Scale;
            return share => thing.Scale = way(from, share);
        });

    private static Tween Run(SceneObject thing, float seconds, Func<Action<float>> begin) =>
        Run(new(thing, null, seconds, begin));

    private static Tween Run(Tween tween)
    {
        Running.Add(tween);
        return tween;
    }

    /// <summary>
    /// Two and a half swings that die away: 0 at both ends, 0.9 at a share of 0.1.
    /// </summary>
    private static float Swing(float share) => MathF.Sin(share * MathF.PI * 5) * (1 - share);
}
