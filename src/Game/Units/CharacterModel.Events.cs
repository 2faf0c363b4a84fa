using Emberhold.Units.Effects;

namespace Emberhold.Units;

/// <summary>Something that happened between an attacker and a target.</summary>
public delegate void CombatEvent(
    float damage,
    DamageType type,
    DamageSource source,
    CharacterModel? attacker,
    CharacterModel target
);

/// <summary>A say in what a hit does: it may change the damage, and what the hit counts as.</summary>
public delegate void EventCalculateDamage(ref float damage, ref DamageInfo hit);

/// <summary>
/// What others can hear of a unit. Handlers run at once, in the order they came, and may change the unit.
/// A model lives for one spawn, and its handlers with it; whoever outlives it takes his own off.
/// </summary>
public abstract partial class CharacterModel
{
    // --- state ---

    public Action<(bool HasTarget, AttackType Type)>? TargetedEvent;

    /// <summary>It started or stopped moving, by direction or on a path.</summary>
    public Action? MovementChangedEvent;

    public Action? MovePositionUpdatedEvent;

    /// <summary>An order to walk there. <see cref="Points.NoPoint"/> stops.</summary>
    public Action<Vector2>? MovePathNavDestinationEvent;

    public Action? MovePolyCancellationEvent;
    public Action<int, Vector2>? AutoMovementChangedEvent;

    /// <summary>It looks to the other side.</summary>
    public Action? DirectionChangedEvent;

    /// <summary>The new total of the shields, or less than 0: what they took from a hit.</summary>
    public Action<float, DamageType, DamageSource, bool>? ShieldChangedEvent;

    /// <summary>Who did it (the unit itself when it was healed), how much, type, source, and whether the hit was critical.</summary>
    public Action<CharacterModel?, float, DamageType, DamageSource, bool>? HealthChangedEvent;

    public Action<StatType, float>? StatChangedEvent;
    public Action<StatusEffectType>? HardCCImpactedEvent;
    public Action<StatusEffectType>? HardCCStoppedEvent;
    public Action<StatusEffectType>? EffectImpactedEvent;
    public Action<StatusEffectType>? EffectStoppedEvent;

    /// <summary>It refused a debuff.</summary>
    public Action<StatusEffectType>? EventBlockDebuff;

    public Action<CharacterModel>? OnStartBlockBuff;
    public Action<CharacterModel>? OnEndBlockBuff;

    /// <summary>Charmed or no longer: it fights its own side while true.</summary>
    public Action<bool>? OnTargetToAlly;

    /// <summary>Asked when its health has run out. The first one who answers true has seen to it that the unit goes on.</summary>
    public List<Func<DamageInfo, bool>> Saviours { get; } = [];

    public Action<DamageSource>? DeathEvent;

    /// <summary>It comes back to life.</summary>
    public Action? RiseEvent;

    /// <summary>It stands again, and can be hurt.</summary>
    public Action? ReviveEvent;

    // --- skills, by their id ---

    public Action<int>? OnExecuteSkill;
    public Action<int>? PlaySkillCompleteEvent;
    public Action<int>? SkillCancellationEvent;

    // --- the fight ---

    /// <summary>A normal attack of this unit lands.</summary>
    public CombatEvent? OnAttack;

    /// <summary>A hit arrives, before anything may stop it.</summary>
    public CombatEvent? OnGetAttacked;

    public CombatEvent? OnCrit;
    public CombatEvent? OnDodge;
    public CombatEvent? OnBlockDamage;

    /// <summary>This unit took so much health or shield from another.</summary>
    public CombatEvent? OnDealDamage;

    public CombatEvent? OnTakeDamage;
    public CombatEvent? OnGetKilled;
    public CombatEvent? OnKillTarget;

    /// <summary>Changes the damage of hits on this unit.</summary>
    public EventCalculateDamage? OnCalculateTakeDamage;

    /// <summary>Changes the damage of this unit's hits.</summary>
    public EventCalculateDamage? OnCalculateDealDamage;

    public void EventExecuteSkill(int skillId) => OnExecuteSkill?.Invoke(skillId);

    public void EventAttack(
        float damage,
        DamageType type,
        DamageSource source,
        CharacterModel? attacker,
        CharacterModel target
    ) => OnAttack?.Invoke(damage, type, source, attacker, target);

    public void EventGetAttacked(
        float damage,
        DamageType type,
        DamageSource source,
        CharacterModel? attacker,
        CharacterModel target
    ) => OnGetAttacked?.Invoke(damage, type, source, attacker, target);

    public void EventDealDamage(
        float damage,
        DamageType type,
        DamageSource source,
        CharacterModel? attacker,
        CharacterModel target
    ) => OnDealDamage?.Invoke(damage, type, source, attacker, target);

    public void EventTakeDamage(
        float damage,
        DamageType type,
        DamageSource source,
        CharacterModel? attacker,
        CharacterModel target
    ) => OnTakeDamage?.Invoke(damage, type, source, attacker, target);

    public void EventGetKilled(
        float damage,
        DamageType type,
        DamageSource source,
        CharacterModel? attacker,
        CharacterModel target
    ) => OnGetKilled?.Invoke(damage, type, source, attacker, target);

    public void EventKillTarget(
        float damage,
        DamageType type,
        DamageSource source,
        CharacterModel? attacker,
        CharacterModel target
    ) => OnKillTarget?.Invoke(damage, type, source, attacker, target);

    public void EventBlockDamage(
        float damage,
        DamageType type,
        DamageSource source,
        CharacterModel? attacker,
        CharacterModel target
    ) => OnBlockDamage?.Invoke(damage, type, source, attacker, target);

    public void EventDodge(float damage, DamageType type, DamageSource source, CharacterModel? attacker, CharacterModel target) =>
        OnDodge?.Invoke(damage, type, source, attacker, target);

    public virtual void EventStartBlockBuff(CharacterModel owner) => OnStartBlockBuff?.Invoke(owner);

    public virtual void EventEndBlockBuff(CharacterModel owner) => OnEndBlockBuff?.Invoke(owner);
}
