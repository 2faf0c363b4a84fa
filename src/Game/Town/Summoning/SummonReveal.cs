using Emberhold.Heroes;
using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Town.Summoning;

/// <summary>Who is there? Something knocks, glows and opens; then the rarest stand alone on the stage, one after the other. A tap goes on.</summary>
/// <param name="ended">Runs when there is nothing more to see.</param>
public sealed class SummonReveal(SummonType type, IReadOnlyList<ResourceDataExtra> result, Action ended) : View
{
    private const float Knocks = 1.5f,
        Opening = 1.3f,
        Glow = 300,
        Flashes = 0.45f;
    private const float Wide = Ui.Wide,
        Tall = Ui.Tall;
    private const int WholeUnit = 50;

    private static readonly SKColor Ordinary = Tint.Find("#59C9FF"),
        Golden = Tint.Gold;

    private readonly Opener opener = SummonKind.Of(type).Opener;
    private readonly List<ResourceDataExtra> stars = [.. result.Where(IsStar).DistinctBy(item => item.ResourceId)];

    private readonly double began = Time.RealNow;
    private bool isOpen;
    private int alone = -1,
        turn;
    private double appeared = double.PositiveInfinity;
    private Widget? figure,
        behind;

    /// <summary>The rarest of all, 0 to 3, colours the light.</summary>
    private int Best => result.Select(RarityOf).DefaultIfEmpty().Max();

    private SKColor Light =>
        opener.OnlyShines
            ? stars.Count > 0
                ? Golden
                : Ordinary
            : Tint.Rarity[Best];

    public override Widget Build() =>
        alone >= 0
            ? Star(Growth.Of(stars[alone].ResourceId))
            : new Stack { Scenery.Living(opener.Scene), new Drawing(DrawOpener).At(Place.Fill) }
                .Switched(alone)
                .Click(Next)
                .Silent()
                .At(Place.Fill);

    /// <summary>Begins with the knocking.</summary>
    public async Task Play()
    {
        int own = ++turn;
        SoundManager.PlaySound(SoundType.GachaStart);
        await Wait.RealSeconds(Knocks, Lifetime.Token);
        if (own != turn)
            return;
        isOpen = true;
        Audio.Play(Best > 1 ? "GachaUnCommon" : "GachaCommon");
        await Wait.RealSeconds(Opening, Lifetime.Token);
        if (own == turn)
            Next();
    }

    private Stack Star(Growth unit)
    {
        string id = $"{unit.Id}";
        return new Stack
        {
            Scenery.Living("podium"),
            GreatMoment.Rays(Tint.Rarity[(int)unit.Rarity], 960),
            // What glitters stays behind the guest.
            new Space()
                .Size(400, 800)
                .At(Place.Bottom, 0, -480)
                .As(out behind),
            // As large as it fits below the words, or beside them below the edge of a wide window.
            new Figure(id)
                .Size(Ui.IsBroad ? 820 : Wide, Ui.IsBroad ? 840 : 990)
                .At(Place.Bottom, 0, -480)
                .Named("star")
                .As(out figure),
            GreatMoment.First(
                new(Frame.Edge, gap: 10, centred: true)
                {
                    new Space().Size(height: 60),
                    new Row(Frame.Plate with { Colour = Tint.Rarity[(int)unit.Rarity] }, centred: true)
                    {
                        new Icon(HeroCards.IconOf(unit.Role), 52),
                        new Label(LocalizeUtils.GetRarity(unit.Rarity), Style.Value),
                    }
                        .Size(360)
                        .At(Place.Centre),
                    new Ribbon(unit.Name),
                    // What pets are known for is what is said of them below.
                    unit.Tag == unit.Greeting
                        ? null
                        : new Label(unit.Tag, Style.Value),
                }
            ),
            GreatMoment.Last(
                new(Frame.Edge, gap: 26, centred: true) { new Speech(id, unit.Greeting), new Label("common/tap_on", Style.Value) }
            ),
            // The cut from the door, or from the one before, is a flash.
            new Drawing((pen, box) => pen.Shade(box, Flash, Flash)).At(Place.Fill),
        }
            .Switched(alone)
            .Click(Next)
            .Silent()
            .At(Place.Fill);
    }

    /// <summary>A tap leads from the door to the stage, and from one star to the next. Whoever can't wait still sees each of them.</summary>
    public void Next()
    {
        turn++;
        if (alone + 1 >= stars.Count)
        {
            ended();
            return;
        }
        alone++;
        Refresh(Appear);
    }

    private SKColor Flash => Tint.White.WithAlpha((byte)(255 * Math.Clamp(1 - (Time.RealNow - appeared) / Flashes, 0, 1)));

    private void Appear()
    {
        appeared = Time.RealNow;
        int id = stars[alone].ResourceId;
        Audio.Play(RarityOf(stars[alone]) == (int)RarityType.Legendary ? "summon-legendary" : "summon-unique");
        SoundManager.PlayVoice(id);
        if (figure == null)
            return;
        figure.Pop();
        Effects.Play($"reveal-{(RarityOf(stars[alone]) > 2 ? "UR" : "SR")}", behind!, scale: 3);
    }

    private void DrawOpener(Pen pen, SKRect box)
    {
        float seconds = (float)(Time.RealNow - began),
            share = Math.Clamp(seconds / Knocks, 0, 1);
        // The same fit as the scenery behind it.
        float fit = Math.Max(1, box.Height / Tall);
        var before = pen.State;
        pen.Transform(
            Matrix3x2.CreateScale(fit) * Matrix3x2.CreateTranslation(box.MidX - Wide / 2 * fit, box.Bottom - Tall * fit)
        );
        var at = opener.At;
        // Three knocks, each a little stronger.
        float knock = isOpen
            ? 0
            : MathF.Sin(seconds * 46) * MathF.Abs(MathF.Sin(seconds * 3 * MathF.PI / Knocks)) * (2 + 5 * share);
        float glow = Glow * (0.5f + share * 0.7f + 0.06f * MathF.Sin(seconds * 9)) * (isOpen ? 1.5f : 1);
        var middle = new SKPoint(at.X, at.Y - 220);
        pen.Round(
            SKRect.Create(middle.X - glow, middle.Y - glow, 2 * glow, 2 * glow),
            glow,
            Light.WithAlpha((byte)(60 + 90 * share)),
            blur: 90
        );
        string part = isOpen ? opener.Open : opener.Closed;
        var shape = isOpen ? opener.OpenShape : opener.ClosedShape;
        if (part != "")
            pen.Whole(
                part,
                new(
                    at.X + shape.Left * opener.Size + knock,
                    at.Y + shape.Top * opener.Size,
                    at.X + shape.Right * opener.Size + knock,
                    at.Y + shape.Bottom * opener.Size
                )
            );
        if (isOpen && opener.ShowsGuest && result.Count > 0)
        {
            // Who stands there is only a shape before the light.
            string who = $"{result.MaxBy(RarityOf)!.ResourceId}";
            float near = Math.Clamp((seconds - Knocks) / Opening, 0, 1);
            pen.Round(SKRect.Create(at.X - 130, at.Y - 520, 260, 510), 130, Light, blur: 24);
            pen.Round(SKRect.Create(at.X - 90, at.Y - 470, 180, 440), 90, Tint.White.WithAlpha(210), blur: 30);
            pen.Shape(who, new(at.X, at.Y + 6 + 40 * near), 1.35f + 0.25f * near, Tint.Find("#1A0F36"));
        }
        pen.State = before;
        if (isOpen)
            pen.Shade(
                box,
                Tint.White.WithAlpha((byte)(200 * Math.Clamp(1 - (seconds - Knocks) / 0.5f, 0, 1))),
                Light.WithAlpha((byte)(150 * Math.Clamp(1 - (seconds - Knocks) / 0.8f, 0, 1)))
            );
    }

    private static int RarityOf(ResourceDataExtra item) =>
        item.ResourceType switch
        {
            ResourceType.Gear or ResourceType.Soulbound => Math.Clamp((int)Utils.GetRarityEquipment(item.ResourceId) - 3, 0, 3),
            ResourceType.Money => 0,
            _ => Math.Max(0, (int)Growth.Of(item.ResourceId).Rarity),
        };

    /// <summary>Legendary heroes and pets, whole or as all their shards, and every eidolon.</summary>
    internal static bool IsStar(ResourceDataExtra item) =>
        item
            is { ResourceType: ResourceType.Hero or ResourceType.Pet or ResourceType.Eidolon }
                or { ResourceType: ResourceType.Fragment, ResourceNumber: >= WholeUnit }
        && RarityOf(item) >= (int)RarityType.Legendary;
}
