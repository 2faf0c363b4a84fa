using Emberhold.Config;

namespace Emberhold.Content.Config;

/// <summary>
/// A field, and those who wait there together, are harder or easier to beat than their level tells: over bridges, for one, a team
/// comes one after the other. With so many percent of it they are as hard as the fight asks. Where one was a tenth
/// harder than its neighbours, players stopped for days. `tools/Career -- fair` measures the rows; where whole accounts
/// stopped all the same, it is a little less. The third map still belongs to the first evening, and is easier.
/// </summary>
public static class FairLevels
{
    /// <summary>By the names of the fights, then by their number.</summary>
    public static readonly IReadOnlyDictionary<string, int[]> Percent = new Dictionary<string, int[]>
    {
        ["campaign-3"] = [92, 92, 92, 91, 84, 81, 87, 92, 89, 88, 65, 71, 86, 92, 86, 92, 80, 83, 92, 69],
        ["campaign-4"] = [81, 91, 76, 84, 91, 92, 86, 107, 96, 92, 99, 114, 97, 102, 92, 93, 89, 109, 95, 91],
        ["campaign-5"] = [119, 96, 107, 118, 99, 99, 118, 81, 100, 95, 101, 101, 88, 96, 106, 102, 96, 96, 119, 91],
        ["campaign-6"] = [98, 88, 92, 102, 102, 91, 127, 98, 110, 87, 120, 87, 105, 117, 103, 97, 113, 96, 101, 88],
        ["campaign-7"] = [96, 98, 83, 95, 110, 106, 85, 100, 104, 99, 98, 128, 101, 96, 98, 89, 103, 114, 97, 90],
        ["campaign-8"] = [108, 91, 84, 104, 90, 99, 100, 84, 99, 105, 94, 106, 89, 89, 93, 100, 98, 99, 113, 83],
        ["campaign-9"] = [96, 102, 94, 105, 116, 87, 100, 96, 98, 113, 102, 94, 98, 80, 92, 98, 99, 89, 98, 85],
        ["campaign-10"] = [93, 95, 98, 92, 100, 93, 89, 92, 112, 83, 93, 108, 92, 100, 107, 90, 84, 94, 91, 93],
        ["campaign-11"] = [90, 77, 89, 84, 89, 102, 84, 91, 87, 81, 86, 90, 82, 90, 89, 95, 81, 87, 83, 81],
        ["campaign-12"] = [85, 109, 81, 86, 100, 84, 101, 89, 90, 88, 78, 85, 91, 82, 85, 89, 85, 88, 107, 85],
        ["campaign-13"] = [89, 89, 103, 87, 68, 84, 91, 87, 84, 84, 85, 83, 87, 86, 83, 87, 73, 108, 91, 96],
        ["campaign-14"] = [83, 88, 108, 100, 91, 85, 81, 86, 84, 97, 84, 86, 101, 79, 88, 94, 86, 95, 81, 80],
        ["campaign-15"] = [78, 102, 74, 86, 87, 85, 85, 83, 84, 80, 94, 83, 84, 86, 88, 87, 76, 84, 84, 100],
        ["campaign-16"] = [88, 84, 66, 84, 83, 100, 84, 83, 78, 82, 70, 87, 89, 82, 68, 84, 84, 93, 76, 84],
        ["campaign-17"] = [87, 74, 103, 93, 81, 80, 82, 86, 86, 86, 84, 83, 93, 78, 73, 114, 79, 68, 74, 76],
        ["campaign-18"] = [73, 80, 83, 94, 79, 83, 86, 91, 75, 81, 84, 80, 81, 82, 82, 85, 75, 86, 87, 79],
        ["campaign-19"] = [80, 69, 75, 85, 84, 91, 86, 81, 80, 79, 80, 108, 90, 77, 79, 83, 92, 73, 88, 93],
        ["campaign-20"] = [72, 88, 90, 74, 77, 81, 74, 76, 85, 89, 79, 82, 92, 84, 84, 73, 82, 82, 84, 79],
        ["campaign-21"] = [82, 85, 78, 90, 75, 86, 90, 103, 83, 80, 94, 77, 81, 87, 88, 99, 90, 86, 93, 81],
        ["campaign-22"] = [85, 79, 95, 82, 93, 88, 80, 90, 83, 83, 91, 99, 86, 86, 79, 91, 101, 102, 90, 79],
        ["campaign-23"] = [98, 81, 93, 102, 76, 93, 95, 84, 90, 76, 79, 92, 97, 88, 87, 110, 88, 91, 82, 82],
        ["campaign-24"] = [85, 97, 80, 85, 80, 82, 90, 99, 80, 85, 60, 86, 71, 83, 89, 96, 74, 84, 93, 80],
        ["campaign-25"] = [93, 91, 84, 89, 105, 106, 82, 92, 98, 84, 77, 100, 82, 94, 83, 87, 108, 89, 84, 80],
        ["campaign-26"] = [83, 93, 84, 108, 82, 95, 108, 88, 93, 95, 71, 106, 75, 82, 84, 95, 90, 89, 87, 71],
        ["campaign-27"] = [88, 92, 92, 92, 79, 94, 92, 108, 82, 77, 101, 90, 88, 84, 80, 73, 91, 89, 84, 72],
        ["campaign-28"] = [91, 92, 86, 86, 102, 79, 89, 88, 68, 74, 98, 100, 77, 84, 82, 96, 92, 99, 93, 97],
        ["campaign-29"] = [85, 84, 93, 94, 94, 93, 85, 73, 93, 95, 91, 89, 97, 87, 107, 108, 81, 88, 93, 81],
        ["campaign-30"] = [95, 97, 84, 92, 98, 89, 89, 97, 84, 94, 83, 89, 86, 83, 79, 96, 92, 79, 70, 93],
        ["dungeon-1"] = [94, 120, 106, 90, 102, 99, 83, 115, 87, 82],
        ["dungeon-2"] = [100, 107, 104, 105, 103, 94, 106, 101, 93, 105],
        ["dungeon-3"] = [100, 101, 104, 141, 93, 99, 113, 91, 91, 107],
        ["dungeon-4"] = [89, 101, 107, 83, 86, 98, 85, 96, 90, 78],
        ["xmas"] = [100, 60, 99, 140, 69, 124, 132, 117, 78, 89, 89, 83, 116, 85, 140, 87, 95, 108, 123, 99],
        ["lunar"] = [100, 66, 104, 131, 91, 116, 109, 154, 119, 131, 98, 85, 99, 125, 95, 117, 117, 81, 83, 113],
    };

    public static int Of(string fights, int number, int level) =>
        Percent.TryGetValue(fights, out int[]? row) ? (int)MathF.Round(level * row[number - 1] / 100f) : level;

    public static StageInfoConfigItem With(string fights, int number, StageInfoConfigItem fight) =>
        fight with
        {
            Waves = [.. fight.Waves.Select(foe => foe with { EnemyLevel = Of(fights, number, foe.EnemyLevel) })],
        };
}
