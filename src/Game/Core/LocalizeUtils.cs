/*
 * Turns ids and enum values into text keys and looks them up in one dictionary for the current
 * language. The Get methods build a key and pass it to GetText or, where values are filled in, to
 * GetFormattedText; both ask Find, which has Read load the sheets when they are first needed. Open
 * and SetLanguage only drop or redirect that dictionary. A missing text never throws: GetText
 * gives the key back and GetFormattedText an empty string, each with one warning per key.
 */
using System.Globalization;
using Emberhold.Config;
using Emberhold.Units;

namespace Emberhold.Core;

/// <summary>
/// Finds the words for everything that has a name. Texts are files of one sheet each, "hero.tsv" with "hero_name_3005" is the key
/// "hero/hero_name_3005"; a language of its own has them in a folder named by its code, and what it lacks is told in English.
/// </summary>
public static class LocalizeUtils
{
    /// <summary>
    /// Keys already reported. It isn't cleared when the language or folder changes, so a key is
    /// reported once in the whole run.
    /// </summary>
    private static readonly HashSet<string> Missing = [];

    /// <summary>
    /// Null means not read yet. Find fills it, and Open empties it so that the next Find reads
    /// again.
    /// </summary>
    private static Dictionary<string, string>? texts;
    /// <summary>
    /// Beside the program, until Open is given another place.
    /// </summary>
    private static string folder = Path.Combine(AppContext.BaseDirectory, "Content", "texts");
    /// <summary>
    /// Holds the code that also names the language's folder. For English that folder needn't exist,
    /// as the sheets directly in the text folder are read anyway.
    /// </summary>
    private static string language = DeviceUtility.DetectLanguageByType(LanguageType.en);

    /// <summary>Says where the sheets are and shows their texts in all views.</summary>
    public static void Open(string? textFolder = null)
    {
        // Null keeps the folder from before, which is what SetLanguage relies on when it calls
        // Open without one.
        folder = textFolder ?? folder;
        // Nothing is read here. The next Find does it, with whatever folder and language are set
        // by then.
        texts = null;
        // Views that ask through this get the key itself for a missing text, but without a
        // warning, because it goes to Find and not to GetText.
        Texts.Find = key => Find(key) ?? key;
    }

    /// <summary>
    /// Takes a code as the folders have it, not a LanguageType. Before any text has been read it is
    /// enough to keep the code, since the first Find will use it; afterwards the old texts must go
    /// and the views must be told, which Open does.
    /// </summary>
    public static void SetLanguage(string code)
    {
        // Without this, choosing the same language again would read all the sheets anew.
        if (code == language) return;
        language = code;
        if (texts != null) Open();
    }

    /// <summary>The languages that have texts, as they call themselves.</summary>
    public static IEnumerable<(LanguageType Language, string Name)> Languages() =>
        from language in Enum.GetValues<LanguageType>()
        let code = DeviceUtility.DetectLanguageByType(language)
        where language == LanguageType.en || Directory.Exists(Path.Combine(folder, code))
        select (language, Read(code).GetValueOrDefault("common/language_name", code));

    /// <summary>The text of a key, null where there is none.</summary>
    public static string? Find(string key) => (texts ??= Read(language)).GetValueOrDefault(key);

    /// <summary>The text of a key. A missing one is reported once and shown as its key.</summary>
    public static string GetText(string key)
    {
        // Only null counts as missing. An entry that is empty in the sheet is a text and is
        // returned as it is, without a warning.
        if (Find(key) is { } text) return text;
        Report(key);
        return key;
    }

    /// <summary>The text with values in its places {0}, {1} ...; empty where there is no text.</summary>
    public static string GetFormattedText(string key, params object?[] input)
    {
        // Formatting fails when a text names a place beyond the values, such as {2} with two
        // values, or has a stray brace. One bad line in a sheet then costs its own text and not
        // the whole view. Values that no place asks for do no harm.
        try
        {
            // The invariant culture writes numbers alike on every device: 1.5 keeps its point
            // whatever the system's language is.
            if (Find(key) is { } text) return string.Format(CultureInfo.InvariantCulture, text, input);
            Report(key);
        }
        catch (FormatException e)
        {
            // Unlike a missing text, this is logged at every call.
            Log.Error($"The text of {key} has other places than the {input.Length} values it gets: {e.Message}", nameof(LocalizeUtils));
        }
        // Reached for a missing text as well as for a bad one. Callers get an empty string and not
        // the key, so they can't tell the two apart.
        return "";
    }

    private static void Report(string key)
    {
        // Add returns false for a key that is already in the set, so check and entry are one step.
        if (Missing.Add(key)) Log.Warning($"There is no text for {key}.", nameof(LocalizeUtils));
    }

    /// <summary>
    /// Builds a new dictionary and leaves the current texts alone. That lets Languages read the
    /// name of every language without switching to it, at the price of reading all the sheets of
    /// each one whenever its result is enumerated.
    /// </summary>
    private static Dictionary<string, string> Read(string language)
    {
        Dictionary<string, string> read = [];
        // The order makes English the fallback: the common folder is read first, and the
        // language's own folder then overwrites the keys it has. What it lacks keeps the English
        // text. The other way round, English would win.
        foreach (string place in new[] { folder, Path.Combine(folder, language) })
        {
            // Enumerating a folder that doesn't exist would throw. If neither is there, the result
            // is empty and all texts count as missing.
            if (!Directory.Exists(place)) continue;
            // Takes only files directly in the folder, so reading the common one doesn't mix in
            // the languages that lie below it.
            foreach (string file in Directory.EnumerateFiles(place, "*.tsv"))
            {
                string sheet = Path.GetFileNameWithoutExtension(file);
                // The first line of a sheet is its heading. In the others the first tab parts key
                // and text: "language_name", a tab and "Deutsch" in common.tsv are cut at 13 and
                // become common/language_name. Lines with no tab or with one at the very start are
                // passed over, and further tabs belong to the text. Since an entry has just one
                // line, a written \n stands for a line break.
                foreach (string line in File.ReadLines(file).Skip(1))
                    if (line.IndexOf('\t') is > 0 and var cut) read[$"{sheet}/{line[..cut]}"] = line[(cut + 1)..].Replace("\\n", "\n");
            }
        }
        return read;
    }

    // Units

    public static string GetNameHero(int heroId) => GetText($"hero/hero_name_{heroId}");
    public static string GetTagHero(int heroId) => GetText($"hero/hero_tag_{heroId}");
    /// <summary>
    /// Stories of heroes and pets are in the codex sheet, not with their names.
    /// </summary>
    public static string GetHeroStory(int heroId) => GetText($"codex/story_hero_{heroId}");
    /// <summary>
    /// Quotes have the id in front, as in hero/3005_quote, and not at the end like names and tags.
    /// </summary>
    public static string GetHeroQuoteStory(int heroId) => GetText($"hero/{heroId}_quote");
    public static string GetHeroSkillName(int heroId, int skillId) => GetText($"hero/hero_skill_name_{heroId}_{skillId}");
    /// <summary>
    /// An array of strings passes as the list of values itself, so details[0] fills {0}, details[1]
    /// fills {1} and so on. It isn't one value for {0}. The skill descriptions of pets, eidolons
    /// and bosses work the same way.
    /// </summary>
    public static string GetHeroSkillDesc(int heroId, int skillId, string[] details) => GetFormattedText($"hero/hero_skill_desc_{heroId}_{skillId}", details);

    public static string GetNamePet(int petId) => GetText($"pet/pet_{petId}_name");
    public static string GetPetQuote(int petId) => GetText($"pet/pet_{petId}_quote");
    public static string GetPetStory(int petId) => GetText($"codex/story_pet_{petId}");
    public static string GetPetSkillName(int petId, int skillId) => GetText($"pet/pet_{petId}_skill_name_{skillId}");
    public static string GetPetSkillDesc(int petId, int skillId, string[] details) => GetFormattedText($"pet/pet_{petId}_skill_desc_{skillId}", details);

    public static string GetNameEidolon(int eidolonId) => GetText($"eidolon/eidolon_name_{eidolonId}");
    public static string GetTagEidolon(int eidolonId) => GetText($"eidolon/eidolon_tag_{eidolonId}");
    public static string GetQuoteEidolon(int eidolonId) => GetText($"eidolon/{eidolonId}_quote");
    public static string GetEidolonSkillName(int eidolonId, int skillId) => GetText($"eidolon/eidolon_skill_name_{eidolonId}_{skillId}");
    public static string GetEidolonSkillDesc(int eidolonId, int skillId, string[] details) => GetFormattedText($"eidolon/eidolon_skill_desc_{eidolonId}_{skillId}", details);

    /// <summary>Of a boss, also of a hero or eidolon that fights as one.</summary>
    public static string GetNameBoss(int bossId) => GetText($"world_boss/world_boss_{bossId}_name");
    public static string GetBossSkillName(int bossId, int skillId) => GetText($"world_boss/world_boss_{bossId}_skill_{skillId}_name");
    public static string GetBossSkillDesc(int bossId, int skillId, string[] details) => GetFormattedText($"world_boss/world_boss_{bossId}_skill_{skillId}_desc", details);

    public static string GetNameEnemy(int enemyId) => GetText($"enemy/enemy_name_{enemyId}");
    /// <summary>
    /// The cast puts the land's number into the key; without it the member's name would stand
    /// there.
    /// </summary>
    public static string GetNameLand(LandType land) => GetText($"codex/title_land_{(int)land}_enemy");

    // Items

    public static string GetNameGear(int gearId) => GetText($"equipment/equip_name_{gearId}");
    /// <summary>
    /// Soulbounds and runes share the equipment sheet with gear, and the beginning of the key keeps
    /// them apart.
    /// </summary>
    public static string GetNameSoulBound(int soulboundId) => GetText($"equipment/soulbound_name_{soulboundId}");
    public static string GetSoulboundSkillDesc(int soulboundId, string[] details) => GetFormattedText($"equipment/soulbound_desc_passive_{soulboundId}", details);
    public static string GetNameRune(int runeId) => GetText($"equipment/rune_name_{runeId}");
    public static string GetNameRuneSet(int setId) => GetText($"equipment/set_name_{setId}");
    public static string GetRuneBuffDesc(int buffId, string[] details) => GetFormattedText($"equipment/set_buff_des_{buffId}", details);
    /// <summary>
    /// The number of the money is the end of the key, so Gem reads items/item_consumable_name_1.
    /// </summary>
    public static string GetNameConsumable(MoneyType money) => GetText($"items/item_consumable_name_{(int)money}");
    /// <summary>
    /// Though the key says "name", this is the description.
    /// </summary>
    public static string GetDescConsumable(MoneyType money) => GetText($"items/item_desc_name_{(int)money}");
    public static string GetNameFragment(FragmentType type) => GetText($"items/item_fragment_name_{(int)type}");
    public static string GetDescFragment(FragmentType type) => GetText($"items/item_fragment_desc_{(int)type}");
    /// <summary>
    /// Chests for eidolon pairs share a single name, so a new pair needs no text of its own here.
    /// Their descriptions still go by id.
    /// </summary>
    public static string GetNameChest(int id) => GetText(Utils.IsIdEidolonPair(id) ? "items/item_chest_select_eidolon" : $"items/item_chest_name_{id}");
    public static string GetChestDes(int id) => GetText($"items/item_chest_desc_{id}");
    public static string GetNameSkin(int skinId) => GetText($"skin/skin_name_{skinId}");
    /// <summary>
    /// A skin is described by its name, as there is no separate key for it.
    /// </summary>
    public static string GetDescSkin(int skinId) => GetNameSkin(skinId);
    public static string GetSkinBundleSeason(int seasonId) => GetText($"game_event/skin_bundle_event_{seasonId}");

    /// <summary>What a reward, a price or a thing in the bag is called.</summary>
    public static string GetNameItem(ResourceData? item) => item?.ResourceType switch
    {
        null => "",
        ResourceType.Money => GetNameConsumable(item.MoneyType),
        ResourceType.Gear => GetNameGear(item.ResourceId),
        ResourceType.Rune => GetNameRune(item.ResourceId),
        ResourceType.Hero => GetNameHero(item.ResourceId),
        ResourceType.Pet => GetNamePet(item.ResourceId),
        ResourceType.Eidolon => GetNameEidolon(item.ResourceId),
        ResourceType.Fragment when item is ResourceDataExtra extra => (FragmentType)extra.ExtendData switch
        {
            FragmentType.Hero => $"{GetNameFragment(FragmentType.Hero)} {GetNameHero(item.ResourceId)}",
            FragmentType.Pet => $"{GetNameFragment(FragmentType.Pet)} {GetNamePet(item.ResourceId)}",
            FragmentType.Eidolon => $"{GetNameFragment(FragmentType.Eidolon)} {GetNameEidolon(item.ResourceId)}",
            var random => GetNameFragment(random),
        },
        ResourceType.ItemSelect => GetNameChest(item.ResourceId),
        ResourceType.Skin => GetNameSkin(item.ResourceId),
        ResourceType.Soulbound => GetNameSoulBound(item.ResourceId),
        ResourceType.ItemChoose => GetText("items/item_choose_name"),
        ResourceType.Berry when item is ResourceDataExtra extra => GetBerryName((BerryType)item.ResourceId, (RarityType)extra.ExtendData),
        ResourceType.Enemy => GetNameEnemy(item.ResourceId),
        ResourceType.ItemRandom => GetText("items/item_consumable_name_99"),
        _ => $"{item.ResourceType} {item.ResourceId}",
    };

    /// <summary>
    /// A whole hero, pet or eidolon gets the description of its shards. Berry seeds are money too,
    /// but their text is put together from the farm's config and so must be told apart first. Null
    /// and kinds without an arm, such as gear, runes and soulbounds, give an empty string with no
    /// warning. So does a fragment or berry that isn't a ResourceDataExtra, since its kind or
    /// rarity is missing.
    /// </summary>
    public static string GetDescItem(ResourceData? item) => item?.ResourceType switch
    {
        ResourceType.Money => Utils.MoneyIsSeedBerry(item.MoneyType) ? GetSeedDes(item.MoneyType) : GetDescConsumable(item.MoneyType),
        ResourceType.Hero => GetDescFragment(FragmentType.Hero),
        ResourceType.Pet => GetDescFragment(FragmentType.Pet),
        ResourceType.Eidolon => GetDescFragment(FragmentType.Eidolon),
        ResourceType.Fragment when item is ResourceDataExtra extra => GetDescFragment((FragmentType)extra.ExtendData),
        ResourceType.ItemSelect => GetChestDes(item.ResourceId),
        ResourceType.Skin => GetDescSkin(item.ResourceId),
        ResourceType.ItemChoose => GetText("items/item_choose_desc"),
        ResourceType.Berry when item is ResourceDataExtra extra => GetBerryDes((BerryType)item.ResourceId, (RarityType)extra.ExtendData),
        ResourceType.ItemRandom => GetText("items/item_desc_name_99"),
        _ => "",
    };

    public static string GetBerryName(BerryType berry) => GetText($"items/{BerryTerm(berry)}_name");
    /// <summary>
    /// The rarity comes with its color tag, so this is for views that understand such tags; the
    /// other overload gives the bare name.
    /// </summary>
    public static string GetBerryName(BerryType berry, RarityType rarity) => $"{GetBerryName(berry)} - {GetRarityWithColor(rarity)}";

    public static string GetBerryDes(BerryType berry, RarityType rarity)
    {
        // Without the config or a row for this berry there is no value to tell, and the text stays
        // empty.
        if (DataManager.ConfigData.GetData<BerryFarmBuildingConfig>()?.GetBerryConfig(berry) is not { } row) return "";
        // Adds the percent sign only for the percentage kinds: 12.5 becomes "12.5%" for one of
        // those and "12.5" for a fixed amount. The point is the same in all languages.
        string value = string.Create(CultureInfo.InvariantCulture, $"{row.GetBuffValue(rarity)}{(Utils.IsBerryPercent(berry) ? "%" : "")}");
        // The fixed and the percentage berry of a stat both name that stat. The attack berries
        // fall to the last arm.
        var stat = berry switch
        {
            BerryType.BerryHpAdd or BerryType.BerryHpPercent => StatType.Health,
            BerryType.BerryArmorAdd or BerryType.BerryArmorPercent => StatType.Armor,
            BerryType.BerryMresAdd or BerryType.BerryMresPercent => StatType.Resistance,
            _ => StatType.Damage,
        };
        // The text gets the value as {0} and the stat as {1}, so a translation may put them in
        // either order.
        return GetFormattedText("items/berry_buff_desc", $"<color=red>{value}</color>", $"<color=red>{GetStatName(stat)}</color>");
    }

    /// <summary>Which berry a seed grows, and how often how good a one.</summary>
    public static string GetSeedDes(MoneyType seed)
    {
        // The config is searched by seed here, while GetBerryDes searches it by berry.
        if (DataManager.ConfigData.GetData<BerryFarmBuildingConfig>()?.GetBerryConfig(seed) is not { } row) return "";
        // Makes one colored part for each row of BuffConfig, in its order, with slashes between
        // them. Used twice below, so the first rate belongs to the first rarity, the second to the
        // second.
        string Each(Func<BerryBuffConfig, string> what) =>
            string.Join('/', row.BuffConfig.Select(buff => $"<color={Utils.GetColorByRarity(buff.RarityType)}>{what(buff)}</color>"));
        // {0} is the berry, {1} the rates and {2} the rarities. The percent sign is added once
        // after the last rate: 70, 25 and 5 read "70/25/5%", apart from the color tags.
        return GetFormattedText("items/seed_berry_desc", $"<color=red>{GetBerryName(row.BerryType)}</color>",
            Each(buff => buff.Rate.ToString(CultureInfo.InvariantCulture)) + "%", Each(buff => GetRarity(buff.RarityType)));
    }

    // Places and tasks

    public static string GetNameBuilding(TypeBuilding building) => GetText($"town/building_name_{(int)building}");
    /// <summary>
    /// Goes by the word from BuildingTerm, whereas the building's name goes by its number.
    /// </summary>
    public static string GetBuildingInfo(TypeBuilding building) => GetText($"building/{BuildingTerm(building)}_info");

    /// <summary>Empty where a feature has no name.</summary>
    public static string GetNameFeature(FeatureType feature) => Find($"building/feature_name_{(int)feature}") ?? "";
    public static string GetNameRuneMode(int modeId) => GetText($"building/rune_mode_{modeId}");
    public static string GetNameRuneDiff(int diffId) => GetText($"building/rune_diff_{diffId}");
    public static string GetNameMap(int mapId) => GetText($"map/map_name_{mapId}");
    public static string GetNameStage(int mapId, int stageId) => GetText($"map/stage_name_{mapId}_{stageId}");
    /// <summary>
    /// Anything other than Hard is called normal.
    /// </summary>
    public static string GetNameDifficult(DifficultType difficult) => GetText(difficult == DifficultType.Hard ? "map/difficult_hard" : "map/difficult_normal");
    public static string GetNameRankingArena(ArenaRankType rank) => GetText($"arena/rank_arena_{(int)rank}");
    /// <summary>
    /// The count is an object and so may be a number or a text already made ready for showing. It
    /// fills {0}; the weekly quests and achievements do the same with keys of their own.
    /// </summary>
    public static string GetDescDailyQuest(int questId, object count) => GetFormattedText($"quest/daily_quest_{questId}", count);
    public static string GetDescWeeklyQuest(int questId, object count) => GetFormattedText($"quest/weekly_quest_{questId}", count);
    public static string GetDescAchievementQuest(int questId, object count) => GetFormattedText($"quest/achievement_{questId}", count);
    public static string GetLimit(string limit) => GetFormattedText("shop/limit_format_name", limit);

    /// <summary>
    /// What ValueCondition means depends on the type. Mostly it goes into the text as it is, but
    /// for CompletedWithoutClassHero it is the number of a UnitClass and is turned into that
    /// class's name first. Killing the boss needs no value. A type without an arm gives an empty
    /// text, so a new one needs an arm and a key.
    /// </summary>
    public static string GetDescObjectiveCampaign(ConditionStar condition) => condition.ConditionType switch
    {
        ConditionStarCampaign.KilledStageBoss => GetText("map/objective_killed_boss"),
        ConditionStarCampaign.CompletedInTime => GetFormattedText("map/objective_complete_stage_in_time", condition.ValueCondition),
        ConditionStarCampaign.CompletedWithHp => GetFormattedText("map/objective_complete_with_hp", condition.ValueCondition),
        ConditionStarCampaign.CompletedWithNumberHero => GetFormattedText("map/objective_complete_with_number_hero", condition.ValueCondition),
        ConditionStarCampaign.CompletedWithoutClassHero => GetFormattedText("map/objective_complete_without_hero", GetClassHeroName((UnitClass)condition.ValueCondition)),
        ConditionStarCampaign.KillAtLeastEnemy => GetFormattedText("map/objective_kill_at_least_enemy", condition.ValueCondition),
        ConditionStarCampaign.CutTree => GetFormattedText("map/objective_cut_tree", condition.ValueCondition),
        _ => "",
    };

    // Kinds

    public static string GetRarity(RarityType rarity) => rarity switch
    {
        RarityType.Rare => GetText("common/rarity_n"),
        RarityType.Epic => GetText("common/rarity_r"),
        RarityType.Unique => GetText("common/rarity_sr"),
        RarityType.Legendary => GetText("common/rarity_ur"),
        _ => "",
    };

    /// <summary>
    /// For None the name is empty, and the tags are left out with it, so a caller can test the
    /// result for being empty.
    /// </summary>
    public static string GetRarityWithColor(RarityType rarity) => GetRarity(rarity) is { Length: > 0 } name ? $"<color={Utils.GetColorByRarity(rarity)}>{name}</color>" : "";

    /// <summary>
    /// None is answered before any lookup, so it causes no warning. The invariant lower case keeps
    /// the keys the same under system languages with other rules for letters, such as Turkish.
    /// </summary>
    public static string GetEquipmentRarity(EquipmentRarity rarity) => rarity == EquipmentRarity.None ? "" : GetText($"items/rarity_{rarity.ToString().ToLowerInvariant()}");

    /// <summary>
    /// The keys are written out because they don't all follow the member names: the necklace takes
    /// its word from type_gear_shoes.
    /// </summary>
    public static string GetTypeGear(EquipmentType type) => type switch
    {
        EquipmentType.Weapon => GetText("equipment/type_gear_weapon"),
        EquipmentType.Robe => GetText("equipment/type_gear_robe"),
        EquipmentType.Necklace => GetText("equipment/type_gear_shoes"),
        EquipmentType.Ring => GetText("equipment/type_gear_ring"),
        EquipmentType.Soulbound => GetText("equipment/type_soulbound"),
        EquipmentType.Rune => GetText("equipment/type_rune"),
        _ => "",
    };

    /// <summary>
    /// The key is the class's member name in lower case, so a new or renamed class needs its text
    /// under that word. None has no name.
    /// </summary>
    public static string GetClassHeroName(UnitClass unitClass) => unitClass == UnitClass.None ? "" : GetText($"common/class_hero_{unitClass.ToString().ToLowerInvariant()}");

    /// <summary>
    /// The keys follow no rule that could be derived from the members: Armor reads namedef and
    /// DmgTaken namedmg_reduction. A new stat needs its own arm here; without one it is shown with
    /// an empty name and nothing is logged.
    /// </summary>
    public static string GetStatName(StatType stat) => stat switch
    {
        StatType.Health => GetText("gameplay/namehp"),
        StatType.Armor => GetText("gameplay/namedef"),
        StatType.Resistance => GetText("gameplay/nameresistance"),
        StatType.AttackSpeed => GetText("gameplay/nameatk_speed"),
        StatType.CritChance => GetText("gameplay/namecrit_rate"),
        StatType.CritDamage => GetText("gameplay/namecrit_damage"),
        StatType.CooldownReduction => GetText("gameplay/skill_cooldown_name"),
        StatType.Damage => GetText("gameplay/damage"),
        StatType.MoveSpeed => GetText("gameplay/namemove_speed"),
        StatType.LifeSteal => GetText("gameplay/name_lifesteal"),
        StatType.ArmorPenetration => GetText("gameplay/name_armor_penetration"),
        StatType.MagicPenetration => GetText("gameplay/name_magic_penetration"),
        StatType.CcResistant => GetText("gameplay/namecc_res"),
        StatType.LifeTime => GetText("gameplay/nameduration"),
        StatType.DmgDeal => GetText("gameplay/namefinal_dmg"),
        StatType.DmgTaken => GetText("gameplay/namedmg_reduction"),
        StatType.TimeReducePvp => GetText("gameplay/nametime_reduction_pvp"),
        StatType.TimeReducePve => GetText("gameplay/nametime_reduction_pve"),
        StatType.IgnoreArmorResChance => GetText("gameplay/name_ignore_armor_res_chance"),
        StatType.ArmorResistance => GetText("gameplay/name_armor_resistance"),
        _ => "",
    };

    // What townsfolk say

    public static string GetRandomNpcChat() => Chat("dialog", 7);
    /// <summary>
    /// The pet tree has 5 as its number of lines and the other buildings 3. These counts must fit
    /// the npc sheet, as nothing looks up how many lines there are.
    /// </summary>
    public static string GetRandomNpcChat(TypeBuilding building) => Chat($"dialog_{BuildingTerm(building)}", building == TypeBuilding.PetTree ? 5 : 3);

    /// <summary>
    /// The number drawn ends the key, for example npc/dialog_town_hall_1. It comes from
    /// GameRandom.Looks and not from GameRandom.Rules, with which GamePlayHelper finds places for
    /// units, so chatter takes no draws from that one.
    /// </summary>
    private static string Chat(string who, int lines) => GetText($"npc/{who}_{GameRandom.Looks.Int(0, lines)}");

    /// <summary>What texts and pictures of a berry are called.</summary>
    public static string BerryTerm(BerryType berry) => berry switch
    {
        BerryType.BerryHpAdd => "berry_hp_add",
        BerryType.BerryHpPercent => "berry_hp_percent",
        BerryType.BerryArmorAdd => "berry_armor_add",
        BerryType.BerryArmorPercent => "berry_armor_percent",
        BerryType.BerryMresAdd => "berry_mres_add",
        BerryType.BerryMresPercent => "berry_mres_percent",
        BerryType.BerryAtkAdd => "berry_atk_add",
        _ => "berry_atk_percent",
    };

    /// <summary>
    /// Lower case alone gives no underscore: PetTree would become "pettree", so names of several
    /// words have arms of their own, and GoddessStatue is shortened to "goddess". The result is
    /// part of the keys for building infos and for chat, so a new building of one word needs only
    /// its texts.
    /// </summary>
    private static string BuildingTerm(TypeBuilding building) => building switch
    {
        TypeBuilding.TownHall => "town_hall",
        TypeBuilding.Goldmine => "gold_mine",
        TypeBuilding.BlackMarket => "black_market",
        TypeBuilding.PetTree => "pet_tree",
        TypeBuilding.GoddessStatue => "goddess",
        TypeBuilding.BerryFarm => "berry_farm",
        _ => building.ToString().ToLowerInvariant(),
    };
}
