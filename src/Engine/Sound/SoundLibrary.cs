using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Emberhold.Sound;

namespace Emberhold.Engine;

/// <summary>
/// All sound by name. It is recorded from its notes on a worker, ahead of need, and kept on disk between starts.
/// Whoever asks for a sound that isn't ready yet hears nothing this time instead of waiting.
/// </summary>
public sealed class SoundLibrary : IDisposable
{
    private const long MostOnDisk = 400_000_000;
    private const int MostSongs = 6;

    private readonly SoundBook book;
    private readonly string? cache;
    private readonly ConcurrentDictionary<string, Lazy<Task<Clip?>>> clips = new();
    private readonly List<string> songs = [];
    private readonly BlockingCollection<Action> work = new(new ConcurrentStack<Action>());

    /// <param name="cache">Where recordings are kept; none keeps them in memory only.</param>
    public SoundLibrary(string folder, string? cache = null)
    {
        book = new(folder);
        if (cache != null)
            this.cache = FolderFor(folder, cache);
        // What is asked for last is needed first.
        for (int i = 0; i < Math.Clamp(Environment.ProcessorCount / 3, 1, 2); i++)
            new Thread(() =>
            {
                foreach (var job in work.GetConsumingEnumerable())
                    job();
            })
            {
                IsBackground = true,
                Priority = ThreadPriority.BelowNormal,
                Name = "Recording",
            }.Start();
    }

    public bool Has(string name) => book.Has(name);

    /// <summary>How many versions of an effect there are.</summary>
    public int Takes(string name) => book.Effects.TryGetValue(name, out var effect) ? effect.Takes : 1;

    /// <summary>The layers of a song: one, or calm and battle.</summary>
    public IReadOnlyList<string> Layers(string song) => book.Songs.TryGetValue(song, out var found) ? [.. found.Layers] : [];

    /// <summary>An effect in one of its takes.</summary>
    public Task<Clip?> Effect(string name, int take = 0) =>
        Get($"{name}-{take}", name, ends: true, () => book.Record(name, take));

    /// <summary>A layer of a song. Songs are large and soon read again, so only the last few stay in memory.</summary>
    public Task<Clip?> Song(string name, string layer = "")
    {
        string key = $"{name}-{layer}";
        songs.Remove(key);
        songs.Add(key);
        if (songs.Count > MostSongs)
        {
            clips.TryRemove(songs[0], out _);
            songs.RemoveAt(0);
        }
        return Get(key, name, ends: book.Songs[name].Tail > 0, () => book.RecordSong(name, layer == "" ? null : layer));
    }

    /// <summary>Records all effects soon, the first ones first. Together they take two seconds and 40 MB.</summary>
    public void Prepare() => Prepare(book.Answers);

    /// <summary>Records a song soon, and after it some effects.</summary>
    public void Prepare(string song, IEnumerable<string> effects)
    {
        Prepare(effects);
        foreach (string layer in Layers(song))
            Song(song, layer);
    }

    private void Prepare(IEnumerable<string> effects)
    {
        foreach (string name in effects.Reverse())
            for (int take = Takes(name) - 1; take >= 0; take--)
                Effect(name, take);
    }

    public void Dispose() => work.CompleteAdding();

    private Task<Clip?> Get(string key, string name, bool ends, Func<Recording> record) =>
        clips
            .GetOrAdd(key, _ => new(() =>
                {
                    var done = new TaskCompletionSource<Clip?>(TaskCreationOptions.RunContinuationsAsynchronously);
                    try
                    {
                        work.Add(() => done.SetResult(Load(key, record) is { } samples ? new(name, samples, ends) : null));
                    }
                    catch (InvalidOperationException)
                    {
                        done.SetResult(null);
                    }
                    return done.Task;
                }))
            .Value;

    private ReadOnlyMemory<short>? Load(string key, Func<Recording> record)
    {
        try
        {
            if (cache == null)
                return record().ToSamples();
            string file = Path.Combine(cache, key + ".pcm");
            if (!IsThere(file))
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                if (Record(file, record) is { } samples)
                    return samples;
                Leftovers.Add(GC.GetAllocatedBytesForCurrentThread() - before);
            }
            File.SetLastAccessTimeUtc(file, DateTime.UtcNow);
            return new SamplesOnDisk(file).Memory;
        }
        catch (Exception e)
        {
            Log.Exception(e, $"sound '{key}'");
            return null;
        }
    }

    /// <summary>Writes a new recording. Only where the disk has no room for it, the samples stay in memory.</summary>
    private static short[]? Record(string file, Func<Recording> record)
    {
        short[] samples = record().ToSamples();
        Kept.Write(file, stream => stream.Write(MemoryMarshal.AsBytes(samples.AsSpan())));
        return IsThere(file) ? null : samples;
    }

    /// <summary>An empty file is what a power cut leaves.</summary>
    private static bool IsThere(string file) => new FileInfo(file) is { Exists: true, Length: > 0 };

    /// <summary>Recordings of other notes are of no use any more.</summary>
    private static string? FolderFor(string notes, string cache)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string file in Directory.GetFiles(notes, "*.txt", SearchOption.AllDirectories).Order())
            hash.AppendData(File.ReadAllBytes(file));
        hash.AppendData(typeof(SoundBook).Module.ModuleVersionId.ToByteArray()); // better players play the same notes better
        return Kept.Folder(cache, Convert.ToHexString(hash.GetHashAndReset()), MostOnDisk);
    }
}
