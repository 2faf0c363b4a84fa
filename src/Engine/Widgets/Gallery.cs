/*
 * Builds one page of sample widgets under three tabs, with fixed sample values instead of game
 * data. Build hands the tabs the methods First, Second and Third rather than finished widgets, so
 * each tab's content comes from calling its method. The slider, the first toggle and the drop-down
 * take their values from fields of this view; their callbacks write the new value back and then
 * call Refresh. The other samples keep no state here, so a new one needs a field only if its value
 * must change under the hand.
 */
namespace Emberhold.Engine;

/// <summary>Every widget in every state: to look at while working on one, and for the tests of the window.</summary>
[View("Screens/gallery")]
public sealed class Gallery : View
{
    /// <summary>
    /// Held by the view because the slider is made anew from it each time First runs. It starts at
    /// 7 on a slider given 10.
    /// </summary>
    private double amount = 7;
    /// <summary>
    /// Feeds two toggles, one with its opposite, so both states show whatever the value.
    /// </summary>
    private bool on = true;
    /// <summary>
    /// Counted from zero among the three choices in Second, so 1 is Medium; keep it within that
    /// list when changing the choices.
    /// </summary>
    private int quality = 1;

    public override Widget Build() =>
        new Page("The kit", money: [("coin", 2_450_000, 0), ("bread", 35, 60)])
        {
            new Tabs
            {
                { "Stats", "sword", First },
                { "Skills", "star", Second, true },
                { "Gear", "tunic", Third },
            },
        };

    /// <summary>
    /// Milestones get 62 so that 20, 40 and 60 are reached and 80 and 100 are not. Of the reached
    /// ones only 60 carries false, so moving the value below 60 would lose that case.
    /// </summary>
    private Scroll First() =>
        new(gap: 24)
        {
            new Row
            {
                // All four buttons grow alike, so the row splits what its gaps leave: in a room of
                // 1048, three gaps of 16 leave 1000, or 250 each. This price has its second number
                // above the first; the summon button below has it the other way round, 10 and 4.
                new Button("Level Up", ButtonKind.Act, costs: new Price("coin", 900, 12_400)).Grow(),
                new Button("Promote").Grow().Badge(true),
                new Button("Pressed").Grow().Pressed(),
                new Button("Give Up", ButtonKind.Leave).Grow().Disabled(),
            },
            new Row
            {
                new Button("Summon x10", ButtonKind.Summon, costs: new Price("hero-ticket", 10, 4)).Grow(),
                new Button("Claim", ButtonKind.Act, small: true),
                new Button("Go", small: true),
                new RoundButton("settings"),
                new RoundButton("mail", "Mail").Badge(3),
            },
            new Row
            {
                new Cell("coin", 25_000),
                new Cell("gem", 120).Tag("New"),
                new Cell("IconGears/500200", level: "+12").Selected(),
                new Cell("IconGears/600100", level: "+15"),
                new Cell("IconConsumables/wood", 600).Locked(),
                new Slot(),
                new Slot("sword"),
            },
            new Row
            {
                new UnitCell("1009", "42", 3),
                new UnitCell("2009", "80", 7),
                new UnitCell("3018", "110", 12).Selected(),
                new UnitCell("3"),
                new Medal("meteor", "fire", 5),
                new Medal("star", "light", 4),
                new Medal("moon").Locked(),
            },
            new Row(Frame.Card)
            {
                new Cell("gem", 50, size: 110),
                new Column(gap: 10) { new Label("Win 5 battles", Style.Value), new Bar(3, 5) }.Grow(),
                new Button("Go", small: true),
            },
            new Row(Frame.Card) { new Icon("candle-tower", 100), new Label("The Long Candle", Style.Value) }.Locked(
                "Clear stage 3-5"
            ),
            new Milestones(
                62,
                (20, "chest", true),
                (40, "chest", true),
                (60, "chest", false),
                (80, "chest", false),
                (100, "bundle-chest", false)
            ),
            new Slider(amount, 10, value =>
            {
                // Stored before Refresh, so that a slider built afterwards starts from the new
                // value and not the old one.
                amount = value;
                Refresh();
            }),
            new Speech(
                "keeper-tavern",
                "Someone's on the road. I've added <color=red>water</color> to the soup.",
                "Tobbin Ladle"
            ),
            new Row(Frame.Well)
            {
                new Icon("health"),
                new Label("Health").Grow(),
                new Label(28_940),
                new Label("+640", Style.Count, Tint.Good),
            },
            Toast.Refused("Not enough gold. Mr. Delve is digging."),
        };

    /// <summary>
    /// The joystick calls its callback without checking for null, so it gets an empty one here. It
    /// asks for a height of 230, which the whole row then takes. The scroll that runs across gets
    /// twelve cells, counting 10 to 120.
    /// </summary>
    private Scroll Second() =>
        new(gap: 24)
        {
            new Row(Frame.Well) { new Label("Music").Grow(), new Toggle(on, value =>
                {
                    // Turns both toggles: with false the first goes off and the second, given the
                    // opposite, goes on. The second has no callback, so only the first changes the
                    // field.
                    on = value;
                    Refresh();
                }), new Toggle(!on) },
            new DropDown(["Low", "Medium", "High"], quality, value =>
            {
                quality = value;
                Refresh();
            }),
            new TextInput("Pepper", hint: "Your name"),
            new TextInput(hint: "A gift code", wrong: "Nobody sent this one."),
            new Row
            {
                new Stars(3, of: 3, size: 80),
                new Stars(7),
                new Icon("health", 90, filled: 0.4f),
                new Face("9903", 120, "storm", 0.35f),
                new Face("9907", 120, "fire").Glow(),
            },
            new Row
            {
                new Countdown(20_530, "Ends in"),
                new Cost(new("gem", 300)),
                new Bar(0.4, 1, height: 20).Grow(),
                new Joystick(_ => { }),
            },
            new Scroll(across: true) { Enumerable.Range(1, 12).Select(i => new Cell("gem", i * 10)) }.Size(height: 150),
            new Row
            {
                new UnitCard("3018", "94", 8, "UnitClassSprite/3", "18.2K"),
                new UnitCard("2009", "80", 7, foot: "Ora").Selected(),
                new UnitCard("1009").Done(),
                new UnitCard("1010").Locked("Clear 2-4"),
            },
            new Poster(
                new Stack
                {
                    Backdrop.Rays(Tint.Violet),
                    new Figure("3018", scale: 1.2f).Size(300, 230).At(Place.BottomRight, -30),
                }
            )
            {
                // Braces add to the poster itself, so these labels are not layers of the stack
                // passed to it in parentheses.
                new Label("Ora", Style.Title),
                new Label("Twice as likely", Style.Text, Tint.White),
            },
        };

    /// <summary>
    /// Static, as it reads none of the fields. The group's name is ignored when its entries are
    /// made, so all three groups get the same numbers 1 to 60, 180 entries in all: enough to try a
    /// long list.
    /// </summary>
    private static ListView Third() =>
        ListView.Groups(
            ["Legendary", "Unique", "Epic"],
            name => new Row(Frame.Plate) { new Label(name, Style.Value) },
            _ => Enumerable.Range(1, 60).ToArray(),
            6,
            (int i) => new Cell("coin", i, 150)
        );
}
