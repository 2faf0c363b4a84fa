/*
 * Checks that a save survives kills, full disks, torn files, wrong letters and other versions of
 * the program. Tests commit through a SaveStore, harm the files on the disk, then open a new store
 * and look at its values and its Damage list. Beside the save itself, the file with the ending
 * .before holds the previous commit and is the source for repairs. A store keeps its file to
 * itself, so each one must be disposed before the next is opened.
 */
using System.Text;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class SaveStoreTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each has a folder of its own.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("saves").FullName;

    /// <summary>
    /// This name hides System.IO.File within the class, which is why the calls to that type are
    /// written out in full.
    /// </summary>
    private string File => Path.Combine(folder, "player.save");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_process_killed_at_any_moment_loses_nothing_it_committed()
    {
        var random = new Random(1);
        int last = 0;
        for (int kill = 0; kill < 12; kill++)
        {
            using var writer = SaveWriter.Start(File);
            // Waiting for the first line makes sure that the process is up and has committed once
            // before the random delay and the kill.
            last = int.Parse(writer.StandardOutput.ReadLine()!);
            Thread.Sleep(random.Next(60));
            writer.Kill();
            // Lines printed before the kill may still lie in the pipe, and the last number among
            // them is the one that counts.
            while (writer.StandardOutput.ReadLine() is { } line)
                if (int.TryParse(line, out int count))
                    last = count;
            writer.WaitForExit();

            using var store = Open();
            // The kill may fall between a commit and the printing of its number, so the store may
            // be one ahead of what was heard, but never behind.
            Assert.InRange(int.Parse(store.Read("count")!), last, last + 1);
            Assert.Empty(store.Damage);
        }
        // Twelve rounds with one commit each would end at 12. More shows that some kills came
        // later than the first commit.
        Assert.True(last > 12);
    }

    [Fact]
    public void A_commit_that_another_program_held_up_is_finished_at_the_next_start()
    {
        Save(("gold", "1"));
        byte[] held = System.IO.File.ReadAllBytes(File);
        Save(("gold", "2"));
        // Windows renames no file that somebody reads: the new one stays beside it.
        System.IO.File.Move(File, File + ".new");
        System.IO.File.WriteAllBytes(File, held);
        // And the clock was ahead the evening before.
        System.IO.File.SetLastWriteTimeUtc(File, DateTime.UtcNow.AddDays(1));

        // The older content now has the newer file time, so a store that chose by time would read
        // 1.
        using var store = Open();
        Assert.Equal("2", store.Read("gold"));
    }

    [Fact]
    public void What_another_program_holds_until_the_end_costs_nothing()
    {
        Save(("gold", "1"));
        // No file can take the place of a folder, as none takes the place of one that is held.
        string obstacle = Directory.CreateDirectory(File + ".before").FullName;
        Save(("gold", "2"));
        // A second commit runs over whatever the first one left behind when it could not move the
        // old file out of the way.
        Save(("gold", "3"));
        Directory.Delete(obstacle);

        using var store = Open();
        Assert.Equal("3", store.Read("gold"));
        Assert.Empty(store.Damage);
    }

    [Fact]
    public void A_full_disk_leaves_the_last_commit()
    {
        Save(("count", "7"), ("small", "kept"));
        // No file may pass 64 kB, which the writer's values soon do.
        using var writer = SaveWriter.Start(File, "trap '' XFSZ; ulimit -f 128; exec");
        string said = writer.StandardOutput.ReadToEnd();
        writer.WaitForExit();

        Assert.EndsWith("full", said.Trim());
        using var store = Open();
        // The last line is "full", so the one before it is the last number whose commit succeeded.
        Assert.Equal(said.Trim().Split('\n')[^2], store.Read("count"));
        Assert.Equal("kept", store.Read("small"));
    }

    [Fact]
    public void A_folder_that_was_deleted_comes_back_with_everything()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Elsewhere nobody can delete what is open.");
        using (var store = Open())
        {
            store.Write("gold", "1");
            store.Commit();
            Directory.Delete(folder, recursive: true);
            // Only gems is written after the folder is gone. That gold is found again shows that a
            // commit puts down the unchanged values as well.
            store.Write("gems", "2");
            store.Commit();
        }
        using var again = Open();
        Assert.Equal(("1", "2"), (again.Read("gold"), again.Read("gems")));
    }

    /// <summary>For a commit, and for the copy of a later version's save.</summary>
    [Theory, InlineData(".draft"), InlineData(".20300102-030405")]
    public void On_a_full_disk_the_cache_makes_room(string written)
    {
        const string Full = "/dev/full";
        Assert.SkipUnless(System.IO.File.Exists(Full), "Only Linux has a disk that is always full.");
        string song = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "cache", "sound")).FullName, "song");
        System.IO.File.WriteAllText(song, "");
        using (SaveStore later = new(File, "password", new(9, 0)))
            later.Commit();
        // The copy of a later version's save is named after the file's write time, so fixing the
        // time makes the second ending above predictable.
        System.IO.File.SetLastWriteTimeUtc(File, new(2030, 1, 2, 3, 4, 5, DateTimeKind.Utc));
        // The link sends writes under this name to a device that is always full. The store
        // therefore still fails in the end, but it must have emptied the cache on the way.
        System.IO.File.CreateSymbolicLink(File + written, Full);
        Assert.ThrowsAny<IOException>(() =>
        {
            using SaveStore store = new(File, "password", new(1, 0), Path.Combine(folder, "cache"));
            store.Commit();
        });
        Assert.False(System.IO.File.Exists(song));
    }

    [Fact]
    public void A_damaged_value_comes_from_the_file_before_and_costs_nothing_else()
    {
        Save(("heroes", "old"), ("gold", "1"));
        Save(("heroes", "new"), ("gold", "2"));
        // The offset counts from the start of the key, so 60 lies well within the sealed value.
        // Only heroes is hit, and gold must keep its newer value.
        Damage("heroes ", 60);

        using var store = Open();
        Assert.Equal(("old", "2"), (store.Read("heroes"), store.Read("gold")));
        Assert.Equal([new SaveDamage("heroes", IsRestored: true)], store.Damage);
        Assert.Contains("heroes", System.IO.File.ReadAllText(File + ".damaged"));
    }

    [Fact]
    public void What_nothing_can_restore_is_named()
    {
        Save(("heroes", "new"), ("gold", "2"));
        // There was a single commit, so no earlier file exists to take the value from.
        Damage("heroes ", 60);

        using var store = Open();
        Assert.Equal((null, "2"), (store.Read("heroes"), store.Read("gold")));
        Assert.Equal([new SaveDamage("heroes", IsRestored: false)], store.Damage);
    }

    [Theory]
    [InlineData("heroes ", 0, 'J')]
    [InlineData("heroes ", 3, 'J')]
    [InlineData("heroes ", 60, '\n')]
    [InlineData("saves ", 0, 'J')]
    [InlineData("\nend", 1, 'J')]
    public void One_wrong_letter_never_counts_as_a_loss_when_the_file_before_is_whole(string after, int offset, char letter)
    {
        Save(("heroes", "old"), ("gold", "1"));
        // Heroes isn't written again, so both files hold "old" for it, while "2" for gold can only
        // come from the harmed file.
        Save(("gold", "2"));
        string text = System.IO.File.ReadAllText(File);
        int at = text.IndexOf(after, StringComparison.Ordinal) + offset;
        System.IO.File.WriteAllText(File, text[..at] + letter + text[(at + 1)..]);

        using var store = Open();
        Assert.Equal(("old", "2"), (store.Read("heroes"), store.Read("gold")));
        Assert.All(store.Damage, damage => Assert.True(damage.IsRestored));
    }

    [Fact]
    public void A_file_that_nobody_may_read_is_not_written_over()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Only a folder can stand for a file that can't be read.");
        Save(("gold", "1"));
        // Rights mean nothing to whoever runs the tests as root; too many links do.
        string kept = File + ".kept";
        System.IO.File.Move(File, kept);
        // A link to itself can't be opened even by root. The store must report that instead of
        // taking the save for absent and starting an empty one.
        System.IO.File.CreateSymbolicLink(File, File);
        Assert.ThrowsAny<IOException>(Open);
        System.IO.File.Delete(File);
        System.IO.File.Move(kept, File);
        using var store = Open();
        Assert.Equal("1", store.Read("gold"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.3)]
    [InlineData(0.99)]
    public void A_file_cut_short_is_completed_from_the_one_before(double share)
    {
        Save(("a", "1"), ("b", "1"), ("c", "1"));
        Save(("a", "2"), ("b", "2"), ("c", "2"));
        using (var file = System.IO.File.OpenWrite(File))
            file.SetLength((long)(file.Length * share));

        using var store = Open();
        // Which commit a key comes from depends on where the cut fell, but each must have a value.
        Assert.All(["a", "b", "c"], key => Assert.True(store.Read(key) is "1" or "2"));
        store.Commit();
        // The store has to let go of the file before it is opened again. The using disposes it a
        // second time at the end, which must do no harm.
        store.Dispose();
        using var again = Open();
        Assert.Empty(again.Damage);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.3, 0.6)]
    [InlineData(0.6, 0)]
    public void What_two_torn_files_have_lost_is_never_passed_over(double share, double shareBefore)
    {
        Save(("a", "1"), ("b", "1"), ("c", "1"), ("d", "1"));
        Save(("a", "2"), ("b", "2"), ("c", "2"), ("d", "2"));
        // With both shares at 0 the two files are empty but present, and even that must be
        // reported as a loss and not be taken for a new game.
        foreach (var (path, left) in new[] { (File, share), (File + ".before", shareBefore) })
            using (var file = System.IO.File.OpenWrite(path))
                file.SetLength((long)(file.Length * left));

        using var store = Open();
        Assert.Contains(store.Damage, damage => !damage.IsRestored);
    }

    [Fact]
    public void A_value_no_reader_understands_is_set_aside()
    {
        Save(("block", "good"));
        Save(("block", "bad"));
        using var store = Open();
        // The newer value is readable for the store but of no use to its caller, so SetAside hands
        // out the one from the file before and drops the key.
        Assert.Equal("good", store.SetAside("block"));
        Assert.False(store.Has("block"));
    }

    [Theory]
    [InlineData("1.3.0", "saves 1")]
    [InlineData("1.2.0", "saves 2")]
    public void What_a_later_version_wrote_is_kept_aside(string writer, string head)
    {
        using (var later = new SaveStore(File, "password", Version.Parse(writer)))
        {
            later.Write("block", "with more in it");
            later.Commit();
        }
        // In the first case only the writer's version is later and nothing is replaced here. In
        // the second the versions are equal and the head alone tells of a later form.
        string whole = System.IO.File.ReadAllText(File).Replace("saves 1", head);
        System.IO.File.WriteAllText(File, whole);

        using (var store = new SaveStore(File, "password", new(1, 2, 0)))
        {
            Assert.Equal((whole, "with more in it"), (System.IO.File.ReadAllText(store.LaterCopy!), store.Read("block")));
            Assert.Empty(store.Damage);
            store.Commit();
        }
        using (var again = new SaveStore(File, "password", new(1, 2, 0)))
            Assert.Null(again.LaterCopy);

        // Only the file before it is left.
        System.IO.File.Delete(File);
        using var rescued = new SaveStore(File, "password", new(1, 2, 0));
        Assert.Equal((whole, "with more in it"), (System.IO.File.ReadAllText(rescued.LaterCopy!), rescued.Read("block")));
    }

    [Fact]
    public void Values_are_sealed_with_the_password()
    {
        Save(("gold", "123456789"));
        Assert.DoesNotContain("123456789", System.IO.File.ReadAllText(File));
        using var stranger = new SaveStore(File, "another");
        Assert.Null(stranger.Read("gold"));
    }

    [Fact]
    public void Two_games_cant_have_the_same_store_open()
    {
        using (Open())
            Assert.Throws<IOException>(Open);
        Open().Dispose();
    }

    private SaveStore Open() => new(File, "password");

    /// <summary>
    /// One whole session: open, write, commit, close. Keys that aren't named keep their values, and
    /// from the second call on the previous commit is left as the file before.
    /// </summary>
    private void Save(params (string Key, string Text)[] values)
    {
        using var store = Open();
        foreach (var (key, text) in values)
            store.Write(key, text);
        store.Commit();
    }

    /// <summary>
    /// Changes one byte, counted from the start of the first match. The text must occur in the
    /// file, or the index starts from -1 and hits some other place.
    /// </summary>
    private void Damage(string after, int offset)
    {
        byte[] bytes = System.IO.File.ReadAllBytes(File);
        // Latin-1 makes one character of each byte, so an index in the text is also an index in
        // the bytes.
        int at = Encoding.Latin1.GetString(bytes).IndexOf(after, StringComparison.Ordinal) + offset;
        bytes[at] = (byte)(bytes[at] == 'A' ? 'B' : 'A');
        System.IO.File.WriteAllBytes(File, bytes);
    }
}
