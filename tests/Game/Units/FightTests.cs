/*
 * Runs small staged fights and checks where units walk, whom they strike and how death or removal
 * ends it. Each test places units on its own Field, with stats given at placement, then advances
 * simulated time through field.Host and reads position, health and target from the
 * CharacterModels. Orders to a team go through the global MessageManager instead, and act without
 * a frame in between. Unless a test says otherwise, units have 1000 health, deal 100 a blow and
 * walk about three units a second, which is where the expected numbers come from.
 */
using System.Numerics;
using Emberhold.Battles;
using Emberhold.Units;
using Emberhold.Units.States;

namespace Emberhold.Tests;

/// <summary>How units find, reach and strike each other, and what ends it.</summary>
public sealed class FightTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each case, every InlineData row included, so each case gets
    /// its own Field, and Dispose ends it.
    /// </summary>
    private readonly Field field = new();

    public void Dispose() => field.Dispose();

    [Fact]
    public void A_fighter_walks_up_to_its_target_and_strikes_at_its_pace()
    {
        var hero = field.Fight(TeamType.Ally, Vector2.Zero, (StatType.AttackSpeed, 2));
        var enemy = field.Enemy(new(3, 0));
        field.Host.Run(0.5f);
        Assert.True(hero.IsPathNavMoving);
        Assert.Equal(1000, enemy.CurrentHp);

        // After half a second he is still on his way and the enemy unhurt. After a whole one he
        // has stopped 0.5 to 0.7 short of the enemy at 3.
        field.Host.Run(0.5f);
        Assert.InRange(hero.PosWorld.X, 2.3f, 2.5f);
        Assert.False(hero.IsPathNavMoving);
        // Health is read after he has arrived, so that a blow struck on arrival doesn't count. Two
        // attacks a second for three seconds make six blows of 100, hence 600.
        float before = enemy.CurrentHp;
        field.Host.Run(3);
        Assert.Equal(600, before - enemy.CurrentHp);
    }

    /// <summary>
    /// The second row is the hard one: three attacks a second are one in 3.33 frames of a tenth.
    /// Were the remainder dropped after each blow, he would strike every fourth frame, 50 times in
    /// 20 seconds, and miss the lower bound of 58.
    /// </summary>
    [Theory]
    [InlineData(5, 1 / 60f)]
    [InlineData(3, 1 / 10f)]
    public void Frames_of_any_length_leave_everybody_his_pace(float speed, float frame)
    {
        var hero = field.Fight(TeamType.Ally, new(0, 0), (StatType.AttackSpeed, speed));
        // With a million health the target outlasts about a hundred blows of 100, and without
        // damage it can't beat the hero before the count is done.
        field.Fight(TeamType.Enemy, new(0.5f, 0), (StatType.Health, 1e6f), (StatType.Damage, 0));
        int blows = 0;
        hero.OnAttack += _ => blows++;
        field.Host.Run(20, frame);
        Assert.InRange(blows, 20 * speed - 2, 20 * speed + 1);
    }

    /// <summary>
    /// The hero reaches 1, the enemy 2, and he can't walk. At (1.5, 0.5) the distance is 1.58, so
    /// the enemy's arm decides. At (0.2, 0.8) it is only 0.82, within both, and still no blow falls
    /// because of the height.
    /// </summary>
    [Theory]
    [InlineData(1.9f, 0, true)]
    [InlineData(1.5f, 0.5f, true)]
    [InlineData(0.2f, 0.8f, false)] // nobody strikes so far up, whatever the reach
    public void Reach_is_the_longer_arm(float x, float y, bool strikes)
    {
        var hero = field.Fight(TeamType.Ally, Vector2.Zero, (StatType.DistanceAttack, 1), (StatType.MoveSpeed, 0));
        var enemy = field.Enemy(new(x, y), (StatType.DistanceAttack, 2));
        field.Host.Run(0.2f);
        Assert.Equal(strikes, enemy.CurrentHp < 1000);
    }

    [Fact]
    public void An_idle_unit_turns_on_whoever_hurts_it()
    {
        var (hero, enemy) = (field.Fight(TeamType.Ally, Vector2.Zero), field.Fight(TeamType.Enemy, new(0.5f, 0)));
        enemy.Interactable!.GetHit(hero.GetDamageInfo(1, DamageType.DIRECT, DamageSource.FromMeleeAttack, hero, enemy));
        field.Host.Run(0.2f);
        Assert.Equal(hero, enemy.CurrentTargetedTarget);
        Assert.True(hero.CurrentHp < 1000);
    }

    /// <summary>The charm ends after its victim.</summary>
    [Fact]
    public void Who_falls_while_charmed_looks_for_nobody()
    {
        // The charm is given for 9 seconds and the test lasts 1.5, so it is still running when its
        // victim falls. Whatever the effect does afterwards must not give the dead a new target.
        var (hero, enemy) = (field.Fight(TeamType.Ally, Vector2.Zero), field.Enemy(new(1, 0)));
        hero.Interactable!.GetAffectStatus(new EnchantEffectModel(enemy, hero, 9));
        field.Host.Run(0.5f);
        hero.Interactable.GetHit(new() { Damage = 1e6f, DamageType = DamageType.DIRECT });
        field.Host.Run(1);
        Assert.Equal((true, null), (hero.IsDead, hero.CurrentTargetedTarget));
    }

    [Fact]
    public void A_dead_target_is_left_for_the_next()
    {
        var hero = field.Fight(TeamType.Ally, Vector2.Zero);
        var (one, other) = (field.Enemy(new(0.5f, 0)), field.Enemy(new(-0.5f, 0)));
        field.Host.Run(0.1f);
        one.Interactable!.GetHit(new() { Damage = 5000, DamageType = DamageType.DIRECT });
        field.Host.Run(1.2f);
        // Exactly one blow of 100 has landed on the other after 1.3 seconds in all: the change of
        // target neither swallows the next blow nor adds one.
        Assert.Equal(900, other.CurrentHp);
    }

    [Fact]
    public void The_next_is_found_as_soon_as_one_falls()
    {
        const int foes = 8;
        var hero = field.Fight(TeamType.Ally, Vector2.Zero);
        for (int i = 0; i < foes; i++)
            field.Enemy(new(0.5f, 0.1f * i));
        field.Host.Run(0.2f);
        // Wherever that is between two looks around.
        for (int i = 1; i < foes; i++)
        {
            hero.CurrentTargetedTarget!.Interactable!.GetHit(new() { Damage = 5000, DamageType = DamageType.DIRECT });
            // Two frames are all the time he gets to choose again.
            field.Host.Step();
            field.Host.Step();
            // Assert.False also fails on null, so having no target at all is as wrong here as
            // keeping a dead one.
            Assert.False(hero.CurrentTargetedTarget?.IsDead);
        }
    }

    [Fact]
    public void Whoever_comes_too_late_for_a_foe_fights_the_next()
    {
        const int late = 6;
        // His 1000 damage fells the near foe with one blow, while the six others, four units away
        // from it, are still walking.
        field.Fight(TeamType.Ally, new(1.5f, 0), (StatType.Damage, 1000));
        HashSet<CharacterModel?> struck = [];
        // The set counts each latecomer once, however often he strikes. Six entries mean that
        // every one of them turned round to the foe at -8, whose health lasts for them all.
        for (int i = 0; i < late; i++)
            field.Fight(TeamType.Ally, new(-3, 0.2f * i)).OnAttack += blow => struck.Add(blow.Attacker);
        field.Enemy(new(1, 0));
        field.Enemy(new(-8, 0), (StatType.Health, 1e5f));
        field.Host.Run(6);
        Assert.Equal(late, struck.Count);
    }

    /// <summary>Some run away. Where they stood nobody strikes at the air for ever.</summary>
    [Fact]
    public void A_target_that_has_left_the_field_is_left_for_the_next()
    {
        var hero = field.Fight(TeamType.Ally, Vector2.Zero);
        var (one, other) = (field.Enemy(new(0.5f, 0)), field.Enemy(new(-3, 0)));
        field.Host.Run(0.1f);
        Assert.Equal(one, hero.CurrentTargetedTarget);
        // The unit goes back to its pool without a deadly hit, so the hero has to notice that his
        // target is gone by something other than a blow that killed it.
        UnitPools.Return(one);
        field.Host.Run(2.5f);
        Assert.True(other.CurrentHp < 1000);
    }

    /// <summary>Where he would stand to strike is the other side of a wall.</summary>
    [Fact]
    public void A_foe_in_a_narrow_lane_is_fought_there()
    {
        // The walls leave a lane from -0.6 to 0.6 with the foe in its middle. A place 1.5 to the
        // side of the foe, as far as the hero reaches, would lie beyond them.
        foreach (float x in new[] { -0.8f, 0.6f })
            new SceneObject("wall", Scene.Root).Add(
                new Obstacle
                {
                    Outlines =
                    [
                        [new(x, -9), new(x + 0.2f, -9), new(x + 0.2f, 9), new(x, 9)],
                    ],
                }
            );
        // The map is made from Physics.Walls, so the obstacles have to be added before it.
        PathMap.Current = new(Physics.Walls, new(-9, -9), new(9, 9));
        field.Fight(TeamType.Ally, new(0, -4), (StatType.DistanceAttack, 1.5f));
        var foe = field.Enemy();
        field.Host.Run(3);
        Assert.True(foe.CurrentHp < 1000);
    }

    /// <summary>He shuffles, however many want his place: he has no clip for more.</summary>
    [Fact]
    public void Nobody_glides_out_of_a_crowd()
    {
        var hero = field.Hero();
        for (int i = 1; i < 5; i++)
            field.Hero(new(-0.1f * i, 0));
        for (int i = 0; i < 30; i++)
        {
            var before = hero.PosWorld;
            field.Host.Step(1 / 30f);
            // The upper bound is a speed of 0.7 units a second, far below a walk. The lower one
            // demands that he is still being pushed in each of the 30 frames.
            Assert.InRange(Vector2.Distance(before, hero.PosWorld), 0.001f, 0.7f / 30);
        }
    }

    [Fact]
    public void Nobody_slides_off_a_gravestone()
    {
        // Two living heroes so close would push each other apart, as the crowd above does. The
        // fallen one must not, so the position is compared exactly.
        CharacterModel fallen = field.Hero(),
            hero = field.Hero(new(0.2f, 0));
        fallen.Interactable!.GetHit(new() { DamageType = DamageType.INSTANT_KILL });
        Assert.True(fallen.IsDead);
        field.Host.Run(1);
        Assert.Equal(new(0.2f, 0), hero.PosWorld);
    }

    /// <summary>He would come back, and lose his target again before he has shot.</summary>
    [Fact]
    public void Nobody_pushes_a_shooter_out_of_his_range()
    {
        var foe = field.Enemy(new(5, 0));
        var shooter = field.Fight(TeamType.Ally, Vector2.Zero, (StatType.AttackMeleeRange, 0), (StatType.AttackRange, 5));
        // He has to have his target before the friend comes. The foe stands at the very end of his
        // range and the friend on the foe's side of him, so any push would carry him out of it.
        field.Host.Run(0.2f);
        field.Fight(TeamType.Ally, new(0.3f, 0.1f), (StatType.AttackMeleeRange, 0));
        field.Host.Run(1);
        Assert.Equal(foe, shooter.CurrentTargetedTarget);
    }

    public static TheoryData<Vector2> Places => [Vector2.Zero, new Vector2(2, 0), Points.NoPoint];

    [Theory]
    [MemberData(nameof(Places))]
    public void Every_walk_ends(Vector2 place)
    {
        var hero = field.Fight(TeamType.Ally, Vector2.Zero);
        field.Host.Run(() => hero.SetMovePathNav(place), 5);
        Assert.False(hero.IsPathNavMoving);
        Assert.Equal(Vector2.Zero, hero.MoveDirection);
        // Without a point to go to he stays at 0. Otherwise he may stop up to 0.11 from the place.
        Assert.Equal(place.IsNoPoint() ? 0 : place.X, hero.PosWorld.X, 0.11f);
    }

    [Fact]
    public void Control_breaks_off_a_walk()
    {
        var hero = field.Fight(TeamType.Ally, Vector2.Zero);
        hero.StartMovePathNav(new(10, 0));
        field.Host.Run(0.1f);
        hero.StartGettingRoot();
        field.Host.Run(0.1f);
        Assert.False(hero.IsPathNavMoving);
        // Read a moment after the root took hold. Ten units would take over three seconds, so
        // without the root he would still be walking now.
        float held = hero.PosWorld.X;
        field.Host.Run(0.5f);
        Assert.Equal(held, hero.PosWorld.X);
    }

    [Fact]
    public void The_leader_obeys_at_once_and_the_others_soon_after()
    {
        var (leader, follower, enemy) = (
            field.Fight(TeamType.Ally, Vector2.Zero),
            field.Fight(TeamType.Ally, Vector2.One),
            field.Fight(TeamType.Enemy, -Vector2.One)
        );
        leader.IsLeader = true;
        // No frame runs between the messages and the checks, so units take the order while it is
        // being published. One is enough for the leader; the follower moves by the time 21 have
        // come.
        void Steer(Vector2 way) => MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(way));

        Steer(new(0, 5));
        Assert.Equal(Vector2.UnitY, leader.MoveDirection);
        Assert.False(follower.IsMoving);
        for (int i = 0; i < 20; i++)
            Steer(new(0, 5));
        Assert.True(follower.IsMoving);
        Assert.False(enemy.IsMoving);

        field.Host.Run(1);
        // Three units in one second, although the input was 5 long: only its direction counts, not
        // its length.
        Assert.Equal(3, leader.PosWorld.Y, 0.1f);
        MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
        Steer(Vector2.Zero);
        Assert.False(leader.IsMoving || follower.IsMoving);
    }

    [Fact]
    public void Followers_keep_up_and_wait_while_the_leader_is_stuck()
    {
        CharacterModel Walker(Vector2 place)
        {
            var hero = field.Place<CharacterModel>(
                new HeroModel(100 + (int)place.X, 1, 0, TeamType.Ally, new(1, Field.Sheet())),
                place,
                Field.Walker
            );
            // Walkers are placed by hand and so have to be entered in the team as well. Their ids,
            // 100, 99 and 94, follow from their places and differ.
            Team.AddHero(TeamType.Ally, hero);
            return hero;
        }
        var (leader, near, far) = (Walker(Vector2.Zero), Walker(new(-1, 0)), Walker(new(-6, 0)));
        void Run(float seconds)
        {
            for (float t = 0; t < seconds; t += 1 / 60f)
            {
                MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(Vector2.UnitX));
                field.Host.Step();
            }
        }
        Run(2);
        Assert.InRange(leader.PosWorld.X, 5, 6.1f);
        // The last one started 6 behind. A gap below 5.5 means he has been faster than the leader.
        Assert.True(leader.PosWorld.X - far.PosWorld.X < 5.5f, "hurries after the team");

        // This takes away the whole speed of 3, so the leader stands still though he is still
        // being steered. A follower who walked on would cover about 1.5 in the half second
        // measured, well over the 0.2 allowed.
        leader.BuffStat(StatType.MoveSpeed, -3, StatModifyType.TotalBonus);
        Run(1);
        float stands = near.PosWorld.X;
        Run(0.5f);
        Assert.Equal(stands, near.PosWorld.X, 0.2f);
    }

    [Fact]
    public void The_dead_leave_the_field_unless_they_are_revived()
    {
        var (enemy, hero) = (field.Enemy(), field.Hero());
        List<CharacterModel> told = [];
        MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(message => told.Add(message.CharacterModel));
        DamageInfo deadly = new() { Damage = 5000, DamageType = DamageType.DIRECT };
        enemy.Interactable!.GetHit(deadly);
        hero.Interactable!.GetHit(deadly);
        // Both deaths are reported during the hit itself, in the order of the blows, since no
        // frame has run yet.
        Assert.Equal([enemy, hero], told);
        Assert.True(enemy.Untargetable);

        field.Host.Run(0.1f);
        // The argument is the part of full health he returns with: half of 1000 is the 500
        // expected below. He is called back 0.1 seconds after his fall, while the enemy is left to
        // disappear.
        hero.ReviveCharacter(0.5f);
        Assert.True(hero.InRevive);
        field.Host.Run(2);
        Assert.Equal((500f, false, false), (hero.CurrentHp, hero.InRevive, hero.Untargetable));
        Assert.False(enemy.OwnerTransform!.ActiveSelf);
    }

    [Fact]
    public void Whoever_is_beaten_while_he_gets_up_stays_down()
    {
        var hero = field.Hero();
        int risen = 0;
        hero.ReviveEvent += () => risen++;
        DamageInfo deadly = new() { DamageType = DamageType.INSTANT_KILL };
        hero.Interactable!.GetHit(deadly);
        hero.ReviveCharacter(1);
        // This blow falls while he is getting up. The first revival must then not complete, and he
        // must be open to another.
        hero.Interactable.GetHit(deadly);
        field.Host.Run(1);
        Assert.Equal((0, true), (risen, hero.CanBeRevive));
    }

    [Fact]
    public void A_reused_unit_forgets_its_last_life()
    {
        var hero = field.Fight(TeamType.Ally, Vector2.Zero);
        var unit = hero.Character!;
        HeroModel next = new(50, 1, 0, TeamType.Ally, new(1, Field.Sheet()));
        unit.Build(next, Vector2.Zero);
        MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(Vector2.UnitX));
        // With the one before these are 31 messages, more than followers need to obey. The old
        // model must be deaf to them, while the new one on the same body hears them and takes its
        // hits.
        for (int i = 0; i < 30; i++)
            MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(Vector2.UnitX));
        Assert.False(hero.IsMoving);
        Assert.True(next.IsMoving);
        Assert.Equal(next, unit.Interactable!.Model);
    }
}
