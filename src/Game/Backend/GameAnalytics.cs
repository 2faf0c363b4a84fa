using Emberhold.App;
using Emberhold.Battles;
using Emberhold.Gear;
using Emberhold.Shop;
using Emberhold.Units;

namespace Emberhold.Backend;

/// <summary>What was done with a unit, an item or a building.</summary>
public enum AnalyticsActionType
{
    Acquire = 0,
    LevelUp = 1,
    Remove = 2,
    Promote = 3,
    Transcendence = 4,
    Material = 5,
    SkillLevelUp = 6,
    Upgrade = 7,
    Sell = 8,
    AcquireFragment = 9,
    FeedBerry = 10,
}

/// <summary>Who is told how the game is played.</summary>
public interface IAnalytics
{
    void Tell(string name, IReadOnlyList<(string Name, object Value)> values);

    /// <summary>Something that is true of the player until it is told anew.</summary>
    void Describe(string name, string value) { }
}

/// <summary>Keeps nothing and sends nothing. Testers can read along in the log.</summary>
public sealed class LogAnalytics : IAnalytics
{
    public void Tell(string name, IReadOnlyList<(string Name, object Value)> values) =>
        Write($"{name} {string.Join(", ", values.Select(value => FormattableString.Invariant($"{value.Name}={value.Value}")))}");

    public void Describe(string name, string value) => Write($"{name} is {value}");

    private static void Write(string text)
    {
        if (GameSetup.Settings.IsQa)
            Log.Info(text, nameof(GameAnalytics));
    }
}

/// <summary>
/// Turns what happens into named events. They tell about the game, never about who plays it: no id, token or name,
/// no address of a device. Only a rival, and whoever was locked out, is told by his number on the server.
/// </summary>
public static class GameAnalytics
{
    /// <summary>What is told once in a run, however often it happens.</summary>
    private static readonly HashSet<string> Known = [];

    public static IAnalytics Service { get; set; } = new LogAnalytics();

    /// <summary>Who wants to know what became of players that an advertisement has brought.</summary>
    public static IAnalytics Attribution { get; set; } = new LogAnalytics();

    private static string Furthest => Level(Player.CampaignUserData.CalculateBattleIdHighest());

    // ---- battles ----

    public static void LevelStart(ModeType mode, long stageId, double battleId) =>
        Tell(
            "level_start",
            ("level", Level(stageId)),
            ("level_mode", Name(mode)),
            ("stage_id", stageId),
            ("battle_id", battleId)
        );

    public static void LevelEnd(GameplayDataManager battle, bool isWin, BattleOutcome outcome) =>
        Tell(
            "level_end",
            ("level", Level(battle.CalculateStageId())),
            ("level_mode", Name(battle.ModeType)),
            ("success", $"{isWin}"),
            ("stage_id", battle.CalculateStageId()),
            ("result", outcome.Score ?? (isWin ? 1 : 0)),
            ("battle_id", battle.BattleAnalyticsId),
            ("star", outcome.Stars),
            ("clear", outcome.IsPerfect ? 1 : 0),
            ("chest_opened", battle.NumberChestOpened),
            ("rank", (int)Player.ArenaUserData.LastRank),
            ("target_id", battle.Mode.Rival()?.PlayerId ?? 0)
        );

    /// <summary>Somebody has tried a tower: its first floor is over, won or lost.</summary>
    public static void LevelEndTower(TowerModeType tower) => Tell("level_end_tower", ("level_mode", Name(tower)));

    public static void LevelSweep(int times, long stageId) => Tell("level_sweep", ("stage_id", stageId), ("sweep_number", times));

    /// <param name="numberPlay">Battles lost there before.</param>
    public static void LevelUnlock(ModeType mode, int numberPlay, long stageId, double battleId)
    {
        Tell(
            "level_unlocked",
            ("stage_id", stageId),
            ("level_mode", Name(mode)),
            ("number", numberPlay),
            ("battle_id", battleId)
        );
        TellAttribution("level_unlocked", "stage_id", stageId);
    }

    /// <summary>Somebody who fought for the player, and what he wore.</summary>
    public static void BattleInfo(
        double battleId,
        int unitId,
        long power,
        CharacterType kind,
        int level,
        int stars,
        int soulbound = 0,
        IReadOnlyList<int>? gear = null,
        IReadOnlyList<int>? runes = null
    ) =>
        Tell(
            "battle_info",
            [
                ("battle_id", battleId),
                ("character_id", unitId),
                ("power", power),
                ("character_type", (int)kind),
                ("level", level),
                ("star", stars),
                ("soulbound_id", soulbound),
                .. Numbered("equipment", gear),
                .. Numbered("rune", runes),
            ]
        );

    // ---- what the player has, gets and spends ----

    public static void LogCurrencyChange(string name, string source, float old, float current, bool isEarn) =>
        Tell(
            isEarn ? "earn_currency" : "spend_currency",
            ("source", source),
            ("virtual_currency_name", name),
            ("value", Math.Round((double)Math.Abs(current - old)))
        );

    /// <summary>The player wanted something and was short of so much.</summary>
    public static void InneedCurrency(string name, string source, float value) =>
        Tell("inneed_currency", ("source", source), ("virtual_currency_name", name), ("value", value));

    public static void Character(
        int id,
        int level,
        int stars,
        int transcendence,
        CharacterType kind,
        AnalyticsActionType state,
        string source,
        int number = 1
    ) =>
        Tell(
            "character",
            ("character_id", id),
            ("character_level", level),
            ("character_star", stars),
            ("character_transcen_level", transcendence),
            ("character_type", (int)kind),
            ("state", (int)state),
            ("source", source),
            ("number", number)
        );

    public static void Equipment(GearItem gear, AnalyticsActionType state, string source) =>
        Tell(
            "equipment",
            ("item_id", gear.ID),
            ("equipment_id", gear.FullId),
            (
                "item_type",
                GearLooks.RowOf(gear).Key.EquipmentType switch
                {
                    EquipmentType.Rune => 0,
                    EquipmentType.Soulbound => 2,
                    _ => 1,
                }
            ),
            ("item_level", gear.Level),
            ("state", (int)state),
            ("source", source),
            ("item_star", gear.LevelPromote)
        );

    public static void Skin(int id, string source) => Tell("skin", ("source", source), ("skin_id", id));

    public static void Berry(BerryType berry, RarityType rarity, int number, string source) =>
        Tell("berry", ("berry_type", $"{berry}"), ("berry_rarity", $"{rarity}"), ("number", $"{number}"), ("source", source));

    public static void Building(TypeBuilding building, AnalyticsActionType type, int level) =>
        Tell("building", ("building_id", (int)building), ("type", (int)type), ("level", level));

    // ---- the way through the game ----

    public static void TutorialStep(int step)
    {
        Tell("tutorial_step", ("step", step));
        TellAttribution("tutorial_step", "step", step);
    }

    /// <summary>A quest has reached a goal. It may pass the same one further.</summary>
    public static void Achievement(int quest, int goal, string source)
    {
        if (Known.Add($"{source} {quest} {goal}"))
            Tell("achievement", ("achievement_id", quest), ("type", source));
    }

    public static void ButtonClick(string category, string name)
    {
        if (Known.Add($"{category} {name}"))
            Tell("button_click", ("category", category), ("name", name));
    }

    /// <summary>Something about a stage was tapped.</summary>
    public static void StageClick(string name, long stageId)
    {
        if (Known.Add($"stage {name}"))
            Tell("button_click_2", ("category", "stage"), ("name", name), ("stage_id", stageId));
    }

    public static void Login() => Tell("login");

    public static void ShowRating() => Tell("show_rating");

    // ---- the shop ----

    public static void ProductShow(string type, string productId, long secondsLeft)
    {
        if (Known.Add($"offer {productId}"))
            Tell("product_show", ("type", type), ("product_id", productId), ("remaining_time", secondsLeft));
    }

    public static void SendIAPRevenue(string productId, float price, string currency)
    {
        Tell(
            "iap_sdk",
            ("level", Furthest),
            ("level_mode", "none"),
            ("value", price),
            ("currency", currency),
            ("item_id", productId)
        );
        To(Attribution, "purchase", ("value", price), ("currency", currency), ("item_id", productId));
    }

    public static void SendIAPReceipt(string productId, float price, string transaction) =>
        Tell("purchase_receipt", ("product_id", productId), ("iap_value", Plain(price)), ("transaction_id", transaction));

    public static void SendIAPFailed(string message) => Tell("purchase_fail", ("content", message));

    public static void SendAdsRevenue(Impression seen, AdsPlacementType place)
    {
        Tell(
            "ad_revenue_sdk",
            ("level", Furthest),
            ("level_mode", "none"),
            ("ad_platform", seen.Platform),
            ("ad_source", seen.Source),
            ("ad_unit_name", seen.Unit),
            ("ad_format", seen.Format),
            ("currency", "USD"),
            ("value", seen.Revenue),
            ("placement_type", $"{place}")
        );
        To(
            Attribution,
            "ad_complete",
            ("ads_type", "rewardVideo"),
            ("ads_network", seen.Source),
            ("ad_location", $"{place}"),
            ("revenue", Plain(seen.Revenue))
        );
    }

    // ---- who may not play with others ----

    /// <summary>An operator has locked a player out.</summary>
    public static void Ban(long player) =>
        Tell(
            "cheater_ban",
            ("user_id", $"{player}"),
            ("advertising_id", ""),
            ("ban_type", "manual"),
            ("description", "locked by an operator")
        );

    // ---- how it is told ----

    internal static void Describe(string name, string value)
    {
        if (CanTell(Service))
            MainLoop.Guard(() => Service.Describe(name, value), nameof(GameAnalytics));
    }

    private static void Tell(string name, params (string Name, object Value)[] values) => To(Service, name, values);

    /// <summary>Each step has an event of its own beside the one for all.</summary>
    private static void TellAttribution(string name, string what, long number)
    {
        To(Attribution, $"{name}_{Level(number)}");
        To(Attribution, name, (what, number));
    }

    /// <summary>Tests and testers would spoil the figures. Whatever fails here must not cost the player a reward.</summary>
    private static void To(IAnalytics service, string name, params (string Name, object Value)[] values)
    {
        if (CanTell(service))
            MainLoop.Guard(() => service.Tell(name, values), nameof(GameAnalytics));
    }

    private static bool CanTell(IAnalytics service) =>
        service is LogAnalytics || !(GameSetup.Settings.IsQa || Player.AnalyticsUserData.IsAccountTest);

    private static IEnumerable<(string, object)> Numbered(string what, IReadOnlyList<int>? ids) =>
        Enumerable.Range(0, 4).Select(i => ($"{what}_{i + 1}_id", (object)(ids != null && i < ids.Count ? ids[i] : -1)));

    private static string Level(long stageId) => $"{stageId:D2}";

    private static string Plain(double value) => value.ToString(System.Globalization.CultureInfo.InvariantCulture);

    private static string Name<T>(T mode)
        where T : struct, Enum => $"{mode}".ToLowerInvariant();
}
