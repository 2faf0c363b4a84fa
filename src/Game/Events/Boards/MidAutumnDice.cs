using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Events.Boards;

/// <summary>What two dice have led to. All of it has happened when the board plays it.</summary>
/// <param name="From">The plate on which the walk begins.</param>
/// <param name="Round">What the moon pays for a round; nothing when the walk doesn't pass it.</param>
/// <param name="Given">What the last plate brings.</param>
public sealed record Rolled(
    int One,
    int Other,
    int From,
    IReadOnlyList<ResourceDataExtra> Round,
    IReadOnlyList<ResourceDataExtra> Given
)
{
    public int Steps => One + Other;
}

/// <summary>The way round the table of the Moon Supper. One call pays, rolls, gives and counts; its window only plays what it answers.</summary>
public static class MidAutumnDice
{
    private const int Faces = 6;

    private static readonly ResourceData Price = new(MoneyType.Dice, 1);

    private static MidAutumnFestivalEventUserData Record => Player.EventUserData.MidAutumnFestivalEventUserData;
    private static EventMidAutumnFestivalDiceBoardConfig Table =>
        Tables.GetData<EventMidAutumnFestivalDiceBoardSeasonConfig>().GetSeasonConfig(Record.SeasonId);

    /// <summary>The plates as they are laid in this round.</summary>
    public static DiceBoardTile[] Tiles => Now(Table.TilesOfRounds, laid => laid.Round).Tiles;

    /// <summary>The moon's presents for rounds.</summary>
    public static Presents Presents =>
        new(
            Rounds,
            Record.ListClaimedRounds,
            Table.RoundRewards.Select(step => new Present(step.Round, step.Round, step.Rewards)),
            round => Record.ListClaimedRounds = [.. Record.ListClaimedRounds, round],
            "mid_autumn_festival_board_round_rewards"
        );

    /// <summary>Rounds so far.</summary>
    public static int Rounds => Record.CurrentBoardRound;

    /// <summary>The plate on which the guest stands.</summary>
    public static int Place => Record.CurrentBoardIndex;

    /// <summary>Rolls both dice. Null, and nothing happened, when there is none left.</summary>
    public static Rolled? Roll()
    {
        if (!RewardUtils.IsEnough(Price))
            return null;
        RewardUtils.SpentData(Price, "mid_autumn_festival_roll_dice");
        var one = RandomUtils.Range(1, Faces + 1);
        var other = RandomUtils.Range(1, Faces + 1);
        var from = Place;
        var tiles = Tiles;
        int to = from + one + other;
        ResourceDataExtra[] round =
        [
            .. Enumerable
                .Repeat(Now(Table.CompleteRoundRewards, row => row.FromRound).Rewards, to / tiles.Length)
                .SelectMany(rewards => rewards),
        ];
        var landed = RewardUtils.CompactGift([
            .. Now(Table.CompleteRollRewards, row => row.FromRound).Rewards,
            .. tiles[to % tiles.Length].Rewards,
        ]);
        (Record.CurrentBoardRound, Record.CurrentBoardIndex) = (Rounds + to / tiles.Length, to % tiles.Length);
        Rolled rolled = new(
            one,
            other,
            from,
            RewardUtils.AddRewards(round, "mid_autumn_festival_board_round_complete_rewards"),
            RewardUtils.AddRewards(landed, "mid_autumn_festival_board_round_tile_rewards")
        );
        Record.PostEvent(EventDispatcherIDs.RefreshNotify);
        return rolled;
    }

    /// <summary>The last row that has begun; before all of them the first.</summary>
    private static T Now<T>(T[] rows, Func<T, int> begins) => rows.LastOrDefault(row => begins(row) <= Rounds) ?? rows[0];
}
