/*
 * Draws the mastery tree of one class under a row of class tabs, and teaches through
 * AcademyTraining.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;

namespace Emberhold.Town.Training;

/// <summary>The academy's masteries: a tree for each class of heroes.</summary>
public sealed class AcademyPage
{
    private readonly MasteryTree tree;
    private UnitClass unitClass = UnitClass.Fighter;

    /// <summary>
    /// The lambda reads unitClass when it is called, so this one tree teaches whichever class is
    /// chosen at that moment.
    /// </summary>
    public AcademyPage() => tree = new(id => AcademyTraining.Learn(unitClass, id));

    public Widget Of(Action changed) =>
        new Column(gap: 18)
        {
            new Tabs((int)unitClass, index =>
            {
                // The tab's index is cast straight to UnitClass, so the tabs below must keep the
                // order of the enum's values.
                unitClass = (UnitClass)index;
                tree.Reset();
                changed();
            })
            {
                { "", HeroCards.IconOf(UnitClass.Fighter) },
                { "", HeroCards.IconOf(UnitClass.Tanker) },
                { "", HeroCards.IconOf(UnitClass.Mage) },
                { "", HeroCards.IconOf(UnitClass.Supporter) },
            },
            tree.Of(AcademyTraining.Masteries(unitClass), changed),
        }.Grow();
}
