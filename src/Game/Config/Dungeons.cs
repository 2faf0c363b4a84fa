namespace Emberhold.Config;

/// <param name="Chance">In percent.</param>
public sealed record RewardRarityMinMax(EquipmentRarity Rarity, int NumberMin, int NumberMax, int Chance);

public sealed record DungeonStageConfig(int StageId, ResourceDataExtra[] Reward);

/// <summary>A daily dungeon: what an entry costs beyond the free ones, and what its stages pay.</summary>
public sealed record DungeonModeConfig
{
    public DungeonMode Mode { get; init; }
    public int FreeLimit { get; init; }
    public required ResourceDataExtra Key { get; init; }
    public ResourceDataExtra[] RewardPreview { get; init; } = [];
    public DungeonStageConfig[] Stages { get; init; } = [];

    public int GetStageCount() => Stages.Length;
}

/// <summary>A vault of the rune dungeon: the days it opens, Sunday 0, and the runes that lie in it.</summary>
public sealed record RuneModeConfig(int ModeId, DayOfWeek[] DayOpen, int[] PossibleRune);
public sealed record RuneDiffConfig(int Diff, RewardRarityMinMax[] Reward);

public sealed class DungeonDataConfig : BaseConfig
{
    /// <summary>All five; the slime cave first.</summary>
    public DungeonModeConfig[] Modes { get; init; } = [];
    public RuneModeConfig[] RuneModes { get; init; } = [];
    public RuneDiffConfig[] RuneDiffs { get; init; } = [];

    public DungeonModeConfig GetDungeonConfigByMode(DungeonMode mode) => Array.Find(Modes, row => row.Mode == mode) ?? Modes[0];

    /// <summary>What a won stage pays. In the rune dungeon the stage is the difficulty, and the runes are drawn.</summary>
    public ResourceDataExtra[] GetDungeonRewardStage(DungeonMode mode, int stageId, int runeMode = 0) =>
        mode == DungeonMode.RuneDungeon ? GetRandomRunes(runeMode, stageId) : Array.Find(GetDungeonConfigByMode(mode).Stages, row => row.StageId == stageId)?.Reward ?? [];

    /// <summary>The most runes that one run can bring: so much room the bag must have.</summary>
    public int GetNumberMaxReward(int diff) => RuneDiffs.Where(row => row.Diff == diff).SelectMany(row => row.Reward).Sum(reward => reward.NumberMax);

    private ResourceDataExtra[] GetRandomRunes(int runeMode, int diff)
    {
        var runes = RuneModes[runeMode].PossibleRune.ToLookup(Utils.GetRarityEquipment);
        return [.. from row in RuneDiffs
            where row.Diff == diff
            from reward in row.Reward
            where MathUtils.RandomRate(reward.Chance) && runes.Contains(reward.Rarity)
            from _ in Enumerable.Range(0, RandomUtils.Range(reward.NumberMin, reward.NumberMax + 1))
            select new ResourceDataExtra(ResourceType.Rune, RandomUtils.Random([.. runes[reward.Rarity]]), 1)];
    }
}

/// <summary>The fights of the dungeons.</summary>
public sealed class DungeonStageInfoConfig : BaseConfig
{
    public Dictionary<DungeonMode, StageInfoConfigItem[]> Stages { get; init; } = [];

    /// <summary>For each vault its difficulties, the easiest first.</summary>
    public StageInfoConfigItem[][] RuneStages { get; init; } = [];

    public StageInfoConfigItem? GetDungeonStageInfo(DungeonMode mode, int stageId) => Array.Find(Stages.GetValueOrDefault(mode) ?? [], row => row.StageId == stageId);

    public StageInfoConfigItem? GetRuneStageInfo(int modeId, int diff) => RuneStages.ElementAtOrDefault(modeId)?.ElementAtOrDefault(diff);
}
