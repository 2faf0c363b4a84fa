using System.Collections.Concurrent;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// How an item looks: its glyph in its own colours, the grade of its frame from 1 to 6, for skills
/// and classes the element of their medallion, and for heroes, pets and eidolons whose face it is.
/// </summary>
public sealed record IconLook(
    string Glyph,
    IReadOnlyDictionary<string, SKColor> Colours,
    int Grade = 1,
    string? Element = null,
    string? Unit = null
);

/// <summary>
/// Finds icons by their key: "IconGears/600100", "IconSkillHeroes/skill_3001_0",
/// "AvatarHeroes/3001", or simply their glyph, "gem".
/// </summary>
public sealed class IconBook
{
    private static readonly Dictionary<string, SKColor> None = [];

    private readonly ConcurrentDictionary<string, IconLook> icons = [];

    public IconBook(string folder, Action<string> report)
    {
        foreach (var (key, look) in Text.Rows(Path.Combine(folder, "icons-items.tsv"), Read, report))
        {
            icons[key] = look;
            icons.TryAdd(look.Glyph["glyph/".Length..], look);
        }
        foreach (
            var (key, look) in Text.Rows(
                Path.Combine(folder, "icons-skills.tsv"),
                row =>
                    Tuple.Create(
                        $"skill_{row[0]}_{int.Parse(row[1]) - 1}",
                        new IconLook("glyph/" + row[2], None, Element: row[3])
                    ),
                report
            )
        )
            icons[key] = look;
    }

    public IconLook this[string name] => icons.TryGetValue(name, out var look) ? look : icons.GetOrAdd(name, Find(name));

    /// <summary>Skills lie in a folder for each kind of unit, which makes no difference here.</summary>
    private IconLook Find(string name)
    {
        int cut = name.IndexOf('/');
        if (name.StartsWith("Avatar") && cut > 0)
            return new("", None, Unit: name[(cut + 1)..]);
        return name.StartsWith("IconSkill") && cut > 0 && icons.TryGetValue(name[(cut + 1)..], out var skill)
            ? skill
            : new("glyph/" + name, None);
    }

    private static Tuple<string, IconLook> Read(string[] row)
    {
        string[] colours = Text.Words(row[2]),
            treatment = row[3].Split(' ');
        var look = new IconLook("glyph/" + row[1], None);
        if (treatment[0] == "medallion")
            look = look with { Element = colours[0] };
        else
            look = look with { Colours = colours.Chunk(2).ToDictionary(pair => pair[0], pair => pair[1].ToColour()) };
        if (treatment[0] == "frame")
            look = look with { Grade = int.Parse(treatment[1]) };
        return Tuple.Create(row[0], look);
    }
}
