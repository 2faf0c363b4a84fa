/*
 * Lists the stat bonuses of one hero, one source (CacheType) at a time, for the StatSheet it
 * extends. The constructor takes level, stars and transcendence as arguments, looks up the
 * player's record of the same hero and calls Refresh; Bonuses and InBattle then answer for each
 * source. The three numbers may differ from the record, which is how other stars are previewed,
 * while gear, runes, skills and outfit are read from the record itself. Once that record has
 * changed, UpdateCacheData has to be called to take over the new number and work the stats out
 * again.
 */
using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Heroes;

/// <summary>One hero with everything that the player gave it.</summary>
public sealed class HeroDataModel : StatSheet
{
    private readonly bool isPreview,
        isStranger;
    private readonly HeroItem? item;
    private readonly GearItem[] tries;

    /// <param name="isPreview">A hero as it would be without anything worn: for the codex.</param>
    /// <param name="isStranger">Nothing of what the player's town gives stands behind it, either.</param>
    /// <param name="tries">Worn instead of what there is of their kind.</param>
    public HeroDataModel(
        int heroId,
        int level,
        int promote,
        int transcendence,
        bool isPreview = false,
        bool isStranger = false,
        params GearItem[] tries
    )
    {
        this.tries = tries;
        HeroId = heroId;
        Level = level;
        Promote = promote;
        Transcendence = transcendence;
        (this.isPreview, this.isStranger) = (isPreview, isStranger);
        // Null where the player has no record of this hero. Hall, skills, outfit and worn items
        // then add nothing, while level, stars and transcendence still count from the arguments.
        item = Player.InventoryUserData.GetHero(heroId);
        UnitClass = Tables.GetHeroStatsBaseInfo(heroId)?.ClassHero ?? UnitClass.None;
        // Comes last, because Bonuses reads the fields and properties set above.
        Refresh();
    }

    /// <summary>The hero as the player has it, or as it would be with other things.</summary>
    public HeroDataModel(HeroItem hero, params GearItem[] tries)
        : this(hero.HeroId, hero.Level, hero.LevelPromote, hero.LevelTranscend, isPreview: false, isStranger: false, tries) { }

    public int HeroId { get; }
    public int Level { get; private set; }
    public int Promote { get; private set; }
    public int Transcendence { get; private set; }
    public UnitClass UnitClass { get; }
    public RarityType HeroRarity => (RarityType)Utils.GetRarityHero(HeroId);
    /// <summary>
    /// False without a record too, so the arms of Bonuses that ask for it may use item without a
    /// null check.
    /// </summary>
    private bool IsOwned => item?.Unlock == true;

    public int GetLevelPromoteMax() => Tables.GetData<HeroPromoteConfig>().GetLevelMax(HeroRarity);

    /// <summary>After a change of the hero's record: takes the new level of what changed, and tells the player what it brought.</summary>
    public void UpdateCacheData(CacheType changed, int level = 0, bool showToast = false)
    {
        // Only these three sources carry a number. With one of them the caller must pass the
        // level, since the default 0 would be stored as it is; with another, such as Skin, the
        // level is ignored and the stats are just worked out again. Each number is capped at its
        // maximum but not from below.
        if (changed == CacheType.Base)
            Level = Math.Min(level, ConfigStatic.HERO_LEVEL_MAX);
        if (changed == CacheType.Promote)
            Promote = Math.Min(level, GetLevelPromoteMax());
        if (changed == CacheType.Transcendence)
            Transcendence = Math.Min(level, ConfigStatic.HERO_LEVEL_TRANSCENDENCE_MAX);
        RefreshAndTell(showToast);
    }

    /// <summary>
    /// The arms are tried from the top, so the first one empties all but the hero's own three
    /// sources for a stranger, whatever the later arms say. An arm whose condition fails ends in
    /// the last one and gives nothing, such as Transcendence below Unique. Rune asks InBattle, and
    /// InBattle hands other sources back to here; it has to go on answering Rune itself, or the two
    /// would call each other without end.
    /// </summary>
    protected override IEnumerable<BuffStatConfig> Bonuses(CacheType source) =>
        source switch
        {
            not (CacheType.Base or CacheType.Promote or CacheType.Transcendence) when isStranger => [],
            CacheType.Base => Own(UnitLevels.Hero(HeroId, Level)),
            CacheType.Gear or CacheType.Soulbound => Worn(source).SelectMany(Stats),
            CacheType.Rune => [.. InBattle(source), .. Sets()],
            CacheType.Promote => Tables
                .GetData<HeroPromoteConfig>()
                .GetPromoteHeroLevelReached(HeroRarity, Promote)
                .SelectMany(step => step.BuffStatConfigs),
            CacheType.Transcendence when HeroRarity >= RarityType.Unique => Tables
                .GetData<HeroTranscendenceConfig>()
                .GetTranscendenceHeroLevelReached(HeroId, Transcendence)
                .TakeWhile(step => step != null)
                .SelectMany(step => step!.BuffStatConfigs),
            CacheType.Hall when IsOwned => Tables
                .GetData<HallEnhanceConfig>()
                .GetBonusHallByLevel(Player.BuildingUserData.TownHallUserData.HallLevel),
            CacheType.Skill when IsOwned => Tables.GetHeroSkills(HeroId) is { } skills
                ? from skill in item!.Skills
                let level = LevelOf(skill)
                where level > 0
                from buff in skills.GetBuffData(skill.ID, level) ?? []
                select new BuffStatConfig(buff.Stat, buff.Value, buff.Layer)
                : [],
            CacheType.Linking => Linked(Player.BuildingUserData.AltarUserData.DictLinking),
            CacheType.Skin when item?.SkinId > 0 => Tables.GetData<SkinDataConfig>().GetSkin(item.FullSkinId)?.BuffConfig ?? [],
            CacheType.Academy => AcademyMastery.Always(Player.BuildingUserData.AcademyUserData.DictClassMasteryData, UnitClass),
            _ => [],
        };

    /// <summary>With other stars than its own, a skill stands where those would have taught it.</summary>
    private int LevelOf(Skill skill) =>
        Promote == item!.LevelPromote
            ? skill.Level
            : Math.Clamp(
                skill.Level + Lessons(skill, Promote) - Lessons(skill, item.LevelPromote),
                0,
                ConfigStatic.SKILL_LEVEL_MAX
            );

    /// <summary>
    /// Counts the steps up to that many stars that teach this skill. Steps name skills from 1 and
    /// skills count from 0, so a step with Value 3 raises the skill with ID 2. LevelOf adds the
    /// difference: a skill at level 2, with one lesson at the hero's own stars and two at the
    /// previewed ones, is shown at 2 + 2 - 1 = 3.
    /// </summary>
    private int Lessons(Skill skill, int stars) =>
        Tables
            .GetData<HeroPromoteConfig>()
            .GetPromoteHeroLevelReached(HeroRarity, stars)
            .Count(step => step.PromoteType != PromoteType.None && step.Value - 1 == skill.ID);

    /// <summary>Sets of runes bring their stats with them.</summary>
    protected override IEnumerable<BuffStatConfig> InBattle(CacheType source) =>
        source == CacheType.Rune ? Worn(source).SelectMany(Stats) : Bonuses(source);

    /// <summary>
    /// Takes the items in the hero's slots for this place, leaves out those whose type is among the
    /// tries, and adds the tries that belong here. A ring tried on replaces the worn ring and
    /// leaves the weapon. Matching goes by type alone, so a single try of type Rune pushes out all
    /// worn items of that type; to preview one rune, pass the others along with it.
    /// </summary>
    private IEnumerable<GearItem> Worn(CacheType place)
    {
        // Tries are dropped here as well, so they have no effect on a preview or on a hero without
        // a record.
        if (isPreview || item == null)
            return [];
        int[] ids =
            place == CacheType.Gear ? item.Gears
            : place == CacheType.Rune ? item.Runes
            : [item.MythicId];
        // OfType drops the numbers for which no item was found. The owner check leaves out an item
        // that a slot still names although it is free or belongs to another hero.
        return ids.Select(Player.InventoryUserData.GetGearItem)
            .OfType<GearItem>()
            .Where(gear => gear.IDOwner == HeroId && !Array.Exists(tries, other => TypeOf(other) == TypeOf(gear)))
            .Concat(tries.Where(other => PlaceOf(other) == place));
    }

    private static EquipmentType TypeOf(GearItem gear) => GearLooks.RowOf(gear).Key.EquipmentType;

    private static CacheType PlaceOf(GearItem gear) =>
        TypeOf(gear) switch
        {
            EquipmentType.Rune => CacheType.Rune,
            EquipmentType.Soulbound => CacheType.Soulbound,
            _ => CacheType.Gear,
        };

    /// <summary>
    /// A stat bound to a class counts only for heroes of that class; None suits everybody.
    /// </summary>
    private IEnumerable<BuffStatConfig> Stats(GearItem gear) =>
        gear.GetStatData()
            .Where(stat => stat.BuffClass == UnitClass.None || stat.BuffClass == UnitClass)
            .Select(stat => stat.ConvertToBuffStat());

    /// <summary>
    /// Groups the worn runes by set and asks the set table what that many bring. Three runes of one
    /// set and one of another are asked for as 3 and 1. Runes that are tried on count, as they come
    /// through Worn, and buffs of a type other than Stat are left out.
    /// </summary>
    private IEnumerable<BuffStatConfig> Sets()
    {
        var (items, sets) = (Tables.GetData<EquipmentBaseStatConfig>(), Tables.GetData<EquipmentSetConfig>());
        return from rune in Worn(CacheType.Rune)
            group rune by items.GetGearConfig(rune.FullId).Key.SetId into worn
            from buff in sets.GetSetConfig(worn.Key)?.GetBuffByNumber(worn.Count()) ?? []
            where buff.BuffType == SetBuffType.Stat
            select new BuffStatConfig(buff.StatType, buff.BuffValue, buff.ModifyType);
    }

    /// <summary>What pairs of eidolons give to every hero, by pair and level. Older records name a pair by its row.</summary>
    public static IEnumerable<BuffStatConfig> Linked(IReadOnlyDictionary<int, int> links)
    {
        // A key is first looked for as a pair's ID and only then as a row number. Two keys may so
        // lead to the same pair, and DistinctBy lets the first of them count, whichever level it
        // has. A key that fits nothing adds nothing. Levels add up: level 3 brings the buffs of
        // the first three PairLevels.
        var pairs = Tables.GetData<EidolonPairConfig>().PairItemConfigs;
        return links
            .Select(link =>
                (
                    Pair: Array.Find(pairs, pair => pair.PairId == link.Key) ?? pairs.ElementAtOrDefault(link.Key),
                    Level: link.Value
                )
            )
            .DistinctBy(link => link.Pair)
            .SelectMany(link => link.Pair?.PairLevels.Take(link.Level) ?? [])
            .SelectMany(level => level.BuffStatConfigs);
    }
}
