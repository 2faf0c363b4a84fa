/*
 * Measures one simulated second of a real battle, once without and once with status effects on
 * each unit. Begin opens tables and player data, makes the teams, opens the map through Open and
 * then changes the units that stand on it. Second advances that same battle again and again, so
 * each call goes on where the last one stopped. End rejects the run if the heroes lost no health.
 */
using BenchmarkDotNet.Attributes;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Qa;
using Emberhold.Units;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;

namespace Emberhold.Benchmarks;

/// <summary>
/// One second of a battle as it is played, on a map: 5 heroes with
/// their skills against 60 enemies. Nobody dies, so the crowd stays.
/// </summary>
[MemoryDiagnoser]
public class Fight
{
    private static readonly int[] Heroes = [1001, 1003, 1007, 1008, 1009],
        Enemies = [4001, 4002, 4003, 4004, 4005];

    /// <summary>Everybody burns, is poisoned, heals, wears a shield and a buff.</summary>
    [Params(false, true)]
    public bool HasEffects { get; set; }

    private readonly Lifetime battle = new();
    private List<CharacterModel> heroes = [];
    private HeadlessHost host = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        DefaultTables.Open();
        Player.Complete();
        TestBattles.MakeTeams(Heroes, 100, []);
        TestBattles.Prepare("campaign-1-1");
        host.Run(Open);
        heroes = Team.GetAllHero(TeamType.Ally);
        // This comes after Open has run, because the units exist only then.
        foreach (var unit in FieldUnits.Instance.All.Select(unit => unit.CharacterModel))
        {
            unit.BuffStat(StatType.Health, 1e9f, StatModifyType.BaseBonus);
            if (HasEffects)
                Afflict(unit);
        }
        // Twenty seconds pass before the measuring, so it begins in a battle already under way.
        host.Run(20);
    }

    private async Task Open()
    {
        Battle.InitTracking();
        // Each of the 5 ids gets 60 / 5 = 12 enemies. The division drops the rest: 7 ids would
        // give 8 each, 56 in all.
        var map = await BaseMapControl.Open(
            "doorstep-green",
            [
                .. Enemies.Select(id => new WaveConfigItem
                {
                    Id = 4,
                    EnemyId = id,
                    EnemyLevel = 1,
                    EnemyNumber = 60 / Enemies.Length,
                }),
            ],
            battle
        );
        // Hero i stands on enemy place i of the map, so the map needs at least as many of those as
        // there are heroes.
        await BattleTeam.AddHeroes(Heroes, (_, i) => map.PlacesOf(TeamType.Enemy)[i], battle.Token);
        Battle.GameState = GameState.Playing;
    }

    private static void Afflict(CharacterModel model)
    {
        foreach (
            StatusEffectModel effect in new StatusEffectModel[]
            {
                new BurnModel(model, model, 1e6f),
                new PoisonEffectModel(model, model, 1e6f),
                new RegenEffectModel(model, model, 5, 1e6f, 0.5f),
                new ShieldEffectModel(model, model, 1e6f, 1e6f),
                new StatBuffEffectModel(model, model, 0.1f, StatType.Armor, 1e6f, StatModifyType.TotalMultiply),
            }
        )
            model.Interactable!.GetAffectStatus(effect);
    }

    [GlobalCleanup]
    public void End()
    {
        // Health is read while the battle still stands. The exception waits until battle and host
        // are closed, so a failed check leaves neither open.
        float lost = heroes.Sum(hero => hero.MaxHp - hero.CurrentHp);
        battle.End();
        host.Dispose();
        if (lost == 0)
            throw new InvalidOperationException("Nobody struck anybody: that is no fight.");
    }

    [Benchmark]
    public void Second() => host.Run(1);
}
