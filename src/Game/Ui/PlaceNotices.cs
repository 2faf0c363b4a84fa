/*
 * Answers whether something waits at the town's buildings and in modes such as the tower, arena
 * and labyrinth. UINotify collects Tests once through the Registry and keeps the delegates,
 * calling them at each refresh, so they must read the player's state afresh instead of holding it.
 * The summon tests go through Counters, which gives null while the building or its feature is
 * missing, and so stay dark until then. A test that throws is logged by UINotify and counts as no.
 */
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Profile;
using Emberhold.Town;
using Emberhold.Town.Airship;
using Emberhold.Town.Summoning;
using Emberhold.Town.Training;
using Emberhold.UserData;

namespace Emberhold.Ui;

/// <summary>What waits at the buildings of the town and in the modes.</summary>
public sealed class PlaceNotices : INotices
{
    /// <summary>
    /// KindsOf chooses from this list, so a kind left out is missed by GachaFree and GachaReward,
    /// even if it has a test of its own.
    /// </summary>
    private static readonly SummonType[] Kinds =
    [
        SummonType.Hero,
        SummonType.Equipment,
        SummonType.Pet,
        SummonType.Eidolon,
        SummonType.Soulbound,
    ];

    private static readonly UnitClass[] Classes = [UnitClass.Fighter, UnitClass.Tanker, UnitClass.Mage, UnitClass.Supporter];

    /// <summary>
    /// A property and not a stored field, because the tests outlive a single look: each call
    /// fetches the object Player holds at that moment. Purse works the same way.
    /// </summary>
    private static BuildingUserData Town => Player.BuildingUserData;
    private static CurrencyUserData Purse => Player.CurrencyRoamingData;

    /// <summary>
    /// The number passed in is a building for GachaFree and GachaReward and a pair for
    /// AltarLinkingUnlock; the other tests ignore it. In BerryFarmSlot a spot with data answers by
    /// IsReadyToGather alone, so an unripe one says no even when seeds are left. Only a spot
    /// without data falls through to HasRemainSeed.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [
            (NotifyType.GachaFree, building => KindsOf(building).Any(IsFree)),
            (NotifyType.GachaReward, building => KindsOf(building).Any(HasReward)),
            (NotifyType.GachaFreeHero, _ => IsFree(SummonType.Hero)),
            (NotifyType.GachaFreeEquipment, _ => IsFree(SummonType.Equipment)),
            (NotifyType.GachaFreeSoulbound, _ => IsFree(SummonType.Soulbound)),
            (NotifyType.GachaFreeEidolon, _ => IsFree(SummonType.Eidolon)),
            (NotifyType.GachaFreePet, _ => IsFree(SummonType.Pet)),
            (NotifyType.GachaHeroReward, _ => HasReward(SummonType.Hero)),
            (NotifyType.GachaEquipmentReward, _ => HasReward(SummonType.Equipment)),
            (NotifyType.GachaEidolonReward, _ => HasReward(SummonType.Eidolon)),
            (NotifyType.GachaPetReward, _ => HasReward(SummonType.Pet)),
            (NotifyType.BuildingGoldmine, _ => Town.GoldmineUserData.CheckNotiIsMax()),
            (NotifyType.BuildingBakery, _ => Town.BakeryUserData.CheckNotiIsMax()),
            (NotifyType.AirshipQuestComplete, _ => HasLanded),
            (NotifyType.AcademyMastery, _ =>
                Has(FeatureType.AcademyMastery)
                && Classes.Any(role => AcademyPage.Lessons(role).Exists(lesson => lesson.CanLearn))
            ),
            (NotifyType.AltarMastery, _ =>
                Has(FeatureType.AltarBuilding, FeatureType.AltarMastery)
                && AltarTraining.Lessons().Exists(lesson => lesson.CanLearn)
            ),
            (NotifyType.AltarLinkingUnlock, pair =>
                Has(FeatureType.AltarBuilding, FeatureType.AltarLinking) && Pairs.Any(row => row.PairId == pair && CanLink(row))
            ),
            (NotifyType.AltarLinkingUnlockAll, _ =>
                Has(FeatureType.AltarBuilding, FeatureType.AltarLinking) && Pairs.Any(CanLink)
            ),
            (NotifyType.BerryFarmSlot, _ =>
                Enumerable
                    .Range(0, Town.BerryFarmUserData.MaxSpot)
                    .Any(spot => Town.BerryFarmUserData.GetSpotData(spot)?.IsReadyToGather ?? Purse.HasRemainSeed())
            ),
            (NotifyType.ArenaKey, _ => Purse.ArenaTicket > 0),
            (NotifyType.CampaignClaimIdle, _ => IdleRewards.CanClaim),
            (NotifyType.TowerIdle, _ =>
                Player.TowerUserData.GetTotalTimeIdle() >= Tables.GetData<TowerConfigData>().TowerConfigItems[0].MinTimeClaim
            ),
            (NotifyType.WorldBossMarket, _ => Player.WorldBossUserData.GetNumberItemBought(0) < 1),
            (NotifyType.LabyrinthMode, _ => CanLearnInLabyrinth),
            (NotifyType.LabyrinthMastery, _ => CanLearnInLabyrinth),
            (NotifyType.Setting, _ => CommunityModal.HasGifts),
        ];

    private static PairItemConfig[] Pairs => Tables.GetData<EidolonPairConfig>().PairItemConfigs;

    private static bool HasLanded =>
        Town.AirshipUserData.ListTakenQuest.Exists(quest => quest.GetQuestStatus() == AirshipQuestStatus.Complete);

    /// <summary>
    /// One node below its top level and within the player's means is enough. Holding 5, a node at
    /// level 2 of 3 with price 5 lights the dot; at level 3 it doesn't. Holding nothing ends the
    /// test before the table is searched, whatever the prices are.
    /// </summary>
    private static bool CanLearnInLabyrinth =>
        Has(FeatureType.Labyrinth)
        && Purse.LabyrinthMastery > 0
        && Tables
            .GetData<LabyrinthDataConfig>()
            .MasteryNodeConfig.Values.Any(node =>
                Player.LabyrinthUserData.GetMasteryLevel(node.Id) < node.LevelMax
                && Purse.LabyrinthMastery >= node.Price[0].ResourceNumber
            );

    /// <summary>
    /// True only if all the features are unlocked; the first locked one ends the search. The span
    /// spares an array on each call, but LINQ can't run over it, hence the plain loop.
    /// </summary>
    private static bool Has(params ReadOnlySpan<FeatureType> features)
    {
        foreach (var feature in features)
            if (!FeatureUnlockUtils.CheckFeatureUnlock(feature))
                return false;
        return true;
    }

    /// <summary>What is called at a building; 0 asks for all of them.</summary>
    private static IEnumerable<SummonType> KindsOf(int building) =>
        Kinds.Where(type => building == 0 || (int)new SummonCall(type).Building == building);

    /// <summary>The counters of a summon; null while its building isn't there.</summary>
    private static TavernData? Counters(SummonType type) =>
        type switch
        {
            SummonType.Eidolon => Has(FeatureType.AltarBuilding, FeatureType.GachaEidolon)
            && Town.AltarUserData.BuildingData.BuildingLevel > 0
                ? Town.AltarUserData.EidolonsData
                : null,
            SummonType.Pet => Has(FeatureType.PetTree, FeatureType.GachaPet)
            && Town.PetTreeUserData.BuildingData.BuildingLevel > 0
                ? Town.PetTreeUserData.PetData
                : null,
            _ => Town.TavernUserData.BuildingData.BuildingLevel > 0 ? Town.TavernUserData.GetSummonData(type) : null,
        };

    /// <summary>
    /// The null check comes first, so a summon whose building is missing is never asked whether it
    /// is free.
    /// </summary>
    private static bool IsFree(SummonType type) => Counters(type) != null && new SummonCall(type).IsFree;

    /// <summary>
    /// Without counters the left side is null, and comparing null with a number gives false, so no
    /// separate check is needed. Reaching the milestone exactly already counts.
    /// </summary>
    private static bool HasReward(SummonType type) => Counters(type)?.SummonPoint >= Summons.ChestOf(type).Milestone;

    /// <summary>Both are there, and promoted as far as the next link asks.</summary>
    private static bool CanLink(PairItemConfig pair)
    {
        // The level already reached also serves as the promotion that the next link asks of both
        // eidolons.
        int level = Town.AltarUserData.GetLinkingLevel(pair.PairId);
        // Once the level equals the number of PairLevels nothing is left to link. With three
        // entries, level 2 still allows a link if both eidolons are promoted to 2 or more; level 3
        // does not.
        return level < pair.PairLevels.Length && IsReady(pair.EidolonId1) && IsReady(pair.EidolonId2);

        // The pattern turns away both a missing eidolon and a locked one before its promotion is
        // read.
        bool IsReady(int id) =>
            Player.InventoryUserData.GetEidolon(id) is { Unlock: true } eidolon && eidolon.LevelPromote >= level;
    }
}
