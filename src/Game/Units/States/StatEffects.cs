/*
 * Raises or lowers a unit's stats while an effect runs and restores them when it ends. Each model
 * holds what is asked for and makes its effect; the effect's Begin works out the real amount and
 * applies it through a StatChange, which remembers it for End to hand back. Shares of the attack
 * speed become a flat bonus on the way. A StatChange holds one amount only, so Begin and End must
 * alternate: starting a running effect again goes through End before Begin.
 */
namespace Emberhold.Units.States;

/// <summary>Raises a stat, at most to its cap. A share of the attack speed is one of the unit's own attack speed.</summary>
public sealed class StatBuffEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    float valueAffect,
    StatType statType,
    float lifeTime,
    StatModifyType statModifyType
) : StatusEffectModel(StatusEffectType.StatBuff, sender, target, lifeTime)
{
    /// <summary>
    /// Read when the effect begins. A change on a running effect does nothing until Start is called
    /// on it again; Restart only renews its time while it runs.
    /// </summary>
    public float Value { get; set; } = valueAffect;
    public StatType StatType { get; } = statType;
    public StatModifyType StatBonusType { get; } = statModifyType;
    /// <summary>
    /// Ends with a separator because the log writes the duration straight after it.
    /// </summary>
    internal override string Details => $"{StatType} | {Value} | {StatBonusType} | ";

    internal override StatusEffect Make() => new StatBuffEffect(this);
}

/// <summary>Lowers a stat. A share of the attack speed is one of the present total.</summary>
public sealed class StatDebuffEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    float valueAffect,
    StatType statType,
    float lifeTime,
    StatModifyType modifyType
) : StatusEffectModel(StatusEffectType.StatDebuff, sender, target, lifeTime)
{
    public float Value { get; set; } = valueAffect;
    public StatType StatType { get; } = statType;
    public StatModifyType ModifyType { get; } = modifyType;
    internal override string Details => $"{StatType} | {Value} | {ModifyType} | ";

    internal override StatusEffect Make() => new StatDebuffEffect(this);
}

/// <summary>
/// Takes SlowValue off the move speed in the given layer, as it stands: no conversion and no cap is
/// applied here.
/// </summary>
public sealed class SlowEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    float slowValue,
    float lifeTime,
    StatModifyType modifyType
) : StatusEffectModel(StatusEffectType.Slow, sender, target, lifeTime)
{
    public float SlowValue { get; set; } = slowValue;
    public StatModifyType ModifyType { get; } = modifyType;
    internal override string Details => $"Value: {SlowValue} | {ModifyType} | ";

    internal override StatusEffect Make() => new SlowEffect(this);
}

/// <summary>What an effect took off a stat, to give exactly that back, whatever happened to the stat meanwhile.</summary>
internal struct StatChange
{
    private StatType stat;
    private StatModifyType layer;

    /// <summary>Negative when the stat was raised.</summary>
    public float Taken { get; private set; }

    public void Take(CharacterModel unit, StatType stat, float value, StatModifyType layer)
    {
        (this.stat, this.layer, Taken) = (stat, layer, value);
        // Comes after the note above, because changing a stat may end the effect at once, and End
        // must then already find the amount.
        unit.DebuffStat(stat, value, layer);
    }

    public void Add(CharacterModel unit, StatType stat, float value, StatModifyType layer)
    {
        (this.stat, this.layer, Taken) = (stat, layer, -value);
        unit.BuffStat(stat, value, layer);
    }

    /// <summary>
    /// Undoes either direction with one call: after Take of 0.3 it debuffs by -0.3, after Add of
    /// 0.2, where Taken is -0.2, it debuffs by 0.2. Taken is cleared before the stat changes, so a
    /// second or nested call gives back 0.
    /// </summary>
    public void GiveBack(CharacterModel unit)
    {
        float back = -Taken;
        Taken = 0;
        unit.DebuffStat(stat, back, layer);
    }

    /// <summary>Shares of the attack speed are turned into so many attacks more or less: they don't multiply each other.</summary>
    public static bool IsShareOfAttackSpeed(StatType stat, StatModifyType layer) =>
        stat == StatType.AttackSpeed && layer is StatModifyType.BaseMultiply or StatModifyType.TotalMultiply;
}

public sealed class StatBuffEffect(StatBuffEffectModel model) : StatusEffect<StatBuffEffectModel>(model)
{
    /// <summary>
    /// Must not be readonly: StatChange is a struct that changes itself, and calls on a readonly
    /// field would work on a copy and lose the amount.
    /// </summary>
    private StatChange change;

    /// <summary>What it really added.</summary>
    public float AffectValue => -change.Taken;

    /// <summary>
    /// Asked for before Begin runs, so it goes by the value in the model: a buff that the cap cuts
    /// to 0 still shows its effect, and a loss shows none.
    /// </summary>
    protected override string Vfx =>
        Model.Value <= 0
            ? ""
            : Model.StatType switch
            {
                StatType.Armor => "buff-armour",
                StatType.Resistance => "buff-resistance",
                StatType.AttackSpeed => "buff-attack-speed",
                StatType.Damage => "buff-attack",
                StatType.LifeSteal => "buff-life-steal",
                StatType.CritChance => "buff-crit",
                StatType.CritDamage => "buff-crit-damage",
                _ => "",
            };

    protected override void Begin()
    {
        var (value, layer) = (Model.Value, Model.StatBonusType);
        // With a base attack speed of 0.8, a share of 0.25 becomes a flat bonus of 0.2. The base
        // doesn't move with other buffs, so shares add up instead of compounding.
        bool isShare = StatChange.IsShareOfAttackSpeed(Model.StatType, layer);
        if (isShare)
            (value, layer) = (MathF.Round(Carrier.GetBaseStatValue(StatType.AttackSpeed) * value, 2), StatModifyType.TotalBonus);
        // May be less than was asked for, so this amount, and not Model.Value, is what gets noted
        // and later given back.
        float fitting = Carrier.GetValidateStatBuff(Model.StatType, value, layer);
        // Only a share of the attack speed may also be a loss.
        if (!isShare || value >= 0)
            fitting = Math.Max(fitting, 0);
        change.Add(Carrier, Model.StatType, fitting, layer);
    }

    protected override void End() => change.GiveBack(Carrier);
}

public sealed class StatDebuffEffect(StatDebuffEffectModel model) : StatusEffect<StatDebuffEffectModel>(model)
{
    private StatChange change;

    /// <summary>What it really took.</summary>
    public float AffectValue => change.Taken;

    protected override string Vfx =>
        Model.Value <= 0
            ? ""
            : Model.StatType switch
            {
                StatType.Armor => "debuff-armour",
                StatType.Resistance => "debuff-resistance",
                StatType.Damage => "debuff-attack",
                _ => "",
            };

    protected override void Begin()
    {
        // With a total attack speed of 1.5, a share of 0.2 takes a flat 0.3. That amount stays
        // fixed while the effect runs, even if the total changes.
        if (StatChange.IsShareOfAttackSpeed(Model.StatType, Model.ModifyType))
            change.Take(
                Carrier,
                StatType.AttackSpeed,
                MathF.Round(Carrier.GetTotalStatValue(StatType.AttackSpeed) * Model.Value, 2),
                StatModifyType.TotalBonus
            );
        else
            change.Take(Carrier, Model.StatType, Model.Value, Model.ModifyType);
    }

    protected override void End() => change.GiveBack(Carrier);
}

internal sealed class SlowEffect(SlowEffectModel model) : StatusEffect<SlowEffectModel>(model)
{
    private StatChange change;

    protected override void Begin() => change.Take(Carrier, StatType.MoveSpeed, Model.SlowValue, Model.ModifyType);

    /// <summary>
    /// Replaces the base's End, which holds back while another effect of the kind runs. Each slow
    /// notes its own amount, so it returns that regardless of others.
    /// </summary>
    protected override void End() => change.GiveBack(Carrier);
}
