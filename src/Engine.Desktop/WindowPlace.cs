using System.Text.Json;
using Microsoft.Xna.Framework;

namespace Emberhold.Engine.Desktop;

/// <summary>Where the player left the window. A maximised one, and one that fills the screen, comes back from there to this place.</summary>
internal readonly record struct WindowPlace(
    int X,
    int Y,
    int Width,
    int Height,
    bool IsMaximised = false,
    bool IsFullScreen = false
)
{
    /// <summary>So much of its upper edge must be in sight: there it is taken and moved.</summary>
    private const int Handle = 80;

    /// <summary>Null when nobody has left one there, or nobody understands it.</summary>
    public static WindowPlace? Read(string folder)
    {
        try
        {
            return File.Exists(FileIn(folder)) ? JsonSerializer.Deserialize<WindowPlace>(File.ReadAllText(FileIn(folder))) : null;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The window's place is forgotten: {e.Message}", nameof(WindowPlace));
            return null;
        }
    }

    public void Write(string folder)
    {
        try
        {
            File.WriteAllText(FileIn(folder), JsonSerializer.Serialize(this));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The window's place isn't kept: {e.Message}", nameof(WindowPlace));
        }
    }

    /// <summary>The same place, no larger than its monitor. Null when that is gone.</summary>
    public WindowPlace? On(IEnumerable<Rectangle> monitors)
    {
        Rectangle edge = new(X, Y, Width, Handle);
        foreach (var monitor in monitors)
            if (Rectangle.Intersect(monitor, edge) is { Width: >= Handle, Height: > 0 })
                return this with { Width = Math.Min(Width, monitor.Width), Height = Math.Min(Height, monitor.Height) };
        return null;
    }

    private static string FileIn(string folder) => Path.Combine(folder, "window.json");
}
