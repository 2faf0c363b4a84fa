/*
 * Turns the academy's config table and the player's saved levels into Mastery entries, and teaches
 * a mastery when it is bought. Masteries builds its list afresh on each call, so levels, prices
 * and missing requirements follow the saved data. Learn builds that list again, finds the node by
 * its id, which the table must hold, and gives Mastery.Learn the step that raises the level.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Town.Training;

/// <summary>What the academy teaches each class of heroes.</summary>
public static class AcademyTraining
{
    private static AcademyUserData Academy => Player.BuildingUserData.AcademyUserData;
    private static AcademyBuildingConfig Table => Tables.GetData<AcademyBuildingConfig>();

    /// <summary>What a class can learn, with the prices that the academy's level allows.</summary>
    public static List<Mastery> Masteries(UnitClass unitClass)
    {
        // A class that has learned nothing gets an empty record here, so its nodes read as level
        // 0.
        var record = Academy.GetClassMastery(unitClass);
        int academy = Academy.BuildingData.BuildingLevel;
        // The lines of the table are flattened into one list; i keeps each node's line, counted
        // from 0.
        return [.. Table.MasteryConfigs.SelectMany((line, i) => line.Config.Select(node => MasteryOf(node, i)))];

        Mastery MasteryOf(AcademyNodeConfig node, int line)
        {
            var when = node.BuffConditionConfig;
            // The academy's level is checked before the required nodes, so one reason is given at
            // a time. With a required level of 5, an academy at 4 gives the building text, and one
            // at 5 goes on to the nodes.
            string? missing =
                academy < node.AcademyLevelRequired
                    ? LocalizeUtils.GetFormattedText(
                        "building/need_building_level",
                        LocalizeUtils.GetNameBuilding(TypeBuilding.Academy),
                        node.AcademyLevelRequired
                    )
                    : Mastery.WhatIsMissing(node.NodeRequired, record.GetMasteryLevel, NameOf);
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

        // The cost's position in UpgradeCost picks its own decrease for this academy level. The
        // result is rounded up: 30 with a decrease of 0.16 is 25.2, and so costs 26.
        ResourceData Reduced(ResourceData price, int place) =>
            price with
            {
                // In a float 16 percent less would leave a coin more than it should.
                ResourceNumber = (int)Math.Ceiling(price.ResourceNumber * (decimal)(1 - Table.GetDecrease(academy, place))),
            };
    }

    /// <summary>Pays for the next level of a mastery and teaches it.</summary>
    public static Refusal? Learn(UnitClass unitClass, int nodeId) =>
        Masteries(unitClass)
            .Find(mastery => mastery.Id == nodeId)!
            .Learn("academy_mastery_upgrade", () =>
            {
                var record = Academy.GetClassMastery(unitClass);
                // The level is written before the two calls below, so what they set off can
                // already read the new one.
                record.SetMasteryLevel(nodeId, record.GetMasteryLevel(nodeId) + 1);
                TeamPower.Update();
                Academy.PostEvent(EventDispatcherIDs.AcademyUpgrade);
            });

    private static string NameOf(int nodeId) => LocalizeUtils.GetText($"building/academy_node_{nodeId}");

    /// <summary>
    /// The text's key ends in the number of the condition type, so renumbering that enum would pick
    /// other texts. For OpponentClass the value is itself a class number and is shown as the
    /// class's name.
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
