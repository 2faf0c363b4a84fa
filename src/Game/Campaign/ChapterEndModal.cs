/*
 * Plays the scene that follows the last stage of a map, in beats numbered from 0. Initialize has
 * to fetch the landscape before Setting can draw it. Setting then shows the beaten boss, the
 * banner, and finally the team around it, and Began adds movement, sound and effects to the banner
 * that Setting stored. Gains lists the stars and what comes next.
 */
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
    /// <summary>
    /// Falls is both the length handed to the base class and that of the banner's drop, so the two
    /// stay in step. Court is the height at which the landscape's point B is placed; the figures
    /// are set relative to it, the boss at 580 and the banner at 530.
    /// </summary>
    private const float Falls = 0.45f,
        Court = 1020;

    /// <summary>Between two who stand side by side, and between the first and the last of many.</summary>
    private const float Apart = 240,
        Across = 780;

    private const float MostPatience = 2;

    /// <summary>
    /// Read once when the modal is created: empty slots, with ids of 0 or less, are skipped and at
    /// most five heroes remain.
    /// </summary>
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

    /// <summary>
    /// The leader of the map's last stage; the map must have at least one.
    /// </summary>
    private int Boss => CampaignProgress.LeaderOf(CampaignProgress.Stages(map, difficult)[^1]);

    public static Task Open(int map, DifficultType difficult) =>
        Navigator.Main.OpenAsync(() => new ChapterEndModal(map, difficult));

    public override async Task Initialize()
    {
        land = await CampaignProgress.WayThrough(map, difficult, Lifetime);
        // The landscape itself is awaited in full, but its preparation for two real seconds at
        // most, so slow loading cannot hold up the scene.
        await Task.WhenAny(land.Prepare(), Wait.RealSeconds(MostPatience, Lifetime.Token));
    }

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
            Beat < 2 ? null : new Stack { Victors() }.At(Place.Fill),
        };

    /// <summary>Half a ring before the banner, whoever is nearest in front of the others.</summary>
    private IEnumerable<Widget> Victors()
    {
        // Five heroes stand 780 / 4 = 195 apart, from -390 to 390; three keep the full 240. Max
        // keeps the divisor at 1 for a single hero.
        float apart = Math.Min(Apart, Across / Math.Max(1, team.Length - 1));
        return team.Select((look, i) => (Look: look, X: (i - (team.Length - 1) / 2f) * apart))
            .OrderByDescending(one => Math.Abs(one.X))
            .Select(one =>
            {
                // Size shrinks with the distance from the middle: 1.3 at the centre, 0.988 at 390
                // aside, where the hero also stands 156 higher. To the right of the middle the
                // size is passed as negative.
                float aside = Math.Abs(one.X),
                    size = 1.3f - aside * 0.0008f;
                return new Figure(one.Look, "victory", one.X > 0 ? -size : size)
                    .Size(300, 300)
                    .At(Place.Top, one.X, Court - 80 - aside * 0.4f);
            });
    }

    protected override Widget Crown =>
        new Row(Frame.Plate) { new Label(LocalizeUtils.GetNameMap(map), Style.Title, Tint.Gold) }.At(Place.Centre);

    protected override IEnumerable<Widget?> Gains
    {
        get
        {
            int stars = CampaignProgress.Stars(map, difficult),
                all = CampaignProgress.Stages(map, difficult).Length * CampaignProgress.StarsPerStage;
            // The story appears only after the last map of a land, whose number divides evenly by
            // MapsPerLand, and only on Normal.
            if (map % CampaignProgress.MapsPerLand == 0 && difficult == DifficultType.Normal)
                yield return new Column(Frame.Paper) { $"codex/story_land_{CampaignProgress.LandOf(map)}" };
            // On the last map of all, neither the name nor the leader of map + 1 is asked for.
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
        // During beat 0 Setting draws no banner, so there is nothing to move.
        if (banner == null)
            return;
        if (Beat == 1)
        {
            // Starts 1100 above its place and gathers speed until it lands.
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
