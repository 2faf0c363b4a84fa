using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Profile;
using Emberhold.Quests;
using Emberhold.Units;

namespace Emberhold.Shared;

/// <summary>The game's own rules for what is open: what the back key does, and what happens when the player looks elsewhere.</summary>
public sealed class ScreenNavigator : Navigator
{
    public static ScreenNavigator Instance => (ScreenNavigator)Main;

    /// <summary>The guided start speaks or points at something.</summary>
    public Func<bool> IsInTutorial { get; set; } = () => false;

    protected override void Created()
    {
        base.Created();
        LastModalPopped += () => this.PostEvent(EventDispatcherIDs.PopModal);
        Ui.Touched += Spark;
        Ui.Clicked += widget =>
        {
            if (widget.Name != "" && widget.View is { } view)
                GameAnalytics.ButtonClick(view.Root.Key, widget.Name);
        };
        WaitingSign.Instance.Listen();
        UnsavedSign.Listen();
        // Whatever stands open at midnight shows the new day.
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNewDay, Ui.RefreshAll, Lifetime);
        // What rules tell wherever the player is.
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.AccLevelUp, AccountLevelUpModal.Show, Lifetime);
        MessageManager.Instance.SubscriberGlobal<StatChangeMessage>(StatToasts.Instance.Show, Lifetime);
        MessageManager.Instance.SubscriberGlobal<QuestPaidMessage>(
            news =>
            {
                foreach (var gift in news.Given)
                    ShowToast(new ToastGain(gift));
            },
            Lifetime
        );
    }

    /// <summary>Under every finger, but not over a fight.</summary>
    private void Spark(Vector2 at)
    {
        if (!DirectionGoTo.IsInBattle || IsOpeningAModal)
            Motion.Spark("fx_ui_touch", at).Forget();
    }

    protected override async Task HandleBackKeyAsync()
    {
        if (Scene.FindAll<Timeline>().FirstOrDefault(scene => !scene.IsOver) is { } playing)
            playing.Skip();
        else if (DirectionGoTo.IsInBattle)
            await OnBattleClose();
        else if (IsOpeningAModal && IsInTutorial())
            await LoadModalAsync(ScreenIds.quit_game_modal);
        else if (IsOpeningAModal)
            await RunPopTopmostModalAsync();
        else if (ScreenCount <= 1 || IsScreenOpen(ScreenIds.home_scene))
            await LoadModalAsync(ScreenIds.quit_game_modal);
        else
            await PopScreenAsync();
        await Wait.RealSeconds(0.2f);
    }

    /// <summary>In a battle the key opens the pause, and closes whatever stands over the fight.</summary>
    private Task OnBattleClose() =>
        IsOpeningAModal ? RunPopTopmostModalAsync()
        : Battle.GameState is GameState.EndGame or GameState.Prepare ? Task.CompletedTask
        : LoadModalAsync(ScreenIds.battle_pause_modal);

    protected override void AppPaused(bool paused)
    {
        this.PostEvent(EventDispatcherIDs.ApplicationPause, paused);
        if (paused)
            PauseBattle().Forget();
    }

    private async Task PauseBattle()
    {
        if (DirectionGoTo.IsTravelling)
        {
            // A fight that is still loading waits for whoever isn't back by then.
            await Wait.Until(() => !DirectionGoTo.IsTravelling || !MainLoop.IsPaused, Lifetime.Token);
            if (!MainLoop.IsPaused)
                return;
        }
        if (!DirectionGoTo.IsInBattle || IsOpeningAModal)
            return;
        if (IsInTutorial())
        {
            await LoadModalAsync(ScreenIds.quit_game_modal);
            return;
        }
        if (Battle.GameState == GameState.Prepare)
            await Wait.Until(() => Battle.GameState != GameState.Prepare, Lifetime.Token);
        if (Battle.GameState != GameState.EndGame && DirectionGoTo.IsInBattle && !IsOpeningAModal)
            await LoadModalAsync(ScreenIds.battle_pause_modal);
    }
}
