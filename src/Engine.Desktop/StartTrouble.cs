using System.ComponentModel;
using System.Diagnostics;
using System.Reflection;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Emberhold.Engine.Desktop;

/// <summary>Tells the player why there is no window: most see no console.</summary>
internal static partial class StartTrouble
{
    private const uint ErrorIcon = 0x10;

    public static void Tell(WindowOptions options, Exception e, bool hasScreen)
    {
        string why =
            e is NoSuitableGraphicsDeviceException
                ? "No window can be opened here. The game needs a screen, and a graphics driver with OpenGL 3 or later."
                : "The game can't start.";
        // What is only wrapped up says nothing by itself; otherwise the last to pass it on knows best what was wanted.
        var told = e;
        while (
            told is AggregateException or TypeInitializationException or TargetInvocationException
            && told.InnerException is { } inner
        )
            told = inner;
        string more = Write(options.Folder, e) is { } file ? $"\n\nMore about it: {file}" : "";
        Log.Error($"{why} {told.Message}{more.Replace("\n\n", " ")}", options.Title);
        Log.Info(e.ToString(), options.Title);
        if (hasScreen)
            Show(options.Title, $"{why}\n\n{told.Message}{more}");
    }

    /// <summary>Answers where the story lies; null when there is no place for it.</summary>
    private static string? Write(string folder, Exception e)
    {
        if (folder == "")
            return null;
        string file = Path.Combine(folder, "start-failed.txt");
        try
        {
            Directory.CreateDirectory(folder);
            File.WriteAllText(file, $"{DateTime.Now:s} {RuntimeInformation.OSDescription}\n{e}\n");
            return file;
        }
        catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>When the window's own library is what is missing, or finds no letters, the system has to help.</summary>
    private static void Show(string title, string text)
    {
        try
        {
            if (Sdl.ShowError(title, text))
                return;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
        if (OperatingSystem.IsWindows())
            ShowMessage(0, text, title, ErrorIcon);
        else
            _ =
                Ask("zenity", "--error", "--no-markup", "--title", title, "--text", text)
                || Ask("kdialog", "--title", title, "--error", text)
                || Ask("xmessage", "-center", text);
    }

    /// <summary>False when the system has no such program.</summary>
    private static bool Ask(string program, params string[] words)
    {
        try
        {
            using var box = Process.Start(program, words);
            box.WaitForExit();
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowMessage(nint window, string text, string title, uint kind);
}
