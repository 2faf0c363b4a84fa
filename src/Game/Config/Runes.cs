/*
 * Holds the tables for runes: the effect of a set, and the rows for enhancing, promoting and sub
 * stats. Each effect is a record derived from RuneBuffData, which hands its numbers to the base
 * constructor a second time, so that GetBuffDesc can write them into a text without knowing the
 * concrete type. Enhance and promote rows reuse the equipment types and are found by rarity.
 */
using System.Text.Json.Serialization;

namespace Emberhold.Config;

/// <summary>What wearing a whole set of runes does in battle. Each set has a row type of its own.</summary>
[JsonConverter(typeof(KindConverter<RuneBuffData>))]
public abstract record RuneBuffData
{
    /// <summary>
    /// Filled once by the constructor. A copy made with "with" shares this array, so a number
    /// changed that way doesn't reach the text.
    /// </summary>
    private readonly float[] told;

    /// <summary>
    /// The order of the arguments is the order of the placeholders: the first number fills {0}, the
    /// second {1}.
    /// </summary>
    protected RuneBuffData(params float[] told) => this.told = told;

    /// <summary>The set, by which its text is found.</summary>
    public int BuffId { get; init; }

    /// <summary>The numbers for the text's placeholders.</summary>
    public string[] GetBuffDesc() => [.. told.Select(value => SkillText.Value(value))];
}

/// <summary>The effect of one set.</summary>
public sealed class RuneBuffConfig : BaseConfig
{
    public RuneBuffData[] DataItems { get; init; } = [];

    /// <summary>
    /// Takes the first row and ignores later ones; null when the table is empty.
    /// </summary>
    public RuneBuffData? GetData() => DataItems.FirstOrDefault();
}

public sealed record Rune50104BuffDataItem(float DmgBuffPercent) : RuneBuffData(DmgBuffPercent);

public sealed record Rune50204BuffDataItem(float DmgReducePercent) : RuneBuffData(DmgReducePercent);

public sealed record Rune50304BuffDataItem(float DmgReducePercent) : RuneBuffData(DmgReducePercent);

public sealed record Rune50404BuffDataItem(float ShieldPercent) : RuneBuffData(ShieldPercent);

public sealed record Rune50504BuffDataItem(float DmgBonusPercent) : RuneBuffData(DmgBonusPercent);

public sealed record Rune50604BuffDataItem(float ArmorPen, float ResPen, float Duration)
    : RuneBuffData(ArmorPen, ResPen, Duration);

public sealed record Rune50704BuffDataItem(float DmgBuffPercent, float Duration) : RuneBuffData(DmgBuffPercent, Duration);

public sealed record Rune50804BuffDataItem(float HpTrigger, float HealBuff) : RuneBuffData(HpTrigger, HealBuff);

/// <summary>
/// The int is widened to float for the base; a HitBlock of 3 still reads "3", because the number
/// format drops empty decimals.
/// </summary>
public sealed record Rune50904BuffDataItem(int HitBlock, float Cooldown) : RuneBuffData(HitBlock, Cooldown);

public sealed record Rune51004BuffDataItem(float Range, float CooldownReduce) : RuneBuffData(Range, CooldownReduce);

public sealed class RuneEnhanceConfig : BaseConfig
{
    public EquipmentEnhanceItem[] EnhanceConfig { get; init; } = [];

    /// <summary>
    /// Null when no row has this rarity, so callers must check before they use the result.
    /// </summary>
    public EquipmentEnhanceItem? GetEnhanceConfig(EquipmentRarity equipmentRarity) =>
        Array.Find(EnhanceConfig, item => item.EquipmentRarity == equipmentRarity);
}

public sealed class RunePromoteConfig : BaseConfig
{
    public EquipmentPromoteItem[] PromoteItems { get; init; } = [];

    public EquipmentPromoteItem? GetPromoteConfig(EquipmentRarity equipmentRarity) =>
        Array.Find(PromoteItems, item => item.EquipmentRarity == equipmentRarity);
}

public sealed class RuneSubStatConfig : BaseConfig
{
    public EquipmentSubStatConfigItem[] SubStats { get; init; } = [];
}
