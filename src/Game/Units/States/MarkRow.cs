/*
 * Draws a row of round icons over a unit's health bar, one for each mark effect in its list, with
 * a number where a mark has stacked. ShowOn and HideOn are the way in: both find or create the
 * unit's row through Of, then add to or remove from the list that Draw walks. The row keeps the
 * marks themselves and no copy of their values, so type and stack count are read afresh at each
 * draw.
 */
using SkiaSharp;

namespace Emberhold.Units.States;

/// <summary>The marks that a unit carries, side by side over its health bar, each with its count.</summary>
internal sealed class MarkRow : Visual
{
    private const float Size = 36,
        Step = 42,
        AboveBar = 32;

    /// <summary>Each mark looks like the skill that puts it.</summary>
    private static readonly Dictionary<MarkType, string> Icons = new()
    {
        [MarkType.Mark2006] = "door-knocker",
        [MarkType.Mark2007] = "gavel",
        [MarkType.Mark2011Skill3] = "paper-plane",
        [MarkType.Mark3002] = "burning-glass",
        [MarkType.Mark3003] = "tern-arrow",
        [MarkType.Mark3005] = "marigold",
        [MarkType.Mark3009Skill2] = "open-doll",
        [MarkType.Mark3009Skill4] = "three-dolls",
        [MarkType.Mark3011Skill1] = "crystal-spikes",
        [MarkType.Mark3012Skill4] = "wanted-poster",
        [MarkType.Mark3014Skill4] = "paint-splat",
        [MarkType.Mark3015] = "spore-mushroom",
        [MarkType.Mark3016Skill3] = "splash-bucket",
        [MarkType.Mark3020] = "black-feather",
        [MarkType.Mark3023] = "frozen-fish",
        [MarkType.Mark6007] = "crossed-sabres",
        [MarkType.Mark10022] = "bone",
        [MarkType.Mark9911Skill1] = "night-sign",
        [MarkType.Mark9911Skill3] = "meteor",
    };

    /// <summary>
    /// Ready-made texts for 0 to 99, so that Draw formats no strings. The cap in Draw has to stay
    /// below this length.
    /// </summary>
    private static readonly string[] Counts = [.. Enumerable.Range(0, 100).Select(count => $"{count}")];

    private readonly List<MarkEffect> marks = [];

    public MarkRow() => Order = 101;

    protected override float Reach => 250;

    public static void ShowOn(CharacterModel unit, MarkEffect mark)
    {
        if (Ui.Paper != null && unit.OwnerTransform.Exists())
            Of(unit.OwnerTransform).marks.Add(mark);
    }

    public static void HideOn(CharacterModel unit, MarkEffect mark)
    {
        if (Ui.Paper != null && unit.OwnerTransform.Exists())
            Of(unit.OwnerTransform).marks.Remove(mark);
    }

    /// <summary>
    /// A unit without a health bar child carries the row itself. GetOrAdd gives adding and removing
    /// the same row, and so the same list.
    /// </summary>
    private static MarkRow Of(SceneObject unit) => (unit.FindChild("HealthBar") ?? unit).GetOrAdd<MarkRow>();

    protected override void Draw(Pen pen)
    {
        // Centres the row on x = 0: one mark starts at -18, two start at -39 and 3, with 6 left
        // between them.
        float x = (1 - marks.Count) * Step / 2 - Size / 2;
        foreach (var mark in marks)
        {
            var box = SKRect.Create(x, -AboveBar - Size, Size, Size);
            pen.Round(SKRect.Inflate(box, 2, 2), Size / 2 + 2, new(40, 24, 40, 150));
            pen.Glyph(Icons.GetValueOrDefault(mark.MarkType, "warning"), SKRect.Inflate(box, -3, -3));
            // A single stack shows no number, and 250 stacks show 99, the last text in Counts.
            if (mark.NumberStack > 1)
                pen.Note(
                    Counts[Math.Min(mark.NumberStack, 99)],
                    SKRect.Create(x - 16, -AboveBar - 22, Size + 32, 34),
                    Place.Bottom
                );
            x += Step;
        }
    }
}
