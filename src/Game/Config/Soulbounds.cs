/*
 * Describes soulbound items and the tables for raising them. Each item has a record type whose
 * constructor names its effect numbers and hands them to SoulboundData, which stores them in the
 * order in which the item's text needs them. GetSoulboundDesc later formats that stored array, so
 * the text follows the constructor call and not the parameter order. SoulboundDataConfig yields
 * the effect of one item, while the enhance and promote tables are searched by equipment rarity
 * and give null when no row fits.
 */
using System.Text.Json.Serialization;

namespace Emberhold.Config;

/// <summary>
/// What a soulbound item does in battle. The general ones suit everybody; item 600500 + n changes a skill of hero 3001 + n.
/// Each item has a row type of its own.
/// </summary>
[JsonConverter(typeof(KindConverter<SoulboundData>))]
public abstract record SoulboundData
{
    /// <summary>
    /// Filled once by the constructor. A copy made with a with-expression keeps this same array, so
    /// changing a number that way alters the property but not the text. Record equality compares
    /// the array by reference, so two separately built rows with the same numbers are generally
    /// unequal.
    /// </summary>
    private readonly float[] told;

    /// <summary>
    /// The position of an argument decides which placeholder it fills. Whole numbers are widened to
    /// float on the way in.
    /// </summary>
    protected SoulboundData(params float[] told) => this.told = told;

    public int SoulboundId { get; init; }
    /// <summary>
    /// Reads 0 when the data names no hero.
    /// </summary>
    public int VictimHero { get; init; }
    public int VictimSkill { get; init; }

    /// <summary>The numbers for the text's placeholders; they don't depend on the item's level.</summary>
    public string[] GetSoulboundDesc(int level) =>
        told is [] ? [.. Enumerable.Repeat("", SkillText.MostValues)] : [.. told.Select(value => SkillText.Value(value))];
}

/// <summary>The effect of one item.</summary>
public sealed class SoulboundDataConfig : BaseConfig
{
    public SoulboundData[] DataItems { get; init; } = [];

    /// <summary>
    /// Reads the first entry alone and ignores later ones; an empty table gives null.
    /// </summary>
    public SoulboundData? GetData() => DataItems.FirstOrDefault();
}

public sealed record Soulbound500500DataItem(float HealPercent) : SoulboundData(HealPercent);

public sealed record Soulbound500501DataItem(float HpTriggerPercent, float ArmorBuffPercent)
    : SoulboundData(HpTriggerPercent, ArmorBuffPercent);

public sealed record Soulbound500502DataItem(float HpTriggerPercent, float ShieldPercent)
    : SoulboundData(HpTriggerPercent, ShieldPercent);

public sealed record Soulbound500503DataItem(float HpTriggerPercent, float CritDamageBuffPercent)
    : SoulboundData(HpTriggerPercent, CritDamageBuffPercent);

public sealed record Soulbound500504DataItem(float MagicDmgBuff) : SoulboundData(MagicDmgBuff);

public sealed record Soulbound500505DataItem(float MagicTakenReduce) : SoulboundData(MagicTakenReduce);

public sealed record Soulbound500506DataItem(float PhysicTakenReduce) : SoulboundData(PhysicTakenReduce);

public sealed record Soulbound500507DataItem(float HpTriggerPercent, float AspdBuffPercent)
    : SoulboundData(HpTriggerPercent, AspdBuffPercent);

public sealed record Soulbound500508DataItem(float HpTriggerPercent, float MagicResBuffPercent)
    : SoulboundData(HpTriggerPercent, MagicResBuffPercent);

/// <summary>
/// The buff comes before the threshold here, the reverse of the other HpTriggerPercent items:
/// HpTriggerPercent 30 and AtkBuffPercent 12 are told as 12, 30.
/// </summary>
public sealed record Soulbound500509DataItem(float HpTriggerPercent, float AtkBuffPercent)
    : SoulboundData(AtkBuffPercent, HpTriggerPercent);

public sealed record Soulbound600500DataItem(float HpTriggerPercent) : SoulboundData(HpTriggerPercent);

/// <summary>
/// Cooldown must be a whole number in the data, though it is stored beside the chance as a float.
/// </summary>
public sealed record Soulbound600501DataItem(float TriggerChance, int Cooldown) : SoulboundData(TriggerChance, Cooldown);

public sealed record Soulbound600502DataItem(float TriggerChance, float ArmorPenetration)
    : SoulboundData(TriggerChance, ArmorPenetration);

public sealed record Soulbound600503DataItem(float ShieldPercent, float Duration) : SoulboundData(ShieldPercent, Duration);

public sealed record Soulbound600504DataItem(float DmgBuffPercent) : SoulboundData(DmgBuffPercent);

public sealed record Soulbound600505DataItem(float BuffMultiple) : SoulboundData(BuffMultiple);

public sealed record Soulbound600506DataItem(float ResistanceReducePercent, int Duration)
    : SoulboundData(ResistanceReducePercent, Duration);

/// <summary>
/// The threshold sits between the two multipliers in the text: NormalMultiply 2, TriggerMultiply 3
/// and HpTrigger 40 are told as 2, 40, 3.
/// </summary>
public sealed record Soulbound600507DataItem(float NormalMultiply, float TriggerMultiply, float HpTrigger)
    : SoulboundData(NormalMultiply, HpTrigger, TriggerMultiply);

public sealed record Soulbound600508DataItem(float TriggerChance, float DamageMultiply)
    : SoulboundData(TriggerChance, DamageMultiply);

public sealed record Soulbound600509DataItem(float SilentDuration, float ExecuteMinionHp, float ExecuteBossHp)
    : SoulboundData(SilentDuration, ExecuteMinionHp, ExecuteBossHp);

public sealed record Soulbound600510DataItem(int ExtendTarget) : SoulboundData(ExtendTarget);

public sealed record Soulbound600511DataItem(float BonusDmg) : SoulboundData(BonusDmg);

public sealed record Soulbound600512DataItem(int ImmortalDuration) : SoulboundData(ImmortalDuration);

public sealed record Soulbound600513DataItem(float ExtendTime) : SoulboundData(ExtendTime);

public sealed record Soulbound600514DataItem(int BonusBlockHit) : SoulboundData(BonusBlockHit);

/// <summary>
/// Armor is told before resistance, and both bonuses before both maximums. BonusRes 1, BonusResMax
/// 10, BonusArmor 2 and BonusArmorMax 20 become 2, 1, 20, 10.
/// </summary>
public sealed record Soulbound600515DataItem(float BonusRes, float BonusResMax, float BonusArmor, float BonusArmorMax)
    : SoulboundData(BonusArmor, BonusRes, BonusArmorMax, BonusResMax);

public sealed record Soulbound600516DataItem(float ExtendCooldown) : SoulboundData(ExtendCooldown);

public sealed record Soulbound600517DataItem(int NumberBuff, float ReduceCooldown) : SoulboundData(NumberBuff, ReduceCooldown);

public sealed record Soulbound600518DataItem(float BuffMultiply) : SoulboundData(BuffMultiply);

public sealed record Soulbound600519DataItem(float HpTrigger, float BonusExecutePercent)
    : SoulboundData(HpTrigger, BonusExecutePercent);

/// <summary>
/// Both numbers are int here, while the same names in Soulbound600524DataItem are float.
/// </summary>
public sealed record Soulbound600520DataItem(int HpTrigger, int BonusDmg) : SoulboundData(HpTrigger, BonusDmg);

public sealed record Soulbound600521DataItem(float BonusDmgPercent, float FreezeDuration)
    : SoulboundData(BonusDmgPercent, FreezeDuration);

public sealed record Soulbound600522DataItem(int ExtendDmgBlock) : SoulboundData(ExtendDmgBlock);

public sealed record Soulbound600523DataItem(float ShieldValue) : SoulboundData(ShieldValue);

public sealed record Soulbound600524DataItem(float HpTrigger, float BonusDmg) : SoulboundData(HpTrigger, BonusDmg);

public sealed record Soulbound600525DataItem(float ExtendTime) : SoulboundData(ExtendTime);

public sealed record Soulbound600526DataItem(float TriggerPercent, int Stack, float ExtendTime)
    : SoulboundData(TriggerPercent, Stack, ExtendTime);

public sealed record Soulbound600527DataItem(int ExtendHit, float ExtendTime) : SoulboundData(ExtendHit, ExtendTime);

public sealed record Soulbound600528DataItem(float ExtendTime) : SoulboundData(ExtendTime);

/// <summary>
/// Has no numbers, so the stored array is empty and GetSoulboundDesc returns SkillText.MostValues
/// empty strings instead of formatted values.
/// </summary>
public sealed record Soulbound600529DataItem() : SoulboundData;

public sealed record Soulbound600530DataItem(int ExtendHit) : SoulboundData(ExtendHit);

public sealed record Soulbound600531DataItem(float DmgAdd, float Duration) : SoulboundData(DmgAdd, Duration);

public sealed class SoulboundEnhanceConfig : BaseConfig
{
    public EquipmentEnhanceItem[] EnhanceItems { get; init; } = [];

    /// <summary>
    /// Returns the first row of that rarity, so a second row for the same rarity would never be
    /// found. Callers must handle null.
    /// </summary>
    public EquipmentEnhanceItem? GetEnhanceConfig(EquipmentRarity equipmentRarity) =>
        Array.Find(EnhanceItems, item => item.EquipmentRarity == equipmentRarity);
}

public sealed class SoulboundPromoteConfig : BaseConfig
{
    public EquipmentPromoteItem[] PromoteItems { get; init; } = [];

    /// <summary>
    /// Searches as GetEnhanceConfig does, with null for a rarity that has no row.
    /// </summary>
    public EquipmentPromoteItem? GetPromoteConfig(EquipmentRarity equipmentRarity) =>
        Array.Find(PromoteItems, item => item.EquipmentRarity == equipmentRarity);
}

public sealed class SoulboundSubStatConfig : BaseConfig
{
    /// <summary>
    /// Has no lookup of its own; callers search the rows themselves, and an unset table is empty,
    /// not null.
    /// </summary>
    public EquipmentSubStatConfigItem[] SubStats { get; init; } = [];
}
