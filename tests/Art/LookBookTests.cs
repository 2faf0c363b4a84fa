/*
 * Checks that a LookBook built on broken or missing art still gives a figure and its moves, and
 * that the report names the place of the fault. Book fills a temporary folder with a small set of
 * art and then replaces one file, so a case differs from the set in that file alone. The LookBook
 * gets reports.Add as its listener, and the tests read the list afterwards. xUnit makes a new
 * instance for each case, so folder and list start empty, and Dispose removes the folder.
 */
using Emberhold.Art;

namespace Emberhold.Tests;

public sealed class LookBookTests : IDisposable
{
    private readonly List<string> reports = [];
    private readonly string folder = Directory.CreateTempSubdirectory("art").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>A small folder of art with one unit, and one file of it replaced.</summary>
    private LookBook Book(string file, string text)
    {
        Write("parts/style.css", ".main { color: #3F73C9 } .eye { color: #3E8FD8 } .leather { color: #8A5533 } .trim { color: #F4BE45 }");
        Write("parts/slime/drop.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'><g id='body'><circle class='main' r='9'/></g></svg>");
        Write("rigs/slime.txt", "height 90\nbone root - 0,0\nface root 0,0 90\nslot body root\nclip idle 1 loop\n  50 root:0,0,2");
        Write("looks/foes.tsv", "id\tname\trarity\tbody\tparts\tcolours\n1\tDrop\tN\tslime\tslime/drop\tmain #5FC24A");
        Write("lands.tsv", "id");
        Write("cues.tsv", "unit");
        // Has to come last, as it overwrites the file of the same name written above.
        Write(file, text);
        return new(folder, reports.Add);
    }

    private void Write(string file, string text)
    {
        string path = Path.Combine(folder, file);
        // WriteAllText makes no folders, and names such as parts/slime/drop.svg need two of them.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    [Theory]
    [InlineData("parts/slime/drop.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'>\n<g id='body'>\n<circle class='mein' r='9'/></g></svg>", "parts/slime/drop.svg, line 3")]
    [InlineData("parts/slime/drop.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'>\n<g id='body'></svg>", "parts/slime/drop.svg, line 2")]
    [InlineData("rigs/slime.txt", "height 90\nbone root - 0,0\n\nslot body nobone", "rigs/slime.txt, line 4")]
    [InlineData("looks/foes.tsv", "id\tname\n1\tDrop\tN\tslime\tslime/drop\tmain #5FC24A\n2\tBad\tX\tslime\tslime/drop\t", "looks/foes.tsv, line 3")]
    [InlineData("looks/foes.tsv", "id\tname\n", "No file in looks/ has a row '1'")]
    public void A_broken_file_names_itself_and_somebody_stands_there_all_the_same(string file, string text, string report)
    {
        var book = Book(file, text);
        var figure = book.FigureOf("1");
        Assert.NotEmpty(figure.Plates);
        Assert.NotNull(book.MovesOf("1")["idle"]);
        // Looks for one fitting report among possibly several, since one fault may lead to others.
        Assert.Contains(reports, line => line.Contains(report));
    }

    [Fact]
    public void A_missing_folder_is_no_end_either()
    {
        LookBook book = new(Path.Combine(folder, "nowhere"), reports.Add);
        Assert.NotEmpty(book.FigureOf("1").Plates);
        Assert.NotNull(book.MovesOf("1")["skill_3"]);
    }
}
