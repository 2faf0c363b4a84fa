namespace Emberhold.Units;

/// <summary>How the defences of a target apply.</summary>
public enum DamageType
{
    NONE = -1,

    /// <summary>Held off by Armor.</summary>
    PHYSICS = 0,

    /// <summary>Held off by Resistance.</summary>
    MAGIC = 1,

    DIRECT = 2,

    /// <summary>For damage modifiers only: physical, magical and direct together.</summary>
    ANY = 3,

    /// <summary>Health goes to 0 at once, whatever the shields.</summary>
    KO = 4,

    /// <summary>Like <see cref="KO"/>, and nothing that can't be damaged is safe from it.</summary>
    INSTANT_KILL = 5,
}

/// <summary>What produced a hit. A hit may come from several at once.</summary>
[Flags]
public enum DamageSource
{
    None = 0,
    FromMeleeAttack = 1,
    FromRangeAttack = 2,
    FromPassive = 4,
    FromSkill_1 = 8,
    FromSkill_2 = 16,
    FromSkill_3 = 32,
    FromSkill_4 = 64,
    FromTrap = 128,
    FromOther = 256,
    FromBurn = 512,
    FromPoison = 1024,
    FromBleed = 2048,
    FromSetHp = 4096,
    FromCheat = 8192,
    FromHpRegen = 16384,
    FromRevive = 32768,
    FromCounterAttack = 65536,
    Expire = 131072,
    Extra = 262144,
    Soulbound = 524288,
    Labyrinth = 1048576,
    Rune = 2097152,
}

public static class DamageSources
{
    /// <summary>A plain attack, and nothing that a skill has made of it.</summary>
    public static bool IsAttack(this DamageSource source) =>
        source is DamageSource.FromMeleeAttack or DamageSource.FromRangeAttack;

    /// <summary>It came of another hit, or of time, whatever a skill has added to it: nothing more may come of it.</summary>
    public static bool IsAftermath(this DamageSource source) =>
        (source & (DamageSource.FromOther | DamageSource.Expire | DamageSource.Extra)) != 0;
}

/// <summary>Which of a unit's two modifier tables: for what it takes or for what it deals.</summary>
public enum DamageResource
{
    Taken = 0,
    Deal = 1,
}

/// <summary>
/// One hit on its way to one target. It is a value: whoever passes it on passes a copy, so no two targets share a record
/// and no effect sees its hit change afterwards. For another target write <c>hit with { Target = other }</c>.
/// </summary>
public record struct DamageInfo
{
    /// <summary>Before the target's defences.</summary>
    public float Damage;

    public DamageType DamageType;
    public DamageSource DamageSource;

    /// <summary>What a critical hit adds; 0 for a normal one.</summary>
    public float CritDamage;

    public CharacterModel? Attacker;
    public CharacterModel? Target;

    /// <summary>The share of the target's Armor that counts for nothing.</summary>
    public float ArmorPenetration;

    /// <summary>The share of the target's Resistance that counts for nothing.</summary>
    public float MagicPenetration;

    /// <summary>Heals the attacker whatever the source; otherwise only normal attacks do.</summary>
    public bool IsLifeSteal;

    /// <summary>What others hear of it.</summary>
    /// <param name="damage">What has become of it by then.</param>
    public readonly Blow Landed(float damage, CharacterModel target) => new(damage, DamageType, DamageSource, Attacker, target);
}
