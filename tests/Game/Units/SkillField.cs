/*
 * Sets up a small battlefield for skill tests, on a headless host whose time moves when a test
 * runs it. Hero, Eidolon, Pet and Real build a model and hand it to Put, which makes the scene
 * object, teaches the skills and switches it on. Foe goes its own way and makes a bare target that
 * notes its damage in Hits. Until, Strike, Row and HitsFrom then let a test wait, hurt, read a
 * skill's row and sort the hits. The config tables are static state shared beyond one field, so a
 * field has to be disposed.
 */
using System.Numerics;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Heroes;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Heroes;
using Emberhold.Units.Skills;
using Emberhold.Units.Targeting;

namespace Emberhold.Tests;

/// <summary>Real heroes with their skills, and foes that stand still and note what hits them.</summary>
internal sealed class SkillField : IDisposable
{
    /// <summary>Stands still and fights from afar.</summary>
    public static readonly (StatType, float)[] Shooter =
    [
        (StatType.AttackMeleeRange, 0),
        (StatType.AttackRange, 8),
        (StatType.MoveSpeed, 0),
    ];

    /// <summary>
    /// Raised before use, so ids start at 1 and no two units of a field share one.
    /// </summary>
    private int uid;

    public SkillField()
    {
        // Units look up their rows in these tables, so they must be open before the first unit is
        // made.
        ConfigDataManager.Open(DefaultTables.All);
    }

    public HeadlessHost Host { get; } = new();

    /// <summary>What foes took, in its order.</summary>
    public List<(DamageSource Source, float Damage, CharacterModel Target)> Hits { get; } = [];

    /// <summary>What the next heroes wear.</summary>
    public int Soulbound { get; set; }

    /// <summary>A hero who knows the given skills, all of them unless said otherwise.</summary>
    public HeroModel Hero(int id, Vector2 place = default, int[]? skills = null, params (StatType, float)[] stats)
    {
        HeroModel model = new(++uid, id, 0, TeamType.Ally, new(1, Fighter(stats, UnitTables.HeroOf(id).ClassHero)));
        Put(model, $"Prefabs/Heroes/hero_{id}", place, skills);
        Team.AddHero(TeamType.Ally, model);
        return model;
    }

    /// <summary>The same for an eidolon of the heroes' side.</summary>
    public EidolonModel Eidolon(int id, Vector2 place = default, int[]? skills = null, params (StatType, float)[] stats)
    {
        EidolonModel model = new(++uid, id, 0, TeamType.Ally, new(1, Fighter(stats)), false);
        Put(model, $"Prefabs/Eidolons/eidolon_{id}", place, skills);
        Team.AddEidolon(TeamType.Ally, model);
        return model;
    }

    /// <summary>The same for a pet that the player raised.</summary>
    public PetModel Pet(int id, Vector2 place = default, params (StatType, float)[] stats)
    {
        // Unlike heroes and eidolons, a pet is not added to the Team. The null below lets it know
        // all four skills.
        PetModel model = new(++uid, id, TeamType.Ally, 1, [], new(1, Fighter(stats)));
        Put(model, $"Prefabs/Pets/pet_{id}", place, null);
        return model;
    }

    /// <summary>Anybody as he is at his first level, with the reach that he has in battle.</summary>
    public CharacterModel Real(int id, Vector2 place, params int[] skills)
    {
        // The id decides the kind, and what is no eidolon, pet or hero becomes an enemy. With no
        // skills named the array is empty, not null, so Put teaches none: Real(9807, default) is a
        // pet without a skill.
        if (Utils.IsIdEidolon(id))
        {
            EidolonModel eidolon = new(++uid, id, 0, TeamType.Ally, UnitLevels.Eidolon(id, 1, 0)!, false);
            Put(eidolon, $"Prefabs/Eidolons/eidolon_{id}", place, skills);
            Team.AddEidolon(TeamType.Ally, eidolon);
            return eidolon;
        }
        if (Utils.IsIdPet(id))
            return Put(
                new PetModel(++uid, id, TeamType.Ally, 1, [], UnitLevels.Pet(id, 1)!),
                $"Prefabs/Pets/pet_{id}",
                place,
                skills
            );
        if (!Utils.IsIdHero(id))
            return Put(
                new EnemyModel(++uid, id, 0, TeamType.Enemy, UnitLevels.Enemy(id, 1)!),
                $"Prefabs/Enemies/enemy_{id}",
                place,
                skills
            );
        var hero = Put(
            new HeroModel(++uid, id, 0, TeamType.Ally, UnitLevels.Hero(id, 1)!),
            $"Prefabs/Heroes/hero_{id}",
            place,
            skills
        );
        Team.AddHero(TeamType.Ally, hero);
        return hero;
    }

    /// <summary>
    /// The caller's stats follow the defaults, so a test that passes AttackMeleeRange 0 hands over
    /// 8 and then 0. Tests count on the later one to hold.
    /// </summary>
    private static CharacterStatsInfo Fighter((StatType, float)[] stats, UnitClass unitClass = UnitClass.Fighter) =>
        Field.Sheet(unitClass, [(StatType.AttackMeleeRange, 8), (StatType.DistanceAttack, 0.8f), .. stats]);

    private CharacterModel Put(CharacterModel model, string key, Vector2 place, int[]? skills)
    {
        var unit = UnitTemplates.Make(key);
        unit.Parent = Scene.Root;
        (unit.Get<Character>() as Hero)?.EquipSoulbound(Soulbound);
        // Numbers 1 to 4 become slots 0 to 3, at level 1 if known and 0 if not: [1, 3] gives 1, 0,
        // 1, 0, and null gives 1 for all.
        unit.Get<Character>()!
            .BuildWithSkills(
                model,
                place,
                [.. Enumerable.Range(1, 4).Select(i => new Skill(i - 1, skills == null || skills.Contains(i) ? 1 : 0))]
            );
        // Comes last, so that the unit has its model, place and skills before it is active.
        unit.SetActive(true);
        return model;
    }

    public CharacterModel Foe(float x, float y = 0, float health = 100_000, bool isBoss = false, int id = 4001)
    {
        EnemyLevelModel level = new(
            1,
            Field.Sheet((StatType.Health, health), (StatType.MoveSpeed, 0), (StatType.DistanceAttack, 0.8f)),
            DeathDataIdentity.None
        );
        level.SetIsBossAndScale(isBoss, isScale: false);
        EnemyModel model = new(++uid, id, 0, TeamType.Enemy, level);
        var foe = UnitTemplates.Make($"Prefabs/Enemies/enemy_{id}");
        foe.Parent = Scene.Root;
        var unit = foe.Get<Character>()!;
        // Set before Build. With these two it can be hit and can die, but has no behaviour for
        // walking or attacking.
        unit.BehaviorTypes = [CharacterBehaviorType.Interactable, CharacterBehaviorType.Die];
        unit.Build(model, new(x, y));
        foe.SetActive(true);
        // Hits is filled here alone, so damage to heroes, or to enemies from Real, does not show
        // up in it.
        model.OnTakeDamage += blow => Hits.Add((blow.Source, blow.Damage, blow.Target));
        return model;
    }

    /// <summary>Whom heroes have called, and what they have planted.</summary>
    public IEnumerable<HeroPetModel> Called =>
        FieldUnits.Instance.All.Select(unit => unit.CharacterModel).OfType<HeroPetModel>().Where(pet => !pet.IsDead);

    /// <summary>
    /// Sources are bit flags and one hit may carry several, so any shared bit counts: a hit of 17
    /// is found by 16 as well as by 1.
    /// </summary>
    public List<(DamageSource Source, float Damage, CharacterModel Target)> HitsFrom(DamageSource source) =>
        Hits.FindAll(hit => (hit.Source & source) != 0);

    public void Until(Func<bool> isSo, float seconds = 30) => Host.Run(() => Wait.Until(isSo), seconds);

    /// <summary>
    /// The index runs over the skills that the unit knows, not over skill numbers: a hero made with
    /// [1, 3] has skill 3 at index 1.
    /// </summary>
    public static T Row<T>(CharacterModel hero, int skill = 0)
        where T : SkillData => hero.SkillModels![skill].GetSkillData<T>()!;

    /// <summary>
    /// Goes through GetHit as a blow in battle does, so shields, blocks and reductions have their
    /// say. Tests about physical or magic damage must name the type, since the default is DIRECT.
    /// </summary>
    public static void Strike(
        CharacterModel target,
        float damage,
        CharacterModel? by = null,
        DamageSource source = DamageSource.FromOther,
        DamageType type = DamageType.DIRECT
    ) =>
        target.Interactable!.GetHit(
            new()
            {
                Damage = damage,
                DamageType = type,
                DamageSource = source,
                Attacker = by,
            }
        );

    /// <summary>What the hits of the first to fourth skill say they come from.</summary>
    public static DamageSource From(int skill) => (DamageSource)((int)DamageSource.FromSkill_1 << (skill - 1));

    public static T Skill<T>(CharacterModel unit)
        where T : CharacterSkillBehavior => unit.OwnerTransform!.Get<T>()!;

    public void Dispose()
    {
        // The host goes first, while the tables are still open; then empty ones take their place,
        // so that these do not reach into the next test.
        Host.Dispose();
        EmptyTables.Open();
    }
}
