namespace Emberhold.Units.States;

/// <summary>Takes damage before the unit's health does.</summary>
public sealed class ShieldEffectModel(CharacterModel? sender, CharacterModel target, float shieldAmount, float lifeTime)
    : StatusEffectModel(StatusEffectType.Shield, sender, target, lifeTime)
{
    public float ShieldAmount { get; set; } = shieldAmount;

    /// <summary>What was added to it since.</summary>
    public float ExtendAmount { get; set; }

    /// <summary>Only blows use it up: it doesn't go when all shields are broken.</summary>
    public bool IsUnbreakable { get; init; }

    internal override string Details => $"ShieldValue: {ShieldAmount} | ";

    internal override StatusEffect Make() => new ShieldEffect(this);
}

/// <summary>The next hits of a type do nothing.</summary>
public sealed class DmgBlockHitCountEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    DamageType damageType,
    int blockNumber,
    float duration
) : StatusEffectModel(StatusEffectType.DmgBlockHitCount, sender, target, duration)
{
    public DamageType DamageType { get; } = damageType;
    public int BlockNumber { get; } = blockNumber;
    internal override string Details => $"{DamageType} | {BlockNumber} | ";

    internal override StatusEffect Make() => new DmgBlockHitCountEffect(this);
}

/// <summary>Every hit is blocked, and the unit says so.</summary>
public sealed class DmgBlockAllEffectModel(CharacterModel? sender, CharacterModel target, float duration)
    : StatusEffectModel(StatusEffectType.DmgBlockAll, sender, target, duration);

/// <summary>Every hit goes by.</summary>
public sealed class ImmortalEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.Immortal, sender, target, lifeTime);

/// <summary>Keeps off the kinds that it lists, however they come. Those that run already go on.</summary>
public sealed class BlockApplyEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    IEnumerable<StatusEffectType>? listEffect,
    float lifeTime
) : StatusEffectModel(StatusEffectType.BlockApplyEffect, sender, target, lifeTime)
{
    public IReadOnlyList<StatusEffectType> ListStatusBlock { get; } = [.. listEffect ?? []];
}

/// <summary>Takes the unit's buffs and lets no new ones in.</summary>
public sealed class BlockBuffEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.BlockBuff, sender, target, lifeTime);

/// <summary>Lets no new debuffs in.</summary>
public sealed class BlockDebuffEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.BlockDebuff, sender, target, lifeTime);

public sealed class ShieldEffect(ShieldEffectModel model) : StatusEffect<ShieldEffectModel>(model)
{
    /// <summary>Strengthens this shield while it lasts.</summary>
    public void AddShield(float amount)
    {
        if (HasFinished)
            return;
        Model.ExtendAmount += amount;
        Carrier.BuffExistShield(amount, this);
    }

    protected override void Begin() => Carrier.BuffShield(Model.ShieldAmount, this);

    protected override void End() => Carrier.DebuffShield(this);

    protected override void Tick()
    {
        if (Carrier.ShieldCache <= 0)
            Stop();
    }
}

internal sealed class DmgBlockHitCountEffect(DmgBlockHitCountEffectModel model) : StatusEffect<DmgBlockHitCountEffectModel>(model)
{
    private int remain;

    protected override void Begin()
    {
        remain = Model.BlockNumber;
        Carrier.OnCalculateTakeDamage += Block;
    }

    protected override void End() => Carrier.OnCalculateTakeDamage -= Block;

    private void Block(ref float damage, ref DamageInfo hit)
    {
        if (damage <= 0 || remain < 1 || !Model.DamageType.Covers(hit.DamageType))
            return;
        damage = 0;
        if (--remain == 0)
            Stop();
    }
}
