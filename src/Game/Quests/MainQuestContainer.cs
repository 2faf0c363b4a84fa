using Emberhold.Config;

namespace Emberhold.Quests;

/// <summary>The chain that leads through the first maps. One quest is shown at a time; what was done early is there when its turn comes.</summary>
public sealed class MainQuestContainer : QuestContainer
{
    public override QuestContainerIds Id => QuestContainerIds.MainQuest;
    public override string Source => "main_quest";
    protected override IEnumerable<QuestItemData> Rows => Tables.GetData<MainQuestConfig>().QuestLevelData;
    protected override ICollection<QuestItemUserData> Records => Player.DailyUserData.MainQuestUserData.MainQuest;

    /// <summary>The one to do now; null when the chain is done.</summary>
    public BaseQuest? Current =>
        GetQuest(Player.DailyUserData.MainQuestUserData.QuestId) is { IsReceived: false } quest ? quest : null;

    public override void ReadQuestsData()
    {
        base.ReadQuestsData();
        GoOn();
    }

    /// <summary>Pays the current quest and goes on to the next; answers what was given.</summary>
    public List<ResourceDataExtra> ClaimCurrent()
    {
        if (Current is not { IsCanReceive: true } quest)
            return [];
        var given = Claim(quest);
        GoOn();
        this.PostEvent(EventDispatcherIDs.ClaimMainQuest);
        return given;
    }

    /// <summary>From the saved place to the first quest that isn't paid yet.</summary>
    private void GoOn()
    {
        var saved = Player.DailyUserData.MainQuestUserData;
        if (
            GetQuests().FirstOrDefault(quest => quest.QuestId >= saved.QuestId && !quest.IsReceived) is { } next
            && next.QuestId != saved.QuestId
        )
            saved.QuestId = next.QuestId;
    }

    protected override void HandleQuestComplete(BaseQuest quest)
    {
        this.PostEvent(EventDispatcherIDs.UpdateMainQuest);
        Report(quest);
    }
}
