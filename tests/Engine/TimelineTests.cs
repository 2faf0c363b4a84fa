/*
 * Plays timed scenes on a headless host whose clock the tests move by hand. Each test adds a
 * Timeline to a stage object and runs the host for some seconds. It then checks what the cues left
 * behind in local variables or in the positions of objects.
 */
using System.Numerics;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class TimelineTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly SceneObject stage = new("stage", Scene.Root);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("watched", "light:dark bang")]
    [InlineData("skipped", "light:dark")]
    [InlineData("looked away", "light:dark")]
    public void However_it_ends_all_is_as_at_its_end_and_only_who_watched_heard_the_bang(string how, string expected)
    {
        string light = "?",
            heard = "";
        float curtain = 0;
        // The list needn't be in order: what comes last holds.
        var scene = stage.Add(
            new Timeline()
                .Set(1.5f, () => light = "dark")
                .Set(0.2f, () => light = "lit")
                .At(1, () => heard += " bang")
                .Over(0.5f, 2, share => curtain = share)
        );
        host.Run(0.7f);
        Assert.Equal("lit", light);
        // The share grows from second 0.5 to second 2, so at 0.7 it is 0.2 / 1.5, about 0.13.
        Assert.InRange(curtain, 0.1f, 0.2f);
        // Skipping and pausing run no more time here, yet both must leave the last Set and the
        // full share, without the bang due at 1.
        if (how == "skipped")
            scene.Skip();
        else if (how == "looked away")
            MainLoop.Pause(true);
        else
            host.Run(1.5f);
        Assert.Equal(expected, $"light:{light}{heard}");
        Assert.True(curtain == 1 && scene.IsOver && scene.Done.IsCompleted);
    }

    [Fact]
    public void An_army_marches_up_around_its_leader_and_nobody_stands_on_another()
    {
        var leader = new Vector2(4, 3);
        SceneObject[] army =
        [
            .. Enumerable.Range(0, 9).Select(i => new SceneObject($"{i}", stage) { Position = new(-20 + i, 30) }),
        ];
        stage.Add(new Timeline().March(0, 2, army, new(leader, 3)));
        host.Run(1);
        // They start 31.4 to 36.1 away from the leader, so halfway all have come nearer and none
        // has arrived.
        Assert.All(army, one => Assert.InRange(Vector2.Distance(one.Position, leader), 4, 30));
        host.Run(1.2f);
        Assert.All(army, one => Assert.InRange(Vector2.Distance(one.Position, leader), 2.39f, 3.61f));
        // Nine spread evenly on a circle of radius 3 would stand about 2.05 apart.
        Assert.True(
            army.Min(one => army.Where(other => other != one).Min(other => Vector2.Distance(one.Position, other.Position))) > 1.5f
        );
    }
}
