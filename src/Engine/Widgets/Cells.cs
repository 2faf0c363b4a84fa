using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Something square that keeps its size.</summary>
public abstract class Square(float size) : Widget
{
    protected override float Radius => Box.Width * 0.16f;
    protected internal override bool IsRigid => true;

    protected override SKSize Wish(float room) => new(Math.Min(size, room), Math.Min(size, room));

    protected SKRect Inside(float share) => SKRect.Inflate(Box, -share * Box.Width, -share * Box.Height);
}

/// <summary>A glyph by its name, "gem".</summary>
/// <param name="inset">The share that stays free at each edge.</param>
/// <param name="filled">How much of it is seen: from the bottom up, the rest is grey.</param>
public sealed class Icon(string name, float size = 56, float inset = 0, float filled = 1) : Square(size)
{
    protected override void Paint(Pen pen)
    {
        var box = Inside(inset);
        if (filled < 1)
        {
            var state = pen.State;
            pen.Grey();
            pen.Glyph(name, box);
            pen.State = state;
            pen.Within(new(Box.Left, Box.Bottom - Box.Height * filled, Box.Right, Box.Bottom));
        }
        pen.Glyph(name, box);
    }
}

/// <summary>A reward, a price or a thing in the bag: its icon in the frame of its grade, how many, and for gear its level.</summary>
/// <param name="grade">From 1 to 6, where one icon stands for things of several grades.</param>
public sealed class Cell(string icon, string count = "", string level = "", float size = 132, int grade = 0) : Square(size)
{
    public Cell(string icon, double count, float size = 132)
        : this(icon, Texts.Number(count), size: size) { }

    protected override void Paint(Pen pen)
    {
        var look = Pen.Icon(icon);
        if (grade > 0)
            look = look with { Grade = grade };
        int rarity = look.Unit == null ? Math.Max(0, look.Grade - 2) : Pen.RarityOf(look.Unit);
        pen.Draw(
            "ui/cell",
            Box,
            26,
            look.Unit == null ? Tint.Grade[look.Grade - 1] : Tint.Rarity[rarity],
            Box.Width / 128,
            rarity
        );
        pen.Glyph(icon, Inside(look.Unit == null ? 0.17f : 0.045f));
        pen.Note(count, Box, Place.BottomRight);
        pen.Note(level, Box, Place.TopLeft);
    }
}

/// <summary>The portrait of a hero, an eidolon or a pet, with level and stars.</summary>
public sealed class UnitCell(string unit, string level = "", int stars = 0, float size = 132) : Square(size)
{
    protected override void Paint(Pen pen)
    {
        int rarity = Pen.RarityOf(unit);
        pen.Draw("ui/cell", Box, 26, Tint.Rarity[rarity], Box.Width / 128, rarity);
        pen.Portrait(unit, Inside(0.045f), Box.Width * 0.11f);
        pen.Note(level, Box, Place.TopLeft);
        if (stars > 0)
            Stars.Draw(pen, stars, new(Box.MidX, Box.Bottom - Box.Height * 0.1f), Box.Width * 0.2f);
    }
}

/// <summary>A place that is still free: a plus, or the outline of what belongs here.</summary>
public sealed class Slot(string icon = "plus", float size = 132) : Square(size)
{
    protected override void Paint(Pen pen)
    {
        pen.Draw("ui/cell-empty", Box, 26, scale: Box.Width / 128);
        var state = pen.State;
        pen.Grey();
        pen.Glyph(icon, Inside(0.28f));
        pen.State = state;
    }
}

/// <summary>A round gold medal for a skill, a class, a mode, with the level it has.</summary>
/// <param name="element">Its colour; without it the one that the icon has.</param>
public sealed class Medal(string icon, string? element = null, int level = 0, float size = 120) : Square(size)
{
    private readonly string level = level > 0 ? $"{level}" : "";

    protected override float Radius => Box.Width / 2;

    protected override void Paint(Pen pen)
    {
        pen.Shadow(Box, Radius, 6);
        pen.Medallion(element ?? Pen.Icon(icon).Element ?? "dark", Box);
        pen.Glyph(icon, Inside(0.22f));
        if (level != "")
            Marks.Level(pen, new(Box.Right - Box.Width * 0.16f, Box.Bottom - Box.Width * 0.16f), level);
    }
}

/// <summary>The face of a speaker, a boss, an eidolon to call, in a round gold frame.</summary>
/// <param name="charge">How far it has recovered: 1 is ready.</param>
public sealed class Face(string unit, float size = 150, string element = "light", float charge = 1) : Square(size)
{
    /// <summary>How far it has recovered; battles set it every frame.</summary>
    public float Charge { get; set; } = charge;

    protected override float Radius => Box.Width / 2;

    protected override void Paint(Pen pen)
    {
        pen.Shadow(Box, Radius, 6);
        pen.Medallion(element, Box);
        pen.Portrait(unit, Inside(0.11f), Box.Width * 0.39f);
        if (Charge < 1)
            pen.Pie(Inside(0.1f), Charge, Tint.Night.WithAlpha(168));
    }
}

/// <summary>A tall card with the whole unit: lists to choose from, results of a summon.</summary>
/// <param name="role">The icon of its class.</param>
/// <param name="foot">Its name, or its power where teams are made.</param>
public sealed class UnitCard(string unit, string level = "", int stars = 0, string role = "", string foot = "") : Widget
{
    protected override float Radius => Box.Width * 0.1f;

    protected override SKSize Wish(float room) => new(Math.Min(room, 240), Math.Min(room, 240) * 1.36f);

    protected override void Paint(Pen pen)
    {
        int rarity = Pen.RarityOf(unit);
        pen.Draw("ui/unit-card", Box, 30, Tint.Rarity[rarity], Box.Width / 278, rarity);
        float bottom = Box.Bottom - 12,
            below = (foot == "" ? 0 : 36) + (stars == 0 ? 0 : 34);
        pen.Unit(unit, new SKRect(Box.Left + 12, Box.Top + 36, Box.Right - 12, bottom - below - 8));
        if (stars > 0)
            Stars.Draw(pen, stars, new(Box.MidX, bottom - below + 16), 38);
        if (role != "")
            pen.Glyph(role, SKRect.Create(Box.Right - 60, Box.Top + 12, 48, 48));
        pen.Note(foot, new(Box.Left, Box.Top, Box.Right, bottom + 4), Place.Bottom);
        // A tag covers the corner.
        pen.Note(level, new(Box.Left + 6, Box.Top + (TagText == "" ? 6 : 34), Box.Right - 6, Box.Bottom - 6), Place.TopLeft);
    }
}

/// <summary>Stars reached: of a stage, or of a promotion, which from the sixth on fills them anew in the next colour.</summary>
public sealed class Stars(int reached, int of = 5, float size = 44) : Widget
{
    private const float Step = 0.88f;
    private static readonly SKColor Dark = SKColor.Parse("#4A4488");
    private static readonly string[] Colours =
    [
        "StarPromoteSprites/0",
        "StarPromoteSprites/1",
        "StarPromoteSprites/2",
        "StarPromoteSprites/3",
    ];

    protected internal override bool IsRigid => true;

    protected override SKSize Wish(float room) => new(Width(of, size), size);

    protected override void Paint(Pen pen) => Draw(pen, reached, new(Box.MidX, Box.MidY), size, of);

    internal static void Draw(Pen pen, int reached, SKPoint middle, float size, int of = 5)
    {
        for (int i = 0; i < of; i++)
        {
            var star = SKRect.Create(middle.X - Width(of, size) / 2 + i * size * Step, middle.Y - size / 2, size, size);
            if (reached > i)
                pen.Glyph(Colours[Math.Min((reached - 1 - i) / of, Colours.Length - 1)], star);
            else
                pen.Glyph("star", star, Dark);
        }
    }

    private static float Width(int count, float size) => size * (1 + (count - 1) * Step);
}
