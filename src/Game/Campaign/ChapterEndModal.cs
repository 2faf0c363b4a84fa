using Emberhold.Heroes;
using Emberhold.Shared;

namespace Emberhold.Campaign;

/// <summary>
/// The last stage of a place is won: its boss goes, the team's banner
/// lands where he stood, and the way to the next place lies open.
/// </summary>
[View(ScreenIds.chapter_end_modal)]
public sealed class ChapterEndModal(int map, DifficultType difficult) : GreatMoment(1.1f, Falls, 1.6f)
{
    private const float Falls = 0.45f,
        Court = 1020;

    private static readonly (float X, float Y, float Size)[] Spots =
    [
        (-225, 100, 1.15f),
        (225, 100, -1.15f),
        (0, 190, 1.3f),
        (-415, 20, 0.95f),
        (415, 20, -0.95f),
    ];

    private readonly string[] team =
    [
        .. Player
            .FormationUserData.GetFormationData(FormationType.Campaign)
            .TeamHeroes.Where(id => id > 0)
            .Take(5)
            .Select(HeroCards.LookOf),
    ];

    private Panorama land = null!;
    private Widget? banner;

    private int Boss => CampaignProgress.LeaderOf(CampaignProgress.Stages(map, difficult)[^1]);

    public static Task Open(int map, DifficultType difficult) =>
        Navigator.Main.OpenAsync(() => new ChapterEndModal(map, difficult));

    public override async Task Initialize() => land = await CampaignProgress.WayThrough(map, difficult, Lifetime);

    protected override string Title => "map/chapter_end";

    protected override Widget Setting =>
        new Stack
        {
            land.Land().At(Place.Top, 0, Court - land['B'].Y),
            land.Air(),
            Beat == 2 ? Rays(Tint.Cream, Ui.Size.Height - Court + 200) : null,
            Beat == 0 ? new Figure($"{Boss}", "hurt", 1.7f).Size(500, 480).At(Place.Top, 0, Court - 440) : null,
            Beat == 0
                ? null
                : new Drawing((pen, box) => pen.Whole("prop/banner-pole", box))
                    .Size(250, 520)
                    .At(Place.Top, 0, Court - 490)
                    .As(out banner),
            Beat < 2 ? null : new Stack { team.Select(Victor) }.At(Place.Fill),
        };

    private static Widget Victor(string look, int index)
    {
        var (x, y, size) = Spots[index];
        return new Figure(look, "victory", size).Size(300, 300).At(Place.Top, x, Court - 270 + y);
    }

    protected override Widget Crown =>
        new Row(Frame.Plate) { new Label(LocalizeUtils.GetNameMap(map), Style.Title, Tint.Gold) }.At(Place.Centre);

    protected override IEnumerable<Widget?> Gains
    {
        get
        {
            int stars = CampaignProgress.Stars(map, difficult),
                all = CampaignProgress.Stages(map, difficult).Length * CampaignProgress.StarsPerStage;
            if (map % CampaignProgress.MapsPerLand == 0 && difficult == DifficultType.Normal)
                yield return new Column(Frame.Paper) { $"codex/story_land_{CampaignProgress.LandOf(map)}" };
            yield return new Row(Frame.Card, gap: 24)
            {
                new Icon("star", 80),
                new Label($"{stars} / {all}", Style.Title),
                new Label(
                    map == CampaignProgress.Maps
                        ? "map/chapter_last"
                        : LocalizeUtils.GetFormattedText("map/chapter_next", LocalizeUtils.GetNameMap(map + 1)),
                    colour: Tint.White
                ).Grow(),
                map == CampaignProgress.Maps
                    ? null
                    : new Face($"{CampaignProgress.LeaderOf(CampaignProgress.Stages(map + 1, difficult)[^1])}", 130, "dark"),
            };
        }
    }

    protected override void Began()
    {
        if (banner == null)
            return;
        if (Beat == 1)
        {
            banner.Position = new(0, -1100);
            banner.TweenMove(default, Falls).Ease(Ease.InCubic).RealTime();
        }
        else if (Beat == 2)
        {
            SoundManager.PlaySound(SoundType.MapReveal);
            Effects.Play("built", banner, scale: 1.6f);
            Effects.Play("ui-confetti", banner, scale: 3);
        }
    }
}
