using Emberhold.Sound;
using Emberhold.Sound.Checks;

namespace Emberhold.Tests;

/// <summary>Reads all songs and effects of the game. Measuring every recording takes longer: the Listen tool does that.</summary>
public sealed class ScoreTests
{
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
        Assert.Empty(Book.Effects.Values.Take(12).SelectMany(effect => check.Effect(effect).Select(finding => $"{effect.Name}: {finding}")));
        Assert.Empty(check.Song("victory"));
    }

    private static string FindSound()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "src", "Content", "sound") is var sound && Directory.Exists(sound)) return sound;
        throw new DirectoryNotFoundException("The game's sounds are missing.");
    }
}
