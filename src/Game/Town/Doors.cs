using Emberhold.Quests;
using Emberhold.Shared;

namespace Emberhold.Town;

/// <summary>What lies behind the doors of the town, and who may already come in.</summary>
public static class Doors
{
    private static readonly Dictionary<TypeBuilding, string> Windows = new()
    {
        [TypeBuilding.TownHall] = ScreenIds.town_hall_info_main_modal,
        [TypeBuilding.Blacksmith] = ScreenIds.blacksmith_modal,
        [TypeBuilding.Tavern] = ScreenIds.tavern_modal,
        [TypeBuilding.Bakery] = ScreenIds.bakery_modal,
        [TypeBuilding.Goldmine] = ScreenIds.goldmine_modal,
        [TypeBuilding.BlackMarket] = ScreenIds.black_market_modal,
        [TypeBuilding.Academy] = ScreenIds.academy_modal,
        [TypeBuilding.PetTree] = ScreenIds.pet_tree_modal,
        [TypeBuilding.Altar] = ScreenIds.altar_modal,
        [TypeBuilding.Airship] = ScreenIds.airship_modal,
        [TypeBuilding.BerryFarm] = ScreenIds.berry_farm_modal,
    };

    /// <summary>Main quests that come before a building.</summary>
    private static readonly Dictionary<TypeBuilding, int> Quests = new()
    {
        [TypeBuilding.Bakery] = 16,
        [TypeBuilding.Blacksmith] = 37,
    };

    private static readonly Dictionary<TypeBuilding, FeatureType> Features = new()
    {
        [TypeBuilding.PetTree] = FeatureType.PetTree,
        [TypeBuilding.Altar] = FeatureType.AltarBuilding,
    };

    /// <summary>What the player has to do before this door opens; null when it does.</summary>
    public static string? WhatIsMissing(TypeBuilding building) =>
        Quests.TryGetValue(building, out int quest) ? WhatIsMissing(quest)
        : Features.TryGetValue(building, out var feature) ? FeatureUnlockUtils.WhatIsMissing(feature)
        : null;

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
        if (!Windows.TryGetValue(building, out string? window))
            PopupUtils.ShowComingSoon();
        else if (WhatIsMissing(building) is { } missing)
            PopupUtils.ShowToastMessage(missing);
        else
            BuildingModal.Open(window, page, guest).Forget();
    }
}
