namespace Emberhold.Engine;

/// <summary>
/// What the game says to play, by name. Without a library or a device nothing is heard and nothing fails.
/// The window opens it with <see cref="Open"/> and reads <see cref="Mixer"/>.
/// </summary>
public static class Audio
{
    /// <summary>Blows and steps come a little higher or lower each time; what rings never does.</summary>
    private static readonly string[] Loose = ["hit-", "swing-", "step-", "arrow", "throw", "pop", "miss", "crit"];

    private static readonly string[] Fanfares =
    [
        "summon-",
        "eidolon-",
        "GachaStart",
        "GachaCommon",
        "GachaUnCommon",
        "HeroAppearance",
        "LevelUp",
        "AccLevelUp",
        "BossAppear",
        "Victory",
        "Defeat",
    ];

    private static readonly Dictionary<string, int> LastTakes = [];
    private static SoundLibrary? library;
    private static string? wanted;

    public static Mixer Mixer { get; private set; } = new();

    /// <summary>There are sounds to wait for.</summary>
    public static bool IsOpen => library != null;

    /// <summary>The song that was asked for last, playing or on its way.</summary>
    public static string? Song => wanted;

    /// <summary>How many effects were asked for: a tap whose result was heard needs no sound of its own.</summary>
    public static int Asked { get; private set; }

    /// <summary>Takes over a library, whose effects must be ready before the first tap.</summary>
    public static void Open(SoundLibrary sounds)
    {
        (library, Mixer, wanted) = (sounds, new(), null);
        sounds.Prepare();
    }

    /// <summary>Records soon what a scene is set to, its song first.</summary>
    public static void Prepare(string song, params IEnumerable<string> effects) => library?.Prepare(song, effects);

    /// <summary>Fades to a song. The same song goes on, unless it is to start anew.</summary>
    public static void PlayMusic(string song, bool restart = false)
    {
        if (wanted == song && !restart)
            return;
        wanted = song;
        if (library != null)
            Load(library, song, restart).Forget();
    }

    /// <summary>Plays an effect in another take than last time, at a place from -1, left, to 1, right.</summary>
    public static void Play(string name, float side = 0, float volume = 1) => Start(name, SoundChannel.Effects, side, volume);

    public static bool Has(string name) => library?.Has(name) == true;

    /// <summary>Somebody speaks: whoever spoke before stops, and the music makes room.</summary>
    public static void Speak(string name)
    {
        Mixer.Stop(SoundChannel.Voice);
        Start(name, SoundChannel.Voice, 0, 1);
    }

    /// <summary>Plays over and over until the number it returns is given to <see cref="StopLoop"/>; 0 when it isn't ready.</summary>
    public static int PlayLoop(string name, SoundChannel channel = SoundChannel.Effects) =>
        Ready(name) is { } clip ? Mixer.Play(clip, channel, loops: true) : 0;

    public static void StopLoop(int id) => Mixer.Stop(id);

    private static async Task Load(SoundLibrary library, string song, bool restart)
    {
        var layers = library.Layers(song);
        if (layers.Count == 0)
        {
            Log.Warning($"There is no song '{song}'.");
            return;
        }
        var clips = await Task.WhenAll(layers.Select(layer => library.Song(song, layer)));
        // Meanwhile another song may have been chosen.
        if (wanted == song && clips[0] is { } calm)
            Mixer.PlaySong(song, calm, clips.ElementAtOrDefault(1), restart);
    }

    private static void Start(string name, SoundChannel channel, float side, float volume)
    {
        Asked++;
        if (Ready(name) is not { } clip)
            return;
        float speed = Loose.Any(name.StartsWith) ? GameRandom.Looks.Float(0.98f, 1.02f) : 1;
        Mixer.Play(clip, channel, volume, side, speed, ducks: channel == SoundChannel.Voice || Fanfares.Any(name.StartsWith));
    }

    private static Clip? Ready(string name)
    {
        if (!Has(name))
            return null;
        int takes = library!.Takes(name),
            last = LastTakes.GetValueOrDefault(name, -1);
        int take =
            takes < 2 ? 0
            : last < 0 ? GameRandom.Looks.Int(0, takes)
            : (last + GameRandom.Looks.Int(1, takes)) % takes;
        LastTakes[name] = take;
        var clip = library.Effect(name, take);
        return clip.IsCompletedSuccessfully ? clip.Result : null;
    }
}
