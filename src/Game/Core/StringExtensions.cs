using System.Text;

namespace Emberhold.Core;

public static class StringExtensions
{
    private const string Enough = "#00FF6D", TooLittle = "#FF4248";

    /// <summary>HeroLevelUp becomes hero_level_up, Stage10Clear stage_10_clear.</summary>
    public static string ToSnakeCase(string name)
    {
        var text = new StringBuilder();
        for (int i = 0; i < name.Length; i++)
        {
            if (i > 0 && (char.IsUpper(name[i]) || i > 1 && char.IsDigit(name[i]) && !char.IsDigit(name[i - 1]))) text.Append('_');
            text.Append(char.ToLowerInvariant(name[i]));
        }
        return text.ToString();
    }

    /// <summary>An amount held, green when it is enough and red when not.</summary>
    public static string GetValueValidate(double value, bool isEnough) => $"<color={(isEnough ? Enough : TooLittle)}>{Texts.Number(value)}</color>";

    /// <summary>A while in words: "1d 2h5m", without what is 0.</summary>
    public static string FormatTime(long seconds)
    {
        if (seconds < 1) return "00:00:00";
        string Part(long number, string unit) => number < 1 ? "" : $"{number}{LocalizeUtils.GetText($"common/format_{unit}")}";
        string days = Part(seconds / 86_400, "day");
        return $"{days}{(days == "" ? "" : " ")}{Part(seconds / 3600 % 24, "hour")}{Part(seconds / 60 % 60, "minutes")}{Part(seconds % 60, "seconds")}".TrimEnd();
    }
}
