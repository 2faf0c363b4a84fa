using SkiaSharp;

namespace Emberhold.Shared;

/// <summary>The pictures of posters: somebody stands at the right and looks at the words.</summary>
public static class Posters
{
    public const float Tallest = 900;

    /// <summary>So tall they are on a poster: of people a high hat may be cut off, of eidolons nothing.</summary>
    private const float Person = 285,
        Eidolon = 445,
        Most = 2.7f;

    /// <summary>In front of light in a colour.</summary>
    public static Stack Of(string who, SKColor light, float height) =>
        Of(who, Backdrop.Rays(light, 0.5f).Size(1.4f * Ui.Breadth, 1500).At(Place.Left), height);

    /// <summary>In front of a place. That is painted once, however tall its posters are, and each shows the middle of it.</summary>
    public static Stack Of(string who, string scene, float height) =>
        Of(who, Scenery.Part(scene, new(660, 900), 0.86f).Size(height: Tallest).At(Place.Centre), height);

    /// <summary>In front of a picture.</summary>
    /// <param name="height">That of the poster.</param>
    public static Stack Of(string who, Widget picture, float height)
    {
        bool isEidolon = int.TryParse(who, out int id) && Utils.IsIdEidolon(id);
        float size = Math.Min(height / (isEidolon ? Eidolon : Person), Most);
        return new() { picture, new Figure(who, scale: -size).Size(260 * size, 250 * size).At(Place.BottomRight, -16, -6) };
    }
}
