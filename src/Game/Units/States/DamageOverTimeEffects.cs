/*
 * Three debuffs, bleed, burn and poison, that hurt their carrier by a share of the sender's
 * Damage. A model reads its shares from the debuff table when it is built, and its Make creates
 * the effect that runs on the unit. The effect decides when to hurt, on the carrier's own attacks
 * for bleed and on an interval for the other two, and calls Hurt on the model, which works out the
 * amount anew for each hit. Stat changes taken in Begin are given back in End.
 */
using Emberhold.Config;

namespace Emberhold.Units.States;

/// <summary>The shares that all debuffs of a kind have in common, from their table's percents.</summary>
internal static class DebuffShares
{
    /// <summary>
    /// The table holds percents and the models work with fractions, so a column of 20 comes out as
    /// 0.2.
    /// </summary>
    public static float Of(Func<EffectConfig, float> column) => column(Tables.GetData<EffectDebuffConfig>().EffectConfig) / 100;
}

/// <summary>Hurts by a share of what the sender's Damage is at that moment, whatever the unit's armour.</summary>
public abstract class DamageOverTimeModel(
    StatusEffectType type,
    float share,
    DamageSource source,
    CharacterModel? sender,
    CharacterModel target,
    float lifeTime
) : StatusEffectModel(type, sender, target, lifeTime)
{
    internal override string Details => $"Damage: {GetDamage()} | ";

    /// <summary>
    /// Asks for the sender's stat on each call, so a sender who grows stronger also hurts more
    /// through effects that already run. A Damage of 150 and a share of 0.2 give 30; without a
    /// sender it is 0.
    /// </summary>
    public float GetDamage() => (SenderModel?.GetTotalStatValue(StatType.Damage) ?? 0) * share;

    /// <summary>
    /// The sender counts as the attacker, even when bleed is set off by the carrier's own blow. A
    /// target without an Interactable isn't hurt.
    /// </summary>
    internal void Hurt() =>
        TargetModel.Interactable?.GetHit(
            new()
            {
                Damage = GetDamage(),
                DamageType = DamageType.DIRECT,
                DamageSource = source,
                Attacker = SenderModel,
                Target = TargetModel,
            }
        );
}

/// <summary>Strikes more weakly, and is hurt by every normal attack that it makes.</summary>
public sealed class BleedEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : DamageOverTimeModel(
        StatusEffectType.Bleed,
        DebuffShares.Of(row => row.DmgAtkBleed),
        DamageSource.FromBleed,
        sender,
        target,
        lifeTime
    )
{
    /// <summary>
    /// A fraction, which BleedEffect applies to the carrier's Damage stat.
    /// </summary>
    public float AtkReduce { get; } = DebuffShares.Of(row => row.AspdReduceBleed);

    internal override StatusEffect Make() => new BleedEffect(this);
}

/// <summary>Hurts every second.</summary>
public sealed class BurnModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : DamageOverTimeModel(
        StatusEffectType.Burn,
        DebuffShares.Of(row => row.DmgAtkBurn),
        DamageSource.FromBurn,
        sender,
        target,
        lifeTime
    )
{
    internal override StatusEffect Make() => new BurnStatusEffect(this);
}

/// <summary>Hurts every second, and slows steps and attacks.</summary>
public sealed class PoisonEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : DamageOverTimeModel(
        StatusEffectType.Poison,
        DebuffShares.Of(row => row.DmgAtkPoison),
        DamageSource.FromPoison,
        sender,
        target,
        lifeTime
    )
{
    public float AspdReducePer { get; } = DebuffShares.Of(row => row.AspdReducePoison);
    public float MoveSpeedReducePer { get; } = DebuffShares.Of(row => row.MoveReducePoison);

    internal override StatusEffect Make() => new PoisonEffect(this);
}

internal sealed class BleedEffect(BleedEffectModel model) : StatusEffect<BleedEffectModel>(model)
{
    private StatChange weaker;

    protected override void Begin()
    {
        Carrier.OnAttack += OnAttack;
        weaker.Take(Carrier, StatType.Damage, Model.AtkReduce, StatModifyType.TotalMultiply);
    }

    protected override void End()
    {
        Carrier.OnAttack -= OnAttack;
        weaker.GiveBack(Carrier);
    }

    private void OnAttack(Blow blow)
    {
        // Blows without damage, blows that aren't attacks and a carrier that can't be damaged at
        // the moment cause no hurt.
        if (blow.Damage > 0 && blow.Source.IsAttack() && Carrier.IsDamageable)
            Model.Hurt();
    }
}

internal sealed class BurnStatusEffect(BurnModel model) : IntervalEffect<BurnModel>(model, 1)
{
    protected override void Act() => Model.Hurt();
}

internal sealed class PoisonEffect(PoisonEffectModel model) : IntervalEffect<PoisonEffectModel>(model, 1)
{
    /// <summary>
    /// One for each stat, because End has to give both changes back separately.
    /// </summary>
    private StatChange steps,
        attacks;

    protected override void Begin()
    {
        steps.Take(Carrier, StatType.MoveSpeed, Model.MoveSpeedReducePer, StatModifyType.TotalMultiply);
        attacks.Take(Carrier, StatType.AttackSpeed, Model.AspdReducePer, StatModifyType.TotalMultiply);
    }

    protected override void End()
    {
        steps.GiveBack(Carrier);
        attacks.GiveBack(Carrier);
    }

    protected override void Act() => Model.Hurt();
}
