/*
 * Puts status effects on a hero and an enemy and checks what they change, how long they last and
 * that nothing stays behind. A test hands a model to the target's Interactable, which answers with
 * the running effect or with null when it refuses, and then lets simulated time pass through the
 * field's host. The constructor sets the effect table, the game state and the two units first,
 * because the expected numbers rest on them. Traits turns a unit's condition into text, so that
 * before and after can be compared in one step.
 */
using System.Numerics;
using System.Reflection;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.States;

namespace Emberhold.Tests;

/// <summary>What a unit takes on, for how long, and that it is as before when all is over.</summary>
public sealed class EffectTests : IDisposable
{
    private readonly Field field = new();
    private readonly CharacterModel sender,
        unit;

    public EffectTests()
    {
        // These numbers feed the expected results: DmgAtkBurn = 25, for example, makes a burn from
        // a sender with 100 damage take 25 health a tick.
        Tables.Set(
            new EffectDebuffConfig
            {
                EffectConfig = new()
                {
                    DmgAtkPoison = 10,
                    AspdReducePoison = 33.3f,
                    MoveReducePoison = 12.5f,
                    DmgAtkBleed = 30,
                    AspdReduceBleed = 20,
                    DmgAtkBurn = 25,
                    BlindMissChance = 100,
                },
            }
        );
        Battle.GameState = GameState.Playing;
        (sender, unit) = (field.Enemy(new(3, 0)), field.Hero());
        // Below full health there is room for heals as well as hits; the health expected in later
        // tests is counted from this 500.
        unit.SetCurrentHp(500, DamageSource.FromCheat);
    }

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Kinds holds makers instead of models, so each call gives a fresh model with its own sender,
    /// target and time.
    /// </summary>
    private delegate StatusEffectModel Maker(CharacterModel? sender, CharacterModel target, float seconds);

    /// <summary>Every kind, with numbers that make it do something.</summary>
    private static readonly Maker[] Kinds =
    [
        (s, t, d) => new StunEffectModel(s, t, d),
        (s, t, d) => new KnockBackEffectModel(s, t, new(0, 0.5f), d),
        (s, t, d) => new RootEffectModel(s, t, d),
        (s, t, d) => new FreezeEffectModel(s, t, d),
        (s, t, d) => new SilentEffectModel(s, t, d),
        (s, t, d) => new EnchantEffectModel(s, t, d),
        (s, t, d) => new BlindEffectModel(s, t, d),
        (s, t, d) => new BleedEffectModel(s, t, d),
        (s, t, d) => new BurnModel(s, t, d),
        (s, t, d) => new PoisonEffectModel(s, t, d),
        (s, t, _) => new HealEffectModel(s, t, 10),
        (s, t, d) => new RegenEffectModel(s, t, 10, d, 0.5f),
        (s, t, d) => new ReduceHealEffectModel(s, t, 0.4f, d),
        (s, t, d) => new BlockHealEffectModel(s, t, d),
        (s, t, d) => new ShieldEffectModel(s, t, 50, d),
        (s, t, d) => new DmgBlockHitCountEffectModel(s, t, DamageType.ANY, 9, d),
        (s, t, d) => new DmgBlockAllEffectModel(s, t, d),
        (s, t, d) => new ImmortalEffectModel(s, t, d),
        (s, t, d) => new BlockApplyEffectModel(s, t, [StatusEffectType.Stun], d),
        (s, t, d) => new BlockBuffEffectModel(s, t, d),
        (s, t, d) => new BlockDebuffEffectModel(s, t, d),
        (s, t, d) => new StatBuffEffectModel(s, t, 0.123f, StatType.Damage, d, StatModifyType.TotalMultiply),
        (s, t, d) => new StatDebuffEffectModel(s, t, 1 / 3f, StatType.AttackSpeed, d, StatModifyType.BaseBonus),
        (s, t, d) => new SlowEffectModel(s, t, 0.335f, d, StatModifyType.TotalMultiply),
        (s, t, d) => new DmgTakenAddEffectModel(s, t, DamageType.ANY, 0.2f, d),
        (s, t, d) => new DmgTakenSubEffectModel(s, t, DamageType.MAGIC, 0.2f, d),
        (s, t, d) => new DmgDealAddEffectModel(s, t, DamageType.ANY, 0.2f, d),
        (s, t, d) => new DmgDealSubEffectModel(s, t, DamageType.PHYSICS, 0.2f, d),
        (s, t, d) => new DmgDealSubTargetEffectModel(s!, t, DamageType.ANY, 0.2f, d),
        (s, t, d) => new DmgTakenShareEffectModel(s, t, 0.4f, d, DamageType.ANY),
        (s, t, d) => new DmgReflectEffectModel(s, t, 0.3f, d),
        (s, t, d) => new CounterEffectModel(s, t, 30, d),
        (s, t, _) => new CooldownReduceEffectModel(s, t, 2, -1),
        (s, t, _) => new CooldownExtendEffectModel(s, t, 2, -1),
        (s, t, d) => new MarkEffectModel(s, t, MarkType.Mark2006, d, 1, 3),
        (s, t, d) => new EmptyBuffEffectModel(s, t, d),
        (s, t, d) => new DebuffEmptyEffectModel(s, t, d),
        (s, t, d) => new EmptyEffectModel(s, t, d),
    ];

    /// <summary>
    /// A new StatusEffectType becomes a test case by itself and fails until Kinds has a maker for
    /// it.
    /// </summary>
    public static TheoryData<StatusEffectType> Types => [.. Enum.GetValues<StatusEffectType>().Except([StatusEffectType.None])];

    /// <summary>
    /// Leads one kind through refusal, stacking, expiry, cleansing and death, while "ended" counts
    /// how often an effect made by Apply reports its end.
    /// </summary>
    [Theory, MemberData(nameof(Types))]
    public void Every_kind_begins_blocks_stacks_and_ends_cleanly(StatusEffectType type)
    {
        // Single throws when no maker, or more than one, yields this type, so Kinds must hold
        // exactly one for each.
        var make = Kinds.Single(kind => kind(sender, unit, 1).StatusEffectType == type);
        var state = EffectHelper.GetStateType(type);
        bool isStackable = make(sender, unit, 1).IsStackable;
        int ended = 0;
        // Taken while the unit carries no effect; each later comparison expects exactly this text
        // again.
        var before = Traits();

        // Refused: by the dead, the immune, and whoever blocks its class.
        unit.IsImmune = true;
        // Immunity refuses buffs as well as debuffs, since this runs for every kind.
        Assert.Null(Apply());
        unit.IsImmune = false;
        // Blocking by type holds even against an innate effect, whereas the two blocks by class
        // below are tried with ordinary ones.
        Assert.Null(Under(new BlockApplyEffectModel(null, unit, [type], -1), isInnate: true));
        if (state == EffectStateType.IsDebuff)
            Assert.Null(Under(new BlockDebuffEffectModel(null, unit, -1)));
        if (state == EffectStateType.IsBuff)
            Assert.Null(Under(new BlockBuffEffectModel(null, unit, -1)));
        // Neither a refused effect nor a block that has been stopped may leave a stat, flag or
        // listener behind.
        Assert.Equal(before, Traits());

        // A second one stands beside the first, or in its place.
        var first = Apply()!;
        var second = Apply()!;
        // Of those that change what a unit takes, the latest of equals is enough.
        bool coexist = isStackable && type is not (StatusEffectType.DmgTakenAdd or StatusEffectType.DmgTakenSub);
        // Where the two cannot coexist, the second has already ended the first: (true, false).
        // Otherwise both still run: (false, false).
        Assert.Equal((!coexist, false), (first.HasFinished, second.HasFinished));
        first.Stop();
        // One end on either path: a replaced first has reported already and Stop must not report
        // again, while a coexisting first reports now. Refused effects have not reported at all.
        Assert.Equal(1, ended);

        // Its time begins again; then it runs out.
        var refreshed = unit.Interactable!.GetSingleAffectStatus(make(sender, unit, 1), isResetTime: true);
        // With isResetTime the running effect itself comes back and the newly made model is not
        // started beside it. That model has no FinishedEvent, so a wrongly started one would also
        // upset the count.
        Assert.Same(second, refreshed);
        // Longer than the one second that the refresh has just restarted.
        field.Host.Run(1.2f);
        Assert.True(second.HasFinished);
        Assert.Equal(2, ended);
        Assert.Empty(unit.StatusEffects);
        Assert.Equal(before, Traits());

        // A cleanse ends debuffs alone, and death ends everything.
        unit.SetCurrentHp(500, DamageSource.FromCheat);
        var cleansed = Apply()!;
        unit.ClearAllDebuffEffect();
        // A buff or neutral effect has to outlive the cleanse.
        Assert.Equal(state == EffectStateType.IsDebuff, cleansed.HasFinished);
        var last = Apply()!;
        unit.ForceDie();
        unit.Die(DamageSource.None);
        Assert.True(last.HasFinished);
        // Two more ends whatever the kind. A debuff goes with the cleanse and its successor with
        // death; any other "cleansed" is either replaced by "last" or dies together with it.
        Assert.Equal(4, ended);
        Assert.Null(Apply());
        Assert.Equal(before, Traits());

        // Makes a new model for each call and attaches the counter before applying it, so an
        // effect that ends at once is counted too. Returns null when the unit refuses.
        IStatusEffect? Apply(bool isInnate = false)
        {
            var effect = make(sender, unit, 1);
            effect.FinishedEvent = () => ended++;
            return unit.Interactable!.GetAffectStatus(effect, isInnate);
        }

        // Tries an effect while the given block runs. The block is endless (-1), so it has to be
        // stopped here, or the later steps would be refused as well; its own end is not counted.
        IStatusEffect? Under(StatusEffectModel block, bool isInnate = false)
        {
            var running = unit.Interactable!.GetAffectStatus(block)!;
            var answer = Apply(isInnate);
            running.Stop();
            return answer;
        }
    }

    [Fact]
    public void Resistance_bosses_and_throws_shorten_or_refuse_a_stun()
    {
        // A quarter of resistance takes a quarter of the time: 2 * (1 - 0.25) = 1.5 seconds.
        var tough = field.Hero(new(0, 5), (StatType.CcResistant, 0.25f));
        float Lasts(CharacterModel who) =>
            ((StatusEffect)who.Interactable!.GetAffectStatus(new StunEffectModel(sender, who, 2))!).RemainDuration;
        Assert.Equal(1.5f, Lasts(tough));
        // Resistance is now above 1, which leaves no time at all, so the stun is refused instead
        // of starting with zero seconds.
        tough.BuffStat(StatType.CcResistant, 1, StatModifyType.TotalBonus);
        Assert.Null(tough.Interactable!.GetAffectStatus(new StunEffectModel(sender, tough, 2)));
        // A boss without added resistance takes half: 1 second of 2.
        Assert.Equal(1, Lasts(field.Place(new BossModel(99, 20001, 0, TeamType.Boss, new(1, Field.Sheet())))));

        // A stun during the push is refused, not kept for later. After 0.6 seconds the push of 0.5
        // is over, the unit stands at its goal and the same stun is accepted.
        Put(new KnockBackEffectModel(sender, unit, new(1, 0), 0.5f));
        Assert.Null(unit.Interactable!.GetAffectStatus(new StunEffectModel(sender, unit, 2)));
        field.Host.Run(0.6f);
        Assert.Equal(1, unit.PosWorld.X, 0.01f);
        Assert.NotNull(unit.Interactable!.GetAffectStatus(new StunEffectModel(sender, unit, 2)));
    }

    [Fact]
    public void A_push_that_has_to_wait_goes_as_far_as_it_would_have()
    {
        // While this lifetime runs the unit is kept steady, and a push that arrives has to wait
        // for its end.
        Lifetime leap = new();
        unit.KeepSteady(leap);
        unit.Interactable!.GetAffectStatus(new KnockBackEffectModel(sender, unit, unit.PosWorld + Vector2.UnitX, 0.5f));
        // The unit is moved to x = 3 while the push waits. Its goal was given as a point, but what
        // counts is the distance of 1 from where the unit stood, so it ends at 4.
        unit.OwnerTransform!.WorldPosition = new(3, 0);
        leap.End();
        field.Host.Run(0.6f);
        Assert.Equal(4, unit.PosWorld.X, 0.01f);
    }

    [Fact]
    public void What_a_unit_counts_on_itself_nobody_keeps_off_or_takes_away()
    {
        // The block comes first, so the unit's own mark has to get past it, then survive the
        // cleanse, and still not count as a debuff.
        Put(new BlockDebuffEffectModel(sender, unit, 5));
        unit.AddMarkEffect(unit, MarkType.Mark3023, null, 5);
        unit.ClearAllDebuffEffect();
        Assert.Equal((true, false), (unit.HasMarkEffect(MarkType.Mark3023), unit.IsInDebuff));
    }

    [Fact]
    public void Whoever_takes_one_thing_off_a_frozen_unit_takes_the_ice()
    {
        // Chance chooses among all that there is.
        for (int i = 0; i < 8; i++)
        {
            // No time passes inside the loop, so the five seconds cannot run out and the removal
            // alone must free the unit. Eight rounds make it unlikely that a lucky pick hides a
            // wrong one.
            Put(new FreezeEffectModel(sender, unit, 5));
            unit.ClearRandomDebuffEffect(1);
            Assert.False(unit.IsInHardCcStatus);
        }
    }

    [Fact]
    public void The_strongest_change_of_what_a_unit_takes_counts_and_weaker_ones_wait_for_their_turn()
    {
        // Less damage taken shows as a negative number; rounding removes float noise so that exact
        // comparison works.
        float Taken() => MathF.Round(unit.GetDamageModified(DamageResource.Taken, DamageType.MAGIC), 3);
        DmgTakenSubEffectModel Less(float value, float seconds) => new(sender, unit, DamageType.MAGIC, value, seconds);
        var endless = Put(Less(0.1f, -1));
        Put(Less(0.3f, 1));
        Put(Less(0.2f, 2));
        // The strongest counts alone: -0.3 and not the sum of -0.6.
        Assert.Equal(-0.3f, Taken());
        field.Host.Run(1.1f);
        // The 0.3 has run out after 1.1 seconds and the 0.2 takes over. Its two seconds ran on
        // while it waited, so at 2.1 it is gone too and the endless 0.1 is left.
        Assert.Equal(-0.2f, Taken());
        field.Host.Run(1);
        Assert.Equal(-0.1f, Taken());
        endless.Stop();
        Assert.Equal(0, Taken());
    }

    [Fact]
    public void A_short_protection_takes_nothing_from_a_longer_one()
    {
        // The longer protection comes first, so the shorter one that follows could cut it off. The
        // type blocks differ as well: Shield for two seconds, Counter for one, and the second list
        // must not displace the first.
        foreach (var (seconds, kept) in new[] { (2, StatusEffectType.Shield), (1, StatusEffectType.Counter) })
        {
            Put(new ImmortalEffectModel(sender, unit, seconds));
            Put(new BlockDebuffEffectModel(sender, unit, seconds));
            Put(new BlockApplyEffectModel(sender, unit, [kept], seconds));
        }
        (bool, bool, bool) Kept() =>
            (
                unit.IsImmortal,
                unit.IsInBlockDebuff,
                unit.Interactable!.GetAffectStatus(new ShieldEffectModel(sender, unit, 1, 1)) == null
            );
        field.Host.Run(1.5f);
        // At 1.5 seconds the short ones are over and the long ones must still hold. The last value
        // is a probe: null means that the shield was refused.
        Assert.Equal((true, true, true), Kept());
        // At 2.1 seconds the long ones are over too, and the probe shield is accepted.
        field.Host.Run(0.6f);
        Assert.Equal((false, false, false), Kept());
    }

    [Fact]
    public void Shares_reflections_and_counters_return_once()
    {
        var friend = field.Hero();
        // The friend takes over 40 percent of what hits the unit.
        Put(new DmgTakenShareEffectModel(friend, unit, 0.4f, 5, DamageType.ANY));
        // Also when both take over from each other, and the attacker's skills add something to all that he does.
        friend.Interactable!.GetAffectStatus(new DmgTakenShareEffectModel(unit, friend, 0.4f, 5, DamageType.ANY));
        // The added flag changes the source of what the sender deals, so recognising returned
        // damage must not depend on an exact match of the source.
        sender.OnCalculateDealDamage += (ref float _, ref DamageInfo hit) => hit.DamageSource |= DamageSource.FromSkill_4;
        Put(new DmgReflectEffectModel(unit, unit, 0.5f, 5));
        sender.Interactable!.GetAffectStatus(new CounterEffectModel(sender, sender, 100, 5));
        // The plain and the critical part of 50 land as one hit of 100. From 500, 1000 and 1000
        // health the unit loses 60, the friend 40 and the sender 30.
        unit.Interactable!.GetHit(
            new()
            {
                Damage = 50,
                CritDamage = 50,
                DamageType = DamageType.DIRECT,
                Attacker = sender,
            }
        );
        // The friend takes 40 of 100, half of the remaining 60 goes back, and nobody answers that.
        Assert.Equal((440f, 960f, 970f), (unit.CurrentHp, friend.CurrentHp, sender.CurrentHp));
    }

    [Fact]
    public void What_comes_of_hitting_back_is_not_given_back()
    {
        // Both sides counter with 100 percent, so a counter that could itself be countered would
        // go back and forth.
        foreach (var one in new[] { unit, sender })
        {
            one.Interactable!.GetAffectStatus(new CounterEffectModel(one, one, 100, 5));
            // Each adds something to all that he does.
            one.OnDealDamage += blow =>
            {
                // Without this test the extra hit could set off another extra hit, and so on
                // without end.
                if (blow.Source != DamageSource.FromOther)
                    Hit(one, blow.Target, 1, DamageSource.FromOther);
            };
        }
        // The unit loses 10 + 1 = 11. The sender gets 10 and 1 back, each followed by an extra 1,
        // which makes 13.
        Hit(sender, unit, 10, DamageSource.FromSkill_1);
        // 10 and 1 there, both back, and 1 more with each of them.
        Assert.Equal((489f, 987f), (unit.CurrentHp, sender.CurrentHp));

        static void Hit(CharacterModel attacker, CharacterModel target, float damage, DamageSource source) =>
            target.Interactable!.GetHit(attacker.GetDamageInfo(damage, DamageType.DIRECT, source, attacker, target));
    }

    [Fact]
    public void A_buff_stops_at_the_cap_and_takes_back_only_what_it_gave()
    {
        // From 1 this leads to 5.5, half a point below the cap of 6.
        unit.BuffStat(StatType.AttackSpeed, 4.5f, StatModifyType.TotalBonus);
        var buff = (StatBuffEffect)Put(
            new StatBuffEffectModel(sender, unit, 0.9f, StatType.AttackSpeed, -1, StatModifyType.TotalMultiply)
        );
        // The buff asks for 0.9, but 0.5 is all that fits under the cap, and AffectValue holds
        // what was really given.
        Assert.Equal(0.5f, buff.AffectValue, 0.001f);
        buff.Stop();
        // Taking back the full 0.9 would leave 5.1.
        Assert.Equal(5.5f, unit.GetTotalStatValue(StatType.AttackSpeed), 0.001f);
        // Another value counts from the next start, also when the unit has forgotten the effect meanwhile.
        field.Host.Run(0.1f);
        ((StatBuffEffectModel)buff.StatusEffectModel).Value = 0.2f;
        // The same effect object starts again and reads Value anew: 5.5 + 0.2 = 5.7, now below the
        // cap.
        buff.Start();
        Assert.Equal(5.7f, unit.GetTotalStatValue(StatType.AttackSpeed), 0.001f);
        // The restarted effect must be known to the unit again, or this would not reach it.
        unit.ClearAllBuffEffect();
        Assert.Equal(5.5f, unit.GetTotalStatValue(StatType.AttackSpeed), 0.001f);
    }

    /// <summary>
    /// Two frame lengths show that the number of ticks does not depend on the step.
    /// </summary>
    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(1 / 20f)]
    public void A_burn_hurts_at_once_and_then_every_second_by_its_senders_present_damage(float frame)
    {
        Put(new BurnModel(sender, unit, 3));
        field.Host.Run(0.5f, frame);
        // One tick so far, at the very start: 25 percent of 100.
        Assert.Equal(475, unit.CurrentHp);
        sender.BuffStat(StatType.Damage, 100, StatModifyType.TotalBonus);
        field.Host.Run(4, frame);
        // The sender's damage is now 200, so the ticks at one and two seconds take 50 each. None
        // follows at three seconds, when the burn ends.
        Assert.Equal(375, unit.CurrentHp);
    }

    [Fact]
    public void Marks_count_up_to_their_limit_and_tell_when_they_end()
    {
        List<(int Count, bool Ended)> told = [];
        // Adds one to the mark, or starts it, for one second. Both callbacks write to the same
        // list, so their order is checked too.
        MarkEffect? Mark() =>
            sender.AddMarkEffect(
                unit,
                MarkType.Mark3005,
                (_, count) => told.Add((count, false)),
                1,
                canResetDuration: true,
                onBeforeFinish: (_, count) => told.Add((count, true))
            );
        // The second call returns the running mark with a higher count, not a new one.
        Assert.Same(Mark(), Mark());
        field.Host.Run(0.7f);
        Mark();
        field.Host.Run(0.7f);
        // 1.4 seconds after the start the mark still stands, because the third call at 0.7 gave it
        // a full second again. It ends at about 1.7.
        Assert.True(unit.HasMarkEffect(MarkType.Mark3005));
        field.Host.Run(0.5f);
        // The end is told once, with the last count.
        Assert.Equal([(1, false), (2, false), (3, false), (3, true)], told);
        var limited = (MarkEffect)Put(new MarkEffectModel(sender, unit, MarkType.Mark3005, 1, numberStack: 2, limit: 3));
        limited.AddStack(5, canResetDuration: false);
        // 2 + 5 stops at the limit of 3.
        Assert.Equal(3, limited.NumberStack);
    }

    /// <summary>
    /// Puts the model on its own target. Meant for effects that the target accepts, since a refusal
    /// comes back as null.
    /// </summary>
    private IStatusEffect Put(StatusEffectModel model) => model.TargetModel.Interactable!.GetAffectStatus(model)!;

    /// <summary>
    /// Writes down the unit's stats, damage modifiers, flags, shield and listeners as one text.
    /// Rounding to four places keeps the float residue of adding and removing a bonus from counting
    /// as a change.
    /// </summary>
    private string Traits()
    {
        // None and Last only bound the enum and are no stats to ask for.
        var stats = Enum.GetValues<StatType>()
            .Where(stat => stat is > StatType.None and < StatType.Last)
            .Select(stat => MathF.Round(unit.GetTotalStatValue(stat), 4));
        // Adding 0f turns a negative zero into a plain one, which would otherwise print as "-0"
        // and differ from "0".
        var damage =
            from resource in Enum.GetValues<DamageResource>()
            from type in new[] { DamageType.PHYSICS, DamageType.MAGIC, DamageType.DIRECT }
            select MathF.Round(unit.GetDamageModified(resource, type), 4) + 0f;
        // Listener counts reveal an effect that ended without letting go of its events, on the
        // sender as well as on the unit.
        return $"{string.Join(' ', stats)} | {string.Join(' ', damage)} | {unit.CharacterStatus} {unit.IsImmortal} {unit.IsBlockDamage} {unit.ShieldCache} "
            + $"{Listeners(unit, "OnCalculateTakeDamage")} {Listeners(unit, "OnTakeDamage")} {Listeners(unit, "OnAttack")} "
            + $"{Listeners(sender, "OnCalculateTakeDamage")}";
    }

    /// <summary>
    /// An event can't be read from outside, so this takes the private field behind it, which bears
    /// the event's name. No listener means a null field and gives 0; a name that CharacterModel
    /// does not have throws.
    /// </summary>
    private static int Listeners(CharacterModel model, string name) =>
        typeof(CharacterModel).GetField(name, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(model) is Delegate heard
            ? heard.GetInvocationList().Length
            : 0;
}
