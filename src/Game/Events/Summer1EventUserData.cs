/*
 * Keeps a player's spins, claimed achievements and quest payments for one season; a new day also
 * resets the quests, and ClearSeason empties what is declared here after the base has cleared its
 * own.
 */
namespace Emberhold.Events;

/// <summary>A lucky wheel.</summary>
public sealed class Summer1EventUserData : CheckinEventUserData, ISummerEventUserData
{
    [field: Saved("12")]
    public int AccumulateSpin
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public List<int> ListAchievementClaimed
    {
        get;
        set => Set(ref field, value);
    } = [];

    // Old saves hold something else under "14".
    [field: Saved("15")]
    public int NumberSpin
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Claiming twice leaves one entry: [1, 2] with [2, 3] becomes [1, 2, 3]. The new list goes
    /// through the setter.
    /// </summary>
    public void ClaimAchievement(IEnumerable<int> achievements) =>
        ListAchievementClaimed = [.. ListAchievementClaimed.Union(achievements)];

    public override void ResetNewDay()
    {
        base.ResetNewDay();
        ResetQuest();
    }

    protected override void ClearSeason()
    {
        base.ClearSeason();
        AccumulateSpin = 0;
        ListAchievementClaimed = [];
        NumberSpin = 0;
    }
}
