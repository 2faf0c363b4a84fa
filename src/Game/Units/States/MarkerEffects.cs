namespace Emberhold.Units.States;

/// <summary>
/// Does nothing itself. A skill that gives a unit a state of its own making puts a marker beside it: it counts down,
/// blocks and cleanses treat it as a buff, and its end, for whatever reason, tells the skill to take its own things off.
/// </summary>
public sealed class EmptyBuffEffectModel(CharacterModel? sender, CharacterModel target, float duration)
    : StatusEffectModel(StatusEffectType.EmptyBuff, sender, target, duration);

/// <summary>The same as a debuff.</summary>
public sealed class DebuffEmptyEffectModel(CharacterModel? sender, CharacterModel target, float duration)
    : StatusEffectModel(StatusEffectType.EmptyDebuff, sender, target, duration);

/// <summary>The same as something that no block or cleanse touches.</summary>
public sealed class EmptyEffectModel(CharacterModel? sender, CharacterModel target, float duration)
    : StatusEffectModel(StatusEffectType.Empty, sender, target, duration);
