using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Pets;
using Emberhold.Teams;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Heroes;

/// <summary>All heroes, eidolons or pets there are: the player's own first, by rarity; the others show who is still to be found. A tap opens them.</summary>
public sealed class UnitBook(TabHeroFormation kind, Action<Action?> refresh)
{
    /// <summary>Fewer need no bands between them.</summary>
    private const int Crowd = 12;

    private readonly HeroFilter filter = new();

    /// <summary>How many the player owns, of how many.</summary>
    public string Count => $"{All.Count(unit => unit.IsOwned)}/{All.Count()}";

    private IEnumerable<Entry> All =>
        kind switch
        {
            TabHeroFormation.Eidolon => Player.InventoryUserData.EidolonItems.Select(eidolon => new Entry(
                eidolon.ID,
                RarityType.Legendary,
                eidolon.ClassEidolon,
                eidolon.Unlock,
                eidolon.Level,
                () =>
                    HeroCards
                        .Card(eidolon, HeroCards.OnTheRoad(eidolon.ID))
                        .Notify(eidolon.ID, NotifyType.EidolonLevelUp, NotifyType.EidolonPromote)
            )),
            TabHeroFormation.Pet => Tables
                .GetData<PetBaseStatConfig>()
                .PetBaseStats.Select(row => (row, pet: Player.PetUserData.GetPet(row.Id)))
                .Select(both => new Entry(
                    both.row.Id,
                    both.row.Rarity,
                    both.row.ClassPet,
                    both.pet != null,
                    both.pet?.Level ?? 0,
                    () =>
                        HeroCards
                            .Card(both.row, both.pet, HeroCards.OnTheRoad(both.row.Id))
                            .Notify(both.row.Id, NotifyType.PetLevelUp, NotifyType.PetPromote, NotifyType.PetFeedBerry)
                )),
            _ => Player.InventoryUserData.HeroItems.Select(hero => new Entry(
                hero.HeroId,
                hero.RarityType,
                HeroCards.ClassOf(hero.HeroId),
                hero.Unlock,
                hero.Level,
                () =>
                    HeroCards
                        .Card(hero, HeroCards.OnTheRoad(hero.HeroId))
                        .Notify(
                            hero.HeroId,
                            NotifyType.HeroLevelUp,
                            NotifyType.HeroPromote,
                            NotifyType.HeroEquipment,
                            NotifyType.HeroRune
                        )
            )),
        };

    private (string Name, Func<int, int[], Task> Open) Way =>
        kind switch
        {
            TabHeroFormation.Eidolon => ("eidolon", EidolonInfoModal.Open),
            TabHeroFormation.Pet => ("pet", PetInfoModal.Open),
            _ => ("hero", (id, among) => HeroInfoModal.Open(id, among)),
        };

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
        var units = All.Where(unit => filter.Passes(unit.Role, unit.Rarity))
            .OrderByDescending(unit => unit.Rarity)
            .ThenByDescending(unit => unit.Level)
            .ThenBy(unit => unit.Id)
            .ToList();
        // A few stand together; their frames tell how rare they are.
        bool isCrowd = units.Count(unit => unit.IsOwned) >= Crowd;
        var groups = units
            .Where(unit => unit.IsOwned)
            .GroupBy(unit => isCrowd ? unit.Rarity : RarityType.Rare)
            .Select(group =>
                (Name: LocalizeUtils.GetRarity(group.Key), Colour: Tint.Rarity[(int)group.Key], Units: group.ToList())
            )
            .Append((LocalizeUtils.GetText("common/still_away"), Tint.Indigo, [.. units.Where(unit => !unit.IsOwned)]))
            .Where(group => group.Units.Count > 0)
            .ToList();
        int[] among = [.. groups.SelectMany(group => group.Units).Select(unit => unit.Id)];
        var (name, open) = Way;
        return ListView.Groups(
            groups,
            group =>
                (filter.HasRarity || !isCrowd) && group.Colour != Tint.Indigo
                    ? new Row()
                    : new Row(Frame.Plate with { Colour = group.Colour }, centred: true) { new Label(group.Name, Style.Value) },
            group => group.Units,
            4,
            unit =>
                unit.Card()
                    .Named($"{name} {unit.Id}")
                    .Locked(unit.IsOwned ? null : "")
                    .Refused(() => Open(unit.Id))
                    .Click(() => Open(unit.Id))
        );

        void Open(int id) => open(id, among).Forget();
    }

    private sealed record Entry(int Id, RarityType Rarity, UnitClass Role, bool IsOwned, int Level, Func<UnitCard> Card);
}
