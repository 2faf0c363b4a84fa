/*
 * Draws the steps of a hero's transcendence as a winding path and lets the player buy the next
 * one. HeroGrowth holds the real step count, while lit and light hold what the path shows, which
 * lags behind during the animation. Transcend makes the purchase and starts Shine, which rebuilds
 * the page, runs the light up the beads, then raises lit and rebuilds again. Step and Beads draw
 * from lit and light alone, so the new step stays dark until the light has arrived.
 */
using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Heroes;

/// <summary>The way up to the stars, fifty steps long. The hero stands before the next one; below it is said what that changes and costs.</summary>
[View(ScreenIds.transcendence_hero_modal)]
public sealed class TranscendenceHeroModal : View
{
    private const int Most = ConfigStatic.HERO_LEVEL_TRANSCENDENCE_MAX;

    private readonly HeroGrowth hero;
    /// <summary>
    /// Replaced by each Build, so code that scrolls or looks up a row after a Refresh has to wait
    /// for its callback.
    /// </summary>
    private ListView way = null!;
    /// <summary>
    /// Set when Step builds the row where the hero stands; null until then.
    /// </summary>
    private Widget? figure;

    /// <summary>How many steps shine, and how far the light has come on its way to the next one.</summary>
    private int lit;
    /// <summary>
    /// Runs from 0 to 1 between step lit and step lit + 1, and goes back to 0 once lit has moved
    /// up.
    /// </summary>
    private float light;

    public TranscendenceHeroModal(int heroId)
    {
        hero = new(heroId);
        // Starts level with the hero, so opening the page plays no light.
        lit = hero.Transcendence;
    }

    public static Task Open(int heroId) => Navigator.Main.OpenAsync(() => new TranscendenceHeroModal(heroId));

    public override Widget Build()
    {
        // Held at Most, so that a finished hero compares the last step with itself instead of
        // asking for one beyond it.
        int next = Math.Min(hero.Transcendence + 1, Most);
        // Row 0 is the top step: row i shows step Most - i, and step 1 is the last row. The same
        // subtraction turns a step into its row wherever the list is addressed.
        way = new ListView(Most, i => Step(Most - i), i => HeightOf(Most - i), gap: 0);
        // Goes to the step after the last lit one, or to row 0 when all are lit.
        way.JumpTo(Most - Math.Min(lit + 1, Most), 0.35f);
        return new Page("popup/title_transcendence_hero", Scenery.Living("climb"))
        {
            Portrait.Host(hero.Look),
            new Row(gap: 18)
            {
                new Icon("spark", 60),
                new Bar(
                    hero.Transcendence,
                    Most,
                    Tint.Amber,
                    48,
                    $"{LocalizeUtils.GetText("upgrade/title_transcendence_lvl")} {hero.Transcendence}/{Most}"
                ).Grow(),
            }.Aside(),
            way,
            PromotionModal.Changes(hero.Stats(), hero.TranscendedStats(next)).Aside(),
            (
                hero.Transcendence >= Most
                    ? (Widget)new Label("common/max_level", Style.Value, Tint.Good).At(Place.Centre)
                    : new Button(
                        "button/transcend",
                        ButtonKind.Act,
                        "spark",
                        costs: [.. hero.TranscendencePrice(next).Select(price => Items.Price(price.Money, price.Amount))]
                    )
                        .Named("transcend")
                        .Silent()
                        .Size(760)
                        .At(Place.Centre)
                        .Click(Transcend)
            ).Aside(),
        };
    }

    private void Transcend()
    {
        // A null result means the step was bought; anything else is the reason it wasn't, and
        // nothing is animated.
        if (hero.Transcend() is { } why)
        {
            PopupUtils.Explain(why);
            return;
        }
        PopupUtils.ShowToastDone("upgrade/transcended");
        Shine().Forget();
    }

    /// <summary>Light runs up to the step that was reached; it flares, the hero hops, and the way moves on.</summary>
    private async Task Shine()
    {
        // Bar, changes and price show the new step at once, while lit is still the old one and
        // keeps the path dark.
        Refresh();
        int reached = hero.Transcendence;
        await Tweens.Value(0, 1, 0.35f, share => light = share, Lifetime).Ease(Ease.InQuad).RealTime().Done;
        // Held down, the button may have gone further already.
        (lit, light) = (Math.Max(lit, reached), 0);
        // The row and the figure have to be the rebuilt ones, hence the callback. A row that the
        // list doesn't have at hand gives null, and only the scrolling remains.
        Refresh(() =>
        {
            if (way.RowAt(Most - reached) is { } row)
            {
                // The last part is the medal's stack: Step must keep adding it last.
                Motion.LevelUp(row.Parts[^1]);
                figure?.Hop();
            }
            way.JumpTo(Most - Math.Min(lit + 1, Most), 0.35f, 0.5f);
        });
    }

    /// <summary>Every fifth step is larger; every tenth carries the shield that it hardens.</summary>
    private static float HeightOf(int level) =>
        level == Most ? 300 // the hero has to stand there
        : level % 10 == 0 ? 200
        : level % 5 == 0 ? 176
        : 138;

    /// <summary>
    /// Sideways distance from the middle, between -240 and 240, with the angle in radians. Step 3
    /// gives 240 * sin(1.68), about 239 to the right; a full swing takes about 11 steps.
    /// </summary>
    private static float X(int level) => 240 * MathF.Sin(level * 0.56f);

    private Stack Step(int level)
    {
        bool isLit = level <= lit,
            isNext = level == lit + 1,
            isShield = level % 10 == 0;
        // Tens are asked first, since they are multiples of five as well. The side is the one
        // towards the middle: at step 3 x is 239 and side is -1, so the hero stands at 239 - (48 +
        // 110) = 81 and the number plate on the outer side at 239 + 94 = 333.
        float size = isShield ? 156
            : level % 5 == 0 ? 132
            : 96,
            x = X(level),
            side = x > 0 ? -1 : 1;
        var node = new Stack
        {
            new Medal(
                isShield ? "armour" : "star",
                isLit
                    ? isShield
                        ? "storm"
                        : "light"
                    : "dark",
                size: size
            ).Glow(isNext),
            isLit || isNext ? null : new Icon("locked", size * 0.42f).At(Place.BottomRight, 6, 6),
        }.Size(size, size);
        // Only what lies beyond the next step is faded.
        if (!isLit && !isNext)
            node.Alpha = 0.72f;
        // Later parts cover earlier ones, so the beads come first and the medal hides where they
        // meet it. The hero stands at the next step, or at the top one when all are lit.
        return new Stack
        {
            new Drawing((pen, box) => Beads(pen, box, level)).At(Place.Fill),
            new Row(Frame.Plate) { new Label($"{level}", isNext ? Style.Value : Style.Count, isLit ? Tint.Gold : Tint.Quiet) }.At(
                Place.Centre,
                x - side * (size / 2 + 46)
            ),
            isNext || lit == Most && level == Most
                ? new Figure(hero.Look, scale: side * -0.95f)
                    .Size(220, 220)
                    .At(Place.Bottom, x + side * (size / 2 + 110), -10)
                    .As(out figure)
                : null,
            node.At(Place.Centre, x),
        }
            .Size(height: HeightOf(level))
            .Named($"step {level}");
    }

    /// <summary>From a step down to the one before it.</summary>
    private void Beads(Pen pen, SKRect box, int level)
    {
        // The first step has none below it to lead to.
        if (level < 2)
            return;
        // The end point lies outside this row's box, in the middle of the row below. That works
        // because the list has no gap: from step 5 to step 4 it is 88 to the bottom edge and 138 /
        // 2 = 69 further.
        var (from, to) = (
            new SKPoint(box.MidX + X(level), box.MidY),
            new SKPoint(box.MidX + X(level - 1), box.Bottom + HeightOf(level - 1) / 2)
        );
        const int count = 7;
        // Leaves out both ends, where the medals are: six beads, at 1/7 to 6/7 of the way.
        for (int i = 1; i < count; i++)
        {
            float share = (float)i / count,
                size = 20;
            // The share counts from the upper step down, but light climbs from below, so it is
            // turned round. The lowest bead, at 6/7, shines once light reaches 1/7; the highest
            // needs 6/7.
            bool shines = level <= lit || level == lit + 1 && 1 - share <= light;
            var at = new SKPoint(from.X + (to.X - from.X) * share, from.Y + (to.Y - from.Y) * share);
            if (shines)
                pen.Round(SKRect.Create(at.X - 19, at.Y - 19, 38, 38), 19, Tint.Gold.WithAlpha(150), blur: 8);
            pen.Round(SKRect.Create(at.X - size / 2, at.Y - size / 2, size, size), size / 2, shines ? Tint.Cream : Tint.Indigo);
        }
    }
}
