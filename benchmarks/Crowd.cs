/*
 * Benchmarks stepping a headless host, finding one path and building a path map. Begin fills the
 * scene from one random source, builds the map after the rocks are placed and lets a second pass.
 * The benchmarks then share that host and map until End.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;

namespace Emberhold.Benchmarks;

/// <summary>200 bodies that move among walls, and ways through a large map.</summary>
[MemoryDiagnoser]
public class Crowd
{
    private readonly List<Vector2> path = [];
    private readonly RandomSource random = new(5);
    private HeadlessHost host = null!;
    private PathMap map = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        for (int i = 0; i < 200; i++)
            new SceneObject($"body {i}", Scene.Root) { Position = Place() }.Add(
                new SolidBody { Velocity = new(random.Float(-3, 3), random.Float(-3, 3)) }
            );
        for (int i = 0; i < 250; i++)
            new SceneObject("rock", Scene.Root) { Position = Place() }.Add(
                new Obstacle { Outlines = [Obstacle.Circle(default, random.Float(0.2f, 1))] }
            );
        map = new(Physics.Walls, new(-12, -30), new(12, 30));
        host.Run(1);
    }

    [GlobalCleanup]
    public void End() => host.Dispose();

    [Benchmark]
    public void Step() => host.Step(Time.FixedDelta);

    [Benchmark]
    public void Way()
    {
        // Clear keeps the list's capacity, so the path doesn't have to grow it anew on each call.
        path.Clear();
        map.FindPath(Place(), Place(), path);
    }

    [Benchmark]
    public PathMap NewMap() => new(Physics.Walls, new(-12, -30), new(12, 30));

    /// <summary>
    /// Keeps 2 units inside the map's edges, which lie at 12 and 30.
    /// </summary>
    private Vector2 Place() => new(random.Float(-10, 10), random.Float(-28, 28));
}
