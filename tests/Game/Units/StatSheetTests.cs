/*
 * Checks how a stat sheet combines bonuses from several sources into one total. Total builds a
 * Sheet from a handful of bonuses, refreshes it and reads a single stat, so each case is one
 * expression with its expected number.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units;

namespace Emberhold.Tests;

public sealed class StatSheetTests
{
    /// <summary>
    /// Stands in for a real source of bonuses by handing back the listed entries whose source
    /// matches. A source without entries yields an empty sequence.
    /// </summary>
    private sealed class Sheet(params (CacheType Source, BuffStatConfig Bonus)[] bonuses) : StatSheet
    {
        protected override IEnumerable<BuffStatConfig> Bonuses(CacheType source) =>
            bonuses.Where(entry => entry.Source == source).Select(entry => entry.Bonus);
    }

    private static (CacheType, BuffStatConfig) Bonus(
        CacheType source,
        float value,
        StatModifyType layer = StatModifyType.BaseBonus,
        StatType stat = StatType.Damage
    ) => (source, new(stat, value, layer));

    private static float Total(StatType stat, params (CacheType, BuffStatConfig)[] bonuses)
    {
        Sheet sheet = new(bonuses);
        // The refresh has to come before the read, since the total is taken from what the sheet
        // has gathered.
        sheet.Refresh();
        return sheet.GetTotalStatValue(stat);
    }

    /// <summary>
    /// The layers apply in a fixed order: (100 + 20) * 1.10 = 132, then + 5 = 137, then * 1.10 =
    /// 150.7. Adding the 5 before the first multiplication would give 151.25 instead.
    /// </summary>
    [Fact]
    public void Sources_add_up_layer_by_layer()
    {
        Assert.Equal(
            150.7f,
            Total(
                StatType.Damage,
                Bonus(CacheType.Base, 100),
                Bonus(CacheType.Gear, 20),
                Bonus(CacheType.Promote, 10, StatModifyType.BaseMultiply),
                Bonus(CacheType.Hall, 5, StatModifyType.TotalBonus),
                Bonus(CacheType.Skin, 10, StatModifyType.TotalMultiply)
            ),
            0.01f
        );
        // Two times ten percent are twenty, not twenty-one.
        Assert.Equal(
            120,
            Total(
                StatType.Damage,
                Bonus(CacheType.Base, 100),
                Bonus(CacheType.Hall, 10, StatModifyType.TotalMultiply),
                Bonus(CacheType.Skin, 10, StatModifyType.TotalMultiply)
            ),
            0.01f
        );
    }

    /// <summary>
    /// Neither source reaches 100 alone, but 80 + 50 = 130 does, so the cap must apply to the sum.
    /// </summary>
    [Fact]
    public void Rates_end_at_their_cap() =>
        Assert.Equal(
            100,
            Total(
                StatType.CritChance,
                Bonus(CacheType.Gear, 80, stat: StatType.CritChance),
                Bonus(CacheType.Rune, 50, stat: StatType.CritChance)
            ),
            0.01f
        );
}
