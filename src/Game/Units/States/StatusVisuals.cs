using Emberhold.Units.Views;

namespace Emberhold.Units.States;

/// <summary>What can be seen of a unit's effects: each picture once, however many effects share it, so that a crowd stays readable.</summary>
internal sealed class StatusVisuals(CharacterModel unit)
{
    /// <summary>What plays when a lasting picture comes, and when it goes.</summary>
    private static readonly Dictionary<string, (string Opening, string Closing)> Scenes = new()
    {
        ["freeze"] = ("freeze-up", "thaw"),
        ["root"] = ("root-up", ""),
        ["shield"] = ("shield-up", "shield-break"),
    };

    private readonly Dictionary<string, (int Users, PlayingEffect? Effect)> shown = [];

    public void Show(string name, CharacterModel? sender)
    {
        if (name.Length == 0 || !unit.VfxParent.Exists())
            return;
        var (users, effect) = shown.GetValueOrDefault(name);
        if (!effect.Exists())
        {
            effect = StatusVfx.Play(sender ?? unit, name, unit.VfxParent);
            if (effect != null && name is "stun" or "silence" or "blind")
                effect!.Owner.Position = new(0, ToBar());
            PlayOnce(Scenes.GetValueOrDefault(name).Opening);
        }
        shown[name] = (users + 1, effect);
    }

    public void Hide(string name)
    {
        if (!shown.TryGetValue(name, out var visual))
            return;
        shown[name] = visual with { Users = visual.Users - 1 };
        // What ends by itself does so in peace, also when its effect comes again meanwhile.
        if (visual.Users > 1 || !visual.Effect.Exists() || float.IsFinite(visual.Effect.Seconds))
            return;
        visual.Effect.Stop();
        shown.Remove(name);
        if (!unit.IsDead)
            PlayOnce(Scenes.GetValueOrDefault(name).Closing);
    }

    private void PlayOnce(string? name)
    {
        if (!string.IsNullOrEmpty(name))
            StatusVfx.Show(unit, name, 1);
    }

    /// <summary>What goes on at the head does so above the health bar, unless the hat is higher anyway.</summary>
    private float ToBar()
    {
        if (
            unit.OwnerTransform!.FindChild("HealthBar") is not { } bar
            || unit.OwnerTransform.GetInChildren<FigurePlayer>() is not { } figure
        )
            return 0;
        float head = -ArtBaker.Book.FigureOf(figure.Look).Standing.Top * FigureVisual.Size / Stage.Pixels;
        return Math.Max(bar.Position.Y + 0.45f - head, 0);
    }
}
