/*
 * Turns the building tables and the player's saved levels into Lesson records for the academy and
 * the altar, and saves a level once it is learned. Each page owns a LessonTree, which handles
 * choice and payment and calls back into the page's Learn after the price is paid. The lessons are
 * made anew on every Of, so a rebuild shows the levels as they are by then. Learning also updates
 * the team's power, after the new level is stored.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Teams;

namespace Emberhold.Town.Training;

/// <summary>The academy's lessons: a tree for each class of heroes.</summary>
public sealed class AcademyPage
{
    private readonly LessonTree tree;
    private UnitClass unitClass = UnitClass.Fighter;

    /// <summary>
    /// The lambda reads the field when a lesson is learned, so it raises the class whose tab is
    /// open then, not the one from construction. It needs the instance, which a field initialiser
    /// couldn't give it.
    /// </summary>
    public AcademyPage() => tree = new("academy_mastery_upgrade", lesson => Learn(unitClass, lesson.Id));

    private static AcademyUserData Academy => Player.BuildingUserData.AcademyUserData;
    private static AcademyBuildingConfig Table => Tables.GetData<AcademyBuildingConfig>();

    public Widget Of(Action changed) =>
        new Column(gap: 18)
        {
            new Tabs((int)unitClass, index =>
            {
                // The index is cast straight to the class, so the tabs below must stand in the
                // order of the enum's numbers.
                unitClass = (UnitClass)index;
                // Comes before the callback, so that the rebuild opens the new class at its first
                // unfinished lesson.
                tree.Reset();
                changed();
            })
            {
                { "", HeroCards.IconOf(UnitClass.Fighter) },
                { "", HeroCards.IconOf(UnitClass.Tanker) },
                { "", HeroCards.IconOf(UnitClass.Mage) },
                { "", HeroCards.IconOf(UnitClass.Supporter) },
            },
            tree.Of(Lessons(unitClass), changed),
        }.Grow();

    /// <summary>What a class can learn, with the prices that the academy's level allows.</summary>
    public static List<Lesson> Lessons(UnitClass unitClass)
    {
        var record = Academy.GetClassMastery(unitClass);
        int academy = Academy.BuildingData.BuildingLevel;
        // The index of a config line becomes the line in the tree, so the order of the table is
        // the order from top to bottom.
        return [.. Table.MasteryConfigs.SelectMany((line, i) => line.Config.Select(node => Lesson(node, i)))];

        Lesson Lesson(AcademyNodeConfig node, int line)
        {
            var when = node.BuffConditionConfig;
            // Too low an academy hides the other reasons: the lessons still missing are named only
            // once the building's level is enough.
            string? missing =
                academy < node.AcademyLevelRequired
                    ? LocalizeUtils.GetFormattedText(
                        "building/need_building_level",
                        LocalizeUtils.GetNameBuilding(TypeBuilding.Academy),
                        node.AcademyLevelRequired
                    )
                    : LessonTree.Missing(node.NodeRequired, record.GetMasteryLevel, NameOf);
            // A node without a condition gets null for When, and the details then describe the
            // stat instead.
            return new(
                node.Id,
                line,
                Table.GetSlot(node.Id),
                NameOf(node.Id),
                node.BuffStatConfig,
                record.GetMasteryLevel(node.Id),
                node.LevelMax,
                node.NodeRequired,
                [.. node.UpgradeCost.Select(Reduced)],
                when.BuffConditionType == AcademyBuffConditionType.None ? null : bonus => When(when, bonus),
                missing
            );
        }

        // The place is the price's index in the node's cost list, so each price can have its own
        // discount. Fractions are rounded up: 101 with a decrease of 0.1 is 90.9 and costs 91. The
        // level of the lesson itself plays no part.
        ResourceData Reduced(ResourceData price, int place) =>
            price with
            {
                ResourceNumber = (int)MathF.Ceiling(price.ResourceNumber * (1 - Table.GetDecrease(academy, place))),
            };
    }

    /// <summary>
    /// Adds one level and asks about neither price, maximum nor requirements; callers settle these
    /// first, as LessonTree does.
    /// </summary>
    public static void Learn(UnitClass unitClass, int nodeId)
    {
        var record = Academy.GetClassMastery(unitClass);
        record.SetMasteryLevel(nodeId, record.GetMasteryLevel(nodeId) + 1);
        Academy.TryAddClassMasteryUserData(unitClass, record);
        TeamPower.Update();
        Academy.PostEvent(EventDispatcherIDs.AcademyUpgrade);
    }

    private static string NameOf(int nodeId) => LocalizeUtils.GetText($"building/academy_node_{nodeId}");

    /// <summary>
    /// The condition's number is part of the text key, so renumbering the enum would pick other
    /// texts. Its value is a class for OpponentClass and goes in as it is for the rest.
    /// </summary>
    private static string When(AcademyBuffConditionConfig condition, string bonus) =>
        LocalizeUtils.GetFormattedText(
            $"building/academy_condition_{(int)condition.BuffConditionType}",
            bonus,
            condition.BuffConditionType == AcademyBuffConditionType.OpponentClass
                ? LocalizeUtils.GetClassHeroName((UnitClass)(int)condition.BuffConditionValue)
                : condition.BuffConditionValue
        );
}

/// <summary>The altar's training: sundrops teach all eidolons at once.</summary>
public sealed class AltarTraining
{
    private readonly LessonTree tree = new("altar_mastery_upgrade", lesson => Learn(lesson.Id));

    private static AltarUserData Altar => Player.BuildingUserData.AltarUserData;

    public Widget Of(Action changed) => tree.Of(Lessons(), changed);

    public static List<Lesson> Lessons() =>
        [
            .. Tables
                .GetData<AltarBuildingConfig>()
                .MasteryConfigs.SelectMany((line, i) => line.Config.Select(node => LessonOf(node, i))),
        ];

    /// <summary>
    /// Unlike the academy's lessons, these have a single price without a discount, no condition on
    /// the bonus, and only other lessons as requirements.
    /// </summary>
    private static Lesson LessonOf(AltarNodeConfig node, int line) =>
        new(
            node.Id,
            line,
            node.Slot,
            NameOf(node.Id),
            node.BuffStat,
            Altar.GetMasteryLevel(node.Id),
            node.LevelMax,
            node.NoteRequire,
            [new(MoneyType.DivineEssence, node.MasteryCost)],
            Missing: LessonTree.Missing(node.NoteRequire, Altar.GetMasteryLevel, NameOf)
        );

    /// <summary>
    /// Expects a paid and permitted lesson, like the academy's Learn, since it adds the level
    /// without asking.
    /// </summary>
    public static void Learn(int nodeId)
    {
        Altar.AddMasteryLevel(nodeId, 1);
        TeamPower.Update();
    }

    private static string NameOf(int nodeId) => LocalizeUtils.GetText($"building/mastery_node_{nodeId}");
}
