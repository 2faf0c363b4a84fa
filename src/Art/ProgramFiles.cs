namespace Emberhold.Art;

/// <summary>What comes along with the program: beside it, and on a Mac where its apps keep all that is no code.</summary>
public static class ProgramFiles
{
    private static readonly string Resources = Path.Combine(AppContext.BaseDirectory, "..", "Resources");

    private static readonly string Home = Directory.Exists(Resources) ? Path.GetFullPath(Resources) : AppContext.BaseDirectory;

    public static string PathOf(params string[] names) => Path.Combine([Home, .. names]);

    public static string Font(string name) => PathOf("Fonts", name + ".ttf");
}
