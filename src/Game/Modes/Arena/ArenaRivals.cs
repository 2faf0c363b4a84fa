using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Teams;

namespace Emberhold.Modes.Arena;

/// <summary>Heroes for a rival who never sent any: the same at every look, and worth what the rival's power says.</summary>
public static class ArenaRivals
{
    /// <summary>Below this score or power nobody brings more than plain folk.</summary>
    private const int Known = 240,
        Strong = 60_000;

    public static TeamData TeamOf(ArenaServerData rival)
    {
        bool isPlain = rival.Score < Known && rival.PowerDefense < Strong;
        int[] known =
        [
            .. Tables
                .GetAllHeroStatsBaseInfo()
                .Where(row => isPlain ? row.Rarity == RarityType.Rare : row.Rarity >= RarityType.Unique)
                .Select(row => row.Id),
        ];
        // Every third of a list that is no multiple of three long: nobody comes twice.
        int first = (int)(rival.PlayerId * 7 % Math.Max(known.Length, 1)),
            step = known.Length % 3 == 0 ? 1 : 3;
        int[] heroes =
        [
            .. Enumerable
                .Range(0, Math.Min(ConfigStatic.MAX_HERO_TEAM, known.Length))
                .Select(i => known[(first + i * step) % known.Length]),
        ];
        int level = LevelOf(heroes, rival.PowerDefense);
        return new()
        {
            FormationData = [.. heroes.Select(id => UnitsManager.GenHeroItem(id, level, PromotionAt(level)))],
            Kit = 100 * Math.Max(0, rival.PowerDefense / Bare(heroes, level) - 1),
        };
    }

    /// <summary>As grown up as the heroes of a player who is worth as much.</summary>
    private static int LevelOf(int[] heroes, int power)
    {
        int low = 1,
            high = ConfigStatic.HERO_LEVEL_MAX;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (Bare(heroes, middle) * (1 + UsualKit(middle) / 100) < power)
                low = middle + 1;
            else
                high = middle;
        }
        return low;
    }

    private static float Bare(int[] heroes, int level) =>
        heroes.Sum(id => new HeroDataModel(id, level, PromotionAt(level), 0, isStranger: true).GetCombatPower());

    private static int PromotionAt(int level) => Math.Clamp((level - 20) / 8, 0, ConfigStatic.HERO_PROMOTE_MAX);

    /// <summary>How many percent town and gear have added by then.</summary>
    private static float UsualKit(int level) => 1.6f * Math.Max(0, level - 30);
}
