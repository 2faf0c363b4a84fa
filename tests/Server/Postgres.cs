using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

[assembly: AssemblyFixture(typeof(Emberhold.Tests.Postgres))]

namespace Emberhold.Tests;

/// <summary>
/// The tests' own PostgreSQL, in a folder and on a port of its own.
/// It starts when the first test asks for it, and ends with the last.
/// </summary>
public sealed class Postgres : IDisposable
{
    /// <summary>It refuses to run as root, and has a user of its own for that.</summary>
    private const string User = "postgres";

    private readonly string folder = Path.Combine(Path.GetTempPath(), $"emberhold-postgres-{Guid.NewGuid():N}");
    private readonly Lazy<int> port;
    private int databases;

    public Postgres() => port = new(Start);

    /// <summary>Debian keeps them out of the way, each version by itself.</summary>
    private static readonly string? Programs = (
        Directory.Exists("/usr/lib/postgresql")
            ? Directory.GetDirectories("/usr/lib/postgresql").Order().Reverse().Select(version => Path.Combine(version, "bin"))
            : []
    )
        .Concat((Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator))
        .FirstOrDefault(place => File.Exists(Path.Combine(place, "initdb")));

    /// <summary>The way to a new and empty database.</summary>
    public string Create()
    {
        Assert.SkipWhen(Programs == null, "PostgreSQL isn't installed here.");
        string name = $"test_{Interlocked.Increment(ref databases)}";
        Run("createdb", "-h", "127.0.0.1", "-p", $"{port.Value}", "-U", "emberhold", name);
        return $"Host=127.0.0.1;Port={port.Value};Username=emberhold;Database={name}";
    }

    /// <param name="way">"fast" lets everybody finish, "immediate" is a crash.</param>
    public void Stop(string way = "fast") => Run("pg_ctl", "-D", folder, "-m", way, "-w", "stop");

    public void GoOn() => Open(port.Value);

    public void Dispose()
    {
        if (!port.IsValueCreated)
            return;
        Stop("immediate");
        Directory.Delete(folder, recursive: true);
    }

    private int Start()
    {
        using TcpListener free = new(IPAddress.Loopback, 0);
        free.Start();
        int found = ((IPEndPoint)free.LocalEndpoint).Port;
        free.Stop();
        Run("initdb", "-D", folder, "-U", "emberhold", "-A", "trust", "-E", "UTF8", "--locale=C", "--no-sync");
        Open(found);
        return found;
    }

    private void Open(int at) =>
        Run(
            "pg_ctl",
            "-D",
            folder,
            "-l",
            Path.Combine(folder, "log"),
            "-w",
            "-o",
            $"-p {at} -h 127.0.0.1 -k {folder} -F -N 300",
            "start"
        );

    private static void Run(string program, params string[] words)
    {
        string[] whole = [Path.Combine(Programs!, program), .. words];
        if (Environment.IsPrivilegedProcess)
            whole = ["runuser", "-u", User, "--", .. whole];
        using var process = Process.Start(
            new ProcessStartInfo(whole[0], whole[1..])
            {
                WorkingDirectory = Path.GetTempPath(),
                RedirectStandardError = true,
                RedirectStandardOutput = true,
            }
        )!;
        // The database itself goes on and holds both ends open.
        process.WaitForExit();
        Assert.True(process.ExitCode == 0, $"{program} failed");
    }
}
