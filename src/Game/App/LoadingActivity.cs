/*
 * Shows a loading screen with a hero, a tip and a progress bar, and runs the start of the game
 * behind it. Entered picks by LoadingType what moves the bar: StartGame works through Steps, a
 * battle waits for an event, and restored data fill it at once. They set goal, while Tick lets
 * shown follow, so work and drawing meet in these two fields.
 */
using Emberhold.Backend;
using Emberhold.Core;
using Emberhold.Quests;
using Emberhold.Tutorial;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.App;

public enum LoadingType { None, StartGame, StartBattle, RestoreData }

/// <summary>
/// Covers whatever takes long with somebody worth looking at. The bar follows what is really done. Who shows it lifts it;
/// only a game start does so itself.
/// </summary>
[View(ScreenIds.loading_activity)]
public sealed class LoadingActivity(LoadingType type = LoadingType.None) : View
{
    /// <summary>
    /// Share of the bar per real second: an empty bar needs at least 1 / 1.6 = 0.625 seconds to
    /// fill, however fast the work is.
    /// </summary>
    private const float Pace = 1.6f;
    private const int Tips = 20;

    /// <summary>
    /// Picked once for each view and not in Build, so a rebuild keeps the same hero and tip.
    /// </summary>
    private readonly int hero = GameRandom.Looks.Pick([3005, 3018, 3001, 3012, 3009, 3016, 3022]), tip = GameRandom.Looks.Int(0, Tips);
    private Widget? bar;
    private float shown, goal;

    public override bool IsFullScreen => true;
    public override bool IgnoresBackKey => true;

    /// <summary>What a game start does, in order, with its share of the bar. Whoever has something to get ready adds it.</summary>
    public static List<(float Share, Func<Task> Step)> Steps { get; } =
    [
        (0.5f, () => Config.ConfigDataManager.Instance.LoadAll()),
        (0.3f, PrepareData),
    ];

    public override Widget Build() => new Stack
    {
        Backdrop.Rays(Tint.Find("#7A2FC0"), 0.4f),
        new Figure($"{hero}").Size(960, 960).At(Place.Top, 0, 260),
        new Column(Frame.Edge, gap: 22, centred: true)
        {
            new Label(LocalizeUtils.GetNameHero(hero), Style.Title),
            new Label(LocalizeUtils.GetTagHero(hero), Style.Text, Tint.White),
            type == LoadingType.None ? null : new Stack
            {
                new Drawing((pen, box) => pen.Fill("ui/bar-fill", box, Math.Max(44, box.Width * shown), 15, Tint.Amber, 44 / 30f)).Size(960, 44).At(Place.Bottom).As(out bar!),
                new Figure("9801", "run").Size(150, 120).At(Place.BottomLeft, 40, -40).As(out var runner),
                new Space().EachFrame(() => runner.Position = new(shown * 760, 0)),
            }.Size(960, 170),
            new Column(Frame.Paper, centred: true) { $"popup/tip_{tip}" }.Size(960),
        }.At(Place.Bottom, 0, -40),
    };

    /// <summary>
    /// Stops exactly at goal, so StartGame can wait for shown &gt;= 1 once goal is 1.
    /// </summary>
    protected override void Tick() => shown = Math.Min(goal, shown + Pace * Time.RealDelta);

    protected override void Entered()
    {
        if (type == LoadingType.StartGame) StartGame().Forget();
        else if (type == LoadingType.StartBattle)
        {
            // The bar halts at 80 percent until LoadingBattleDone arrives.
            goal = 0.8f;
            EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.LoadingBattleDone, (_, _) => goal = 1, Lifetime);
        }
        else if (type == LoadingType.RestoreData) goal = 1;
    }

    private async Task StartGame()
    {
        try
        {
            // Steps run one after another, and a share counts only when its step is done: 0.5,
            // then 0.8. Additions belong in the list before this loop, since changing a List while
            // it is enumerated throws. Their sum should stay below 0.95, or the bar jumps back.
            foreach (var (share, step) in Steps)
            {
                await step();
                goal += share;
            }
            goal = 0.95f;
            await Navigator.Main.PopToRootAsync(animate: false);
            await Navigator.Main.LoadScreenAsync(new ScreenOptions(ScreenIds.home_scene, Animate: false), TabHomeIds.Town);
            goal = 1;
            await Wait.Until(() => shown >= 1);
        }
        catch (Exception e)
        {
            Log.Exception(e, nameof(LoadingActivity));
            PopupUtils.ShowPopupNotice(LocalizeUtils.GetText("toast_message/error_support_discord"));
        }
        // Reached after a failure too: the notice is shown and the cover still closes.
        await CloseAsync();
    }

    /// <summary>Enough for a first day.</summary>
    private static readonly (MoneyType Money, int Amount)[] StartingMoney =
    [
        (MoneyType.Bread, 50), (MoneyType.GoblinKey, 1), (MoneyType.SlimeKey, 1), (MoneyType.GearGachaTicket, 10), (MoneyType.GearStone, 50),
    ];

    private static void WelcomeNewPlayer(BaseUserData player)
    {
        // PlanTutorial is also the mark of a welcomed player. It is set before the bread is looked
        // at, so whoever already holds bread gets no gift, now or at a later start.
        if (player.TutorialUserData.PlanTutorial > 0) return;
        player.TutorialUserData.PlanTutorial = 1;
        if (player.CurrencyRoamingData.GetMoney(MoneyType.Bread) > 0) return;
        foreach (var (money, amount) in StartingMoney) player.CurrencyRoamingData.AddMoney(money, amount, "");
    }

    /// <summary>The player's data agree with the tables, and days may pass.</summary>
    private static Task PrepareData()
    {
        var player = BaseUserData.Instance;
        player.Complete();
        QuestManager.Instance.Initialized();
        TutorialManager.Instance.InitTutorialManager();
        WelcomeNewPlayer(player);
        Town.BuildingManager.Instance.CheckBuildingUpgrade();
        player.IsCanCheckNewDay = true;
        player.CheckNewDay();
        // Not awaited, so a slow server doesn't hold up the start.
        if (player.InfoUserData.IsAuthenticated) TellOwedResults().Forget();
        return Task.CompletedTask;
    }

    /// <summary>Fights that ended without a connection.</summary>
    private static async Task TellOwedResults()
    {
        await ArenaService.Instance.CheckUpdateScore();
        await WorldBossService.Instance.CheckUpdateScore();
    }
}
