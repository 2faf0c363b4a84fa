/*
 * Compares the text sheets with the code in both directions: keys that code names must exist, and
 * texts that exist must be within reach of code. Literals reads the strings straight out of the
 * compiled assemblies, so no list of keys has to be kept up to date. A third test looks at the
 * numbering of the places in each text.
 */
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Emberhold.Content.Config;
using Emberhold.Shared;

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
        // Proves that the reading of the literals works; without any, the next check would pass
        // for nothing.
        Assert.Contains("common/coming_soon", asked);
        // A literal counts as a key when it has the form of one and the part before the slash is a
        // sheet, which leaves out other paths. The pattern is tried first because it guarantees
        // the slash that the cut needs.
        Assert.Equal(
            [],
            asked.Where(word =>
                Key().IsMatch(word) && sheets.Contains(word[..word.IndexOf('/')]) && LocalizeUtils.Find(word) == null
            )
        );
    }

    /// <summary>
    /// A key that code doesn't name whole begins with what it names, and goes
    /// on with other words of the code and with numbers: "hero/hero_name_3005".
    /// </summary>
    [Fact]
    public void Every_text_can_be_asked_for()
    {
        var game = typeof(ScreenIds).Assembly;
        HashSet<string> written = [.. Literals(game.Location), .. Literals(typeof(DefaultTables).Assembly.Location)];
        var kinds = game.GetTypes().Where(type => type.IsEnum).SelectMany(Enum.GetNames);
        HashSet<string> words = [.. written.SelectMany(Words), .. kinds.Select(kind => kind.ToLowerInvariant())];
        string[] beginnings = [.. written.Where(text => Beginning().IsMatch(text))];
        // For "hero/hero_name_3005" the beginning "hero/hero_name_" leaves "3005", which has no
        // words and so passes. Words that do remain must each occur in the code.
        bool IsMade(string key) =>
            Array.Exists(beginnings, start => key.StartsWith(start) && Words(key[start.Length..]).All(words.Contains));

        var keys =
            from file in Directory.GetFiles(Folder, "*.tsv")
            from line in File.ReadLines(file).Skip(1)
            select $"{Path.GetFileNameWithoutExtension(file)}/{line.Split('\t')[0]}";
        // A text with "_one" in its key is also fine when the key without it is written in code.
        Assert.Equal([], keys.Where(key => !written.Contains(key) && !written.Contains(key.Replace("_one", "")) && !IsMade(key)));

        static IEnumerable<string> Words(string text) => Word().Matches(text).Select(word => word.Value.ToLowerInvariant());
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
        // Walks the heap of string literals in the assembly's metadata. Offset 0 holds the empty
        // entry, so the walk starts at 1; a nil handle marks its end.
        for (var handle = MetadataTokens.UserStringHandle(1); !handle.IsNil; handle = reader.GetNextHandle(handle))
            found.Add(reader.GetUserString(handle));
        return found;
    }

    [GeneratedRegex("^[a-z_]+/[a-z0-9_]*[a-z0-9]$")]
    private static partial Regex Key();

    /// <summary>
    /// Ends in an underscore or right after the slash, which is what a key put together at run time
    /// leaves behind as a literal.
    /// </summary>
    [GeneratedRegex(@"^[a-z_]+/(\w*_)?$")]
    private static partial Regex Beginning();

    [GeneratedRegex("[A-Z]*[a-z]+")]
    private static partial Regex Word();

    [GeneratedRegex(@"\{(\d+)\}")]
    private static partial Regex Place();
}
