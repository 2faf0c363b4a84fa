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
        ["campaign-4"] = [84, 95, 79, 88, 95, 96, 90, 111, 100, 96, 103, 119, 101, 106, 96, 97, 93, 114, 99, 95],
        ["campaign-5"] = [124, 100, 111, 123, 103, 103, 123, 84, 104, 99, 105, 105, 92, 100, 110, 106, 100, 100, 124, 95],
        ["campaign-6"] = [102, 92, 96, 106, 106, 95, 132, 102, 115, 91, 125, 91, 109, 122, 107, 101, 118, 100, 105, 92],
        ["campaign-7"] = [100, 102, 86, 99, 115, 110, 89, 104, 108, 103, 102, 133, 105, 100, 102, 93, 107, 119, 101, 94],
        ["campaign-8"] = [113, 95, 88, 108, 94, 103, 104, 87, 103, 109, 98, 110, 93, 93, 97, 104, 102, 103, 118, 86],
        ["campaign-9"] = [100, 106, 98, 109, 121, 91, 104, 100, 102, 118, 106, 98, 102, 83, 96, 102, 103, 93, 102, 89],
        ["campaign-10"] = [97, 99, 102, 96, 104, 97, 93, 96, 117, 86, 97, 112, 96, 104, 111, 94, 87, 98, 95, 97],
        ["campaign-11"] = [94, 80, 93, 87, 93, 106, 88, 95, 91, 84, 90, 94, 85, 94, 93, 99, 84, 91, 86, 84],
        ["campaign-12"] = [89, 114, 84, 90, 104, 87, 105, 93, 94, 92, 81, 89, 95, 85, 89, 93, 89, 92, 111, 89],
        ["campaign-13"] = [93, 93, 107, 91, 71, 87, 95, 91, 88, 87, 89, 86, 91, 90, 86, 91, 76, 113, 95, 100],
        ["campaign-14"] = [86, 92, 113, 104, 95, 89, 84, 90, 88, 101, 88, 90, 105, 82, 92, 98, 90, 99, 84, 83],
        ["campaign-15"] = [81, 106, 77, 90, 91, 89, 89, 86, 87, 83, 98, 86, 87, 90, 92, 91, 79, 87, 88, 113],
        ["campaign-16"] = [92, 87, 69, 87, 86, 104, 88, 86, 81, 85, 73, 91, 93, 85, 71, 88, 87, 97, 79, 87],
        ["campaign-17"] = [91, 77, 107, 97, 84, 83, 85, 90, 90, 90, 88, 86, 97, 81, 76, 119, 82, 71, 77, 79],
        ["campaign-18"] = [76, 83, 86, 98, 82, 86, 90, 95, 78, 84, 87, 83, 84, 85, 85, 89, 78, 90, 91, 82],
        ["campaign-19"] = [83, 72, 78, 89, 87, 95, 90, 84, 83, 82, 83, 113, 94, 80, 82, 86, 96, 76, 92, 97],
        ["campaign-20"] = [75, 92, 94, 77, 80, 84, 77, 79, 89, 93, 82, 85, 96, 88, 88, 76, 85, 85, 88, 82],
        ["campaign-21"] = [85, 89, 81, 94, 78, 90, 94, 107, 86, 83, 98, 80, 84, 91, 100, 112, 94, 90, 97, 84],
        ["campaign-22"] = [89, 82, 99, 85, 97, 92, 83, 94, 86, 86, 95, 103, 90, 90, 82, 95, 105, 106, 94, 82],
        ["campaign-23"] = [102, 84, 97, 106, 79, 97, 99, 87, 94, 79, 82, 96, 101, 92, 91, 115, 92, 107, 85, 85],
        ["campaign-24"] = [89, 101, 83, 89, 83, 85, 94, 103, 83, 89, 63, 90, 74, 86, 93, 100, 77, 87, 97, 83],
        ["campaign-25"] = [97, 95, 88, 93, 109, 110, 85, 96, 102, 87, 80, 104, 85, 98, 86, 91, 113, 93, 88, 83],
        ["campaign-26"] = [86, 97, 88, 112, 85, 99, 112, 92, 97, 99, 74, 110, 78, 85, 88, 99, 99, 93, 91, 74],
        ["campaign-27"] = [92, 96, 96, 96, 82, 98, 96, 112, 85, 80, 105, 94, 92, 87, 83, 76, 95, 93, 88, 75],
        ["campaign-28"] = [95, 96, 90, 90, 106, 82, 93, 92, 71, 77, 102, 104, 80, 88, 85, 100, 96, 103, 97, 101],
        ["campaign-29"] = [89, 88, 97, 98, 98, 97, 89, 76, 97, 99, 95, 93, 101, 91, 111, 113, 84, 92, 97, 84],
        ["campaign-30"] = [99, 101, 88, 96, 102, 93, 93, 101, 88, 98, 86, 93, 90, 86, 82, 100, 96, 82, 73, 97],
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
