/*
 * Puts a floating button on screen for testers and operators, and opens from it a tabbed panel
 * with the tools of all ITools classes. ShowToTesters decides once per run whether the button
 * appears; the button loads ToolsPanel by name and hides while that is opening. The panel sorts
 * the groups by page and leaves the cards and the running of tools to ToolCards, giving it one
 * callback to refresh and one to make room in battle.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Shared;

namespace Emberhold.Qa;

/// <summary>Hovers over everything, and opens the panel.</summary>
public sealed class ToolsButton : View
{
    private sealed class Seat
    {
        public bool IsTaken;
    }

    private RoundButton? button;

    /// <summary>Looks who is playing. What is open stays so for this run, whoever's town is shown.</summary>
    public static void ShowToTesters()
    {
        var (seat, account) = (Singleton<Seat>.Instance, Player.AnalyticsUserData);
        // Safe to call repeatedly: a player without rights leaves the seat free, so a later call
        // with another account can still take it.
        if (seat.IsTaken || !(GameSetup.Settings.IsQa || account.HasTools || account.IsAccountOperator))
            return;
        seat.IsTaken = true;
        Ui.Open(new ToolsButton());
    }

    public override Widget Build() =>
        new RoundButton("builders-hammer", colour: Tint.Violet, size: 72)
            .Named("tools")
            .As(out button)
            .At(Place.Left, 6, 120)
            .Click(() => Navigator.Main.LoadModalAsync(ToolsPanel.Name));

    protected override void Tick() => button!.SetActive(!Navigator.Main.IsModalOpening(ToolsPanel.Name));
}

/// <summary>All tools, page by page. It begins with those that fit the place.</summary>
[View(Name)]
public sealed class ToolsPanel : View
{
    public const string Name = "Qa/tools";

    /// <summary>
    /// Built at first use and kept for the run, so a tool must read the player's data inside its
    /// action, not while its group is made. A page without groups yields an empty sequence.
    /// </summary>
    private static readonly Lazy<ILookup<ToolPage, ToolGroup>> Groups = new(() =>
        Registry.MakeAll<ITools>().SelectMany(some => some.Groups).ToLookup(group => group.Page)
    );

    /// <summary>
    /// Indexed by the number of the ToolPage, from 0 for Battle to 7 for Operators. A new page
    /// needs its icon at the same position.
    /// </summary>
    private static readonly string[] Icons = ["sword", "bag", "heroes", "town", "quest", "calendar", "realm", "scales"];

    private readonly ToolCards cards;
    private ToolPage page = DirectionGoTo.IsInBattle ? ToolPage.Battle : ToolPage.Bag;

    public ToolsPanel() =>
        cards = new(
            () =>
            {
                // A tool can finish after the panel has closed, as it does when MakeRoom closed it
                // first; then there is nothing to refresh.
                if (IsOpen)
                    Refresh();
            },
            MakeRoom
        );

    public override Widget Build()
    {
        Tabs tabs = new((int)page, index =>
        {
            page = (ToolPage)index;
            // Ask goes on in the background while the page is drawn with what is known now; it
            // refreshes again once there is an answer.
            if (page == ToolPage.Operators)
                Ask().Forget();
            Refresh();
        });
        foreach (var one in Enum.GetValues<ToolPage>())
            tabs.Add("", Icons[(int)one], () =>
                one == ToolPage.Operators && !OperatorService.IsKnown
                    ? new Speech("keeper-goddess", "The server doesn't know you as an operator.")
                    : new Scroll(gap: 22) { Groups.Value[one].Select(cards.Of) }
            );
        return new Page($"{page}") { tabs.Grow() };
    }

    private async Task Ask()
    {
        // Someone already known skips both calls, and a failed login check skips the question to
        // the operator service.
        if (!OperatorService.IsKnown && await GameLogin.CheckLoginAsync())
            await OperatorService.AskWhoIAm();
        Refresh();
    }

    /// <summary>In a battle the panel makes room first: what happens there is to be seen.</summary>
    private Task MakeRoom() => page == ToolPage.Battle && IsOpen ? CloseAsync() : Task.CompletedTask;
}
