using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>How an item looks: its glyph in its own colours, the grade of its frame from 1 to 6, and for a class the element of its medallion.</summary>
public sealed record IconLook(string Glyph, IReadOnlyDictionary<string, SKColor> Colours, int Grade = 1, string? Element = null);

/// <summary>Finds icons by their key, "IconGears/600100", or simply by their glyph, "gem".</summary>
public sealed class IconBook
{
    private static readonly Dictionary<string, SKColor> None = [];

    private readonly Dictionary<string, IconLook> icons = [];

    public IconBook(string file)
    {
        foreach (string[] row in File.ReadLines(file).Skip(1).Where(line => line.Length > 0 && line[0] != '#').Select(line => line.Split('\t')))
        {
            string[] colours = row[2].Split(' ', StringSplitOptions.RemoveEmptyEntries), treatment = row[3].Split(' ');
            var look = new IconLook("glyph/" + row[1], None);
            if (treatment[0] == "medallion") look = look with { Element = colours[0] };
            else look = look with { Colours = colours.Chunk(2).ToDictionary(pair => pair[0], pair => pair[1].ToColour()) };
            if (treatment[0] == "frame") look = look with { Grade = int.Parse(treatment[1]) };
            icons[row[0]] = look;
            icons.TryAdd(row[1], look);
        }
    }

    public IconLook this[string name] => icons.TryGetValue(name, out var look) ? look : new("glyph/" + name, None);
}
