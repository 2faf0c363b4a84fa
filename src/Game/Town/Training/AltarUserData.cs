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

    /// <summary>Seconds an eidolon stays longer.</summary>
    [field: Saved("07")]
    public float TimeExistBuff
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Seconds it is called sooner, in the arena and elsewhere.</summary>
    [field: Saved("08")]
    public float TimeSummonReducePvp
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("09")]
    public float TimeSummonReducePve
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>By pair: smaller id × 100 + larger id mod 100.</summary>
    [field: Saved("10")]
    public Dictionary<int, int> DictLinking { get; private set; } = [];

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
        (TimeExistBuff, TimeSummonReducePvp, TimeSummonReducePve) = (0, 0, 0);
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
}
