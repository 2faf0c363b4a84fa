using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Battles;

/// <summary>
/// What every won battle ends with: those who fought, what they brought
/// home, and the way on. Everything is given and noted before it opens;
/// it only shows.
/// </summary>
public abstract class VictoryView(string title, IReadOnlyList<ResourceData> rewards) : View
{
    private const int Sayings = 8,
        MostInRow = 7;

    /// <summary>Above the ways on there is room for whoever points at one of them.</summary>
    private const float Hint = 150;

    /// <summary>Behind it all stands the light of the land that was fought for; this one where there is none.</summary>
    private static readonly SKColor Dawn = Tint.Find("#E8962A"),
        Prize = Tint.Find("#A8541C");

    /// <summary>The goddess leads new players, and would speak twice.</summary>
    private static readonly string[] Speakers = ["keeper-bakery", "keeper-tavern", "keeper-blacksmith"];

    private readonly string speaker = GameRandom.Looks.Pick(Speakers),
        saying = $"popup/victory_line_{GameRandom.Looks.Int(0, Sayings)}";
    private readonly string[] team = BattleTeam.Looks(ConfigStatic.MAX_HERO_TEAM);
    private readonly VictoryBonus[] bonuses = VictoryBonus.Take();
    private readonly Gains gains = new();

    /// <summary>Whoever came to stay with this win. They say hello on the way out, not above all that was won.</summary>
    protected IEnumerable<ResourceDataExtra> Newcomers => bonuses.SelectMany(bonus => bonus.Gifts).Where(RewardModal.IsSomebody);

    /// <summary>What the button says that leads out of a battle.</summary>
    public static string WayHome => Battle.Mode.BackText;

    public override bool IsFullScreen => true;
    public override bool IgnoresBackKey => true;

    /// <summary>Above the ribbon: stars, a medal.</summary>
    protected virtual Widget? Crown => null;

    /// <summary>What was done for it.</summary>
    protected virtual Widget? Deeds => null;

    /// <summary>What somebody has to say, where there is room.</summary>
    protected virtual Widget Word => new Speech(speaker, saying);

    /// <summary>What is said has to be seen.</summary>
    protected virtual bool HasNews => false;

    /// <summary>Marks what only this win brought.</summary>
    protected virtual Widget Marked(Widget cell, int index, float size) => cell;

    /// <summary>The large button; null leaves it to the way home.</summary>
    protected virtual Button? Next => null;

    /// <summary>What is to be done now is done elsewhere: the way home is the large button, though there is another fight.</summary>
    protected virtual bool LeadsHome => false;

    public override Widget Build()
    {
        // What was won is the largest thing here.
        int rows = (rewards.Count + MostInRow - 1) / MostInRow,
            inRow = (rewards.Count + rows - 1) / Math.Max(rows, 1);
        float size = rewards.Count switch
        {
            <= 5 => 172,
            6 => 148,
            _ => 126,
        };
        var cells = gains.Of(rewards.Select((reward, i) => Marked(Items.Cell(reward, size), i, size)));
        LineUp fighters = new(team);
        Stack sky = new();
        var (next, deeds) = (Next, Deeds);
        bool leadsHome = next == null || LeadsHome;
        var home = new Button(WayHome, leadsHome ? ButtonKind.Act : ButtonKind.Go, "back").Click(Confirm).Named("confirm");
        var report = new Button("popup/title_combat_info", icon: "scales").Click(ShowReport).Named("combat-info");
        var page = new Column(Frame.Edge, gap: 22, centred: true)
        {
            deeds == null || Ui.IsBroad ? new Space() : sky,
            Crown?.Aside(),
            new Ribbon(title).Aside(),
            fighters.Aside(),
            cells.Length == 0
                ? null
                : new Column(Frame.Card with { Colour = Prize }, gap: 14, centred: true)
                {
                    cells.Chunk(inRow).Select(row => new Row(gap: 14, centred: true) { row }),
                },
            bonuses.Select(bonus => bonus.Row()),
            deeds,
            bonuses.Length > 0 && !HasNews ? null : Word,
            new Space(),
            new Row { next == null ? report.Grow() : null, home.Grow(leadsHome ? 1.3f : 1), next?.Grow(leadsHome ? 1 : 1.7f) },
        };
        float left = Ui.Size.Height - page.Measure(Ui.Breadth).Height - Hint;
        // What a tall window has left lies above and below.
        sky.Size(0, Math.Max(left - fighters.Fill(left), 0) / 2);
        return new Stack
        {
            Backdrop.Rays(BattleScene.Current?.BattleController.Map?.Colour ?? Dawn, 0.28f),
            page.Size(Ui.Breadth).At(Place.Fill),
            // Between the two ways on it would be one too many. In a wide window all that was won may reach up to the right corner.
            next == null
                ? null
                : new Stack
                {
                    new RoundButton("scales", "popup/title_combat_info")
                        .Click(ShowReport)
                        .Named("combat-info")
                        .At(Ui.IsBroad ? Place.TopLeft : Place.TopRight, Ui.IsBroad ? 28 : -28, 28 + Ui.Margins.Top),
                }
                    .Size(Ui.Breadth)
                    .At(Place.Top),
        };
    }

    private static Task ShowReport() => CombatInfoModal.Open(isWin: true);

    protected override void Entered()
    {
        SoundManager.PlayMusicResult(true, Lifetime).Forget();
        ShowGains().Forget();
    }

    /// <summary>What was won comes in piece by piece.</summary>
    protected virtual Task ShowGains() => gains.Show(Lifetime);

    /// <summary>Back to where the battle was started.</summary>
    protected virtual void Confirm()
    {
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.QuitGame));
        DirectionGoTo.GotoMode(Battle.ModeType).Forget();
    }
}
