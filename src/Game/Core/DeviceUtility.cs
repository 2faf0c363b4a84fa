using System.Globalization;

namespace Emberhold.Core;

/// <summary>What the game wants to know of the machine it runs on.</summary>
public static class DeviceUtility
{
    private const long SmallMemory = 6144L << 20;

    public static bool IsLowEndDevice() => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes <= SmallMemory;

    /// <summary>The language that the machine speaks, as far as the game speaks it too.</summary>
    public static string DetectLanguageDevice()
    {
        // The program itself runs without cultures, so the system's own setting is asked.
        string name = new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => !string.IsNullOrEmpty(value))
            ?? CultureInfo.CurrentUICulture.Name;
        string code = name.Split('.')[0].Replace('_', '-');
        if (code is "zh-TW" or "zh-HK" or "zh-Hant") return DetectLanguageByType(LanguageType.zhTW);
        return Enum.TryParse<LanguageType>(code.Split('-')[0], out var language) && Enum.IsDefined(language) ? DetectLanguageByType(language) : DetectLanguageByType(LanguageType.en);
    }

    public static string DetectLanguageByType(LanguageType language) => language == LanguageType.zhTW ? "zh-TW" : language.ToString();
}
