/*
 * Starts the desktop game and ends with its exit code. It first settles the folders, then hands
 * GameWindow.Open a callback that sets up settings, art, sound, tables, languages and the
 * navigator, and from there takes one of two ways: a single view named on the command line, or the
 * whole game with sign-in, save and server. Open returns only when the window is closed, so what
 * stands below it is the clean-up.
 */
using Emberhold.App;
using Emberhold.Art;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Desktop;
using Emberhold.Engine.Desktop;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.UserData;

// Brings everything together: content, the player's folder, a server of one's own when none is set, and the window.
LocalServer? server = null;
// An EMBERHOLD_DATA that is unset or empty leads to the system's folder for local data.
// DoNotVerify gives that path even where the folder doesn't exist yet; the callback creates it.
string home = AppContext.BaseDirectory,
    data = Environment.GetEnvironmentVariable("EMBERHOLD_DATA") is { Length: > 0 } own
        ? own
        : Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "Emberhold"
        ),
    cache = Path.Combine(data, "cache");
int result = GameWindow.Open(new("Emberhold", Folder: data), window =>
{
    Directory.CreateDirectory(data);

    GameSetup.Settings = GameSettings.Read(Path.Combine(home, "settings.json"));
    (GameSetup.Quit, window.MayClose) = (window.Exit, ExitGameModal.MayQuit);
    // Must come before ShowIcon, which paints from ArtBaker.Book.
    ArtBaker.Open(ProgramFiles.PathOf("Content", "art"), Path.Combine(cache, "art"));
    Audio.Open(new SoundLibrary(ProgramFiles.PathOf("Content", "sound"), Path.Combine(cache, "sound")));
    ShowIcon(window).Forget();
    DefaultTables.Open(Path.Combine(home, "tables"));
    LocalizeUtils.SetLanguage(DeviceUtility.DetectLanguageDevice());
    LocalizeUtils.Open();
    ViewBook.Missing = _ => new ComingSoonModal();
    new SceneObject(nameof(ScreenNavigator), Scene.Root).Add<ScreenNavigator>();
    if (Environment.GetEnvironmentVariable("EMBERHOLD_PROBE") is { Length: > 0 } probe)
        Probe.Run(probe).Forget();

    // Leaves before sign-in, save store and server are set up. A first argument that names no view
    // goes to StartLink further down.
    if (args is [var view, ..] && ViewBook.Has(view))
    {
        OpenAlone(view).Forget();
        return;
    }

    GameLogin.Service = new LocalSignIn(Path.Combine(data, "identity"));
    AutoSaveData.Instance.Store = new SaveStore(
        Path.Combine(data, "player.save"),
        GameSetup.Settings.SavePassword,
        Version.Parse(GameSetup.Version),
        cache
    );
    GameClient.Instance.ServerUrl = GameSetup.Settings.ServerUrl;
    // Start returns at once and the address comes later through the main loop, so ServerUrl is
    // still empty when the first screen begins to load.
    if (GameSetup.Settings.ServerUrl == "")
    {
        server = new(Path.Combine(data, "town-server.db"));
        server.Start(address => GameClient.Instance.ServerUrl = address);
    }

    GameSetup.CountPlayTime();
    StartLink.Read(args.FirstOrDefault());
    Navigator.Main.LoadScreenAsync(ScreenIds.start_scene, animate: false).Forget();
});
// Reached also when the window failed, because Open turns exceptions into the result 1.
server?.Dispose();
return result;

static async Task ShowIcon(GameWindow window) => window.SetIcon(await Task.Run(() => ProgramIcon.Paint(ArtBaker.Book, 128)));

// One view without the game around it: "Qa/sandbox". It knows neither
// the player's save nor a server, so nothing reaches the own town.
static async Task OpenAlone(string view)
{
    BaseUserData.LoadAndSetData();
    await ConfigDataManager.Instance.LoadAll();
    Player.Complete();
    await Navigator.Main.LoadScreenAsync(view, animate: false);
}
