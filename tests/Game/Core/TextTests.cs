using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Emberhold.Ui;

namespace Emberhold.Tests;

public sealed partial class TextTests
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "Content", "texts");

    [Fact]
    public void Every_text_that_the_code_asks_for_exists()
    {
        LocalizeUtils.Open(Folder);
        HashSet<string> sheets = [.. Directory.GetFiles(Folder, "*.tsv").Select(file => Path.GetFileNameWithoutExtension(file)!)];
        var asked = Literals(typeof(ScreenIds).Assembly.Location);
        Assert.Contains("common/coming_soon", asked);
        Assert.Equal(
            [],
            asked.Where(word =>
                Key().IsMatch(word) && sheets.Contains(word[..word.IndexOf('/')]) && LocalizeUtils.Find(word) == null
            )
        );
    }

    [Fact]
    public void Places_for_values_are_counted_without_gaps()
    {
        foreach (string line in Directory.GetFiles(Folder, "*.tsv").SelectMany(file => File.ReadLines(file).Skip(1)))
        {
            int[] places =
            [
                .. Place()
                    .Matches(line)
                    .Select(match => int.Parse(match.Groups[1].Value, System.Globalization.CultureInfo.InvariantCulture))
                    .Distinct()
                    .Order(),
            ];
            // Skills name the numbers they like to name.
            if (!line.Contains("skill"))
                Assert.True(places.SequenceEqual(Enumerable.Range(0, places.Length)), line);
        }
    }

    /// <summary>All texts in a program's code.</summary>
    private static List<string> Literals(string program)
    {
        using var file = new PEReader(File.OpenRead(program));
        var reader = file.GetMetadataReader();
        List<string> found = [];
        for (var handle = MetadataTokens.UserStringHandle(1); !handle.IsNil; handle = reader.GetNextHandle(handle))
            found.Add(reader.GetUserString(handle));
        return found;
    }

    [GeneratedRegex("^[a-z_]+/[a-z0-9_]*[a-z0-9]$")]
    private static partial Regex Key();

    [GeneratedRegex(@"\{(\d+)\}")]
    private static partial Regex Place();
}
