/*
 * Shows one row of icon, name, description and total for each listed stat of a hero or eidolon.
 * The sheet passed to Open is only read here, so its entries must already have been filled by
 * Refresh; a stat without entries comes out as 0.
 */
using Emberhold.Eidolons;
using Emberhold.Shared;
using Emberhold.Units;

namespace Emberhold.Heroes;

/// <summary>All the numbers of a hero or an eidolon.</summary>
[View(ScreenIds.stat_hero_info_modal)]
public sealed class StatHeroInfoModal(StatSheet sheet) : View
{
    /// <summary>
    /// Rows appear in this order, and a stat missing here isn't shown.
    /// </summary>
    private static readonly StatType[] Stats =
    [
        StatType.Damage,
        StatType.Health,
        StatType.Armor,
        StatType.Resistance,
        StatType.AttackSpeed,
        StatType.MoveSpeed,
        StatType.CritChance,
        StatType.CritDamage,
        StatType.CooldownReduction,
        StatType.LifeSteal,
    ];

    public static Task Open(StatSheet sheet) => Navigator.Main.OpenAsync(() => new StatHeroInfoModal(sheet));

    /// <summary>
    /// A sheet that isn't a HeroDataModel must be an EidolonDataModel, or the cast throws.
    /// </summary>
    public override Widget Build() =>
        new Window(
            sheet is HeroDataModel hero
                ? LocalizeUtils.GetNameHero(hero.HeroId)
                : LocalizeUtils.GetNameEidolon(((EidolonDataModel)sheet).EidolonId)
        )
        {
            new Column(gap: 12)
            {
                // GetTotalStatValue has already turned a percentage into a whole number: 0.25
                // arrives as 25.
                Stats.Select(stat => new Row(Frame.Well, gap: 20)
                {
                    new Icon(PathUtils.GetIconStat(stat), 56),
                    new Column(gap: 2)
                    {
                        new Label(LocalizeUtils.GetStatName(stat), Style.Count),
                        LocalizeUtils.GetDescStat(stat),
                    }.Grow(),
                    new Label(Texts.Exact(sheet.GetTotalStatValue(stat), stat.IsPercentValue()), Style.Value),
                }),
            },
        };
}
