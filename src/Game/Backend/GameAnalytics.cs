using Emberhold.App;
using Emberhold.UserData;

namespace Emberhold.Backend;

/// <summary>What was done with a unit, an item or a building.</summary>
public enum AnalyticsActionType
{
    Acquire = 0, LevelUp = 1, Remove = 2, Promote = 3, Transcendence = 4, Material = 5, SkillLevelUp = 6, Upgrade = 7, Sell = 8, AcquireFragment = 9, FeedBerry = 10,
}

/// <summary>Who is told how the game is played.</summary>
public interface IAnalytics
{
    void Tell(string name, IReadOnlyList<(string Name, object Value)> values);
}

/// <summary>Keeps nothing and sends nothing. Testers can read along in the log.</summary>
public sealed class LogAnalytics : IAnalytics
{
    public void Tell(string name, IReadOnlyList<(string Name, object Value)> values)
    {
        if (GameSetup.Settings.IsQa) Log.Info($"{name} {string.Join(", ", values.Select(value => FormattableString.Invariant($"{value.Name}={value.Value}")))}", nameof(GameAnalytics));
    }
}

/// <summary>
/// Turns what happens into named events. They tell about the game, never about who plays it: no id, token or name of a player, no address of a device.
/// </summary>
public static class GameAnalytics
{
    public static IAnalytics Service { get; set; } = new LogAnalytics();

    public static void LevelStart(ModeType mode, long stageId, double battleId) =>
        Tell("level_start", ("level", Level(stageId)), ("level_mode", Name(mode)), ("stage_id", stageId), ("battle_id", battleId));

    /// <param name="star">The three stars as digits.</param>
    public static void LevelEnd(ModeType mode, bool isWin, int star, bool isPerfectClear, int chestOpened, int rank, long stageId, double battleId, long targetId) =>
        Tell("level_end", ("level", Level(stageId)), ("level_mode", Name(mode)), ("success", $"{isWin}"), ("stage_id", stageId), ("result", isWin ? 1 : 0), ("battle_id", battleId),
            ("star", star), ("clear", isPerfectClear ? 1 : 0), ("chest_opened", chestOpened), ("rank", rank), ("target_id", targetId));

    /// <param name="numberPlay">Battles lost there before.</param>
    public static void LevelUnlock(ModeType mode, int numberPlay, long stageId, double battleId)
    {
        Tell("level_unlocked", ("stage_id", stageId), ("level_mode", Name(mode)), ("number", numberPlay), ("battle_id", battleId));
        Tell($"level_unlocked_{Level(stageId)}");
    }

    public static void TutorialStep(int step)
    {
        Tell("tutorial_step", ("step", step));
        Tell($"tutorial_step_{step:D2}");
    }

    public static void LogCurrencyChange(string name, string source, float old, float current, bool isEarn) =>
        Tell(isEarn ? "earn_currency" : "spend_currency", ("source", source), ("virtual_currency_name", name), ("value", Math.Round((double)Math.Abs(current - old))));

    /// <summary>The player wanted something and was short of so much.</summary>
    public static void InneedCurrency(string name, string source, float value) =>
        Tell("inneed_currency", ("source", source), ("virtual_currency_name", name), ("value", value));

    public static void SendIAPRevenue(string productId, float price, string currency) =>
        Tell("iap_sdk", ("level", Level(BaseUserData.Instance.CampaignUserData.CalculateBattleIdHighest())), ("level_mode", "none"), ("value", price), ("currency", currency), ("item_id", productId));

    public static void Character(int id, int level, int stars, int transcendence, Units.CharacterType kind, AnalyticsActionType state, string source) =>
        Tell("character", ("character_id", id), ("character_level", level), ("character_star", stars), ("character_transcen_level", transcendence),
            ("character_type", (int)kind), ("state", (int)state), ("source", source), ("number", 1));

    public static void Building(TypeBuilding building, AnalyticsActionType type, int level) =>
        Tell("building", ("building_id", (int)building), ("type", (int)type), ("level", level));

    private static string Level(long stageId) => $"{stageId:D2}";

    private static string Name(ModeType mode) => $"{mode}".ToLowerInvariant();

    /// <summary>Accounts of testers would spoil the figures. Whatever fails here must not cost the player a reward.</summary>
    private static void Tell(string name, params (string Name, object Value)[] values)
    {
        if (BaseUserData.Instance.AnalyticsUserData.IsAccountTest) return;
        try
        {
            Service.Tell(name, values);
        }
        catch (Exception e)
        {
            Log.Exception(e, nameof(GameAnalytics));
        }
    }
}
