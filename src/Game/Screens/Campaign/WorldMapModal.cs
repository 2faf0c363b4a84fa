/*
 * Draws the campaign as one tall scroll of six lands, land 6 on top and land 1 at the bottom, with
 * a node for each map. Constructing the view already picks the current map and writes it to the
 * player's MapId. Build scrolls to that map, and Node keeps its widget in here so that Entered can
 * make it hop when a new map is revealed. A click on an open node runs Go, which stores the
 * choice, posts an event and swaps this view for the map's info modal.
 */
using Emberhold.App;
using Emberhold.Core;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Screens.Campaign;

/// <summary>The road through the six lands, from the bottom up. Stars say how well a map is known; clouds hide what comes next.</summary>
[View(ScreenIds.world_map_modal)]
public sealed class WorldMapModal(bool showsNew = false) : View
{
    private const float LandTall = 1500, Step = LandTall / CampaignProgress.MapsPerLand;

    /// <summary>The road swings from side to side, and leaves each land where it enters the next.</summary>
    private const string Way = """
        480,1520 600,1520 620,1400 860,1290 860,1180 620,1100 260,1010 260,880 500,800 860,700 860,580 560,500 260,400 260,280 480,180 600,-20
        480,-20 400,120 160,230 160,430 420,580 720,640 420,700 160,830 160,1050 480,1190 740,1240 500,1330
        """;

    /// <summary>
    /// The x of each node, by its place from the bottom of a land. Land indexes it up to
    /// MapsPerLand, which therefore may not exceed these five entries.
    /// </summary>
    private static readonly float[] Side = [800, 300, 800, 290, 330];

    private readonly DifficultType difficult = CampaignProgress.Player.Difficult == DifficultType.Hard ? DifficultType.Hard : DifficultType.Normal;
    /// <summary>
    /// The assignment inside is deliberate work: opening this view also moves the player's MapId to
    /// the furthest map.
    /// </summary>
    private readonly int current = CampaignProgress.Player.MapId = Furthest(showsNew);
    private Widget? here;

    public override bool IsFullScreen => true;

    /// <summary>
    /// Half the screen's height is taken off, so that the current map comes to the middle and not
    /// to the upper edge.
    /// </summary>
    public override Widget Build() => new Stack
    {
        new Scroll(gap: 0, from: HeightOf(current) - Engine.Ui.Tall / 2) { Enumerable.Range(1, 6).Reverse().Select(Land) }.At(Place.Fill),
        new Column(Frame.Edge) { new Row { new RoundButton("back").Click(() => Close()).Sounds("Back"), new Label("map/world_map", Style.Title) } }.At(Place.TopLeft),
    };

    protected override void Entered()
    {
        if (!showsNew) return;
        Audio.Play("MapReveal");
        here?.Hop();
    }

    /// <summary>
    /// Static because a field initializer can't use the instance, so it works out the difficulty
    /// for itself. The map after the highest counts only when it is asked for and open.
    /// </summary>
    private static int Furthest(bool withNew)
    {
        var difficult = CampaignProgress.Player.Difficult == DifficultType.Hard ? DifficultType.Hard : DifficultType.Normal;
        int highest = CampaignProgress.HighestMap(difficult);
        return withNew && CampaignProgress.IsOpen(highest + 1, difficult) ? highest + 1 : highest;
    }

    /// <summary>How far below the upper end of the road a map lies.</summary>
    private static float HeightOf(int map) => LandTall * (6 - (map - 1) / CampaignProgress.MapsPerLand) - 230 - (map - 1) % CampaignProgress.MapsPerLand * Step;

    /// <summary>
    /// The first node stands 230 above the land's lower edge, and HeightOf must agree: map 1 lies
    /// at 1270 in land 1, below five lands of 1500, so at 8770 in the scroll.
    /// </summary>
    private Widget Land(int land) => new Stack
    {
        Scenery.Land(land, land, "80,120 960,190 1020,420 60,560 980,820 70,1130 1010,1390 560,330 520,930 640,1370", Way).Size(height: LandTall).At(Place.Top),
        new Spots { Enumerable.Range(0, CampaignProgress.MapsPerLand).Select(i => (Side[i], LandTall - 230 - i * Step, Node((land - 1) * CampaignProgress.MapsPerLand + i + 1))) }.At(Place.Top),
    }.Size(height: LandTall);

    private Widget Node(int map)
    {
        bool isHere = map == current, isOpen = CampaignProgress.IsOpen(map, difficult);
        string name = $"{map} {LocalizeUtils.GetNameMap(map)}";
        Widget node;
        if (isOpen)
        {
            int stars = CampaignProgress.Stars(map, difficult), all = CampaignProgress.Stages(map, difficult).Length * CampaignProgress.StarsPerStage;
            int leader = BaseUserData.Instance.FormationUserData.GetFormationData(FormationType.Campaign).GetLeaderId();
            node = new Column(gap: -8, centred: true)
            {
                isHere && leader > 0 ? new Figure($"{leader}").Size(220, 210) : null,
                new Medal("campaign", stars == all ? "nature" : "water", size: 130).Glow(isHere),
                Plate("star", $"{name} <color=gold>{stars}/{all}</color>"),
            }.Tag(stars == 0 ? "common/new" : "").Click(() => Go(map));
        }
        else
        {
            node = new Column(gap: -44, centred: true)
            {
                new Drawing((pen, box) => pen.Whole("prop/cloud", box)).Size(420, 180),
                Plate("locked", name),
            };
        }
        if (isHere) here = node;
        return node.Named($"map {map}").At(Place.Centre);
    }

    private void Go(int map)
    {
        CampaignProgress.Player.MapId = map;
        this.PostEvent(EventDispatcherIDs.ChangeMapWorldSelected);
        Show().Forget();

        async Task Show()
        {
            await CloseAsync();
            // An info modal that is already among the modals is not loaded a second time.
            if (!Navigator.Main.Modals.Any(modal => modal.Key == ScreenIds.map_info_modal)) await Navigator.Main.LoadModalAsync(ScreenIds.map_info_modal);
        }
    }

    private static Row Plate(string icon, string text) => new Row(Frame.Plate, gap: 8) { new Icon(icon, 36), new Label(text, Style.Count) }.At(Place.Centre);
}
