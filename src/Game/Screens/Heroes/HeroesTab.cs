/*
 * Shows the player's heroes, eidolons and pets in three tabs, each with its owned count and its
 * notices. Each tab turns its own data into Entry records and hands them to List, which sorts
 * them, groups them by rarity and opens the matching info modal when a card is pressed. The filter
 * applies to heroes alone and calls Refresh when it is changed. Apart from that filter and the
 * chosen tab the screen keeps no state: counts, units and config are read again whenever the
 * widgets are built.
 */
using Emberhold.App;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Screens.Team;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Screens.Heroes;

/// <summary>Every hero, eidolon and pet there is: the player's own first, by rarity; the others show who is still to be found.</summary>
[HomeTab(TabHomeIds.Heroes)]
public sealed class HeroesTab : HomeTab
{
    /// <summary>
    /// These lists serve twice, for the mark on each inner tab and, joined together, for Waits. A
    /// new kind of notice added here reaches both.
    /// </summary>
    private static readonly NotifyType[]
        OfHeroes = [NotifyType.HeroLevelUpAll, NotifyType.HeroPromoteAll],
        OfEidolons = [NotifyType.EidolonLevelUpAll, NotifyType.EidolonPromoteAll],
        OfPets = [NotifyType.PetLevelUpAll, NotifyType.PetPromoteAll, NotifyType.PetFeedBerryAll];

    private readonly HeroFilter filter = new();
    private TabHeroFormation kind;

    private static BaseUserData Player => BaseUserData.Instance;
    private static InventoryUserData Bag => Player.InventoryUserData;

    private static PetBaseStats[] PetRows => DataManager.ConfigData.GetData<PetBaseStatConfig>()?.PetBaseStats ?? [];

    public override Widget Scene => Backdrop.Night();

    public override object? Waits => UINotify.CanShowNotify([.. OfHeroes, .. OfEidolons, .. OfPets]) ? true : null;

    public override Widget Build() => new Column(gap: 18)
    {
        new Tabs((int)kind, index => Show((TabHeroFormation)index))
        {
            { $"{LocalizeUtils.GetText("town/name_btn_heroes")} {Bag.GetListHeroUnlocked().Count}/{Bag.HeroItems.Count}", "heroes", Heroes, UINotify.CanShowNotify(OfHeroes) },
            { "button/tab_altar_eidolons", "eidolon-face", Eidolons, UINotify.CanShowNotify(OfEidolons) },
            { "button/tab_pets", "paw", Pets, UINotify.CanShowNotify(OfPets) },
        }.Grow(),
    }.Grow();

    public override void Arrived(CampaignCallbackType wish) => Refresh();

    private void Show(TabHeroFormation next)
    {
        // A tab that TeamFormationModal does not know leaves the old one chosen. The refresh
        // follows in either case, so the tabs are drawn again with whatever kind now holds.
        if (TeamFormationModal.Knows(next)) kind = next;
        Refresh();
    }

    private Widget Heroes() => new Column(gap: 18)
    {
        filter.Classes(Refresh),
        new Row(gap: 14) { filter.Rarities(Refresh).Grow(), new RoundButton("tavern", size: 76).Named("find").Click(() => Find(TypeBuilding.Tavern)) },
        List(filter.Of(Bag.HeroItems).Select(hero => new Entry(hero.HeroId, hero.RarityType, hero.Unlock, hero.Level, () => HeroCards.Card(hero).Notify(hero.HeroId, NotifyType.HeroLevelUp, NotifyType.HeroPromote))),
            "hero", ScreenIds.hero_info_main_modal),
    }.Grow();

    private static Widget Eidolons() => WithCount(Bag.GetAllEidolonUnlocked().Count, Bag.GetAllEidolon().Count, TypeBuilding.Altar, List(Bag.GetAllEidolon().Select(eidolon => new Entry(eidolon.ID, RarityType.Legendary, eidolon.Unlock, eidolon.Level,
        () => HeroCards.Card(eidolon).Notify(eidolon.ID, NotifyType.EidolonLevelUp, NotifyType.EidolonPromote))), "eidolon", ScreenIds.eidolon_info_main_modal));

    /// <summary>
    /// The rows come from the config, not from what the player has, so pets still to be found are
    /// listed too. A row for which GetPet gives null counts as not owned and sorts as level 0.
    /// </summary>
    private static Widget Pets() => WithCount(Player.PetUserData.GetNumberPetUnlock(), PetRows.Length, TypeBuilding.PetTree, List(PetRows.Select(row => (row, pet: Player.PetUserData.GetPet(row.Id))).Select(both => new Entry(
        both.row.Id, both.row.Rarity, both.pet != null, both.pet?.Level ?? 0, () => HeroCards.Card(both.row, both.pet).Notify(both.row.Id, NotifyType.PetLevelUp, NotifyType.PetPromote, NotifyType.PetFeedBerry))), "pet", ScreenIds.pet_info_main_modal));

    private static Column WithCount(int owned, int all, TypeBuilding home, Widget list) => new(gap: 18)
    {
        new Row { new Label($"{LocalizeUtils.GetText("common/owned")} <color=#C9C4F7>{owned}/{all}", Style.Value).Grow(), new Button("button/find_more", icon: home == TypeBuilding.Altar ? "altar" : "pet-tree", small: true).Named("find").Click(() => Find(home)) },
        list.Grow(),
    };

    private static void Find(TypeBuilding home) => DirectionGoTo.GoTo(new(TabHomeIds.Town, home)).Forget();

    private static Widget List(IEnumerable<Entry> all, string kind, string screen)
    {
        // This order decides everything below: rarity from high to low, then level from high to
        // low, then id from low to high, so that equal units keep a steady place.
        var units = all.OrderByDescending(unit => unit.Rarity).ThenByDescending(unit => unit.Level).ThenBy(unit => unit.Id).ToList();
        // GroupBy keeps the order in which rarities first appear, so the sorted units give groups
        // from the highest rarity down. All units not owned go into one last group whatever their
        // rarity, and empty groups are dropped: a player who owns everything sees no such group.
        var groups = units.Where(unit => unit.IsOwned).GroupBy(unit => unit.Rarity).Select(group => (Name: LocalizeUtils.GetRarity(group.Key), Colour: Tint.Rarity[(int)group.Key], Units: group.ToList()))
            .Append((LocalizeUtils.GetText("common/still_away"), Tint.Indigo, [.. units.Where(unit => !unit.IsOwned)])).Where(group => group.Units.Count > 0).ToList();
        // The ids in the order of the screen, owned ones first, go to the info modal along with
        // the pressed one.
        int[] among = [.. groups.SelectMany(group => group.Units).Select(unit => unit.Id)];
        // A press on a locked card goes through Refused and opens the same modal as Click, so a
        // unit can be looked at before it is owned.
        return ListView.Groups(groups, group => new Row(Frame.Plate with { Colour = group.Colour }, centred: true) { new Label(group.Name, Style.Value) }, group => group.Units, 4,
            unit => unit.Card().Named($"{kind} {unit.Id}").Locked(unit.IsOwned ? null : "").Refused(() => Open(unit.Id)).Click(() => Open(unit.Id)));

        void Open(int id) => Navigator.Main.LoadModalAsync(screen, id, among).Forget();
    }

    /// <summary>
    /// Card is a function, so sorting and grouping build no widgets; the list calls it for the unit
    /// it draws.
    /// </summary>
    private sealed record Entry(int Id, RarityType Rarity, bool IsOwned, int Level, Func<UnitCard> Card);
}
