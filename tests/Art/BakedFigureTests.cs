/*
 * Bakes figures from the art in the repository and checks what a cache of them relies on: saving
 * and loading, the layout of the sheet, and fingerprints. xUnit makes a new instance for each
 * test, so none shares its book with another.
 */
using Emberhold.Art;

namespace Emberhold.Tests;

public sealed class BakedFigureTests
{
    private readonly LookBook book = new(ArtFolder.Path);

    [Fact]
    public void What_is_kept_on_disk_comes_back_whole_or_not_at_all()
    {
        var baked = BakedFigure.Bake(book.FigureOf("1009"), 0.5f);
        MemoryStream kept = new();
        baked.Save(kept);
        byte[] bytes = kept.ToArray();

        var back = BakedFigure.Load(new MemoryStream(bytes))!;
        Assert.Equal(baked.Sheet.Bytes, back.Sheet.Bytes);
        Assert.Equal(baked.Front, back.Front);
        Assert.Equal(baked.Behind, back.Behind);
        // Half a file and plain rubbish must both give null rather than an exception or a partial
        // figure.
        Assert.Null(BakedFigure.Load(new MemoryStream(bytes[..(bytes.Length / 2)])));
        Assert.Null(BakedFigure.Load(new MemoryStream([1, 2, 3])));
    }

    /// <summary>Plates on one sheet must not touch: a pixel of a neighbour would show at the edge.</summary>
    [Fact]
    public void Plates_have_room_on_their_sheet()
    {
        var baked = BakedFigure.Bake(book.FigureOf("3001"), 0.5f);
        // Places without width cover no pixels and are left out. One that several plates use is
        // listed once.
        var places = baked
            .Front.Concat(baked.Behind)
            .SelectMany(plate => new[] { plate.Ink, plate.Paint, plate.Closed })
            .Where(plate => plate.Width > 0)
            .Distinct()
            .ToList();
        // Two places overlap if they cross both sideways and downwards: 0 to 10 and 8 to 18 cross,
        // as 0 < 18 and 8 < 10.
        Assert.All(places, one =>
            Assert.DoesNotContain(places, other =>
                other != one
                && one.Left < other.Left + other.Width
                && other.Left < one.Left + one.Width
                && one.Top < other.Top + other.Height
                && other.Top < one.Top + one.Height
            )
        );
        Assert.All(places, one =>
            Assert.True(one.Left + one.Width <= baked.Sheet.Width && one.Top + one.Height <= baked.Sheet.Height)
        );
    }

    [Fact]
    public void A_fingerprint_tells_looks_apart()
    {
        string[] looks = ["1009", "1009~1", "1010"];
        Assert.Equal(3, looks.Select(look => book.FigureOf(look).Fingerprint).Distinct().Count());
        // A second book must give the same fingerprint, so it can't depend on the instance that
        // made the figure.
        Assert.Equal(book.FigureOf("1009").Fingerprint, new LookBook(ArtFolder.Path).FigureOf("1009").Fingerprint);
    }
}
