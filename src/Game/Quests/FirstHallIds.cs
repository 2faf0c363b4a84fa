using Emberhold.Config;
using static System.Linq.Enumerable;
using static Emberhold.Config.QuestType;

namespace Emberhold.Quests;

/// <summary>
/// Whom the hall's quests were about in the first games, whose records know nothing but an id.
/// Players have them on disk, so nothing here changes, whoever joins the tables.
/// </summary>
internal static class FirstHallIds
{
    private static readonly Dictionary<int, int> Keys = new([
        .. Of(0, [.. Range(1, 8), .. Range(1001, 10), .. Range(2001, 13), .. Range(3001, 32)], Own, Upgrade, Promote),
        .. Of(3000, Items(1, kinds: Range(1, 4), designs: Range(0, 3)), Own, Enhance),
        .. Of(4000, Items(4, kinds: [6], designs: Range(1, 10)), Own, Enhance),
        .. Of(
            5000,
            [.. Range(4001, 7), .. Range(5001, 8), .. Range(6001, 9), .. Range(7001, 10), .. Range(10_001, 24), .. Eidolons],
            Count
        ),
        .. Of(9000, Eidolons, Own, Upgrade, Promote),
        .. Of(9800, Range(9801, 32), Own, Upgrade, Promote),
        .. Of(10_000, [.. Range(500_500, 10), .. Range(600_500, 32)], Own, Enhance),
    ]);

    private static IEnumerable<int> Eidolons => Range(9901, 14);

    /// <summary>0 for an id that no quest had.</summary>
    public static int KeyOf(int id) => Keys.GetValueOrDefault(id);

    /// <param name="rarity">The lowest of those that there are.</param>
    private static IEnumerable<int> Items(int rarity, IEnumerable<int> kinds, IEnumerable<int> designs) =>
        from grade in Range(rarity, 7 - rarity)
        from kind in kinds
        from design in designs
        select grade * 100_000 + kind * 100 + design;

    private static IEnumerable<KeyValuePair<int, int>> Of(int first, IEnumerable<int> subjects, params QuestType[] asked) =>
        from subject in subjects
        from type in asked
        select KeyValuePair.Create(first++, TownHallQuestContainer.KeyOf(subject, type));
}
