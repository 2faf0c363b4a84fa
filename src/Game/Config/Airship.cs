using Emberhold.Town.Airship;

namespace Emberhold.Config;

public sealed record AirshipFeatureConfig(int AirshipLevel, int QuestSlot, float QuestTimeReducePercent);

/// <param name="QuestRarityRate">The weight of every voyage of a rarity, Rare first.</param>
public sealed record AirshipQuestRateConfig(int AirshipLevel, float[] QuestRarityRate)
{
    public float GetQuestRate(RarityType rarity) => QuestRarityRate[(int)rarity];
}

public sealed record AirshipQuestItemConfig(
    int QuestId,
    RarityType QuestRarity,
    ResourceDataExtra[] FixedReward,
    string QuestNameKey
);

/// <param name="HeroRarityRequired">The rarity asked of each hero that goes.</param>
/// <param name="TimeRequired">Seconds.</param>
public sealed record AirshipQuestRequireConfig(RarityType QuestRarity, RarityType[] HeroRarityRequired, int TimeRequired);

/// <param name="BonusRate">How often there is a bonus, in percent.</param>
public sealed record AirshipBonusRewardConfig(RarityType QuestRarity, float BonusRate, RewardPoolItem[] BonusReward);

public sealed record AirshipResetPriceConfig(int ResetPriceMin, int ResetPriceIncrease);

/// <summary>A voyage on offer, or one under way.</summary>
public sealed record AirshipQuestData
{
    public int QuestId { get; init; }
    public RarityType QuestRarity { get; init; }
    public ResourceDataExtra[] FixedReward { get; init; } = [];
    public RarityType[] HeroRarityRequired { get; init; } = [];

    /// <summary>The class asked of each hero, drawn when the voyage is offered.</summary>
    public UnitClass[] HeroClassRequired { get; init; } = [];

    /// <summary>Seconds, with the airship's level taken into account.</summary>
    public int TimeRequired { get; init; }
    public string QuestNameKey { get; init; } = "";

    public int GetNumHeroRequired() => HeroRarityRequired.Length;
}

public sealed class AirshipQuestConfig : BaseConfig
{
    private const float UsualBonusRate = 20;

    public AirshipFeatureConfig[] Feature { get; init; } = [];
    public AirshipQuestRateConfig[] QuestRate { get; init; } = [];

    /// <summary>A voyage's id is its place here.</summary>
    public AirshipQuestItemConfig[] QuestItem { get; init; } = [];
    public AirshipQuestRequireConfig[] QuestRequired { get; init; } = [];
    public AirshipBonusRewardConfig[] BonusReward { get; init; } = [];
    public AirshipResetPriceConfig[] ResetPrice { get; init; } = [];

    public AirshipFeatureConfig? GetFeatureConfig(int airshipLevel) =>
        Array.Find(Feature, row => row.AirshipLevel == airshipLevel);

    public AirshipQuestRateConfig? GetQuestRarityRateConfig(int airshipLevel) =>
        Array.Find(QuestRate, row => row.AirshipLevel == airshipLevel);

    public AirshipQuestRequireConfig? GetQuestRequiredConfig(RarityType rarity) =>
        Array.Find(QuestRequired, row => row.QuestRarity == rarity);

    public AirshipBonusRewardConfig? GetBonusRewardConfig(RarityType rarity) =>
        Array.Find(BonusReward, row => row.QuestRarity == rarity);

    public AirshipResetPriceConfig GetResetPrice(int airshipLevel) =>
        ResetPrice[airshipLevel >= 1 && airshipLevel <= ResetPrice.Length ? airshipLevel - 1 : 0];

    public float GetQuestBonusRate(RarityType rarity) => GetBonusRewardConfig(rarity)?.BonusRate ?? UsualBonusRate;

    /// <summary>New voyages by the level's weights. The same one may come twice.</summary>
    public List<AirshipQuestData> GetNewListQuest(int airshipLevel, int questSlot)
    {
        if (GetFeatureConfig(airshipLevel) is not { } feature || GetQuestRarityRateConfig(airshipLevel) is not { } rates)
            return [];
        float[] weights = [.. QuestItem.Select(quest => rates.GetQuestRate(quest.QuestRarity))];
        if (!weights.Any(weight => weight > 0))
            return [];
        return
        [
            .. RandomUtils
                .RandomChoicesFollowingDistribution(weights, Math.Min(questSlot, feature.QuestSlot))
                .Select(id => Offer(id, airshipLevel, null)),
        ];
    }

    /// <summary>Whether it can still be flown: the voyages may have changed since it was drawn.</summary>
    public bool Knows(AirshipQuestUserData saved) =>
        Knows(saved.QuestId)
        && saved.ClassRequired.Length == GetQuestRequiredConfig(QuestItem[saved.QuestId].QuestRarity)?.HeroRarityRequired.Length;

    public bool Knows(int questId) => questId >= 0 && questId < QuestItem.Length;

    /// <summary>A saved offer, as long as the airship's level makes it now.</summary>
    public AirshipQuestData GetAirshipQuestData(AirshipQuestUserData saved, int airshipLevel) =>
        Offer(saved.QuestId, airshipLevel, saved.ClassRequired.Select(value => (UnitClass)value));

    public AirshipQuestData GetAirshipQuestData(AirshipTakenQuestUserData saved, int airshipLevel) =>
        Offer(saved.QuestId, airshipLevel, []);

    public ResourceDataExtra? GetBonusReward(RarityType rarity) =>
        GetBonusRewardConfig(rarity)?.BonusReward is { Length: > 0 } pool
            ? pool[RandomUtils.RandomChoiceFollowingDistribution([.. pool.Select(row => row.Rate)])].Reward
            : null;

    /// <summary>Seconds that a voyage takes, with what the airship's level saves.</summary>
    public int TimeOf(int questId, int airshipLevel)
    {
        float share = (100 - (GetFeatureConfig(airshipLevel)?.QuestTimeReducePercent ?? 0)) / 100;
        return (int)MathF.Round(share * (GetQuestRequiredConfig(QuestItem[questId].QuestRarity)?.TimeRequired ?? 0));
    }

    private AirshipQuestData Offer(int questId, int airshipLevel, IEnumerable<UnitClass>? classes)
    {
        var quest = QuestItem[questId];
        var needs = GetQuestRequiredConfig(quest.QuestRarity) ?? new(quest.QuestRarity, [], 0);
        return new()
        {
            QuestId = questId,
            QuestRarity = quest.QuestRarity,
            FixedReward = quest.FixedReward,
            QuestNameKey = quest.QuestNameKey,
            HeroRarityRequired = needs.HeroRarityRequired,
            HeroClassRequired = [.. classes ?? needs.HeroRarityRequired.Select(_ => (UnitClass)RandomUtils.Range(0, 4))],
            TimeRequired = TimeOf(questId, airshipLevel),
        };
    }
}
