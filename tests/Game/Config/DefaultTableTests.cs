using System.Text.Json;
using Emberhold.Content.Config;

namespace Emberhold.Tests;

public sealed class DefaultTableTests
{
    [Fact]
    public void Every_table_reads_back_from_a_file_as_it_was()
    {
        var wrong = new List<string>();
        foreach (var (key, make) in DefaultTables.All)
        {
            var table = make();
            var written = JsonSerializer.Serialize(table, table.GetType(), JsonSerializerOptions.Web);
            var read = JsonSerializer.Deserialize(written, table.GetType(), JsonSerializerOptions.Web);
            if (written.Length < 20 || JsonSerializer.Serialize(read, table.GetType(), JsonSerializerOptions.Web) != written)
                wrong.Add(key);
        }
        Assert.Empty(wrong);
    }
}
