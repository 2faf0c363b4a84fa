/*
 * Opens the game's maps and checks that their goals can be reached and that trees and chests
 * change when used. An opened map puts its walls into Physics.Walls and its ways into
 * PathMap.Current, which are both shared. Each test therefore destroys the scene's owner when it
 * is done, and host.Run carries the loading and opening to their end.
 */
using System.Numerics;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class MapTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public MapTests() => ArtBaker.Open(ArtFolder.Path);

    public void Dispose() => host.Dispose();

    /// <summary>On every map the team gets from its start to each foe, tree, mine and chest.</summary>
    [Fact]
    public void Everything_on_every_map_can_be_reached()
    {
        List<string> lost = [];
        // Maps with a plain number for a name are left out here.
        var maps = host.Run(() => Task.WhenAll(GameMap.Names.Where(name => !int.TryParse(name, out _)).Select(name => GameMap.Load(name))));
        // Guards the loop below, which would pass without a single check if no map were found.
        Assert.InRange(maps.Length, 50, 1000);
        foreach (var map in maps)
        {
            var scene = host.Run(() => map.Open(Scene.Root));
            List<Vector2> path = [];
            // Foes and the boss may have no place on a map, and such points are skipped.
            foreach (var goal in map.Foes.Append(map.Boss).Where(place => !place.IsNoPoint()).Concat(map.Trees.Concat(map.Mines).Concat(map.Chests).Select(spot => spot.At)))
            {
                path.Clear();
                var paths = PathMap.Current!;
                var near = paths.Nearest(goal);
                // Both ends are first moved to walkable ground, as a tree or a mine blocks its own
                // spot. A goal is lost if no way exists or if that ground is more than 1 away from
                // it.
                paths.FindPath(paths.Nearest(map.Start), near, path);
                // Who works on something stands beside it.
                if (path.Count == 0 || Vector2.Distance(near, goal) > 1) lost.Add($"{map.Title}: nobody reaches {goal}");
            }
            // Takes this map's walls and ways away before the next map opens.
            scene.Owner.Destroy();
            host.Step();
        }
        Assert.Empty(lost);
    }

    [Fact]
    public void Things_on_a_map_are_spent_and_come_back()
    {
        var scene = host.Run(async () => await (await GameMap.Load("1")).Open(Scene.Root));
        var (spot, tree) = scene.Props.First(pair => pair.Key.Part.StartsWith("prop/timber-"));
        Assert.True(Physics.IsBlocked(spot.At));
        tree.Spend();
        // Spending a tree twice must give the same stump as once.
        tree.Spend();
        host.Run(2);
        Assert.Equal(spot.Part + "-stump", tree.Part);
        tree.Restore();
        host.Run(1);
        Assert.Equal(spot.Part, tree.Part);
        // The tree must also have its full size back, not just its picture.
        Assert.Equal(spot.Scale, tree.Owner.Scale.X, 0.001f);

        var chest = scene.Props.First(pair => pair.Key.Part.StartsWith("prop/chest-")).Value;
        chest.Spend();
        host.Run(1);
        Assert.EndsWith("-open", chest.Part);
        scene.Owner.Destroy();
        // Both are shared, so anything left here would block ways on the next map.
        Assert.Null(PathMap.Current);
        Assert.True(Physics.Walls.IsEmpty);
    }
}
