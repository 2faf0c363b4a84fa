/*
 * Checks against the default config tables whom a pet's skill reaches and how much it gives. xUnit
 * builds the class anew for each case, so the constructor lines up four heroes and one foe in a
 * fresh SkillField, and Dispose closes it. A test adds its pet, lets simulated time run through
 * the field's host and then compares stats, health, effects or recorded hits. The heroes know no
 * skills, do not walk and have no melee reach, so that what changes comes from the pet or from the
 * test itself.
 */
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Pets;
using Emberhold.Units.States;
using static Emberhold.Tests.SkillField;

namespace Emberhold.Tests;

/// <summary>Each pet helps those whom it means.</summary>
public sealed class PetSkillTests : IDisposable
{
    private readonly SkillField field = new();
    /// <summary>
    /// Tests pick heroes by index: 0 is the Fighter, 1 the Tanker, 2 the Mage, 3 the Supporter.
    /// Another order would break them.
    /// </summary>
    private readonly CharacterModel[] heroes;
    private readonly CharacterModel foe;

    public PetSkillTests()
    {
        // They stand one apart in a column at x = -1, from y = -1.5 to 1.5. Damage falls with the
        // index, 100, 99, 98, 97, so nobody ties for the strongest.
        heroes =
        [
            .. new[] { UnitClass.Fighter, UnitClass.Tanker, UnitClass.Mage, UnitClass.Supporter }.Select(
                (one, i) =>
                    field.Hero(
                        Tables.GetData<HeroBaseStatConfig>().HeroBaseStats.First(row => row.ClassHero == one).Id,
                        new(-1, i - 1.5f),
                        [],
                        (StatType.AttackMeleeRange, 0),
                        (StatType.MoveSpeed, 0),
                        (StatType.Armor, 10),
                        (StatType.Resistance, 10),
                        (StatType.Damage, 100 - i)
                    )
            ),
        ];
        foe = field.Foe(3);
    }

    public void Dispose() => field.Dispose();

    [Theory]
    [InlineData(9801, StatType.Damage, "Fighter Mage")]
    [InlineData(9802, StatType.AttackSpeed, "Fighter Tanker Mage Supporter")]
    [InlineData(9803, StatType.Armor, "Tanker")]
    [InlineData(9804, StatType.Resistance, "Tanker")]
    [InlineData(9806, StatType.LifeSteal, "Fighter Tanker Mage Supporter")]
    [InlineData(9807, StatType.AttackSpeed, "Fighter Tanker Mage Supporter")]
    [InlineData(9808, StatType.Damage, "Fighter Tanker Mage Supporter")]
    [InlineData(9810, StatType.CritChance, "Fighter Tanker Mage Supporter")]
    [InlineData(9811, StatType.CritDamage, "Fighter Tanker Mage Supporter")]
    [InlineData(9817, StatType.CritChance, "Fighter Tanker")]
    [InlineData(9817, StatType.CritDamage, "Fighter Tanker")]
    [InlineData(9819, StatType.Damage, "Fighter Tanker Mage Supporter")]
    [InlineData(9823, StatType.AttackSpeed, "Fighter Tanker Mage Supporter")]
    [InlineData(9824, StatType.CritChance, "Fighter Tanker Mage Supporter")]
    [InlineData(9826, StatType.Damage, "Mage")]
    [InlineData(9827, StatType.Damage, "Fighter Mage")]
    [InlineData(9828, StatType.Armor, "Tanker Supporter")]
    [InlineData(9828, StatType.Resistance, "Tanker Supporter")]
    [InlineData(9831, StatType.Damage, "Fighter")]
    [InlineData(9832, StatType.Armor, "Fighter")]
    [InlineData(9832, StatType.Resistance, "Fighter")]
    public void It_strengthens(int pet, StatType stat, string whom)
    {
        field.Pet(pet, new(-1, 0));
        // With what it lends them anyway.
        float[] before = [.. heroes.Select(hero => hero.GetTotalStatValue(stat))];
        field.Host.Run(3);
        // Names are joined in the order of heroes, so whom must keep it too: "Mage Fighter" would
        // fail even if the right two were stronger.
        Assert.Equal(
            whom,
            string.Join(' ', heroes.Where((hero, i) => hero.GetTotalStatValue(stat) > before[i]).Select(hero => hero.ClassHero))
        );
    }

    [Theory]
    [InlineData(9805, 1)]
    [InlineData(9809, 2)]
    [InlineData(9814, 2)]
    [InlineData(9818, 4)]
    [InlineData(9830, 4)]
    public void It_cares_for_those_who_miss_health(int pet, int number)
    {
        var model = field.Pet(pet, new(-1, 0));
        field.Host.Run(2);
        // While everybody is whole, a pet that picks the wounded keeps its skill ready; one that
        // helps all four has already used it.
        Assert.Equal(number == 4, !model.SkillModels![0].IsReady);
        // Blows of 300, 200 and 100 make heroes[0] the worst off and leave heroes[3] whole.
        for (int i = 0; i < 3; i++)
            Strike(heroes[i], 300 - 100 * i);
        float[] health = [.. heroes.Select(hero => hero.CurrentHp)];
        bool IsCaredFor(CharacterModel hero, int i) => hero.CurrentHp > health[i] || hero.ShieldCache > 0;
        field.Until(() => IsCaredFor(heroes[0], 0));
        // Counted at the moment heroes[0] gets help, so the others must get theirs in the same
        // step. The unhurt fourth has no health to gain, hence 4 becomes 3.
        Assert.Equal(Math.Min(number, 3), heroes.Where(IsCaredFor).Count());
    }

    /// <summary>A gift is no buff that somebody could take off, and a bubble helps also whom nobody can heal.</summary>
    [Fact]
    public void What_foes_keep_off_does_not_concern_a_pet()
    {
        field.Pet(9802, new(-1, 0));
        field.Host.Run(2);
        float speed = heroes[0].GetTotalStatValue(StatType.AttackSpeed);
        heroes[0].Interactable!.GetAffectStatus(new BlockBuffEffectModel(foe, heroes[0], 60));
        field.Host.Run(1);
        // Without this a pet that gave nothing would pass, since the speed would be the same
        // before and after.
        Assert.True(speed > 1);
        Assert.Equal(speed, heroes[0].GetTotalStatValue(StatType.AttackSpeed));

        Strike(heroes[1], 300);
        heroes[1].Interactable!.GetAffectStatus(new BlockHealEffectModel(foe, heroes[1], 60));
        field.Pet(9814, new(-1, 0));
        field.Host.Run(5);
        Assert.True(heroes[1].ShieldCache > 0);
    }

    [Fact]
    public void It_sees_the_next_foe_when_the_first_one_walks_away()
    {
        // A little further from the pet than foe, about 4.12 against 4, so foe is the first choice
        // until it is moved.
        var next = field.Foe(3, 1);
        var pet = field.Pet(9807, new(-1, 0), Shooter);
        field.Host.Run(0.5f);
        Assert.Same(foe, pet.CurrentTargetedTarget);
        foe.Character!.SetPositionUnit(new(30, 0));
        field.Host.Run(0.5f);
        Assert.Same(next, pet.CurrentTargetedTarget);
    }

    [Fact]
    public void Doze_goes_on_healing()
    {
        var row = Row<Pet9818Skill1Config>(field.Pet(9818, new(-1, 0)));
        heroes[0].SetCurrentHp(100, DamageSource.FromCheat);
        field.Until(() => heroes[0].CurrentHp > 100);
        field.Host.Run(row.Duration + 1);
        // Duration / Interval ticks, each of RegenPercent of MaxHp. For instance 2 percent of
        // 1000, once a second for 5 seconds, would lift 100 to 200.
        Assert.Equal(100 + heroes[0].MaxHp * row.RegenPercent / 100 * row.Duration / row.Interval, heroes[0].CurrentHp, 0.1f);
    }

    [Fact]
    public void Rinse_washes_off_what_can_be_washed_off()
    {
        var row = Row<Pet9813Skill1Config>(field.Pet(9813, new(-1, 0)));
        // The pet has two seconds with this debuff alone. Left does not count it, so a removal
        // spent on it would leave too many of the others.
        heroes[0]
            .Interactable!.GetAffectStatus(
                new StatDebuffEffectModel(foe, heroes[0], 1, StatType.Armor, -1, StatModifyType.TotalBonus) { IgnoreBlock = true }
            );
        field.Host.Run(2);
        Assert.Equal(1, row.NumberRemove);
        foreach (var hero in heroes)
            for (int i = 0; i < 2; i++)
                hero.Interactable!.GetAffectStatus(
                    new StatDebuffEffectModel(foe, hero, 1, StatType.Damage, -1, StatModifyType.TotalBonus)
                );
        int Left() =>
            heroes.Sum(hero =>
                hero.StatusEffects.Count(effect =>
                    !effect.HasFinished && effect.StatusEffectModel is StatDebuffEffectModel { StatType: StatType.Damage }
                )
            );
        field.Until(() => Left() < 8, 1);
        // NumberBuff heroes lose NumberRemove each: with 3 and 1, five of the eight would be left.
        Assert.Equal(8 - row.NumberBuff * row.NumberRemove, Left());
    }

    [Theory]
    [InlineData(9815, StatusEffectType.Freeze, true)]
    [InlineData(9816, StatusEffectType.Burn, true)]
    [InlineData(9829, StatusEffectType.Freeze, false)]
    public void It_throws_something_at_foes(int pet, StatusEffectType leaves, bool hurts)
    {
        var beside = field.Foe(3, 0.6f);
        field.Pet(pet, new(-1, 0));
        field.Until(() => foe.HasEffect(leaves) && beside.HasEffect(leaves), 5);
        // Two hits are one for each foe; the pet with false leaves its effect without any damage.
        Assert.Equal(hurts ? 2 : 0, field.HitsFrom(DamageSource.FromSkill_1).Count);
    }

    [Theory]
    [InlineData(9821, DamageType.PHYSICS)]
    [InlineData(9822, DamageType.MAGIC)]
    public void It_makes_foes_soft(int pet, DamageType type)
    {
        field.Pet(pet, new(-1, 0));
        field.Until(() => foe.HasEffect(StatusEffectType.DmgTakenAdd), 5);
        // Both strikes deal 100, physical first, and just the kind that the pet makes foe soft
        // against may come out higher. All hits are compared, so one from the pet itself would
        // fail the test too.
        foreach (var way in new[] { DamageType.PHYSICS, DamageType.MAGIC })
            Strike(foe, 100, heroes[0], type: way);
        Assert.Equal([type == DamageType.PHYSICS, type == DamageType.MAGIC], field.Hits.Select(hit => hit.Damage > 100));
    }

    [Fact]
    public void Gable_and_Thunk_keep_blows_off()
    {
        float cut = Row<Pet9812Skill1Config>(field.Pet(9812, new(-1, 0))).ReducePercent;
        field.Until(() => heroes[0].HasEffect(StatusEffectType.DmgTakenSub), 5);
        float before = heroes[0].CurrentHp;
        Strike(heroes[0], 100);
        // A blow of 100 turns percent into points: with a cut of 30 he would lose 70.
        Assert.Equal(100 - cut, before - heroes[0].CurrentHp, 0.01f);
        int blocked = Row<Pet9820Skill1Config>(field.Pet(9820, new(-1, 0))).BlockNumber;
        field.Until(() => heroes[1].HasEffect(StatusEffectType.DmgBlockHitCount), 5);
        // Blocks are used up per hit, so this many strikes leave heroes[1] at full health and the
        // next one gets through.
        for (int i = 0; i < blocked; i++)
            Strike(heroes[1], 100);
        Assert.Equal(1, heroes[1].HpPercent);
        Strike(heroes[1], 100);
        Assert.True(heroes[1].HpPercent < 1);
    }
}
