/*
 * Lists the altar's masteries from the config table and the saved levels, and teaches one when it
 * is bought. Learn builds the list again, so the price and the missing nodes are those of that
 * moment.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Town.Training;

/// <summary>The altar's training: sundrops teach all eidolons at once.</summary>
public static class AltarTraining
{
    private static AltarUserData Altar => Player.BuildingUserData.AltarUserData;

    public static List<Mastery> Masteries() =>
        [
            .. Tables
                .GetData<AltarBuildingConfig>()
                .MasteryConfigs.SelectMany((line, i) => line.Config.Select(node => MasteryOf(node, i))),
        ];

    /// <summary>
    /// The price is the node's MasteryCost whatever its level, so going from 0 to 1 costs as much
    /// as from 3 to 4. Only required nodes can be missing here; the altar's own level is not asked.
    /// </summary>
    private static Mastery MasteryOf(AltarNodeConfig node, int line) =>
        new(
            Id: node.Id,
            Line: line,
            Slot: node.Slot,
            Name: NameOf(node.Id),
            Buff: node.BuffStat,
            Level: Altar.GetMasteryLevel(node.Id),
            Most: node.LevelMax,
            After: node.NoteRequire,
            Price: [new(MoneyType.DivineEssence, node.MasteryCost)],
            Missing: Mastery.WhatIsMissing(node.NoteRequire, Altar.GetMasteryLevel, NameOf)
        );

    /// <summary>Pays for the next level of a mastery and teaches it.</summary>
    public static Refusal? Learn(int nodeId) =>
        Masteries()
            .Find(mastery => mastery.Id == nodeId)!
            .Learn("altar_mastery_upgrade", () =>
            {
                // Adds one to the saved level, so a node never learned goes from 0 to 1, and does
                // so before the team's power is updated.
                Altar.AddMasteryLevel(nodeId, 1);
                TeamPower.Update();
            });

    private static string NameOf(int nodeId) => LocalizeUtils.GetText($"building/mastery_node_{nodeId}");
}
