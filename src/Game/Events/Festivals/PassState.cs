/*
 * Compares the player's points with the levels of a festival's pass and hands out what is reached
 * but not yet collected. Points give Reached; Reached and the two collected lists decide what is
 * due; Take marks those gifts and pays them. Points and dues are worked out at each read, so they
 * follow the record.
 */
using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>How far the player has come on a festival's pass.</summary>
public sealed class PassState(Festival festival)
{
    public RiftEventUserData Record { get; } = (RiftEventUserData)festival.Record!;
    public RiftEventConfig Rules { get; } = (RiftEventConfig)festival.Rules!;
    public BaseEventPassDataConfig Steps { get; } = festival.Pass()!;

    /// <summary>
    /// With a LevelExp of 100, 250 points reach level 2, as the division drops the rest.
    /// </summary>
    public int Points => Player.CurrencyRoamingData.GetMoney(festival.Points);

    /// <summary>Points go on counting after the last level.</summary>
    public int Reached => Math.Min(Points / Steps.LevelExp, Rules.PassConfig.Length);

    /// <summary>How many gifts wait.</summary>
    public int Due => Rules.PassConfig.Sum(level => (IsFreeDue(level) ? 1 : 0) + (IsPairDue(level) ? 1 : 0));

    public bool IsFreeDue(BaseEventPassConfig level) => level.Level <= Reached && !Record.ListFreeCollected.Contains(level.Level);

    public bool IsPairDue(BaseEventPassConfig level) => level.Level <= Reached && !Record.ListPairCollected.Contains(level.Level);

    /// <summary>Gives all that is reached.</summary>
    public List<ResourceDataExtra> Take()
    {
        List<ResourceDataExtra> gifts = [];
        foreach (var level in Rules.PassConfig)
        {
            // Both are read before anything is marked, since they look at the collected lists that
            // the next steps write to.
            bool free = IsFreeDue(level),
                pair = IsPairDue(level);
            if (free)
                Record.AddFreeCollected(level.Level);
            if (pair)
                Record.AddPairCollected(level.Level);
            if (free)
                gifts.AddRange(level.RewardFree);
            if (pair)
                gifts.AddRange(level.RewardPair);
        }
        var given = RewardUtils.AddRewards(RewardUtils.CompactGift(gifts), $"{festival.Words}_pass");
        Record.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }
}
