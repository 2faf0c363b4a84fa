using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Finds what a player would stumble over: text without room, things outside their frame, two main actions.</summary>
public static class Check
{
    private const float Readable = 0.8f, Tolerance = 3;

    /// <summary>The faults of an open view, as it stands now.</summary>
    public static IEnumerable<string> Faults(View view) => view.Root.Spot is { } box ? Faults(box) : [];

    public static IEnumerable<string> Faults(Widget root)
    {
        var all = Below(root).ToList();
        foreach (var (widget, parent) in all)
        {
            if (widget is Label label && label.Squeeze < Readable) yield return $"\"{label.Text}\" has too little room";
            if (parent is Row or Column or Grid && !widget.IsApart && !Inside(widget.Box, parent.Box)) yield return $"{Name(widget)} sticks out of its {parent.GetType().Name}";
        }
        int actions = all.Count(pair => pair.Widget is Button { IsMain: true });
        if (actions > 1) yield return $"{actions} main actions: keep one green and large";
    }

    /// <summary>The innermost thing to tap that says so: a button, a card, a tab.</summary>
    public static Widget? Find(Widget root, string text) =>
        root.Parts.Select(part => Find(part, text)).FirstOrDefault(found => found != null)
        ?? ((root.Tapped != null || root is Button) && Says(root).Contains(text) ? root : null);

    /// <summary>Everything that a tap would reach now, by its name or by what it says, and where: for tests that play with a mouse.</summary>
    public static IEnumerable<(string Name, Vector2 At)> Reachable()
    {
        foreach (var view in new[] { Navigator.Main.TopModal, Navigator.Main.Screen })
        {
            if (view?.Spot is not { } box) continue;
            foreach (var (widget, _) in Below(box))
            {
                if (widget.Tapped == null && widget is not Button) continue;
                var at = new Vector2(widget.ScreenBox.MidX, widget.ScreenBox.MidY);
                if (Ui.Hit(at, out _) is not { } hit || (hit != widget && !Below(widget).Any(pair => pair.Widget == hit))) continue;
                foreach (string name in Says(widget).Prepend(widget.Name)) yield return (name, at);
            }
        }
    }

    /// <summary>All that a widget says.</summary>
    public static IEnumerable<string> Says(Widget widget) =>
        Below(widget).Select(pair => pair.Widget).Prepend(widget).OfType<Label>().Select(label => label.Text);

    private static IEnumerable<(Widget Widget, Widget Parent)> Below(Widget parent) =>
        parent.Parts.SelectMany(child => Below(child).Prepend((child, parent)));

    private static bool Inside(SKRect inner, SKRect outer) => SKRect.Inflate(outer, Tolerance, Tolerance).Contains(inner);

    private static string Name(Widget widget) => Says(widget).FirstOrDefault() is { } text ? $"\"{text}\"" : widget.GetType().Name;
}
