/*
 * Works out an eidolon's stats from two sources: its own level and promotion, and the masteries
 * learned at the altar. It keeps its own copy of level and promotion, so whoever changes the
 * eidolon must report it through UpdateCacheData.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units;

namespace Emberhold.Eidolons;

/// <summary>One eidolon with its levels, its promotions and what the altar adds to all of them.</summary>
public sealed class EidolonDataModel : StatSheet
{
    public EidolonDataModel(int eidolonId, int level, int promote)
    {
        (EidolonId, Level, Promote) = (eidolonId, level, promote);
        // Comes after the three values are set, because Bonuses reads them.
        Refresh();
    }

    public EidolonDataModel(EidolonItem eidolon)
        : this(eidolon.ID, eidolon.Level, eidolon.LevelPromote) { }

    public int EidolonId { get; }
    public int Level { get; private set; }
    public int Promote { get; private set; }

    /// <summary>
    /// The level argument is the new total, not a step, and means the promotion when Promote has
    /// changed. For other sources it is ignored, and the sheet is only refreshed.
    /// </summary>
    public void UpdateCacheData(CacheType changed, int level = 0, bool showToast = false)
    {
        if (changed == CacheType.Base)
            Level = Math.Min(level, ConfigStatic.EIDOLON_LEVEL_MAX);
        if (changed == CacheType.Promote)
            Promote = Math.Min(level, ConfigStatic.EIDOLON_PROMOTE_MAX);
        RefreshAndTell(showToast);
    }

    protected override IEnumerable<BuffStatConfig> Bonuses(CacheType source) =>
        source switch
        {
            CacheType.Base => Own(UnitLevels.Eidolon(EidolonId, Level, Promote)),
            CacheType.Mastery => Mastery(Player.BuildingUserData.AltarUserData.DictMastery),
            _ => [],
        };

    /// <summary>What an altar adds to all eidolons, by lesson and level.</summary>
    public static IEnumerable<BuffStatConfig> Mastery(IReadOnlyDictionary<int, int> masteries) =>
        from learned in masteries
        let node = Tables.GetData<AltarBuildingConfig>().GetNode(learned.Key)
        where node != null
        select node.BuffStat with
        {
            // The bonus grows in a straight line: a node worth 2 learned to level 3 adds 6.
            // Lessons without a node in the table are left out.
            ValueBuff = node.BuffStat.ValueBuff * learned.Value,
        };
}
