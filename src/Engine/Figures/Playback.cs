using Emberhold.Art;

namespace Emberhold.Engine;

/// <summary>A look of a unit, and what it can play: people who turn into beasts have two.</summary>
internal sealed record FigureForm(string Look, Moves? Moves)
{
    public static readonly FigureForm None = new("", null);
}

/// <summary>A clip while it plays. Its speed counts beside that of the whole figure.</summary>
public sealed class Playback
{
    internal readonly FigureForm Form;
    internal readonly Art.Motion Motion;
    internal float Elapsed;
    internal int NextCue;

    /// <summary>The name that was asked for.</summary>
    public string Name { get; }

    public bool Loops { get; }
    public float Speed { get; set; }

    /// <summary>How long it takes at speed 1.</summary>
    public float Length => Motion.Seconds;

    /// <summary>Whether it has reached its end; its last pose stays until something else plays. Loops never do.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>At its end, and at the end of every round of a loop. Never when something else takes its place.</summary>
    public event Action<Playback>? Completed;

    internal Playback(string name, FigureForm form, Art.Motion motion, bool loops, float speed)
    {
        Name = name;
        Form = form;
        Motion = motion;
        Loops = loops;
        Speed = speed;
    }

    internal float Share => Motion.ShareAt(Elapsed, Loops);

    internal void Restart(float speed)
    {
        Elapsed = 0;
        NextCue = 0;
        IsDone = false;
        Speed = speed;
    }

    internal void Complete() => Completed?.Invoke(this);
}
