/*
 * Shows each chosen look as a figure on a green ground, in rows of four, with the clips dealt out
 * in turn. Pushed does it all once: it hangs the units under one stage object, which is destroyed
 * when the view's lifetime ends, and gives the first four an outline, half transparency, a
 * mirrored stance and a flash.
 */
using SkiaSharp;

namespace Emberhold.Tools;

/// <summary>Units as they stand and move in the world, on a meadow: "--with 3001,foes-a --with run".</summary>
[View("Look/figures")]
public sealed class FigureStage(string looks = "heroes-a", string clips = "idle,run,attack_melee,skill_1,run_90") : View
{
    private const int Columns = 4;
    private const float Step = 2.5f;

    public override Widget Build() => new Column();

    protected override void Pushed()
    {
        var stage = new SceneObject("stage", Scene.Root);
        Lifetime.OnEnd(stage.Destroy);
        new SceneObject("meadow", stage).Add<Meadow>();
        var all = ArtBaker.Book.Select(looks);
        string[] names = clips.Split(',');
        for (int i = 0; i < all.Count; i++)
        {
            // Columns are centred on zero: x runs -3.75, -1.25, 1.25, 3.75, and the fifth figure
            // starts a new row at y 4.5.
            var unit = new SceneObject(all[i].Name, stage)
            {
                Position = new((i % Columns - (Columns - 1) / 2f) * Step, 7 - i / Columns * Step),
            };
            unit.Add<FigureVisual>();
            var figure = unit.Get<FigurePlayer>()!;
            figure.Look = all[i].Id;
            figure.Play(names[i % names.Length], loop: true);
            // One of each way to be seen.
            if (i == 0)
                figure.Outline = new(1, 0.9f, 0.5f, 1);
            if (i == 1)
                figure.Tint = new(1, 1, 1, 0.5f);
            if (i == 2)
                unit.Scale = new(-1, 1);
            // This takes the place of the clip given above: by default the fourth figure plays
            // idle, not skill_1.
            if (i == 3)
                figure.Play(names[0], loop: true).Completed += _ => figure.Flash(new(1, 0, 0, 0), 0.4f);
        }
    }

    private sealed class Meadow : Visual
    {
        public Meadow() => Order = -100;

        protected override void Draw(Pen pen) => pen.Round(new(-2000, -2000, 2000, 2000), 0, SKColor.Parse("#8CC94F"));
    }
}
