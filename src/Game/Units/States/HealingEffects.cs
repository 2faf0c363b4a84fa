namespace Emberhold.Units.States;

/// <summary>Heals once; what remains for a moment is its picture.</summary>
public sealed class HealEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    float healAmount,
    DamageSource source = DamageSource.FromOther
) : StatusEffectModel(StatusEffectType.Heal, sender, target, ShownSeconds)
{
    internal const float ShownSeconds = 0.7f;

    public float HealAmount { get; } = healAmount;
    public DamageSource DamageSource { get; } = source;
    internal override string Details => $"HealAmount: {HealAmount} | ";

    internal override StatusEffect Make() => new HealEffect(this);
}

/// <summary>Heals at once and then after every interval.</summary>
public sealed class RegenEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    float healAmount,
    float lifeTime,
    float interval
) : StatusEffectModel(StatusEffectType.Regen, sender, target, lifeTime)
{
    public float HealAmount { get; } = healAmount;
    public float Interval { get; } = interval;
    internal override string Details => $"HealInterval: {HealAmount} | ";

    internal override StatusEffect Make() => new RegenEffect(this);
}

/// <summary>Withholds a share of what heal and regen effects give.</summary>
public sealed class ReduceHealEffectModel(CharacterModel? sender, CharacterModel target, float reducePercent, float lifeTime)
    : StatusEffectModel(StatusEffectType.ReduceHeal, sender, target, lifeTime)
{
    /// <summary>As a fraction.</summary>
    public float ReducePercent { get; } = reducePercent;
    internal override string Details => $"ReducePercent: {ReducePercent} | ";
}

/// <summary>Nothing heals the unit but a revive.</summary>
public sealed class BlockHealEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.BlockHeal, sender, target, lifeTime);

internal static class Healing
{
    /// <summary>The sender is credited with the whole amount, whatever of it was needed.</summary>
    public static void Give(StatusEffectModel model, float amount, DamageSource source)
    {
        var unit = model.TargetModel;
        unit.BuffHp(amount * (1 - Withheld(unit)), DamageType.NONE, source, model.IgnoreBlock);
        if (model.SenderModel is { } sender)
            BattleTracking.Heal(sender, amount);
    }

    /// <summary>One reduction counts: first one of the set-up, then the latest of the others.</summary>
    private static float Withheld(CharacterModel unit) =>
        Math.Clamp(Find(unit.InnateEffects) ?? Find(unit.StatusEffects) ?? 0, 0, 1);

    private static float? Find(List<IStatusEffect> effects)
    {
        foreach (var effect in effects)
            if (!effect.HasFinished && effect.StatusEffectModel is ReduceHealEffectModel reduction)
                return reduction.ReducePercent;
        return null;
    }
}

internal sealed class HealEffect(HealEffectModel model) : StatusEffect<HealEffectModel>(model)
{
    protected override void Begin()
    {
        if (Carrier.CanHeal || Model.IgnoreBlock)
            Healing.Give(Model, Model.HealAmount, Model.DamageSource);
    }
}

internal sealed class RegenEffect(RegenEffectModel model) : IntervalEffect<RegenEffectModel>(model, model.Interval)
{
    protected override void Act() => Healing.Give(Model, Model.HealAmount, DamageSource.FromHpRegen);
}
