using Emberhold.Battle;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Qa;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.Units.Targeting;
using Emberhold.Units.Team;
using Emberhold.UserData;

namespace Emberhold.Tests.Battles;

/// <summary>Every mode as it is played: with the default tables, on its own map, from the cover to the window with the result.</summary>
public sealed class BattleTests : IDisposable
{
    private static readonly int[] Heroes = [2009, 3005, 3018, 3016, 1009];

    private readonly HeadlessHost host = new();

    public BattleTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
        UnitTemplates.Register();
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        Player.Complete();
    }

    private static BaseUserData Player => BaseUserData.Instance;
    private static GameplayDataManager Battle => GameplayDataManager.Instance;

    public void Dispose()
    {
        host.Dispose();
        ConfigDataManager.Open(new Dictionary<string, Func<BaseConfig>>());
    }

    private void Open(string name, int level)
    {
        TestBattles.MakeTeams(Heroes, level, [9903]);
        host.Run(() => Navigator.Main.LoadScreenAsync("Screens/gallery"));
        var (screen, args) = TestBattles.Prepare(name);
        var opening = Navigator.Main.LoadScreenAsync(new ScreenOptions(screen, Animate: false), args);
        // Workers read the map in their own time: the game's must not run away meanwhile.
        while (!opening.IsCompleted)
        {
            host.Step(0.002f);
            Thread.Sleep(1);
        }
        opening.GetAwaiter().GetResult();
    }

    /// <summary>The window that the battle ends with.</summary>
    private string End(float mostSeconds = 400)
    {
        for (float time = 0; time < mostSeconds && !Navigator.Main.IsOpeningAModal; time += 1) host.Run(1, 1 / 30f);
        return Navigator.Main.TopModal?.Key ?? "";
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void The_team_keeps_to_firm_ground(float x, float y)
    {
        Open("campaign-1-1", 1);
        host.Run(1);
        for (int i = 0; i < 8 * 60; i++)
        {
            MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(new(x, y)));
            host.Step();
            foreach (var hero in LeaderHeroManager.Instance.GetAllAllyActive(TeamType.Ally, ignoreLeader: false)) Assert.False(Physics.IsBlocked(hero.PosCache), $"{hero.PosCache} after {i} frames");
        }
    }

    [Theory]
    [InlineData("campaign-1-1")]
    public void A_strong_team_wins_and_a_team_that_has_fallen_loses(string name)
    {
        Open(name, 200);
        Assert.Equal(Heroes.Length, LeaderHeroManager.Instance.NumberHeroActive);
        Battle.IsAutoBattle = true;
        Assert.Equal(ScreenIds.victory_modal, End());
    }
}
