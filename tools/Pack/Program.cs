using System.Diagnostics;
using System.Formats.Tar;
using System.IO.Compression;
using Emberhold.Art;
using Emberhold.Tools;

// Makes the game a thing to give to a friend who has no SDK: one archive for each system, from any of them, in out/.
//   ./pack             all systems
//   ./pack linux-x64   only this one
(string System, string Name)[] all = [("win-x64", "windows"), ("linux-x64", "linux"), ("osx-arm64", "mac")];
if (args.FirstOrDefault(word => !Array.Exists(all, one => one.System == word)) is { } unknown)
{
    Console.Error.WriteLine($"There is no archive for '{unknown}', only for {string.Join(", ", all.Select(one => one.System))}.");
    return 1;
}

string version = typeof(Icons).Assembly.GetName().Version!.ToString(3),
    work = Path.GetFullPath("out/pack");
Directory.CreateDirectory(work);
LookBook art = new(Path.GetFullPath("src/Content/art"));
string icon = Path.Combine(work, "icon.ico");
File.WriteAllBytes(icon, Icons.ForWindows(art));

foreach (var (system, name) in all.Where(one => args.Length == 0 || args.Contains(one.System)))
{
    string folder = Path.Combine(work, system),
        files = Path.Combine(folder, "files");
    if (Directory.Exists(files))
        Directory.Delete(files, recursive: true);
    using (
        var build = Process.Start(
            "dotnet",
            [
                "publish",
                "src/Desktop",
                "-c",
                "Release",
                "-r",
                system,
                "--self-contained",
                "--artifacts-path",
                Path.Combine(folder, "build"),
                "-o",
                files,
                "-p:IsGift=true",
                $"-p:ApplicationIcon={icon}",
                "-v",
                "q",
                "-nologo",
                "-clp:NoSummary",
            ]
        )
    )
    {
        build.WaitForExit();
        if (build.ExitCode != 0)
            return build.ExitCode;
    }
    string archive = Path.GetFullPath($"out/Emberhold-{version}-{name}" + (name == "windows" ? ".zip" : ".tar.gz"));
    if (name == "mac")
        Pack(
            archive,
            files,
            "Emberhold.app/Contents/MacOS/",
            [
                ("Emberhold.app/Contents/Info.plist", Icons.MacPlist(version)),
                ("Emberhold.app/Contents/Resources/icon.icns", Icons.ForMac(art)),
            ]
        );
    else
        Pack(archive, files, "Emberhold/", []);
    Console.WriteLine($"{Path.GetRelativePath(".", archive)}  {new FileInfo(archive).Length / 1e6:0.0} MB");
}
return 0;

// Programs keep their right to run, also when the archive is made where files have no such thing.
static void Pack(string archive, string folder, string under, (string Name, byte[] Bytes)[] more)
{
    const UnixFileMode read = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.GroupRead | UnixFileMode.OtherRead;
    const UnixFileMode run = read | UnixFileMode.UserExecute | UnixFileMode.GroupExecute | UnixFileMode.OtherExecute;
    var files = Directory
        .GetFiles(folder, "*", SearchOption.AllDirectories)
        .Order(StringComparer.Ordinal)
        .Select(file =>
            (Name: under + Path.GetRelativePath(folder, file).Replace('\\', '/'), Open: (Func<Stream>)(() => File.OpenRead(file)))
        )
        .Concat(more.Select(file => (file.Name, Open: (Func<Stream>)(() => new MemoryStream(file.Bytes)))));
    using var stream = File.Create(archive);
    if (archive.EndsWith(".zip"))
    {
        using ZipArchive zip = new(stream, ZipArchiveMode.Create);
        foreach (var (name, open) in files)
        {
            using Stream from = open(),
                to = zip.CreateEntry(name, CompressionLevel.SmallestSize).Open();
            from.CopyTo(to);
        }
        return;
    }
    using GZipStream packed = new(stream, CompressionLevel.SmallestSize);
    using TarWriter tar = new(packed);
    foreach (var (name, open) in files)
    {
        using var from = open();
        tar.WriteEntry(
            new PaxTarEntry(TarEntryType.RegularFile, name)
            {
                DataStream = from,
                Mode = Path.GetFileName(name) == "Emberhold" ? run : read,
            }
        );
    }
}
