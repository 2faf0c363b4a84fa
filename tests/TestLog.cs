using System.Runtime.CompilerServices;
using System.Text;

namespace Emberhold.Tests;

/// <summary>What is logged belongs to the test that runs, and is shown only when that fails.</summary>
internal sealed class TestLog(TextWriter console) : TextWriter
{
    public override Encoding Encoding => console.Encoding;

    [ModuleInitializer]
    internal static void Open() => Console.SetError(new TestLog(Console.Error));

    public override void Write(char letter) => console.Write(letter);

    public override void WriteLine(string? text)
    {
        try
        {
            if (TestContext.Current.TestOutputHelper is { } output)
                output.WriteLine(text ?? "");
            else
                console.WriteLine(text);
        }
        // A worker had more to say than its test had time.
        catch (InvalidOperationException) { }
    }
}
