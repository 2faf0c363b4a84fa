using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// Plays the clips of a unit and reports its blows. Names are those of the game: "attack_melee_2", "run_90", "beast/skill_4"; what a
/// body can't do is replaced by what comes nearest. Time and events run without a window too; poses are only taken when somebody looks.
/// </summary>
public sealed class FigurePlayer : Component
{
    /// <summary>Track 0 is the body; later ones play on top of it.</summary>
    private readonly List<Track?> tracks = [];

    private readonly Dictionary<string, Action> listeners = [];
    private readonly Dictionary<string, Playback> shown = [];
    private readonly Dictionary<string, FigureForm> forms = [];
    private readonly FigureView view = new();
    private FigureForm form = FigureForm.None;

    private sealed class Track
    {
        public Playback? Now;
        public readonly List<Playback> Next = [];
    }

    /// <summary>The unit by its id in looks: "3001"; in its second skin "3001~2"; in another form "3022-beast".</summary>
    public string Look
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            forms.Clear();
            form = FormOf("");
            Redress();
            // Baked by the time it is seen.
            if (!InRealTime)
                ArtBaker.Prepare([value]);
        }
    } = "";

    /// <summary>The speed of the whole figure. 0 freezes it.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Lives in real time: figures of screens move while the game is paused.</summary>
    public bool InRealTime { get; set; }

    public bool IsVisible { get; set; } = true;
    public bool FacesLeft { get; set; }

    /// <summary>Multiplies all its colours: red, green, blue, and the opacity of the figure as one picture.</summary>
    public Vector4 Tint { get; set; } = Vector4.One;

    /// <summary>A line around the figure, when its last number isn't 0: elites, and who is chosen.</summary>
    public Vector4 Outline { get; set; }

    /// <summary>Adds light of one colour to all of it for a moment: white or red for a hit.</summary>
    public void Flash(Vector4 colour, float seconds) => view.Flash(colour, seconds);

    /// <summary>How far it reaches from its feet, with all that it carries.</summary>
    public SKRect Standing => ArtBaker.Book.FigureOf(form.Look).Standing;

    /// <summary>The scale at which it fits into a room, standing in the middle of its lower edge.</summary>
    public float Fitting(SKSize room)
    {
        var box = Standing;
        return Math.Min(room.Height / -box.Top, room.Width / 2 / Math.Max(-box.Left, box.Right));
    }

    /// <summary>Draws it with its feet at the pen's origin, y downwards; people are 245 units tall.</summary>
    public void Draw(Pen pen)
    {
        if (IsVisible && form.Moves != null)
            view.Draw(this, form.Look, pen);
    }

    /// <summary>It came so far over the ground since it was last drawn, in its own units: running feet keep step.</summary>
    internal void Walked(float way) => view.Walk(way);

    /// <summary>The shadow at its feet, for the ground below all figures.</summary>
    public void DrawShadow(Pen pen)
    {
        if (IsVisible && form.Moves != null)
            view.DrawShadow(this, pen);
    }

    /// <summary>Every event of every clip, before its listener: the name, and a time in seconds where it tells one.</summary>
    public event Action<string, float>? Happened;

    internal int TrackCount => tracks.Count;

    /// <summary>What plays on a track, or null.</summary>
    public Playback? this[int track] => track < tracks.Count ? tracks[track]?.Now : null;

    /// <summary>The name of what the body plays; empty when nothing does.</summary>
    public string Current => this[0]?.Name ?? "";

    public bool CanPlay(string clip) => Find(clip).Motion != null;

    /// <summary>The body has this very clip: nothing stands in for it.</summary>
    public bool Knows(string clip) => Find(clip).Motion?.Clip.Name == clip;

    /// <summary>Seconds at speed 1; 0 when there is no such clip.</summary>
    public float LengthOf(string clip) => Find(clip).Motion?.Seconds ?? 0;

    /// <summary>Starts a clip and forgets what was queued. "idle" and "run" go on when they play already.</summary>
    public Playback Play(string clip, bool loop = false, float speed = 1, int track = 0)
    {
        if (track == 0 && this[0] is { } now && now.Name == clip && Rests(clip))
            return now;
        var (to, motion) = Find(clip);
        if (motion == null)
            throw new ArgumentException($"Animation not found: {clip} | source: {Look}");
        var on = TrackOf(track);
        on.Next.Clear();
        Start(on, new(clip, to, motion, loop, speed));
        return on.Now!;
    }

    /// <summary>
    /// Starts a clip of the body for who doesn't ask what becomes of it. Fighters strike again and again, and this leaves nothing to collect.
    /// </summary>
    public void Show(string clip, bool loop = false, float speed = 1)
    {
        if (Current == clip && Rests(clip))
            return;
        var (to, motion) = Find(clip);
        if (motion == null)
            throw new ArgumentException($"Animation not found: {clip} | source: {Look}");
        if (!shown.TryGetValue(clip, out var playback) || playback.Form != to || playback.Loops != loop)
            shown[clip] = playback = new(clip, to, motion, loop, speed);
        playback.Restart(speed);
        var on = TrackOf(0);
        on.Next.Clear();
        Start(on, playback);
    }

    /// <summary>Plays a clip as soon as the one before it is done; a loop gives way at the end of its round.</summary>
    public Playback Queue(string clip, bool loop = false, float speed = 1, int track = 0)
    {
        var (to, motion) = Find(clip);
        if (motion == null)
            throw new ArgumentException($"Animation not found: {clip} | source: {Look}");
        Playback next = new(clip, to, motion, loop, speed);
        var on = TrackOf(track);
        if (on.Now is null or { IsDone: true } && on.Next.Count == 0)
            Start(on, next);
        else
            on.Next.Add(next);
        return next;
    }

    /// <summary>Plays a clip once and waits until it is done, or until something else takes its place.</summary>
    public Task PlayAsync(string clip, CancellationToken ct = default, float speed = 1, int track = 0)
    {
        if (track == 0 && Current == clip && Rests(clip))
            return Task.CompletedTask;
        var awaited = Play(clip, false, speed, track).Awaited = new(TaskCreationOptions.RunContinuationsAsynchronously);
        return awaited.Task.WaitAsync(ct);
    }

    /// <summary>Takes the place of another one who plays the same, without beginning again.</summary>
    internal void GoOn(FigurePlayer other)
    {
        if (other.Look == Look && this[0] is { } own && other[0] is { } before && before.Name == own.Name)
            (own.Elapsed, own.NextCue) = (before.Elapsed, before.NextCue);
    }

    /// <summary>Hears of an event: every attack and skill reports its blow under its own name. Each name has one listener, the latest.</summary>
    public void On(string name, Action handler) => listeners[name] = handler;

    protected internal override void OnDisabled() => listeners.Clear();

    protected internal override void Frame() => Advance(InRealTime ? Time.RealDelta : Time.Delta);

    /// <summary>Moves on by some seconds.</summary>
    public void Advance(float seconds)
    {
        view.Advance(seconds, Speed);
        for (int i = 0; i < tracks.Count; i++)
            if (tracks[i] is { Now: { IsDone: false } now } track)
                Advance(track, now, seconds * Speed);
    }

    private void Advance(Track track, Playback now, float seconds)
    {
        now.Elapsed += seconds * now.Speed;
        // A handler may play something else: a clip cut short reports nothing more.
        while (track.Now == now)
        {
            var (cues, length) = (now.Motion.Cues, now.Length);
            while (now.NextCue < cues.Length && cues[now.NextCue].Time * length <= now.Elapsed)
            {
                Report(cues[now.NextCue++]);
                if (track.Now != now)
                    return;
            }
            if (now.Elapsed < length)
                return;
            now.IsDone = !now.Loops;
            now.Complete();
            if (track.Now != now)
                return;
            float left = now.Elapsed - length;
            if (track.Next.Count > 0)
            {
                var next = track.Next[0];
                track.Next.RemoveAt(0);
                next.Elapsed = now.Speed > 0 ? left / now.Speed * next.Speed : 0;
                Start(track, next);
                now = next;
            }
            else if (!now.Loops)
                return;
            else
                (now.Elapsed, now.NextCue) = (left, 0);
        }
    }

    private void Report(Cue cue)
    {
        Happened?.Invoke(cue.Name, cue.Value);
        if (listeners.TryGetValue(cue.Name, out var listener))
            listener();
    }

    private void Start(Track on, Playback next)
    {
        on.Now?.End();
        on.Now = next;
        if (on == tracks[0])
            form = next.Form;
        view.Melt();
    }

    /// <summary>In another body what plays begins anew, if that body knows it. Dyed clothes change nothing.</summary>
    private void Redress()
    {
        foreach (var track in tracks)
        {
            if (track?.Now is not { } now || now.Form.Moves == form.Moves)
                continue;
            track.Next.Clear();
            if (Find(now.Name) is (var to, { } motion))
                Start(track, new(now.Name, to, motion, now.Loops, now.Speed));
            else
            {
                now.End();
                track.Now = null;
            }
        }
    }

    private Track TrackOf(int track)
    {
        while (tracks.Count <= track)
            tracks.Add(null);
        return tracks[track] ??= new();
    }

    private static bool Rests(string clip) => clip is "idle" or "run";

    /// <summary>"beast/run" is the run of the form that looks call "3022-beast"; what has no look of its own is the unit as it is.</summary>
    private (FigureForm Form, Art.Motion? Motion) Find(string clip)
    {
        int cut = clip.IndexOf('/');
        if (cut < 0)
            return (form, form.Moves?[clip]);
        var other = FormOf(clip[..cut]);
        return (other, other.Moves?[clip[(cut + 1)..]]);
    }

    private FigureForm FormOf(string name)
    {
        if (forms.TryGetValue(name, out var known))
            return known;
        string look = name == "" ? Look : ArtBaker.Book.InForm(Look, name);
        return forms[name] = new(look, ArtBaker.Book.MovesOf(look));
    }
}
