using System.Collections;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Holds other widgets, perhaps in a frame. Settings stand in parentheses, children in braces.</summary>
public abstract class Container(Frame? frame, float gap) : Widget, IEnumerable
{
    protected float Gap => gap;
    protected internal override bool IsWide => true;
    public override bool IsSolid => frame is { Part: not "" };
    protected override bool HasOutline => IsSolid;

    /// <summary>The free room at each edge.</summary>
    protected virtual SKRect Room
    {
        get
        {
            float room = frame?.Room ?? 0;
            // At the edge of the screen notches take room too.
            return frame == Frame.Edge
                ? new(room + Ui.Margins.Left, room + Ui.Margins.Top, room + Ui.Margins.Right, room + Ui.Margins.Bottom)
                : new(room, room, room, room);
        }
    }

    /// <summary>What it places: all but the parts with a place of their own.</summary>
    protected Span<Widget> Placed => CollectionsMarshal.AsSpan(CurrentParts)[..PlacedCount];

    public void Add(Widget? child)
    {
        if (child != null)
            child.Parent = this;
    }

    /// <summary>A sentence or a label.</summary>
    public void Add(string? text)
    {
        if (text != null)
            Add(new Label(text));
    }

    public void Add(IEnumerable<Widget?>? several)
    {
        foreach (var child in several ?? [])
            Add(child);
    }

    /// <summary>A view as a part of this one. It refreshes by itself; keep it in a field, and it keeps its state.</summary>
    public void Add(View? view)
    {
        if (view != null)
            Add(new ViewBox(view));
    }

    protected sealed override SKSize Wish(float room)
    {
        var inner = WishInside(room - Room.Left - Room.Right);
        return new(inner.Width + Room.Left + Room.Right, inner.Height + Room.Top + Room.Bottom);
    }

    protected override void Settle(Place place) =>
        SettleInside(new(Box.Left + Room.Left, Box.Top + Room.Top, Box.Right - Room.Right, Box.Bottom - Room.Bottom));

    protected abstract SKSize WishInside(float room);
    protected abstract void SettleInside(SKRect room);

    protected override void Paint(Pen pen)
    {
        if (frame != null)
            pen.Frame(frame, Box);
        var state = pen.State;
        if (frame?.IsPaper == true)
            pen.OnPaper();
        PaintChildren(pen);
        pen.State = state;
    }

    protected virtual void PaintChildren(Pen pen) => PaintParts(pen);

    IEnumerator IEnumerable.GetEnumerator() => Parts.GetEnumerator();
}

/// <summary>From left to right, each in the middle of the height.</summary>
public class Row(Frame? frame = null, float gap = 16, bool centred = false) : Container(frame, gap)
{
    protected override SKSize WishInside(float room)
    {
        var all = Placed;
        float[] widths = Widths(all, room);
        float height = 0;
        for (int i = 0; i < all.Length; i++)
            height = Math.Max(height, all[i].Measure(widths[i]).Height);
        return new(widths.Sum() + Gap * Math.Max(0, all.Length - 1), height);
    }

    protected override void SettleInside(SKRect room)
    {
        var all = Placed;
        float[] widths = Widths(all, room.Width);
        float x = room.Left + (centred ? (room.Width - widths.Sum() - Gap * (all.Length - 1)) / 2 : 0);
        for (int i = 0; i < all.Length; i++)
        {
            all[i].Arrange(new(x, room.Top, x + widths[i], room.Bottom), Place.Left, wide: true);
            x += widths[i] + Gap;
        }
    }

    /// <summary>Growing children share what the others leave; when there is too little, text gives way.</summary>
    private float[] Widths(Span<Widget> all, float room)
    {
        float[] widths = new float[all.Length];
        float free = room - Gap * (all.Length - 1),
            shares = 0,
            soft = 0;
        for (int i = 0; i < widths.Length; i++)
        {
            widths[i] = all[i].Share > 0 ? 0 : all[i].Measure(room).Width;
            free -= widths[i];
            shares += all[i].Share;
            if (!all[i].IsRigid)
                soft += widths[i];
        }
        for (int i = 0; i < widths.Length; i++)
        {
            if (free > 0 && all[i].Share > 0)
                widths[i] = free * all[i].Share / shares;
            if (free < 0 && !all[i].IsRigid)
                widths[i] += Math.Max(free, -soft) * widths[i] / Math.Max(1, soft);
        }
        return widths;
    }
}

/// <summary>
/// From top to bottom. Wide things fill the column, others stand at its left, or all in the
/// middle. Wider than a page it is two columns, when something in it stands aside.
/// </summary>
public class Column(Frame? frame = null, float gap = 16, bool centred = false) : Container(frame, gap)
{
    /// <summary>Between two pages.</summary>
    private const float Fold = 56;

    /// <summary>Things that fill less than this of the right page lie on a plate: they would look lost on a picture.</summary>
    private const float Filled = 0.7f;

    private SKRect plate;

    /// <summary>Whether this part goes aside with those that say so.</summary>
    protected virtual bool GoesAside(Widget part) => part.IsAside;

    protected override SKSize WishInside(float room)
    {
        if (!IsSpread(room))
            return SizeOf(Placed, room);
        var (left, right) = Pages();
        float page = (room - Fold) / 2;
        return new(room, Math.Max(SizeOf(left, page).Height, SizeOf(right, page).Height));
    }

    protected override void SettleInside(SKRect room)
    {
        plate = default;
        if (!IsSpread(room.Width))
        {
            Stand(Placed, room);
            return;
        }
        var (left, right) = Pages();
        float page = (room.Width - Fold) / 2;
        Stand(left, new(room.Left, room.Top, room.Left + page, room.Bottom), isPage: true);
        Stand(right, new(room.Right - page, room.Top, room.Right, room.Bottom), isPage: true);
        // A list has a ground of its own.
        if (right.Length > 1 && !Array.Exists(right, part => part.HoldsList))
            plate = new(room.Right - page, right[0].Box.Top, room.Right, right[^1].Box.Bottom);
        if (plate.Height > Filled * room.Height)
            plate = default;
    }

    protected override void PaintChildren(Pen pen)
    {
        PaintPlate(pen);
        base.PaintChildren(pen);
    }

    private protected void PaintPlate(Pen pen)
    {
        if (!plate.IsEmpty)
            pen.Round(SKRect.Inflate(plate, 26, 26), 44, Tint.Night.WithAlpha(110));
    }

    private bool IsSpread(float room)
    {
        if (room <= Ui.Wide)
            return false;
        foreach (var part in Placed)
            if (part.IsAside)
                return true;
        return false;
    }

    private (Widget[] Left, Widget[] Right) Pages()
    {
        var all = Placed.ToArray();
        return ([.. all.Where(GoesAside)], [.. all.Where(part => !GoesAside(part))]);
    }

    private SKSize SizeOf(Span<Widget> all, float room)
    {
        float width = 0,
            height = Gap * Math.Max(0, all.Length - 1);
        foreach (var child in all)
        {
            var size = child.Measure(room);
            (width, height) = (Math.Max(width, size.Width), height + size.Height);
        }
        return new(width, height);
    }

    /// <param name="isPage">What doesn't fill its page stands in the middle of it, below the title.</param>
    private void Stand(Span<Widget> all, SKRect room, bool isPage = false)
    {
        // A short list on a page needs no more room than it has.
        Func<Widget, float> share =
            isPage && SizeOf(all, room.Width).Height <= room.Height
                ? static child => child is Sliding ? 0 : child.Share
                : static child => child.Share;
        var (free, shares) = Left(all, room, share);
        if (free < -1)
        {
            // What holds a list shares the room like the list itself, rather than stick out.
            share = static child => child.Share == 0 && child.HoldsList ? 1 : child.Share;
            (free, shares) = Left(all, room, share);
        }
        free = Math.Max(0, free);
        float y = room.Top + (centred && shares == 0 ? free / 2 : 0);
        isPage &= !centred && shares == 0;
        foreach (var child in all)
        {
            if (isPage && child.IsAside == GoesAside(child))
                (y, isPage) = (y + free / 2, false);
            float part = share(child),
                height = part > 0 ? free * part / shares : child.Measure(room.Width).Height;
            child.Arrange(new(room.Left, y, room.Right, y + height), centred ? Place.Centre : Place.Left, tall: part > 0);
            y += height + Gap;
        }
    }

    /// <summary>What those leave who keep their height, and in how many shares the others take it.</summary>
    private (float Free, float Shares) Left(Span<Widget> all, SKRect room, Func<Widget, float> shareOf)
    {
        float free = room.Height - Gap * (all.Length - 1),
            shares = 0;
        foreach (var child in all)
        {
            float share = shareOf(child);
            free -= share > 0 ? 0 : child.Measure(room.Width).Height;
            shares += share;
        }
        return (free, shares);
    }
}

/// <summary>
/// Equal columns, filled row by row; every child of a row gets its full height.
/// Wider than a page it has twice as many, as far as there is something to fill them.
/// </summary>
public sealed class Grid(int columns, float gap = 16) : Container(null, gap)
{
    protected override SKSize WishInside(float room)
    {
        var all = Placed;
        int columns = Columns(room);
        float height = 0;
        for (int first = 0; first < all.Length; first += columns)
            height += HeightOf(all, first, room) + Gap;
        return new(room, Math.Max(0, height - Gap));
    }

    protected override void SettleInside(SKRect room)
    {
        var all = Placed;
        int columns = Columns(room.Width);
        float width = Width(room.Width),
            y = room.Top;
        for (int first = 0; first < all.Length; first += columns)
        {
            float height = HeightOf(all, first, room.Width);
            for (int i = first; i < Math.Min(first + columns, all.Length); i++)
            {
                float x = room.Left + (i - first) * (width + Gap);
                all[i].Arrange(new(x, y, x + width, y + height), Place.Centre, tall: all[i].IsWide);
            }
            y += height + Gap;
        }
    }

    /// <summary>One of several rows: it is like them, however few things are in it.</summary>
    internal bool IsFixed { get; init; }

    private int Columns(float room) => IsFixed || room <= Ui.Wide ? columns : Math.Clamp(Placed.Length, columns, 2 * columns);

    private float Width(float room) => (room - Gap * (Columns(room) - 1)) / Columns(room);

    private float HeightOf(Span<Widget> all, int first, float room)
    {
        float height = 0;
        for (int i = first; i < Math.Min(first + Columns(room), all.Length); i++)
            height = Math.Max(height, all[i].Measure(Width(room)).Height);
        return height;
    }
}

/// <summary>One on top of the other; each says where it sits.</summary>
public class Stack() : Container(null, 0)
{
    protected override SKSize WishInside(float room)
    {
        float width = 0,
            height = 0;
        foreach (var child in Placed)
        {
            var size = child.Measure(room);
            (width, height) = (Math.Max(width, size.Width), Math.Max(height, size.Height));
        }
        return new(width, height);
    }

    protected override void SettleInside(SKRect room)
    {
        foreach (var child in Placed)
            child.Arrange(room, Place.Centre, tall: child.IsWide);
    }
}

/// <summary>Things at points of a place 1080 wide, which stays in the middle of wider screens: signs in the town, marks on a map.</summary>
public sealed class Spots() : Container(null, 0)
{
    private readonly List<SKPoint> points = [];

    public void Add(float x, float y, Widget child)
    {
        points.Add(new(x, y));
        Add(child);
    }

    public void Add(IEnumerable<(float X, float Y, Widget Child)> several)
    {
        foreach (var (x, y, child) in several)
            Add(x, y, child);
    }

    protected override SKSize WishInside(float room) => new(room, 0);

    protected override void SettleInside(SKRect room)
    {
        var all = Placed;
        for (int i = 0; i < all.Length; i++)
        {
            var size = all[i].Measure(room.Width);
            float left = room.MidX - 540 + points[i].X - size.Width / 2,
                top = room.Top + points[i].Y - size.Height / 2;
            all[i].Arrange(SKRect.Create(left, top, size.Width, size.Height), Place.Centre);
        }
    }
}
