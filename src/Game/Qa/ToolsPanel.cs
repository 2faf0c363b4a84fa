using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Ui;
using Emberhold.UserData;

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
        var seat = Singleton<Seat>.Instance;
        if (seat.IsTaken || !GameSetup.Settings.IsQa && !BaseUserData.Instance.AnalyticsUserData.HasTools) return;
        seat.IsTaken = true;
        Engine.Ui.Open(new ToolsButton());
    }

    public override Widget Build() => new RoundButton("builders-hammer", colour: Tint.Violet, size: 72).Named("tools").As(out button).At(Place.Left, 6, 120).Click(() => Navigator.Main.LoadModalAsync(ToolsPanel.Name));

    protected override void Tick() => button!.SetActive(!Navigator.Main.IsModalOpening(ToolsPanel.Name));
}

/// <summary>All tools, page by page. It begins with those that fit the place.</summary>
[View(Name)]
public sealed class ToolsPanel : View
{
    public const string Name = "Qa/tools";

    private const int InRow = 3;

    private static readonly Lazy<ILookup<ToolPage, ToolGroup>> Groups = new(() => Registry.MakeAll<ITools>().SelectMany(some => some.Groups).ToLookup(group => group.Page));
    private static readonly string[] Icons = ["sword", "bag", "heroes", "town", "quest", "calendar", "realm", "scales"];

    private ToolPage page = DirectionGoTo.IsInBattle ? ToolPage.Battle : ToolPage.Bag;

    public override bool IsFullScreen => true;

    public override Widget Build()
    {
        Tabs tabs = new((int)page, index =>
        {
            page = (ToolPage)index;
            if (page == ToolPage.Operators) Ask().Forget();
            Refresh();
        });
        foreach (var one in Enum.GetValues<ToolPage>()) tabs.Add("", Icons[(int)one], () => one == ToolPage.Operators && !OperatorService.IsKnown ? new Speech("keeper-goddess", "The server doesn't know you as an operator.") : new Scroll(gap: 22) { Groups.Value[one].Select(Group) });
        return new Page($"{page}") { tabs.Grow() };
    }

    private async Task Ask()
    {
        if (!OperatorService.IsKnown && await GameLogin.CheckLoginAsync()) await OperatorService.AskWhoIAm();
        Refresh();
    }

    private Column Group(ToolGroup group) => new(Frame.Card, gap: 14)
    {
        new Label(group.Name, Style.Value),
        group.Fields.Length == 0 ? null : new Grid(group.Fields.Length == InRow + 1 ? InRow + 1 : InRow, gap: 14) { group.Fields.Select(Input) },
        group.Shown(),
        new Grid(InRow, gap: 14) { group.Tools.Select(tool => new Button(tool.Caption, small: true).Named($"{group.Name} {tool.Caption}").Click(() => Ask(tool))) },
    };

    private Column Input(Field field) => new(gap: 2)
    {
        new Label(field.Name, Style.Count, Tint.Quiet),
        field.IsChoice ? Choice(field) : new TextInput(field.Text, text => field.Text = text).Named(field.Name),
    };

    private DropDown Choice(Field field)
    {
        string[] options = field.Look();
        return new DropDown(options, Array.IndexOf(options, field.Text), index =>
        {
            field.Text = options[index];
            Refresh();
        }).Named(field.Name);
    }

    private void Ask(Tool tool)
    {
        if (tool.Question == "") Run(tool).Forget();
        else PopupUtils.ShowPopupYesNo(tool.Question, () => Run(tool).Forget(), isLoss: true);
    }

    /// <summary>In a battle the panel makes room first: what happens there is to be seen.</summary>
    private async Task Run(Tool tool)
    {
        if (page == ToolPage.Battle && IsOpen) await CloseAsync();
        try
        {
            await tool.Run();
            if (!tool.IsSilent) PopupUtils.ShowToastDone("Done!");
        }
        catch (Refusal refusal)
        {
            PopupUtils.ShowToastMessage(refusal.Message);
        }
        catch (Exception e)
        {
            Log.Exception(e, tool.Caption);
            PopupUtils.ShowToastMessage(e.Message);
        }
        if (IsOpen) Refresh();
    }
}
