/*
 * Finds tables that exist once per unit, item or event by building their name from the id. Each
 * public method fills the id into its own pattern and passes it to Find, which turns the name into
 * a key and asks ConfigDataManager for it. The patterns must match the table names, as a wrong one
 * isn't caught when compiling.
 */
namespace Emberhold.Config;

/// <summary>The tables that belong to one unit, item or event each. Null when it has none.</summary>
public static class OwnTables
{
    /// <summary>
    /// Id 12 gives the name "Hero12Skill".
    /// </summary>
    public static SkillDataConfig? GetHeroSkills(this ConfigDataManager tables, int heroId) =>
        tables.Find<SkillDataConfig>($"Hero{heroId}Skill");

    public static SkillDataConfig? GetEidolonSkills(this ConfigDataManager tables, int eidolonId) =>
        tables.Find<SkillDataConfig>($"Eidolon{eidolonId}Skill");

    public static SkillDataConfig? GetPetSkills(this ConfigDataManager tables, int petId) =>
        tables.Find<SkillDataConfig>($"Pet{petId}Skill");

    /// <summary>
    /// The ending here is "SkillData", not "Skill" as for the other units: id 7 gives
    /// "Enemy7SkillData".
    /// </summary>
    public static SkillDataConfig? GetEnemySkills(this ConfigDataManager tables, int enemyId) =>
        tables.Find<SkillDataConfig>($"Enemy{enemyId}SkillData");

    public static SkillDataConfig? GetBossSkills(this ConfigDataManager tables, int bossId) =>
        tables.Find<SkillDataConfig>($"Boss{bossId}Skill");

    public static BossBaseStatConfig? GetBossStats(this ConfigDataManager tables, int bossId) =>
        tables.Find<BossBaseStatConfig>($"Boss{bossId}BaseStatConfig");

    public static PetBaseLevelBuffConfig? GetPetLevelBuffs(this ConfigDataManager tables, int petId) =>
        tables.Find<PetBaseLevelBuffConfig>($"Pet{petId}LevelBuffConfig");

    /// <summary>
    /// Returns the data inside the table, not the table itself; the ?. passes on null when no table
    /// is found.
    /// </summary>
    public static RuneBuffData? GetRuneBuff(this ConfigDataManager tables, int setId) =>
        tables.Find<RuneBuffConfig>($"Rune{setId}BuffData")?.GetData();

    public static SoulboundData? GetSoulboundEffect(this ConfigDataManager tables, int itemId) =>
        tables.Find<SoulboundDataConfig>($"Soulbound{itemId}Data")?.GetData();

    public static EventRateUpConfig? GetRateUp(this ConfigDataManager tables, int unitId) =>
        tables.Find<EventRateUpConfig>($"EventRateUp{unitId}Config");

    private static T? Find<T>(this ConfigDataManager tables, string name)
        where T : BaseConfig => tables.FindData<T>(ConfigDataManager.KeyOf(name));
}
