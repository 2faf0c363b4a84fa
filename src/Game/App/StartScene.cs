using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Profile;
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.App;

/// <summary>The first picture of the game: a lit window in the dusk, and a single thing to do. Behind it the game gets ready.</summary>
[View(ScreenIds.start_scene)]
public sealed class StartScene : View
{
    private bool isReady;
    private OpeningFilm? film;

    private static bool IsNewcomer => Player.TutorialUserData.PlanTutorial == 0 && Ui.Paper != null;

    /// <summary>The name of the game. It stands in the sky.</summary>
    internal static Widget Logo() => new Drawing((pen, box) => pen.Whole("ui/logo", box)).Size(1024, 226).At(Place.Top, 0, 234);

    public override Widget Build() =>
        film != null
            ? new Stack { film }
            : new Stack
            {
                Scenery.Living("title"),
                Logo(),
                new Column(gap: 14, centred: true)
                {
                    isReady
                        ? new Label("button/tap_to_play", Style.Title).As(out var tap)
                        : new Label("common/loading", Style.Value, Tint.Quiet),
                    new Label($"v {GameSetup.Version}", Style.Text, Tint.White),
                }.At(Place.Bottom, 0, -70),
                new RoundButton("settings")
                    .Named("settings")
                    .Click(() => SettingsModal.Open(isInGame: false))
                    .At(Place.TopRight, -28, 28),
            }
                .Click(Play)
                .Sounds(SoundType.Start);

    /// <summary>Whoever has never played sees first how it all began. Who may have lost a town is asked first.</summary>
    public override Task Initialize()
    {
        try
        {
            if (!Player.IsDataLoaded)
            {
                BaseUserData.LoadAndSetData();
                SavedTowns.TellOfSave();
            }
            if (IsNewcomer && !SavedTowns.AreMissed)
                film = new(EndFilm);
        }
        catch (Exception e)
        {
            // Whatever failed, the player can go on, and may hear more of it then.
            Log.Exception(e, nameof(StartScene));
        }
        return Task.CompletedTask;
    }

    protected override void Pushed()
    {
        film?.Play().Forget();
        Start().Forget();
    }

    private void EndFilm()
    {
        film = null;
        Audio.PlayMusic("title");
        Refresh();
    }

    /// <summary>The server is only greeted: whoever plays without one must not wait for it.</summary>
    private async Task Start()
    {
        isReady = false;
        try
        {
            GameSetup.CheckShowLog();
            ToolsButton.ShowToTesters();
            var setting = Player.SettingUserData;
            LocalizeUtils.SetLanguage(setting.CountryCode);
            SoundManager.UpdateData();
            if (film == null)
                Audio.PlayMusic("title");
            GameSetup.SetHeader();
            Greet().Forget();
            await Tables.LoadAll();
            if (SavedTowns.AreMissed)
            {
                if (await SavedTowns.Instance.BringBack())
                {
                    await Start();
                    return;
                }
                if (IsNewcomer)
                {
                    film = new(EndFilm);
                    Refresh(() => film?.Play().Forget());
                }
            }
        }
        catch (Exception e)
        {
            // Whatever failed, the player can go on, and may hear more of it then.
            Log.Exception(e, nameof(StartScene));
        }
        isReady = true;
        if (film == null)
            Refresh();
    }

    private static async Task Greet()
    {
        await PlayerService.Instance.SetupTimeAndVerify();
        await GameRemoteConfig.Instance.ReloadDataAsync();
    }

    private void Play()
    {
        if (!isReady)
            return;
        if (!GameRemoteConfig.Instance.IsSyncData)
            Greet().Forget();
        if (!GameSetup.CheckCanPlayGame())
            return;
        // A second tap finds the same cover; when the start fails, it lifts and the next tap tries again.
        LoadingActivity.Show(LoadingType.StartGame).Forget();
    }
}
