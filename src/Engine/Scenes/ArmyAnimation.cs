namespace Emberhold.Engine;

/// <summary>What an army does: each soldier begins after a delay of its own, around the one given.</summary>
public sealed class ArmyClip(float start, float seconds, string animationName = "idle", float delay = 0, bool loop = true) : TimelineClip(start, seconds)
{
    public string AnimationName => animationName;
    public float Delay => delay;
    public bool Loop => loop;
}

/// <summary>Plays clips on the figures of all children of an object. When no clip is left, they stand in their stance.</summary>
public sealed class ArmyTrack(SceneObject army, params IEnumerable<ArmyClip> clips) : TimelineTrack<ArmyClip>(clips)
{
    /// <summary>Seconds until each soldier begins. Who has begun waits for ever.</summary>
    private readonly Dictionary<SceneObject, float> waits = [];

    private readonly HashSet<SceneObject> bare = [];
    private string? lastActiveAnimation;

    protected internal override void Began()
    {
        waits.Clear();
        bare.Clear();
        lastActiveAnimation = null;
    }

    protected override void Mix(float delta)
    {
        if (!army.Exists()) return;
        var clip = Clips.FirstOrDefault(clip => clip.Weight > 0);
        if (clip?.AnimationName != lastActiveAnimation)
        {
            waits.Clear();
            lastActiveAnimation = clip?.AnimationName;
            if (clip == null)
                foreach (var soldier in army.Children) soldier.Get<FigurePlayer>()?.Clear();
        }
        if (clip == null) return;
        foreach (var soldier in army.Children)
        {
            if (!waits.TryGetValue(soldier, out float wait)) wait = clip.Delay * GameRandom.Looks.Float(0.8f, 1.2f);
            waits[soldier] = wait -= delta;
            if (wait > 0) continue;
            if (soldier.Get<FigurePlayer>() is { } figure)
            {
                if (figure.Current != clip.AnimationName) figure.Play(clip.AnimationName, clip.Loop);
                waits[soldier] = float.PositiveInfinity;
            }
            // It may get its figure later, so it is asked again, but told of once.
            else if (bare.Add(soldier)) Log.Warning($"'{soldier}' has no figure to play '{clip.AnimationName}'.", army);
        }
    }
}
