using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// A list of any length: only the rows in sight exist. A row is built when it comes near and destroyed when it is gone,
/// so whatever it started ends with it, and a late icon never lands in another row.
/// Wider than a page it has twice as much in each row.
/// </summary>
public sealed class ListView : Sliding
{
    /// <summary>Rows are built when they are so near, so that their pictures are ready in time.</summary>
    private const float Ahead = 260;

    /// <summary>Its rows when so many pages lie abreast.</summary>
    private readonly Func<int, Rows> rowsOf;
    private Rows rows;
    private readonly Dictionary<int, Widget> live = [];
    private float[] starts = [],
        sizes = [];
    private float sizesRoom = float.NaN;
    private Dictionary<int, Widget>? before;
    private (int Index, float Place)? jump;
    private bool isBinding;

    /// <param name="count">How many rows there are.</param>
    /// <param name="build">Builds a row from its number.</param>
    /// <param name="size">The height of each row, or its width across; without it all are like the first.</param>
    public ListView(int count, Func<int, Widget> build, Func<int, float>? size = null, float gap = 16, bool across = false)
        : this(
            pages =>
                // Rows of different heights follow one another: a way, not a list.
                pages == 1
                || across
                || size != null
                    ? new(count, build, size)
                    : Rows.Of([.. Enumerable.Range(0, count)], pages, build, gap) with
                    {
                        InEach = pages,
                    },
            gap,
            across
        ) { }

    private ListView(Func<int, Rows> rowsOf, float gap, bool across = false)
        : base(gap, across, 0) => (this.rowsOf, rows) = (rowsOf, rowsOf(1));

    /// <summary>Several things in each row, all of one size.</summary>
    public static ListView Cells<T>(IReadOnlyList<T> items, int columns, Func<T, Widget> cell, float gap = 16) =>
        new(pages => Rows.Of(items, columns * pages, cell, gap), gap);

    /// <summary>Groups of things, each under its header.</summary>
    public static ListView Groups<TGroup, TItem>(
        IEnumerable<TGroup> groups,
        Func<TGroup, Widget> header,
        Func<TGroup, IReadOnlyList<TItem>> items,
        int columns,
        Func<TItem, Widget> cell,
        float gap = 16
    )
    {
        ListView? list = null;
        return list = new(
            pages =>
            {
                List<(TGroup Group, int First)> rows = [];
                foreach (var group in groups)
                {
                    rows.Add((group, -1));
                    for (int first = 0; first < items(group).Count; first += columns * pages)
                        rows.Add((group, first));
                }
                // Things are all of one size. Headers aren't: some groups have none to speak of.
                Dictionary<(int, float), float> sizes = [];
                float SizeOf(int index)
                {
                    var like = (rows[index].First < 0 ? index : -1, list!.sizesRoom);
                    if (!sizes.TryGetValue(like, out float known))
                        sizes[like] = known = list.MeasureRow(index);
                    return known;
                }
                return new(
                    rows.Count,
                    index =>
                        rows[index] is var (group, first) && first < 0
                            ? header(group)
                            : Rows.RowOf(items(rows[index].Group), rows[index].First, columns * pages, cell, gap),
                    SizeOf
                );
            },
            gap
        );
    }

    /// <param name="InEach">How many of what the list counts lie in a row.</param>
    private sealed record Rows(int Count, Func<int, Widget> Build, Func<int, float>? Size = null, int InEach = 1)
    {
        public static Rows Of<T>(IReadOnlyList<T> items, int columns, Func<T, Widget> cell, float gap) =>
            new((items.Count + columns - 1) / columns, row => RowOf(items, row * columns, columns, cell, gap));

        public static Grid RowOf<T>(IReadOnlyList<T> items, int first, int columns, Func<T, Widget> cell, float gap)
        {
            var row = new Grid(columns, gap) { IsFixed = true };
            for (int i = first; i < Math.Min(first + columns, items.Count); i++)
                row.Add(cell(items[i]));
            return row;
        }
    }

    protected override float Length => starts.Length == 0 ? 0 : starts[^1] - Gap;

    /// <summary>The live widget of a row, or of the two that lie abreast; null when it is out of sight.</summary>
    public Widget? RowAt(int index) => live.GetValueOrDefault(index / rows.InEach);

    /// <summary>Slides to a row.</summary>
    /// <param name="place">Where it is to stand: 0 at the top, 0.5 in the middle, 1 at the bottom.</param>
    public void JumpTo(int index, float place = 0, float seconds = 0)
    {
        if (starts.Length == 0)
            jump = (index, place);
        else
            SlideTo(OffsetOf(RowOf(index), place), seconds);
    }

    private int RowOf(int index) => Math.Clamp(index / rows.InEach, 0, rows.Count - 1);

    private float OffsetOf(int index, float place) => starts[index] - (Extent - SizeOf(index)) * place;

    private float SizeOf(int index) => starts[index + 1] - starts[index] - Gap;

    /// <summary>How high each row is when the list is so wide, or how wide each one is across.</summary>
    private float[] SizesIn(float room)
    {
        if (sizesRoom == room)
            return sizes;
        sizesRoom = room;
        rows = rowsOf(room > Ui.Wide ? 2 : 1);
        float same = rows.Size == null ? MeasureRow(0) : 0;
        return sizes = [.. Enumerable.Range(0, rows.Count).Select(i => rows.Size?.Invoke(i) ?? same)];
    }

    private float MeasureRow(int index)
    {
        var row = rows.Build(index);
        var wish = row.Measure(Across ? float.MaxValue : sizesRoom);
        row.Destroy();
        return Across ? wish.Width : wish.Height;
    }

    /// <summary>All its rows, so that a window becomes as high as they are, up to the screen.</summary>
    protected override SKSize WishInside(float room)
    {
        if (rows.Count == 0)
            return new(room, 0);
        if (!Across)
            return new(room, starts.Length > 0 ? Length : SizesIn(room).Sum() + Gap * (rows.Count - 1));
        var first = rows.Build(0);
        float height = first.Measure(room).Height;
        first.Destroy();
        return new(room, height);
    }

    protected override void SettleInside(SKRect room)
    {
        if (starts.Length == 0 && rows.Count > 0)
        {
            float[] each = SizesIn(room.Width);
            starts = new float[each.Length + 1];
            for (int i = 0; i < each.Length; i++)
                starts[i + 1] = starts[i] + each[i] + Gap;
            if (jump is { } to)
                Move(Math.Clamp(OffsetOf(RowOf(to.Index), to.Place), 0, Furthest));
        }
        Limit();
        foreach (var (index, row) in live)
            Arrange(index, row);
        Bind();
    }

    protected override void HasSlid() => Bind();

    /// <summary>Rows come and go all the time; that changes nothing around the list.</summary>
    protected override void ChildrenChanged()
    {
        if (isBinding)
            PartsChanged();
        else
            base.ChildrenChanged();
    }

    private void Bind()
    {
        if (starts.Length == 0 || isBinding)
            return;
        isBinding = true;
        int first = IndexAt(Offset - Ahead),
            last = IndexAt(Offset + Extent + Ahead);
        Drop(index => index < first || index > last);
        for (int i = first; i <= last; i++)
        {
            if (live.ContainsKey(i))
                continue;
            var row = live[i] = rows.Build(i);
            row.Parent = this;
            if (before?.GetValueOrDefault(i) is { } old && old.GetType() == row.GetType())
                row.InheritAll(old);
            Arrange(i, row);
            Pictures.Look(row);
        }
        before = null;
        isBinding = false;
    }

    private void Drop(Func<int, bool> test)
    {
        foreach (int index in live.Keys)
            if (test(index) && live.Remove(index, out var row))
                row.Destroy();
    }

    private void Arrange(int index, Widget row)
    {
        var slot = Across
            ? SKRect.Create(Box.Left + starts[index], Box.Top, SizeOf(index), Box.Height)
            : SKRect.Create(Box.Left, Box.Top + starts[index], Box.Width, SizeOf(index));
        row.Arrange(slot, Place.Left, wide: true, tall: Across);
    }

    private int IndexAt(float offset)
    {
        int found = Array.BinarySearch(starts, offset);
        return Math.Clamp(found < 0 ? ~found - 1 : found, 0, rows.Count - 1);
    }

    protected internal override void Inherit(Widget old)
    {
        base.Inherit(old);
        var list = (ListView)old;
        before = list.live;
        // One that was never laid out hasn't jumped yet: the page of a tab is built twice when it opens.
        if (list.starts.Length > 0)
            jump = null;
    }
}
