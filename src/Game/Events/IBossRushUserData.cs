using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Events.Festivals;

namespace Emberhold.Events;

/// <summary>What every event with a boss rush keeps of it.</summary>
public interface IBossRushUserData : IAutoChoice
{
    /// <summary>Today's pair of helpful heroes is drawn.</summary>
    bool IsResetHeroBuff { get; set; }

    int BossId { get; set; }
    List<int> BuffHeroes { get; set; }

    /// <summary>When another boss comes.</summary>
    long TimeResetNewSeasonBossRush { get; set; }

    int NumberChallenge { get; set; }

    /// <summary>Daily rewards taken, by the number of tries that they ask for.</summary>
    List<int> ListRewardDailyClaimed { get; set; }

    Dictionary<int, int> DictExchange { get; set; }

    /// <summary>What the pair gets in this rush; the rush's screen knows.</summary>
    BuffStatConfig? BuffStatConfig { get; set; }
}

public static class BossRushUserDataExtension
{
    extension<T>(T record)
        where T : BaseEventOnlineUserData, IBossRushUserData
    {
        /// <summary>A new day: what was earned by trying is given, and counts anew.</summary>
        internal void BeginRushDay()
        {
            if (record.NumberChallenge > 0 && Festival.Find((EventOnlineType)record.EventType) is { } festival)
                RushDay.Presents(festival).Take();
            record.ResetBossRushDay();
        }

        private void ResetBossRushDay() =>
            (record.IsResetHeroBuff, record.NumberChallenge, record.ListRewardDailyClaimed) = (false, 0, []);

        internal void ClearBossRush()
        {
            record.ResetBossRushDay();
            record.BossId = 0;
            record.TimeResetNewSeasonBossRush = 0;
            record.BuffHeroes = [];
            record.DictExchange = [];
        }
    }
}
