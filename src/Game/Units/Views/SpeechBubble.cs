using SkiaSharp;

namespace Emberhold.Units.Views;

/// <summary>What a unit on the field says, for as long as it takes to read.</summary>
public sealed class SpeechBubble : Visual
{
    private const float Seconds = 2.2f,
        Width = 380;

    private TextBlock? text;
    private float left;

    public void Say(string words) => (text, left) = (TextBlock.Of(words, Style.Text, Width - 48), Seconds);

    protected override float Reach => 400;

    /// <summary>Before the marks and the numbers that rise over the same head.</summary>
    protected override void Created() => Order = 120;

    protected override void Frame() => left -= Time.Delta;

    protected override void Draw(Pen pen)
    {
        if (left <= 0 || text == null)
            return;
        float height = text.Height + 36;
        float aside = Camera.Instance.Aside(Owner.WorldPosition, Width / Stage.Pixels) * Stage.Pixels;
        var box = SKRect.Create(aside - Width / 2, -height, Width, height);
        pen.Frame(Engine.Frame.Paper, box);
        pen.OnPaper();
        pen.Write(text, SKRect.Inflate(box, -24, -18), Place.Centre, null);
    }
}
