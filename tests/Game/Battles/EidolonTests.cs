/*
 * Checks how eidolons are called into a battle and when they may be called again, for the player's
 * side and for the side that calls by itself. Each test hands an EidolonUiController a list of
 * calls made by Call, starts the clock with a StartStage turn and then lets the host run for exact
 * stretches of game time. Results are read from the states of the row, from the ids gathered in
 * came, or from the units on the field. The battle is global state, so the constructor prepares it
 * anew and Dispose ends the lifetime before the host.
 */
using System.Numerics;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Targeting;

namespace Emberhold.Tests;

public sealed class EidolonTests : IDisposable
{
    private readonly HeadlessHost host = new();

    /// <summary>Whoever still calls when a test ends would call into the battles of the next ones.</summary>
    private readonly Lifetime lifetime = new();
    private readonly List<int> came = [];

    public EidolonTests()
    {
        // The 8 is what the recovery after StartStage is measured against: not over after 7.9 s,
        // over after 8.2 s.
        Tables.Set(new EidolonBattleConfig { EidolonBattleConfigs = [new(8)] });
        Battle.Take(new(ModeType.Campaign));
        Battle.GameState = GameState.Playing;
    }

    public void Dispose()
    {
        lifetime.End();
        host.Dispose();
    }

    private static void Turn(GameStateEventType turn) =>
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(turn));

    /// <summary>
    /// The factory runs when the eidolon really arrives, so came counts arrivals and not attempts:
    /// a call during the recovery leaves it empty.
    /// </summary>
    private EidolonCall Call(int id, float cooldown = 12, float exist = 10) => new(id, cooldown, exist, at =>
        {
            came.Add(id);
            var thing = new SceneObject($"{id}");
            // It stays inactive until the Character is added and built, so it is switched on only
            // with its model in place.
            thing.SetActive(false);
            thing.Parent = Scene.Root;
            thing
                .Add(new Character { BehaviorTypes = [] })
                .Build(new EidolonModel(id, id, 0, TeamType.Ally, new(1, Field.Sheet()), false), at);
            thing.SetActive(true);
            return thing;
        });

    [Fact]
    public void An_eidolon_recovers_comes_when_it_is_called_and_recovers_again()
    {
        EidolonUiController row = new(TeamType.Ally, [Call(9901), Call(9902)], Vector2.Zero, lifetime);
        var (first, second) = (row.EidolonUis[0], row.EidolonUis[1]);
        Turn(GameStateEventType.StartStage);
        row.EidolonCall(first);
        host.Run(7.9f);
        Assert.Equal((EidolonUiState.Cooldown, 0), (first.State, came.Count));

        host.Run(0.3f);
        Assert.Equal(EidolonUiState.Ready, second.State);
        row.EidolonCall(first);
        host.Step();
        // Whoever wasn't called waits a little.
        Assert.Equal((EidolonUiState.Exist, EidolonUiState.Cooldown), (first.State, second.State));
        host.Run(5.1f);
        Assert.Equal(EidolonUiState.Ready, second.State);

        List<object?> sentHome = [];
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.TimeoutEidolon, id => sentHome.Add(id));
        host.Run(5);
        Assert.Equal([9901], sentHome);
        Assert.Equal(EidolonUiState.Cooldown, first.State);
        // The first came at about 8.2 s and left 10 s later, at about 18.2. The clock now stands
        // near 18.3, so 11.8 s more ends just short of its cooldown of 12, and the next 0.4 s
        // passes it.
        host.Run(11.8f);
        Assert.Equal(EidolonUiState.Cooldown, first.State);
        host.Run(0.4f);
        Assert.Equal(EidolonUiState.Ready, first.State);
    }

    [Fact]
    public void It_recovers_in_the_first_room_with_foes_although_the_battle_began_without_any()
    {
        EidolonUiController row = new(TeamType.Ally, [Call(9901)], Vector2.Zero, lifetime);
        row.SetActive(false);
        Turn(GameStateEventType.StartStage);
        // These 9 s are longer than the recovery of 8 but don't count while the row is inactive;
        // the full time runs from SetActive(true).
        host.Run(9);
        Assert.Equal(EidolonUiState.None, row.EidolonUis[0].State);
        row.SetActive(true);
        host.Run(8.2f);
        Assert.Equal(EidolonUiState.Ready, row.EidolonUis[0].State);
    }

    private void CallOpponents()
    {
        // An exist of 100 outlasts the longest run here, 8.1 + 5 + 30 s, so nobody goes home in
        // between.
        _ = new EidolonUiController(TeamType.Enemy, [Call(9901, exist: 100), Call(9902, exist: 100)], Vector2.Zero, lifetime);
        Turn(GameStateEventType.StartStage);
    }

    [Fact]
    public void The_other_side_calls_by_itself_one_after_the_other_and_stops_with_the_battle()
    {
        CallOpponents();
        host.Run(8.1f);
        Assert.Equal([9901], came);
        host.Run(5);
        Assert.Equal([9901, 9902], came);
        Turn(GameStateEventType.WinStage);
        host.Run(30);
        Assert.Equal(2, came.Count);
    }

    [Fact]
    public void Nobody_comes_down_on_others()
    {
        PathMap.Current = new(Physics.Walls, new(-9, -9), new(9, 9));
        CallOpponents();
        // Both have come by 13.1 s, as the test above shows. They share one controller and one
        // position, yet must stand more than 0.8 apart.
        host.Run(14);
        Assert.Equal(2, FieldUnits.Instance.All.Count);
        Assert.True(
            Vector2.Distance(FieldUnits.Instance.All[0].Owner.WorldPosition, FieldUnits.Instance.All[1].Owner.WorldPosition)
                > 0.8f
        );
    }
}
