/*
 * Checks how the catalogue turns keys into objects: makers are registered under key patterns, then
 * asked for through Load, Get or Make. The catalogue is static, so what one test registers is
 * still there for the next, and the tests keep apart by using different keys. Readers and folders
 * come in as a second source that goes before the makers.
 */
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class CatalogueTests
{
    [Fact]
    public async Task Loads_that_overlap_share_one_task_and_what_is_there_goes_on_at_once()
    {
        int made = 0;
        var gate = new ManualResetEventSlim();
        // The maker blocks until both loads have been asked for, so the second surely meets the
        // first while it is unfinished. A Load that ran the maker on the caller's thread would
        // hang here.
        Catalogue.Add("Test/slow_{n}", key =>
        {
            gate.Wait();
            Interlocked.Increment(ref made);
            return new Thing(key.Number("n"));
        });
        var (first, second) = (Catalogue.Load<Thing>("Test/slow_5"), Catalogue.Load<Thing>("Test/slow_5"));
        gate.Set();
        Assert.Same(await first, await second);
        Assert.Equal((1, 5), (made, (await first).Number));
        Assert.True(Catalogue.Load<Thing>("Test/slow_5").IsCompleted);
        // Thing is a record and equal by value, so only a comparison of references shows that Make
        // builds a new one each time.
        Assert.NotSame(Catalogue.Make<Thing>("Test/slow_5"), Catalogue.Make<Thing>("Test/slow_5"));
    }

    [Fact]
    public void A_miss_names_the_key_and_who_asked()
    {
        string message = Assert.Throws<AssetMissingException>(() => Catalogue.Get<Thing>("Test/none")).Message;
        Assert.Contains("Test/none", message);
        Assert.Contains(nameof(CatalogueTests), message);
        // It may be there the next time.
        Catalogue.Add("Test/none", _ => new Thing(1));
        Assert.Equal(1, Catalogue.Get<Thing>("Test/none").Number);
    }

    [Fact]
    public void The_pattern_that_spells_out_most_answers()
    {
        // The key hero_3_skin_2 would fit this pattern too, with 3_skin_2 as its id, and would
        // then give 1. The wider pattern is added first, so the order of adding can't be what
        // decides.
        Catalogue.Add("Test/hero_{id}", _ => new Thing(1));
        Catalogue.Add("Test/hero_{id}_skin_{skin}", key => new Thing(key.Number("skin")));
        Assert.Equal((1, 2), (Catalogue.Get<Thing>("Test/hero_3").Number, Catalogue.Get<Thing>("Test/hero_3_skin_2").Number));
    }

    [Fact]
    public void A_file_beside_the_program_replaces_the_default_unless_it_is_broken()
    {
        string folder = Directory.CreateTempSubdirectory("assets").FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "good.number"), "8");
            File.WriteAllText(Path.Combine(folder, "broken.number"), "eight");
            Catalogue.AddReader(".number", file => new Table(int.Parse(new StreamReader(file).ReadToEnd())));
            Catalogue.AddFolder(folder);
            foreach (string key in (string[])["good", "broken", "absent"])
                Catalogue.Add(key, _ => new Table(1));
            // The good file gives 8. The broken one makes int.Parse throw and the absent one has
            // no file, so both fall back to the maker's 1.
            Assert.Equal([8, 1, 1], new[] { "good", "broken", "absent" }.Select(key => Catalogue.Get<Table>(key).Number));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private sealed record Thing(int Number);

    private sealed record Table(int Number);
}
