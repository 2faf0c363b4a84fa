/*
 * Holds the battle while its window is open and offers to resume, retry, end or give up. Pushed
 * marks the game as paused, Entered stops the clock, and Closing undoes both. Choices that leave
 * the battle pass through Leave, which closes the window first and acts afterwards, some after a
 * yes-or-no question.
 */
using Emberhold.App;
using Emberhold.Ui;

namespace Emberhold.Battle;

/// <summary>The fight waits. Going on is the large button; leaving is red where it costs something, and says so.</summary>
[View(ScreenIds.battle_pause_modal)]
public sealed class PauseModal : View
{
    private readonly BaseBattleController? battle = BattleScene.Current?.BattleController;

    private static GameplayDataManager Battle => GameplayDataManager.Instance;

    public override Widget Build() => new Window("popup/title_battle_pause", closes: false)
    {
        new Label(battle?.Title ?? "", Style.Value),
        battle?.Name is { Length: > 0 } name ? new Label(name) : null,
        new Column(Frame.Well, gap: 20) { SettingsModal.Volumes(Refresh) },
        new Button("button/resume", ButtonKind.Act, "play").Size(640).Click(() => Close()).Named("resume"),
        battle == null ? null : new Row
        {
            battle.CanRetry ? new Button("button/retry", costs: battle.Price is { } price ? [price] : []).Grow().Click(() => Leave(battle.Retry)).Named("retry") : null,
            ScreenNavigator.Instance.IsInTutorial() ? null : new Button("button/end_battle").Grow().Click(End).Named("end"),
            battle.GiveUpWarning == "" ? null : new Button("button/give_up", ButtonKind.Leave).Grow().Click(GiveUp).Named("give-up"),
        },
    };

    protected override void Pushed()
    {
        Publish(GameStateEventType.PauseGame);
        // Just a running fight becomes paused. Any other state, such as EndGame, is kept, and
        // Closing relies on this to know whether there is something to resume.
        if (Battle.GameState == GameState.Playing) Battle.GameState = GameState.Pause;
    }

    /// <summary>Also when a question above it was answered with no.</summary>
    protected override void Entered() => Time.Scale = 0;

    /// <summary>However it is left, time goes on.</summary>
    protected override void Closing()
    {
        // Comes before the early return, so the clock runs again even if the state is no longer
        // Pause.
        Time.Scale = 1;
        if (Battle.GameState != GameState.Pause) return;
        Battle.GameState = GameState.Playing;
        Publish(GameStateEventType.ContinueGame);
    }

    private void End()
    {
        // The button exists only with a battle, hence the "!". Without a warning the battle quits
        // directly; with one, a yes publishes HandleEndGame instead of calling Quit.
        if (battle!.EndWarning == "") Leave(battle.Quit).Forget();
        else PopupUtils.ShowPopupYesNo(LocalizeUtils.GetText(battle.EndWarning), () => Leave(() => Publish(GameStateEventType.HandleEndGame)).Forget(), title: LocalizeUtils.GetText("common/message"), yesText: "button/end_battle", isLoss: true);
    }

    private void GiveUp() => PopupUtils.ShowPopupYesNo(LocalizeUtils.GetText(battle!.GiveUpWarning), () => Leave(() =>
    {
        // GiveUp is published before Quit, so listeners hear of it while the battle has not yet
        // been told to quit.
        Publish(GameStateEventType.GiveUp);
        battle.Quit();
    }).Forget(), yesText: "button/give_up", isLoss: true);

    /// <summary>What was chosen happens when the window is gone, unless the battle was decided meanwhile.</summary>
    private async Task Leave(Action then)
    {
        await CloseAsync();
        // Checked after the wait, because the state may have changed while the window closed.
        if (Battle.GameState != GameState.EndGame) then();
    }

    private static void Publish(GameStateEventType turn) => MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(turn));
}
