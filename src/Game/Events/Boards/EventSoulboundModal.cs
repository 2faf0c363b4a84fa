/*
 * Draws the windows of a seasonal event: a page of four tabs, a picker for the hoped-for
 * keepsakes, and a result window where the drawn items come down on strings. Rules, payment and
 * gifts are left to EventSoulboundCalls; the widgets read the player's record while they are
 * built, so a change shows only after a Refresh. A draw goes from the button made by Call through
 * Ask to EventSoulboundCalls.Call, and what came is handed to a Play method. The page's Play opens
 * the result window, while the result window's own Play starts the fall again in place.
 */
using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.Gear;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Town.Summoning;
using SkiaSharp;

namespace Emberhold.Events.Boards;

/// <summary>The Attic Sale: stars that open presents, stalls, parcels, and keepsakes that come down from the attic.</summary>
[View(ScreenIds.event_soulbound_modal)]
public sealed class EventSoulboundModal : FestivalView
{
    /// <summary>Who clears the attic in each row.</summary>
    private static readonly string[] Sellers = ["keeper-bakery", "keeper-academy", "keeper-goldmine", "keeper-townhall"];

    /// <summary>
    /// tab counts from 0 in the order in which Build adds the tabs, row counts from 1 like the
    /// unlocked level in the record. Both are fields of the view, so they outlast the rebuild that
    /// Refresh brings.
    /// </summary>
    private int tab,
        row = 1;

    private static EventSoulboundUserData Record => Player.EventUserData.EventSoulboundUserData;
    /// <summary>
    /// Found by the season in the record, the same way as in EventSoulboundCalls, so that what is
    /// shown and what is charged come from the same table.
    /// </summary>
    private static EventSoulboundConfig Table => Tables.GetData<EventSoulboundSeasonConfig>().GetSeasonConfig(Record.SeasonId);

    /// <summary>
    /// The money at the top follows the open tab, so the cases of the switch must keep the order of
    /// the tabs below. The last case asks the price of a single call for its currency instead of
    /// naming one.
    /// </summary>
    public override Widget Build() =>
        new Page(
            Title,
            Scenery.Living("attic"),
            money: tab switch
            {
                0 => Items.Held(MoneyType.StarSoulboundEvent),
                1 => Items.Held(MoneyType.TokenSoulboundEvent),
                2 => Items.Held(MoneyType.Gem),
                _ => Items.Held(EventSoulboundCalls.PriceOf(1).MoneyType),
            }
        )
        {
            // A broad window says the word of today up here, and for that reason Presents gives
            // the rules in its own speech when Ui.IsBroad is true.
            Ui.IsBroad ? Head(Festival.WordOfToday) : Clock(),
            new Tabs(tab, Turn)
            {
                {
                    "button/tab_reward",
                    "winged-star",
                    Presents,
                    Festival.HasOneOf(Waiting.Quests, _ => EventSoulboundCalls.Wait)
                },
                { "button/tab_market", "wing-token", Stalls },
                {
                    "button/tab_bundles",
                    "bundle-parcel",
                    () => FestivalGoods.Bundles(Festival),
                    Festival.HasOneOf(Waiting.Presents)
                },
                { "button/tab_summon", "soulbound", Trunk, EventSoulboundCalls.IsFree(1) },
            }.Grow(),
        };

    /// <summary>Lets down from the attic what was called.</summary>
    public void Play(IReadOnlyList<ResourceDataExtra> came) => SoulboundsModal.Open(came).Forget();

    /// <summary>
    /// The whole page is built anew, not only the tab's content, because the money at the top
    /// depends on the tab too. The field has to be set first, as Build reads it.
    /// </summary>
    private void Turn(int to)
    {
        tab = to;
        Refresh();
    }

    // ---- stars open presents ----

    private Column Presents() =>
        new(gap: 20)
        {
            new Row(gap: 14)
            {
                // Whoever comes again knows the rules; they stay behind the button. A wide window has room for both.
                new Speech(
                    Festival.Host,
                    !Ui.IsBroad && (Record.Visits > 1 || Festival.IsLastDay) ? Festival.WordOfToday : Festival.Says("stars")
                ).Grow(),
                new RoundButton("info", size: 84)
                    .Named("rules")
                    .Click(() => PopupUtils.ShowPopupInfo($"game_event/{Festival.About}")),
            },
            new Column(Frame.Well, gap: 12)
            {
                new Row(gap: 18)
                {
                    new Icon("winged-star", 76),
                    new Label(EventSoulboundCalls.Stars, Style.Title).Counting(),
                    new Space(),
                    Rounds(
                        "game_event/soulbound_event_quest_round",
                        Record.RoundCompletedQuest,
                        Table.CommonConfig.MaxRoundClaimStar
                    ),
                },
                QuestRows.Cap(Festival),
            },
            new Scroll(gap: 18) { new Grid(2, gap: 18) { Table.StarReward.Select(Present) } },
            new Row
            {
                new Button("button/tab_quests", icon: "quest")
                    .Named("quests")
                    .Grow()
                    .Notify(() => Festival.HasNewsAt(Festival.Doors[0]))
                    .Click(() => Navigator.Main.LoadModalAsync(ScreenIds.soulbound_list_quest_modal)),
                new Button("button/claim_all", ButtonKind.Act)
                    .Named("claim")
                    .Grow()
                    .Disabled(EventSoulboundCalls.Wait ? null : "toast_message/no_reward_claim_notice")
                    .Click(() => PopupUtils.ShowPopupReward(EventSoulboundCalls.Open())),
            },
        };

    /// <summary>
    /// The bar sets the whole balance of stars against this present's own goal, not against the
    /// step from the one before. With 120 stars, presents at 50 and 100 are full and one at 200
    /// stands at 120 of 200. Stars are spent only when the last present of a round is opened, so
    /// earlier bars stay full. A present takes no click itself: the claim button opens those that
    /// are due together.
    /// </summary>
    private static Column Present(EventSoulboundStarReward present) =>
        new Column(EventSoulboundCalls.IsDue(present) ? Frame.Ready : Frame.Card, gap: 12, centred: true)
        {
            new Row(gap: 12, centred: true) { present.Rewards.Select(reward => Items.Cell(reward, 140)) },
            new Row(gap: 12)
            {
                new Icon("winged-star", 48),
                new Bar(EventSoulboundCalls.Stars, present.StarRequired, height: 42).Grow(),
            },
        }
            .Named($"present {present.Id}")
            .Done(EventSoulboundCalls.IsTaken(present));

    // ---- stalls, row behind row ----

    private Column Stalls()
    {
        // Rows count from 1 and the array from 0. RowSign offers only 1 up to the length of the
        // array, which keeps this index in range.
        var shown = Table.ExchangeConfig[row - 1];
        // A closed row can be looked at, goods and all; the trade made by
        // EventSoulboundCalls.Stall refuses the purchase through its Missing. With level 2
        // unlocked, rows 1 and 2 are open, and row 3 adds the seller's word about the lock.
        bool isOpen = row <= Record.LevelExchangeUnlocked;
        // The sellers repeat when there are more rows than sellers: row 5 gives (5 - 1) % 4 = 0,
        // the first one again. Refresh goes along with the goods because a purchase in the last
        // open row can unlock the next, which changes the signs and the speech.
        return new(gap: 20)
        {
            new Row(gap: 14) { Enumerable.Range(1, Table.ExchangeConfig.Length).Select(number => RowSign(number).Grow()) },
            new Stack
            {
                new Figure(Sellers[(row - 1) % Sellers.Length], scale: 1.5f).Size(500, 500).At(Place.Top, 0, 60),
                new Column(Frame.Well, gap: 18)
                {
                    Market.Shelf(
                        shown.ExchangeArr.Select(offer => Good.Of(EventSoulboundCalls.Stall(offer, shown), offer.Limit, Refresh))
                    ),
                }.At(Place.Bottom),
                new Drawing(Awning).At(Place.Fill),
            }.Size(height: 920),
            new Space(),
            isOpen ? null : new Speech(Sellers[(row - 1) % Sellers.Length], "game_event/soulbound_event_unlock_tier"),
            new Space(),
        };
    }

    private static void Awning(Pen pen, SKRect box)
    {
        // The awning juts out 8 on either side, hence 16 more than the box. Its height keeps the
        // proportion 150 to 1024: a box 1008 wide gives an awning of 1024 by 150.
        float wide = box.Width + 16;
        pen.Whole("event/awning", SKRect.Create(box.Left - 8, box.Top - 16, wide, wide * 150 / 1024));
    }

    private Widget RowSign(int number)
    {
        // The same test as in Stalls, but for the sign's own number. It changes only the lock and
        // the tint; the click works for closed rows as well, so that the player can see what is to
        // come.
        bool isOpen = number <= Record.LevelExchangeUnlocked;
        return new Stack
        {
            new Row(number == row ? Frame.Ready : Frame.Card, gap: 8, centred: true)
            {
                isOpen ? null : new Icon("locked", 40),
                new Label(
                    LocalizeUtils.GetFormattedText("game_event/soulbound_event_exchange_tier", number),
                    Style.Value,
                    isOpen ? null : Tint.Quiet
                ),
            }.At(Place.Fill),
        }
            .Size(height: 92)
            .Named($"row {number}")
            .Sounds(SoundType.Tab)
            .Click(() =>
            {
                // Set before Refresh, since Stalls picks the shown row and the framed sign from
                // this field.
                row = number;
                Refresh();
            });
    }

    // ---- keepsakes ----

    private Column Trunk()
    {
        // Draw adds the calls to NumbGacha and takes sure off again when it is reached, so the
        // rest carries over. If sure were 50, 47 calls would leave 3 to go, and ten more would
        // leave 57 - 50 = 7 counted. After the last round the counter is set to 0. The note never
        // promises fewer than 1.
        int sure = Table.CommonConfig.NumberGachaReceiveExclusive,
            left = Math.Max(1, sure - Record.NumbGacha);
        return new(gap: 20)
        {
            new Row
            {
                Rounds(
                    "game_event/soulbound_event_gacha_pool_reset",
                    Record.RoundCompletedGacha,
                    Table.CommonConfig.MaxRoundGachaExclusive
                ),
                new Space(),
                new Button("button/rates", small: true).Named("rates").Click(() => RatesModal.Open(SummonType.Soulbound)),
                new RoundButton("info", size: 84)
                    .Named("info")
                    .Click(() => PopupUtils.ShowPopupInfo("game_event/soulbound_event_gacha_desc")),
            },
            new Space(),
            new Stack
            {
                new Drawing((pen, box) => pen.Whole("event/trunk", SKRect.Create(box.MidX - 340, box.Bottom - 580, 680, 577))).At(
                    Place.Fill
                ),
                Enumerable.Range(0, EventSoulboundCalls.Hopes).Select(Hope),
            }.Size(height: Ui.IsBroad ? 840 : 900),
            new Row(Frame.Well, gap: 18)
            {
                new Column(gap: 8, centred: true)
                {
                    new Label(LocalizeUtils.GetFormattedText("game_event/soulbound_event_gacha_note", left)),
                    new Bar(Record.NumbGacha, sure, Tint.Violet),
                }.Grow(),
            },
            new Row
            {
                Call(1, "button/summon_1", Play).Grow(),
                Call(ConfigStatic.SUMMON_10, "button/summon_10", Play).Grow(1.4f),
            },
        };
    }

    /// <summary>A keepsake that the player hopes for hovers over the open trunk.</summary>
    private Widget Hope(int place)
    {
        // A place beyond the end of the list gives 0, which stands for nothing chosen and shows
        // the empty slot below.
        int soulbound = Record.ListSoulboundGacha.ElementAtOrDefault(place);
        // Spreads the places evenly around the middle: four of them lie at -354, -118, 118 and
        // 354. The outer two get 110 for up, the inner two 20. The 1.5 is the middle of places 0
        // to 3, so it belongs to Hopes being 4 and has to change along with it.
        float across = (place - (EventSoulboundCalls.Hopes - 1) / 2f) * 236,
            up = Math.Abs(place - 1.5f) > 1 ? 110 : 20;
        // A keepsake that has come stays among the hopes until its round ends, so it is marked as
        // done here instead of vanishing.
        Widget cell =
            soulbound > 0
                ? Items
                    .Cell(new(ResourceType.Soulbound, soulbound, 1), 190, tells: false)
                    .Done(Record.ListSoulboundReceived.Contains(soulbound))
                    .Glow()
                : new Slot("soulbound-choice", 190);
        // Only the position changes from frame to frame, without a rebuild. One sway of 12 up and
        // down takes 2π / 1.7, about 3.7 seconds, and the shift of 1.4 per place keeps neighbours
        // from moving in step.
        cell.EachFrame(() => cell.Position = new(0, 12 * MathF.Sin((float)Time.RealNow * 1.7f + place * 1.4f)));
        return cell.At(Place.Top, across, up).Named($"hope {place}").Click(Choose);
    }

    /// <summary>
    /// Reached from the places over the trunk and from Ask. Once the rounds of the season are used
    /// up a choice would lead to nothing, so a toast answers instead of the picker.
    /// </summary>
    private static void Choose()
    {
        if (EventSoulboundCalls.IsEmpty)
            PopupUtils.ShowToastMessage("game_event/soulbound_event_complete_all_round_note");
        else
            Navigator.Main.LoadModalAsync(ScreenIds.choose_soulbound_modal).Forget();
    }

    /// <summary>Calls once or ten times; the caller plays what came.</summary>
    internal static Button Call(int count, string name, Action<IReadOnlyList<ResourceDataExtra>> play)
    {
        // Read when the button is built, and only for its looks. EventSoulboundCalls.Call decides
        // again at the click whether the call is free, so a button that wasn't rebuilt can't give
        // a second free call. Ten calls are never free, as IsFree asks for a count of 1.
        var (isFree, price) = (EventSoulboundCalls.IsFree(count), EventSoulboundCalls.PriceOf(count));
        return new Button(name, ButtonKind.Summon, costs: isFree ? [] : [Items.Price(price.MoneyType, price.ResourceNumber)])
            .Named($"summon {count}")
            .Tag(isFree ? "button/free_name" : "")
            .Sounds(SoundType.GachaStart)
            .Click(() => Ask(count, play));
    }

    /// <summary>
    /// The call is wrapped in a function and handed to SummonCounter, together with the prices and
    /// the source, so it doesn't run by itself on this line.
    /// </summary>
    private static void Ask(int count, Action<IReadOnlyList<ResourceDataExtra>> play) =>
        SummonCounter.Ask(
            () =>
            {
                // Payment, draw and gifts are finished when this returns a list, so play has only
                // to show them. When it is null because too few are hoped for, the picker opens at
                // once. IsEmpty is ruled out first, since after the last round the refusal is
                // about the season and not about the choice.
                if (EventSoulboundCalls.Call(count, out var why) is { } came)
                    play(came);
                else if (!EventSoulboundCalls.IsChosen && !EventSoulboundCalls.IsEmpty)
                    Choose();
                // Null after a successful call, otherwise the reason for the refusal.
                return why;
            },
            EventSoulboundCalls.Prices,
            count,
            EventSoulboundCalls.Source
        );

    private static Row Rounds(string text, int done, int of) =>
        new(Frame.Plate, gap: 10) { new Label(text, Style.Count), new Label($"{done}/{of}", Style.Value) };
}

/// <summary>Keepsakes of the highest grade, of which some can be hoped for.</summary>
[View(ScreenIds.choose_soulbound_modal)]
public sealed class ChooseSoulboundsModal : View
{
    /// <summary>
    /// A copy of the saved choice. Taps change only this list, so leaving the window without
    /// confirming keeps the record as it was.
    /// </summary>
    private readonly List<int> hopes = [.. Record.ListSoulboundGacha];
    /// <summary>
    /// The keepsake tapped last, described under the list; 0 until the first tap, and then no
    /// description is built.
    /// </summary>
    private int told;

    private static EventSoulboundUserData Record => Player.EventUserData.EventSoulboundUserData;

    public override Widget Build() =>
        new Window("popup/title_choose_soulbound")
        {
            new Row(gap: 24, centred: true)
            {
                // The places are filled in the order of the list. When one is taken out the later
                // ones move up: of 7, 9 and 12 without 7, 9 comes first and two empty slots
                // follow.
                Enumerable
                    .Range(0, EventSoulboundCalls.Hopes)
                    .Select(place => place < hopes.Count ? Cell(hopes[place], 170) : new Slot("soulbound-choice", 170)),
            },
            new Scroll(gap: 16)
            {
                Tables
                    .GetData<EquipmentBaseStatConfig>()
                    .GetListSoulboundItemByRarity(EquipmentRarity.Ultimate)
                    .Chunk(5)
                    .Select(row => new Grid(5)
                    {
                        row.Select(item => Cell(item.Key.Id, 150).Selected(hopes.Contains(item.Key.Id))),
                    }),
            }.Size(height: 820),
            told == 0 ? null : GearLooks.Tell(new(ResourceType.Soulbound, told, 1)),
            new Button("button/confirm", ButtonKind.Act)
                .Named("save")
                .Size(460)
                .Disabled(hopes.Count < EventSoulboundCalls.Hopes ? "game_event/soulbound_event_gacha_warning" : null)
                .Click(() =>
                {
                    // Only here do the picks reach the record. The button is disabled while fewer
                    // than Hopes are picked, the same number that IsChosen asks for before a call.
                    Record.AddSoulboundSelectGacha(hopes);
                    Close();
                }),
        };

    /// <summary>
    /// Serves the picks at the top and the grid alike, so a tap on a pick in either place takes it
    /// out again.
    /// </summary>
    private Widget Cell(int soulbound, float size) =>
        Items
            .Cell(new(ResourceType.Soulbound, soulbound, 1), size, tells: false)
            .Done(Record.ListSoulboundReceived.Contains(soulbound))
            .Named($"{soulbound}")
            .Click(() => Turn(soulbound));

    private void Turn(int soulbound)
    {
        // Set before the checks, so that a keepsake which can't be picked is still described.
        told = soulbound;
        // One that has come in this round can be neither added nor taken out. For the others,
        // Remove both tests and removes: true means it was picked and now is not. Otherwise it is
        // added if there is room; with four picked, a tap on a fifth changes only the description.
        if (Record.ListSoulboundReceived.Contains(soulbound))
            PopupUtils.ShowToastMessage("game_event/soulbound_event_received_item_note");
        else if (!hopes.Remove(soulbound) && hopes.Count < EventSoulboundCalls.Hopes)
            hopes.Add(soulbound);
        Refresh();
    }
}

/// <summary>What has come down from the attic, each on its own string.</summary>
[View(ScreenIds.event_summon_equipment_result)]
public sealed class SoulboundsModal(IReadOnlyList<ResourceDataExtra> came) : View, IShowsWin
{
    /// <summary>
    /// Seconds between the start of one item and the next, and seconds that one fall takes. Of ten
    /// items the last starts at 9 * 0.13 = 1.17 and hangs at 1.92.
    /// </summary>
    private const float Apart = 0.13f,
        Falls = 0.75f;

    /// <summary>
    /// When the fall began. The share of each item is worked out from it, so moving it back hurries
    /// them all.
    /// </summary>
    private double since = Time.RealNow;
    /// <summary>
    /// Once true, the items are shown at their places, the layer that catches taps is gone, and
    /// Back closes the window.
    /// </summary>
    private bool isOver;

    public static Task Open(IReadOnlyList<ResourceDataExtra> came) => Navigator.Main.OpenAsync(() => new SoulboundsModal(came));

    public override bool IsFullScreen => true;

    public override Widget Build()
    {
        // The rarest are on top, and come down last.
        var sorted = came.OrderByDescending(item => Utils.GetRarityEquipment(item.ResourceId))
            .Select((item, i) => Lowered(item, came.Count - 1 - i));
        // The layer that hurries comes last in the stack, over the buttons, so that a tap during
        // the fall can't collect or call again. The buttons for more are left out when the draw
        // ended a round, as new hopes must be chosen first. Ten items hang in rows of 5 and 5 on a
        // broad window, otherwise 3, 3, 3 and 1.
        return new Stack
        {
            Scenery.Living("attic"),
            new Hung
            {
                new Ribbon("popup/title_event_summon_equipment_result"),
                new Space(),
                sorted.Chunk(Ui.IsBroad ? 5 : 3).Select(row => new Row(gap: 34, centred: true) { row }),
                new Space(),
                !EventSoulboundCalls.IsChosen
                    ? null
                    : new Row
                    {
                        EventSoulboundModal.Call(1, "button/more_1", Play).Grow(),
                        EventSoulboundModal.Call(ConfigStatic.SUMMON_10, "button/more_10", Play).Grow(1.4f),
                    }.Size(Ui.Wide - 2 * Frame.Edge.Room),
                new Button("button/collect", ButtonKind.Act).Named("done").Size(500).Click(Close),
            }.At(Place.Fill),
            isOver ? null : new Space().At(Place.Fill).Named("skip").Silent().Click(Hurry),
        };
    }

    /// <summary>Lets the next ones down.</summary>
    public void Play(IReadOnlyList<ResourceDataExtra> next)
    {
        (came, since, isOver) = (next, Time.RealNow, false);
        // The three fields have to be new before this: the cells take their number and order from
        // came, and an old since would show them hanging already.
        Refresh();
    }

    /// <summary>
    /// The first press ends the fall and a later one closes the window. Hurry doesn't set isOver
    /// itself; the next Tick does.
    /// </summary>
    public override void Back()
    {
        if (isOver)
            base.Back();
        else
            Hurry();
    }

    protected override void Tick()
    {
        // Waits for the count times Apart plus one fall, for ten items 10 * 0.13 + 0.75 = 2.05
        // seconds, a little after the last one hangs. The test of isOver keeps the sound and the
        // rebuild to one time for each draw.
        if (isOver || Time.RealNow - since < came.Count * Apart + Falls)
            return;
        // Has to come before Refresh, or Build would lay the tap layer over the buttons again.
        isOver = true;
        SoundManager.PlaySound(SoundType.Reward);
        Refresh();
    }

    /// <summary>
    /// Acts as if a minute more had passed, which brings the shares to 1 for any usual draw. The
    /// end itself is left to Tick, so a hurried fall gets the same sound and rebuild as one that
    /// was watched.
    /// </summary>
    private void Hurry() => since -= 60;

    /// <param name="order">The rarest come last.</param>
    private OnString Lowered(ResourceDataExtra item, int order) =>
        new OnString(Items.Cell(item, came.Count > 1 ? 230 : 340), () =>
            isOver ? 1 : Math.Clamp((float)(Time.RealNow - since - order * Apart) / Falls, 0, 1)
        );

    /// <summary>What hangs lower is painted first, so that its string is behind the others.</summary>
    private sealed class Hung() : Column(Frame.Edge, gap: 24, centred: true)
    {
        protected override void PaintChildren(Pen pen)
        {
            // Only the painting runs backwards; the layout keeps its order. The ribbon, added
            // first, is painted last and covers the strings that pass it.
            for (int i = Parts.Count - 1; i >= 0; i--)
                Parts[i].Draw(pen);
        }
    }
}

/// <summary>Comes down on a string, and swings until it hangs still.</summary>
internal sealed class OnString : Stack
{
    /// <summary>
    /// Both the length of the string and the height from which the item starts.
    /// </summary>
    private const float High = 1700;

    /// <summary>
    /// Asked anew at each painting, so the item moves without a rebuild: 0 before its turn, 1 when
    /// it has arrived.
    /// </summary>
    private readonly Func<float> share;

    public OnString(Widget thing, Func<float> share)
    {
        this.share = share;
        Add(thing);
    }

    protected override bool IsWide => false;

    protected override void PaintChildren(Pen pen)
    {
        // high falls from 1700 to 0, and as OutBack runs past 1 before it settles, the item dips a
        // little below its place. The large swing, up to 7 degrees, fades with 1 - now. A sway of
        // up to 0.9 degrees remains, shifted by Box.Left so that items side by side don't move
        // together.
        float now = share(),
            high = High * (1 - Ease.OutBack.At(now)),
            swing = 7 * (1 - now) * MathF.Sin(now * 16) + 0.9f * MathF.Sin((float)Time.RealNow * 1.3f + Box.Left);
        // Before its turn neither string nor item is painted. The pen is still untouched here, so
        // there is nothing to put back.
        if (now <= 0)
            return;
        var state = pen.State;
        // The turn comes first and the lift second, so the pivot, halfway up the string, travels
        // along with the item.
        pen.Transform(
            Matrix3x2.CreateRotation(swing * MathF.PI / 180, new(Box.MidX, Box.Top - High / 2))
                * Matrix3x2.CreateTranslation(0, -high)
        );
        // Painted before the item, which therefore covers the string's lower end. The pen's state
        // is put back afterwards, so that the turn doesn't carry over to what is painted next.
        pen.Round(SKRect.Create(Box.MidX - 4, Box.Top - High, 8, High), 3, Tint.Find("#E8CFA0"));
        base.PaintChildren(pen);
        pen.State = state;
    }
}
