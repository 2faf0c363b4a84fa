using System.Numerics;
using Emberhold.Config;
using Emberhold.Engine;
using Emberhold.Units;
using Emberhold.Units.Behaviors;

namespace Emberhold.Tests.Units;

/// <summary>A field without a window on which plain units meet.</summary>
internal sealed class Field : IDisposable
{
    private int uid;

    public HeadlessHost Host { get; } = new();

    public CharacterModel Hero(Vector2 place = default, params (StatType, float)[] stats) =>
        Place(new HeroModel(++uid, 1, 0, TeamType.Ally, new(1, Sheet(stats))), place);

    public CharacterModel Enemy(Vector2 place = default, params (StatType, float)[] stats) =>
        Place(new EnemyModel(++uid, 4001, 0, TeamType.Enemy, new(1, Sheet(stats), Config.DeathDataIdentity.None)), place);

    public T Place<T>(T model, Vector2 place = default, params CharacterBehaviorType[] behaviors) where T : CharacterModel
    {
        var thing = new SceneObject(model.ToString());
        thing.SetActive(false);
        thing.Parent = Scene.Root;
        var unit = thing.Add(new Character { BehaviorTypes = behaviors.Length > 0 ? behaviors : [CharacterBehaviorType.Interactable, CharacterBehaviorType.Die] });
        unit.Build(model, place);
        thing.SetActive(true);
        return model;
    }

    public static CharacterStatsInfo Sheet(params (StatType Type, float Value)[] stats)
    {
        var sheet = new CharacterStatsInfo();
        foreach (var (type, value) in new[] { (StatType.Health, 1000f), (StatType.Damage, 100f), (StatType.MoveSpeed, 3f), (StatType.AttackSpeed, 1f) }
            .Where(stat => stats.All(own => own.Type != stat.Item1)).Concat(stats))
            sheet.AddStatDict(type, value);
        return sheet;
    }

    public void Dispose() => Host.Dispose();
}
