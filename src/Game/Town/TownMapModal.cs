using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Town;

/// <summary>The whole town at a glance: how far each building has grown and what waits there. A tap takes the leader to it.</summary>
[View(ScreenIds.town_map_modal)]
public sealed class TownMapModal(TownScene town) : View
{
    private const float High = 1480,
        PlateHigh = 56,
        Face = 84;

    /// <summary>The woods behind the hall and the lane out of town, as shares of the land: nobody lives there.</summary>
    private const float Woods = 0.06f,
        Lane = 0.16f;

    /// <summary>Everything that can wait at a building.</summary>
    public static NotifyType[] AllNews { get; } = [.. House.All.SelectMany(house => house.Waits)];

    /// <summary>How much of the land is shown from top to bottom, in units of the world.</summary>
    private float Shown => town.Size.Y * (1 - Woods - Lane);

    /// <summary>Pixels for a unit of the world.</summary>
    private float Scale => High / Shown;

    private float Wide => town.Size.X * Scale;

    public static Task Open(TownScene town) => Navigator.Main.OpenAsync(() => new TownMapModal(town));

    public override Widget Build() =>
        new Window("common/map")
        {
            new Stack
            {
                new Drawing(Land),
                // From the back to the front: a red dot stands out over the upper edge of its plate.
                town.Signs.OrderByDescending(sign => sign.At.Y).Select(sign => Plate(sign.Building, sign.At)),
            }.Size(Wide, High),
        }.Size(Wide + 130);

    /// <summary>The part of town around the leader, for the corner of the screen.</summary>
    public static void Small(Pen pen, SKRect box, TownScene? town)
    {
        const float far = 8,
            icon = 56,
            edge = 9;
        pen.Frame(Frame.Well, box);
        if (town == null)
            return;
        var inner = SKRect.Inflate(box, -edge, -edge);
        float scale = inner.Height / 2 / far;
        var middle = Vector2.Clamp(town.LeaderAt, new(far), town.Size - new Vector2(far));
        if (town.Size.X < 2 * far)
            middle.X = town.Size.X / 2;
        SKRect Around(Vector2 at, float size) =>
            SKRect.Create(
                inner.MidX + (at.X - middle.X) * scale - size / 2,
                inner.MidY - (at.Y - middle.Y) * scale - size / 2,
                size,
                size
            );
        Show(pen, inner, middle, far, town);
        foreach (var (building, at) in town.Signs)
            if (Around(at, icon) is var spot && inner.Contains(spot))
                pen.Glyph(House.Of(building).Icon, spot);
        pen.Whole("ui/badge", Around(town.LeaderAt, 34));
    }

    /// <summary>In the evening it gets dark on paper too.</summary>
    private static void Show(Pen pen, SKRect box, Vector2 middle, float far, TownScene town)
    {
        Stage.DrawMap(pen, box, middle, far);
        if (town.IsNight)
            pen.Round(box, 0, Tint.Night.WithAlpha(110));
    }

    private void Land(Pen pen, SKRect box)
    {
        Show(pen, box, new(town.Size.X / 2, town.Size.Y * Lane + Shown / 2), Shown / 2, town);
        var at = Vector2.Min(OnMap(town.LeaderAt), new(Wide, High));
        pen.Portrait(town.LeaderLook, SKRect.Create(box.Left + at.X - Face / 2, box.Top + at.Y - Face, Face, Face), Face / 2);
    }

    private Drawing Plate(TypeBuilding building, Vector2 place)
    {
        var (house, sign) = (House.Of(building), new BuildingSign(building));
        // A red dot covers no letter.
        float width = sign.Width + (house.Waits.Length > 0 ? 24 : 0);
        var at = OnMap(place);
        if (house.IsHemmedIn)
            at.Y -= PlateHigh / 2;
        float x = Math.Clamp(at.X - width / 2, 0, Wide - width),
            y = Math.Clamp(at.Y, 0, High - PlateHigh);
        return new Drawing(sign.Draw)
            .Size(width, PlateHigh)
            .At(Place.TopLeft, x, y)
            .Named($"{building}")
            .Notify(house.Waits)
            .Click(() =>
            {
                Root.Back();
                town.GoTo(building).Forget();
            });
    }

    private Vector2 OnMap(Vector2 place) => new Vector2(place.X, town.Size.Y * (1 - Woods) - place.Y) * Scale;
}
