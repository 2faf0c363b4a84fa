/*
 * Loads and opens a map, points the camera at a chosen spot and fills the scene with figures.
 * Initialize goes in order: the map's own units, then walkers on its paths, then the two teams,
 * which Stand places around the spot. With certain letters, Work runs beside it and takes the
 * map's props through their states until the view's lifetime ends.
 */
using System.Diagnostics;
using System.Numerics;

namespace Emberhold.Tools;

/// <summary>
/// A map as it is played: "--with puddle-court --with B --with 1009,1010 --with
/// 4001,4002". The third word says where to look, the others who stands there.
/// </summary>
[View("Look/map")]
public sealed class MapStage(
    string name = "doorstep-green",
    string letter = "S",
    string ours = "",
    string theirs = "",
    string size = "9.6",
    string ground = ""
) : View
{
    /// <summary>
    /// Offsets from the chosen spot, used in order. Zip stops at the shorter list, so a sixth look
    /// in a team gets no place.
    /// </summary>
    private static readonly Vector2[] Left =
    [
        new(-1.5f, -2.3f),
        new(-2.9f, -1.3f),
        new(-0.2f, -3.3f),
        new(-3.2f, -3.3f),
        new(1.4f, -4.3f),
    ];

    private static readonly Vector2[] Right = [new(0.6f, 0.1f), new(2.2f, -1), new(2.5f, 1.1f), new(-1, 1.1f), new(0.9f, 2.2f)];

    public override Widget Build() => new Column();

    public override async Task Initialize()
    {
        var clock = Stopwatch.StartNew();
        var map = await GameMap.Load(name, ground == "" ? null : ground);
        Console.WriteLine($"{map.Title}: painted in {clock.ElapsedMilliseconds} ms");
        clock.Restart();
        var stage = new SceneObject("stage", Scene.Root);
        Lifetime.OnEnd(stage.Destroy);
        var scene = await map.Open(stage);
        Console.WriteLine($"opened in {clock.ElapsedMilliseconds} ms");
        // Only the first character counts. An empty word or a letter the map lacks gives the
        // middle of the map. The teams are placed from this point, not from the camera's, which
        // Confine may move.
        var at = letter == "" || !map.Has(letter[0]) ? map.Size / 2 : map[letter[0]];
        var camera = Camera.Instance;
        camera.Size = float.Parse(size, System.Globalization.CultureInfo.InvariantCulture);
        camera.Position = map.Confine(at);
        foreach (var (look, place, facesLeft) in map.Units)
            Stand(stage, look, place, facesLeft ? -0.75f : 0.75f);
        // Work loops until its token is cancelled, so awaiting it here would keep the teams from
        // being placed.
        if (letter is "T" or "O" or "C")
            Work(scene).Forget();
        string[] folk = ["1", "2", "3", "4", "9822", "9827"];
        // The check on Count also keeps the remainder below from dividing by zero. With two walks,
        // walkers 0, 2 and 4 share the first.
        for (int i = 0; i < folk.Length && map.Walks.Count > 0; i++)
        {
            var walker = Stand(stage, folk[i], default, 0.75f);
            walker.Add(new Stroller(map.Walks[i % map.Walks.Count]));
        }
        foreach (var (look, place) in ours.Split(',', StringSplitOptions.RemoveEmptyEntries).Zip(Left))
            Stand(stage, look, at + place, 1);
        foreach (var (look, place) in theirs.Split(',', StringSplitOptions.RemoveEmptyEntries).Zip(Right))
            Stand(stage, look, at + place, -1);
    }

    /// <summary>Who looks at a tree, a mine or a chest sees all of them hit, spent and back again.</summary>
    private async Task Work(MapScene scene)
    {
        while (true)
        {
            await Wait.Seconds(1, Lifetime.Token);
            foreach (var prop in scene.Props.Values)
                prop.Hit();
            await Wait.Seconds(1, Lifetime.Token);
            foreach (var prop in scene.Props.Values)
                prop.Spend();
            await Wait.Seconds(2, Lifetime.Token);
            foreach (var prop in scene.Props.Values)
                prop.Restore();
        }
    }

    private static SceneObject Stand(SceneObject stage, string look, Vector2 place, float scale)
    {
        // The sign of the scale only mirrors: -0.75 gives (-0.75, 0.75), so the figure stays
        // upright.
        var unit = new SceneObject(look, stage) { Position = place, Scale = new(scale, MathF.Abs(scale)) };
        unit.Add<FigureVisual>();
        unit.Get<FigurePlayer>()!.Look = look;
        unit.Get<FigurePlayer>()!.Play("idle", loop: true);
        return unit;
    }
}
