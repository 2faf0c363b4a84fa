using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>A corner as the graphics card takes it.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex(Vector3 At, uint Colour, Vector2 Texture);

/// <summary>
/// So many pieces in a row that need the same texture; null is the
/// picture of the groups. Light is multiplied with what is below it.
/// </summary>
public record struct Run(AtlasPage? Page, int First, int Count, bool Multiplies = false);

/// <summary>
/// Collects the pieces of a frame. What was put down lands in few long runs that the window
/// draws in one go each. Knows no window, so tests can look at what a frame would draw.
/// </summary>
public sealed class Sheet : IPaper
{
    /// <summary>The texture that groups are drawn on before they are shown as one picture.</summary>
    public const int GroupSide = 2048;

    /// <summary>Runs and their corners, four for each piece.</summary>
    public sealed class Layer
    {
        private Vertex[] corners = [],
            before = [];
        private List<Run> runsBefore = [];
        private int countBefore;

        public List<Run> Runs { get; private set; } = [];
        public int Count { get; private set; }
        public ReadOnlySpan<Vertex> Corners => corners.AsSpan(0, Count);
        public Vertex[] Buffer => corners;

        /// <summary>The last frame put down the very same.</summary>
        internal bool IsAsBefore =>
            Count == countBefore
            && CollectionsMarshal.AsSpan(Runs).SequenceEqual(CollectionsMarshal.AsSpan(runsBefore))
            && MemoryMarshal.AsBytes(Corners).SequenceEqual(MemoryMarshal.AsBytes(before.AsSpan(0, countBefore)));

        internal void Clear()
        {
            (corners, before) = (before, corners);
            (Runs, runsBefore) = (runsBefore, Runs);
            (countBefore, Count) = (Count, 0);
            Runs.Clear();
        }

        internal Span<Vertex> Add(AtlasPage? page, bool multiplies = false)
        {
            if (Count + 4 > corners.Length)
                Array.Resize(ref corners, Math.Max(4096, corners.Length * 2));
            if (Runs.Count > 0 && Runs[^1].Page == page && Runs[^1].Multiplies == multiplies)
                Runs[^1] = Runs[^1] with { Count = Runs[^1].Count + 1 };
            else
                Runs.Add(new(page, Count / 4, 1, multiplies));
            Count += 4;
            return corners.AsSpan(Count - 4, 4);
        }
    }

    private Vector2 shift;
    private bool isInGroup;
    private SKRectI group;
    private int groupFirst,
        groupLeft,
        groupTop,
        groupRow;

    public Atlas Atlas { get; } = new();

    public bool Multiplies { get; set; }

    /// <summary>What is shown.</summary>
    public Layer Picture { get; } = new();

    /// <summary>Drawn first, on a texture of its own.</summary>
    public Layer Groups { get; } = new();

    /// <summary>Looks exactly like the frame before it: the window shows it already.</summary>
    public bool IsAsBefore => Picture.IsAsBefore && Groups.IsAsBefore && !Atlas.HasFresh;

    public void Clear()
    {
        Picture.Clear();
        Groups.Clear();
        (groupLeft, groupTop, groupRow) = (0, 0, 0);
    }

    public void Put(Baked picture, in Corner a, in Corner b, in Corner c, in Corner d)
    {
        var place = (AtlasPlace)(picture.Texture ??= Atlas.Add(picture));
        var page = place.Page;
        Vector2 from = new((float)place.Box.Left / page.Width, (float)place.Box.Top / page.Height),
            size = new((float)place.Box.Width / page.Width, (float)place.Box.Height / page.Height);
        var corners = (isInGroup ? Groups : Picture).Add(page, Multiplies);
        corners[0] = new(new(a.At + shift, 0), Pack(a.Colour), from + a.Texture * size);
        corners[1] = new(new(b.At + shift, 0), Pack(b.Colour), from + b.Texture * size);
        corners[2] = new(new(c.At + shift, 0), Pack(c.Colour), from + c.Texture * size);
        corners[3] = new(new(d.At + shift, 0), Pack(d.Colour), from + d.Texture * size);
    }

    /// <summary>
    /// What comes until <see cref="EndGroup"/> lies inside the box, in pixels,
    /// and is shown as one picture: a unit that fades doesn't show its bones.
    /// </summary>
    public bool BeginGroup(SKRect box)
    {
        group = SKRectI.Ceiling(SKRect.Inflate(box, 1, 1));
        if (isInGroup || group.Width > GroupSide || group.Height > GroupSide)
            return false;
        if (groupLeft + group.Width > GroupSide)
            (groupLeft, groupTop, groupRow) = (0, groupTop + groupRow, 0);
        if (groupTop + group.Height > GroupSide)
            return false;
        shift = new(groupLeft - group.Left, groupTop - group.Top);
        groupLeft += group.Width;
        groupRow = Math.Max(groupRow, group.Height);
        groupFirst = Groups.Count;
        return isInGroup = true;
    }

    public void EndGroup(float alpha)
    {
        if (!isInGroup)
            return;
        isInGroup = false;
        // Where no group has anything, their texture still shows some older picture.
        if (Groups.Count > groupFirst)
            ShowGroup(alpha);
        shift = default;
    }

    private void ShowGroup(float alpha)
    {
        Vector2 from = new(group.Left, group.Top),
            to = new(group.Right, group.Bottom);
        uint colour = Pack(new(alpha));
        Vertex At(float x, float y) => new(new(x, y, 0), colour, (new Vector2(x, y) + shift) / GroupSide);
        var corners = Picture.Add(null);
        corners[0] = At(from.X, from.Y);
        corners[1] = At(to.X, from.Y);
        corners[2] = At(to.X, to.Y);
        corners[3] = At(from.X, to.Y);
    }

    private static uint Pack(Vector4 colour)
    {
        colour = Vector4.Clamp(colour, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return (uint)colour.X | (uint)colour.Y << 8 | (uint)colour.Z << 16 | (uint)colour.W << 24;
    }
}
