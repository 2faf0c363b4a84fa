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
        ["campaign-4"] = [81, 91, 76, 84, 91, 92, 86, 107, 96, 92, 99, 114, 97, 102, 92, 93, 89, 109, 95, 91],
        ["campaign-5"] = [119, 96, 107, 118, 99, 102, 118, 86, 103, 95, 104, 108, 86, 96, 104, 110, 96, 96, 113, 83],
        ["campaign-6"] = [96, 88, 88, 102, 100, 91, 127, 96, 98, 79, 120, 87, 105, 114, 103, 97, 113, 94, 97, 88],
        ["campaign-7"] = [96, 93, 76, 95, 110, 89, 85, 100, 92, 90, 98, 119, 90, 96, 93, 87, 97, 114, 95, 84],
        ["campaign-8"] = [97, 91, 77, 96, 87, 86, 98, 84, 99, 99, 89, 90, 89, 82, 91, 92, 88, 88, 109, 77],
        ["campaign-9"] = [96, 98, 90, 96, 111, 87, 90, 86, 98, 102, 109, 84, 98, 80, 84, 94, 96, 87, 93, 83],
        ["campaign-10"] = [93, 88, 98, 90, 89, 93, 82, 83, 107, 80, 86, 107, 83, 87, 107, 90, 84, 94, 89, 93],
        ["campaign-11"] = [88, 72, 83, 84, 86, 86, 80, 84, 87, 66, 86, 81, 82, 83, 89, 91, 81, 87, 81, 78],
        ["campaign-12"] = [81, 105, 73, 71, 100, 84, 95, 83, 88, 80, 78, 85, 81, 84, 80, 81, 78, 86, 107, 80],
        ["campaign-13"] = [85, 80, 99, 87, 66, 82, 93, 81, 84, 80, 81, 79, 87, 76, 79, 85, 65, 100, 88, 83],
        ["campaign-14"] = [80, 86, 87, 91, 77, 80, 73, 80, 84, 100, 84, 79, 101, 79, 79, 84, 83, 85, 81, 78],
        ["campaign-15"] = [73, 100, 76, 84, 84, 80, 85, 89, 79, 80, 94, 81, 84, 84, 81, 79, 78, 80, 84, 100],
        ["campaign-16"] = [81, 79, 68, 73, 76, 100, 84, 83, 70, 79, 68, 85, 84, 74, 68, 80, 80, 96, 76, 79],
        ["campaign-17"] = [85, 72, 92, 86, 71, 72, 84, 77, 80, 88, 84, 78, 95, 78, 67, 109, 77, 66, 74, 70],
        ["campaign-18"] = [73, 82, 75, 88, 79, 83, 81, 86, 70, 79, 74, 77, 73, 82, 82, 83, 75, 86, 85, 82],
        ["campaign-19"] = [80, 64, 75, 77, 77, 94, 86, 81, 80, 77, 78, 108, 85, 72, 74, 75, 92, 76, 88, 87],
        ["campaign-20"] = [77, 86, 84, 72, 77, 81, 74, 79, 82, 89, 79, 85, 92, 80, 84, 73, 79, 74, 91, 79],
        ["campaign-21"] = [80, 80, 81, 83, 71, 80, 96, 103, 81, 71, 94, 77, 78, 82, 85, 93, 90, 79, 88, 79],
        ["campaign-22"] = [85, 79, 95, 82, 86, 82, 80, 85, 81, 80, 86, 89, 82, 79, 81, 85, 101, 100, 85, 77],
        ["campaign-23"] = [98, 78, 85, 99, 82, 84, 93, 84, 97, 73, 79, 81, 97, 84, 87, 104, 84, 91, 82, 75],
        ["campaign-24"] = [80, 101, 82, 89, 80, 84, 88, 92, 82, 81, 60, 82, 71, 83, 85, 94, 76, 80, 88, 82],
        ["campaign-25"] = [81, 87, 86, 85, 102, 100, 82, 87, 98, 84, 77, 91, 82, 82, 83, 87, 104, 86, 82, 80],
        ["campaign-26"] = [83, 91, 84, 108, 82, 88, 106, 86, 85, 98, 71, 96, 75, 82, 82, 90, 90, 89, 87, 76],
        ["campaign-27"] = [82, 87, 87, 86, 79, 85, 95, 104, 87, 67, 104, 90, 81, 84, 78, 73, 87, 89, 79, 78],
        ["campaign-28"] = [84, 92, 90, 84, 93, 79, 85, 85, 68, 76, 87, 98, 79, 80, 82, 96, 89, 99, 87, 97],
        ["campaign-29"] = [80, 81, 89, 89, 90, 93, 85, 77, 90, 95, 83, 87, 97, 87, 107, 108, 84, 88, 97, 81],
        ["campaign-30"] = [97, 100, 84, 89, 105, 89, 87, 90, 84, 94, 86, 89, 88, 83, 79, 92, 85, 79, 72, 97],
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
