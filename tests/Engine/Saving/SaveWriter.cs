/*
 * Runs the test assembly a second time as a process that commits in a loop and prints each number.
 * Start passes the save's path in an environment variable; in the child the module initializer
 * finds it and loops before any test code can run, while in an ordinary run it returns at once.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using Emberhold.Engine;

namespace Emberhold.Tests;

/// <summary>Another process that saves without end, to be killed: this same program, told so by its environment.</summary>
internal static class SaveWriter
{
    private const string Variable = "EMBERHOLD_TEST_SAVES";

    /// <summary>Every value that it prints was committed before.</summary>
    public static Process Start(string path, string shell = "exec")
    {
        // With exec the shell becomes the writer, so a kill hits the writer itself.
        var start = new ProcessStartInfo("/bin/sh", ["-c", $"{shell} dotnet {typeof(SaveWriter).Assembly.Location}"])
        {
            RedirectStandardOutput = true,
        };
        start.Environment[Variable] = path;
        start.Environment["DOTNET_EnableWriteXorExecute"] = "0";
        return Process.Start(start)!;
    }

    [ModuleInitializer]
    internal static void RunWhenAsked()
    {
        if (Environment.GetEnvironmentVariable(Variable) is not { } path)
            return;
        var store = new SaveStore(path, "password");
        string filler = new('x', 20_000);
        for (int i = int.Parse(store.Read("count") ?? "0") + 1; ; i++)
        {
            store.Write("count", $"{i}");
            // Eight keys are used in turn, so the save stops growing at roughly 160,000 characters
            // of filler.
            store.Write("filler" + i % 8, filler);
            try
            {
                store.Commit();
                Console.WriteLine(i);
            }
            catch (Exception)
            {
                Console.WriteLine("full");
                Environment.Exit(0);
            }
        }
    }
}
