using Emberhold.Units;

namespace Emberhold.Battles;

/// <summary>Leads the player's team while nobody steers it: from one thing that is to be done to the next, and all together.</summary>
public sealed class AutoLeader
{
    /// <summary>Before everybody has his place, and before they set out.</summary>
    private const float Delay = 0.05f;

    /// <summary>How long a leader stands about: alone, and while his friends fight.</summary>
    private const float MostIdle = 0.35f,
        MostHelp = 2.5f;

    /// <summary>Friends who find their places push him so far: that is no walk.</summary>
    private const float Nudge = 0.5f;

    /// <summary>How often he looks for friends who fight, and how far from them he goes.</summary>
    private const float LookBackSeconds = 0.5f,
        Apart = 2.5f;

    private readonly Func<Vector2?> goal;
    private readonly Lifetime lifetime;
    private Lifetime? walk;
    private float idle,
        lookBack;
    private Vector2 idleAt;

    /// <param name="goal">Where the team goes next; null when there is nothing to do.</param>
    /// <param name="lifetime">Of the battle.</param>
    public AutoLeader(Func<Vector2?> goal, Lifetime lifetime)
    {
        (this.goal, this.lifetime) = (goal, lifetime);
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.AutoPlay,
            isOn =>
            {
                if (isOn)
                    SetOut().Forget();
                else
                    Stop();
            },
            lifetime
        );
        // Something is done: on to the next.
        foreach (
            var done in new[]
            {
                EventDispatcherIDs.AreaClear,
                EventDispatcherIDs.CutTree,
                EventDispatcherIDs.ClaimMine,
                EventDispatcherIDs.OpenChest,
            }
        )
            EventDispatcher.Instance.RegisterListener(
                done,
                () =>
                {
                    if (Battle is { IsAutoBattle: true, GameState: GameState.Playing })
                        SetOut().Forget();
                },
                lifetime
            );
    }

    /// <summary>In every frame of a fight that the team leads on its own.</summary>
    public void Tick()
    {
        KeepGoing();
        StayTogether();
    }

    /// <summary>A leader who stands about, whatever keeps him, looks for the next thing.</summary>
    private void KeepGoing()
    {
        var place = Team.Leader is { CanAutoMove: true } leader ? leader.PosWorld : Points.NoPoint;
        bool stands = !place.IsNoPoint() && Vector2.Distance(place, idleAt) < Nudge;
        idle = stands ? idle + Time.Delta : 0;
        if (!stands)
            idleAt = place;
        // Nobody walks on while his friends fight, unless they take too long.
        if (idle < (Team.FindInTeam(TeamType.Ally, unit => unit.HasTarget) == null ? MostIdle : MostHelp))
            return;
        idle = 0;
        SetOut().Forget();
    }

    /// <summary>Whoever leads doesn't walk away from a fight that his friends are in.</summary>
    private void StayTogether()
    {
        if ((lookBack -= Time.Delta) > 0 || Team.Leader is not { HasTarget: false, IsPathNavMoving: true } leader)
            return;
        lookBack = LookBackSeconds;
        var fighting = Team.GetAllHeroActive(TeamType.Ally)
            .FindAll(hero => hero != leader && hero.CurrentTargetedTarget is { IsDead: false });
        if (fighting.Count == 0)
            return;
        var nearest = fighting.MinBy(hero => Vector2.Distance(hero.PosWorld, leader.PosWorld))!;
        if (Vector2.Distance(nearest.PosWorld, leader.PosWorld) > Apart)
            leader.StartMovePathNav(nearest.CurrentTargetedTarget!.PosWorld);
    }

    private async Task SetOut()
    {
        walk?.End();
        var run = walk = new Lifetime();
        lifetime.Add(run);
        Battle.IsAutoBattle = true;
        await Wait.Seconds(Delay, run.Token);
        if (goal() is not { } target)
            return;
        Team.CalculatePositionsAtTarget(target);
        await Wait.Seconds(Delay, run.Token);
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(target, TeamFocus.All));
    }

    private void Stop()
    {
        walk?.End();
        if (Team.Leader is { } leader)
            Team.CalculatePositionsAtTarget(Team.GenPosSafe(leader.PosWorld));
        this.PostEvent(EventDispatcherIDs.StopAutoPlay);
    }
}
