/*
 * Holds the shared windows and passing toasts: rewards, questions, notices, purchases and the ways
 * out of the game. Each describes its content in Build, and most are opened by PopupUtils through
 * the Navigator. Where a button carries a callback from the caller, the window closes first and
 * the callback runs afterwards, so the callback can open the next window. Rewards take a longer
 * path: RewardModal.Show puts them in a shared queue, and one loop opens them in turn, waiting for
 * each to end. ExitGameModal also decides, in MayQuit, whether the game may end at once.
 */
using Emberhold.App;
using Emberhold.Heroes;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Shared;

/// <summary>What was just won. Confetti falls, then each cell pops in, the rarest last. Somebody new steps forward and says hello.</summary>
[View(ScreenIds.reward_modal)]
public sealed class RewardModal(ResourceDataExtra[] gifts) : View, IShowsWin
{
    /// <summary>
    /// Up to 8 gifts get cells of 170, four in a row; from 9 on they get 132, five in a row. 35
    /// gifts are seven such rows, and the 36th makes the list slide.
    /// </summary>
    private const int FewerAreLarge = 9,
        MostWithoutSliding = 35;

    /// <summary>
    /// Build hands over the cells in the order in which they are to appear, and Entered starts the
    /// show.
    /// </summary>
    private readonly Gains gains = new();
    /// <summary>
    /// The first gift that IsSomebody accepts; null when there is none, and then the window keeps
    /// its plain title and shows cells alone.
    /// </summary>
    private readonly ResourceDataExtra? newcomer = gifts.FirstOrDefault(IsSomebody);
    /// <summary>
    /// Set by Build and read by Entered, so that the effect plays on the very figure that is on the
    /// screen.
    /// </summary>
    private Figure? figure;

    /// <summary>Rewards that come while others are shown wait for their turn.</summary>
    private sealed class Waiting
    {
        /// <summary>
        /// Closed belongs to its own gifts and runs when their window is over, before the next
        /// entry is taken.
        /// </summary>
        public readonly Queue<(ResourceDataExtra[] Gifts, Action? Closed)> Shows = [];
        /// <summary>
        /// True while ShowAll is at work. It keeps a second loop from starting and opening two
        /// reward windows at once.
        /// </summary>
        public bool IsShowing;
    }

    /// <summary>
    /// One line for the whole game, whoever calls Show.
    /// </summary>
    private static Waiting Line => Singleton<Waiting>.Instance;

    public static void Show(ResourceDataExtra[] gifts, Action? closed = null)
    {
        // Queued before the flag is looked at: a running loop will come to it, and if none runs,
        // the new one finds it. ShowAll sets the flag before its first await, so a second Show
        // right after this one only adds to the queue.
        Line.Shows.Enqueue((gifts, closed));
        if (!Line.IsShowing)
            ShowAll().Forget();
    }

    private static async Task ShowAll()
    {
        // Held for the whole loop, so that the flag is cleared on the same object on which it was
        // set.
        var line = Line;
        line.IsShowing = true;
        // If opening a window or a callback throws, the flag must still fall, or no reward would
        // be shown again. Entries left in the queue then wait for the next call of Show.
        try
        {
            while (line.Shows.TryDequeue(out var next))
            {
                // Stays null if the navigator never calls the factory. There is nothing to wait
                // for then, but Closed still runs, so the caller isn't left hanging.
                RewardModal? shown = null;
                await Navigator.Main.OpenAsync(() => shown = new RewardModal(next.Gifts));
                if (shown != null)
                    await Wait.Until(() => shown.Lifetime.IsOver);
                // The flag is still set here. A callback that calls Show again only adds to the
                // queue, and this loop goes on with it.
                next.Closed?.Invoke();
            }
        }
        finally
        {
            line.IsShowing = false;
        }
    }

    public override Widget Build()
    {
        // The newcomer is shown large and left out of the cells. Size and row length still go by
        // all gifts: a newcomer with 8 others makes 9, so the cells are small.
        Widget[] cells =
        [
            .. gifts.Where(gift => gift != newcomer).Select(gift => Items.Cell(gift, gifts.Length < FewerAreLarge ? 170 : 132)),
        ];
        figure = newcomer == null ? null : new(Growth.Of(newcomer.ResourceId).Look);
        // The figure goes first, so that the newcomer is seen before the things that came along.
        gains.Of(figure == null ? cells : [figure, .. cells]);
        int inRow = gifts.Length < FewerAreLarge ? 4 : 5;
        var rows = cells.Chunk(inRow).Select(row => new Row(gap: 20, centred: true) { row });
        return new Window(newcomer == null ? "popup/title_reward" : "popup/title_newcomer", closes: false)
        {
            figure == null ? null : Hello(Growth.Of(newcomer!.ResourceId), figure),
            gifts.Length <= MostWithoutSliding
                ? new Column(gap: 20, centred: true) { rows }
                : new Column { new Scroll(gap: 20) { rows } }.Size(height: 1160),
            new Button("button/collect", ButtonKind.Act).Size(460).Click(Close),
        };
    }

    /// <summary>Whole and new, not another shard of somebody who is here already.</summary>
    public static bool IsSomebody(ResourceData gift) =>
        gift.ResourceType is ResourceType.Hero or ResourceType.Eidolon or ResourceType.Pet;

    /// <summary>
    /// Takes the figure that Build made instead of making its own, because gains and the effect in
    /// Entered hold on to that one.
    /// </summary>
    private static Column Hello(Growth unit, Figure figure) =>
        new(gap: 12, centred: true)
        {
            new Poster(
                new Stack { Backdrop.Rays(Tint.Rarity[(int)unit.Rarity], 0.5f), figure.Size(720, 560).At(Place.Bottom, 0, -20) },
                600
            ).Size(760),
            new Label(unit.Name, Style.Title, Tint.Gold),
            new Speech($"{unit.Id}", unit.Greeting),
        };

    /// <summary>
    /// Needs Build to have run, since it uses the gains and the figure from there. Without a
    /// newcomer only the sound and the cells play.
    /// </summary>
    protected override void Entered()
    {
        SoundManager.PlaySound(SoundType.Reward);
        gains.Show(Lifetime).Forget();
        if (newcomer == null || figure == null)
            return;
        SoundManager.PlayVoice(newcomer.ResourceId);
        Effects.Play("reveal-SR", figure);
    }
}

/// <summary>What a chest would give.</summary>
[View(ScreenIds.reward_preview)]
public sealed class RewardPreviewModal(IReadOnlyList<ResourceDataExtra> gifts) : View
{
    public static Task Open(IReadOnlyList<ResourceDataExtra> gifts) =>
        Navigator.Main.OpenAsync(() => new RewardPreviewModal(gifts));

    public override Widget Build() =>
        new Window("popup/title_reward_preview")
        {
            new Column(gap: 20, centred: true)
            {
                // Rows of five: 12 gifts give 5, 5 and 2. An empty list gives no rows.
                gifts.Chunk(5).Select(row => new Row(centred: true) { row.Select(gift => Items.Cell(gift, tells: false)) }),
            },
        };
}

/// <summary>A question. Its buttons say what they do.</summary>
/// <param name="speaker">Who asks; without one nobody is shown.</param>
[View(ScreenIds.yes_no_modal)]
public sealed class YesNoModal(
    string content,
    string title = "",
    Action? yes = null,
    Action? no = null,
    string yesText = "",
    string noText = "",
    bool isLoss = false,
    string speaker = ""
) : View
{
    /// <summary>
    /// There is no cross to close it, so the window is left through an answer. Empty texts fall
    /// back to the common title and to yes and no; isLoss only changes the look of the yes button.
    /// </summary>
    public override Widget Build() =>
        new Window(Or(title, "popup/title_yes_no"), closes: false)
        {
            speaker == "" ? new Label(content) : new Speech(speaker, content),
            new Row
            {
                new Button(Or(noText, "button/no"), icon: "close").Grow().Click(() => Answer(no)),
                new Button(Or(yesText, "button/yes"), isLoss ? ButtonKind.Leave : ButtonKind.Act, "done")
                    .Grow()
                    .Click(() => Answer(yes)),
            },
        };

    /// <summary>
    /// Going back counts as no and runs that callback, so a caller who waits for an answer gets
    /// one.
    /// </summary>
    public override void Back() => Answer(no);

    /// <summary>
    /// Closes before the action runs, so that a window opened by the action isn't the one that gets
    /// closed. Without an action it only closes.
    /// </summary>
    private void Answer(Action? action)
    {
        Close();
        action?.Invoke();
    }

    private static string Or(string text, string otherwise) => text == "" ? otherwise : text;
}

/// <summary>Something that the player should know.</summary>
[View(ScreenIds.notice_modal)]
public sealed class NoticeModal(string content, Action? ok = null, bool mustAnswer = false) : View
{
    /// <summary>
    /// With mustAnswer the back key and the cross are both gone, and the button is the way out.
    /// Without it the window can be left in other ways, and ok doesn't run then.
    /// </summary>
    public override bool IgnoresBackKey => mustAnswer;

    public override Widget Build() =>
        new Window("popup/title_notice", closes: !mustAnswer)
        {
            content,
            new Button("button/ok", ButtonKind.Act)
                .Size(460)
                .Click(() =>
                {
                    Close();
                    ok?.Invoke();
                }),
        };
}

/// <summary>Explains what is on the screen.</summary>
[View(ScreenIds.info_modal)]
public sealed class InfoModal(string content) : View
{
    public override Widget Build() => new Window("popup/title_info") { new Column(Frame.Paper) { content } };
}

/// <summary>The player wants to go. What would be lost by it is said first.</summary>
[View(ScreenIds.quit_game_modal)]
public sealed class ExitGameModal : View
{
    /// <summary>
    /// Read once, when the window is made. It decides both the text and whether MayQuit counts this
    /// window as a warning; null means that no loss was mentioned.
    /// </summary>
    private readonly double? unsaved = AutoSaveData.Instance.UnsavedFor;
    /// <summary>
    /// Set only on entering, so that a second wish to quit doesn't pass while the window is still
    /// on its way and nobody could have read it.
    /// </summary>
    private bool stands;

    /// <summary>Saves, and asks when the disk doesn't take it. Who was asked already may go.</summary>
    public static bool MayQuit()
    {
        // The save is tried on every call, also when the question is already open, so a disk that
        // has recovered in the meantime lets the player go without a warning.
        AutoSaveData.Instance.FlushToDisk(wait: true);
        // First call with a failed save: the window opens and the answer is false. Second call
        // with that window on top: true, though the save is still missing. A window whose unsaved
        // is null has warned of nothing and doesn't count.
        if (AutoSaveData.Instance.IsDone || Navigator.Main.TopModal is ExitGameModal { unsaved: not null, stands: true })
            return true;
        // Not waited for: the caller gets its false at once and has to keep the game running.
        Navigator.Main.LoadModalAsync(ScreenIds.quit_game_modal).Forget();
        return false;
    }

    protected override void Entered() => stands = true;

    public override Widget Build() =>
        new Window("popup/title_quit_game", closes: false)
        {
            new Speech(
                "keeper-goddess",
                unsaved is { } seconds
                    ? LocalizeUtils.GetFormattedText("popup/quit_unsaved", Texts.Time(seconds))
                    : "popup/quit_game_text"
            ),
            new Row
            {
                new Button("button/quit", ButtonKind.Leave, "door-out").Grow().Click(GameSetup.Quit),
                new Button("button/play", ButtonKind.Act, "play").Grow().Click(Close),
            },
        };
}

/// <summary>This version is too old for the server.</summary>
[View(ScreenIds.force_update_modal)]
public sealed class ForceUpdateModal : View
{
    /// <summary>
    /// Together with closes: false this leaves no way past the window. Its single button opens the
    /// store, and the window stays, or it quits.
    /// </summary>
    public override bool IgnoresBackKey => true;

    /// <summary>
    /// Text and button ask the same question about the store's address, so they have to change
    /// together: without an address the player is told so and can only quit.
    /// </summary>
    public override Widget Build() =>
        new Window("popup/title_force_update", closes: false)
        {
            new Label(
                LocalizeUtils.GetFormattedText(
                    "popup/require_update_client",
                    GameSetup.ConvertGameVersion(Player.SettingUserData.GameVersionUpdate)
                )
            ),
            GameSetup.HasAddress(GameSetup.Settings.StoreUrl) ? "popup/force_update_text" : "popup/force_update_text_no_store",
            GameSetup.HasAddress(GameSetup.Settings.StoreUrl)
                ? new Button("button/update", ButtonKind.Act)
                    .Size(460)
                    .Click(() => GameSetup.OpenAddress(GameSetup.Settings.StoreUrl))
                : new Button("button/quit", ButtonKind.Leave, "door-out").Size(460).Click(GameSetup.Quit),
        };
}

/// <summary>Asks whether some things are worth their price. Whoever asked then buys them.</summary>
/// <param name="goods">None when it is for other goods, which nobody has seen yet.</param>
[View(ScreenIds.buy_resource_modal)]
public sealed class BuyResourceModal(List<ResourceDataExtra> goods, ResourceData price, Action buy) : View
{
    /// <summary>
    /// An empty list turns the window into a question about new goods: title, picture and button
    /// then speak of refreshing, while the price is shown as before.
    /// </summary>
    public override Widget Build() =>
        new Window(goods.Count > 0 ? "popup/title_buy_resource" : "common/refresh")
        {
            goods.Count > 0 ? Items.Cells(goods, 150) : new Icon("swap", 150).At(Place.Centre),
            Skins.Unworn(goods),
            new Button(
                goods.Count > 0 ? "button/buy" : "common/refresh",
                ButtonKind.Act,
                costs: Items.Price(price.MoneyType, price.ResourceNumber)
            )
                .Named("pay")
                .Size(460)
                .Sounds(SoundType.Buy)
                .Click(Buy),
        };

    /// <summary>A new day may have taken what it is about, or a gift that comes with it.</summary>
    protected override void Pushed() => this.CloseOn(EventDispatcherIDs.RefreshNewDay);

    private void Buy()
    {
        // Asked at the tap, since what the player owns may have changed while the window stood
        // open. If it falls short, the window stays and buy doesn't run.
        if (!RewardUtils.CheckEnoughResource(price))
            return;
        Close();
        // Paying and giving are left to the caller's action.
        buy();
    }
}

/// <summary>One line that says no, or that it worked, and goes by itself.</summary>
[View(ScreenIds.toast_message)]
public sealed class ToastMessage(string content, bool isGood = false) : PassingView
{
    /// <summary>
    /// Null until Build has run; Repeat does nothing before that.
    /// </summary>
    private Widget? toast;

    /// <summary>
    /// The text as it was passed in, before any lookup. PopupUtils compares it to find a toast that
    /// already says the same.
    /// </summary>
    public string Content => content;

    /// <summary>Long enough to notice and to read it; some languages write without spaces.</summary>
    protected override float Stays => Math.Max(2.5f, 1 + 0.3f * Texts.Find(content).Split(' ').Length);

    public override Widget Build() => toast = isGood ? Toast.Done(content) : Toast.Refused(content);

    /// <summary>Somebody has tapped again.</summary>
    public void Repeat() => toast?.Jump();
}

/// <summary>One common thing that has come into the bag.</summary>
public sealed class ToastGain(ResourceDataExtra gift) : PassingView
{
    public override Widget Build() =>
        Toast.Done($"+{Texts.Number(gift.ResourceNumber)} {LocalizeUtils.GetNameItem(gift)}", PathUtils.GetIcon(gift));
}

/// <summary>Stats that went up or down.</summary>
[View(ScreenIds.toast_stat_change)]
public sealed class ToastStatChangeMessage(StatValueChange[] changes) : PassingView
{
    /// <summary>
    /// Needs at least one change, since the icon goes by the first: +5 followed by -3 shows the
    /// icon for up, while each value keeps its own colour.
    /// </summary>
    public override Widget Build() =>
        Toast.Done(string.Join("  ", changes.Select(Say)), changes[0].Value < 0 ? "damage-down" : "damage-up");

    private static string Say(StatValueChange change)
    {
        // A negative number brings its own minus, so only the others get a sign: 12 with IsPercent
        // becomes +12%. Zero counts as good and gets a plus as well.
        var (colour, plus) = change.Value < 0 ? ("bad", "") : ("good", "+");
        string value = Texts.Show($"{plus}{Texts.Number(change.Value)}{(change.IsPercent ? "%" : "")}");
        return $"{change.StatType} <color={colour}>{value}</color>";
    }
}

/// <summary>Stands where a window will be.</summary>
public sealed class ComingSoonModal : View
{
    public override Widget Build() => new Window("popup/title_info") { new Speech("keeper-goddess", "common/coming_soon") };
}
