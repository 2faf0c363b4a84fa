/*
 * Tests unlock conditions against the player's progress and words what is still missing. The
 * public WhatIsMissing overloads look up or build a condition and hand it to the private one,
 * which asks CheckUnlock and returns null once it is met. CheckFeatureUnlock turns that null into
 * true. Nothing is kept between calls, so an answer holds only for the progress of that moment.
 */
using Emberhold.Config;

namespace Emberhold.Shared;

/// <summary>Whether the player has come far enough for something.</summary>
public static class FeatureUnlockUtils
{
    /// <summary>Features without a condition are open. On demand a toast says what is missing.</summary>
    public static bool CheckFeatureUnlock(FeatureType feature, bool isShowPopup = false)
    {
        string? missing = WhatIsMissing(feature);
        // An empty text shows no toast, yet still counts as locked below, where only null means
        // open.
        if (isShowPopup && missing is { Length: > 0 })
            PopupUtils.ShowToastMessage(missing);
        return missing == null;
    }

    /// <summary>What the player has to do first; null when the feature is open.</summary>
    public static string? WhatIsMissing(FeatureType feature) =>
        Tables.GetData<FeatureUnlockConditionConfig>().GetUnlockConditionData(feature) is { } condition
            ? WhatIsMissing(condition, LocalizeUtils.GetNameFeature(feature))
            : null;

    /// <summary>The same for what opens with a stage.</summary>
    public static string? WhatIsMissing(int map, int stage, string what) =>
        WhatIsMissing(
            new(ConditionType.CampaignStage, MathUtils.CalculateStageId(map, stage, DifficultType.Normal), 0),
            LocalizeUtils.GetText(what)
        );

    /// <summary>Conditions by day belong to their events, which know the day.</summary>
    public static bool CheckUnlock(ConditionType type, int value, int data)
    {
        // Only BuildingLevel reads data, as the building's type. A building without upgrade data
        // gives null, and null >= value is false, so it stays locked even for level 0.
        return type switch
        {
            ConditionType.None => true,
            ConditionType.BuildingLevel => Player.GetBuildingUpgradeDataByType((TypeBuilding)data)?.BuildingLevel >= value,
            ConditionType.AccountLevel => Player.InfoUserData.PlayerLevel >= value,
            ConditionType.CampaignStage => Player.CampaignUserData.StageClear(value),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "Nobody here can test this condition."),
        };
    }

    private static string? WhatIsMissing(FeatureUnlockConditionData condition, string what)
    {
        if (CheckUnlock(condition.ConditionType, condition.ConditionValue, condition.ConditionData))
            return null;
        // An empty name stays empty, so that no colour markup is wrapped around nothing.
        string name = what == "" ? "" : Utils.ChangeColorOrange(what);
        if (condition.ConditionType == ConditionType.AccountLevel)
            return LocalizeUtils.GetFormattedText(
                "toast_message/reach_level_x_to_unlock_feature_y",
                condition.ConditionValue,
                name
            );
        if (condition.ConditionType == ConditionType.BuildingLevel)
        {
            string building = Utils.ChangeColorOrange(LocalizeUtils.GetNameBuilding((TypeBuilding)condition.ConditionData));
            return LocalizeUtils.GetFormattedText(
                "toast_message/reach_building_x_level_y_unlock_feature_z",
                building,
                condition.ConditionValue,
                name
            );
        }
        // Only CampaignStage gets this far: None is met at once, and types unknown to CheckUnlock
        // have thrown. Its value holds map, stage and difficulty in one number.
        var (map, stage, difficult) = MathUtils.DecompressBattleIdCampaign(condition.ConditionValue);
        // Map 3, stage 5 reads "3-5"; on Hard the difficulty's name follows after a space.
        string place = $"{map}-{stage}{(difficult == DifficultType.Hard ? $" {LocalizeUtils.GetNameDifficult(difficult)}" : "")}";
        return LocalizeUtils.GetFormattedText("toast_message/clear_stage_x_to_unlock_y", Utils.ChangeColorOrange(place), name);
    }
}
