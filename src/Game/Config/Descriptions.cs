/*
 * Builds the texts that describe items and campaign objectives, mostly by picking a localized
 * string by type and filling in numbers from the tables. GetDescItem is the entry for items and
 * hands berries to GetBerryDes and seeds to GetSeedDes. Both of these look up the berry's row in
 * BerryFarmBuildingConfig and end in Feed, which names the stat that the berry raises. Nothing is
 * stored between calls, and a case without a text gives an empty string.
 */
namespace Emberhold.Config;

/// <summary>What things are good for and what stages ask, in words and with the numbers of their tables.</summary>
public static class Descriptions
{
    /// <summary>
    /// A null item has a null type and so ends in the last arm with an empty text. Fragments and
    /// berries carry their kind or rarity in ExtendData, so one that is a plain ResourceData ends
    /// there as well.
    /// </summary>
    public static string GetDescItem(ResourceData? item) =>
        item?.ResourceType switch
        {
            ResourceType.Money => Utils.MoneyIsSeedBerry(item.MoneyType)
                ? GetSeedDes(item.MoneyType)
                : LocalizeUtils.GetDescConsumable(item.MoneyType),
            ResourceType.Hero => LocalizeUtils.GetHeroStory(item.ResourceId),
            ResourceType.Pet => LocalizeUtils.GetPetStory(item.ResourceId),
            ResourceType.Eidolon => LocalizeUtils.GetQuoteEidolon(item.ResourceId),
            ResourceType.Fragment when item is ResourceDataExtra extra => LocalizeUtils.GetDescFragment(
                (FragmentType)extra.ExtendData
            ),
            ResourceType.ItemSelect => LocalizeUtils.GetChestDes(item.ResourceId),
            ResourceType.Skin => LocalizeUtils.GetDescSkin(item.ResourceId),
            ResourceType.ItemChoose => LocalizeUtils.GetText("items/item_choose_desc"),
            ResourceType.Berry when item is ResourceDataExtra extra => GetBerryDes(
                (BerryType)item.ResourceId,
                (RarityType)extra.ExtendData
            ),
            ResourceType.ItemRandom => LocalizeUtils.GetText("items/item_desc_name_99"),
            _ => "",
        };

    /// <summary>
    /// A berry without a row gives an empty text, without even the rarity line.
    /// </summary>
    public static string GetBerryDes(BerryType berry, RarityType rarity) =>
        Tables.GetData<BerryFarmBuildingConfig>().GetBerryConfig(berry) is { } row
            ? $"{LocalizeUtils.GetRarityWithColor(rarity)}\n"
                + Feed(berry, $"<color=red>{Texts.Show($"{row.GetBuffValue(rarity)}{Percent(berry)}")}</color>")
            : "";

    /// <summary>
    /// The same number reads as 5% for a percent berry and as 5 for a flat one.
    /// </summary>
    private static string Percent(BerryType berry) => Utils.IsBerryPercent(berry) ? "%" : "";

    /// <summary>What a pet gets from a berry.</summary>
    private static string Feed(BerryType berry, string value)
    {
        // The add and percent berries of a stat share its name; the sign after the value is what
        // sets them apart. Any berry not listed here is described as raising Damage.
        var stat = berry switch
        {
            BerryType.BerryHpAdd or BerryType.BerryHpPercent => StatType.Health,
            BerryType.BerryArmorAdd or BerryType.BerryArmorPercent => StatType.Armor,
            BerryType.BerryMresAdd or BerryType.BerryMresPercent => StatType.Resistance,
            _ => StatType.Damage,
        };
        // The value comes with its colour tags already on: red from GetBerryDes, one colour for
        // each rarity from GetSeedDes.
        return LocalizeUtils.GetFormattedText(
            "items/berry_buff_desc",
            value,
            $"<color=red>{LocalizeUtils.GetStatName(stat)}</color>"
        );
    }

    /// <summary>Which berry a seed grows, how often how good a one, and what that does.</summary>
    public static string GetSeedDes(MoneyType seed)
    {
        if (Tables.GetData<BerryFarmBuildingConfig>().GetBerryConfig(seed) is not { } row)
            return "";
        // Writes one part per BuffConfig row in that row's rarity colour. All three uses walk the
        // rows in the same order, so the second rate, the second rarity and the second value
        // belong together: rates of 70 and 30 read as 70%/30%.
        string Each(Func<BerryBuffConfig, string> what) =>
            string.Join(
                '/',
                row.BuffConfig.Select(buff => $"<color={Utils.GetColorByRarity(buff.RarityType)}>{what(buff)}</color>")
            );
        return LocalizeUtils.GetFormattedText(
                "items/seed_berry_desc",
                $"<color=red>{LocalizeUtils.GetBerryName(row.BerryType)}</color>",
                Each(buff => Texts.Show($"{buff.Rate}%")),
                Each(buff => LocalizeUtils.GetRarity(buff.RarityType))
            )
            + "\n"
            + Feed(row.BerryType, Each(buff => Texts.Show($"{buff.BuffValue}{Percent(row.BerryType)}")));
    }

    /// <summary>
    /// ValueCondition changes its meaning with the type: mostly it is the number put into the text,
    /// for CompletedWithoutClassHero it is cast to a UnitClass and shown by name, and for
    /// KilledStageBoss it is not read. A type without an arm gives an empty text.
    /// </summary>
    public static string GetDescObjectiveCampaign(ConditionStar condition) =>
        condition.ConditionType switch
        {
            ConditionStarCampaign.KilledStageBoss => LocalizeUtils.GetText("map/objective_killed_boss"),
            ConditionStarCampaign.CompletedInTime => LocalizeUtils.GetFormattedText(
                "map/objective_complete_stage_in_time",
                condition.ValueCondition
            ),
            ConditionStarCampaign.CompletedWithHp => LocalizeUtils.GetFormattedText(
                "map/objective_complete_with_hp",
                condition.ValueCondition
            ),
            ConditionStarCampaign.CompletedWithNumberHero => LocalizeUtils.GetFormattedText(
                "map/objective_complete_with_number_hero",
                condition.ValueCondition
            ),
            ConditionStarCampaign.CompletedWithoutClassHero => LocalizeUtils.GetFormattedText(
                "map/objective_complete_without_hero",
                LocalizeUtils.GetClassHeroName((UnitClass)condition.ValueCondition)
            ),
            ConditionStarCampaign.KillAtLeastEnemy => LocalizeUtils.GetFormattedText(
                "map/objective_kill_at_least_enemy",
                condition.ValueCondition
            ),
            ConditionStarCampaign.CutTree => LocalizeUtils.GetFormattedText("map/objective_cut_tree", condition.ValueCondition),
            _ => "",
        };
}
