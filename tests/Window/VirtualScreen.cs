using System.Buffers.Binary;
using System.Diagnostics;

namespace Emberhold.Tests;

/// <summary>A screen in memory, with a mouse and keys of its own: tests tap while their author goes on typing.</summary>
internal sealed class VirtualScreen : IDisposable
{
    public const int Width = 540,
        Height = 960;

    private readonly string folder = Directory.CreateTempSubdirectory("emberhold-screen").FullName;
    private readonly Process server;
    private readonly string display;

    /// <summary>Where the game writes what can be tapped.</summary>
    public string Probe { get; set; } = "";

    public VirtualScreen()
    {
        Assert.SkipUnless(HasProgram("Xvfb") && HasProgram("xdotool"), "The window's tests need Xvfb and xdotool.");
        server = Process.Start(
            new ProcessStartInfo(
                "Xvfb",
                ["-displayfd", "1", "-screen", "0", $"{Width}x{Height}x24", "-fbdir", folder, "-nolisten", "tcp"]
            )
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            }
        )!;
        display = ":" + server.StandardOutput.ReadLine();
    }

    public void Dispose()
    {
        server.Kill();
        server.WaitForExit();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Starts one of our programs on this screen, with what it saves in a folder of
    /// its own. EMBERHOLD_GIFT names another one to be tested: what ./pack made.
    /// </summary>
    public Process Start(string program, string data, params string[] words)
    {
        ProcessStartInfo start = new("dotnet", [Path.Combine(AppContext.BaseDirectory, program), .. words])
        {
            RedirectStandardError = true,
        };
        if (Environment.GetEnvironmentVariable("EMBERHOLD_GIFT") is { Length: > 0 } gift)
        {
            // What players are given finds no other program to help it.
            start.FileName = gift;
            start.ArgumentList.RemoveAt(0);
            foreach (string name in start.Environment.Keys.Where(name => name == "PATH" || name.StartsWith("DOTNET")).ToArray())
                start.Environment.Remove(name);
        }
        start.Environment["DISPLAY"] = display;
        start.Environment["EMBERHOLD_DATA"] = data;
        start.Environment["EMBERHOLD_PROBE"] = Probe;
        // The game would speak the language of whoever runs the tests.
        start.Environment["LC_ALL"] = "en";
        start.Environment.Remove("WAYLAND_DISPLAY");
        return Process.Start(start)!;
    }

    /// <summary>Moves the mouse, presses keys: in the words of xdotool.</summary>
    public void Do(params string[] words)
    {
        ProcessStartInfo start = new("xdotool", words);
        start.Environment["DISPLAY"] = display;
        using var process = Process.Start(start)!;
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
    }

    /// <summary>A quick tap, down and up at once.</summary>
    public void Tap(int x, int y) => Do("mousemove", $"{x}", $"{y}", "click", "1");

    /// <summary>The picture on the screen, as 0xRRGGBB.</summary>
    public int[] Look()
    {
        using var stream = new FileStream(
            Path.Combine(folder, "Xvfb_screen0"),
            FileMode.Open,
            FileAccess.Read,
            FileShare.ReadWrite
        );
        byte[] dump = new byte[stream.Length];
        stream.ReadExactly(dump);
        int Word(int at) => BinaryPrimitives.ReadInt32BigEndian(dump.AsSpan(at * 4));
        int first = Word(0) + Word(19) * 12,
            line = Word(12);
        int[] picture = new int[Width * Height];
        for (int i = 0; i < picture.Length; i++)
            picture[i] = BinaryPrimitives.ReadInt32LittleEndian(dump.AsSpan(first + i / Width * line + i % Width * 4)) & 0xFFFFFF;
        return picture;
    }

    private static bool HasProgram(string name) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "")
            .Split(Path.PathSeparator)
            .Any(folder => File.Exists(Path.Combine(folder, name)));
}
