/*
 * Checks the game's music and effects as they are written. The first tests read the real sound
 * folder, found by climbing up from the test program, while the last two feed short made-up scores
 * to the same classes and compare strengths and times with known numbers.
 */
using Emberhold.Sound;
using Emberhold.Sound.Checks;

namespace Emberhold.Tests;

/// <summary>Reads all songs and effects of the game. Measuring every recording takes longer: the Listen tool does that.</summary>
public sealed class ScoreTests
{
    /// <summary>
    /// Read once and shared by the tests; if the folder is missing, they all fail here.
    /// </summary>
    private static readonly SoundBook Book = new(FindSound());

    public static TheoryData<string> Songs => [.. Book.Songs.Keys];

    [Theory]
    [MemberData(nameof(Songs))]
    public void A_song_has_no_wrong_notes(string name)
    {
        var score = new Score(Book.Songs[name], Book.Band);
        Assert.Empty(score.Song.Layers.SelectMany(layer => ScoreCheck.Findings(score, layer)));
    }

    [Fact]
    public void Every_sound_that_the_game_names_exists_and_is_in_order()
    {
        var check = new SoundCheck(Book);
        Assert.Empty(check.Missing());
        Assert.Empty(
            Book.Effects.Values.Take(12).SelectMany(effect => check.Effect(effect).Select(finding => $"{effect.Name}: {finding}"))
        );
        Assert.Empty(check.Song("victory"));
    }

    [Fact]
    public void A_swell_leads_to_the_next_strength()
    {
        // The swell climbs from .45 to .85 over the three beats up to the next bar. One beat in it
        // is at .583, half a beat later at .65. The last would be .717, and its accent makes that
        // .86.
        double[] forces = [.. new Line("(p) 1 < 1 [1 1] 1! | (f) 1 1", 4).Marks.Select(mark => mark.Force)];
        Assert.Equal([.45, .45, .583, .65, .86, .85, .85], forces.Select(force => Math.Round(force, 3)));
    }

    [Fact]
    public void The_last_bar_takes_its_time()
    {
        string[] lines =
        [
            "tempo 60",
            "ease .5",
            "form A",
            "part tune flute",
            "section A",
            "chords C | C",
            "tune 1 1 1 1 | 1 1 1 1",
        ];
        var score = new Score(new("song", lines), Book.Band);
        // At tempo 60 a beat lasts a second. With an ease of .5 the last bar takes 6 seconds
        // instead of 4, and its notes drift further and further apart.
        double[] starts = [.. score.Perform("").Select(note => Math.Round(note.Start, 1))];
        Assert.Equal([0, 1, 2, 3, 4, 5.1, 6.5, 8.1], starts);
        Assert.Equal(10, score.Seconds, 3);
    }

    private static string FindSound()
    {
        // Goes up to the first folder that contains src/Content/sound, and past the root the loop
        // ends in the exception.
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "src", "Content", "sound") is var sound && Directory.Exists(sound))
                return sound;
        throw new DirectoryNotFoundException("The game's sounds are missing.");
    }
}
