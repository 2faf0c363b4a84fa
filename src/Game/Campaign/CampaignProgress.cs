using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>How far the player has come, and where they may go.</summary>
public static class CampaignProgress
{
    public const int Maps = 30,
        MapsPerLand = 5,
        StarsPerStage = 3;

    /// <summary>The land of a map, 1 to 6.</summary>
    public static int LandOf(int map) => Math.Clamp((map - 1) / MapsPerLand + 1, 1, Maps / MapsPerLand);

    /// <summary>The letter of a map in the drawing of its land.</summary>
    public static char PlaceInLand(int map) => (char)('a' + (map - 1) % MapsPerLand);

    public static StageInfoConfigItem[] Stages(int map, DifficultType difficult) => Tables.GetAllStageInMap(map, difficult);

    /// <summary>The map with the furthest stage won; 1 before the first.</summary>
    public static int HighestMap(DifficultType difficult) =>
        Player.CampaignUserData.GetDifficultyMapIdOfKey(Player.CampaignUserData.GetDifficultyHighestKey(difficult), difficult);

    /// <summary>"3-10" of a stage's key, and a dash where none was won.</summary>
    public static string Say(int key) =>
        key == 0 ? "-" : $"{key % ConfigStatic.VALUE_DIFFICULTY / ConfigStatic.VALUE_MAP}-{key % ConfigStatic.VALUE_MAP}";

    /// <summary>"3-10", as players call a stage.</summary>
    public static string Say(StageInfoConfigItem stage) => $"{stage.MapId}-{IndexOf(stage.StageId)}";

    /// <summary>"3-10 Hard", where it isn't plain which road is meant.</summary>
    public static string Say(StageInfoConfigItem stage, DifficultType difficult) => Say(stage) + Mark(difficult);

    /// <summary>What stands above a stage: "Stage 3-10 Hard".</summary>
    public static string TitleOf(StageInfoConfigItem stage, DifficultType difficult) =>
        LocalizeUtils.GetFormattedText("common/stage_x", Say(stage)) + Mark(difficult);

    /// <summary>Of the usual road nothing is said.</summary>
    private static string Mark(DifficultType difficult) =>
        difficult == DifficultType.Hard ? $" {LocalizeUtils.GetNameDifficult(difficult)}" : "";

    public static bool IsMapFinished(int map, DifficultType difficult) =>
        Stages(map, difficult) is [.., var last] && Player.CampaignUserData.StageClear(map, last.StageId, difficult);

    /// <summary>The keeper level that a map asks for.</summary>
    private static int KeeperFor(int map) =>
        Array.Find(Tables.GetData<AccountLevelConfig>().AccountLevelData, row => row.MapMax >= map)?.Level ?? 0;

    /// <summary>Hard maps open one after the other, as far as they are ready.</summary>
    public static int HardLimit
    {
        get
        {
            var locks = Tables.GetData<CampaignHardLockMapsConfig>().LockMapConfigs;
            return Enumerable
                .Range(1, Maps)
                .TakeWhile(map => Array.Exists(locks, row => row.MapId == map && !row.IsLocked))
                .LastOrDefault(1);
        }
    }

    /// <summary>Whether a map can be entered: won so far, or right behind a finished one and fit for the keeper's level.</summary>
    public static bool IsOpen(int map, DifficultType difficult)
    {
        if (map is < 1 or > Maps)
            return false;
        if (map == 1)
            return true;
        int highest = HighestMap(difficult);
        if (difficult == DifficultType.Hard && (map > HardLimit || map > HighestMap(DifficultType.Normal)))
            return false;
        return map <= highest || map == highest + 1 && IsKeeperReady(map) && IsMapFinished(highest, difficult);
    }

    private static bool IsKeeperReady(int map) => Player.InfoUserData.PlayerLevel >= KeeperFor(map);

    /// <summary>The furthest map that is open.</summary>
    public static int Furthest(DifficultType difficult)
    {
        int highest = HighestMap(difficult);
        return IsOpen(highest + 1, difficult) ? highest + 1 : highest;
    }

    /// <summary>What opens a map that is still closed. Hard maps follow one another as far as the normal ones have come.</summary>
    public static string WhatOpens(int map, DifficultType difficult)
    {
        string last = Say(Stages(map - 1, difficult)[^1]);
        return !IsKeeperReady(map) && IsMapFinished(map - 1, difficult)
                ? LocalizeUtils.GetFormattedText("building/need_account_level", KeeperFor(map))
            : difficult != DifficultType.Hard ? Clear(last)
            : map > HardLimit ? LocalizeUtils.GetText("common/coming_soon")
            : map > HighestMap(DifficultType.Normal) ? Clear($"{map}-1 {LocalizeUtils.GetNameDifficult(DifficultType.Normal)}")
            : Clear($"{last} {LocalizeUtils.GetNameDifficult(difficult)}");

        static string Clear(string stage) => LocalizeUtils.GetFormattedText("toast_message/unlock_when_clear_stage_x", stage);
    }

    /// <summary>The furthest stage that is run again without a fight; null while none has all its stars.</summary>
    public static StageInfoConfigItem? Swept =>
        Enumerable
            .Range(1, HighestMap(DifficultType.Normal))
            .SelectMany(map => Stages(map, DifficultType.Normal))
            .LastOrDefault(stage =>
                Player.CampaignUserData.GetStarClear(stage.MapId, stage.StageId, DifficultType.Normal).Count(star => star > 0)
                == StarsPerStage
            );

    /// <summary>The stages that a list shows: those won, and the next one.</summary>
    public static IEnumerable<StageInfoConfigItem> OpenStages(int map, DifficultType difficult)
    {
        foreach (var stage in Stages(map, difficult))
        {
            yield return stage;
            if (!Player.CampaignUserData.StageClear(map, stage.StageId, difficult))
                yield break;
        }
    }

    /// <summary>The stage to play next: on the current map if something is left there, else on the next one that is open.</summary>
    public static StageInfoConfigItem? Next(DifficultType difficult) =>
        OpenStages(Furthest(difficult), difficult).LastOrDefault();

    /// <summary>The stage behind one that was won, also when it was won before; null where the road ends, or the next map is closed.</summary>
    public static StageInfoConfigItem? After(int map, int stageId, DifficultType difficult)
    {
        var stages = Stages(map, difficult);
        int at = Array.FindIndex(stages, stage => stage.StageId == stageId);
        if (at + 1 < stages.Length)
            return stages[at + 1];
        return IsOpen(map + 1, difficult) ? Stages(map + 1, difficult).FirstOrDefault() : null;
    }

    public static int Stars(int map, DifficultType difficult) =>
        Stages(map, difficult).Sum(stage => Player.CampaignUserData.GetNumberStarClear(map, stage.StageId, difficult));

    /// <summary>The stage's number on its map.</summary>
    public static int IndexOf(int stageId) => stageId % 1000;

    public static string NameOf(StageInfoConfigItem stage) => LocalizeUtils.GetNameStage(stage.MapId, IndexOf(stage.StageId));

    /// <summary>The picture of the way through a map. Hard ones lie in another light.</summary>
    public static Task<Panorama> WayThrough(int map, DifficultType difficult, Lifetime lifetime) =>
        Panorama.Open(PathUtils.MapCampaign(map) + "-way", difficult == DifficultType.Hard ? "hard" : null, lifetime);

    /// <summary>The letter of a stop in the drawing of that way. The last one is the boss.</summary>
    public static char SignOf(int map, int stop) =>
        stop == Stages(map, DifficultType.Normal).Length - 1 ? 'B' : (char)('a' + stop);

    /// <summary>Who leads the stage: its boss, else whoever comes last.</summary>
    public static int LeaderOf(StageInfoConfigItem stage) =>
        (Array.Find(stage.Waves, wave => wave.IsBoss) ?? stage.Waves.LastOrDefault())?.EnemyId ?? 0;

    /// <summary>Who looks out of the sign of each map, from the first: its last boss, or the nearest to that one whom no other sign shows.</summary>
    public static int[] FacesOfMaps()
    {
        HashSet<int> shown = [];
        return
        [
            .. Enumerable
                .Range(1, Maps)
                .Select(map =>
                {
                    var stages = Stages(map, DifficultType.Normal).Reverse().ToList();
                    int[] here =
                    [
                        .. stages
                            .Select(LeaderOf)
                            .Concat(stages.SelectMany(stage => stage.Waves).Select(wave => wave.EnemyId))
                            .Distinct(),
                    ];
                    int face = Array.Find(here, unit => !shown.Contains(unit));
                    if (face == 0)
                        face = here[0];
                    shown.Add(face);
                    return face;
                }),
        ];
    }
}
