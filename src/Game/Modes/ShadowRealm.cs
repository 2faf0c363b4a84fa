using Emberhold.Shared;

namespace Emberhold.Modes;

/// <summary>What the places of the Flicker have in common.</summary>
internal static class ShadowRealm
{
    /// <summary>
    /// The picture of a poster: a place by night, with its house. While it is closed it lies
    /// in the dark and says what opens it; what is written on the poster keeps its colours.
    /// </summary>
    /// <param name="missing">What opens it; null when it is open.</param>
    /// <param name="guests">Who stands before it, the furthest first.</param>
    public static Stack Poster(string house, float height, string? missing, params Widget[] guests) =>
        new Stack
        {
            Ground(house, height),
            house == "" ? null : House(house).Size(height * 1.2f, height - 26).At(Place.BottomRight, -0.7f * height, -10),
            guests,
            missing == null ? null : new Drawing((pen, box) => pen.Round(box, 0, Tint.Night.WithAlpha(120))).At(Place.Fill),
            missing == null
                ? null
                : new Row(Frame.Plate, gap: 10) { new Icon("locked", 44), new Label(missing, Style.Count) }.At(
                    Place.BottomRight,
                    -24,
                    -22
                ),
        };

    /// <summary>It stands in its own light.</summary>
    private static Drawing House(string name) =>
        new(
            (pen, box) =>
            {
                var light = Lights.GetValueOrDefault(name, Tint.Find("#8C7BFF")).WithAlpha(150);
                pen.Round(SkiaSharp.SKRect.Inflate(box, 50, 20), box.Height / 2, light, 60);
                pen.Whole($"building/{name}", box);
            }
        );

    /// <summary>Neighbours don't stand on the same hill.</summary>
    private static readonly Dictionary<string, string> Grounds = new()
    {
        ["goblin-pantry"] = "flicker-grove",
        ["hall-of-halves"] = "flicker-lights",
        ["hushwood"] = "flicker-grove",
        ["long-candle"] = "flicker-grove",
        ["quill"] = "flicker-lights",
        [""] = "flicker-lights",
        ["mislaid-maze"] = "flicker-grove",
    };

    private static readonly Dictionary<string, SkiaSharp.SKColor> Lights = new()
    {
        ["jelly-cellar"] = Tint.Find("#4FD08A"),
        ["goblin-pantry"] = Tint.Find("#FFA53A"),
        ["hall-of-halves"] = Tint.Find("#6FC3FF"),
        ["hushwood"] = Tint.Find("#9A6BFF"),
        ["chisel-vaults"] = Tint.Find("#35D6D0"),
        ["long-candle"] = Tint.Find("#FFB03A"),
    };

    /// <summary>That of a poster. Where they lie two abreast there are fewer rows, and each has more room.</summary>
    public static float Tall(float below, float beside) => Ui.IsBroad ? beside : below;

    /// <summary>The strip of the night where the hills begin.</summary>
    public static Painting Ground(string house, float height) =>
        Scenery.Part(Grounds.GetValueOrDefault(house, "flicker"), new(Ui.Wide / 2, 1700 - height / 2), 1);

    /// <summary>Whoever wants to know the rules of a place asks for them.</summary>
    public static RoundButton Rules(string text) =>
        new RoundButton("info", size: 84).Named("rules").Click(() => PopupUtils.ShowPopupInfo(text));

    /// <summary>Goes there, or says what opens it.</summary>
    public static void Enter(string? missing, Action enter)
    {
        if (missing == null)
            enter();
        else
            PopupUtils.ShowToastMessage(missing);
    }
}
