using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;

namespace Emberhold.Shared;

/// <summary>Which song and which sound belong to what happens. Without sound on the machine nothing here fails.</summary>
public static class SoundManager
{
    private const int EveningFrom = 19,
        MorningFrom = 7;

    public static void PlaySound(SoundType sound)
    {
        if (sound != SoundType.None)
            Audio.Play(sound.ToString());
    }

    /// <summary>A hero, a pet or an eidolon says hello. Whoever spoke before stops.</summary>
    /// <param name="id">That of an outfit asks for what its hero says in it, where it has lines of its own.</param>
    public static void PlayVoice(int id)
    {
        if (Utils.IsIdEidolon(id))
            Audio.Speak($"eidolon-{id}");
        else if (Utils.IsIdPet(id))
            Audio.Speak("voice-pet");
        else if (Utils.IsIdHero(id))
            Audio.Speak(VoiceOf(Tables.GetHeroStatsBaseInfo(id)?.Voice ?? Voice.None));
        else if (Audio.Has($"voice-{id}"))
            Audio.Speak($"voice-{id}");
        else if (Utils.IsIdHero(id / 1000))
            PlayVoice(id / 1000);
    }

    /// <summary>The sound of a voice, by name.</summary>
    public static string VoiceOf(Voice voice) => $"voice-{voice}".ToLowerInvariant();

    /// <summary>The town by day or in the evening, or the season that is being kept.</summary>
    public static void PlayMusicMenu()
    {
        var events = EventOnlineService.Instance;
        var season = Array.Find(Festival.All, one => one.IsHeardInTown && events.IsInit && events.CheckEventOnlineOpen(one.Type));
        Audio.PlayMusic(
            season != null ? season.Song
            : Time.WallClock().ToLocalTime().Hour is >= MorningFrom and < EveningFrom ? "town-day"
            : "town-evening"
        );
    }

    /// <summary>The song of a place, for as long as it is open.</summary>
    public static void PlayMusicIn(string song, Lifetime visit)
    {
        string? before = Audio.Song;
        Audio.PlayMusic(song);
        visit.OnEnd(() =>
        {
            // Somebody may have left for a battle, which has its own.
            if (Audio.Song == song && before != null)
                Audio.PlayMusic(before);
        });
    }

    public static void PlayMusicMap(string song) => Audio.PlayMusic(song);

    /// <summary>How a battle ended. Who stays longer than that song lasts hears what is played at home.</summary>
    public static async Task PlayMusicResult(bool isWin, Lifetime visit)
    {
        string song = isWin ? "victory" : "defeat";
        Audio.PlayMusic(song, restart: true);
        do await Wait.RealSeconds(1, visit.Token);
        while (Audio.Mixer.Song != null);
        if (Audio.Song == song)
            PlayMusicMenu();
    }

    /// <summary>Takes over what the player has set. Volume 0 is off.</summary>
    public static void UpdateData()
    {
        var settings = Player.SettingUserData;
        Audio.Mixer.SetVolume(SoundChannel.Music, settings.MusicVolume);
        foreach (var channel in new[] { SoundChannel.Effects, SoundChannel.Voice, SoundChannel.Environment })
            Audio.Mixer.SetVolume(channel, settings.SoundVolume);
    }
}

public static class SoundSettings
{
    extension<T>(T widget)
        where T : Widget
    {
        /// <summary>The sound of its tap instead of the usual one.</summary>
        public T Sounds(SoundType sound) => widget.Sounds(sound.ToString());
    }
}
