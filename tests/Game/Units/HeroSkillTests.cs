/*
 * Lets heroes use single skills on a SkillField and checks the hits, positions and stats that
 * result. The field records hits in Hits, and HitsFrom picks those of one source, so a test can
 * tell a skill from a plain attack. Expected values are mostly read from the skill's own config
 * row; heroes deal 100 damage unless told otherwise, so a row's percent is also the damage of a
 * hit. Two small skills defined here, EverySecond and Caller, drive the base classes AttackSkill
 * and PassiveSkill and the HeroPets without any real hero's rules.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Heroes;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Tests;

/// <summary>What heroes do with their skills, in a fight against foes that only stand there.</summary>
public sealed class HeroSkillTests : IDisposable
{
    /// <summary>
    /// Sources are flags, so they can be joined and tested with bitwise operators.
    /// </summary>
    private const DamageSource Skill1 = DamageSource.FromSkill_1,
        Skill2 = DamageSource.FromSkill_2;

    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>One use against three foes who stand together.</summary>
    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(2, 1, 1)]
    [InlineData(3, 1, 3)]
    [InlineData(1001, 1, 12)] // rains four times on all of them
    [InlineData(1003, 1, 3)]
    [InlineData(1005, 1, 4)]
    [InlineData(1006, 1, 3)]
    [InlineData(1007, 1, 3)]
    [InlineData(1008, 2, 12)]
    [InlineData(1009, 1, 3)]
    [InlineData(1009, 2, 3)]
    public void One_use_hits(int hero, int skill, int hits)
    {
        var unit = field.Hero(hero, skills: [skill]);
        CharacterModel[] foes = [field.Foe(3), field.Foe(3.3f, 0.4f), field.Foe(3.3f, -0.4f)];
        field.Host.Run(7);
        var dealt = field.HitsFrom(skill == 1 ? Skill1 : Skill2);
        Assert.Equal(hits, dealt.Count);
        // All that the row promises, in one cast.
        dynamic row = unit.SkillModels![0].GetSkillData<SkillData>()!;
        // The average of the hits is compared with this. Hero 1005 has one percent for each blow,
        // so their sum is divided by the 4 hits; 1008 states its percent per second, and its 12
        // hits are each worth that much.
        float percent =
            hero == 1005 ? Enumerable.Sum((float[])row.BonusAttackPercent) / hits
            : hero == 1008 ? row.DamageValuePerSecond
            : row.BonusAttackPercent;
        Assert.Equal(percent, dealt.Average(hit => hit.Damage), 0.01f);
        Assert.False(unit.IsPlayingSkill);
    }

    [Fact]
    public void A_broadside_spreads()
    {
        var hero = field.Hero(1003, skills: [2], stats: (StatType.AttackRange, 6));
        // The outer two stand about 23 degrees off the line to the middle one, so a straight shot
        // would miss them. The sets compare who was hit, not how often.
        CharacterModel[] foes = [field.Foe(4), field.Foe(4, 1.7f), field.Foe(4, -1.7f)];
        field.Host.Run(4);
        Assert.Equal(foes.ToHashSet(), field.HitsFrom(Skill2).Select(hit => hit.Target).ToHashSet());
    }

    [Theory]
    [InlineData(1001, 4)]
    [InlineData(1005, 4)]
    public void Every_nth_attack_is_the_skill(int id, int every)
    {
        field.Hero(id, skills: [2]);
        field.Foe(0.7f);
        field.Host.Run(9.5f);
        // Other sources are dropped first, so that the index counts attacks alone, as true for the
        // skill and false for a plain blow.
        var kinds = field
            .Hits.Where(hit => (hit.Source & (Skill2 | DamageSource.FromMeleeAttack)) != 0)
            .Select(hit => hit.Source == Skill2)
            .ToArray();
        // Eight attacks show two full rounds of four. The index starts at 0, so the skill belongs
        // at 3 and 7.
        Assert.True(kinds.Length >= 8);
        Assert.All(kinds.Index(), hit => Assert.Equal(hit.Index % every == every - 1, hit.Item));
    }

    [Fact]
    public void Spines_hit_back_once_and_only_while_they_stand()
    {
        var (hero, foe) = (field.Hero(1002, skills: [1]), field.Foe(0.7f));
        void Strike() =>
            hero.Interactable!.GetHit(
                new()
                {
                    Damage = 100,
                    DamageType = DamageType.DIRECT,
                    DamageSource = DamageSource.FromOther,
                    Attacker = foe,
                }
            );
        // The first blow comes before the spines are up, and nothing answers it.
        Strike();
        field.Host.Run(2);
        Assert.Empty(field.HitsFrom(DamageSource.FromCounterAttack));
        // Now the foe hits back as well. If an answer could be answered in turn, the two would go
        // on for ever; instead the blow of 100 brings exactly one hit of 60.
        foe.Interactable!.GetAffectStatus(new CounterEffectModel(foe, foe, 100, 1));
        Strike();
        Assert.Equal(60, Assert.Single(field.HitsFrom(DamageSource.FromCounterAttack)).Damage);
        field.Host.Run(6.5f);
        Strike();
        // The hit counted here is still the earlier one: after 6.5 seconds the spines are gone and
        // the last blow adds none.
        Assert.Single(field.HitsFrom(DamageSource.FromCounterAttack));
    }

    [Fact]
    public void A_charge_takes_the_target_along_unless_the_hero_is_held()
    {
        var (hero, foe) = (field.Hero(1002, skills: [2]), field.Foe(3));
        field.Host.Run(() => Wait.Until(() => hero.IsPlayingSkill), 5);
        field.Host.Run(1.2f);
        // The foe stood at 3 and ends up just in front of the hero at about 6, so it was carried
        // along and not merely passed.
        Assert.InRange(hero.PosWorld.X, 5.8f, 6.2f);
        Assert.InRange(foe.PosWorld.X, 6, 7);
        Assert.Single(field.HitsFrom(Skill2));

        // Sets the scene for a second charge without waiting for the cooldown. The stun comes 0.3
        // seconds into it, and from that moment he must not slide on, yet be ready to attack.
        foe.Character!.SetPositionUnit(new(0, 0));
        hero.SkillModels![0].CurrentCooldown = 0;
        field.Host.Run(() => Wait.Until(() => hero.IsPlayingSkill), 5);
        field.Host.Run(0.3f);
        hero.StartGettingStun();
        float held = hero.PosWorld.X;
        field.Host.Run(1);
        Assert.Equal(held, hero.PosWorld.X);
        Assert.True(hero is { IsPlayingSkill: false, IsReadyToAttack: true });
    }

    [Fact]
    public void Friends_are_helped_where_it_counts_most()
    {
        field.Foe(2);
        CharacterModel hurt = field.Hero(4, new(-3, 0), []),
            strong = field.Hero(5, new(-3, 1), [], (StatType.Damage, 500));
        // Leaves him 100 of 1000 health. The shield and the added damage must still go to the
        // friend with 500 damage, since strength decides there and not need.
        hurt.Interactable!.GetHit(new() { Damage = 900, DamageType = DamageType.DIRECT });

        var brunna = field.Hero(1006, skills: [2]);
        var linnet = field.Hero(1010, new(0, 1), skills: [2]);
        field.Host.Run(3);
        Assert.True(brunna.ShieldCache > 0);
        Assert.Equal(brunna.ShieldCache, strong.ShieldCache);
        Assert.Equal(0, hurt.ShieldCache);
        Assert.True(strong.GetTotalStatValue(StatType.Damage) > 500);

        // Makes sure that nobody has healed him so far, so the gain after this is the work of the
        // hero placed next.
        Assert.True(hurt.CurrentHp < 200);
        field.Hero(1008, new(0, -1), skills: [1]);
        field.Host.Run(3);
        Assert.True(hurt.CurrentHp > 200);
    }

    [Fact]
    public void Cracks_break_and_little_health_enrages()
    {
        var hero = field.Hero(2006, skills: [2, 3]);
        var foe = field.Foe(0.7f);
        foe.BuffStat(StatType.Resistance, 0, StatModifyType.TotalBonus);
        // The burst is measured by the foe's resistance: 400 makes it four times the row's
        // percent.
        foe.UpdateStatBase(Field.Sheet((StatType.Resistance, 400)));
        var row = hero.SkillModels![0].GetSkillData<Hero2006Skill2Config>()!;
        // At one attack a second this is time for just as many blows as break the cracks, and for
        // one burst.
        field.Host.Run(row.NumberStackTrigger + 0.1f);
        Assert.Equal(4 * row.BonusAttackPercent, Assert.Single(field.HitsFrom(Skill2)).Damage, 0.01f);
        Assert.False(foe.HasMarkEffect(MarkType.Mark2006));

        float speed = hero.GetTotalStatValue(StatType.AttackSpeed);
        // At 100 of 1000 health he is faster. Healing the 900 must bring back exactly the old
        // speed.
        hero.Interactable!.GetHit(new() { Damage = 900, DamageType = DamageType.DIRECT });
        Assert.True(hero.GetTotalStatValue(StatType.AttackSpeed) > speed);
        hero.BuffHp(900, DamageType.NONE, DamageSource.FromOther);
        Assert.Equal(speed, hero.GetTotalStatValue(StatType.AttackSpeed));
    }

    /// <summary>Foes got thicker walls once, and her fourth blow felled whoever stood before her.</summary>
    [Fact]
    public void A_wall_that_breaks_is_worth_a_few_blows()
    {
        var hero = field.Real(2006, default, 2);
        field.Real(4001, new(0.8f, 0)).BuffMaxHp(1e6f, StatModifyType.TotalBonus);
        float most = 0;
        hero.OnDealDamage += blow => most = Math.Max(most, blow.Damage);
        field.Host.Run(10);
        // The lower bound matters too: it shows that the wall did break, since a plain blow is
        // worth about 1.
        Assert.InRange(most / hero.GetTotalStatValue(StatType.Damage), 2, 8);
    }

    private sealed class EverySecond : AttackSkill<Hero2Skill1Config>
    {
        private int attacks;

        /// <summary>
        /// The question itself does the counting, so this holds as long as it is asked once for
        /// each attack. The first answer is no, the second yes.
        /// </summary>
        protected override bool Replaces(AttackType type) => ++attacks % 2 == 0;

        protected override void Strike() => Hit(LiveTarget!, Row.BonusAttackPercent);
    }

    [Fact]
    public void A_skill_can_be_another_way_to_attack()
    {
        var hero = field.Hero(4, skills: []);
        field.Foe(0.7f);
        hero.OwnerTransform!.Add(new EverySecond()).InitSkillBehavior(hero, new(new Hero2Skill1Config(250, 0, 0) { Level = 1 }));
        // The blows start at once and come every second, so five fit into 4.9 seconds and a sixth
        // does not.
        field.Host.Run(4.9f);
        Assert.Equal([100, 250, 100, 250, 100], field.Hits.Select(hit => hit.Damage));
    }

    private sealed class Caller : PassiveSkill<Hero2Skill1Config>
    {
        /// <summary>
        /// Set in Begin, which has run once InitSkillBehavior returns. Call must not be used before
        /// that.
        /// </summary>
        private HeroPets pets = null!;

        /// <summary>
        /// Two helpers at most: a further call sends the oldest away.
        /// </summary>
        protected override void Begin() => pets = new(this, 2);

        public HeroPetModel Call(float seconds) =>
            pets.Call("Pet2011", Field.Sheet((StatType.AttackMeleeRange, 8), (StatType.DistanceAttack, 0.8f)), seconds)!;
    }

    [Fact]
    public void Helpers_fight_and_leave_in_time_or_with_their_master()
    {
        var (hero, foe) = (field.Hero(4, skills: []), field.Foe(1));
        Caller skill = hero.OwnerTransform!.Add(new Caller());
        skill.InitSkillBehavior(hero, new(new Hero2Skill1Config(1, 1, 1) { Level = 1 }));
        HeroPetModel first = skill.Call(60),
            brief = skill.Call(1);
        field.Host.Run(3);
        Assert.True(foe.CurrentHp < foe.MaxHp);
        Assert.Equal((false, true), (first.IsDead, brief.IsDead));
        HeroPetModel second = skill.Call(60),
            third = skill.Call(60);
        // The brief one had already left when its second was over, so the second call found room.
        // The third went over the limit and cost the first its place.
        Assert.Equal((true, false), (first.IsDead, second.IsDead));
        hero.Interactable!.GetHit(new() { Damage = 5000, DamageType = DamageType.DIRECT });
        Assert.True(second.IsDead && third.IsDead);
    }

    /// <summary>What they still do, and what follows a death, would happen in the next place.</summary>
    [Fact]
    public void Helpers_leave_a_field_that_is_cleared_at_once_and_without_dying()
    {
        var hero = field.Hero(4, skills: []);
        Caller skill = hero.OwnerTransform!.Add(new Caller());
        skill.InitSkillBehavior(hero, new(new Hero2Skill1Config(1, 1, 1) { Level = 1 }));
        var helper = skill.Call(60);
        field.Host.Run(1);
        // Taken before the field is cleared, to see afterwards that this very lifetime has ended.
        var doings = helper.Character!.BuildLifetime;
        hero.OwnerTransform.Destroy();
        UnitPools.Clear();
        Assert.True(doings.IsOver);
        field.Host.Run(0.1f);
        // The helper is gone, but a death would set off whatever follows one, so it must not count
        // as having died.
        Assert.False(helper.HasDied);
    }

    [Fact]
    public void Tea_guards_the_weakest_and_is_not_drunk_twice()
    {
        field.Foe(2);
        CharacterModel weak = field.Hero(4, new(-3, 0), [], (StatType.Resistance, 10)),
            strong = field.Hero(5, new(-3, 1), [], (StatType.Resistance, 900));
        var oolan = field.Hero(1004, skills: [1], stats: (StatType.Resistance, 50));
        float bonus = oolan.SkillModels![0].GetSkillData<Hero1004Skill1Config>()?.BonusMagicResistant ?? 0;
        field.Host.Run(3);
        // The resistances are 10, 50 and 900. The lowest gets the bonus, and not the hero who
        // gives it.
        Assert.Equal(
            (10 + bonus, 900f),
            (weak.GetTotalStatValue(StatType.Resistance), strong.GetTotalStatValue(StatType.Resistance))
        );
        // A second use while the first still works must leave the bonus as it is. Six seconds
        // later it is gone as a whole.
        oolan.SkillModels[0].CurrentCooldown = 0;
        field.Host.Run(3);
        Assert.Equal(10 + bonus, weak.GetTotalStatValue(StatType.Resistance));
        field.Host.Run(6);
        Assert.Equal(10, weak.GetTotalStatValue(StatType.Resistance));
    }
}
