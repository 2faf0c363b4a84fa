using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>
/// The curves that all default tables follow. Strength of every mode stands at a campaign stage, counted through all maps;
/// gold and hero experience are paid in hours of income there. A row that breaks a curve says why.
/// </summary>
public static class Curves
{
    public const int Maps = 30,
        StagesPerMap = 20;

    /// <summary>Hard stages stand this many stages further on.</summary>
    public const int HardOffset = 200;

    public static int StageIndex(int map, int stage) => (map - 1) * StagesPerMap + stage;

    public static int StageOf(int index) => (index - 1) % StagesPerMap + 1;

    /// <summary>Level of the common foes: a little below the line when a map begins, a little above at its boss.</summary>
    public static float EnemyLevel(int index) =>
        MathF.Max(1, (0.6f * index * index / (index + 8) + index * index / 360f) * (0.96f + 0.004f * StageOf(index)));

    /// <summary>An elite has twice the health of its fellows.</summary>
    public static float EliteLevel(float level) => 2 * level + 10;

    /// <summary>What a middling team needs to win half of its fights there, as tools/Career measures it.</summary>
    /// <param name="share">Of those fights that are harder or easier than the level of their foes tells.</param>
    public static int RecommendedPower(int index, float share = 1) =>
        (int)MathF.Round((9_000 + 1_170 * MathF.Pow(EnemyLevel(index), 0.85f)) * MathF.Min(1, 0.4f + 0.15f * index) * share / 100)
        * 100;

    /// <summary>Gold that a minute is worth, and hero experience. Who is away earns a share of it.</summary>
    public static int Gold(int index) => 50 + 12 * index;

    public static int Exp(int index) => 12 + 3 * index;

    public static int GoldHours(int index, float hours) => Tidy(60 * hours * Gold(index));

    public static int ExpHours(int index, float hours) => Tidy(60 * hours * Exp(index));

    /// <summary>Gain of one level in health, damage, armour and resistance, as a share of the unit's own base row.</summary>
    public const float HeroGrowth = 0.06f;

    public static readonly int[] ShardsPerRound = [10, 8, 5, 5];

    /// <summary>Shards of a promotion: dearer with every round through the unit's skills.</summary>
    public static int PromoteShards(RarityType rarity, int step) =>
        ShardsPerRound[(int)rarity] * ((step + (int)rarity) / ((int)rarity + 1));

    public static int PromoteGold(int step) => 25_000 * step * step;

    /// <summary>Level of the heroes on a floor of the main tower.</summary>
    public static int TowerLevel(int floor) => (int)MathF.Round(2 + 1.8f * floor + floor * floor / 40f);

    /// <summary>Costs grow with rarity, Common to Ultimate.</summary>
    public static readonly int[] GearCost = [1, 2, 4, 7, 12, 20];

    /// <summary>Two or three leading digits, so that numbers read well.</summary>
    public static int Tidy(float value)
    {
        var step = MathF.Pow(10, MathF.Max(0, MathF.Floor(MathF.Log10(MathF.Max(1, value))) - 1)) / 2;
        return (int)(MathF.Round(value / MathF.Max(1, step)) * MathF.Max(1, step));
    }

    /// <summary>How many fit a budget: 1, 2 or 5 times a power of ten.</summary>
    public static int Handful(float value)
    {
        var power = MathF.Pow(10, MathF.Floor(MathF.Log10(MathF.Max(1, value))));
        return (int)(
            power
            * (value / power) switch
            {
                < 1.5f => 1,
                < 3.5f => 2,
                < 7.5f => 5,
                _ => 10,
            }
        );
    }
}
