using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>A texture that many pictures share. The window makes the real one and copies what is new.</summary>
public sealed class AtlasPage(int width, int height)
{
    private readonly List<(SKRectI Place, Baked Picture)> fresh = [];

    /// <summary>Pictures that the window has not copied yet.</summary>
    public IReadOnlyList<(SKRectI Place, Baked Picture)> Fresh => fresh;

    public int Width => width;
    public int Height => height;

    /// <summary>What the window made of it.</summary>
    public IDisposable? Texture { get; set; }

    internal readonly List<Shelf> Shelves = [];
    internal readonly Dictionary<SKRectI, Baked> Pictures = [];
    internal int Used;

    /// <summary>How much of a page its pictures would need, from 0 to 1.</summary>
    internal double Share =>
        Pictures.Keys.Sum(place =>
            (place.Width + 2.0 * Atlas.Border) * Shelf.HeightFor(place.Height + 2 * Atlas.Border) / width / height
        );

    internal void Add(SKRectI place, Baked picture)
    {
        Pictures[place] = picture;
        fresh.Add((place, picture));
    }

    internal void Remove(SKRectI place)
    {
        Pictures.Remove(place);
        fresh.RemoveAll(copy => copy.Place == place);
    }

    internal void Clear()
    {
        Shelves.Clear();
        Used = 0;
    }

    /// <summary>Gives back a picture's room. Empty shelves that lie upon each other become one, for pictures of any height.</summary>
    internal void Give(int left, int top, int width)
    {
        int at = Shelves.FindIndex(shelf => shelf.Top == top);
        if (at < 0)
            return;
        Shelves[at].Give(left, width);
        if (!Shelves[at].IsEmpty)
            return;
        if (at + 1 < Shelves.Count && Shelves[at + 1].IsEmpty)
            Join(at);
        if (at > 0 && Shelves[at - 1].IsEmpty)
            Join(at - 1);

        void Join(int upper)
        {
            Shelves[upper].Join(Shelves[upper + 1]);
            Shelves.RemoveAt(upper + 1);
        }
    }

    /// <summary>The texture holds all pictures now, and nobody else needs to.</summary>
    public void Copied()
    {
        foreach (var (_, picture) in fresh)
            picture.LeavePixels();
        fresh.Clear();
    }
}

/// <summary>A row of pictures of about the same height. What is given back is used again.</summary>
internal sealed class Shelf(int top, int height, int width)
{
    private readonly List<(int Left, int Width)> free = [(0, width)];

    public int Top => top;
    public int Height { get; private set; } = height;
    public bool IsEmpty => free is [(0, var room)] && room == width;

    /// <summary>How high a new one is for a picture.</summary>
    public static int HeightFor(int picture) => (picture + 7) / 8 * 8;

    /// <summary>Keeps so much of its height. What is left is a shelf below it.</summary>
    public Shelf Cut(int wanted)
    {
        Shelf rest = new(top + wanted, Height - wanted, width);
        Height = wanted;
        return rest;
    }

    /// <summary>Takes the shelf below into it.</summary>
    public void Join(Shelf next) => Height += next.Height;

    public int? Take(int wanted)
    {
        for (int i = 0; i < free.Count; i++)
        {
            var (left, room) = free[i];
            if (room < wanted)
                continue;
            if (room == wanted)
                free.RemoveAt(i);
            else
                free[i] = (left + wanted, room - wanted);
            return left;
        }
        return null;
    }

    public void Give(int left, int width)
    {
        int at = free.FindIndex(gap => gap.Left > left);
        free.Insert(at < 0 ? free.Count : at, (left, width));
        for (int i = free.Count - 1; i > 0; i--)
        {
            if (free[i - 1].Left + free[i - 1].Width != free[i].Left)
                continue;
            free[i - 1] = (free[i - 1].Left, free[i - 1].Width + free[i].Width);
            free.RemoveAt(i);
        }
    }
}

/// <summary>Where a picture lies: kept with it, and given back when it is dropped.</summary>
public sealed record AtlasPlace(AtlasPage Page, SKRectI Box);

/// <summary>Packs pictures into few large textures, so that hundreds are drawn without changing one.</summary>
public sealed class Atlas
{
    private const int Side = 2048;

    /// <summary>So full a page gets when pictures are laid anew, and from here on they may lie as they do.</summary>
    private const double Dense = 0.8,
        Sparse = 0.7;

    /// <summary>Clear pixels on each side of a picture that shares its page.</summary>
    public const int Border = 1;

    private readonly List<AtlasPage> pages = [];

    public IReadOnlyList<AtlasPage> Pages => pages;

    /// <summary>What all textures take on the graphics card.</summary>
    public long Bytes => pages.Sum(page => 4L * page.Width * page.Height);

    /// <summary>There are pictures that the window has not copied yet.</summary>
    internal bool HasFresh => pages.Exists(page => page.Fresh.Count > 0);

    public AtlasPlace Add(Baked picture)
    {
        var pixels = picture.Pixels;
        int width = pixels.Width + 2 * Border,
            height = pixels.Height + 2 * Border;
        var place = width > Side || height > Side / 2 ? Alone(pixels) : Shared(width, height);
        place = place with { Box = SKRectI.Create(place.Box.Left, place.Box.Top, pixels.Width, pixels.Height) };
        place.Page.Add(place.Box, picture);
        return place;
    }

    /// <summary>
    /// Makes room for others. One empty page stays for them: whoever leafs
    /// through large pictures would feel how each new texture is made.
    /// </summary>
    public void Drop(AtlasPlace place)
    {
        var page = place.Page;
        page.Remove(place.Box);
        if (page.Pictures.Count > 0)
            page.Give(place.Box.Left - Border, place.Box.Top - Border, place.Box.Width + 2 * Border);
        else if (page.Shelves.Count > 0 && pages.TrueForAll(other => other == page || other.Pictures.Count > 0))
            page.Clear();
        else
        {
            page.Texture?.Dispose();
            pages.Remove(page);
        }
    }

    /// <summary>
    /// Moves the pictures of half empty pages together, and gives back the textures that this
    /// frees. It takes a moment, so a cover hides it. The window copies them again, like new ones.
    /// </summary>
    /// <param name="read">The pixels of a page's texture. They are needed only until the next one is read.</param>
    public void Pack(Func<AtlasPage, byte[]> read)
    {
        var sparse = pages.FindAll(page =>
            page.Shelves.Count > 0 && page.Texture != null && page.Fresh.Count == 0 && page.Share < Sparse
        );
        if (sparse.Count < 2 || sparse.Sum(page => page.Share) > (sparse.Count - 1) * Dense)
            return;
        List<Baked> moving = [];
        foreach (var page in sparse)
        {
            byte[] all = read(page);
            foreach (var (place, picture) in page.Pictures)
            {
                byte[] own = new byte[place.Width * place.Height * 4];
                for (int y = 0; y < place.Height; y++)
                    all.AsSpan(((place.Top + y) * page.Width + place.Left) * 4, place.Width * 4)
                        .CopyTo(own.AsSpan(y * place.Width * 4));
                picture.Pixels = picture.Pixels with { Bytes = own };
                moving.Add(picture);
            }
            page.Texture!.Dispose();
            pages.Remove(page);
        }
        foreach (var picture in moving.OrderByDescending(picture => picture.Pixels.Height))
            picture.Texture = Add(picture);
    }

    private AtlasPlace Alone(Art.Pixels pixels)
    {
        var page = new AtlasPage(pixels.Width, pixels.Height);
        pages.Add(page);
        return new(page, default);
    }

    private AtlasPlace Shared(int width, int height)
    {
        // A shelf may be a third higher than the picture; else a new one is opened.
        foreach (var page in pages)
        foreach (var shelf in page.Shelves)
            if (shelf.Height >= height && shelf.Height <= height + height / 3 + 4 && shelf.Take(width) is { } left)
                return new(page, SKRectI.Create(left + Border, shelf.Top + Border, 0, 0));

        int high = Shelf.HeightFor(height);
        foreach (var page in pages)
        {
            int at = page.Shelves.FindIndex(shelf => shelf.IsEmpty && shelf.Height >= high);
            if (at < 0)
                continue;
            var shelf = page.Shelves[at];
            if (shelf.Height > high)
                page.Shelves.Insert(at + 1, shelf.Cut(high));
            return new(page, SKRectI.Create(shelf.Take(width)!.Value + Border, shelf.Top + Border, 0, 0));
        }
        var open = pages.Find(page => page.Width == Side && page.Height == Side && page.Used + high <= Side);
        if (open == null)
            pages.Add(open = new(Side, Side));
        var own = new Shelf(open.Used, high, Side);
        open.Used += high;
        open.Shelves.Add(own);
        return new(open, SKRectI.Create(own.Take(width)!.Value + Border, own.Top + Border, 0, 0));
    }
}
