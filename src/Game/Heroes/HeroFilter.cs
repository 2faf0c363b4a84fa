using Emberhold.Config;
using Emberhold.Tutorial;

namespace Emberhold.Heroes;

/// <summary>One class or one rarity of many.</summary>
/// <param name="view">Where they stand.</param>
public sealed class HeroFilter(string view)
{
    private int role = -1,
        rarity = -1;

    /// <summary>Those who suit. Whom the guided start points at is always among them.</summary>
    /// <param name="about">The name of their card, what they do, and how rare they are.</param>
    public IEnumerable<T> Of<T>(IEnumerable<T> units, Func<T, (string Card, UnitClass Role, RarityType Rarity)> about)
    {
        if (role < 0 && rarity < 0)
            return units;
        string? meant = TutorialManager.PointsAt(view);
        return units.Where(unit =>
        {
            var (card, ofRole, ofRarity) = about(unit);
            return (role < 0 || (int)ofRole == role) && (rarity < 0 || (int)ofRarity == rarity) || card == meant;
        });
    }

    /// <summary>Only one rarity is shown.</summary>
    public bool HasRarity => rarity >= 0;

    /// <summary>
    /// All of it in one row: what they do, and in small frames of their
    /// colours how rare they are. A second tap on a frame takes it back.
    /// </summary>
    /// <param name="hasRarities">False where all are of one rarity.</param>
    public Row Bar(Action<Action?> refresh, bool hasRarities = true, Widget? corner = null) =>
        new(gap: 8)
        {
            new Tabs(role + 1, index =>
            {
                role = index - 1;
                refresh(null);
            })
            {
                { "button/tab_all" },
                { "", HeroCards.IconOf(UnitClass.Fighter) },
                { "", HeroCards.IconOf(UnitClass.Tanker) },
                { "", HeroCards.IconOf(UnitClass.Mage) },
                { "", HeroCards.IconOf(UnitClass.Supporter) },
            }.Grow(),
            hasRarities ? Enumerable.Range(0, 4).Select(one => Rarity(one, refresh)) : null,
            corner,
        };

    private Widget Rarity(int one, Action<Action?> refresh) =>
        new Drawing((pen, box) => pen.Draw("ui/cell", box, 26, Tint.Rarity[one], box.Width / 128, one))
            .Size(78, 78)
            .Selected(one == rarity)
            .Named($"rarity {one}")
            .Click(() =>
            {
                rarity = one == rarity ? -1 : one;
                refresh(null);
            });
}
