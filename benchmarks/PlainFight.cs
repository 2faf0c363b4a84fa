/*
 * Measures one simulated second of a fight whose units are put together by hand, with fixed stats
 * and a short list of behaviors, instead of from a map and waves. Begin builds 65 units and lets
 * them fight for 20 seconds. Second then carries the same fight on with each call, and End throws
 * if the heroes lost no health.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Engine;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Targeting;

namespace Emberhold.Benchmarks;

/// <summary>One second of a fight of 5 heroes against 60 enemies, without figures, skills and physics. Nobody dies, so the crowd stays.</summary>
[MemoryDiagnoser]
public class PlainFight
{
    private static readonly CharacterBehaviorType[] Behaviors =
    [
        CharacterBehaviorType.Interactable, CharacterBehaviorType.DetectTarget, CharacterBehaviorType.Attack, CharacterBehaviorType.Animate,
        CharacterBehaviorType.MoveByTransform, CharacterBehaviorType.MoveByPathNav, CharacterBehaviorType.Die,
    ];

    private readonly List<CharacterModel> heroes = [];
    private HeadlessHost host = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        for (int i = 0; i < 65; i++)
        {
            var stats = new CharacterStatsInfo();
            stats.AddStatDict(StatType.Health, 1e9f);
            stats.AddStatDict(StatType.Damage, 100);
            stats.AddStatDict(StatType.MoveSpeed, 3);
            stats.AddStatDict(StatType.AttackSpeed, 1);
            stats.AddStatDict(StatType.AttackMeleeRange, 40);
            stats.AddStatDict(StatType.DistanceAttack, 0.6f);
            // Units 0 to 4 are heroes, 5 to 64 the 60 enemies.
            bool isHero = i < 5;
            CharacterModel model = isHero ? new HeroModel(i + 1, 1, 0, TeamType.Ally, new(1, stats)) : new EnemyModel(i + 1, 4001, 0, TeamType.Enemy, new(1, stats, DeathDataIdentity.None));
            if (isHero) heroes.Add(model);
            var thing = new SceneObject(model.ToString());
            // The object stays inactive while it gets its parent, child and behaviors, and wakes
            // only once Build has given it a model and a place.
            thing.SetActive(false);
            thing.Parent = Scene.Root;
            new SceneObject("eyes", thing).Add<MeleeSearchTarget>();
            var unit = thing.Add(new Character { BehaviorTypes = Behaviors });
            // Heroes stand from (0, 0) to (4, 1.2). Enemies fill rows of ten from x = 20, as i /
            // 10 is a whole number: unit 5 stands at (25, 0), unit 64 at (24, 6).
            unit.Build(model, new(isHero ? i : 20 + i % 10, isHero ? i * 0.3f : i / 10));
            thing.SetActive(true);
        }
        host.Run(20);
    }

    [GlobalCleanup]
    public void End()
    {
        float lost = heroes.Sum(hero => hero.MaxHp - hero.CurrentHp);
        host.Dispose();
        if (lost == 0) throw new InvalidOperationException("Nobody struck anybody: that is no fight.");
    }

    [Benchmark]
    public void Second() => host.Run(1);
}
