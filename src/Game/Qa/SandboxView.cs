using Emberhold.Battles;

namespace Emberhold.Qa;

/// <summary>
/// A field without a game around it: anybody against anybody, and every state on
/// whoever is there. Open it alone, <c>./play Qa/sandbox</c>: then nothing is saved.
/// </summary>
[View("Qa/sandbox")]
public sealed class SandboxView : View
{
    private const string Ground = "puddle-court";
    private const float Tall = 900;

    private readonly ToolCards cards;
    private BossHealthBar bossBar = null!;
    private JoystickPlayer stick = null!;
    private SandboxTools? tools;
    private bool isOpen = true;
    private int tab;

    public SandboxView() => cards = new(Refresh);

    public override async Task Initialize()
    {
        // Units act where no mode is played; the stick asks for a running game besides.
        Battle.Take(new(ModeType.None));
        (Battle.GameState, Battle.IsAutoBattle) = (GameState.Playing, false);
        (bossBar, stick) = (new(Refresh, Lifetime), new(Lifetime));
        var map = await BaseMapControl.Open(Ground, [], Lifetime, CameraController.WholeField);
        Team.ClearTeamAlly();
        Team.CalculatePositionsAtTarget(map.StartPoint);
        tools = new(map, Lifetime);
        Lifetime.OnEnd(UnitPools.Clear);
    }

    public override Widget Build()
    {
        Tabs tabs = new(tab, index =>
        {
            tab = index;
            Refresh();
        });
        foreach (var page in tools!.Pages)
            tabs.Add(page.Name, page.Icon, () => new Scroll(gap: 18) { page.Groups.Select(cards.Of) });
        return new Stack
        {
            new Column(gap: 12) { isOpen ? new Column(Frame.Well) { tabs.Grow() }.Size(height: Tall) : null, bossBar.Build() }.At(
                Place.Top
            ),
            isOpen ? null : stick.Build().At(Place.BottomLeft, 40, -60),
            new RoundButton(isOpen ? "open-eye" : "builders-hammer", colour: Tint.Violet)
                .Named("drop")
                .At(Place.BottomRight, -24, -24)
                .Click(() =>
                {
                    isOpen = !isOpen;
                    Refresh();
                }),
        };
    }
}
