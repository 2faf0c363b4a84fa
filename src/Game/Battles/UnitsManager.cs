/*
 * Turns a unit's id or saved record into an active object on the field. A creator looks up stats,
 * lays buffs on a fresh model and hands it to the general Put, which takes an object from
 * UnitPools, equips heroes, builds it and switches it on last. Heroes get their base from Hero;
 * opponents and test heroes go on through Opponent, and through Dressed where gear counts. Spawn
 * messages are sent only after Put, since they carry the built object. Where an id has no stats,
 * Hero throws, while the creators of eidolons, pets, enemies and bosses answer null.
 */
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Pets;
using Emberhold.Teams;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Heroes;
using Emberhold.Units.Pets;

namespace Emberhold.Battles;

/// <summary>Makes everybody who fights: gives them their level, all that strengthens them, their skills, and an object on the field.</summary>
public sealed class UnitsManager : Singleton<UnitsManager>
{
    /// <summary>What the player's own heroes bring into a battle beside their level.</summary>
    private static readonly CacheType[] OwnSources =
    [
        CacheType.Promote,
        CacheType.Transcendence,
        CacheType.Gear,
        CacheType.Soulbound,
        CacheType.Rune,
        CacheType.Hall,
        CacheType.Linking,
        CacheType.Skin,
        CacheType.Academy,
    ];

    /// <summary>
    /// For heroes whose strength doesn't come from the player's own progress: lent ones, opponents
    /// and test heroes. Gear and the rest, where they count, are added from the record.
    /// </summary>
    private static readonly CacheType[] Growth = [CacheType.Promote, CacheType.Transcendence];

    /// <summary>
    /// One counter for both sides and all kinds of unit. It is raised before it is read, so the
    /// first id given is 1.
    /// </summary>
    private int unitUId;

    /// <summary>Never the same twice.</summary>
    public int NextUId() => ++unitUId;

    // ---- heroes ----

    /// <summary>One of the player's heroes.</summary>
    /// <param name="hp">0 for one who comes in fallen.</param>
    public SceneObject? CreateHero(int unitId, int unitLevel, Vector2 place, float hp = 1)
    {
        // Only an owned hero can be made this way; for any other id the caller gets null and
        // nothing is spawned.
        if (Player.InventoryUserData.GetHero(unitId) is not { } item)
            return null;
        // The level is capped here because Hero itself only lifts it to at least 1 and sets no
        // upper bound.
        var hero = Hero(unitId, Math.Min(unitLevel, ConfigStatic.HERO_LEVEL_MAX), item.SkinId, TeamType.Ally);
        hero.Chroma = item.ChromaId;
        new HeroDataModel(item).Strengthen(hero, OwnSources);
        // Favours are extra buffs of the current mode, and only for the heroes it lists as
        // favourites.
        if (Battle.Mode.Favourites().Contains(unitId))
            foreach (var buff in Battle.Mode.Favours())
                StatSheet.Strengthen(hero, buff);
        // The ids here refer to the player's own inventory. Inside the lambda, hero is the
        // component on the object, not the model outside.
        var unit = Put(hero, $"Prefabs/Heroes/hero_{unitId}", place, item.Skills, hero =>
            hero.EquipSoulbound(item.SoulboundId).EquipRune(item.GetRuneFullId())
        );
        // Has to follow Put, because the model has its Character only once it is built. It comes
        // before Tell, so listeners meet the hero already lying down.
        if (hp <= 0)
            hero.Character!.GetBehavior<CharacterDieBehavior>()?.LieDown();
        Tell(hero);
        return unit;
    }

    /// <summary>A lent hero: grown up, and not to be hurt.</summary>
    public SceneObject CreateLentHero(int unitId, int skinId, Vector2 place, int chroma = 0)
    {
        int rarity = (int)Utils.GetRarityHero(unitId);
        // Level and promotion grow with the rarity's number: 2 gives promotion 15 and level 175, 3
        // gives 20 and 200. The item only serves this call and isn't put into the inventory.
        HeroItem item = new(unitId, (RarityType)rarity) { LevelPromote = 5 * rarity + 5, Level = 25 * rarity + 125 };
        foreach (var skill in item.Skills)
            skill.SetLevelSkill(5);
        var hero = Hero(unitId, item.Level, skinId, TeamType.Ally);
        hero.Chroma = chroma;
        new HeroDataModel(unitId, item.Level, item.LevelPromote, 0, isPreview: true).Strengthen(hero, Growth);
        var unit = Put(hero, $"Prefabs/Heroes/hero_{unitId}", place, item.Skills);
        // Set after the build and before the message, so whoever hears of the hero already finds
        // it immortal.
        hero.IsImmortalByMode = true;
        Tell(hero);
        return unit;
    }

    /// <summary>A hero of another player, with what the record carries.</summary>
    public SceneObject CreateHeroPvp(HeroItem item, int hallLevel, TeamData team, Vector2 place)
    {
        // Dressed covers what the hero's own record holds. The team's share follows: hall, linking
        // and academy buffs, the last chosen by the hero's class.
        var hero = Dressed(item, TeamType.Enemy);
        foreach (var buff in Tables.GetData<HallEnhanceConfig>().GetBonusHallByLevel(hallLevel))
            StatSheet.Strengthen(hero, buff);
        foreach (
            var buff in HeroDataModel.Linked(team.DictLinking).Concat(AcademyMastery.Always(team.DictAcademy, hero.ClassHero))
        )
            StatSheet.Strengthen(hero, buff);
        // The kit is one number for the whole team, laid on these four stats alike as a multiplier
        // of their base.
        foreach (var stat in new[] { StatType.Health, StatType.Damage, StatType.Armor, StatType.Resistance })
            StatSheet.Strengthen(hero, new(stat, team.Kit, StatModifyType.BaseMultiply));
        return Put(hero, item, place);
    }

    /// <summary>A hero of any level, in any clothes, with any keepsake and runes, for either side.</summary>
    /// <param name="isDummy">Stands there to be hit.</param>
    public SceneObject CreateHeroTest(HeroItem item, TeamType side, Vector2 place, bool isDummy)
    {
        var hero = Dressed(item, side);
        // Must be marked before Put, so that the build already sees a dummy.
        if (isDummy)
            hero.SetDummy();
        return Put(hero, item, place);
    }

    /// <summary>A hero who guards a floor, with what else the tower gives him.</summary>
    public SceneObject CreateHeroPve(HeroItem item, Vector2 place, TowerOpponentInfo? row)
    {
        // Opponent, not Dressed: gear, runes and skin of the record add no stats here, though Put
        // still equips its soulbound and runes.
        var hero = Opponent(item);
        if (row != null)
            foreach (
                var (stat, value) in new[]
                {
                    (StatType.CritChance, row.CritRate),
                    (StatType.CritDamage, row.CritDamage),
                    (StatType.LifeSteal, row.Lifesteal),
                }
            )
                if (value > 0)
                    hero.BuffStat(stat, value > 1 ? value / 100 : value, StatModifyType.BaseBonus);
        // Zero and negative values were passed over above. A value over 1 is divided by 100, so 25
        // and 0.25 give the same bonus, while exactly 1 stays 1.
        return Put(hero, item, place);
    }

    /// <summary>A new hero as its promotions have taught it.</summary>
    public static HeroItem GenHeroItem(int unitId, int level, int promote, int transcend = 0)
    {
        var row = Tables.GetHeroStatsBaseInfo(unitId) ?? throw new InvalidDataException($"There is no hero {unitId}.");
        HeroItem item = new(unitId, row.Rarity)
        {
            Level = level,
            LevelPromote = promote,
            LevelTranscend = transcend,
        };
        // Learn sets the skill levels anew from the promotion steps reached; level and
        // transcendence have no part in it.
        Learn(item.Skills, Tables.GetData<HeroPromoteConfig>().GetPromoteHeroLevelReached(row.Rarity, item.LevelPromote));
        return item;
    }

    // ---- eidolons and pets ----

    public SceneObject? CreateEidolon(int unitId, int unitLevel, Vector2 place) =>
        Player.InventoryUserData.GetEidolon(unitId) is not { } item
            ? null
            : Eidolon(
                unitId,
                unitLevel,
                item.LevelPromote,
                TeamType.Ally,
                Player.BuildingUserData.AltarUserData.DictMastery,
                item.Skills,
                place
            );

    /// <summary>
    /// The skills are used at the levels the record gives them, not worked out from its promotion.
    /// </summary>
    public SceneObject? CreateEidolonOpponent(EidolonItem item, IReadOnlyDictionary<int, int> mastery, Vector2 place) =>
        Eidolon(item.ID, item.Level, item.LevelPromote, TeamType.Enemy, mastery, item.Skills, place);

    /// <summary>
    /// With no record to go by, the mastery is empty and the skill levels are worked out from the
    /// promotion.
    /// </summary>
    public SceneObject? CreateEidolonOpponent(int unitId, int level, int promote, Vector2 place) =>
        Eidolon(unitId, level, promote, TeamType.Enemy, new Dictionary<int, int>(), EidolonSkills(unitId, promote), place);

    public SceneObject? CreatePet(
        int unitId,
        TeamType team,
        int level,
        int promote,
        IReadOnlyList<Skill> skills,
        IReadOnlyList<BerryEatUserData> ateBerries,
        Vector2 place
    ) =>
        UnitLevels.Pet(unitId, Math.Max(level, 1)) is not { } stats
            ? null
            : Put(new PetModel(NextUId(), unitId, team, promote, ateBerries, stats), $"Prefabs/Pets/pet_{unitId}", place, skills);

    /// <summary>A helper that a skill calls: Pet2011, Pet3024S1. It fights for its master, who is credited with what it does.</summary>
    /// <param name="lifeTime">Seconds; less than 0 until it is killed.</param>
    /// <param name="rows">One for each of its skills: Pet3028S1Skill1, Pet3028S1Skill2.</param>
    public HeroPetModel CreateHeroPet(
        string kind,
        CharacterModel master,
        CharacterStatsInfo stats,
        float lifeTime,
        Vector2 place,
        IEnumerable<SkillData> rows
    )
    {
        // Skips the leading letters and reads digits up to the next other character: Pet3024S1
        // gives 3024. A kind without digits after its letters makes int.Parse throw. The full kind
        // still names the prefab below.
        int id = int.Parse(string.Concat(kind.SkipWhile(char.IsLetter).TakeWhile(char.IsDigit)));
        // Each skill gets its position in rows as its id, so the order of rows matters, and a
        // level of at least 1.
        HeroPetModel pet = new(NextUId(), id, master.SkinId, lifeTime, master.TeamType, new(stats))
        {
            OwnerModel = master,
            Chroma = master.Chroma,
            SkillModels = [.. rows.Select((row, i) => new SkillModel(row with { SkillId = i, Level = Math.Max(row.Level, 1) }))],
        };
        // Skills are passed as null because the model already carries them. IsMate is read from
        // the component, so the object must exist first; only mates join the team's list.
        if (Put(pet, $"Prefabs/HeroPets/{kind}", place, null).Get<HeroPet>()!.IsMate)
            Team.AddHeroPet(master.TeamType, pet);
        return pet;
    }

    private SceneObject? Eidolon(
        int id,
        int level,
        int promote,
        TeamType team,
        IReadOnlyDictionary<int, int> mastery,
        IReadOnlyList<Skill> skills,
        Vector2 place
    )
    {
        // Level is lifted to at least 1 and promotion to at least 0 before the lookup. Without
        // stats it stops here, before an id is used up.
        if (UnitLevels.Eidolon(id, Math.Max(level, 1), Math.Max(promote, 0)) is not { } stats)
            return null;
        EidolonModel eidolon = new(NextUId(), id, 0, team, stats, false);
        // Mastery has to be on the model before Put builds the object from it.
        foreach (var buff in EidolonDataModel.Mastery(mastery))
            StatSheet.Strengthen(eidolon, buff);
        return Put(eidolon, $"Prefabs/Eidolons/eidolon_{id}", place, skills);
    }

    private static List<Skill> EidolonSkills(int id, int promote)
    {
        // Three skills, of which only the first starts learned. Promotion 2 applies the first two
        // steps of the eidolon's table; without a table, or with promotion 0, only the first skill
        // is known.
        List<Skill> skills = [new(0, 1), new(1, 0), new(2, 0)];
        Learn(skills, Tables.GetData<EidolonPromoteConfig>().GetEidolonPromoteData(id)?.PromoteConfigs.Take(promote) ?? []);
        return skills;
    }

    // ---- foes ----

    /// <summary>One of a wave. Whoever was never met before is in the codex from now on.</summary>
    public SceneObject? CreateEnemy(
        int unitId,
        int unitLevel,
        Vector2 place,
        IReadOnlyList<ResourceData> drops,
        bool isBoss = false,
        bool isScale = false,
        int promote = 0,
        bool isDummy = false
    )
    {
        // Only modes that keep claims write to the codex. The check against the known ids makes
        // the event go out once for each new foe.
        if (Battle.Mode.KeepsClaims && !Player.CampaignUserData.EnemyUnlocks.Contains(unitId))
        {
            Player.CampaignUserData.UnlockEnemy(unitId);
            this.PostEvent(EventDispatcherIDs.UnlockEnemy, unitId);
        }
        if (UnitLevels.Enemy(unitId, unitLevel) is not { } stats)
            return null;
        // In a mode without loot the drops handed in are replaced by an empty list, so callers
        // needn't ask the mode themselves.
        stats.SetRewardDrop(Battle.Mode.HasLoot ? drops : []);
        stats.SetIsBossAndScale(isBoss, isScale);
        EnemyModel enemy = new(NextUId(), unitId, 0, TeamType.Enemy, stats);
        if (isDummy)
            enemy.SetDummy();
        // An eidolon can come as an ordinary foe: it keeps its own prefab and learns skills by
        // promotion. For other foes promote has no effect and no skills are passed.
        bool isEidolon = Utils.IsIdEidolon(unitId);
        return Put(
            enemy,
            isEidolon ? $"Prefabs/Eidolons/eidolon_{unitId}" : $"Prefabs/Enemies/enemy_{unitId}",
            place,
            isEidolon ? EidolonSkills(unitId, promote) : null
        );
    }

    /// <summary>A boss who can't be hurt.</summary>
    public SceneObject? CreateImmortalBoss(int unitId, int unitLevel, Vector2 place, bool isScale)
    {
        // Made as a boss without drops, through CreateEnemy, so the codex rule holds here too. If
        // that gives null, the next line does nothing and null is returned.
        var unit = CreateEnemy(unitId, unitLevel, place, [], true, isScale);
        unit?.Get<Character>()!.CharacterModel.IsImmortalByMode = true;
        return unit;
    }

    /// <summary>A boss with a kind of its own.</summary>
    public SceneObject? CreateBoss(int unitId, int level, Vector2 place) =>
        Tables.GetBossStats(unitId)?.GetLevelInfo(Math.Max(level, 1)) is not { } row
            ? null
            : Put(
                new BossModel(NextUId(), unitId, 0, TeamType.Enemy, new(level, new(row))),
                $"Prefabs/Boss/boss_{unitId}",
                place,
                null
            );

    /// <summary>An eidolon, or a hero in an outfit, as the boss of a rush.</summary>
    public SceneObject? CreateUnitAsBoss(int bossId, Vector2 place)
    {
        // The strength comes from the boss table's first level, under the full bossId, not from
        // the hero's or eidolon's own stats.
        if (Tables.GetBossStats(bossId)?.GetLevelInfo(1) is not { } row)
            return null;
        // A skin id stands for both hero and outfit: its last three digits are the skin, so an id
        // ending in 003 gives skin 3. Any other id is used as it is, with skin 0.
        bool isHero = Utils.IsSkinId(bossId);
        var (id, skin) = isHero ? (Utils.GetIdHeroBySkinId(bossId), bossId % 1000) : (bossId, 0);
        BossModel boss = new(NextUId(), id, skin, TeamType.Enemy, new(1, new(row))) { IsScale = true };
        // The generated hero only lends its skills, as taught by promotion 4; an eidolon gets
        // those of its highest promotion. An id that is neither gives null.
        return isHero ? Put(boss, $"Prefabs/Heroes/hero_{id}", place, GenHeroItem(id, 1, 4).Skills)
            : Utils.IsIdEidolon(id)
                ? Put(boss, $"Prefabs/Eidolons/eidolon_{id}", place, EidolonSkills(id, ConfigStatic.EIDOLON_PROMOTE_MAX))
            : null;
    }

    // ---- what all have in common ----

    /// <summary>Who guards a tower or a rift knows no highest level.</summary>
    private HeroModel Hero(int id, int level, int skin, TeamType team) =>
        new(
            NextUId(),
            id,
            skin,
            team,
            UnitLevels.Hero(id, Math.Max(level, 1)) ?? throw new InvalidDataException($"There is no hero {id}.")
        );

    /// <summary>
    /// Promotion and transcendence are taken from the record, not from the player's inventory, so
    /// this also works for heroes the player doesn't own.
    /// </summary>
    private HeroModel Opponent(HeroItem item, TeamType side = TeamType.Enemy)
    {
        var hero = Hero(item.HeroId, item.Level, item.SkinId, side);
        new HeroDataModel(item.HeroId, item.Level, item.LevelPromote, item.LevelTranscend, isPreview: true).Strengthen(
            hero,
            Growth
        );
        return hero;
    }

    /// <summary>With the strength of all that the record itself carries.</summary>
    private HeroModel Dressed(HeroItem item, TeamType side)
    {
        var hero = Opponent(item, side);
        hero.Chroma = item.ChromaId;
        // Missing lists count as empty, and empty slots stay as null until OfType drops them
        // below. A stat bound to a class counts only if the hero is of that class.
        GearItem?[] worn = [.. item.GearEquipData ?? [], item.SoulboundEquipData, .. item.RuneEquipData ?? []];
        foreach (var stat in worn.OfType<GearItem>().SelectMany(gear => gear.GetStatData()))
            if (stat.BuffClass == UnitClass.None || stat.BuffClass == hero.ClassHero)
                StatSheet.Strengthen(hero, stat.ConvertToBuffStat());
        // Skin 0 has no buffs to look up, and a skin without an entry adds none.
        if (item.SkinId > 0)
            foreach (var buff in Tables.GetData<SkinDataConfig>().GetSkin(item.FullSkinId)?.BuffConfig ?? [])
                StatSheet.Strengthen(hero, buff);
        return hero;
    }

    /// <summary>Wears what the record itself carries: its numbers mean other things in the player's own bag.</summary>
    private static SceneObject Put(HeroModel hero, HeroItem item, Vector2 place)
    {
        // An empty rune slot becomes 0 instead of being left out, so the other runes keep their
        // positions.
        var unit = Put(hero, $"Prefabs/Heroes/hero_{item.HeroId}", place, item.Skills, made =>
            made.EquipSoulbound(item.SoulboundEquipData?.FullId ?? 0)
                .EquipRune([.. (item.RuneEquipData ?? []).Select(rune => rune?.FullId ?? 0)])
        );
        // The side decides the message: allies are announced like the player's own heroes,
        // opponents with their object.
        if (hero.TeamType == TeamType.Ally)
            Tell(hero);
        else
            MessageManager.Instance.PublisherGlobal(new OpponentSpawnedMessage(hero, unit));
        return unit;
    }

    /// <summary>
    /// Every creator ends here, directly or through another. The model must be complete in stats
    /// and buffs by now; equip runs only if the object carries a Hero.
    /// </summary>
    private static SceneObject Put(
        CharacterModel model,
        string key,
        Vector2 place,
        IReadOnlyList<Skill>? skills,
        Action<Hero>? equip = null
    )
    {
        // The object may have served an earlier unit of the same key. It comes inactive and stays
        // so until it is equipped, built and turned.
        var unit = UnitPools.Take(key);
        var character = unit.Get<Character>()!;
        if (character is Hero hero)
            equip?.Invoke(hero);
        character.BuildWithSkills(model, place, skills);
        // Foes look at whoever comes.
        if (model.TeamType == TeamType.Enemy)
            character.SetFaceDirection(-Vector2.UnitX);
        unit.SetActive(true);
        return unit;
    }

    /// <summary>
    /// Call only after Put: OwnerTransform is taken as present, which needs a built object.
    /// </summary>
    private static void Tell(HeroModel hero) =>
        MessageManager.Instance.PublisherGlobal(new HeroSpawnedMessage(hero, hero.OwnerTransform!));

    /// <summary>A unit's skills become what its promotions teach: the first one it is born with.</summary>
    public static void Learn(IReadOnlyList<Skill> skills, IEnumerable<PromoteConfig> steps)
    {
        // Old levels are overwritten, not added to, so teaching the same steps again gives the
        // same result.
        for (int i = 0; i < skills.Count; i++)
            skills[i].Level = i == 0 ? 1 : 0;
        // Value counts skills from 1: two steps with Value 2 raise the second skill from 0 to 1,
        // then to 2. A Value outside the list finds no skill and is passed over, as are steps of
        // other types.
        foreach (var step in steps)
            if (
                step.PromoteType is PromoteType.UnlockSkill or PromoteType.UpgradeLevelSkill
                && skills.ElementAtOrDefault(step.Value - 1) is { } skill
            )
                skill.SetLevelSkill(skill.Level + 1);
    }
}
