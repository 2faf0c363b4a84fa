using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// Plays the clips of a unit and reports its blows. Names are those of the game:
/// "attack_melee_2", "run_90", "beast/skill_4"; what a body can't do is replaced by what comes
/// nearest. Time and events run without a window too; poses are only taken when somebody looks.
/// </summary>
public sealed class FigurePlayer : Component
{
    private readonly List<Playback> next = [];
    private readonly Dictionary<string, Action> listeners = [];
    private readonly Dictionary<string, Playback> shown = [];
    private readonly Dictionary<string, FigureForm> forms = [];
    private readonly FigureView view = new();
    private FigureForm form = FigureForm.None;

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

    /// <summary>How far it reaches from its feet once a clip is over.</summary>
    public SKRect After(string clip) =>
        Find(clip) is (var to, { } motion) ? ArtBaker.Book.FigureOf(to.Look).After(motion) : Standing;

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

    public Playback? Now { get; private set; }

    /// <summary>The name of what plays; empty when nothing does.</summary>
    public string Current => Now?.Name ?? "";

    public bool CanPlay(string clip) => Find(clip).Motion != null;

    /// <summary>The body has this very clip: nothing stands in for it.</summary>
    public bool Knows(string clip) => Find(clip).Motion?.Clip.Name == clip;

    /// <summary>Seconds at speed 1; 0 when there is no such clip.</summary>
    public float LengthOf(string clip) => Find(clip).Motion?.Seconds ?? 0;

    /// <summary>Starts a clip and forgets what was queued. "idle" and "run" go on when they play already.</summary>
    public Playback Play(string clip, bool loop = false, float speed = 1)
    {
        if (Now is { } now && now.Name == clip && Rests(clip))
            return now;
        var (to, motion) = Find(clip);
        if (motion == null)
            throw new ArgumentException($"Animation not found: {clip} | source: {Look}");
        next.Clear();
        return Start(new(clip, to, motion, loop, speed));
    }

    /// <summary>
    /// Starts a clip of the body for who doesn't ask what becomes of it.
    /// Fighters strike again and again, and this leaves nothing to collect.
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
        next.Clear();
        Start(playback);
    }

    /// <summary>Plays a clip as soon as the one before it is done; a loop gives way at the end of its round.</summary>
    public Playback Queue(string clip, bool loop = false, float speed = 1)
    {
        var (to, motion) = Find(clip);
        if (motion == null)
            throw new ArgumentException($"Animation not found: {clip} | source: {Look}");
        Playback playback = new(clip, to, motion, loop, speed);
        if (Now is null or { IsDone: true } && next.Count == 0)
            return Start(playback);
        next.Add(playback);
        return playback;
    }

    /// <summary>Plays a clip once and waits until it is done, or until something else takes its place.</summary>
    public Task PlayAsync(string clip, CancellationToken ct = default, float speed = 1)
    {
        if (Current == clip && Rests(clip))
            return Task.CompletedTask;
        var playback = Play(clip, false, speed);
        return Wait.Until(() => playback.IsDone || Now != playback, ct);
    }

    /// <summary>Takes the place of another one who plays the same, without beginning again.</summary>
    internal void GoOn(FigurePlayer other)
    {
        if (other.Look == Look && Now is { } own && other.Now is { } before && before.Name == own.Name)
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
        if (Now is { IsDone: false } now)
            Advance(now, seconds * Speed);
    }

    private void Advance(Playback now, float seconds)
    {
        now.Elapsed += seconds * now.Speed;
        // A handler may play something else: a clip cut short reports nothing more.
        while (Now == now)
        {
            var (cues, length) = (now.Motion.Cues, now.Length);
            while (now.NextCue < cues.Length && cues[now.NextCue].Time * length <= now.Elapsed)
            {
                Report(cues[now.NextCue++]);
                if (Now != now)
                    return;
            }
            if (now.Elapsed < length)
                return;
            now.IsDone = !now.Loops;
            now.Complete();
            if (Now != now)
                return;
            float left = now.Elapsed - length;
            if (next.Count > 0)
            {
                var playback = next[0];
                next.RemoveAt(0);
                playback.Elapsed = now.Speed > 0 ? left / now.Speed * playback.Speed : 0;
                now = Start(playback);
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

    private Playback Start(Playback playback)
    {
        Now = playback;
        form = playback.Form;
        view.Melt();
        return playback;
    }

    /// <summary>In another body what plays begins anew, if that body knows it. Dyed clothes change nothing.</summary>
    private void Redress()
    {
        if (Now is not { } now || now.Form.Moves == form.Moves)
            return;
        next.Clear();
        if (Find(now.Name) is (var to, { } motion))
            Start(new(now.Name, to, motion, now.Loops, now.Speed));
        else
            Now = null;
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
