using BenchmarkDotNet.Attributes;

namespace Emberhold.Benchmarks;

/// <summary>A full battle in motion: what a frame costs before the graphics card gets it. 60 figures should stay well below 1 ms.</summary>
[MemoryDiagnoser]
public class FigureBenchmark
{
    private readonly List<FigurePlayer> figures = [];
    private readonly Sheet sheet = new();
    private HeadlessHost host = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        Ui.Resize(1080, 1920);
        Ui.Paper = sheet;
        string[] clips = ["run", "attack_melee", "idle", "skill_1", "run_90"];
        foreach (
            var look in ArtBaker
                .Book.Groups.Where(group => group.Key.StartsWith("heroes") || group.Key.StartsWith("foes"))
                .SelectMany(group => group.Value)
                .Take(60)
        )
        {
            var unit = new SceneObject(look.Name, Scene.Root)
            {
                Position = new(figures.Count % 6 * 1.5f - 4, figures.Count / 6 * 1.5f - 7),
            };
            var figure = unit.Add(new FigurePlayer { Look = look.Id });
            unit.Add<FigureVisual>();
            figure.Play(clips[figures.Count % clips.Length], loop: true);
            figures.Add(figure);
        }
        ArtBaker.Prepare(figures.Select(figure => figure.Look)).Wait();
    }

    [GlobalCleanup]
    public void End() => host.Dispose();

    /// <summary>Time, events, poses, and every corner that the window needs.</summary>
    [Benchmark]
    public int Seen()
    {
        Unseen();
        sheet.Clear();
        Ui.Draw();
        return sheet.Picture.Count;
    }

    /// <summary>The same battle simulated without a window.</summary>
    [Benchmark]
    public void Unseen()
    {
        foreach (var figure in figures)
            figure.Advance(1 / 60f);
    }
}
