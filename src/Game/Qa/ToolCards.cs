/*
 * Turns a ToolGroup into a card of inputs and buttons, and runs the tool whose button is clicked.
 * Inputs write into the shared Field objects, which the tools read when they run, so no values are
 * passed along. A click goes through Ask, which may put a question first, and then Run, which
 * awaits the preparation, runs the tool, shows the outcome as a toast and has the view built
 * again.
 */
using Emberhold.Shared;

namespace Emberhold.Qa;

/// <summary>Tools as cards: what they ask for, and their buttons. Each tells how it went.</summary>
/// <param name="changed">Builds the view again.</param>
/// <param name="before">Awaited before a tool runs.</param>
internal sealed class ToolCards(Action changed, Func<Task>? before = null)
{
    private const int InRow = 3;

    /// <summary>
    /// Three inputs stand in a row, or four when their count divides by four: 4 fields fill one row
    /// of four, while 5 make rows of three and two. A group without fields gets no input grid.
    /// </summary>
    public Column Of(ToolGroup group) =>
        new(Frame.Card, gap: 14)
        {
            new Label(group.Name, Style.Value),
            group.Fields.Length == 0
                ? null
                : new Grid(group.Fields.Length % (InRow + 1) == 0 ? InRow + 1 : InRow, gap: 14) { group.Fields.Select(Input) },
            group.Shown(),
            new Grid(InRow, gap: 14)
            {
                group.Tools.Select(tool =>
                    new Button(tool.Caption, small: true).Named($"{group.Name} {tool.Caption}").Click(() => Ask(tool))
                ),
            },
        };

    private Column Input(Field field) =>
        new(gap: 2)
        {
            new Label(field.Name, Style.Count, Tint.Quiet),
            field.IsChoice ? Choice(field) : new TextInput(field.Text, text => field.Text = text).Named(field.Name),
        };

    private DropDown Choice(Field field)
    {
        // The handler below keeps this same array, so the index it receives fits the entries on
        // show even if Look has since fetched others.
        string[] options = field.Look();
        return new DropDown(options, Array.IndexOf(options, field.Text), index =>
        {
            field.Text = options[index];
            // Other parts of the view may depend on the choice, so it is built again; typed text
            // does not trigger this.
            changed();
        }).Named(field.Name);
    }

    private void Ask(Tool tool)
    {
        if (tool.Question == "")
            Run(tool).Forget();
        else
            PopupUtils.ShowPopupYesNo(tool.Question, () => Run(tool).Forget(), isLoss: true);
    }

    private async Task Run(Tool tool)
    {
        if (before != null)
            await before();
        // ToolRefusal is caught ahead of the general case because it is an Exception too: a
        // refusal shows its reason without being logged. After success or either catch the view is
        // rebuilt.
        try
        {
            await tool.Run();
            if (!tool.IsSilent)
                PopupUtils.ShowToastDone("Done!");
        }
        catch (ToolRefusal refusal)
        {
            PopupUtils.ShowToastMessage(refusal.Message);
        }
        catch (Exception e)
        {
            Log.Exception(e, tool.Caption);
            PopupUtils.ShowToastMessage(e.Message);
        }
        changed();
    }
}
