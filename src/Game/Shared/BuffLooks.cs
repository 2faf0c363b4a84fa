using Emberhold.Config;
using Emberhold.Gear;

namespace Emberhold.Shared;

/// <summary>How bonuses of the town read: those of the hall, of the academy's masteries and of the altar's.</summary>
public static class BuffLooks
{
    /// <summary>So many times the bonus: "+4.5%", or seconds; what hurts or takes time says how much less.</summary>
    public static string Value(BuffStatConfig buff, float times = 1)
    {
        bool isTime =
            buff.StatType is StatType.TimeRespawn or StatType.LifeTime or StatType.TimeReducePvp or StatType.TimeReducePve;
        string sign =
            times == 0 ? ""
            : buff.TeamType == TeamType.Enemy
            || buff.StatType is StatType.DmgTaken or StatType.TimeReducePvp or StatType.TimeReducePve
                ? "-"
            : "+";
        string unit = !isTime && GearLooks.IsShare(buff.StatType, buff.StatModifyType) ? "%" : "";
        string value = Texts.Show($"{sign}{Math.Abs(buff.ValueBuff * times):#,##0.##}{unit}");
        return isTime ? LocalizeUtils.GetFormattedText("common/seconds_x", value) : value;
    }

    /// <summary>"Damage +25%": behind the name is where every language can read the number.</summary>
    public static string Say(BuffStatConfig buff) =>
        $"{LocalizeUtils.GetStatName(buff.StatType)} <color=good>{Value(buff)}</color>";

    /// <summary>A bonus as it is, and as it would be.</summary>
    public static Row Line(BuffStatConfig buff, string now, string? next) =>
        new()
        {
            new Icon(PathUtils.GetIconStat(buff.StatType), 48),
            new Label(LocalizeUtils.GetStatName(buff.StatType)).Grow(),
            new Label(now, Style.Value),
            next == null ? null : new Icon("next", 36),
            next == null ? null : new Label(next, Style.Value, Tint.Good),
        };
}
