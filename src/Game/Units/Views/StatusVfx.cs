namespace Emberhold.Units.Views;

/// <summary>Short effects on a unit. They end by themselves, and a fight that nobody sees does without them.</summary>
public static class StatusVfx
{
    public static void Show(CharacterModel target, string name, float seconds)
    {
        if (Engine.Ui.Paper != null && target.OwnerTransform.Exists()) Engine.Effects.Play(name, target.OwnerTransform, seconds: seconds);
    }

    /// <summary>The mark of a blow.</summary>
    public static void ShowImpact(CharacterModel target)
    {
        if (Engine.Ui.Paper != null && target.Character.Exists()) Engine.Effects.Play(target.Character.StruckEffect, target.Character.Owner);
    }

    /// <summary>Stays where the unit fell.</summary>
    public static void ShowDeath(CharacterModel target)
    {
        if (Engine.Ui.Paper != null) Engine.Effects.Play("impact_die_ground", target.PosWorld, target.UnitSize);
    }
}
