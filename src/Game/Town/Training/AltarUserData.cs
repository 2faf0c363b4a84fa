using Emberhold.Config;
using Emberhold.Town.Summoning;
using Emberhold.UserData;

namespace Emberhold.Town.Training;

/// <summary>Counts the summons of eidolons.</summary>
public sealed class AltarData : TavernData;

/// <summary>Eidolons: their summons, what the altar has taught them, and how closely pairs are linked.</summary>
public sealed class AltarUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    [field: Saved("01")]
    public AltarData EidolonsData { get; private set; } = new();

    [field: Saved("05")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    [field: Saved("06")]
    public Dictionary<int, int> DictMastery { get; private set; } = [];

    /// <summary>By pair: smaller id × 100 + larger id mod 100.</summary>
    [field: Saved("10")]
    public Dictionary<int, int> DictLinking { get; private set; } = [];

    /// <summary>Seconds an eidolon stays longer.</summary>
    public float TimeExistBuff => Seconds(DictMastery, StatType.LifeTime);

    /// <summary>Seconds it is called sooner, in the arena and elsewhere.</summary>
    public float TimeSummonReducePvp => Seconds(DictMastery, StatType.TimeReducePvp);
    public float TimeSummonReducePve => Seconds(DictMastery, StatType.TimeReducePve);

    public void ResetNewDay()
    {
        if (!NewDay.IsDue(TimeResetNewDay))
            return;
        TimeResetNewDay = NewDay.End;
        EidolonsData.NumberFree = 0;
    }

    public int GetMasteryLevel(int id) => DictMastery.GetValueOrDefault(id);

    public void AddMasteryLevel(int id, int level)
    {
        DictMastery[id] = GetMasteryLevel(id) + level;
        DataChanged();
    }

    public void ClearDataMastery()
    {
        DictMastery.Clear();
        DataChanged();
    }

    public int GetLinkingLevel(int id) => DictLinking.GetValueOrDefault(id);

    public void AddLinkingLevel(int id)
    {
        DictLinking[id] = GetLinkingLevel(id) + 1;
        DataChanged();
    }

    public void ClearDataLinking()
    {
        DictLinking.Clear();
        DataChanged();
    }

    /// <summary>The seconds that all masteries about a time bring together.</summary>
    public static float Seconds(IReadOnlyDictionary<int, int> masteries, StatType time) =>
        masteries.Sum(mastery =>
            Tables.GetData<AltarBuildingConfig>().GetNode(mastery.Key)?.BuffStat is { } buff && buff.StatType == time
                ? mastery.Value * Math.Abs(buff.ValueBuff)
                : 0
        );
}
