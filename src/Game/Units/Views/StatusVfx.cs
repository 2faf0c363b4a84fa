namespace Emberhold.Units.Views;

/// <summary>Short effects on a unit. They end by themselves, and a fight that nobody sees does without them.</summary>
public static class StatusVfx
{
    private const float LastBlow = 0.05f,
        AtOnce = 0.2f;

    public static void Show(CharacterModel target, string name, float seconds)
    {
        if (Ui.Paper != null && target.VfxParent.Exists())
            Effects.Play(name, target.VfxParent, seconds: seconds);
    }

    /// <summary>Goes with an object. Here and below, {element} in a name is that of the unit who does it.</summary>
    public static PlayingEffect? Play(CharacterModel by, string name, SceneObject on, float scale = 1, float seconds = 0) =>
        Ui.Paper != null ? Effects.Play(Effects.Find(name, by.UnitId), on, scale: scale, seconds: seconds) : null;

    /// <summary>Somewhere on the field. On the ground, scale 1 is a circle with a radius of 1.</summary>
    public static PlayingEffect? Play(
        CharacterModel by,
        string name,
        Vector2 place,
        float scale = 1,
        Vector2 aim = default,
        float seconds = 0
    ) => Ui.Paper != null ? Effects.Play(Effects.Find(name, by.UnitId), place, scale, aim, seconds) : null;

    /// <summary>The mark of a blow, the same on all.</summary>
    public static PlayingEffect? Strike(CharacterModel by, string name, CharacterModel target) =>
        Ui.Paper != null ? Mark(Effects.Find(name, by.UnitId), target) : null;

    /// <summary>That of a plain blow with a weapon.</summary>
    public static void ShowImpact(CharacterModel target)
    {
        if (Ui.Paper != null && target.Character.Exists())
            Mark(target.Character.StruckEffect, target);
    }

    /// <summary>Several of a kind at once look like one, and would only hide who is struck. A giant is struck somewhere, not everywhere: his face stays to be seen.</summary>
    private static PlayingEffect? Mark(string name, CharacterModel target)
    {
        if (!target.VfxParent.Exists())
            return null;
        foreach (var other in target.VfxParent.Children)
            if (other.Name == name && other.Get<PlayingEffect>() is { Age: < AtOnce })
                return null;
        var blow = Effects.Play(name, target.VfxParent);
        if (target.Stature <= Character.Person)
            return blow;
        blow.Owner.Scale = new(Character.Person / target.Stature);
        blow.Owner.Position +=
            new Vector2(GameRandom.Looks.Float(-0.3f, 0.3f), GameRandom.Looks.Float(-0.3f, 0.05f)) * target.EffectHeadPosition.Y;
        return blow;
    }

    /// <summary>Stays where the unit fell. The last blow on a boss is felt.</summary>
    public static void ShowDeath(CharacterModel target)
    {
        if (Ui.Paper == null)
            return;
        Effects.Play("impact_die_ground", target.PosWorld, target.UnitSize);
        if (target is EnemyModel { IsBoss: true })
            Time.Hold(LastBlow);
    }
}
