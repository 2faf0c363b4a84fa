/*
 * Shows the ticket summons of the Night Sale: first the heroes hoped for, then the cards of those
 * who came, turning over one by one. BlackFridayCalls pays, draws and gives at once, so the
 * animation only plays a result that is already the player's. Play starts the Arrival with that
 * result, Tick steps it until it is over, and Welcome empties it, which brings the hopes back.
 * Arrival keeps order and timing, Stranger paints one card as it turns, and HopesModal lets the
 * player pick the heroes.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Events.Boards;

/// <summary>Mr. Tiptoe calls heroes out of the dark, and those who were hoped for come more often.</summary>
[View(ScreenIds.black_friday_gacha_modal)]
public sealed class BlackFridayCallsModal : BoardView
{
    private readonly Arrival arrival = new();

    private static EventBlackFridayUserData Record => Player.EventUserData.EventBlackFridayUserData;
    private static BlackFridayGachaConfig Table => BlackFridayCalls.Table;

    protected override bool IsStill => arrival.IsOver;
    public override bool ShowsWin => arrival.Came.Count > 0;

    public override Widget Build()
    {
        // True as soon as the animation starts, so the cards are laid out while still dark; only
        // the foot waits for the end.
        bool hasCame = arrival.Came.Count > 0;
        var foot = new Column(centred: true)
        {
            new Row
            {
                Door("bundle-gift", ScreenIds.black_friday_bundle_modal),
                Call(1, hasCame ? "button/more_1" : "button/summon_1").Grow(),
                Call(ConfigStatic.SUMMON_10, hasCame ? "button/more_10" : "button/summon_10").Grow(1.4f),
            },
            hasCame
                ? new Button(arrival.Came.Count == 1 ? "button/tap_to_play" : "button/come_in", ButtonKind.Act)
                    .Named("done")
                    .Size(500)
                    .Click(Welcome)
                : null,
        };
        // The buttons keep their room while somebody is still in the dark.
        foot.Alpha = arrival.IsOver ? 1 : 0;
        return new Stack
        {
            new Page(Title, Square, money: Items.Held(MoneyType.BlackFridayTicket))
            {
                Clock(),
                hasCame ? arrival.Build().Grow() : Hopes().Grow(),
                foot,
            },
            Cover,
        };
    }

    /// <summary>Eyes open in the dark. One after the other they step into the light, the rarest last.</summary>
    public void Play(IReadOnlyList<ResourceDataExtra> came)
    {
        arrival.Start(came);
        Refresh();
    }

    public override void Back()
    {
        // Once the cards are open, going back leads to the hopes first and doesn't leave the
        // window.
        if (arrival.IsOver && arrival.Came.Count > 0)
            Welcome();
        else
            base.Back();
    }

    protected override void Hurry() => arrival.Skip();

    protected override void Tick()
    {
        // One rebuild at the end is enough: it brings the foot into sight. Until then the cards
        // move without one, as they read the clock whenever they are painted.
        if (arrival.Step())
            Refresh();
    }

    /// <summary>Whom the player hopes for, and how far the next sure one is.</summary>
    private Column Hopes() =>
        new(gap: 20)
        {
            new Speech("keeper-blackmarket", "game_event/event_line_16").Size(Ui.Wide - 2 * Frame.Edge.Room).At(Place.Centre),
            new Space(),
            new Row(gap: 8)
            {
                Enumerable
                    .Range(0, Table.NumberSelect)
                    .Select(place => Hope(Record.ListSelectHero.ElementAtOrDefault(place)).Grow()),
            },
            new Row(Frame.Well, gap: 18)
            {
                new Icon("hero-choice", 76),
                new Column(gap: 8)
                {
                    LocalizeUtils.GetFormattedText(
                        "game_event/black_friday_sure",
                        Table.GuaranteeNumber - Record.GuaranteeCount,
                        Texts.Show($"{Table.RateSelect:0}%")
                    ),
                    new Bar(Record.GuaranteeCount, Table.GuaranteeNumber, Tint.Rarity[3]),
                }.Grow(),
                new Button("button/rates", small: true).Named("rates").Click(() => PopupUtils.ShowPopupInfo(Chances())),
                new RoundButton("info", size: 76)
                    .Named("info")
                    .Click(() => PopupUtils.ShowPopupInfo("game_event/black_friday_gacha_info")),
            },
        };

    /// <summary>
    /// A place beyond the end of the list arrives as 0, so it gets the eyes and the choose label
    /// just like a stored 0.
    /// </summary>
    private Widget Hope(int hero) =>
        new Column(gap: -24, centred: true)
        {
            hero > 0
                ? new Figure($"{hero}", scale: 1.22f).Size(330, 420)
                : new Stack { new Eyes().Size(190, 100).At(Place.Centre, 0, 70) }.Size(330, 420),
            new Stack
            {
                new Drawing((pen, box) => pen.Whole("event/crate", box)).At(Place.Fill),
                Record.CheckCompleteHero(hero) ? new Icon("done", 84).At(Place.TopRight, -10, -34) : null,
            }.Size(330, 153),
            new Row(Frame.Plate, gap: 0, centred: true)
            {
                new Label(hero > 0 ? LocalizeUtils.GetNameHero(hero) : "button/choose", Style.Value),
            }.Size(300),
        }
            .Named($"hope {hero}")
            .Click(Choose);

    private void Choose()
    {
        // Once called for, they are waited for.
        Record.NumberSelectCache = Table.NumberSelect;
        if (!Record.CheckCanSelectHero())
            return;
        // With a NumberSelect of 2 and both heroes come, IsChosen is false and no call goes
        // through, so the finished round is cleared here. This comes before the window opens,
        // because HopesModal copies ListSelectHero when it is created.
        if (Record.ListResultCache.Count >= Table.NumberSelect)
            Record.ClearSummonData();
        HopesModal
            .Open(Table.NumberSelect, heroes =>
            {
                // Reached only by saving; leaving the window otherwise keeps the hopes as they
                // were.
                Record.SetSelectHero(heroes);
                Refresh();
            })
            .Forget();
    }

    private Button Call(int count, string name) =>
        new Button(name, ButtonKind.Summon, costs: Items.Price(MoneyType.BlackFridayTicket, count))
            .Named($"summon {count}")
            .Sounds(SoundType.GachaStart)
            .Click(() =>
            {
                // By the time this answers, the tickets are spent and the heroes given, so closing
                // the window during the animation loses nothing.
                if (BlackFridayCalls.Call(count, out var why) is { } came)
                {
                    Play(came);
                    return;
                }
                // Nothing was spent. The hopes are checked again apart from the reason, so a lost
                // connection also leads to the choice if heroes are still to be picked.
                PopupUtils.Explain(why);
                if (!BlackFridayCalls.IsChosen)
                    Choose();
            });

    private void Welcome()
    {
        // An empty arrival is over at once and has nobody in it, and that is what makes Build show
        // the hopes.
        arrival.Start([]);
        Refresh();
    }

    /// <summary>
    /// Chances has one entry for each row of RateConfig, in the same order. The last row is the top
    /// one, so the list is turned round to name it first.
    /// </summary>
    private static string Chances() => string.Join("\n", Table.RateConfig.Zip(BlackFridayCalls.Chances, Chance).Reverse());

    private static string Chance(BlackFridayRateConfig row, float percent)
    {
        // A row with a full hero's worth of shards is named by its rarity alone, though a hero
        // already owned still arrives as shards. Smaller rows add their number, such as x10.
        bool isWhole = row.Number == ConfigStatic.NUMBER_SHARD_PER_HERO;
        string rarity = LocalizeUtils.GetRarity((RarityType)row.Rarity),
            what = isWhole ? rarity : Texts.List([rarity, $"{LocalizeUtils.GetText("common/shard")} x{row.Number}"]);
        return Texts.Show($"{what} <color=gold>{percent:0.##}%</color>");
    }
}

/// <summary>Who has come, and how far they have come into the light. The window keeps it.</summary>
internal sealed class Arrival
{
    /// <summary>
    /// How many stand in the large first row. Of ten, two stand there and eight follow in two rows
    /// of four.
    /// </summary>
    private const int InFront = 2;
    private const float Waits = 0.9f,
        Apart = 0.2f,
        Rare = 0.7f;

    /// <summary>
    /// Seconds after the start at which each card begins to turn, index for index with Came; the
    /// values fall from first to last.
    /// </summary>
    private readonly List<float> turns = [];
    /// <summary>
    /// The real time at which the arrival began; Skip moves it back.
    /// </summary>
    private double since;
    /// <summary>
    /// How many cards had begun to turn at the last step, so that a sound plays only when more have
    /// joined.
    /// </summary>
    private int seen;

    /// <summary>The rarest first.</summary>
    public IReadOnlyList<ResourceDataExtra> Came { get; private set; } = [];

    /// <summary>
    /// Also true when nobody has come, so Came.Count has to tell an empty window from a finished
    /// arrival.
    /// </summary>
    public bool IsOver { get; private set; } = true;

    private float Now => (float)(Time.RealNow - since);

    public void Start(IReadOnlyList<ResourceDataExtra> came)
    {
        // This order sets both place and time: the first ones get the large cards, and the loop
        // below, running from the back, lets them turn last.
        Came =
        [
            .. came.OrderByDescending(IsWhole)
                .ThenByDescending(item => Pen.RarityOf($"{item.ResourceId}"))
                .ThenByDescending(item => item.ResourceNumber),
        ];
        (since, seen, IsOver) = (Time.RealNow, 0, came.Count == 0);
        turns.Clear();
        // With three cards of which the first is a whole hero, the last turns at 0.9, the middle
        // one at 1.1 and the first at 1.3 + 0.7 = 2.0 seconds.
        float at = Waits;
        for (int i = Came.Count - 1; i >= 0; i--)
        {
            // Whole heroes let themselves be waited for.
            if (IsWhole(Came[i]))
                at += Rare;
            // Inserted in front because the loop runs backwards; this keeps turns[i] with Came[i].
            turns.Insert(0, at);
            at += Apart;
        }
    }

    /// <summary>
    /// Sixty seconds outlast any arrival of ten: even with whole heroes only, the last turns at 0.9
    /// + 10 * 0.7 + 9 * 0.2 = 9.7. The next step then ends it.
    /// </summary>
    public void Skip() => since -= 60;

    /// <summary>Goes on; true when the last one stands in the light.</summary>
    public bool Step()
    {
        // An empty arrival stops here, so turns[0] below has a card to stand for.
        if (IsOver)
            return false;
        int now = turns.Count(turn => Now >= turn);
        // Cards turn from the back, so the new ones lie just before those already seen. With ten
        // cards, 3 seen and 5 now, Take(7) and Skip(5) leave indexes 5 and 6. One sound serves
        // them all, and a whole hero among them decides which.
        if (now > seen)
            Audio.Play(Came.Take(Came.Count - seen).Skip(Came.Count - now).Any(IsWhole) ? "summon-legendary" : "pop");
        seen = now;
        // turns[0] is the latest turn, and its card needs Stranger.Turns more to open fully. True
        // is answered once, as the next step returns early.
        return IsOver = Now > turns[0] + Stranger.Turns;
    }

    public Widget Build()
    {
        // Each card gets a function and not a number, so it follows the clock between rebuilds.
        // Once all is over, it stays at a full turn.
        Widget[] cards =
        [
            .. Came.Select(
                (item, i) =>
                    new Stranger(Card(item), () => IsOver ? Stranger.Turns : Now - turns[i]).Size(
                        i < InFront ? 380 : 240,
                        i < InFront ? 500 : 316
                    )
            ),
        ];
        // Ribbons stand out above the cards, and leave the names of the row before them free.
        return new Column(gap: 48, centred: true)
        {
            new Space(),
            new Row(gap: 24, centred: true) { cards.Take(InFront) }.Aside(),
            cards.Skip(InFront).Chunk(4).Select(row => new Row(gap: 18, centred: true) { row }),
            new Space(),
        };
    }

    /// <summary>
    /// BlackFridayCalls adds a Hero item only for one who wasn't unlocked and hadn't come in the
    /// same call; the rest are shards. That is why whole also means new here.
    /// </summary>
    private static bool IsWhole(ResourceDataExtra item) => item.ResourceType == ResourceType.Hero;

    private static UnitCard Card(ResourceDataExtra item)
    {
        string name = LocalizeUtils.GetNameHero(item.ResourceId);
        // Only who is new wears a ribbon.
        return new UnitCard(
            $"{item.ResourceId}",
            role: IsWhole(item) ? "" : Items.ShardOf(item.ResourceId),
            foot: IsWhole(item) ? name : $"{name} x{item.ResourceNumber}"
        )
            .Tag(IsWhole(item) ? "common/new" : "")
            .Glow(IsWhole(item))
            .At(Place.Fill);
    }
}

/// <summary>Two eyes that look about and blink.</summary>
internal sealed class Eyes : Widget
{
    /// <summary>
    /// Shifts the rhythm by up to five seconds, so that several pairs of eyes don't blink together.
    /// </summary>
    private readonly float late = GameRandom.Looks.Float(0, 5);

    protected override SKSize Wish(float room) => new(150, 75);

    protected override void Paint(Pen pen) => Draw(pen, Box, late);

    public static void Draw(Pen pen, SKRect box, float late)
    {
        // Every 3.1 seconds a blink takes 0.16: at 0.04 the eyes are half open, at 0.08 shut, at
        // 0.16 open again. The scale below stops at 0.06, so a thin line remains.
        float time = (float)((Time.RealNow + late) % 3.1),
            open = time < 0.16f ? MathF.Abs(time - 0.08f) / 0.08f : 1;
        var state = pen.State;
        pen.Transform(
            Matrix3x2.CreateScale(1, Math.Max(0.06f, open), new(box.MidX, box.MidY))
                * Matrix3x2.CreateTranslation(9 * MathF.Sin((float)Time.RealNow * 0.9f + late), 0)
        );
        pen.Whole("event/eyes", box);
        pen.State = state;
    }
}

/// <summary>Somebody in the dark, until it is their turn.</summary>
internal sealed class Stranger : Stack
{
    /// <summary>
    /// Seconds a card takes to turn over; Arrival also waits this long after the last turn begins.
    /// </summary>
    public const float Turns = 0.34f;

    private readonly Func<float> since;

    /// <param name="since">Seconds since their turn; below 0 they wait.</param>
    public Stranger(Widget card, Func<float> since)
    {
        this.since = since;
        Add(card);
    }

    protected override void PaintChildren(Pen pen)
    {
        // While they wait, the time is negative and the share stays 0. At 0.5 the cosine is 0, so
        // the card is at its narrowest, 0.02 of its width, and 1.08 times as high.
        float share = Math.Clamp(since() / Turns, 0, 1);
        var state = pen.State;
        pen.Transform(
            Matrix3x2.CreateScale(
                Math.Max(0.02f, MathF.Abs(MathF.Cos(share * MathF.PI))),
                1 + 0.08f * MathF.Sin(share * MathF.PI),
                new(Box.MidX, Box.MidY)
            )
        );
        // The faces change places while the card is edge-on, where the swap can't be seen.
        if (share >= 0.5f)
            base.PaintChildren(pen);
        else
        {
            pen.Round(Box, Box.Width * 0.1f, Tint.Find("#15103A").WithAlpha(225));
            // The card's position serves as the delay, so neighbours blink at different times with
            // nothing stored for it.
            Eyes.Draw(
                pen,
                SKRect.Create(Box.MidX - Box.Width * 0.3f, Box.MidY - Box.Width * 0.25f, Box.Width * 0.6f, Box.Width * 0.3f),
                Box.Left * 0.7f + Box.Top
            );
        }
        pen.State = state;
    }
}

/// <summary>All Legendary heroes, of whom some can be hoped for.</summary>
[View(ScreenIds.black_friday_hero_modal)]
public sealed class HopesModal(int number, Action<IReadOnlyList<int>> chosen) : View
{
    /// <summary>
    /// A copy, so picks and removals touch the saved record only through chosen.
    /// </summary>
    private readonly List<int> hopes = [.. Player.EventUserData.EventBlackFridayUserData.ListSelectHero.Where(hero => hero > 0)];

    public static Task Open(int number, Action<IReadOnlyList<int>> chosen) =>
        Navigator.Main.OpenAsync(() => new HopesModal(number, chosen));

    public override Widget Build() =>
        new Window("popup/title_black_friday_hero")
        {
            new Row(gap: 24, centred: true) { Enumerable.Range(0, number).Select(Place) },
            new Scroll(gap: 16)
            {
                Tables
                    .GetListHeroByRarity(RarityType.Legendary)
                    .Chunk(4)
                    .Select(row => new Grid(4) { row.Select(hero => Hero(hero.Id)) }),
            }.Size(height: 980),
            new Button("button/save", ButtonKind.Act)
                .Named("save")
                .Size(460)
                .Disabled(hopes.Count < number ? "game_event/black_friday_select_hero_toast" : null)
                .Click(() =>
                {
                    Close();
                    chosen(hopes);
                }),
        };

    /// <summary>
    /// Places fill in the order of picking. Clicking a filled one takes that hero out, and those
    /// behind move up.
    /// </summary>
    private Widget Place(int place) =>
        place < hopes.Count
            ? new UnitCell($"{hopes[place]}", size: 170).Named($"place {place}").Click(() => Turn(hopes[place]))
            : new Slot("hero-choice", 170);

    private Widget Hero(int hero) =>
        new UnitCard($"{hero}", foot: LocalizeUtils.GetNameHero(hero))
            .Size(height: 280)
            .Named($"hero {hero}")
            .Selected(hopes.Contains(hero))
            .Click(() => Turn(hero));

    private void Turn(int hero)
    {
        // A hero already picked is taken out and not added again. With all places full, another
        // one is ignored until a place is freed.
        if (!hopes.Remove(hero) && hopes.Count < number)
            hopes.Add(hero);
        Refresh();
    }
}
