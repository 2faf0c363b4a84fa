using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

public sealed class Pen
{
    public readonly record struct Look(Matrix3x2 Matrix, float Alpha, bool IsGrey, bool IsPaper);
    public Look State { get; set; }
    internal void Begin(SKRect screen, float density) { }
    public bool Sees(SKRect box) => true;
    public void Transform(Matrix3x2 matrix) { }
    public void Fade(float alpha) { }
    public void Grey() { }
    public void OnPaper() { }
    public void Within(SKRect box) { }
    internal void Within(SKRect box, bool across, float fadesBefore, float fadesAfter) { }
    public void Frame(Frame frame, SKRect box) { }
    public void Draw(string part, SKRect box, float slice, SKColor? main = null, float scale = 1, int rarity = 3) { }
    internal void Fill(string part, SKRect box, float width, float slice, SKColor colour, float scale) { }
    public void Whole(string part, SKRect box, SKColor? main = null, SKColor? second = null) { }
    public IconLook Icon(string name) => null!;
    public void Glyph(string name, SKRect box) { }
    public void Glyph(IconLook icon, SKRect box) { }
    public void Medallion(string element, SKRect box) { }
    public void Unit(string id, SKRect box, string clip = "", float time = 0) { }
    public void Unit(string id, SKPoint feet, float scale, string clip = "", float time = 0) { }
    public void Portrait(string id, SKRect box, float radius) { }
    public int RarityOf(string unit) => 0;
    public void Note(string text, SKRect box, Place place) { }
    internal void Write(TextBlock text, SKRect box, Place place, SKColor? colour, int letters = int.MaxValue) { }
    internal void Letters(ReadOnlySpan<char> text, bool lettering, float x, float y, float size, SKColor? colour) { }
    public void Shadow(SKRect box, float radius, float depth) { }
    public void Round(SKRect box, float radius, SKColor colour, float blur = 0) { }
    public void Ring(SKRect box, float radius, float width, SKColor ink, SKColor colour) { }
    public void Tail(SKPoint tip) { }
    public void Shade(SKRect box, SKColor first, SKColor last, bool across = false) { }
    public void Pie(SKRect box, float done, SKColor colour) { }
    public void Paint(string key, SKRect box, Action<SKCanvas, SKRect> paint, float fineness = 1) { }
}
internal static class Pictures { public static Task Ready(ViewBox box) => Task.CompletedTask; }
