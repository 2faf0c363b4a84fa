using BenchmarkDotNet.Attributes;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Core;
using Emberhold.Engine;
using Emberhold.Units;
using Emberhold.Units.Effects;
using Emberhold.UserData;

namespace Emberhold.Benchmarks;

/// <summary>One second of a fight of 5 heroes against 60 enemies, with their figures. Nobody dies, so the crowd stays.</summary>
[MemoryDiagnoser]
public class Fight
{
    private static readonly int[] Heroes = [1001, 1003, 1007, 1008, 1009];

    [Params(false, true)]
    public bool HasSkills { get; set; }

    /// <summary>Everybody burns, is poisoned, heals, wears a shield and a buff.</summary>
    [Params(false, true)]
    public bool HasEffects { get; set; }

    private readonly List<CharacterModel> heroes = [];
    private HeadlessHost host = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        DefaultTables.Open();
        UnitTemplates.Register();
        for (int i = 0; i < 65; i++)
        {
            CharacterStatsInfo stats = new();
            foreach (var (stat, value) in new[]
            {
                (StatType.Health, 1e9f), (StatType.Damage, 100), (StatType.MoveSpeed, 3), (StatType.AttackSpeed, 1), (StatType.AttackMeleeRange, 40), (StatType.DistanceAttack, 1.5f),
            }) stats.AddStatDict(stat, value);
            bool isHero = i < 5;
            CharacterModel model = isHero ? new HeroModel(i + 1, Heroes[i], 0, TeamType.Ally, new(1, stats)) : new EnemyModel(i + 1, 4001, 0, TeamType.Enemy, new(1, stats, DeathDataIdentity.None));
            if (isHero) heroes.Add(model);
            var thing = Catalogue.Make<SceneObject>(isHero ? $"Prefabs/Heroes/hero_{Heroes[i]}" : "Prefabs/Enemies/enemy_4001");
            thing.Parent = Scene.Root;
            Skill[]? skills = isHero && HasSkills ? [new(0, 5, null), new(1, 5, null)] : null;
            thing.Get<Character>()!.BuildWithSkills(model, new(isHero ? i : 20 + i % 10, isHero ? i * 0.3f : i / 10), skills);
            thing.SetActive(true);
            if (!HasEffects) continue;
            foreach (StatusEffectModel effect in new StatusEffectModel[]
            {
                new BurnModel(model, model, 1e6f), new PoisonEffectModel(model, model, 1e6f), new RegenEffectModel(model, model, 5, 1e6f, 0.5f),
                new ShieldEffectModel(model, model, 1e6f, 1e6f), new StatBuffEffectModel(model, model, 0.1f, StatType.Armor, 1e6f, StatModifyType.TotalMultiply),
            }) model.Interactable!.GetAffectStatus(effect, ignoreBlock: true);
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
