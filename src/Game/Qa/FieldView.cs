using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units;
using Emberhold.Units.Heroes;
using Emberhold.Units.Team;

namespace Emberhold.Qa;

/// <summary>
/// A bare field on which heroes with all their skills meet enemies, to look at units while they are made: <c>Look Qa/field --with 1001,1003 --with 4001,4001</c>.
/// </summary>
[View("Qa/field")]
public sealed class FieldView(string heroes = "1009,2,2001,3005,3018", string enemies = "4001,4002,4005,5003,6001,7007,7008,10004") : View
{
    private const float ReadAgain = 0.5f;

    private int uid;

    public override Widget Build() => new Stack
    {
        new Label("Field", Style.Title).At(Place.Top),
        LeaderHeroManager.Instance.Leader is { } leader ? new Label(UnitStatsInfo.Describe(leader)).At(Place.BottomLeft, 30, -30) : null,
    };

    protected override void Pushed()
    {
        UnitTemplates.Register();
        Camera.Instance.Position = new(0, 0.5f);
        var (ours, theirs) = (Numbers(heroes), Numbers(enemies));
        for (int i = 0; i < ours.Length; i++)
        {
            var row = Array.Find(ConfigDataManager.Instance.GetData<HeroBaseStatConfig>()!.HeroBaseStats, row => row.Id == ours[i])!;
            HeroModel model = new(++uid, row.Id, 0, TeamType.Ally, new(1, new(row)));
            var hero = Make($"Prefabs/Heroes/hero_{row.Id}");
            hero.Get<Hero>()!.BuildHero(model, new(-2.2f + i % 2, 2.5f - i * 1.2f), [.. Enumerable.Range(0, 4).Select(skill => new Skill(skill, 1, null))]);
            hero.SetActive(true);
            LeaderHeroManager.Instance.AddHero(TeamType.Ally, model);
        }
        for (int i = 0; i < theirs.Length; i++)
        {
            CharacterStatsInfo sheet = new(ConfigDataManager.Instance.GetData<EnemyBaseStatConfig>()!.GetEnemy(theirs[i])!);
            // Long enough to see every skill.
            sheet.ReplaceStat(StatType.Health, 20 * sheet.GetTotalStatValue(StatType.Health));
            var enemy = Make($"Prefabs/Enemies/enemy_{theirs[i]}");
            enemy.Get<Character>()!.Build(new EnemyModel(++uid, theirs[i], 0, TeamType.Enemy, new(1, sheet, DeathDataIdentity.None)), new(0.8f + i % 2, 2 - i));
            enemy.SetActive(true);
        }
        FastInvoke.Instance.InvokeRepeat(() => Refresh(), 0, ReadAgain, lifetime: Lifetime);
    }

    private static int[] Numbers(string list) => [.. list.Split(',').Select(int.Parse)];

    private SceneObject Make(string key)
    {
        var unit = Catalogue.Make<SceneObject>(key);
        unit.Parent = Scene.Root;
        Lifetime.OnEnd(unit.Destroy);
        return unit;
    }
}
