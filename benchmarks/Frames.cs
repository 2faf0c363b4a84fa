using System.Diagnostics;
using System.Runtime.InteropServices;
using Emberhold.App;
using Emberhold.Battles;
using Emberhold.Campaign;
using Emberhold.Content.Config;
using Emberhold.Engine.Desktop;
using Emberhold.Qa;
using Emberhold.Shared;

namespace Emberhold.Benchmarks;

/// <summary>
/// Somebody who owns everything comes home, looks into every tab and window, and fights. Told are the longest frames of each
/// place, as far as the game and not the graphics driver makes them, and the memory after each round. Players have code
/// that is compiled beforehand, and so has this after "dotnet publish benchmarks -c Release -o out/measure".
/// </summary>
internal static class Frames
{
    /// <summary>What 60 frames a second leave to each, in milliseconds.</summary>
    private const double Room = 1000 / 60.0;

    private const int Told = 25;

    private static readonly List<(string Place, double Longest, int Late)> Seen = [];
    private static double begun,
        drawn,
        longest;
    private static int late;

    /// <param name="minutes">Rounds go on until they are over.</param>
    /// <param name="only">Opens only windows whose key has this in it.</param>
    public static void Measure(double minutes, string only)
    {
        string content = Path.Combine(AppContext.BaseDirectory, "Content"),
            cache = Path.Combine(Path.GetTempPath(), "emberhold-frames");
        GameWindow.Open(new("Frames", 540, 960), window =>
        {
            ArtBaker.Open(Path.Combine(content, "art"), Path.Combine(cache, "art"));
            Audio.Open(new SoundLibrary(Path.Combine(content, "sound"), Path.Combine(cache, "sound")));
            MainLoop.Input.Add(() => begun = Now);
            window.Shown += Count;
            Play(minutes, only).ContinueWith(_ => MainLoop.Post(window.Exit)).Forget();
        });
    }

    private static void Count()
    {
        double spent = drawn - begun;
        // Under a cover nobody plays.
        if (Navigator.Main.IsActivityOpen)
            return;
        longest = Math.Max(longest, spent);
        if (spent > Room)
            late++;
    }

    private static async Task Play(double minutes, string only)
    {
        DefaultTables.Open();
        LocalizeUtils.Open();
        new SceneObject(nameof(ScreenNavigator), Scene.Root).Add<ScreenNavigator>();
        await Tables.LoadAll();
        Player.Complete();
        TimeManager.Setup(DateTime.UtcNow, isSynced: true);
        TestGrants.OpenEvents();
        TestGrants.UnlockAllResource();
        TestGrants.AddCompanions();
        TestBattles.MakeTeams([2009, 3005, 3018, 3016, 1009], 60, [9903, 9907]);
        await Navigator.Main.LoadScreenAsync("Screens/gallery", animate: false);
        Emberhold.Engine.Ui.Open(new LastDrawn());
        await LoadingActivity.Show(LoadingType.StartGame);
        await Wait.Until(() => !Navigator.Main.IsActivityOpen);

        var clock = Stopwatch.StartNew();
        for (int round = 1; round == 1 || clock.Elapsed.TotalMinutes < minutes; round++)
        {
            await GoRound(only);
            Tell(round, clock.Elapsed);
        }
    }

    private static async Task GoRound(string only)
    {
        await At("home", 6, () => Task.CompletedTask);
        var home = (HomeScene)Navigator.Main.Screen!;
        foreach (var tab in new[] { TabHomeIds.ShadowRealm, TabHomeIds.Heroes, TabHomeIds.Campaign, TabHomeIds.Town })
            await At($"tab {tab}", 1.5f, () =>
            {
                home.Select(tab);
                return Task.CompletedTask;
            });
        foreach (string key in ViewBook.Keys.Where(key => key.EndsWith("_modal") && key.Contains(only) && AsksNothing(key)))
        {
            await At(key, 0.7f, () => Navigator.Main.LoadModalAsync(key));
            await Navigator.Main.PopAllModalAsync();
        }
        DirectionGoTo.Fight(new StageOrder(3, 5, DifficultType.Normal));
        await Wait.Until(() => !DirectionGoTo.IsTravelling);
        Battle.IsAutoBattle = true;
        await At("fight", 20, () => Task.CompletedTask);
        await DirectionGoTo.GotoHome(TabHomeIds.Town);
    }

    /// <summary>Others are about something that only their own Open tells them.</summary>
    private static bool AsksNothing(string key) =>
        ViewBook.TypeOf(key)!.GetConstructors()[0].GetParameters().All(asked => asked.HasDefaultValue);

    private static async Task At(string place, float seconds, Func<Task> go)
    {
        (longest, late) = (0, 0);
        try
        {
            await go();
        }
        catch (Exception e)
        {
            // Some windows want a battle around them.
            Log.Warning(e.Message, place);
        }
        await Wait.RealSeconds(seconds);
        Seen.Add((place, longest, late));
    }

    private static void Tell(int round, TimeSpan since)
    {
        using var process = Process.GetCurrentProcess();
        Console.WriteLine(
            $"round {round} after {since.TotalMinutes:0.0} min: {process.WorkingSet64 >> 20} MB, "
                + $"{Seen.Sum(place => place.Late)} frames over {Room:0} ms in {Seen.Count(place => place.Late > 0)} of {Seen.Count} places"
        );
        foreach (var (place, longest, late) in Seen.OrderByDescending(place => place.Longest).Take(round == 1 ? Told : 5))
            Console.WriteLine($"  {longest, 6:0.0} ms {late, 4} {place}");
        Seen.Clear();
    }

    /// <summary>Milliseconds that this thread has worked. Where the system doesn't tell them, other programs count too.</summary>
    private static double Now
    {
        get
        {
            const int ofThisThread = 3;
            if (!OperatingSystem.IsLinux())
                return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
            _ = GetTime(ofThisThread, out var time);
            return time.Seconds * 1000.0 + time.Nanoseconds / 1e6;
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, out CpuTime time);

    private readonly record struct CpuTime(long Seconds, long Nanoseconds);

    /// <summary>Lies above all others, so the game has drawn everything when its turn comes.</summary>
    private sealed class LastDrawn : View
    {
        public override Widget Build() => new Drawing((_, _) => drawn = Now).Size(1, 1).At(Place.TopLeft);
    }
}
