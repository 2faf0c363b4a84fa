using Emberhold.Events.Festivals;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Shared;

namespace Emberhold.Town.Summoning;

/// <summary>
/// Where summons are made: who is visiting, who may come, what a call costs, and
/// how far the next gift is. The building keeps it, for it remembers who is called.
/// </summary>
/// <param name="changed">Runs when something was summoned, taken or chosen.</param>
/// <param name="guest">Is called first, while here.</param>
public sealed class SummonPage(SummonKind kind, Action changed, int guest)
{
    private const float Low = 390,
        High = 600,
        Visitors = 240;

    private SummonCall call = SummonCall.For(guest) is var visitor && visitor.Type == kind.Type ? visitor : kind.Type;

    /// <summary>All counters of a house are alike, so that nothing jumps from one to the next.</summary>
    private bool HasVisitors =>
        SummonKind.All.Any(other => other.Building == kind.Building && SummonCall.GuestsOf(other.Type).Any());

    private bool IsHigh => HasVisitors || Ui.IsBroad;

    /// <summary>About that of the poster, which takes all the room that the page has left.</summary>
    private float Height => IsHigh ? High : Low;

    /// <summary>The counters of a building, which keeps them.</summary>
    public static SummonPage[] At(TypeBuilding building, Action changed, int guest = 0) =>
        [.. SummonKind.All.Where(kind => kind.Building == building).Select(kind => new SummonPage(kind, changed, guest))];

    /// <summary>A page of a building. While somebody is visiting it takes the room where the building stands.</summary>
    public BuildingPage In()
    {
        // A guest who has left meanwhile takes his tickets with him.
        if (!call.IsHere)
            call = kind.Type;
        return new(
            kind.Page,
            kind.Icon,
            Build,
            kind.Feature,
            IsTall: HasVisitors,
            Money: [MoneyType.Gem, call.Prices.SingleSummonPrice.MoneyType]
        )
        {
            Waits = [kind.Dots.Free, kind.Dots.Chest],
            Opened = kind.Visited,
        };
    }

    public Widget Build()
    {
        var visitors = SummonCall.GuestsOf(kind.Type).ToList();
        return new Column(gap: 20)
        {
            visitors.Count == 0
                ? null
                : new Row(gap: 34) { visitors.Prepend(kind.Type).Select(Visitor) },
            (call.Guest > 0 ? Guest() : Anybody()).Grow(),
            call.Guest > 0 ? Items.Way("hero-choice", call.Presents, changed) : Chest(),
            Buttons(call, Show, "button/summon_1", "button/summon_10"),
        }.Grow();
    }

    public static Row Buttons(SummonCall call, Action<List<ResourceDataExtra>> came, string one, string ten) =>
        new()
        {
            Call(call, 1, came, one).Tag(call.IsFree ? "button/free_name" : "").Grow(),
            Call(call, ConfigStatic.SUMMON_10, came, ten).Grow(1.5f),
        };

    private static Button Call(SummonCall call, int count, Action<List<ResourceDataExtra>> came, string name)
    {
        var price = call.Prices.Of(count);
        return new Button(
            name,
            ButtonKind.Summon,
            costs: count == 1 && call.IsFree ? [] : [Items.Price(price.MoneyType, price.ResourceNumber)]
        )
            .Named($"summon {count}")
            .Sounds(SoundType.GachaStart)
            .Click(() => SummonCounter.Ask(call, count, came));
    }

    private void Show(List<ResourceDataExtra> result)
    {
        var called = call;
        TavernSummonResult.Open(kind.Type, result, came => Buttons(called, came, "button/more_1", "button/more_10")).Forget();
    }

    // ---- who is visiting ----

    /// <summary>Everybody, or one of the guests. The chosen one stands out in his own light.</summary>
    private Column Visitor(SummonCall who)
    {
        bool isChosen = who == call;
        float size = isChosen ? 128 : 96;
        return new Column(Frame.Card, gap: 6, centred: true)
        {
            who.Guest == 0
                ? new Icon(PathUtils.GetIconConsumable(who.Prices.SingleSummonPrice.MoneyType), size)
                : new Row(gap: -18, centred: true) { who.Units.Select(unit => new UnitCell($"{unit}", size: size)) },
            new Label(who.Guest == 0 ? "common/all" : Texts.List(who.Names), Style.Count),
            who.TimeLeft > 0 ? new Countdown(who.TimeLeft, ended: changed, format: Texts.ShortTime) : null,
        }
            .Grow(isChosen ? 1.4f : 1)
            .Selected(isChosen)
            .Glow(isChosen && who.Guest > 0)
            .Named($"guest {who.Guest}")
            .Notify(
                who.Guest,
                who.Guest > 0 ? [NotifyType.EventRateUpPity, NotifyType.EventRateUpFreeBundle] : [kind.Dots.Free, kind.Dots.Chest]
            )
            .Sounds(SoundType.Tab)
            .Click(() =>
            {
                call = who;
                changed();
            });
    }

    private Poster Guest()
    {
        var units = call.Units;
        int sure = call.Presents is { All: [.., var last] } presents ? last.Goal - presents.Reached : 0;
        return new Poster(units.Length == 1 ? Posters.Of($"{units[0]}", Tint.Gold, High) : Pair(units[0], units[1]), High)
        {
            new Label(Texts.List(call.Names), Style.Title),
            new Label("building/guest_text", Style.Text, Tint.White).Size(420),
            sure > 0
                ? new Label(LocalizeUtils.GetFormattedText("building/guest_sure", sure), Style.Text, Tint.Gold).Size(380)
                : null,
            new Space(),
            new Row(gap: 14)
            {
                Rates(),
                new Button("button/tab_bundles", icon: "bundle-gift", small: true)
                    .Named("bundles")
                    .Notify(call.Guest, NotifyType.EventRateUpFreeBundle)
                    .Click(() => GuestPackages.Open(call.Guest)),
            },
        };
    }

    /// <summary>Eidolons are large, and two share the picture.</summary>
    private static Stack Pair(int one, int other) =>
        new()
        {
            Backdrop.Rays(Tint.Gold, 0.5f),
            new Figure($"{other}", scale: -1.25f).Size(400, 480).At(Place.BottomRight, -300, -6),
            new Figure($"{one}", scale: -1.25f).Size(400, 480).At(Place.BottomRight, -10, -6),
        };

    // ---- anybody ----

    private Poster Anybody()
    {
        // Where nobody visits, the poster has their room too.
        float tall = IsHigh && !SummonCall.GuestsOf(kind.Type).Any() ? Height + Visitors : Height;
        return new Poster(Posters.Of(kind.Host, Tint.Rarity[3], tall), Height)
        {
            new Label(kind.Name, Style.Title),
            new Label(kind.Text, Style.Text, Tint.White).Size(420),
            new Space(),
            Rates(),
        };
    }

    private Button Rates() =>
        new Button("button/rates", icon: "info", small: true).Named("rates").Click(() => RatesModal.Open(call));

    private Row Chest()
    {
        var chest = Summons.ChestOf(kind.Type);
        int points = Player.BuildingUserData.TavernUserData.GetSummonData(kind.Type).SummonPoint;
        return new Row(Frame.Well, gap: 20)
        {
            new Icon(PathUtils.GetIcon(chest.PityReward[0]), 80),
            new Bar(points, chest.Milestone, Tint.Green, text: $"{points}/{chest.Milestone}").Grow(),
            new Button(Summons.HasChest(kind.Type) ? "button/open" : "button/preview", small: true)
                .Badge(Summons.HasChest(kind.Type))
                .Named("chest")
                .Switched(Summons.HasChest(kind.Type))
                .Click(OpenChests),
        };
    }

    private void OpenChests()
    {
        if (Summons.OpenChests(kind.Type) is { Count: > 0 } given)
            PopupUtils.ShowPopupReward(given);
        else
            RewardPreviewModal.Open(Summons.ChestOf(kind.Type).PityReward).Forget();
        changed();
    }
}

/// <summary>The buttons that call once more. Whoever opens the result hands them over; what comes then goes to the result.</summary>
public delegate Widget SummonAgain(Action<List<ResourceDataExtra>> came);

/// <summary>Who came. The rarest stand in front; a hero who is here already brings shards.</summary>
[View(ScreenIds.tavern_summon_result)]
public sealed class TavernSummonResult(SummonType type, List<ResourceDataExtra> result, SummonAgain? again = null) : View
{
    private const int InFront = 2,
        InRow = 4;

    private readonly List<Widget> cards = [];
    private SummonReveal? reveal;

    private string Welcome =>
        (SummonKind.Of(type).IsForBag, result.Count) switch
        {
            (true, 1) => "button/collect",
            (true, _) => "button/take_all",
            (false, 1) => "button/tap_to_play",
            (false, _) => "button/come_in",
        };

    public static Task Open(SummonType type, List<ResourceDataExtra> result, SummonAgain? again = null) =>
        Navigator.Main.OpenAsync(() => new TavernSummonResult(type, result, again));

    /// <summary>All who came are in sight.</summary>
    public bool IsOver { get; private set; }

    public override bool IsFullScreen => true;

    public override Widget Build()
    {
        if (reveal != null)
            return new Stack { reveal }.At(Place.Fill);
        cards.Clear();
        var sorted = result.OrderByDescending(GradeOf).ToList();
        cards.AddRange(sorted.Select((item, i) => Came(item, i < InFront ? 400 : 244)));
        return new Stack
        {
            Backdrop.Rays(Tint.Find("#5B3FC0"), 0.24f),
            new Column(Frame.Edge, gap: 32, centred: true)
            {
                new Ribbon("popup/title_tavern_summon_result").Aside(),
                cards.Count > InFront && !Ui.IsBroad ? null : new Space(),
                new Row(gap: 24, centred: true) { cards.Take(InFront) }.Aside(),
                cards.Skip(InFront).Chunk(InRow).Select(row => new Grid(InRow) { row }),
                new Space(),
                again?.Invoke(more =>
                {
                    result = more;
                    Reveal();
                }),
                new Button(Welcome, ButtonKind.Act).Named("done").Size(500).Click(Close),
            }
                // Few need no second page.
                .Size(width: cards.Count > InFront ? Ui.Breadth : Ui.Wide, height: Ui.Size.Height)
                .At(Place.Top),
        };
    }

    protected override void Pushed() => Reveal();

    /// <summary>The back key hurries the show, as a tap does: nobody goes without having seen who came.</summary>
    public override void Back()
    {
        if (reveal == null)
            base.Back();
        else
            reveal.Next();
    }

    /// <summary>All is given already: whoever closes the view loses nothing.</summary>
    private void Reveal()
    {
        SummonReveal next = new(type, result, () =>
        {
            reveal = null;
            Refresh(() => Show().Forget());
        });
        (reveal, IsOver) = (next, false);
        Refresh(() => next.Play().Forget());
    }

    private async Task Show()
    {
        Audio.Play(
            result.Exists(item => item.ResourceType is ResourceType.Hero or ResourceType.Eidolon)
                ? "GachaUnCommon"
                : "GachaCommon"
        );
        if (result.Find(item => item.ResourceType == ResourceType.Hero) is { } hero)
            SoundManager.PlayVoice(hero.ResourceId);
        await Motion.Reward(cards, Lifetime);
        IsOver = true;
    }

    private static int GradeOf(ResourceDataExtra item) =>
        item.ResourceType switch
        {
            ResourceType.Hero or ResourceType.Eidolon or ResourceType.Pet => 100 + (int)Growth.Of(item.ResourceId).Rarity,
            ResourceType.Gear or ResourceType.Soulbound => (int)Utils.GetRarityEquipment(item.ResourceId) * 10,
            ResourceType.Money => -1,
            _ => (int)Growth.Of(item.ResourceId).Rarity * 10 + Math.Min(9, item.ResourceNumber / 10),
        };

    private static Widget Came(ResourceDataExtra item, float width)
    {
        bool isWhole = item.ResourceType is ResourceType.Hero or ResourceType.Eidolon or ResourceType.Pet,
            isUnit = isWhole || item.ResourceType == ResourceType.Fragment;
        if (!isUnit)
            return GearLooks.Shining(Items.Cell(item, Math.Min(width, 300)), item.ResourceId, Math.Min(width, 300), isNew: true);
        var unit = Growth.Of(item.ResourceId);
        if (isWhole)
            return new UnitCard($"{item.ResourceId}", foot: unit.Name)
                .Size(width, width * 1.32f)
                .Named("newcomer")
                .Tag("common/new")
                .Glow()
                .At(Place.Top);
        // Who isn't here yet needs so many to come, the others to get their next star.
        int needed =
            !unit.IsOwned ? ConfigStatic.NUMBER_SHARD_PER_HERO
            : unit.HasAllStars ? 0
            : unit.NextStar.Shards;
        return new Column(gap: 4)
        {
            // Only who is new wears a ribbon.
            new UnitCard(
                $"{item.ResourceId}",
                role: Items.ShardOf(item.ResourceId),
                foot: $"{unit.Name} x{item.ResourceNumber}"
            ).Size(width, width * 1.32f),
            needed > 0 ? new Bar(unit.Shards, needed, text: $"{unit.Shards}/{needed}") : null,
        }.Size(width);
    }
}
