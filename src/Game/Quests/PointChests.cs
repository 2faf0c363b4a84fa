using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>The chests that the points of a day or of a week open.</summary>
public static class PointChests
{
    private static DailyUserData Record => Player.DailyUserData;
    private static QuestChestConfig Table => Tables.GetData<QuestChestConfig>();

    public static Presents Daily =>
        new(
            Record.DailyQuestUserData.DailyPoint,
            Record.DailyQuestUserData.ChestClaims,
            Of(Table.DailyChestLevelData),
            Record.DailyQuestUserData.ClaimChest,
            "daily_quest"
        );

    public static Presents Weekly =>
        new(
            Record.WeeklyQuestUserData.WeeklyPoint,
            Record.WeeklyQuestUserData.ChestClaims,
            Of(Table.WeeklyChestLevelData),
            Record.WeeklyQuestUserData.ClaimChest,
            "weeky_quest"
        );

    private static IEnumerable<Present> Of(ChestLevelData[]? chests) =>
        (chests ?? []).Select(chest => new Present(chest.ChestIndex, chest.PointRequire, chest.Rewards));
}
