/*
 * Reads the string literals out of the assembly that holds Character and checks that those shaped
 * like an effect name exist in the effect book.
 */
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Emberhold.Art;
using Emberhold.Units;

namespace Emberhold.Tests;

public sealed partial class EffectNameTests
{
    [GeneratedRegex("^(aura|beam|bolt|buff|burst|cone|debuff|fall|freeze|over|shot|slash|tick|zone)-[a-z{}-]+$")]
    private static partial Regex Name { get; }

    /// <summary>A misspelt effect shows something else, and nobody notices.</summary>
    [Fact]
    public void What_skills_name_is_drawn()
    {
        var drawn = new EffectBook(Path.Combine(ArtBaker.Book.Folder, "effects")).Names.ToHashSet();
        string[] named = [.. Texts(typeof(Character).Assembly.Location).Where(text => Name.IsMatch(text))];
        // If the pattern matched nothing, the comparison below would pass on an empty list.
        Assert.True(named.Length > 10);
        // A name with the placeholder is looked up in its fire form, so "bolt-{element}" needs
        // "bolt-fire".
        Assert.Equal([], named.Where(text => !drawn.Contains(text.Replace("{element}", "fire"))));
    }

    /// <summary>All that stands between quotes in the code.</summary>
    private static List<string> Texts(string assembly)
    {
        using PEReader file = new(File.OpenRead(assembly));
        var reader = file.GetMetadataReader();
        List<string> texts = [];
        // Offset 0 of the user string heap is the empty entry, so the walk starts at 1.
        for (var at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = reader.GetNextHandle(at))
            texts.Add(reader.GetUserString(at));
        return texts;
    }
}
