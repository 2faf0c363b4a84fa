/*
 * Reads a Mixer by hand, without a sound device, and checks the level that comes out. Tone makes
 * clips of one constant level, so a single sample tells how loud everything is at that moment.
 * Time passes in the mixer when Hear reads from it, so calls to Play with no Hear between them
 * happen at the same instant. Waits before a check let a fade finish.
 */
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class MixerTests
{
    private readonly Mixer mixer = new();

    [Fact]
    public void Songs_cross_fade_and_go_on_where_they_were()
    {
        Clip first = Tone(0.5f, 10),
            second = Tone(0.25f, 10);
        mixer.PlaySong("first", first);
        Hear(1);
        Assert.Equal(0.5f, Hear(0.1f), 0.01f);
        mixer.PlaySong("second", second);
        // The new song counts as the current one at once, while the old one is still fading.
        Assert.Equal("second", mixer.Song);
        Hear(1);
        Assert.Equal(0.25f, Hear(0.1f), 0.01f);
    }

    [Fact]
    public void Voices_push_the_music_down_and_release_it()
    {
        mixer.PlaySong("song", Tone(0.5f, 10));
        Hear(1);
        // The voice itself is silent, so what is heard is the music pushed down by about 7 dB: 0.5
        // x 0.447 = 0.22.
        mixer.Play(Tone(0, 0.5f), SoundChannel.Voice, ducks: true);
        Hear(0.2f);
        Assert.Equal(0.5f * 0.447f, Hear(0.1f), 0.01f);
        Hear(1.5f);
        Assert.Equal(0.5f, Hear(0.1f), 0.01f);

        // A voice on a muted channel mustn't push the music down, since nobody would hear why.
        mixer.SetVolume(SoundChannel.Voice, 0);
        mixer.Play(Tone(0, 0.5f), SoundChannel.Voice, ducks: true);
        Assert.Equal(0.5f, Hear(0.2f), 0.01f);
    }

    [Fact]
    public void A_crowd_of_one_effect_is_thinned_and_softened()
    {
        var blow = Tone(0.2f, 1) with { Name = "blow" };
        Assert.NotEqual(0, mixer.Play(blow));
        // An id of 0 means that nothing was played. A clip of the same name at the same instant is
        // refused, and 0.1 s later it is let in again.
        Assert.Equal(0, mixer.Play(blow));
        Hear(0.1f);
        Assert.NotEqual(0, mixer.Play(blow));
        // The second blow is softened to 0.707, so both together give 0.2 x (1 + 0.707) = 0.34.
        Assert.Equal(0.2f * 1.707f, Hear(0.1f), 0.01f);
    }

    [Fact]
    public void A_fanfare_has_its_first_note_and_a_returning_song_fades_in()
    {
        mixer.PlaySong("fanfare", Tone(0.5f, 10));
        // The first song is at full level after 0.05 s, without a fade. When it comes back after
        // another song it must still be low at that point.
        Assert.Equal(0.5f, Hear(0.05f), 0.01f);
        mixer.PlaySong("other", Tone(0, 10));
        Hear(1);
        mixer.PlaySong("fanfare", Tone(0.5f, 10));
        Assert.InRange(Hear(0.05f), 0.01f, 0.1f);
    }

    [Fact]
    public void Much_at_once_steps_back_instead_of_being_cut_off()
    {
        mixer.PlaySong("song", Tone(0.3f, 10));
        // Different names keep the tones from being thinned out. Plainly added they would reach
        // 0.3 + 4 x 0.5 = 2.3, but the mixer holds the sum near 0.7 and lets the song return to
        // 0.3 afterwards.
        for (int i = 0; i < 4; i++)
            mixer.Play(Tone(0.5f, 0.5f) with { Name = $"{i}" });
        Assert.InRange(Hear(0.03f), 0.6f, 0.75f);
        Hear(1.5f);
        Assert.Equal(0.3f, Hear(0.01f), 0.01f);
    }

    [Fact]
    public void A_full_house_still_hears_a_tap()
    {
        // Twelve silent clips lasting 1 to 12 s fill the places. The tap gets in and the first
        // gives way, which is both the oldest and the one with the least left.
        int[] blows = [.. Enumerable.Range(0, 12).Select(i => mixer.Play(Tone(0, 1 + i) with { Name = $"{i}" }))];
        Assert.True(mixer.IsPlaying(mixer.Play(Tone(0.2f, 1) with { Name = "tap" })));
        Assert.Equal(blows[1..], blows.Where(mixer.IsPlaying));
    }

    [Fact]
    public void Channels_without_volume_are_silent_and_loops_stop_when_told()
    {
        int id = mixer.Play(Tone(0.5f, 0.1f), loops: true);
        // The clip lasts 0.1 s, so sound after 0.5 s shows that it loops.
        Assert.Equal(0.5f, Hear(0.5f), 0.01f);
        mixer.SetVolume(SoundChannel.Effects, 0);
        Assert.Equal(0, Hear(0.1f));
        // The volume is back before the stop, so the silence at the end can't come from the
        // channel.
        mixer.SetVolume(SoundChannel.Effects, 1);
        mixer.Stop(id);
        Hear(0.1f);
        Assert.False(mixer.IsPlaying(id));
        Assert.Equal(0, Hear(0.1f));
    }

    private static Clip Tone(float level, float seconds)
    {
        // Left and right samples alternate, hence twice as many as there are frames.
        var samples = new short[(int)(seconds * Mixer.Rate) * 2];
        Array.Fill(samples, (short)(level * short.MaxValue));
        return new("tone", samples, Ends: false);
    }

    /// <summary>The last sample after so many seconds.</summary>
    private float Hear(float seconds)
    {
        // 441 stereo frames, which is 0.01 s at 44.1 kHz and matches the step of the loop.
        var buffer = new float[882];
        // Stops at 0.001 and not at 0, because the rest left by float rounding could cause one
        // more read.
        for (float left = seconds; left > 0.001f; left -= 0.01f)
            mixer.Read(buffer);
        return buffer[^1];
    }
}
