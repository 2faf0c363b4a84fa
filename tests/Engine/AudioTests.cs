/*
 * Checks that a Tap played soon after the start really comes out of the mixer. One instrument and
 * two effects are written to a temporary folder, Audio is opened on them, and the mixer is read by
 * hand.
 */
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class AudioTests
{
    [Fact]
    public async Task The_first_tap_is_heard()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Directory.CreateDirectory(Path.Combine(folder, "songs"));
        File.WriteAllText(Path.Combine(folder, "instruments.txt"), "tok trim -10\n  struck 1:1:.1");
        File.WriteAllText(
            Path.Combine(folder, "effects.txt"),
            "Tap loud -20 takes 2\n  0 tok C5 .05\nNext loud -20 takes 9\n  0 tok C5 .05"
        );
        using var library = new SoundLibrary(folder, Path.Combine(folder, "cache"));
        Audio.Open(library);
        // Taps come first, so they are ready when the others are, but for one that a worker still holds.
        await Task.WhenAll(Enumerable.Range(0, 9).Select(take => library.Effect("Next", take)));
        // Tap may still be in work when the takes of Next are done.
        await Task.Delay(200);
        Audio.Play("Tap");
        // Two floats make a stereo frame, so this is 1000 frames, about 23 ms at 44.1 kHz: a tap
        // that starts late fails too.
        var heard = new float[2000];
        Audio.Mixer.Read(heard);
        Assert.True(heard.Max() > 0.01f);
        Directory.Delete(folder, recursive: true);
    }
}
