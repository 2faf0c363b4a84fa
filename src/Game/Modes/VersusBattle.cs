using Emberhold.Battles;
using Emberhold.Units;

namespace Emberhold.Modes;

/// <summary>A team against a team, both on their own: the last one standing wins, and a draw is lost.</summary>
public abstract class VersusBattleController : BaseBattleController
{
    private const float IntroSeconds = 2,
        ZoomSeconds = 1.2f;

    protected override float CameraSize => CameraController.WholeField;

    /// <summary>Whoever came first moves first in every frame, and between equals that decides. So chance says who comes.</summary>
    protected override async Task GenTeams()
    {
        if (RandomUtils.Range(0, 2) == 0)
            await base.GenTeams();
        else
        {
            await GenTeamOpponent();
            await GenTeam();
        }
        WatchBoth();
    }

    /// <summary>Nobody stands beside the picture while they are introduced. Later the fight wanders, and some shoot from far behind.</summary>
    private void WatchBoth()
    {
        if (CameraController.Instance is not { } camera)
            return;
        camera.Watched = Team.MiddleOfBoth;
        // Calmly: each fall moves the middle.
        MainLoop.Modules.Add(
            () =>
            {
                if (Team.MiddleOfBoth is { } middle)
                    camera.Watched = Vector2.Lerp(camera.Watched ?? middle, middle, 1 - MathF.Exp(-Time.Delta));
            },
            Lifetime
        );
    }

    protected override async Task GenTeam()
    {
        Team.MeetBetween(Map.StartPoint, Map.BossPoint);
        var places = Map.PlacesOf(TeamType.Ally);
        await BattleTeam.AddHeroes(BattleTeam.SortingFormation(Formation.TeamHeroes), (_, i) => places[i], Lifetime.Token);
        BattleTeam.AddPets(Formation.PetIds, () => places[^1]);
    }

    protected override async Task Intro()
    {
        await Wait.Seconds(IntroSeconds, Lifetime.Token);
        var middle = (Map.StartPoint + Map.BossPoint) / 2;
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(middle, TeamFocus.All));
        CameraController.Instance?.ChangeCameraSizeSmooth(CameraController.WholeField, ZoomSeconds);
    }

    protected override void HandleGameStateChanged(GameStateEventType turn)
    {
        base.HandleGameStateChanged(turn);
        // The other side's falls decide as well.
        if (turn == GameStateEventType.InitDone)
            MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(_ => HandleCheckWinLose(), Lifetime);
    }

    protected override bool? Decide() =>
        Team.NumberHeroActive == 0 ? false
        : Team.GetAllHeroActive(TeamType.Enemy).Count == 0 ? true
        : null;
}

/// <summary>Two teams: nobody steers, and both are introduced.</summary>
public abstract class VersusScene(BaseBattleController controller) : BattleScene(controller)
{
    protected override bool IsSteered => false;

    protected override Vector2? EidolonPlace => BattleController.Map.StartPoint;

    /// <summary>In a low window there is only room for one line above their heads.</summary>
    protected override Widget Prologue =>
        Ui.IsBroad
            ? new Row(gap: 12)
            {
                new Row { new Space(), Faces(TeamType.Ally) }.Grow(),
                base.Prologue,
                new Row { Faces(TeamType.Enemy), new Space() }.Grow(),
            }.Size(Ui.Breadth)
            : new Column(gap: 20, centred: true)
            {
                base.Prologue,
                new Row(gap: 12, centred: true)
                {
                    Faces(TeamType.Ally),
                    new Label("VS", Style.Title, Tint.Gold),
                    Faces(TeamType.Enemy),
                },
            };

    private static Row Faces(TeamType side) =>
        new(gap: -8, centred: true) { Team.GetAllHero(side).Select(hero => new Face(hero.Look, 100)) };
}
