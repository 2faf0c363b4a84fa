/*
 * Offers the tools of the Town page: building and hall levels, altar and academy masteries, berry
 * beds and airship quests. The static fields hold what the tester entered, and the actions read
 * them at the click and write to the player's BuildingUserData. Most changes need a second step to
 * take effect elsewhere: CheckBuildingUpgrade after building levels, TeamPower.Update after
 * learning masteries, and a notice after airship changes. Missing numbers are refused by a
 * ToolRefusal, which ToolCards shows.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town;
using Emberhold.Town.Training;

namespace Emberhold.Qa;

/// <summary>Builds the town in no time, and teaches those in it.</summary>
public sealed class TownTools : ITools
{
    /// <summary>
    /// Upper end for Set Hall: 700 is stored as 500, and -3 as 0.
    /// </summary>
    private const int MostHall = 500;

    /// <summary>
    /// Static, so the entries outlive the panel. BuildingLevel and MasteryLevel have the same
    /// caption but are separate fields.
    /// </summary>
    private static readonly Field Building = Field.Of("Building", TypeBuilding.GoddessStatue, TypeBuilding.Last),
        BuildingLevel = new("Level"),
        HallLevel = new("Hall level"),
        Class = Field.Of("Class", UnitClass.None),
        Mastery = new("Mastery"),
        MasteryLevel = new("Level");

    /// <summary>
    /// Set Level and Set Hall use Needed, so an empty or mistyped number is refused before anything
    /// is written, where Number would have turned it into 0.
    /// </summary>
    public IEnumerable<ToolGroup> Groups =>
        [
            new(
                ToolPage.Town,
                "Buildings",
                [Building, BuildingLevel, HallLevel],
                new("Set Level", () => Build(Building.As<TypeBuilding>(), BuildingLevel.Needed)),
                new("Tear Down", () => Build(Building.As<TypeBuilding>(), 0)),
                new("All to the Top", BuildAll),
                new("Set Hall", () => Town.TownHallUserData.HallLevel = Math.Clamp(HallLevel.Needed, 0, MostHall))
            ),
            new(
                ToolPage.Town,
                "Altar",
                [],
                new("Learn All", LearnAllAtAltar),
                new("Forget All", () => Town.AltarUserData.ClearDataMastery()),
                new("Cut Links", () => Town.AltarUserData.ClearDataLinking())
            ),
            new(
                ToolPage.Town,
                "Academy",
                [Class, Mastery, MasteryLevel],
                new("Open", () => Open(ScreenIds.academy_modal)) { IsSilent = true },
                new("Learn", LearnOne),
                new("Learn All", LearnAll),
                new("Forget All", () => Town.AcademyUserData.QaClearMasteryLevel())
            ),
            new(ToolPage.Town, "Berry Farm", [], new Tool("Five Minutes On", Fertilise)),
            new(
                ToolPage.Town,
                "Airship",
                [],
                new("Open", () => Open(ScreenIds.airship_modal)) { IsSilent = true },
                new("Land All", Land),
                new("New Day", ResetAirship)
            ),
        ];

    private static BuildingUserData Town => Player.BuildingUserData;
    private static AcademyBuildingConfig Masteries => Tables.GetData<AcademyBuildingConfig>();

    private static Task Open(string window) => Navigator.Main.LoadModalAsync(window);

    /// <summary>What each level brings with it follows by itself.</summary>
    private static void Build(TypeBuilding building, int level)
    {
        // Holds the lower end only: -2 becomes 0, and Tear Down comes in with 0. The building must
        // have a record, or this throws.
        Player.GetBuildingUpgradeDataByType(building)!.BuildingLevel = Math.Max(0, level);
        BuildingManager.Instance.CheckBuildingUpgrade();
    }

    private static void BuildAll()
    {
        TestGrants.CheatUpgradeFullBuilding();
        // The shared grant writes levels only, so the check that Build makes for one building is
        // made here once for all of them.
        BuildingManager.Instance.CheckBuildingUpgrade();
    }

    private static void LearnAllAtAltar()
    {
        // Clearing first means the full levels are added to an empty record, however often the
        // button is pressed.
        Town.AltarUserData.ClearDataMastery();
        foreach (var mastery in AltarTraining.Masteries())
            Town.AltarUserData.AddMasteryLevel(mastery.Id, mastery.Most);
        TeamPower.Update();
    }

    private static void LearnOne()
    {
        // Text that doesn't begin with a number looks up mastery 0, and an id without a node is
        // refused before the class record is touched.
        if (Masteries.GetNode(Mastery.Number) is not { } node)
            throw new ToolRefusal("There is no such mastery.");
        // The level is held between 0 and the node's own maximum: with a maximum of 10, 25 is
        // learned as 10. A missing number is refused before Learn writes.
        Teach(record => Learn(record, node, Math.Clamp(MasteryLevel.Needed, 0, node.LevelMax)));
    }

    private static void LearnAll() =>
        Teach(record =>
        {
            // Goes through the whole table, so requirements need no care here: they are set to
            // their maximum in the same loop.
            foreach (var node in Masteries.MasteryNodeConfig)
                record.SetMasteryLevel(node.Id, node.LevelMax);
        });

    private static void Teach(Action<AcademyClassMasteryUserData> learn)
    {
        // The class is parsed here, for LearnOne and LearnAll alike, and team power is worked out
        // only after the levels are written.
        learn(Town.AcademyUserData.GetClassMastery(Class.As<UnitClass>()));
        TeamPower.Update();
    }

    /// <summary>What has to be known before is learned as well, and never forgotten for it.</summary>
    private static void Learn(AcademyClassMasteryUserData record, AcademyNodeConfig node, int level)
    {
        // Works down the requirements first. If this node needs another at level 3 and that one
        // stands at 1, it is raised to 3 along with its own requirements; at 5 it is left alone.
        // Requirements must not form a loop, because a level is written only after the calls below
        // it return.
        foreach (var before in node.NodeRequired)
            if (
                record.GetMasteryLevel(before.RequireId) < before.RequireLevel
                && Masteries.GetNode(before.RequireId) is { } other
            )
                Learn(record, other, before.RequireLevel);
        // Written without comparing, so the chosen mastery itself can also be lowered.
        record.SetMasteryLevel(node.Id, level);
    }

    private static void Fertilise()
    {
        // 300 seconds are the five minutes of the caption, taken off once for each bed in the
        // record.
        foreach (int bed in Town.BerryFarmUserData.DictSpotData.Keys)
            Town.BerryFarmUserData.ReduceGatherTime(bed, 300);
    }

    private static void Land()
    {
        // The smaller time wins: at 900, a quest due at 1000 becomes due at 900, while one that
        // was done at 800 keeps its time. The change is announced once, after the loop.
        foreach (var quest in Town.AirshipUserData.ListTakenQuest)
            quest.TimeComplete = Math.Min(quest.TimeComplete, TimeManager.NowInSeconds);
        Town.AirshipUserData.DataChanged();
    }

    private static void ResetAirship()
    {
        Town.AirshipUserData.ResetNewDay();
        // Posted after the reset, so that listeners who read the airship find the new day's data.
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNewDay);
    }
}
