using Emberhold.Units.Views;

namespace Emberhold.Units.Effects;

/// <summary>What can be seen of a unit's effects: each picture once, however many effects share it.</summary>
internal sealed class StatusVisuals(CharacterModel unit)
{
    private readonly List<(string Name, int Users, PlayingEffect? Effect)> shown = [];

    public void Show(string name, CharacterModel? sender)
    {
        if (name.Length == 0 || !unit.OwnerTransform.Exists()) return;
        int at = shown.FindIndex(visual => visual.Name == name);
        if (at >= 0 && shown[at].Effect.Exists()) shown[at] = shown[at] with { Users = shown[at].Users + 1 };
        else if (at >= 0) shown[at] = (name, shown[at].Users + 1, Play());
        else shown.Add((name, 1, Play()));

        PlayingEffect? Play()
        {
            var effect = StatusVfx.Play(sender ?? unit, name, unit.OwnerTransform);
            if (effect != null && name is "stun" or "silence" or "blind") effect!.Owner.Position = new(0, ToBar());
            return effect;
        }
    }

    public void Hide(string name)
    {
        int at = shown.FindIndex(visual => visual.Name == name);
        if (at < 0) return;
        var (_, users, effect) = shown[at];
        if (users > 1)
        {
            shown[at] = (name, users - 1, effect);
            return;
        }
        shown.RemoveAt(at);
        if (effect.Exists()) effect.Stop();
    }

    /// <summary>What goes on at the head does so above the health bar, unless the hat is higher anyway.</summary>
    private float ToBar()
    {
        if (unit.OwnerTransform!.FindChild("HealthBar") is not { } bar || unit.OwnerTransform.GetInChildren<FigurePlayer>() is not { } figure) return 0;
        float head = -ArtBaker.Book.FigureOf(figure.Look).Standing.Top * FigureVisual.Size / Stage.Pixels;
        return Math.Max(bar.Position.Y + 0.45f - head, 0);
    }
}
