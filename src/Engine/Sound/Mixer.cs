using Emberhold.Sound;

namespace Emberhold.Engine;

public enum SoundChannel
{
    Music,
    Environment,
    Voice,
    Effects,
}

/// <summary>
/// Mixes all that sounds into one stream. The device reads from its own thread, the game speaks from the main one.
/// Music goes down for voices and fanfares; crowds of equal effects grow softer instead of louder.
/// </summary>
public sealed class Mixer
{
    public const int Rate = 44100;

    private const int MostEffects = 12;
    private const float FadeOut = 0.8f,
        FadeIn = 0.4f,
        Entry = 0.02f,
        Exit = 0.3f,
        Recovery = 0.4f,
        Duck =
            0.447f /* -7 dB */
        ,
        Hush =
            0.316f /* -10 dB */
    ;

    private readonly Lock gate = new();
    private readonly List<Voice> voices = [];
    private readonly List<Deck> decks = [];
    private readonly float[] volumes = [1, 1, 1, 1];
    private readonly Dictionary<string, (int Frame, double When)> left = [];
    private float ducked = 1,
        hushed = 1,
        room = 1;
    private int lastId;
    private double played;

    /// <summary>The game is paused: music goes on quietly.</summary>
    public bool IsHushed { get; set; }

    /// <summary>Foes are near: the battle layer comes in.</summary>
    public bool IsFighting { get; set; }

    public void SetVolume(SoundChannel channel, float volume) => volumes[(int)channel] = Math.Clamp(volume, 0, 1);

    /// <summary>The song that plays or is coming in.</summary>
    public string? Song
    {
        get
        {
            lock (gate)
                return decks.Count > 0 && !decks[^1].IsLeaving ? decks[^1].Name : null;
        }
    }

    /// <summary>Fades to a song. One that was left less than a minute ago goes on where it was.</summary>
    public void PlaySong(string name, Clip calm, Clip? battle = null, bool restart = false)
    {
        lock (gate)
        {
            Leave();
            // Without a device nobody reads, and songs that were never heard would stay.
            decks.RemoveAll(deck => deck.IsOver);
            int start = !restart && left.TryGetValue(name, out var place) && played - place.When < 60 ? place.Frame : 0;
            if (start == 0)
                foreach (var deck in decks)
                    deck.MakesRoom = true;
            decks.Add(new(name, calm, battle, start % Math.Max(1, calm.Frames)));
        }
    }

    /// <summary>Starts a sound and returns its number, or 0 when the same one has only just begun.</summary>
    /// <param name="side">From -1, left, to 1, right.</param>
    public int Play(
        Clip clip,
        SoundChannel channel = SoundChannel.Effects,
        float volume = 1,
        float side = 0,
        float speed = 1,
        bool loops = false,
        bool ducks = false
    )
    {
        lock (gate)
        {
            if (channel == SoundChannel.Effects && !loops)
            {
                var equal = voices.FindLast(voice => voice.Clip.Name == clip.Name && !voice.Loops);
                if (equal is { Age: < 0.06f })
                    return 0;
                if (equal is { Age: < 0.3f })
                    volume = Math.Max(0.2f, equal.Volume * 0.707f);
                // The one that is nearly over gives way: a tap must be heard in the thickest fight.
                var heard = voices.FindAll(voice => voice.Channel == SoundChannel.Effects && !voice.Loops && !voice.IsStopping);
                if (heard.Count >= MostEffects)
                    heard.MinBy(voice => voice.FramesLeft)!.IsStopping = true;
            }
            voices.Add(new(++lastId, clip, channel, volume, Math.Clamp(side, -0.6f, 0.6f), speed, loops, ducks));
            return lastId;
        }
    }

    public void Stop(int id)
    {
        lock (gate)
            foreach (var voice in voices)
                if (voice.Id == id)
                    voice.IsStopping = true;
    }

    public void Stop(SoundChannel channel)
    {
        lock (gate)
            foreach (var voice in voices)
                if (voice.Channel == channel)
                    voice.IsStopping = true;
    }

    public bool IsPlaying(int id)
    {
        lock (gate)
            return voices.Exists(voice => voice.Id == id && !voice.IsStopping);
    }

    /// <summary>Fills a buffer with the next moments: left and right in turn.</summary>
    public void Read(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            float seconds = stereo.Length / 2f / Rate;
            played += seconds;
            // For whoever is silent nobody makes room.
            float duck = voices.Exists(voice => voice.Ducks && volumes[(int)voice.Channel] > 0) ? Duck : 1,
                hush = IsHushed ? Hush : 1;
            float before = ducked * hushed;
            ducked = Towards(ducked, duck, seconds / (duck < ducked ? 0.15f : 0.8f));
            hushed = Towards(hushed, hush, seconds / 0.3f);

            float music = volumes[(int)SoundChannel.Music];
            foreach (var deck in decks)
                deck.Add(stereo, music * before, music * ducked * hushed, IsFighting);
            decks.RemoveAll(deck => deck.IsOver);
            foreach (var voice in voices)
                voice.Add(stereo, volumes[(int)voice.Channel]);
            voices.RemoveAll(voice => voice.IsOver);
        }
        Fit(stereo);
    }

    /// <summary>When much sounds at once, all of it steps back for a moment: peaks that are cut off crackle.</summary>
    private void Fit(Span<float> stereo)
    {
        float peak = Studio.Free,
            before = room;
        foreach (float sample in stereo)
            peak = Math.Max(peak, Math.Abs(sample));
        room = Math.Min(Studio.Free / peak, Towards(room, 1, stereo.Length / 2f / Rate / Recovery));
        for (int i = 0; i < stereo.Length; i++)
            stereo[i] = Studio.Round(stereo[i] * (before + (room - before) * i / stereo.Length));
    }

    private void Leave()
    {
        foreach (var deck in decks.Where(deck => !deck.IsLeaving))
        {
            deck.IsLeaving = true;
            left[deck.Name] = (deck.Frame, played);
        }
    }

    private static float Towards(float from, float to, float step) =>
        from < to ? Math.Min(to, from + step) : Math.Max(to, from - step);

    /// <summary>A song on its way in, playing, or on its way out. Both layers run together, so they can change places at any moment.</summary>
    private sealed class Deck(string name, Clip calm, Clip? battle, int start)
    {
        private readonly bool begins = start == 0;
        private float level,
            fight;
        private double quiet;

        public string Name => name;
        public int Frame { get; private set; } = start;
        public bool IsLeaving { get; set; }

        /// <summary>Leaves quickly, because what follows starts with its first note.</summary>
        public bool MakesRoom { get; set; }

        public bool IsOver => IsLeaving && level <= 0;

        public void Add(Span<float> stereo, float from, float to, bool fighting)
        {
            float seconds = stereo.Length / 2f / Rate;
            quiet = fighting ? 0 : quiet + seconds;
            float levelBefore = level,
                fightBefore = fight;
            // What starts with its first note must not lose it.
            float takes =
                IsLeaving && MakesRoom ? Exit
                : IsLeaving ? FadeOut
                : begins ? Entry
                : FadeIn;
            level = Towards(level, IsLeaving ? 0 : 1, seconds / takes);
            fight = Towards(fight, fighting || quiet < 4 && fight > 0 ? 1 : 0, seconds / 1.5f);

            Layer(stereo, calm, levelBefore * from * Cos(fightBefore), level * to * Cos(fight));
            if (battle != null)
                Layer(stereo, battle, levelBefore * from * Sin(fightBefore), level * to * Sin(fight));
            Frame += stereo.Length / 2;
            if (Frame >= calm.Frames && calm.Ends)
                (IsLeaving, level) = (true, 0);
            Frame %= Math.Max(1, calm.Frames);
        }

        private float Cos(float share) => battle == null ? 1 : MathF.Cos(share * MathF.PI / 2);

        private static float Sin(float share) => MathF.Sin(share * MathF.PI / 2);

        private void Layer(Span<float> stereo, Clip clip, float from, float to)
        {
            if (clip.Frames == 0 || from == 0 && to == 0)
                return;
            float volume = from / short.MaxValue,
                step = (to - from) / short.MaxValue / (stereo.Length / 2);
            int at = Frame % clip.Frames;
            var samples = clip.Samples.Span;
            for (int i = 0; i < stereo.Length; i += 2, volume += step)
            {
                stereo[i] += samples[2 * at] * volume;
                stereo[i + 1] += samples[2 * at + 1] * volume;
                if (++at < clip.Frames)
                    continue;
                if (clip.Ends)
                    return;
                at = 0;
            }
        }
    }

    private sealed class Voice(
        int id,
        Clip clip,
        SoundChannel channel,
        float volume,
        float side,
        float speed,
        bool loops,
        bool ducks
    )
    {
        private double at;
        private float level = 1;

        public int Id => id;
        public Clip Clip => clip;
        public SoundChannel Channel => channel;
        public float Volume => volume;
        public bool Loops => loops;
        public bool Ducks => ducks && !IsOver;
        public float Age { get; private set; }
        public double FramesLeft => clip.Frames - at;
        public bool IsStopping { get; set; }
        public bool IsOver { get; private set; }

        public void Add(Span<float> stereo, float channelVolume)
        {
            float angle = (side + 1) * MathF.PI / 4,
                gain = channelVolume * volume / short.MaxValue * 1.414f;
            float left = gain * MathF.Cos(angle),
                right = gain * MathF.Sin(angle);
            Age += stereo.Length / 2f / Rate;
            var samples = clip.Samples.Span;
            for (int i = 0; i < stereo.Length; i += 2, at += speed)
            {
                if ((int)at >= clip.Frames)
                {
                    if (!loops || clip.Frames == 0)
                    {
                        IsOver = true;
                        return;
                    }
                    at -= clip.Frames;
                }
                // A sound cut off at once would click.
                if (IsStopping && (level -= 1 / (0.03f * Rate)) <= 0)
                {
                    IsOver = true;
                    return;
                }
                int frame = (int)at,
                    next = frame + 1 < clip.Frames ? frame + 1 : frame;
                float share = (float)(at - frame);
                stereo[i] += (samples[2 * frame] * (1 - share) + samples[2 * next] * share) * left * level;
                stereo[i + 1] += (samples[2 * frame + 1] * (1 - share) + samples[2 * next + 1] * share) * right * level;
            }
        }
    }
}
