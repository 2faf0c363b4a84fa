/*
 * Shows the team of one formation type before a fight, with its power, companions and the buttons
 * to go on. Initialize calls BeginTeam for the same type whose formation Build reads, while the
 * model passed to Open supplies the advised power, the hint and, through Ways, the buttons. A
 * RefreshNewDay event closes the window.
 */
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Teams;

namespace Emberhold.Modes;

/// <summary>Between a mode and its battle: the team that will go, and what it costs.</summary>
[View(ScreenIds.formation_modal)]
public sealed class FormationModal(FormationDataModel model, FormationType type) : View
{
    /// <summary>
    /// The task is not awaited, so callers go on at once and get no word of the opening.
    /// </summary>
    public static void Open(FormationDataModel model, FormationType type) =>
        Navigator.Main.OpenAsync(() => new FormationModal(model, type)).Forget();

    public override Task Initialize()
    {
        Player.FormationUserData.BeginTeam(type);
        return Task.CompletedTask;
    }

    public override Widget Build()
    {
        // Read again at each build, so a rebuilt window draws the formation as it then stands.
        var team = Player.FormationUserData.GetFormationData(type);
        return new Window("popup/title_team_formation")
        {
            new Diorama(Scenery.Of("stage"), 480)
            {
                new Row(gap: 0, centred: true)
                {
                    // Ids of 0 or below get no figure: 12, 0, 7 draws two heroes side by side.
                    team
                        .TeamHeroes.Where(id => id > 0)
                        .Select(id => new Figure(HeroCards.LookOf(id), scale: 0.92f).Size(168, 240)),
                }.At(Place.Bottom, 0, -64),
                new Row(Frame.Plate, gap: 10)
                {
                    new Icon("power", 52),
                    new Label(TeamPower.Of(team), Style.Value, model.Asks == 0 ? null : TeamPower.Against(model.Asks, type)),
                    model.Asks == 0 ? null : new Label($"/ {TeamPower.Asked(model.Asks)}"),
                }.At(Place.TopLeft, 24, 22),
                TeamRow.Door(type, small: true).At(Place.TopRight, -24, 22),
            },
            TeamPower.IsAllNeeded(type) ? null : model.Hint,
            new Row(Frame.Well, gap: 14, centred: true) { TeamRow.Companions(type, 104) },
            new Row { model.Ways(type) },
        };
    }

    /// <summary>A new day changes what a fight costs, and shuts some of the places.</summary>
    protected override void Pushed() => this.CloseOn(EventDispatcherIDs.RefreshNewDay);
}
