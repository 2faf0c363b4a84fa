/*
 * Shows the lost battle's result with the fallen team, a line of comfort, three pieces of advice
 * and, where the battle allows it, a retry. The battle, the saying and the looks are taken once
 * when the modal is created, and Build lays them out. The advice buttons all go through Go, which
 * either restarts the fight or leaves it for the home screen.
 */
using Emberhold.Ui;

namespace Emberhold.Battle;

/// <summary>Nobody is to blame: three ways to grow stronger, and the same fight again.</summary>
[View(ScreenIds.defeat_modal)]
public sealed class DefeatModal : View
{
    private const int Sayings = 8;

    private readonly BaseBattleController? battle = BattleScene.Current?.BattleController;
    /// <summary>
    /// Drawn once and kept in a field, so building the widgets again doesn't change what is said.
    /// </summary>
    private readonly string saying = $"popup/defeat_line_{GameRandom.Looks.Int(0, Sayings)}";
    private readonly string[] team = BattleTeam.Looks(3);

    public override bool IsFullScreen => true;
    public override bool IgnoresBackKey => true;

    /// <summary>
    /// The retry button is left out both when the battle forbids it and when there is no battle. It
    /// shows a cost only if the battle has a price.
    /// </summary>
    public override Widget Build()
    {
        var home = new Button("button/confirm").Click(() => battle?.Quit()).Named("confirm");
        var report = new Button("popup/title_combat_info", icon: "scales").Click(() => Navigator.Main.LoadModalAsync(ScreenIds.combat_info_modal, false).Forget()).Named("combat-info");
        return new Stack
        {
            Backdrop.Rays(Tint.Find("#3B4E9A"), 0.25f),
            new Column(Frame.Edge, gap: 30, centred: true)
            {
                new Space(),
                new Ribbon("popup/title_defeat", Tint.Indigo),
                new Row(gap: 24, centred: true) { team.Select(Sleeper) },
                new Speech("keeper-goddess", saying),
                new Column(Frame.Well, gap: 18)
                {
                    Advice("growing-hero", "button/level_up", "popup/advice_level", () => Go(TabHomeIds.Heroes)),
                    Advice("better-sword", "button/tab_gear", "popup/advice_gear", () => Go(TabHomeIds.Heroes)),
                    Advice("hero-ticket", "button/tab_summon", "popup/advice_summon", () => Go(TabHomeIds.Town, TypeBuilding.Tavern)),
                },
                new Space(),
                new Row { report.Grow(), home.Grow() },
                battle?.CanRetryAfterDefeat != true ? null
                    : new Button("button/retry", ButtonKind.Act, costs: battle.Price is { } price ? [price] : []).Size(700).Click(battle.Retry).Named("retry"),
            }.At(Place.Fill),
        };
    }

    protected override void Entered() => SoundManager.PlayMusicResult(false);

    /// <summary>Falls over once, and stays there.</summary>
    private static Figure Sleeper(string look)
    {
        // A look without a "die" animation is left in the pose it starts with.
        Figure figure = new(look, scale: 1.25f);
        if (figure.Player.CanPlay("die")) figure.Player.Play("die", loop: false);
        return figure.Size(320, 330);
    }

    /// <summary>
    /// The icon's name also names the button, so each row needs an icon of its own to be told
    /// apart.
    /// </summary>
    private static Row Advice(string icon, string name, string text, Action go) => new Row(Frame.Card, gap: 20)
    {
        new Icon(icon, 96), new Column(gap: 2) { new Label(name, Style.Value), text }.Grow(), new Button("button/go", small: true).Click(go).Named(icon),
    };

    /// <summary>While the guided start leads, the way is the same fight again.</summary>
    private void Go(TabHomeIds tab, TypeBuilding building = TypeBuilding.TownHall)
    {
        // In the tutorial the tab and the building are ignored.
        if (ScreenNavigator.Instance.IsInTutorial() && battle != null) battle.Retry();
        else Travel().Forget();

        async Task Travel()
        {
            // The order matters: the battle is told to quit, then home is opened and awaited, and
            // then the building is asked for. TownHall is the default and stands for no building,
            // so the hero advice stops at its tab, while the summon advice goes on to the Tavern.
            MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.QuitGame));
            await DirectionGoTo.GotoHome(tab);
            if (building != TypeBuilding.TownHall) MessageManager.Instance.PublisherGlobal(new QuestGoToMessage(tab, building));
        }
    }
}
