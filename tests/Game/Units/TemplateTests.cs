/*
 * Builds units from prefab keys with the default config tables and checks that they come out
 * complete. UnitTemplates.Make gives the object, a model carries the numbers, and Build or
 * BuildWithSkills joins the two. The tables are shared static state, opened before each case and
 * replaced after it, so these tests must not overlap with others that need different tables.
 */
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Heroes;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Heroes;

namespace Emberhold.Tests;

/// <summary>Units are made from their number: nothing is written by hand for one of them.</summary>
public sealed class TemplateTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public TemplateTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
    }

    public void Dispose()
    {
        host.Dispose();
        // Without this the default tables would stay open for whichever test runs next.
        EmptyTables.Open();
    }

    [Theory]
    [InlineData("Prefabs/Heroes/hero_3005")]
    [InlineData("Prefabs/Enemies/enemy_4001")]
    [InlineData("Prefabs/Boss/boss_20001")]
    [InlineData("Prefabs/Eidolons/eidolon_9901")]
    public void Every_family_stands_and_takes_hits(string key)
    {
        var thing = UnitTemplates.Make(key);
        thing.Parent = Scene.Root;
        // Takes the digits after the last underscore, so "hero_3005" gives 3005. Only enemy keys
        // get an EnemyModel; bosses and eidolons are built on a HeroModel.
        int id = int.Parse(key[(key.LastIndexOf('_') + 1)..]);
        CharacterModel model = key.Contains("enemy")
            ? new EnemyModel(1, id, 0, TeamType.Enemy, new(1, Field.Sheet(), DeathDataIdentity.None))
            : new HeroModel(1, id, 0, TeamType.Enemy, new(1, Field.Sheet()));
        var unit = thing.Get<Character>()!;
        // The unit is built while its object is still to be switched on, so its model is in place
        // by the time it becomes active.
        unit.Build(model, default);
        thing.SetActive(true);
        // Eidolons come in first.
        host.Run(2.5f);
        unit.Interactable!.GetHit(new() { Damage = 10 });
        // A hit of 10 on 1000 health must arrive in full, with nothing taken off by the unit's own
        // stats.
        Assert.Equal(990, model.CurrentHp);
        Assert.True(unit.Animation!.GetAnimationLength("attack_melee") > 0);
    }

    /// <summary>
    /// The position in the list becomes the skill's id and level 0 means not learned. So { 3, 0, 5,
    /// 1 } drops id 1, and the later skills keep ids 2 and 3 instead of moving up.
    /// </summary>
    [Theory]
    [InlineData(new[] { 3, 0, 5, 1 }, "0:3 2:5 3:1")]
    [InlineData(new[] { 2 }, "0:2")] // a short list leaves the others unlearned
    public void Heroes_know_what_they_learned(int[] levels, string known)
    {
        var hero = UnitTemplates.Make("Prefabs/Heroes/hero_3005").Get<Hero>()!;
        HeroModel model = new(1, 3005, 0, TeamType.Ally, new(1, Field.Sheet()));
        hero.BuildWithSkills(model, default, [.. levels.Select((level, i) => new Skill(i, level))]);
        Assert.Equal(known, string.Join(' ', model.SkillModels!.Select(skill => $"{skill.Id}:{skill.Level}")));
    }

    [Fact]
    public void A_dummy_only_stands_there()
    {
        var hero = UnitTemplates.Make("Prefabs/Heroes/hero_1009").Get<Hero>()!;
        HeroModel model = new(1, 1009, 0, TeamType.Enemy, new(1, Field.Sheet()));
        // The dummy mark must be set before building, because that is when the behaviors are
        // chosen. It swaps the interactable and leaves out the attack, but the unit can still die.
        // Null is accepted for the skills.
        model.SetDummy();
        hero.BuildWithSkills(model, default, null);
        Assert.IsType<DummyInteractableBehavior>(hero.Interactable);
        Assert.Null(hero.GetBehavior<CharacterAttackBehavior>());
        Assert.NotNull(hero.GetBehavior<CharacterDieBehavior>());
    }
}
