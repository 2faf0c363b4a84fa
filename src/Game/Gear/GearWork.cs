/*
 * Raises gear, runes and keepsakes by levels and stars, for payment. KindOf picks one of three
 * Kind records by equipment type, and NextLevel and NextStar use its tables to find the next step,
 * with the gold already reduced. Enhance and Promote check that step, then spend, then change the
 * item through Raise, and last publish a message. Progress is kept in the GearItem itself, and
 * refusals come back before anything is spent.
 */
using Emberhold.Backend;
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Gear;

/// <summary>
/// LevelEnhance is the level after the blow; a failed blow is published too, with the level
/// unchanged.
/// </summary>
public readonly record struct EquipmentEnhanceMessage(GearItem GearItem, int LevelEnhance);

public readonly record struct EquipmentPromoteMessage(GearItem GearItem, int LevelPromote);

/// <summary>The smith's work on gear, runes and keepsakes: the same for all, by tables and with materials of their own.</summary>
public static class GearWork
{
    /// <summary>
    /// Name begins the source given to spending and analytics, as in rune_enhance. Either lookup
    /// may answer null, which then means that there is no next step.
    /// </summary>
    private sealed record Kind(
        string Name,
        MoneyType Material,
        Func<EquipmentRarity, EquipmentEnhanceItem?> Enhance,
        Func<EquipmentRarity, EquipmentPromoteItem?> Promote
    );

    /// <summary>
    /// The tables are fetched inside the lambdas, at each call, so creating these fields doesn't
    /// touch them.
    /// </summary>
    private static readonly Kind Gear =
            new(
                "gear",
                MoneyType.GearStone,
                rarity => Tables.GetData<EquipmentEnhanceConfig>().GetEnhanceConfig(rarity),
                rarity => Tables.GetData<EquipmentPromoteConfig>().GetPromoteConfig(rarity)
            ),
        Rune =
            new(
                "rune",
                MoneyType.MagicDust,
                rarity => Tables.GetData<RuneEnhanceConfig>().GetEnhanceConfig(rarity),
                rarity => Tables.GetData<RunePromoteConfig>().GetPromoteConfig(rarity)
            ),
        Soulbound =
            new(
                "soulbound",
                MoneyType.SoulboundStone,
                rarity => Tables.GetData<SoulboundEnhanceConfig>().GetEnhanceConfig(rarity),
                rarity => Tables.GetData<SoulboundPromoteConfig>().GetPromoteConfig(rarity)
            );

    private static InventoryUserData Bag => Player.InventoryUserData;

    public static MoneyType MaterialOf(GearItem gear) => KindOf(gear).Material;

    /// <summary>The next level with the gold that the smith really asks; null where there is none.</summary>
    public static EquipmentEnhanceLevel? NextLevel(GearItem gear) =>
        gear.Level < ConfigStatic.GEAR_LEVEL_ENHANCE_MAX
        && KindOf(gear).Enhance(gear.RarityType)?.GetEnhanceLevel(gear.Level + 1) is { } step
            ? step with
            {
                GoldCost = Reduced(step.GoldCost),
            }
            : null;

    /// <summary>
    /// Null at the highest star and also where the table has no step for it; Promote reports both
    /// as max promotion.
    /// </summary>
    public static EquipmentPromoteLevel? NextStar(GearItem gear) =>
        gear.LevelPromote < ConfigStatic.GEAR_LEVEL_PROMOTE_MAX
        && KindOf(gear).Promote(gear.RarityType)?.GetPromoteLevel(gear.LevelPromote + 1) is { } step
            ? step with
            {
                GoldCost = Reduced(step.GoldCost),
            }
            : null;

    /// <summary>What may be melted down for the next star, the weakest first.</summary>
    public static List<GearItem> Copies(GearItem gear) =>
        Bag.GetGearItemCopy(gear.ID, gear.FullId, gear.LevelPromote, GearLooks.RowOf(gear).Key.EquipmentType);

    /// <summary>One paid blow of the hammer; answers whether it worked. A failure makes the next one likelier to. Null, and nothing happened, where that can't be.</summary>
    public static bool? Enhance(GearItem gear, out Refusal? why)
    {
        var step = NextLevel(gear);
        why =
            step == null
                ? "common/max_level"
                : Refusal.IfShort(new(MoneyType.Gold, step.GoldCost), new ResourceData(MaterialOf(gear), step.ExpCost));
        if (step == null || why != null)
            return null;
        string source = KindOf(gear).Name + "_enhance";
        // Payment comes before the roll, so a failed blow costs as much as a good one.
        RewardUtils.SpentData(MoneyType.Gold, step.GoldCost, source);
        RewardUtils.SpentData(MaterialOf(gear), step.ExpCost, source);
        // Rate and bonus are in percent: a rate of 40 with 5 more per failure stands at 50 after
        // two failures, and success sets the bonus back to 0.
        bool works = RandomUtils.GetBool((step.SuccessRate + gear.EnhanceBonus) / 100);
        if (works)
            Raise(gear, AnalyticsActionType.LevelUp, source, () =>
            {
                // Level and stat must rise together: the stat's value is a running total, not
                // worked out from the level.
                gear.Level++;
                gear.EnhanceBonus = 0;
                gear.MainStat.AddStatValue(GearLooks.RowOf(gear).StatBonusPerLevelEnhance);
            });
        else
            gear.EnhanceBonus += step.SuccessRateBonus;
        MessageManager.Instance.PublisherGlobal(new EquipmentEnhanceMessage(gear, gear.Level));
        return works;
    }

    /// <summary>One star more for gold and as many copies as that takes, which are gone.</summary>
    /// <param name="chosen">What else is among them stays: it may have been locked or put on since.</param>
    public static Refusal? Promote(GearItem gear, IReadOnlyCollection<GearItem> chosen)
    {
        if (NextStar(gear) is not { } step)
            return "toast_message/max_promotion";
        if (Refusal.IfShort(new ResourceData(MoneyType.Gold, step.GoldCost)) is { } isShort)
            return isShort;
        // Fetched anew from the bag, so a chosen piece that no longer counts as a copy drops out
        // below.
        var all = Copies(gear);
        if (all.Count < step.CopyCost)
            return RewardUtils.Missing(GearLooks.AsItem(gear));
        var copies = all.FindAll(chosen.Contains);
        if (copies.Count < step.CopyCost)
            return "toast_message/please_select_item";
        string source = KindOf(gear).Name + "_promote";
        RewardUtils.SpentData(MoneyType.Gold, step.GoldCost, source);
        // The order is still that of Copies: with a cost of 2 and three chosen, the first two go.
        foreach (var copy in copies[..step.CopyCost])
        {
            Bag.RemoveGear(copy);
            GameAnalytics.Equipment(copy, AnalyticsActionType.Material, source);
        }
        Raise(gear, AnalyticsActionType.Promote, source, () =>
        {
            gear.LevelPromote++;
            gear.MainStat.AddStatValue(GearLooks.RowOf(gear).StatBonusPerLevelPromote);
        });
        MessageManager.Instance.PublisherGlobal(new EquipmentPromoteMessage(gear, gear.LevelPromote));
        return null;
    }

    /// <summary>
    /// A worn piece has to change inside Wardrobe.Change, which makes the hero's sheet beforehand
    /// and updates it and the team power afterwards. Analytics and sorting follow the change, so
    /// they see the new values.
    /// </summary>
    private static void Raise(GearItem gear, AnalyticsActionType what, string source, Action change)
    {
        if (Bag.GetHero(gear.IDOwner) is { } wearer)
            Wardrobe.Change(wearer, change);
        else
            change();
        GameAnalytics.Equipment(gear, what, source);
        Bag.SortingGearItem(gear);
        gear.PostEvent(EventDispatcherIDs.RefreshInventory);
        gear.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    /// <summary>
    /// The percent comes from the blacksmith's level. Both kinds of step carry the result, so the
    /// price shown, checked and spent is the same.
    /// </summary>
    private static int Reduced(int gold) =>
        MathUtils.Reduced(
            gold,
            Tables
                .GetData<BlacksmithBuildingConfig>()
                .GetGoldReducePercent(Player.BuildingUserData.BlacksmithUserData.BuildingData.BuildingLevel)
        );

    /// <summary>
    /// Whatever is neither keepsake nor rune counts as gear, so weapons and rings share the same
    /// tables.
    /// </summary>
    private static Kind KindOf(GearItem gear) =>
        GearLooks.RowOf(gear).Key.EquipmentType switch
        {
            EquipmentType.Soulbound => Soulbound,
            EquipmentType.Rune => Rune,
            _ => Gear,
        };
}
