using System.Diagnostics;
using Emberhold.Engine;
using Emberhold.Engine.Desktop;

namespace Emberhold.Benchmarks;

/// <summary>From the start of the process until the player sees a window, and until the first screen stands in it.</summary>
internal static class StartUp
{
    public static void Measure()
    {
        static double Since() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
        double main = Since(), first = 0;
        Task loading = Task.CompletedTask;
        GameWindow.Open(new("Start", 540, 960), window =>
        {
            double ready = Since();
            loading = Navigator.Main.LoadScreenAsync("Screens/gallery");
            window.Shown += () =>
            {
                if (first == 0) first = Since();
                if (!loading.IsCompleted) return;
                Console.WriteLine($"program {main:0} ms, window {ready:0} ms, first frame {first:0} ms, first screen {Since():0} ms");
                window.Exit();
            };
        });
    }
}
