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
    private static readonly SummonType[] Kinds =
    [
        SummonType.Hero,
        SummonType.Equipment,
        SummonType.Pet,
        SummonType.Eidolon,
        SummonType.Soulbound,
    ];

    private static readonly UnitClass[] Classes = [UnitClass.Fighter, UnitClass.Tanker, UnitClass.Mage, UnitClass.Supporter];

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
            (NotifyType.GachaSoulboundReward, _ => HasReward(SummonType.Soulbound)),
            (NotifyType.GachaEidolonReward, _ => HasReward(SummonType.Eidolon)),
            (NotifyType.GachaPetReward, _ => HasReward(SummonType.Pet)),
            (NotifyType.BuildingGoldmine, _ => Player.BuildingUserData.GoldmineUserData.CheckNotiIsMax()),
            (NotifyType.BuildingBakery, _ => Player.BuildingUserData.BakeryUserData.CheckNotiIsMax()),
            (NotifyType.AirshipQuestComplete, _ => HasLanded),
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

    private static bool HasLanded =>
        Player.BuildingUserData.AirshipUserData.ListTakenQuest.Exists(quest =>
            quest.GetQuestStatus() == AirshipQuestStatus.Complete
        );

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

    /// <summary>The building stands, and has a counter for it.</summary>
    private static bool CanCall(SummonType type) =>
        new SummonCall(type).Level > 0
        && type switch
        {
            SummonType.Eidolon => Has(FeatureType.AltarBuilding, FeatureType.GachaEidolon),
            SummonType.Pet => Has(FeatureType.PetTree, FeatureType.GachaPet),
            _ => true,
        };

    private static bool IsFree(SummonType type) => CanCall(type) && new SummonCall(type).IsFree;

    private static bool HasReward(SummonType type) => CanCall(type) && Summons.HasChest(type);
}
