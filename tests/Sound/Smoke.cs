/*
 * Passes when the test assembly exists as a file on disk.
 */
namespace Emberhold.Tests;

public sealed class Smoke
{
    [Fact]
    public void Runs() => Assert.True(File.Exists(typeof(Smoke).Assembly.Location));
}
