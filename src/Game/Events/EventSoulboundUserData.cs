using Emberhold.Events.Festivals;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>Summons from a pool that the player picks, rounds of stars that quests earn, and a market that opens tier by tier.</summary>
public sealed class EventSoulboundUserData : BaseEventOnlineUserData
{
    [field: Saved("7")]
    public int RoundCompletedQuest
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("8")]
    public int RoundCompletedGacha
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("9")]
    public Dictionary<int, int> DictExchange
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>The highest tier of stars claimed in this round.</summary>
    [field: Saved("10")]
    public int LevelAccumulateStarCompleted
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("11")]
    public int LevelExchangeUnlocked
    {
        get => Math.Max(field, 1);
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public List<int> ListSoulboundGacha
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>Pulls towards the next item of the pool.</summary>
    [field: Saved("14")]
    public int NumbGacha
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("15")]
    public int NumbGachaFree
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("16")]
    public List<int> ListSoulboundReceived
    {
        get;
        private set => Set(ref field, value);
    } = [];

    protected override bool HasDailyBundle => false;
    protected override Dictionary<int, int> Exchanged => DictExchange;

    public void AddSoulboundSelectGacha(IEnumerable<int> pool) => ListSoulboundGacha = [.. pool];

    public void ClearSoulboundSelectGacha() => (ListSoulboundGacha, ListSoulboundReceived) = ([], []);

    public void ReceiveSoulboundGacha(int soulboundId)
    {
        if (!ListSoulboundReceived.Contains(soulboundId))
            this.Note(ListSoulboundReceived, soulboundId);
    }

    public override void ResetNewDay()
    {
        base.ResetNewDay();
        NumbGachaFree = 0;
        // Its quests begin anew each day: what was done for them is paid before.
        EventQuests.TakeFinished(Festival.Of(ScreenIds.event_soulbound_modal));
        ResetQuest();
    }

    /// <summary>The choices made in its boxes go with its money.</summary>
    public override void ClearEventResource()
    {
        base.ClearEventResource();
        Player.ChooseItemUserData.RemoveChooseItem(1, 1);
        Player.ChooseItemUserData.RemoveChooseItem(2, 2);
    }

    protected override void ClearSeason()
    {
        RoundCompletedQuest = 0;
        RoundCompletedGacha = 0;
        LevelAccumulateStarCompleted = 0;
        LevelExchangeUnlocked = 1;
        (NumbGacha, NumbGachaFree, DictExchange) = (0, 0, []);
        ClearSoulboundSelectGacha();
    }
}
