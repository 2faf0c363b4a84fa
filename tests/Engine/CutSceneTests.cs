/*
 * Plays timelines, trigger components and a map generator without a window, and checks where
 * things stand and what is switched on after some simulated seconds. Most tests build their
 * objects under stage, and time passes for them when host.Run is called. The trigger tests pair a
 * Body with a Zone: bodies start at x 50, outside the zone of radius 2 at the origin, and a test
 * moves them in and out by setting Position. The map test compares drafts as text and needs no
 * time at all.
 */
using System.Numerics;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class CutSceneTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly SceneObject stage = new("stage", Scene.Root);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Four_soldiers_march_onto_their_ring(bool holds)
    {
        var (army, gate) = (new SceneObject("army", stage), new SceneObject("gate", stage) { Position = new(10, 4), Rotation = 90 });
        for (int i = 0; i < 4; i++) _ = new SceneObject($"soldier {i}", army) { Position = new(i, 0) };
        // The places lie a quarter turn apart round the gate at (10, 4), and the radius grows by
        // 2/15 from soldier to soldier: 0.8, 0.933, 1.067 and 1.2, which puts the last at y = 4 -
        // 1.2 = 2.8.
        Vector2[] ring = [new(10.8f, 4), new(10, 4 + 0.8f + 2 / 15f), new(10 - 0.8f - 4 / 15f, 4), new(10, 2.8f)];
        // Something later keeps the timeline going after the march.
        var timeline = stage.Add(new Timeline(new ArmyMarchTrack(army, new ArmyMarchClip(0, 2, gate) { HoldLastPosition = holds }), new ArmyTrack(stage, new ArmyClip(3, 1))));
        timeline.Play();
        host.Run(1);
        // One second of two is half the way: soldier 0 goes from (0, 0) to (10.8, 4) and is now at
        // (5.4, 2). Its rotation is likewise at 45 of the gate's 90.
        for (int i = 0; i < 4; i++) Near((new Vector2(i, 0) + ring[i]) / 2, army.Children[i].WorldPosition);
        Assert.Equal(45, army.Children[0].Rotation, 0.01f);
        // No frame falls on the end.
        host.Run(1.3f, 0.07f);
        // At about 2.3 s the march is over and the next clip, from 3 s on, hasn't begun. In this
        // gap the soldiers stay on the ring if the clip holds them, else they are back at (i, 0).
        for (int i = 0; i < 4; i++) Near(holds ? ring[i] : new(i, 0), army.Children[i].WorldPosition);
    }

    [Theory]
    [InlineData(TweenType.Linear, 5)]
    [InlineData(TweenType.Harmonic, 5)]
    [InlineData(TweenType.Deceleration, 6.9635f)]
    public void Somebody_alone_walks_from_marker_to_marker(TweenType type, float halfway)
    {
        // Starts far from both markers, so the test shows that StartLocation counts and not the
        // hero's own place: from (-50, 3) half the way would be (-20, 1.5). The hero has no
        // children, so the track moves the hero itself.
        var hero = new SceneObject("hero", stage) { Position = new(-50, 3) };
        SceneObject from = new("from", stage), to = new("to", stage) { Position = new(10, 0) };
        var done = stage.Add(new Timeline(new ArmyMarchTrack(hero, new ArmyMarchClip(0, 2, to) { StartLocation = from, TweenType = type }))).Play();
        host.Run(1);
        Near(new(halfway, 0), hero.Position);
        // Runs on until the task from Play completes, which also shows that a timeline ends by
        // itself.
        host.Run(() => done);
        Near(new(10, 0), hero.Position);
    }

    [Fact]
    public void An_army_plays_its_clips_and_who_has_no_figure_is_told_of_once()
    {
        ArtBaker.Open(ArtFolder.Path);
        var army = new SceneObject("army", stage);
        var figure = new SceneObject("soldier", army).Add<FigurePlayer>();
        figure.Look = "3001";
        _ = new SceneObject("ghost", army);
        List<string> warnings = [];
        void Hear(LogLevel level, string text, object? source) => warnings.Add(text);
        Log.Written += Hear;
        // The checks fall at 0.7 s, still within the delay, at 1.3 s in the first clip, at 2.3 s
        // in the second and at 3.3 s, when the timeline is over and the figure must be left
        // without a clip.
        stage.Add(new Timeline(new ArmyTrack(army, new ArmyClip(0, 2, "run", delay: 1), new ArmyClip(2, 1, "idle")))).Play();
        host.Run(0.7f);
        Assert.Equal("", figure.Current);
        host.Run(0.6f);
        Assert.Equal("run", figure.Current);
        host.Run(1);
        Assert.Equal("idle", figure.Current);
        host.Run(1);
        // Log.Written is shared beyond this test, so the handler has to come off again.
        Log.Written -= Hear;
        Assert.Equal("", figure.Current);
        // Two clips meet the ghost, which has no FigurePlayer, yet one warning is all that may
        // come.
        Assert.Contains("ghost", Assert.Single(warnings));
    }

    [Fact]
    public void A_fader_blends_and_gives_the_colour_back()
    {
        var figure = stage.Add<FigurePlayer>();
        var timeline = stage.Add(new Timeline(new SpriteRendererFaderTrack(figure, new SpriteFaderClip(0, 4) { FadeIn = 2 })));
        timeline.Play();
        host.Run(1);
        // After one second of a two second fade in, the tint is half way from white, and alpha
        // stays at 1.
        Assert.True(Vector4.Distance(new(0.5f, 0.5f, 0.5f, 1), figure.Tint) < 0.001f);
        // Stopped in the middle of the clip, which must give back the old tint just as a full run
        // would.
        timeline.Stop();
        Assert.Equal(Vector4.One, figure.Tint);
    }

    [Fact]
    public void An_activator_counts_its_visits_and_leaves_things_on()
    {
        var (hero, stranger, lamp) = (Body(Layers.Enemy), Body(Layers.Object), new SceneObject("lamp", stage));
        lamp.SetActive(false);
        Zone(Layers.EnemyAndObjectDetector).Add(new ObjectActivator { ActivatorLayer = Layers.Enemy, DeactivateOnExit = true, Objects = [lamp] });
        // The stranger stands inside the zone from here on, but its layer isn't the
        // ActivatorLayer, so the lamp has to stay off.
        stranger.Position = default;
        host.Run(0.1f);
        Assert.False(lamp.ActiveSelf);
        List<bool> seen = [];
        for (int visit = 0; visit < 4; visit++)
            foreach (float x in (float[])[0, 50])
            {
                hero.Position = new(x, 0);
                host.Run(0.1f);
                seen.Add(lamp.ActiveSelf);
            }
        // Each visit gives two values, one inside and one after leaving. The first two visits
        // switch the lamp off again on leaving, and from the third on it stays lit. The limit
        // isn't set here, so it is the component's default.
        Assert.Equal([true, false, true, false, true, true, true, true], seen);
    }

    [Fact]
    public void A_roof_comes_back_from_where_its_fade_was_and_only_for_the_last_to_leave()
    {
        var (hero, friend) = (Body(Layers.Ally), Body(Layers.Ally));
        var roof = Zone(Layers.AllyDetector);
        roof.Add(RendererFader.ShowRoom());
        hero.Position = friend.Position = default;
        host.Run(1);
        friend.Position = new(50, 0);
        // The hero is still inside, so the friend's leaving mustn't bring the roof back: it has to
        // be at 0.5 to 0.6 by now.
        host.Run(0.5f);
        float reached = roof.Alpha;
        Assert.InRange(reached, 0.5f, 0.6f);
        hero.Position = new(50, 0);
        host.Run(0.1f);
        // The way back begins at the alpha just reached. A fade that started from 0 or from 1
        // would be far outside this narrow range.
        Assert.InRange(roof.Alpha, reached - 0.02f, reached + 0.06f);
        host.Run(1.5f);
        Assert.Equal(1, roof.Alpha);
    }

    [Fact]
    public void Hit_again_and_again_a_thing_stays_in_its_place()
    {
        var hero = Body(Layers.Ally);
        var crate = Zone(Layers.AllyDetector);
        crate.Add(new WiggleObject { Strength = new(0.2f, 0.1f), TimeDuration = 0.5f });
        bool moved = false;
        for (int i = 0; i < 6; i++)
        {
            // Gives 0, 50, 0, 50 and so on, so the hero enters every 0.26 s while a wiggle lasts
            // 0.5 s. A wiggle that took the shaken position for the crate's rest would let it
            // drift.
            hero.Position = new(i % 2 * 50, 0);
            host.Run(0.13f);
            moved |= crate.Position != default;
        }
        host.Run(1);
        Assert.True(moved);
        Near(default, crate.Position);
    }

    [Fact]
    public void When_all_items_are_gone_the_targets_switch_once()
    {
        var (item, gate) = (new SceneObject("item", stage), new SceneObject("gate", stage));
        // With Activate false the targets are switched off once the items are gone. That happens
        // between 0.5 s and 1.5 s after the item is destroyed.
        stage.Add(new TriggerItemList { Items = [item], Targets = [gate], Activate = false });
        host.Run(2);
        Assert.True(gate.ActiveSelf);
        item.Destroy();
        host.Run(0.5f);
        Assert.True(gate.ActiveSelf);
        host.Run(1);
        Assert.False(gate.ActiveSelf);
        // Switched on by hand while the list is still empty: the trigger has done its work and
        // mustn't switch the gate off again.
        gate.SetActive(true);
        host.Run(3);
        Assert.True(gate.ActiveSelf);
    }

    [Fact]
    public void A_seed_gives_the_same_map_also_after_others()
    {
        var map = new ProceduralTilemap(30, 20) { Seed = "ember" };
        string first = Draft(map);
        Assert.InRange(map.Tiles.Values.Count(tile => tile == map.DirtPathTile), 120, 600);
        // The same seed gives another map here, because Seed wasn't set anew and the random
        // numbers go on. Setting Seed starts them again, which is why the last draft equals the
        // first.
        Assert.NotEqual(first, Draft(map));
        map.Seed = "frost";
        Assert.NotEqual(first, Draft(map));
        map.Seed = "ember";
        Assert.Equal(first, Draft(map));
    }

    /// <summary>
    /// Makes a new map from the present state of the random numbers and returns it as text, so that
    /// two maps compare by content.
    /// </summary>
    private static string Draft(ProceduralTilemap map)
    {
        map.Init();
        map.GenerateTilemap();
        return map.ToString();
    }

    private SceneObject Body(int layer)
    {
        var body = new SceneObject("body", stage) { Layer = layer, Position = new(50, 0) };
        body.Add<CircleTrigger>();
        return body;
    }

    private SceneObject Zone(int layer)
    {
        var zone = new SceneObject("zone", stage) { Layer = layer };
        zone.Add(new CircleTrigger { Radius = 2 });
        return zone;
    }

    /// <summary>
    /// Allows 0.01 of distance, since positions are summed up over many frames.
    /// </summary>
    private static void Near(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"{actual} isn't {expected}");
}
