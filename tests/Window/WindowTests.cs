/*
 * Plays the built game from outside, as its own process on a virtual screen, and judges it by
 * pixels or by the probe file. Until carries the tests: it looks at the screen again and again
 * until a condition holds, and fails with the game's error output if the process ends or time runs
 * out. Those conditions may also act, so a tap is simply repeated until it works. The runner makes
 * a new instance for each test, which gives each its own data folder and screen; a second start
 * within a test meets what the first one saved.
 */
using System.Diagnostics;
using System.Globalization;
using SkiaSharp;

namespace Emberhold.Tests;

/// <summary>The real window, as a player meets it.</summary>
public sealed class WindowTests : IDisposable
{
    /// <summary>
    /// Seconds, both for an ordinary wait and for the game to end.
    /// </summary>
    private const int Patience = 60;

    private readonly string data = Directory.CreateTempSubdirectory("emberhold-data").FullName;
    private readonly VirtualScreen screen = new();
    private readonly string probe;

    /// <summary>
    /// Only the path is settled here. Until something writes the file, Seen answers with an empty
    /// list.
    /// </summary>
    public WindowTests() => screen.Probe = probe = Path.Combine(data, "probe");

    public void Dispose()
    {
        screen.Dispose();
        Directory.Delete(data, recursive: true);
    }

    [Fact]
    public void The_game_opens_lets_the_player_in_saves_when_it_is_told_to_end_and_comes_back()
    {
        for (int start = 0; start < 2; start++)
        {
            using var game = screen.Start("Emberhold.dll", data);
            // Empty counts as different in IsAnother, so the first look never passes. It takes two
            // looks in a row that differ in at most half their pixels, and over 1000 colours,
            // which a plain loading screen lacks.
            int[] title = [];
            Until(game, "it shows a picture that stands", picture =>
            {
                bool stands = picture.Distinct().Count() > 1000 && !IsAnother(picture, title);
                title = picture;
                return stands;
            });
            Until(game, "a tap leads into the game", picture =>
            {
                bool isInside = IsAnother(picture, title);
                if (!isInside) screen.Tap(VirtualScreen.Width / 2, VirtualScreen.Height * 3 / 4);
                return isInside;
            });
            End(game);
            Assert.NotEmpty(Directory.GetFiles(data, "*.save"));
        }
    }

    [Fact]
    public void A_new_player_wins_a_stage_and_finds_it_kept_after_a_restart()
    {
        using (var game = Play())
        {
            Press(game, "button/tap_to_play");
            Press(game, "campaign");
            Keep("campaign");
            Press(game, "fight");
            Press(game, "stage 1");
            Press(game, "fight");
            Until(game, "the battle stands", _ => View() == "Screens/battle_campaign_scene");
            Keep("battle");
            // To the left of the pond and up the road, a little at a time: whoever is met is fought.
            int steps = 0;
            // The condition itself plays: each round steers, then waits, so the limit of 600
            // seconds is checked only between rounds.
            Until(game, "the stage is won", _ =>
            {
                if (View() == "Screens/defeat_modal")
                {
                    // A retry starts the walk over, so the three steps to the left are due again.
                    steps = 0;
                    Press(game, "retry");
                }
                // The view is read afresh, since the retry above may have changed it. Steps count
                // only while the battle is on top.
                if (View() == "Screens/battle_campaign_scene") Steer(steps++ < 3 ? -30 : 0, -45, 0.8f);
                Thread.Sleep(2500);
                return View() is "Screens/victory_modal" or "Screens/levelup_modal";
            }, 600);
            Keep("victory");
            End(game);
            // The ended game's last view is still in the file, and Play would take it for the
            // first view of the next start.
            File.Delete(probe);
        }
        using (var game = Play())
        {
            Press(game, "button/tap_to_play");
            Press(game, "campaign");
            Press(game, "fight");
            Press(game, "stage 2");
            Keep("next-stage");
            End(game);
        }
    }

    [Fact]
    public void It_hears_quick_taps_and_letters_and_fills_whatever_size_it_gets()
    {
        using var game = screen.Start("Emberhold.Look.dll", data, "Screens/gallery", "--size", $"{VirtualScreen.Width}x{VirtualScreen.Height}", "--stay");
        (int X, int Y) tab = (210, 95);
        // Gold marks the open tab: the left one has it now, the one to be tapped does not.
        Until(game, "the first of the tabs is open", picture => !IsGold(picture, tab.X, tab.Y) && IsGold(picture, 30, tab.Y));

        Until(game, "a tap opens another tab", picture =>
        {
            // What is still coming in takes no taps.
            if (!IsGold(picture, tab.X, tab.Y)) screen.Tap(tab.X, tab.Y);
            return IsGold(picture, tab.X, tab.Y);
        });

        // Counts pure white pixels in a box 300 wide and 25 high, where the typed text appears.
        int Ink(int[] picture) => Enumerable.Range(27, 300).Sum(x => Enumerable.Range(255, 25).Count(y => picture[y * VirtualScreen.Width + x] == 0xFFFFFF));
        int before = Ink(screen.Look());
        screen.Tap(300, 268);
        screen.Do("type", "Salt");
        Until(game, "typed letters stand in the field", picture => Ink(picture) > before * 3 / 2);

        screen.Do("search", "--name", "Look", "windowsize", "400", "700");
        // At 400 by 700, row 690 lies inside the window and must be painted; row 710 lies below it
        // and must show the black, bare screen.
        Until(game, "a smaller window is filled to its corners", picture => picture[690 * VirtualScreen.Width + 390] != 0 && picture[710 * VirtualScreen.Width + 390] == 0);
        End(game);
    }

    /// <summary>What is on top, in the words of the game.</summary>
    private string View() => Seen().FirstOrDefault() ?? "";

    private string[] Seen() => File.Exists(probe) ? File.ReadAllLines(probe) : [];

    /// <summary>Starts the game in a window that fills the screen.</summary>
    private Process Play()
    {
        var game = screen.Start("Emberhold.dll", data);
        Until(game, "it shows its first view", _ => View() != "");
        screen.Do("search", "--name", "^Emberhold$", "windowmove", "0", "0", "windowsize", $"{VirtualScreen.Width}", $"{VirtualScreen.Height}");
        return game;
    }

    /// <summary>Waits for something with this name and taps it.</summary>
    private void Press(Process game, string name)
    {
        string before = "";
        Until(game, $"'{name}' can be tapped", _ =>
        {
            // The first line is the view, the others are places. Splitting into at most three
            // keeps names with spaces whole: "120 640 stage 1" gives "120", "640" and "stage 1".
            string[] place = Seen().Skip(1).Select(line => line.Split(' ', 3)).FirstOrDefault(words => words[2] == name) ?? [];
            // What still moves is missed.
            bool stands = place.Length > 0 && before == string.Join(' ', place);
            before = string.Join(' ', place);
            if (stands) screen.Tap(int.Parse(place[0], CultureInfo.InvariantCulture), int.Parse(place[1], CultureInfo.InvariantCulture));
            else Thread.Sleep(300);
            return stands;
        });
        // Lets the tap take effect before the caller looks for the next name, which might also
        // stand on the view being left.
        Thread.Sleep(500);
    }

    /// <summary>Holds the stick at the lower left.</summary>
    private void Steer(int x, int y, float seconds)
    {
        const int stickX = 80, stickY = 872;
        screen.Do("mousemove", $"{stickX}", $"{stickY}", "mousedown", "1", "mousemove", $"{stickX + x}", $"{stickY + y}", "sleep", seconds.ToString(CultureInfo.InvariantCulture), "mouseup", "1");
    }

    /// <summary>Leaves a picture behind for whoever wants to see how it went.</summary>
    private void Keep(string name)
    {
        Thread.Sleep(1000);
        var picture = screen.Look();
        using var bitmap = new SKBitmap(new SKImageInfo(VirtualScreen.Width, VirtualScreen.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        // The screen's colours leave the top byte empty, but SKColor reads it as alpha, so it is
        // filled in.
        bitmap.Pixels = [.. picture.Select(colour => new SKColor((uint)colour | 0xFF000000))];
        using var file = File.Create(Path.Combine(Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName, name + ".png"));
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>
    /// The test runs before the other checks, so a game that has already ended still passes if the
    /// picture is right.
    /// </summary>
    private void Until(Process game, string what, Func<int[], bool> test, int patience = Patience)
    {
        for (var clock = Stopwatch.StartNew(); !test(screen.Look()); Thread.Sleep(50))
        {
            if (game.HasExited) Assert.Fail($"It ended before {what}: {game.StandardError.ReadToEnd()}");
            if (clock.Elapsed.TotalSeconds < patience) continue;
            // Killed before its errors are read, because ReadToEnd returns only once the stream is
            // closed.
            game.Kill();
            Assert.Fail($"Waited in vain until {what}: {game.StandardError.ReadToEnd()}");
        }
    }

    private void End(Process game)
    {
        // Process.Kill would leave no time to save; TERM asks the game to end by itself.
        using (Process.Start("sh", ["-c", $"kill -TERM {game.Id}"])) { }
        Assert.True(game.WaitForExit(TimeSpan.FromSeconds(Patience)), "It goes on when it is told to end.");
        Assert.Equal(0, game.ExitCode);
    }

    private static bool IsAnother(int[] picture, int[] before) => before.Length == 0 || picture.Zip(before).Count(pair => pair.First != pair.Second) > before.Length / 2;

    private static bool IsGold(int[] picture, int x, int y)
    {
        int colour = picture[y * VirtualScreen.Width + x];
        // Red is not masked, so this relies on an empty top byte.
        return colour >> 16 > 200 && (colour >> 8 & 255) > 120 && (colour & 255) < 100;
    }
}
