/*
 * Checks one special rule after another for heroes 3008 to 3024, a few of them with an item chosen
 * through field.Soulbound. A test places heroes with only the skills it needs, waits with Until
 * for a state instead of a fixed time where it can, stages blows with Strike, and compares the
 * outcome with the skill's config row. Reading the row keeps most tests valid when the balance
 * changes. Heroes have 1000 health, 100 damage, an attack speed of 1 and no resistance unless
 * given others, so a percent of Damage equals the damage dealt. SkillModels follows the order in
 * which the skills were listed, so a hero with one skill has it at index 0.
 */
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Heroes;
using Emberhold.Units.States;
using static Emberhold.Tests.SkillField;

namespace Emberhold.Tests;

/// <summary>What is special about each of these heroes.</summary>
public sealed class Heroes3008To3024Tests : IDisposable
{
    private const float Level = 100;

    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// One use against three foes who stand together: all that the text
    /// promises, no more. Stats other than Damage are ten times as high.
    /// </summary>
    [Theory]
    [InlineData(3008, 1, 9, "TotalBonusAttackPercent", 1)] // three shots through all of them
    [InlineData(3009, 1, 3, "BonusAttackPercent", 1)]
    [InlineData(3009, 4, 3, "BonusAttackPercent", 10)]
    [InlineData(3010, 1, 9, "TotalAttackPercent", 1)]
    [InlineData(3011, 1, 3, "BonusAttackPercent", 10)]
    [InlineData(3011, 3, 3, "BonusAttackArmorPercent", 10)]
    [InlineData(3015, 1, 3, "BonusAtkPercent", 1)]
    [InlineData(3015, 3, 3, "BonusAtkPercent", 1)]
    [InlineData(3016, 1, 3, "BonusAttackHpPercent", 10)]
    [InlineData(3017, 1, 3, "DmgArmorPercent", 10)]
    [InlineData(3020, 1, 18, "DmgPercent", 1)]
    [InlineData(3021, 2, 3, "BonusDmgPercent", 1)]
    [InlineData(3021, 3, 3, "BonusDmgPercent", 1)]
    [InlineData(3022, 2, 3, "AtkBuffPercent", 1)]
    [InlineData(3023, 1, 3, "BonusDmgPercent", 10)]
    public void One_use_hits(int id, int skill, int hits, string promise, int times)
    {
        // Armor and Resistance become 1000, like the health a hero has anyway. A skill that takes
        // its percent from one of these deals ten times the number in its row, which is the last
        // argument of the cases.
        var hero = field.Hero(id, skills: [skill], stats: [(StatType.Armor, 10 * Level), (StatType.Resistance, 10 * Level)]);
        foreach (float aside in new[] { 0, 0.2f, -0.2f })
            field.Foe(2, aside);
        field.Until(() => hero.IsPlayingSkill);
        field.Host.Run(4);
        var dealt = field.HitsFrom(From(skill));
        // The rows name this value differently and may hold it as different number types, so it is
        // looked up by name and converted. A name that the row lacks ends the test with an
        // exception.
        float percent = Convert.ToSingle(Row<SkillData>(hero).GetType().GetProperty(promise)!.GetValue(Row<SkillData>(hero)));
        Assert.Equal(hits, dealt.Count);
        // The sum is compared and not the single hit, because some promises are totals. Hero 3010
        // hits each of the three foes three times, and those three together make up the one
        // percent.
        Assert.Equal(3 * percent * times, dealt.Sum(hit => hit.Damage), 0.1f);
        Assert.False(hero.IsPlayingSkill);
    }

    [Fact]
    public void Libello_answers_a_dodge_before_his_own_turn_and_tires_in_a_pause()
    {
        var libello = field.Hero(3008, skills: [2, 3], stats: (StatType.MoveSpeed, 0));
        var foe = field.Foe(0.7f);
        var row = Row<Hero3008Skill2Config>(libello);
        field.Until(() => field.Hits.Count == row.StackTrigger);
        // The speed gained per attack adds up to a limit: with 5 percent each, a limit of 20 and
        // six attacks, the gain would be 0.2 and not 0.3. The base speed of 1 is taken off before
        // comparing.
        Assert.Equal(
            Math.Min(row.StackTrigger * row.AspPercentPerAttack, row.AspPercentLimit) / 100,
            libello.GetTotalStatValue(StatType.AttackSpeed) - 1,
            0.011f
        );
        // The dodge is reported by hand at the moment when his other skill is due as well. The
        // answer to the dodge has to come first, and the due one must not be lost over it.
        libello.EventDodge(new(1, DamageType.DIRECT, DamageSource.FromMeleeAttack, foe, libello));
        field.Until(() => field.Hits.Count == row.StackTrigger + 2);
        Assert.Equal(
            [DamageSource.FromSkill_3, DamageSource.FromSkill_2],
            field.Hits.Skip(row.StackTrigger).Select(hit => hit.Source)
        );
        // Out of reach there is nothing to attack, so the gained speed runs out and exactly the
        // base of 1 is left.
        foe.Character!.SetPositionUnit(new(30, 0));
        field.Host.Run(row.ExpireTime + 0.5f);
        Assert.Equal(1, libello.GetTotalStatValue(StatType.AttackSpeed));
    }

    [Fact]
    public void Libello_stays_fast_while_he_attacks_however_slowly()
    {
        // At this speed attacks are about 2.5 seconds apart. The gain has to survive that gap, so
        // it is higher at the next plain attack and has not started again from nothing.
        var libello = field.Hero(3008, skills: [2], stats: [(StatType.MoveSpeed, 0), (StatType.AttackSpeed, 0.4f)]);
        field.Foe(0.7f);
        field.Until(() => field.HitsFrom(From(2)).Count == 1);
        float fast = libello.GetTotalStatValue(StatType.AttackSpeed);
        field.Until(() => field.Hits[^1].Source == DamageSource.FromMeleeAttack);
        Assert.True(libello.GetTotalStatValue(StatType.AttackSpeed) > fast);
    }

    [Fact]
    public void Matroya_is_curious_about_those_whom_she_opened()
    {
        var matroya = field.Hero(3009, skills: [2], stats: [(StatType.AttackMeleeRange, 0)]);
        CharacterModel[] foes = [field.Foe(3), field.Foe(4), field.Foe(5)];
        var row = Row<Hero3009Skill2Config>(matroya);
        // One of the three refuses debuffs before anything else happens.
        foes[2].StartGettingBlockDebuff();
        field.Host.Run(0.1f);
        // Each foe is struck twice. Only two of the three can be opened, and a second blow on the
        // same one adds nothing, so the bonus below is counted twice and not six times.
        foreach (var foe in foes.Concat(foes))
            Strike(foe, 1, matroya);
        field.Host.Run(0.1f);
        Assert.Equal(2 * row.BuffAtkPercent / 100, matroya.GetTotalStatValue(StatType.CritChance), 0.0001f);
        // The bonus ends together with the opening of the foes.
        field.Host.Run(row.ReduceDuration);
        Assert.Equal(0, matroya.GetTotalStatValue(StatType.CritChance));
    }

    [Fact]
    public void A_doll_for_each_hit_comes_out_of_who_falls()
    {
        var matroya = field.Hero(3009, skills: [4], stats: [(StatType.Resistance, 1)]);
        CharacterModel marked = field.Foe(3),
            beside = field.Foe(4.2f);
        var row = Row<Hero3009Skill4Config>(matroya);
        field.Until(() => marked.HasMarkEffect(MarkType.Mark3009Skill4));
        // The cooldown is skipped so that a second doll sits in the same foe while the first is
        // still there.
        matroya.SkillModels![0].CurrentCooldown = 0;
        field.Until(() => marked.StatusEffects.Count(effect => effect is MarkEffect) == 2);
        // Clears what the two casts did themselves. What is left are the bursts when the marked
        // foe falls: one for each doll, both on the neighbour 1.2 away.
        field.Hits.Clear();
        Strike(marked, 1e6f);
        Assert.Equal(
            [row.ImpactDmgPercent, row.ImpactDmgPercent],
            field.HitsFrom(From(4)).Where(hit => hit.Target == beside).Select(hit => hit.Damage)
        );
    }

    [Theory]
    [InlineData(false, 0.5f, true)]
    [InlineData(false, 1.5f, false)]
    [InlineData(true, 0.5f, true)]
    [InlineData(true, 1.5f, false)]
    public void Morrow_is_on_time_for_those_whose_time_has_come(bool isBoss, float ofThreshold, bool isBeaten)
    {
        // With a damage of 1 the skill itself takes next to nothing, so the threshold decides
        // whether the foe falls.
        var morrow = field.Hero(3010, skills: [1], stats: (StatType.Damage, 1));
        var foe = field.Foe(2, isBoss: isBoss);
        var row = Row<Hero3010Skill1Config>(morrow);
        // Bosses have a threshold of their own. Were it 20 percent, the factor 0.5 would leave the
        // foe at 10 percent of its health, where it is beaten, and 1.5 at 30 percent, where it
        // lives.
        foe.SetCurrentHp(
            foe.MaxHp * (isBoss ? row.ExecuteBossHp : row.ExecuteMinionHp) / 100 * ofThreshold,
            DamageSource.FromCheat
        );
        field.Until(() => morrow.IsPlayingSkill);
        field.Host.Run(2);
        Assert.Equal(isBeaten, foe.IsDead);
    }

    [Fact]
    public void A_circle_is_worth_something_only_inside()
    {
        var morrow = field.Hero(3010, skills: [2], stats: (StatType.MoveSpeed, 0));
        field.Foe(0.7f);
        var row = Row<Hero3010Skill2Config>(morrow);
        field.Until(() => morrow.GetTotalStatValue(StatType.Damage) > 100);
        Assert.Equal(100 + row.BonusAttackPercent, morrow.GetTotalStatValue(StatType.Damage), 0.01f);
        // The circle stays where it was made. Outside it the bonus is gone within a moment, and on
        // his return it is back for as long as the circle lasts.
        morrow.Character!.SetPositionUnit(new(-5, 0));
        field.Host.Run(0.1f);
        Assert.Equal(100, morrow.GetTotalStatValue(StatType.Damage));
        morrow.Character.SetPositionUnit(default);
        field.Host.Run(0.1f);
        Assert.True(morrow.GetTotalStatValue(StatType.Damage) > 100);
        field.Host.Run(row.Duration);
        Assert.Equal(100, morrow.GetTotalStatValue(StatType.Damage));
    }

    [Fact]
    public void Geodas_crystals_break_under_whoever_strikes_them()
    {
        var (geoda, friend) = (
            field.Hero(3011, skills: [1], stats: (StatType.MoveSpeed, 0)),
            field.Hero(5, new(0, 1), [], (StatType.MoveSpeed, 0))
        );
        var foe = field.Foe(3);
        var row = Row<Hero3011Skill1Config>(geoda);
        field.Until(() => foe.HasMarkEffect(MarkType.Mark3011Skill1));
        // The use that sets the crystals hits as well, and those hits must not be taken for the
        // burst.
        field.Hits.Clear();
        // Every round has a poison hit, which must not count, and a melee hit, which must. Were
        // both counted, a trigger of 4 would be reached in the second round, and the check at the
        // start of the third would fail.
        for (int i = 1; i <= row.MarkTrigger; i++)
        {
            Assert.Empty(field.HitsFrom(From(1)));
            Strike(foe, 1, friend, DamageSource.FromPoison);
            Strike(foe, 1, friend, DamageSource.FromMeleeAttack);
        }
        // Ten times the percent, since this burst is a share of 1000 and not of her damage of 100.
        Assert.Equal(10 * row.ImpactDamagePercent, Assert.Single(field.HitsFrom(From(1))).Damage, 0.01f);
        Assert.False(foe.HasMarkEffect(MarkType.Mark3011Skill1));
    }

    [Fact]
    public void Arroya_hangs_on_once_in_a_while()
    {
        var arroya = field.Hero(3012, skills: [2]);
        var foe = field.Foe(20);
        var row = Row<Hero3012Skill2Config>(arroya);
        // Gives the passive skill a moment to start before the first blow.
        field.Host.Run(0.1f);
        // Three deadly blows in a row, two of them instant kills, leave her at 1 health. The bonus
        // to her damage is there once, not once for each blow.
        Strike(arroya, 1, foe, type: DamageType.INSTANT_KILL);
        Strike(arroya, 1, foe, type: DamageType.INSTANT_KILL);
        Strike(arroya, 1e6f, foe);
        Assert.Equal(
            (1f, 100 + row.BuffAtkPercent),
            (arroya.CurrentHp, MathF.Round(arroya.GetTotalStatValue(StatType.Damage), 2))
        );
        // When the time is up she can't be saved again straight away, so the same blow now fells
        // her.
        field.Host.Run(row.Duration + 0.1f);
        Strike(arroya, 1e6f, foe);
        Assert.True(arroya.IsDead);
    }

    [Fact]
    public void Whoever_takes_Arroyas_hat_can_beat_her()
    {
        var arroya = field.Hero(3012, skills: [2]);
        field.Host.Run(0.1f);
        Strike(arroya, 1e6f);
        // In the test before she outlived a second deadly blow. Here the buff that held her is
        // taken away in between, and the blow goes through.
        arroya.ClearRandomBuffEffect(3);
        Strike(arroya, 1e6f);
        Assert.True(arroya.IsDead);
    }

    [Fact]
    public void Arroyas_other_bow_shoots_three_bolts_and_lasts_longer()
    {
        var arroya = field.Hero(
            3012,
            skills: [1],
            stats: [(StatType.AttackMeleeRange, 0), (StatType.AttackRange, 5), (StatType.MoveSpeed, 0)]
        );
        // As far away as she can shoot. One foe alone takes all three, or her other bow would make her weaker.
        field.Foe(5);
        var row = Row<Hero3012Skill1Config>(arroya);
        field.Until(() => field.Hits.Count > 0);
        // The bolts of one shot don't all land in the same frame, so the rest get a little time.
        // It is too short for another shot.
        field.Host.Run(0.2f);
        Assert.Equal(row.NumberBullet, field.Hits.Count);
        // A bolt counts both as a ranged attack and as the skill, so its source carries both
        // flags.
        Assert.All(field.Hits, hit =>
            Assert.Equal(
                (DamageSource.FromRangeAttack | From(1), row.BonusAttackHpPercent),
                (hit.Source, MathF.Round(hit.Damage, 2))
            )
        );
        // This is longer than the other bow can last with every extension. The last hit is then a
        // plain one of 100 again.
        field.Host.Run(row.Duration + row.DurationExtendLimit + 1);
        Assert.Equal(100, field.Hits[^1].Damage);
    }

    [Fact]
    public void Arroya_settles_her_list_all_at_once()
    {
        var arroya = field.Hero(3012, skills: [4], stats: (StatType.AttackMeleeRange, 0));
        var foe = field.Foe(3);
        var row = Row<Hero3012Skill4Config>(arroya);
        field.Host.Run(0.1f);
        // The blows are only noted at first. When the time is up they are paid back in a single
        // hit, worth the row's percent once for each of the three.
        for (int i = 0; i < 3; i++)
            Strike(foe, 1, arroya);
        field.Host.Run(row.ImpactTriggerTime + 0.1f);
        Assert.Equal(3 * row.ImpactTriggerDamagePercent, Assert.Single(field.HitsFrom(From(4))).Damage, 0.01f);
        // The same foe can't be put on the list again at once. This blow leaves no mark, while one
        // after the cooldown does.
        Strike(foe, 1, arroya);
        Assert.False(foe.HasMarkEffect(MarkType.Mark3012Skill4));
        field.Host.Run(row.TargetCooldown);
        Strike(foe, 1, arroya);
        Assert.True(foe.HasMarkEffect(MarkType.Mark3012Skill4));
    }

    [Fact]
    public void Henna_wakes_one_even_when_she_falls_meanwhile()
    {
        var (henna, friend) = (field.Hero(3013, skills: [3], stats: (StatType.MoveSpeed, 0)), field.Hero(5, new(20, 0), []));
        var foe = field.Foe(1);
        var row = Row<Hero3013Skill3Config>(henna);
        field.Host.Run(1);
        // Nobody has fallen yet, so she must not have begun, although she had time to and a foe is
        // near.
        Assert.False(henna.IsPlayingSkill);
        Strike(friend, 1e6f, foe);
        field.Until(() => friend.InRevive);
        // She dies after the revival has begun and before it is done. It has to finish without
        // her, with full health and the bonus to damage.
        Strike(henna, 1e6f, foe);
        field.Host.Run(2.1f);
        Assert.Equal(
            (false, friend.MaxHp, 100 + row.BonusAtkPercent),
            (friend.IsDead, friend.CurrentHp, MathF.Round(friend.GetTotalStatValue(StatType.Damage), 2))
        );
        // He fell at 20, so he must have been brought back near to where she stood.
        Assert.True(friend.PosWorld.Length() < 7);
    }

    [Fact]
    public void Whom_Henna_is_about_to_wake_costs_nobody_else_a_gem()
    {
        var henna = field.Hero(3013, skills: [3], stats: (StatType.MoveSpeed, 0));
        // A second hero who can wake the fallen. With both ready, one death must use up one skill
        // and not two.
        var aurelin = field.Eidolon(9912, new(0, 2), [3], (StatType.MoveSpeed, 0));
        var friend = field.Hero(5, new(-2, 0), []);
        field.Foe(3);
        field.Host.Run(4);
        // The friend may only fall once Henna is able to help, otherwise the other one would
        // rightly step in.
        field.Until(() => Skill<Hero3013Skill3>(henna).CanWake);
        Strike(friend, 1e6f);
        field.Until(() => !friend.IsDead);
        // Full health shows that he has been woken. Henna's skill is spent and the other's is
        // still ready.
        Assert.Equal(
            (friend.MaxHp, false, true),
            (friend.CurrentHp, henna.SkillModels![0].IsReady, aurelin.SkillModels![0].IsReady)
        );
    }

    [Fact]
    public void Nobody_naps_while_Henna_counts()
    {
        var (henna, friend) = (field.Hero(3013, skills: [1], stats: (StatType.MoveSpeed, 0)), field.Hero(5, new(0, 1), []));
        var foe = field.Foe(1);
        var row = Row<Hero3013Skill1Config>(henna);
        field.Until(() => friend.IsImmortal);
        // A blow of a million takes nothing from him as long as she counts.
        Strike(friend, 1e6f, foe);
        Assert.Equal(friend.MaxHp, friend.CurrentHp);
        field.Hits.Clear();
        Strike(foe, 1, friend, DamageSource.FromMeleeAttack);
        // One blow of 1 brings two hits, and the added one is recorded before the blow that caused
        // it. Once the skill has run out, the same blow stands alone.
        Assert.Equal([row.BonusAttackPercent, 1], field.Hits.Select(hit => hit.Damage));
        field.Host.Run(row.Duration + 0.1f);
        field.Hits.Clear();
        Strike(foe, 1, friend, DamageSource.FromMeleeAttack);
        Assert.Single(field.Hits);
    }

    [Fact]
    public void Hues_colours_wash_off_after_the_room_also_when_he_naps()
    {
        var (hue, friend) = (field.Hero(3014, skills: [2]), field.Hero(5, new(-1, 0), []));
        field.Host.Run(0.1f);
        // The foe is felled by Hue himself, which earns the team a colour. The foe is so far away
        // that no fight comes of it.
        Strike(field.Foe(20), 1e6f, hue);
        // He is knocked out while his gift is still on the friend. It has to stay until the room
        // is cleared, and that must work although he is down.
        Strike(hue, 1, type: DamageType.KO);
        Assert.Equal(Row<Hero3014Skill2Config>(hue).BonusMagicResValue, friend.GetTotalStatValue(StatType.Resistance), 0.01f);
        Skill<Hero3014Skill2>(hue).HandleLabyrinthClearRoom();
        Assert.Equal(0, friend.GetTotalStatValue(StatType.Resistance));
    }

    [Fact]
    public void Spores_burst_once_where_there_are_enough_or_somebody_falls()
    {
        var sporrel = field.Hero(3015, skills: [1], stats: (StatType.MoveSpeed, 0));
        var row = Row<Hero3015Skill1Config>(sporrel);
        // Only the first one is near enough for himself.
        CharacterModel[] foes = [field.Foe(row.SkillRange), field.Foe(row.SkillRange + 1.4f)];
        // Each use plants one spore on the first foe. The cooldown is skipped every time, and the
        // second foe stays unhurt until the limit is reached.
        for (int i = 1; i <= row.Limit; i++)
        {
            Assert.DoesNotContain(field.Hits, hit => hit.Target == foes[1]);
            sporrel.SkillModels![0].CurrentCooldown = 0;
            field.Until(() => field.Hits.Count == i);
        }
        // The burst uses up the mark on the first foe.
        Assert.False(foes[0].HasMarkEffect(MarkType.Mark3015));
        field.Host.Run(0.5f);
        // The cloud takes a part of both, and lets one grow on the other.
        Assert.Equal(foes, field.Hits.Skip(row.Limit).Select(hit => hit.Target));
        field.Hits.Clear();
        // The cloud has left a spore on the second foe. Its death makes that one burst too, though
        // it is far from the limit, and the first foe is the one in reach.
        Strike(foes[1], 1e6f);
        field.Host.Run(0.5f);
        Assert.Equal(foes[0], Assert.Single(field.HitsFrom(From(1))).Target);
    }

    [Fact]
    public void Sporrel_is_only_brave_behind_his_shield()
    {
        var sporrel = field.Hero(3015, skills: [2], stats: (StatType.MoveSpeed, 0));
        var foe = field.Foe(0.7f);
        var row = Row<Hero3015Skill2Config>(sporrel);
        // While buffs are kept off him he still uses the skill, but gets no shield and so none of
        // the penetration that goes with it.
        sporrel.StartBlockBuff();
        field.Until(() => sporrel.IsPlayingSkill);
        field.Host.Run(2);
        Assert.Equal(0, sporrel.GetTotalStatValue(StatType.MagicPenetration));
        sporrel.StopBlockBuff();
        sporrel.SkillModels![0].CurrentCooldown = 0;
        field.Until(() => sporrel.GetTotalStatValue(StatType.MagicPenetration) > 0);
        // The shield takes a number of blows, whatever their size. The last of them uses it up, so
        // his health is full and the penetration is gone in the same moment.
        for (int i = 0; i < row.NumberBlockDamage; i++)
            Strike(sporrel, 500, foe);
        Assert.Equal((sporrel.MaxHp, 0f), (sporrel.CurrentHp, sporrel.GetTotalStatValue(StatType.MagicPenetration)));
    }

    [Fact]
    public void Whoever_came_by_Wallop_stays_dry_once()
    {
        var (wallop, friend) = (
            field.Hero(3016, skills: [1], stats: (StatType.MoveSpeed, 0)),
            field.Hero(5, new(-1, 0), [], (StatType.MoveSpeed, 0))
        );
        field.Host.Run(0.2f);
        // The friend comes near twice and ends up far away at -9. He is still covered when the
        // skill is used, and the two visits give him one shield, not two.
        foreach (float x in new[] { -9f, -1, -9, -1, -9 })
        {
            friend.Character!.SetPositionUnit(new(x, 0));
            field.Host.Run(0.1f);
        }
        field.Foe(2);
        field.Foe(2.4f);
        var row = Row<Hero3016Skill1Config>(wallop);
        field.Until(() => wallop.ShieldCache > 0);
        // Two foes are hit, and the percent is taken of 1000 health, so each foe is worth 10 times
        // the percent and both together 20 times.
        Assert.Equal(
            (20 * row.ShieldHpPercent, 20 * row.ShieldHpPercent),
            (MathF.Round(wallop.ShieldCache, 2), MathF.Round(friend.ShieldCache, 2))
        );
    }

    [Fact]
    public void Ramberts_wool_keeps_out_so_many_and_his_links_end_with_him()
    {
        var (rambert, friend) = (
            field.Hero(3017, skills: [2], stats: (StatType.MoveSpeed, 0)),
            field.Hero(5, new(0, 1), [], (StatType.MoveSpeed, 0))
        );
        var foe = field.Foe(2);
        var row = Row<Hero3017Skill2Config>(rambert);
        field.Until(() => friend.IsInBlockDebuff);
        // GetAffectStatus returns null when an effect is kept off. The wool stops the promised
        // number of stuns, and the one after that gets through.
        for (int i = 0; i < row.NumberBlockDebuff; i++)
            Assert.Null(friend.Interactable!.GetAffectStatus(new StunEffectModel(foe, friend, 1)));
        Assert.NotNull(friend.Interactable!.GetAffectStatus(new StunEffectModel(foe, friend, 1)));

        // A second Rambert, with the skill that shares damage. When he dies the link is cut in the
        // same call, without waiting for a frame.
        var guard = field.Hero(3017, new(0, -1), [3], (StatType.MoveSpeed, 0));
        field.Until(() => friend.HasEffect(StatusEffectType.DmgTakenShare));
        Strike(guard, 1e6f, foe, type: DamageType.INSTANT_KILL);
        Assert.False(friend.HasEffect(StatusEffectType.DmgTakenShare));
    }

    [Fact]
    public void Hartwins_branch_slows_also_whom_his_lamp_has_touched()
    {
        var hartwin = field.Hero(3021, skills: [2], stats: (StatType.MoveSpeed, 0));
        var foe = field.Foe(2);
        // A very weak slow that lasts a minute is on the foe beforehand. The branch must not take
        // it for its own and leave the foe almost as fast as before.
        foe.Interactable!.GetAffectStatus(new SlowEffectModel(hartwin, foe, 0.01f, 60, StatModifyType.TotalMultiply));
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_2).Count > 0);
        field.Host.Run(0.1f);
        // The pattern asks for a slow that is still running and stronger than the weak one of
        // 0.01.
        Assert.Contains(foe.StatusEffects, effect =>
            effect is { HasFinished: false, StatusEffectModel: SlowEffectModel { SlowValue: > 0.1f } }
        );
    }

    [Fact]
    public void Oras_friends_are_never_late()
    {
        var ora = field.Hero(3018, skills: [4]);
        var row = Row<Hero3018Skill4Config>(ora);
        // The four friends have 100, 200, 300 and 400 damage, so their order of strength is plain.
        CharacterModel[] heroes =
        [
            .. Enumerable.Range(1, 4).Select(i => field.Hero(4 + i, new(-i, 0), [], (StatType.Damage, 100 * i))),
        ];
        field.Host.Run(1);
        // True means that the effect took hold, so false stands for a protected hero. The answers
        // come in the order of the four friends, with Ora last.
        bool[] Late() =>
            [
                .. heroes
                    .Append(ora)
                    .Select(hero => hero.Interactable!.GetAffectStatus(new CooldownExtendEffectModel(null, hero, 1)) != null),
            ];
        // Protected are the two strongest friends and Ora herself.
        Assert.Equal([true, true, false, false, false], Late());
        // What keeps other things off is welcome besides.
        heroes[3].Interactable!.GetAffectStatus(new BlockApplyEffectModel(null, heroes[3], [StatusEffectType.Stun], 60));
        field.Host.Run(1);
        Assert.Null(heroes[3].Interactable!.GetAffectStatus(new StunEffectModel(null, heroes[3], 1)));
        Assert.Equal([true, true, false, false, false], Late());
        // The first friend now has 1000 damage. He and the one with 400 are the strongest, so the
        // one with 300 loses his place.
        heroes[0].BuffStat(StatType.Damage, 900, StatModifyType.TotalBonus);
        field.Host.Run(1);
        Assert.Equal([false, true, true, false, false], Late());
        // Uses of her skill are reported by hand until the trigger is reached. She gets the
        // shorter cooldown herself, along with as many friends as the row says.
        for (int i = 0; i < row.NumberTrigger; i++)
            ora.EventExecuteSkill(0);
        Assert.Equal(1 + row.NumberActive, heroes.Append(ora).Count(hero => hero.HasEffect(StatusEffectType.CooldownReduce)));
    }

    [Fact]
    public void What_Sericos_moths_ate_comes_back()
    {
        var (serico, friend) = (
            field.Hero(3019, skills: [1], stats: (StatType.MoveSpeed, 0)),
            field.Hero(5, new(-1, 0), [], (StatType.MoveSpeed, 0))
        );
        CharacterModel[] foes = [field.Foe(0.7f), field.Foe(2)];
        var row = Row<Hero3019Skill1Config>(serico);
        friend.SetCurrentHp(100, DamageSource.FromCheat);
        field.Until(() => foes.All(foe => foe.IsInBlockBuff));
        // Each foe from whom the moths eat heals the friend once, so two foes give twice the
        // percent on top of his 100.
        Assert.Equal(100 + 2 * row.HealAtkPercent, friend.CurrentHp, 0.01f);
        // Outside the swarm the foe can have buffs again at once, but stays slower for a while
        // longer.
        foes[1].Character!.SetPositionUnit(new(9, 0));
        field.Host.Run(0.1f);
        Assert.Equal((true, false), (foes[0].IsInBlockBuff, foes[1].IsInBlockBuff));
        Assert.True(foes[1].GetTotalStatValue(StatType.AttackSpeed) < 1);
        field.Host.Run(row.SkillDuration + row.DebuffDuration);
        Assert.All(foes, foe => Assert.Equal((false, 1f), (foe.IsInBlockBuff, foe.GetTotalStatValue(StatType.AttackSpeed))));
        // The moths only weaken and heal. A hit by this skill would be one too many.
        Assert.DoesNotContain(field.Hits, hit => hit.Source == From(1));
    }

    [Fact]
    public void Mages_read_by_Sericos_lamp()
    {
        var (serico, mage) = (field.Hero(3019, skills: [4], stats: (StatType.MoveSpeed, 0)), field.Hero(3009, new(-1, 0), []));
        CharacterModel[] foes = [field.Foe(3), field.Foe(3, 0.5f), field.Foe(9)];
        // He can't be rooted, but he gives light to read by.
        foes[1].Interactable!.GetAffectStatus(new BlockApplyEffectModel(null, foes[1], [StatusEffectType.Root], 60));
        var row = Row<Hero3019Skill4Config>(serico);
        field.Until(() => foes[0].HasEffect(StatusEffectType.Root));
        // Two foes stand in the light. The one who can't be rooted counts too, and the sum is held
        // at the row's maximum.
        float each = Math.Min(2 * row.StackBuffPercent, row.MaxStackBuffPercent);
        // The hero's class comes from the data. Were this one no mage there, the bonus must pass
        // him by.
        Assert.Equal(mage.ClassHero == UnitClass.Mage ? 100 + each : 100, mage.GetTotalStatValue(StatType.Damage), 0.01f);
        // Whoever steps into the light later is held like those who were there from the start.
        foes[2].Character!.SetPositionUnit(new(3, -0.5f));
        field.Host.Run(0.1f);
        Assert.True(foes[2].HasEffect(StatusEffectType.Root));
    }

    [Fact]
    public void Stags_run_over_everybody_from_his_side()
    {
        var hartwin = field.Hero(3021, skills: [1], stats: (StatType.MoveSpeed, 0));
        CharacterModel[] foes = [field.Foe(3), field.Foe(4, 0.5f)];
        var row = Row<Hero3021Skill1Config>(hartwin);
        field.Until(() => field.HitsFrom(From(1)).Count > 0);
        Assert.True(field.Hits[0].Target.IsInBlockHeal);
        field.Host.Run(6);
        var hits = field.HitsFrom(From(1));
        Assert.All(hits, hit => Assert.Equal(row.BonusDmgPercent, hit.Damage, 0.01f));
        // The herd runs over each foe several times, at full damage every time. The one standing
        // half a unit aside gets his share too.
        Assert.All(foes, foe => Assert.InRange(hits.Count(hit => hit.Target == foe), 5, 15));
    }

    [Fact]
    public void Hartwins_lamp_turns_and_puts_out_who_flickers()
    {
        var hartwin = field.Hero(3021, skills: [4], stats: (StatType.MoveSpeed, 0));
        // Seen from the hero the two stand at a right angle, so the lamp can reach the second only
        // by turning.
        CharacterModel first = field.Foe(3),
            weak = field.Foe(0, 3);
        var row = Row<Hero3021Skill4Config>(hartwin);
        field.Host.Run(0.5f);
        hartwin.SetCurrentTarget(first);
        // Uses of a skill are reported by hand until there are enough of them to light the lamp.
        for (int i = 0; i < row.Stack; i++)
            hartwin.EventExecuteSkill(0);
        field.Until(() => field.HitsFrom(From(4)).Count > 0, 3);
        // Dividing by 200 puts him at half the threshold: if that were 10 percent, he would have 5
        // percent of his health left.
        weak.SetCurrentHp(weak.MaxHp * row.InstantKillPercent / 200, DamageSource.FromCheat);
        // With the first foe out of the way, only the light that has turned can be what puts out
        // the weak one, and it has to do so within its lifetime.
        first.Character!.SetPositionUnit(new(20, 0));
        field.Until(() => weak.IsDead, row.LifeTime);
        field.Host.Run(row.LifeTime + 1);
        int hits = field.Hits.Count(hit => hit.Source == From(4));
        // The foe is put back where the lamp first caught him. By now it is out, so the count must
        // not grow.
        first.Character.SetPositionUnit(new(3, 0));
        field.Host.Run(2);
        Assert.Equal(hits, field.Hits.Count(hit => hit.Source == From(4)));
    }

    [Fact]
    public void Hartwin_is_back_where_he_was_before_he_rests()
    {
        var hartwin = field.Hero(3021, skills: [3]);
        field.Foe(4);
        field.Until(() => field.HitsFrom(From(3)).Count > 0);
        Assert.True(hartwin.PosWorld.X > 2);
        var home = hartwin.SkillModels![0];
        field.Until(() => !hartwin.IsPlayingSkill);
        // He comes back as part of the skill, so he is near his start by the time it ends. The
        // cooldown begins only then and is still almost whole.
        Assert.InRange(hartwin.PosWorld.X, -0.1f, 1);
        Assert.Equal(home.Cooldown, home.CurrentCooldown, 0.1f);
    }

    [Fact]
    public void Hartwin_may_leap_again_when_he_is_called_away_before_he_lands()
    {
        var hartwin = field.Hero(3021, skills: [3]);
        field.Foe(4);
        field.Until(() => hartwin.IsPlayingSkill);
        // Called off before he has hit anybody, the leap costs him nothing. Called off after the
        // hit, it counts as used.
        Skill<Hero3021Skill3>(hartwin).CancelSkill();
        Assert.True(hartwin.SkillModels![0].IsReady);
        field.Until(() => field.HitsFrom(From(3)).Count > 0);
        Skill<Hero3021Skill3>(hartwin).CancelSkill();
        Assert.False(hartwin.SkillModels![0].IsReady);
    }

    [Fact]
    public void Nobody_takes_a_wolf_his_strength()
    {
        var ulvo = field.Hero(3022, skills: [1]);
        field.Foe(1);
        field.Until(() => ulvo.Character!.Form != null);
        float strength = ulvo.GetTotalStatValue(StatType.Damage);
        // Keeping buffs off would strip ordinary ones. The strength that belongs to his other form
        // has to stay as it was.
        ulvo.StartBlockBuff();
        Assert.Equal((true, strength), (strength > 100, ulvo.GetTotalStatValue(StatType.Damage)));
    }

    [Fact]
    public void Ulvos_bow_tie_sits_as_long_as_told()
    {
        var ulvo = field.Hero(3022, skills: [3], stats: [(StatType.AttackSpeed, 3), (StatType.MoveSpeed, 0)]);
        field.Foe(0.7f);
        var row = Row<Hero3022Skill3Config>(ulvo);
        field.Until(() => ulvo.GetTotalStatValue(StatType.AttackSpeed) > 3);
        // The fight goes on at three attacks a second all the while. Even so the effect lasts no
        // longer than its duration and the largest extension together: it is there 0.1 seconds
        // before that and gone 0.1 after.
        field.Host.Run(row.Duration + row.TimeExtendMax - 0.1f);
        Assert.True(ulvo.GetTotalStatValue(StatType.AttackSpeed) > 3);
        field.Host.Run(0.2f);
        Assert.Equal(3, ulvo.GetTotalStatValue(StatType.AttackSpeed));
    }

    [Fact]
    public void Tuska_falls_only_the_second_time()
    {
        var tuska = field.Hero(3023, skills: [4], stats: (StatType.MoveSpeed, 0));
        var foe = field.Foe(1);
        var row = Row<Hero3023Skill4Config>(tuska);
        field.Host.Run(0.1f);
        // The second deadly blow comes before she has changed, and must not kill her in that gap.
        Strike(tuska, 1e6f, foe);
        Strike(tuska, 1e6f, foe);
        Assert.False(tuska.IsDead);
        field.Until(() => tuska.Character!.Form != null, 3);
        Assert.True(foe.HasEffect(StatusEffectType.Freeze));
        Assert.Equal(
            (1000 * (1 + row.BaseStatBuffPercent / 100), 100 + row.BaseStatBuffPercent),
            (tuska.MaxHp, MathF.Round(tuska.GetTotalStatValue(StatType.Damage), 2))
        );
        // She was held at 1 health and gains what her maximum gained. With a buff of 50 percent
        // the maximum is 1500 and she has 501.
        Assert.Equal(1 + tuska.MaxHp - 1000, tuska.CurrentHp, 0.1f);
        // When the form ends her maximum falls back to 1000, which must not kill her. The next
        // deadly blow does.
        field.Host.Run(row.TransformDuration + 0.1f);
        Assert.Equal((null, 1000f, false), (tuska.Character!.Form, tuska.MaxHp, tuska.IsDead));
        Strike(tuska, 1e6f, foe);
        Assert.True(tuska.IsDead);
    }

    [Fact]
    public void Enough_pushes_wake_Tuskas_family()
    {
        // A health of 10,000 makes one percent worth 100, which is the factor in the last line.
        var (tuska, friend) = (field.Hero(3023, skills: [2], stats: [(StatType.Health, 10_000)]), field.Hero(5, new(-1, 0), []));
        var foe = field.Foe(20);
        var row = Row<Hero3023Skill2Config>(tuska);
        field.Host.Run(0.1f);
        for (int i = 0; i < row.StackTrigger; i++)
        {
            // Checked before every push, so the shield can't come too early: it has to appear with
            // the last one.
            Assert.Equal(0, friend.ShieldCache);
            Strike(tuska, 1, foe);
        }
        Assert.Equal(100 * row.ShieldPercent, friend.ShieldCache, 0.1f);
    }

    [Fact]
    public void Lotta_walks_until_her_cat_is_back()
    {
        var (lotta, friend) = (
            field.Hero(3024, skills: [1], stats: (StatType.MoveSpeed, 0)),
            field.Hero(5, new(-1, 0), [], (StatType.MoveSpeed, 0))
        );
        field.Foe(3);
        var row = Row<Hero3024Skill1Config>(lotta);
        var skill = lotta.SkillModels![0];
        field.Until(() => lotta.Character!.Form != null);
        var cat = Assert.Single(field.Called);
        Assert.Equal(10 * row.StatPercent, cat.MaxHp, 0.01f);
        friend.StartBlockBuff();
        // Which gift the friend gets is left open, so either will do. It has to hold although
        // buffs are now kept off him.
        Assert.True(friend.HasEffect(StatusEffectType.StatBuff) || friend.ShieldCache > 0);
        field.Host.Run(row.PetDuration - 1);
        Assert.NotNull(lotta.Character!.Form);
        // As long as the cat is out the cooldown stands still at its full length. It starts to run
        // when the cat is back.
        Assert.Equal(skill.Cooldown, skill.CurrentCooldown, 0.1f);
        field.Host.Run(1.2f);
        // The cat, the form and the friend's gift all end together.
        Assert.Equal(
            (true, null, false, 0f),
            (cat.IsDead, lotta.Character.Form, friend.HasEffect(StatusEffectType.StatBuff), friend.ShieldCache)
        );
    }

    [Fact]
    public void Lottas_kittens_help_and_are_left_alone()
    {
        var (lotta, friend) = (
            field.Hero(
                3024,
                skills: [3, 4],
                stats:
                [
                    (StatType.MoveSpeed, 0),
                    (StatType.AttackMeleeRange, 0),
                    (StatType.AttackRange, 8),
                    (StatType.Resistance, 100),
                ]
            ),
            field.Hero(5, new(-1, 0), [], (StatType.MoveSpeed, 0))
        );
        var foe = field.Foe(3);
        var (cherry, jingle) = (Row<Hero3024Skill3Config>(lotta), Row<Hero3024Skill4Config>(lotta, 1));
        friend.SetCurrentHp(10, DamageSource.FromCheat);
        field.Until(() => foe.HasEffect(StatusEffectType.DmgTakenAdd));
        // Her first shot gains by its own stain already.
        float stained = cherry.BonusDmgPercent * (1 + cherry.AddDmgTakenPercent / 100);
        Assert.Contains(field.Hits, hit => MathF.Abs(hit.Damage - stained) < 0.01f);
        field.Until(() => friend.CurrentHp > 10);
        // Exactly one heal, worth the percent of a stat of 100.
        Assert.Equal(10 + jingle.HealPercent, friend.CurrentHp, 0.01f);
        Assert.All(field.Called, kitten => Assert.True(kitten.Untargetable));
    }

    [Fact]
    public void Jingle_rings_on_time_wherever_she_walks()
    {
        var (lotta, friend) = (
            field.Hero(3024, skills: [4], stats: [.. Shooter, (StatType.MoveSpeed, 3), (StatType.Resistance, 10)]),
            field.Hero(5, new(-1, 0), [])
        );
        field.Foe(5);
        var row = Row<Hero3024Skill4Config>(lotta);
        // At 1 health he has room for every heal, so each ring changes his health and is counted.
        friend.SetCurrentHp(1, DamageSource.FromCheat);
        int rings = 0;
        friend.HealthChangedEvent += _ => rings++;
        field.Until(() => field.Called.Any());
        field.Until(() => !field.Called.Any());
        // A stay of 8 seconds with a ring every 2 would make 4. Her walking about must not cost or
        // add one.
        Assert.Equal(row.PetDuration / row.Interval, rings);
    }

    [Fact]
    public void A_glass_slipper_is_sharpest_in_need()
    {
        // The item is chosen before the hero is placed. The bonus is 0.2 at full health and 0.5 at
        // half.
        field.Soulbound = 600507;
        var libello = field.Hero(3008, skills: [4]);
        field.Host.Run(0.5f);
        Assert.Equal(0.2f, libello.GetTotalStatValue(StatType.CritDamage), 0.001f);
        Strike(libello, 500);
        Assert.Equal(0.5f, libello.GetTotalStatValue(StatType.CritDamage), 0.001f);
    }

    [Fact]
    public void Nothing_sticks_to_Matroya_while_the_doll_is_thrown()
    {
        field.Soulbound = 600508;
        var (matroya, foe) = (field.Hero(3009, skills: [1], stats: (StatType.MoveSpeed, 0)), field.Foe(3));
        field.Until(() => matroya.IsPlayingSkill);
        // Null means that the stun was kept off. The same stun takes hold as soon as the skill is
        // over.
        Assert.Null(matroya.Interactable!.GetAffectStatus(new StunEffectModel(foe, matroya, 1)));
        field.Until(() => !matroya.IsPlayingSkill);
        field.Host.Run(0.1f);
        Assert.NotNull(matroya.Interactable.GetAffectStatus(new StunEffectModel(foe, matroya, 1)));
    }

    [Fact]
    public void Wallops_ring_makes_him_harder_among_foes()
    {
        field.Soulbound = 600515;
        var wallop = field.Hero(
            3016,
            skills: [4],
            stats: [(StatType.MoveSpeed, 0), (StatType.Armor, 100), (StatType.Resistance, 100)]
        );
        field.Foe(1);
        field.Foe(1.5f);
        field.Host.Run(0.5f);
        // The third foe arrives later, so the figures are read after the crowd around him has
        // changed. Both stats are then 15 above their 100.
        field.Foe(2);
        field.Host.Run(0.5f);
        Assert.Equal(
            (115f, 115f),
            (
                MathF.Round(wallop.GetTotalStatValue(StatType.Armor), 2),
                MathF.Round(wallop.GetTotalStatValue(StatType.Resistance), 2)
            )
        );
    }

    /// <summary>
    /// The first row goes without an item and shows that the extra shield comes from it.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(600523, 200)]
    public void Lottas_cat_likes_its_mouse(int item, float shield)
    {
        field.Soulbound = item;
        var lotta = field.Hero(3024, skills: [1], stats: (StatType.MoveSpeed, 0));
        field.Foe(3);
        field.Until(() => lotta.Character!.Form != null);
        var cat = field.Called.Single();
        // What the reels gave comes on top, and is the same for her.
        Assert.Equal(shield, cat.ShieldCache - lotta.ShieldCache, 0.01f);
    }
}
