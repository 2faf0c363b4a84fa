/*
 * Plays the start scene for a new player, watched to its end or skipped by a tap, and then opens
 * it again. Open loads the scene, Watch runs and draws it, and a Blank takes what is drawn and
 * drops it. Listen gathers errors from the log between the constructor and Dispose, and the test
 * wants none.
 */
using Emberhold.App;

namespace Emberhold.Tests;

/// <summary>The evening on which the Hearth went out.</summary>
public sealed class OpeningTests : GameTests
{
    private readonly List<string> errors = [];

    public OpeningTests()
    {
        Ui.Paper = new Blank();
        Log.Written += Listen;
    }

    public override void Dispose()
    {
        Log.Written -= Listen;
        base.Dispose();
    }

    private void Listen(LogLevel level, string text, object? source)
    {
        if (level == LogLevel.Error)
            errors.Add(text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_player_sees_it_to_its_end_or_skips_it_and_nobody_sees_it_twice(bool skips)
    {
        var start = Open();
        Watch(2);
        // A window that gets another size goes on with it.
        Ui.Resize(1280, 720);
        Watch(2);
        Assert.NotNull(start.Find("skip"));
        // Watched, the scene gets 2 + 2 + 16 rounds of running and drawing; skipped, just the
        // first four.
        if (skips)
            Ui.Tap(start.Find("skip")!.Middle);
        else
            Watch(16);
        host.Run(0.1f);
        Assert.Null(start.Find("skip"));
        Assert.NotNull(start.Find("settings"));

        // With PlanTutorial at 1 the settings must be there right after opening, without a Watch.
        Player.TutorialUserData.PlanTutorial = 1;
        Assert.NotNull(Open().Find("settings"));
        Assert.Empty(errors);
    }

    private void Watch(int seconds)
    {
        for (int second = 0; second < seconds; second++)
        {
            host.Run(1);
            Ui.Draw();
        }
    }

    private View Open()
    {
        host.Run(() => Navigator.Main.ReloadScreenAsync(() => new StartScene()));
        return Navigator.Main.Screen!;
    }

    private sealed class Blank : IPaper
    {
        public void Put(Baked picture, in Corner a, in Corner b, in Corner c, in Corner d) { }
    }
}
