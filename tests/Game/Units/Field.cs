/*
 * Builds units out of bare scene objects instead of prefabs, so that a test decides on their stats
 * and behaviors. Hero, Enemy and Fight fill a model from Sheet and hand it to Place, which puts
 * the object together, ties the model to it and switches it on. They draw their uids from one
 * counter, so no two of their units on a field share one.
 */
using System.Numerics;
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Targeting;

namespace Emberhold.Tests;

/// <summary>A field without a window on which plain units meet.</summary>
internal sealed class Field : IDisposable
{
    /// <summary>What a plain fighter does.</summary>
    public static readonly CharacterBehaviorType[] Fighter =
    [
        CharacterBehaviorType.Interactable,
        CharacterBehaviorType.DetectTarget,
        CharacterBehaviorType.Attack,
        CharacterBehaviorType.ControlInput,
        CharacterBehaviorType.MoveByTransform,
        CharacterBehaviorType.MoveByPathNav,
        CharacterBehaviorType.AutoControl,
        CharacterBehaviorType.Rally,
        CharacterBehaviorType.Die,
    ];

    /// <summary>What a hero does whom the player steers.</summary>
    public static readonly CharacterBehaviorType[] Walker =
    [
        CharacterBehaviorType.Interactable,
        CharacterBehaviorType.ControlInput,
        CharacterBehaviorType.MoveByPhysic,
        CharacterBehaviorType.MoveByPathNav,
    ];

    /// <summary>
    /// Raised before use, so the first unit gets 1.
    /// </summary>
    private int uid;

    public HeadlessHost Host { get; } = new();

    public CharacterModel Hero(Vector2 place = default, params (StatType, float)[] stats) =>
        Place(new HeroModel(++uid, 1, 0, TeamType.Ally, new(1, Sheet(stats))), place);

    public CharacterModel Enemy(Vector2 place = default, params (StatType, float)[] stats) =>
        Place(new EnemyModel(++uid, 4001, 0, TeamType.Enemy, new(1, Sheet(stats), DeathDataIdentity.None)), place);

    /// <summary>
    /// Callers may bring a model of their own, and then have to see to its uid themselves. Without
    /// any behaviors the unit can only be hit and die.
    /// </summary>
    public T Place<T>(T model, Vector2 place = default, params CharacterBehaviorType[] behaviors)
        where T : CharacterModel
    {
        var thing = new SceneObject(model.ToString());
        // Stays off until all parts and the model are in place, so that nothing runs on a
        // half-built unit.
        thing.SetActive(false);
        thing.Parent = Scene.Root;
        var eyes = new SceneObject("eyes", thing);
        eyes.Add<MeleeSearchTarget>();
        eyes.Add<RangeSearchTarget>();
        // Only units that move by physics get a body.
        if (behaviors.Contains(CharacterBehaviorType.MoveByPhysic))
            thing.Add<SolidBody>();
        var unit = thing.Add(
            new Character
            {
                BehaviorTypes =
                    behaviors.Length > 0 ? behaviors : [CharacterBehaviorType.Interactable, CharacterBehaviorType.Die],
            }
        );
        unit.Build(model, place);
        thing.SetActive(true);
        return model;
    }

    /// <summary>
    /// Places a full fighter who looks for targets himself. The hero's second argument repeats the
    /// uid just drawn, so heroes differ in that id too: the third unit of a field, if a hero, gets
    /// 3 for both.
    /// </summary>
    public CharacterModel Fight(TeamType team, Vector2 place, params (StatType, float)[] stats) =>
        Place<CharacterModel>(
            team == TeamType.Ally
                ? new HeroModel(
                    ++uid,
                    uid,
                    0,
                    team,
                    new(1, Sheet([(StatType.AttackMeleeRange, 8), (StatType.DistanceAttack, 0.6f), .. stats]))
                )
                : new EnemyModel(
                    ++uid,
                    4001,
                    0,
                    team,
                    new(
                        1,
                        Sheet([(StatType.AttackMeleeRange, 8), (StatType.DistanceAttack, 0.6f), .. stats]),
                        DeathDataIdentity.None
                    )
                ),
            place,
            Fighter
        );

    public static CharacterStatsInfo Sheet(params (StatType Type, float Value)[] stats) => Sheet(UnitClass.Fighter, stats);

    /// <summary>
    /// Sets the given stats on top of the defaults.
    /// </summary>
    public static CharacterStatsInfo Sheet(UnitClass unitClass, params (StatType Type, float Value)[] stats)
    {
        var sheet = new CharacterStatsInfo { ClassUnit = unitClass };
        (StatType Type, float Value)[] all =
        [
            (StatType.Health, 1000),
            (StatType.Damage, 100),
            (StatType.MoveSpeed, 3),
            (StatType.AttackSpeed, 1),
            .. stats,
        ];
        // Groups keep the order of the list and the caller's values come last, so they win:
        // (Health, 50) beats the default of 1000. Adding once per type also lets Fight put its own
        // defaults before the caller's.
        foreach (var same in all.GroupBy(stat => stat.Type))
            sheet.AddStatDict(same.Key, same.Last().Value);
        return sheet;
    }

    public void Dispose() => Host.Dispose();
}
