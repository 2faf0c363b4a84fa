using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>The chests that the points of a day or of a week open.</summary>
public static class PointChests
{
    private static DailyUserData Player => BaseUserData.Instance.DailyUserData;
    private static QuestChestConfig Table => DataManager.ConfigData.GetData<QuestChestConfig>();

    public static Presents Daily =>
        new(
            Player.DailyQuestUserData.DailyPoint,
            Player.DailyQuestUserData.ChestClaims,
            Of(Table.DailyChestLevelData),
            Player.DailyQuestUserData.ClaimChest,
            "daily_quest"
        );

    public static Presents Weekly =>
        new(
            Player.WeeklyQuestUserData.WeeklyPoint,
            Player.WeeklyQuestUserData.ChestClaims,
            Of(Table.WeeklyChestLevelData),
            Player.WeeklyQuestUserData.ClaimChest,
            "weeky_quest"
        );

    private static IEnumerable<Present> Of(ChestLevelData[]? chests) =>
        (chests ?? []).Select(chest => new Present(chest.ChestIndex, chest.PointRequire, chest.Rewards));
}
