namespace Emberhold.Engine;

/// <summary>Keeps the camera on an object that is found by its name.</summary>
public sealed class CameraFollow(string targetName) : Component
{
    private SceneObject? target;

    /// <summary>How far the camera stands off: its size.</summary>
    public float Distance { get; set; } = 10;

    protected internal override void Started()
    {
        target = Find(Scene.Root);
        if (target == null) Log.Error($"There is no object named '{targetName}' to follow.", this);
    }

    protected internal override void LateFrame()
    {
        if (target.Exists()) (Camera.Instance.Position, Camera.Instance.Size) = (target.WorldPosition, Distance);
    }

    private SceneObject? Find(SceneObject from) => from.Name == targetName ? from : from.Children.Select(Find).FirstOrDefault(found => found != null);
}

/// <summary>Switches its targets, once, a moment after the last of its items is gone. Enabled again, it watches again.</summary>
public sealed class TriggerItemList : Component
{
    public IReadOnlyList<SceneObject> Items { get; init; } = [];
    public IReadOnlyList<SceneObject> Targets { get; init; } = [];
    public bool Activate { get; init; } = true;
    public float DelayTime { get; init; } = 1;

    protected internal override void Frame()
    {
        if (Items.Any(item => item.ActiveInHierarchy)) return;
        Enabled = false;
        ToggleObject().Forget();
    }

    private async Task ToggleObject()
    {
        await Wait.Seconds(DelayTime, Lifetime.Token);
        foreach (var target in Targets) target.SetActive(Activate);
    }
}

/// <summary>Shows one of several drawings by chance, such as the word of a blow.</summary>
public sealed class ImpactTextVfx(params IReadOnlyList<string> spriteList) : Component
{
    protected internal override void Started()
    {
        if (spriteList.Count > 0 && Owner.TryGet<Prop>(out var sprite)) sprite.Part = GameRandom.Looks.Pick(spriteList);
    }

    public void PlayAnimationByName(string name) => Owner.Get<FigurePlayer>()?.Show(name);
}
