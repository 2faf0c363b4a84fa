/*
 * Turns the share of time that has passed into the share of the change to show, for tweens,
 * timelines and bars. Apart from rounding, the curves lead from 0 to 1, but the Back and Elastic
 * ones leave that range on the way, so what shows them must bear it. At doesn't clamp t; callers
 * keep it between 0 and 1.
 */
namespace Emberhold.Engine;

/// <summary>How a change is spread over its time.</summary>
public enum Ease
{
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InSine,
    OutSine,
    InOutSine,
    InBack,
    OutBack,
    InOutBack,
    OutElastic,
    OutBounce,
    InExpo,
    OutExpo,
}

public static class Easing
{
    private const float Over = 1.70158f;

    /// <summary>
    /// The exponential formulas miss one end by 2^-10, about 0.001, so InExpo answers 0 and OutExpo
    /// answers 1 there by a test.
    /// </summary>
    public static float At(this Ease ease, float t) =>
        ease switch
        {
            Ease.InQuad => t * t,
            Ease.OutQuad => 1 - (1 - t) * (1 - t),
            Ease.InOutQuad => Both(t, 2),
            Ease.InCubic => t * t * t,
            Ease.OutCubic => 1 - MathF.Pow(1 - t, 3),
            Ease.InOutCubic => Both(t, 3),
            Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
            Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
            Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
            Ease.InBack => t * t * ((Over + 1) * t - Over),
            Ease.OutBack => 1 - (1 - t) * (1 - t) * ((Over + 1) * (1 - t) - Over),
            Ease.InOutBack => t < 0.5f ? Ease.InBack.At(2 * t) / 2 : 0.5f + Ease.OutBack.At(2 * t - 1) / 2,
            Ease.OutElastic => t is <= 0 or >= 1 ? t : MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * MathF.Tau / 3) + 1,
            Ease.OutBounce => Bounce(t),
            Ease.InExpo => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10),
            Ease.OutExpo => t >= 1 ? 1 : 1 - MathF.Pow(2, -10 * t),
            _ => t,
        };

    /// <summary>
    /// The second half mirrors the first: with power 2, 0.25 gives 0.125 and 0.75 gives 0.875.
    /// </summary>
    private static float Both(float t, float power) =>
        t < 0.5f ? MathF.Pow(2 * t, power) / 2 : 1 - MathF.Pow(2 - 2 * t, power) / 2;

    private static float Bounce(float t)
    {
        const float wide = 2.75f,
            steep = 7.5625f;
        // Since steep is wide squared, neighbouring arcs meet at 1: at t = 1 / wide the first
        // gives 1, the second 0.25 + 0.75.
        var (middle, floor) = t switch
        {
            < 1 / wide => (0f, 0f),
            < 2 / wide => (1.5f / wide, 0.75f),
            < 2.5f / wide => (2.25f / wide, 0.9375f),
            _ => (2.625f / wide, 0.984375f),
        };
        return steep * (t - middle) * (t - middle) + floor;
    }
}
