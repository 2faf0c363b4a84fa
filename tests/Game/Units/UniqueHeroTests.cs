/*
 * Plays single heroes with one chosen skill each in a SkillField and compares what happens with
 * the numbers in that skill's config row. Row fetches the row, so most expected values follow the
 * tables when these are rebalanced. Strike deals damage directly, Host.Run moves time by a set
 * amount, and Until moves it up to a condition. The field records hits with their target, source
 * and damage, and many checks read that record.
 */
using Emberhold.Units;
using Emberhold.Units.Bullets;
using Emberhold.Units.Heroes;
using Emberhold.Units.States;
using static Emberhold.Tests.SkillField;

namespace Emberhold.Tests;

/// <summary>What is special about each of the Unique heroes.</summary>
public sealed class UniqueHeroTests : IDisposable
{
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// The wait covers three cooldowns more than the pad limit, so pads have to expire and be
    /// replaced for the count to stay in range.
    /// </summary>
    [Fact]
    public void Brekkas_pads_catch_one_each_and_never_run_out()
    {
        var brekka = field.Hero(2001, skills: [2], stats: Shooter);
        var row = Row<Hero2001Skill2Config>(brekka);
        int Pads() => Scene.FindAll<Trap>().Count();
        field.Host.Run((row.TrapNumberLimit + 3) * row.Cooldown + 0.5f);
        // Two cooldowns later the first ones are gone, and others lie there.
        Assert.InRange(Pads(), 1, row.TrapNumberLimit + 1);

        // The two foes stand 0.2 apart, close enough to reach the same pad, yet only one may be
        // stunned. The caught one also takes more magic damage; the row holds a percent, hence the
        // division by 100.
        CharacterModel[] foes = [field.Foe(3), field.Foe(3, 0.2f)];
        field.Until(() => foes.Any(foe => foe.HasEffect(StatusEffectType.Stun)));
        var caught = Assert.Single(foes, foe => foe.HasEffect(StatusEffectType.Stun));
        Assert.Equal(row.AdditionalDamagePercent / 100, caught.GetDamageModified(DamageResource.Taken, DamageType.MAGIC), 0.001f);
    }

    /// <summary>
    /// The check runs inside the event, at the moment the poison lands, because her buff may be
    /// gone again by the end of a run. The flag cannot return to true, so one poisoning without the
    /// buff fails the test. The further 60 gives it room for repeats.
    /// </summary>
    [Fact]
    public void Brekka_only_poisons_while_she_is_quick()
    {
        var brekka = field.Hero(2001, skills: [1], stats: Shooter);
        var foe = field.Foe(4);
        bool isQuick = true;
        foe.EffectImpactedEvent += type =>
            isQuick &= type != StatusEffectType.Poison || brekka.HasEffect(StatusEffectType.StatBuff);
        field.Until(() => foe.HasEffect(StatusEffectType.Poison), 120);
        field.Host.Run(60);
        Assert.True(isQuick);
        Assert.False(brekka.IsPlayingSkill);
    }

    /// <summary>
    /// With no damage and no speed of his own, Tumbo neither kills the foes nor changes his
    /// distance to them. The far foe stands 2 beyond the active range, so its death must leave his
    /// health as it was.
    /// </summary>
    [Fact]
    public void Tumbo_lives_on_who_falls_near_him()
    {
        var tumbo = field.Hero(2002, skills: [1], stats: [(StatType.Damage, 0), (StatType.Armor, 200), (StatType.MoveSpeed, 0)]);
        var row = Row<Hero2002Skill1Config>(tumbo);
        CharacterModel near = field.Foe(1),
            far = field.Foe(row.SkillActiveRange + 2);
        Strike(tumbo, 900);
        field.Host.Run(0.2f);
        Strike(far, 1e6f);
        field.Host.Run(0.2f);
        Assert.Equal(tumbo.MaxHp - 900, tumbo.CurrentHp, 0.01f);
        Strike(near, 1e6f);
        field.Host.Run(0.2f);
        // His 200 armor makes the armor part of the heal count twice, and the heal stops at full
        // health.
        Assert.Equal(
            Math.Min(tumbo.MaxHp, tumbo.MaxHp - 900 + row.HealValue + 2 * row.ExtendHealBaseArmor),
            tumbo.CurrentHp,
            0.01f
        );
    }

    /// <summary>
    /// Covers a heal that is still waiting when the room ends, and a death that happens while Tumbo
    /// himself is dead.
    /// </summary>
    [Fact]
    public void Tumbo_hears_the_last_applause_of_a_room_and_none_in_his_sleep()
    {
        var tumbo = field.Hero(2002, skills: [1], stats: [(StatType.Damage, 0), (StatType.MoveSpeed, 0)]);
        CharacterModel last = field.Foe(1),
            next = field.Foe(1, 0.5f);
        Strike(tumbo, 900);
        field.Host.Run(0.2f);
        Strike(last, 1e6f);
        // No time runs between the foe's death and this call, so the clearing of the room has to
        // pay out the heal. He had 100 health left after the 900.
        Skill<Hero2002Skill1>(tumbo).HandleLabyrinthClearRoom();
        Assert.Equal(100 + Row<Hero2002Skill1Config>(tumbo).HealValue, tumbo.CurrentHp, 0.01f);

        Skill<Hero2002Skill1>(tumbo).HandleLabyrinthStartRoom();
        field.Host.Run(0.2f);
        Strike(tumbo, 1e6f);
        Strike(next, 1e6f);
        // Reviving with 0.1 gives 100 of 1000 health. It must still be 100 after the run, so the
        // foe that fell while he was dead earns him nothing, not even later.
        tumbo.ReviveCharacter(0.1f);
        field.Host.Run(0.2f);
        Assert.Equal(100, tumbo.CurrentHp, 0.01f);
    }

    /// <summary>
    /// The extra hit is recognised by its damage: a flat value plus a percentage of his maximum
    /// health.
    /// </summary>
    [Fact]
    public void Tumbo_leans_on_them_only_while_he_flexes()
    {
        var tumbo = field.Hero(2002, skills: [2], stats: (StatType.MoveSpeed, 0));
        field.Foe(0.7f);
        var row = Row<Hero2002Skill2Config>(tumbo);
        float weight = row.AdditionalDamageValue + tumbo.MaxHp * row.AdditionalDamageBaseHp / 100;
        field.Host.Run(row.Duration - 0.5f);
        int leaning = field.Hits.Count(hit => MathF.Abs(hit.Damage - weight) < 0.01f);
        // During the flex each ordinary hit brings one extra hit, so the extra ones make up
        // exactly half of the record.
        Assert.Equal(field.Hits.Count, 2 * leaning);
        // The first run stopped 0.5 before the end of the flex, so one more extra hit may still
        // come. This run ends 1 short of the cooldown, before the next flex can add others.
        field.Host.Run(row.Cooldown - row.Duration - 0.5f);
        Assert.InRange(field.Hits.Count(hit => MathF.Abs(hit.Damage - weight) < 0.01f), leaning, leaning + 1);
    }

    /// <summary>
    /// Two foes stand at distance 3 and a third at 7, out of the mallet's reach. The friend is hurt
    /// first so that there is room for the whole heal, which must be twice the value per target.
    /// The list of two damages also proves that the third foe was not hit.
    /// </summary>
    [Fact]
    public void Levras_mallet_heals_for_each_one_it_hits()
    {
        CharacterModel levra = field.Hero(2004, skills: [1], stats: [(StatType.Resistance, 100), .. Shooter]),
            friend = field.Hero(5, new(-3, 0), []);
        var row = Row<Hero2004Skill1Config>(levra);
        field.Foe(3);
        field.Foe(3, 0.5f);
        field.Foe(7);
        Strike(friend, 900);
        float before = friend.CurrentHp;
        field.Until(() => friend.CurrentHp > before);
        Assert.Equal(2 * row.HealValuePerTarget, friend.CurrentHp - before, 0.01f);
        Assert.Equal(
            [row.BonusAttackPercent, row.BonusAttackPercent],
            field.HitsFrom(DamageSource.FromSkill_1).Select(hit => hit.Damage)
        );
    }

    /// <summary>
    /// The bonus shot comes after a number of attacks on the same target, and a change of target
    /// must start that count again.
    /// </summary>
    [Fact]
    public void Arpell_tunes_in_to_one_target()
    {
        var arpell = field.Hero(2005, skills: [2], stats: Shooter);
        CharacterModel[] foes = [field.Foe(3), field.Foe(4)];
        foreach (var foe in foes)
            foe.BuffStat(StatType.Armor, 50, StatModifyType.BaseBonus);
        var row = Row<Hero2005Skill2Config>(arpell);
        field.Until(() => field.Hits.Count == 2);
        // Two hits have landed on the first target by now, and this switch makes them worthless
        // for the count.
        arpell.SetCurrentTarget(foes[1]);
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_2).Count == 1);
        var tuned = field.Hits[^1];
        // The triggering attack is recorded under the skill's own source, so one fewer ordinary
        // hit comes before it. If he went back to the first foe, the two hits from before the
        // switch are taken off.
        Assert.Equal(
            row.NumberAttackTrigger - 1,
            field.Hits.Count(hit => hit.Target == tuned.Target && hit.Source == DamageSource.FromRangeAttack)
                - (tuned.Target == foes[0] ? 2 : 0)
        );
        // The target has 50 armor, so half of the row's percent is added to the 100 damage, and
        // the sum is divided by 1.05 for that same armor.
        Assert.Equal((100 + row.BonusAttackPercent / 2) / 1.05f, tuned.Damage, 0.1f);
    }

    /// <summary>
    /// The two waits check the order: healing is blocked while the foe still lives, and the end
    /// comes later. An ordinary foe dies from it, whereas a boss survives and takes a fixed amount,
    /// so the second wait has to accept either outcome.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Gavella_warns_then_stops_healing_then_closes_the_case(bool isBoss)
    {
        var gavella = field.Hero(2007, skills: [3], stats: Shooter);
        var foe = field.Foe(4, isBoss: isBoss);
        var row = Row<Hero2007Skill3Config>(gavella);
        field.Until(() => foe.IsInBlockHeal, 300);
        Assert.False(foe.IsDead);
        field.Until(() => foe.IsDead || field.HitsFrom(DamageSource.FromSkill_3).Count > 0, 600);
        Assert.Equal(!isBoss, foe.IsDead);
        if (isBoss)
            Assert.Equal(row.BonusAttackOnBoss, field.HitsFrom(DamageSource.FromSkill_3)[0].Damage, 0.01f);
    }

    [Fact]
    public void Sorbie_chills_whoever_hits_those_with_ice_on()
    {
        CharacterModel sorbie = field.Hero(2008, skills: [3], stats: Shooter),
            foe = field.Foe(4);
        var row = Row<Hero2008Skill3Config>(sorbie);
        float speed = foe.GetTotalStatValue(StatType.AttackSpeed);
        // Struck before the ice is on, so the foe's attack speed must not change.
        Strike(sorbie, 1, foe);
        Assert.Equal(speed, foe.GetTotalStatValue(StatType.AttackSpeed));
        field.Until(() => sorbie.HasEffect(StatusEffectType.DmgTakenSub));
        // Three hits in a row must slow the foe only once; a slow that stacked would fall below
        // the single reduction expected here.
        for (int i = 0; i < 3; i++)
            Strike(sorbie, 1, foe);
        Assert.Equal(speed * (1 - row.ReduceAttackSpeedPercent / 100), foe.GetTotalStatValue(StatType.AttackSpeed), 0.01f);
        // Waits out both the ice and the slow. The strike that follows must then leave the speed
        // alone.
        field.Host.Run(row.ReduceMagicDamageDuration + row.ReduceAttackSpeedDuration);
        Strike(sorbie, 1, foe);
        Assert.Equal(speed, foe.GetTotalStatValue(StatType.AttackSpeed));
    }

    /// <summary>
    /// Her speed is 0, so a change of position can only come from the skill. With the foes at their
    /// first places nobody is in reach and she has to stay at 0.
    /// </summary>
    [Fact]
    public void Postilla_runs_through_all_of_them_as_soon_as_she_reaches_somebody()
    {
        var postilla = field.Hero(2010, skills: [1], stats: [(StatType.MoveSpeed, 0), (StatType.Damage, 0)]);
        CharacterModel[] foes = [field.Foe(7), field.Foe(4, 5), field.Foe(-7)];
        field.Host.Run(2);
        Assert.Equal(0, postilla.PosWorld.X, 0.1f);
        // Both foes are moved before time runs on, so she meets them together. She must hit the
        // one at 3 before the one at 4, and the foe at -7 not at all.
        foes[1].Character!.SetPositionUnit(new(4, 0));
        foes[0].Character!.SetPositionUnit(new(3, 0));
        field.Until(() => postilla.PosWorld.X > 4.5f);
        Assert.Equal(foes.Take(2), field.HitsFrom(DamageSource.FromSkill_1).Select(hit => hit.Target));
    }

    [Fact]
    public void Tarry_is_twice_as_hard_when_hurt()
    {
        var tarry = field.Hero(2013, skills: [2]);
        var row = Row<Hero2013Skill2Config>(tarry);
        field.Host.Run(0.1f);
        // Measures only what was added on top of the base armor, so the base value does not matter
        // to the test.
        float Added() => tarry.GetTotalStatValue(StatType.Armor) - tarry.GetBaseStatValue(StatType.Armor);
        Assert.Equal(row.BonusArmorValue, Added(), 0.01f);
        // Leaves 40 percent of his health. No time runs from here on, so the bonus must follow
        // each change of health or block at once.
        Strike(tarry, tarry.MaxHp * 0.6f);
        Assert.Equal(2 * row.BonusArmorValue, Added(), 0.01f);
        // Blocking buffs hides the bonus without losing it: once the block ends, the doubled value
        // is back because he is still hurt. Healing then brings it down to the single value.
        tarry.StartBlockBuff();
        Assert.Equal(0, Added(), 0.01f);
        tarry.StopBlockBuff();
        Assert.Equal(2 * row.BonusArmorValue, Added(), 0.01f);
        tarry.BuffHp(1000, DamageType.NONE, DamageSource.FromOther);
        Assert.Equal(row.BonusArmorValue, Added(), 0.01f);
    }
}
