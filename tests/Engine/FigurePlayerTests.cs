/*
 * Plays clips on a single figure and checks which clip is current, when blows and ends are
 * reported, and what is drawn. The constructor opens the art and gives the figure look 1009, and
 * tests that need another body change Look. Clips move on when the host runs, so tests start or
 * queue clips, let time pass and then read Current or the list told. Drawing happens when a test
 * calls Ui.Draw, which needs a FigureVisual on the figure's owner and a sheet in Ui.Paper.
 */
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class FigurePlayerTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly FigurePlayer figure;
    private readonly List<string> told = [];

    public FigurePlayerTests()
    {
        ArtBaker.Open(ArtFolder.Path);
        figure = new SceneObject("hero", Scene.Root).Add<FigurePlayer>();
        figure.Look = "1009";
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_blow_is_reported_once_and_a_clip_cut_short_reports_none()
    {
        figure.On("attack_melee_2", () => told.Add("first"));
        // A second handler for the same clip replaces the first, so "first" is missing from the
        // list below.
        figure.On("attack_melee_2", () => told.Add("blow"));
        figure.Play("attack_melee_2").Completed += _ => told.Add("end");
        figure.Queue("idle", loop: true);
        host.Run(figure.LengthOf("attack_melee_2") + 0.1f);
        Assert.Equal(["blow", "end"], told);
        Assert.Equal("idle", figure.Current);

        figure.Play("attack_melee_2");
        host.Run(0.1f);
        figure.Play("hurt");
        host.Run(2);
        // The clip was cut after 0.1 s, before its blow, so the handler that is still registered
        // adds nothing to the two entries.
        Assert.Equal(2, told.Count);
    }

    [Fact]
    public void Speeds_multiply_and_zero_freezes()
    {
        figure.On("skill_1", () => told.Add("blow"));
        float length = figure.LengthOf("skill_1");
        // The clip's own speed and the figure's are multiplied. At figure speed 0 three seconds
        // bring no blow, and later 2 x 2 = 4 lets the clip end after a quarter of its length.
        figure.Play("skill_1", speed: 2);
        figure.Speed = 0;
        host.Run(3);
        Assert.Empty(told);
        figure.Speed = 2;
        host.Run(length / 4 + 0.05f);
        Assert.Single(told);
        Assert.True(figure.Now!.IsDone);
    }

    [Fact]
    public void Idle_goes_on_while_others_start_again()
    {
        var idle = figure.Play("idle", loop: true);
        // Asking for a loop that is running returns the same Playback instead of starting it
        // again, so callers may ask in every frame.
        Assert.Same(idle, figure.Play("idle", loop: true));
        // Waiting for a loop that already runs is over at once, or the caller would wait without
        // end.
        Assert.True(figure.PlayAsync("idle").IsCompleted);
        Assert.NotSame(figure.Play("cast"), figure.Play("cast"));
    }

    [Fact]
    public void A_loop_completes_in_every_round_and_its_handler_may_leave()
    {
        void Once(Playback run)
        {
            told.Add("round");
            if (told.Count == 3)
                run.Completed -= Once;
        }
        figure.Play("run", loop: true).Completed += Once;
        host.Run(5);
        Assert.Equal(3, told.Count);
    }

    [Fact]
    public void An_awaited_clip_ends_with_its_end_or_when_replaced()
    {
        using CancellationTokenSource never = new();
        bool goesOn = false;
        // Runs at once up to its await, so the clip has started before the host does.
        Cheer().Forget();
        host.Run(figure.LengthOf("victory") + 0.05f);
        Assert.True(goesOn);
        var replaced = figure.PlayAsync("die");
        figure.Play("idle", loop: true);
        // The clip was replaced before its end, and its task must complete all the same.
        host.Run(() => replaced, 1);

        async Task Cheer()
        {
            // This token isn't cancelled, so it is the end of the clip that lets the method go on.
            await figure.PlayAsync("victory", never.Token);
            goesOn = true;
        }
    }

    [Fact]
    public void Forms_have_clips_of_their_own_and_plain_events()
    {
        figure.Look = "3022";
        // Registered without a form, the handler also hears beast/skill_4.
        figure.On("skill_4", () => told.Add("blow"));
        Assert.NotEqual(figure.LengthOf("human/skill_4"), figure.LengthOf("beast/skill_4"));
        // Read before the beast clip starts, because Standing follows the form that is shown.
        float boy = figure.Standing.Height;
        figure.Play("beast/skill_4");
        host.Run(2);
        Assert.Single(told);
        // The wolf is twice as large.
        Assert.Equal(2, figure.Standing.Height / boy, 0.2f);
    }

    /// <summary>Pooled units are given other bodies while they still play.</summary>
    [Fact]
    public void Another_body_goes_on_with_its_own_bones()
    {
        void Listen(LogLevel level, string text, object? source)
        {
            // Other log lines may come, but an exception while drawing or stepping fails the test
            // through told.
            if (level == LogLevel.Exception)
                told.Add(text);
        }
        Log.Written += Listen;
        Ui.Paper = new Sheet();
        figure.Owner.Add<FigureVisual>();
        foreach (string look in new[] { "5001", "20001", "1009", "4001", "3022" })
        {
            figure.Play("idle", loop: true);
            figure.Look = look;
            // Drawn straight after the change, before any step, when the running clip began with
            // the old body and bones that don't match would show up.
            Ui.Draw();
            host.Step();
            Assert.Equal("idle", figure.Current);
        }
        figure.Play("beast/skill_4");
        // Waits behind a clip of the other form, so the body changes once more while the figure
        // plays.
        figure.Queue("human/idle", loop: true);
        Ui.Draw();
        host.Run(3);
        Ui.Draw();
        Assert.Equal("human/idle", figure.Current);
        figure.Look = "3022~1";
        Assert.NotEqual(figure.LengthOf("human/skill_4"), figure.LengthOf("beast/skill_4"));
        Log.Written -= Listen;
        Assert.Empty(told);
    }

    [Fact]
    public void A_missing_clip_has_no_length_and_says_who_asked()
    {
        // Asking for the length of an unknown clip is allowed and gives 0, while playing it throws
        // with the clip's name in the message.
        Assert.Equal(0, figure.LengthOf("dance"));
        Assert.Contains("dance", Assert.Throws<ArgumentException>(() => figure.Play("dance")).Message);
    }

    [Fact]
    public void It_is_drawn_in_the_world_from_what_is_kept_on_disk()
    {
        string cache = Directory.CreateTempSubdirectory("baked").FullName;
        ArtBaker.Open(ArtFolder.Path, cache);
        Sheet sheet = new();
        Ui.Resize(540, 960);
        Ui.Paper = sheet;
        figure.Owner.Add<FigureVisual>();
        // Waits until look 1009 is baked, which must leave exactly one file for it in the cache.
        host.Run(() => ArtBaker.Prepare(["1009"]));
        Ui.Draw();
        Assert.True(sheet.Picture.Count > 50);
        Assert.Single(Directory.GetFiles(cache, "1009-*"));

        figure.IsVisible = false;
        // The sheet keeps what was drawn on it, so it is emptied to show that an invisible figure
        // adds nothing.
        sheet.Clear();
        Ui.Draw();
        Assert.Equal(0, sheet.Picture.Count);
        // ArtBaker is shared with other tests, so it is turned away from the cache before that
        // folder is deleted.
        ArtBaker.Open(ArtFolder.Path);
        Directory.Delete(cache, recursive: true);
    }
}
