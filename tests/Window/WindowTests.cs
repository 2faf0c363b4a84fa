using System.Diagnostics;

namespace Emberhold.Tests;

/// <summary>The real window, as a player meets it.</summary>
public sealed class WindowTests : IDisposable
{
    private const int Patience = 60;

    private readonly string data = Directory.CreateTempSubdirectory("emberhold-data").FullName;
    private readonly VirtualScreen screen = new();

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
    public void It_hears_quick_taps_and_letters_and_fills_whatever_size_it_gets()
    {
        using var game = screen.Start("Emberhold.Look.dll", data, "Screens/gallery", "--size", $"{VirtualScreen.Width}x{VirtualScreen.Height}", "--stay");
        (int X, int Y) tab = (210, 95);
        Until(game, "the first of the tabs is open", picture => !IsGold(picture, tab.X, tab.Y) && IsGold(picture, 30, tab.Y));

        Until(game, "a tap opens another tab", picture =>
        {
            // What is still coming in takes no taps.
            if (!IsGold(picture, tab.X, tab.Y)) screen.Tap(tab.X, tab.Y);
            return IsGold(picture, tab.X, tab.Y);
        });

        int Ink(int[] picture) => Enumerable.Range(27, 300).Sum(x => Enumerable.Range(255, 25).Count(y => picture[y * VirtualScreen.Width + x] == 0xFFFFFF));
        int before = Ink(screen.Look());
        screen.Tap(300, 268);
        screen.Do("type", "Salt");
        Until(game, "typed letters stand in the field", picture => Ink(picture) > before * 3 / 2);

        screen.Do("search", "--name", "Look", "windowsize", "400", "700");
        Until(game, "a smaller window is filled to its corners", picture => picture[690 * VirtualScreen.Width + 390] != 0 && picture[710 * VirtualScreen.Width + 390] == 0);
        End(game);
    }

    private void Until(Process game, string what, Func<int[], bool> test)
    {
        for (var clock = Stopwatch.StartNew(); !test(screen.Look()); Thread.Sleep(50))
        {
            if (game.HasExited) Assert.Fail($"It ended before {what}: {game.StandardError.ReadToEnd()}");
            if (clock.Elapsed.TotalSeconds < Patience) continue;
            game.Kill();
            Assert.Fail($"Waited in vain until {what}: {game.StandardError.ReadToEnd()}");
        }
    }

    private void End(Process game)
    {
        using (Process.Start("sh", ["-c", $"kill -TERM {game.Id}"])) { }
        Assert.True(game.WaitForExit(TimeSpan.FromSeconds(Patience)), "It goes on when it is told to end.");
        Assert.Equal(0, game.ExitCode);
    }

    private static bool IsAnother(int[] picture, int[] before) => before.Length == 0 || picture.Zip(before).Count(pair => pair.First != pair.Second) > before.Length / 2;

    private static bool IsGold(int[] picture, int x, int y)
    {
        int colour = picture[y * VirtualScreen.Width + x];
        return colour >> 16 > 200 && (colour >> 8 & 255) > 120 && (colour & 255) < 100;
    }
}
