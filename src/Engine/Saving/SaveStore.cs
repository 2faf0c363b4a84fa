using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Emberhold.Engine;

/// <summary>
/// Something in the file could not be read, and whether the file before it had its
/// value. The key is empty where nobody knows what else stood there.
/// </summary>
public readonly record struct SaveDamage(string Key, bool IsRestored);

/// <summary>
/// Texts by key in one encrypted file. A commit replaces the file as a whole, so a process that is killed at
/// any moment, or a full disk, leaves the last committed state. Each value is sealed by itself: a damaged one
/// is set aside, taken from the file before if that has it, and costs nothing else. Any thread may call it.
/// </summary>
public sealed class SaveStore : IDisposable
{
    private const string Head = "saves ",
        End = "end",
        VersionKey = "version";
    private const int Form = 1;
    private const int SaltSize = 16,
        NonceSize = 12,
        TagSize = 16,
        KeyRounds = 20_000;

    private readonly string path,
        folder,
        password;
    private readonly string? cache;
    private readonly ConcurrentDictionary<string, byte[]> keysBySalt = new();
    private readonly Dictionary<string, string> values = [];
    private readonly Lock guard = new(),
        committing = new();
    private readonly byte[] salt;
    private readonly FileStream owner;
    private long changes,
        committed;
    private int form = Form;

    /// <summary>
    /// Reads the file, or begins an empty store where there is none. Nothing in the file
    /// can make this fail; an <see cref="IOException"/> says that another process has
    /// the same store open, that there is no place for it, or that nobody may read it.
    /// </summary>
    /// <param name="version">Of the program: what a later one wrote is kept aside before this one changes it.</param>
    /// <param name="cache">A folder of what can be made again: on a full disk it makes room for what can't.</param>
    public SaveStore(string path, string password, Version? version = null, string? cache = null)
    {
        (this.path, this.password, this.cache) = (path, password, cache);
        folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        Directory.CreateDirectory(folder);
        // Two games that write the same file would undo each other's progress. The system lets go of it when a process dies.
        try
        {
            owner = new(path + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e)
        {
            throw new IOException($"{path} is in use: perhaps the game is open already.", e);
        }
        try
        {
            Load();
            salt = keysBySalt.Keys.Select(Convert.FromHexString).FirstOrDefault() ?? RandomNumberGenerator.GetBytes(SaltSize);
            var its = Version.TryParse(Read(VersionKey), out var known) ? known : null;
            if (form > Form || (version != null && its > version))
            {
                string left = File.Exists(path) ? path : Backup;
                LaterCopy = $"{path}.{File.GetLastWriteTimeUtc(left):yyyyMMdd-HHmmss}";
                WithRoom(() => File.Copy(left, LaterCopy, overwrite: true));
            }
            if (version != null && its != version)
                Write(VersionKey, $"{version}");
        }
        catch
        {
            owner.Dispose();
            throw;
        }
    }

    /// <summary>Where the file lies as a later version of the program left it: this one drops what it doesn't know. Null when none did.</summary>
    public string? LaterCopy { get; }

    /// <summary>What was damaged when the file was read. Whoever tells of it empties the list.</summary>
    public List<SaveDamage> Damage { get; } = [];

    /// <summary>Whether something was written that no commit has brought to the disk yet.</summary>
    public bool IsDirty
    {
        get
        {
            lock (guard)
                return changes != committed;
        }
    }

    public bool Has(string key)
    {
        lock (guard)
            return values.ContainsKey(key);
    }

    public string? Read(string key)
    {
        string? sealedText;
        lock (guard)
            sealedText = values.GetValueOrDefault(key);
        return sealedText == null ? null : Open(key, sealedText);
    }

    /// <summary>Keeps a text in memory until the next commit.</summary>
    public void Write(string key, string text)
    {
        if (key.Length == 0 || key.Contains(' ') || key.Contains('\n'))
            throw new ArgumentException($"\"{key}\" can't be a key.", nameof(key));
        string sealedText = Seal(key, text);
        lock (guard)
        {
            values[key] = sealedText;
            changes++;
        }
    }

    public void Delete(string key)
    {
        lock (guard)
            if (values.Remove(key))
                changes++;
    }

    /// <summary>
    /// Moves a value that its reader can't make sense of out of the way, into the
    /// file of damaged ones. Answers what the file before held, if that is another.
    /// </summary>
    public string? SetAside(string key)
    {
        string? sealedText;
        lock (guard)
        {
            if (!values.Remove(key, out sealedText))
                return null;
            changes++;
        }
        Keep([$"{key} {sealedText}"]);
        string? before = Parse(Backup).Values.GetValueOrDefault(key);
        return before == null || before == sealedText ? null : Open(key, before);
    }

    /// <summary>Brings all that was written to the disk, or throws and leaves the file as it was.</summary>
    public void Commit()
    {
        lock (committing)
        {
            var text = new StringBuilder(Head).Append(Form).Append('\n');
            long state;
            lock (guard)
            {
                state = changes;
                foreach (var (key, value) in values)
                    text.Append(key).Append(' ').Append(value).Append('\n');
            }
            text.Append(End).Append('\n');
            Draft(Encoding.ASCII.GetBytes(text.ToString()));
            TryReplace();
            lock (guard)
                committed = Math.Max(committed, state);
        }
    }

    /// <summary>Lets another process open the store. What was not committed is lost.</summary>
    public void Dispose() => owner.Dispose();

    private string Backup => path + ".before";
    private string Fresh => path + ".new";

    /// <summary>
    /// Leaves a whole new file. The one of the last commit stays until then: it may be the only place where that is.
    /// </summary>
    private void Draft(byte[] bytes)
    {
        string draft = path + ".draft";
        // Somebody may have tidied up meanwhile.
        Directory.CreateDirectory(folder);
        using (FileStream file = new(draft, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0))
            WithRoom(() =>
            {
                file.SetLength(0);
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            });
        File.Move(draft, Fresh, overwrite: true);
    }

    /// <summary>Writes once more where the cache has made room.</summary>
    private void WithRoom(Action write)
    {
        try
        {
            write();
        }
        catch (IOException) when (Kept.Clear(cache))
        {
            write();
        }
    }

    /// <summary>
    /// Puts the new file in its place. While another program holds the old one, it
    /// stays beside it: the next commit tries again, or the next start.
    /// </summary>
    private bool TryReplace()
    {
        try
        {
            if (File.Exists(path))
                File.Move(path, Backup, overwrite: true);
            File.Move(Fresh, path, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The save stays in {Fresh}: {e.Message}", nameof(SaveStore));
            return false;
        }
    }

    private void Load()
    {
        // A kill before the renames of a commit leaves a whole new file, and so does whoever held the old one
        // until the game had ended. Its time says nothing: the clock may have been ahead before.
        string newest = path;
        if (Parse(Fresh) is { IsWhole: true, Damaged.Count: 0 } && !TryReplace())
        {
            newest = Fresh;
            changes++;
        }
        if (!File.Exists(newest) && !File.Exists(Backup))
            return;

        var file = Parse(newest);
        foreach (var (key, value) in file.Values)
            values[key] = value;
        if (file.IsWhole && file.Damaged.Count == 0)
            return;

        var before = Parse(Backup);
        foreach (var (key, value) in before.Values)
            if (values.TryAdd(key, value))
                Damage.Add(new(key, IsRestored: true));
        // The first and the last line hold no value.
        string[] names =
        [
            .. file.Damaged.Where(line => line.Length > Head.Length + 1).Select(line => line.Split(' ')[0]).Distinct(),
        ];
        // A value whose name was hit came back under its right one.
        int misspelt = Damage.Count(value => !names.Contains(value.Key));
        Damage.AddRange(
            names.Where(key => !values.ContainsKey(key)).Skip(misspelt).Select(key => new SaveDamage(key, IsRestored: false))
        );
        // Nobody misses what was cut off: its name went with it. Only a whole file before it had all of that.
        if (before is not { IsWhole: true, Damaged.Count: 0 } && Damage.TrueForAll(value => value.IsRestored))
            Damage.Add(new("", IsRestored: false));
        Keep(file.Damaged);
        changes++;
    }

    private (Dictionary<string, string> Values, List<string> Damaged, bool IsWhole) Parse(string file)
    {
        var (found, damaged, isWhole) = (new Dictionary<string, string>(), new List<string>(), false);
        try
        {
            if (!File.Exists(file))
                return (found, damaged, false);
            bool isBroken = false;
            foreach (string line in File.ReadAllText(file, Encoding.Latin1).Split('\n'))
            {
                if (line == "")
                    continue;
                bool isSound = true;
                if (line == End)
                    isWhole = true;
                else if (line.StartsWith(Head) && int.TryParse(line[Head.Length..], out int number))
                    form = Math.Max(form, number);
                else if (line.Split(' ') is [var key, var value] && Open(key, value) != null)
                    found[key] = value;
                else
                    isSound = false;
                // One wrong letter can also break a value into two lines.
                if (!isSound && isBroken && !line.Contains(' '))
                    damaged[^1] += $"\n{line}";
                else if (!isSound)
                    damaged.Add(line);
                isBroken = !isSound;
            }
        }
        // What lies there and can't be read now must not be taken for nothing, and written over.
        catch (Exception e) when (file != path && e is (IOException or UnauthorizedAccessException))
        {
            Log.Exception(e, nameof(SaveStore));
        }
        return (found, damaged, isWhole);
    }

    private void Keep(IReadOnlyCollection<string> lines)
    {
        try
        {
            if (lines.Count > 0)
                File.AppendAllLines(path + ".damaged", lines, Encoding.Latin1);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, nameof(SaveStore));
        }
    }

    /// <summary>Salt, nonce, tag and text; the key is sealed with it, so no value can stand under another's name.</summary>
    private string Seal(string key, string text)
    {
        byte[] plain = Encoding.UTF8.GetBytes(text),
            all = new byte[SaltSize + NonceSize + TagSize + plain.Length];
        salt.CopyTo(all, 0);
        var nonce = all.AsSpan(SaltSize, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(KeyFor(salt), TagSize);
        cipher.Encrypt(
            nonce,
            plain,
            all.AsSpan(SaltSize + NonceSize + TagSize),
            all.AsSpan(SaltSize + NonceSize, TagSize),
            Encoding.UTF8.GetBytes(key)
        );
        return Convert.ToBase64String(all);
    }

    private string? Open(string key, string sealedText)
    {
        byte[] all = new byte[sealedText.Length];
        if (!Convert.TryFromBase64String(sealedText, all, out int size) || size < SaltSize + NonceSize + TagSize)
            return null;
        byte[] plain = new byte[size - SaltSize - NonceSize - TagSize];
        try
        {
            byte[] itsSalt = all[..SaltSize];
            using var cipher = new AesGcm(KeyFor(itsSalt), TagSize);
            cipher.Decrypt(
                all.AsSpan(SaltSize, NonceSize),
                all.AsSpan(SaltSize + NonceSize + TagSize, plain.Length),
                all.AsSpan(SaltSize + NonceSize, TagSize),
                plain,
                Encoding.UTF8.GetBytes(key)
            );
            return Encoding.UTF8.GetString(plain);
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    private byte[] KeyFor(byte[] itsSalt) =>
        keysBySalt.GetOrAdd(Convert.ToHexString(itsSalt), _ =>
            Rfc2898DeriveBytes.Pbkdf2(password, itsSalt, KeyRounds, HashAlgorithmName.SHA256, 32)
        );
}
