/*
 * Samples a curve through the points once, when built, and keeps with each sample the length
 * walked so far. At then looks up a length instead of a curve parameter, which makes the pace even
 * where points lie unevenly apart.
 */
using System.Numerics;

namespace Emberhold.Engine;

/// <summary>A curve through points, walked at an even pace.</summary>
public sealed class SmoothPath
{
    private const int StepsBetween = 10;

    private readonly List<(Vector2 At, float Length)> steps = [];

    /// <summary>
    /// Needs at least one point; with a single one the length is 0 and At answers that point.
    /// </summary>
    public SmoothPath(IReadOnlyList<Vector2> points)
    {
        steps.Add((points[0], 0));
        for (int i = 1; i < points.Count; i++)
        for (int k = 1; k <= StepsBetween; k++)
        {
            // At both ends the missing neighbour is replaced by the end point itself.
            var at = Between(
                points[Math.Max(i - 2, 0)],
                points[i - 1],
                points[i],
                points[Math.Min(i + 1, points.Count - 1)],
                (float)k / StepsBetween
            );
            steps.Add((at, Length + Vector2.Distance(at, steps[^1].At)));
        }
    }

    public float Length => steps[^1].Length;

    /// <summary>The place after a share of the way.</summary>
    public Vector2 At(float share)
    {
        float way = Math.Clamp(share, 0, 1) * Length;
        // The first sample at or past the way; the place lies between it and the one before. With
        // lengths 0, 4 and 8, a share of 0.75 is 6, halfway between the last two.
        int next = steps.FindIndex(step => step.Length >= way);
        if (next < 1)
            return steps[Math.Max(next, 0)].At;
        var (before, after) = (steps[next - 1], steps[next]);
        return Vector2.Lerp(
            before.At,
            after.At,
            after.Length > before.Length ? (way - before.Length) / (after.Length - before.Length) : 1
        );
    }

    /// <summary>A Catmull-Rom curve between the two in the middle.</summary>
    private static Vector2 Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
