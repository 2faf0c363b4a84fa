namespace Emberhold.Units.States;

/// <summary>
/// What is to be put on a unit: the kind, who sends it, who gets it,
/// for how long. Build one and hand it to the unit's hit receiver,
/// <c>target.Interactable?.GetAffectStatus(new StunEffectModel(OwnerModel, target, 2))</c>; the unit runs it on a copy.
/// </summary>
/// <param name="type">The kind.</param>
/// <param name="sender">Who is credited with what it does.</param>
/// <param name="target">Who gets it.</param>
/// <param name="duration">Seconds; 0 or less lasts until it is stopped or the unit dies.</param>
public abstract class StatusEffectModel(StatusEffectType type, CharacterModel? sender, CharacterModel target, float duration)
{
    public StatusEffectType StatusEffectType { get; } = type;
    public CharacterModel? SenderModel { get; set; } = sender;
    public CharacterModel TargetModel { get; set; } = target;
    public float Duration { get; set; } = duration;

    /// <summary>Called once whenever it ends, for whatever reason.</summary>
    public Action? FinishedEvent { get; set; }

    /// <summary>The name of an effect to show instead of the kind's own; "" shows nothing.</summary>
    public string? Vfx { get; set; }

    /// <summary>No block keeps it off, and no cleanse ends it.</summary>
    public bool IgnoreBlock { get; set; }

    /// <summary>Several may run at once. Otherwise a new one takes the place of the old.</summary>
    public bool IsStackable => EffectKind.Of(StatusEffectType).IsStackable;

    public StatusEffectModel Clone() => (StatusEffectModel)MemberwiseClone();

    /// <summary>Its own values, for the log.</summary>
    internal virtual string Details => "";

    /// <summary>The running effect; kinds that do more than their row in <see cref="EffectKind"/> says have a class for it.</summary>
    internal virtual StatusEffect Make() => new(this);
}
