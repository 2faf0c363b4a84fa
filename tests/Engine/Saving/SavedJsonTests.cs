/*
 * Checks how SavedJson writes marked fields under short names and reads them back. Bag has a field
 * of each kind that matters here, and its static counter reveals whether reading went through a
 * setter. The tests compare texts, feed in unfit JSON and visit the nested bags.
 */
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class SavedJsonTests
{
    [Fact]
    public void Marked_fields_travel_under_their_short_names_and_setters_stay_silent()
    {
        var bag = new Bag
        {
            Size = 3,
            Kind = Kind.Leather,
            Weight = 0.1f,
            Owner = "Ünal \"the\" Tall",
        };
        // The number is beyond the range of an int, so a narrower read would show.
        bag.Counts[7] = 9_000_000_000;
        bag.Things[Kind.Cloth] = new() { Size = 2 };
        bag.Inner.Add(new() { Size = 1 });
        bag.Pair[1] = 5;
        string json = SavedJson.Write(bag);
        Assert.StartsWith("{\"0\":3,\"1\":2,\"2\":0.1,", json);

        // Filling the bag above ran the setter, so the count starts anew here and must still be 0
        // after reading.
        Bag.Changes = 0;
        var copy = SavedJson.Read<Bag>(json)!;
        Assert.Equal(json, SavedJson.Write(copy));
        Assert.Equal((0, 3, "Ünal \"the\" Tall", 9_000_000_000), (Bag.Changes, copy.Size, copy.Owner, copy.Counts[7]));
        // Things comes before Inner, hence 2 before 1. The bag itself isn't visited, nor is
        // NotSaved, which leads back to the same bag.
        Assert.Equal([2, 1], Sizes(copy));
    }

    [Fact]
    public void What_is_unknown_missing_or_of_another_kind_costs_only_itself()
    {
        // The size stands last, after an unknown name, a text for a number, a null and a key too
        // long for an int. It must still be read, and the others keep their defaults.
        var bag = SavedJson.Read<Bag>("""{"new":[{}],"1":"leather","2":null,"4":{"12345678901234567890":1},"0":4}""")!;
        Assert.Equal((4, Kind.Cloth, 1f), (bag.Size, bag.Kind, bag.Weight));
        Assert.Null(SavedJson.Read<Bag>(""));
        Assert.ThrowsAny<System.Text.Json.JsonException>(() => SavedJson.Read<Bag>("{\"0\":"));
    }

    [Fact]
    public void An_undefined_number_does_not_cost_the_record() =>
        Assert.Equal(5, SavedJson.Read<Bag>(SavedJson.Write(new Bag { Size = 5, Weight = float.NaN }))!.Size);

    private static List<int> Sizes(Bag bag)
    {
        var sizes = new List<int>();
        SavedJson.VisitChildren(bag, child => sizes.Add(((Bag)child).Size));
        return sizes;
    }

    private enum Kind
    {
        /// <summary>
        /// Starting at 1 keeps the default apart from a plain zero.
        /// </summary>
        Cloth = 1,
        Leather = 2,
    }

    private sealed class Bag
    {
        public static int Changes;

        /// <summary>
        /// The mark sits on the backing field, which is what lets a reader fill it without running
        /// the setter.
        /// </summary>
        [field: Saved("0")]
        public int Size
        {
            get;
            set
            {
                field = value;
                Changes++;
            }
        }

        [field: Saved("1")]
        public Kind Kind { get; set; } = Kind.Cloth;

        [field: Saved("2")]
        public float Weight { get; set; } = 1;

        [field: Saved("3")]
        public string Owner { get; set; } = "";

        [field: Saved("4")]
        public Dictionary<int, long> Counts { get; } = [];

        [field: Saved("5")]
        public Dictionary<Kind, Bag> Things { get; } = [];

        [field: Saved("6")]
        public List<Bag> Inner { get; } = [];

        [field: Saved("7")]
        public int[] Pair { get; } = new int[2];
        public Bag NotSaved => this;
    }
}
