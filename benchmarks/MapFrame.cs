/*
 * Measures one step of a map scene and its drawing onto a sheet in memory. Begin loads the map,
 * centres the camera and plays the effects; End takes the sheet out of the static Ui again.
 */
using BenchmarkDotNet.Attributes;

namespace Emberhold.Benchmarks;

/// <summary>A frame on a dark map before the graphics card gets it: alone, and with 40 effects, which must hardly be felt.</summary>
[MemoryDiagnoser]
public class MapFrame
{
    private readonly Sheet sheet = new();
    private HeadlessHost host = null!;

    [Params(0, 40)]
    public int EffectCount { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        Ui.Resize(1080, 1920);
        Ui.Paper = sheet;
        host.Run(async () =>
        {
            var map = await GameMap.Load("snoring-hollow");
            await map.Open(Scene.Root);
            Camera.Instance.Position = map.Size / 2;
            string[] names = ["burn", "aura-dark", "shield", "freeze", "poison", "zone-fire", "root", "charm"];
            // Five columns, 2 apart, around the map's middle: effect 0 is at (-4, -8), effect 39
            // at (4, 6).
            for (int i = 0; i < EffectCount; i++)
                Effects.Play(names[i % names.Length], map.Size / 2 + new System.Numerics.Vector2(i % 5 * 2 - 4, i / 5 * 2 - 8));
        });
        // Sixty frames run first, so first-time work stays out of the numbers.
        for (int i = 0; i < 60; i++)
            Frame();
    }

    [GlobalCleanup]
    public void End()
    {
        Ui.Paper = null;
        host.Dispose();
    }

    [Benchmark]
    public int Frame()
    {
        host.Step();
        sheet.Clear();
        Ui.Draw();
        return sheet.Picture.Count;
    }
}
