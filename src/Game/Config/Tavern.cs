/*
 * Holds what summons can yield, what they cost and which milestones bring extra rewards. For each
 * kind of summon, TavernBuildingConfig picks the row of a building level through TavernLevels.At,
 * and that row lists possible results with a Rate each. GetListPossibility pulls those rates out
 * in the same order, so an index chosen from the weights also points at the result. Prices and
 * pity milestones are separate tables with one entry per kind.
 */
namespace Emberhold.Config;

/// <summary>Weighted results of a summon at one level of its building.</summary>
public abstract record BaseTavernConfig
{
    /// <summary>
    /// TavernLevels.At goes by array position and does not read this number, so rows must be stored
    /// in rising order from level 1 without gaps.
    /// </summary>
    public int Level { get; init; }
    public ResourceType ResourceType { get; init; }

    /// <summary>The weights, in the order of the results.</summary>
    public abstract float[] GetListPossibility();
}

/// <param name="Rarity">A <see cref="RarityType"/> for any hero of it, or the id of one Legendary hero.</param>
/// <param name="Number">Shards; 50 are the whole hero.</param>
public sealed record TavernHeroSummonConfigItem(int Rarity, int Number, float Rate);

public sealed record TavernEquipmentSummonConfigItem(EquipmentRarity Rarity, EquipmentType Type, float Rate);

/// <summary>
/// Unlike an equipment result, this names a specific Id and a Number as well as the rarity.
/// </summary>
public sealed record TavernSoulboundSummonConfigItem(ResourceType Type, EquipmentRarity Rarity, int Id, int Number, float Rate);

public sealed record TavernEidolonSummonConfigItem(ResourceType Type, int Id, int Number, float Rate);

/// <summary>
/// Rarity is a plain int here, not the EquipmentRarity of the soulbound rows.
/// </summary>
public sealed record TavernPetSummonConfigItem(ResourceType Type, int Rarity, int Id, int Number, float Rate);

public sealed record TavernHeroLevelConfigItem : BaseTavernConfig
{
    public TavernHeroSummonConfigItem[] SummonHeroData { get; init; } = [];

    /// <summary>
    /// Keeps the order of SummonHeroData; sorting or filtering here would make a drawn index point
    /// at the wrong result. The array is new on each call.
    /// </summary>
    public override float[] GetListPossibility() => [.. SummonHeroData.Select(row => row.Rate)];
}

public sealed record TavernEquipmentLevelConfigItem : BaseTavernConfig
{
    public TavernEquipmentSummonConfigItem[] SummonEquipmentData { get; init; } = [];

    /// <summary>
    /// Index i belongs to SummonEquipmentData[i], and the rates are passed on as written, without
    /// being normalized.
    /// </summary>
    public override float[] GetListPossibility() => [.. SummonEquipmentData.Select(row => row.Rate)];
}

public sealed record TavernSoulboundLevelConfigItem : BaseTavernConfig
{
    public TavernSoulboundSummonConfigItem[] SummonSoulboundData { get; init; } = [];

    public override float[] GetListPossibility() => [.. SummonSoulboundData.Select(row => row.Rate)];
}

public sealed record TavernEidolonLevelConfigItem : BaseTavernConfig
{
    public TavernEidolonSummonConfigItem[] SummonEidolonData { get; init; } = [];

    public override float[] GetListPossibility() => [.. SummonEidolonData.Select(row => row.Rate)];
}

public sealed record TavernPetLevelConfigItem : BaseTavernConfig
{
    public TavernPetSummonConfigItem[] SummonPetData { get; init; } = [];

    public override float[] GetListPossibility() => [.. SummonPetData.Select(row => row.Rate)];
}

/// <summary>
/// Levels count from 1 and array indexes from 0. With three rows, level 2 gives index 1, level 9
/// gives index 2, and level 0 is raised to 1 and gives index 0. The table needs at least one row,
/// because Math.Clamp throws when its maximum falls below its minimum.
/// </summary>
public static class TavernLevels
{
    /// <summary>The row of a building's level. Beyond the last one the last holds.</summary>
    public static T At<T>(this T[] rows, int level)
        where T : BaseTavernConfig => rows[Math.Clamp(level, 1, rows.Length) - 1];
}

/// <summary>What summons give, by the level of the tavern, the altar or the pet tree.</summary>
public sealed class TavernBuildingConfig : BaseConfig
{
    public TavernHeroLevelConfigItem[] HeroDatas { get; init; } = [];
    public TavernEquipmentLevelConfigItem[] EquipmentDatas { get; init; } = [];
    public TavernEidolonLevelConfigItem[] EidolonDatas { get; init; } = [];
    public TavernSoulboundLevelConfigItem[] SoulboundDatas { get; init; } = [];
    public TavernPetLevelConfigItem[] PetDatas { get; init; } = [];

    /// <summary>
    /// Throws on an empty table, like the other getters here, so the data must be loaded before a
    /// summon asks for it.
    /// </summary>
    public TavernHeroLevelConfigItem GetHero(int level) => HeroDatas.At(level);

    public TavernEquipmentLevelConfigItem GetEquipment(int level) => EquipmentDatas.At(level);

    public TavernEidolonLevelConfigItem GetEidolon(int level) => EidolonDatas.At(level);

    public TavernSoulboundLevelConfigItem GetSoulbound(int level) => SoulboundDatas.At(level);

    public TavernPetLevelConfigItem GetPet(int level) => PetDatas.At(level);
}

/// <param name="PriceConvert">What a missing ticket costs.</param>
public sealed record SummonPrice(
    int NumberFreePerDay,
    ResourceData SingleSummonPrice,
    ResourceData MultipleSummonPrice,
    ResourceData PriceConvert
)
{
    /// <summary>
    /// Returns the price as the row has it, without multiplying by count: a count of 1 gives the
    /// single price, and one of SUMMON_10 or more gives the multiple price once.
    /// </summary>
    public ResourceData Of(int count) => count < ConfigStatic.SUMMON_10 ? SingleSummonPrice : MultipleSummonPrice;
}

public sealed class TavernSummonPriceConfig : BaseConfig
{
    public required SummonPrice SummonHeroDatas { get; init; }
    /// <summary>
    /// A rate-up summon has a full price entry of its own, so changing the ordinary hero price
    /// leaves this one as it is.
    /// </summary>
    public required SummonPrice RateUpHeroDatas { get; init; }
    public required SummonPrice SummonEquipmentDatas { get; init; }
    public required SummonPrice SummonEidolonDatas { get; init; }
    public required SummonPrice RateUpEidolonDatas { get; init; }
    public required SummonPrice SummonSoulboundDatas { get; init; }
    public required SummonPrice SummonPetDatas { get; init; }
}

/// <summary>So many summons bring a chest.</summary>
public sealed record PityConfig(int Milestone, ResourceDataExtra[] PityReward);

public sealed class TavernSummonPityConfig : BaseConfig
{
    /// <summary>
    /// Every kind must be present in the data, since a required member has no fallback.
    /// </summary>
    public required PityConfig HeroPityConfig { get; init; }
    public required PityConfig EquipmentPityConfig { get; init; }
    public required PityConfig EidolonPityConfig { get; init; }
    public required PityConfig SoulboundPityConfig { get; init; }
    public required PityConfig PetPityConfig { get; init; }
}
