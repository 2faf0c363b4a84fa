namespace Emberhold.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>What the engine and the game have to report. Whoever wants to hear it listens to <see cref="Written"/>.</summary>
public static class Log
{
    /// <summary>Level, text, and who said it. Any thread may write.</summary>
    public static event Action<LogLevel, string, object?>? Written;

    /// <summary>The least that also goes to the console.</summary>
    public static LogLevel Console { get; set; } = LogLevel.Warning;

    public static void Info(string text, object? source = null) => Write(LogLevel.Info, text, source);

    public static void Warning(string text, object? source = null) => Write(LogLevel.Warning, text, source);

    public static void Error(string text, object? source = null) => Write(LogLevel.Error, text, source);

    public static void Exception(Exception e, object? source = null) => Write(LogLevel.Exception, e.ToString(), source);

    private static void Write(LogLevel level, string text, object? source)
    {
        if (level >= Console)
        {
            // Some desktops write this into a file. When its disk is full the game goes on all the same.
            try
            {
                System.Console.Error.WriteLine(source == null ? $"{level}: {text}" : $"{level} in {source}: {text}");
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException) { }
        }
        Written?.Invoke(level, text, source);
    }
}
