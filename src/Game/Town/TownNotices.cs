/*
 * Pairs types of notice with tests that tell whether something waits, reading the player's data
 * anew whenever a test runs. The number given to a test is a building for GachaFree and
 * GachaReward and a pair of eidolons for AltarLinkingUnlock; the other tests ignore it. Masteries
 * and links are looked at only after their features are unlocked.
 */
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Shared;
using Emberhold.Town.Airship;
using Emberhold.Town.Farm;
using Emberhold.Town.Summoning;
using Emberhold.Town.Training;

namespace Emberhold.Town;

/// <summary>What waits at the buildings.</summary>
public sealed class TownNotices : INotices
{
    /// <summary>
    /// One mastery that can be learned in any of these classes lights the academy's notice; a class
    /// missing here is not looked at.
    /// </summary>
    private static readonly UnitClass[] Classes = [UnitClass.Fighter, UnitClass.Tanker, UnitClass.Mage, UnitClass.Supporter];

    /// <summary>
    /// Reading this only builds the list; the checks run when a test is called. Summons appear
    /// twice: in the two general tests, which go by building, and through DotsOf, which adds a pair
    /// for each kind.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [
            (NotifyType.GachaFree, building => KindsOf(building).Any(IsFree)),
            (NotifyType.GachaReward, building => KindsOf(building).Any(HasChest)),
            .. SummonKind.All.SelectMany(DotsOf),
            (NotifyType.BuildingGoldmine, _ => Player.BuildingUserData.GoldmineUserData.CheckNotiIsMax()),
            (NotifyType.BuildingBakery, _ => Player.BuildingUserData.BakeryUserData.CheckNotiIsMax()),
            (NotifyType.AirshipQuestComplete, _ => HasLanded),
            (NotifyType.AirshipHasQuest, _ => CanSail),
            (NotifyType.AcademyMastery, _ =>
                Has(FeatureType.AcademyMastery)
                && Classes.Any(role => AcademyTraining.Masteries(role).Exists(mastery => mastery.CanLearn))
            ),
            (NotifyType.AltarMastery, _ =>
                Has(FeatureType.AltarBuilding, FeatureType.AltarMastery)
                && AltarTraining.Masteries().Exists(mastery => mastery.CanLearn)
            ),
            (NotifyType.AltarLinkingUnlock, pair =>
                Has(FeatureType.AltarBuilding, FeatureType.AltarLinking)
                && Pairs.Any(row => row.PairId == pair && EidolonLinks.CanRaise(row))
            ),
            (NotifyType.AltarLinkingUnlockAll, _ =>
                Has(FeatureType.AltarBuilding, FeatureType.AltarLinking) && Pairs.Any(EidolonLinks.CanRaise)
            ),
            (NotifyType.BerryFarmSlot, _ => Enumerable.Range(0, BerryBeds.Count).Any(BerryBeds.Calls)),
        ];

    private static PairItemConfig[] Pairs => Tables.GetData<EidolonPairConfig>().PairItemConfigs;

    /// <summary>
    /// One completed quest is enough, whatever the others are doing.
    /// </summary>
    private static bool HasLanded =>
        Player.BuildingUserData.AirshipUserData.ListTakenQuest.Exists(quest =>
            quest.GetQuestStatus() == AirshipQuestStatus.Complete
        );

    /// <summary>Whoever is at home could leave: offers are gone with the day. To ask for them draws them, so the day must be known.</summary>
    private static bool CanSail =>
        AirshipQuests.IsOpen && TimeManager.IsSyncedTime && AirshipQuests.Offered.Any(AirshipQuests.CanSail);

    /// <summary>
    /// All the features have to be unlocked, and the first locked one ends the search. With none
    /// given the answer is true.
    /// </summary>
    private static bool Has(params ReadOnlySpan<FeatureType> features)
    {
        foreach (var feature in features)
            if (!FeatureUnlockUtils.CheckFeatureUnlock(feature))
                return false;
        return true;
    }

    /// <summary>What is called at a building; 0 asks for all of them.</summary>
    private static IEnumerable<SummonKind> KindsOf(int building) =>
        SummonKind.All.Where(kind => building == 0 || (int)kind.Building == building);

    /// <summary>
    /// These tests are bound to their kind, so the number they are given doesn't matter.
    /// </summary>
    private static (NotifyType, Func<int, bool>)[] DotsOf(SummonKind kind) =>
        [(kind.Dots.Free, _ => IsFree(kind)), (kind.Dots.Chest, _ => HasChest(kind))];

    /// <summary>
    /// A closed kind shows nothing, even with a free call left.
    /// </summary>
    private static bool IsFree(SummonKind kind) => kind.IsOpen && new SummonCall(kind.Type).IsFree;

    /// <summary>
    /// A chest counts as full from its milestone on: with a milestone of 10, 9 points give no
    /// notice and 10 do. While the kind is closed, even a full chest stays quiet.
    /// </summary>
    private static bool HasChest(SummonKind kind) => kind.IsOpen && Summons.HasChest(kind.Type);
}
