using System.Numerics;

namespace Emberhold.Engine;

/// <summary>A change that takes a while. It ends with its target; killed, it leaves things where they stand.</summary>
public sealed class Tween
{
    private readonly SceneObject? target;
    private readonly Lifetime? lifetime;
    private readonly Func<Vector2>? read;
    private readonly Action<Vector2> write;
    private readonly Func<float, Vector2>? path;
    private readonly float seconds;
    private Vector2 from,
        to;
    private bool isStarted,
        isReal;
    private float time,
        delay;
    private Ease ease = Engine.Ease.OutQuad;
    private Action? done;
    private TaskCompletionSource? finish;

    internal Tween(
        SceneObject? target,
        Lifetime? lifetime,
        Func<Vector2>? read,
        Action<Vector2> write,
        Vector2 from,
        Vector2 to,
        float seconds,
        Func<float, Vector2>? path = null
    )
    {
        this.target = target;
        this.lifetime = lifetime;
        this.read = read;
        this.write = write;
        this.from = from;
        this.to = to;
        this.seconds = seconds;
        this.path = path;
    }

    public bool IsOver { get; private set; }

    /// <summary>Ends with the tween, also when it is killed.</summary>
    public Task Done => IsOver ? Task.CompletedTask : (finish ??= new()).Task;

    public Tween Ease(Ease ease)
    {
        this.ease = ease;
        return this;
    }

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
        if (target is { IsDestroyed: true } || lifetime is { IsOver: true })
        {
            End();
            return;
        }
        time += isReal ? Time.RealDelta : Time.Delta;
        if (time < delay)
            return;
        if (!isStarted && read != null)
            from = read();
        isStarted = true;
        float share = seconds <= 0 ? 1 : Math.Min((time - delay) / seconds, 1);
        write(from + (path?.Invoke(share) ?? (to - from) * ease.At(share)));
        if (share < 1)
            return;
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
        public Tween TweenMove(Vector2 to, float seconds) =>
            Run(new(thing, null, () => thing.Position, at => thing.Position = at, default, to, seconds));

        /// <summary>Flies through all points on one smooth curve, and turns to where it goes.</summary>
        public Tween TweenPath(IReadOnlyList<Vector2> points, float seconds)
        {
            SmoothPath path = new(points);
            return Run(
                new(
                    thing,
                    null,
                    null,
                    share =>
                    {
                        var way = path.At(share.X + 0.01f) - path.At(share.X - 0.01f);
                        (thing.Position, thing.Rotation) = (path.At(share.X), MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
                    },
                    default,
                    Vector2.UnitX,
                    seconds
                )
            );
        }

        public Tween TweenScale(Vector2 to, float seconds) =>
            Run(new(thing, null, () => thing.Scale, size => thing.Scale = size, default, to, seconds));

        public Tween TweenScale(float to, float seconds) => thing.TweenScale(new Vector2(to), seconds);

        public Tween TweenRotate(float degrees, float seconds) =>
            Run(
                new(thing, null, () => new(thing.Rotation, 0), turn => thing.Rotation = turn.X, default, new(degrees, 0), seconds)
            );

        public Tween TweenFade(float alpha, float seconds) =>
            Run(new(thing, null, () => new(thing.Alpha, 0), value => thing.Alpha = value.X, default, new(alpha, 0), seconds));

        /// <summary>Knocks the size, which swings back to what it was.</summary>
        public Tween TweenPunchScale(Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
            Run(
                new(
                    thing,
                    null,
                    () => thing.Scale,
                    size => thing.Scale = size,
                    default,
                    default,
                    seconds,
                    share => Punch(strength, share, vibrato, elasticity)
                )
            );

        public Tween TweenPunchMove(Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
            Run(
                new(
                    thing,
                    null,
                    () => thing.Position,
                    at => thing.Position = at,
                    default,
                    default,
                    seconds,
                    share => Punch(strength, share, vibrato, elasticity)
                )
            );

        /// <summary>Trembles, less and less, and ends in its place.</summary>
        public Tween TweenShake(float strength, float seconds, int vibrato = 10) =>
            thing.TweenShake(new Vector2(strength), seconds, vibrato);

        /// <param name="fades">Otherwise it trembles alike until it ends.</param>
        public Tween TweenShake(Vector2 strength, float seconds, int vibrato = 10, bool fades = true)
        {
            float phase = GameRandom.Looks.Float(0, 100);
            return Run(
                new(
                    thing,
                    null,
                    () => thing.Position,
                    at => thing.Position = at,
                    default,
                    default,
                    seconds,
                    share =>
                        share >= 1
                            ? default
                            : new Vector2(
                                MathF.Sin(phase + share * vibrato * 6.3f),
                                MathF.Sin(phase * 1.7f + share * vibrato * 7.9f)
                            )
                                * strength
                                * (fades ? 1 - share : 1)
                )
            );
        }
    }

    /// <summary>Counts from one number to another and reports each step.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> report, Lifetime? lifetime = null) =>
        Run(new(null, lifetime, null, value => report(value.X), new(from, 0), new(to, 0), seconds));

    internal static void Step()
    {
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
                tween.Kill();
                Log.Exception(e, tween);
            }
        }
        int keep = 0;
        for (int i = 0; i < Running.Count; i++)
            if (!Running[i].IsOver)
                Running[keep++] = Running[i];
        Running.RemoveRange(keep, Running.Count - keep);
    }

    internal static void Reset() => Running.Clear();

    private static Tween Run(Tween tween)
    {
        Running.Add(tween);
        return tween;
    }

    private static Vector2 Punch(Vector2 strength, float share, int vibrato, float elasticity)
    {
        if (share >= 1)
            return default;
        float swing = MathF.Cos(share * MathF.PI * vibrato * 0.5f + MathF.PI * 1.5f) * (1 - share);
        return strength * (swing < 0 ? swing * elasticity : swing);
    }
}
