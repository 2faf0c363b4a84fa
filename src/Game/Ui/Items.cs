/*
 * Turns rewards, prices and possessions into picture paths and the widgets that show them. Cells
 * builds its widgets through Cell, and both Cell and Price take their picture from Icon. The
 * ResourceData form of Icon hands money on to the MoneyType form, which looks in Pictures. A rune
 * is drawn by its id modulo 100, so 1203 gives rune_type_3. A fragment is told apart by
 * ExtendData, so it must be a ResourceDataExtra at run time; a plain one ends at
 * IconConsumables/null, as does a type with no arm.
 */
using Emberhold.Core;

namespace Emberhold.Ui;

/// <summary>How rewards, prices and possessions look in cells.</summary>
public static class Items
{
    /// <summary>Currencies whose picture is called otherwise than they are.</summary>
    private static readonly Dictionary<MoneyType, string> Pictures = new()
    {
        [MoneyType.Gold] = "gold", [MoneyType.Gem] = "gem", [MoneyType.Wood] = "wood", [MoneyType.Bread] = "bread", [MoneyType.HeroExp] = "icon_exp_potion", [MoneyType.GearStone] = "gear_stone",
        [MoneyType.HeroGachaTicket] = "hero_ticket", [MoneyType.HeroRateupGachaTicket] = "hero_rate_up_ticket", [MoneyType.GearGachaTicket] = "equipment_ticket",
        [MoneyType.GearRateupGachaTicket] = "gear_rate_up_ticket", [MoneyType.ShardToken] = "shard_token", [MoneyType.GoblinKey] = "goblin_key", [MoneyType.SlimeKey] = "slime_key",
        [MoneyType.Mileage] = "icon_mileage", [MoneyType.ArenaTicket] = "arena_ticket", [MoneyType.ArenaCoin] = "arena_coin", [MoneyType.TinyHeroExpChest] = "tiny_hero_exp_cheat",
        [MoneyType.SmallHeroExpChest] = "small_hero_exp_cheat", [MoneyType.BigHeroExpChest] = "big_hero_exp_cheat", [MoneyType.TinyGoldChest] = "tiny_god_cheat",
        [MoneyType.SmallGoldChest] = "small_god_cheat", [MoneyType.BigGoldChest] = "big_god_cheat", [MoneyType.HallMedal] = "item_medal", [MoneyType.AccountExp] = "ac_exp",
        [MoneyType.DailyPoint] = "icon_point", [MoneyType.WeeklyPoint] = "icon_point", [MoneyType.Amber] = "icon_amber", [MoneyType.BlueAmber] = "icon_blue_amber",
        [MoneyType.DivineEssence] = "divine_essence", [MoneyType.AncientStone] = "ancient_stone", [MoneyType.EidolonGachaTicket] = "eidolon_ticket", [MoneyType.EidolonKey] = "eidolons_key",
        [MoneyType.SkinMoney] = "skin_money", [MoneyType.HalloweenCoin] = "halloween_coin", [MoneyType.WorldBossCoin] = "world_boss_coin", [MoneyType.XmasStaminaPoint] = "xmas_key",
        [MoneyType.XmasPassPoint] = "xmas_pass_point", [MoneyType.XmasSnowflake] = "xmas_snowflake", [MoneyType.LunarNYStaminaPoint] = "icon_lunar_key",
        [MoneyType.LunarNYPassPoint] = "icon_lunar_pass_point", [MoneyType.LunarNYLixi] = "icon_lixi", [MoneyType.SoulboundStone] = "soulbound_stone",
        [MoneyType.UniqueSoulboundRandom] = "unique_soulbound_random", [MoneyType.LegendSoulboundRandom] = "legend_soulbound_random", [MoneyType.UltimateSoulboundRandom] = "ultimate_soulbound_random",
        [MoneyType.SoulboundTicket] = "soulbound_ticket", [MoneyType.LabyrinthMastery] = "labyrinth_mastery", [MoneyType.LabyrinthCoin] = "labyrinth_coin",
        [MoneyType.SpringGoldenLeaf] = "icon_spring_leaf", [MoneyType.LegendSoulboundTicket] = "icon_exclusive_sb_ticket", [MoneyType.StarSoulboundEvent] = "icon_star_quest_soulbound",
        [MoneyType.TokenSoulboundEvent] = "icon_token", [MoneyType.SunCoin] = "icon_sun_coin", [MoneyType.NormalSoul] = "icon_soul_normal", [MoneyType.PremiumSoul] = "icon_soul_premium",
        [MoneyType.PetGachaTicket] = "pet_gacha_ticket", [MoneyType.CelestialShard] = "celestial_shard", [MoneyType.StarShard] = "star_shard", [MoneyType.Fertilizer] = "fertilizer",
        [MoneyType.OliveBranch] = "icon_olive_branch", [MoneyType.Lantern] = "icon_lantern", [MoneyType.Dice] = "icon_dice", [MoneyType.PetFood] = "pet_food",
        [MoneyType.DarkForestKey] = "dark_forest_key", [MoneyType.Summer2Exchange] = "icon_summer_2_exchange", [MoneyType.Summer2Ticket] = "icon_summer_2_ticket",
        [MoneyType.BlackFridayTicket] = "black_friday_ticket", [MoneyType.RuneDungeonKey] = "rune_dungeon_key", [MoneyType.MagicDust] = "magic_dust",
    };

    /// <summary>
    /// A currency without an entry in Pictures does not fail: its enum name becomes the file name
    /// in another folder. Gold gives IconConsumables/gold, while an unlisted member gives
    /// MoneyType/ followed by its own name, so renaming such a member also changes the path.
    /// </summary>
    public static string Icon(MoneyType money) => Pictures.TryGetValue(money, out var name) ? $"IconConsumables/{name}" : $"MoneyType/{money}";

    /// <summary>The picture of anything that can be given or paid.</summary>
    public static string Icon(ResourceData item) => item.ResourceType switch
    {
        ResourceType.Money => Icon(item.MoneyType),
        ResourceType.Gear => $"IconGears/{item.ResourceId}",
        ResourceType.Soulbound => $"IconSoulbounds/{item.ResourceId}",
        ResourceType.Rune => $"IconRunes/rune_type_{item.ResourceId % 100}",
        ResourceType.Hero => $"AvatarHeroes/{item.ResourceId}",
        ResourceType.Pet => $"AvatarPets/{item.ResourceId}",
        ResourceType.Eidolon => $"AvatarEidolons/{item.ResourceId}",
        ResourceType.Enemy => $"AvatarEnemies/{item.ResourceId}",
        ResourceType.Skin => $"AvatarHeroes/{item.ResourceId}",
        ResourceType.Fragment when item is ResourceDataExtra extra => (FragmentType)extra.ExtendData switch
        {
            FragmentType.Hero => $"AvatarHeroes/{item.ResourceId}",
            FragmentType.Pet => $"AvatarPets/{item.ResourceId}",
            FragmentType.Eidolon => $"AvatarEidolons/{item.ResourceId}",
            FragmentType.EidolonRandom => "IconConsumables/eidolon_shard_random",
            >= FragmentType.PetRandomRare and <= FragmentType.PetRandomLegendary => "IconConsumables/pet_shard_random",
            _ => "IconConsumables/hero_shard_random",
        },
        ResourceType.ItemSelect or ResourceType.ItemChoose => "IconConsumables/icon_chest_hero",
        ResourceType.Berry => $"IconConsumables/{LocalizeUtils.BerryTerm((Config.BerryType)item.ResourceId)}",
        _ => "IconConsumables/null",
    };

    /// <summary>One item as a cell; a tap tells what it is.</summary>
    public static Widget Cell(ResourceData item, float size = 132, bool tells = true)
    {
        // Made once with the cell and captured by the tap below. The picture and the count still
        // come from item itself.
        var extra = ResourceDataExtra.From(item);
        // Money shows its number even at 1 or 0; anything else shows one only from 2 upwards. One
        // piece of gear gets an empty text, three get Texts.Number(3), and a single Gold gets
        // Texts.Number(1).
        string count = item.ResourceNumber > 1 || item.ResourceType == ResourceType.Money ? Texts.Number(item.ResourceNumber) : "";
        // The id alone does not decide, because a hero's fragment carries the id of that hero.
        // Only an item whose type is also Hero, Pet or Eidolon becomes a UnitCell, which is given
        // the id and size but no count. A fragment with a hero's id therefore falls to the plain
        // Cell and keeps its number.
        Widget cell = Utils.IsIdHero(item.ResourceId) || Utils.IsIdPet(item.ResourceId) || Utils.IsIdEidolon(item.ResourceId)
            ? item.ResourceType is ResourceType.Hero or ResourceType.Pet or ResourceType.Eidolon ? new UnitCell($"{item.ResourceId}", size: size) : new Cell(Icon(item), count, size: size)
            : new Cell(Icon(item), count, size: size);
        // Needed because a hero fragment and the whole hero share one picture, AvatarHeroes with
        // the same id; pets and eidolons do likewise. Without the tag only the count, if there is
        // one, would set a shard apart.
        if (item.ResourceType == ResourceType.Fragment) cell.Tag(LocalizeUtils.GetText("common/shard"));
        // With tells false no tap is attached here, which leaves the cell free for a caller's own.
        // The popup is started and not awaited, so the tap returns at once.
        return tells ? cell.Click(() => PopupUtils.ShowItemDetailCommon(extra).Forget()) : cell;
    }

    /// <summary>Several in a row, or in rows of so many when there are more.</summary>
    public static Widget Cells(IEnumerable<ResourceData> items, float size = 132, int inRow = 6)
    {
        // Gathered into an array first because the cells are counted and then laid out; a lazy
        // query would build every widget again on the second pass. Each cell keeps the default
        // tap.
        Widget[] cells = [.. items.Select(item => Cell(item, size))];
        // Up to inRow cells make a single row, and an empty list makes an empty row. Beyond that
        // Chunk cuts them in order: 14 cells with inRow 6 give rows of 6, 6 and 2. Chunk throws on
        // a size below 1, so inRow must be at least 1.
        return cells.Length <= inRow ? new Row(centred: true) { cells } : new Column(centred: true) { cells.Chunk(inRow).Select(row => new Row(centred: true) { row }) };
    }

    /// <summary>What something costs, with what the player holds.</summary>
    public static Price Price(MoneyType money, double amount) => new(Icon(money), amount, UserData.BaseUserData.Instance.CurrencyRoamingData.GetMoney(money));
}
