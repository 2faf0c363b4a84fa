namespace Emberhold.Config;

/// <param name="ExpRequire">To the next level, which then pays the rewards.</param>
/// <param name="StaminaMax">How much Bread it holds.</param>
/// <param name="MapMax">The last map that may be entered.</param>
public sealed record AccountLevelData(int Level, int ExpRequire, int StaminaMax, int MapMax, ResourceData[] Rewards);

public sealed class AccountLevelConfig : BaseConfig
{
    public AccountLevelData[] AccountLevelData { get; init; } = [];

    public AccountLevelData? GetAccountLevelData(int level) => Array.Find(AccountLevelData, row => row.Level == level);
}

public sealed record AdsLimitData(AdsPlacementType AdsPlacement, int Limit);

/// <summary>How often a day an ad may be watched at each place.</summary>
public sealed class AdsLimitConfig : BaseConfig
{
    public AdsLimitData[] AdsLimitDatas { get; init; } = [];

    public int GetLimit(AdsPlacementType placement) =>
        Array.Find(AdsLimitDatas, row => row.AdsPlacement == placement)?.Limit ?? 0;
}

public sealed record CheckinDayConfig(int Day, ResourceDataExtra[] Rewards);

public sealed record CheckinWeekConfig(int Week, CheckinDayConfig[] DayConfig);

public sealed class CheckinConfig : BaseConfig
{
    public CheckinWeekConfig[] CheckinDatas { get; init; } = [];

    public CheckinWeekConfig? GetWeek(int week) => Array.Find(CheckinDatas, row => row.Week == week);
}
