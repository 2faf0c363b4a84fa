/*
 * Lets the player choose how others see them: the heroes of the showcase, one picture, or a new
 * name. Each window works on its own copy of the choice, and its button for saving or confirming
 * writes the result. The showcase and the name go straight into InfoUserData, while the picture is
 * handed to the callback that the caller gave to Open. Closing a window without that button leaves
 * the stored values as they were.
 */
using Emberhold.Shared;

namespace Emberhold.Profile;

/// <summary>Chooses the heroes that the player shows to others. Nothing is kept before "Save".</summary>
[View(ScreenIds.select_hero_modal)]
public sealed class SelectHeroDisplayModal : View
{
    /// <summary>
    /// Ids of 0 or less mark free places and are dropped: [3, 0, 8] becomes [3, 8]. The spread
    /// makes a new list, so toggling can't reach the stored one.
    /// </summary>
    private readonly List<int> team = [.. Player.InfoUserData.DisplayTeam.Where(id => id > 0)];
    private readonly int[] heroes =
    [
        .. Player
            .InventoryUserData.HeroItems.Where(hero => hero.Unlock)
            .OrderByDescending(hero => hero.RarityType)
            .Select(hero => hero.HeroId),
    ];

    public override Widget Build() =>
        new Window("popup/title_select_hero")
        {
            new Row(Frame.Well, centred: true) { Enumerable.Range(0, PlayerInfoModal.ShowcaseSize).Select(Place) },
            ListView.Cells(heroes, 6, id =>
                PlayerInfoModal.Portrait(id, 140).Selected(team.Contains(id)).Click(() => Toggle(id))
            ),
            new Button("button/save", ButtonKind.Act, "save-disk").Click(Save),
        };

    private Widget Place(int index)
    {
        // Past the end of the team this gives 0, for which Portrait draws a free place that needs
        // no click.
        int id = team.ElementAtOrDefault(index);
        var place = PlayerInfoModal.Portrait(id, 150);
        return id > 0 ? place.Click(() => Toggle(id)) : place;
    }

    private void Toggle(int id)
    {
        // Remove tells whether the hero was in the team. If so, those behind move up: [3, 5, 8]
        // without 5 is [3, 8]. If not, the hero joins at the end, unless all five places are
        // taken.
        if (!team.Remove(id))
        {
            if (team.Count >= PlayerInfoModal.ShowcaseSize)
                return;
            team.Add(id);
        }
        Refresh();
    }

    private void Save()
    {
        Player.InfoUserData.DisplayTeam = team;
        Close();
    }
}

/// <summary>Chooses one picture, of a hero or of a skin. What it is for is the caller's business.</summary>
[View(ScreenIds.select_hero_modal_2)]
public sealed class SelectHeroDisplayModal2(string title, int chosen, Action<int> save) : View
{
    private readonly int[] heroes =
    [
        .. Player.InventoryUserData.HeroItems.Where(hero => hero.Unlock).Select(hero => hero.HeroId).Distinct().OrderDescending(),
    ];

    public static Task Open(string title, int chosen, Action<int> save) =>
        Navigator.Main.OpenAsync(() => new SelectHeroDisplayModal2(title, chosen, save));

    public override Widget Build() =>
        new Window(title)
        {
            new Tabs
            {
                { "town/name_btn_heroes", () => Pictures(heroes) },
                { "button/tab_skins", () => Pictures(Player.SkinUserData.SkinUnlocked) },
            }.Grow(),
            new Button("button/save", ButtonKind.Act, "save-disk").Click(() =>
            {
                // The constructor parameter chosen is also the window's state: a click on a
                // picture overwrites it. Without a click, the id that came in is handed back.
                save(chosen);
                Close();
            }),
        }.Size(980, 1500);

    private Widget Pictures(IReadOnlyList<int> ids) =>
        ids.Count == 0
            ? new Speech("keeper-goddess", "common/empty")
            : ListView.Cells(ids, 6, id => new UnitCell(PathUtils.GetLook(id), size: 140)
                    .Selected(id == chosen)
                    .Click(() =>
                    {
                        chosen = id;
                        Refresh();
                    }));
}

/// <summary>A new name. What is wrong with it stands below it.</summary>
[View(ScreenIds.change_username_modal)]
public sealed class ChangeUsernameModal : View
{
    private const string Forbidden = "!@#$%&*(),.?:{}|<>\"";

    private string name = "",
        wrong = "";
    private TextInput? input;

    private static InfoUserData Info => Player.InfoUserData;

    public override Widget Build() =>
        new Window("popup/title_change_name")
        {
            new TextInput(name, typed => name = typed, Info.UserName, wrong, _ => Confirm(), ConfigStatic.MAX_NAME_RANGE).As(
                out input
            ),
            new Button("button/confirm", ButtonKind.Act).Click(Confirm),
        };

    protected override void Entered() => Ui.Focus(input);

    /// <summary>What is wrong with a name, or nothing.</summary>
    public static string Check(string name)
    {
        // Length and characters are judged without the spaces at both ends, so spaces alone count
        // as length 0.
        string bare = name.Trim();
        if (bare.Length is < ConfigStatic.MIN_NAME_RANGE or > ConfigStatic.MAX_NAME_RANGE)
            return LocalizeUtils.GetFormattedText(
                "toast_message/name_range_warning",
                ConfigStatic.MIN_NAME_RANGE,
                ConfigStatic.MAX_NAME_RANGE
            );
        return bare.IndexOfAny([.. Forbidden]) >= 0 ? LocalizeUtils.GetText("toast_message/name_warning_special_char") : "";
    }

    private void Confirm()
    {
        // An empty text means that the name passed. Otherwise the refresh builds a new input
        // showing the text, which is why the focus is given in its callback.
        wrong = Check(name);
        if (wrong != "")
        {
            // Whoever is refused types on at once.
            Refresh(() => Ui.Focus(input));
            return;
        }
        Info.UserName = name;
        Close();
    }
}
