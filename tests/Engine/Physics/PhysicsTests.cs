/*
 * Checks how moving bodies meet obstacles and how lines are cast against them. A body is built
 * with a velocity under the scene root, the headless host runs the loop for some game time, and
 * the place it reached is compared with a range. Tests that expect a body to find a way round
 * first lay a PathMap over the walls, so the obstacles must stand before the map is made.
 */
using System.Numerics;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class PhysicsTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Walls_stop_bodies_which_slide_along_them()
    {
        // The wall's near face is at x = 2 and the body comes to rest at 1.7, so it keeps 0.3 away
        // from it. Unhindered it would have reached 4.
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
        // At this speed the body would cover 80 units in 0.2 seconds, so a check of only the place
        // where a step ends would let it jump through the wall.
        body.Velocity = new(400, 0);
        host.Run(0.2f);
        Assert.True(body.Owner.Position.X < 2);
    }

    /// <summary>Two trunks hold it on both sides, and it is pushed between them all the time.</summary>
    [Fact]
    public void Bodies_find_out_of_the_notches_in_a_row_of_trunks()
    {
        // Trunks of radius 0.5 stand 1.4 apart, which leaves gaps of 0.4. A body that needs 0.3 on
        // each side can't pass, so it has to travel left below the row.
        for (int i = -6; i <= 6; i++)
            new SceneObject("trunk", Scene.Root) { Position = new(i * 1.4f, 1) }.Add(
                new Obstacle { Outlines = [Obstacle.Circle(default, 0.5f)] }
            );
        PathMap.Current = new(Physics.Walls, new(-12, -8), new(12, 8));
        var body = new SceneObject("hero", Scene.Root).Add(new SolidBody { Velocity = new(-2, 2) });
        host.Run(2.5f);
        Assert.InRange(body.Owner.Position.X, -7, -2);
        Assert.InRange(body.Owner.Position.Y, 0, 1);
    }

    /// <summary>In a bay nothing leads on but the way back.</summary>
    [Fact]
    public void Bodies_walk_round_what_is_soon_passed()
    {
        // The bay is open only below: to get above y = 4 the body must first go back under the
        // side walls, which end at y = 1.
        Wall(new(-2, 2), new(2, 2.5f));
        Wall(new(-2, 1), new(-1.5f, 2.5f));
        Wall(new(1.5f, 1), new(2, 2.5f));
        PathMap.Current = new(Physics.Walls, new(-8, -8), new(8, 12));
        var body = new SceneObject("hero", Scene.Root).Add(new SolidBody { Velocity = new(0, 3) });
        host.Run(6);
        PathMap.Current = null;
        Assert.True(body.Owner.Position.Y > 4);
    }

    /// <summary>It leads back for a long while, and far beyond it the way is free.</summary>
    [Fact]
    public void Nobody_runs_back_along_a_cliff_that_he_is_steered_against()
    {
        // The left face leans from (3, -1) to (-3, 6), so a push to the right slides the body up
        // and backwards. The way round over the top would lead it to about x = -3.
        new SceneObject("cliff", Scene.Root).Add(
            new Obstacle
            {
                Outlines =
                [
                    [new(3, -1), new(12, -1), new(12, 6), new(-3, 6)],
                ],
            }
        );
        PathMap.Current = new(Physics.Walls, new(-9, -1), new(20, 14));
        var body = new SceneObject("hero", Scene.Root).Add(new SolidBody { Velocity = new(3, 0) });
        float least = 0;
        for (int i = 0; i < 240; i++)
        {
            host.Step();
            least = Math.Min(least, body.Owner.Position.X);
        }
        PathMap.Current = null;
        Assert.True(least > -0.5f);
    }

    [Fact]
    public void Lines_end_at_the_first_obstacle()
    {
        var wall = Wall(new(2, -5), new(3, 5));
        Wall(new(6, -5), new(7, 5));
        Assert.True(Physics.Walls.Cast(default, new(9, 1), out var hit));
        Assert.Equal(2, hit.X, 0.001f);
        Assert.False(Physics.Walls.Cast(default, new(1.9f, 4), out _));
        Assert.True(Physics.Walls.Cast(new(2.5f, 0), new(2.5f, 0), out _));
        // The moved wall covers x from 3 to 4, and the step comes before the question. After
        // Destroy the next line is cast without one.
        wall.Owner.Position = new(1, 0);
        host.Step();
        Assert.False(Physics.Walls.Covers(new(2.5f, 0)));
        wall.Owner.Destroy();
        Assert.True(Physics.Walls.Cast(default, new(9, 0), out hit));
        Assert.Equal(6, hit.X, 0.001f);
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
