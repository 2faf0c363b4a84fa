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

        PlayingEffect? Play() => StatusVfx.Play(sender ?? unit, name, unit.OwnerTransform);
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
}
