/*
 * Draws the airship's voyages and passes taps on. Build asks AirshipQuests for the offers and the
 * taken voyages and makes one row for each, while Seat paints a single place in a crew. Offers
 * open the crew window, the lower buttons open the windows for swapping and sailing all, and a
 * claim is settled here. Afterwards the window is refreshed, which runs Build again from the saved
 * record. Between builds the page remembers nothing but its offer rows, which Reveal needs for its
 * motion.
 */
using Emberhold.Art;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;

namespace Emberhold.Town.Airship;

/// <summary>A seat on the airship: in the colour of the rarity that it asks for, with the class, or with whoever sits there.</summary>
/// <param name="isWanted">Nobody who fits is at home.</param>
public sealed class Seat(UnitClass role, RarityType rarity, int hero = 0, float size = 92, bool isWanted = false) : Square(size)
{
    protected override void Paint(Pen pen)
    {
        // The rarity's number is the index into the colours, so Tint.Rarity needs an entry for
        // every rarity a voyage can ask for.
        var colour = Tint.Rarity[(int)rarity];
        // An empty seat has its colour mixed with the night tint, so that a taken one stands out.
        pen.Draw("ui/cell", Box, 26, hero > 0 ? colour : colour.Mix(Tint.Night, 0.35f), Box.Width / 128, (int)rarity);
        if (hero > 0)
            pen.Portrait(HeroCards.LookOf(hero), Inside(0.045f), Box.Width * 0.11f);
        else
            pen.Glyph(HeroCards.IconOf(role), Inside(0.2f));
        // Painted last, so that the cross lies over the picture, in the lower right quarter.
        if (isWanted)
            pen.Glyph("close", new(Box.MidX, Box.MidY, Box.Right, Box.Bottom));
    }
}

/// <summary>All voyages: ships that are back first, then those on offer, then those in the air.</summary>
/// <param name="window">Shows the page, and shows it anew when something changed.</param>
public sealed class AirshipQuestPage(View window)
{
    /// <summary>
    /// Rarity 0 shows one star, and rarity 3 all four.
    /// </summary>
    private const int MostStars = 4;

    /// <summary>
    /// The rows of the latest Build. Reveal refreshes first and then moves these, so both must use
    /// the same list.
    /// </summary>
    private readonly List<Widget> offers = [];

    public Widget Build()
    {
        // Without this, rows of earlier builds would be shown again beside the new ones.
        offers.Clear();
        // Reading Offered may itself clear yesterday's voyages and draw new ones. Those that can
        // sail come first; the sort is stable, so the order stays as saved within both groups.
        offers.AddRange(AirshipQuests.Offered.OrderByDescending(AirshipQuests.CanSail).Select(Offer));
        // The status comes from the clock and isn't stored, so a ship moves from away to back at
        // the first build after its time is up. Those away are sorted by the earliest return.
        var (back, away) = (
            AirshipQuests.Taken.Where(quest => quest.GetQuestStatus() == AirshipQuestStatus.Complete),
            AirshipQuests
                .Taken.Where(quest => quest.GetQuestStatus() == AirshipQuestStatus.Doing)
                .OrderBy(quest => quest.TimeComplete)
        );
        // When no offer can be crewed, the button for all gives one of two reasons: there is
        // nothing on offer, or heroes are missing.
        return new Column(gap: 20)
        {
            new Countdown(TimeManager.GetEndTimeOfDaySecondsRemain(), "common/refresh_in", Changed),
            new Scroll(gap: 16) { back.Select(Back), offers, away.Select(Away) }.Grow(),
            new Row
            {
                new Button("button/exchange", icon: "swap")
                    .Named("swap")
                    .Grow()
                    .Disabled(AirshipQuests.Offered.Count == 0 ? "toast_message/airship_reset_none" : null)
                    .Click(() => Open(() => SwapQuestsModal.Open(Reveal))),
                new Button("button/sail_all", ButtonKind.Act, "airship")
                    .Named("all")
                    .Grow(1.6f)
                    .Disabled(!AirshipQuests.Offered.Any(AirshipQuests.CanSail))
                    .Refused(() =>
                        PopupUtils.ShowToastMessage(
                            AirshipQuests.Offered.Count == 0
                                ? "toast_message/airship_sail_all_none"
                                : "toast_message/airship_not_enuf_hero_req"
                        )
                    )
                    .Click(() => Open(DirectionGoTo.Window(ScreenIds.airship_quick_sail_modal))),
            },
        }.Grow();
    }

    /// <summary>New voyages are pinned up one after the other.</summary>
    public void Reveal() => window.Refresh(() => Engine.Motion.Reward(offers, window.Lifetime).Forget());

    /// <summary>
    /// Redraws without the motion of Reveal. The countdowns need it when they run out, and Claim
    /// when it is done.
    /// </summary>
    private void Changed() => window.Refresh();

    /// <summary>Its name, its stars, and what it pays.</summary>
    internal static Column Title(AirshipQuestData quest) =>
        new(gap: 8)
        {
            new Label(AirshipQuests.NameOf(quest), Style.Value),
            new Row(gap: 12)
            {
                new Stars((int)quest.QuestRarity + 1, MostStars, 34),
                new Row(gap: 8) { quest.FixedReward.Select(reward => Items.Cell(reward, 88)), Bonus(quest.QuestRarity) },
            },
        };

    /// <summary>Perhaps there is more: how often, and a tap tells what.</summary>
    private static Cell Bonus(RarityType rarity)
    {
        var table = Tables.GetData<AirshipQuestConfig>();
        // A rarity without a bonus row gives an empty preview instead of an error.
        var rewards = table.GetBonusRewardConfig(rarity)?.BonusReward ?? [];
        // The rate is already in percent: 12.5 shows as 12.5%, and AirshipQuests.Claim divides it
        // by 100 for the draw.
        return new Cell("question-mark", Texts.Show($"{table.GetQuestBonusRate(rarity):0.#}%"), size: 88)
            .Named("bonus")
            .Click(() => RewardPreviewModal.Open([.. rewards.Select(row => row.Reward)]));
    }

    /// <param name="crew">Who sits there.</param>
    internal static Row Seats(AirshipQuestData quest, IReadOnlyList<int>? crew = null, float size = 92)
    {
        // A trial crew from everybody at home, whatever crew is shown. If two seats ask for the
        // same class and rarity and one such hero is there, it gives [12, 0], and the second seat
        // gets the cross.
        int[] found = AirshipQuests.Crew(quest);
        // A missing or empty crew gives 0 for every seat, so the classes asked for are shown.
        return new(gap: 8)
        {
            quest.HeroRarityRequired.Select(
                (rarity, seat) =>
                    new Seat(
                        quest.HeroClassRequired[seat],
                        rarity,
                        crew?.ElementAtOrDefault(seat) ?? 0,
                        size,
                        isWanted: found[seat] == 0
                    )
            ),
        };
    }

    private Row Offer(AirshipQuestUserData saved)
    {
        var quest = AirshipQuests.Look(saved);
        bool canSail = AirshipQuests.CanSail(saved);
        // A voyage that can't sail is darker but can still be tapped; the crew window then shows
        // who does fit.
        return new Row(canSail ? Frame.Card : Frame.Well)
        {
            new Column(gap: 8)
            {
                Title(quest),
                canSail ? null : new Label("toast_message/airship_not_enuf_hero_req", colour: Tint.Bad),
            }.Grow(),
            new Column(gap: 8)
            {
                new Row(gap: 8, centred: true)
                {
                    new Icon("cooldown", 36),
                    new Label(Texts.Time(quest.TimeRequired), Style.Count),
                }.At(Place.Right),
                Seats(quest).At(Place.Right),
            },
        }
            .Named($"quest {saved.QuestId}")
            .Click(() => CrewModal.Open(saved));
    }

    private Row Away(AirshipTakenQuestUserData saved)
    {
        // Looked up for the airship's present level, while the hour of return was saved at
        // departure.
        var quest = AirshipQuests.Look(saved);
        return new Row(Frame.Well)
        {
            Title(quest).Grow(),
            new Column(gap: 8)
            {
                new Countdown(saved.GetRemainTime(), ended: Changed).At(Place.Right),
                Crew(quest, saved.HeroId).At(Place.Right),
            },
        };
    }

    private Row Back(AirshipTakenQuestUserData saved)
    {
        var quest = AirshipQuests.Look(saved);
        // Each ship that is back has this button, but one tap unloads them all.
        return new Row(Frame.Ready)
        {
            Title(quest).Grow(),
            new Column(gap: 8, centred: true)
            {
                Crew(quest, saved.HeroId, 76),
                new Button("button/collect", ButtonKind.Act, small: true).Named("claim").Click(Claim),
            },
        };
    }

    private void Claim()
    {
        // Null comes with a reason when the hour isn't known, and without one when there was
        // nothing to give.
        if (AirshipQuests.Claim(out var why) is { } brought)
            PopupUtils.ShowPopupReward(brought);
        else
            PopupUtils.Explain(why);
        Changed();
    }

    /// <summary>
    /// Goes by the heroes who left and not by the voyage's seats. One beyond the last rarity asked
    /// for gets the default rarity instead of an error.
    /// </summary>
    private static Row Crew(AirshipQuestData quest, int[] crew, float size = 92) =>
        new(gap: 8)
        {
            crew.Select(
                (hero, seat) => new Seat(HeroCards.ClassOf(hero), quest.HeroRarityRequired.ElementAtOrDefault(seat), hero, size)
            ),
        };

    /// <summary>
    /// Takes a function because a task would already have begun to open the window before the
    /// connection was checked.
    /// </summary>
    private static void Open(Func<Task> open)
    {
        if (Connection.IsConnect())
            open().Forget();
    }
}
