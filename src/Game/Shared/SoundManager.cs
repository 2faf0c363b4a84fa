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
    public static void PlayVoice(int unit) => Audio.Speak(VoiceOf(unit));

    /// <summary>The same for a hero in an outfit, also in the everyday one.</summary>
    /// <param name="skin">The full number: 3006002.</param>
    public static void PlayVoiceIn(int skin) => Audio.Speak(VoiceIn(skin));

    /// <summary>The sound of a voice, by name. Foes have none.</summary>
    public static string VoiceOf(int unit) =>
        Utils.IsIdEidolon(unit) ? $"eidolon-{unit}"
        : Utils.IsIdPet(unit) ? "voice-pet"
        : $"voice-{Tables.GetHeroStatsBaseInfo(unit)?.Voice ?? Voice.None}".ToLowerInvariant();

    /// <summary>Some outfits have lines of their own.</summary>
    public static string VoiceIn(int skin) =>
        Audio.Has($"voice-{skin}") ? $"voice-{skin}" : VoiceOf(Utils.GetIdHeroBySkinId(skin));

    /// <summary>The town by day or in the evening, or the season that is being kept.</summary>
    public static void PlayMusicMenu()
    {
        var events = EventOnlineService.Instance;
        // Should two be kept at once, it is the later one in the list: Snowlight before Lantern Night.
        var season = Array.FindLast(Festival.All, one =>
            one.IsHeardInTown && events.IsInit && events.CheckEventOnlineOpen(one.Type)
        );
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
