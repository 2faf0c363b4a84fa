using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.Town.Summoning;
using Emberhold.UserData;

namespace Emberhold.Events.Boards;

/// <summary>
/// What comes down from the attic, and what its stars open. Each call
/// pays, draws, gives and counts; the window only plays what it answers.
/// </summary>
public static class EventSoulboundCalls
{
    public const string Source = "soulbound_event_gacha";

    /// <summary>So many keepsakes can be hoped for.</summary>
    public const int Hopes = 4;

    private static EventSoulboundUserData Record => Player.EventUserData.EventSoulboundUserData;
    private static EventSoulboundConfig Table => Tables.GetData<EventSoulboundSeasonConfig>().GetSeasonConfig(Record.SeasonId);

    public static SummonPrice Prices => Table.SummonPriceConfig[0];

    public static int Stars => Player.CurrencyRoamingData.GetMoney(MoneyType.StarSoulboundEvent);

    public static bool IsFree(int count) => count == 1 && !IsEmpty && Record.NumbGachaFree < Prices.NumberFreePerDay;

    public static ResourceData PriceOf(int count) => Prices.Of(count);

    /// <summary>Whether enough are hoped for. When all have come, the player chooses again.</summary>
    public static bool IsChosen => Record.ListSoulboundGacha.Count >= Hopes;

    /// <summary>Nothing more can be hoped for this season.</summary>
    public static bool IsEmpty => Record.RoundCompletedGacha >= Table.CommonConfig.MaxRoundGachaExclusive;

    /// <summary>Calls once or ten times. Null, and nothing happened, when it can't be.</summary>
    public static List<ResourceDataExtra>? Call(int count, out Refusal? why)
    {
        bool isFree = IsFree(count);
        why =
            IsEmpty ? "game_event/soulbound_event_complete_all_round_note"
            : !IsChosen ? "game_event/soulbound_event_gacha_warning"
            : Connection.Missing ?? Player.InventoryUserData.IfFull(count) ?? (isFree ? null : Refusal.IfShort(PriceOf(count)));
        if (why != null)
            return null;
        if (isFree)
            Record.NumbGachaFree++;
        else
            RewardUtils.SpentData(PriceOf(count), Source);
        return Draw(count);
    }

    /// <summary>What a stall sells. Whoever buys in the last open row opens the next one.</summary>
    public static Trade Stall(BaseEventExchangeConfig offer, EventSoulboundExchangeLevelConfig row) =>
        new(offer.ExchangeItem, offer.Price, "soulbound_exchange_market")
        {
            Left = () => Math.Max(0, offer.Limit - Record.GetNumberExchange(offer.Id)),
            Missing = () => row.Level > Record.LevelExchangeUnlocked ? "game_event/soulbound_event_unlock_tier" : null,
            Count = number =>
            {
                Record.AddNumberExchange(offer.Id, number);
                if (row.Level == Record.LevelExchangeUnlocked && row.Level < Table.ExchangeConfig.Length)
                    Record.LevelExchangeUnlocked++;
            },
            Bonus = [ResourceDataExtra.From(row.BonusItem)],
        };

    private static List<ResourceDataExtra> Draw(int count)
    {
        var came = Summons.Next(SummonType.Soulbound, count);
        int sure = Table.CommonConfig.NumberGachaReceiveExclusive;
        Record.NumbGacha += count;
        if (Record.NumbGacha >= sure)
            Keep(came, sure);
        var given = RewardUtils.AddRewards(came, Source);
        Player.InventoryUserData.SortingGear();
        MessageManager.Instance.PublisherGlobal(new SummonSoulboundMessage(given));
        Record.PostEvent(EventDispatcherIDs.RefreshNotify);
        PlayerService.Instance.AutoBackupData(isForce: true).Forget();
        return given;
    }

    /// <summary>The stars reach a present that isn't opened yet.</summary>
    public static bool Wait => Table.StarReward.Any(IsDue);

    public static bool IsDue(EventSoulboundStarReward present) => !IsTaken(present) && Stars >= present.StarRequired;

    public static bool IsTaken(EventSoulboundStarReward present) =>
        present.Id <= Record.LevelAccumulateStarCompleted || Record.RoundCompletedQuest >= Table.CommonConfig.MaxRoundClaimStar;

    /// <summary>Opens all presents that the stars reach. The last one ends the round and takes its stars.</summary>
    public static List<ResourceDataExtra> Open()
    {
        EventSoulboundStarReward[] due = [.. Table.StarReward.Where(IsDue)];
        if (due.Length == 0)
            return [];
        Record.LevelAccumulateStarCompleted = due[^1].Id;
        if (due[^1] == Table.StarReward[^1])
        {
            (Record.RoundCompletedQuest, Record.LevelAccumulateStarCompleted) = (Record.RoundCompletedQuest + 1, 0);
            RewardUtils.SpentData(MoneyType.StarSoulboundEvent, Math.Min(Stars, due[^1].StarRequired), "soulbound_quest_event");
        }
        var given = RewardUtils.AddRewards(
            RewardUtils.CompactGift(due.SelectMany(present => present.Rewards).ToList()),
            "soulbound_quest_event"
        );
        Record.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>The stars of many days may reach round after round.</summary>
    public static List<ResourceDataExtra> OpenAll()
    {
        List<ResourceDataExtra> given = [];
        while (Open() is { Count: > 0 } round)
            given.AddRange(round);
        return given;
    }

    /// <summary>One of those that were hoped for takes the place of another. When all have come, the next round begins.</summary>
    private static void Keep(List<ResourceDataExtra> came, int sure)
    {
        int[] missing = [.. Record.ListSoulboundGacha.Except(Record.ListSoulboundReceived)];
        if (missing.Length > 0)
        {
            ResourceDataExtra soulbound = new(ResourceType.Soulbound, RandomUtils.Random(missing), 1);
            if (came.Count == 0)
                came.Add(soulbound);
            else
                came[RandomUtils.Range(0, came.Count)] = soulbound;
            Record.ReceiveSoulboundGacha(soulbound.ResourceId);
        }
        Record.NumbGacha -= sure;
        if (missing.Length > 1)
            return;
        Record.RoundCompletedGacha++;
        if (IsEmpty)
            Record.NumbGacha = 0;
        Record.ClearSoulboundSelectGacha();
    }
}
