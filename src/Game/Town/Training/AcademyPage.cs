using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Teams;
using Emberhold.Ui;

namespace Emberhold.Town.Training;

/// <summary>The academy's masteries: a tree for each class of heroes.</summary>
public sealed class AcademyPage
{
    private readonly MasteryTree tree;
    private UnitClass unitClass = UnitClass.Fighter;

    public AcademyPage() => tree = new("academy_mastery_upgrade", mastery => Learn(unitClass, mastery.Id));

    private static AcademyUserData Academy => Player.BuildingUserData.AcademyUserData;
    private static AcademyBuildingConfig Table => Tables.GetData<AcademyBuildingConfig>();

    public Widget Of(Action changed) =>
        new Column(gap: 18)
        {
            new Tabs((int)unitClass, index =>
            {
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
            tree.Of(Masteries(unitClass), changed),
        }.Grow();

    /// <summary>What a class can learn, with the prices that the academy's level allows.</summary>
    public static List<Mastery> Masteries(UnitClass unitClass)
    {
        var record = Academy.GetClassMastery(unitClass);
        int academy = Academy.BuildingData.BuildingLevel;
        return [.. Table.MasteryConfigs.SelectMany((line, i) => line.Config.Select(node => MasteryOf(node, i)))];

        Mastery MasteryOf(AcademyNodeConfig node, int line)
        {
            var when = node.BuffConditionConfig;
            string? missing =
                academy < node.AcademyLevelRequired
                    ? LocalizeUtils.GetFormattedText(
                        "building/need_building_level",
                        LocalizeUtils.GetNameBuilding(TypeBuilding.Academy),
                        node.AcademyLevelRequired
                    )
                    : MasteryTree.Missing(node.NodeRequired, record.GetMasteryLevel, NameOf);
            return new(
                Id: node.Id,
                Line: line,
                Slot: Table.GetSlot(node.Id),
                Name: NameOf(node.Id),
                Buff: node.BuffStatConfig,
                Level: record.GetMasteryLevel(node.Id),
                Most: node.LevelMax,
                After: node.NodeRequired,
                Price: [.. node.UpgradeCost.Select(Reduced)],
                When: when.BuffConditionType == AcademyBuffConditionType.None ? null : bonus => When(when, bonus),
                Missing: missing
            );
        }

        ResourceData Reduced(ResourceData price, int place) =>
            price with
            {
                ResourceNumber = (int)MathF.Ceiling(price.ResourceNumber * (1 - Table.GetDecrease(academy, place))),
            };
    }

    public static void Learn(UnitClass unitClass, int nodeId)
    {
        var record = Academy.GetClassMastery(unitClass);
        record.SetMasteryLevel(nodeId, record.GetMasteryLevel(nodeId) + 1);
        Academy.TryAddClassMasteryUserData(unitClass, record);
        TeamPower.Update();
        Academy.PostEvent(EventDispatcherIDs.AcademyUpgrade);
    }

    private static string NameOf(int nodeId) => LocalizeUtils.GetText($"building/academy_node_{nodeId}");

    private static string When(AcademyBuffConditionConfig condition, string bonus) =>
        LocalizeUtils.GetFormattedText(
            $"building/academy_condition_{(int)condition.BuffConditionType}",
            bonus,
            condition.BuffConditionType == AcademyBuffConditionType.OpponentClass
                ? LocalizeUtils.GetClassHeroName((UnitClass)(int)condition.BuffConditionValue)
                : condition.BuffConditionValue
        );
}
