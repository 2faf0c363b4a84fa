using Emberhold.Quests;
using Emberhold.Shared;

namespace Emberhold.Town;

/// <summary>What lies behind the doors of the town, and who may already come in.</summary>
public static class Doors
{
    /// <summary>What the player has to do before this door opens; null when it does.</summary>
    public static string? WhatIsMissing(TypeBuilding building) =>
        House.Find(building) switch
        {
            { OpensAfter: { } quest } => WhatIsMissing(quest),
            { IsShut: true } house => FeatureUnlockUtils.WhatIsMissing(house.Feature),
            _ => null,
        };

    /// <summary>The same for something that a main quest opens.</summary>
    public static string? WhatIsMissing(int quest) =>
        QuestManager.Instance.GetQuest<MainQuestContainer>()?.GetQuest(quest) is not { IsComplete: false } errand
            ? null
            : LocalizeUtils.GetFormattedText(
                "toast_message/not_enough_condition",
                QuestGuide.Title(errand, QuestContainerIds.MainQuest)
            );

    /// <summary>Goes in, or says why not.</summary>
    /// <param name="page">The name of the page to open; without one it is the first that is open.</param>
    /// <param name="guest">Whom to find there.</param>
    public static void Enter(TypeBuilding building, string page = "", int guest = 0)
    {
        if (House.Find(building)?.Window is not { } window)
            PopupUtils.ShowComingSoon();
        else if (WhatIsMissing(building) is { } missing)
            PopupUtils.ShowToastMessage(missing);
        else
            BuildingModal.Open(window, page, guest).Forget();
    }
}
