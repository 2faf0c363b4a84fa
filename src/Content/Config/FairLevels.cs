using Emberhold.Config;

namespace Emberhold.Content.Config;

/// <summary>
/// A field, and those who wait there together, are harder or easier to beat than their level tells: over bridges, for one, a team
/// comes one after the other. With so many percent of it they are as hard as the fight asks. Where one was a tenth
/// harder than its neighbours, players stopped for days. `tools/Career -- fair` measures the rows, and `-- even` mends them where
/// whole accounts stop all the same. The third map still belongs to the first evening, and is easier.
/// </summary>
public static class FairLevels
{
    /// <summary>By the names of the fights, then by their number.</summary>
    public static readonly IReadOnlyDictionary<string, int[]> Percent = new Dictionary<string, int[]>
    {
        ["campaign-3"] = [92, 92, 92, 91, 84, 81, 87, 92, 89, 88, 65, 71, 86, 92, 86, 92, 80, 83, 92, 69],
        ["campaign-4"] = [81, 91, 76, 84, 91, 92, 86, 104, 96, 92, 99, 114, 97, 102, 92, 93, 89, 109, 95, 91],
        ["campaign-5"] = [124, 100, 111, 123, 103, 106, 123, 89, 107, 94, 108, 112, 89, 100, 108, 107, 100, 100, 118, 83],
        ["campaign-6"] = [100, 92, 92, 106, 95, 95, 121, 100, 97, 82, 125, 90, 109, 119, 101, 94, 118, 98, 95, 89],
        ["campaign-7"] = [94, 92, 79, 99, 114, 93, 88, 104, 96, 94, 102, 124, 94, 100, 97, 86, 96, 119, 99, 87],
        ["campaign-8"] = [96, 95, 80, 100, 90, 89, 98, 84, 103, 103, 93, 94, 93, 85, 95, 96, 89, 92, 113, 80],
        ["campaign-9"] = [100, 102, 88, 100, 115, 90, 90, 89, 96, 106, 113, 87, 98, 78, 87, 98, 95, 90, 97, 82],
        ["campaign-10"] = [97, 92, 93, 94, 93, 97, 85, 86, 111, 83, 89, 111, 86, 90, 111, 94, 87, 98, 93, 97],
        ["campaign-11"] = [92, 75, 86, 87, 89, 86, 83, 87, 90, 69, 85, 84, 85, 86, 93, 91, 84, 90, 84, 81],
        ["campaign-12"] = [84, 109, 76, 74, 104, 87, 99, 86, 89, 83, 81, 88, 84, 87, 83, 84, 81, 89, 111, 83],
        ["campaign-13"] = [88, 83, 103, 90, 69, 85, 90, 84, 83, 83, 84, 82, 90, 79, 82, 88, 68, 104, 88, 86],
        ["campaign-14"] = [83, 89, 90, 95, 80, 79, 76, 83, 87, 98, 87, 82, 105, 82, 82, 87, 86, 84, 81, 81],
        ["campaign-15"] = [76, 104, 76, 87, 84, 83, 85, 93, 82, 83, 98, 84, 87, 87, 84, 82, 81, 79, 87, 101],
        ["campaign-16"] = [84, 78, 71, 76, 79, 104, 84, 86, 71, 82, 71, 83, 87, 77, 71, 79, 83, 96, 79, 82],
        ["campaign-17"] = [84, 75, 96, 89, 74, 75, 87, 80, 81, 92, 87, 81, 95, 81, 67, 113, 80, 66, 73, 73],
        ["campaign-18"] = [73, 85, 78, 88, 82, 86, 84, 89, 71, 82, 77, 80, 76, 81, 85, 86, 78, 85, 88, 85],
        ["campaign-19"] = [80, 67, 78, 80, 80, 98, 89, 84, 83, 77, 81, 112, 88, 75, 77, 78, 96, 76, 92, 90],
        ["campaign-20"] = [80, 89, 87, 75, 80, 78, 77, 82, 85, 93, 82, 88, 96, 83, 87, 76, 82, 77, 95, 82],
        ["campaign-21"] = [83, 83, 84, 86, 71, 83, 100, 107, 84, 74, 98, 80, 81, 85, 88, 97, 94, 82, 92, 82],
        ["campaign-22"] = [88, 82, 99, 81, 89, 85, 83, 88, 84, 83, 86, 93, 85, 82, 84, 88, 105, 104, 88, 80],
        ["campaign-23"] = [102, 81, 88, 103, 81, 87, 97, 87, 101, 76, 82, 84, 101, 87, 90, 108, 87, 95, 82, 78],
        ["campaign-24"] = [83, 102, 85, 87, 83, 87, 92, 96, 81, 84, 62, 85, 74, 86, 88, 98, 79, 83, 89, 85],
        ["campaign-25"] = [84, 87, 89, 88, 106, 104, 85, 90, 102, 87, 80, 95, 85, 85, 86, 90, 108, 89, 85, 83],
        ["campaign-26"] = [82, 87, 87, 112, 85, 92, 103, 89, 88, 97, 74, 100, 78, 82, 85, 94, 94, 93, 90, 79],
        ["campaign-27"] = [85, 90, 87, 89, 82, 88, 99, 108, 90, 70, 108, 94, 84, 87, 81, 76, 90, 90, 82, 81],
        ["campaign-28"] = [87, 93, 94, 87, 97, 82, 88, 88, 71, 79, 90, 102, 82, 83, 85, 100, 93, 103, 90, 101],
        ["campaign-29"] = [83, 84, 93, 93, 94, 94, 88, 80, 91, 99, 86, 90, 101, 90, 111, 112, 87, 92, 101, 84],
        ["campaign-30"] = [101, 104, 87, 93, 109, 93, 90, 94, 87, 98, 89, 93, 92, 86, 82, 96, 88, 82, 75, 101],
        ["dungeon-1"] = [94, 116, 96, 81, 88, 99, 76, 103, 87, 75],
        ["dungeon-2"] = [100, 107, 98, 105, 95, 94, 96, 96, 93, 95],
        ["dungeon-3"] = [100, 87, 92, 128, 93, 91, 105, 83, 80, 98],
        ["dungeon-4"] = [89, 90, 96, 76, 78, 91, 80, 88, 83, 73],
        ["xmas"] = [100, 55, 95, 136, 58, 123, 130, 112, 69, 80, 79, 75, 117, 77, 128, 84, 85, 94, 110, 107],
        ["lunar"] = [100, 54, 110, 126, 91, 111, 114, 132, 126, 155, 93, 82, 93, 153, 101, 105, 126, 69, 84, 102],
    };

    public static int Of(string fights, int number, int level) =>
        Percent.TryGetValue(fights, out int[]? row) ? (int)MathF.Round(level * row[number - 1] / 100f) : level;

    public static StageInfoConfigItem With(string fights, int number, StageInfoConfigItem fight) =>
        fight with
        {
            Waves = [.. fight.Waves.Select(foe => foe with { EnemyLevel = Of(fights, number, foe.EnemyLevel) })],
        };
}
