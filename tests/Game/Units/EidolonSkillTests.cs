/*
 * Plays single eidolon skills on a small battlefield and compares what happens with the numbers in
 * the config rows. A test places an eidolon with the chosen skills, adds foes and friendly heroes,
 * and lets time pass until a condition holds or for a fixed span. It then reads the hits that the
 * field has recorded, or stats and effects straight from the models. Each test gets its own field,
 * since xUnit makes a new instance per test, and the order of placing, waiting and clearing hits
 * matters within it.
 */
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Heroes;
using Emberhold.Units;
using Emberhold.Units.Eidolons;
using Emberhold.Units.States;
using static Emberhold.Tests.SkillField;

namespace Emberhold.Tests;

/// <summary>What is special about each eidolon.</summary>
public sealed class EidolonSkillTests : IDisposable
{
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Pairs every eidolon with both roles, so each id runs twice.
    /// </summary>
    public static TheoryData<int, bool> AgainstHeroes() =>
        [.. from id in UnitTables.Eidolons from isBoss in new[] { false, true } select (id, isBoss)];

    /// <summary>In towers and the arena, and as the boss of a rush.</summary>
    [Theory]
    [MemberData(nameof(AgainstHeroes))]
    public void It_fights_for_the_other_side_too(int id, bool isBoss)
    {
        List<string> errors = [];
        // Log.Written outlives the test, so Note is taken off again below; otherwise it would go
        // on collecting what other tests log.
        Log.Written += Note;
        HashSet<DamageSource> felt = [];
        // The heroes stand at x = -1, 0 and 1. With a million health and 1 damage, neither side
        // should fall within the 20 seconds. "felt" is a set, so it counts different sources and
        // not hits.
        foreach (int hero in new[] { 4, 5, 6 })
            field.Hero(hero, new(hero - 5, 0), [], (StatType.Health, 1e6f), (StatType.Damage, 1)).OnTakeDamage += blow =>
                felt.Add(blow.Source);

        CharacterStatsInfo sheet = new(UnitTables.Eidolon(id));
        // Both models join the enemy team; the field's own helper is not used here, as the
        // template and its skills are put together by hand.
        CharacterModel model = isBoss
            ? new BossModel(900, id, 0, TeamType.Enemy, new(1, sheet))
            : new EidolonModel(900, id, 0, TeamType.Enemy, new(1, sheet), false);
        var eidolon = UnitTemplates.Make($"Prefabs/Eidolons/eidolon_{id}");
        eidolon.Parent = Scene.Root;
        eidolon.Get<Character>()!.BuildWithSkills(model, new(3, 0), [.. Enumerable.Range(0, 3).Select(i => new Skill(i, 1))]);
        eidolon.SetActive(true);
        int casts = 0;
        model.OnExecuteSkill += _ => casts++;
        field.Host.Run(20);
        Log.Written -= Note;
        Assert.Equal([], errors);
        // Aurelin only cares for his own.
        Assert.True(casts > 1 && felt.Count > (id == 9912 ? 0 : 1));

        void Note(LogLevel level, string text, object? source)
        {
            if (level == LogLevel.Error)
                errors.Add(text);
        }
    }

    [Fact]
    public void Tolmar_stays_warm_for_longer_once_he_is()
    {
        var tolmar = field.Eidolon(9901, skills: [3]);
        var foe = field.Foe(0.7f);
        var row = Row<Eidolon9901Skill3Config>(tolmar);
        // The bonus adds up per stack: with 5 stacks of 10 percent it would be 1.5 times the
        // speed.
        float fastest = 1 + row.MaxTimes * row.BonusAttackSpeedPercent / 100;
        // One hit more than there are stacks, so the bonus is full by then.
        field.Until(() => field.Hits.Count > row.MaxTimes);
        Assert.Equal(fastest, tolmar.GetTotalStatValue(StatType.AttackSpeed), 0.01f);
        // With the foe dead no further hit can renew the bonus.
        Strike(foe, 1e6f);
        field.Host.Run(row.BonusAttackSpeedDuration + 1);
        // The ordinary duration is over by a second and the full bonus still stands; it goes after
        // ExpireTime.
        Assert.Equal(fastest, tolmar.GetTotalStatValue(StatType.AttackSpeed), 0.01f);
        field.Host.Run(row.ExpireTime);
        Assert.Equal(1, tolmar.GetTotalStatValue(StatType.AttackSpeed));
    }

    [Fact]
    public void Orrum_is_passed_on_weaker_each_time()
    {
        var orrum = field.Eidolon(9902, skills: [2], stats: Shooter);
        // The foes stand close to each other in a row, so that the chain finds a next one at every
        // jump.
        CharacterModel[] foes = [field.Foe(4), field.Foe(5), field.Foe(6), field.Foe(6.8f), field.Foe(7, 0.5f), field.Foe(7.8f)];
        var row = Row<Eidolon9902Skill2Config>(orrum);
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_2).Count > 0);
        // The condition holds from the first jump on; this leaves time for the others.
        field.Host.Run(0.1f);
        // Each jump loses the same amount of the full 100, not a share of the previous hit: with 4
        // targets and 10 less it would be 90, 80, 70.
        Assert.Equal(
            Enumerable.Range(1, row.NumberTarget - 1).Select(jump => 100 - jump * row.RatioDamageReduce),
            field.HitsFrom(DamageSource.FromSkill_2).Select(hit => hit.Damage)
        );
        // The foe struck first starts the chain and does not count as one of its jumps, hence
        // NumberTarget - 1 above.
        Assert.DoesNotContain(foes[0], field.HitsFrom(DamageSource.FromSkill_2).Select(hit => hit.Target));
    }

    [Fact]
    public void Selumo_shines_on_others_once_for_each_foe()
    {
        CharacterModel selumo = field.Eidolon(9904, skills: [1], stats: Shooter),
            friend = field.Hero(5, new(1, 0), []);
        field.Foe(4);
        field.Foe(4.5f);
        var row = Row<Eidolon9904Skill1Config>(selumo);
        // Four hits on two foes must include repeats, yet the friend's bonus counts 2. Selumo's
        // own damage stays at 100.
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_1).Count == 4);
        Assert.Equal(
            (100, 100 + 2 * row.BonusAttackBuff),
            (selumo.GetTotalStatValue(StatType.Damage), MathF.Round(friend.GetTotalStatValue(StatType.Damage), 2))
        );
    }

    [Fact]
    public void Selumos_tide_takes_them_along_and_shields_the_weakest()
    {
        CharacterModel selumo = field.Eidolon(9904, skills: [3], stats: Shooter),
            weak = field.Hero(5, new(-1, 0), []),
            foe = field.Foe(2);
        // Two more heroes at full health, so that the shield has a choice.
        foreach (int id in new[] { 6, 7 })
            field.Hero(id, new(-1, id - 5), []);
        // Makes this hero the weakest before the skill is cast.
        Strike(weak, 500);
        var row = Row<Eidolon9904Skill3Config>(selumo);
        field.Until(() => weak.ShieldCache > 0);
        Assert.Equal(row.BonusAttack * row.HealthBuff / 100, weak.ShieldCache, 0.01f);
        field.Host.Run(0.6f);
        // The foe began at x = 2 and was carried more than one unit away.
        Assert.True(foe.PosWorld.X > 3);
    }

    [Fact]
    public void Nobody_acts_before_he_has_come()
    {
        field.Foe(4);
        var stellor = field.Eidolon(9905, skills: [3], stats: Shooter);
        // A skill that is no longer ready has been cast; at that moment the entrance must be over.
        field.Until(() => !stellor.SkillModels![0].IsReady);
        Assert.False(stellor.IsPosing);
    }

    [Fact]
    public void Stellors_door_throws_and_silences_until_she_leaves()
    {
        CharacterModel stellor = field.Eidolon(9905, skills: [3], stats: [(StatType.Damage, 1), .. Shooter]),
            foe = field.Foe(4);
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_3).Count > 1);
        Assert.True(foe.IsSilenced);
        // Far more than her health, so she leaves the fight.
        Strike(stellor, 5000);
        field.Host.Run(0.8f);
        // 0.8 seconds are allowed for what was already under way; from here on the number of hits
        // must not grow.
        int thrown = field.Hits.Count;
        field.Host.Run(3);
        Assert.Equal(thrown, field.Hits.Count);
    }

    [Fact]
    public void Pluviels_drops_splash_and_heal_and_each_foe_who_goes_shortens_the_wait()
    {
        CharacterModel pluviel = field.Eidolon(9906, skills: [2, 3], stats: Shooter),
            friend = field.Hero(3020, new(-1, 0), [1]);
        CharacterModel[] foes = [field.Foe(4), field.Foe(4.5f)];
        // Leaves the friend 100 health, so anything above that comes from the heal.
        Strike(friend, 900);
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_2).Count > 0);
        Assert.Equal(100, field.HitsFrom(DamageSource.FromSkill_2)[0].Damage);
        Assert.True(friend.CurrentHp > 100);

        var skill = friend.SkillModels![0];
        // Waits until the friend's skill is cooling down and no longer playing, so that there is a
        // wait to shorten.
        field.Until(() => !skill.IsReady && !friend.IsPlayingSkill);
        float left = skill.CurrentCooldown;
        Strike(foes[1], 1e6f);
        // No time passes between the two readings, so the whole difference comes from the foe's
        // death. The 1 picks the second of the skills given above, which is skill 3.
        Assert.Equal(left - Row<Eidolon9906Skill3Config>(pluviel, 1).TimeCooldownReduce, skill.CurrentCooldown, 0.01f);
    }

    [Fact]
    public void Cindrak_strikes_several_times_in_a_row_and_harder_where_it_burns()
    {
        CharacterModel cindrak = field.Eidolon(9907, skills: [2], stats: (StatType.AttackSpeed, 2)),
            foe = field.Foe(0.7f);
        var row = Row<Eidolon9907Skill2Config>(cindrak);
        field.Until(() => !cindrak.SkillModels![0].IsReady);
        field.Host.Run(0.5f);
        // The skill's blows must come first and in the right number. Taking one hit more than
        // expected catches a row that is too long: with a count of 2, three skill hits are wanted
        // and a fourth may only be a plain blow, which TakeWhile drops.
        Assert.Equal(
            Enumerable.Repeat(DamageSource.FromSkill_2, (int)row.CountNormalAttack + 1),
            field
                .Hits.Select(hit => hit.Source)
                .Take((int)row.CountNormalAttack + 2)
                .TakeWhile(source => source != DamageSource.FromMeleeAttack)
        );
        Assert.Equal(100 + 10 * row.BonusAttack, field.Hits[0].Damage, 0.01f);
        foe.Interactable!.GetAffectStatus(new BurnModel(cindrak, foe, 60));
        // Forgets the blows from before the burn, so the next skill hit is one against a burning
        // foe.
        field.Hits.Clear();
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_2).Count > 0);
        Assert.Equal(100 + 10 * row.BonusAttackBurn, field.HitsFrom(DamageSource.FromSkill_2)[0].Damage, 0.01f);
    }

    [Fact]
    public void Cindraks_glow_never_stops_and_burning_foes_heal_him()
    {
        CharacterModel cindrak = field.Eidolon(9907, skills: [3], stats: (StatType.AttackMeleeRange, 0)),
            foe = field.Foe(1);
        var row = Row<Eidolon9907Skill3Config>(cindrak);
        // This one dies quickly, so the glow also has to go on after a kill.
        field.Foe(-1, health: 1);
        field.Host.Run(3);
        field.Hits.Clear();
        // Down to 500, so that there is something to heal.
        Strike(cindrak, 500);
        foe.Interactable!.GetAffectStatus(new BurnModel(cindrak, foe, 60));
        field.Until(() => cindrak.CurrentHp > 500);
        // The heal is a share of the glow's damage, from the one foe that burns.
        Assert.Equal(500 + row.BonusAttack * row.RegenHealth / 100, cindrak.CurrentHp, 0.01f);
    }

    [Fact]
    public void Anvara_and_the_toughest_hero_hit_back_and_heal_afterwards()
    {
        CharacterModel anvara = field.Eidolon(9908, skills: [3]),
            tough = field.Hero(5, new(-1, 0), [], (StatType.Health, 2000)),
            other = field.Hero(6, new(-1, 1), []),
            foe = field.Foe(1);
        var row = Row<Eidolon9908Skill3Config>(anvara);
        field.Until(() => tough.HasEffect(StatusEffectType.Counter));
        // Among the heroes the counter goes to the one with 2000 health; the other gets none.
        Assert.Equal((true, false), (anvara.HasEffect(StatusEffectType.Counter), other.HasEffect(StatusEffectType.Counter)));
        field.Hits.Clear();
        Strike(tough, 1000, foe, DamageSource.FromMeleeAttack);
        // The blow was 1000, so 10 * RatioCounter is that many percent of it.
        Assert.Equal(10 * row.RatioCounter, field.Hits[0].Damage, 0.01f);
        field.Until(() => !tough.HasEffect(StatusEffectType.Counter));
        // 1000 of 2000 health were left, and the heal adds RatioHealing percent of 1000 once the
        // counter has run out.
        Assert.Equal(1000 + 10 * row.RatioHealing, tough.CurrentHp, 0.01f);
    }

    [Fact]
    public void All_that_Lucerin_throws_bursts()
    {
        // Every hit is critical and adds the full damage again: 100 becomes 200.
        var lucerin = field.Eidolon(9909, skills: [3], stats: [.. Shooter, (StatType.CritChance, 1), (StatType.CritDamage, 1)]);
        CharacterModel[] foes = [field.Foe(4), field.Foe(4.6f)];
        field.Until(() => foes.All(foe => foe.HasEffect(StatusEffectType.Burn)));
        // Ticks of the burn are left out. Each other hit, the burst on the neighbour included,
        // must count as a full ranged attack.
        Assert.All(field.Hits.Where(hit => hit.Source != DamageSource.FromBurn), hit =>
            Assert.Equal((DamageSource.FromRangeAttack, 200), (hit.Source, hit.Damage))
        );
    }

    [Fact]
    public void Umbrik_strikes_the_strongest_four_times_and_nothing_reaches_him()
    {
        var umbrik = field.Eidolon(9910, skills: [1, 2]);
        CharacterModel near = field.Foe(0.7f),
            strong = field.Foe(3);
        // Makes the distant foe the strongest, so choosing the nearest would show.
        strong.BuffStat(StatType.Damage, 1000, StatModifyType.BaseBonus);
        List<int> casts = [];
        umbrik.OnExecuteSkill += casts.Add;
        field.Until(() => field.HitsFrom(DamageSource.FromSkill_1).Count == 2);
        // Struck after two of the four blows, in the middle of the skill, and his health must stay
        // full.
        Strike(umbrik, 500, near);
        field.Host.Run(2);
        // The numbers are places in the skill list: skill 2 is cast first and skill 1 after it.
        Assert.Equal([1, 0], casts.Take(2));
        Assert.Equal(umbrik.MaxHp, umbrik.CurrentHp);
        Assert.Equal(Enumerable.Repeat(strong, 4), field.HitsFrom(DamageSource.FromSkill_1).Select(hit => hit.Target));
    }

    [Fact]
    public void Umbriks_third_step_is_the_hardest()
    {
        var umbrik = field.Eidolon(9910, skills: [3]);
        var foe = field.Foe(0.7f);
        var row = Row<Eidolon9910Skill3Config>(umbrik);
        field.Until(() => field.Hits.Count == 3);
        // Comes after the first three blows, so these show the plain bonus and the next three the
        // one for bleeding. Bleed damage has its own source and drops out of the comparison.
        foe.Interactable!.GetAffectStatus(new BleedEffectModel(umbrik, foe, 60));
        field.Until(() => field.HitsFrom(DamageSource.FromMeleeAttack).Count == 6);
        Assert.Equal(
            [100, 100, 100 + row.BonusAttack, 100, 100, 100 + row.BonusAttackBleed],
            field.HitsFrom(DamageSource.FromMeleeAttack).Select(hit => MathF.Round(hit.Damage, 2))
        );
    }

    [Fact]
    public void Whom_Vesprax_marked_stays_beaten()
    {
        field.Eidolon(9911, skills: [1], stats: Shooter);
        CharacterModel marked = field.Foe(2),
            far = field.Foe(7.5f);
        // The mark has to reach the foe although debuffs are kept off him.
        marked.StartGettingBlockDebuff();
        field.Until(() => marked.HasMarkEffect(MarkType.Mark9911Skill1));
        Strike(marked, 1e6f);
        Strike(far, 1e6f);
        // Both are beaten the same way, so the mark alone makes the difference.
        Assert.Equal((true, false), (marked.IgnoreRevive, far.IgnoreRevive));
    }

    [Fact]
    public void Orbs_of_a_charmed_Vesprax_fly_at_his_own()
    {
        CharacterModel vesprax = field.Eidolon(9911, skills: [2], stats: Shooter),
            friend = field.Hero(5, new(3, 0), []);
        field.Foe(4);
        // Charmed only once he has arrived and has chosen a target, so he has to turn away from
        // it.
        field.Until(() => !vesprax.IsPosing && vesprax.HasTarget);
        vesprax.Interactable!.GetAffectStatus(new EnchantEffectModel(null, vesprax, 60));
        bool isStruck = false;
        // The friend is watched directly, because the field's list serves for hits on foes.
        friend.OnTakeDamage += blow => isStruck |= blow.Source == DamageSource.FromSkill_2;
        friend.BuffMaxHp(1e6f, StatModifyType.TotalBonus);
        field.Until(() => isStruck);
        Assert.Empty(field.HitsFrom(DamageSource.FromSkill_2));
    }

    [Fact]
    public void Rosamars_heroes_are_pride_of_her_admirers_and_some_refuse()
    {
        CharacterModel rosamar = field.Eidolon(
            9913,
            skills: [1, 3],
            stats: [(StatType.AttackMeleeRange, 0), (StatType.AttackRange, 3)]
        );
        // Damage of 90, 80 and 70 gives the heroes a clear order, and without speed they stay far
        // from the fight.
        CharacterModel[] heroes =
        [
            .. new[] { 90f, 80, 70 }.Select(
                (damage, i) => field.Hero(5 + i, new(-9, i), [], (StatType.Damage, damage), (StatType.MoveSpeed, 0))
            ),
        ];
        foreach (float y in new[] { -1f, 0 })
            field.Foe(2, y);
        // This foe keeps off debuffs and so refuses the charm; of three foes two become admirers.
        field.Foe(2, 1).StartGettingBlockDebuff();
        var (first, third) = (Row<Eidolon9913Skill1Config>(rosamar), Row<Eidolon9913Skill3Config>(rosamar, 1));
        field.Until(() => rosamar.IsPlayingSkill && heroes[2].GetTotalStatValue(StatType.Damage) > 70);
        field.Host.Run(0.05f);
        // Everyone gets the bonus of skill 1; the two strongest also get that of skill 3 once per
        // admirer. With 10 and 5 percent: 1 + (10 + 2 * 5) / 100 = 1.2, so 90 becomes 108, while
        // the third hero goes from 70 to 77.
        float proud = 1 + (first.AtkBuffPercent + 2 * third.AtkBuffPercent) / 100;
        Assert.Equal(
            [90 * proud, 80 * proud, 70 * (1 + first.AtkBuffPercent / 100)],
            heroes.Select(hero => hero.GetTotalStatValue(StatType.Damage)),
            (a, b) => MathF.Abs(a - b) < 0.5f
        );
        field.Host.Run(first.EnchantDuration);
        // When the charm ends, the admirers' share goes with it.
        Assert.True(heroes[0].GetTotalStatValue(StatType.Damage) < 90 * proud - 1);
    }

    [Fact]
    public void Thorrick_comes_from_above_and_every_landing_leaves_thorns()
    {
        CharacterModel thorrick = field.Eidolon(9914, skills: [1], stats: (StatType.AttackMeleeRange, 9)),
            foe = field.Foe(4);
        foe.BuffStat(StatType.Damage, 0, StatModifyType.BaseBonus);
        float before = foe.GetTotalStatValue(StatType.Damage);
        var row = Row<Eidolon9914Skill1Config>(thorrick);
        for (int landing = 1; landing <= 2; landing++)
        {
            field.Until(() => thorrick.IsPlayingSkill);
            field.Host.Run(0.5f);
            // Half a second into the leap he is in the air and can't be chosen as a target.
            Assert.True(thorrick.Untargetable);
            field.Until(() => field.HitsFrom(DamageSource.FromSkill_1).Count == landing);
            Assert.True(foe.HasEffect(StatusEffectType.Stun));
            // Landings add up on the starting value: at 10 percent 0.9 and then 0.8, not 0.81.
            Assert.Equal(before * (1 - landing * row.ReduceDmgPercent / 100), foe.GetTotalStatValue(StatType.Damage), 0.01f);
            // Otherwise the next round would take the same leap for a new one.
            field.Until(() => !thorrick.IsPlayingSkill);
        }
    }

    [Fact]
    public void No_wall_is_too_high_for_Thorrick()
    {
        // The wall reaches over the full height of the map, from -9 to 9, so no way leads around
        // it to the foe.
        new SceneObject("wall", Scene.Root).Add(
            new Obstacle
            {
                Outlines =
                [
                    [new(1, -9), new(1.5f, -9), new(1.5f, 9), new(1, 9)],
                ],
            }
        );
        // Built after the wall stands, so that the map knows of it.
        PathMap.Current = new(Physics.Walls, new(-9, -9), new(9, 9));
        field.Eidolon(9914, skills: [1], stats: (StatType.AttackMeleeRange, 9));
        field.Foe(5);
        field.Host.Run(4);
        Assert.NotEmpty(field.HitsFrom(DamageSource.FromSkill_1));
    }

    [Fact]
    public void Thorricks_bristles_are_for_every_third_blow()
    {
        var thorrick = field.Eidolon(9914, skills: [3]);
        field.Foe(0.7f);
        var row = Row<Eidolon9914Skill3Config>(thorrick);
        // Life steal shows that the skill is active.
        field.Until(() => thorrick.GetTotalStatValue(StatType.LifeSteal) > 0);
        // Counting starts at the first blow under the skill, so index 0 is blow 1.
        field.Hits.Clear();
        // Stops just short of the end, so that no blow after it spoils the count.
        field.Host.Run(row.Duration - 0.2f);
        // With an AttackTrigger of 3, the hits at index 2, 5 and so on carry the skill's source
        // and the others are plain.
        Assert.All(field.Hits.Select((hit, i) => (hit, i)), at =>
            Assert.Equal(
                (at.i + 1) % row.AttackTrigger == 0 ? DamageSource.FromSkill_3 : DamageSource.FromMeleeAttack,
                at.hit.Source
            )
        );
        field.Hits.Clear();
        field.Host.Run(4);
        Assert.Empty(field.HitsFrom(DamageSource.FromSkill_3));
    }

    [Fact]
    public void Who_leaves_Thorrick_breathes_again()
    {
        CharacterModel thorrick = field.Eidolon(9914, skills: [2], stats: (StatType.AttackMeleeRange, 0)),
            friend = field.Hero(5, new(-9, 0), []),
            foe = field.Foe(2);
        foe.BuffStat(StatType.AttackSpeed, 1, StatModifyType.BaseBonus);
        var row = Row<Eidolon9914Skill2Config>(thorrick);
        float before = foe.GetTotalStatValue(StatType.AttackSpeed);
        field.Until(() => foe.GetTotalStatValue(StatType.AttackSpeed) < before);
        // The friend gets the bonus from nine units away, while the foe's loss depends on being
        // near.
        Assert.Equal(100 + row.BuffAtkPercent, friend.GetTotalStatValue(StatType.Damage), 0.01f);
        foe.ClearAllDebuffEffect();
        // Checked without letting time pass: a cleanse does not free a foe who still stands close.
        Assert.True(foe.GetTotalStatValue(StatType.AttackSpeed) < before);
        foe.Character!.SetPositionUnit(new(9, 0));
        field.Host.Run(0.1f);
        // Out of reach, the foe has its full speed back within a tenth of a second.
        Assert.Equal(before, foe.GetTotalStatValue(StatType.AttackSpeed), 0.01f);
        field.Host.Run(2);
        Strike(thorrick, 5000);
        // The friend's bonus ends with Thorrick himself, at once.
        Assert.Equal(100, friend.GetTotalStatValue(StatType.Damage));
    }
}
