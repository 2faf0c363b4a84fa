using Emberhold.Battle;
using Emberhold.Config;
using Emberhold.Teams;

namespace Emberhold.Modes.Arena;

/// <summary>Heroes for a rival who never sent any: the same at every look, and as strong as the score says.</summary>
public static class ArenaRivals
{
    private const int FirstLevel = 5, BestLevel = 150, ScorePerLevel = 12, ScorePerHero = 60, ScorePerPromotion = 350;

    public static TeamData TeamOf(ArenaServerData rival)
    {
        int score = Math.Max(rival.Score, 0), level = Math.Min(FirstLevel + score / ScorePerLevel, BestLevel);
        var best = score < 4 * ScorePerHero ? RarityType.Rare : RarityType.Legendary;
        int[] known = [.. DataManager.ConfigData.GetAllHeroStatsBaseInfo().Where(row => row.Rarity <= best).Select(row => row.Id)];
        // Every third of a list that is no multiple of three long: nobody comes twice.
        int count = Math.Min(Math.Clamp(1 + score / ScorePerHero, 2, ConfigStatic.MAX_HERO_TEAM), known.Length), first = (int)(rival.PlayerId * 7 % Math.Max(known.Length, 1));
        int step = known.Length % 3 == 0 ? 1 : 3;
        return new() { FormationData = [.. Enumerable.Range(0, count).Select(i => UnitsManager.GenHeroItem(known[(first + i * step) % known.Length], level, score / ScorePerPromotion))] };
    }
}
