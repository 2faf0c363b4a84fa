/*
 * Maps the key of each default table to a function that makes it, and hands that map to
 * ConfigDataManager. Table takes the key from the type that a maker returns, Each makes one entry
 * for each id of a list, and Campaign gives the entries of one difficulty. All of them end in the
 * one dictionary Makers, which is filled once when the class is initialised and not changed here
 * afterwards. Open passes it on together with the replacement folder, while All lets others read
 * it without opening anything.
 */
using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>The tables that the game comes with, by their keys.</summary>
public static class DefaultTables
{
    /// <summary>
    /// Keys must be unique: the constructor adds pair by pair and throws on a repeated key, which
    /// then surfaces as a failed type initialisation at the first use of this class. Both lists
    /// named EventRateUp{id}Config therefore need ids that differ, and so do the two lists of
    /// soulbounds. Names are written out where the return type can't serve as the key:
    /// StageTables.StarChests, for one, stands under ChestRewardConfig and
    /// HardStageChestRewardConfig. Filling the map reads the id lists, such as UnitTables.Heroes
    /// and EnemyTables.All, but calls none of the stored makers.
    /// </summary>
    private static readonly Dictionary<string, Func<BaseConfig>> Makers = new([
        Table(UnitTables.HeroBaseStats),
        Table(UnitTables.EidolonBaseStats),
        Table(UnitTables.PetBaseStats),
        Table(EnemyTables.BaseStats),
        Table(EnemyTables.Levels),
        Table(GrowthTables.HeroUpgrade),
        Table(GrowthTables.HeroUpgradeCost),
        Table(GrowthTables.HeroPromote),
        Table(GrowthTables.HeroTranscendence),
        Table(GrowthTables.TranscendenceCosts),
        Table(GrowthTables.EidolonUpgrade),
        Table(GrowthTables.EidolonPromote),
        Table(GrowthTables.EidolonPairs),
        Table(GrowthTables.EidolonBattle),
        Table(GrowthTables.PetPromote),
        Table(GrowthTables.PetPromoteBuff),
        Table(GrowthTables.PetStatCaps),
        Table(GrowthTables.PetUpgradeCost),
        Table(QuestTables.Daily),
        Table(QuestTables.Weekly),
        Table(QuestTables.Main),
        Table(QuestTables.Achievements),
        Table(QuestTables.Arena),
        Table(QuestTables.WorldBoss),
        Table(QuestTables.Chests),
        Table(QuestTables.HallMedals),
        Table(TutorialTables.Tutorial),
        Table(FeatureTables.Unlocks),
        Table(FeatureTables.Sources),
        Table(FeatureTables.Boxes),
        Table(FeatureTables.Sales),
        Table(SkinTables.Skins),
        Table(ShopTables.Products),
        Table(ShopTables.CampaignSales),
        Table(ShopTables.Exchange),
        Table(ShopTables.FirstPurchase),
        Table(ShopTables.LevelPass),
        Table(ShopTables.HeroPass),
        Table(ShopTables.EquipmentPass),
        Table(ShopTables.CampaignPass),
        Table(ShopTables.TowerPass),
        Table(TowerTables.Settings),
        Table(TowerTables.Stages),
        Table(BossTables.WorldBoss),
        Table(BossTables.WorldBossRanking),
        Table(BossTables.WorldBossMarket),
        Table(EventTables.Spring),
        Table(EventTables.GoldenFall),
        Table(EventTables.Halloween),
        Table(EventTables.HeroEvent),
        Table(EventTables.Xmas),
        Table(EventTables.LunarNewYear),
        Table(EventTables.XmasPass),
        Table(EventTables.LunarPass),
        Table(EventTables.MidAutumn),
        Table(EventTables.DiceBoard),
        Table(EventTables.Summer1),
        Table(EventTables.Summer2),
        Table(EventTables.Soulbound),
        Table(EventTables.SkinBundles),
        Table(EventTables.Newbie),
        new(ConfigDataManager.KeyOf("BossRushSpringConfig"), EventTables.SpringRush),
        new(ConfigDataManager.KeyOf("BossRushGoldenFallConfig"), EventTables.GoldenFallRush),
        new(ConfigDataManager.KeyOf("BossRushHalloweenConfig"), EventTables.HalloweenRush),
        Table(IdleTables.Settings),
        Table(IdleTables.Normal),
        Table(IdleTables.Hard),
        Table(FieldTables.Chests),
        Table(FieldTables.Mines),
        Table(FieldTables.Trees),
        Table(AccountTables.AccountLevels),
        Table(AccountTables.Checkin),
        Table(AccountTables.AdsLimits),
        Table(AccountTables.Debuffs),
        Table(GearTables.Items),
        Table(GearTables.Sets),
        Table(GearTables.GearSubStats),
        Table(GearTables.RuneSubStats),
        Table(GearTables.SoulboundSubStats),
        Table(GearTables.GearEnhance),
        Table(GearTables.RuneEnhance),
        Table(GearTables.SoulboundEnhance),
        Table(GearTables.GearPromote),
        Table(GearTables.RunePromote),
        Table(GearTables.SoulboundPromote),
        Table(BuildingTables.All),
        Table(BuildingTables.Bakery),
        Table(BuildingTables.GoldMine),
        Table(BuildingTables.Blacksmith),
        Table(BuildingTables.Hall),
        Table(BuildingTables.Altar),
        Table(BuildingTables.Academy),
        Table(BuildingTables.BerryFarm),
        Table(TavernTables.Summons),
        Table(TavernTables.Prices),
        Table(TavernTables.Pity),
        Table(MarketTables.Slots),
        Table(MarketTables.BlackMarket),
        Table(MarketTables.ArenaMarket),
        Table(MarketTables.LabyrinthShop),
        Table(ModeTables.Arena),
        Table(ModeTables.ArenaRanking),
        Table(ModeTables.Dungeons),
        Table(ModeTables.DungeonStages),
        Table(ModeTables.Labyrinth),
        Table(ModeTables.Airship),
        Table(FestivalTables.Birthday),
        Table(FestivalTables.BlackFriday),
        Table(FestivalTables.Rests),
        Table(FestivalTables.EidolonQuests),
        Table(StageTables.HardLocks),
        .. Campaign(
            DifficultType.Normal,
            "NormalStageRewardConfig",
            "ObjectiveNormalStageConfig",
            "IdleStageInfoConfig",
            "ChestRewardConfig"
        ),
        .. Campaign(
            DifficultType.Hard,
            "HardStageRewardConfig",
            "ObjectiveHardStageConfig",
            "IdleHardStageInfoConfig",
            "HardStageChestRewardConfig"
        ),
        .. Each(
            UnitTables.Heroes.Where(hero => hero.Rarity == RarityType.Legendary).Select(hero => hero.Id),
            id => $"EventRateUp{id}Config",
            TavernTables.FeaturedHero
        ),
        .. Each(EventRateUpConfig.Pairs, id => $"EventRateUp{id}Config", TavernTables.FeaturedPair),
        .. Each(UnitTables.Heroes.Select(hero => hero.Id), id => $"Hero{id}Skill", SkillTables.Hero),
        .. Each(UnitTables.Eidolons, id => $"Eidolon{id}Skill", SkillTables.Eidolon),
        .. Each(UnitTables.Pets, id => $"Pet{id}Skill", SkillTables.Pet),
        .. Each(EnemyTables.All.Select(foe => foe.Id), id => $"Enemy{id}SkillData", SkillTables.Enemy),
        .. Each(SkillTables.Bosses, id => $"Boss{id}Skill", SkillTables.Boss),
        .. Each(UnitTables.Pets, id => $"Pet{id}LevelBuffConfig", GrowthTables.PetLevelBuff),
        .. Each(BossTables.All, id => $"Boss{id}BaseStatConfig", BossTables.Stats),
        .. Each(ItemTables.RuneSets, id => $"Rune{id}BuffData", ItemTables.RuneSet),
        .. Each(
            [.. ItemTables.GeneralSoulbounds, .. ItemTables.HeroSoulbounds],
            id => $"Soulbound{id}Data",
            ItemTables.Soulbound
        ),
    ]);

    /// <summary>
    /// Gives the same dictionary as Open uses, not a copy, behind a type that has no methods to
    /// change it. The values are functions, so a caller must invoke one to get a table, and nothing
    /// here keeps the result for a second call. Look entries up by the result of
    /// ConfigDataManager.KeyOf, since the keys were stored in that form.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<BaseConfig>> All => Makers;

    /// <summary>Puts them into the game. Files in the folder replace tables of the same name.</summary>
    public static void Open(string? replacementFolder = null) => ConfigDataManager.Open(Makers, replacementFolder);

    /// <summary>
    /// T is inferred from the declared return type of the maker, so the key is known without
    /// running it. BuildingTables.All returns BuildingDataConfig and is stored under
    /// KeyOf("BuildingDataConfig"); the name of the method plays no part. Two makers with the same
    /// return type would claim the same key, and renaming a config class moves its key, so
    /// replacement files must follow. The constraint also lets Func&lt;T&gt; pass as
    /// Func&lt;BaseConfig&gt; without a wrapper.
    /// </summary>
    private static KeyValuePair<string, Func<BaseConfig>> Table<T>(Func<T> make)
        where T : BaseConfig => new(ConfigDataManager.KeyOf(typeof(T).Name), make);

    /// <summary>
    /// The name is worked out while the map is filled, but make runs only when the stored function
    /// is called. Each function keeps its own id: for 4001 in the list of foes the key comes from
    /// "Enemy4001SkillData", and the call is SkillTables.Enemy(4001). The name must contain the id
    /// and the list must not repeat one, or the keys collide. An empty list simply adds no entries.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, Func<BaseConfig>>> Each<T>(
        IEnumerable<int> ids,
        Func<int, string> name,
        Func<int, T> make
    )
        where T : BaseConfig =>
        ids.Select(id => new KeyValuePair<string, Func<BaseConfig>>(ConfigDataManager.KeyOf(name(id)), () => make(id)));

    /// <summary>The campaign has the same tables for each difficulty.</summary>
    private static IEnumerable<KeyValuePair<string, Func<BaseConfig>>> Campaign(
        DifficultType difficult,
        string rewards,
        string objectives,
        string idle,
        string chests
    ) =>
        [
            .. Enumerable
                .Range(1, 6)
                .Select(table => new KeyValuePair<string, Func<BaseConfig>>(
                    CampaignLookups.StageTable(table * CampaignLookups.MapsPerTable, difficult),
                    () => StageTables.Stages(difficult, table)
                )),
            new(ConfigDataManager.KeyOf(rewards), () => StageTables.Rewards(difficult)),
            new(ConfigDataManager.KeyOf(objectives), StageTables.Objectives),
            new(ConfigDataManager.KeyOf(idle), () => StageTables.IdleStages(difficult)),
            new(ConfigDataManager.KeyOf(chests), StageTables.StarChests),
        ];
}
