namespace Emberhold.Events.Festivals;

/// <summary>Each host has words of its own for each part of its festival: "game_event/spring_says_quests".</summary>
public static class HostWords
{
    /// <summary>What it says to those who come again, one after the other.</summary>
    private const int Returns = 3;

    extension(Festival festival)
    {
        public string Says(string about) => $"game_event/{festival.Words}_says_{about}";

        /// <summary>
        /// A greeting, something else on each further day that the player
        /// looks in, and on the last one a word about what doesn't keep.
        /// </summary>
        public string WordOfToday =>
            festival.IsLastDay ? festival.Says("last")
            : RushDay.HasEnded(festival) ? festival.Says("closed")
            : festival.Record is { Visits: > 1 } record ? festival.Says($"again_{(record.Visits - 2) % Returns}")
            : festival.Line;

        public bool IsLastDay => festival.Entry is { StartTime: >= 0, TimeEventOpenRemain: <= ConfigStatic.TIME_SECONDS_OF_DAY };

        /// <summary>How many more days will begin before it ends.</summary>
        public int DaysLeft => (int)((festival.Entry?.TimeEventOpenRemain ?? 0) / ConfigStatic.TIME_SECONDS_OF_DAY);

        /// <summary>It is over, and nobody has told the player who was there.</summary>
        public bool OwesGoodbye =>
            festival.Record is { IsOver: true } record
            && (
                record.Gifts.Count + record.Rests.Count > 0
                || record.Visits > 0
                    && TimeManager.NowInSeconds - record.LastVisit < FestivalFarewell.Days * ConfigStatic.TIME_SECONDS_OF_DAY
            );
    }
}
