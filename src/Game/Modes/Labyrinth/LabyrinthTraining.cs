/*
 * Turns the config's mastery lines into a flat list joined with the player's levels, and teaches
 * the next level of one. The secrets page draws that list and calls Learn, and ModeNotices
 * searches it for something that can be learned. Nothing is cached, so a list taken before a
 * lesson still shows the old level and has to be fetched again.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Modes.Labyrinth;

/// <summary>The maze's secrets: odd socks buy them, and only the maze knows them.</summary>
public static class LabyrinthTraining
{
    private static LabyrinthUserData Run => Player.LabyrinthUserData;

    /// <summary>
    /// Line is the position in the config counted from 0, so nodes of the second line get 1. When
    /// stays null unless the buff triggers at the start of a battle; only those get a text with a
    /// duration.
    /// </summary>
    public static List<Mastery> Masteries() =>
        [
            .. Tables
                .GetData<LabyrinthDataConfig>()
                .MasteryConfigs.SelectMany(
                    (line, i) =>
                        line.Config.Select(node => new Mastery(
                            Id: node.Id,
                            Line: i,
                            Slot: node.Slot,
                            Name: NameOf(node.Id),
                            Buff: node.BuffStat!,
                            Level: Run.GetMasteryLevel(node.Id),
                            Most: node.LevelMax,
                            After: node.NoteRequire,
                            Price: [.. node.Price],
                            When: node.BuffStat!.TriggerPoint == AffectTriggerPoint.OnStartBattle
                                ? bonus => When(node.BuffStat, bonus)
                                : null,
                            Missing: Mastery.WhatIsMissing(node.NoteRequire, Run.GetMasteryLevel, NameOf)
                        ))
                ),
        ];

    /// <summary>Pays for the next level of a mastery and teaches it.</summary>
    public static Refusal? Learn(int node) =>
        Masteries().Find(mastery => mastery.Id == node)!.Learn("labyrinth_mastery_upgrade", () => Run.AddMasteryLevel(node));

    private static string When(BuffStatConfig buff, string bonus) =>
        LocalizeUtils.GetFormattedText(
            buff.TeamType == TeamType.Enemy ? "gameplay/debuff_enemy_x_in_y_s" : "gameplay/buff_x_in_y_s",
            bonus,
            buff.Duration
        );

    private static string NameOf(int node) => LocalizeUtils.GetText($"building/labyrinth_node_{node}");
}
