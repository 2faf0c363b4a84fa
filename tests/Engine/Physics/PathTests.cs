/*
 * Checks that ways through walled fields reach their goal, keep off the walls and aren't
 * needlessly long, and that walkers on them report each end. Walls must stand before a PathMap is
 * made, as it is built from Physics.Walls. Room sets up the field that several tests share, and
 * the others put up their own walls. Tests of PathMap ask it directly, while the walker tests let
 * the host pass the time.
 */
using System.Numerics;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class PathTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>A room of 20 x 10 with a wall across that leaves a gap at the top, and a closed cell at the right.</summary>
    private static PathMap Room()
    {
        PhysicsTests.Wall(new(9, 0), new(10, 8));
        // Two outlines, one inside the other, make a wall with a hollow: (17, 4) lies in it, on
        // free ground that no way leads to.
        new SceneObject("cell", Scene.Root).Add(
            new Obstacle
            {
                Outlines =
                [
                    [new(15, 2), new(19, 2), new(19, 6), new(15, 6)],
                    [new(16, 3), new(18, 3), new(18, 5), new(16, 5)],
                ],
            }
        );
        // Also made the current map, which is what the walk test calls Room for.
        return PathMap.Current = new(Physics.Walls, default, new(20, 10));
    }

    [Fact]
    public void Ways_lead_round_walls_and_keep_clear_of_them()
    {
        var map = Room();
        List<Vector2> path = [];
        map.FindPath(new(2, 2), new(12, 2), path);
        Assert.Equal(new(12, 2), path[^1]);
        var at = new Vector2(2, 2);
        float length = 0;
        foreach (var corner in path)
        {
            // Each leg has to be free by itself, as a walker goes straight from corner to corner.
            Assert.True(map.CanSee(at, corner));
            length += Vector2.Distance(at, corner);
            at = corner;
        }
        // The shortest line over the wall's top corners (9, 8) and (10, 8) is 9.22 + 1 + 6.32 =
        // 16.54 long. Keeping clear of the wall makes the way a little longer.
        Assert.InRange(length, 16.5f, 18.5f);

        path.Clear();
        map.FindPath(new(2, 2), new(17, 4), path);
        // No way is told by an empty list, so callers must look before they take the last point.
        Assert.Empty(path);
        // Free ground, but just 0.2 from the wall, which is too near to stand on.
        Assert.False(map.Contains(new(8.8f, 4)));
        // Nearest leads to walkable ground even from inside the wall or from far outside the
        // field.
        Assert.True(map.Contains(map.Nearest(new(9.4f, 4))));
        Assert.True(map.Contains(map.Nearest(new(-4, 40))));
    }

    [Fact]
    public void Long_ways_out_of_a_narrow_lane_lead_through_no_wall()
    {
        PhysicsTests.Wall(new(4, 2), new(20, 4.05f));
        PhysicsTests.Wall(new(4, 6.3f), new(20, 7));
        var size = new Vector2(20, 12);
        // Its roomy ground is so thin that no cell of the grid lies there.
        PathMap map = new(Physics.Walls, default, size) { Roomy = new(Physics.Walls, default, size, 1.1f) };
        // The lane reaches from y 4.05 to 6.3, and 1.1 of clearance on both sides leaves a strip
        // from 5.15 to 5.2. The start lies in that strip, and the way out is round the left end of
        // the walls.
        Vector2 at = new(10, 5.17f);
        List<Vector2> path = [];
        map.FindPath(at, new(10, 10), path);
        Assert.Equal(new(10, 10), path[^1]);
        foreach (var corner in path)
        {
            Assert.True(map.CanSee(at, corner));
            at = corner;
        }
    }

    /// <summary>A wall has a narrow gap in its middle, and a wide one further up.</summary>
    [Theory]
    [InlineData(7, 18.4f)]
    [InlineData(25, 16.1f)]
    public void Long_ways_lead_over_roomier_ground_but_not_round_half_the_field(float wideGap, float expected)
    {
        // The narrow gap is 1 wide, from y 4.5 to 5.5, and the other one is 3 wide.
        PhysicsTests.Wall(new(9, 0), new(10, 4.5f));
        PhysicsTests.Wall(new(9, 5.5f), new(10, wideGap));
        PhysicsTests.Wall(new(9, wideGap + 3), new(10, 40));
        var size = new Vector2(20, 40);
        PathMap map = new(Physics.Walls, default, size) { Roomy = new(Physics.Walls, default, size, 1.1f) };
        // Through the narrow gap the way is about 16.1. With the wide gap at 7 it is some 2 longer
        // and is taken. With the gap at 25 it would be over 40, so the narrow one wins.
        Assert.Equal(expected, map.WayLength(new(2, 4), new(18, 4)), 0.5f);
    }

    [Fact]
    public void Whoever_was_thrown_onto_the_edge_finds_the_way_back()
    {
        PhysicsTests.Wall(new(-1, 0), new(0, 10));
        PathMap map = new(Physics.Walls, default, new(20, 10));
        List<Vector2> path = [];
        // The start is 0.1 from the wall and so off the walkable ground. The way must still be
        // found, and leads straight to the goal.
        map.FindPath(new(0.1f, 5), new(12, 2), path);
        Assert.Equal(new(12, 2), Assert.Single(path));
    }

    [Fact]
    public void Free_points_can_be_walked_to()
    {
        var map = Room();
        RandomSource random = new(3);
        List<Vector2> path = [];
        for (int i = 0; i < 200; i++)
        {
            // The circle of 6 round (15, 8) takes in the closed cell, so a point that is merely
            // free of walls isn't enough: it must be reachable from the rest of the room.
            Assert.True(map.TryFindFree(new(15, 8), 6, random, out var point));
            path.Clear();
            map.FindPath(new(2, 2), point, path);
            Assert.NotEmpty(path);
        }
    }

    [Theory]
    [InlineData(12, 2, WalkEnd.Arrived)]
    [InlineData(2, 2.05f, WalkEnd.Arrived)] // stands there
    [InlineData(9.5f, 2, WalkEnd.Arrived)] // in the wall: as near as it gets
    [InlineData(17, 4, WalkEnd.NoWay)]
    public void Every_walk_ends_with_one_report(float x, float y, WalkEnd expected)
    {
        Room();
        var walker = new SceneObject("walker", Scene.Root) { Position = new(2, 2) }.Add(new Counter { Speed = 5 });
        Assert.Equal(expected, host.Run(() => walker.Walk(new(x, y))));
        Assert.Equal([expected], walker.Ends);

        walker.Walk(new(2, 9)).Forget();
        // A new walk replaces the one under way, which then ends as Stopped.
        var second = walker.Walk(new(5, 9));
        // Pushed to the other side of the wall, it finds another way.
        if (expected == WalkEnd.Arrived)
            walker.Owner.Position = new(12, 3);
        Assert.Equal(WalkEnd.Arrived, host.Run(() => second));
        walker.Owner.SetActive(false);
        // One end for each of the three walks. Switching the walker off after it arrived must add
        // no fourth.
        Assert.Equal([expected, WalkEnd.Stopped, WalkEnd.Arrived], walker.Ends);
    }

    [Fact]
    public void Who_is_stopped_on_a_round_stands_still_and_goes_on_later()
    {
        var owner = new SceneObject("walker", Scene.Root);
        var figure = owner.Add<FigurePlayer>();
        figure.Look = "2";
        var walker = owner.Add(new Stroller([new(0, 0), new(20, 0)]));
        host.Run(1);
        Assert.Equal("run", figure.Current);

        walker.Enabled = false;
        // Taken on the way to (20, 0), so standing still here isn't the same as having arrived.
        var place = owner.Position;
        host.Run(1);
        Assert.Equal((place, "idle"), (owner.Position, figure.Current));

        walker.Enabled = true;
        host.Run(1);
        Assert.NotEqual(place, owner.Position);
    }

    /// <summary>
    /// Keeps the ends in their order, so that a missing or doubled report shows up.
    /// </summary>
    private sealed class Counter : PathWalker
    {
        public List<WalkEnd> Ends { get; } = [];

        protected override void Ended(WalkEnd end) => Ends.Add(end);
    }
}
