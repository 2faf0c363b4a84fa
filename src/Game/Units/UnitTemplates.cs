using System.Runtime.CompilerServices;
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bosses;
using Emberhold.Units.Eidolons;
using Emberhold.Units.Enemies;
using Emberhold.Units.Heroes;
using Emberhold.Units.Pets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;
using static Emberhold.Units.Behaviors.CharacterBehaviorType;

namespace Emberhold.Units;

/// <summary>
/// Makes the object of every unit by rule, from its number: its look says how it is built, its
/// family what it does, and its own classes are found by their names: Hero3005, Hero3005Skill1
/// to Hero3005Skill4, Hero3005AnimComponent. A unit without own classes works like its family.
/// </summary>
public static class UnitTemplates
{
    /// <summary>What units of one family are called, and what they do, in the order in which it is made and ticked.</summary>
    private sealed record Family(string Key, string Name, Type Class, CharacterBehaviorType[] Behaviors);

    private static readonly CharacterBehaviorType[] Fighting =
    [
        Interactable,
        DetectTarget,
        ExecuteSkill,
        Attack,
        Animate,
        MoveByPathNav,
    ];

    private static readonly CharacterBehaviorType[] Showing = [DisplayHealthBar, DisplayDamageText, Die];

    private static readonly Family[] Families =
    [
        new(
            "Prefabs/Heroes/hero_",
            "Hero",
            typeof(Hero),
            [
                .. Fighting,
                MoveByPhysic,
                ControlInput,
                AutoControl,
                Rally,
                DetectResources,
                .. Showing,
                ExecuteSoulbound,
                RuneBuff,
                Labyrinth,
            ]
        ),
        new(
            "Prefabs/Eidolons/eidolon_",
            "Eidolon",
            typeof(Eidolon),
            [.. Fighting, MoveByPhysic, ControlInput, AutoControl, Rally, .. Showing, Labyrinth]
        ),
        new("Prefabs/Enemies/enemy_", "Enemy", typeof(Enemy), [.. Fighting, MoveByTransform, Patrol, .. Showing]),
        new("Prefabs/Boss/boss_", "Boss", typeof(Boss), [.. Fighting, MoveByTransform, Patrol, .. Showing]),
        new(
            "Prefabs/Pets/pet_",
            "Pet",
            typeof(Pet),
            [Interactable, DetectTarget, ExecuteSkill, Animate, MoveByPathNav, MoveByTransform, Patrol, Die, PetBuff, Labyrinth]
        ),
        // Those whom skills call: Pet2011, Pet3024S1.
        new("Prefabs/HeroPets/Pet", "Pet", typeof(HeroPet), [.. Fighting, MoveByTransform, Patrol, .. Showing, Labyrinth]),
    ];

    private static readonly Dictionary<string, Type> Classes = Registry.Named<Component>();

    /// <summary>How tall a body of each rig stands, in units of the world, of some also of each build; the others are as people.</summary>
    private static readonly Dictionary<string, float> Heights = new()
    {
        ["slime"] = 0.9f,
        ["spider"] = 0.9f,
        ["flyer"] = 1.5f,
        ["quadruped"] = 1.2f,
        ["quadruped big"] = 1.6f,
        ["quadruped huge"] = 2.8f,
        ["cub"] = 0.9f,
        ["object"] = 1.1f,
        ["giant"] = 2.6f,
        ["giant big"] = 3.7f,
        ["giant boss"] = 3.9f,
        ["greatbeast"] = 2.4f,
        ["greatbird"] = 2.6f,
        ["wyrm"] = 2.8f,
        ["octopus"] = 2.4f,
        ["plinth"] = 1.3f,
        ["bloom"] = 1.25f,
        ["spirit"] = 2.6f,
        ["spirit small"] = 1.8f,
        ["sylph"] = 2.6f,
        ["lanky"] = 2.8f,
    };

    private const float Rider = 2.1f;

    /// <summary>Looks through the whole game for the classes of units. Otherwise the first unit does, and holds up its frame.</summary>
    public static void FindClasses()
    {
        foreach (var book in new[] { typeof(UnitTemplates), typeof(BehaviorRegistry), typeof(HeroExecuteSoulboundBehavior) })
            RuntimeHelpers.RunClassConstructor(book.TypeHandle);
    }

    /// <summary>How tall a unit with this look stands.</summary>
    public static float HeightOf(string look)
    {
        if (!ArtBaker.Book.Has(look))
            return Character.Person;
        var (body, build, parts) = (ArtBaker.Book[look].Body, ArtBaker.Book[look].Build, ArtBaker.Book[look].Parts);
        if (Array.Exists(parts, part => part.EndsWith("-rider") || part.EndsWith("-granny")))
            return Rider;
        return Heights.TryGetValue($"{body} {build}", out float height) || Heights.TryGetValue(body, out height)
            ? height
            : Character.Person;
    }

    private static string RigOf(string look) => ArtBaker.Book.Has(look) ? ArtBaker.Book[look].Body : "";

    /// <summary>A new object for the unit of a template's key, "Prefabs/Heroes/hero_3005", inactive and not yet built.</summary>
    public static SceneObject Make(string key)
    {
        var family = Array.Find(Families, family => key.StartsWith(family.Key))
            ?? throw new AssetMissingException($"There is no unit \"{key}\".");
        string id = key[family.Key.Length..],
            name = family.Name + id,
            look = ArtBaker.Book.Has(name) ? name : id;
        float height = HeightOf(look);
        SceneObject unit = new(name);
        unit.SetActive(false);

        SceneObject body = new("Body", unit),
            foot = new("Foot", body),
            figure = new("Figure", body);
        figure.Add<FigureVisual>();
        figure.Add(
            Own<SkeletonAnimatorComponent>(name + "AnimComponent")
                ?? Own<SkeletonAnimatorComponent>(family.Name + "AnimComponent")
                ?? new SkeletonAnimatorComponent()
        );
        SceneObject gravestone = new("fx_gravestone", unit);
        gravestone.SetActive(false);
        SceneObject muzzle = new("FirePoint", unit);

        SceneObject collider = new("Collider", unit);
        if (family.Class == typeof(Hero))
        {
            foot.Add<FootRing>();
            gravestone.Add(new Prop("prop/gravestone"));
            collider.Add(new HeroColliderComponent { Foot = foot, Gravestone = gravestone });
        }
        else
            collider.Add<BodyColliderComponent>();
        new SceneObject("MeleeSearchTarget", unit).Add<MeleeSearchTarget>();
        new SceneObject("RangeSearchTarget", unit).Add<RangeSearchTarget>();
        new SceneObject("HealthBar", unit).Add<CharacterHealthBar>();

        if (family.Behaviors.Contains(MoveByPhysic))
            unit.Add<SolidBody>();
        // Skills count in the order in which they sit on the unit.
        for (int i = 1; Own<CharacterSkillBehavior>($"{name}Skill{i}") is { } skill; i++)
            unit.Add(skill);
        unit.Add(Own<ShootComponent>(name + "ShootComponent") ?? new ShootComponent()).Aim(muzzle, look);

        var character = Own<Character>(name) ?? (Character)Activator.CreateInstance(family.Class)!;
        character.BehaviorTypes = family.Behaviors;
        character.BodyRadius = Math.Clamp(height * 0.3f, 0.35f, 0.8f);
        character.StruckSound = UnitSounds.StruckOf(RigOf(look));
        if (
            family.Class == typeof(Enemy)
            && Tables.GetData<EnemyBaseStatConfig>().GetEnemy(int.Parse(id)) is { EffectImpactName.Length: > 0 } row
        )
            character.StruckEffect = row.EffectImpactName;
        unit.Add(character);
        character.Stand(height);
        return unit;
    }

    private static T? Own<T>(string name)
        where T : Component => Classes.TryGetValue(name, out var type) ? Activator.CreateInstance(type) as T : null;
}
