using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Town;

/// <summary>
/// All that tells one building of the town from the next. What its levels cost and bring stands in the tables,
/// and what is done inside in its window. A new one is a row here: the guide beside this file tells the rest.
/// </summary>
/// <param name="Name">What its drawing, its icon, its keeper and its texts are called, unless the row says otherwise.</param>
public sealed record House(TypeBuilding Type, string Name)
{
    public static readonly House[] All =
    [
        new(TypeBuilding.TownHall, "town-hall")
        {
            Part = "hall",
            Window = ScreenIds.town_hall_info_main_modal,
            Record = town => town.TownHallUserData.BuildingData,
            Ads = AdsPlacementType.TownHallUpgrade,
            Waits = [NotifyType.HallMedal],
            Condition = TypeCondition.HallLevel,
            Errand = TargetQuestType.TownHall,
            Source = SubSourceLocationType.None,
        },
        new(TypeBuilding.Blacksmith, "blacksmith")
        {
            Window = ScreenIds.blacksmith_modal,
            Room = () => Scenery.Room("forge", 540, 820),
            OpensAfter = 37,
            Record = town => town.BlacksmithUserData.BuildingData,
            Ads = AdsPlacementType.BlacksmithUpgrade,
            Errand = TargetQuestType.BlackSmith,
        },
        new(TypeBuilding.Tavern, "tavern")
        {
            Window = ScreenIds.tavern_modal,
            Room = () => Scenery.Room("tavern", 910, 140),
            Record = town => town.TavernUserData.BuildingData,
            Ads = AdsPlacementType.TavernUpgrade,
            Waits =
            [
                NotifyType.GachaFreeHero,
                NotifyType.GachaFreeEquipment,
                NotifyType.GachaFreeSoulbound,
                NotifyType.GachaHeroReward,
                NotifyType.GachaEquipmentReward,
                NotifyType.GachaSoulboundReward,
            ],
            Condition = TypeCondition.TavernLevel,
            Errand = TargetQuestType.Tavern,
            Source = SubSourceLocationType.Tavern,
        },
        new(TypeBuilding.Bakery, "bakery")
        {
            Window = ScreenIds.bakery_modal,
            OpensAfter = 16,
            Record = town => town.BakeryUserData.BuildingData,
            Store = town => town.BakeryUserData,
            GivesAfter = 17,
            Ads = AdsPlacementType.BakeryUpgrade,
            Waits = [NotifyType.BuildingBakery],
            Condition = TypeCondition.BakeryLevel,
            Errand = TargetQuestType.Bakery,
            Source = SubSourceLocationType.Bakery,
        },
        new(TypeBuilding.Goldmine, "gold-mine")
        {
            Part = "mine",
            Window = ScreenIds.goldmine_modal,
            Record = town => town.GoldmineUserData.BuildingData,
            Store = town => town.GoldmineUserData,
            Ads = AdsPlacementType.GoldmineUpgrade,
            Waits = [NotifyType.BuildingGoldmine],
            Condition = TypeCondition.GoldMineLevel,
            Source = SubSourceLocationType.GoldMine,
        },
        new(TypeBuilding.BlackMarket, "black-market")
        {
            Part = "market",
            Icon = "market-tent",
            Window = ScreenIds.black_market_modal,
            Record = town => town.BlackMarketUserData.BuildingData,
            Ads = AdsPlacementType.BlackMarketUpgrade,
            Condition = TypeCondition.BlackMarketLevel,
            Errand = TargetQuestType.BlackMarket,
            Source = SubSourceLocationType.BlackMarket,
        },
        new(TypeBuilding.Academy, "academy")
        {
            Window = ScreenIds.academy_modal,
            Record = town => town.AcademyUserData.BuildingData,
            Ads = AdsPlacementType.AcademyUpgrade,
            Waits = [NotifyType.AcademyMastery],
        },
        new(TypeBuilding.PetTree, "pet-tree")
        {
            Sayings = 5,
            Window = ScreenIds.pet_tree_modal,
            Feature = FeatureType.PetTree,
            IsShut = true,
            Record = town => town.PetTreeUserData.BuildingData,
            Ads = AdsPlacementType.PetTreeUpgrade,
            Waits = [NotifyType.GachaFreePet, NotifyType.GachaPetReward],
            Condition = TypeCondition.PetTree,
            Source = SubSourceLocationType.PetTree,
        },
        new(TypeBuilding.Altar, "altar")
        {
            Window = ScreenIds.altar_modal,
            Room = () => Scenery.Room("altar", 540, 520),
            Feature = FeatureType.AltarBuilding,
            IsShut = true,
            Record = town => town.AltarUserData.BuildingData,
            Ads = AdsPlacementType.AltarUpgrade,
            Waits =
            [
                NotifyType.GachaFreeEidolon,
                NotifyType.GachaEidolonReward,
                NotifyType.AltarLinkingUnlockAll,
                NotifyType.AltarMastery,
            ],
            Condition = TypeCondition.AltarLevel,
            Source = SubSourceLocationType.Altar,
        },
        new(TypeBuilding.Airship, "airship")
        {
            Window = ScreenIds.airship_modal,
            Record = town => town.AirshipUserData.BuildingData,
            Ads = AdsPlacementType.AirshipUpgrade,
            Waits = [NotifyType.AirshipQuestComplete, NotifyType.AirshipHasQuest],
        },
        new(TypeBuilding.GoddessStatue, "goddess")
        {
            Part = "statue",
            Icon = "goddess-statue",
            IsHemmedIn = true,
        },
        new(TypeBuilding.BerryFarm, "berry-farm")
        {
            Part = "farm",
            Window = ScreenIds.berry_farm_modal,
            Feature = FeatureType.BerryFarm,
            Record = town => town.BerryFarmUserData.BuildingData,
            Ads = AdsPlacementType.BerryFarmUpgrade,
            Waits = [NotifyType.BerryFarmSlot],
        },
    ];

    // ---- how it looks and speaks ----

    /// <summary>Its drawing in art/parts/building, with "-small" and "-grand" beside it.</summary>
    public string Part { get; init; } = Name;

    public string Icon { get; init; } = Name;

    /// <summary>Who stands before it, by the row in art/looks.</summary>
    public string Keeper => "keeper-" + Name.Replace("-", "");

    public string KeeperName => LocalizeUtils.GetText($"npc/name_{(int)Type}");

    /// <summary>How many things its keeper has to say.</summary>
    public int Sayings { get; init; } = 3;

    /// <summary>What the button "info" tells.</summary>
    public string Info => LocalizeUtils.GetBuildingInfo(Word);

    /// <summary>Others stand close before it: on the map its sign lies on its foot, not below.</summary>
    public bool IsHemmedIn { get; init; }

    // ---- its door ----

    /// <summary>What opens there; null where nobody can go in.</summary>
    public string? Window { get; init; }

    /// <summary>What is seen behind its tall pages; null before the house.</summary>
    public Func<Painting>? Room { get; init; }

    /// <summary>The main quest that comes before it.</summary>
    public int? OpensAfter { get; init; }

    /// <summary>What the table of features calls it, if that knows it.</summary>
    public FeatureType Feature { get; init; } = FeatureType.None;

    /// <summary>Nobody comes in before that feature is open. Elsewhere one may look round what isn't built yet.</summary>
    public bool IsShut { get; init; }

    // ---- what it does ----

    /// <summary>How far it has grown; null where it doesn't.</summary>
    public Func<BuildingUserData, BuildingUpgradeData?> Record { get; init; } = _ => null;

    /// <summary>What it makes while time passes.</summary>
    public Func<BuildingUserData, BaseProductBuildingUserData?> Store { get; init; } = _ => null;

    /// <summary>The main quest that comes before its keeper hands that out at the door.</summary>
    public int? GivesAfter { get; init; }

    /// <summary>Whose word makes the work there go faster.</summary>
    public AdsPlacementType Ads { get; init; } = AdsPlacementType.None;

    /// <summary>What can wait there: red dots on the map.</summary>
    public NotifyType[] Waits { get; init; } = [];

    // ---- what others call it ----

    /// <summary>Buildings that wait for its level.</summary>
    public TypeCondition? Condition { get; init; }

    /// <summary>Quests that ask for its level.</summary>
    public TargetQuestType? Errand { get; init; }

    /// <summary>Whoever tells where there is more of a thing.</summary>
    public SubSourceLocationType? Source { get; init; }

    /// <summary>Its name in the keys of texts.</summary>
    private string Word => Name.Replace('-', '_');

    /// <summary>One of the things that its keeper has to say.</summary>
    public string Greet() => LocalizeUtils.GetRandomNpcChat(Word, Sayings);

    public static House Of(TypeBuilding type) => Find(type) ?? throw new ArgumentException($"{type} has no row in House.All.");

    public static House? Find(TypeBuilding type) => Array.Find(All, house => house.Type == type);
}
