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

    /// <summary>From here on heroes can't grow without a promotion, one for every few levels.</summary>
    private const int FirstCap = 100,
        LevelsPerPromotion = 5;

    public static TeamData TeamOf(ArenaServerData rival)
    {
        var best = rival.Score < Known && rival.PowerDefense < Strong ? RarityType.Rare : RarityType.Legendary;
        int[] known = [.. Tables.GetAllHeroStatsBaseInfo().Where(row => row.Rarity <= best).Select(row => row.Id)];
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
        return new() { FormationData = [.. heroes.Select(id => UnitsManager.GenHeroItem(id, level, PromotionAt(level)))] };
    }

    /// <summary>The first level at which they are worth so much.</summary>
    private static int LevelOf(int[] heroes, int power)
    {
        int low = 1,
            high = ConfigStatic.HERO_LEVEL_MAX;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (heroes.Sum(id => new HeroDataModel(id, middle, PromotionAt(middle), 0, isPreview: true).GetCombatPower()) < power)
                low = middle + 1;
            else
                high = middle;
        }
        return low;
    }

    private static int PromotionAt(int level) => Math.Max(0, (level - FirstCap + LevelsPerPromotion - 1) / LevelsPerPromotion);
}
