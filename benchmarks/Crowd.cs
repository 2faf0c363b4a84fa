using System.Numerics;
using BenchmarkDotNet.Attributes;

namespace Emberhold.Benchmarks;

/// <summary>200 moving bodies and 300 detectors among walls, and ways through a large map.</summary>
[MemoryDiagnoser]
public class Crowd
{
    private readonly List<SceneObject> bodies = [];
    private readonly List<Vector2> path = [];
    private readonly RandomSource random = new(5);
    private HeadlessHost host = null!;
    private PathMap map = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        for (int i = 0; i < 200; i++)
        {
            var body = new SceneObject($"body {i}", Scene.Root)
            {
                Position = Place(),
                Layer = i % 4 == 0 ? Layers.Ally : Layers.Enemy,
            };
            body.Add(new CircleTrigger { Radius = 0.4f });
            body.Add(new SolidBody { Velocity = new(random.Float(-3, 3), random.Float(-3, 3)) });
            bodies.Add(body);
        }
        for (int i = 0; i < 300; i++)
            new SceneObject($"detector {i}", bodies[i % 200])
            {
                Layer = i % 2 == 0 ? Layers.AllyDetector : Layers.EnemyDetector,
            }.Add(new CircleTrigger { Radius = i % 3 == 0 ? 5 : 1 });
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
        path.Clear();
        map.FindPath(Place(), Place(), path);
    }

    [Benchmark]
    public PathMap NewMap() => new(Physics.Walls, new(-12, -30), new(12, 30));

    private Vector2 Place() => new(random.Float(-10, 10), random.Float(-28, 28));
}
