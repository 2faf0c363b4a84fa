/*
 * Builds the point chests of the day and of the week anew at each reading, pairing the player's
 * points, claims and claim method with the chests that the table lists.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>The chests that the points of a day or of a week open.</summary>
public static class PointChests
{
    private static QuestChestConfig Table => Tables.GetData<QuestChestConfig>();

    public static Presents Daily =>
        new(
            Player.DailyUserData.DailyQuestUserData.DailyPoint,
            Player.DailyUserData.DailyQuestUserData.ChestClaims,
            Of(Table.DailyChestLevelData),
            Player.DailyUserData.DailyQuestUserData.ClaimChest,
            "daily_quest"
        );

    public static Presents Weekly =>
        new(
            Player.DailyUserData.WeeklyQuestUserData.WeeklyPoint,
            Player.DailyUserData.WeeklyQuestUserData.ChestClaims,
            Of(Table.WeeklyChestLevelData),
            Player.DailyUserData.WeeklyQuestUserData.ClaimChest,
            "weeky_quest"
        );

    /// <summary>
    /// A table without chests gives an empty sequence instead of null. The query is lazy: the rows
    /// are turned into presents only when somebody enumerates them.
    /// </summary>
    private static IEnumerable<Present> Of(ChestLevelData[]? chests) =>
        (chests ?? []).Select(chest => new Present(chest.ChestIndex, chest.PointRequire, chest.Rewards));
}
