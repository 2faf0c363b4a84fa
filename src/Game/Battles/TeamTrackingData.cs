/*
 * Adds up what each unit did, in three separate tallies by unit id and three totals for the side.
 * The adders share one helper, which also enters the unit in TeamUnit, and ResetTracking empties
 * it all for reuse.
 */
namespace Emberhold.Battles;

/// <summary>What the units of one side did: damage dealt, damage taken, healing.</summary>
public sealed class TeamTrackingData
{
    private readonly Dictionary<int, long> atk = [],
        def = [],
        heal = [];

    /// <summary>In the order in which they first did something.</summary>
    public List<int> TeamUnit { get; } = [];

    public float TotalAtk { get; private set; }
    public float TotalDef { get; private set; }
    public float TotalHeal { get; private set; }

    public void AddTrackingAtk(int unitId, float value) => TotalAtk += Add(atk, unitId, value);

    public void AddTrackingDef(int unitId, float value) => TotalDef += Add(def, unitId, value);

    public void AddTrackingHeal(int unitId, float value) => TotalHeal += Add(heal, unitId, value);

    public int GetTrackingAtk(int unitId) => Get(atk, unitId);

    public int GetTrackingDef(int unitId) => Get(def, unitId);

    public int GetTrackingHeal(int unitId) => Get(heal, unitId);

    public void ResetTracking()
    {
        foreach (var sums in new[] { atk, def, heal })
            sums.Clear();
        TeamUnit.Clear();
        (TotalAtk, TotalDef, TotalHeal) = (0, 0, 0);
    }

    /// <summary>
    /// A unit without an entry gives 0. A sum above int.MaxValue is capped there, where the cast
    /// alone would wrap.
    /// </summary>
    private static int Get(Dictionary<int, long> sums, int unitId) => (int)Math.Min(sums.GetValueOrDefault(unitId), int.MaxValue);

    private long Add(Dictionary<int, long> sums, int unitId, float value)
    {
        if (!TeamUnit.Contains(unitId))
            TeamUnit.Add(unitId);
        // The same whole number goes into the unit's sum and the side's total. Halves round to the
        // even neighbour: 2.5 counts as 2, 3.5 as 4.
        long whole = (long)MathF.Round(value);
        sums[unitId] = sums.GetValueOrDefault(unitId) + whole;
        return whole;
    }
}
