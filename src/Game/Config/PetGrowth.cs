using Emberhold.Units;

namespace Emberhold.Config;

/// <summary>What a pet lends to its team from a level on. Percentages are whole and act on the total.</summary>
public sealed record LevelStatBuff(int Level, BuffStatConfig[] BuffStat);

public sealed record PetLevelBuff(int PetId, LevelStatBuff[] LevelConfig);

/// <summary>The sum of many buffs on one stat.</summary>
public sealed record BuffCombineStat(StatType StatType, float ValueAdd, float ValuePercent);

/// <summary>One promotion of a pet: the skill (from 1) that it unlocks or raises, and its price.</summary>
public sealed record PromotePetLevelConfig(int Level, PromoteType PromoteType, int Value, int GoldRequire, int FragmentRequire)
{
    public static readonly PromotePetLevelConfig None = new(0, PromoteType.None, 0, 0, 0);
}

public sealed record PetUpgradeCost(int Level, int GoldRequire, int ExpRequire);

/// <summary>The most that eaten berries of one kind may add to a pet.</summary>
public sealed record PetStatCapData(BerryType BerryType, float CapValue)
{
    public StatType GetStatType() =>
        BerryType switch
        {
            BerryType.BerryArmorAdd or BerryType.BerryArmorPercent => StatType.Armor,
            BerryType.BerryMresAdd or BerryType.BerryMresPercent => StatType.Resistance,
            BerryType.BerryAtkAdd or BerryType.BerryAtkPercent => StatType.Damage,
            _ => StatType.Health,
        };

    public bool IsPercent() =>
        BerryType
            is BerryType.BerryHpPercent
                or BerryType.BerryArmorPercent
                or BerryType.BerryMresPercent
                or BerryType.BerryAtkPercent;
}

public sealed record StatCapConfig(
    int PetId,
    float HpAdd = 0,
    float HpPercent = 0,
    float ArmorAdd = 0,
    float ArmorPercent = 0,
    float MresAdd = 0,
    float MresPercent = 0,
    float AtkAdd = 0,
    float AtkPercent = 0
)
{
    private float[] Caps => [HpAdd, HpPercent, ArmorAdd, ArmorPercent, MresAdd, MresPercent, AtkAdd, AtkPercent];

    public PetStatCapData? GetStatCap(BerryType berryType) =>
        Enum.IsDefined(berryType) && berryType != BerryType.None ? new(berryType, Caps[(int)berryType]) : null;

    public List<PetStatCapData> GetListStatCap() =>
        [.. Caps.Select((cap, berry) => new PetStatCapData((BerryType)berry, cap)).Where(cap => cap.CapValue > 0)];
}

/// <summary>What one pet lends by its level.</summary>
public sealed class PetBaseLevelBuffConfig : BaseConfig
{
    public PetLevelBuff[] Config { get; init; } = [];

    public Dictionary<StatType, BuffCombineStat> GetTotalBuff(int level) => PetBuffs.Sum(Config.FirstOrDefault(), level);
}

/// <summary>What each pet lends by its promotion.</summary>
public sealed class PetPromoteBuffConfig : BaseConfig
{
    public PetLevelBuff[] PromoteConfig { get; init; } = [];

    public Dictionary<StatType, BuffCombineStat> GetTotalBuff(int petId, int promote) =>
        PetBuffs.Sum(Array.Find(PromoteConfig, item => item.PetId == petId), promote);
}

/// <summary>The steps of pets by rarity; row i is the step from promotion i to i + 1.</summary>
public sealed class PetPromoteConfig : BaseConfig
{
    public PromotePetLevelConfig[] ConfigRare { get; init; } = [];
    public PromotePetLevelConfig[] ConfigEpic { get; init; } = [];
    public PromotePetLevelConfig[] ConfigUnique { get; init; } = [];
    public PromotePetLevelConfig[] ConfigLegendary { get; init; } = [];

    public PromotePetLevelConfig[] GetConfigByRarity(RarityType rarity) =>
        rarity switch
        {
            RarityType.Epic => ConfigEpic,
            RarityType.Unique => ConfigUnique,
            RarityType.Legendary => ConfigLegendary,
            _ => ConfigRare,
        };

    public int GetLevelMax(RarityType rarity) => GetConfigByRarity(rarity).LastOrDefault()?.Level ?? 0;

    public PromotePetLevelConfig GetPromotePet(RarityType rarity, int levelPromote) =>
        GetConfigByRarity(rarity) is { Length: > 0 } steps
            ? steps[Math.Clamp(levelPromote, 0, steps.Length - 1)]
            : PromotePetLevelConfig.None;

    public PromotePetLevelConfig[] GetPromotePetLevelReached(RarityType rarity, int levelPromote)
    {
        var steps = GetConfigByRarity(rarity);
        return
        [
            .. Enumerable
                .Range(0, levelPromote)
                .Select(level => level < steps.Length ? steps[level] : PromotePetLevelConfig.None),
        ];
    }

    public int GetTotalFragmentToLevelMax(RarityType rarity, int currentLevel) =>
        GetConfigByRarity(rarity).Where(step => step.Level > currentLevel).Sum(step => step.FragmentRequire);
}

public sealed class PetStatCapConfig : BaseConfig
{
    public StatCapConfig[] Caps { get; init; } = [];

    public StatCapConfig? GetPetConfig(int petId) => Array.Find(Caps, row => row.PetId == petId);
}

public sealed class PetUpgradeCostConfig : BaseConfig
{
    /// <summary>Row i is pet level i + 1.</summary>
    public PetUpgradeCost[] UpgradeCosts { get; init; } = [];

    /// <summary>What the next level costs; above the table as much as its last row.</summary>
    public PetUpgradeCost? GetUpgradeCost(int level) =>
        UpgradeCosts is [] ? null : UpgradeCosts[Math.Clamp(level - 1, 0, UpgradeCosts.Length - 1)];
}

internal static class PetBuffs
{
    /// <summary>Adds up all rows up to a level, stat by stat.</summary>
    public static Dictionary<StatType, BuffCombineStat> Sum(PetLevelBuff? pet, int level) =>
        (pet?.LevelConfig ?? [])
            .TakeWhile(row => row.Level <= level)
            .SelectMany(row => row.BuffStat)
            .GroupBy(buff => buff.StatType)
            .ToDictionary(
                stat => stat.Key,
                stat => new BuffCombineStat(
                    stat.Key,
                    stat.Where(buff => !ActsOnPercent(buff)).Sum(buff => buff.ValueBuff),
                    stat.Where(ActsOnPercent).Sum(buff => buff.ValueBuff)
                )
            );

    private static bool ActsOnPercent(BuffStatConfig buff) =>
        buff.StatModifyType is StatModifyType.BaseMultiply or StatModifyType.TotalMultiply;
}
