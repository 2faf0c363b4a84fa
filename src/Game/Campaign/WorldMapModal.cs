using Emberhold.Heroes;
using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Campaign;

/// <summary>The road through the six lands, from the bottom up. Stars say how well a map is known; clouds hide what comes next.</summary>
[View(ScreenIds.world_map_modal)]
public sealed class WorldMapModal(bool showsNew = false) : View
{
    /// <summary>How far down the screen the current sign is: the next ones are seen below the title.</summary>
    internal const float Sight = 0.55f * Ui.Tall;

    /// <summary>How high somebody stands who stands behind a sign.</summary>
    private const float Above = 196;

    /// <summary>Nobody waits longer for a picture that isn't painted yet: it fades in.</summary>
    private const float MostPatience = 1;

    /// <summary>Where the leader and those who follow walk, and stand in the end: around the sign, the last ones behind.</summary>
    private static readonly Vector2[] Files = [new(160, 110), new(-165, 110), new(250, 30), new(-250, 30), new(-30, -20)];

    /// <summary>Lies over all of a new land that is in sight, down to its border: large clouds and small ones, as the wind left them.</summary>
    private static readonly (float X, float Y, float Size)[] Fog =
    [
        .. from row in Enumerable.Range(0, 13)
        from column in Enumerable.Range(0, 14)
        let chance = (row * 37 + column * 71 + row * column * 13) % 97 / 97f
        select (
            -2150 + column * 310 + row * 157 % 310 + 70 * chance,
            -1230 + row * 104 + 55 * MathF.Sin(column * 1.9f + row * 2.3f),
            (row * 5 + column * 7 + row * column)
                % 3 switch
                {
                    0 => 1.05f,
                    1 => 1.35f,
                    _ => 1.8f,
                }
        ),
    ];

    private readonly DifficultType difficult = Player.CampaignUserData.Difficult;
    private readonly int current = Furthest(showsNew);
    private readonly int[] faces = CampaignProgress.FacesOfMaps();
    private readonly List<Widget> clouds = [];
    private Panorama[] lands = [];

    /// <summary>A map has just opened: its clouds part, and the leader hops over. Into a new land all of them march. A tap ends it.</summary>
    private bool isOpening = showsNew && Furthest(true) != Furthest(false);
    private readonly List<Figure> travellers = [];
    private Widget? here,
        before,
        sign;
    private Timeline? journey;

    private bool IsNewLand => (current - 1) % CampaignProgress.MapsPerLand == 0;

    public static Task Open(bool showsNew = false) => Navigator.Main.OpenAsync(() => new WorldMapModal(showsNew));

    public override bool IsFullScreen => true;

    /// <summary>Paints what the map will open with, while the player is still near it.</summary>
    public static Task Prepare() => WorldLands.Instance.Prepare(Furthest(false), Player.CampaignUserData.Difficult);

    public override async Task Initialize()
    {
        lands = await WorldLands.Instance.All(difficult);
        await Task.WhenAny(WorldLands.Instance.Prepare(current, difficult), Wait.RealSeconds(MostPatience, Lifetime.Token));
    }

    protected override void Closed() => WorldLands.Instance.KeepOnly(current, difficult, lands);

    public override Widget Build()
    {
        clouds.Clear();
        travellers.Clear();
        var formation = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        int who = formation.GetLeaderId();
        var map = new Stack
        {
            new Scroll(gap: 0, from: HeightOf(current) - Sight, isLand: true)
            {
                // What stands in a land may reach over the one behind it, but over no sign.
                new Stack
                {
                    new Column(gap: 0)
                    {
                        lands
                            .Reverse()
                            .Select(land => new Stack { land.Land(joins: true), land.Air() }.Size(height: land.Height)),
                    },
                    Signs(who),
                },
            }.At(Place.Fill),
            !isOpening || who <= 0
                ? []
                : (IsNewLand ? formation.TeamHeroes.Where(id => id > 0 && id != who).Append(who) : [who]).Select(Traveller),
            isOpening && IsNewLand ? LandSign().At(Place.Top, 0, 540).As(out sign) : null,
            isOpening ? new Stack().At(Place.Fill).Click(Skip) : null,
            new Column(Frame.Edge)
            {
                new Row
                {
                    new RoundButton("back").Named("back").Click(Close).Sounds(SoundType.Back),
                    new Row(Frame.Plate) { new Label("map/world_map", Style.Title) },
                },
            }.At(Place.TopLeft),
        };
        if (journey is { IsOver: false })
        {
            Hide();
            journey.Repeat();
        }
        return map;
    }

    /// <summary>What only appears on the way.</summary>
    private void Hide()
    {
        here?.Scale = default;
        sign?.Scale = default;
    }

    private Figure Traveller(int hero)
    {
        var figure = new Figure(HeroCards.LookOf(hero)).Size(220, 210).At(Place.Centre);
        travellers.Add(figure);
        return figure;
    }

    private Column LandSign()
    {
        int land = CampaignProgress.LandOf(current);
        return new(Frame.Paper, gap: 6, centred: true)
        {
            new Label(LocalizeUtils.GetNameLand((LandType)land), Style.Heading),
            new Label($"map/land_desc_{land}"),
        };
    }

    protected override void Pushed()
    {
        Player.CampaignUserData.MapId = current;
        SoundManager.PlayMusicIn("map", Lifetime);
        if (!isOpening)
            return;
        Stand(0);
        Hide();
    }

    protected override void Entered()
    {
        if (isOpening)
            Open().Forget();
    }

    private async Task Open()
    {
        // Whoever comes from a battle still has the cover of the way before their eyes.
        await Wait.Until(() => !Navigator.Main.IsActivityOpen, Lifetime.Token);
        if (!isOpening)
            return;
        journey = Owner!.Add(IsNewLand ? Crossing() : Hop());
        await journey.Done;
        if (!Lifetime.IsOver)
            Finish();
    }

    private void Skip()
    {
        if (journey == null)
            Finish();
        else
            journey.Skip();
    }

    private Timeline Hop() =>
        new Timeline { InRealTime = true }
            .At(0, () => SoundManager.PlaySound(SoundType.MapReveal))
            .Over(0, 1.1f, share => Part(share, 0))
            .Over(0.5f, 0.75f, share => here!.Scale = new(share), Ease.OutBack)
            .At(0.5f, () => Effects.Play("ui-upgrade", here!))
            .Over(0.5f, 1.7f, Stand);

    /// <summary>The fog of a new land lifts before those who come.</summary>
    private Timeline Crossing() =>
        new Timeline { InRealTime = true }
            .At(0, () => SoundManager.PlaySound(SoundType.MapReveal))
            .Play(0.2f, 2.6f, travellers, "run", delay: 0.1f)
            .Over(0.2f, 2.6f, Stand)
            .Over(0.2f, 3, share => Part(share, 1.5f))
            .Over(2.4f, 2.65f, share => here!.Scale = new(share), Ease.OutBack)
            .At(2.4f, () => Effects.Play("ui-upgrade", here!))
            .Over(2.6f, 2.9f, share => sign!.Scale = new(share), Ease.OutBack)
            .At(2.6f, () => SoundManager.PlaySound(SoundType.HeroAppearance))
            .Play(2.7f, 5, travellers, "victory", delay: 0.15f);

    /// <summary>Clouds drift to both sides and fade.</summary>
    /// <param name="later">How much later the upper ones begin, as a share of their time.</param>
    private void Part(float share, float later)
    {
        for (int i = 0; i < clouds.Count; i++)
        {
            float own = Math.Clamp(share * (1 + later) - later * (clouds.Count - 1 - i) / clouds.Count, 0, 1);
            clouds[i].Position =
                new Vector2(i % 2 == 0 ? -460 - 60 * (i % 4) : 460 + 60 * (i % 4), -30 * (i % 4)) * Ease.InQuad.At(own);
            clouds[i].Alpha = 1 - Ease.InCubic.At(own);
        }
    }

    /// <summary>Puts all who travel on their way from the last map to the new one: in three hops, or marching one behind the other.</summary>
    private void Stand(float share)
    {
        if (!isOpening || here == null || before == null)
            return;
        for (int i = 0; i < travellers.Count; i++)
        {
            var (figure, from, to) = (travellers[i], before.Middle, here.Middle);
            // The leader is the last in the list, so that he is seen before the others.
            int behind = travellers.Count - 1 - i;
            float own = IsNewLand ? Math.Clamp(share * 1.4f - 0.1f * behind, 0, 1) : share,
                hop = IsNewLand ? 0 : 70 * MathF.Abs(MathF.Sin(share * 3 * MathF.PI));
            figure.Scale = new(to.X < from.X ? -1 : 1, 1);
            figure.Position =
                Vector2.Lerp(from, to, own)
                + Files[behind % Files.Length]
                - new Vector2(figure.Box.MidX, figure.Box.MidY + Above + hop);
        }
    }

    private void Finish()
    {
        if (!isOpening)
            return;
        isOpening = false;
        Refresh();
    }

    private static int Furthest(bool withNew) =>
        withNew
            ? CampaignProgress.Furthest(Player.CampaignUserData.Difficult)
            : CampaignProgress.HighestMap(Player.CampaignUserData.Difficult);

    /// <summary>How far below the upper end of the road a map lies.</summary>
    private float HeightOf(int map) =>
        lands.Skip((map - 1) / CampaignProgress.MapsPerLand + 1).Sum(land => land.Height) + PlaceOf(map).Y;

    /// <summary>Where a map lies in its land.</summary>
    private SKPoint PlaceOf(int map) => lands[CampaignProgress.LandOf(map) - 1][CampaignProgress.PlaceInLand(map)];

    private Spots Signs(int leader)
    {
        var maps = Enumerable.Range(1, CampaignProgress.Maps);
        (float X, float Y) At(int map) => (PlaceOf(map).X, HeightOf(map));
        return new Spots
        {
            maps.Select(map => (At(map).X, At(map).Y, Node(map))),
            from map in maps
            where map == current && leader > 0 && !isOpening
            select (
                At(map).X + Files[0].X,
                At(map).Y - Above + Files[0].Y,
                (Widget)
                    new Figure(HeroCards.LookOf(leader))
                    {
                        Scale = new(map < CampaignProgress.Maps && PlaceOf(map + 1).X < PlaceOf(map).X ? -1 : 1, 1),
                    }.Size(220, 210)
            ),
            from map in maps
            where map == current && isOpening
            from cloud in IsNewLand ? Fog : [(-130, 10, 1), (130, -10, 1), (-40, -70, 1), (70, 60, 1)]
            select (At(map).X + cloud.X, At(map).Y + cloud.Y, Drifting(cloud.Size)),
        }
            .Size(height: lands.Sum(land => land.Height))
            .At(Place.Top);
    }

    /// <summary>Seen from above, they are round below too.</summary>
    private static Widget Cloud(float size = 1) =>
        new Drawing(
            (pen, box) =>
            {
                var state = pen.State;
                pen.Whole("prop/cloud", box);
                pen.Transform(Matrix3x2.CreateScale(1, -0.5f, new(box.MidX, box.Bottom - 13 * size)));
                pen.Whole("prop/cloud", box);
                pen.State = state;
            }
        ).Size(420 * size, 180 * size);

    private Widget Drifting(float size)
    {
        var cloud = Cloud(size);
        clouds.Add(cloud);
        return cloud;
    }

    private Widget Node(int map)
    {
        bool isHere = map == current,
            isOpen = CampaignProgress.IsOpen(map, difficult);
        string name = $"{map} {LocalizeUtils.GetNameMap(map)}";
        Widget node;
        if (isOpen)
        {
            int stars = CampaignProgress.Stars(map, difficult),
                all = CampaignProgress.Stages(map, difficult).Length * CampaignProgress.StarsPerStage;
            node = new Column(gap: -8, centred: true)
            {
                new Face($"{faces[map - 1]}", 150, stars == all ? "light" : "water").Glow(isHere),
                Plate("star", $"{name} <color=gold>{stars}/{all}</color>"),
            }
                .Tag(stars == 0 ? "common/new" : "")
                .Click(() => Go(map));
        }
        else
        {
            node = new Column(gap: -44, centred: true) { Cloud(), Plate("locked", name) }.Click(() =>
                PopupUtils.ShowToastMessage(CampaignProgress.WhatOpens(map, difficult))
            );
        }
        if (isHere)
            here = node;
        if (map == current - 1)
            before = node;
        return node.Named($"map {map}").At(Place.Centre);
    }

    private void Go(int map)
    {
        Player.CampaignUserData.MapId = map;
        this.PostEvent(EventDispatcherIDs.ChangeMapWorldSelected);
        Show().Forget();

        async Task Show()
        {
            await CloseAsync();
            if (!Navigator.Main.Modals.Any(modal => modal.Key == ScreenIds.map_info_modal))
                await Navigator.Main.LoadModalAsync(ScreenIds.map_info_modal);
        }
    }

    private static Row Plate(string icon, string text) =>
        new Row(Frame.Plate, gap: 8) { new Icon(icon, 36), new Label(text, Style.Count) }.At(Place.Centre);
}
