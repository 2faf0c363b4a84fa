using Emberhold.Config;
using static Emberhold.Config.NpcTutorialType;

namespace Emberhold.Content.Config;

/// <summary>The guided start: 207 steps in 32 groups.</summary>
public static class TutorialTables
{
    private const int Steps = 207;

    /// <summary>The last step of each group.</summary>
    private static readonly int[] Groups =
        [3, 8, 12, 18, 22, 34, 39, 44, 53, 58, 69, 74, 85, 89, 98, 113, 125, 131, 141, 151, 158, 164, 171, 178, 178, 183, 187, 189, 194, 199, 204, 207];

    /// <summary>Steps that finish their group: what it was about is done, and nobody is asked for it again.</summary>
    private static readonly HashSet<int> Finishing =
        [3, 8, 12, 16, 22, 34, 38, 43, 53, 58, 69, 72, 85, 87, 96, 111, 124, 129, 139, 150, 158, 159, 171, 178, 183, 187, 189, 193, 199, 204, 207];

    /// <summary>Who says the line of a step. All other steps point at something.</summary>
    private static readonly Dictionary<int, NpcTutorialType> Speakers = Lines(
        (NpcMain, [1, 14, 32, 37, 90, 132, 133, 137, 178]),
        (Npc1009, [29, 66, 82, 94, 105, 119, 147]),
        (Npc1010, [31, 64, 103, 149]),
        (NpcTavern, [28, 30, 118, 120, 121, 123]),
        (NpcBlackMarket, [63, 65, 67]),
        (NpcBakery, [79, 80, 81, 83, 84]),
        (NpcTownHall, [101, 102, 104, 106, 107, 108, 109, 110]),
        (NpcBlackSmith, [146, 148, 154]));

    public static TutorialDataConfig Tutorial() => new()
    {
        StepTutorialDatas = [.. Enumerable.Range(1, Steps).Select(step =>
        {
            var speaker = Speakers.GetValueOrDefault(step);
            return new StepTutorialData
            {
                TutorialId = step,
                GroupId = 1 + Array.FindIndex(Groups, last => step <= last),
                SpeakerId = speaker,
                Dialog = speaker == None ? "" : $"dialog_{step}",
                DescFocus = speaker == None ? $"hint_{step}" : "",
                IsAutoCompleteGroup = Finishing.Contains(step),
            };
        })],
    };

    private static Dictionary<int, NpcTutorialType> Lines(params (NpcTutorialType Speaker, int[] Steps)[] lines) =>
        lines.SelectMany(line => line.Steps.Select(step => (step, line.Speaker))).ToDictionary();
}
