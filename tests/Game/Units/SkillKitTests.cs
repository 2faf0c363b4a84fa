/*
 * Shows mechanics that skills are built from, such as counted attacks, forms, lasting gifts,
 * marks, shields, revivals and stacked buffs, by letting a unit use them in a simulated fight. A
 * test places units in a SkillField of its own, lets time run with Host.Run, Until or Cast, and
 * compares the outcome with the skill's config row or with plain numbers. Unless a test says
 * otherwise, heroes have 100 damage, strike about once a second and walk at speed 3, which is why
 * a percentage can often be read as points. Counter, Roar and Pieces are small helpers that make a
 * count, a row or a drawing visible.
 */
using System.Numerics;
using Emberhold.Battles;
using Emberhold.Units;
using Emberhold.Units.Eidolons;
using Emberhold.Units.Heroes;
using Emberhold.Units.Pets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Tests;

/// <summary>What many fighters' skills are made of, each shown by one of them.</summary>
public sealed class SkillKitTests : IDisposable
{
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// No damage source is set, so tests that look for a skill's hits do not mistake this blow for
    /// one. Tests that need another damage type change it by a with expression.
    /// </summary>
    private static DamageInfo Blow(float damage, CharacterModel? by = null) =>
        new()
        {
            Damage = damage,
            DamageType = DamageType.DIRECT,
            Attacker = by,
        };

    /// <summary>Runs until the unit casts, and a little into it.</summary>
    private void Cast(CharacterModel unit, float then = 0.1f)
    {
        // Subscribes first and then waits, so a cast that began before the call does not count.
        // The skill may need time to get ready, hence up to 20 seconds.
        bool hasCast = false;
        unit.OnExecuteSkill += _ => hasCast = true;
        field.Host.Run(() => Wait.Until(() => hasCast), 20);
        field.Host.Run(then);
    }

    [Fact]
    public void A_counted_attack_waits_for_the_next_that_fits()
    {
        // His third, and then every second, since that one counts too.
        field.Hero(3020, skills: [2]);
        field.Foe(0.7f);
        field.Host.Run(6.9f);
        // 17 is 16 and 1 together, the skill's bit on top of the plain blow's. Blows three, five
        // and seven carry it.
        Assert.Equal([1, 1, 17, 1, 17, 1, 17], field.Hits.Select(hit => (int)hit.Source));
    }

    /// <summary>He rises while he still falls: nothing of the fall may go on.</summary>
    [Fact]
    public void Whoever_is_revived_is_seen_and_stands_in_his_ring()
    {
        var hero = field.Hero(3020);
        hero.Interactable!.GetHit(Blow(1e6f));
        field.Host.Run(0.5f);
        hero.ReviveCharacter(1);
        // Long enough for the end of the fall to hide him again, if it were still running.
        field.Host.Run(2);
        Assert.Equal((true, true), Seen());
        hero.Interactable!.GetHit(Blow(1e6f));
        field.Host.Run(3);
        // Posted while he is dead, to see that it does not light his ring again.
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.AutoPlay, false);
        Assert.Equal((false, false), Seen());

        (bool, bool) Seen() => (hero.Character!.Animation!.IsVisible, hero.OwnerTransform!.GetInChildren<FootRing>()!.IsLive);
    }

    [Fact]
    public void Who_is_out_of_reach_is_neither_found_nor_hurt_nor_stopped()
    {
        var (daw, foe) = (field.Hero(3020, skills: [1]), field.Foe(4));
        Cast(daw);
        daw.Interactable!.GetHit(Blow(500, foe));
        // Null means that the effect was refused.
        Assert.Null(daw.Interactable.GetAffectStatus(new StunEffectModel(foe, daw, 5)));
        Assert.True(daw.Untargetable);
        Assert.Equal(daw.MaxHp, daw.CurrentHp);
        // The foe walks on; he ends beside it all the same, and strikes six times.
        foe.Character!.SetPositionUnit(new(5, 0));
        field.Host.Run(3);
        Assert.InRange(daw.PosWorld.X, 4, 5);
        Assert.Equal(6, field.HitsFrom(DamageSource.FromSkill_1).Count);
        Assert.False(daw.Untargetable);
        // The same blow as before now gets through, so it was the cast that kept the first one
        // off.
        daw.Interactable.GetHit(Blow(500, foe));
        Assert.True(daw.CurrentHp < daw.MaxHp);
    }

    [Fact]
    public void A_buff_follows_the_number_of_foes_in_a_circle()
    {
        var daw = field.Hero(3020, skills: [3]);
        CharacterModel[] foes = [field.Foe(1), field.Foe(-1), field.Foe(0, 1)];
        float each = daw.SkillModels![0].GetSkillData<Hero3020Skill3Config>()?.AtkBuffPercent ?? 0;
        Cast(daw, 1.5f);
        // Base damage is 100: at 10 percent each, three foes would make 130 and two 120.
        Assert.Equal(100 + 3 * each, daw.GetTotalStatValue(StatType.Damage), 0.01f);
        foes[0].Character!.SetPositionUnit(new(9, 0));
        // A tenth of a second must do, so the foes have to be counted again and again and not just
        // once at the cast.
        field.Host.Run(0.1f);
        Assert.Equal(100 + 2 * each, daw.GetTotalStatValue(StatType.Damage), 0.01f);
        // By now the buff has run out, and the exact 100 shows that nothing of it stays behind.
        field.Host.Run(6);
        Assert.Equal(100, daw.GetTotalStatValue(StatType.Damage));
    }

    [Fact]
    public void A_wolf_is_steady_while_he_changes_and_rests_afterwards()
    {
        var (ulvo, foe) = (field.Hero(3022, skills: [1]), field.Foe(4));
        var skill = ulvo.SkillModels![0];
        float tall = ulvo.EffectHeadPosition.Y;
        Cast(ulvo);
        // Refused on the spot but not forgotten: the same stun turns up once he has changed.
        Assert.Null(ulvo.Interactable!.GetAffectStatus(new StunEffectModel(foe, ulvo, 2)));
        field.Host.Run(() => Wait.Until(() => ulvo.Character!.Form != null), 3);
        Assert.True(ulvo.EffectHeadPosition.Y > tall);
        // What was held back comes now, for its full time.
        field.Host.Run(() => Wait.Until(() => ulvo.HasEffect(StatusEffectType.Stun)), 3);
        // 1.9 of its 2 seconds. Had the stun counted from the moment it was given, it would be
        // over by now.
        field.Host.Run(1.9f);
        Assert.True(ulvo.HasEffect(StatusEffectType.Stun));
        // The cooldown stands still while he has his form, so five seconds change nothing. In the
        // next five the form ends and the cooldown begins to fall.
        float left = skill.CurrentCooldown;
        field.Host.Run(5);
        Assert.Equal(left, skill.CurrentCooldown);
        field.Host.Run(5);
        Assert.True(skill.CurrentCooldown < left);
        Assert.Equal((tall, 100f), (ulvo.EffectHeadPosition.Y, ulvo.GetTotalStatValue(StatType.Damage)));
    }

    [Fact]
    public void A_form_ends_with_its_unit()
    {
        var (ulvo, foe) = (field.Hero(3022, skills: [1]), field.Foe(1));
        // Having the form is not enough: while he is still out of reach, the blow below would not
        // touch him.
        field.Host.Run(() => Wait.Until(() => ulvo.Character!.Form != null && !ulvo.IsOutOfReach), 20);
        ulvo.Interactable!.GetHit(Blow(5000, foe));
        // No time runs after the blow, so the form and the armour penetration it lent must go with
        // his death itself.
        Assert.Null(ulvo.Character!.Form);
        Assert.Equal(0, ulvo.GetTotalStatValue(StatType.ArmorPenetration));
    }

    [Fact]
    public void Some_shots_are_a_skill()
    {
        // Melee reach 0 and range 8 make him shoot at a foe four units away.
        var zizz = field.Hero(2003, skills: [2], stats: [(StatType.AttackMeleeRange, 0), (StatType.AttackRange, 8)]);
        field.Foe(4);
        field.Host.Run(30);
        var row = zizz.SkillModels![0].GetSkillData<Hero2003Skill2Config>()!;
        // How many shots become the skill is held only within bounds, but the damage is exact: 100
        // for a plain shot, and on a base of 100 BonusAttackPercent is the amount itself.
        Assert.InRange(field.HitsFrom(DamageSource.FromSkill_2).Count, 1, 20);
        Assert.All(field.Hits, hit =>
            Assert.Equal(hit.Source == DamageSource.FromRangeAttack ? 100 : row.BonusAttackPercent, hit.Damage)
        );
        // About one hit a second for 30 seconds, so a skill shot takes the place of a plain one
        // and does not come on top of it.
        Assert.InRange(field.Hits.Count, 27, 31);
    }

    [Fact]
    public void A_baker_heals_when_nobody_is_left_to_fight()
    {
        var (rusk, friend) = (field.Hero(4), field.Hero(5, new(1, 0), []));
        field.Host.Run(3);
        // There is no foe and nobody is hurt, so three seconds must pass without a cast.
        Assert.False(rusk.IsPlayingSkill);
        friend.Interactable!.GetHit(Blow(500));
        field.Host.Run(3);
        Assert.True(friend.CurrentHp > 500);
    }

    [Fact]
    public void Some_skills_act_by_themselves_unless_silenced()
    {
        var (nivara, friend) = (field.Eidolon(9903, skills: [3]), field.Hero(5, new(1, 0), []));
        field.Host.Run(0.1f);
        // Sixty seconds, so that a stun that ends within this test was taken off and did not run
        // out.
        friend.Interactable!.GetAffectStatus(new StunEffectModel(nivara, friend, 60));
        nivara.StartGettingSilent();
        field.Host.Run(1);
        // Silence holds the skill back for a whole second, although a tenth is enough once it is
        // lifted.
        Assert.True(friend.HasEffect(StatusEffectType.Stun));
        nivara.StopGettingSilent();
        field.Host.Run(0.1f);
        Assert.False(friend.HasEffect(StatusEffectType.Stun));
        Assert.True(friend.IsInBlockDebuff);
    }

    [Fact]
    public void A_side_is_strengthened_with_whoever_joins_rises_or_takes_it_later()
    {
        var (late, fallen) = (field.Hero(4, skills: []), field.Hero(6, skills: []));
        // Blocked before the drummer comes, so the gift finds him closed to buffs from the start.
        fallen.StartBlockBuff();
        var drummer = field.Hero(2012, skills: [2]);
        field.Host.Run(0.1f);
        float faster = late.GetTotalStatValue(StatType.MoveSpeed);
        Assert.True(faster > 3);
        // 3 is the plain speed: the drummer gives to himself as well, and the blocked hero goes
        // without.
        Assert.Equal((faster, 3f), (drummer.GetTotalStatValue(StatType.MoveSpeed), fallen.GetTotalStatValue(StatType.MoveSpeed)));
        fallen.StopBlockBuff();
        var joined = field.Hero(5, skills: []);
        // Within half a second the gift must find both the newcomer and the one whose block has
        // ended.
        field.Host.Run(0.5f);
        Assert.Equal(
            (faster, faster),
            (joined.GetTotalStatValue(StatType.MoveSpeed), fallen.GetTotalStatValue(StatType.MoveSpeed))
        );
        fallen.Interactable!.GetHit(Blow(5000));
        fallen.ReviveCharacter(1);
        field.Host.Run(1);
        Assert.Equal(faster, fallen.GetTotalStatValue(StatType.MoveSpeed));
        drummer.Interactable!.GetHit(Blow(5000));
        // No time runs after the drummer's death, so his gift must leave the others at once.
        Assert.Equal((3f, 3f), (joined.GetTotalStatValue(StatType.MoveSpeed), fallen.GetTotalStatValue(StatType.MoveSpeed)));
    }

    /// <summary>Lightning takes one thing, whoever blocks buffs takes all.</summary>
    [Fact]
    public void Who_is_robbed_of_a_lasting_gift_has_it_soon_again()
    {
        var friend = field.Hero(4, skills: []);
        var tarry = field.Hero(2013, skills: [2]);
        field.Hero(2012, skills: [2]);
        field.Host.Run(0.5f);
        var given = Gifts();
        friend.ClearRandomBuffEffect(1);
        tarry.ClearAllBuffEffect();
        // Makes sure that something was really taken, as otherwise the equality at the end would
        // prove nothing.
        Assert.NotEqual(given, Gifts());
        field.Host.Run(0.5f);
        Assert.Equal(given, Gifts());

        // Two stats of friend, who loses one random buff, and one of tarry, who loses all of them.
        float[] Gifts() =>
            [
                friend.GetTotalStatValue(StatType.MoveSpeed),
                friend.GetTotalStatValue(StatType.CooldownReduction),
                tarry.GetTotalStatValue(StatType.Armor),
            ];
    }

    /// <summary>They hold his feet, not his hands.</summary>
    [Theory]
    [InlineData(DamageSource.FromSkill_1)]
    [InlineData(DamageSource.FromMeleeAttack)]
    public void What_somebody_has_begun_goes_on_when_his_roots_end(DamageSource source)
    {
        // Without a skill he can do nothing but strike, so each case leads to the source it names.
        var hero = field.Hero(5, skills: source == DamageSource.FromSkill_1 ? [1] : []);
        field.Foe(0.7f);
        // Rooted before he begins; the foe at 0.7 is within reach, so he needs no step to start.
        hero.StartGettingRoot();
        field.Until(() => hero.IsPlayingSkill || hero.IsInAttack);
        field.Host.Run(0.1f);
        // The roots have to end in the middle, when the act has begun but has not landed yet.
        Assert.Empty(field.Hits);
        hero.StopGettingRoot();
        field.Host.Run(0.8f);
        Assert.NotEmpty(field.HitsFrom(source));
    }

    /// <summary>They have none.</summary>
    [Fact]
    public void No_level_is_written_beside_whom_foes_have_called()
    {
        var foe = field.Foe(0);
        var tiger = UnitsManager.Instance.CreateHeroPet("Pet2011", foe, new(HeroPets.ShareOf(foe, 100)), -1, default, []);
        var bar = new SceneObject("bar", Scene.Root).Add<CharacterHealthBar>();
        Pieces paper = new();
        Ui.Paper = paper;
        // The first picture lacks what is still being painted.
        Draw(foe);
        // A level would be one more picture, so equal counts mean that the tiger's bar shows none,
        // just like the foe's.
        Assert.Equal(Draw(foe), Draw(tiger));

        int Draw(CharacterModel unit)
        {
            bar.Init(unit);
            bar.UpdateHealthBar(1, 2, 0);
            // Set back just before drawing, so that the result holds this one drawing alone.
            paper.Count = 0;
            Ui.Draw();
            return paper.Count;
        }
    }

    /// <summary>
    /// Paints nothing and counts the pictures it is asked to put.
    /// </summary>
    private sealed class Pieces : IPaper
    {
        public int Count { get; set; }

        public void Put(Baked picture, in Corner a, in Corner b, in Corner c, in Corner d) => Count++;
    }

    [Fact]
    public void An_anchor_falls_hardest_on_who_is_hurt()
    {
        var maren = field.Hero(2009, skills: [1, 3]);
        CharacterModel[] foes = [field.Foe(3, health: 1000), field.Foe(3, 0.5f, health: 1000)];
        var row = maren.SkillModels![0].GetSkillData<Hero2009Skill1Config>()!;
        // Takes half of this foe's 1000 health and leaves the other one whole.
        foes[1].Interactable!.GetHit(Blow(500));
        field.Host.Run(() => Wait.Until(() => field.HitsFrom(DamageSource.FromSkill_1).Count == 2), 20);
        // ToDictionary throws on a key that comes twice, so the two hits must be on different
        // foes.
        var damage = field.HitsFrom(DamageSource.FromSkill_1).ToDictionary(hit => hit.Target, hit => hit.Damage);
        // 500 lost health times the percent over 100 is five times the percent. The difference
        // drops whatever both foes take alike.
        Assert.Equal(5 * row.BonusLosingHpPercent, damage[foes[1]] - damage[foes[0]], 0.01f);
        Assert.True(foes[0].HasEffect(StatusEffectType.Root));
        // Skill 3 sits at index 1, as she does not know skill 2. The row counts in percent and the
        // stat in fractions, so 20 would be 0.2.
        Assert.Equal(
            maren.SkillModels[1].GetSkillData<Hero2009Skill3Config>()!.BonusCritChance / 100,
            maren.GetTotalStatValue(StatType.CritChance),
            0.0001f
        );
    }

    /// <summary>They come one behind the other.</summary>
    [Fact]
    public void Those_who_strike_the_same_foe_stand_around_it_and_hide_no_face()
    {
        // Neighbours start about 0.51 apart, less than the 0.9 asked for at the end, so they have
        // to spread out by themselves.
        HeroModel[] heroes =
        [
            .. Enumerable
                .Range(0, 4)
                .Select(i => field.Hero(5, new(0.1f * i, -3 - 0.5f * i), [], (StatType.DistanceAttack, 1.5f))),
        ];
        var foe = field.Foe(0);
        field.Host.Run(6);
        // Spreading out must not cost anybody his reach.
        Assert.All(heroes, hero => Assert.True(hero.CanStrikeFrom(hero.PosWorld, foe)));
        // Skip(i + 1) pairs a hero with those after him, which makes six pairs and none with
        // himself.
        foreach (var (one, other) in heroes.SelectMany((one, i) => heroes.Skip(i + 1).Select(other => (one, other))))
            Assert.True(Vector2.Distance(one.PosWorld, other.PosWorld) > 0.9f, $"{one.PosWorld} {other.PosWorld}");
    }

    [Fact]
    public void A_small_foe_comes_out_beside_a_tall_one_and_not_further_back()
    {
        var small = field.Foe(0, 0.95f);
        var tall = field.Foe(0, id: 4002);
        // Has to hold at the start, or the test would show nothing.
        Assert.True(IsHidden());
        field.Host.Run(2);
        Assert.False(IsHidden());
        // The distance in Y is still 0.95, so the small one got free by a sideways step.
        Assert.Equal(0.95f, small.PosWorld.Y - tall.PosWorld.Y, 0.01f);

        bool IsHidden() => tall.Character!.Hides(small.Character!, small.PosWorld - tall.PosWorld);
    }

    [Fact]
    public void Tigers_fight_walk_along_and_outlive_their_master()
    {
        var (origo, _) = (field.Hero(2011, skills: [1], stats: (StatType.MoveSpeed, 0)), field.Hero(5, new(1, 1), []));
        var foe = field.Foe(3);
        Cast(origo, 2);
        // Assert.Single fails if there is more than one tiger, and gives back the one it found.
        var tiger = Assert.Single(Team.GetAllTeamActive(TeamType.Ally).OfType<HeroPetModel>());
        Assert.Equal(
            origo.MaxHp * origo.SkillModels![0].GetSkillData<Hero2011Skill1Config>()!.StatPercent / 100,
            tiger.MaxHp,
            0.01f
        );
        field.Host.Run(2);
        // The heroes strike for 100, so a smaller hit is that of the tiger, whose stats are a
        // share of its master's.
        Assert.Contains(field.Hits, hit => hit.Damage < 100);

        // Ten times the foe's health, so the fight is over and the tiger has nobody left to stay
        // for.
        foe.Interactable!.GetHit(Blow(1_000_000));
        Team.Leader!.Character!.SetPositionUnit(new(-6, 0));
        field.Host.Run(3);
        // Within two units of the leader's new place at -6.
        Assert.InRange(tiger.PosWorld.X, -8, -4);

        origo.Interactable!.GetHit(Blow(5000));
        Assert.False(tiger.IsDead);
    }

    [Fact]
    public void A_players_pet_helps_walks_along_and_is_left_alone()
    {
        var (hero, foe) = (field.Hero(5, skills: [], stats: (StatType.AttackMeleeRange, 0)), field.Foe(2));
        var thrum = field.Pet(9807, new(0, 1));
        // The pet can be neither stunned nor picked as a target, so the 5000 that follow must not
        // keep it from casting.
        Assert.False(thrum.Interactable!.GetAffectStatus(new StunEffectModel(foe, thrum, 5)) != null || !thrum.Untargetable);
        thrum.Interactable.GetHit(Blow(5000, foe));
        Cast(thrum, 1);
        // Attack speed starts at 1, so a row of 20 percent would make 1.2.
        Assert.Equal(
            1 + thrum.SkillModels![0].GetSkillData<Pet9807Skill1Config>()!.BuffAspd / 100,
            hero.GetTotalStatValue(StatType.AttackSpeed),
            0.01f
        );
        hero.Character!.SetPositionUnit(new(-6, 0));
        field.Host.Run(3);
        Assert.InRange(thrum.PosWorld.X, -8, -4);
        Assert.DoesNotContain(field.Hits, hit => hit.Source == DamageSource.FromRangeAttack);
    }

    /// <summary>It has somebody before it, and never strikes.</summary>
    [Fact]
    public void No_pet_runs_on_the_spot()
    {
        // With no skills named it knows none, so there is just walking and standing to be seen.
        var pet = field.Real(9807, default);
        field.Foe(2);
        pet.StartMovePathNav(new(0.5f, 0));
        field.Host.Run(() => Wait.Until(() => !pet.IsPathNavMoving), 2);
        // One more step, so that the animation can follow the end of the walk.
        field.Host.Step();
        // The target is part of the check: without one before it, standing idle would prove
        // little.
        Assert.Equal((true, "idle"), (pet.Aim.HasTarget, pet.Character!.Animation!.GetAnimationNameCurrent()));
    }

    /// <summary>Neither the end of his blow nor that of a charm stops his legs.</summary>
    [Fact]
    public void Whoever_is_on_his_way_runs()
    {
        var hero = field.Real(1006, default);
        var foe = field.Foe(-40);
        // The charm wears off after 0.2 seconds, when he is already on his way to (9, 0).
        hero.Interactable!.GetAffectStatus(new EnchantEffectModel(foe, hero, 0.2f));
        hero.StartMovePathNav(new(9, 0));
        AssertRuns();
        hero.BuffStat(StatType.AttackSpeed, 2, StatModifyType.TotalBonus);
        // At each blow the foe jumps three units away, so he must set off while the end of that
        // blow is still to come.
        hero.OnAttack += _ => foe.Character!.SetPositionUnit(hero.PosWorld + new Vector2(3, 0));
        foe.Character!.SetPositionUnit(hero.PosWorld);
        AssertRuns();

        void AssertRuns()
        {
            // 200 steps of a sixtieth are about 3.3 seconds, looked at one by one, since a wrong
            // animation may last just a moment.
            for (int i = 0; i < 200; i++)
            {
                var before = hero.PosWorld;
                field.Host.Step(1 / 60f);
                // That is faster than 1.5 units a second; slower steps are not judged.
                if (hero.IsPathNavMoving && Vector2.Distance(before, hero.PosWorld) > 1.5f / 60)
                    Assert.Equal("run", hero.Character!.Animation!.GetAnimationNameCurrent());
            }
        }
    }

    [Fact]
    public void An_eidolon_cannot_be_hit_before_it_stands()
    {
        var (foe, nivara) = (field.Foe(3), field.Eidolon(9903, skills: []));
        nivara.Interactable!.GetHit(Blow(500, foe));
        // It is still arriving: unhurt, not to be targeted, and without a hit of its own.
        field.Host.Run(0.3f);
        Assert.Equal((nivara.MaxHp, true, 0), (nivara.CurrentHp, nivara.Untargetable, field.Hits.Count));
        field.Host.Run(3);
        // It strikes by now, so it stands, and the same blow has to count.
        Assert.NotEmpty(field.Hits);
        nivara.Interactable.GetHit(Blow(500, foe));
        Assert.True(nivara.CurrentHp < nivara.MaxHp);
    }

    [Fact]
    public void A_cocoon_holds_once_and_wakes_others()
    {
        var (pillar, friend) = (field.Hero(3026, skills: [1, 4]), field.Hero(5, new(1, 0), []));
        var foe = field.Foe(2);
        // He knows skills 1 and 4, so skill 4 is at index 1.
        var row = pillar.SkillModels![1].GetSkillData<Hero3026Skill4Config>()!;
        field.Host.Run(0.1f);
        // The friend dies first, so that there is somebody to wake when the cocoon opens.
        friend.Interactable!.GetHit(Blow(5000, foe));
        pillar.Interactable!.GetHit(Blow(5000, foe));
        field.Host.Run(0.5f);
        // Not even what beats at once.
        pillar.Interactable.GetHit(Blow(5000, foe) with { DamageType = DamageType.INSTANT_KILL });
        Assert.Null(pillar.Interactable.GetAffectStatus(new StunEffectModel(foe, pillar, 9)));
        // The deadly blow left him 1 health, and neither the instant kill nor the stun got through
        // after it.
        Assert.Equal((1f, true, true), (pillar.CurrentHp, pillar.Untargetable, friend.IsDead));
        Assert.NotNull(pillar.Character!.Form);

        // Half a second of the cocoon is already gone, so this runs a little past its end.
        field.Host.Run(row.Duration);
        Assert.Equal(
            (pillar.MaxHp * row.HealPercent / 100, false, false),
            (pillar.CurrentHp, pillar.Untargetable, friend.IsDead)
        );
        Assert.Null(pillar.Character.Form);
        // The second deadly blow finds no cocoon any more.
        pillar.Interactable.GetHit(Blow(5000, foe));
        Assert.True(pillar.IsDead);
    }

    [Theory]
    [InlineData(3005)]
    [InlineData(3023)]
    [InlineData(3026)]
    public void What_a_mark_still_does_when_it_is_taken_off_costs_nobody_a_second_life(int id)
    {
        var (hero, foe) = (field.Hero(id, skills: [4]), field.Foe(2));
        field.Host.Run(0.1f);
        // As it goes, the mark strikes its bearer for 500. When the deadly blow takes it off, he
        // has 1 health left, and this strike must neither kill him nor use up what saved him.
        foe.AddMarkEffect(hero, MarkType.Mark3012Skill4, null, lifeTime: 9, onBeforeFinish: (unit, _) =>
            unit.Interactable!.GetHit(Blow(500, foe) with { DamageType = DamageType.MAGIC })
        );
        hero.Interactable!.GetHit(Blow(5000, foe));
        Assert.Equal((1f, false), (hero.CurrentHp, hero.HasDied));
    }

    [Fact]
    public void Linked_friends_hand_on_a_part_of_what_hits_them()
    {
        var (pillar, friend) = (field.Hero(3026, skills: [1]), field.Hero(5, new(1, 0), []));
        var foe = field.Foe(2);
        Cast(pillar, 1.5f);
        // Read after the cast, which has to leave him a shield that can take the friend's share.
        float before = pillar.ShieldCache;
        friend.Interactable!.GetHit(Blow(100, foe));
        // A fifth is handed on: of 100 the friend loses 80, and 20 come off the pillar's shield.
        Assert.Equal((80f, 20f), (friend.MaxHp - friend.CurrentHp, before - pillar.ShieldCache));
    }

    [Fact]
    public void A_whirl_goes_on_for_its_time_and_is_paid_with_blows()
    {
        var mildred = field.Hero(3027, skills: [1], stats: (StatType.MoveSpeed, 0));
        CharacterModel[] foes = [field.Foe(0.7f), field.Foe(-1), field.Foe(6)];
        var row = mildred.SkillModels![0].GetSkillData<Hero3027Skill1Config>()!;
        // Runs a second past the whirl, so that its last hits are in.
        Cast(mildred, row.SkillDuration + 1);
        var hits = field.HitsFrom(DamageSource.FromSkill_1);
        // Two foes stand near enough, so an Interval brings two hits: 6 seconds at 0.5 would make
        // 24.
        Assert.Equal(2 * row.SkillDuration / row.Interval, hits.Count);
        // Targets in the order in which they were first hit. The third foe, at 6, is too far away
        // and must be missing.
        Assert.Equal(foes.Take(2), hits.Select(hit => hit.Target).Distinct());
        Assert.Equal(100 + row.BuffAtkPercent, mildred.GetTotalStatValue(StatType.Damage), 0.01f);
        var skill = SkillField.Skill<Hero3027Skill1>(mildred);
        // Readiness is the filled part of the bar: 3 of 10 would be 0.3.
        Assert.Equal((float)skill.Anger / row.StackLimit, skill.Readiness);
        // One blow a second, ten for the next time.
        field.Host.Run(row.StackLimit - 2);
        // HitsFrom makes a new list at each call, so hits still holds the old count. No new whirl
        // may have begun.
        Assert.Equal(hits.Count, field.HitsFrom(DamageSource.FromSkill_1).Count);
    }

    [Fact]
    public void A_debuff_grows_with_each_hit_up_to_its_limit()
    {
        var mildred = field.Hero(3027, skills: [2], stats: (StatType.MoveSpeed, 0));
        var foe = field.Foe(0.7f);
        // On an armour of 100 a percent is a point.
        foe.BuffStat(StatType.Armor, 100, StatModifyType.BaseBonus);
        var row = mildred.SkillModels![0].GetSkillData<Hero3027Skill2Config>()!;
        List<float> armour = [];
        // Read while the hit is being taken, so the list shows that the debuff is already on when
        // its own hit is reported.
        foe.OnTakeDamage += _ => armour.Add(foe.GetTotalStatValue(StatType.Armor));
        field.Host.Run(row.MaxStack + 1.5f);
        // With a limit of 3 and 5 percent a hit this would be 95, 90, 85, 85. The one hit beyond
        // the limit shows that it stops there.
        Assert.Equal(
            Enumerable.Range(1, row.MaxStack + 1).Select(hit => 100 - Math.Min(hit, row.MaxStack) * row.ReduceArmorPercent),
            armour.Take(row.MaxStack + 1).Select(value => MathF.Round(value, 2))
        );
        Assert.True(mildred.GetTotalStatValue(StatType.LifeSteal) > 0);
    }

    [Fact]
    public void A_strip_is_as_long_as_its_way_and_friends_hit_harder_on_it()
    {
        var (hue, friend) = (
            field.Hero(3014, skills: [2, 3], stats: [(StatType.MoveSpeed, 0), (StatType.Resistance, 1000)]),
            field.Hero(5, new(0, 1), [])
        );
        var foe = field.Foe(2);
        var row = hue.SkillModels![1].GetSkillData<Hero3014Skill3Config>()!;
        field.Host.Run(() => Wait.Until(() => field.HitsFrom(DamageSource.FromSkill_3).Count == 2), 5);
        Assert.Equal(foe.MaxHp * row.BonusAttackPercent / 100, field.HitsFrom(DamageSource.FromSkill_3)[0].Damage, 0.5f);
        foe.Interactable!.GetHit(Blow(1, friend));
        // The friend's 1 brings a further hit, the last in the list. On 1000 resistance it is 1000
        // times the percent over 100, hence the 10.
        Assert.Equal(10 * row.AdditionAttackMagicResPercent, field.Hits[^1].Damage, 0.01f);
        hue.Interactable!.GetHit(Blow(5000, foe));
        // Skill 2, at index 0, caps what one blow can take: of the 5000 just its percent of his
        // health gets through.
        Assert.Equal(
            hue.MaxHp * hue.SkillModels[0].GetSkillData<Hero3014Skill2Config>()!.LimitTakenDamagePercent / 100,
            hue.MaxHp - hue.CurrentHp,
            0.01f
        );
        field.Host.Run(row.Duration + 1);
        // Counted once the strip is gone. One hit more is then the friend's blow alone, with
        // nothing added.
        int hits = field.Hits.Count;
        foe.Interactable.GetHit(Blow(1, friend));
        Assert.Equal(hits + 1, field.Hits.Count);
    }

    [Fact]
    public void Shots_leave_orbs_and_then_all_of_them_go()
    {
        var vesprax = field.Eidolon(9911, skills: [2], stats: [(StatType.AttackMeleeRange, 0), (StatType.AttackRange, 8)]);
        field.Foe(4);
        int orbs = (int)vesprax.SkillModels![0].GetSkillData<Eidolon9911Skill2Config>()!.NumberDragonOrb;
        field.Host.Run(() => Wait.Until(() => field.HitsFrom(DamageSource.FromSkill_2).Count > 0), 20);
        // A shot leaves one orb. Until the first orb lands one further shot may have hit, hence
        // the range.
        Assert.InRange(field.HitsFrom(DamageSource.FromRangeAttack).Count, orbs, orbs + 1);
        field.Host.Run(0.8f);
        // The rest have landed within 0.8 seconds, and no orb struck twice.
        Assert.Equal(orbs, field.HitsFrom(DamageSource.FromSkill_2).Count);
    }

    [Theory]
    [InlineData(3006, 2, "cart")]
    [InlineData(3020, 2, "boat")]
    [InlineData(3023, 1, "scooter")]
    public void Some_skins_ride_while_nobody_is_to_be_fought(int id, int skin, string ride)
    {
        var hero = field.Hero(id, skills: [], stats: (StatType.AttackMeleeRange, 3));
        // Changed after the hero was built, so his look has to follow the new skin.
        hero.SkinId = skin;
        string Look() => hero.OwnerTransform!.GetInChildren<FigurePlayer>()!.Look;
        hero.StartMovePathNav(new(-4, 0));
        field.Host.Run(0.3f);
        // He walks and there is no foe, so he rides: 3006 with skin 2 gives "3006-cart~2".
        Assert.Equal($"{id}-{ride}~{skin}", Look());
        // The foe stands where he is heading, so he must get off, and the look becomes "3006~2".
        field.Foe(-4);
        field.Host.Run(2);
        Assert.Equal($"{id}~{skin}", Look());
    }

    /// <summary>
    /// Raises Damage by one for each count, so the stat shows how high the stack is.
    /// </summary>
    private sealed class Counter(bool forgets) : PassiveSkill<Hero2Skill1Config>
    {
        /// <summary>
        /// Null until Begin has run, so the test calls InitSkillBehavior before it touches the
        /// buff.
        /// </summary>
        public StackedBuff Buff = null!;

        protected override void Begin() =>
            Buff = new(this, 5, count => [Raise(OwnerModel, StatType.Damage, count, 1)]) { Forgets = forgets };
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 1)]
    public void A_stacked_buff_remembers_unless_it_forgets(bool forgets, int then)
    {
        var hero = field.Hero(4, skills: []);
        var counter = hero.OwnerTransform!.Add(new Counter(forgets));
        counter.InitSkillBehavior(hero, new(new Hero2Skill1Config(1, 1, 1) { Level = 1 }));
        counter.Buff.Add(2);
        Assert.Equal(102, hero.GetTotalStatValue(StatType.Damage), 0.01f);
        // With no further Add the buff lapses within this time.
        field.Host.Run(1.5f);
        Assert.Equal(100, hero.GetTotalStatValue(StatType.Damage));
        // It stood at 2 when it lapsed: a buff that remembers goes on to 3, and one that forgets
        // starts again at 1.
        counter.Buff.Add();
        Assert.Equal(100 + then, hero.GetTotalStatValue(StatType.Damage), 0.01f);
        // Ends the buff at once, without any time having to pass.
        counter.Buff.Set(0);
        Assert.Equal(100, hero.GetTotalStatValue(StatType.Damage));
    }

    [Fact]
    public void Gems_wake_one_after_the_other()
    {
        var aurelin = field.Eidolon(9912, skills: [3]);
        CharacterModel[] heroes = [field.Hero(5, skills: []), field.Hero(6, new(1, 0), []), field.Hero(7, new(2, 0), [])];
        var row = aurelin.SkillModels![0].GetSkillData<Eidolon9912Skill3Config>()!;
        // Gives the eidolon time to arrive before anybody dies.
        field.Host.Run(3);
        foreach (var hero in heroes.Take(2))
            hero.Interactable!.GetHit(Blow(5000));
        // Both are still down after 1.5 seconds and one is up after 2.5, so one use of the skill
        // wakes a single hero.
        field.Host.Run(1.5f);
        Assert.Equal(2, heroes.Count(hero => hero.IsDead));
        field.Host.Run(1);
        Assert.Equal(1, heroes.Count(hero => hero.IsDead));
        // The other has to wait for the cooldown, with 2.5 seconds on top for the waking itself.
        field.Host.Run(row.Cooldown + 2.5f);
        Assert.DoesNotContain(heroes, hero => hero.IsDead);
    }

    [Fact]
    public void An_eidolon_says_goodbye_even_during_a_pause()
    {
        field.Hero(5, skills: []);
        var nivara = field.Eidolon(9903, skills: []);
        field.Host.Run(3);
        // Game time stands still from here on, so the farewell has to go by a clock that the pause
        // does not stop.
        Time.Scale = 0;
        this.PostEvent(EventDispatcherIDs.TimeoutEidolon, nivara.UnitUId);
        field.Host.Run(0.2f);
        // It already counts as dead, but its object stays active so that the "end" animation can
        // be seen.
        Assert.Equal(
            (true, true, "end"),
            (nivara.IsDead, nivara.OwnerTransform!.ActiveSelf, nivara.Character!.Animation!.GetAnimationNameCurrent())
        );
        field.Host.Run(4);
        Assert.False(nivara.OwnerTransform.ActiveSelf);
    }

    /// <summary>
    /// Lets out one value of its row, to show which row it was given.
    /// </summary>
    private sealed class Roar : PassiveSkill<Hero2Skill1Config>
    {
        public float Loudness => Row.BonusAttackPercent;
    }

    [Fact]
    public void A_called_pet_gets_the_rows_of_its_skills()
    {
        var origo = field.Hero(2011, skills: [1]);
        var tigers = SkillField.Skill<Hero2011Skill1>(origo);
        field.Host.Run(0.1f);
        // 42 is the row's first value and comes out as BonusAttackPercent.
        var tiger = tigers.Tigers.Call("Pet2011", Field.Sheet(), -1, rows: new Hero2Skill1Config(42, 1, 1) { SkillId = 2 })!;
        // Nobody hands it a row as the test above does for Counter, so it has to find the one
        // passed to Call.
        var roar = tiger.OwnerTransform!.Add(new Roar());
        field.Host.Run(0.1f);
        Assert.Equal((42, true), (roar.Loudness, roar.MySkillModel!.IsReady));
    }
}
