namespace Emberhold.Engine;

/// <summary>A stretch of a timeline in which a track does something. Where two overlap, one fades over into the other.</summary>
public abstract class TimelineClip(float start, float seconds)
{
    public float Start => start;
    public float Seconds => seconds;
    public float End => start + seconds;

    /// <summary>Seconds in which it gains and loses its weight where no other clip overlaps it.</summary>
    public float FadeIn { get; init; }

    /// <inheritdoc cref="FadeIn"/>
    public float FadeOut { get; init; }

    /// <summary>Stays as it ended until the next clip of its track begins.</summary>
    public bool GoesOn { get; init; }

    /// <summary>How much it counts now, from 0 to 1.</summary>
    public float Weight { get; private set; }

    /// <summary>How much of it is over, from 0 to 1.</summary>
    public float Progress { get; private set; }

    internal void Weigh(float time, TimelineClip? before, TimelineClip? after)
    {
        Progress = seconds <= 0 ? 1 : Math.Clamp((time - start) / seconds, 0, 1);
        float fadeIn = before?.End > start ? before.End - start : FadeIn;
        float fadeOut = after?.Start < End ? End - after.Start : FadeOut;
        Weight = time < start ? 0
            : time >= End ? GoesOn && !(time >= after?.Start) ? 1 : 0
            : Math.Min(fadeIn > 0 ? Math.Min((time - start) / fadeIn, 1) : 1, fadeOut > 0 ? Math.Min((End - time) / fadeOut, 1) : 1);
    }
}

/// <summary>Clips for one thing. Every frame it mixes them by their weights.</summary>
public abstract class TimelineTrack
{
    internal abstract IReadOnlyList<TimelineClip> All { get; }

    internal void Show(float time, float delta)
    {
        for (int i = 0; i < All.Count; i++) All[i].Weigh(time, i > 0 ? All[i - 1] : null, i + 1 < All.Count ? All[i + 1] : null);
        Mix(delta);
    }

    protected internal virtual void Began() { }
    protected internal virtual void Ended() { }
    protected abstract void Mix(float delta);
}

public abstract class TimelineTrack<T>(IEnumerable<T> clips) : TimelineTrack where T : TimelineClip
{
    protected IReadOnlyList<T> Clips { get; } = [.. clips.OrderBy(clip => clip.Start)];

    internal override IReadOnlyList<TimelineClip> All => Clips;
}

/// <summary>Plays the tracks of a cut-scene in game time. Switched off, it stops.</summary>
public sealed class Timeline(params TimelineTrack[] tracks) : Component
{
    private readonly float[] ends = [.. tracks.SelectMany(track => track.All).Select(clip => clip.End).Distinct().Order()];
    private TaskCompletionSource? playing;
    private float time;

    public bool IsPlaying => playing != null;

    /// <summary>Starts from the beginning. It is done when the last clip is over, or when it is stopped.</summary>
    public Task Play()
    {
        if (!IsLive) throw new InvalidOperationException($"{this} can't play: it isn't active in the scene.");
        Stop();
        var done = (playing = new(TaskCreationOptions.RunContinuationsAsynchronously)).Task;
        time = 0;
        foreach (var track in tracks) track.Began();
        Show(0, 0);
        return done;
    }

    public void Stop()
    {
        if (playing is not { } done) return;
        playing = null;
        foreach (var track in tracks) track.Ended();
        done.SetResult();
    }

    protected internal override void Frame()
    {
        if (!IsPlaying) return;
        float before = time, now = time + Time.Delta;
        // Whatever the frames are, each clip is seen at its very end: a march arrives.
        foreach (float end in ends)
            if (end > before && end <= now) Show(MathF.BitDecrement(end), end - time);
        Show(now, now - time);
        if (ends.Length == 0 || now >= ends[^1]) Stop();
    }

    protected internal override void OnDisabled() => Stop();

    private void Show(float at, float delta)
    {
        time = at;
        foreach (var track in tracks) track.Show(at, delta);
    }
}
