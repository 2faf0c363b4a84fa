using System.Numerics;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class PhysicsTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly List<string> told = [];

    public void Dispose() => host.Dispose();

    [Fact]
    public void Detectors_meet_the_bodies_of_their_layer()
    {
        var ally = Circle("ally", Layers.Ally, new(1, 0));
        Circle("enemy", Layers.Enemy, new(-1, 0));
        Circle("nobody", Layers.Default, new(0, 1));
        var detector = Circle("detector", Layers.AllyDetector, default, 2);
        host.Step();
        Assert.Equal([ally], detector.Touching);
        Assert.Equal([detector], ally.Touching);
        Assert.Equal(["detector+ally", "ally+detector"], told);

        ally.Owner.Position = new(9, 0);
        host.Step();
        Assert.Empty(detector.Touching);
        detector.Radius = 10;
        detector.Scan();
        Assert.Equal([ally], detector.Touching);
    }

    [Theory]
    [InlineData("off")]
    [InlineData("layer")]
    [InlineData("destroy")]
    public void Leaving_is_told_at_once_and_coming_back_in_the_next_pass(string how)
    {
        var body = Circle("body", Layers.Enemy, default);
        var detector = Circle("detector", Layers.EnemyDetector, default);
        host.Step();
        foreach (var side in new[] { detector.Owner, body.Owner })
        {
            told.Clear();
            if (how == "off")
                side.SetActive(false);
            else if (how == "layer")
                side.Layer = Layers.Default;
            else
                side.Destroy();
            Assert.Equal(["body-detector", "detector-body"], told.Order());
            Assert.Empty(detector.Touching);
            if (how == "destroy")
                return;
            if (how == "off")
                side.SetActive(true);
            else
                side.Layer = side == body.Owner ? Layers.Enemy : Layers.EnemyDetector;
            Assert.Empty(detector.Touching);
            host.Step();
            Assert.Single(detector.Touching);
        }
    }

    [Fact]
    public void Who_is_told_may_end_either_side()
    {
        var bodies = Enumerable.Range(0, 5).Select(i => Circle($"body{i}", Layers.Enemy, new(i * 0.1f, 0))).ToArray();
        var shot = Circle("shot", Layers.EnemyDetector, default);
        shot.Entered += _ => shot.Owner.SetActive(false);
        var bomb = Circle("bomb", Layers.EnemyDetector, default);
        bomb.Entered += _ =>
        {
            foreach (var body in bodies)
                body.Owner.Destroy();
        };
        host.Step();
        Assert.Single(told, line => line.StartsWith("shot+"));
        Assert.Single(told, line => line.StartsWith("bomb+"));
        Assert.Empty(bomb.Touching);
        Assert.All(bodies, body => Assert.Empty(body.Touching));
    }

    [Fact]
    public void A_fast_shot_meets_what_it_jumped_over()
    {
        Circle("body", Layers.Enemy, new(5, 0), 0.2f);
        var shot = Circle("shot", Layers.EnemyDetector, default, 0.1f);
        shot.IsFast = true;
        host.Step();
        shot.Owner.Position = new(10, 0);
        host.Step();
        Assert.Contains("shot+body", told);
        host.Step();
        Assert.Contains("shot-body", told);
    }

    [Fact]
    public void Boxes_and_polygons_turn_and_scale_with_their_objects()
    {
        var body = Circle("body", Layers.Enemy, new(2, 0), 0.1f);
        var box = Make("box", Layers.EnemyDetector, new BoxTrigger { Size = new(5, 0.4f) });
        var hollow = Make(
            "hollow",
            Layers.EnemyDetector,
            new PolygonTrigger { Outline = [new(-3, -1), new(3, -1), new(3, 1), new(1, 1), new(1, -0.5f), new(-3, -0.5f)] }
        );
        host.Step();
        Assert.Equal([box, hollow], body.Touching);
        box.Owner.Rotation = 90;
        hollow.Owner.Scale = new(-1, 1);
        host.Step();
        Assert.Empty(body.Touching);
        box.Owner.Rotation = 180;
        host.Step();
        Assert.Equal([box], body.Touching);
    }

    /// <summary>The grid finds exactly what comparing all with all finds, however things are strewn.</summary>
    [Fact]
    public void Nobody_is_missed_in_a_crowd()
    {
        RandomSource random = new(7);
        var bodies = Enumerable
            .Range(0, 150)
            .Select(i => Circle($"b{i}", Layers.Enemy, Place(), random.Float(0.1f, i % 50 == 0 ? 4 : 0.5f)))
            .ToArray();
        var detectors = Enumerable
            .Range(0, 100)
            .Select(i => Circle($"d{i}", Layers.EnemyDetector, Place(), random.Float(0.1f, 5)))
            .ToArray();
        for (int round = 0; round < 5; round++)
        {
            host.Step();
            foreach (var detector in detectors)
                Assert.Equal(
                    bodies
                        .Where(body =>
                            Vector2.Distance(body.Owner.Position, detector.Owner.Position) <= body.Radius + detector.Radius
                        )
                        .Select(body => body.Owner.Name)
                        .Order(),
                    detector.Touching.Select(body => body.Owner.Name).Order()
                );
            foreach (var thing in bodies.Concat(detectors))
                thing.Owner.Position = Place();
        }
        Vector2 Place() => new(random.Float(-20, 20), random.Float(-40, 40));
    }

    [Fact]
    public void Walls_stop_bodies_which_slide_along_them()
    {
        Wall(new(2, -5), new(3, 5));
        var body = new SceneObject("hero", Scene.Root).Add(new SolidBody { Velocity = new(4, 0) });
        host.Run(1);
        var stuck = body.Owner.Position;
        Assert.Equal(1.7f, stuck.X, 0.01f);
        host.Run(0.1f);
        Assert.True(Vector2.DistanceSquared(stuck, body.Owner.Position) < 1e-10f, "pushing straight at a wall must not tremble");
        body.Velocity = new(4, 2);
        host.Run(1);
        Assert.Equal(1.7f, body.Owner.Position.X, 0.01f);
        Assert.Equal(2, body.Owner.Position.Y, 0.1f);
        body.Velocity = new(400, 0);
        host.Run(0.2f);
        Assert.True(body.Owner.Position.X < 2);
    }

    /// <summary>Two trunks hold it on both sides, and it is pushed between them all the time.</summary>
    [Fact]
    public void Bodies_find_out_of_the_notches_in_a_row_of_trunks()
    {
        for (int i = -6; i <= 6; i++)
            new SceneObject("trunk", Scene.Root) { Position = new(i * 1.4f, 1) }.Add(
                new Obstacle { Outlines = [Obstacle.Circle(default, 0.5f)] }
            );
        var body = new SceneObject("hero", Scene.Root).Add(new SolidBody { Velocity = new(-2, 2) });
        host.Run(3);
        Assert.InRange(body.Owner.Position.X, -7, -2);
        Assert.InRange(body.Owner.Position.Y, 0, 1);
    }

    [Fact]
    public void Lines_end_at_the_first_obstacle()
    {
        var wall = Wall(new(2, -5), new(3, 5));
        Wall(new(6, -5), new(7, 5));
        Assert.True(Physics.Cast(default, new(9, 1), out var hit));
        Assert.Equal(2, hit.X, 0.001f);
        Assert.False(Physics.Cast(default, new(1.9f, 4), out _));
        Assert.True(Physics.Cast(new(2.5f, 0), new(2.5f, 0), out _));
        Assert.Equal(1.5f, Physics.Reach(default, new(9, 0), 0.5f).X, 0.01f);
        wall.Owner.Position = new(1, 0);
        host.Step();
        Assert.False(Physics.IsBlocked(new(2.5f, 0)));
        wall.Owner.Destroy();
        Assert.True(Physics.Cast(default, new(9, 0), out hit));
        Assert.Equal(6, hit.X, 0.001f);
    }

    private CircleTrigger Circle(string name, int layer, Vector2 place, float radius = 0.5f)
    {
        var circle = Make(name, layer, new CircleTrigger { Radius = radius });
        circle.Owner.Position = place;
        return circle;
    }

    private T Make<T>(string name, int layer, T trigger)
        where T : Trigger
    {
        new SceneObject(name, Scene.Root) { Layer = layer }.Add(trigger);
        trigger.Entered += other => told.Add($"{name}+{other.Owner.Name}");
        trigger.Left += other => told.Add($"{name}-{other.Owner.Name}");
        return trigger;
    }

    internal static Obstacle Wall(Vector2 least, Vector2 most) =>
        new SceneObject("wall", Scene.Root).Add(
            new Obstacle
            {
                Outlines =
                [
                    [least, least with { X = most.X }, most, most with { X = least.X }],
                ],
            }
        );
}
