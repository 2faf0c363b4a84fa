using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Emberhold.Art;

/// <summary>A mistake in a data file. It names the file and the line, so that it can be mended without a search.</summary>
public sealed class FaultyFile(string file, int line, string message, Exception? inner = null)
    : FormatException($"{file}{(line > 0 ? $", line {line}" : "")}: {message}", inner)
{
    /// <summary>What reading a file can stumble over when its author made a mistake.</summary>
    public static bool Explains(Exception e) =>
        e
            is FormatException
                or IndexOutOfRangeException
                or KeyNotFoundException
                or ArgumentException
                or OverflowException
                or InvalidOperationException
                or NullReferenceException;
}

/// <summary>The words and numbers of data files.</summary>
public static class Text
{
    public static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw new FormatException($"'{text}' is no number.");

    public static string[] Words(string line) => line.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The same for the same texts, today and tomorrow.</summary>
    public static string Fingerprint(IEnumerable<string> texts) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', texts))));

    /// <summary>
    /// The rows of a table with tabs between their cells, without its head
    /// and its comments. A faulty row is reported and costs only itself.
    /// </summary>
    public static IEnumerable<T> Rows<T>(string file, Func<string[], T> read, Action<string> report)
        where T : class
    {
        string name = $"{Path.GetFileName(Path.GetDirectoryName(file))}/{Path.GetFileName(file)}";
        if (!File.Exists(file))
        {
            report($"{name} is missing.");
            yield break;
        }
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            if (++number == 1 || line.Length == 0 || line[0] == '#')
                continue;
            T? row = null;
            try
            {
                row = read(line.Split('\t'));
            }
            catch (Exception e) when (FaultyFile.Explains(e))
            {
                report(new FaultyFile(name, number, e.Message).Message);
            }
            if (row != null)
                yield return row;
        }
    }
}
