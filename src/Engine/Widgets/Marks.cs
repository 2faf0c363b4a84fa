using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>The small signs that any widget can wear.</summary>
internal static class Marks
{
    public static void Badge(Pen pen, SKPoint at, string text)
    {
        at.Y += Motion.Hop();
        pen.Whole("ui/badge", BadgeBox(at, text));
        pen.Note(text, Around(at, 62), Place.Centre);
    }

    public static SKRect BadgeBox(SKPoint at, string text) => Around(at, text.Length < 3 ? 56 : 68);

    public static void Level(Pen pen, SKPoint at, string level)
    {
        pen.Whole("ui/round-button", Around(at, 56), Tint.Amber);
        pen.Note(level, Around(at, 66), Place.Centre);
    }

    public static void Tag(Pen pen, SKPoint corner, string text)
    {
        var colour = text[0] is '-' or '+' ? Tint.Violet : Tint.Red;
        var tag = TagBox(corner, text);
        var state = pen.State;
        pen.Transform(Matrix3x2.CreateRotation(-5 * MathF.PI / 180, new(corner.X, corner.Y)));
        pen.Draw("ui/tag", tag, 26, colour);
        pen.Note(text, tag, Place.Centre);
        pen.State = state;
    }

    public static SKRect TagBox(SKPoint corner, string text) =>
        SKRect.Create(corner.X - 20, corner.Y - 30, TextBlock.Of(text, Style.Count, 300).Width + 60, 60);

    /// <summary>On a long row the tick stands at its end, over what it gave, and leaves the words free.</summary>
    public static void Done(Pen pen, SKRect box, float radius)
    {
        float middle = box.Width > box.Height * 3.5f ? box.Right - box.Height / 2 : box.MidX;
        pen.Round(box, radius, Tint.Night.WithAlpha(140));
        pen.Glyph("done", Around(new(middle, box.MidY), Math.Min(76, Math.Min(box.Width, box.Height) * 0.6f)));
    }

    /// <summary>
    /// On a row the condition stands at its end, on a card in the middle; a button
    /// only has a lock on its corner. Where nothing is said, a lock leaves faces free.
    /// </summary>
    public static void Lock(Pen pen, SKRect box, float radius, string condition)
    {
        pen.Round(box, radius, Tint.Night.WithAlpha(89));
        bool button = IsButton(box),
            row = IsRow(box);
        if (condition == "" && box.Height > box.Width * 1.2f)
        {
            pen.Glyph("locked", SKRect.Create(box.Left + 12, box.Top + 10, 52, 52));
            return;
        }
        float size = Math.Min(row && !button && condition != "" ? 50 : 72, box.Height * 0.5f);
        if (condition == "" || button)
        {
            pen.Glyph(
                "locked",
                Around(button ? new(box.Right - 8, box.Top + 6) : new(row ? box.Right - 30 - size / 2 : box.MidX, box.MidY), size)
            );
            return;
        }
        var room = row ? Plate(box, condition) : box;
        if (row)
            pen.Round(room, radius - 8, Tint.Night.WithAlpha(235));
        const float gap = 8;
        var text = TextBlock.Of(condition, Style.Text, room.Width - 24 - (row ? size + gap : 0));
        var words = SKRect.Create(room.MidX - text.Width / 2, room.MidY - text.Height / 2, text.Width, text.Height);
        // Above the words of a row there is no room for it.
        if (row)
            words.Offset((size + gap) / 2, 0);
        else
            words.Offset(0, size / 2);
        pen.Glyph(
            "locked",
            Around(row ? new(words.Left - gap - size / 2, room.MidY) : new(room.MidX, words.Top - gap / 2 - size / 2), size)
        );
        pen.Write(text, words, Place.Centre, Tint.White);
    }

    /// <summary>The end of a row, where a lock says what opens it. It lies over everything else; cards and buttons have none.</summary>
    public static SKRect Plate(SKRect box, string? condition) =>
        string.IsNullOrEmpty(condition) || IsButton(box) || !IsRow(box)
            ? default
            : new(box.Right - box.Width * 0.4f, box.Top + 8, box.Right - 8, box.Bottom - 8);

    private static bool IsButton(SKRect box) => box.Height < 130 && box.Width > box.Height * 1.5f;

    private static bool IsRow(SKRect box) => box.Width > box.Height * 2.5f;

    private static SKRect Around(SKPoint middle, float size) =>
        SKRect.Create(middle.X - size / 2, middle.Y - size / 2, size, size);
}
