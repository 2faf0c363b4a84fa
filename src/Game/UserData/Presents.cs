namespace Emberhold.UserData;

/// <summary>Waits on a way, and can be taken once by whoever has come so far.</summary>
/// <param name="Id">What the player's record knows it by.</param>
public sealed record Present(int Id, int Goal, IReadOnlyList<ResourceDataExtra> Rewards);

/// <summary>The presents along one way: points of a day, turns of a wheel, calls for a guest.</summary>
/// <param name="reached">How far the player has come.</param>
/// <param name="taken">The ids of those that were taken.</param>
/// <param name="note">Notes one more.</param>
/// <param name="source">What they are booked under.</param>
public sealed class Presents(
    int reached,
    IReadOnlyCollection<int> taken,
    IEnumerable<Present> all,
    Action<int> note,
    string source
)
{
    public int Reached => reached;
    public IReadOnlyList<Present> All { get; } = [.. all];

    /// <summary>At least one can be taken.</summary>
    public bool Wait => All.Any(IsDue);

    /// <summary>The next one to reach.</summary>
    public Present? Next => All.FirstOrDefault(present => reached < present.Goal);

    public bool IsTaken(Present present) => taken.Contains(present.Id);

    public bool IsDue(Present present) => reached >= present.Goal && !IsTaken(present);

    /// <summary>Gives all that are reached, each once; answers what was given.</summary>
    public List<ResourceDataExtra> Take()
    {
        Present[] due = [.. All.Where(IsDue)];
        if (due.Length == 0)
            return [];
        foreach (var present in due)
            note(present.Id);
        var given = RewardUtils.AddRewards(RewardUtils.CompactGift(due.SelectMany(present => present.Rewards).ToList()), source);
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }
}
