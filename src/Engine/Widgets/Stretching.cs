/*
 * Reshapes vector marks so that a drawing made at one size can fill another without bending its
 * corners or small ornaments. The caller brings a function that moves points, and Along offers the
 * rule for one coordinate: from 100 to 300 with a slice of 30, 20 stays, 50 becomes 150 and 80
 * becomes 280. Each path is read twice, first for the boxes of its contours and then to rebuild
 * it, because a contour's whole size decides how its points move. The paths passed in stay as they
 * are.
 */
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Draws a frame at any size: corners and small ornaments keep their shape, only what lies between them grows.</summary>
internal static class Stretching
{
    private const float Ornament = 40;

    /// <summary>
    /// Details go through the same move as the mark that holds them. A kind of mark not listed here
    /// comes back unchanged.
    /// </summary>
    public static Mark Stretched(this Mark mark, Func<SKPoint, SKPoint> move) =>
        mark switch
        {
            SolidMark solid => solid with
            {
                Path = solid.Path.Stretched(move),
                Details = [.. solid.Details.Select(detail => detail.Stretched(move))],
            },
            FlatMark flat => flat with
            {
                Path = flat.Path.Stretched(move),
                Details = [.. flat.Details.Select(detail => detail.Stretched(move))],
            },
            PathMark plain => plain with { Path = plain.Path.Stretched(move) },
            _ => mark,
        };

    /// <summary>Moves a coordinate of a drawing as long as <paramref name="from"/> to where it belongs in a longer one.</summary>
    public static float Along(float at, float from, float to, float slice) =>
        at <= slice ? at
        : at >= from - slice ? at + to - from
        : slice + (at - slice) * (to - 2 * slice) / (from - 2 * slice);

    private static SKPath Stretched(this SKPath path, Func<SKPoint, SKPoint> move)
    {
        // One entry for each contour, in path order: the shift of a small one, or null where each
        // point moves by itself.
        var shifts = new Queue<SKPoint?>(
            Contours(path)
                .Select(box =>
                {
                    var middle = new SKPoint(box.MidX, box.MidY);
                    // The longer side decides: a box of 30 by 10 follows its middle and keeps its
                    // shape, one of 40 by 10 is stretched.
                    return Math.Max(box.Width, box.Height) < Ornament ? move(middle) - middle : (SKPoint?)null;
                })
        );
        SKPoint? shift = null;
        SKPoint To(SKPoint point) => shift is { } whole ? point + whole : move(point);

        using var result = new SKPathBuilder { FillType = path.FillType };
        using var steps = path.CreateRawIterator();
        var p = new SKPoint[4];
        for (var verb = steps.Next(p); verb != SKPathVerb.Done; verb = steps.Next(p))
        {
            // Contours adds one box at each Move too, so the queue stays in step only while both
            // loops start a contour at the same verb.
            if (verb == SKPathVerb.Move)
                shift = shifts.Dequeue();
            // For the verbs after Move, p[0] is the point already reached, so only the points
            // behind it are added.
            if (verb == SKPathVerb.Move)
                result.MoveTo(To(p[0]));
            else if (verb == SKPathVerb.Line)
                result.LineTo(To(p[1]));
            else if (verb == SKPathVerb.Quad)
                result.QuadTo(To(p[1]), To(p[2]));
            else if (verb == SKPathVerb.Conic)
                result.ConicTo(To(p[1]), To(p[2]), steps.ConicWeight());
            else if (verb == SKPathVerb.Cubic)
                result.CubicTo(To(p[1]), To(p[2]), To(p[3]));
            else
                result.Close();
        }
        return result.Detach();
    }

    /// <summary>The box around each closed line of the path.</summary>
    private static List<SKRect> Contours(SKPath path)
    {
        List<SKRect> boxes = [];
        using var steps = path.CreateRawIterator();
        var p = new SKPoint[4];
        for (var verb = steps.Next(p); verb != SKPathVerb.Done; verb = steps.Next(p))
        {
            if (verb == SKPathVerb.Move)
                boxes.Add(new(p[0].X, p[0].Y, p[0].X, p[0].Y));
            // Control points count as well, so a box can be larger than the curve that is seen.
            // Close adds nothing.
            int count = verb switch
            {
                SKPathVerb.Line => 2,
                SKPathVerb.Quad or SKPathVerb.Conic => 3,
                SKPathVerb.Cubic => 4,
                _ => 0,
            };
            foreach (var (x, y) in p[..count].Select(point => (point.X, point.Y)))
                boxes[^1] = new(
                    Math.Min(boxes[^1].Left, x),
                    Math.Min(boxes[^1].Top, y),
                    Math.Max(boxes[^1].Right, x),
                    Math.Max(boxes[^1].Bottom, y)
                );
        }
        return boxes;
    }
}
