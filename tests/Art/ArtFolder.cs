/*
 * Climbs from the tests' own directory to the first parent that holds src/Content/art; at the root
 * GetParent gives null, and the search ends with an exception.
 */
namespace Emberhold.Tests;

/// <summary>The art as it lies in the repository.</summary>
internal static class ArtFolder
{
    public static string Path { get; } = Find(AppContext.BaseDirectory);

    private static string Find(string from) =>
        System.IO.Path.Combine(from, "src", "Content", "art") is var art && Directory.Exists(art)
            ? art
            : Find(
                Directory.GetParent(from)?.FullName
                    ?? throw new DirectoryNotFoundException("The tests don't lie in the repository.")
            );
}
