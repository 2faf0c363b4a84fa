/*
 * Publishes the game for each wanted system and packs each result into an archive. In turn, Run
 * calls dotnet publish, Licences adds the licence texts, MacApp makes a bundle of the Mac
 * versions, and Pack writes the archive. The paths are relative, so it has to start in the root of
 * the repository. A failing publish ends the whole run, leaving the systems after it undone.
 */
using System.Diagnostics;
using System.Formats.Tar;
using System.IO.Compression;
using Emberhold.Art;
using Emberhold.Tools;

// Makes the game a thing to give to a friend who has no SDK: one archive for each system, from any of them, in out/.
//   ./pack             all systems
//   ./pack linux-x64   only this one
(string System, string Name)[] all =
[
    ("win-x64", "windows.zip"),
    ("linux-x64", "linux.tar.gz"),
    ("osx-arm64", "mac.tar.gz"),
    ("osx-x64", "mac-intel.tar.gz"),
];
// Checked before anything is written, so one misspelt system stops the run even if the others are
// known.
if (args.FirstOrDefault(word => !Array.Exists(all, one => one.System == word)) is { } unknown)
{
    Console.Error.WriteLine($"There is no archive for '{unknown}', only for {string.Join(", ", all.Select(one => one.System))}.");
    return 1;
}

// The version is this tool's own assembly version, cut to three parts. It goes into the archives'
// names and the Mac's Info.plist.
string version = typeof(Icons).Assembly.GetName().Version!.ToString(3),
    work = Path.GetFullPath("out/pack");
Directory.CreateDirectory(work);
LookBook art = new(Path.GetFullPath("src/Content/art"));
string icon = Path.Combine(work, "icon.ico");
File.WriteAllBytes(icon, Icons.ForWindows(art));

foreach (var (system, name) in all.Where(one => args.Length == 0 || args.Contains(one.System)))
{
    bool isMac = system.StartsWith("osx");
    string folder = Path.Combine(work, system),
        build = Path.Combine(folder, "build"),
        files = Path.Combine(folder, "files"),
        program = Path.Combine(files, isMac ? MacApp.Program : "Emberhold");
    // Pack takes every file it finds, so leftovers of an earlier run would end up in the archive.
    // The build folder stays.
    if (Directory.Exists(files))
        Directory.Delete(files, recursive: true);
    Run(
        "dotnet",
        "publish",
        "src/Desktop",
        "-c",
        "Release",
        "-r",
        system,
        "--self-contained",
        "--artifacts-path",
        build,
        "-o",
        program,
        "-p:IsGift=true",
        $"-p:ApplicationIcon={icon}",
        "-v",
        "q",
        "-nologo",
        "-clp:NoSummary"
    );
    // This has to come before MacApp.Finish, which moves the Fonts folder read here away from the
    // program, along with the licences.
    Licences.Write(Path.Combine(build, "obj", "Desktop", "project.assets.json"), program);
    if (isMac)
        MacApp.Finish(files, version, art);

    string archive = Path.GetFullPath($"out/Emberhold-{version}-{name}");
    Pack(archive, files);
    Console.WriteLine($"{Path.GetRelativePath(".", archive)}  {new FileInfo(archive).Length / 1e6:0.0} MB");
}
return 0;

// Programs keep their right to run, also when the archive is made where files have no such thing.
static void Pack(string archive, string folder)
{
    // In octal these are 644 and, with the right to run, 755.
    const UnixFileMode read = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.GroupRead | UnixFileMode.OtherRead;
    const UnixFileMode run = read | UnixFileMode.UserExecute | UnixFileMode.GroupExecute | UnixFileMode.OtherExecute;
    // Ordinal sorting keeps the order the same whatever the system's language. Names in archives
    // use forward slashes, also when packed on Windows.
    var files = Directory
        .GetFiles(folder, "*", SearchOption.AllDirectories)
        .Order(StringComparer.Ordinal)
        .Select(file => (Path: file, Name: Path.GetRelativePath(folder, file).Replace('\\', '/')));
    using var stream = File.Create(archive);
    if (archive.EndsWith(".zip"))
    {
        using ZipArchive zip = new(stream, ZipArchiveMode.Create);
        foreach (var (path, name) in files)
            zip.CreateEntryFromFile(path, name, CompressionLevel.SmallestSize);
        return;
    }
    using GZipStream packed = new(stream, CompressionLevel.SmallestSize);
    using TarWriter tar = new(packed);
    foreach (var (path, name) in files)
    {
        using var from = File.OpenRead(path);
        // A file named exactly Emberhold, in whichever folder, gets the right to run; the others
        // don't.
        tar.WriteEntry(
            new PaxTarEntry(TarEntryType.RegularFile, name)
            {
                DataStream = from,
                Mode = Path.GetFileName(name) == "Emberhold" ? run : read,
            }
        );
    }
}

static void Run(string program, params string[] words)
{
    using var process = Process.Start(program, words);
    process.WaitForExit();
    if (process.ExitCode != 0)
        Environment.Exit(process.ExitCode);
}
