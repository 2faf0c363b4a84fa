namespace Emberhold.Events.Festivals;

/// <summary>A door of a festival's front page. The title is that of the window behind it.</summary>
/// <param name="Waits">When it has something for the player: one of them is enough for a red dot.</param>
public sealed record Door(string Window, string Icon, params Func<Festival, bool>[] Waits)
{
    /// <summary>What opens there, where festivals share it. Games have windows of their own.</summary>
    public Type? Page { get; init; }

    public string Title => TitleOf(Window);

    public static Door Days(string window, string icon = "check-in") =>
        new(window, icon, Waiting.Days) { Page = typeof(FestivalCheckin) };

    public static Door Quests(string window, string icon = "quest") =>
        new(window, icon, Waiting.Quests) { Page = typeof(FestivalQuests) };

    public static Door Rush(string window, string icon = "eidolon-face") =>
        new(window, icon, Waiting.Tries, Waiting.Trophies) { Page = typeof(FestivalRush) };

    public static Door Rift(string window, string icon) => new(window, icon, Waiting.Keys) { Page = typeof(FestivalRift) };

    public static Door Pass(string window, string icon) => new(window, icon, Waiting.Pass) { Page = typeof(FestivalPass) };

    /// <param name="waits">Some call when the player can afford something.</param>
    public static Door Market(string window, string icon, params Func<Festival, bool>[] waits) =>
        new(window, icon, waits) { Page = typeof(FestivalExchange) };

    public static Door Skins(string window) => new(window, "coat-hanger") { Page = typeof(FestivalSkins) };

    public static Door Bundles(string window) => new(window, "bundle-gift", Waiting.Presents) { Page = typeof(FestivalPackages) };

    public static string TitleOf(string window) => $"popup/title_{window["Screens/".Length..].Replace("_modal", "")}";
}

/// <summary>A page that festivals share. It opens wherever one of their rows asks for it.</summary>
public sealed class FestivalPageAttribute(Type page)
    : ViewAttribute([.. Festival.All.SelectMany(one => one.Pages).Where(one => one.Page == page).Select(one => one.Window)]);
