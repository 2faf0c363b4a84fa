namespace Emberhold.Qa;

/// <summary>The pages of the panel, in their order.</summary>
public enum ToolPage
{
    Battle,
    Bag,
    Units,
    Town,
    Quests,
    Events,
    Modes,
    Operators,
}

/// <summary>Something that tools ask for. It keeps what stands in it as long as the game runs, and those who share it share that.</summary>
/// <param name="text">What stands in it at first.</param>
/// <param name="options">What there is to choose from; without any it is typed.</param>
public sealed class Field(string name, string text = "", Func<IEnumerable<string>>? options = null)
{
    private string text = text;

    public string Name => name;

    public string[] Options { get; private set; } = [];

    /// <summary>Of a choice the first one, until there is another.</summary>
    public string Text
    {
        get => options == null || text != "" ? text : Look().FirstOrDefault("");
        set => text = value;
    }

    /// <summary>What is no number is 0: for tools that go on without it.</summary>
    public int Number => NumberOf(Text);

    /// <summary>For tools that would write that 0 over what is there.</summary>
    public int Needed => int.TryParse(Text, out int number) ? number : throw new ToolRefusal($"Which {Name.ToLowerInvariant()}?");

    /// <summary>What is no number is 0.</summary>
    public float Fraction =>
        float.TryParse(Text, System.Globalization.CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : 0;

    public bool IsChoice => options != null;

    /// <summary>The tables may have come since.</summary>
    public string[] Look() => Options = [.. options?.Invoke() ?? []];

    /// <summary>Of a question with two answers.</summary>
    public bool IsYes => Text == "Yes";

    public static Field Ask(string name) => new(name, options: () => ["No", "Yes"]);

    public T As<T>()
        where T : struct, Enum => Enum.Parse<T>(Text);

    /// <summary>The number that a text begins with; 0 when there is none.</summary>
    public static int NumberOf(string text) => int.TryParse(text.Split(' ')[0], out int number) ? number : 0;

    public static Field Of<T>(string name, params T[] without)
        where T : struct, Enum => new(name, options: () => Enum.GetValues<T>().Except(without).Select(value => $"{value}"));
}

/// <summary>A button of the panel. What it can't do it tells by a <see cref="ToolRefusal"/>.</summary>
public sealed record Tool(string Caption, Func<Task> Run)
{
    public Tool(string caption, Action run)
        : this(caption, () =>
        {
            run();
            return Task.CompletedTask;
        }) { }

    /// <summary>Asked before it runs, where something would be lost.</summary>
    public string Question { get; init; } = "";

    /// <summary>It opens a window of its own, so there is nothing to tell.</summary>
    public bool IsSilent { get; init; }
}

/// <summary>Tools that ask for the same.</summary>
public sealed record ToolGroup(ToolPage Page, string Name, Field[] Fields, params Tool[] Tools)
{
    /// <summary>What has come of them so far.</summary>
    public Func<Widget?> Shown { get; init; } = () => null;
}

/// <summary>Tools for testers. Each class brings those of its own; they are found wherever they are written.</summary>
public interface ITools
{
    IEnumerable<ToolGroup> Groups { get; }
}

/// <summary>Why a tool did nothing.</summary>
public sealed class ToolRefusal(string reason) : Exception(reason);
