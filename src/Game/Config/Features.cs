using Emberhold.Core;

namespace Emberhold.Config;

public enum ConditionType { None = 0, BuildingLevel = 1, AccountLevel = 2, CampaignStage = 3, Day = 4 }

/// <summary>What opens something: a building's level, the account's, or a cleared stage.</summary>
public sealed record FeatureUnlockConditionData(ConditionType ConditionType, int ConditionValue, int ConditionData);
public sealed record FeatureUnlockConditionItem(FeatureType FeatureType, FeatureUnlockConditionData ConditionalData);

public sealed class FeatureUnlockConditionConfig : BaseConfig
{
    public FeatureUnlockConditionItem[] Conditions { get; init; } = [];

    /// <summary>Null for a feature that is always open.</summary>
    public FeatureUnlockConditionData? GetUnlockConditionData(FeatureType featureType) =>
        Array.Find(Conditions, item => item.FeatureType == featureType)?.ConditionalData;
}
