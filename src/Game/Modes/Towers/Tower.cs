/*
 * Describes the three towers as rows of one static table, so that callers can treat them alike.
 * Each row carries two functions, one for the player's progress and one for the floors, and
 * Reached and Stages apply them to the current data at each read.
 */
using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Modes.Towers;

/// <summary>One of the three towers: its floors, how far the player has climbed, and who goes there.</summary>
internal sealed record Tower(
    TowerModeType Mode,
    string Name,
    string Text,
    string House,
    string Unit,
    FormationType Team,
    Func<TowerUserData, int> Climbed,
    Func<TowerStageConfigData, TowerStageInfo[]> Floors
)
{
    /// <summary>
    /// Climbed and Floors of a row must belong to the same tower: Agony goes with the Arcane
    /// fields, Misery with the Bulwark ones.
    /// </summary>
    public static readonly Tower[] All =
    [
        new(
            TowerModeType.MainTower,
            "building/feature_name_31",
            "popup/tower_darkness_warn",
            "long-candle",
            "3031",
            FormationType.Tower,
            player => player.CurrentStage,
            table => table.TowerStageInfos
        ),
        new(
            TowerModeType.Agony,
            "building/tower_agony_title",
            "popup/tower_agony_warn",
            "quill",
            "3008",
            FormationType.Agony,
            player => player.CurrentStageArcane,
            table => table.TowerArcaneStageInfos
        ),
        new(
            TowerModeType.Misery,
            "building/tower_misery_title",
            "popup/tower_misery_warn",
            "doorstop",
            "2006",
            FormationType.Misery,
            player => player.CurrentStageBulwark,
            table => table.TowerBulwarkStageInfos
        ),
    ];

    public static TowerConfigData Rules => Tables.GetData<TowerConfigData>();

    public int Reached => Climbed(Player.TowerUserData);
    public TowerStageInfo[] Stages => Floors(Tables.GetData<TowerStageConfigData>());
    /// <summary>
    /// The main tower is open on all days; the other two ask the config about today's weekday.
    /// </summary>
    public bool IsToday => Mode == TowerModeType.MainTower || Rules.CheckDayUnlockSubTower(Mode, (int)TimeManager.DayOfWeek);
}
