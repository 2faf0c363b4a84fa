/*
 * Checks and raises the links between pairs of eidolons. The altar's data keeps the level of each
 * link, and the inventory tells how far both eidolons have come. CanRaise and Raise share
 * WhatIsMissing, so that a hint and a refusal rest on the same rule.
 */
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Teams;
using Emberhold.Town.Training;
using Emberhold.UserData;

namespace Emberhold.Eidolons;

/// <summary>
/// Old friends among the eidolons. Each level of a link makes every
/// hero stronger; it costs nothing, but both must have come that far.
/// </summary>
public static class EidolonLinks
{
    private static InventoryUserData Bag => Player.InventoryUserData;
    private static AltarUserData Altar => Player.BuildingUserData.AltarUserData;

    public static bool IsKnown(PairItemConfig pair) =>
        Bag.CheckHaveEidolon(pair.EidolonId1) && Bag.CheckHaveEidolon(pair.EidolonId2);

    /// <summary>Both are here, and promoted as far as the next level asks.</summary>
    public static bool CanRaise(PairItemConfig pair)
    {
        int level = Altar.GetLinkingLevel(pair.PairId);
        // The order matters: WhatIsMissing takes both eidolons as present, so IsKnown is asked
        // first.
        return IsKnown(pair) && level < pair.PairLevels.Length && WhatIsMissing(pair, level) == null;
    }

    /// <summary>
    /// Returns null when the link has been raised, and otherwise the reason, with nothing changed.
    /// </summary>
    public static Refusal? Raise(PairItemConfig pair)
    {
        int level = Altar.GetLinkingLevel(pair.PairId);
        if (level >= pair.PairLevels.Length)
            return "common/max_level";
        if (WhatIsMissing(pair, level) is { } missing)
            return missing;
        // The new level must be stored before the team's power is counted again and the notices
        // are refreshed.
        Altar.AddLinkingLevel(pair.PairId);
        TeamPower.Update();
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return null;
    }

    /// <summary>
    /// The level is the one the link has now, and both need at least as many promotions: going from
    /// 2 to 3 asks for 2 of each, and the first level asks for none. Null means nothing is missing.
    /// </summary>
    private static string? WhatIsMissing(PairItemConfig pair, int level)
    {
        EidolonItem[] both = [Bag.GetEidolon(pair.EidolonId1)!, Bag.GetEidolon(pair.EidolonId2)!];
        string[] away = [.. both.Where(one => !one.Unlock).Select(Name)],
            behind = [.. both.Where(one => one.LevelPromote < level).Select(Name)];
        // The first match wins, so locked eidolons are named before those lacking promotions. If
        // one is locked and the other behind, only the locked one is told.
        return (away, behind) switch
        {
            ([var one, var other], _) => LocalizeUtils.GetFormattedText("toast_message/linking_promote_unlock", one, other),
            ([var one], _) => LocalizeUtils.GetFormattedText("toast_message/linking_promote_unlock_1", one),
            (_, [var one, var other]) => LocalizeUtils.GetFormattedText(
                "toast_message/linking_promote_upgrade",
                one,
                other,
                Utils.ChangeColorOrange($"{level}")
            ),
            (_, [var one]) => LocalizeUtils.GetFormattedText(
                "toast_message/linking_promote_upgrade_1",
                one,
                Utils.ChangeColorOrange($"{level}")
            ),
            _ => null,
        };
    }

    private static string Name(EidolonItem eidolon) => Utils.ChangeColorOrange(LocalizeUtils.GetNameEidolon(eidolon.ID));
}
