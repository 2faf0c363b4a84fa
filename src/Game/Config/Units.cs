using Emberhold.Units;

namespace Emberhold.Config;

/// <summary>What a unit is at level one, before anything is layered on top. Chances and shares are whole percents.</summary>
public abstract record CharacterBaseStats
{
    public int Id { get; init; }
    public RarityType Rarity { get; init; } = RarityType.None;
    public float AttackSpeed { get; init; }
    public float Hp { get; init; } = 1;
    public float Armor { get; init; }
    public float Resistance { get; init; }
    public float CritChance { get; init; }
    public float CritDamage { get; init; }
    public float MoveSpeed { get; init; }
    public float LifeSteal { get; init; }
    public float AttackMeleeRange { get; init; }
    public float AttackRange { get; init; }
    public float Damage { get; init; }
    public float CooldownReduce { get; init; }
    public float DistanceAttack { get; init; } = 0.5f;
    public float DodgeChance { get; init; }
    public DamageType DamageType { get; init; } = DamageType.NONE;
}

public sealed record HeroBaseStats : CharacterBaseStats
{
    /// <summary>Percent of Health a second.</summary>
    public float HpRegen { get; init; }
    public float TimeRespawn { get; init; }
    public UnitClass ClassHero { get; init; }
    public Voice Voice { get; init; }
}

public sealed record EidolonBaseStats : CharacterBaseStats
{
    /// <summary>Seconds between two visits to the field.</summary>
    public float TimeRespawn { get; init; }

    /// <summary>Seconds that a visit lasts.</summary>
    public float TimeExist { get; init; }
    public UnitClass ClassEidolon { get; init; }
}

public sealed record EnemyBaseStats : CharacterBaseStats
{
    public DeathDataIdentity DeathType
    {
        get;
        init => field = value.DeathDataType == DeathDataType.None ? DeathDataIdentity.None : value;
    } = DeathDataIdentity.None;

    public LandType LandType { get; init; }

    /// <summary>Leads others wherever it is met.</summary>
    public bool IsBoss { get; init; }

    public string EffectImpactName { get; init; } = "";
}

public sealed record PetBaseStats : CharacterBaseStats
{
    public UnitClass ClassPet { get; init; }
}

public sealed record BossBaseStats : CharacterBaseStats
{
    public int LevelBoss { get; init; }
}

public enum DeathDataType
{
    None = 0,
    SpawnUnit = 1,
}

/// <summary>What a beaten foe leaves behind: with SpawnUnit another unit, at its place and level.</summary>
public readonly record struct DeathDataIdentity(int DeathDataId, DeathDataType DeathDataType, bool DeathDataIsBoss)
{
    /// <summary>Leaves nothing.</summary>
    public static readonly DeathDataIdentity None = new(-1, DeathDataType.None, false);
}

/// <summary>What one level adds to a unit's stats.</summary>
public sealed record CharacterStatsUpgrade(int Id, float Hp, float Armor, float Resistance, float Damage);

public sealed class HeroBaseStatConfig : BaseConfig
{
    public HeroBaseStats[] HeroBaseStats { get; init; } = [];
}

public sealed class EidolonBaseStatConfig : BaseConfig
{
    public EidolonBaseStats[] EidolonBaseStats { get; init; } = [];
}

/// <summary>Foes, and the eidolons that fight on their side.</summary>
public sealed class EnemyBaseStatConfig : BaseConfig
{
    public EnemyBaseStats[] EnemyBaseStats { get; init; } = [];

    /// <summary>Who lives in one of the lands, where the campaign meets them. Eidolons only come as guests.</summary>
    public IEnumerable<EnemyBaseStats> Natives =>
        EnemyBaseStats.Where(row => row.LandType is > LandType.None and < LandType.Last);

    public EnemyBaseStats? GetEnemy(int id) => Array.Find(EnemyBaseStats, row => row.Id == id);
}

public sealed class EnemyLevelConfig : BaseConfig
{
    public CharacterStatsUpgrade[] EnemyScaleStatConfigs { get; init; } = [];

    public CharacterStatsUpgrade? GetScaleStat(int enemyId) => Array.Find(EnemyScaleStatConfigs, row => row.Id == enemyId);
}

public sealed class PetBaseStatConfig : BaseConfig
{
    public PetBaseStats[] PetBaseStats { get; init; } = [];

    public PetBaseStats? GetPetConfig(int petId) => Array.Find(PetBaseStats, row => row.Id == petId);
}

/// <summary>A boss that grows during the fight: one row for each of its levels, rising. Every boss has a table of its own.</summary>
public sealed class BossBaseStatConfig : BaseConfig
{
    public BossBaseStats[] BossBaseStats { get; init; } = [];

    public BossBaseStats? GetLevelInfo(int level) => Array.Find(BossBaseStats, row => row.LevelBoss == level);

    public int GetLevelMax() => BossBaseStats.Length;

    /// <summary>The health of all levels up to the given one.</summary>
    public long GetTotalHpBossAllLevel(int levelCurr) =>
        BossBaseStats.TakeWhile(row => row.LevelBoss <= levelCurr).Sum(row => (long)row.Hp);
}

/// <summary>Units by their id, null when there is no such one, and by their rarity.</summary>
public static class UnitLookups
{
    public static HeroBaseStats[] GetAllHeroStatsBaseInfo(this ConfigDataManager tables) =>
        tables.GetData<HeroBaseStatConfig>().HeroBaseStats;

    public static EidolonBaseStats[] GetAllEidolonStatsBaseInfo(this ConfigDataManager tables) =>
        tables.GetData<EidolonBaseStatConfig>().EidolonBaseStats;

    public static PetBaseStats[] GetAllPetStatsBaseInfo(this ConfigDataManager tables) =>
        tables.GetData<PetBaseStatConfig>().PetBaseStats;

    public static HeroBaseStats? GetHeroStatsBaseInfo(this ConfigDataManager tables, int heroId) =>
        Array.Find(tables.GetAllHeroStatsBaseInfo(), row => row.Id == heroId);

    public static EidolonBaseStats? GetEidolonStatsBaseInfo(this ConfigDataManager tables, int eidolonId) =>
        Array.Find(tables.GetAllEidolonStatsBaseInfo(), row => row.Id == eidolonId);

    public static HeroBaseStats[] GetListHeroByRarity(this ConfigDataManager tables, RarityType rarity) =>
        Array.FindAll(tables.GetAllHeroStatsBaseInfo(), row => row.Rarity == rarity);

    public static PetBaseStats[] GetListPetByRarity(this ConfigDataManager tables, RarityType rarity) =>
        Array.FindAll(tables.GetAllPetStatsBaseInfo(), row => row.Rarity == rarity);
}
