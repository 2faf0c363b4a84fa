using Emberhold.Battles;
using Emberhold.Qa;
using Emberhold.Units;

namespace Emberhold.Tests;

/// <summary>Battles as they are played: with the default tables, on their own maps, from the cover to the window with the result.</summary>
public abstract class PlayedTests : GameTests
{
    protected static readonly int[] Heroes = [2009, 3005, 3018, 3016, 1009];

    public override void Dispose()
    {
        // Nothing of an unfinished battle may run on in the next test.
        host.Run(() => Navigator.Main.PopToRootAsync(animate: false));
        base.Dispose();
    }

    protected void Open(string name, int level, int[]? heroes = null, params int[] pets)
    {
        TestBattles.MakeTeams(heroes ?? Heroes, level, [9903], pets);
        host.Run(() => Navigator.Main.LoadScreenAsync("Screens/gallery"));
        Patiently(Navigator.Main.LoadScreenAsync(TestBattles.Prepare(name), animate: false));
    }

    /// <summary>Workers and servers take their own time: the game's must not run away meanwhile.</summary>
    protected void Patiently(Task task)
    {
        while (!task.IsCompleted)
        {
            host.Step(0.002f);
            Thread.Sleep(1);
        }
        task.GetAwaiter().GetResult();
    }

    /// <summary>Plays on by itself, and answers the window that the battle ends with.</summary>
    protected string End(float mostSeconds = 500, bool isUnbeatable = false)
    {
        Battle.IsAutoBattle = true;
        for (float time = 0; time < mostSeconds && !Navigator.Main.IsOpeningAModal; time += 1)
        {
            host.Run(1, 1 / 30f);
            foreach (var hero in Team.GetAllTeamActive(TeamType.Ally))
                if (isUnbeatable)
                    hero.BuffHp(hero.MaxHp, DamageType.NONE, DamageSource.FromRevive);
            // The loading of rooms takes real time.
            if (Battle.GameState == GameState.EndGame || Battle.ModeType == ModeType.Labyrinth)
                Thread.Sleep(10);
        }
        return Navigator.Main.TopModal?.Key ?? $"nothing after {mostSeconds} s";
    }

    protected void Begin(string name, int[]? heroes = null)
    {
        Open(name, 60, heroes);
        while (Battle.GameState != GameState.Playing)
            host.Step(1 / 30f);
    }

    protected static void Beat(CharacterModel unit) =>
        unit.Interactable?.GetHit(unit.GetDamageInfo(1e9f, DamageType.DIRECT, DamageSource.FromOther, unit, unit));
}
