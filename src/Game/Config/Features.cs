namespace Emberhold.Config;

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
