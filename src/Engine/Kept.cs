namespace Emberhold.Engine;

/// <summary>What takes long to make is kept on disk for the next start. Where there is no room, that only costs time.</summary>
internal static class Kept
{
    /// <summary>So much of the disk stays free for what can't be made again.</summary>
    private const long LeastFree = 500_000_000;

    /// <summary>The folder for all that is made of the same sources. What was made of others goes, and what was longest unused makes room.</summary>
    /// <param name="print">The fingerprint of the sources.</param>
    public static string? Folder(string all, string print, long mostBytes)
    {
        string own = Path.Combine(all, print[..16]);
        return Try(all, () =>
        {
            Directory.CreateDirectory(own);
            foreach (string other in Directory.GetDirectories(all).Where(other => other != own))
                Directory.Delete(other, recursive: true);
            long size = 0;
            foreach (var file in new DirectoryInfo(own).GetFiles().OrderByDescending(file => file.LastAccessTimeUtc))
                if ((size += file.Length) > mostBytes)
                    file.Delete();
        }) ? own : null;
    }

    /// <summary>Deletes the older ones of a kind: files of this pattern with another beginning.</summary>
    public static void Renew(string folder, string pattern, string own) => Try(folder, () =>
        {
            Directory.CreateDirectory(folder);
            foreach (string file in Directory.GetFiles(folder, pattern))
                if (!Path.GetFileName(file).StartsWith(own))
                    File.Delete(file);
        });

    /// <summary>Writes a file at one go: nobody reads half of it. Where little is free, nothing is written.</summary>
    public static void Write(string file, Action<Stream> write) => Try(file, () =>
        {
            if (FreeAt(Path.GetDirectoryName(file)!) < LeastFree)
                return;
            string draft = $"{file}.{Guid.NewGuid():N}";
            try
            {
                using (var stream = File.Create(draft))
                    write(stream);
                File.Move(draft, file, overwrite: true);
            }
            finally
            {
                File.Delete(draft);
            }
        });

    /// <summary>Gives the place back that all files of a folder take. Answers whether there were any.</summary>
    public static bool Clear(string? folder)
    {
        int gone = 0;
        if (Directory.Exists(folder))
            foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
                if (Try(file, () => File.Delete(file)))
                    gone++;
        return gone > 0;
    }

    private static long FreeAt(string folder)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace;
        }
        catch (ArgumentException)
        {
            // A folder of another computer doesn't tell.
            return long.MaxValue;
        }
    }

    private static bool Try(string place, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Nothing can be kept for the next start: {e.Message}", place);
            return false;
        }
    }
}
