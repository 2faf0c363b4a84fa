using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.UserData;

namespace Emberhold.Modes.WorldBoss;

[Block("worldbossuserdata")]
public sealed class WorldBossUserData : ISaveRoamingData, IAutoChoice
{
    /// <summary>A place behind all that are listed.</summary>
    private const int Unplaced = 201;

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

    [field: Saved("2")]
    public long BestScore
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("3")]
    public long TotalScore
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("4")]
    public WorldBossRankType LastBestRank
    {
        get;
        set => Set(ref field, value);
    } = WorldBossRankType.None;

    [field: Saved("5")]
    public WorldBossRankType LastTotalRank
    {
        get;
        set => Set(ref field, value);
    } = WorldBossRankType.None;

    [field: Saved("6")]
    public Dictionary<int, int> DictBuy
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("7")]
    public int NumbChallenge
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("8")]
    public List<QuestItemUserData> WorldBossAchievementUserData
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("9")]
    public long PlayerId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("10")]
    public bool IsChallenged
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("11")]
    public int IndexBestRank
    {
        get;
        set => Set(ref field, value);
    } = -1;

    [field: Saved("12")]
    public int IndexTotalRank
    {
        get;
        set => Set(ref field, value);
    } = -1;

    [field: Saved("13")]
    public bool EnableAutoPlay
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The last season's rewards are still to be given.</summary>
    [field: Saved("14")]
    public bool IsNewSeason
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("15")]
    public int LevelHighest
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>A score that the server has not had yet; below 1 is none.</summary>
    [field: Saved("16")]
    public long NearestScore
    {
        get;
        set
        {
            Set(ref field, value);
            NearestReport = Online.NewReport();
        }
    } = -1;

    /// <summary>The number under which that score is told.</summary>
    [field: Saved("17")]
    public long NearestReport
    {
        get;
        private set => Set(ref field, value);
    }

    /// <summary>The server has counted a score, and not yet told the places that it has brought.</summary>
    [field: Saved("18")]
    public bool AwaitsPlaces
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>There is something to tell the server, or to ask it, before the season ends.</summary>
    public bool IsOwed => NearestScore > 0 || AwaitsPlaces;

    public void SetData(int season, long startTime)
    {
        if ((SeasonId, StartTime) == (season, startTime))
            return;
        SeasonId = season;
        StartTime = startTime;
        IsNewSeason = true;
        NearestScore = -1;
    }

    public override IEnumerable<Action> NewDayResets => [ResetNewDay];

    /// <summary>Item 0 of the market is sold anew each day, the others each season.</summary>
    public void ResetNewDay()
    {
        NumbChallenge = 0;
        DictBuy.Remove(0);
    }

    public void ResetNewSeason()
    {
        NumbChallenge = 0;
        DictBuy = [];
        IsChallenged = false;
        BestScore = 0;
        TotalScore = 0;
        (LastBestRank, LastTotalRank) = (WorldBossRankType.None, WorldBossRankType.None);
        IndexBestRank = Unplaced;
        IndexTotalRank = Unplaced;
        IsNewSeason = false;
        LevelHighest = 0;
    }

    public void AddBuyDict(int id, int number) => this.Count(DictBuy, id, number);

    public int GetNumberItemBought(int id) => DictBuy.GetValueOrDefault(id);
}
