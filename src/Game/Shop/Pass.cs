using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>One edition of a pass: its steps, and which were taken on each side.</summary>
public sealed record PassEdition(LevelPassConfig[] Steps, List<int> First, List<int> Second)
{
    /// <summary>Both gifts of the last step are taken.</summary>
    public bool IsDone => Steps is [.., var last] && IsTaken(last);

    public bool IsTaken(LevelPassConfig step) => First.Contains(step.Level) && Second.Contains(step.Level);
}

/// <summary>A pass: gifts along a road, two at each step.</summary>
/// <param name="Text">Its name and what it is for: shop/TEXT_name, shop/TEXT_des.</param>
/// <param name="Face">Who stands on its banner.</param>
/// <param name="Goal">What is counted.</param>
/// <param name="Now">The edition that the player walks through.</param>
public sealed record Pass(
    NotifyType Waits,
    string Text,
    string Icon,
    string Face,
    string Goal,
    Func<int> Progress,
    Func<PassEdition> Now
)
{
    private const string Source = "pass";

    /// <summary>What a step asks, in the player's words: stages are told by their map.</summary>
    public Func<int, string> Say { get; init; } = level => Texts.Number(level);

    /// <summary>Gifts that are reached and still there, and the list that will tell of them.</summary>
    public List<(List<int> Taken, int Level, ResourceDataExtra[] Gifts)> Ready()
    {
        var (now, progress) = (Now(), Progress());
        return
        [
            .. now
                .Steps.Where(step => step.Level <= progress)
                .SelectMany(step =>
                    new[] { (now.First, step.Level, step.NormalRewards), (now.Second, step.Level, step.PremiumRewards) }
                )
                .Where(gift => !gift.Item1.Contains(gift.Level)),
        ];
    }

    /// <summary>Notes all that is ready, on both sides, then gives it at once.</summary>
    public List<ResourceDataExtra> Claim()
    {
        var ready = Ready();
        if (ready.Count == 0)
            return [];
        foreach (var gift in ready)
            gift.Taken.Add(gift.Level);
        Player.ShopUserData.DataChanged();
        Player.PassUserData.DataChanged();
        var given = RewardUtils.AddRewards([.. ready.SelectMany(gift => gift.Gifts)], Source);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }
}
