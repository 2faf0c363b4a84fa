/*
 * Lists the player's heroes, eidolons and pets in a tab each, with one UnitBook behind every tab.
 * Kinds gives each tab its name, icon and building, and the index of a row there also picks the
 * book and the TabHeroFormation. Choosing a tab stores its index and refreshes, so the next Build
 * opens on the same one. Books call the same Refresh.
 */
using Emberhold.App;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town;

namespace Emberhold.Heroes;

/// <summary>Everybody who fights for the player: heroes, eidolons and pets.</summary>
[HomeTab(TabHomeIds.Heroes)]
public sealed class HeroesTab : HomeTab
{
    /// <summary>
    /// Row order is a rule: the index is cast to TabHeroFormation, so a row added or moved here
    /// must keep matching that enum.
    /// </summary>
    private static readonly (string Name, string Icon, TypeBuilding Home)[] Kinds =
    [
        ("town/name_btn_heroes", "heroes", TypeBuilding.Tavern),
        ("button/tab_altar_eidolons", "eidolon-face", TypeBuilding.Altar),
        ("button/tab_pets", "paw", TypeBuilding.PetTree),
    ];

    private readonly UnitBook[] books;
    private int chosen;

    public HeroesTab() => books = [.. Kinds.Select((_, i) => new UnitBook((TabHeroFormation)i, Refresh))];

    public override Widget Scene => Backdrop.Rays(Tint.Find("#2B5C9E"), 0.2f);

    public override bool Waits => books.Any(book => UINotify.CanShowNotify(book.Waits));

    public override Widget Build()
    {
        Tabs tabs = new(chosen, index =>
        {
            chosen = index;
            Refresh();
        });
        for (int i = 0; i < Kinds.Length; i++)
        {
            var (kind, book, who) = (Kinds[i], books[i], (TabHeroFormation)i);
            // Knows is asked twice, quietly while building and with tells: true only inside the
            // callback.
            tabs.Add(
                $"{LocalizeUtils.GetText(kind.Name)} {book.Count}",
                kind.Icon,
                () => book.Build(Finds(kind.Home)),
                UINotify.CanShowNotify(book.Waits),
                !TeamFormationModal.Knows(who),
                () => TeamFormationModal.Knows(who, tells: true)
            );
        }
        return tabs.Grow();
    }

    public override void Arrived() => Refresh();

    /// <summary>The way to where more of them are met.</summary>
    private static RoundButton Finds(TypeBuilding home) =>
        new RoundButton(House.Of(home).Icon, size: 76).Named("find").Click(() => DirectionGoTo.GoTo(new(TabHomeIds.Town, home)));
}
