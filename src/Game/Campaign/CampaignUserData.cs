/*
 * Keeps the saved progress of the campaign: cleared stages, claimed chests and resources, the
 * current place, idle maps and a running sweep. Most lookups turn map, stage and difficulty into
 * one number, and the dictionaries and claim lists are searched by it. SetStarCampaign creates the
 * record of a stage, which StageClear, the star getters and the highest-stage getters then read.
 * Simple values report a change through Set in their setters, while methods that alter a list call
 * DataChanged themselves. Nested records go through Own before they are stored.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>Which stages are cleared and how well, what was taken on the way, and where the player stands.</summary>
[Block("campaignuserdata")]
public sealed class CampaignUserData : ISaveRoamingData, IAutoChoice
{
    public const int SecondsPerSweep = 3;

    /// <summary>
    /// These steps take a stage key apart again, so they must match the way
    /// MathUtils.CalculateStageId builds it. With 10000 and 100, key 10312 is difficulty 1, map 3,
    /// stage 12.
    /// </summary>
    private const int DifficultyStep = ConfigStatic.VALUE_DIFFICULTY,
        MapStep = ConfigStatic.VALUE_MAP;

    /// <summary>By stage key: difficulty × 10000 + map × 100 + stage.</summary>
    [field: Saved("0")]
    public Dictionary<int, CampaignClearInfo> CampaignClearInfo { get; private set; } = [];

    [field: Saved("1")]
    public int MapId
    {
        get;
        set => Set(ref field, value);
    } = 1;

    [field: Saved("2")]
    public int StageId
    {
        get;
        set => Set(ref field, value);
    } = 1;

    [field: Saved("3")]
    public List<int> EnemyUnlocks { get; private set; } = [];

    [field: Saved("4")]
    public List<int> ChestClaimed { get; private set; } = [];

    [field: Saved("5")]
    public IdleCampaignUserData IdleCampaignUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    /// <summary>The one that the player fights at. Whatever else a save may hold counts as Normal.</summary>
    [field: Saved("6")]
    public DifficultType Difficult
    {
        // The check is made on reading, so an unknown saved number stays in the field but never
        // reaches a caller.
        get => field == DifficultType.Hard ? DifficultType.Hard : DifficultType.Normal;
        set => Set(ref field, value);
    } = DifficultType.Normal;

    /// <summary>By map key: map × 100 + difficulty.</summary>
    [field: Saved("7")]
    public Dictionary<int, MapData> MapData { get; private set; } = [];

    [field: Saved("8")]
    public long SweepTimeEnd
    {
        // The limit follows the number of sweeps: 10 sweeps give 30 seconds. The field goes in by
        // reference, so a read may also correct it.
        get => Until(ref field, NumbSweep * SecondsPerSweep);
        set => Set(ref field, value);
    }

    [field: Saved("9")]
    public int NumbSweep
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("10")]
    public int StageIdSweep
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("11")]
    public int MapIdIdle
    {
        // Zero, as in a new save or after ClearCampaignData, reads as map 1.
        get => Math.Max(field, 1);
        set => Set(ref field, value);
    }

    [field: Saved("12")]
    public List<int> ChestInTownClaimed { get; private set; } = [];

    /// <summary>By stage key, the mines and trees already taken.</summary>
    [field: Saved("13")]
    public Dictionary<int, List<int>> ResourceObjectClaimed { get; private set; } = [];

    [field: Saved("14")]
    public bool EnableAutoPlay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("15")]
    public float CameraSize
    {
        get;
        set => Set(ref field, value);
    } = ConfigStatic.CAMERA_SIZE_NEAR;

    [field: Saved("17")]
    public int HardMapIdIdle
    {
        get => Math.Max(field, 1);
        set => Set(ref field, value);
    }

    public int CalculateMapKey(int map, int stage, DifficultType difficulty) =>
        MathUtils.CalculateStageId(map, stage, difficulty);

    public bool StageClear(int map, int stage, DifficultType difficulty) => StageClear(CalculateMapKey(map, stage, difficulty));

    /// <summary>
    /// The record alone decides; a stage cleared with no stars still counts.
    /// </summary>
    public bool StageClear(int key) => CampaignClearInfo.ContainsKey(key);

    public int GetNumberStageClear() => CampaignClearInfo.Count;

    /// <summary>
    /// Counts earned conditions and not the number itself: 101 splits into 1, 0, 1 and gives 2.
    /// </summary>
    public int GetNumberStarClear(int map, int stage, DifficultType difficulty) =>
        GetStarClear(map, stage, difficulty).Count(star => star > 0);

    /// <summary>The three star conditions; above 0 is earned.</summary>
    public int[] GetStarClear(int map, int stage, DifficultType difficulty) =>
        CampaignClearInfo.TryGetValue(CalculateMapKey(map, stage, difficulty), out var info)
            ? [info.TotalStars / 100, info.TotalStars % 100 / 10, info.TotalStars % 10]
            : [0, 0, 0];

    /// <summary>
    /// Notes a stage as cleared with its stars (three digits, one for
    /// each condition). The first time also raises the idle rewards.
    /// </summary>
    public void SetStarCampaign(int map, int stage, DifficultType difficulty, int star)
    {
        int key = CalculateMapKey(map, stage, difficulty);
        // A repeated win replaces the digits as they are given, without merging them with the old
        // ones, and returns before the steps that belong to a first clear.
        if (CampaignClearInfo.TryGetValue(key, out var known))
        {
            known.TotalStars = star;
            return;
        }
        CampaignClearInfo[key] = Own(new CampaignClearInfo { TotalStars = star });
        if (key == ConfigStatic.RATING_STAGE_TRIGGER)
            Player.SettingUserData.RatingUserData.showFirstClearStage = true;
        int level = Tables.GetIdleRewardConfig(difficulty).CheckIdleLevelUp(map, stage);
        // The level only goes up. If an early stage is cleared late and yields level 5 while 7 is
        // stored, 7 stays.
        if (IdleCampaignUserData.GetLevel(difficulty) < level)
            IdleCampaignUserData.SetLevel(difficulty, level);
        // Posted last, so that listeners already find the stage cleared and the idle level raised.
        this.PostEvent(EventDispatcherIDs.FirstClearCampaign, key);
    }

    public bool StageClearPerfect(int map, int stage, DifficultType difficulty) =>
        CampaignClearInfo.TryGetValue(CalculateMapKey(map, stage, difficulty), out var info) && info.IsPerfect;

    public void SetStageClearPerfect(int map, int stage, DifficultType difficulty)
    {
        // Only a stage that has a record can be marked, so SetStarCampaign has to come first.
        if (CampaignClearInfo.TryGetValue(CalculateMapKey(map, stage, difficulty), out var info))
            info.IsPerfect = true;
        this.PostEvent(EventDispatcherIDs.FirstPerfectClearCampaign);
    }

    /// <summary>The chests taken on a map.</summary>
    public MapData GetMapData(int map, DifficultType difficulty) =>
        MapData.TryGetValue(MapKey(map, difficulty), out var data) ? data : MapData[MapKey(map, difficulty)] = Own(new MapData());

    /// <summary>
    /// Replaces the whole record of the map, including chests claimed in the old one.
    /// </summary>
    public void SetMapData(int map, DifficultType difficulty, MapData data) => MapData[MapKey(map, difficulty)] = Own(data);

    /// <summary>The map of the furthest stage that was won. The first Hard one lies behind all Normal ones.</summary>
    public int GetMapIdHighest() => Math.Max(HighestKey / MapStep % 100, 1);

    /// <summary>
    /// The last two digits of the highest key: 10312 gives 12. With nothing cleared it is 0,
    /// whereas the map falls back to 1.
    /// </summary>
    public int GetStageIdHighest() => HighestKey % MapStep;

    public int GetDifficultyHighest() => HighestKey / DifficultyStep;

    /// <summary>
    /// The leading digit of the key picks the difficulty. Without a clear there the result is 0,
    /// which GetDifficultyMapIdOfKey understands.
    /// </summary>
    public int GetDifficultyHighestKey(DifficultType difficulty) =>
        CampaignClearInfo.Keys.Where(key => key / DifficultyStep == (int)difficulty).DefaultIfEmpty().Max();

    /// <summary>
    /// Key 0 means nothing cleared and gives map 1. Otherwise the difficulty is taken off first:
    /// for difficulty number 2, key 20512 leaves 512, so map 5. The key must belong to the
    /// difficulty passed in.
    /// </summary>
    public int GetDifficultyMapIdOfKey(int key, DifficultType difficulty) =>
        key == 0 ? 1 : (key - (int)difficulty * DifficultyStep) / MapStep;

    /// <summary>How far the player has come: the largest cleared stage key.</summary>
    public long CalculateBattleIdHighest() => HighestKey;

    public void UnlockEnemy(int enemyId)
    {
        if (EnemyUnlocks.Contains(enemyId))
            return;
        EnemyUnlocks.Add(enemyId);
        // Adding to a list passes through no setter, so the change has to be reported by hand.
        DataChanged();
    }

    /// <summary>Stages that share a map layout share its chests.</summary>
    public int CalculateMapChestKey(int map, int mapPreId, DifficultType difficulty) =>
        (difficulty == DifficultType.Normal ? 0 : (int)difficulty) * DifficultyStep + map * MapStep + mapPreId;

    /// <summary>
    /// The key holds the layout in place of the stage, and Normal counts as 0: map 3 with layout 4
    /// is looked up as 304.
    /// </summary>
    public bool CheckChestClaimed(int map, int mapPreId, DifficultType difficulty) =>
        ChestClaimed.Contains(CalculateMapChestKey(map, mapPreId, difficulty));

    public void ClaimChest(int map, int mapPreId, DifficultType difficulty) =>
        Note(ChestClaimed, CalculateMapChestKey(map, mapPreId, difficulty));

    public void ClaimChestInTown(int chestId) => Note(ChestInTownClaimed, chestId);

    public void ClaimResourceObject(int map, int stage, DifficultType difficulty, IEnumerable<int> objects)
    {
        int key = CalculateMapKey(map, stage, difficulty);
        if (!ResourceObjectClaimed.TryGetValue(key, out var taken))
            ResourceObjectClaimed[key] = taken = [];
        // Except drops what is already in the list and also repeats among the newcomers: with 1
        // and 2 taken, 2, 3, 3 adds a single 3.
        taken.AddRange(objects.Except(taken).ToList());
        DataChanged();
    }

    public bool CheckResourceObjectClaimed(int map, int stage, DifficultType difficulty, int objectId) =>
        GetListObjInteractableClear(map, stage, difficulty).Contains(objectId);

    public int GetNumberObjInteractableClear(int map, int stage, DifficultType difficulty) =>
        GetListObjInteractableClear(map, stage, difficulty).Count;

    /// <summary>
    /// Hands out the saved list itself where there is one, so callers should only read it.
    /// Otherwise they get a new empty list that is not stored, and asking leaves no entry behind.
    /// </summary>
    public List<int> GetListObjInteractableClear(int map, int stage, DifficultType difficulty) =>
        ResourceObjectClaimed.GetValueOrDefault(CalculateMapKey(map, stage, difficulty)) ?? [];

    /// <summary>
    /// Things of a map were once counted in their order, so that a new tree
    /// moved every claim after it. Such claims get the numbers of today.
    /// </summary>
    public void RenumberClaims(List<int> claimed, IReadOnlyList<MapSpot> spots)
    {
        for (int i = 0; i < claimed.Count; i++)
        {
            // Old claims are positions counted from 1. Anything outside 1 to the number of spots
            // cannot be one and stays as it is.
            if (claimed[i] < 1 || claimed[i] > spots.Count)
                continue;
            // Position 2 becomes the Number of the second spot, at index 1. Run this once for each
            // list: a new number that itself lies within the range would be translated again.
            claimed[i] = spots[claimed[i] - 1].Number;
            DataChanged();
        }
    }

    public long GetSweepTimeRemain() => SweepTimeEnd - TimeManager.NowInSeconds;

    /// <summary>
    /// Only ends the sweep; the rewards are not handed out here.
    /// </summary>
    public void ClaimSweepCampaign() => (SweepTimeEnd, NumbSweep, StageIdSweep) = (0, 0, 0);

    /// <summary>
    /// Town chests, auto play and camera size are kept. The idle maps are set to 0, which their
    /// getters return as 1.
    /// </summary>
    public void ClearCampaignData()
    {
        CampaignClearInfo.Clear();
        MapData.Clear();
        EnemyUnlocks.Clear();
        ChestClaimed.Clear();
        ResourceObjectClaimed.Clear();
        MapId = 1;
        StageId = 1;
        Difficult = DifficultType.Normal;
        MapIdIdle = 0;
        HardMapIdIdle = 0;
        IdleCampaignUserData = new();
        ClaimSweepCampaign();
    }

    /// <summary>
    /// Because difficulty leads the key and the map comes before the stage, the plain maximum is
    /// the furthest stage. DefaultIfEmpty yields 0 for a new player, where Max alone would throw.
    /// </summary>
    private int HighestKey => CampaignClearInfo.Keys.DefaultIfEmpty().Max();

    /// <summary>
    /// Difficulty sits at the end here, unlike in a stage key, so the two kinds of key must not be
    /// mixed.
    /// </summary>
    private static int MapKey(int map, DifficultType difficulty) => map * 100 + (int)difficulty;

    /// <summary>
    /// Adds an id at most once, but reports a change even when it was already there.
    /// </summary>
    private void Note(List<int> list, int id)
    {
        if (!list.Contains(id))
            list.Add(id);
        DataChanged();
    }
}

/// <summary>
/// One cleared stage. Its presence in the dictionary is what marks the stage as cleared; the values
/// here only say how well.
/// </summary>
public sealed class CampaignClearInfo : IRoamingDataChange
{
    /// <summary>A digit for each star condition, not a count.</summary>
    [field: Saved("0")]
    public int TotalStars
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Every chest, mine and tree was taken.</summary>
    [field: Saved("1")]
    public bool IsPerfect
    {
        get;
        set => Set(ref field, value);
    }
}

public sealed class MapData : IRoamingDataChange
{
    [field: Saved("1")]
    public List<int> ChestClaimed { get; private set; } = [];

    /// <summary>
    /// The index needs to be unique only within one map and difficulty, as each pair has its own
    /// record. A repeated claim returns early and reports nothing.
    /// </summary>
    public void ClaimChest(int index)
    {
        if (ChestClaimed.Contains(index))
            return;
        ChestClaimed.Add(index);
        DataChanged();
    }
}
