using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Team;

namespace Emberhold.Qa;

/// <summary>A bare field on which some heroes meet some enemies, to look at units while they are made: <c>Look Qa/field</c>.</summary>
[View("Qa/field")]
public sealed class FieldView : View
{
    private static readonly int[] Heroes = [1009, 2, 2001, 3005, 3018], Enemies = [4001, 4002, 4005, 5003, 6001, 7007, 7008, 10004];

    private int uid;

    public override Widget Build() => new Stack { new Label("Field", Style.Title).At(Place.Top) };

    protected override void Pushed()
    {
        UnitTemplates.Register();
        Camera.Instance.Position = new(0, 0.5f);
        for (int i = 0; i < Heroes.Length; i++)
        {
            HeroModel hero = new(++uid, Heroes[i], 0, TeamType.Ally, new(94, Sheet(6000, 260)));
            Put($"Prefabs/Heroes/hero_{Heroes[i]}", hero, new(-3.2f + i % 2, 3 - i * 1.5f));
            LeaderHeroManager.Instance.AddHero(TeamType.Ally, hero);
        }
        for (int i = 0; i < Enemies.Length; i++)
            Put($"Prefabs/Enemies/enemy_{Enemies[i]}", new EnemyModel(++uid, Enemies[i], 0, TeamType.Enemy, new(44, Sheet(3000, 90), DeathDataIdentity.None)), new(2.5f + i % 2, 4 - i));
    }

    private void Put(string key, CharacterModel model, Vector2 place)
    {
        var unit = Catalogue.Make<SceneObject>(key);
        unit.Parent = Scene.Root;
        unit.Get<Character>()!.Build(model, place);
        unit.SetActive(true);
        Lifetime.OnEnd(unit.Destroy);
    }

    private static CharacterStatsInfo Sheet(float health, float damage)
    {
        CharacterStatsInfo sheet = new();
        foreach (var (stat, value) in new[]
        {
            (StatType.Health, health), (StatType.Damage, damage), (StatType.MoveSpeed, 2.4f), (StatType.AttackSpeed, 0.9f),
            (StatType.AttackMeleeRange, 12), (StatType.DistanceAttack, 1.5f), (StatType.CritChance, 0.15f), (StatType.CritDamage, 0.5f),
        }) sheet.AddStatDict(stat, value);
        return sheet;
    }
}
