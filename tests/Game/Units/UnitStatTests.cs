/*
 * Pins how a UnitStat combines its layers into TotalValue and where a checked buff stops. The
 * first two tests buff and debuff one stat step by step, so a later expectation rests on the calls
 * before it. The theory sends single amounts through ValidateBuffValue, from below a cap, above it
 * and far from it.
 */
using Emberhold.Units;

namespace Emberhold.Tests;

public sealed class UnitStatTests
{
    [Fact]
    public void Layers_stack_in_their_order()
    {
        var stat = new UnitStat(StatType.Damage, 10);
        stat.BuffValue(0.5f, StatModifyType.BaseMultiply);
        stat.BuffValue(5, StatModifyType.TotalBonus);
        // Half on top of 10 is 15, and the flat 5 follows: 20. With the 5 added first, the total
        // would be 22.5.
        Assert.Equal(20, stat.TotalValue);
        stat.DebuffValue(0.5f, StatModifyType.BaseMultiply);
        Assert.Equal(15, stat.TotalValue);
        // A clone does not mirror the current total: it reads 5 while the stat reads 15.
        Assert.Equal(5, stat.Clone().TotalValue);
    }

    [Fact]
    public void Shares_of_more_than_all_leave_nothing_and_come_back_whole()
    {
        var stat = new UnitStat(StatType.Resistance, 1000);
        stat.DebuffValue(0.7f, StatModifyType.TotalMultiply);
        stat.DebuffValue(0.6f, StatModifyType.TotalMultiply);
        // The shares add up to 1.3 and only the result is held at zero. Giving 0.7 back leaves 0.6
        // taken, hence 400; a sum cut off at 1 would leave 700.
        Assert.Equal(0, stat.TotalValue);
        stat.BuffValue(0.7f, StatModifyType.TotalMultiply);
        Assert.Equal(400, stat.TotalValue, 0.01f);
    }

    [Theory]
    [InlineData(StatType.AttackSpeed, 4, 0, 3, StatModifyType.TotalBonus, 6)]
    [InlineData(StatType.CooldownReduction, 0.5, 0, 0.3, StatModifyType.BaseBonus, 0.7)]
    [InlineData(StatType.CritChance, 1, 0.2, 0.1, StatModifyType.TotalBonus, 1)] // above the cap already: comes down to it
    [InlineData(StatType.CritChance, 0, 2, 1, StatModifyType.BaseMultiply, 2)] // multiplies nothing, so no amount would help
    [InlineData(StatType.Health, 100, 0, 900, StatModifyType.TotalBonus, 1000)]
    public void Buffs_stop_at_the_cap(
        StatType type,
        float baseValue,
        float before,
        float value,
        StatModifyType layer,
        float total
    )
    {
        var stat = new UnitStat(type, baseValue);
        stat.BuffValue(before, StatModifyType.TotalBonus);
        // AttackSpeed at 4 takes only 2 of the offered 3 and ends at 6.
        stat.ValidateBuffValue(value, layer);
        Assert.Equal(total, stat.TotalValue, 0.0001f);
    }
}
