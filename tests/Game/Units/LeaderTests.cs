/*
 * Plays out how the player's team picks its leader, walks, gathers, fights and comes to rest. Most
 * tests place units through Join or Field, give an order by message, stick or a direct call, let
 * time pass with field.Host, and then look at positions, targets or flags. Orders sent as messages
 * or by stick need Host steps before they show. Battle, Team, PathMap and MessageManager are
 * reached statically, so a test sets the mode, game state and map it needs before it lets time
 * run.
 */
using System.Numerics;
using Emberhold.Battles;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.States;

namespace Emberhold.Tests;

/// <summary>Who leads the player's team, and how it keeps together.</summary>
public sealed class LeaderTests : IDisposable
{
    private readonly Field field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Places a fighter and enters him in the allied team. The order of the calls matters: whoever
    /// joins first leads, unless the formation names another slot.
    /// </summary>
    private CharacterModel Join(Vector2 place = default, params (StatType, float)[] stats)
    {
        var hero = field.Fight(TeamType.Ally, place, stats);
        Team.AddHero(TeamType.Ally, hero);
        return hero;
    }

    /// <summary>
    /// DIRECT damage isn't lowered by armor, and a million is far more than any member here has. No
    /// attacker is given, so nobody is credited with the kill.
    /// </summary>
    private static void Kill(CharacterModel unit) =>
        unit.Interactable!.GetHit(new() { Damage = 1e6f, DamageType = DamageType.DIRECT });

    [Fact]
    public void The_next_living_member_leads_until_the_first_leader_comes_back()
    {
        var (first, second, third) = (Join(), Join(), Join());
        Assert.True(first.IsLeader);
        // The second dies before the leader does, so the lead has to skip a dead member and pass
        // to the third.
        Kill(second);
        Kill(first);
        Assert.Equal((third, true, false), (Team.Leader, third.IsLeader, first.IsLeader));
        Assert.Equal(1, Team.NumberHeroActive);
        first.ReviveCharacter(1);
        // The return of the first takes the lead from a living leader at once, without a step of
        // the host in between.
        Assert.Equal((first, false), (Team.Leader, third.IsLeader));
        field.Host.Run(1);
        Kill(first);
        Kill(third);
        Assert.Equal((null, 0), (Team.Leader, Team.NumberHeroActive));
    }

    /// <summary>He comes second.</summary>
    [Fact]
    public void Whoever_was_chosen_to_lead_does_so_whenever_he_stands()
    {
        var team = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        team.SetTeam([1, 2], [], []);
        // Slots count from zero, so this names the second to join. It is set before anybody joins.
        team.LeadSlot = 1;
        var (first, chosen) = (Join(), Join());
        Kill(first);
        first.ReviveCharacter(1);
        // The first joined earlier and has just been revived, but that gives him no claim while
        // the chosen one stands. He leads only in the time between the other's death and revival.
        Assert.Equal(chosen, Team.Leader);
        Kill(chosen);
        Assert.Equal(first, Team.Leader);
        chosen.ReviveCharacter(1);
        Assert.Equal(chosen, Team.Leader);
    }

    /// <summary>Elsewhere a team keeps up with its leader.</summary>
    [Theory]
    [InlineData(ModeType.None, false)]
    [InlineData(ModeType.Arena, true)]
    public void In_the_arena_everybody_gets_up_where_he_fell(ModeType mode, bool staysThere)
    {
        Battle.Take(new(mode));
        // The one at the origin joins first and leads, so the other lies 9 away from his leader
        // when he falls. Outside the arena he must get up somewhere else.
        var (_, far) = (Join(), Join(new(9, 0)));
        Kill(far);
        far.ReviveCharacter(1);
        Assert.Equal(staysThere, far.PosWorld == new Vector2(9, 0));
    }

    [Fact]
    public void Whoever_gets_up_stays_with_those_who_stand_wherever_they_are_bound_for()
    {
        Battle.Take(new(ModeType.None));
        var (first, _) = (Join(), Join());
        // The places at the target are reckoned before the death. A revival that took its spot
        // from them would put him near (20, 0) instead of at the origin, where his mate still
        // stands.
        Team.CalculatePositionsAtTarget(new(20, 0));
        Kill(first);
        first.ReviveCharacter(1);
        Assert.Equal(default, first.PosWorld);
    }

    /// <summary>His last step was against a wall, and all wait for whom that holds up.</summary>
    [Fact]
    public void Whoever_leads_next_can_be_steered_at_once()
    {
        Battle.GameState = GameState.Playing;
        // Die is added to the walker's behaviors because the first of the two is to be killed
        // halfway through.
        var heroes = Enumerable
            .Range(1, 2)
            .Select(id =>
                field.Place(
                    new HeroModel(id, id, 0, TeamType.Ally, new(1, Field.Sheet())),
                    default,
                    [.. Field.Walker, CharacterBehaviorType.Die]
                )
            )
            .ToArray();
        foreach (var hero in heroes)
            Team.AddHero(TeamType.Ally, hero);
        new SceneObject("wall", Scene.Root).Add(
            new Obstacle
            {
                Outlines =
                [
                    [new(1, -9), new(2, -9), new(2, 9), new(1, 9)],
                ],
            }
        );
        // Sixty steps to the right bring the leader up against the wall that begins at X = 1,
        // which sets IsHeldUp. After his death the same number of steps to the left must move the
        // second past -1, so the old hold-up may not stop him.
        Steer(Vector2.UnitX);
        Assert.True(heroes[0].IsHeldUp);
        Kill(heroes[0]);
        Steer(-Vector2.UnitX);
        Assert.True(heroes[1].PosWorld.X < -1);

        void Steer(Vector2 way)
        {
            for (int i = 0; i < 60; i++)
            {
                // A steering message is sent before every step, as a stick that is held down would
                // do.
                MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(way));
                field.Host.Step();
            }
        }
    }

    [Fact]
    public void Those_who_are_sent_somewhere_leave_each_other_room()
    {
        // All three start on the same spot and are sent to the same point. The leader must reach
        // it within 0.2, while the others have to find places more than 1.5 away from him and from
        // each other.
        Battle.Take(new(ModeType.Campaign));
        Battle.GameState = GameState.Playing;
        CharacterModel[] heroes =
        [
            .. Enumerable
                .Range(1, 3)
                .Select(id => field.Place(new HeroModel(id, id, 0, TeamType.Ally, new(1, Field.Sheet())), default, Field.Walker)),
        ];
        foreach (var hero in heroes)
            Team.AddHero(TeamType.Ally, hero);
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(new(5, 0), TeamFocus.Ally));
        field.Host.Run(3);
        Assert.Equal(5, heroes[0].PosWorld.X, 0.2f);
        Assert.All(heroes, hero =>
            Assert.All(heroes, other => Assert.True(hero == other || Vector2.Distance(hero.PosWorld, other.PosWorld) > 1.5f))
        );
    }

    /// <summary>He is led away from it, and can't go yet, or not on.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void While_their_leader_is_stunned_the_others_fight_on(float before)
    {
        Battle.GameState = GameState.Playing;
        PathMap.Current = new(Physics.Walls, new(-20), new(20));
        var (leader, mate) = (Join(default, (StatType.AttackMeleeRange, 4)), Join(new(0, 1), (StatType.AttackMeleeRange, 4)));
        // A million health keeps the enemy alive to the end, so the mate can't lose his target by
        // killing it.
        field.Enemy(new(1, 0), (StatType.Health, 1e6f));
        field.Host.Run(0.5f);
        JoystickPlayer stick = new(new());
        stick.LeadTo(new(-8, 0));
        // With 0 the stun strikes before the leader has taken a step towards the goal, with 1 it
        // strikes on his way there.
        field.Host.Run(before);
        leader.Interactable!.GetAffectStatus(new StunEffectModel(null, leader, 2));
        // One second into a stun of two the leader still can't act, and this is when his mate must
        // have a target. The next four seconds cover the rest of the stun and the walk, so the
        // order to go to X = -8 has to outlive the stun.
        field.Host.Run(1);
        Assert.True(mate.HasTarget);
        field.Host.Run(4);
        Assert.Equal(-8, leader.PosWorld.X, 0.5f);
    }

    /// <summary>He looks for a way round what lies behind it, and would turn back for it again and again.</summary>
    [Fact]
    public void Whoever_is_led_into_a_corner_comes_to_rest_there()
    {
        Battle.GameState = GameState.Playing;
        new SceneObject("walls", Scene.Root).Add(
            new Obstacle
            {
                Outlines =
                [
                    [new(6, 4), new(7, 4), new(7, 5), new(6, 5)],
                    [new(7, 5.5f), new(8, 5.5f), new(8, 7.5f), new(7, 7.5f)],
                ],
            }
        );
        PathMap.Current = new(Physics.Walls, default, new(14));
        var hero = field.Place(new HeroModel(1, 1, 0, TeamType.Ally, new(1, Field.Sheet())), new(3, 5.5f), Field.Walker);
        Team.AddHero(TeamType.Ally, hero);
        JoystickPlayer stick = new(new());
        // The goal lies 0.4 from the side of the second block and 0.97 from the first, in the
        // corner between them. He needn't reach it exactly: the stick must let go of him within
        // five seconds, less than 1 away from it.
        Vector2 goal = new(6.6f, 5.97f);
        stick.LeadTo(goal);
        field.Host.Run(5);
        Assert.False(stick.Leads);
        Assert.InRange(Vector2.Distance(hero.PosWorld, goal), 0, 1);
    }

    /// <summary>Time goes on while all look at the end, or walk through a gate.</summary>
    [Theory]
    [InlineData(GameState.EndGame)]
    [InlineData(GameState.Prepare)]
    public void Whoever_is_steered_doesn_t_glide_on_when_the_fight_is_over(GameState now)
    {
        Battle.Take(new(ModeType.Labyrinth));
        Battle.GameState = GameState.Playing;
        var hero = field.Place(new HeroModel(1, 1, 0, TeamType.Ally, new(1, Field.Sheet())), default, Field.Walker);
        Team.AddHero(TeamType.Ally, hero);
        for (int i = 0; i < 30; i++)
        {
            MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(Vector2.UnitX));
            field.Host.Step();
        }
        float place = hero.PosWorld.X;
        // Makes sure that he was really moving, since otherwise standing still afterwards would
        // prove nothing. No more steering is sent from here on, and he may drift by 0.1 at most.
        Assert.True(place > 0.5f);
        Battle.GameState = now;
        field.Host.Run(1);
        Assert.Equal(place, hero.PosWorld.X, 0.1f);
    }

    /// <summary>
    /// Nobody gives an order and there is no enemy, so the position is compared exactly. A leader
    /// without a team around him must not be drawn to any rally point.
    /// </summary>
    [Fact]
    public void Whoever_fights_alone_stays_where_the_fight_has_led_him()
    {
        var hero = Join(new(5, 0));
        field.Host.Run(3);
        Assert.Equal(new(5, 0), hero.PosWorld);
    }

    /// <summary>They stand closer than he is broad, and nobody leaves in the middle of a blow.</summary>
    [Fact]
    public void Nobody_holds_up_whoever_walks_past()
    {
        Battle.GameState = GameState.Playing;
        foreach (int side in new[] { -1, 0, 1 })
        {
            // The three stand at Y = -0.8, 0 and 0.8 with a radius of 0.8 each, so together they
            // cover -1.6 to 1.6 without a gap. The walker at 0.1 can only reach X = 6 in time if
            // they let him through.
            var busy = field.Hero(new(3, 0.8f * side));
            (busy.IsInAttack, busy.Character!.BodyRadius) = (true, 0.8f);
        }
        var walker = field.Fight(TeamType.Ally, new(0, 0.1f));
        walker.StartMovePathNav(new(6, 0));
        field.Host.Run(3);
        Assert.InRange(walker.PosWorld.X, 5.5f, 6.5f);
    }

    [Fact]
    public void Nobody_pushes_those_along_who_stand_in_his_way()
    {
        Battle.GameState = GameState.Playing;
        var busy = field.Hero(new(3, 0));
        // Four walkers come up behind one another, at X = 0 to -3, and all have to pass X = 3. The
        // one who stands there is compared exactly, so even a slight push fails.
        for (int i = 0; i < 4; i++)
            field.Fight(TeamType.Ally, new(-i, 0.1f)).StartMovePathNav(new(9, 0));
        field.Host.Run(3);
        Assert.Equal(new(3, 0), busy.PosWorld);
    }

    /// <summary>The blow falls between two steps, and nobody sends him on afterwards.</summary>
    [Fact]
    public void Whoever_is_stunned_on_his_way_stays_there()
    {
        var walker = field.Fight(TeamType.Enemy, default);
        walker.StartMovePathNav(new(9, 0));
        field.Host.Run(1);
        walker.Interactable!.GetAffectStatus(new StunEffectModel(null, walker, 0.5f));
        // The place is taken right after the stun, before another step. The stun lasts 0.5 of the
        // 2 seconds that follow, so he could walk on again, but the stun must have ended his walk
        // for good.
        var place = walker.PosWorld;
        field.Host.Run(2);
        Assert.Equal(place, walker.PosWorld);
    }

    [Fact]
    public void Teams_that_fight_on_their_own_gather_in_the_middle()
    {
        Battle.Take(new(ModeType.Arena));
        Battle.GameState = GameState.Playing;
        // The middle between the two points is (7, 8). The allies, who come from the left, are
        // expected around (6, 8), one short of it on their own side, and they go there without any
        // message.
        Team.MeetBetween(new(2, 8), new(12, 8));
        var (hero, mate) = (Join(new(3, 8)), Join(new(3, 7)));
        field.Host.Run(6);
        Assert.All(new[] { hero, mate }, unit => Assert.InRange(Vector2.Distance(unit.PosWorld, new(6, 8)), 0, 2));
    }

    /// <summary>It reaches them a moment later, and "run" would take the place of the clip whose blow is still to come.</summary>
    [Fact]
    public void Nobody_runs_out_of_his_own_skill()
    {
        Battle.Take(new(ModeType.Arena));
        var (hero, mate) = (Join(), Join(new(0, 2)));
        // The order goes out before the skills begin but is only acted on in later steps, when
        // both are casting. It must be kept and not dropped: as soon as the skills end, both set
        // off without being told again.
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(new(9, 1), TeamFocus.All));
        Cast(true);
        field.Host.Run(1);
        Assert.Equal((false, false), (hero.IsPathNavMoving, mate.IsPathNavMoving));
        Cast(false);
        field.Host.Run(1);
        Assert.Equal((true, true), (hero.IsPathNavMoving, mate.IsPathNavMoving));

        void Cast(bool isPlaying)
        {
            hero.SetSkillPlaying(0, isPlaying);
            mate.SetSkillPlaying(0, isPlaying);
        }
    }

    [Fact]
    public void Nobody_walks_to_where_he_was_sent_before_the_player_steered()
    {
        Battle.GameState = GameState.Playing;
        var hero = Join();
        hero.SetSkillPlaying(0, true);
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(new(9, 0), TeamFocus.Ally));
        // Half a second lets the order reach him while the skill holds him in place. Steering then
        // has to cancel what is waiting, or he would set off for (9, 0) once the skill is over.
        field.Host.Run(0.5f);
        MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(-Vector2.UnitX));
        hero.SetSkillPlaying(0, false);
        field.Host.Run(1);
        Assert.False(hero.IsPathNavMoving);
    }

    /// <summary>
    /// A count of 0 means no limit, and then the weak one comes first even in the list for highest
    /// health. With 1 the strongest or the weakest is picked. The dead member has the most health
    /// of all and must appear in none of them.
    /// </summary>
    [Fact]
    public void Lists_are_sorted_and_shortened()
    {
        var (weak, strong, dead) = (
            Join(default, (StatType.Health, 500)),
            Join(default, (StatType.Health, 2000)),
            Join(default, (StatType.Health, 3000))
        );
        Kill(dead);
        Assert.Equal([strong], Team.GetAllHeroActiveMaxHpHighest(TeamType.Ally, 1));
        Assert.Equal([weak, strong], Team.GetAllHeroActiveMaxHpHighest(TeamType.Ally, 0));
        Assert.Equal([weak], Team.GetListTeamActiveCurrentHealth(TeamType.Ally, 1));
        Assert.Empty(Team.GetAllTeamActive(TeamType.Enemy));
    }

    [Fact]
    public void Members_have_places_around_the_anchor()
    {
        // Number 2 is missing from the list and gets no point, while 1 and 3 get places apart from
        // each other and close to the anchor.
        Team.GenPreparePosMember([1, 0, 3]);
        Assert.True(Team.GetPointRally(2).IsNoPoint());
        Assert.InRange(Vector2.Distance(Team.GetPointRally(1), Team.Anchor), 0.5f, 2);
        Assert.True(Vector2.Distance(Team.GetPointRally(1), Team.GetPointRally(3)) > 1);
        // In an automatic battle the same question for number 2 is answered with the anchor
        // itself.
        Battle.IsAutoBattle = true;
        Assert.Equal(Team.Anchor, Team.GetPointRally(2));
    }

    [Fact]
    public void At_rest_nobody_covers_the_leaders_face()
    {
        // The mate starts 0.4 below the leader at the same X. After the stop he has to move at
        // least 0.6 aside, and the leader may not give way by more than 0.2.
        var (leader, mate) = (Join(new(6, 8)), Join(new(6, 7.6f)));
        MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
        field.Host.Run(3);
        Assert.InRange(Vector2.Distance(leader.PosWorld, new(6, 8)), 0, 0.2f);
        Assert.InRange(MathF.Abs(mate.PosWorld.X - leader.PosWorld.X), 0.6f, 2);
    }

    /// <summary>Each has a place of his own there, and nobody pushes anybody off it for good.</summary>
    [Fact]
    public void In_a_corner_everybody_comes_to_rest()
    {
        Vector2[] places = [.. Settle(high: 7).Select(hero => hero.PosWorld)];
        Assert.All(places, place => Assert.True(PathMap.Current!.Contains(place)));
        // Skipping up to the next index compares each pair once and nobody with himself. A
        // distance of 0.8 is less than two radii of 0.54, so bodies may overlap a little.
        Assert.All(places.Index(), one =>
            Assert.All(places.Skip(one.Index + 1), other => Assert.True(Vector2.Distance(one.Item, other) > 0.8f))
        );
    }

    /// <summary>With these numbers somebody is pushed further from his place than he would stay anywhere else.</summary>
    [Theory]
    [InlineData(52)]
    [InlineData(152)]
    public void In_a_narrow_lane_nobody_walks_to_and_fro(ulong seed)
    {
        // The seed has to be set before the team is placed, so that the same random numbers are
        // drawn on each run. The checks are those inside Settle.
        GameRandom.Rules.Seed(seed);
        Settle(high: 1);
    }

    /// <summary>The team comes into a corner, and stands still there after a while.</summary>
    private CharacterModel[] Settle(float high)
    {
        Battle.GameState = GameState.Playing;
        PathMap.Current = new(Physics.Walls, default, new(9, high));
        // The leader starts in the corner itself and the others in a row at X = 3 to 6. With a
        // height of 1 that row lies on the very edge of the map.
        CharacterModel[] heroes = [.. Enumerable.Range(0, 5).Select(i => Join(i == 0 ? new(0.3f, 0.3f) : new(2 + i, 1)))];
        foreach (var hero in heroes)
            hero.Character!.BodyRadius = 0.54f;
        MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
        field.Host.Run(6);
        // Six seconds are given to gather, and the places are noted only then. Each of the 180
        // steps is compared with them, not with the step before, so that slow drift is found as
        // well as somebody who leaves and comes back.
        Vector2[] places = [.. heroes.Select(hero => hero.PosWorld)];
        for (int i = 0; i < 180; i++)
        {
            field.Host.Step();
            Assert.All(heroes.Zip(places), pair => Assert.True(Vector2.Distance(pair.First.PosWorld, pair.Second) < 0.1f));
        }
        return heroes;
    }

    [Fact]
    public void Nobody_appears_behind_a_wall()
    {
        // The wall fills the whole height of the map, and a range of 3 around (3, 3) reaches to X
        // = 6, well beyond it. One point could fall on the near side by luck, so fifty are asked
        // for.
        new SceneObject("wall", Scene.Root).Add(
            new Obstacle
            {
                Outlines =
                [
                    [new(4, 0), new(4.2f, 0), new(4.2f, 7), new(4, 7)],
                ],
            }
        );
        var map = PathMap.Current = new(Physics.Walls, default, new(9, 7));
        Assert.All(Enumerable.Range(0, 50), _ =>
            Assert.True(map.CanSee(new(3, 3), GamePlayHelper.GetValidPointInRange(new(3, 3), 3)))
        );
    }

    /// <summary>
    /// The idle one stands 3 away and gets no order. Within 0.3 seconds he must be on his way
    /// towards the fight, and the enemy has enough health to outlast that time.
    /// </summary>
    [Fact]
    public void Idle_mates_come_to_help()
    {
        var (fighter, idle) = (Join(), Join(new(0, 3)));
        var enemy = field.Enemy(new(0.5f, 0), (StatType.Health, 1e6f));
        field.Host.Run(0.3f);
        Assert.True(idle.IsPathNavMoving);
        Assert.True(idle.PosWorld.Y < 3);
    }

    /// <summary>He may go from one skill to the next for a while, and strike no plain blow.</summary>
    [Fact]
    public void Idle_mates_come_to_help_whoever_casts()
    {
        // The caster can't walk and the enemy is 5 away, so he has a target but no way to strike
        // it. The idle one has a short reach and at first no target.
        var (caster, idle) = (Join(default, (StatType.MoveSpeed, 0)), Join(new(0, 1), (StatType.AttackMeleeRange, 1)));
        var enemy = field.Enemy(new(5, 0));
        field.Host.Run(0.3f);
        Assert.Equal((enemy, null), (caster.CurrentTargetedTarget, idle.CurrentTargetedTarget));
        // The skill alone must count as fighting: only after it does the idle mate take over the
        // caster's target.
        caster.EventExecuteSkill(0);
        field.Host.Run(2);
        Assert.Equal(enemy, idle.CurrentTargetedTarget);
    }

    /// <summary>They shoot, and could do so from there: it is only that nobody sees two of them.</summary>
    [Fact]
    public void Whoever_stands_among_others_finds_a_place_of_his_own()
    {
        Battle.GameState = GameState.Playing;
        field.Enemy(new(4, 0), (StatType.Health, 1e6f));
        // They start 0.1 apart, and the enemy at 4 is already within their range of 6. Any
        // movement therefore comes from the crowding, which must be undone to more than 0.5 within
        // 0.6 seconds.
        var shooters = Enumerable
            .Range(0, 3)
            .Select(i => Join(new(0.1f * i, 0), (StatType.AttackMeleeRange, 0), (StatType.AttackRange, 6)))
            .ToArray();
        field.Host.Run(0.6f);
        foreach (var one in shooters)
            Assert.All(shooters, other => Assert.True(other == one || Vector2.Distance(one.PosWorld, other.PosWorld) > 0.5f));
    }

    [Fact]
    public void In_an_automatic_battle_members_trail_the_leader_without_crowding()
    {
        Battle.IsAutoBattle = true;
        var heroes = Enumerable.Range(0, 4).Select(i => Join(new(-i, 0))).ToList();
        // The places around the target are reckoned first, and the message then sends everybody
        // off.
        Team.CalculatePositionsAtTarget(new(12, 0));
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(new(12, 0), TeamFocus.All));
        field.Host.Run(7);
        Assert.All(heroes, hero => Assert.InRange(Vector2.Distance(hero.PosWorld, new(12, 0)), 0, 3));
        Assert.All(heroes, hero => Assert.False(hero.IsPathNavMoving));
        foreach (
            var (one, other) in from one in heroes
            from other in heroes
            where one.UnitUId < other.UnitUId
            select (one, other)
        )
            Assert.True(Vector2.Distance(one.PosWorld, other.PosWorld) > 0.3f, $"{one} stands on {other}");
    }

    /// <summary>He is faster, and would arrive and set off again at each of the leader's steps.</summary>
    [Fact]
    public void Whoever_walks_with_the_leader_stops_when_he_does()
    {
        Battle.IsAutoBattle = true;
        var (leader, mate) = (Join(), Join(new(-1, 0), (StatType.MoveSpeed, 4)));
        Team.CalculatePositionsAtTarget(new(15, 0));
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(new(15, 0), TeamFocus.All));
        field.Host.Run(1.5f);
        // The host is stepped in the loop's last part, so the mate is checked before each step for
        // as long as the leader walks. A single pause on the way fails the test. The 1.5 seconds
        // before it get both of them going.
        for (; leader.IsPathNavMoving; field.Host.Step())
            Assert.True(mate.IsPathNavMoving);
        field.Host.Run(2);
        Assert.False(mate.IsPathNavMoving);
    }

    [Fact]
    public void Who_has_nothing_to_do_goes_back_to_its_place()
    {
        // The stop makes the leader's spot the one to gather at: he stays exactly at the origin,
        // while the member comes back from 5 away to less than 2.
        var (leader, member) = (Join(), Join(new(5, 0)));
        MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
        field.Host.Run(3);
        Assert.Equal(Vector2.Zero, leader.PosWorld);
        Assert.True(Vector2.Distance(member.PosWorld, leader.PosWorld) < 2);
    }
}
