using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

public enum QuestContainerIds
{
    Daily = 0,
    Weekly = 1,
    Achievement = 2,
    CampaignQuest = 3,
    TownHallQuest = 4,
    MainQuest = 5,
    ArenaAchievement = 6,
    EventNewbie = 7,
    EventEidolon = 8,
    EventHalloween = 9,
    WorldBossAchievement = 10,
    EventXmas = 11,
    EventLunaNY = 12,
    EventSpring = 13,
    EventSoulbound = 14,
    EventSummer1 = 15,
    EventSummer2 = 16,
    EventHero = 17,
    EventGoldenFall = 18,
    EventMidAutumnFestival = 19,
    EventBlackFriday = 20,
}

/// <summary>A quest has paid by itself, without a claim.</summary>
public readonly record struct QuestPaidMessage(IReadOnlyList<ResourceDataExtra> Given);

/// <summary>
/// The quests of one family: what its table asks, with what the player has done
/// of it. A family is a class that says where both are; the manager finds it.
/// </summary>
public abstract class QuestContainer
{
    private readonly Dictionary<int, BaseQuest> quests = [];

    public abstract QuestContainerIds Id { get; }

    /// <summary>What claims are booked under.</summary>
    public abstract string Source { get; }

    /// <summary>The family begins anew with a day or a week.</summary>
    public virtual bool Renews => false;

    /// <summary>Nothing counts any more. What is finished can still be claimed.</summary>
    public virtual bool HasEnded => false;

    protected abstract IEnumerable<QuestItemData> Rows { get; }

    /// <summary>What is saved of them.</summary>
    protected abstract ICollection<QuestItemUserData> Records { get; }

    /// <summary>The part of the player's data that holds it.</summary>
    protected virtual ISaveRoamingData Block => Player.DailyUserData;

    protected virtual void Add(QuestItemUserData record) => Records.Add(record);

    /// <summary>A quest has reached a goal, or passed it further.</summary>
    protected virtual void HandleQuestComplete(BaseQuest quest) { }

    protected void Report(BaseQuest quest) => GameAnalytics.Achievement(quest.QuestId, quest.Count, Source);

    /// <summary>In the order of the table.</summary>
    public IReadOnlyCollection<BaseQuest> GetQuests() => quests.Values;

    public BaseQuest? GetQuest(int questId) => quests.GetValueOrDefault(questId);

    public int GetTotalQuest() => quests.Count;

    /// <summary>Those that can be claimed now.</summary>
    public List<BaseQuest> GetQuestsComplete() => [.. quests.Values.Where(CheckCanReceive)];

    public int GetCountCanReceive() => quests.Values.Count(CheckCanReceive);

    public virtual bool CheckCanReceive(BaseQuest quest) => quest.IsCanReceive;

    public bool CheckReceived(int questId) => GetQuest(questId)?.IsReceived == true;

    /// <summary>Makes the quests that aren't there yet and lets them count on from what is saved. A second time does no harm.</summary>
    public virtual void ReadQuestsData()
    {
        foreach (var row in Rows)
        {
            if (row.QuestData.Length == 0 || quests.ContainsKey(row.QuestId))
                continue;
            if (QuestKind.Find(row.QuestType, row.TargetQuestType) is not { } kind)
            {
                Log.Error($"{Id} quest {row.QuestId}: nobody counts {row.QuestType} {row.TargetQuestType}", this);
                continue;
            }
            quests[row.QuestId] = new(row, kind, this);
        }
        UpdateUserDataQuests();
    }

    /// <summary>Binds every quest to its record; needed again where a family's records were replaced.</summary>
    public virtual void UpdateUserDataQuests()
    {
        foreach (int id in quests.Keys.Except(Records.Select(record => record.ID)).ToList())
        {
            QuestItemUserData record = new(id);
            record.SetDataSave(Block);
            Add(record);
            Block.DataChanged();
        }
        foreach (var record in Records)
        {
            if (GetQuest(record.ID) is not { } quest)
                continue;
            quest.OnFinish -= HandleQuestComplete;
            quest.OnFinish += HandleQuestComplete;
            quest.Init();
            quest.SetUserData(record);
        }
    }

    /// <summary>Notes everything that is due as paid and answers what it pays. To give it as well, call <see cref="Claim()"/>.</summary>
    public List<ResourceData> ClaimQuestsComplete()
    {
        List<ResourceData> rewards = [];
        foreach (var quest in GetQuestsComplete())
        {
            rewards.AddRange(quest.Rewards);
            quest.SetClaimed();
        }
        return rewards;
    }

    /// <summary>Pays everything that is due, in one step; answers what was given.</summary>
    public List<ResourceDataExtra> Claim() => Pay(ClaimQuestsComplete());

    /// <summary>Pays one quest.</summary>
    public List<ResourceDataExtra> Claim(BaseQuest quest)
    {
        if (!CheckCanReceive(quest))
            return [];
        var rewards = quest.Rewards;
        quest.SetClaimed();
        return Pay(rewards);
    }

    /// <summary>Counts no more, and knows no quest until the next reading.</summary>
    public virtual void ClearQuestContainer()
    {
        foreach (var quest in quests.Values)
            quest.CleanEventQuest();
        quests.Clear();
    }

    /// <summary>Cuts what a family pays only up to a limit. The quests are noted as paid already.</summary>
    protected virtual List<ResourceData> Limit(List<ResourceData> rewards) => rewards;

    private List<ResourceDataExtra> Pay(IEnumerable<ResourceData> rewards)
    {
        var given = RewardUtils.AddRewards(Limit(RewardUtils.CompactGift(rewards.ToList())), Source);
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }
}
