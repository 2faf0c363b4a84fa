/*
 * Builds a newcomer's event page: quests grouped by day and, for as long as Record.HasBundles
 * holds, a second tab of parcels. Build picks the layout, Quests and Bundles fill it, and the
 * chosen day and tab live in fields that outlast a Refresh. Claims go through QuestRows.Claim,
 * which gets Refresh as its callback, so the page is drawn again before the rewards pop up.
 * WhatIsMissing is static and answers from the player's record, so it can be asked without a page.
 */
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Events.Festivals;

/// <summary>Seven days for newcomers: a way from day to day with a great present at its end, and a parcel that opens each day.</summary>
[View(ScreenIds.event_newbie_modal)]
public sealed class NewbieWeek : FestivalView
{
    private const int AtBundles = 1;

    /// <summary>
    /// Null until a day is tapped. Till then Quests works out the day at each build, so claiming a
    /// reward can move the page on to another day.
    /// </summary>
    private int? chosen;
    /// <summary>
    /// Keeps its value when the tabs vanish, which is how EndBundles can still tell who was looking
    /// at the parcels.
    /// </summary>
    private int tab;

    private static NewbieDataConfig Rules => Tables.GetData<NewbieDataConfig>();
    private static EventNewbieUserData Record => Player.EventUserData.NewbieUserData;
    private static int Today => Record.Today;

    /// <summary>
    /// The cast holds only while this festival's quests are a NewbieQuests family; another kind
    /// would throw here.
    /// </summary>
    private NewbieQuests Family => (NewbieQuests)QuestRows.FamilyOf(Festival);

    public override Widget Build() =>
        new Page(Title, Behind)
        {
            Head(Festival.Line),
            // Late quests stay when the parcels are gone.
            Record.HasBundles
                ? new Tabs(tab, index => tab = index)
                {
                    { "button/tab_quests", "quest", Quests, Festival.HasOneOf(Waiting.Quests) },
                    { "button/tab_bundles", "bundle-gift", Bundles, Record.IsCanShowNotiBundle() },
                }.Grow()
                : Quests(),
        };

    /// <summary>
    /// Without parcels at the opening there is no end to wait for, and the wait would finish at
    /// once with a needless redraw.
    /// </summary>
    protected override void Pushed()
    {
        base.Pushed();
        if (Record.HasBundles)
            EndBundles().Forget();
    }

    /// <summary>The parcels go, and the page stays. Whoever was looking at them is told why.</summary>
    private async Task EndBundles()
    {
        await Wait.Until(() => !Record.HasBundles, Lifetime.Token);
        // Build now finds HasBundles false and lays out the quests alone. That leaves tab
        // untouched, so the check after it still sees the old place.
        Refresh();
        if (tab == AtBundles)
            PopupUtils.ShowToastMessage("shop/offers_over");
    }

    private Column Quests()
    {
        // The tapped day wins, then the last day with something to claim, then the last with
        // quests not yet received, then today. On day 5, with a reward waiting on day 2 and quests
        // left on day 4, it opens 2, and 4 once that is claimed.
        int day = chosen ?? Family.Days.LastOrDefault(HasNews, Family.Days.LastOrDefault(HasMore, Today));
        var all = Family.Of(day).ToList();
        return new Column(gap: 16)
        {
            new Row(gap: 10) { Family.Days.Select(row => Day(row, day).Grow(row == Family.Days.Last() ? 1.3f : 1)) },
            all.Where(IsGoal).Select(quest => Goal(quest, day)),
            new Scroll(gap: 14) { QuestRows.Of(Festival, all.Where(quest => !IsGoal(quest)), Refresh) },
        }.Grow();
    }

    /// <summary>
    /// Days ahead are disabled, yet Refused gets the same handler as Click, so they can be looked
    /// at early; their goal then shows a countdown in place of a button.
    /// </summary>
    private Column Day(int day, int open) =>
        new Column(day == open ? Frame.Ready : Festival.Card, gap: 2, centred: true)
        {
            day == Family.Days.Last() ? new Icon("hero-choice", 60) : null,
            new Label(LocalizeUtils.GetFormattedText("common/day_x", day), Style.Count),
        }
            .Size(height: 132)
            .Named($"day {day}")
            .Badge(HasNews(day))
            .Disabled(day > Today)
            .Refused(() => Choose(day))
            .Click(() => Choose(day));

    /// <summary>The last quest of a day is to do the others, and pays best.</summary>
    private Row Goal(BaseQuest quest, int day) =>
        new Row(Family.CheckCanReceive(quest) ? Frame.Ready : Festival.Card, gap: 20)
        {
            new QuestSign(quest, Festival.Quests, Tint.Amber).Grow(),
            quest.Rewards.Select(reward => Items.Cell(reward, 150)),
            day > Today ? new Countdown(Family.TimeUntil(day), ended: Refresh)
            : quest.IsCanReceive
                ? new Button("button/btn_claim", ButtonKind.Act, small: true)
                    .Named("goal")
                    .Click(() => QuestRows.Claim(Festival, Refresh))
            : null,
        }.Done(quest.IsReceived);

    /// <summary>The first look begins their week.</summary>
    private Scroll Bundles()
    {
        // Has to run before TimeCloseBundle is read below, as that time may not be set until the
        // first look.
        Record.CheckShowBundle();
        // Sold out is tested first, so such a parcel goes last even if a condition is unmet too.
        // OrderBy is stable and keeps the table's order within a group. The number is taken before
        // sorting, because name and wrapping hang on it and mustn't change as parcels move.
        return new(gap: 16)
        {
            Items.Clock(Record.TimeCloseBundle - TimeManager.NowInSeconds, "common/text_time_remaining").At(Place.Centre),
            Rules
                .Bundle.Select((row, i) => (Offer: row.IapItem, Number: i))
                .OrderBy(row =>
                    Purchases.Left(row.Offer) < 1 ? 2
                    : Purchases.WhatIsMissing(row.Offer) != null ? 1
                    : 0
                )
                .Select(row => Bundle(row.Offer, row.Number)),
        };
    }

    private Row Bundle(IapConfigItem offer, int number) =>
        Offers.Wide(offer, AdsPlacementType.NewbieBundle, Offers.Wrapping(number), $"shop/parcel_{number}", Festival.Card);

    /// <summary>What a parcel waits for: a day of the week, or what else opens things in town.</summary>
    public static string? WhatIsMissing(IapConditionItem row) =>
        row.ConditionType switch
        {
            ConditionType.Day => row.ConditionValue <= Today
                ? null
                : LocalizeUtils.GetFormattedText("game_event/newbie_lock_day_quest", row.ConditionValue),
            _ when FeatureUnlockUtils.CheckUnlock(row.ConditionType, row.ConditionValue, row.ConditionData) => null,
            ConditionType.BuildingLevel => LocalizeUtils.GetFormattedText(
                "game_event/newbie_lock_building_quest",
                LocalizeUtils.GetNameBuilding((TypeBuilding)row.ConditionData),
                row.ConditionValue
            ),
            _ => "",
        };

    private bool HasNews(int day) => Family.Of(day).Any(Family.CheckCanReceive);

    /// <summary>Late quests would never be found while the page opens with the last day, where all is done.</summary>
    private bool HasMore(int day) => day <= Today && Family.Of(day).Any(quest => !quest.IsReceived);

    /// <summary>
    /// The goal is known by its target type, not by its place in the day's list.
    /// </summary>
    private static bool IsGoal(BaseQuest quest) => quest.TargetType == TargetQuestType.CompleteAllQuest;

    /// <summary>
    /// Nothing sets the choice back to null, so from the first tap on the page stays with the
    /// player's day.
    /// </summary>
    private void Choose(int day)
    {
        chosen = day;
        Refresh();
    }
}
