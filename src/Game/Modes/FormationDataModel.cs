using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Modes;

/// <summary>A fight that a mode offers.</summary>
/// <param name="Key">What one entry costs; null when it is free.</param>
/// <param name="Sweep">Takes the rewards of so many runs without fighting; null where that can't be done.</param>
/// <param name="SweepLimit">The most runs of one sweep, asked before each; null for no limit.</param>
/// <param name="SweepKey">What each run of a sweep costs, where a fight may be free.</param>
public sealed record FormationDataModel(
    Action Fight,
    ResourceData? Key = null,
    Action<int>? Sweep = null,
    Func<int>? SweepLimit = null,
    ResourceData? SweepKey = null
)
{
    public ResourceData? SweepKey { get; init; } = SweepKey ?? Key;

    /// <summary>The power that is advised; 0 where nobody knows.</summary>
    public int Asks { get; init; }

    /// <summary>Told to a team that has somebody who can do nothing there.</summary>
    public string Hint { get; init; } = "";

    /// <summary>What can be done with a team, below whatever shows it.</summary>
    public IEnumerable<Button> Ways(FormationType team)
    {
        // While fights are still free, nobody is sent to look for keys.
        if (Sweep != null && SweepKey is { } key && (Key != null || RewardUtils.IsEnough(key)))
            yield return new Button("button/sweep", icon: "skip")
                .Named("sweep")
                .Grow()
                .Click(() => SweepModal.Open(key.MoneyType, key.ResourceNumber, Sweep, SweepLimit?.Invoke() ?? 0));
        yield return new Button(
            "button/btn_fight",
            ButtonKind.Act,
            "attack",
            costs: Key == null ? [] : [Items.Price(Key.MoneyType, Key.ResourceNumber)]
        )
            .Named("fight")
            .Grow(1.2f)
            .Click(() =>
            {
                if (TeamRow.IsReady(team) && (Key == null || RewardUtils.CheckEnoughResource(Key)))
                    Fight();
            });
    }
}
