namespace Emberhold.Quests;

/// <summary>Knows every family of quests.</summary>
public sealed class QuestManager : Singleton<QuestManager>
{
    private Dictionary<QuestContainerIds, QuestContainer> families = [];

    public QuestContainer? GetQuest(QuestContainerIds id) => families.GetValueOrDefault(id);

    public T? GetQuest<T>()
        where T : QuestContainer => families.Values.OfType<T>().FirstOrDefault();

    /// <summary>Begins to count, from what is saved. Again after other data was put in place: what counted for the old data ends.</summary>
    public void Initialized()
    {
        foreach (var family in families.Values)
            family.ClearQuestContainer();
        families = Registry.MakeAll<QuestContainer>().Concat(EventQuests.All).ToDictionary(family => family.Id);
        foreach (var family in families.Values)
            MainLoop.Guard(family.ReadQuestsData, family);
    }

    /// <summary>The calendar was read: events may have begun, ended, or come with another season.</summary>
    public void ReadEvents()
    {
        foreach (var family in families.Values.OfType<EventQuests>())
            MainLoop.Guard(family.ReadQuestsData, family);
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }
}
