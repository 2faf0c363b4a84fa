using Emberhold.Units.States;

namespace Emberhold.Units.Views;

/// <summary>What is heard of units, by rule: how one is built says how a blow on it sounds.</summary>
internal static class UnitSounds
{
    private const DamageSource Blows =
        DamageSource.FromMeleeAttack
        | DamageSource.FromRangeAttack
        | DamageSource.FromSkill_1
        | DamageSource.FromSkill_2
        | DamageSource.FromSkill_3
        | DamageSource.FromSkill_4;

    private static readonly Dictionary<string, string> Struck = new()
    {
        ["slime"] = "hit-slime",
        ["octopus"] = "hit-slime",
        ["object"] = "hit-wood",
        ["plinth"] = "hit-stone",
        ["giant"] = "hit-stone",
        ["bloom"] = "hit-leaf",
        ["spirit"] = "hit-magic",
        ["sylph"] = "hit-magic",
    };

    /// <summary>What comes over a unit, for better or worse.</summary>
    private static readonly Dictionary<StatusEffectType, string> Comes = new()
    {
        [StatusEffectType.Heal] = "heal",
        [StatusEffectType.Regen] = "heal",
        [StatusEffectType.Shield] = "shield",
        [StatusEffectType.Stun] = "stun",
        [StatusEffectType.Freeze] = "freeze",
        [StatusEffectType.Burn] = "burn",
        [StatusEffectType.Poison] = "poison",
    };

    /// <summary>How a blow on a body of this rig sounds.</summary>
    public static string StruckOf(string rig) => Struck.GetValueOrDefault(rig, "hit-flesh");

    /// <summary>The handlers go with the model.</summary>
    public static void Listen(CharacterModel model, string struck)
    {
        model.OnAttack += blow =>
            Play(
                model,
                blow.Source == DamageSource.FromMeleeAttack ? "swing-light"
                    : blow.Type == DamageType.MAGIC ? "cast-arcane"
                    : "arrow"
            );
        model.OnTakeDamage += blow =>
        {
            if ((blow.Source & Blows) != 0)
                Play(model, blow.Type == DamageType.MAGIC ? "hit-magic" : struck);
        };
        model.OnCrit += _ => Play(model, "crit");
        model.OnDodge += _ => Play(model, "miss");
        // A skill sounds like its element, as it looks.
        string cast = Effects.Find("cast-{element}", model.UnitId).Replace("dark", "shadow");
        model.OnExecuteSkill += _ => Play(model, cast);
        model.EffectImpactedEvent += type =>
        {
            if (Comes.TryGetValue(type, out string? sound))
                Play(model, sound);
        };
        model.ShieldChangedEvent += change =>
        {
            if (change.Amount < 0 && model.ShieldCache <= 0)
                Play(model, "shield-break");
        };
        model.DeathEvent += source =>
        {
            // Whoever comes in fallen has been asleep for a while.
            if (source != DamageSource.Labyrinth)
                Play(model, model is HeroModel ? "nap" : "pop");
        };
    }

    public static void Play(CharacterModel unit, string sound)
    {
        var view = Camera.Instance.View;
        float side = (unit.PosWorld.X - view.MidX) / Math.Max(view.Width, 1) * 2;
        // At home nobody listens to a fight for long.
        float volume = Battle.IsInMapIdle ? 0.35f : 1;
        if (MathF.Abs(side) < 1.3f)
            Audio.Play(sound, Math.Clamp(side, -1, 1) * 0.6f, volume);
    }
}
