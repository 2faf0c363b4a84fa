using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Shared;

/// <summary>One mastery of a tree: where it stands, how far it is learned, and what the next level asks.</summary>
/// <param name="Line">From 0, from top to bottom.</param>
/// <param name="Slot">One of seven columns.</param>
/// <param name="When">Says when the bonus counts, around it; null for always.</param>
/// <param name="Missing">What has to be done first; null when the mastery is open.</param>
public sealed record Mastery(
    int Id,
    int Line,
    int Slot,
    string Name,
    BuffStatConfig Buff,
    int Level,
    int Most,
    NodeRequireConfig[] After,
    ResourceData[] Price,
    Func<string, string>? When = null,
    string? Missing = null
)
{
    public bool CanLearn => Missing == null && Level < Most && Price.All(RewardUtils.IsEnough);

    /// <summary>Pays for the next level, and raises it.</summary>
    /// <param name="source">What the price is booked under.</param>
    public Refusal? Learn(string source, Action raise)
    {
        if (Level >= Most)
            return "common/max_level";
        if (Missing != null)
            return "toast_message/need_upgrade_previous_mastery";
        if (RewardUtils.Pay(source, Price) is { } isShort)
            return isShort;
        raise();
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        return null;
    }

    /// <summary>What has to be learned before a mastery; null when nothing is left.</summary>
    public static string? WhatIsMissing(NodeRequireConfig[] after, Func<int, int> levelOf, Func<int, string> nameOf)
    {
        string[] missing =
        [
            .. after
                .Where(need => need.RequireId > 0 && levelOf(need.RequireId) < need.RequireLevel)
                .Select(need =>
                    LocalizeUtils.GetFormattedText("toast_message/x_reach_level", nameOf(need.RequireId), need.RequireLevel)
                ),
        ];
        return missing.Length == 0 ? null : Texts.List(missing);
    }
}
