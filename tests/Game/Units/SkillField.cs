using System.Numerics;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Heroes;
using Emberhold.Units;
using Emberhold.Units.Heroes;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Tests.Units;

/// <summary>Real heroes with their skills, and foes that stand still and note what hits them.</summary>
internal sealed class SkillField : IDisposable
{
    private int uid;

    public SkillField()
    {
        ConfigDataManager.Open(DefaultTables.All);
        UnitTemplates.Register();
    }

    public HeadlessHost Host { get; } = new();

    /// <summary>What foes took, in its order.</summary>
    public List<(DamageSource Source, float Damage, CharacterModel Target)> Hits { get; } = [];

    /// <summary>A hero who knows the given skills, all of them unless said otherwise.</summary>
    public HeroModel Hero(int id, Vector2 place = default, int[]? skills = null, params (StatType, float)[] stats)
    {
        HeroModel model = new(++uid, id, 0, TeamType.Ally, new(1, Field.Sheet([(StatType.AttackMeleeRange, 8), (StatType.DistanceAttack, 0.8f), .. stats])));
        var hero = Catalogue.Make<SceneObject>($"Prefabs/Heroes/hero_{id}");
        hero.Parent = Scene.Root;
        hero.Get<Hero>()!.BuildHero(model, place, [.. Enumerable.Range(1, 4).Select(i => new Skill(i - 1, skills == null || skills.Contains(i) ? 1 : 0, null))]);
        hero.SetActive(true);
        LeaderHeroManager.Instance.AddHero(TeamType.Ally, model);
        return model;
    }

    public CharacterModel Foe(float x, float y = 0, float health = 100_000)
    {
        EnemyModel model = new(++uid, 4001, 0, TeamType.Enemy, new(1, Field.Sheet((StatType.Health, health), (StatType.MoveSpeed, 0), (StatType.DistanceAttack, 0.8f)), DeathDataIdentity.None));
        var foe = Catalogue.Make<SceneObject>("Prefabs/Enemies/enemy_4001");
        foe.Parent = Scene.Root;
        var unit = foe.Get<Character>()!;
        unit.BehaviorTypes = [Emberhold.Units.Behaviors.CharacterBehaviorType.Interactable, Emberhold.Units.Behaviors.CharacterBehaviorType.Die];
        unit.Build(model, new(x, y));
        foe.SetActive(true);
        model.OnTakeDamage += (damage, _, source, _, target) => Hits.Add((source, damage, target));
        return model;
    }

    public List<(DamageSource Source, float Damage, CharacterModel Target)> HitsFrom(DamageSource source) => Hits.FindAll(hit => (hit.Source & source) != 0);

    public static T Skill<T>(CharacterModel unit) where T : CharacterSkillBehavior => unit.OwnerTransform!.Get<T>()!;

    public void Dispose() => Host.Dispose();
}
