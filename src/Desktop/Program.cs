using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Content.Config;
using Emberhold.Core;
using Emberhold.Desktop;
using Emberhold.Engine;
using Emberhold.Engine.Desktop;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.UserData;

// Brings everything together: content, the player's folder, a server of one's own when none is set, and the window.
string home = AppContext.BaseDirectory, data = Environment.GetEnvironmentVariable("EMBERHOLD_DATA") is { Length: > 0 } own ? own
    : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Emberhold");
Directory.CreateDirectory(data);

GameSetup.Settings = GameSettings.Read(Path.Combine(home, "settings.json"));
ArtBaker.Open(Path.Combine(home, "Content", "art"), Path.Combine(data, "cache", "art"));
DefaultTables.Open(Path.Combine(home, "tables"));
GameLogin.Service = new LocalSignIn(Path.Combine(data, "identity"));

using var server = GameSetup.Settings.ServerUrl == "" ? new LocalServer(Path.Combine(data, "town-server.db")) : null;
return GameWindow.Open(new("Emberhold"), window =>
{
    GameSetup.Quit = window.Exit;
    LocalizeUtils.Open();
    UnitTemplates.Register();
    Audio.Open(new SoundLibrary(Path.Combine(home, "Content", "sound"), Path.Combine(data, "cache", "sound")));
    new SceneObject(nameof(ScreenNavigator), Scene.Root).Add<ScreenNavigator>();
    AutoSaveData.Instance.Store = new SaveStore(Path.Combine(data, "player.save"), GameSetup.Settings.SavePassword);
    GameClient.Instance.ServerUrl = GameSetup.Settings.ServerUrl;
    server?.Start(address => GameClient.Instance.ServerUrl = address);
    GameSetup.CountPlayTime();
    Navigator.Main.LoadScreenAsync(new ScreenOptions(ScreenIds.start_scene, Animate: false)).Forget();
});
