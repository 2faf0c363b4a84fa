/*
 * Turns a FeatureUnlock into a row of icon, name and value: Line for what a level will bring,
 * Reached for what it has brought. Both ask IsCapacity whether there is a number to show or just a
 * sign, and leave icon and name to Named. Value picks the way a number is written by the feature's
 * type. Its ranges follow the numeric order of FeatureType, so a member added between their ends
 * is shown as a percentage too.
 */
using Emberhold.Config;

namespace Emberhold.Town;

/// <summary>What a new level of a building brings, in a picture and a few words.</summary>
public static class FeatureLooks
{
    /// <summary>
    /// A capacity that goes from 3 to 5 shows 3, an arrow and 5; a TitleParam that is not empty
    /// stands in for the 3. Anything else is just called new.
    /// </summary>
    public static Row Line(FeatureUnlock feature) =>
        Named(
            feature,
            !IsCapacity(feature)
                ? new Label("common/new", Style.Value, Tint.Good)
                : new Row(gap: 10)
                {
                    new Label(
                        feature.TitleParam != "" ? feature.TitleParam : Value(feature.FeatureType, feature.ValueOld),
                        Style.Value
                    ),
                    new Icon("next", 36),
                    new Label(Value(feature.FeatureType, feature.ValueNew), Style.Value, Tint.Good),
                }
        );

    /// <summary>What it has brought by now.</summary>
    public static Row Reached(FeatureUnlock feature) =>
        Named(
            feature,
            IsCapacity(feature) ? new Label(Value(feature.FeatureType, feature.ValueNew), Style.Value) : new Icon("done", 44)
        );

    /// <summary>A single seat is just open, or not.</summary>
    private static bool IsCapacity(FeatureUnlock feature) =>
        feature.FeatureUnlockType == FeatureUnlockType.UnlockCapacity
        && feature.FeatureType is not (FeatureType.Eidolon1st or FeatureType.Eidolon2nd or FeatureType.PetSlot1st);

    private static Row Named(FeatureUnlock feature, Widget value)
    {
        // For UnlockBuilding, ValueNew is no amount but the number of a TypeBuilding, and icon and
        // name come from that house. For other kinds house stays null and the feature gives both.
        TypeBuilding? house =
            feature.FeatureUnlockType == FeatureUnlockType.UnlockBuilding ? (TypeBuilding)(int)feature.ValueNew : null;
        return new()
        {
            new Icon(house is { } opened ? House.Of(opened).Icon : $"IconFeature/{feature.IconFeature}", 56),
            new Label(
                house is { } built ? LocalizeUtils.GetNameBuilding(built) : LocalizeUtils.GetNameFeature(feature.FeatureType)
            ).Grow(),
            value,
        };
    }

    /// <summary>A number, a share or a time.</summary>
    public static string Value(FeatureType feature, float value) =>
        feature switch
        {
            FeatureType.BerryPlantingReduceTime => Texts.Time(value),
            >= FeatureType.HeroGachaRateUpEpic
            and <= FeatureType.GearGachaRateUpUltimate
            or FeatureType.DecreaseGoldUpgradeEquipment
            or FeatureType.GachaEidolonRateUp
            or FeatureType.GachaWholeEidolonRateUp
            or FeatureType.IncreaseAppearDiscountItem
            or FeatureType.ExpeditionTimeReducePercent
            or FeatureType.AcademyDecreaseResearchGold
            or FeatureType.AcademyDecreaseResearchWood
            or (>= FeatureType.PetReduceEnhanceFood and <= FeatureType.PetIncreaseRateLegend) => Texts.Show(
                $"{Texts.Number(value)}%"
            ),
            _ => Texts.Number(value),
        };
}
