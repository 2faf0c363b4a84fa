/*
 * Plays single skills of heroes 3001 to 3007 on a simulated field and checks the outcome against
 * the config rows, so a change of balance data does not break the tests. A test makes heroes with
 * chosen skill numbers and stats, places foes, then advances time by Host.Run or by Until, which
 * waits for a condition. What happened is read from the hits the field records, from stats and
 * effects on the models, or from events counted by the test. Row and Skill fetch the config row
 * and the live skill of a hero, and Strike deals damage directly. Heroes have 1000 health and 100
 * Damage unless a test sets otherwise, which many expected numbers rely on.
 */
using Emberhold.Units;
using Emberhold.Units.Heroes;
using Emberhold.Units.States;
using static Emberhold.Tests.SkillField;

namespace Emberhold.Tests;

/// <summary>What is special about each of the Legendary heroes up to Flambert.</summary>
public sealed class LegendaryHeroTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so hits, teams and time on this
    /// field start afresh, and Dispose ends it after the case.
    /// </summary>
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    [Fact]
    public void Imara_is_hardest_on_the_weak_and_never_misses_in_her_chair()
    {
        // Set before the hero is made, because the field hands the item to heroes created
        // afterwards. Chuffer's test below puts it back to 0 before it adds a friend.
        field.Soulbound = 600500;
        field.Hero(3001, skills: [1], stats: [(StatType.CritDamage, 0.5f), .. Shooter]);
        CharacterModel[] foes = [field.Foe(3, health: 10_000), field.Foe(3, 0.5f, health: 10_000)];
        // Takes 9000 of 10,000 health, so this foe is the weak one with a tenth left while the
        // other is untouched.
        Strike(foes[1], 9000);
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_1).Count == 2);
        // ToDictionary throws on a repeated key, so this line also fails if both hits landed on
        // the same foe.
        var damage = field.HitsFrom(DamageSource.FromSkill_1).ToDictionary(hit => hit.Target, hit => hit.Damage);
        float once = Row<Hero3001Skill1Config>(Team.Leader!).BonusAttackPercent * 1.5f;
        // The full foe takes the plain amount and the weakened one exactly double, within one and
        // the same cast.
        Assert.Equal((once, 2 * once), (damage[foes[0]], damage[foes[1]]));
        Assert.True(foes[1].GetTotalStatValue(StatType.MoveSpeed) <= foes[0].GetTotalStatValue(StatType.MoveSpeed));
    }

    [Fact]
    public void Imara_roars_for_those_who_are_there_and_it_outlives_her()
    {
        CharacterModel imara = field.Hero(3001, skills: [4]),
            friend = field.Hero(5, new(1, 0), []);
        // The roar is bracketed in time: at 1.5 seconds the friend still has his plain 100 Damage,
        // at 2.5 he must have the bonus. The first check shows that the buff does not come merely
        // from standing beside her.
        field.Host.Run(1.5f);
        Assert.Equal(100, friend.GetTotalStatValue(StatType.Damage));
        field.Host.Run(1);
        float roared = 100 + Row<Hero3001Skill4Config>(imara).AttackIncreasePercent;
        Assert.Equal(roared, friend.GetTotalStatValue(StatType.Damage), 0.01f);
        // 5000 is far above her 1000 health, so she falls, and the friend's bonus must not go with
        // her.
        Strike(imara, 5000);
        Assert.Equal(roared, friend.GetTotalStatValue(StatType.Damage), 0.01f);
    }

    [Fact]
    public void Vitraldas_second_pane_is_not_wasted_on_a_deadly_hit()
    {
        // With a Resistance of 100, a percentage of it is the same number in points, so the config
        // value can be compared with the shield directly.
        var vitralda = field.Hero(3002, skills: [3], stats: (StatType.Resistance, 100));
        field.Host.Run(0.1f);
        // The deadly hit comes after the first pane is up. The short runs around it give the skill
        // time to react to the fall and to the revive.
        Strike(vitralda, 5000);
        field.Host.Run(0.1f);
        vitralda.ReviveCharacter(0.2f);
        field.Host.Run(0.1f);
        // Exactly one pane's worth is expected after the revive: zero would mean the second was
        // spent on the deadly hit, and twice the amount would mean that they pile up.
        Assert.Equal(Row<Hero3002Skill3Config>(vitralda).BonusShieldPercent, vitralda.ShieldCache, 0.01f);
    }

    [Fact]
    public void Vitraldas_light_adds_up_until_it_stuns()
    {
        var vitralda = field.Hero(3002, skills: [4], stats: Shooter);
        var foe = field.Foe(4);
        int hitsToStun = 0;
        // Only the first stun is recorded, as the check for 0 keeps later ones from overwriting
        // the count. The event comes in the middle of a hit, so the number read here lacks the
        // very hit that stuns.
        foe.EffectImpactedEvent += type =>
        {
            if (type == StatusEffectType.Stun && hitsToStun == 0)
                hitsToStun = field.HitsFrom(DamageSource.FromRangeAttack).Count;
        };
        field.Until(() => hitsToStun > 0);
        // The foe feels it before anybody notes the hit.
        Assert.Equal(Row<Hero3002Skill4Config>(vitralda).StackTrigger, hitsToStun + 1);
        Assert.True(foe.HasEffect(StatusEffectType.Burn));
    }

    [Fact]
    public void Tern_rests_after_the_last_arrow_and_less_for_each_one_who_falls()
    {
        var tern = field.Hero(3003, skills: [1], stats: Shooter);
        var row = Row<Hero3003Skill1Config>(tern);
        var skill = tern.SkillModels![0];
        // The first foe has 50 health and dies from its first arrow, while the other two live
        // through the volley. That gives exactly one fall to shorten the rest.
        CharacterModel[] foes = [field.Foe(3, health: 50), field.Foe(5), field.Foe(7)];
        field.Until(() => !skill.IsReady);
        // One foe fell, so ReduceCooldown is taken off once. The tolerance covers the time that
        // passes in the step in which the cooldown begins.
        Assert.Equal(row.Cooldown - row.ReduceCooldown, skill.CurrentCooldown, 0.1f);
        // Arrows may still be in flight when the cooldown starts, so they get a second to land
        // before they are counted.
        field.Host.Run(1);
        var arrows = field.HitsFrom(DamageSource.FromSkill_1);
        // The fallen foe was hit once and gets no further arrows, while the survivors take
        // NumberAttack each.
        Assert.Equal([1, row.NumberAttack, row.NumberAttack], foes.Select(foe => arrows.Count(hit => hit.Target == foe)));
    }

    [Fact]
    public void Tern_needs_no_rest_from_arrows_for_which_nobody_was_left()
    {
        var tern = field.Hero(3003, skills: [1], stats: Shooter);
        field.Foe(3);
        // The room has to be cleared in mid-volley. Before it there would be no cooldown to avoid,
        // and after it the rest would already have begun.
        field.Until(() => Skill<Hero3003Skill1>(tern).IsInVolley);
        Skill<Hero3003Skill1>(tern).HandleLabyrinthClearRoom();
        // So long she would wait after a break.
        Assert.Equal(0, tern.SkillModels![0].CurrentCooldown);
    }

    [Fact]
    public void One_shot_in_four_of_Terns_brings_two_more()
    {
        var tern = field.Hero(3003, skills: [2], stats: Shooter);
        CharacterModel[] foes = [field.Foe(3), field.Foe(5), field.Foe(7)];
        var row = Row<Hero3003Skill2Config>(tern);
        int attacks = 0;
        tern.OnAttack += _ => attacks++;
        // Waits for exactly two triggers. Attacks are counted by event and not by hits, since an
        // arrow that has been shot may not have landed yet.
        field.Until(() => attacks == 2 * row.NumberAttackTrigger);
        field.Host.Run(1.3f);
        // Two triggers make six extra hits, three per trigger, spread evenly over the three foes.
        // The run before is long enough for the last arrows to land, and a third trigger within it
        // would push the count above six.
        Assert.Equal(6, field.HitsFrom(DamageSource.FromSkill_2).Count);
        Assert.Equal([2, 2, 2], foes.Select(foe => field.HitsFrom(DamageSource.FromSkill_2).Count(hit => hit.Target == foe)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rhona_puts_them_out_unless_they_are_bosses(bool isBoss)
    {
        var rhona = field.Hero(3004, skills: [2], stats: (StatType.AttackSpeed, 6));
        // A health of 1e9 rules out that ordinary blows kill the foe, so a death can only come
        // from the skill.
        var foe = field.Foe(0.7f, isBoss: isBoss, health: 1e9f);
        field.Until(() => foe.IsDead || field.HitsFrom(DamageSource.FromPassive).Count > 0, 600);
        Assert.Equal(!isBoss, foe.IsDead);
        // A boss loses a share of his health instead of his life: 1e7 is one percent of 1e9,
        // multiplied by the percentage in the row. The tolerance of 1e4 allows for float rounding
        // at this size.
        if (isBoss)
            Assert.Equal(
                1e7f * Row<Hero3004Skill2Config>(rhona).BossDamagePercent,
                field.HitsFrom(DamageSource.FromPassive)[0].Damage,
                1e4f
            );
    }

    [Fact]
    public void Rhona_is_quicker_in_company()
    {
        CharacterModel rhona = field.Hero(3004, skills: [3]),
            friend = field.Hero(5, new(1, 0), []),
            late = field.Hero(6, new(2, 0), []);
        // The row holds whole percents, while AttackSpeed is a factor around 1, hence the division
        // by 100.
        float each = Row<Hero3004Skill3Config>(rhona).AttackSpeedBuffPercent / 100f;
        // Runs a moment first so that the skill can recount the living. The bonus is linear in the
        // number of others and does not include Rhona herself.
        void IsAsQuickAs(int others)
        {
            field.Host.Run(0.1f);
            Assert.Equal(1 + others * each, rhona.GetTotalStatValue(StatType.AttackSpeed), 0.001f);
        }
        IsAsQuickAs(2);
        Strike(friend, 5000);
        Strike(late, 5000);
        // Both friends fell, so the speed must be back at exactly 1. The revive that follows shows
        // that the count goes up again as well as down.
        IsAsQuickAs(0);
        friend.ReviveCharacter(1);
        IsAsQuickAs(1);
    }

    [Fact]
    public void Calenda_gets_up_once_and_then_goes_once()
    {
        field.Soulbound = 600504;
        CharacterModel calenda = field.Hero(3005, skills: [4], stats: (StatType.AttackMeleeRange, 8)),
            foe = field.Foe(1);
        var row = Row<Hero3005Skill4Config>(calenda);
        int deaths = 0,
            kills = 0;
        // Two counters, because her end by time and her end by a foe differ: both are deaths, but
        // only the second is credited to the foe as a kill.
        calenda.OnGetKilled += _ => deaths++;
        foe.OnKillTarget += _ => kills++;
        field.Host.Run(0.2f);
        Strike(calenda, 5000, foe);
        // The deadly strike neither takes her off the active team nor raises the death event, so
        // the battle is not lost while she lies there.
        Assert.Equal((1, 0), (Team.NumberHeroActive, deaths));
        // The form may be set while the rising skill is still playing, so both conditions are
        // awaited before she is struck again.
        field.Until(() => calenda.Character!.Form != null && !calenda.IsPlayingSkill, 5);
        Assert.Equal("3005-risen", calenda.OwnerTransform!.GetInChildren<FigurePlayer>()!.Look);
        // A second deadly strike while she is risen must not end her; only the time does.
        Strike(calenda, 5000, foe);
        // Clears earlier hits so that the check for more than 100 damage, her plain Damage, sees
        // only blows from the risen form.
        field.Hits.Clear();
        field.Host.Run(row.Duration - 0.5f);
        Assert.Contains(field.Hits, hit => hit.Damage > 100);
        Assert.Equal("3005-risen", calenda.OwnerTransform!.GetInChildren<FigurePlayer>()!.Look);
        Assert.False(calenda.IsDead);
        field.Host.Run(1);
        // Her time has run out: one death, yet no kill for the foe although he struck her twice.
        Assert.Equal((true, 1, 0), (calenda.IsDead, deaths, kills));

        calenda.ReviveCharacter(1);
        field.Host.Run(1);
        Assert.Null(calenda.Character!.Form);
        // The rising is spent even after a revive, so this strike kills at once and now counts for
        // the foe.
        Strike(calenda, 5000, foe);
        Assert.Equal((true, 2, 1), (calenda.IsDead, deaths, kills));
    }

    [Theory]
    [InlineData(0.5f)] // while she lies there
    [InlineData(3)] // while she fights on
    public void Calenda_takes_no_borrowed_time_into_the_next_room(float after)
    {
        var calenda = field.Hero(3005, skills: [4]);
        int deaths = 0;
        calenda.OnGetKilled += _ => deaths++;
        field.Host.Run(0.2f);
        Strike(calenda, 5000);
        field.Host.Run(after);
        // In both phases she is not dead yet and no death has been told, so clearing the room is
        // what has to settle it, and only once.
        Assert.False(calenda.IsDead);
        Skill<Hero3005Skill4>(calenda).HandleLabyrinthClearRoom();
        field.Host.Run(5);
        Assert.Equal((true, 1), (calenda.IsDead, deaths));
    }

    [Fact]
    public void Who_goes_out_before_her_candle_leaves_her_the_rest_and_a_pup()
    {
        var calenda = field.Hero(3005, skills: [2, 3], stats: [(StatType.Resistance, 1000), .. Shooter]);
        var foe = field.Foe(3);
        var row = Row<Hero3005Skill2Config>(calenda);
        // The foe must carry the mark when it falls, otherwise neither the healing nor the pup
        // would follow.
        field.Until(() => foe.HasMarkEffect(MarkType.Mark3005));
        Strike(calenda, 900);
        Strike(foe, 1e6f);
        // The strike left her 100 of 1000 health. Ten times the percentage is that share of 1000.
        Assert.Equal(100 + 10 * row.OwnerDamageBuffPercent, calenda.CurrentHp, 0.1f);
        field.Host.Run(1.5f);
        var pup = Assert.Single(Team.GetAllTeamActive(TeamType.Ally).OfType<HeroPetModel>());
        // The pup appears about where the marked foe stood, at x = 3, with some room for steps
        // taken in the meantime.
        Assert.Equal(3, pup.PosWorld.X, 1f);
    }

    [Fact]
    public void Calendas_guests_take_their_neighbours_along()
    {
        var calenda = field.Hero(3005, skills: [1], stats: [(StatType.Resistance, 1000), .. Shooter]);
        var row = Row<Hero3005Skill1Config>(calenda);
        // The near pair has 10 health and falls quickly. The far pair stands 1.5 beyond
        // SkillRange, so a skill hit on it has to come by way of the fallen.
        CharacterModel[] foes =
        [
            field.Foe(4, health: 10),
            field.Foe(4, 1, health: 10),
            field.Foe(row.SkillRange + 1.5f),
            field.Foe(row.SkillRange + 1.5f, 1),
        ];
        field.Until(() => foes[0].IsDead);
        field.Host.Run(1.5f);
        // The filter on MaxHp leaves out the near pair, so the sets compare only which far foes
        // were reached. The count below then limits the hits over all targets.
        Assert.Equal(
            foes.Skip(2).ToHashSet(),
            field.HitsFrom(DamageSource.FromSkill_1).Where(hit => hit.Target.MaxHp > 10).Select(hit => hit.Target).ToHashSet()
        );
        Assert.Equal(4, field.HitsFrom(DamageSource.FromSkill_1).Count);
    }

    [Fact]
    public void Chuffers_steam_adds_up_for_everybody()
    {
        field.Soulbound = 600505;
        var chuffer = field.Hero(3006, skills: [1]);
        // Reset so that the friend is made without the item and gains only through Chuffer.
        field.Soulbound = 0;
        var friend = field.Hero(5, new(-2, 0), []);
        field.Foe(0.8f);
        field.Foe(-0.8f);
        field.Foe(0, 0.8f);
        var row = Row<Hero3006Skill1Config>(chuffer);
        field.Until(() => friend.GetTotalStatValue(StatType.Damage) > 100);
        // Three foes stand close around him, so the buff is added three times, each raised by half
        // through the item.
        Assert.Equal(100 + 3 * 1.5f * row.DamageBuff, friend.GetTotalStatValue(StatType.Damage), 0.01f);
        // Lets the skill go again without the wait, to drive the sum up to its limit. The limit is
        // raised by half as well.
        chuffer.SkillModels![0].CurrentCooldown = 0;
        field.Host.Run(3);
        Assert.Equal(100 + 1.5f * row.MaxBuffValue, friend.GetTotalStatValue(StatType.Damage), 0.01f);
        Strike(friend, 5000);
        friend.ReviveCharacter(1);
        // This buff is lost on falling, unlike the one in the next test.
        Assert.Equal(100, friend.GetTotalStatValue(StatType.Damage));
    }

    /// <summary>Somebody who blocks buffs has it too, and whoever falls has it again when he is woken.</summary>
    [Fact]
    public void What_Chuffer_has_given_stays_when_he_is_gone()
    {
        CharacterModel chuffer = field.Hero(3006, skills: [3], stats: (StatType.Health, 1e6f)),
            friend = field.Hero(5, new(-2, 0), []);
        // The block is in place before the first buff arrives, so a positive value below proves
        // that this gift gets past it.
        friend.StartBlockBuff();
        field.Host.Run(3);
        float crit = friend.GetTotalStatValue(StatType.CritDamage);
        Assert.True(crit > 0);
        // Both fall, the giver first and for good. The friend's value is then compared exactly
        // with the one read before.
        Strike(chuffer, 1e9f);
        Strike(friend, 1e9f);
        field.Host.Run(1);
        friend.ReviveCharacter(1);
        field.Host.Run(1);
        Assert.Equal(crit, friend.GetTotalStatValue(StatType.CritDamage));
    }

    [Fact]
    public void Chuffer_lets_off_steam_after_enough_hits()
    {
        // Damage 0 keeps his own blows from mattering, and Armor 100 makes a percentage of armor
        // equal to the damage expected at the end.
        CharacterModel chuffer = field.Hero(3006, skills: [4], stats: [(StatType.Armor, 100), (StatType.Damage, 0)]),
            foe = field.Foe(0.8f);
        var row = Row<Hero3006Skill4Config>(chuffer);
        field.Host.Run(0.1f);
        // Starts at 1, so the hits stop one short of the trigger.
        for (int i = 1; i < row.NumberAttackTrigger; i++)
            Strike(chuffer, 1, foe, DamageSource.FromMeleeAttack);
        // A hit that also carries a skill flag does not count, even though it is melee. If it did,
        // it would be the last one needed and steam would follow within the next two seconds.
        Strike(chuffer, 1, foe, DamageSource.FromMeleeAttack | DamageSource.FromSkill_1);
        field.Host.Run(2);
        Assert.Empty(field.HitsFrom(DamageSource.FromSkill_4));
        // A plain ranged hit does count and completes the number.
        Strike(chuffer, 1, foe, DamageSource.FromRangeAttack);
        field.Host.Run(3);
        Assert.Equal(row.BonusDamageBaseArmorPercent, Assert.Single(field.HitsFrom(DamageSource.FromSkill_4)).Damage, 0.01f);
    }

    [Fact]
    public void Flambert_is_a_dragon_who_only_breathes()
    {
        var flambert = field.Hero(3007, skills: [1], stats: [.. Shooter, (StatType.Resistance, 100), (StatType.MoveSpeed, 3)]);
        // Two foes stand ahead within reach of the breath and one stands behind, who must stay
        // unhurt.
        CharacterModel[] foes = [field.Foe(2), field.Foe(2, 0.5f), field.Foe(-3)];
        var row = Row<Hero3007Skill1Config>(flambert);
        field.Until(() => flambert.Character!.Form != null);
        // Half a second into the form the hits are cleared. The next run ends 0.3 seconds before
        // Duration is over, so all checks up to the last run fall within the form.
        field.Host.Run(0.5f);
        field.Hits.Clear();
        // A short walk shows that the form does not root him; the range on Y below checks that he
        // got there.
        flambert.StartMovePathNav(new(0, 0.3f));
        field.Host.Run(row.Duration - 0.8f);
        Assert.NotNull(flambert.Character!.Form);
        Assert.InRange(flambert.PosWorld.Y, 0.15f, 0.35f);
        Assert.Empty(field.HitsFrom(DamageSource.FromRangeAttack));
        // Four breaths in the measured time, each reaching both foes ahead.
        Assert.Equal(4 * 2, field.HitsFrom(DamageSource.FromSkill_1).Count);
        Assert.DoesNotContain(field.Hits, hit => hit.Target == foes[2]);
        field.Host.Run(2);
        Assert.Null(flambert.Character.Form);
        // The list had no ranged hits at the check above, so those found here came after he turned
        // back.
        Assert.NotEmpty(field.HitsFrom(DamageSource.FromRangeAttack));
    }

    [Fact]
    public void Flamberts_friends_are_too_hot_to_touch_only_while_it_lasts()
    {
        CharacterModel flambert = field.Hero(3007, skills: [3], stats: Shooter),
            friend = field.Hero(5, new(1, 1), []),
            foe = field.Foe(4);
        field.Until(() => friend.HasEffect(StatusEffectType.DmgTakenSub));
        // Damage from burning does not set the striker alight, while the melee blow that follows
        // does. Without this rule burns could answer one another.
        Strike(friend, 1, foe, DamageSource.FromBurn);
        Assert.False(foe.HasEffect(StatusEffectType.Burn));
        Strike(friend, 1, foe, DamageSource.FromMeleeAttack);
        Assert.True(foe.HasEffect(StatusEffectType.Burn));
        // Long enough for both the protection and the burn laid on the foe before to end;
        // otherwise the last check would see the old burn.
        field.Host.Run(Row<Hero3007Skill3Config>(flambert).ShieldDuration + 0.5f);
        Strike(friend, 1, foe, DamageSource.FromMeleeAttack);
        Assert.False(foe.HasEffect(StatusEffectType.Burn));
    }

    [Fact]
    public void After_a_few_attacks_Flambert_serves_everybody()
    {
        CharacterModel flambert = field.Hero(3007, skills: [4], stats: [(StatType.Resistance, 100), .. Shooter]),
            friend = field.Hero(5, new(-3, 1), [], [(StatType.Health, 5000)]);
        field.Foe(4);
        field.Foe(4, 0.5f);
        var row = Row<Hero3007Skill4Config>(flambert);
        // Leaves the friend 100 of 5000 health, with ample room for the healing to show in full.
        Strike(friend, 4900);
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_4).Count == 2);
        // Compared by equality, so a hit whose source carries further flags is not taken for a
        // plain attack.
        Assert.Equal(row.NumberAttack, field.Hits.Count(hit => hit.Source == DamageSource.FromRangeAttack));
        // Healed twice, as there were two skill hits. With a Resistance of 100 the percentage
        // reads as points.
        Assert.Equal(100 + 2 * row.RegenHPBaseMagicRes, friend.CurrentHp, 0.01f);
    }
}
