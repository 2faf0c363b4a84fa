using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>What the birthday holds ready for each keeper level.</summary>
internal static class BirthdayPresents
{
    private static BirthDayEventUserData Record => Player.EventUserData.BirthDayEventUserData;

    public static BirthDayExchangeConfig[] Rows =>
        ((EventBirthDayConfig)Festival.Of(ScreenIds.birth_day_modal).Rules!).AccountLevelExchange;

    /// <summary>A level is reached, and its present still there.</summary>
    public static bool Wait => Record.GetExchangeNotifyStatus(Rows.Select(row => row.LevelRequired));

    /// <summary>Gives all presents of the levels that are reached.</summary>
    public static List<ResourceDataExtra> Take()
    {
        BirthDayExchangeConfig[] reached = [.. Rows.Where(IsDue)],
            closed = [.. reached.Where(row => !Record.IsFreeExchangeClaimed(row.LevelRequired))];
        foreach (var row in closed)
            Record.ClaimFreeExchange(row.LevelRequired);
        List<ResourceDataExtra> given =
        [
            .. RewardUtils.AddRewards(closed.Select(row => row.FreeItem), "birth_day_free_exchange"),
            .. Purchases.TakePresents(reached.Select(row => row.Iap)),
        ];
        Record.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>All that belongs to a level waits for it.</summary>
    public static string? WhatIsMissing(BirthDayExchangeConfig row) =>
        Player.InfoUserData.PlayerLevel < row.LevelRequired ? "game_event/black_friday_popup_lv" : null;

    /// <summary>What is sold there, once.</summary>
    public static Trade Exchange(BirthDayExchangeConfig row) =>
        new(row.ExchangeItem, row.ExchangePrice, "birth_day_resource_exchange")
        {
            Left = () => Record.IsResourceExchangeClaimed(row.LevelRequired) ? 0 : 1,
            Missing = () => WhatIsMissing(row),
            Count = _ => Record.ClaimResourceExchange(row.LevelRequired),
        };

    public static bool IsDue(BirthDayExchangeConfig row) =>
        WhatIsMissing(row) == null && (!Record.IsFreeExchangeClaimed(row.LevelRequired) || Purchases.IsPresent(row.Iap));
}
