using System.Text.Json.Serialization;
using Emberhold.Protocol;
using Emberhold.Teams;

namespace Emberhold.Modes.Arena;

/// <summary>A player in the arena, with the place that the season's list gives them.</summary>
public class ArenaServerData : ArenaPlayerRecord
{
    /// <summary>How far behind the list somebody may be drawn who is near its end.</summary>
    private const int Beyond = 100;

    private (int Score, int Index) estimate = (0, -1);

    /// <summary>The place in the ranking, from 1; -1 without one.</summary>
    [JsonIgnore]
    public int Index { get; set; } = -1;

    /// <summary>A copy of the team at each reading; null without one.</summary>
    public TeamData? GetTeamAttackData() => Unpack(HeroAttackData);

    /// <summary>Rivals who never sent a team have one all the same.</summary>
    public TeamData? GetTeamDefenseData() =>
        Unpack(HeroDefenseData) ?? (ArenaService.Instance.CheckIsMe(PlayerId) ? null : ArenaRivals.TeamOf(this));

    public void SetTeamAttackData(TeamData? team) => HeroAttackData = team?.Pack();

    public void SetTeamDefenseData(TeamData? team) => HeroDefenseData = team?.Pack();

    /// <summary>
    /// Null as well for a team that can't be read, or in which nobody is
    /// left whom the game knows: who sends one must not be safe behind it.
    /// </summary>
    internal static TeamData? Unpack(byte[]? packed)
    {
        if (packed is not { Length: > 0 })
            return null;
        try
        {
            return TeamData.Unpack(packed) is { FormationData.Count: > 0 } team ? team : null;
        }
        catch (InvalidDataException e)
        {
            Log.Warning(e.Message, nameof(ArenaServerData));
            return null;
        }
    }

    /// <summary>Finds the place in the season's list. Whoever stands behind it gets an estimate, which stays until the score changes.</summary>
    public void CalculateIndex(IReadOnlyList<ArenaServerData> ranking)
    {
        // Who has just climbed into the list isn't in it yet, and stands behind those with as many points.
        int at = ranking.ToList().FindIndex(other => other.PlayerId == PlayerId) is >= 0 and var found ? found : ranking.Count;
        int place =
            1
            + ranking.Count(other =>
                other.PlayerId != PlayerId && (other.Score > Score || other.Score == Score && other.Index < at + 1)
            );
        if (Score > 0 && place <= ranking.Count)
            Index = place;
        else if (estimate.Score == Score && estimate.Index > 0)
            Index = estimate.Index;
        else if (Score <= 0 || ranking.Count == 0)
            Index = -1;
        else
        {
            int guess = (int)Math.Min(int.MaxValue, ranking.Average(other => other.Score) * ranking.Count / Score);
            Index = guess > ranking.Count ? guess : GameRandom.Looks.Int(ranking.Count + 1, ranking.Count + Beyond);
        }
        estimate = (Score, Index);
    }
}

/// <summary>What one hero did in an arena fight.</summary>
public readonly record struct ArenaHistoryStat(int HeroId, int Damage, int Healing, int Defense);

/// <summary>An arena fight as it is reported and remembered; the player fields are the opponent's.</summary>
public sealed class ArenaBattleHistory : ArenaFightRecord
{
    public ArenaBattleHistory() { }

    public ArenaBattleHistory(ArenaPlayerRecord opponent)
    {
        Take(opponent);
        PlayerId = opponent.PlayerId;
        PowerDefense = opponent.PowerDefense;
        PowerAttack = opponent.PowerAttack < 1 ? opponent.PowerDefense : opponent.PowerAttack;
        Season = opponent.Season;
        Score = opponent.Score;
    }

    public void SetStats(IReadOnlyList<ArenaHistoryStat> own, IReadOnlyList<ArenaHistoryStat> enemy)
    {
        HeroId = [.. own.Select(row => row.HeroId)];
        Attack = [.. own.Select(row => row.Damage)];
        Heal = [.. own.Select(row => row.Healing)];
        Defense = [.. own.Select(row => row.Defense)];
        EnemyHeroId = [.. enemy.Select(row => row.HeroId)];
        EnemyAttack = [.. enemy.Select(row => row.Damage)];
        EnemyHeal = [.. enemy.Select(row => row.Healing)];
        EnemyDefense = [.. enemy.Select(row => row.Defense)];
    }

    public List<ArenaHistoryStat> GetArenaHistoryStat() => Rows(HeroId, Attack, Heal, Defense);

    public List<ArenaHistoryStat> GetArenaHistoryStatEnemy() => Rows(EnemyHeroId, EnemyAttack, EnemyHeal, EnemyDefense);

    private static List<ArenaHistoryStat> Rows(List<int>? ids, List<int>? damage, List<int>? healing, List<int>? defense) =>
        ids == null || damage?.Count != ids.Count || healing?.Count != ids.Count || defense?.Count != ids.Count
            ? []
            : [.. ids.Select((id, i) => new ArenaHistoryStat(id, damage[i], healing[i], defense[i]))];
}
