using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Town;

namespace Emberhold.Teams;

/// <summary>
/// The player's team as every window shows it before a fight: faces, and places that are free or
/// still closed. A tap opens the team where that place is filled; a closed place says what opens it.
/// </summary>
public static class TeamRow
{
    /// <summary>Heroes, then their companions.</summary>
    public static Row Of(FormationType type, float size = 96)
    {
        var team = Player.FormationUserData.GetFormationData(type);
        return new Row(gap: 8)
        {
            Enumerable
                .Range(0, ConfigStatic.MAX_HERO_TEAM)
                .Select(place =>
                    (
                        Player.InventoryUserData.GetHero(team.TeamHeroes.ElementAtOrDefault(place)) is { } hero
                            ? new UnitCell(HeroCards.LookOf(hero.HeroId), $"{hero.Level}", hero.LevelPromote, size)
                            : (Widget)new Slot(size: size)
                    )
                        .Locked(place >= Player.FormationUserData.MaxHero)
                        .Refused(() => TellHowToOpen(place))
                        .Click(() => Open(type, TabHeroFormation.Hero))
                ),
            Companions(type, size),
        };
    }

    /// <summary>The way to the team. A red dot says that a place is free, or that the hall could open one now.</summary>
    public static Button Door(FormationType type, bool small = false) =>
        new Button("button/team", icon: "heroes", small: small)
            .Notify((int)type, NotifyType.TeamSlotEmptyAll)
            .Named("team")
            .Click(() => Open(type, TabHeroFormation.Hero));

    /// <summary>Asked before a fight. Whoever sends nobody is shown where to choose.</summary>
    public static bool IsReady(FormationType type)
    {
        if (!IsEmpty(type))
            return true;
        PopupUtils.ShowToastMessage("map/text_warning_available_hero");
        Open(type, TabHeroFormation.Hero);
        return false;
    }

    /// <summary>Eidolons and pets.</summary>
    public static IEnumerable<Widget> Companions(FormationType type, float size) =>
        [
            .. Enumerable
                .Range(0, ConfigStatic.MAX_EIDOLON_TEAM)
                .Select(place =>
                    Companion(Player.FormationUserData.GetFormationData(type), TabHeroFormation.Eidolon, place, size)
                        .Click(() => Open(type, TabHeroFormation.Eidolon))
                ),
            .. Enumerable
                .Range(0, ConfigStatic.MAX_PET_TEAM)
                .Select(place =>
                    Companion(Player.FormationUserData.GetFormationData(type), TabHeroFormation.Pet, place, size)
                        .Click(() => Open(type, TabHeroFormation.Pet))
                ),
        ];

    /// <summary>The place of an eidolon or a pet, with whoever stands there.</summary>
    internal static Widget Companion(FormationData team, TabHeroFormation kind, int place, float size)
    {
        bool isPet = kind == TabHeroFormation.Pet;
        int id = (isPet ? team.PetIds : team.GetListEidolon()).ElementAtOrDefault(place);
        int? level = isPet ? Player.PetUserData.GetPet(id)?.Level : Player.InventoryUserData.GetEidolon(id)?.Level;
        return (
            level == null ? new Slot(isPet ? "paw" : "eidolon-face", size) : (Widget)new UnitCell($"{id}", $"{level}", size: size)
        )
            .Locked(place >= (isPet ? Player.FormationUserData.MaxPet : Player.FormationUserData.MaxEidolon))
            .Refused(() =>
                FeatureUnlockUtils.CheckFeatureUnlock(
                    isPet ? FeatureType.PetSlot1st
                        : place == 0 ? FeatureType.Eidolon1st
                        : FeatureType.Eidolon2nd,
                    isShowPopup: true
                )
            );
    }

    /// <summary>The hall opens this place next, and could do so right now.</summary>
    internal static bool CanOpen(int place) => place == Player.FormationUserData.MaxHero && BuildingManager.CanOpenSeat;

    /// <summary>A tap on a closed place says what opens it, and leads there when that can be done now.</summary>
    internal static void TellHowToOpen(int place)
    {
        if (!CanOpen(place))
        {
            PopupUtils.ShowToastMessage("toast_message/need_upgrade_town_hall");
            return;
        }
        PopupUtils.ShowPopupYesNo(
            "popup/advice_hall",
            () => DirectionGoTo.GoTo(new(TabHomeIds.Town, TypeBuilding.TownHall, "button/tab_upgrade")).Forget(),
            title: LocalizeUtils.GetNameBuilding(TypeBuilding.TownHall),
            yesText: "button/go",
            speaker: House.Of(TypeBuilding.TownHall).Keeper
        );
    }

    private static bool IsEmpty(FormationType type) => Player.FormationUserData.GetFormationData(type).GetNumberHeroInTeam() == 0;

    private static void Open(FormationType type, TabHeroFormation tab) => TeamFormationModal.Open(type, tab).Forget();
}
