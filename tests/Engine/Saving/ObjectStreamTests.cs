/*
 * Checks the binary form of texts and records, and the compression helpers beside it. Values are
 * written to bytes and read back, and harmed bytes are fed to the readers, which may fail with
 * InvalidDataException only.
 */
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class ObjectStreamTests
{
    [Fact]
    public void A_lone_text_has_the_published_form()
    {
        byte[] stream = ConvertUtils.ObjectToByteArray("abc");
        Assert.Equal("0001000000FFFFFFFF0100000000000000060100000003616263" + "0B", Convert.ToHexString(stream));
        Assert.Equal("abc", ConvertUtils.ByteArrayToText(stream));
        // Each é takes two bytes in UTF-8, so this text has 100 characters but 200 bytes, and a
        // length counted in characters would cut it.
        string longer = new('é', 100);
        Assert.Equal(longer, ConvertUtils.ByteArrayToText(ConvertUtils.ObjectToByteArray(longer)));
    }

    [Fact]
    public void Records_come_back_as_they_went()
    {
        var hero = new StreamRecord("Hero")
        {
            { "_id", 3001 },
            { "_worn", new[] { 1, 0, 2 } },
            { "_name", "Ada" },
            { "_owner", null },
        };
        var team = new StreamRecord("Team")
        {
            { "_heroes", new object?[] { hero, null, hero, 4 } },
            { "_time", 1.5f },
            { "_unlock", true },
            { "_shards", 5L },
        };

        var copy = (StreamRecord)ObjectStreamReader.Read(new ObjectStreamWriter().Write(team))!;
        var heroes = (List<object?>)copy["_heroes"]!;
        Assert.Equal((1.5f, true, 5L, 4), (copy["_time"], copy["_unlock"], copy["_shards"], heroes.Count));
        Assert.Equal(
            (3001, "Ada", null),
            (((StreamRecord)heroes[2]!)["_id"], ((StreamRecord)heroes[0]!)["_name"], ((StreamRecord)heroes[0]!)["_owner"])
        );
        Assert.Equal(4, heroes[3]);
        Assert.Equal([1, 0, 2], (int[])((StreamRecord)heroes[0]!)["_worn"]!);
    }

    [Fact]
    public void Bytes_from_strangers_end_in_one_kind_of_error()
    {
        byte[] good = new ObjectStreamWriter().Write(
            new StreamRecord("Team") { { "_heroes", new object?[] { "a", "b" } }, { "_n", 1 } }
        );
        Assert.Throws<InvalidDataException>(() => ConvertUtils.ByteArrayToText(good));
        var random = new Random(5);
        for (int i = 0; i < 2000; i++)
        {
            // The cut leaves at least one byte, so there is an index to overwrite, and at most the
            // whole stream. A read that succeeds is fine, while an exception of another type
            // passes the catch and fails the test. The fixed seed repeats the same cases.
            byte[] bad = [.. good[..random.Next(1, good.Length + 1)]];
            bad[random.Next(bad.Length)] = (byte)random.Next(256);
            try
            {
                ObjectStreamReader.Read(bad);
            }
            catch (InvalidDataException) { }
        }
    }

    [Fact]
    public void Compressed_data_may_not_grow_without_end()
    {
        Assert.Equal("ein Ei 🥚", ConvertUtils.DecompressString(ConvertUtils.CompressString("ein Ei 🥚")));
        Assert.Equal("", ConvertUtils.DecompressString(ConvertUtils.CompressString("")));
        // Zeros shrink to very little, so the input is small and only its unpacked size, one byte
        // over the limit, can be the ground for refusing it.
        byte[] bomb = ConvertUtils.CompressByte(new byte[ConvertUtils.MostBytes + 1]);
        Assert.Throws<InvalidDataException>(() => ConvertUtils.DecompressByte(bomb));
        Assert.Throws<InvalidDataException>(() => ConvertUtils.DecompressByte([0xFF, 1, 2]));
    }
}
