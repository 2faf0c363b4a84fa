using SkiaSharp;

namespace Emberhold.Town;

/// <summary>A building as it stands now: a plot, a site with its keeper at work, or the house itself.</summary>
internal static class HousePicture
{
    /// <summary>Drawings of what is not a house yet.</summary>
    public const string Plot = "plot",
        Site = "site";

    private const float Wide = 560,
        High = 480;

    private const int MostSmall = 2;

    /// <summary>The drawing of a house at a level.</summary>
    public static string PartOf(TypeBuilding building, int level)
    {
        string part = House.Of(building).Part;
        return StageOf(building, level) is { Length: > 0 } stage ? $"{part}-{stage}" : part;
    }

    /// <summary>Houses grow with their levels: "small", "" and "grand". The first time they do is on the first evening.</summary>
    public static string StageOf(TypeBuilding building, int level)
    {
        int most = BuildingManager.RowsOf(building)?.UpgradeMaxLevel ?? 1;
        return level * 3 > most * 2 ? "grand"
            : level > MostSmall || level * 3 > most ? ""
            : "small";
    }

    public static Widget Of(TypeBuilding building, BuildingUpgradeData record)
    {
        bool isAtWork = record.EndUpgradeTime > 0;
        string house =
            record.BuildingLevel > 0 ? PartOf(building, record.BuildingLevel)
            : isAtWork ? Site
            : Plot;
        return new Stack
        {
            house == Plot ? Dream(building) : null,
            Standing(house, Wide, High),
            // A house that grows keeps its scaffold at its side.
            isAtWork && record.BuildingLevel > 0
                ? Standing(Site, 300, 210).At(Place.Bottom, -330, 10)
                : null,
            isAtWork ? Worker(building, 0.85f).At(Place.Bottom, 270, 20) : null,
        }.Size(Wide, High);
    }

    /// <summary>What is going to stand there is seen by whoever wants to.</summary>
    private static Drawing Dream(TypeBuilding building) => new Drawing(
            (pen, box) =>
            {
                string part = "building/" + PartOf(building, 1);
                pen.Fade(0.32f + 0.08f * MathF.Sin((float)(Time.RealNow % 4) * MathF.PI / 2));
                pen.Whole(part, Pen.Standing(part, box));
            }
        ).Size(Wide * 0.8f, High * 0.84f).At(Place.Bottom, 0, -40);

    /// <summary>On its shadow.</summary>
    public static Widget Standing(string look, float width, float height) => new Drawing(
            (pen, box) =>
            {
                string part = "building/" + look;
                var house = Pen.Standing(part, box);
                pen.Round(
                    SKRect.Create(house.Left + house.Width * 0.04f, house.Bottom - 56, house.Width * 1.02f, 60),
                    30,
                    Tint.Night.WithAlpha(80),
                    14
                );
                pen.Whole(part, house);
            }
        ).Size(width, height).At(Place.Bottom);

    /// <summary>The keeper, who builds it alone.</summary>
    public static Widget Worker(TypeBuilding building, float scale) =>
        new Figure(House.Of(building).Keeper, "earn_wood", -scale).Size(260 * scale, 250 * scale);
}
