/*
 * Checks the rules a CharacterModel keeps about itself, mostly by calling it directly and reading
 * the result at once. Units come from Field and start with 1000 health, no shield and facing
 * right. Damage and effects go in through the unit's Interactable, stats and block counters
 * through its own methods, and walking through Step, which takes a direction and a time. Several
 * tests build on the state left by their earlier calls, so the order of lines within them matters.
 */
using System.Numerics;
using Emberhold.Units;
using Emberhold.Units.States;

namespace Emberhold.Tests;

/// <summary>The live state of a unit: stats, shields, heals, crowd control.</summary>
public sealed class ModelTests : IDisposable
{
    private readonly Field field = new();

    public void Dispose() => field.Dispose();

    [Fact]
    public void Health_follows_its_maximum()
    {
        // At full health a raised maximum lifts current health too: 1000 becomes 1100. At 1000 of
        // 1100 the next raise moves only the maximum. A cut to 900 pulls current health down,
        // since it may not exceed the maximum.
        var unit = field.Hero();
        unit.BuffStat(StatType.Health, 100, StatModifyType.TotalBonus);
        Assert.Equal((1100f, 1100f), (unit.CurrentHp, unit.MaxHp));
        unit.SetCurrentHp(1000, DamageSource.FromCheat);
        unit.BuffStat(StatType.Health, 100, StatModifyType.TotalBonus);
        Assert.Equal((1000f, 1200f), (unit.CurrentHp, unit.MaxHp));
        unit.DebuffStat(StatType.Health, 300, StatModifyType.TotalBonus);
        Assert.Equal((900f, 900f), (unit.CurrentHp, unit.MaxHp));
    }

    /// <summary>
    /// A heal is multiplied by 1 + HealScale: 4 with a scale of 1 gives 8, so 90 becomes 98, and 8
    /// would give 106 but stops at 100. With -0.5 a heal of 5 gives 2.5. A unit at 0 health gets
    /// nothing, so healing does not wake the fallen.
    /// </summary>
    [Theory]
    [InlineData(90, 1, 4, 98)]
    [InlineData(90, 1, 8, 100)]
    [InlineData(90, -0.5, 20, 100)] // what would fill the unit up does so, however weak its healing is
    [InlineData(90, -0.5, 5, 92.5)]
    [InlineData(0, 0, 50, 0)]
    public void Heals_scale(float before, float scale, float heal, float after)
    {
        var unit = field.Hero(default, (StatType.Health, 100), (StatType.HealScale, scale));
        unit.SetCurrentHp(before, DamageSource.FromCheat);
        unit.BuffHp(heal, DamageType.NONE, DamageSource.FromOther);
        Assert.Equal(after, unit.CurrentHp);
    }

    [Fact]
    public void Shields_that_end_by_themselves_are_used_up_first()
    {
        var unit = field.Hero();
        List<float> changes = [];
        IStatusEffect a = Shield(unit, 5),
            b = Shield(unit, 5),
            endless = Shield(unit, -1),
            late = Shield(unit, 5);
        // Listens only after the shields are up, so the list holds losses alone.
        unit.ShieldChangedEvent += change => changes.Add(change.Amount);

        // Four shields of 20 make 80. After 30 damage the first is gone; after 55 the late one is
        // too, and b has 5 left; after 70 b is gone and the endless one has 10. Health stays at
        // 1000 throughout.
        Hit(30);
        Assert.True(a.HasFinished && !late.HasFinished);
        Hit(25);
        Assert.True(late.HasFinished && !b.HasFinished);
        Hit(15);
        Assert.True(b.HasFinished && !endless.HasFinished);
        Assert.Equal((10f, 1000f), (unit.ShieldCache, unit.CurrentHp));
        // One event per hit with the whole loss, not one per shield touched.
        Assert.Equal([-30, -25, -15], changes);

        void Hit(float damage) => unit.Interactable!.GetHit(new() { Damage = damage, DamageType = DamageType.DIRECT });
    }

    [Fact]
    public void All_shields_break_also_when_one_has_ended_already()
    {
        var unit = field.Hero();
        IStatusEffect ended = Shield(unit, 5),
            other = Shield(unit, 5);
        ended.Stop();
        // Adds points under an effect that has already stopped. Removing shields only by walking
        // through running effects would leave these 20 behind.
        unit.BuffShield(20, ended);
        unit.RemoveAllShield();
        Assert.Equal(0, unit.ShieldCache);
        Assert.True(other.HasFinished);
    }

    [Fact]
    public void A_block_of_its_own_lasts_until_the_last_holder_lets_go()
    {
        // The block is a count: two sets and one stop leave 1. The next stop makes it 0, and the
        // surplus one must not make it -1, or the final set would reach only 0 and block nothing.
        var unit = field.Hero();
        unit.SetSelfBlockCc(); // a boss by nature
        unit.SetSelfBlockCc(); // and during a skill
        unit.StopSelfBlockCc();
        Assert.True(unit.IsInBlockCc);
        unit.StopSelfBlockCc();
        unit.StopSelfBlockCc();
        unit.SetSelfBlockCc();
        Assert.True(unit.IsInBlockCc);
    }

    [Fact]
    public void Moving_tells_of_starts_and_stops_but_not_of_turns()
    {
        // Moves are start, stop and start again, which makes 3; the first zero changes nothing
        // since he already stands. He faces right at first, so only the change to the left is a
        // turn, and straight up is none.
        var unit = field.Hero();
        int moves = 0,
            turns = 0;
        unit.MovementChangedEvent += () => moves++;
        unit.DirectionChangedEvent += () => turns++;
        unit.SetMoveDirection(Vector2.Zero);
        unit.SetMoveDirection(Vector2.UnitX);
        unit.SetMoveDirection(Vector2.UnitY);
        unit.SetMoveDirection(-Vector2.UnitX);
        unit.SetMoveDirection(Vector2.Zero);
        unit.SetMoveDirection(-Vector2.UnitX);
        Assert.Equal((3, 1), (moves, turns));
    }

    /// <summary>Round a tree, or pushed by friends.</summary>
    [Fact]
    public void Whoever_walks_looks_where_he_gets_on_and_side_steps_turn_nobody_round()
    {
        // The same unit goes through the rows in turn. A step left of 0.02 seconds is too brief to
        // turn him, and a second of walking mainly upwards with a slight drift left does not
        // either. Only a full second to the left does.
        var unit = field.Hero();
        foreach (
            var (way, seconds, looksRight) in new[]
            {
                (Vector2.UnitX, 1, true),
                (-Vector2.UnitX, 0.02f, true),
                (new(-0.3f, 1), 1, true),
                (-Vector2.UnitX, 1, false),
            }
        )
        {
            unit.Step(way, seconds);
            Assert.Equal(looksRight, unit.FaceRight);
        }
    }

    /// <summary>He is near enough to strike, but stands too far below.</summary>
    [Fact]
    public void Whoever_walks_round_a_foe_looks_at_him_only_on_his_last_steps()
    {
        // The target is about 1.45 away, inside the range of 1.5, but 1.05 higher up. His way
        // leads to the right while the foe is on the left, so the two reasons to look somewhere
        // disagree.
        var unit = field.Hero(default, (StatType.MoveSpeed, 1), (StatType.DistanceAttack, 1.5f));
        unit.SetCurrentTarget(field.Enemy(new(-1, 1.05f)));
        unit.MoveDestination = new(0.5f, 1.05f);
        unit.Step(unit.MoveDestination.Direction(), 1);
        Assert.True(unit.FaceRight);
        // Puts him about 0.14 from his destination and almost level with the foe. He still walks
        // to the right, but now faces the target.
        unit.Character!.SetPositionUnit(new(0.4f, 0.95f));
        unit.Step(unit.MoveDestination.Direction(), 1);
        Assert.False(unit.FaceRight);
    }

    /// <summary>
    /// Gives a shield of 20 points. A time of -1 makes one that does not end by itself.
    /// </summary>
    private static IStatusEffect Shield(CharacterModel unit, float seconds) =>
        unit.Interactable!.GetAffectStatus(new ShieldEffectModel(unit, unit, 20, seconds))!;
}
