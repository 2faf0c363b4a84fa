using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Modes;
using Emberhold.Shared;

namespace Emberhold.App;

/// <summary>Makes a view the content of one of the home screen's tabs.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class HomeTabAttribute(TabHomeIds tab) : Attribute
{
    public TabHomeIds Tab => tab;
}

/// <summary>One of the four places of the home screen. It stays while others are shown.</summary>
public abstract class HomeTab : View
{
    /// <summary>What stands behind everything, up to the edges of the screen; null where the world itself is seen.</summary>
    public virtual Widget? Scene => null;

    /// <summary>Uses the edges of a wide window. Others stay together, in the middle.</summary>
    public virtual bool IsWide => false;

    /// <summary>Lies below the player's strip, or beside it in a wide window: the middle of the land stays free.</summary>
    public virtual View? Card => null;

    /// <summary>Something waits here: a red dot says so.</summary>
    public virtual bool Waits => false;

    /// <summary>What it does before it is first shown.</summary>
    internal Task Ready { get; set; } = Task.CompletedTask;

    public virtual void Arrived() { }

    public virtual void Left() { }

    /// <summary>A window that stood over it has closed. Its widgets are built anew; here goes what stands in the world.</summary>
    public virtual void Uncovered() { }

    /// <summary>A tap that no widget wanted.</summary>
    public virtual void Touched(Vector2 at) { }
}

/// <summary>The four places a player lives in: the strip with what they hold above, the tabs below.</summary>
[View(ScreenIds.home_scene)]
public sealed class HomeScene(TabHomeIds tab = TabHomeIds.Town) : View
{
    private static readonly Lazy<Dictionary<TabHomeIds, Type>> Contents = new(() =>
        Registry.Marked<HomeTabAttribute>().ToDictionary(found => found.Mark.Tab, found => found.Class)
    );

    private static readonly (TabHomeIds Tab, string Text, string Icon)[] Tabs =
    [
        (TabHomeIds.Town, "town/name_btn_town", "town"),
        (TabHomeIds.ShadowRealm, "town/name_btn_flicker", "realm"),
        (TabHomeIds.Heroes, "town/name_btn_heroes", "heroes"),
        (TabHomeIds.Campaign, "town/name_btn_campaign", "campaign"),
    ];

    private readonly Dictionary<TabHomeIds, HomeTab> tabs = [];
    private bool isAway;

    public TabHomeIds Current { get; private set; } = tab;

    public HomeTab this[TabHomeIds tab]
    {
        get
        {
            if (tabs.TryGetValue(tab, out var content))
                return content;
            tabs[tab] = content = Contents.Value.TryGetValue(tab, out var type)
                ? (HomeTab)Activator.CreateInstance(type)!
                : new ClosedTab();
            // Also where nobody ever goes.
            Lifetime.Add(content.Lifetime);
            if (content.Card is { } card)
                content.Lifetime.Add(card.Lifetime);
            content.Ready = content.Initialize();
            return content;
        }
    }

    public override bool CoversWorld => this[Current].Scene != null;

    public override Widget Build() => Show(Current);

    private Stack Show(TabHomeIds tab) =>
        new()
        {
            this[tab].Scene,
            new Drawing((pen, box) => pen.Shade(box, Tint.Night.WithAlpha(150), Tint.Night.WithAlpha(0)))
                .Size(height: 240)
                .At(Place.Top),
            new Column(gap: 0, centred: true)
            {
                new Column(Frame.Edge, gap: 20)
                {
                    Ui.IsBroad && this[tab].Card is { } card
                        ? new Row { card, new Space(), Strip() }
                        : Strip().At(Place.Centre),
                    Ui.IsBroad ? null : this[tab].Card,
                    this[tab],
                }
                    .Size(this[tab].IsWide ? null : Ui.Breadth)
                    .Grow(),
                new HomeTabs((int)tab, index => Choose((TabHomeIds)index))
                {
                    Tabs.Select(entry =>
                        (entry.Text, entry.Icon, this[entry.Tab], entry.Tab == Unfinished ? "button/retry" : "")
                    ),
                },
            },
        };

    /// <summary>Where a fight waits that the player has left to grow stronger for it.</summary>
    private static TabHomeIds? Unfinished =>
        Battle.Unfinished == ModeType.None ? null : GameMode.Of(Battle.Unfinished, Battle.MapId).Back().Tab;

    private void Choose(TabHomeIds tab)
    {
        if (tab != Unfinished)
        {
            Select(tab);
            return;
        }
        DirectionGoTo.GotoMode(Battle.Unfinished).Forget();
        Battle.Unfinished = ModeType.None;
    }

    private static TopBar Strip() => new TopBar().Size(Ui.Wide - 2 * Frame.Edge.Room);

    /// <summary>Shows the home screen anew, on one of its tabs.</summary>
    public static Task Open(TabHomeIds tab) => Navigator.Main.ReloadScreenAsync(() => new HomeScene(tab));

    /// <summary>The place that is shown first is ready when the cover lifts. One that can't be is still a way to the others.</summary>
    public override async Task Initialize()
    {
        try
        {
            await this[Current].Ready;
        }
        catch (Exception e)
        {
            Log.Exception(e, this[Current]);
        }
    }

    protected override void Missed(Vector2 at) => this[Current].Touched(at);

    protected override void Pushed()
    {
        SoundManager.PlayMusicMenu();
        TopBar.Watch(this);
        MessageManager.Instance.SubscriberGlobal<QuestGoToMessage>(place => Select(place.TabHomeId), Lifetime);
        this.RefreshOn(EventDispatcherIDs.RefreshNotify);
        Lifetime.Every(1, WatchTheClock);
        SweepCampaignModal.Follow(this).Forget();
        Online.SettleOwedResults(this).Forget();
        Arrive();
        if (Ui.Paper != null)
            foreach (var (tab, _, _) in Tabs)
                Prepare(tab).Forget();
    }

    /// <summary>
    /// A tap on a tab shows it at once, so the others are painted before. The cover still hides the
    /// moment that this takes; only what has more to get ready follows while the player looks at the first.
    /// </summary>
    private async Task Prepare(TabHomeIds tab)
    {
        if (!this[tab].Ready.IsCompleted)
        {
            await this[tab].Ready;
            await Wait.RealSeconds(0.4f, Lifetime.Token);
        }
        if (tab != Current)
            Ui.Prepare(Show(tab));
    }

    /// <summary>Midnight finds players at home, and so does a computer that wakes up.</summary>
    private static void WatchTheClock()
    {
        if (TimeManager.IsSyncedTime)
            Player.CheckNewDay();
        else
            Connection.IsConnect(showNotify: false);
    }

    /// <summary>Whoever only looked into a window hasn't been away: nobody greets them again.</summary>
    protected override void ShownAgain()
    {
        if (isAway)
        {
            Arrive();
            return;
        }
        base.ShownAgain();
        // Who sets out for somewhere else closes all windows, too.
        if (!DirectionGoTo.IsTravelling)
            this[Current].Uncovered();
    }

    /// <summary>By another screen: a battle has the world for itself.</summary>
    protected override void Covered()
    {
        isAway = true;
        this[Current].Left();
    }

    protected override void Closing() => this[Current].Left();

    /// <summary>Goes to another place.</summary>
    public void Select(TabHomeIds tab)
    {
        if (Current != tab)
            this[Current].Left();
        Current = tab;
        Arrive();
    }

    private void Arrive()
    {
        isAway = false;
        Refresh();
        this[Current].Arrived();
    }

    /// <summary>A place that has not been built yet.</summary>
    private sealed class ClosedTab : HomeTab
    {
        public override Widget Scene => Backdrop.Night();

        public override Widget Build() => new Speech("keeper-goddess", "common/coming_soon").At(Place.Centre);
    }
}

/// <summary>The four places of the home screen. The chosen one stands out of the bar.</summary>
public sealed class HomeTabs(int chosen, Action<int> choose) : Container(null, 0)
{
    private const float Tall = 178,
        Rise = 30;

    /// <summary>A tag says what else a tab leads to. A red dot would lie on its words.</summary>
    public void Add(IEnumerable<(string Text, string Icon, HomeTab Place, string Tag)> tabs)
    {
        foreach (var (text, icon, place, tag) in tabs)
        {
            int index = Parts.Count;
            Add(
                // All that looks like the tab takes the tap.
                new Stack
                {
                    new Column(gap: 0, centred: true)
                    {
                        new Icon(icon, index == chosen ? 116 : 96).Notify(() => place.Waits && tag == "").Tag(tag),
                        new Label(text, Style.Value, index == chosen ? null : Tint.Quiet),
                    }.At(Place.Centre, 0, index == chosen ? -Rise / 2 : 0),
                }
                    .Click(() => choose(index))
                    .Sounds(SoundType.Tab)
                    .Named(icon)
                    .At(Place.Fill)
            );
        }
    }

    protected override SkiaSharp.SKSize WishInside(float room) => new(room, Tall);

    protected override void SettleInside(SkiaSharp.SKRect room)
    {
        float width = room.Width / Parts.Count;
        for (int i = 0; i < Parts.Count; i++)
            Parts[i].Arrange(SkiaSharp.SKRect.Create(room.Left + i * width, room.Top, width, Tall), Place.Centre);
    }

    protected override void Paint(Pen pen)
    {
        pen.Shade(Box, Tint.Find("#37347F"), Tint.Find("#1E1A55"));
        pen.Round(new(Box.Left, Box.Top - 5, Box.Right, Box.Top + 9), 0, Art.Inks.Interface);
        pen.Round(new(Box.Left, Box.Top - 1, Box.Right, Box.Top + 5), 0, Tint.Gold);
        float width = Box.Width / Parts.Count,
            left = Box.Left + chosen * width;
        pen.Draw("ui/tab-chosen", new(left + 12, Box.Top - Rise, left + width - 12, Box.Bottom - 12), 40, Tint.Find("#6E5FE0"));
        PaintParts(pen);
    }
}
