/*
 * Launches each kind of shot at enemies placed by hand, lets the field run and compares the health
 * they lost. Hit describes a blow of 100 from the shared hero, so a loss of 300 means three hits.
 * OnFinish counts into finished, which shows that a shot ends exactly once. Enemies are moved,
 * hidden or killed while a shot is under way, so the order of those steps and the time between
 * them are part of each test.
 */
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Bullets;

namespace Emberhold.Tests;

/// <summary>Whom shots hit, and that every one of them ends.</summary>
public sealed class BulletTests : IDisposable
{
    private readonly Field field = new();
    private readonly CharacterModel hero;
    private int finished;

    public BulletTests() => hero = field.Hero();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Without a target it suits shots that hit whoever is near or in the way.
    /// </summary>
    private DamageInfo Hit(CharacterModel? target = null) =>
        new()
        {
            Damage = 100,
            DamageType = DamageType.DIRECT,
            Attacker = hero,
            Target = target,
        };

    private static float Lost(CharacterModel unit) => unit.MaxHp - unit.CurrentHp;

    [Fact]
    public void A_shot_follows_its_target_past_everybody_else()
    {
        var (near, target) = (field.Enemy(new(2, 0)), field.Enemy(new(5, 0)));
        new StraightProjectile { OnFinish = () => finished++ }.Launch(default, Hit(target));
        field.Host.Run(0.2f);
        // The target steps aside in mid-flight, so the shot has to turn after it, and the one at 2
        // on the straight line stays unhurt.
        target.Character!.SetPositionUnit(new(5, 3));
        field.Host.Run(1);
        Assert.Equal((0f, 100f, 1), (Lost(near), Lost(target), finished));
    }

    /// <summary>Their objects may be somebody else's by then.</summary>
    [Theory]
    [InlineData(0, 0)] // a single shot is for nobody else
    [InlineData(1, 100)]
    public void A_shot_at_the_dead_ends_where_they_fell(float burst, float lost)
    {
        var (target, neighbour) = (field.Enemy(new(5, 0)), field.Enemy(new(5.5f, 0)));
        new StraightProjectile { Burst = burst, OnFinish = () => finished++ }.Launch(default, Hit(target));
        target.Interactable!.GetHit(new() { Damage = 5000, DamageType = DamageType.DIRECT });
        EnemyModel next = new(99, 4001, 0, TeamType.Enemy, new(1, Field.Sheet(), DeathDataIdentity.None));
        // The dead one's object now carries a new enemy at (5, 5). The shot must still end at (5,
        // 0), where a burst of 1 reaches the neighbour half a step away and a burst of 0 reaches
        // nobody.
        target.Character!.Build(next, new(5, 5));
        field.Host.Run(1);
        Assert.Equal((lost, 0f, 1), (Lost(neighbour), Lost(next), finished));
    }

    [Fact]
    public void A_shot_at_somebody_who_hides_bursts_where_he_was_seen()
    {
        var (target, neighbour) = (field.Enemy(new(5, 0)), field.Enemy(new(5.5f, 0)));
        new StraightProjectile { Burst = 1 }.Launch(default, Hit(target));
        target.SetUntargetable(true);
        // Moved only after hiding, so the burst belongs at (5, 0), the last place he was seen, and
        // hits the neighbour at 5.5.
        target.Character!.SetPositionUnit(new(5, 5));
        field.Host.Run(1);
        Assert.Equal(100, Lost(neighbour));
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.25f)] // nobody is jumped over in a slow frame
    public void A_passing_shot_hits_everybody_on_its_way_once(float frame)
    {
        // The first two are hit, the second although it stands 0.62 off the line. The third is 2
        // off, and the fourth lies beyond the length of 6.
        CharacterModel[] line =
        [
            field.Enemy(new(2, 0)),
            field.Enemy(new(4.2f, 0.62f)),
            field.Enemy(new(4, 2)),
            field.Enemy(new(9, 0)),
        ];
        new StraightProjectileOver
        {
            Length = 6,
            Speed = 20,
            OnFinish = () => finished++,
        }.Launch(default, Hit(line[0]));
        // At speed 20 a frame of 0.25 covers 5, which jumps past both 2 and 4.2, so the whole
        // stretch has to be checked and not just where the shot lands.
        field.Host.Run(1, frame);
        Assert.Equal([100, 100, 0, 0], line.Select(Lost));
        Assert.Equal(1, finished);
    }

    /// <summary>From 4 to 8 on a way of 8: that takes 2 ln 2 seconds.</summary>
    [Fact]
    public void A_bolt_may_gather_speed_on_its_way()
    {
        new StraightProjectileOver
        {
            Length = 8,
            Speed = 4,
            EndSpeed = 8,
            Direction = new(1, 0),
            OnFinish = () => finished++,
        }.Launch(default, Hit());
        // 2 ln 2 is about 1.386, so the bolt is still flying at 1.35 seconds and done at 1.45.
        field.Host.Run(1.35f);
        Assert.Equal(0, finished);
        field.Host.Run(0.1f);
        Assert.Equal(1, finished);
    }

    [Theory]
    [InlineData(0.5f, 100)]
    [InlineData(2, 0)] // too late
    public void A_trap_goes_off_soon_after_the_first_step_near_it(float comesAfter, float lost)
    {
        var foe = field.Enemy(new(5, 0));
        new Trap { Burst = 1, OnFinish = () => finished++ }.Launch(default, Hit());
        field.Host.Run(comesAfter);
        foe.Character!.SetPositionUnit(new(0.5f, 0));
        // The trap does not hurt at the first step: 0.2 seconds later nothing is lost yet, and by
        // 0.4 it has gone off. In the late case it has finished by then without hurting anybody.
        field.Host.Run(0.2f);
        Assert.Equal(0, Lost(foe));
        field.Host.Run(0.2f);
        Assert.Equal((lost, 1), (Lost(foe), finished));
    }

    [Fact]
    public void A_strip_may_turn()
    {
        var (ahead, above) = (field.Enemy(new(4, 0)), field.Enemy(new(0, 4)));
        IntervalStaticObject ray = new()
        {
            Way = new(5, 0),
            Burst = 0.4f,
            Duration = 3,
            Interval = 1,
        };
        ray.Launch(default, Hit());
        field.Host.Run(0.5f);
        Assert.Equal((100f, 0f), (Lost(ahead), Lost(above)));
        // Turned while it runs, between two ticks. The next tick must use the new way, so the one
        // above is hit and the one ahead loses no more.
        ray.Way = new(0, 5);
        field.Host.Run(1);
        Assert.Equal((100f, 100f), (Lost(ahead), Lost(above)));
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(3, 0)]
    public void A_lob_hits_who_stays_or_comes_back(float away, float lost)
    {
        var target = field.Enemy(new(4, 0));
        new CurveProjectile { CanMiss = true, OnFinish = () => finished++ }.Launch(default, Hit(target));
        // The lob is aimed at (4, 0), where the target stood at launch. It is away during the
        // flight, and what counts is whether it is back there at the landing, as with 0, or still
        // 3 off.
        target.Character!.SetPositionUnit(new(4, away + 3));
        field.Host.Run(0.8f);
        Assert.Equal(0, Lost(target));
        target.Character.SetPositionUnit(new(4, away));
        field.Host.Run(1);
        Assert.Equal((lost, 1), (Lost(target), finished));
    }

    [Fact]
    public void A_zone_ticks_for_who_is_in_it_whoever_dies()
    {
        var (weak, strong, late) = (
            field.Enemy(new(3, 0), (StatType.Health, 50)),
            field.Enemy(new(3.5f, 0)),
            field.Enemy(new(9, 0))
        );
        new IntervalStaticObject
        {
            Duration = 3,
            Interval = 1,
            OnFinish = () => finished++,
        }.Launch(new(3, 0), Hit());
        field.Host.Run(0.5f);
        late.Character!.SetPositionUnit(new(3, 0.5f));
        Assert.Equal(0, Lost(late));
        field.Host.Run(4);
        Assert.True(weak.IsDead);
        // Three ticks in 3 seconds give 300 to the one who stays and 200 to the one who enters
        // after the first. The weak one dies of the first tick, which must not stop the rest.
        Assert.Equal((300f, 200f, 1), (Lost(strong), Lost(late), finished));
    }

    [Fact]
    public void A_battle_that_ends_takes_its_shots_along()
    {
        var target = field.Enemy(new(5, 0));
        new StraightProjectile().Launch(default, Hit(target));
        // ClearAll is static and clears the shot in flight, so the target is still unhurt a second
        // later.
        BaseBullet.ClearAll();
        field.Host.Run(1);
        Assert.Equal(0, Lost(target));
    }
}
