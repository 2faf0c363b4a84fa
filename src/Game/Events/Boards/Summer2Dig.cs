using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Events.Boards;

/// <summary>What the spade has found.</summary>
/// <param name="Hole">From 0, row by row.</param>
/// <param name="IsPrize">The prize of the beach: the sea comes, and the next beach begins.</param>
/// <param name="Given">The find first, then what every dig brings.</param>
public sealed record Dug(int Hole, bool IsPrize, IReadOnlyList<ResourceDataExtra> Given);

/// <summary>What lies under the beaches of the Seaside. One call pays, draws, gives and counts; its window only plays what it answers.</summary>
public static class Summer2Dig
{
    private const string Source = "summer2_seashell_secrets";

    private static readonly ResourceData Price = new(MoneyType.Summer2Ticket, 1);

    private static Summer2EventUserData Record => Player.EventUserData.EventSummer2UserData;
    private static SeashellDataConfig Table =>
        Tables.GetData<EventSummer2SeasonConfig>().GetSeasonConfig(Record.SeasonId).Seashell;

    /// <summary>Digs there. Null, and nothing happened, when it can't be.</summary>
    public static Dug? Dig(int hole, out Refusal? why)
    {
        var beach = Record.ShellMatrixId < Table.RewardSpecial[^1].FieldEnd ? Table.GetSpecialReward(Record.ShellMatrixId) : null;
        why = Record.ListSeashellSecretsOpened.Contains(hole)
            ? ""
            : Refusal.IfShort(Price) ?? (beach == null ? "common/max_level" : null);
        if (why != null || beach == null)
            return null;
        // The prize comes nearer with each hole, and waits under the last small find at the latest.
        int opened = Record.ListSeashellSecretsOpened.Count;
        int[] small = [.. Enumerable.Range(0, Table.RewardNormal.Length).Except(Record.ListRewardNormalClaimed)];
        bool isPrize = RandomUtils.GetBool(opened < Table.Rates.Length ? Table.Rates[opened] / 100 : 1) || small.Length == 0;
        int find = RandomUtils.Random(small);
        var reward = isPrize ? RandomUtils.Random(beach.Rewards)! : Table.RewardNormal[find];
        if (RewardUtils.Buy([Price], [reward, Table.SpentTicket], Source) is not { } given)
            return null;
        if (isPrize)
            Record.NextShell();
        else
        {
            Record.ClaimRewardSpecial(hole);
            Record.ClaimRewardNormal(find);
        }
        Record.PostEvent(EventDispatcherIDs.RefreshNotify);
        return new(hole, isPrize, given);
    }
}
