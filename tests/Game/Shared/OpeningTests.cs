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
        for (int second = 0; second < (skips ? 2 : 20); second++)
        {
            host.Run(1);
            Ui.Draw();
        }
        if (skips)
            Ui.Tap(start.Find("skip")!.Middle);
        host.Run(0.1f);
        Assert.Null(start.Find("skip"));
        Assert.NotNull(start.Find("settings"));

        Player.TutorialUserData.PlanTutorial = 1;
        Assert.NotNull(Open().Find("settings"));
        Assert.Empty(errors);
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
