/*
 * Builds a short marked-up text about one unit, with lines parted by br tags and coloured by color
 * tags. Describe writes the name and health first, then a shield if there is one, then the stats
 * from Shown that aren't zero. It reads the unit's values at the call and keeps nothing, so a
 * caller must ask again to see a change.
 */
using System.Globalization;
using System.Text;
using Emberhold.Units;

namespace Emberhold.Qa;

/// <summary>What a unit is worth at this moment, as text: each stat in a colour of its own, so that a change catches the eye.</summary>
public static class UnitStatsInfo
{
    /// <summary>
    /// The order here is the order of the lines, and a stat that isn't listed is never shown.
    /// </summary>
    private static readonly (StatType Stat, string Colour)[] Shown =
    [
        (StatType.Armor, "#FFA600"),
        (StatType.Resistance, "#BF40BF"),
        (StatType.AttackSpeed, "#00FF00"),
        (StatType.MoveSpeed, "#00FFFF"),
        (StatType.Damage, "#FF0000"),
        (StatType.CritChance, "#FFFF00"),
        (StatType.CritDamage, "#FF80FF"),
        (StatType.AttackMeleeRange, "#FFBF80"),
        (StatType.AttackRange, "#4D80FF"),
        (StatType.CooldownReduction, "#87CFEB"),
        (StatType.LifeSteal, "#ED8080"),
        (StatType.CcResistant, "#E6E6E6"),
        (StatType.DodgeChance, "#1E90FF"),
        (StatType.IgnoreArmorResChance, "#84F680"),
        (StatType.DmgDeal, "#B3FF00"),
        (StatType.DmgTaken, "#FF0080"),
        (StatType.TimeReducePvp, "#BF99FF"),
        (StatType.TimeReducePve, "#00FFBF"),
    ];

    /// <summary>Stats that are 0 are left out.</summary>
    public static string Describe(CharacterModel unit)
    {
        // The invariant culture keeps the decimal point the same on all systems. Health is rounded
        // to whole numbers, so 0.4 reads as 0.
        var text = new StringBuilder().Append(
            CultureInfo.InvariantCulture,
            $"{unit.UnitId} ({unit.UnitUId})<br><color={HealthColour(unit.CurrentHp, unit.MaxHp)}>{StatType.Health} {unit.CurrentHp:0}/{unit.MaxHp:0}</color>"
        );
        if (unit.ShieldCache > 0)
            text.Append(CultureInfo.InvariantCulture, $"<br><color=#2678BF>{StatType.Shield} {unit.ShieldCache:0}</color>");
        // The pattern tests and keeps the value in one call. Two decimals at most are shown, so
        // 1.256 reads 1.26 and 1.5 stays 1.5.
        foreach (var (stat, colour) in Shown)
            if (unit.GetTotalStatValue(stat) is not 0 and var value)
                text.Append(CultureInfo.InvariantCulture, $"<br><color={colour}>{stat} {value:0.##}</color>");
        return text.ToString();
    }

    /// <summary>Green when unhurt, and red long before the end.</summary>
    private static string HealthColour(float health, float most)
    {
        // Squaring makes green fade early: at half health part is 0.5 and green 0.25, which gives
        // #BF4000. Full health gives #00FF00. A maximum of 0 counts as no health, so nothing is
        // divided by zero.
        float part = most > 0 ? Math.Clamp(health / most, 0, 1) : 0,
            green = part * part;
        return $"#{(int)MathF.Round((1 - green) * 255):X2}{(int)MathF.Round(green * 255):X2}00";
    }
}
