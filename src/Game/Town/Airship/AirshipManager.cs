namespace Emberhold.Town.Airship;

public readonly record struct AirshipQuestStartMessage(AirshipTakenQuestUserData TakenQuestUserData);

public readonly record struct AirshipQuestCompleteMessage(AirshipTakenQuestUserData TakenQuestUserData);

/// <summary>Tells when voyages end. Whether one is back says its own record; this only watches those under way, so that news comes once.</summary>
public sealed class AirshipManager : Singleton<AirshipManager>
{
    private List<AirshipTakenQuestUserData> underWay = [];

    private static AirshipUserData Airship => Player.BuildingUserData.AirshipUserData;

    /// <summary>Looks after all voyages. One that ended while the game was closed just waits to be claimed.</summary>
    public void CheckDoingQuest()
    {
        if (!TimeManager.IsSyncedTime || (underWay.Count == 0 && Airship.ListTakenQuest.Count == 0))
            return;
        var landed = underWay.FindAll(quest =>
            quest.GetQuestStatus() == AirshipQuestStatus.Complete && Airship.ListTakenQuest.Contains(quest)
        );
        underWay = Airship.ListTakenQuest.FindAll(quest => quest.GetQuestStatus() == AirshipQuestStatus.Doing);
        foreach (var quest in landed)
            MessageManager.Instance.PublisherGlobal(new AirshipQuestCompleteMessage(quest));
        if (landed.Count > 0)
            this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }
}
