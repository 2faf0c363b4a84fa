using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.UserData;

namespace Emberhold.Modes.Arena;

[Block("arenauserdata")]
public sealed class ArenaUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public int SeasonId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public long StartTime
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The opponents on offer.</summary>
    [field: Saved("3")]
    public List<long> ArenaFindPlayerIdData
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>Whom the next search leaves out.</summary>
    [field: Saved("4")]
    public List<long> ArenaListIgnoreData
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>When the next free search is allowed; 0 is now.</summary>
    [field: Saved("5")]
    public long NextTimeReset
    {
        get => Until(ref field, Tables.GetData<ArenaModeConfig>().ArenaConfig.TimeWaitRefreshOpponent);
        set => Set(ref field, value);
    }

    /// <summary>The opponent of a battle whose end the server doesn't know; -1 is none.</summary>
    [field: Saved("6")]
    public long NearestPlayerIdFight
    {
        get;
        private set
        {
            Set(ref field, value);
            NearestReport = Online.NewReport();
        }
    } = -1;

    [field: Saved("7")]
    public ArenaRankType LastRank
    {
        get;
        set => Set(ref field, value);
    } = ArenaRankType.None;

    [field: Saved("8")]
    public int NumberRefresh
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("9")]
    public List<int> ListShopItemIdId
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("10")]
    public Dictionary<int, int> DictBuy
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("11")]
    public List<int> ListBoughtIndex
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("12")]
    public int NumbChallenge
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public ArenaAchievementUserData ArenaAchievementUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("14")]
    public long PlayerId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("15")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    /// <summary>How that battle ended, when the server hasn't heard of it yet.</summary>
    [field: Saved("16")]
    public bool HasWonNearest
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The number under which that battle is told.</summary>
    [field: Saved("18")]
    public long NearestReport
    {
        get;
        private set => Set(ref field, value);
    }

    /// <summary>The medal of a season that is over and not yet paid.</summary>
    [field: Saved("17")]
    public ArenaRankType UnpaidRank
    {
        get;
        set => Set(ref field, value);
    } = ArenaRankType.None;

    /// <summary>The best medal of the season.</summary>
    [field: Saved("19")]
    public ArenaRankType BestRank
    {
        get;
        private set => Set(ref field, value);
    } = ArenaRankType.None;

    /// <summary>The server has counted a fight, and not yet told where the player stands by it.</summary>
    [field: Saved("20")]
    public bool AwaitsPlace
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>There is something to tell the server, or to ask it, before the season ends.</summary>
    public bool IsOwed => NearestPlayerIdFight >= 0 || AwaitsPlace;

    /// <summary>Notes the medal before a fight and the one after it. Answers whether the season has brought a better one than ever.</summary>
    public bool NoteMedal(ArenaRankType before, ArenaRankType now)
    {
        var best = (ArenaRankType)Math.Max((int)BestRank, (int)before);
        BestRank = (ArenaRankType)Math.Max((int)best, (int)now);
        return now > best;
    }

    public override IEnumerable<Action> NewDayResets => [ResetNewDay];

    public bool IsCanResetNewDay() => NewDay.IsDue(TimeResetNewDay);

    /// <summary>Notes whom a battle that begins is against. If it never ends, it counts as lost.</summary>
    public void SetNearestPlayerId(long playerId) =>
        (NearestPlayerIdFight, HasWonNearest, ArenaListIgnoreData) = (playerId, false, [playerId]);

    public bool CheckAndResetNearestPlayerId()
    {
        if (NearestPlayerIdFight == -1)
            return false;
        NearestPlayerIdFight = -1;
        return true;
    }

    /// <summary>Takes the server's season; a new one ends the old.</summary>
    public void SetData(int season, long startTime)
    {
        if ((SeasonId, StartTime) == (season, startTime))
            return;
        if (NumbChallenge > 0)
            UnpaidRank = LastRank;
        (SeasonId, StartTime, NumbChallenge, BestRank) = (season, startTime, 0, ArenaRankType.None);
    }

    public void AddBuyDict(int id, int number) => this.Count(DictBuy, id, number);

    public int GetNumberItemBought(int id) => DictBuy.GetValueOrDefault(id);

    public void BuyItem(int id) => this.Note(ListBoughtIndex, id);

    public ArenaMarketShopConfig GetShopLocalData() => Tables.GetData<ArenaMarketShopConfig>();

    public void ResetNewDay()
    {
        if (!IsCanResetNewDay())
            return;
        (TimeResetNewDay, NextTimeReset, NumberRefresh) = (NewDay.End, 0, 0);
        (ListShopItemIdId, ListBoughtIndex, DictBuy) = ([], [], []);

        var money = Player.CurrencyRoamingData;
        int missing = Tables.GetData<ArenaModeConfig>().ArenaConfig.TicketMax - money.GetMoney(MoneyType.ArenaTicket);
        if (missing > 0)
            money.AddMoney(MoneyType.ArenaTicket, missing, "");
    }
}

public sealed class ArenaAchievementUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public List<QuestItemUserData> AchievementQuest { get; private set; } = [];
}
