/*
 * Sets up heroes in the scene, each wearing status effects from the States table, so their looks
 * can be compared. Build gives only an empty column, as the units stand in the world and not in
 * the interface. Pushed does the work: it places the camera, then makes, builds and activates each
 * hero before giving it its effects. The parameter decides between a grid with one hero for each
 * state and a crowd of the given size at random places.
 */
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.States;

namespace Emberhold.Qa;

/// <summary>
/// What a state looks like on a unit, one state for each, to tell them apart
/// at a glance: <c>Look Qa/effects</c>. With a number there is a crowd:
/// what can't be read then is too much.
/// </summary>
[View("Qa/effects")]
public sealed class EffectsView(string units = "") : View
{
    /// <summary>
    /// Holds functions and not effects, because an effect is made for a particular unit. The hero
    /// is handed in twice, so no second unit is needed. The order here is the order in the grid,
    /// and an entry may make several effects or none.
    /// </summary>
    private static readonly (string Name, Func<CharacterModel, StatusEffectModel[]> Make)[] States =
    [
        ("stun", unit => [new StunEffectModel(unit, unit, -1)]),
        ("freeze", unit => [new FreezeEffectModel(unit, unit, -1)]),
        ("root", unit => [new RootEffectModel(unit, unit, -1)]),
        ("silence", unit => [new SilentEffectModel(unit, unit, -1)]),
        ("blind", unit => [new BlindEffectModel(unit, unit, -1)]),
        ("enchant", unit => [new EnchantEffectModel(unit, unit, -1)]),
        ("bleed", unit => [new BleedEffectModel(unit, unit, -1)]),
        ("burn", unit => [new BurnModel(unit, unit, -1)]),
        ("poison", unit => [new PoisonEffectModel(unit, unit, -1)]),
        ("slow", unit => [new SlowEffectModel(unit, unit, 0.2f, -1, StatModifyType.TotalMultiply)]),
        ("regen", unit => [new RegenEffectModel(unit, unit, 5, -1, 1)]),
        ("shield", unit => [new ShieldEffectModel(unit, unit, 2000, -1)]),
        ("immortal", unit => [new ImmortalEffectModel(unit, unit, -1)]),
        ("armour up", unit => [new StatBuffEffectModel(unit, unit, 5, StatType.Armor, -1, StatModifyType.TotalBonus)]),
        ("mark 3", unit => [new MarkEffectModel(unit, unit, MarkType.Mark3005, -1, 3)]),
        ("marks", unit =>
            [new MarkEffectModel(unit, unit, MarkType.Mark3002, -1, 12), new MarkEffectModel(unit, unit, MarkType.Mark2007, -1)]
        ),
        ("much", unit =>
            [
                new StunEffectModel(unit, unit, -1),
                new BurnModel(unit, unit, -1),
                new PoisonEffectModel(unit, unit, -1),
                new BleedEffectModel(unit, unit, -1),
                new SlowEffectModel(unit, unit, 0.2f, -1, StatModifyType.TotalMultiply),
                new ShieldEffectModel(unit, unit, 900, -1),
                new MarkEffectModel(unit, unit, MarkType.Mark3005, -1, 3),
            ]
        ),
        ("none", _ => []),
    ];

    public override Widget Build() => new Column();

    protected override void Pushed()
    {
        Camera.Instance.Position = new(0, 0.5f);
        bool isCrowd = int.TryParse(units, out int count);
        // A crowd of 0 or less makes no heroes.
        for (int i = 0; i < (isCrowd ? count : States.Length); i++)
        {
            CharacterStatsInfo sheet = new();
            foreach (var (stat, value) in new[] { (StatType.Health, 6000f), (StatType.Damage, 10), (StatType.MoveSpeed, 2) })
                sheet.AddStatDict(stat, value);
            // Looks repeat after six: hero 6, counted from 0, is 1009 again.
            int[] heroes = [1009, 2, 2001, 3005, 3018, 1003];
            // The hero and its stats carry the same number, i + 1, which differs from hero to
            // hero.
            HeroModel hero = new(i + 1, heroes[i % heroes.Length], 0, TeamType.Ally, new(i + 1, sheet));
            var thing = UnitTemplates.Make($"Prefabs/Heroes/hero_{hero.UnitId}");
            thing.Parent = Scene.Root;
            // The grid has four columns, 2.4 apart, and its rows go down by 3. Index 5 is column 1
            // of row 1, so it stands at (-1.2, 3). The division is a whole-number one on purpose
            // of the rows: 5 / 4 * 3 is 3, not 3.75.
            thing
                .Get<Character>()!
                .Build(
                    hero,
                    isCrowd
                        ? new(GameRandom.Looks.Float(-4.6f, 4.6f), GameRandom.Looks.Float(-6, 7))
                        : new(-3.6f + i % 4 * 2.4f, 6 - i / 4 * 3)
                );
            thing.SetActive(true);
            // The heroes hang on the scene root and not on this view, so they have to be destroyed
            // when its lifetime ends.
            Lifetime.OnEnd(thing.Destroy);
            // Comes after Build and activation, since Interactable is taken to be there by now. A
            // crowd larger than the table starts again at its first state.
            foreach (var effect in States[i % States.Length].Make(hero))
                hero.Interactable!.GetAffectStatus(effect);
        }
    }
}
