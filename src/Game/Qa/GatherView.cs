/*
 * Loads a map, opens its field objects and sets three idle heroes just below the first tree, mine
 * or chest. Initialize does all the work in order: it takes a battle and sets it to playing,
 * replaces the wood, mine and chest tables with small ones of its own, opens the map, then builds
 * the heroes around the chosen spot. The stage object is parent to the heroes and is destroyed
 * with the view.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Field;

namespace Emberhold.Qa;

/// <summary>
/// Some heroes who have nothing to do, beside a tree, a mine or a
/// chest of a map: <c>Look Qa/gather --with puddle-court --with T</c>.
/// </summary>
[View("Qa/gather")]
public sealed class GatherView(string name = "puddle-court", string letter = "T") : View
{
    public override Widget Build() => new Column();

    public override async Task Initialize()
    {
        var map = await GameMap.Load(name);
        SceneObject stage = new("stage", Scene.Root);
        Lifetime.OnEnd(stage.Destroy);
        // The battle is in place and playing before the field objects open and the heroes are
        // built.
        Battle.Take(new(ModeType.Campaign));
        Battle.GameState = GameState.Playing;
        // One row serves trees and mines; the mine table takes a copy in which only the reward
        // differs, 1 gem in place of 3 wood.
        ObjectLevelConfigItem row = new()
        {
            DestroyHits = 5,
            DistanceAttack = 1.2f,
            Rewards = [new(1, new(MoneyType.Wood, 3))],
        };
        Tables.Set(new WoodConfig { WoodConfigs = [row] });
        Tables.Set(new MineConfig { MineConfigs = [row with { Rewards = [new(1, new(MoneyType.Gem, 1))] }] });
        // Chests get one row for each of the types 0, 1 and 2, all with the same times, range and
        // rewards.
        Tables.Set(
            new ChestConfig
            {
                ChestConfigItems =
                [
                    .. Enumerable
                        .Range(0, 3)
                        .Select(type => new ChestConfigItem
                        {
                            Type = type,
                            TimeClaimTrigger = 2,
                            RangeDetect = 3,
                            Rewards = [new(1, new(MoneyType.Gold, 500)), new(1, new(MoneyType.Gem, 10))],
                        }),
                ],
            }
        );
        FieldObjects.Instance.Open(await map.Open(stage));

        // Any letter other than O or C, a small one too, means trees.
        var places = letter switch
        {
            "O" => map.Mines,
            "C" => map.Chests,
            _ => map.Trees,
        };
        // The map must have at least one object of the chosen kind, or First throws.
        var at = places.First().At;
        Camera.Instance.Position = map.Confine(at);
        // The team's places are worked out around a point 2 below the object, the same height at
        // which the heroes are then put.
        Team.CalculatePositionsAtTarget(at + new Vector2(0, -2));
        int[] heroes = [1009, 2, 2001];
        for (int i = 0; i < heroes.Length; i++)
        {
            CharacterStatsInfo sheet = new();
            foreach (var (stat, value) in new[] { (StatType.Health, 6000f), (StatType.Damage, 10), (StatType.MoveSpeed, 2.4f) })
                sheet.AddStatDict(stat, value);
            // Numbers run from 1 in the order of the list, and the heroes are asked to stand at
            // -1, 0 and 1 beside the object's x.
            HeroModel hero = new(i + 1, heroes[i], 0, TeamType.Ally, new(1, sheet));
            var thing = UnitTemplates.Make($"Prefabs/Heroes/hero_{hero.UnitId}");
            thing.Parent = stage;
            thing.Get<Character>()!.Build(hero, Team.GenPosSafe(at + new Vector2(i - 1, -2)));
            thing.SetActive(true);
            Team.AddHero(TeamType.Ally, hero);
        }
    }
}
