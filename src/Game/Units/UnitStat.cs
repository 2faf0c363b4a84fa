namespace Emberhold.Units;

/// <summary>The layer of a stat that a buff goes to.</summary>
public enum StatModifyType
{
    BaseBonus = 0,
    BaseMultiply = 1,
    TotalBonus = 2,
    TotalMultiply = 3,
}

public static class StatTypeExtensions
{
    /// <summary>Tables and screens give it in whole percents.</summary>
    public static bool IsPercentValue(this StatType stat) =>
        stat
            is StatType.CritChance
                or StatType.CritDamage
                or StatType.CooldownReduction
                or StatType.LifeSteal
                or StatType.HpRegen
                or StatType.ArmorPenetration
                or StatType.MagicPenetration
                or StatType.CcResistant
                or StatType.DmgDeal
                or StatType.DmgTaken
                or StatType.DodgeChance
                or StatType.HealScale
                or StatType.IgnoreArmorResChance;
}

/// <summary>One changed stat, or the power, by the name that players read: told after an upgrade.</summary>
public sealed record StatValueChange(string StatType, float Value, bool IsPercent);

/// <summary>A unit has become stronger or weaker, and the player is to hear of it.</summary>
public readonly record struct StatChangeMessage(StatValueChange[] Changes);

/// <summary>
/// One stat: its own value with four layers on top, ((base + bonus) × multiply + bonus) × multiply.
/// Multipliers are factors that buffs add to: +20 % adds 0.2.
/// </summary>
public class UnitStat(StatType statType, float baseValue = 0)
{
    private float baseBonus,
        baseMultiply = 1,
        totalBonus,
        totalMultiply = 1,
        total;

    public StatType StatType { get; private set; } = statType;
    public float BaseValue { get; private set; } = baseValue;
    public float BaseBonus => baseBonus;
    public float BaseMultiply => baseMultiply;
    public float TotalBonus => totalBonus;
    public float TotalMultiply => totalMultiply;

    /// <summary>Set it to have the total worked out again.</summary>
    public bool IsDirty { get; set; } = true;

    /// <summary>Without the cap. Several who take shares of it can't take more than there is.</summary>
    public float TotalValue
    {
        get
        {
            if (!IsDirty)
                return total;
            IsDirty = false;
            return total = ((BaseValue + BaseBonus) * BaseMultiply + TotalBonus) * Math.Max(TotalMultiply, 0);
        }
    }

    /// <summary>The most a stat may count for; most have no limit.</summary>
    public static float Cap(StatType type) =>
        type switch
        {
            StatType.AttackSpeed => 6,
            StatType.CritChance => 1,
            StatType.CritDamage => 6,
            StatType.CooldownReduction => 0.7f,
            StatType.LifeSteal => 5,
            _ => float.PositiveInfinity,
        };

    /// <summary>The total up to its cap.</summary>
    public float GetValidateStat() => Math.Min(TotalValue, Cap(StatType));

    public void BuffValue(float value, StatModifyType layer) => (Layer(layer), IsDirty) = (Layer(layer) + value, true);

    /// <summary>Rounds to five decimals, so that what was added in parts leaves nothing behind, and nothing real is lost.</summary>
    public void DebuffValue(float value, StatModifyType layer) =>
        (Layer(layer), IsDirty) = ((float)Math.Round((double)(Layer(layer) - value), 5), true);

    /// <summary>What of a buff fits below the cap. It is negative when the total is above it already.</summary>
    public float ValidateStat(StatModifyType layer, float value)
    {
        float cap = Cap(StatType);
        if (GetTempTotalValue(value, layer) <= cap)
            return value;
        float fitting = GetBuffByExpect(cap, layer);
        // A layer that multiplies nothing can't reach any total.
        return float.IsFinite(fitting) ? fitting : 0;
    }

    /// <summary>Buffs up to the cap and returns what it really added.</summary>
    public float ValidateBuffValue(float value, StatModifyType layer)
    {
        float fitting = ValidateStat(layer, value);
        if (fitting != 0)
            BuffValue(fitting, layer);
        return fitting;
    }

    /// <summary>The total as it would be with so much more in a layer.</summary>
    public float GetTempTotalValue(float value, StatModifyType layer)
    {
        float More(StatModifyType other) => other == layer ? value : 0;
        return (TotalMultiply + More(StatModifyType.TotalMultiply))
            * (
                TotalBonus
                + More(StatModifyType.TotalBonus)
                + (BaseMultiply + More(StatModifyType.BaseMultiply)) * (BaseBonus + More(StatModifyType.BaseBonus) + BaseValue)
            );
    }

    /// <summary>How much a layer needs for the total to become this.</summary>
    public float GetBuffByExpect(float expectValue, StatModifyType layer) =>
        layer switch
        {
            StatModifyType.BaseBonus => (expectValue / TotalMultiply - TotalBonus) / BaseMultiply - BaseValue - BaseBonus,
            StatModifyType.BaseMultiply => (expectValue / TotalMultiply - TotalBonus) / (BaseValue + BaseBonus) - BaseMultiply,
            StatModifyType.TotalBonus => expectValue / TotalMultiply - (BaseValue + BaseBonus) * BaseMultiply - TotalBonus,
            StatModifyType.TotalMultiply => expectValue / ((BaseValue + BaseBonus) * BaseMultiply + TotalBonus) - TotalMultiply,
            _ => 0,
        };

    public void ChangeBaseValue(float value) => (BaseValue, IsDirty) = (value, true);

    /// <summary>Takes all layers off; the base value stays.</summary>
    public void Reset() => UpdateStat(StatType, BaseValue, 0, 1, 0, 1);

    public void UpdateStat(
        StatType statType,
        float baseValue,
        float baseBonus,
        float baseMultiply,
        float totalBonus,
        float totalMultiply
    )
    {
        StatType = statType;
        BaseValue = baseValue;
        this.baseBonus = baseBonus;
        this.baseMultiply = baseMultiply;
        this.totalBonus = totalBonus;
        this.totalMultiply = totalMultiply;
        IsDirty = true;
    }

    /// <summary>The layers alone: the copy's base value is 0.</summary>
    public UnitStat Clone()
    {
        var copy = new UnitStat(StatType);
        copy.UpdateStat(StatType, 0, BaseBonus, BaseMultiply, TotalBonus, TotalMultiply);
        return copy;
    }

    private ref float Layer(StatModifyType layer)
    {
        switch (layer)
        {
            case StatModifyType.BaseBonus:
                return ref baseBonus;
            case StatModifyType.BaseMultiply:
                return ref baseMultiply;
            case StatModifyType.TotalBonus:
                return ref totalBonus;
            case StatModifyType.TotalMultiply:
                return ref totalMultiply;
            default:
                throw new ArgumentOutOfRangeException(nameof(layer), layer, null);
        }
    }
}
