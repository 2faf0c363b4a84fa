/*
 * Gathers an event's quests, its market if it has one and its parcels as tabs of one page. Build
 * adds them in that order, so parcels are tab 2 with a market and 1 without. A change of tab
 * stores the index and refreshes, because the money in the head depends on it. Where the event has
 * guests, Stage shows up to two of them with the word of the day; otherwise a plain head speaks.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Town.Summoning;

namespace Emberhold.Events.Festivals;

/// <summary>All that an event has besides its game, on one page: quests, perhaps a market, parcels. Those it is about stand on its stage.</summary>
[View(ScreenIds.eidolon_event, ScreenIds.event_hero, ScreenIds.mid_autumn_festival_features_modal)]
public sealed class SmallEvent : FestivalView
{
    private static float StageTall => Ui.IsBroad ? 900 : 540;

    private int tab;

    /// <param name="tab">0 quests, 1 market where there is one, the last one parcels.</param>
    public static Task Open(string window, int tab) => Navigator.Main.OpenAsync<SmallEvent>(window, page => page.tab = tab);

    public override Widget Build()
    {
        Tabs tabs = new(tab, to =>
        {
            tab = to;
            Refresh();
        });
        // Counts shelves, not goods: Season.One makes a shelf from an empty list too.
        bool hasMarket = Festival.Season.Shelves.Length > 0;
        Add("button/tab_quests", "quest", () => QuestRows.List(Festival, Refresh), Waiting.Quests);
        if (hasMarket)
            Add(
                "button/tab_market",
                PathUtils.GetIconConsumable(Festival.Money),
                () => FestivalGoods.Shelves(Festival, Refresh),
                Waiting.Goods
            );
        Add("button/tab_bundles", "bundle-gift", () => FestivalGoods.Bundles(Festival), Waiting.Presents);
        // Kept in a local, since the property builds a new list at each read.
        var guests = Guests;
        // The money follows the tab: what quests pay, the festival's own for the market, gems for
        // parcels. Without hasMarket in the test, tab 1 would show market money over the parcels.
        return new Page(
            Title,
            Behind,
            money: tab == 0 ? QuestRows.Paid(Festival) : Items.Held(hasMarket && tab == 1 ? Festival.Money : MoneyType.Gem)
        )
        {
            guests.Count > 0 ? Clock()?.Aside() : null,
            guests.Count > 0
                ? Stage(guests).Aside()
                : Head(Key == Festival.Hub ? Festival.WordOfToday : Festival.Says("quests"), 1150),
            tabs.Grow(),
        };

        void Add(string name, string icon, Func<Widget> page, Func<Festival, bool> waits) =>
            tabs.Add(name, icon, page, Festival.HasOneOf(waits));
    }

    /// <summary>Whose fortnight it is.</summary>
    private List<SummonCall> Guests => Festival.Guests is { } kind ? [.. SummonCall.GuestsOf(kind)] : [];

    /// <summary>Two look at each other. A tap leads to where they can be called.</summary>
    private Stack Stage(List<SummonCall> guests)
    {
        // Zip drops a unit without a name at the same place. Take counts over all guests, so one
        // guest with two units fills the stage alone.
        var units = guests
            .SelectMany(guest => guest.Units.Zip(guest.Names, (unit, name) => (Unit: unit, Name: name, Guest: guest)))
            .Take(2)
            .ToList();
        bool isPair = units.Count > 1;
        // Eidolons are twice as tall as heroes.
        float size = (Festival.Guests == SummonType.Eidolon ? 0.7f : 1.25f) * (Ui.IsBroad ? 1.4f : 1);
        return new Stack
        {
            new Poster(
                new Stack
                {
                    Scenery.Part(Festival.Scene, new(540, 1010), 0.95f),
                    units.Select((one, i) => Guest(one.Unit, turns: i > 0)),
                },
                StageTall
            ),
            new Column(Frame.Paper) { Festival.WordOfToday }
                .Size(640)
                .At(Place.Top, 0, 20),
            new Row(gap: 16, centred: true)
            {
                units.Select(one =>
                    new Row(Frame.Plate, centred: true) { new Label(one.Name, Style.Value) }
                        .Named($"guest {one.Unit}")
                        .Click(() => DirectionGoTo.GoTo(one.Guest.Place))
                        .Grow()
                ),
            }
                .Size(isPair ? 900 : 440)
                .At(Place.Bottom, 0, -20),
        }.Size(height: StageTall);

        // Two stand left and right, and look at each other.
        Figure Guest(int unit, bool turns)
        {
            // A lone guest stands in the middle, a pair at -230 and 230.
            float aside = isPair ? 230 : 0;
            // The negative scale mirrors the second figure. On a broad screen an eidolon's size is
            // 0.7 × 1.4 = 0.98, a hero's 1.25 × 1.4 = 1.75.
            return (Figure)
                new Figure($"{unit}", scale: turns ? -size : size).Size(440, 400).At(Place.Bottom, turns ? aside : -aside, -70);
        }
    }
}
