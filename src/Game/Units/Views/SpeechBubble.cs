using SkiaSharp;

namespace Emberhold.Units.Views;

/// <summary>What a unit on the field says, for as long as it takes to read.</summary>
public sealed class SpeechBubble : Visual
{
    private const float Seconds = 2.2f, Width = 330, Height = 112;

    private string text = "";
    private float left;

    public void Say(string words) => (text, left) = (words, Seconds);

    protected override float Reach => 400;

    protected override void Created() => Order = 100;

    protected override void Frame() => left -= Time.Delta;

    protected override void Draw(Pen pen)
    {
        if (left <= 0) return;
        var box = SKRect.Create(-Width / 2, -Height, Width, Height);
        pen.Frame(Engine.Frame.Paper, box);
        pen.OnPaper();
        pen.Write(text, Style.Text, SKRect.Inflate(box, -22, -12), Place.Centre);
    }
}
