using Emberhold.Heroes;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Campaign;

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

    private static readonly float[] Side = [800, 300, 800, 290, 330];

    /// <summary>How far the road goes on above the last map, and how high the leader stands above a sign.</summary>
    private const float Beyond = 300, Above = 196;

    private readonly DifficultType difficult = CampaignProgress.Difficult;
    private readonly int current = CampaignProgress.Player.MapId = Furthest(showsNew);
    private readonly List<Widget> clouds = [];

    /// <summary>A map has just opened: its clouds part, and the leader hops over. A tap ends it.</summary>
    private bool isOpening = showsNew && Furthest(true) != Furthest(false);
    private Widget? here, before, leader;

    public override bool IsFullScreen => true;

    public override Widget Build()
    {
        clouds.Clear();
        int who = BaseUserData.Instance.FormationUserData.GetFormationData(FormationType.Campaign).GetLeaderId();
        return new Stack
        {
            new Scroll(gap: 0, from: HeightOf(current) - Engine.Ui.Tall / 2) { End(), Enumerable.Range(1, 6).Reverse().Select(land => Land(land, who)) }.At(Place.Fill),
            isOpening && who > 0 ? new Figure(HeroCards.LookOf(who)).Size(220, 210).At(Place.Centre).As(out leader) : null,
            isOpening ? new Stack().At(Place.Fill).Click(Finish) : null,
            new Column(Frame.Edge) { new Row { new RoundButton("back").Named("back").Click(() => Close()).Sounds("Back"), new Row(Frame.Plate) { new Label("map/world_map", Style.Title) } } }.At(Place.TopLeft),
        };
    }

    protected override void Pushed()
    {
        SoundManager.PlayMusicIn("map", Lifetime);
        if (isOpening) Stand(0);
    }

    protected override void Entered()
    {
        if (isOpening) Open().Forget();
    }

    private async Task Open()
    {
        Audio.Play("MapReveal");
        here!.Scale = default;
        for (int i = 0; i < clouds.Count; i++)
        {
            clouds[i].TweenMove(new(i % 2 == 0 ? -460 - 60 * i : 460 + 60 * i, -30 * i), 1.1f).Ease(Ease.InQuad).RealTime();
            clouds[i].TweenFade(0, 1.1f).Ease(Ease.InCubic).RealTime();
        }
        await Wait.RealSeconds(0.5f, Lifetime.Token);
        if (!isOpening) return;
        here.Pop();
        Engine.Effects.Play("ui-upgrade", here);
        await Tweens.Value(0, 1, 1.2f, Stand, Lifetime).Ease(Ease.Linear).RealTime().Done;
        Finish();
    }

    /// <summary>Puts the leader on his way from the last map to the new one, which he takes in three hops.</summary>
    private void Stand(float share)
    {
        if (!isOpening || leader == null || here == null || before == null) return;
        var (from, to) = (before.Middle, here.Middle);
        leader.Position = System.Numerics.Vector2.Lerp(from, to, share) - new System.Numerics.Vector2(leader.Box.MidX, leader.Box.MidY + Above + 70 * MathF.Abs(MathF.Sin(share * 3 * MathF.PI)));
    }

    private void Finish()
    {
        if (!isOpening) return;
        isOpening = false;
        Refresh();
    }

    private static int Furthest(bool withNew)
    {
        var difficult = CampaignProgress.Difficult;
        int highest = CampaignProgress.HighestMap(difficult);
        return withNew && CampaignProgress.IsOpen(highest + 1, difficult) ? highest + 1 : highest;
    }

    /// <summary>How far below the upper end of the road a map lies.</summary>
    private static float HeightOf(int map) => Beyond + LandTall * (6 - (map - 1) / CampaignProgress.MapsPerLand) - 230 - (map - 1) % CampaignProgress.MapsPerLand * Step;

    /// <summary>Behind the last map the road ends at the great dome.</summary>
    private static Stack End() => new Stack
    {
        Scenery.Land(6, 8, "90,130 230,90 850,100 1000,150", "480,320 600,320 600,200 560,120 500,120 470,200").At(Place.Fill),
        new Drawing((pen, box) => pen.Whole("building/starlit-dome", box)).Size(250, 270).At(Place.Top, 0, -40),
    }.Size(height: Beyond);

    private Widget Land(int land, int leader)
    {
        int first = (land - 1) * CampaignProgress.MapsPerLand + 1;
        return new Stack
        {
            Scenery.Land(land, land, "80,120 960,190 1020,420 60,560 980,820 70,1130 1010,1390 560,330 520,930 640,1370", Way).Size(height: LandTall).At(Place.Top),
            new Spots
            {
                Enumerable.Range(0, CampaignProgress.MapsPerLand).Select(i => (Side[i], YOf(i), Node(first + i))),
                from i in Enumerable.Range(0, CampaignProgress.MapsPerLand)
                where first + i == current && leader > 0 && !isOpening
                select (Side[i], YOf(i) - Above, (Widget)new Figure(HeroCards.LookOf(leader)).Size(220, 210)),
                from i in Enumerable.Range(0, CampaignProgress.MapsPerLand)
                where first + i == current && isOpening
                from cloud in new[] { (X: -130, Y: 10), (X: 130, Y: -10), (X: -40, Y: -70), (X: 70, Y: 60) }
                select (Side[i] + cloud.X, YOf(i) + cloud.Y, Cloud()),
            }.At(Place.Top),
        }.Size(height: LandTall);

        static float YOf(int place) => LandTall - 230 - place * Step;
    }

    private Widget Cloud()
    {
        var cloud = new Drawing((pen, box) => pen.Whole("prop/cloud", box)).Size(420, 180);
        clouds.Add(cloud);
        return cloud;
    }

    private Widget Node(int map)
    {
        bool isHere = map == current, isOpen = CampaignProgress.IsOpen(map, difficult);
        string name = $"{map} {LocalizeUtils.GetNameMap(map)}";
        Widget node;
        if (isOpen)
        {
            int stars = CampaignProgress.Stars(map, difficult), all = CampaignProgress.Stages(map, difficult).Length * CampaignProgress.StarsPerStage;
            node = new Column(gap: -8, centred: true)
            {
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
            }.Click(() => PopupUtils.ShowToastMessage(CampaignProgress.WhatOpens(map, difficult)));
        }
        if (isHere) here = node;
        if (map == current - 1) before = node;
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
            if (!Navigator.Main.Modals.Any(modal => modal.Key == ScreenIds.map_info_modal)) await Navigator.Main.LoadModalAsync(ScreenIds.map_info_modal);
        }
    }

    private static Row Plate(string icon, string text) => new Row(Frame.Plate, gap: 8) { new Icon(icon, 36), new Label(text, Style.Count) }.At(Place.Centre);
}
