namespace Emberhold.Core;

/// <summary>What the game wants to know of the machine it runs on.</summary>
public static class DeviceUtility
{
    private const long SmallMemory = 6144L << 20;

    public static bool IsLowEndDevice() => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes <= SmallMemory;

    /// <summary>The first language of the player's system that the game speaks too.</summary>
    public static string DetectLanguageDevice() =>
        Ui.ReadLanguages().Select(Match).FirstOrDefault(code => code != null) ?? DetectLanguageByType(LanguageType.en);

    private static string? Match(string name)
    {
        string[] parts = name.Split('-', '_', '.', '@');
        if (parts[0] == "zh" && parts.Any(part => part is "TW" or "HK" or "MO" or "Hant"))
            return DetectLanguageByType(LanguageType.zhTW);
        return Enum.GetValues<LanguageType>().Select(DetectLanguageByType).FirstOrDefault(code => code == parts[0]);
    }

    public static string DetectLanguageByType(LanguageType language) =>
        language == LanguageType.zhTW ? "zh-TW" : language.ToString();
}
