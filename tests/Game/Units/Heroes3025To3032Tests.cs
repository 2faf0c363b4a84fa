/*
 * Checks what a hero's skills do by letting a small simulated fight run and comparing the outcome
 * with the hero's config row. A test places heroes and foes on the SkillField, moves time on with
 * Until or Host.Run, and then reads recorded hits, health, stats and effects. Hits are told apart
 * by their DamageSource, where From(n) stands for the skill of that number. Most expected values
 * are worked out from the row, with base stats of 100 so that a percentage reads directly as
 * points. The list given as skills limits what a hero can use, which keeps other skills out of the
 * count.
 */
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Heroes;
using Emberhold.Units.States;
using static Emberhold.Tests.SkillField;

namespace Emberhold.Tests;

/// <summary>What is special about each of these heroes, and about the simple ones of the first hours.</summary>
public sealed class Heroes3025To3032Tests : IDisposable
{
    /// <summary>
    /// With no move speed a hero can't walk up to a foe, so the distance that a test chooses stays
    /// in force and every normal attack is a shot.
    /// </summary>
    private static readonly (StatType, float)[] Shooter = [(StatType.AttackRange, 6), (StatType.MoveSpeed, 0)];

    /// <summary>
    /// xUnit builds a new instance of the class for each case and disposes of it afterwards, so
    /// hits, units and time never carry over from one case to the next.
    /// </summary>
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// One use against three foes who stand together: how many hits, and how
    /// much in all, in percent of a stat of 100 unless a factor says otherwise.
    /// </summary>
    [Theory]
    [InlineData(5, 1, 1, "BonusAttackPercent", 1)]
    [InlineData(8, 1, 3, "BonusAttackPercent", 1)]
    [InlineData(3025, 1, 4, "BonusAtkPercent", 1)] // four flashes at one of them
    [InlineData(3025, 3, 3, "BonusAtkPercent", 1)]
    [InlineData(3029, 1, 3, "DmgPercent", 1)]
    [InlineData(3029, 2, 3, "DmgPercent", 1)]
    [InlineData(3029, 3, 3, "DmgPercent", 1)]
    [InlineData(3031, 1, 12, "DmgPercent", 1)] // the light comes round four times
    [InlineData(3031, 3, 1, "DmgPercent", 1)]
    [InlineData(3031, 4, 3, "DmgPercent", 1)]
    [InlineData(3032, 1, 3, "DmgPercent", 10)]
    [InlineData(3032, 3, 9, "DmgPercent", 2)] // three pearls, and each bursts on all of them
    public void One_use_hits(int id, int skill, int hits, string promise, int times)
    {
        // Only the skill under test is learnt. Normal attacks still happen, which is why the hits
        // are filtered by source below.
        var hero = field.Hero(id, skills: [skill], stats: [(StatType.AttackRange, 6), (StatType.Resistance, 200)]);
        foreach (float aside in new[] { 0, 0.2f, -0.2f })
            field.Foe(2, aside);
        // The cases have different config types, and the column with the damage has different
        // names, so the row is taken as its base type and the column is read by reflection.
        var row = Row<SkillData>(hero);
        field.Until(() => hero.IsPlayingSkill);
        field.Host.Run(6);
        // What only follows from it later says so beside other things.
        var dealt = field.Hits.FindAll(hit => hit.Source == From(skill) || (hit.Source & From(1)) != 0);
        // A hit counts if its source is exactly that of the skill, or if it shares a flag with
        // skill 1. A source that merely combines another skill with something else is therefore
        // left out.
        Assert.Equal(hits, dealt.Count);
        // For skill 3 of 3032 this is 9 hits at twice the percentage: with a DmgPercent of 50 the
        // sum would have to be 9 * 2 * 50 = 900.
        Assert.Equal(
            hits * times * Convert.ToSingle(row.GetType().GetProperty(promise)!.GetValue(row)),
            dealt.Sum(hit => hit.Damage),
            0.5f
        );
        // A skill still playing here could have added hits of a second use to the count.
        Assert.False(hero.IsPlayingSkill);
    }

    /// <summary>Nobody is left to hit.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(6)]
    public void Who_heals_also_does_so_after_a_fight(int id)
    {
        var healer = field.Hero(id);
        var friend = field.Hero(5, new(1, 0), []);
        // Nobody is hurt and no foe is there, so the heal has to stay unused. Only the blow that
        // follows gives it a reason.
        field.Host.Run(3);
        Assert.True(healer.SkillModels![0].IsReady);
        Strike(friend, 900);
        field.Until(() => friend.CurrentHp > 200);
    }

    [Fact]
    public void Sarnai_falls_off_instead_of_dying_and_rides_again()
    {
        // The foe stands at 2, within both ranges, so she can shoot and also strike on foot
        // without having to come closer first.
        var sarnai = field.Hero(3025, skills: [4], stats: [(StatType.AttackRange, 6), (StatType.AttackMeleeRange, 4)]);
        var foe = field.Foe(2);
        var row = Row<Hero3025Skill4Config>(sarnai);
        // Exactly two shots come before the fall, and they are the first two entries of the list
        // compared below.
        field.Until(() => field.Hits.Count == 2);
        Strike(sarnai, 1e6f, foe);
        Assert.Equal(row.TriggerPercent / 100, sarnai.HpPercent, 0.001f);
        Assert.NotNull(sarnai.Character!.Form);
        // A second deadly blow in the same moment must not get through either.
        Strike(sarnai, 1e6f, foe);
        Assert.False(sarnai.IsDead);
        // Nobody calms her down.
        sarnai.Interactable!.GetAffectStatus(new BlockBuffEffectModel(foe, sarnai, 1));
        // The blocker came after the bonus and must not remove it. With a BuffAtkPercent of 40 she
        // would have 140.
        Assert.Equal(100 + row.BuffAtkPercent, sarnai.GetTotalStatValue(StatType.Damage), 0.01f);
        field.Until(() => field.Hits.Count == 5);
        Assert.Equal(
            [
                DamageSource.FromRangeAttack,
                DamageSource.FromRangeAttack,
                DamageSource.FromMeleeAttack,
                DamageSource.FromMeleeAttack,
                DamageSource.FromMeleeAttack,
            ],
            field.Hits.Select(hit => hit.Source)
        );
        field.Until(() => sarnai.Character.Form == null, row.MountTime);
        // Nothing but MountHeal may have changed her health since the fall. A TriggerPercent of 30
        // and a MountHeal of 20 would give 0.5.
        Assert.Equal((row.TriggerPercent + row.MountHeal) / 100, sarnai.HpPercent, 0.001f);
        Assert.Equal(100, sarnai.GetTotalStatValue(StatType.Damage));
        int before = field.Hits.Count;
        field.Until(() => field.Hits.Count > before);
        Assert.Equal(DamageSource.FromRangeAttack, field.Hits[^1].Source);

        // On foot she is as mortal as others, and no room of the labyrinth leaves her there. A shield doesn't make it worse.
        sarnai.Interactable!.GetAffectStatus(new ShieldEffectModel(null, sarnai, 100, 20));
        // The amount is 0, so it is the damage type alone that would kill her. That too has to end
        // in a fall.
        Strike(sarnai, 0, foe, type: DamageType.INSTANT_KILL);
        Assert.Equal((false, true), (sarnai.IsDead, sarnai.Character.Form != null));
        foreach (var skill in sarnai.Character.GetListAllSkill()!)
            skill.HandleLabyrinthClearRoom();
        Assert.Null(sarnai.Character.Form);
        field.Host.Run(1);
        Strike(sarnai, 1e6f, foe);
        Assert.False(sarnai.IsDead);
        // Right after a fall another blow does nothing, as seen above, so some time has to pass
        // before the one that must kill her.
        field.Host.Run(1);
        // Also when it isn't the blow itself that beats her, but what follows from it.
        foe.OnDealDamage += blow =>
        {
            // The check for exactly 1 keeps the second blow from setting off a third, as it may
            // raise the same event.
            if (blow.Damage == 1)
                Strike(sarnai, 1e6f, foe, DamageSource.Rune);
        };
        Strike(sarnai, 1, foe, DamageSource.FromMeleeAttack);
        Assert.True(sarnai.IsDead);
    }

    [Fact]
    public void What_Sarnai_is_about_to_throw_flies_though_she_falls_off()
    {
        var sarnai = field.Hero(3025, skills: [3, 4], stats: Shooter);
        var foe = field.Foe(3);
        field.Until(() => sarnai.IsPlayingSkill);
        // The blow lands while the throw is still playing. Exactly one hit afterwards means that
        // the fall neither cancels the spear nor throws it twice.
        Strike(sarnai, 1e6f, foe);
        field.Host.Run(1);
        Assert.Single(field.HitsFrom(From(3)));
    }

    [Fact]
    public void What_Mildred_wins_by_counting_nobody_takes_away()
    {
        // The health is far above what the blows take, so that counting up to StackLimit can't end
        // in death.
        var mildred = field.Hero(3027, skills: [3], stats: [(StatType.MoveSpeed, 0), (StatType.Health, 100_000)]);
        var foe = field.Foe(2);
        field.Host.Run(0.1f);
        for (int i = 0; i < Row<Hero3027Skill3Config>(mildred).StackLimit; i++)
            Strike(mildred, 1, foe, DamageSource.FromMeleeAttack);
        float won = mildred.GetTotalStatValue(StatType.Damage);
        Assert.True(won > 100);
        // Three ways to lose a bonus are tried in turn: a blocker, clearing everything and
        // clearing some at random. No time runs in between, so the value must be exactly the same.
        mildred.Interactable!.GetAffectStatus(new BlockBuffEffectModel(foe, mildred, 2));
        mildred.ClearAllBuffEffect();
        mildred.ClearRandomBuffEffect(5);
        Assert.Equal(won, mildred.GetTotalStatValue(StatType.Damage));
    }

    /// <summary>What they do to all around them they do to friends then.</summary>
    [Theory]
    [InlineData(3026, "HitTrigger")]
    [InlineData(3027, "StackLimit")]
    public void Who_is_charmed_bursts_among_friends(int id, string every)
    {
        var hero = field.Hero(id, skills: [3], stats: (StatType.MoveSpeed, 0));
        // Friend and foe stand at the same distance on different sides, so reach doesn't decide
        // which of them is hit.
        var (friend, foe) = (field.Hero(5, new(0, 1), []), field.Foe(1));
        field.Host.Run(0.1f);
        hero.Interactable!.GetAffectStatus(new EnchantEffectModel(foe, hero, 2));
        var row = Row<SkillData>(hero);
        // The two heroes name the column with the number of blows differently, so it is read by
        // its name. The burst comes with the last of these blows.
        for (int i = Convert.ToInt32(row.GetType().GetProperty(every)!.GetValue(row)); i > 0; i--)
            Strike(hero, 1, foe, DamageSource.FromMeleeAttack);
        Assert.True(friend.CurrentHp < friend.MaxHp);
        Assert.Empty(field.HitsFrom(From(3)));
    }

    [Fact]
    public void Sarnais_spears_come_back_one_by_one()
    {
        var sarnai = field.Hero(3025, skills: [2], stats: [.. Shooter, (StatType.AttackSpeed, 2)]);
        field.Foe(2);
        var row = Row<Hero3025Skill2Config>(sarnai);
        const float seconds = 12;
        field.Until(() => field.Hits.Count > 0);
        field.Host.Run(seconds);
        // She starts with NumberSpear and gets one more per Cooldown. With 3 spears and a cooldown
        // of 4, 12 seconds bring 3 back, so 5 or 6 hits are right; the last one may not have
        // landed yet.
        Assert.InRange(
            field.HitsFrom(From(2)).Count,
            row.NumberSpear + seconds / row.Cooldown - 1,
            row.NumberSpear + seconds / row.Cooldown
        );
    }

    [Fact]
    public void Hits_on_Pomelle_cost_her_camomile_a_petal_and_whoever_dealt_them_more()
    {
        var pomelle = field.Hero(3028, skills: [1, 4], stats: Shooter);
        var foe = field.Foe(3);
        var row = Row<Hero3028Skill1Config>(pomelle);
        foe.BuffStat(StatType.CritDamage, 1, StatModifyType.TotalBonus);
        // A function and not a variable, since there is no flower yet and each turn of the wait
        // has to look again.
        CharacterModel? Camomile() => field.Called.FirstOrDefault();
        field.Until(() => Camomile() is { IsOutOfReach: false });
        var camomile = Camomile()!;
        // Kept to show that the cooldown stands still while the flower lives and runs on once it
        // is gone.
        float left = pomelle.SkillModels![0].CurrentCooldown;
        for (int i = 1; i <= 3; i++)
        {
            // The size of the blow doesn't matter to the flower: 500 costs one petal here, and 1
            // costs one as well further down.
            Strike(pomelle, 500, foe, DamageSource.FromMeleeAttack);
            Assert.Equal((pomelle.MaxHp, row.PetHp - i), (pomelle.CurrentHp, camomile.CurrentHp));
        }
        field.Host.Run(0.2f);
        Assert.Equal(3, field.HitsFrom(DamageSource.Extra).Count);
        // The second argument of Row is the place in the hero's list of skills, not the number of
        // the skill: skill 4 is at index 1 of [1, 4]. With a CritDmgReduce of 5, three blows leave
        // 1 - 0.15 = 0.85.
        Assert.Equal(
            1 - 3 * Row<Hero3028Skill4Config>(pomelle, 1).CritDmgReduce / 100,
            foe.GetTotalStatValue(StatType.CritDamage),
            0.001f
        );
        // Nothing heals it, and she can't plant another one meanwhile.
        Assert.Null(camomile.Interactable!.GetAffectStatus(new HealEffectModel(pomelle, camomile, 5)));
        Assert.Equal(left, pomelle.SkillModels[0].CurrentCooldown);
        // Three petals are gone already, so the count goes on from 3.
        for (int i = 3; i < row.PetHp; i++)
            Strike(camomile, 1, foe);
        Assert.True(camomile.IsDead);
        Strike(pomelle, 500, foe);
        field.Host.Run(1);
        Assert.True(pomelle.CurrentHp < pomelle.MaxHp && pomelle.SkillModels[0].CurrentCooldown < left);
    }

    [Fact]
    public void Heals_go_to_whom_they_help_and_not_to_flowers()
    {
        var pomelle = field.Hero(3028, new(0, 3), [1, 2]);
        field.Foe(1, 3);
        field.Until(() => field.Called.Count() > 1);
        var hurt = field.Hero(5, new(0, 2), [], (StatType.Health, 5000));
        Strike(hurt, 3500);
        field.Pet(9805);
        field.Until(() => hurt.CurrentHp > 2000);
        // Flowers are kept out of the ally team, unlike Shiwu's lions, which are looked up there.
        Assert.DoesNotContain(Team.GetAllTeam(TeamType.Ally), unit => unit is HeroPetModel);
    }

    [Fact]
    public void Snowdrops_grow_where_somebody_fell_but_not_too_many()
    {
        var pomelle = field.Hero(3028, skills: [3], stats: (StatType.AttackMeleeRange, 0));
        var hurt = field.Hero(5, new(0, 2), []);
        var row = Row<Hero3028Skill3Config>(pomelle);
        field.Host.Run(0.1f);
        Strike(hurt, 900);
        // Two more foes fall than flowers are allowed. With a PetLimit of 3, five deaths must
        // leave three flowers.
        for (int i = 0; i < row.PetLimit + 2; i++)
            Strike(field.Foe(5, i), 1e6f, hurt);
        Assert.Equal(row.PetLimit, field.Called.Count());
        field.Until(() => hurt.CurrentHp > 100);
    }

    [Fact]
    public void Odoras_air_sickens_who_stands_in_it_and_speeds_her_up()
    {
        var odora = field.Hero(3029, skills: [1], stats: Shooter);
        var foe = field.Foe(3);
        field.Until(() => foe.HasEffect(StatusEffectType.Poison));
        float full = odora.SkillModels![0].CurrentCooldown;
        field.Host.Run(1.9f);
        // The time itself takes 1.9 off, and one to three reductions come on top. With a
        // ReduceCooldown of 0.5 the range is 2.4 to 3.45; the extra 0.05 leaves room for the last
        // step of time.
        Assert.InRange(
            full - odora.SkillModels[0].CurrentCooldown,
            1.9f + Row<Hero3029Skill1Config>(odora).ReduceCooldown,
            1.95f + 3 * Row<Hero3029Skill1Config>(odora).ReduceCooldown
        );
        // Out of the air the poison has to end almost at once, so it depends on where the foe
        // stands and not on a duration of its own.
        foe.Character!.SetPositionUnit(new(9, 0));
        field.Host.Run(0.1f);
        Assert.False(foe.HasEffect(StatusEffectType.Poison));
    }

    [Fact]
    public void Every_few_hits_Odora_takes_a_share_of_what_is_left()
    {
        var odora = field.Hero(3029, skills: [4], stats: Shooter);
        CharacterModel foe = field.Foe(3),
            beside = field.Foe(3.5f, health: 1000);
        var row = Row<Hero3029Skill4Config>(odora);
        field.Until(() => field.HitsFrom(From(4)).Count >= 2);
        Assert.Equal(row.StackTrigger, field.HitsFrom(DamageSource.FromRangeAttack).Count);
        // The neighbour hasn't been shot, so it still has its full 1000 and the share is easy to
        // tell: a DmgPercent of 8 gives 80. Single also makes sure that it was hit only once.
        Assert.Equal(1000 * row.DmgPercent / 100, field.HitsFrom(From(4)).Single(hit => hit.Target == beside).Damage, 0.01f);
    }

    [Fact]
    public void Shiwu_is_with_whoever_hit_him_from_wherever()
    {
        var shiwu = field.Hero(3030, skills: [2], stats: (StatType.MoveSpeed, 0));
        CharacterModel near = field.Foe(0.7f),
            far = field.Foe(7);
        field.Until(() => shiwu.HasEffect(StatusEffectType.DmgTakenSub));
        // Both blows come from the far foe though another one is within arm's reach, so an answer
        // aimed at the nearest would fail here.
        Strike(shiwu, 10, far);
        Strike(shiwu, 10, far);
        field.Until(() => field.HitsFrom(From(2)).Count == 2);
        Assert.All(field.HitsFrom(From(2)), hit => Assert.Equal(far, hit.Target));
        // He has no move speed, so only the skill can have brought him there.
        Assert.InRange(shiwu.PosWorld.X, 5.5f, 7);
        Assert.True(far.HasEffect(StatusEffectType.Stun));
        field.Until(() => !shiwu.HasEffect(StatusEffectType.DmgTakenSub));
        // The stance is over, so this blow must go unanswered and the count stays at 2.
        Strike(shiwu, 10, near);
        field.Host.Run(1.5f);
        Assert.Equal(2, field.HitsFrom(From(2)).Count);
    }

    /// <summary>So says the leaf that he has saved. Even pearls don't break it.</summary>
    [Fact]
    public void Nothing_strips_the_shield_that_a_leaf_holds()
    {
        // Set before the hero is placed, as in the other test with a soulbound.
        field.Soulbound = 600525;
        var pillar = field.Hero(3026, skills: [1]);
        field.Foe(0.7f);
        field.Until(() => pillar.ShieldCache > 0);
        float shield = pillar.ShieldCache;
        pillar.ClearAllBuffEffect();
        pillar.RemoveAllShield();
        // No time has run since the shield was read, so only the two calls above could have
        // changed it.
        Assert.Equal(shield, pillar.ShieldCache);
    }

    [Fact]
    public void Shiwus_lions_guard_fight_and_heal_when_they_go()
    {
        var shiwu = field.Hero(3030, skills: [1, 4]);
        var foe = field.Foe(0.7f);
        foe.UpdateStatBase(Field.Sheet((StatType.Armor, 100)));
        var row = Row<Hero3030Skill1Config>(shiwu);
        field.Until(() => Team.FindInTeam(TeamType.Ally, unit => unit is HeroPetModel) != null);
        var lion = Team.FindInTeam(TeamType.Ally, unit => unit is HeroPetModel)!;
        Assert.Equal(shiwu.MaxHp * row.PetStatPercent / 100, lion.MaxHp);
        Assert.Equal(shiwu.ShieldCache, lion.ShieldCache);
        // Its blows loosen armour as his do, up to a limit.
        var gong = Row<Hero3030Skill4Config>(shiwu, 1);
        // One blow more than MaxStack is awaited, so that a missing limit would show. With 5
        // stacks of 4 percent the armour must stop at 80, where a sixth would make it 76.
        field.Until(() => field.HitsFrom(DamageSource.FromOther).Count > gong.MaxStack);
        Assert.Equal(100 * (1 - gong.MaxStack * gong.ReduceStatPercent / 100), foe.GetTotalStatValue(StatType.Armor), 0.01f);
        // Without this the shield could swallow the blow, and he would have no lost health for the
        // heal to restore.
        shiwu.RemoveAllShield();
        Strike(shiwu, 500);
        float hurt = shiwu.CurrentHp;
        Strike(lion, 1e6f);
        Assert.Equal(hurt + shiwu.MaxHp * row.PetHealPercent / 100, shiwu.CurrentHp, 0.01f);
    }

    [Fact]
    public void Shiwus_crackers_go_off_once_for_each_blow_of_a_friend()
    {
        // He attacks slowly because his own blows have the same source as those of his friend and
        // would blur the count.
        field.Hero(3030, skills: [3], stats: (StatType.AttackSpeed, 0.2f));
        var friend = field.Hero(5, new(0, 0.3f), []);
        field.Foe(0.7f);
        field.Until(() => friend.ShieldCache > 0);
        // The shield shows that the crackers are ready. Blows from before that must not count.
        field.Hits.Clear();
        field.Host.Run(4.5f);
        int blows = field.HitsFrom(DamageSource.FromMeleeAttack).Count;
        Assert.InRange(field.HitsFrom(From(3)).Count, blows - 2, blows);
        // The crackers last only as long as the shield does, so the friend's further blows set off
        // nothing.
        friend.RemoveAllShield();
        field.Hits.Clear();
        field.Host.Run(3);
        Assert.Empty(field.HitsFrom(From(3)));
    }

    [Fact]
    public void Fanals_next_hits_on_a_marked_foe_tell_the_rest_of_the_story()
    {
        var fanal = field.Hero(3031, skills: [3], stats: Shooter);
        field.Foe(2);
        var row = Row<Hero3031Skill3Config>(fanal);
        field.Until(() => field.HitsFrom(DamageSource.FromRangeAttack).Count == row.MarkCount + 2);
        var shots = field.HitsFrom(DamageSource.FromRangeAttack).Select(hit => hit.Damage).ToArray();
        // With a MarkCount of 3 and a MarkDmgPercent of 30 the shots have to be 130, 130, 130,
        // 100, 100: the mark is used up and not renewed in between.
        Assert.Equal([.. Enumerable.Repeat(100 + row.MarkDmgPercent, row.MarkCount), 100, 100], shots);
        // He told it from a little farther away.
        Assert.Equal(-1, fanal.PosWorld.X, 0.01f);
    }

    [Fact]
    public void Fanal_hauls_in_and_hits_the_blinded_harder()
    {
        var fanal = field.Hero(3031, skills: [2, 4], stats: Shooter);
        var foe = field.Foe(2);
        var (big, blinding) = (Row<Hero3031Skill2Config>(fanal), Row<Hero3031Skill4Config>(fanal, 1));
        field.Until(() => foe.HasEffect(StatusEffectType.Root));
        Assert.Equal(big.StackTrigger, field.HitsFrom(DamageSource.FromRangeAttack).Count);
        // Clears what the haul left behind, so that the blindness given next is what the bonus has
        // to come from.
        foe.ClearAllDebuffEffect();
        foe.Interactable!.GetAffectStatus(new BlindEffectModel(null, foe, 10));
        int before = field.Hits.Count;
        field.Until(() => field.Hits.Count > before);
        Assert.Equal(100 + blinding.TriggerDmgPercent, field.Hits[^1].Damage, 0.01f);
    }

    /// <summary>Each item changes one skill of its hero.</summary>
    [Fact]
    public void Soulbounds_reach_the_skill_that_they_were_made_for()
    {
        field.Soulbound = 600530;
        field.Hero(3031, skills: [4], stats: Shooter);
        // Six foes stand close together, one more than the five that the skill may reach with this
        // item.
        CharacterModel[] foes = [.. Enumerable.Range(0, 6).Select(i => field.Foe(2, i * 0.3f))];
        field.Until(() => field.HitsFrom(From(4)).Count > 0);
        field.Host.Run(0.5f);
        Assert.Equal(5, field.HitsFrom(From(4)).Select(hit => hit.Target).Distinct().Count());

        field.Soulbound = 600529;
        field.Hero(3030, new(2, 0.3f), [4]);
        // A known resistance of 100 for all makes any loss visible. The foes are those of the
        // first half.
        foreach (var foe in foes)
            foe.UpdateStatBase(Field.Sheet((StatType.Resistance, 100)));
        field.Until(() => foes.Any(foe => foe.GetTotalStatValue(StatType.Resistance) < 100));
    }

    [Fact]
    public void Meirus_river_shields_her_for_each_and_heals_everybody()
    {
        var meiru = field.Hero(3032, skills: [1], stats: Shooter);
        var friend = field.Hero(5, new(-2, 0), []);
        Strike(friend, 900);
        float hurt = friend.CurrentHp;
        // The foes stand in a row at 2, 3 and 4, with the friend on the other side of her.
        for (int i = 0; i < 3; i++)
            field.Foe(2 + i);
        var row = Row<Hero3032Skill1Config>(meiru);
        field.Until(() => field.HitsFrom(From(1)).Count == 3);
        // The shield grows with each foe hit: at 1000 health and a ShieldPercent of 5, three foes
        // give 150. The heal is instead a share of the damage dealt, added up over all hits.
        Assert.Equal(3 * meiru.MaxHp * row.ShieldPercent / 100, meiru.ShieldCache, 0.01f);
        Assert.Equal(hurt + field.HitsFrom(From(1)).Sum(hit => hit.Damage) * row.HealPercent / 100, friend.CurrentHp, 0.1f);
    }

    /// <summary>Above some health of her own she won't hear a no.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0.3f, false)]
    public void Meirus_dumplings_are_hard_to_refuse(float health, bool isEaten)
    {
        var meiru = field.Hero(3032, skills: [2], stats: [.. Shooter, (StatType.Resistance, 100)]);
        var friend = field.Hero(5, new(-2, 0), [], (StatType.Damage, 500));
        meiru.SetCurrentHp(meiru.MaxHp * health, DamageSource.FromCheat);
        // Both blocks outlast the two seconds of the test. Health and damage must then either both
        // get through or both be refused, depending on her own health.
        friend.Interactable!.GetAffectStatus(new BlockBuffEffectModel(null, friend, 20));
        friend.SetCurrentHp(100, DamageSource.FromCheat);
        friend.Interactable.GetAffectStatus(new BlockHealEffectModel(null, friend, 20));
        field.Foe(2);
        field.Host.Run(2);
        Assert.Equal(isEaten, friend.CurrentHp > 100);
        Assert.Equal(isEaten, friend.GetTotalStatValue(StatType.Damage) > 500);
    }

    [Fact]
    public void Meiru_is_a_dragon_after_enough_skills_and_nothing_sticks_to_it()
    {
        var meiru = field.Hero(3032, stats: Shooter);
        CharacterModel foe = field.Foe(2),
            beside = field.Foe(2, 0.5f);
        var row = Row<Hero3032Skill4Config>(meiru, 3);
        int casts = 0;
        // The index 3 is the dragon skill itself, which must not count towards its own condition.
        meiru.OnExecuteSkill += skill => casts += skill == 3 ? 0 : 1;
        field.Until(() => meiru.Character!.Form != null, 60);
        // One cast more is allowed, as another skill may start before the change takes place.
        Assert.InRange(casts, row.SkillCount, row.SkillCount + 1);
        meiru.ClearAllBuffEffect();
        // Null means that the effect was refused, here even though it asks to ignore blocks. The
        // plain stun at the end has to work again.
        Assert.Null(meiru.Interactable!.GetAffectStatus(new StunEffectModel(foe, meiru, 2) { IgnoreBlock = true }));
        // The river has taken them along.
        foe.Character!.SetPositionUnit(new(2, 0));
        beside.Character!.SetPositionUnit(new(2, 0.5f));
        field.Hits.Clear();
        field.Until(() => field.HitsFrom(DamageSource.FromRangeAttack).Count == 2);
        // The first two hits must be on different foes, so a shot reaches both. Sorting by id
        // makes the order of the hits irrelevant; foe was created first and is expected first.
        Assert.Equal(
            [foe, beside],
            field.HitsFrom(DamageSource.FromRangeAttack).Select(hit => hit.Target).OrderBy(unit => unit.UnitUId)
        );
        field.Until(() => meiru.Character!.Form == null, row.Duration);
        Assert.NotNull(meiru.Interactable.GetAffectStatus(new StunEffectModel(foe, meiru, 2)));
    }
}
