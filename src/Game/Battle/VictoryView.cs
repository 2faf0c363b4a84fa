using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Battle;

/// <summary>
/// What every won battle ends with: those who fought, what they brought home, and the way on. Everything is given and noted before it opens;
/// it only shows.
/// </summary>
public abstract class VictoryView(string title, IReadOnlyList<ResourceData> rewards) : View
{
    private const int Sayings = 8, Seen = 3;
    private const float Rest = 0.5f;

    private static readonly string[] Speakers = ["keeper-goddess", "keeper-tavern", "keeper-blacksmith"];

    private readonly string speaker = GameRandom.Looks.Pick(Speakers), saying = $"popup/victory_line_{GameRandom.Looks.Int(0, Sayings)}";
    private readonly string[] team = BattleTeam.Looks(Seen);
    private Widget[] cells = [];

    /// <summary>What the button says that leads out of a battle.</summary>
    public static string WayHome => Battle.ModeType == ModeType.Campaign ? "button/to_map" : "button/confirm";

    protected static GameplayDataManager Battle => GameplayDataManager.Instance;

    public override bool IsFullScreen => true;
    public override bool IgnoresBackKey => true;

    /// <summary>Above the ribbon: stars, a medal.</summary>
    protected virtual Widget? Crown => null;

    /// <summary>What was done for it.</summary>
    protected virtual Widget? Deeds => null;

    /// <summary>What somebody has to say.</summary>
    protected virtual Widget Word => new Speech(speaker, saying);

    /// <summary>Marks what only this win brought.</summary>
    protected virtual string TagOf(int index) => "";

    /// <summary>The large button; null leaves it to the way home.</summary>
    protected virtual Button? Next => null;

    public override Widget Build()
    {
        cells = [.. rewards.Select((reward, i) => TagOf(i) is { Length: > 0 } tag ? Items.Cell(reward).Tag(tag) : Items.Cell(reward))];
        // Many rewards take a second row, and the team makes room.
        float room = cells.Length > 6 ? 0.7f : 1;
        var (next, deeds) = (Next, Deeds);
        var home = new Button(WayHome, next == null ? ButtonKind.Act : ButtonKind.Go).Click(Confirm).Named("confirm");
        var report = new Button("popup/title_combat_info", icon: "scales").Click(() => Navigator.Main.LoadModalAsync(ScreenIds.combat_info_modal, true).Forget()).Named("combat-info");
        return new Stack
        {
            Backdrop.Rays(Tint.Find("#E8962A"), 0.28f),
            new Column(Frame.Edge, gap: 22, centred: true)
            {
                Crown,
                new Ribbon(title),
                deeds == null ? new Space() : null,
                new Row(gap: 10, centred: true) { team.Select((look, i) => new Figure(look, "victory", (i == 0 ? 1.5f : 1.3f) * room).Size(310, 500 * room)) },
                deeds,
                cells.Length == 0 ? null : new Column(Frame.Card, centred: true)
                {
                    cells.Length <= 6 ? new Row(gap: 14, centred: true) { cells } : new Column(gap: 14, centred: true) { cells.Chunk(6).Select(row => new Row(gap: 14, centred: true) { row }) },
                },
                Word,
                new Space(),
                next == null ? null : new Row { report.Grow(), home.Grow() },
                next ?? new Row { report.Grow(), home.Grow() } as Widget,
            }.At(Place.Fill),
        };
    }

    protected override void Entered()
    {
        SoundManager.PlayMusicResult(true);
        ShowGains().Forget();
    }

    /// <summary>First what was won, then whether it was enough for a new level.</summary>
    protected virtual async Task ShowGains()
    {
        await Motion.Reward(cells, Lifetime);
        await Wait.RealSeconds(Rest, Lifetime.Token);
        RewardUtils.ShowLevelUp();
    }

    /// <summary>Back to where the battle was started.</summary>
    protected virtual void Confirm()
    {
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.QuitGame));
        DirectionGoTo.GotoMode(Battle.ModeType).Forget();
    }
}
