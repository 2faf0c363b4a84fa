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

    private readonly List<CharacterModel> all = [];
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
            bool isHero = i < 5;
            CharacterModel model = isHero ? new HeroModel(i + 1, 1, 0, TeamType.Ally, new(1, stats)) : new EnemyModel(i + 1, 4001, 0, TeamType.Enemy, new(1, stats, DeathDataIdentity.None));
            all.Add(model);
            var thing = new SceneObject(model.ToString());
            thing.SetActive(false);
            thing.Parent = Scene.Root;
            new SceneObject("finder", thing).Add(new Finder(all));
            var unit = thing.Add(new Character { BehaviorTypes = Behaviors });
            unit.Build(model, new(isHero ? i : 20 + i % 10, isHero ? i * 0.3f : i / 10));
            thing.SetActive(true);
        }
        host.Run(20);
    }

    [GlobalCleanup]
    public void End() => host.Dispose();

    [Benchmark]
    public void Second() => host.Run(1);

    /// <summary>Finds the nearest foe by looking at everybody now and then.</summary>
    private sealed class Finder(List<CharacterModel> all) : MeleeSearchTarget
    {
        private CharacterModel owner = null!;
        private IReadOnlyList<TeamType> teams = [];
        private float wait;

        public override void InitSearchTarget(CharacterModel model, IReadOnlyList<TeamType> teams, float radius) => (owner, this.teams) = (model, teams);
        public override void SetSearchTarget(IReadOnlyList<TeamType> teams) => this.teams = teams;
        public override CharacterModel? TryGetTarget() => TargetSelected;
        public override void ClearTargets() => Targets.Clear();

        protected override void Frame()
        {
            if ((wait -= Time.Delta) > 0) return;
            wait = 0.25f;
            CharacterModel? nearest = null;
            float least = float.PositiveInfinity;
            foreach (var other in all)
            {
                float distance = Vector2.DistanceSquared(owner.PosCache, other.PosCache);
                if (distance >= least || other.TeamType != (teams.Count > 0 ? teams[0] : TeamType.None) || other.IsDead) continue;
                (least, nearest) = (distance, other);
            }
            if (nearest == TargetSelected) return;
            Targets.Clear();
            if (nearest != null) Targets.Add(nearest);
            TargetSelected = nearest;
            TargetSelectedChanged?.Invoke();
        }
    }
}
