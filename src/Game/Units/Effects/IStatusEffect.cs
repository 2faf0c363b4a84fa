namespace Emberhold.Units.Effects;

/// <summary>One effect that runs on one unit.</summary>
public interface IStatusEffect
{
    StatusEffectType StatusEffectType { get; }
    StatusEffectModel StatusEffectModel { get; }

    /// <summary>It is over; the unit's next tick takes it off the list. Whoever searches the list skips it.</summary>
    bool HasFinished { get; }

    void Start();
    void Update();

    /// <summary>Ends it at once and gives back what it took. A second time does nothing.</summary>
    void Stop();

    /// <summary>Gives it its full time again.</summary>
    void Restart();
}

/// <summary>What is to be put on a unit: the kind, who sends it, who gets it, for how long.</summary>
public abstract class StatusEffectModel(CharacterModel? sender, CharacterModel target, float duration, bool ignoreBlock = false, Action? finished = null)
{
    public abstract StatusEffectType StatusEffectType { get; }

    /// <summary>Several may run at once. Otherwise a new one takes the place of the old.</summary>
    public abstract bool IsStackable { get; }

    public CharacterModel? SenderModel { get; set; } = sender;
    public CharacterModel TargetModel { get; set; } = target;

    /// <summary>Seconds; 0 or less lasts until it is stopped.</summary>
    public virtual float Duration { get; set; } = duration;

    public bool IgnoreBlock { get; } = ignoreBlock;
    public Action? FinishedEvent { get; set; } = finished;

    public StatusEffectModel Clone() => (StatusEffectModel)MemberwiseClone();
}
