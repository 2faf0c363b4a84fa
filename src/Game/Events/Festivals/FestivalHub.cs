/*
 * Lays out a festival's front page over a picture of the square and leads to its other pages.
 * Initialize settles which outfit is worn, unless Wear has set one, and Build shows it on the
 * large figure and its card. The first door becomes the large button and Rows deals out the others
 * as cards. All of them open their window through Enter and ask the festival for news.
 */
using Emberhold.Shared;

namespace Emberhold.Events.Festivals;

/// <summary>The front page of a festival: the town as it keeps it, somebody in an outfit of the season, and a door to each of its parts.</summary>
[FestivalPage(typeof(FestivalHub))]
public sealed class FestivalHub : FestivalView
{
    /// <summary>
    /// 0 means no outfit, and then the host stands on the square. Any other number holds hero and
    /// outfit together: 12003 is hero 12 with outfit 3.
    /// </summary>
    private int skin;

    private protected override void Wear(int skin) => this.skin = skin;

    public override Task Initialize()
    {
        // An outfit set through Wear beforehand is kept. The pick is made once here and not in
        // Build, so a redraw doesn't change the clothes; a festival without skins stays at 0.
        if (skin == 0 && Festival.Skins is { Length: > 0 } skins)
            skin = GameRandom.Looks.Pick(skins);
        return base.Initialize();
    }

    public override Widget Build()
    {
        // When there is nobody left to fight, the large button leads to the stalls.
        var doors = RushDay.HasEnded(Festival)
            ? [Festival.Market, .. Festival.Doors.Where(door => door != Festival.Market)]
            : Festival.Doors;
        // The festival must have at least one door, because the large button takes doors[0]
        // without asking. The market was filtered out of the rest above, so it doesn't appear
        // twice once the fight has ended.
        return new Stack
        {
            Square,
            new Column(Frame.Edge, gap: 18, centred: true)
            {
                new Row
                {
                    new RoundButton("back").Click(Close).Sounds(SoundType.Back).Named("back"),
                    new Ribbon(Festival.Name, Festival.Colour).Grow(),
                    new RoundButton("info").Named("info").Click(() => PopupUtils.ShowPopupInfo($"game_event/{Festival.About}")),
                }.Aside(),
                Clock()?.Aside(),
                new Stack { Star() }
                    .Grow()
                    .Aside(),
                // Whoever wears an outfit isn't the one who speaks.
                new Row(gap: 16)
                {
                    skin == 0 ? null : SkinCard(),
                    skin == 0 ? null : new Face(Festival.Host, 104),
                    new Column(Frame.Paper) { new Label(Festival.WordOfToday).Named("word") }.Grow(),
                },
                new Button(doors[0].Title, ButtonKind.Act, doors[0].Icon)
                    .Size(height: 128)
                    .At(Place.Fill)
                    .Named(doors[0].Window)
                    .Notify(() => Festival.HasNewsAt(doors[0]))
                    .Click(() => Enter(doors[0])),
                Rows(doors[1..]),
            }
                .Size(Ui.Breadth)
                .At(Place.Fill),
        };
    }

    private Figure Star()
    {
        // Figure and frame are scaled by the same factor, so a broad screen shows the same cut at
        // 1.4 times the size.
        float size = Ui.IsBroad ? 1.4f : 1;
        return (Figure)
            SkinStand
                .Star(skin == 0 ? Festival.Host : PathUtils.GetLook(skin), skin, 2.05f * size)
                .Size(540 * size, 560 * size)
                .At(Ui.IsBroad ? Place.Bottom : Place.BottomLeft, Ui.IsBroad ? 0 : 40);
    }

    protected override void Pushed()
    {
        base.Pushed();
        // The music is bound to the view's Lifetime, so nothing here has to stop it.
        SoundManager.PlayMusicIn(Festival.Song, Lifetime);
    }

    /// <summary>
    /// Build leaves this card out while skin is 0. Key goes along as the window to come back to
    /// from the trial battle.
    /// </summary>
    private Column SkinCard() =>
        new(Frame.Plate with { Room = 20 }, gap: 10, centred: true)
        {
            new Label(LocalizeUtils.GetNameSkin(skin), Style.Value),
            new Button("button/try_on", icon: "fighter", small: true)
                .Named("try-on")
                .Click(() => DirectionGoTo.GotoHeroTrialBattle(skin / 1000, skin % 1000, Key)),
        };

    /// <summary>Two rows, the lower one at least as full.</summary>
    private Column Rows(Door[] doors)
    {
        // Five doors become 2 above and 3 below, four become 2 and 2. Up to three stay in one row,
        // the lower one.
        int above = doors.Length < 4 ? 0 : doors.Length / 2;
        // An empty row is dropped, so that it leaves no gap. A single row has space for larger
        // icons, 150 instead of 112.
        return new(gap: 16)
        {
            new[] { doors[..above], doors[above..] }
                .Where(row => row.Length > 0)
                .Select(row => new Row(gap: 16) { row.Select(door => Card(door, above == 0 ? 150 : 112)) }),
        };
    }

    /// <summary>
    /// The news is passed as a function, so the mark can follow the festival without a new card.
    /// </summary>
    private Column Card(Door door, float icon) =>
        new Column(Festival.Card, gap: 2, centred: true) { new Icon(door.Icon, icon), new Label(door.Title, Style.Count) }
            .Grow()
            .Named(door.Window)
            .Notify(() => Festival.HasNewsAt(door))
            .Click(() => Enter(door));

    private static Task Enter(Door door) => Navigator.Main.LoadModalAsync(door.Window);
}
