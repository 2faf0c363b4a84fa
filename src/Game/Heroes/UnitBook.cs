/*
 * Builds the filterable card list for one kind of unit, chosen by the tab. Each kind's own data is
 * turned into the same Entry, so counting, sorting, banding and drawing are written once. List
 * filters and sorts the entries, splits them into owned and missing, and hands the bands to the
 * list view. The ids in the order shown go along when a card opens its page, so that the page can
 * lead on to the neighbours.
 */
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Pets;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Heroes;

/// <summary>
/// All heroes, eidolons or pets there are: the player's own first, by
/// rarity; the others show who is still to be found. A tap opens them.
/// </summary>
public sealed class UnitBook(TabHeroFormation kind, Action<Action?> refresh)
{
    /// <summary>Fewer need no bands between them.</summary>
    private const int Crowd = 12;

    /// <summary>
    /// Kept for the life of the book, because Build draws its bar and List asks it for the matching
    /// units.
    /// </summary>
    private readonly HeroFilter filter = new(ScreenIds.home_scene);

    /// <summary>How many the player owns, of how many.</summary>
    public string Count => $"{All.Count(unit => unit.IsOwned)}/{All.Count()}";

    /// <summary>What may wait with any of the team: a card says with whom.</summary>
    public NotifyType[] Waits =>
        kind switch
        {
            TabHeroFormation.Eidolon => [NotifyType.EidolonLevelUpAll, NotifyType.EidolonPromoteAll],
            TabHeroFormation.Pet => [NotifyType.PetLevelUpAll, NotifyType.PetPromoteAll, NotifyType.PetFeedBerryAll],
            _ =>
            [
                NotifyType.HeroLevelUpAll,
                NotifyType.HeroPromoteAll,
                NotifyType.HeroEquipmentAll,
                NotifyType.HeroEquipmentRuneAll,
            ],
        };

    /// <summary>
    /// Read anew at each use, so an Entry is a snapshot: a changed level or a new unit appears with
    /// the next build.
    /// </summary>
    private IEnumerable<Entry> All =>
        kind switch
        {
            TabHeroFormation.Eidolon => Player.InventoryUserData.EidolonItems.Select(Of),
            TabHeroFormation.Pet => Tables.GetData<PetBaseStatConfig>().PetBaseStats.Select(Of),
            _ => Player.InventoryUserData.HeroItems.Select(Of),
        };

    /// <summary>
    /// Card is handed over as a function, not called: counting, filtering and sorting create no
    /// widgets.
    /// </summary>
    private static Entry Of(HeroItem hero)
    {
        int id = hero.HeroId;
        return new(id, hero.RarityType, HeroCards.ClassOf(id), hero.Unlock, hero.Level, Card);

        UnitCard Card() =>
            HeroCards
                .Card(hero, HeroCards.OnTheRoad(id))
                .Notify(id, NotifyType.HeroLevelUp, NotifyType.HeroPromote, NotifyType.HeroEquipment, NotifyType.HeroRune);
    }

    /// <summary>
    /// An eidolon gets a fixed rarity, so sorting by rarity leaves their order to level and id.
    /// </summary>
    private static Entry Of(EidolonItem eidolon)
    {
        int id = eidolon.ID;
        return new(id, RarityType.Legendary, eidolon.ClassEidolon, eidolon.Unlock, eidolon.Level, Card);

        UnitCard Card() =>
            HeroCards.Card(eidolon, HeroCards.OnTheRoad(id)).Notify(id, NotifyType.EidolonLevelUp, NotifyType.EidolonPromote);
    }

    /// <summary>
    /// Goes through the table of all pets, for the player's data has only owned ones. A pet that
    /// isn't found there is null, which makes it not owned and of level 0.
    /// </summary>
    private static Entry Of(PetBaseStats row)
    {
        var pet = Player.PetUserData.GetPet(row.Id);
        return new(row.Id, row.Rarity, row.ClassPet, pet != null, pet?.Level ?? 0, Card);

        UnitCard Card() =>
            HeroCards
                .Card(row, pet, HeroCards.OnTheRoad(row.Id))
                .Notify(row.Id, NotifyType.PetLevelUp, NotifyType.PetPromote, NotifyType.PetFeedBerry);
    }

    /// <summary>
    /// The word that starts a card's name, and the page that a tap opens. The page takes the unit's
    /// id and the ids to leaf through.
    /// </summary>
    private (string Name, Func<int, int[], Task> Open) Way =>
        kind switch
        {
            TabHeroFormation.Eidolon => ("eidolon", EidolonInfoModal.Open),
            TabHeroFormation.Pet => ("pet", PetInfoModal.Open),
            _ => ("hero", (id, among) => HeroInfoModal.Open(id, among)),
        };

    /// <summary>
    /// For example "pet 7". The filter and the card's widget name both use it, so they stay alike.
    /// </summary>
    private string NameOf(Entry unit) => $"{Way.Name} {unit.Id}";

    /// <param name="corner">Stands beside the filters; otherwise it is the number of those who are here.</param>
    public Widget Build(Widget? corner = null) =>
        new Column(gap: 18)
        {
            // Eidolons are all of one rarity.
            filter.Bar(refresh, kind != TabHeroFormation.Eidolon, corner ?? new Label(Count, Style.Value)),
            List(),
        }.Grow();

    private ListView List()
    {
        // Highest rarity first, then highest level; the id settles ties, so that cards don't
        // change places between builds.
        var units = filter
            .Of(All, unit => (NameOf(unit), unit.Role, unit.Rarity))
            .OrderByDescending(unit => unit.Rarity)
            .ThenByDescending(unit => unit.Level)
            .ThenBy(unit => unit.Id)
            .ToList();
        // FindAll keeps the order, and GroupBy lists groups as they first appear, so the bands
        // below also run from the highest rarity down. With 11 owned units there is one band
        // without a name; with 12 and no rarity filter there is one for each rarity.
        List<Entry> here = units.FindAll(unit => unit.IsOwned),
            away = units.FindAll(unit => !unit.IsOwned);
        // A few stand together; their frames tell how rare they are.
        List<Band> bands =
            here.Count < Crowd || filter.HasRarity
                ? [new("", Tint.Indigo, here)]
                : [.. here.GroupBy(unit => unit.Rarity).Select(Band.Of)];
        // Added even when empty, since the next line drops all empty bands: a player who owns none
        // of the units shown sees just this one.
        bands.Add(new("common/still_away", Tint.Indigo, away));
        bands.RemoveAll(band => band.Units.Count == 0);
        // Taken after banding, so the order matches the screen and includes units not owned yet.
        int[] among = [.. bands.SelectMany(band => band.Units).Select(unit => unit.Id)];
        // An empty name means a band without a visible heading.
        return ListView.Groups(
            bands,
            band =>
                band.Name == ""
                    ? new Row()
                    : new Row(Frame.Plate with { Colour = band.Colour }, centred: true) { new Label(band.Name, Style.Value) },
            band => band.Units,
            4,
            unit => unit.Card().Named(NameOf(unit)).Locked(!unit.IsOwned).Refused(() => Open(unit.Id)).Click(() => Open(unit.Id))
        );

        void Open(int id) => Way.Open(id, among).Forget();
    }

    private sealed record Band(string Name, SKColor Colour, List<Entry> Units)
    {
        /// <summary>
        /// The rarity's number is the index into the colours, so a new rarity needs a colour at its
        /// place. The group is never empty and keeps the sorted order.
        /// </summary>
        public static Band Of(IGrouping<RarityType, Entry> same) =>
            new(LocalizeUtils.GetRarity(same.Key), Tint.Rarity[(int)same.Key], [.. same]);
    }

    private sealed record Entry(int Id, RarityType Rarity, UnitClass Role, bool IsOwned, int Level, Func<UnitCard> Card);
}
