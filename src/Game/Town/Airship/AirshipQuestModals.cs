/*
 * Holds the windows in which voyages are crewed one by one, crewed all at once, or swapped for
 * others. A crew is an array of hero ids by seat, with 0 for a free seat. The windows change just
 * their own arrays; AirshipQuests checks and carries out the real step. Its Sail and Swap answer
 * null when it worked, or a refusal, which is explained to the player. A new day closes the
 * windows, because the voyages they hold are then cleared from the offer.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;

namespace Emberhold.Town.Airship;

/// <summary>A window about voyages on offer. Those are gone with the day.</summary>
public abstract class AirshipWindow : View
{
    protected override void Pushed() => this.CloseOn(EventDispatcherIDs.RefreshNewDay);
}

/// <summary>The crew of one voyage. A tap gives somebody the first seat that fits, another one sends them home.</summary>
[View(ScreenIds.airship_quest_formation_modal)]
public sealed class CrewModal(AirshipQuestUserData saved) : AirshipWindow
{
    private readonly AirshipQuestData quest = AirshipQuests.Look(saved);
    /// <summary>
    /// Sail refuses a crew whose length isn't the number of heroes required, so seats are emptied
    /// with 0 and never removed.
    /// </summary>
    private int[] crew = new int[saved.ClassRequired.Length];

    public static Task Open(AirshipQuestUserData saved) => Navigator.Main.OpenAsync(() => new CrewModal(saved));

    public override Widget Build()
    {
        // Heroes picked here still count as at home until the ship sails. They stay in the list,
        // where a second tap can send them back.
        var free = AirshipQuests.WhoFits(quest);
        var groups = free.GroupBy(hero => HeroCards.ClassOf(hero.HeroId))
            .OrderBy(group => group.Key)
            .Select(group => (Role: group.Key, Heroes: group.ToList()));
        return new Window("popup/title_airship_quest_formation", gap: 20)
        {
            new Row
            {
                AirshipQuestPage.Title(quest).Grow(),
                new Icon("cooldown", 48),
                new Label(Texts.Time(quest.TimeRequired), Style.Value),
            },
            new Row(Frame.Well, gap: 20, centred: true)
            {
                quest.HeroRarityRequired.Select(
                    (rarity, seat) =>
                        new Seat(quest.HeroClassRequired[seat], rarity, crew[seat], 180)
                            .Named($"seat {seat}")
                            .Click(() => Leave(seat))
                ),
            },
            free.Count == 0
                ? new Speech("keeper-airship", "toast_message/airship_not_enuf_hero_req").Grow()
                : ListView
                    .Groups(
                        groups,
                        group => new Row(Frame.Plate, gap: 12, centred: true)
                        {
                            new Icon(HeroCards.IconOf(group.Role), 44),
                            new Label(LocalizeUtils.GetClassHeroName(group.Role), Style.Value),
                        },
                        group => group.Heroes,
                        5,
                        Sailor
                    )
                    .Grow(),
            new Row
            {
                new Button("common/auto", icon: "auto").Named("auto").Grow().Click(Fill),
                new Button("button/sail", ButtonKind.Act, "airship")
                    .Named("sail")
                    .Grow(1.6f)
                    .Sounds(SoundType.Confirm)
                    .Click(() =>
                    {
                        // Sail checks everything again at this moment. After a refusal the window
                        // stays open with the crew as it was.
                        if (AirshipQuests.Sail(saved, crew) is { } why)
                            PopupUtils.Explain(why);
                        else
                            Close();
                    }),
            },
        }.Size(980, 1420);
    }

    private Widget Sailor(HeroItem hero) =>
        new UnitCell(HeroCards.LookOf(hero.HeroId), $"{hero.Level}", hero.LevelPromote, 156)
            .Selected(crew.Contains(hero.HeroId))
            .Named($"hero {hero.HeroId}")
            .Click(() => Choose(hero.HeroId));

    private void Fill()
    {
        // Seats already chosen are kept and the free ones filled: [12, 0] can become [12, 7], but
        // 12 isn't moved.
        crew = AirshipQuests.Crew(quest, crew);
        // A 0 that is left means nobody at home fits that seat. Those who were found stay seated
        // all the same.
        if (crew.Contains(0))
            PopupUtils.ShowToastMessage("toast_message/airship_not_enuf_hero_req");
        Refresh();
    }

    private void Choose(int hero)
    {
        int seat = Array.IndexOf(crew, hero);
        // Seat 0 is a real seat, so "none" has to be -1, both here and from IndexOf. A hero for
        // whom no fitting seat is free changes nothing.
        if (seat < 0)
            seat = Enumerable
                .Range(0, crew.Length)
                .FirstOrDefault(place => crew[place] == 0 && AirshipQuests.Fits(quest, place, hero), -1);
        if (seat < 0)
            return;
        // The seat holds either this hero, who then leaves, or nobody. With [12, 0], a tap on 12
        // gives [0, 0]; the next tap seats 12 in the first free seat that fits.
        crew[seat] = crew[seat] == hero ? 0 : hero;
        Refresh();
    }

    private void Leave(int seat)
    {
        crew[seat] = 0;
        Refresh();
    }
}

/// <summary>Everybody on board at once: each voyage with its crew, and a tick for those that leave.</summary>
[View(ScreenIds.airship_quick_sail_modal)]
public sealed class AllAboardModal : AirshipWindow
{
    /// <summary>
    /// An empty Crew means that the ship stays. Otherwise the crew is complete, and no hero is in
    /// two rows.
    /// </summary>
    private readonly List<(AirshipQuestUserData Saved, AirshipQuestData Quest, int[] Crew)> rows = [];

    public AllAboardModal()
    {
        foreach (var saved in AirshipQuests.Offered)
        {
            var quest = AirshipQuests.Look(saved);
            // Find looks at the rows added so far, so each row must be in the list before the next
            // is searched. Earlier offers get the first pick of heroes.
            rows.Add((saved, quest, Find(quest)));
        }
    }

    public override Widget Build() =>
        new Window("popup/title_airship_quick_sail", gap: 20)
        {
            new Scroll(gap: 14)
            {
                // The index stays right for a later tap, since rows are replaced in place and not
                // moved or removed.
                rows.Select((row, i) => Ship(row.Quest, row.Crew).Named($"row {i}").Click(() => Turn(i))),
            }.Grow(),
            new Button("button/sail", ButtonKind.Act, "airship")
                .Named("sail")
                .Size(560)
                .Disabled(rows.TrueForAll(row => row.Crew.Length == 0))
                .Refused(Sail)
                .Sounds(SoundType.Confirm)
                .Click(Sail),
        }.Size(1020, 1500);

    private static Row Ship(AirshipQuestData quest, int[] crew) =>
        new(crew.Length > 0 ? Frame.Ready : Frame.Card)
        {
            AirshipQuestPage.Title(quest).Grow(),
            AirshipQuestPage.Seats(quest, crew, 74),
            crew.Length > 0 ? new Icon("done", 64) : new Slot("done", 64),
        };

    /// <summary>Nobody sits in two ships.</summary>
    private int[] Find(AirshipQuestData quest)
    {
        // Everybody in any row counts as busy. Turn calls this for a row whose own crew is empty,
        // so it doesn't block itself.
        int[] crew = AirshipQuests.Crew(quest, busy: [.. rows.SelectMany(row => row.Crew)]);
        // Half a crew can't sail: [12, 0] becomes [], which leaves 12 free for another ship.
        return crew.Contains(0) ? [] : crew;
    }

    private void Turn(int index)
    {
        var row = rows[index];
        // Clearing a row frees its heroes, but other rows don't take them by themselves; they have
        // to be tapped.
        int[] crew = row.Crew.Length > 0 ? [] : Find(row.Quest);
        // The new crew is also empty when the player has just cleared the row, so the old one is
        // tested too. The toast is for a search that found nobody.
        if (row.Crew.Length == 0 && crew.Length == 0)
            PopupUtils.ShowToastMessage("toast_message/airship_not_enuf_req");
        rows[index] = row with { Crew = crew };
        Refresh();
    }

    private void Sail()
    {
        var ready = rows.FindAll(row => row.Crew.Length > 0);
        // The button hands this method over for refused presses as well, so it must cope with no
        // ready ship.
        if (ready.Count == 0)
        {
            PopupUtils.ShowToastMessage("toast_message/airship_sail_all_none");
            return;
        }
        // Each ship sails or is refused on its own. As rows share no heroes, one departure doesn't
        // take another's crew.
        var answers = ready.ConvertAll(row => AirshipQuests.Sail(row.Saved, row.Crew));
        // Find gives the first refusal, or null when all have sailed; further refusals aren't
        // shown.
        PopupUtils.Explain(answers.Find(why => why != null));
        // One departure is enough to close: of [null, refusal, null] the refusal is explained and
        // the window goes.
        if (answers.Contains(null))
            Close();
    }
}

/// <summary>Other voyages for those on offer: free once a day, then for gems.</summary>
/// <param name="swapped">Told when this window has gone.</param>
[View(ScreenIds.airship_reset_quest_modal)]
public sealed class SwapQuestsModal(Action? swapped = null) : AirshipWindow
{
    public static Task Open(Action swapped) => Navigator.Main.OpenAsync(() => new SwapQuestsModal(swapped));

    public override Widget Build() =>
        new Window("popup/title_airship_reset_quest")
        {
            new Figure("keeper-airship").Size(420, 380),
            new Speech("keeper-airship", "building/swap_voyages"),
            new Button(
                AirshipQuests.PriceOfSwap == 0 ? "button/free_name" : "button/exchange",
                ButtonKind.Act,
                costs: AirshipQuests.PriceOfSwap == 0 ? [] : [Items.Price(MoneyType.Gem, AirshipQuests.PriceOfSwap)]
            )
                .Named("swap")
                .Size(520)
                .Click(Swap),
        };

    private async Task Swap()
    {
        // A refusal, such as too few gems, keeps the window open, and the caller isn't told.
        if (AirshipQuests.Swap() is { } why)
        {
            PopupUtils.Explain(why);
            return;
        }
        // Wait until the window has gone, so that the page reveals its new voyages in plain view.
        // Closing without a swap doesn't call back.
        await CloseAsync();
        swapped?.Invoke();
    }
}
