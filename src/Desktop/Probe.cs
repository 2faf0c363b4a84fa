namespace Emberhold.Desktop;

/// <summary>
/// Writes down, a few times a second, which view is on top and what can be tapped where, in pixels of the
/// window: for tests that play the game with a mouse. It runs only when EMBERHOLD_PROBE names a file.
/// </summary>
internal static class Probe
{
    private const float Pause = 0.25f;

    public static async Task Run(string file)
    {
        while (true)
        {
            await Wait.RealSeconds(Pause);
            string view = Navigator.Main.TopModal?.Key ?? Navigator.Main.Screen?.Key ?? "";
            string next = file + ".next";
            await File.WriteAllLinesAsync(
                next,
                Check
                    .Reachable()
                    .Where(place => place.Name != "")
                    .Select(place => $"{place.At.X * Ui.Density:0} {place.At.Y * Ui.Density:0} {place.Name}")
                    .Prepend(view)
            );
            // Whoever reads never finds half of it.
            File.Move(next, file, overwrite: true);
        }
    }
}
