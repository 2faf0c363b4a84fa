/*
 * Gathers the licence texts of a published program's packages and fonts in its "licences" folder.
 * Write moves the font texts there, has PackagesIn find the package folders from the build's
 * assets file, and groups them by what TextOf returns, so that one file serves all packages with
 * the same text. The texts kept in the repository have a relative path, so the tool has to run
 * from its root.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Emberhold.Tools;

/// <summary>What the game is built from, and on which terms: most licences ask that their text comes along.</summary>
internal static partial class Licences
{
    /// <summary>Packages that only name their licence leave its text to us. A copyright goes before each.</summary>
    private const string Texts = "tools/Pack/licences";

    /// <param name="assets">What the build has noted about its packages.</param>
    /// <param name="program">Where it has laid the program.</param>
    public static void Write(string assets, string program)
    {
        string folder = Directory.CreateDirectory(Path.Combine(program, "licences")).FullName;
        foreach (string font in Directory.GetFiles(Path.Combine(program, "Fonts"), "*.txt"))
            File.Move(font, Path.Combine(folder, $"Fonts.{Path.GetFileName(font)}"));
        // Parts of one package for several systems say the same.
        foreach (var same in PackagesIn(assets).GroupBy(TextOf))
        {
            // The first package names the file and all are listed on top: A and B with the same
            // text give A.txt, opening with "A, B".
            string[] names = [.. same.Select(package => SpecOf(package).Element("id")!.Value)];
            File.WriteAllText(Path.Combine(folder, names[0] + ".txt"), $"{string.Join(", ", names)}\n\n{same.Key}");
        }
    }

    private static IEnumerable<string> PackagesIn(string assets)
    {
        using var notes = JsonDocument.Parse(File.ReadAllBytes(assets));
        var root = notes.RootElement;
        string[] stores = [.. root.GetProperty("packageFolders").EnumerateObject().Select(store => store.Name)];
        var packages = root.GetProperty("libraries")
            .EnumerateObject()
            .Where(library => library.Value.GetProperty("type").ValueEquals("package"))
            .Select(library => library.Value.GetProperty("path").GetString()!);
        // The runtime comes from the list of downloads, where a version is a range: "[1.2.3,
        // 1.2.3]" becomes 1.2.3. Lower case matches the folder names in the package store.
        var framework = root.GetProperty("project")
            .GetProperty("frameworks")
            .EnumerateObject()
            .SelectMany(target => target.Value.GetProperty("downloadDependencies").EnumerateArray())
            .Select(part => (Name: part.GetProperty("name").GetString()!, Version: part.GetProperty("version").GetString()!))
            .Where(part => part.Name.Contains(".App.Runtime."))
            .Select(part => $"{part.Name.ToLowerInvariant()}/{part.Version.Trim('[', ']').Split(',')[0]}");
        // The spread runs the queries at once, which it must, as they read from a document that is
        // disposed on return. First throws if a package lies in none of the stores.
        return
        [
            .. packages
                .Concat(framework)
                .Select(path => stores.Select(store => Path.Combine(store, path)).First(Directory.Exists)),
        ];
    }

    private static string TextOf(string package)
    {
        string[] own = [.. Directory.GetFiles(package).Where(file => OwnText().IsMatch(Path.GetFileName(file))).Order()];
        IEnumerable<string> texts = own.Select(File.ReadAllText);
        // True if there is no such file or only notices. A notice doesn't replace the licence, so
        // the text for the one named in the spec goes before it.
        if (!Array.Exists(own, file => !Path.GetFileName(file).Contains("NOTICE")))
        {
            var spec = SpecOf(package);
            string holder = spec.Element("copyright")?.Value ?? $"Copyright {spec.Element("authors")!.Value}";
            texts = texts.Prepend(
                $"{holder}\n\n{File.ReadAllText(Path.Combine(Texts, spec.Element("license")!.Value + ".txt"))}"
            );
        }
        return string.Join("\n\n", texts);
    }

    private static XElement SpecOf(string package)
    {
        var spec = XDocument.Load(Directory.GetFiles(package, "*.nuspec")[0]).Root!;
        // Nuspec files may carry an XML namespace, and not always the same. Dropping it lets plain
        // names such as "id" find their elements.
        foreach (var element in spec.DescendantsAndSelf())
            element.Name = element.Name.LocalName;
        return spec.Element("metadata")!;
    }

    [GeneratedRegex("^(LICENSE|THIRD-PARTY|OFL)", RegexOptions.IgnoreCase)]
    private static partial Regex OwnText();
}
