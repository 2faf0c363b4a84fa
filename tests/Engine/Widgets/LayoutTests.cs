/*
 * Checks how widgets share room, how text is coloured, wrapped or shrunk, and how numbers, times
 * and prices are written. Most layout tests arrange a small tree in a box of known size and
 * compare the resulting boxes with sums worked out by hand; others size the whole Ui and load the
 * gallery or arrange a page. Language and screen size are set through static calls, so a test that
 * needs another value sets it first. The last class draws the gallery over and over and measures
 * the memory it takes.
 */
using Emberhold.Engine;
using SkiaSharp;

namespace Emberhold.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Stretches the widget both ways over the given size, so the expected boxes follow from that
    /// size alone.
    /// </summary>
    private static T Laid<T>(T widget, float width = 1000, float height = 1000)
        where T : Widget
    {
        widget.Arrange(SKRect.Create(width, height), Place.TopLeft, wide: true, tall: true);
        return widget;
    }

    [Fact]
    public void A_row_shares_what_is_left_and_lets_text_give_way_first()
    {
        Laid(
            new Row(gap: 10)
            {
                new Icon("gem", 100).As(out var icon),
                new Bar(1, 2).Grow().As(out var one),
                new Bar(1, 2).Grow(2).As(out var two),
            }
        );
        // The two gaps take 20 and the icon 100; the 880 left are shared 1 to 2, as 293.3 and
        // 586.7.
        Assert.Equal((100, 293.3f, 586.7f), (icon.Box.Width, MathF.Round(one.Box.Width, 1), MathF.Round(two.Box.Width, 1)));

        Laid(
            new Row(gap: 0)
            {
                new Icon("gem", 100).As(out icon),
                new Label("A very long name of a hero", Style.Value).As(out var name),
            },
            300
        );
        // The icon keeps its 100, so the label gets the other 200 and has to squeeze its letters.
        Assert.Equal((100, 200), (icon.Box.Width, name.Box.Width));
        Assert.True(name.Squeeze < 1);
    }

    [Fact]
    public void A_column_makes_wide_things_wide_and_leaves_others_their_size()
    {
        Laid(
            new Column(gap: 10, centred: true)
            {
                new Bar(1, 2).As(out var bar),
                new Icon("gem", 100).As(out var icon),
                new Space(),
                new Button("Go").As(out var button),
            }
        );
        // The icon is centred at (1000 - 100) / 2 = 450. The Space takes the spare height and so
        // pushes the button to the bottom edge.
        Assert.Equal((1000, 450, 100), (bar.Box.Width, icon.Box.Left, icon.Box.Width));
        Assert.Equal(1000, button.Box.Bottom);
    }

    [Theory]
    [InlineData("<color=#FF0000>red</color>", "FF0000")]
    [InlineData("<color=orange>gold</color>", "FFC93A")]
    [InlineData("<color=\"orange\">gold</color>", "FFC93A")]
    [InlineData("<color=red>a <color=good>b</color></color>", "FF8A7A A6F06A")]
    [InlineData("<color=nonsense>white</color>", "FFFFFF")]
    public void Tags_colour_words_and_nest(string text, string colours)
    {
        var block = TextBlock.Of(text, Style.Text, 900);
        // A colour prints as #AARRGGBB, so [3..] leaves RRGGBB. Distinct folds pieces of the same
        // colour and keeps the order in which they appear.
        Assert.Equal(
            colours,
            string.Join(' ', block.Lines[0].Select(piece => $"{piece.Colour}"[3..].ToUpperInvariant()).Distinct())
        );
        Assert.DoesNotContain('<', string.Concat(block.Lines[0].Select(piece => piece.Text)));
    }

    /// <summary>
    /// A null colour means no tag was read at all: even a tag with an unknown name gives its piece
    /// a colour, white.
    /// </summary>
    [Fact]
    public void What_a_player_typed_is_never_a_tag() =>
        Assert.Null(TextBlock.Of(Texts.Typed("<color=red>me"), Style.Text, 900).Lines[0][0].Colour);

    [Fact]
    public void Sentences_wrap_and_names_shrink()
    {
        Assert.Equal(2, TextBlock.Of("The team knows the way. You may stay for soup.", Style.Text, 400).Lines.Count);
        var name = TextBlock.Of("The team knows the way", Style.Value, 350);
        // Where Style.Text breaks into lines, Style.Value stays on one line and scales down.
        Assert.True(name is { Lines.Count: 1, Scale: < 1, Width: <= 351 });
        var note = Laid(Toast.Refused("The team knows the way. You may stay for soup."), 600).Parts.OfType<Label>().Single();
        Assert.Equal(1, note.Squeeze);
    }

    [Fact]
    public void A_long_number_takes_the_place_of_the_plus()
    {
        Texts.Speak("de", "T");
        try
        {
            var held = Laid(new Counter("gem", 1_230_000).Click(() => { }), 210, 68);
            Assert.InRange(held.Parts.OfType<Label>().Single().Squeeze, 0.8f, 1);
        }
        finally
        {
            // The language is static and outlives the test, so it goes back to English even when
            // an assertion fails; other tests expect English numbers.
            Texts.Speak("en", "d");
        }
    }

    [Theory]
    [InlineData(1080, 1920)]
    [InlineData(1440, 1920)]
    [InlineData(1080, 2520)]
    [InlineData(1920, 1080)]
    [InlineData(540, 960)]
    public void The_gallery_fits_every_screen(float width, float height)
    {
        Ui.Resize(width, height, new(0, 40, 0, 20));
        host.Run(() => Navigator.Main.LoadScreenAsync("Screens/gallery"));
        host.Step();
        Assert.Empty(Check.Faults(Navigator.Main.Screen!));
        // Ui.Size counts layout units, not pixels: even the window of 540 by 960 must offer at
        // least 1080 by 1920 of them, or 1440 in height if it is broad.
        Assert.True(Ui.Size.Width >= 1080 && Ui.Size.Height >= (Ui.IsBroad ? 1440 : 1920));
    }

    [Fact]
    public void A_wide_window_shows_two_pages()
    {
        Ui.Resize(1920, 1080);
        var list = Shown(stage: null);
        // Alone, the list spans both pages and puts two buttons in a row; beside a stage it has
        // one page and one button in a row.
        Assert.Equal(["0", "1"], Check.Says(list.RowAt(0)!));
        Assert.True(list.Box.Width > 2000);

        // What stands aside leaves the other page to all else.
        Space stage = new();
        list = Shown(stage.Aside());
        Assert.Equal(["0"], Check.Says(list.RowAt(0)!));
        Assert.True(stage.Box.Right < list.Box.Left && stage.Box.Height > 1000);
        Assert.Equal(Ui.Size.Height / 2, list.Box.MidY, tolerance: 10);
        Assert.True(Shown(new Space().Aside(), rows: 40).Box.Height > stage.Box.Height);

        Ui.Resize(1080, 1920);
        list = Shown(stage);
        Assert.True(stage.Box.Bottom < list.Box.Top && stage.Box.Left == list.Box.Left);

        // The stage may be null, which leaves the list alone on the page. Each call builds a new
        // list, so boxes read from an earlier one stay as they were.
        static ListView Shown(Widget? stage, int rows = 9)
        {
            ListView list = new(rows, i => new Button($"{i}"));
            new Page("Wares") { stage, list }.Arrange(SKRect.Create(Ui.Size), Place.Centre);
            return list;
        }
    }

    [Fact]
    public void An_odd_card_of_a_wide_list_is_as_wide_as_the_others()
    {
        Column[] cards = [.. Enumerable.Range(0, 3).Select(_ => new Column(Frame.Card) { "A bun" })];
        Laid(new Scroll { cards }, 2000);
        Assert.Single(cards.Select(card => card.Box.Width).Distinct());
        // Two cards fit side by side, so the third begins a second row, 16 below the first card
        // and no wider than it.
        Assert.Equal((cards[0].Box.Left, cards[0].Box.Bottom + 16), (cards[2].Box.Left, cards[2].Box.Top));
    }

    [Fact]
    public void Numbers_and_times_read_well()
    {
        // Spare digits are cut, not rounded: 1,999,999 reads 1.99M, never 2M.
        Assert.Equal(
            "12,400 128K 1.25M 1.99M 3.2B -5",
            $"{Texts.Number(12_400)} {Texts.Number(128_400)} {Texts.Number(1_250_000)} {Texts.Number(1_999_999)} {Texts.Number(3.2e9)} {Texts.Number(-5)}"
        );
        Assert.Equal("05:42:10 2d 04:12:30", $"{Texts.Time(new TimeSpan(5, 42, 10))} {Texts.Time(new TimeSpan(2, 4, 12, 30))}");
    }

    /// <summary>
    /// The price is rounded up and what is held is rounded down: 1,045,000 reads 1.04M against
    /// 1.05M. If both are equal they read the same, so 1,049,760 held is not shown as 1.04M beside
    /// a price of 1.05M.
    /// </summary>
    [Theory]
    [InlineData(1_049_760, 1_045_000, "<color=bad>1.04M</color>/1.05M")]
    [InlineData(1_049_760, 1_049_760, "<color=good>1.05M</color>/1.05M")]
    [InlineData(999_999, 2_345_678, "<color=good>2.34M</color>/1M")]
    [InlineData(12_400, 12_399, "<color=bad>12,399</color>/12,400")]
    public void A_price_never_looks_lower_than_it_is(double amount, double held, string shown) =>
        Assert.Equal(shown, new Price("gold", amount, held).ToString());
}

/// <summary>A player may look at one screen for an hour.</summary>
public sealed class StillScreenTests
{
    [Fact]
    public void A_still_screen_allocates_nothing()
    {
        using var host = new HeadlessHost();
        ArtBaker.Open(ArtFolder.Path);
        Ui.Paper = new Counter();
        host.Run(() => Navigator.Main.LoadScreenAsync("Screens/gallery"));
        long Second()
        {
            // Both readings are taken inside this function and count this thread only, so what the
            // query around it allocates is left out.
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 60; i++)
                Frame();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // A warm-up: the first frames may compile code and fill caches, so their bytes are not
        // judged.
        Second();
        // Now and then the runtime itself takes a few bytes on this thread, while it compiles hot code anew.
        Assert.Contains(0, Enumerable.Range(0, 5).Select(_ => Second()));
        // Guards against passing because nothing was drawn: the warm-up and at least one measured
        // second make 120 frames or more, at over 300 pieces each.
        Assert.True(((Counter)Ui.Paper!).Pieces > 300 * 120);

        void Frame()
        {
            host.Step();
            Ui.Draw();
        }
    }

    /// <summary>
    /// Inside this class the name hides the engine's Counter widget. Put only adds to a number, so
    /// the paper itself allocates nothing while memory is measured.
    /// </summary>
    private sealed class Counter : IPaper
    {
        public int Pieces { get; private set; }

        public void Put(Baked picture, in Corner a, in Corner b, in Corner c, in Corner d) => Pieces++;
    }
}
