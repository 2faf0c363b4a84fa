using Emberhold.Server;
using Microsoft.AspNetCore.Builder;

namespace Emberhold.Desktop;

/// <summary>The game server inside the program, for one player: on a free port that only this machine reaches.</summary>
internal sealed class LocalServer(string database) : IDisposable
{
    private GameServer? server;
    private WebApplication? app;
    private Task start = Task.CompletedTask;

    /// <summary>
    /// Opens it beside the game's own start and tells the address on the
    /// main loop. Without it the game plays on, without its shared modes.
    /// </summary>
    public void Start(Action<string> opened) =>
        start = Task.Run(async () =>
        {
            try
            {
                server = new(new() { Database = database, BeginsAnew = true });
                app = server.Open("http://127.0.0.1:0");
                await app.StartAsync();
                string address = app.Urls.First() + "/";
                MainLoop.Post(() => opened(address));
            }
            catch (Exception e)
            {
                Log.Exception(e, nameof(LocalServer));
            }
        });

    public void Dispose()
    {
        start.Wait(TimeSpan.FromSeconds(3));
        app?.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(3));
        server?.Dispose();
    }
}
