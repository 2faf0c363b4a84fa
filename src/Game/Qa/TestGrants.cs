/*
 * Raises the current player's account to a tested-out state by writing straight into the user data
 * and sending currencies and gear through RewardUtils. UnlockAllResource is the broad entry: it
 * turns tutorials off, then runs the grants for heroes, currencies, gear, buildings, maps and
 * skins one after another, so an exception in one step leaves the later ones undone. OpenEvents
 * and AddCompanions stand apart and have to be called on their own. Amounts and ceilings come from
 * the config tables or from constants here, and nothing is returned: the changed user data is the
 * result.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Protocol;
using Emberhold.UserData;

namespace Emberhold.Qa;

/// <summary>Fills an account with everything at once, for testers.</summary>
public static class TestGrants
{
    /// <summary>
    /// Goes along with the currencies and gear given here, and UnitTools.Add passes it too, so
    /// rewards from either carry the same mark.
    /// </summary>
    public const string Source = "qa_test";
    private const int Gears = 100;

    /// <summary>A digit for each.</summary>
    public const int ThreeStars = 111;

    /// <summary>
    /// AddAllResourceConsumable skips these. A new MoneyType that is not listed here is granted as
    /// well, with the default amount of Plenty unless it gets an arm there.
    /// </summary>
    private static readonly MoneyType[] NotCounted =
    [
        MoneyType.None,
        MoneyType.MysticOrb,
        MoneyType.AccountExp,
        MoneyType.DailyPoint,
        MoneyType.WeeklyPoint,
        MoneyType.RemoveAllTutorial,
        MoneyType.UnlockAllResource,
    ];

    public static void UnlockAllResource()
    {
        Player.TutorialUserData.SkipAllTutorial = true;
        AddHero();
        AddAllResourceConsumable();
        AddRandomGear();
        CheatUpgradeFullBuilding();
        UnlockAllMap();
        AddAllSkin();
    }

    /// <summary>All events run, and are in their fifth day. Guests are as many as there ever are: two heroes, and a pair of eidolons.</summary>
    public static void OpenEvents()
    {
        // Counted from the start of today: if today begins day 10, start is the beginning of day 6
        // and end that of day 21, which makes today the fifth of fifteen days.
        long start = TimeManager.StartTimeOfDaySeconds - 4 * ConfigStatic.TIME_SECONDS_OF_DAY,
            end = start + 15 * ConfigStatic.TIME_SECONDS_OF_DAY;
        // Zero and negative values are dropped. Of the types that IsEventOnlineGroup accepts, just
        // the three numbers named here stay; types outside the groups all pass.
        var open = Enum.GetValues<EventOnlineType>()
            .Where(type => type > 0 && (!EventOnlineService.IsEventOnlineGroup(type) || (int)type is 3001 or 3002 or 990108));
        // Running is called once per type, so no two events share a schedule object. The numbers
        // must be distinct, since ToDictionary throws on a repeated key.
        EventOnlineService.Instance.SetData(new() { EventConfig = open.ToDictionary(type => (int)type, _ => Running()) });

        EventSchedule? Running() =>
            new()
            {
                IsLive = true,
                StartTime = start,
                EndTime = end,
            };
    }

    public static void AddHero()
    {
        foreach (var hero in Tables.GetAllHeroStatsBaseInfo())
            AddSingleHeroMax(hero.Id);
    }

    public static void AddSingleHeroMax(int heroId)
    {
        var hero = Player.InventoryUserData.AddHero(heroId);
        Player.InventoryUserData.UnlockHero(heroId);
        // With a rarity numbered 3 this gives 3 * 5 + 5 = 20, the same ceiling UnitTools.RaiseHero
        // keeps to. It is set before the level, so that LevelCap is read from the promoted hero.
        hero.LevelPromote = (int)hero.RarityType * 5 + 5;
        hero.Level = hero.LevelCap;
        hero.LevelTranscend = ConfigStatic.HERO_LEVEL_TRANSCENDENCE_MAX;
        // Has to follow the promotion, because the rows handed over are those reached at the
        // LevelPromote just set.
        UnitsManager.Learn(
            hero.Skills,
            Tables.GetData<HeroPromoteConfig>().GetPromoteHeroLevelReached(hero.RarityType, hero.LevelPromote)
        );
    }

    /// <summary>Every eidolon and every pet, new, with shards to raise them and berries to feed.</summary>
    public static void AddCompanions()
    {
        foreach (var eidolon in Player.InventoryUserData.EidolonItems)
        {
            Player.InventoryUserData.UnlockEidolon(eidolon.ID);
            Player.InventoryUserData.AddShardItem(eidolon.ID, FragmentType.Eidolon, 500);
        }
        // Unlocking comes first because the loop below walks the unlocked pets; the other way
        // round, new pets would get no shards.
        Player.PetUserData.UnlockAllPet();
        foreach (var pet in Player.PetUserData.GetListPetUnlocked())
            Player.InventoryUserData.AddShardItem(pet.PetId, FragmentType.Pet, 500);
        AddBerries();
    }

    public static void AddBerries()
    {
        // The rarity loop counts through the enum from Epic to Legendary, both included, so a
        // rarity placed between them gets its 20 berries of a kind too.
        foreach (var berry in Enum.GetValues<BerryType>().Where(berry => berry != BerryType.None))
            for (var rarity = RarityType.Epic; rarity <= RarityType.Legendary; rarity++)
                Player.BerryUserData.AddBerry(rarity, berry, 20);
    }

    public static void AddAllResourceConsumable()
    {
        // Except also drops repeated values, so a currency with two names in the enum is paid
        // once.
        foreach (var money in Enum.GetValues<MoneyType>().Except(NotCounted))
            RewardUtils.EarnData(money, Plenty(money), Source);
    }

    /// <summary>
    /// The two range arms rest on the numeric order of MoneyType: a member inserted between their
    /// ends gets 1000 without being named here. What no arm matches gets 50,000.
    /// </summary>
    private static int Plenty(MoneyType money) =>
        money switch
        {
            MoneyType.Gold => 500_000,
            MoneyType.ArenaTicket => 5,
            MoneyType.HeroGachaTicket
            or MoneyType.GearGachaTicket
            or MoneyType.GoblinKey
            or MoneyType.SlimeKey
            or MoneyType.EidolonKey => 500,
            (>= MoneyType.CommonEquipmentRandom and <= MoneyType.UltimateEquipmentRandom)
            or (>= MoneyType.UniqueSoulboundRandom and <= MoneyType.UltimateSoulboundRandom) => 1000,
            _ => 50_000,
        };

    public static void AddRandomGear()
    {
        // Draws one piece at a time from the Ultimate list, so the same item can come up more than
        // once. An empty list ends the loop before the first draw.
        var best = Tables.GetData<EquipmentBaseStatConfig>().GetListGearItemByRarity(EquipmentRarity.Ultimate);
        for (int i = 0; i < Gears && best.Length > 0; i++)
            RewardUtils.AddReward(new(ResourceType.Gear, best[RandomUtils.Range(0, best.Length)].Key.Id, 1), Source);
    }

    public static void CheatUpgradeFullBuilding()
    {
        // A building in the table for which the player has no record is passed over. Only levels
        // are written here; TownTools.BuildAll calls CheckBuildingUpgrade afterwards.
        foreach (var building in Tables.GetData<BuildingDataConfig>().BuildingDataConfigs)
            Player.GetBuildingUpgradeDataByType(building.TypeBuilding)?.BuildingLevel = building.UpgradeMaxLevel;
    }

    public static void UnlockAllMap()
    {
        // Leaves the optional arguments of ClearMap alone, so all stages of a map get their stars
        // but none is marked as perfect.
        foreach (var difficulty in Enum.GetValues<DifficultType>())
            for (int map = 1; map <= ConfigStatic.MAX_MAP; map++)
                ClearMap(map, difficulty);
        Player.ShopUserData.IsHasNewCampaignBundle = true;
    }

    /// <summary>Three stars in each stage of a map, up to a last one.</summary>
    public static void ClearMap(int map, DifficultType difficulty, int last = int.MaxValue, bool isPerfect = false)
    {
        var campaign = Player.CampaignUserData;
        // The limit is inclusive and compares stage ids: with last = 5, ids 1 to 5 are starred and
        // 6 is not. A map without rows for this difficulty changes nothing.
        foreach (int stage in Tables.GetAllStageInMap(map, difficulty).Select(row => row.StageId).Where(stage => stage <= last))
        {
            campaign.SetStarCampaign(map, stage, difficulty, ThreeStars);
            if (isPerfect)
                campaign.SetStageClearPerfect(map, stage, difficulty);
        }
    }

    public static void AddAllSkin()
    {
        foreach (var skin in Tables.GetData<SkinDataConfig>().SkinConfig)
            Player.SkinUserData.UnlockSkin(skin.SkinId);
    }
}
