/*
 * Builds the path strings by which pictures, unit looks and battle maps are looked up; nothing
 * here loads a picture or checks that one exists. GetIcon is the widest way in: it picks a folder
 * by resource type and passes money, units, fragments, chests and berries on to the narrower
 * methods, several of which can also be called directly. Unit names share one form, the unit id
 * followed by "~" and the skin number. Map names come from ordered tables by a number that counts
 * from 1. The methods keep no state and need no order of calls, and many unmatched values end in a
 * stand-by name instead of an exception.
 */
namespace Emberhold.Core;

/// <summary>The names under which pictures and maps are kept.</summary>
public static class PathUtils
{
    /// <summary>The places of the campaign in their order.</summary>
    private static readonly string[] Campaign =
    [
        "doorstep-green",
        "scrumping-orchard",
        "weatherhen-hill",
        "puddle-court",
        "haystack-ring",
        "low-tide",
        "bucket-castles",
        "camel-corner",
        "long-nap",
        "oracles-oven",
        "quiet-library",
        "skaters-mile",
        "mitten-valley",
        "goosedown-heights",
        "open-door-castle",
        "lost-boot-landing",
        "cattail-reeds",
        "spindlenook-lane",
        "snoring-hollow",
        "blups-parlour",
        "chestnut-road",
        "bellows-gap",
        "crackling-ridge",
        "firework-works",
        "castle-clinker",
        "staff-entrance",
        "hall-of-spare-knights",
        "belfry-stairs",
        "last-night-theatre",
        "great-dome",
    ];

    /// <summary>
    /// The position is the map number less one, so map 3 is "idle-frost". Inserting or reordering
    /// moves later maps to other fields, while adding at the end just raises the limit in MapIdle,
    /// which reads the length.
    /// </summary>
    private static readonly string[] Idle =
    [
        "idle-meadow",
        "idle-dunes",
        "idle-frost",
        "idle-marsh",
        "idle-ember",
        "idle-starlit",
    ];

    /// <summary>
    /// The values go into the path letter for letter, so the spelling must match the stored
    /// picture. Kinds may share one, as the daily and weekly points do. GetIconConsumable asks this
    /// table after its "MoneyType/" case, so an entry for a kind caught there has no effect.
    /// </summary>
    private static readonly Dictionary<MoneyType, string> Money = new()
    {
        [MoneyType.Gold] = "gold",
        [MoneyType.Gem] = "gem",
        [MoneyType.Wood] = "wood",
        [MoneyType.Bread] = "bread",
        [MoneyType.HeroExp] = "icon_exp_potion",
        [MoneyType.GearStone] = "gear_stone",
        [MoneyType.HeroGachaTicket] = "hero_ticket",
        [MoneyType.HeroRateupGachaTicket] = "hero_rate_up_ticket",
        [MoneyType.GearGachaTicket] = "equipment_ticket",
        [MoneyType.GearRateupGachaTicket] = "gear_rate_up_ticket",
        [MoneyType.Mileage] = "icon_mileage",
        [MoneyType.TinyHeroExpChest] = "tiny_hero_exp_cheat",
        [MoneyType.SmallHeroExpChest] = "small_hero_exp_cheat",
        [MoneyType.BigHeroExpChest] = "big_hero_exp_cheat",
        [MoneyType.TinyGoldChest] = "tiny_god_cheat",
        [MoneyType.SmallGoldChest] = "small_god_cheat",
        [MoneyType.BigGoldChest] = "big_god_cheat",
        [MoneyType.HallMedal] = "item_medal",
        [MoneyType.AccountExp] = "ac_exp",
        [MoneyType.DailyPoint] = "icon_point",
        [MoneyType.WeeklyPoint] = "icon_point",
        [MoneyType.Amber] = "icon_amber",
        [MoneyType.BlueAmber] = "icon_blue_amber",
        [MoneyType.EidolonGachaTicket] = "eidolon_ticket",
        [MoneyType.EidolonKey] = "eidolons_key",
        [MoneyType.XmasStaminaPoint] = "xmas_key",
        [MoneyType.LunarNYStaminaPoint] = "icon_lunar_key",
        [MoneyType.LunarNYPassPoint] = "icon_lunar_pass_point",
        [MoneyType.LunarNYLixi] = "icon_lixi",
        [MoneyType.SpringGoldenLeaf] = "icon_spring_leaf",
        [MoneyType.LegendSoulboundTicket] = "icon_exclusive_sb_ticket",
        [MoneyType.StarSoulboundEvent] = "icon_star_quest_soulbound",
        [MoneyType.TokenSoulboundEvent] = "icon_token",
        [MoneyType.SunCoin] = "icon_sun_coin",
        [MoneyType.NormalSoul] = "icon_soul_normal",
        [MoneyType.PremiumSoul] = "icon_soul_premium",
        [MoneyType.OliveBranch] = "icon_olive_branch",
        [MoneyType.Lantern] = "icon_lantern",
        [MoneyType.Dice] = "icon_dice",
        [MoneyType.Summer2Exchange] = "icon_summer_2_exchange",
        [MoneyType.Summer2Ticket] = "icon_summer_2_ticket",
    };

    /// <summary>The picture of anything that can be given, paid or asked for.</summary>
    public static string GetIcon(ResourceData item) =>
        item.ResourceType switch
        {
            _ when item is ResourceDataExtra { IconName: not "" } own => own.IconName.Contains('/')
                ? own.IconName
                : $"IconConsumables/{own.IconName}",
            ResourceType.Money => GetIconConsumable(item.MoneyType),
            ResourceType.Gear => $"IconGears/{item.ResourceId}",
            ResourceType.Rune => $"IconRunes/rune_type_{item.ResourceId % 100}",
            ResourceType.Soulbound => $"IconSoulbounds/{item.ResourceId}",
            ResourceType.Fragment when item is ResourceDataExtra extra => GetIconFragment(
                (FragmentType)extra.ExtendData,
                item.ResourceId
            ),
            ResourceType.Hero or ResourceType.Pet or ResourceType.Eidolon or ResourceType.Enemy => GetAvatar(item.ResourceId),
            ResourceType.Skin => GetAvatar(Utils.GetIdHeroBySkinId(item.ResourceId), item.ResourceId % 1000),
            ResourceType.ItemSelect or ResourceType.ItemChoose =>
                $"IconConsumables/{GetIconChest((SelectItemType)item.ResourceId)}",
            ResourceType.Berry => $"BerryFarmSprite/berry_{BerryName(item.ResourceId)}",
            // The building whose level is asked for; above all buildings stands the account.
            ResourceType.ItemRequireUpgrade => item.ResourceId < (int)TypeBuilding.Last
                ? $"BuildingIconSprite/{item.ResourceId}"
                : "IconConsumables/icon_level_account",
            _ => "IconConsumables/null",
        };

    /// <summary>
    /// The first case that fits wins: the listed kinds and ranges use the enum name as it stands,
    /// then the table is asked, and whatever is left gets its enum name in snake case. MysticOrb
    /// gives "MoneyType/MysticOrb", WeeklyPoint "IconConsumables/icon_point". The ranges compare
    /// the numbers behind the enum, so a member added between two bounds joins that case, and
    /// renaming a member outside the table changes its path.
    /// </summary>
    public static string GetIconConsumable(MoneyType money) =>
        money switch
        {
            MoneyType.MysticOrb
            or MoneyType.RemoveAds
            or MoneyType.UnlockAllResource
            or >= MoneyType.UnlockLevelPass1
            and <= MoneyType.UnlockPreTowerPass
            or >= MoneyType.CommonEquipmentRandom
            and <= MoneyType.UltimateEquipmentRandom
            or >= MoneyType.BerrySeedHpAdd
            and <= MoneyType.BerrySeedAtkPercent => $"MoneyType/{money}",
            _ when Money.TryGetValue(money, out string? name) => $"IconConsumables/{name}",
            _ => $"IconConsumables/{StringExtensions.ToSnakeCase(money.ToString())}",
        };

    /// <summary>The face of a unit, in its usual clothes or others.</summary>
    public static string GetAvatar(int unitId, int skin = 0) =>
        (
            Utils.IsIdPet(unitId) ? "AvatarPets/"
            : Utils.IsIdEidolon(unitId) ? "AvatarEidolons/"
            : Utils.IsIdHero(unitId) ? "AvatarHeroes/"
            : "AvatarEnemies/"
        )
        + unitId
        + (skin > 0 ? $"~{skin}" : "");

    /// <summary>How a hero, or a skin by its full id, looks.</summary>
    /// <param name="chroma">1: the skin in its second colours.</param>
    public static string GetLook(int id, int chroma = 0) => Utils.IsSkinId(id) ? GetLook(id / 1000, id % 1000, chroma) : $"{id}";

    /// <summary>
    /// Without a skin the chroma is dropped, and any chroma above 0 is written as "~1": (1012, 3,
    /// 2) gives "1012~3~1", (1012, 0, 1) gives "1012". Pass all three arguments, since a call with
    /// two binds to the other overload, which takes the second as chroma.
    /// </summary>
    public static string GetLook(int unitId, int skin, int chroma) =>
        skin > 0 ? $"{unitId}~{skin}{(chroma > 0 ? "~1" : "")}" : $"{unitId}";

    /// <summary>
    /// The name holds the number of the stat, so renumbering StatType changes the picture and
    /// renaming a member doesn't.
    /// </summary>
    public static string GetIconStat(StatType stat) => $"IconStats/{(int)stat}";

    /// <summary>Skills count from 1.</summary>
    public static string GetIconSkill(int unitId, int skill) => $"IconSkill/skill_{unitId}_{skill - 1}";

    /// <summary>
    /// Numbers outside the table are drawn to its nearest end: 0 gives "idle-meadow", 9 gives
    /// "idle-starlit".
    /// </summary>
    public static string MapIdle(int mapId) => Idle[Math.Clamp(mapId, 1, Idle.Length) - 1];

    /// <summary>A place of the campaign, or the field of one of its stages.</summary>
    public static string MapCampaign(int mapId, int stageId = 0) =>
        Campaign[Math.Clamp(mapId, 1, Campaign.Length) - 1] + (stageId > 0 ? $"-{stageId}" : "");

    /// <summary>
    /// A unit's own face comes first, and needs an id above 0. With id 0 a pet or eidolon falls
    /// through to the shard of its kind, and a hero to the last case, which also takes any unlisted
    /// number. The random kinds ignore the id.
    /// </summary>
    private static string GetIconFragment(FragmentType kind, int unitId) =>
        kind switch
        {
            FragmentType.Hero or FragmentType.Pet or FragmentType.Eidolon when unitId > 0 => GetAvatar(unitId),
            FragmentType.Eidolon or FragmentType.EidolonRandom => "IconConsumables/eidolon_shard_random",
            FragmentType.Pet or >= FragmentType.PetRandomRare and <= FragmentType.PetRandomLegendary =>
                "IconConsumables/pet_shard_random",
            _ => "IconConsumables/hero_shard_random",
        };

    /// <summary>
    /// The box is a resource id cast without a check, so it may be a number the enum doesn't name.
    /// Such numbers reach the last case, where they are tested as an eidolon pair and otherwise get
    /// the hero chest. GetIcon puts the folder in front.
    /// </summary>
    private static string GetIconChest(SelectItemType box) =>
        box switch
        {
            SelectItemType.PET_ALL => "icon_chest_pet",
            SelectItemType.EIDOLON_ALL => "icon_chest_eidolon",
            SelectItemType.EIDOLON_PAIR => "icon_chest_eidolon_pair",
            SelectItemType.SOULBOUND_NORMAL_ALL => "icon_chest_soulbound_normal",
            SelectItemType.SOULBOUND_HERO_ALL or SelectItemType.EVENT_SOULBOUND_POOL_1 or SelectItemType.EVENT_SOULBOUND_POOL_2 =>
                "icon_chest_soulbound_hero",
            // A real box is known by its pair.
            _ => Utils.IsIdEidolonPair((int)box) ? "icon_chest_eidolon_pair" : "icon_chest_hero",
        };

    /// <summary>
    /// The path follows the enum member's name, so renaming a berry means renaming its picture. An
    /// id without a member turns into its digits.
    /// </summary>
    private static string BerryName(int berry) => StringExtensions.ToSnakeCase(((SeedBerryType)berry).ToString());
}
