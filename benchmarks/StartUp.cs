using System.Diagnostics;
using Emberhold.Content.Config;
using Emberhold.Engine.Desktop;
using Emberhold.Qa;
using Emberhold.Shared;

namespace Emberhold.Benchmarks;

/// <summary>
/// From the start of the process until the player sees a window, and until the
/// first screen stands in it. Then what it costs to leave the game standing there.
/// </summary>
internal static class StartUp
{
    public static void Measure()
    {
        static double Since() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
        double main = Since(),
            first = 0;
        Task loading = Task.CompletedTask;
        bool isOpen = false;
        GameWindow.Open(new("Start", 540, 960), window =>
        {
            double ready = Since();
            loading = Navigator.Main.LoadScreenAsync("Screens/gallery");
            window.Shown += () =>
            {
                if (first == 0)
                    first = Since();
                if (isOpen || !loading.IsCompleted)
                    return;
                isOpen = true;
                Console.WriteLine(
                    $"program {main:0} ms, window {ready:0} ms, first frame {first:0} ms, first screen {Since():0} ms"
                );
                Rest(window).Forget();
            };
        });
    }

    private static async Task Rest(GameWindow window)
    {
        try
        {
            DefaultTables.Open();
            LocalizeUtils.Open();
            await Tables.LoadAll();
            Player.Complete();
            TestGrants.UnlockAllResource();
            await Navigator.Main.LoadModalAsync(ScreenIds.inventory_modal);
            double page = await Cores();
            window.Hide();
            Console.WriteLine(
                $"standing still: {page:0.000} cores with an open page, {await Cores():0.000} with a hidden window"
            );
        }
        finally
        {
            window.Exit();
        }
    }

    /// <summary>How many cores the process keeps busy, once all has come to rest.</summary>
    private static async Task<double> Cores()
    {
        const float calm = 3,
            seconds = 5;
        await Wait.RealSeconds(calm);
        var clock = Stopwatch.StartNew();
        var before = Environment.CpuUsage.TotalTime;
        await Wait.RealSeconds(seconds);
        return (Environment.CpuUsage.TotalTime - before) / clock.Elapsed;
    }
}
