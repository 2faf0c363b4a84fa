/*
 * Keeps what the player's save holds about summons: points and free calls by kind, results drawn
 * ahead, and the time that decides when the free calls start over. Summons works through the
 * methods here, which find the counters by SummonType and pass over kinds that have none.
 * ResetNewDay has to be called from outside, since nothing here runs it.
 */
using Emberhold.UserData;

namespace Emberhold.Town.Summoning;

public enum SummonType
{
    None = -1,
    Hero = 0,
    Equipment = 1,
    Eidolon = 2,
    Pet = 3,
    Rune = 4,
    Soulbound = 5,
    BlackFriday = 6,
}

/// <summary>Summon points and today's free summons of one kind.</summary>
public class TavernData : IRoamingDataChange
{
    public TavernData() { }

    public TavernData(int point, int numberFree) => (SummonPoint, NumberFree) = (point, numberFree);

    /// <summary>
    /// Grows by one for each summon and falls by whole chests when they are opened: 25 points with
    /// a milestone of 10 give two chests and leave 5.
    /// </summary>
    [field: Saved("01")]
    public int SummonPoint
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("02")]
    public int NumberFree
    {
        get;
        set => Set(ref field, value);
    }
}

/// <summary>Summons: counters by kind, and the results of the next ones, drawn ahead so that starting the game again changes nothing.</summary>
public sealed class TavernUserData : IRoamingDataChange
{
    /// <summary>
    /// The Saved keys tie the fields to their places in a save, so a new field takes a key that
    /// isn't used yet.
    /// </summary>
    [field: Saved("00")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    [field: Saved("01")]
    public TavernData HeroTavernData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("02")]
    public TavernData EquipmentTavernData
    {
        get;
        set => Set(ref field, value);
    } = new();

    // Old saves hold something else under "03".
    [field: Saved("04")]
    public TavernData RuneTavernData
    {
        get;
        set => Set(ref field, value);
    } = new();

    /// <summary>
    /// The getter hands the field to DayEnd by reference, so merely reading this can change what is
    /// stored.
    /// </summary>
    [field: Saved("05")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    /// <summary>
    /// Summons uses a list drawn ahead only when its length equals the number asked for, and draws
    /// afresh otherwise, so an empty list needs no special care. Lists are refilled in place, which
    /// no setter notices: whoever does it calls DataChanged afterwards.
    /// </summary>
    [field: Saved("06")]
    public List<ResourceDataExtra> HeroSum1 { get; private set; } = [];

    [field: Saved("07")]
    public List<ResourceDataExtra> HeroSum10 { get; private set; } = [];

    [field: Saved("08")]
    public List<ResourceDataExtra> EquipSum1 { get; private set; } = [];

    [field: Saved("09")]
    public List<ResourceDataExtra> EquipSum10 { get; private set; } = [];

    [field: Saved("10")]
    public List<ResourceDataExtra> PetSum1 { get; private set; } = [];

    [field: Saved("11")]
    public List<ResourceDataExtra> PetSum10 { get; private set; } = [];

    [field: Saved("12")]
    public List<ResourceDataExtra> EidolonSum1 { get; private set; } = [];

    [field: Saved("13")]
    public List<ResourceDataExtra> EidolonSum10 { get; private set; } = [];

    [field: Saved("14")]
    public List<ResourceDataExtra> SoulboundSum1 { get; private set; } = [];

    [field: Saved("15")]
    public List<ResourceDataExtra> SoulboundSum10 { get; private set; } = [];

    [field: Saved("16")]
    public TavernData SoulboundTavernData
    {
        get;
        set => Set(ref field, value);
    } = new();

    /// <summary>The counters of a kind of summon; a record that isn't saved for kinds without any.</summary>
    public TavernData GetSummonData(SummonType type) => Counters(type) ?? new();

    /// <summary>
    /// For a kind without counters the whole assignment is skipped and the points are dropped.
    /// </summary>
    public void AddSummonPoint(SummonType type, int point) => Counters(type)?.SummonPoint += point;

    /// <summary>
    /// Stops at zero: taking 10 from 7 leaves 0.
    /// </summary>
    public void SubSummonPoint(SummonType type, int point)
    {
        if (Counters(type) is { } counters)
            counters.SummonPoint = Math.Max(counters.SummonPoint - point, 0);
    }

    public int GetSummonFreeNumber(SummonType type) => Counters(type)?.NumberFree ?? 0;

    public void AddSummonFreeNumber(SummonType type) => Counters(type)?.NumberFree += 1;

    public void ResetNewDay()
    {
        if (!NewDay.IsDue(TimeResetNewDay))
            return;
        TimeResetNewDay = NewDay.End;
        // Other buildings see to theirs.
        foreach (var kind in SummonKind.All.Where(kind => kind.Building == TypeBuilding.Tavern))
            kind.Counters(this).NumberFree = 0;
        // Counters answers for runes without asking SummonKind, so their count is cleared here by
        // name.
        RuneTavernData.NumberFree = 0;
    }

    /// <summary>Nobody calls runes any more; what was counted stays.</summary>
    private TavernData? Counters(SummonType type) =>
        type == SummonType.Rune ? RuneTavernData : SummonKind.Find(type)?.Counters(this);
}
