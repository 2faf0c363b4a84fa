using Emberhold.Units;
using SkiaSharp;

namespace Emberhold.Battle;

/// <summary>Numbers that rise from whoever is hurt or healed. They are drawn by one thing, so that a crowd of them costs little.</summary>
public sealed class DamageFloatingTextController : Visual
{
    private const float Seconds = 0.8f, Rise = 90, Aside = 34;
    
    /// <summary>More would be a cloud that nobody reads: the newest count.</summary>
    private const int Most = 20;

    private static DamageFloatingTextController? instance;
    private readonly List<Line> lines = [];

    private readonly record struct Line(string Text, Vector2 Place, SKColor Colour, Style Style, double Since);

    public DamageFloatingTextController() => Order = 110;

    /// <summary>None where there is no battle.</summary>
    public static DamageFloatingTextController? Instance => instance.Exists() ? instance : null;

    protected override float Reach => 100_000;

    protected override void Created() => instance = this;

    /// <param name="type">What kind of damage it was; direct hits stand out.</param>
    public void Show(string kind, float value, Vector2 place, DamageType type = DamageType.NONE)
    {
        value = MathF.Floor(value);
        // A fight that nobody sees does without them.
        if (value < 1 || Engine.Ui.Paper == null) return;
        if (lines.Count == Most) lines.RemoveAt(0);
        bool isCrit = kind == "damage_crit_text" || type == DamageType.DIRECT, isGain = kind is "heal_text" or "bonus_text";
        var colour = kind switch
        {
            "heal_text" => Tint.Good, "bonus_text" => Tint.Gold, "damage_text_normal" => Tint.Bad, _ when isCrit => Tint.Gold, _ when type == DamageType.MAGIC => Tint.Quiet, _ => Tint.White,
        };
        lines.Add(new(isGain ? "+" + Texts.Number(value) : Texts.Number(value), place + new Vector2(GameRandom.Looks.Float(-Aside, Aside) / Stage.Pixels, 0), colour, isCrit ? Style.Title : Style.Value, Time.Now));
    }

    protected override void Draw(Pen pen)
    {
        lines.RemoveAll(static line => Time.Now - line.Since > Seconds);
        var origin = Owner.WorldPosition;
        foreach (var line in lines)
        {
            float share = (float)(Time.Now - line.Since) / Seconds;
            var at = (line.Place - origin) * Stage.Pixels;
            var state = pen.State;
            pen.Fade(Math.Min(1, 3 * (1 - share)));
            pen.Write(line.Text, line.Style, SKRect.Create(at.X - 150, -at.Y - Rise * Ease.OutCubic.At(share) - 40, 300, 80), Place.Centre, line.Colour);
            pen.State = state;
        }
    }
}
