/*
 * Puts enemies and bosses, built from their prefabs, on a SkillField, lets its host run for a
 * while and then checks health, targets, skills and messages. Enemy and Boss turn configured stats
 * into a model, build the unit with it and switch it on; after that, time passes only through
 * field.Host.Run or field.Until. Listeners such as OnTakeDamage and OnExecuteSkill are attached
 * before the run that should trigger them, because they hear nothing of what came earlier. Battle,
 * Team, Log and the managers are reached statically and are not owned by a test, while the field
 * is new for each one.
 */
using System.Numerics;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Units;
using Emberhold.Units.Enemies;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Tests;

/// <summary>Whoever a stage can send really fights.</summary>
public sealed class EnemyTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so units of one case never stand
    /// on the field of another.
    /// </summary>
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Takes the configured stats of the id at level 1 but replaces the health, by default with so
    /// much that ordinary blows do not end a test early. Tests that need a share of the health to
    /// be lost pass their own figure.
    /// </summary>
    private CharacterModel Enemy(int id, Vector2 place, float health = 1_000_000, bool isBoss = false)
    {
        CharacterStatsInfo sheet = new(Tables.GetData<EnemyBaseStatConfig>().GetEnemy(id)!);
        // The health has to be replaced before the sheet goes into the level model, from which the
        // unit is built.
        sheet.ReplaceStat(StatType.Health, health);
        EnemyLevelModel level = new(1, sheet, DeathDataIdentity.None);
        level.SetIsBossAndScale(isBoss, isScale: false);
        EnemyModel model = new(UnitsManager.Instance.NextUId() + 1000, id, 0, TeamType.Enemy, level);
        var enemy = UnitPools.Take($"Prefabs/Enemies/enemy_{id}");
        // The model is tied to the unit before the unit is switched on, so that it does not go
        // live without one.
        enemy.Get<Character>()!.Build(model, place);
        enemy.SetActive(true);
        return model;
    }

    /// <summary>
    /// Gathers the enemy ids of all waves in the Normal stage tables. Grouping leaves one case per
    /// id however often it is sent: waves with 4005, 4001 and 4001 give the cases 4001 and 4005. A
    /// new enemy in a stage is therefore tested without a change here.
    /// </summary>
    public static TheoryData<int> OfAllStages() =>
        [
            .. from table in Enumerable.Range(1, Curves.Maps / CampaignLookups.MapsPerTable)
            from stage in StageTables.Stages(DifficultType.Normal, table).Stages
            from wave in stage.Waves
            select wave.EnemyId into id
            orderby id
            group id by id into same
            select same.Key,
        ];

    /// <summary>
    /// Runs one enemy through its whole life: approach, first harm, skills, death and removal from
    /// the scene. Any error logged on the way fails the case as well, even if the enemy behaved.
    /// </summary>
    [Theory]
    [MemberData(nameof(OfAllStages))]
    public void It_walks_up_hits_uses_its_skills_and_dies(int id)
    {
        List<string> errors = [];
        Battle.IsAutoBattle = true;
        Log.Written += Note;
        // With a million health on both sides and a damage of 1 the hero can neither die nor kill
        // within the run, so the enemy has time to show its skills.
        var hero = field.Hero(1, new(0, 0), skills: [], stats: [(StatType.Health, 1_000_000), (StatType.Damage, 1)]);
        // Sleepers wait until somebody is near.
        var enemy = Enemy(id, new(id is 10009 or 10014 ? 3 : 5.5f, 1));
        HashSet<int> used = [];
        float hurt = 0;
        enemy.OnExecuteSkill += skill => used.Add(skill);
        hero.OnTakeDamage += blow => hurt += blow.Damage;
        field.Host.Run(18);
        Assert.True(hurt > 0, "It never hurt anybody.");
        // Only a unit whose skill behavior is of the Active type has to have cast something. Four
        // ids are let off; two of them, 4004 and 5002, are healers who have no hurt friend here
        // and get their own test below.
        if (
            enemy.OwnerTransform!.Get<CharacterSkillBehavior>() is { SkillType: SkillType.Active } skill
            && id is not (4004 or 5002 or 6003 or 10022)
        )
            Assert.NotEmpty(used);
        Kill();
        // He dies beautifully, and then does it again.
        if (id == 10019)
            field.Host.Run(4);
        // Everyone gets this second blow. For 10019 it comes four seconds after the first, for the
        // others at once.
        Kill();
        Assert.True(enemy.IsDead);
        // And some have the last word.
        field.Host.Run(id == 6009 ? 8 : 4);
        // Being dead is not enough: the object must also have been switched off by the end of the
        // wait, which is twice as long for 6009 because of his farewell.
        Assert.False(enemy.OwnerTransform!.ActiveSelf);
        // Log.Written is static and would go on calling Note for later tests.
        Log.Written -= Note;
        Assert.Empty(errors);

        // Kills by way of GetHit, the road that other blows take too, with ten times the health
        // that Enemy hands out.
        void Kill() =>
            enemy.Interactable!.GetHit(
                new()
                {
                    Damage = 10_000_000,
                    DamageType = DamageType.INSTANT_KILL,
                    Attacker = hero,
                    Target = enemy,
                }
            );

        void Note(LogLevel level, string text, object? source)
        {
            if (level >= LogLevel.Error)
                errors.Add(text);
        }
    }

    /// <summary>
    /// A refused effect shows as null from GetAffectStatus. The answer comes at once, so the host
    /// need not run.
    /// </summary>
    [Theory]
    [InlineData(6009)]
    [InlineData(10010)]
    [InlineData(10011)]
    [InlineData(10015)]
    public void Nothing_holds_it_or_sticks_to_it(int id)
    {
        var enemy = Enemy(id, default);
        Assert.Null(enemy.Interactable!.GetAffectStatus(new StunEffectModel(null, enemy, 5)));
        Assert.Null(enemy.Interactable.GetAffectStatus(new BurnModel(null, enemy, 5)));
    }

    [Fact]
    public void A_haystack_leaps_at_the_leader_from_afar()
    {
        // With no speed and no melee reach the hero stays at 7, so any closing of the gap is the
        // haystack's doing.
        var hero = field.Hero(
            1,
            new(7, 0),
            skills: [],
            stats: [(StatType.Health, 1_000_000), (StatType.MoveSpeed, 0), (StatType.AttackMeleeRange, 0)]
        );
        Battle.GameState = GameState.Playing;
        var stack = Enemy(4007, default);
        // NaN lies within no tolerance, so the check below also fails if no skill was ever cast.
        float from = float.NaN;
        stack.OnExecuteSkill += _ => from = stack.PosWorld.X;
        field.Host.Run(2.5f);
        // The skill must have begun within half a unit of the starting place, which shows that the
        // stack did not walk up first. To end within 1.8 of a hero at 7 it then has to cover more
        // than 5 units by the leap.
        Assert.Equal(0, from, 0.5f);
        Assert.InRange(Vector2.Distance(stack.PosWorld, hero.PosWorld), 0, 1.8f);
        Assert.True(hero.CurrentHp < hero.MaxHp);
    }

    /// <summary>Also those whom other foes bring along.</summary>
    [Theory]
    [InlineData(ModeType.None, 1)]
    [InlineData(ModeType.DailyDungeon, 0)]
    public void Foes_carry_nothing_where_nothing_is_given(ModeType mode, int carried)
    {
        // The mode has to be set before the enemy is created. The same gold is handed in both
        // times: with None the foe keeps it, with DailyDungeon it ends up with no rewards.
        Battle.Take(new(mode));
        ResourceData gold = new(ResourceType.Money, (int)MoneyType.Gold, 5);
        var foe = UnitsManager.Instance.CreateEnemy(10005, 1, default, [gold])!.Get<Character>()!.CharacterModel;
        Assert.Equal(carried, ((EnemyModel)foe).Rewards.Count);
    }

    /// <summary>Stopping her before the first wave is worth no more than later.</summary>
    [Fact]
    public void A_queen_who_is_stopped_begins_again()
    {
        var hero = field.Hero(1, new(3, 0), skills: [], stats: [(StatType.Health, 1_000_000), (StatType.MoveSpeed, 0)]);
        var queen = Enemy(4006, default);
        field.Until(() => queen.IsPlayingSkill);
        // The stun breaks off the skill within this very call, as the next line checks without
        // running the host. It lasts 0.5, so after a run of 1 she has been free long enough to
        // have started anew.
        queen.Interactable!.GetAffectStatus(new StunEffectModel(hero, queen, 0.5f));
        Assert.False(queen.IsPlayingSkill);
        field.Host.Run(1);
        Assert.True(queen.IsPlayingSkill);
    }

    /// <summary>What it looks at stands on its other side, and too far away.</summary>
    [Fact]
    public void Bellows_blow_at_whoever_is_near()
    {
        (StatType, float)[] idle = [(StatType.Health, 1_000_000), (StatType.MoveSpeed, 0), (StatType.AttackMeleeRange, 0)];
        var far = field.Hero(1, new(4.5f, 0), skills: [], stats: idle);
        var bellows = Enemy(6002, default);
        // The second hero may only appear once the bellows have settled on the far one; otherwise
        // the near one could become the target and the test would prove nothing.
        field.Until(() => bellows.CurrentTargetedTarget == far);
        bool isBlown = false;
        // He stands at -1.5, on the side away from the target at 4.5. The flag is gathered with
        // |=, so a later blow from another source cannot clear it.
        field.Hero(2, new(-1.5f, 0), skills: [], stats: idle).OnTakeDamage += blow =>
            isBlown |= blow.Source == DamageSource.FromSkill_1;
        field.Host.Run(3);
        Assert.True(isBlown);
    }

    [Fact]
    public void The_heat_of_a_boar_grows_with_him()
    {
        float felt = 0;
        // Keeps the latest damage of the passive and passes over other blows, which would spoil
        // the comparison.
        field.Hero(1, new(2, 0), skills: [], stats: [(StatType.Health, 1_000_000), (StatType.MoveSpeed, 0)]).OnTakeDamage +=
            blow => felt = blow.Source == DamageSource.FromPassive ? blow.Damage : felt;
        var boar = Enemy(10011, default);
        field.Host.Run(1.5f);
        float before = felt;
        // A TotalMultiply of 1 adds the whole value once more, so the damage doubles: a heat of 40
        // would have to become 80, give or take 0.4. The second run lets a new pulse overwrite the
        // old figure.
        boar.BuffStat(StatType.Damage, 1, StatModifyType.TotalMultiply);
        field.Host.Run(1.5f);
        Assert.Equal(2 * before, felt, 0.01f * before);
    }

    [Theory]
    [InlineData(4004)]
    [InlineData(5002)]
    public void A_nurse_heals_the_next_one_when_another_was_quicker(int id)
    {
        field.Hero(1, new(3, 0), skills: [], stats: [(StatType.Health, 1_000_000), (StatType.AttackMeleeRange, 0)]);
        CharacterModel weakest = field.Foe(0, 1, health: 1000),
            next = field.Foe(0, -1, health: 1000);
        // The weakest loses 900 and the next one 800, so the nurse has a clear first choice and a
        // second one who is still in need.
        SkillField.Strike(weakest, 900);
        SkillField.Strike(next, 800);
        float hurt = next.CurrentHp;
        var nurse = Enemy(id, default);
        field.Until(() => nurse.IsPlayingSkill);
        // Heals the first choice fully while the cast is already under way. The healing must then
        // go to the other, whose health is compared with what it had after the blow.
        weakest.BuffHp(1000, DamageType.NONE, DamageSource.FromOther);
        field.Host.Run(1);
        Assert.True(next.CurrentHp > hurt);
    }

    [Fact]
    public void Whoever_leaves_the_snow_walks_as_before()
    {
        var hero = field.Hero(1, new(3, 0), skills: [], stats: [(StatType.Health, 1_000_000), (StatType.AttackMeleeRange, 0)]);
        float speed = hero.GetTotalStatValue(StatType.MoveSpeed);
        Enemy(7006, default);
        // Waits for the slowing to really set in; without that, an equal speed at the end would
        // mean nothing.
        field.Host.Run(() => Wait.Until(() => hero.GetTotalStatValue(StatType.MoveSpeed) < speed), 10);
        // Puts him far out of reach in one step. Half a second later the speed must be exactly the
        // old one, with no remainder of the slowing.
        hero.Character!.SetPositionUnit(new(30, 0));
        field.Host.Run(0.5f);
        Assert.Equal(speed, hero.GetTotalStatValue(StatType.MoveSpeed));
    }

    /// <summary>He gets up, has the last word and leaps away; only then the battle counts him out.</summary>
    [Fact]
    public void A_baron_takes_his_leave()
    {
        var baron = Enemy(6009, default);
        bool isCounted = false;
        using Lifetime lifetime = new();
        // The subscription is global, so it is bound to a lifetime that ends with the test. It
        // does not look at who died, which is enough as the baron is the only one being killed.
        MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(_ => isCounted = true, lifetime);
        baron.Interactable!.GetHit(
            new()
            {
                Damage = 1e9f,
                DamageType = DamageType.DIRECT,
                Attacker = field.Hero(1, new(30, 0), skills: []),
            }
        );
        field.Host.Run(4);
        // After 4 he is still taking his leave and no death has been told; after 3 more both flags
        // must have changed over. Comparing them as a pair shows both values when the check fails.
        Assert.Equal((true, false), (baron.IsTakingLeave, isCounted));
        field.Host.Run(3);
        Assert.Equal((false, true), (baron.IsTakingLeave, isCounted));
    }

    [Fact]
    public void A_count_takes_half_the_harm_only_while_he_draws_breath()
    {
        var hero = field.Hero(1, new(1, 0), skills: [], stats: [(StatType.Health, 1_000_000), (StatType.AttackMeleeRange, 0)]);
        var count = Enemy(7010, default);
        // Leaves him one skill, so that IsPlayingSkill can mean no other. Skill ids count from 0
        // and damage sources from 1, hence id 2 goes with FromSkill_3.
        count.SkillModels!.RemoveAll(skill => skill.Id != 2);
        bool hasBlown = false;
        hero.OnTakeDamage += blow => hasBlown |= blow.Source == DamageSource.FromSkill_3;
        field.Until(() => count.IsPlayingSkill);
        // While he draws breath a strike of 1000 costs him 500. Once his blow has landed he is
        // still playing the skill but pays the full 1000, so the protection hangs on the phase and
        // not on IsPlayingSkill.
        Assert.Equal(500, Taken());
        field.Until(() => hasBlown);
        Assert.True(count.IsPlayingSkill);
        Assert.Equal(1000, Taken());

        // Measures a strike by the health before and after it. The host does not run in between,
        // so nothing else can change the figure.
        float Taken()
        {
            float before = count.CurrentHp;
            SkillField.Strike(count, 1000);
            return before - count.CurrentHp;
        }
    }

    [Fact]
    public void A_chest_bites_whoever_nearly_opens_it()
    {
        var hero = field.Hero(1, new(5, 0), skills: []);
        // The team's own position is set along with the hero's here and further down, as moving
        // the hero alone does not move it.
        Team.Owner.WorldPosition = new(5, 0);
        var chest = Enemy(10001, default);
        field.Host.Run(3);
        // From 5 units away the chest is a mere thing: it cannot be targeted, and the hero finds
        // no enemy.
        Assert.True(chest.Untargetable);
        Assert.False(hero.HasTarget);
        hero.Character!.SetPositionUnit(new(1.5f, 0));
        Team.Owner.WorldPosition = new(1.5f, 0);
        field.Host.Run(0.8f);
        // Coming near does not wake it at once. After 0.8 it still sleeps; within the next 4 it
        // has bitten and become an ordinary target.
        Assert.False(((Enemy10001)chest.Character!).IsAwake);
        field.Host.Run(4);
        Assert.True(hero.CurrentHp < hero.MaxHp);
        Assert.Equal(chest, hero.CurrentTargetedTarget);
    }

    [Fact]
    public void It_strolls_about_its_place_and_follows_who_comes_near()
    {
        var enemy = Enemy(4001, new(10, 10));
        float farthest = 0;
        // Looks every half second for 20 seconds in all, because a single look at the end might
        // find it back at its starting place.
        for (int i = 0; i < 40; i++)
        {
            field.Host.Run(0.5f);
            farthest = Math.Max(farthest, Vector2.Distance(enemy.PosWorld, new(10, 10)));
        }
        // The lower bound proves that it walked at all, the upper one that it did not wander off.
        Assert.InRange(farthest, 0.4f, 3.1f);
        // Placed relative to where the stroll has ended, so the gap is 6 wherever that happens to
        // be.
        var hero = field.Hero(
            1,
            enemy.PosWorld + new Vector2(6, 0),
            skills: [],
            stats: [(StatType.AttackMeleeRange, 0), (StatType.MoveSpeed, 0), (StatType.Health, 100_000)]
        );
        field.Host.Run(4);
        Assert.Equal(hero, enemy.CurrentTargetedTarget);
    }

    [Fact]
    public void It_helps_a_friend_who_fights_out_of_its_own_sight()
    {
        // The hero at x = 6 is 4 away from the fighter but 8 from the idle one. The idle one has
        // to get its target through the friend between them.
        var (fighter, idle) = (Enemy(4005, new(10, 10)), Enemy(4001, new(14, 10)));
        var hero = field.Hero(
            1,
            new(6, 10),
            skills: [],
            stats: [(StatType.AttackMeleeRange, 0), (StatType.MoveSpeed, 0), (StatType.Health, 100_000)]
        );
        field.Host.Run(5);
        Assert.Equal((hero, hero), (fighter.CurrentTargetedTarget, idle.CurrentTargetedTarget));
    }

    /// <summary>
    /// Builds a boss at the origin with the stats of the given level. The uid is fixed at 9, which
    /// suits tests that have one boss each.
    /// </summary>
    private static CharacterModel Boss(int id, int level)
    {
        var unit = UnitTemplates.Make($"Prefabs/Boss/boss_{id}");
        unit.Parent = Scene.Root;
        BossModel boss = new(9, id, 0, TeamType.Enemy, new(level, new(Tables.GetBossStats(id)!.GetLevelInfo(level)!)));
        unit.Get<Character>()!.Build(boss, default);
        unit.SetActive(true);
        return boss;
    }

    /// <summary>
    /// Each case names the first four skill ids in the order they are cast and the exact set of
    /// damage sources the heroes feel over the run.
    /// </summary>
    [Theory]
    [InlineData(
        20001,
        new[] { 0, 0, 1, 2 },
        DamageSource.FromSkill_1 | DamageSource.FromSkill_2 | DamageSource.FromBurn | DamageSource.FromMeleeAttack
    )]
    [InlineData(
        20002,
        new[] { 0, 1, 2, 3 },
        DamageSource.FromSkill_1
            | DamageSource.FromSkill_2
            | DamageSource.FromSkill_3
            | DamageSource.FromSkill_4
            | DamageSource.FromRangeAttack
    )]
    public void A_boss_does_all_it_can(int id, int[] casts, DamageSource blows)
    {
        // Three heroes in a row at x = -1.5, 1 and 1.5. The middle one would come out at 0, where
        // the boss stands, and is moved to 1 instead.
        CharacterModel[] heroes =
        [
            .. Enumerable
                .Range(1, 3)
                .Select(i =>
                    field.Hero(
                        i,
                        new(i - 2 == 0 ? 1 : (i - 2) * 1.5f, 0),
                        skills: [],
                        stats: [(StatType.Health, 1_000_000), (StatType.Damage, 1), (StatType.MoveSpeed, 0)]
                    )
                ),
        ];
        DamageSource felt = default;
        HashSet<StatusEffectType> suffered = [];
        foreach (var hero in heroes)
        {
            hero.OnTakeDamage += blow => felt |= blow.Source;
            hero.EffectImpactedEvent += type => suffered.Add(type);
        }
        var boss = Boss(id, 1);
        List<int> used = [];
        boss.OnExecuteSkill += used.Add;
        field.Host.Run(16);
        Assert.Equal(casts, used.Take(4));
        // Equality works both ways: a source that is missing fails the case, and so does one that
        // is not listed. The effects in the next check are only a minimum, others may come on top.
        Assert.Equal(blows, felt);
        Assert.Superset(new HashSet<StatusEffectType> { StatusEffectType.Stun, StatusEffectType.StatDebuff }, suffered);
    }

    [Fact]
    public void Tantara_lands_on_the_leader_wherever_he_stands()
    {
        var hero = field.Hero(
            1,
            new(12, 7),
            skills: [],
            stats: [(StatType.Health, 1_000_000), (StatType.MoveSpeed, 0), (StatType.AttackMeleeRange, 0)]
        );
        var boss = Boss(20002, 1);
        boss.Character!.SetPositionUnit(new(8, 7));
        // With only id 3 left, whose blow is felt as FromSkill_4, the boss can come down on the
        // hero by no other skill.
        boss.SkillModels!.RemoveAll(skill => skill.Id != 3);
        DamageSource felt = default;
        hero.OnTakeDamage += blow => felt |= blow.Source;
        field.Host.Run(() => Wait.Until(() => (felt & DamageSource.FromSkill_4) != 0), 20);
        // They began 4 apart and the hero cannot move, so a distance of at most 1 means that the
        // boss came to him.
        Assert.InRange(Vector2.Distance(boss.PosWorld, hero.PosWorld), 0, 1);
    }

    [Fact]
    public void Tantaras_lightning_passes_by_whom_nobody_can_hit()
    {
        CharacterModel[] heroes =
        [
            .. Enumerable
                .Range(1, 2)
                .Select(id =>
                    field.Hero(
                        id,
                        new(8 + 2 * id, 7),
                        skills: [],
                        stats: [(StatType.Health, 1_000_000), (StatType.MoveSpeed, 0), (StatType.AttackMeleeRange, 0)]
                    )
                ),
        ];
        // Like an eidolon that is only arriving.
        heroes[0].SetUntargetable(true);
        var boss = Boss(20002, 1);
        boss.Character!.SetPositionUnit(new(8, 7));
        boss.SkillModels!.RemoveAll(skill => skill.Id != 2);
        DamageSource felt = default;
        // The heroes stand at x = 10 and 12, the boss at 8. The nearer one cannot be targeted, so
        // the lightning has to reach the farther one, and only his blows are listened to.
        heroes[1].OnTakeDamage += blow => felt |= blow.Source;
        field.Host.Run(() => Wait.Until(() => (felt & DamageSource.FromSkill_3) != 0), 20);
    }

    [Fact]
    public void A_toy_box_startles_whoever_strikes_it_and_runs_away_in_the_end()
    {
        var hero = field.Hero(
            1,
            new(1, 0),
            skills: [],
            stats: [(StatType.Health, 1_000_000), (StatType.Damage, 0), (StatType.MoveSpeed, 0), (StatType.AttackMeleeRange, 0)]
        );
        Team.ClearTeamAlly();
        // Whoever leads a stage stays and fights.
        CharacterModel toy = Enemy(10014, default),
            leader = Enemy(10014, new(0, 1), isBoss: true);
        // Strikes the leader first to show that a box is not woken by a blow to its neighbour,
        // although the hero stands right beside it too.
        leader.Interactable!.GetHit(
            new()
            {
                Damage = 10,
                DamageType = DamageType.DIRECT,
                Attacker = hero,
            }
        );
        field.Host.Run(1);
        Assert.False(((Sleeper)toy.Character!).IsAwake);
        bool wasStunned = false,
            hasDied = false;
        hero.EffectImpactedEvent += type => wasStunned |= type == StatusEffectType.Stun;
        toy.DeathEvent += _ => hasDied = true;
        toy.Interactable!.GetHit(
            new()
            {
                Damage = 10,
                DamageType = DamageType.DIRECT,
                Attacker = hero,
            }
        );
        field.Host.Run(1.5f);
        Assert.True(wasStunned);
        field.Host.Run(18);
        // The toy is gone without ever having raised its death event, so it ran away and was not
        // killed. The leader, of the same kind but marked as a boss, is still there.
        Assert.Equal((false, false, true), (hasDied, toy.OwnerTransform!.ActiveSelf, leader.OwnerTransform!.ActiveSelf));
    }

    [Fact]
    public void A_doorman_goes_behind_his_door_when_he_is_hurt_and_stays_there()
    {
        var (hero, doorman) = (field.Hero(1, new(30, 0), skills: []), Enemy(10017, default));
        field.Host.Run(0.2f);
        doorman.Interactable!.GetHit(
            new()
            {
                Damage = 10,
                DamageType = DamageType.DIRECT,
                Attacker = hero,
            }
        );
        // The skill starts inside GetHit itself. The short stun that follows must not end it,
        // unlike the queen's.
        Assert.True(doorman.IsPlayingSkill);
        doorman.Interactable.GetAffectStatus(new StunEffectModel(hero, doorman, 0.1f));
        field.Host.Run(1.5f);
        Assert.True(doorman.IsPlayingSkill);
        float before = hero.CurrentHp;
        doorman.Interactable.GetHit(
            new()
            {
                Damage = 100,
                DamageType = DamageType.DIRECT,
                Attacker = hero,
            }
        );
        // The hero is 30 away and the host has not run since the blow, so the harm can only come
        // from striking the door.
        Assert.True(hero.CurrentHp < before);
    }

    /// <summary>
    /// The first strike takes her from 1000 to 499, just under half, and her attack speed doubles.
    /// After the rage has passed she is healed to 899 and struck down to 398; she crosses the half
    /// again, but the speed stays calm.
    /// </summary>
    [Fact]
    public void A_duchess_loses_her_temper_once_and_is_not_held()
    {
        var duchess = Enemy(10012, default, health: 1000);
        float calm = duchess.GetTotalStatValue(StatType.AttackSpeed);
        void Strike() => duchess.Interactable!.GetHit(new() { Damage = 501, DamageType = DamageType.DIRECT });
        Strike();
        Assert.Equal(2 * calm, duchess.GetTotalStatValue(StatType.AttackSpeed), 0.01f);
        Assert.Null(duchess.Interactable!.GetAffectStatus(new StunEffectModel(null, duchess, 5)));
        field.Host.Run(10.5f);
        duchess.BuffHp(400, DamageType.NONE, DamageSource.FromOther);
        Strike();
        Assert.Equal(calm, duchess.GetTotalStatValue(StatType.AttackSpeed), 0.01f);
    }

    /// <summary>
    /// A blow ends one level at most, however large it is: two blows of 1e9 give two messages. Both
    /// carry level 30 for a boss begun at 29, and only the second has the flag set, after which he
    /// can no longer be targeted.
    /// </summary>
    [Fact]
    public void A_boss_is_beaten_level_by_level()
    {
        var boss = Boss(20001, 29);
        List<WorldBossDeathMessage> told = [];
        using Lifetime lifetime = new();
        MessageManager.Instance.SubscriberGlobal<WorldBossDeathMessage>(told.Add, lifetime);
        var hero = field.Hero(1, new(20, 0), skills: []);
        Assert.Null(boss.Interactable!.GetAffectStatus(new StunEffectModel(hero, boss, 5)));
        for (int i = 0; i < 2; i++)
            boss.Interactable!.GetHit(
                new()
                {
                    Damage = 1e9f,
                    DamageType = DamageType.DIRECT,
                    Attacker = hero,
                    Target = boss,
                }
            );
        Assert.Equal([new(20001, 30, false), new(20001, 30, true)], told);
        Assert.True(boss.Untargetable);
    }
}
