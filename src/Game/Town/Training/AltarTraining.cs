using Emberhold.Config;
using Emberhold.Teams;
using Emberhold.Ui;

namespace Emberhold.Town.Training;

/// <summary>The altar's training: sundrops teach all eidolons at once.</summary>
public sealed class AltarTraining
{
    private readonly MasteryTree tree = new("altar_mastery_upgrade", mastery => Learn(mastery.Id));

    private static AltarUserData Altar => Player.BuildingUserData.AltarUserData;

    public Widget Of(Action changed) => tree.Of(Masteries(), changed);

    public static List<Mastery> Masteries() =>
        [
            .. Tables
                .GetData<AltarBuildingConfig>()
                .MasteryConfigs.SelectMany((line, i) => line.Config.Select(node => MasteryOf(node, i))),
        ];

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
            Missing: MasteryTree.Missing(node.NoteRequire, Altar.GetMasteryLevel, NameOf)
        );

    public static void Learn(int nodeId)
    {
        Altar.AddMasteryLevel(nodeId, 1);
        TeamPower.Update();
    }

    private static string NameOf(int nodeId) => LocalizeUtils.GetText($"building/mastery_node_{nodeId}");
}
