using System.Reflection;
using System.Runtime.CompilerServices;

namespace Emberhold.UserData;

/// <summary>
/// A saved record: what it holds is marked <c>[field: Saved("3")]</c> and
/// written through <see cref="Set{T}"/>, which tells the block that owns it.
/// One without a block is a copy to show or to fight with; it changes in silence.
/// </summary>
[Saved]
public abstract class IRoamingDataChange
{
    public ISaveRoamingData? RoamingData { get; private set; }

    /// <summary>Makes a block the owner of this record and of all that it holds.</summary>
    public void SetDataSave(ISaveRoamingData? block)
    {
        RoamingData = block;
        SavedJson.VisitChildren(this, child => (child as IRoamingDataChange)?.RoamingData = block);
    }

    /// <summary>Tells the block that something in it is to be saved.</summary>
    public void DataChanged(bool forceSave = false) => RoamingData?.SaveData(forceSave);

    /// <summary>The one way in which a saved field changes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    protected void Set<T>(ref T field, T value)
    {
        field = value;
        if (value is IRoamingDataChange record && record.RoamingData != RoamingData)
            record.SetDataSave(RoamingData);
        DataChanged();
    }

    /// <summary>Takes a new record over and tells of the change: <c>Quests.Add(Own(new(id)))</c>.</summary>
    protected T Own<T>(T record)
        where T : IRoamingDataChange
    {
        record.SetDataSave(RoamingData);
        DataChanged();
        return record;
    }

    /// <summary>When a daily reset is due next: a stored 0 means the end of the day on which it is first asked for.</summary>
    protected long DayEnd(ref long field) => EndOf(ref field, NewDay.End);

    /// <summary>When a weekly one is. What was done before the server told the time counts for that week.</summary>
    protected long WeekEnd(ref long field) => EndOf(ref field, NewDay.WeekEnd);

    /// <summary>Since when something gathers. A start in the future was noted by a clock that was ahead, and counts as now.</summary>
    protected long Since(ref long field)
    {
        long now = TimeManager.NowInSeconds;
        if (field > now && TimeManager.IsSyncedTime)
            Set(ref field, now);
        return Math.Min(field, now);
    }

    /// <summary>
    /// When something ends that takes so long in all. If more than that is
    /// left, a clock that was ahead began it, and it begins anew from now.
    /// </summary>
    protected long Until(ref long field, long takes)
    {
        long now = TimeManager.NowInSeconds;
        if (field - now <= takes)
            return field;
        if (TimeManager.IsSyncedTime)
            Set(ref field, now + takes);
        return now + takes;
    }

    /// <summary>
    /// The same for what a player can miss. The clock may be behind for a minute: so what is
    /// noted stays until a later day begins (<see cref="Quests.DailyUserData.IsLater"/>).
    /// </summary>
    protected static long NoLater(long end, long takes) => Math.Min(end, TimeManager.NowInSeconds + takes);

    private long EndOf(ref long field, long end)
    {
        if (field == 0)
            Set(ref field, end);
        return field;
    }
}

/// <summary>A season that another one has taken the place of, as it was left. A week is known by its end.</summary>
public sealed record LeftSeason([field: Saved("0")] long Id = 0, [field: Saved("1")] string Record = "");

/// <summary>The name under which a block is saved. Players have it on disk: whatever becomes of the class, it stays.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class BlockAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>
/// One of the blocks that make up the player's data. Each is one text in
/// the save store, under the key of its <see cref="BlockAttribute"/>.
/// </summary>
public abstract class ISaveRoamingData : IRoamingDataChange
{
    protected ISaveRoamingData()
    {
        KeySaveData = KeyOf(GetType());
        SetDataSave(this);
    }

    [field: Saved("key")]
    public string KeySaveData { get; private set; }

    public static string KeyOf(Type block) =>
        block.GetCustomAttribute<BlockAttribute>()?.Key
        ?? throw new InvalidOperationException($"{block.Name} needs a [Block(\"...\")] to be saved under.");

    /// <summary>Off while another player's data is looked at.</summary>
    public bool CanSaveData { get; set; } = true;

    /// <summary>Mends and completes the block after a load, once the whole data is in place.</summary>
    public virtual void RefreshData() { }

    /// <summary>What begins anew with each day, in this order. One that fails stops no other.</summary>
    public virtual IEnumerable<Action> NewDayResets => [];

    public void SaveData(bool forceSave = false) => AutoSaveData.Instance.AddStack(this, forceSave);
}

/// <summary>What the blocks do with their lists and counters.</summary>
internal static class RecordExtension
{
    /// <summary>Adds to a count by id.</summary>
    public static void Count(this IRoamingDataChange owner, Dictionary<int, int> counts, int id, int number)
    {
        counts[id] = counts.GetValueOrDefault(id) + number;
        owner.DataChanged();
    }

    /// <summary>Adds to a list of what was claimed.</summary>
    public static void Note(this IRoamingDataChange owner, List<int> claimed, int id)
    {
        claimed.Add(id);
        owner.DataChanged();
    }
}
