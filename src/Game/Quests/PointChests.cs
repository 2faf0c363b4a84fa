using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>The chests that the points of a day or of a week open.</summary>
public sealed class PointChests(int points, IReadOnlyList<int> claimed, ChestLevelData[]? chests, Action<int> note, string source)
{
    private static DailyUserData Player => BaseUserData.Instance.DailyUserData;
    private static QuestChestConfig? Table => DataManager.ConfigData.GetData<QuestChestConfig>();

    public static PointChests Daily => new(Player.DailyQuestUserData.DailyPoint, Player.DailyQuestUserData.ChestClaims, Table?.DailyChestLevelData, Player.DailyQuestUserData.ClaimChest, "daily_quest");

    public static PointChests Weekly => new(Player.WeeklyQuestUserData.WeeklyPoint, Player.WeeklyQuestUserData.ChestClaims, Table?.WeeklyChestLevelData, Player.WeeklyQuestUserData.ClaimChest, "weeky_quest");

    public int Points => points;
    public ChestLevelData[] All { get; } = chests ?? [];
    public bool CanClaim => All.Any(IsDue);

    /// <summary>The next one to reach.</summary>
    public ChestLevelData? Next => Array.Find(All, chest => points < chest.PointRequire);

    public bool IsClaimed(ChestLevelData chest) => claimed.Contains(chest.ChestIndex);

    /// <summary>Pays all that are reached, each once; answers what was given.</summary>
    public List<ResourceDataExtra> Claim()
    {
        ChestLevelData[] due = [.. All.Where(IsDue)];
        foreach (var chest in due) note(chest.ChestIndex);
        var given = RewardUtils.AddRewards(RewardUtils.CompactGift(due.SelectMany(chest => chest.Rewards).ToList()), source);
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    private bool IsDue(ChestLevelData chest) => points >= chest.PointRequire && !IsClaimed(chest);
}
