using System.Numerics;

namespace Emberhold.Engine;

/// <summary>Where an army stands around its leader: each on a spot of its own, the first ones nearer than the last.</summary>
/// <param name="Angle">Of the first one, in degrees; 0 is to the right.</param>
public readonly record struct Ring(Vector2 Middle, float Radius = 1, float Angle = 0)
{
    private const float Nearest = 0.8f,
        Farthest = 1.2f;

    public Vector2 this[int index, int count]
    {
        get
        {
            float turn = Angle * MathF.PI / 180 + index * MathF.Tau / count,
                share = count < 2 ? 0.5f : index / (count - 1f);
            return Middle + new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * (Radius * (Nearest + (Farthest - Nearest) * share));
        }
    }
}

/// <summary>
/// A scene that plays by itself, written as a list: at half a second
/// this, from two seconds to four that. It goes with its object.
/// Whoever skips it, or looks away, finds all as it is at its end.
/// </summary>
public sealed class Timeline : Component
{
    /// <summary>A picture that comes late doesn't cut off what was to be seen.</summary>
    private const float LongestStep = 0.1f;

    /// <summary>How far the members of an army differ in when they begin.</summary>
    private const float Early = 0.8f,
        Late = 1.2f;

    private readonly List<Cue> cues = [];
    private TaskCompletionSource? finish;

    /// <summary>Goes on during the pause, as the interface does.</summary>
    public bool InRealTime { get; init; }

    /// <summary>Seconds since it began.</summary>
    public float Now { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>Ends with the scene, however that ends.</summary>
    public Task Done => IsOver ? Task.CompletedTask : (finish ??= new()).Task;

    // ---- the list ----

    /// <summary>A moment: a sound, a spark, a shake. Whoever skips the scene is spared it.</summary>
    public Timeline At(float second, Action moment) =>
        Add(new(second, second, Ease.Linear, () => _ => moment()) { IsMoment = true });

    /// <summary>Something that stays so from then on.</summary>
    public Timeline Set(float second, Action change) => Add(new(second, second, Ease.Linear, () => _ => change()));

    /// <summary>Something that changes little by little. It is told its share, and 1 at the end.</summary>
    public Timeline Over(float from, float to, Action<float> show, Ease ease = Ease.Linear) =>
        Add(new(from, to, ease, () => show));

    /// <summary>Everybody goes from where they stand to their spot on a ring, and looks where they go.</summary>
    public Timeline March(float from, float to, IReadOnlyList<SceneObject> army, Ring ring, Ease ease = Ease.OutSine) =>
        Add(new(from, to, ease, () =>
            {
                Vector2[] starts = [.. army.Select(one => one.WorldPosition)];
                for (int i = 0; i < starts.Length; i++)
                    FigureOf(army[i])?.FacesLeft = ring[i, starts.Length].X < starts[i].X;
                return share =>
                {
                    for (int i = 0; i < starts.Length; i++)
                        if (army[i].Exists())
                            army[i].WorldPosition = Vector2.Lerp(starts[i], ring[i, starts.Length], share);
                };
            }));

    /// <summary>Each of them plays a clip after a delay of its own, and stands again at the end.</summary>
    public Timeline Play(float from, float to, IReadOnlyList<SceneObject> army, string clip, float delay = 0, bool loop = true)
    {
        foreach (var one in army)
            Set(Math.Min(from + delay * GameRandom.Looks.Float(Early, Late), to), () =>
            {
                if (FigureOf(one) is { } figure && figure.CanPlay(clip))
                    figure.Play(clip, loop);
            });
        return Set(to, () =>
        {
            foreach (var one in army)
                FigureOf(one)?.Play("idle", loop: true);
        });
    }

    /// <summary>Figures take on another colour: they come out of the dark, or fade.</summary>
    public Timeline Tint(float from, float to, IReadOnlyList<SceneObject> army, Vector4 colour) =>
        Add(new(from, to, Ease.Linear, () =>
            {
                Vector4[] starts = [.. army.Select(one => FigureOf(one)?.Tint ?? colour)];
                return share =>
                {
                    for (int i = 0; i < starts.Length; i++)
                        FigureOf(army[i])?.Tint = Vector4.Lerp(starts[i], colour, share);
                };
            }));

    private static FigurePlayer? FigureOf(SceneObject one) => one.Exists() ? one.GetInChildren<FigurePlayer>() : null;

    private Timeline Add(Cue cue)
    {
        int place = cues.FindLastIndex(other => other.From <= cue.From) + 1;
        cues.Insert(place, cue);
        return this;
    }

    // ---- the play ----

    /// <summary>Leads to its end at once.</summary>
    public void Skip()
    {
        if (IsOver)
            return;
        foreach (var cue in cues)
            if (!cue.IsMoment)
                MainLoop.Guard(() => cue.Show(float.PositiveInfinity), this);
        Finish();
    }

    /// <summary>What it shows was built anew: that learns how far the scene has come.</summary>
    public void Repeat()
    {
        foreach (var cue in cues)
            if (!cue.IsMoment && cue.From <= Now)
                cue.Again(Now);
    }

    protected internal override void Frame()
    {
        if (IsOver)
            return;
        Now += Math.Min(InRealTime ? Time.RealDelta : Time.Delta, LongestStep * Math.Max(1, Time.Scale));
        bool isLast = true;
        for (int i = 0; i < cues.Count && !IsOver; i++)
        {
            var cue = cues[i];
            if (cue.From <= Now)
                MainLoop.Guard(() => cue.Show(Now), this);
            isLast &= cue.IsDone;
        }
        if (isLast)
            Finish();
    }

    protected internal override void AppPaused(bool paused)
    {
        if (paused)
            Skip();
    }

    protected internal override void Destroyed() => Finish();

    private void Finish()
    {
        if (IsOver)
            return;
        IsOver = true;
        finish?.TrySetResult();
    }

    /// <param name="begin">Runs when its time has come, and answers what shows its share.</param>
    private sealed class Cue(float from, float to, Ease ease, Func<Action<float>> begin)
    {
        private Action<float>? show;

        public bool IsMoment { get; init; }
        public float From => from;
        public bool IsDone { get; private set; }

        public void Show(float now)
        {
            if (IsDone)
                return;
            IsDone = now >= to;
            Again(now);
        }

        public void Again(float now) => (show ??= begin())(now >= to ? 1 : ease.At((now - from) / (to - from)));
    }
}
