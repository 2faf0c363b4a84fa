using Emberhold.Units.States;

namespace Emberhold.Units;

/// <summary>What has passed between an attacker and a target.</summary>
public readonly record struct Blow(
    float Damage,
    DamageType Type,
    DamageSource Source,
    CharacterModel? Attacker,
    CharacterModel Target
);

/// <summary>Health or a shield that was lost, below 0, or won.</summary>
public readonly record struct HealthChange(float Amount, DamageType Type, DamageSource Source, bool IsCrit);

public delegate void CombatEvent(Blow blow);

/// <summary>A say in what a hit does: it may change the damage, and what the hit counts as.</summary>
public delegate void EventCalculateDamage(ref float damage, ref DamageInfo hit);

/// <summary>
/// What others can hear of a unit. Handlers run at once, in the order they came, and may change the unit.
/// A model lives for one spawn, and its handlers with it; whoever outlives it takes his own off.
/// </summary>
public abstract partial class CharacterModel
{
    // --- state ---

    public event Action<(bool HasTarget, AttackType Type)>? TargetedEvent;

    /// <summary>It started or stopped moving, by direction or on a path.</summary>
    public event Action? MovementChangedEvent;

    /// <summary>An order to walk there. <see cref="Points.NoPoint"/> stops.</summary>
    public event Action<Vector2>? MovePathNavDestinationEvent;

    public event Action? MovePolyCancellationEvent;
    public event Action<int, Vector2>? AutoMovementChangedEvent;

    /// <summary>It looks to the other side.</summary>
    public event Action? DirectionChangedEvent;

    /// <summary>The new total of the shields, or less than 0: what they took from a hit.</summary>
    public event Action<HealthChange>? ShieldChangedEvent;

    public event Action<HealthChange>? HealthChangedEvent;

    public event Action<StatType, float>? StatChangedEvent;
    public event Action<StatusEffectType>? HardCCImpactedEvent;
    public event Action<StatusEffectType>? HardCCStoppedEvent;
    public event Action<StatusEffectType>? EffectImpactedEvent;
    public event Action<StatusEffectType>? EffectStoppedEvent;

    /// <summary>It refused a debuff.</summary>
    public event Action<StatusEffectType>? EventBlockDebuff;

    public event Action<CharacterModel>? OnStartBlockBuff;
    public event Action<CharacterModel>? OnEndBlockBuff;

    /// <summary>Charmed or no longer: it fights its own side while true.</summary>
    public event Action<bool>? OnTargetToAlly;

    /// <summary>Asked when its health has run out. The first one who answers true has seen to it that the unit goes on.</summary>
    public List<Func<DamageInfo, bool>> Saviours { get; } = [];

    public event Action<DamageSource>? DeathEvent;

    /// <summary>It comes back to life.</summary>
    public event Action? RiseEvent;

    /// <summary>It stands again, and can be hurt.</summary>
    public event Action? ReviveEvent;

    // --- skills, by their id ---

    public event Action<int>? OnExecuteSkill;
    public event Action<int>? PlaySkillCompleteEvent;
    public event Action<int>? SkillCancellationEvent;

    // --- the fight ---

    /// <summary>A normal attack of this unit lands.</summary>
    public event CombatEvent? OnAttack;

    /// <summary>A hit arrives, before anything may stop it.</summary>
    public event CombatEvent? OnGetAttacked;

    public event CombatEvent? OnCrit;
    public event CombatEvent? OnDodge;
    public event CombatEvent? OnBlockDamage;

    /// <summary>This unit took so much health or shield from another.</summary>
    public event CombatEvent? OnDealDamage;

    public event CombatEvent? OnTakeDamage;
    public event CombatEvent? OnGetKilled;
    public event CombatEvent? OnKillTarget;

    /// <summary>Changes the damage of hits on this unit.</summary>
    public event EventCalculateDamage? OnCalculateTakeDamage;

    /// <summary>Changes the damage of this unit's hits.</summary>
    public event EventCalculateDamage? OnCalculateDealDamage;

    // --- telling it, for those who make it happen ---

    public void EventExecuteSkill(int skillId) => OnExecuteSkill?.Invoke(skillId);

    public void EventPlaySkillComplete(int skillId) => PlaySkillCompleteEvent?.Invoke(skillId);

    public void EventSkillCancellation(int skillId) => SkillCancellationEvent?.Invoke(skillId);

    public void EventMovementChanged() => MovementChangedEvent?.Invoke();

    public void EventDebuffBlocked(StatusEffectType type) => EventBlockDebuff?.Invoke(type);

    public void EventCalculateTakeDamage(ref float damage, ref DamageInfo hit) =>
        OnCalculateTakeDamage?.Invoke(ref damage, ref hit);

    public void EventCalculateDealDamage(ref float damage, ref DamageInfo hit) =>
        OnCalculateDealDamage?.Invoke(ref damage, ref hit);

    public void EventAttack(Blow blow) => OnAttack?.Invoke(blow);

    public void EventGetAttacked(Blow blow) => OnGetAttacked?.Invoke(blow);

    public void EventDealDamage(Blow blow) => OnDealDamage?.Invoke(blow);

    public void EventTakeDamage(Blow blow) => OnTakeDamage?.Invoke(blow);

    public void EventGetKilled(Blow blow) => OnGetKilled?.Invoke(blow);

    public void EventKillTarget(Blow blow) => OnKillTarget?.Invoke(blow);

    public void EventBlockDamage(Blow blow) => OnBlockDamage?.Invoke(blow);

    public void EventDodge(Blow blow) => OnDodge?.Invoke(blow);

    public void EventStartBlockBuff(CharacterModel owner) => OnStartBlockBuff?.Invoke(owner);

    public void EventEndBlockBuff(CharacterModel owner) => OnEndBlockBuff?.Invoke(owner);
}
