/*
 * Checks the default tables against one another and against the texts, pictures, sounds, looks and
 * maps they refer to. The constructor opens the tables on an empty temporary folder and then the
 * texts, which the tests read through static calls such as Tables.GetData and LocalizeUtils.Find;
 * Dispose puts empty tables in their place. Most tests gather offenders into a list or query and
 * assert that it is empty, so a failure prints what is wrong. Find walks a table by reflection for
 * records of one kind, and Exists and Paid judge or sum up such records.
 */
using System.Collections;
using System.Reflection;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Modes.Labyrinth;
using Emberhold.Modes.WorldBoss;
using Emberhold.Shared;
using Emberhold.Sound;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>What the tables speak of must exist, have a name, and be reachable.</summary>
public sealed class ContentTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the host stands and the folder exists
    /// before the tables are opened.
    /// </summary>
    private readonly HeadlessHost host = new();
    /// <summary>
    /// xUnit makes a new instance for each test, so each has a folder of its own and the files that
    /// one test writes can't change the tables of another.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;

    public ContentTests()
    {
        DefaultTables.Open(folder);
        LocalizeUtils.Open();
    }

    /// <summary>
    /// Runs after each test, whether it passed or not. The tables are reached through static calls
    /// and would outlast the instance, so empty ones are opened before the folder under the old
    /// ones goes.
    /// </summary>
    public void Dispose()
    {
        host.Dispose();
        EmptyTables.Open();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Every_reward_and_price_is_a_thing_with_a_name()
    {
        // A set, because the same faulty item may stand in many rows of a table and should be told
        // once; sorted, so that the report groups by table key.
        var wrong = new SortedSet<string>();
        // Guards against a hollow pass: if Find stopped reaching into the tables, wrong would stay
        // empty and the first assertion would still hold.
        int seen = 0;
        var pictures = Pictures();
        foreach (string key in DefaultTables.All.Keys)
        foreach (var item in Find<ResourceData>(Tables.GetData<BaseConfig>(key)))
        {
            seen++;
            // The order of the branches matters: a name is asked for only if the thing exists, and
            // a picture only if the name is in order, so each item is reported for its first fault
            // alone. A slash in a name is taken for a text key that found no text, since keys look
            // like hero/hero_name_7. Icons that start with Avatar are not looked up in the picture
            // list.
            if (!Exists(item))
                wrong.Add($"{key}: {item.ResourceType} {item.ResourceId} isn't there");
            // Shards of a hero whom the shop has yet to choose have no name, and neither has a keepsake.
            else if (!IsDrawnLater(item) && LocalizeUtils.GetNameItem(item) is var name && (name.Contains('/') || name == ""))
                wrong.Add($"{key}: {item.ResourceType} {item.ResourceId} has no name");
            else if (PathUtils.GetIcon(item) is var icon && !icon.StartsWith("Avatar") && !pictures.Contains(icon))
                wrong.Add($"{key}: there is no picture {icon}");
        }
        Assert.Empty(wrong);
        Assert.True(seen > 5000, $"Only {seen} were looked at.");
    }

    [Fact]
    public void Every_piece_of_gear_has_a_name_and_a_picture()
    {
        var pictures = Pictures();
        // Gear is listed by key and not as items, so each row is first turned into an item of one
        // piece. The equipment type picks the resource type: Soulbound and Rune keep their own,
        // and all other types count as Gear. A slash again marks a missing name.
        Assert.Empty(
            from gear in Tables.GetData<EquipmentBaseStatConfig>().ItemEquipments
            let kind = gear.Key.EquipmentType switch
            {
                EquipmentType.Soulbound => ResourceType.Soulbound,
                EquipmentType.Rune => ResourceType.Rune,
                _ => ResourceType.Gear,
            }
            let item = new ResourceData(kind, gear.Key.Id, 1)
            where LocalizeUtils.GetNameItem(item).Contains('/') || !pictures.Contains(PathUtils.GetIcon(item))
            select $"{kind} {gear.Key.Id}"
        );
    }

    /// <summary>
    /// Compares two tables that are kept apart: the one that tells players where to find a
    /// currency, and the one that the place really pays from, as worked out by Paid. The field
    /// ResourceType is matched against MoneyType values here. A place that Paid doesn't know gives
    /// an empty set, so a new kind of place is reported until Paid has a branch for it.
    /// </summary>
    [Fact]
    public void Every_place_where_more_of_a_thing_is_said_to_be_pays_it()
    {
        List<string> wrong = [];
        foreach (var source in Tables.GetData<SourceLocationDataConfig>().SourceItems)
        foreach (var place in source.LocationConfigs)
            if (!Paid(place).Contains(source.ResourceType))
                wrong.Add($"{source.ResourceType}: {place.SourceLocationType} {place.SubSourceLocationType}");
        Assert.Empty(wrong);
    }

    [Fact]
    public void Every_level_of_a_building_brings_something_that_can_be_shown()
    {
        var pictures = Pictures();
        // DefaultIfEmpty turns a level without unlocks into a single null, which the first
        // condition reports; without it such a level would drop out of the query unseen. That null
        // is also why the message reads brought with a question mark.
        Assert.Empty(
            from building in Tables.GetData<BuildingDataConfig>().BuildingDataConfigs
            from level in building.BuildingUpgradeDatas
            from brought in level.FeatureUnlocks.DefaultIfEmpty()
            where
                brought == null
                || LocalizeUtils.GetNameFeature(brought.FeatureType) == ""
                || !pictures.Contains($"IconFeature/{brought.IconFeature}")
            select $"{building.TypeBuilding} {level.LevelBuilding}: {brought?.FeatureType}, IconFeature/{brought?.IconFeature}"
        );
    }

    /// <summary>Each is paid for. Only what is counted grows in steps.</summary>
    [Fact]
    public void Every_level_of_a_skill_brings_something()
    {
        int[] heroes = [.. UnitTables.Heroes.Select(hero => hero.Id)];
        // A unit without a skill table isn't listed as an offender: the null is let through here
        // and throws when its Skills are read below.
        SkillDataConfig[] tables =
        [
            .. heroes.Select(id => Tables.GetHeroSkills(id)!),
            .. UnitTables.Eidolons.Select(id => Tables.GetEidolonSkills(id)!),
            .. UnitTables.Pets.Select(id => Tables.GetPetSkills(id)!),
        ];
        // Each rows holds one skill, a row per level. Skills in which no float ever changes are
        // passed over; in the others each row must differ from the one before in something besides
        // Level, which is set to 0 on both sides so that it can't count as the difference. With
        // values 10, 12, 12 the skill grows, and its third row is reported. The properties come
        // from the runtime type of the first row, so those of a derived record are seen too.
        Assert.Empty(
            from rows in tables.SelectMany(table => table.Skills)
            where rows[0].GetType().GetProperties().Any(number => number.PropertyType == typeof(float) && Grows(rows, number))
            from level in Enumerable.Range(1, rows.Length - 1)
            where rows[level] with { Level = 0 } == rows[level - 1] with { Level = 0 }
            select $"{rows[level]}"
        );

        // One differing row is enough: 5, 5, 6 gives two distinct values and counts as growing.
        static bool Grows(IEnumerable<SkillData> rows, PropertyInfo number) =>
            rows.Select(number.GetValue).Distinct().Count() > 1;
    }

    [Fact]
    public void Every_building_has_all_that_its_row_speaks_of()
    {
        var art = ArtBaker.Book;
        // The words of the town map, without any leading dashes, so a part written as -well is
        // found as well. Houses and their keepers are both looked up in this one set.
        var town = GameMap.Read("town").SelectMany(line => line.Split(' ')).Select(word => word.TrimStart('-')).ToHashSet();
        List<string> missing = [];
        // TypeBuilding.Last is passed over and needs no house, text or picture; any other value
        // added to the enum is checked from then on.
        foreach (var type in Enum.GetValues<TypeBuilding>().Except([TypeBuilding.Last]))
        {
            var house = House.Of(type);
            // Text keys use underscores where the name has dashes: a house named gold-mine would
            // need building/gold_mine_info. Other texts go by the number of the enum value, so
            // renumbering TypeBuilding moves them to other houses.
            var (id, word, part) = ((int)type, house.Name.Replace('-', '_'), $"building/{house.Part}");
            string[] texts =
            [
                $"town/building_name_{id}",
                $"npc/name_{id}",
                $"building/{word}_info",
                $"building/upgraded_{id}",
                .. Enumerable.Range(0, house.Sayings).Select(line => $"npc/dialog_{word}_{line}"),
            ];
            // The part is needed in three drawings, plain, small and grand, besides the glyph of
            // the icon. All four are looked for as svg files under the parts folder.
            string[] pictures = [$"glyph/{house.Icon}", part, $"{part}-small", $"{part}-grand"];
            missing.AddRange(texts.Where(text => LocalizeUtils.Find(text) == null));
            missing.AddRange(pictures.Where(picture => !File.Exists(Path.Combine(art.Folder, "parts", picture + ".svg"))));
            // Except keeps what the town lacks, so the house, its keeper or both may be added
            // here.
            missing.AddRange(new[] { part, house.Keeper }.Except(town).Select(what => $"{what} in art/maps/town.txt"));
            if (!art.Has(house.Keeper))
                missing.Add($"{house.Keeper} in art/looks");
            // Applies only to a house whose Record gives something for a fresh argument. Such a
            // house needs both rows of levels and an ads placement other than None; the one
            // message covers either lack.
            if (house.Record(new()) != null && (BuildingManager.RowsOf(type) == null || house.Ads == AdsPlacementType.None))
                missing.Add($"{type}: its levels, or what makes work on them go faster");
        }
        Assert.Empty(missing);
    }

    [Fact]
    public void Every_stage_can_be_fought_and_grows_harder()
    {
        var foes = Tables.GetData<EnemyBaseStatConfig>();
        // The variable power is declared in the inner loop, so it starts again at 0 for Hard, and
        // the two difficulties are not compared with each other.
        foreach (var difficult in new[] { DifficultType.Normal, DifficultType.Hard })
            for (int map = 1, power = 0; map <= 30; map++)
            {
                var stages = Tables.GetAllStageInMap(map, difficult);
                // Compares the whole sequence, so a gap, a duplicate or a wrong order among the 20
                // stages fails.
                Assert.Equal(Enumerable.Range(1, 20), stages.Select(stage => stage.StageId));
                // Only the first stages of neighbouring maps are compared, and the rise must be
                // strict. Stages within a map may have any RecCp as far as this test goes.
                Assert.True(stages[0].RecCp > power, $"{difficult} {map}");
                power = stages[0].RecCp;
                foreach (var stage in stages)
                {
                    Assert.All(stage.Waves, wave => Assert.NotNull(foes.GetEnemy(wave.EnemyId)));
                    // Exactly one wave is the boss's; none or two fail alike.
                    Assert.Single(stage.Waves, wave => wave.IsBoss);
                    // Counted after Distinct, so three conditions of which two are equal come to 2
                    // and fail.
                    Assert.Equal(3, Tables.GetStageObjectiveInfo(map, stage.StageId, difficult).Conditions.Distinct().Count());
                    Assert.NotEmpty(Tables.GetRewardStageInfo(map, stage.StageId, difficult).FirstClearRewards);
                }
            }
        // Beyond the 30th map the lookup must answer null and not throw or repeat the last map.
        Assert.Null(Tables.GetStageInfo(31, 1, DifficultType.Normal));
        // The idle lookup behaves otherwise: asked for map 9, it must answer with the row of map 6
        // instead of null.
        Assert.Equal(6, Tables.GetStageIdleInfo(9, 1, DifficultType.Hard)!.MapId);
    }

    [Fact]
    public void Every_hero_has_a_name_a_title_a_story_something_to_say_and_a_voice()
    {
        SoundBook sounds = new(Path.Combine(AppContext.BaseDirectory, "Content", "sound"));
        // Pairs each hero with four keys and selects the key itself, so the report names exactly
        // the texts to write.
        Assert.Empty(
            from hero in UnitTables.Heroes
            from text in new[]
            {
                $"hero/hero_name_{hero.Id}",
                $"hero/hero_tag_{hero.Id}",
                $"hero/{hero.Id}_quote",
                $"codex/story_hero_{hero.Id}",
            }
            where LocalizeUtils.Find(text) == null
            select text
        );
        // The voice is looked up for outfit 0 of each hero; voices of other outfits are not asked
        // for.
        Assert.Empty(
            from hero in UnitTables.Heroes
            where !sounds.Has(SoundManager.VoiceIn(Utils.GetSkinFullId(hero.Id, 0)))
            select hero.Id
        );
        // No foe borrows a hero's.
        Assert.DoesNotContain(EnemyTables.All, foe => sounds.Has(SoundManager.VoiceOf(foe.Id)));
    }

    [Fact]
    public void Every_foe_has_a_name_and_a_story_and_waits_somewhere_on_the_road()
    {
        // Only the foes in Natives are held to this; EnemyTables.All is not used here.
        var foes = Tables.GetData<EnemyBaseStatConfig>().Natives.Select(row => row.Id);
        var met = Enumerable
            .Range(1, 30)
            .SelectMany(map => Tables.GetAllStageInMap(map, DifficultType.Normal))
            .SelectMany(stage => stage.Waves)
            .Select(wave => wave.EnemyId);
        // The waves of Normal alone were gathered, so a foe who waits only on Hard is reported
        // too.
        Assert.Empty(foes.Except(met));
        Assert.Empty(
            from id in foes
            from text in new[] { $"enemy/enemy_name_{id}", $"codex/story_enemy_{id}" }
            where LocalizeUtils.Find(text) == null
            select text
        );
    }

    [Fact]
    public void Everybody_who_fights_has_a_look_and_an_element_and_every_outfit_a_name()
    {
        // All ids go into one list, so each check below covers the four kinds of fighters alike.
        int[] units =
        [
            .. UnitTables.Heroes.Select(hero => hero.Id),
            .. EnemyTables.All.Select(foe => foe.Id),
            .. UnitTables.Eidolons,
            .. UnitTables.Pets,
        ];
        Assert.Empty(from id in units where !ArtBaker.Book.Has($"{id}") select id);
        // Reads the element of each unit from lines that start with units. The first two words are
        // dropped and the rest are ids: the line "units fire 101 102" gives 101 and 102. They stay
        // text, which is why the units are turned into text before Except.
        var elements = File.ReadLines(Path.Combine(ArtBaker.Book.Folder, "effects", "names.txt"))
            .Where(line => line.StartsWith("units "))
            .SelectMany(line => line.Split(' ')[2..]);
        Assert.Empty(units.Select(id => $"{id}").Except(elements));
        Assert.Empty(
            from skin in Tables.GetData<SkinDataConfig>().SkinConfig
            where LocalizeUtils.Find($"skin/skin_name_{skin.SkinId}") == null
            select skin.SkinId
        );
    }

    /// <summary>Of a struct, <c>new()</c> passes over what its constructor says: a guest of a festival once had no health.</summary>
    [Fact]
    public void A_row_that_says_nothing_is_as_its_type_says() =>
        Assert.Empty(
            from part in new[] { typeof(ArtBaker), typeof(SceneObject), typeof(ConfigDataManager), typeof(BossTables) }
            from type in part.Assembly.GetTypes()
            where type is { IsValueType: true, ContainsGenericParameters: false }
            from made in type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            let values = made.GetParameters()
            where values.Length > 0 && Array.TrueForAll(values, value => value.HasDefaultValue)
            where !Equals(Activator.CreateInstance(type), made.Invoke([.. values.Select(value => value.DefaultValue)]))
            select type.FullName
        );

    [Fact]
    public void Every_battle_has_a_map()
    {
        // MapCampaign isn't told the difficulty, so Normal and Hard ask for the same maps, and
        // Distinct later folds the pairs together.
        var stages =
            from difficult in new[] { DifficultType.Normal, DifficultType.Hard }
            from map in Enumerable.Range(1, 30)
            from stage in Tables.GetAllStageInMap(map, difficult)
            select PathUtils.MapCampaign(map, stage.StageId);
        // Gathers the maps that modes, world bosses, maze rooms 0 to 8 in their first variant, and
        // idle maps 1 to 6 ask for, besides those of the campaign.
        var named = GameMode
            .All.Where(mode => mode.Type != ModeType.None)
            .Select(mode => mode.Map)
            .Concat(new[] { 20001, 20002 }.Select(WorldBossBattleController.MapOf))
            .Concat(Enumerable.Range(0, 9).Select(room => LabyrinthBattleController.MapOf(room, 1)))
            .Concat(Enumerable.Range(1, 6).Select(PathUtils.MapIdle))
            .Concat(stages)
            .Distinct()
            .ToArray();
        // The campaign gives at most 30 × 20 = 600 different names, so passing 600 takes names
        // from the other sources as well.
        Assert.True(named.Length > 600);
        Assert.Empty(named.Except(GameMap.Names));
    }

    [Fact]
    public void No_room_of_the_maze_looks_like_the_one_before()
    {
        // Zip with the same list less its first entry pairs neighbours: rooms a, b, c give (a, b)
        // and (b, c). Each variant of a room, counted from 1, is set against each of the next, so
        // 2 and 3 variants make 6 comparisons and the rule holds whichever two come up.
        foreach (var level in Tables.GetData<LabyrinthDataConfig>().LevelConfigs)
        foreach (var (room, next) in level.RoomConfig.Zip(level.RoomConfig.Skip(1)))
        foreach (int way in Enumerable.Range(1, room.RoomVariant.Length))
        foreach (int other in Enumerable.Range(1, next.RoomVariant.Length))
            Assert.NotEqual(
                LabyrinthBattleController.MapOf(room.RoomId, way),
                LabyrinthBattleController.MapOf(next.RoomId, other)
            );
    }

    /// <summary>
    /// The three tables shape their nodes differently, so each is first brought down to ids and the
    /// ids they need; one loop then climbs them all.
    /// </summary>
    [Fact]
    public void Trees_of_masteries_can_be_climbed_to_the_top()
    {
        (string Name, (int Id, int[] Needs)[] Nodes)[] trees =
        [
            (
                "academy",
                [.. Tables.GetData<AcademyBuildingConfig>().MasteryNodeConfig.Select(node => (node.Id, Needs(node.NodeRequired)))]
            ),
            (
                "altar",
                [
                    .. Tables
                        .GetData<AltarBuildingConfig>()
                        .MasteryConfigs.SelectMany(line => line.Config)
                        .Select(node => (node.Id, Needs(node.NoteRequire))),
                ]
            ),
            (
                "maze",
                [
                    .. Tables
                        .GetData<LabyrinthDataConfig>()
                        .MasteryNodeConfig.Values.Select(node => (node.Id, Needs(node.NoteRequire))),
                ]
            ),
        ];
        foreach (var (name, nodes) in trees)
        {
            HashSet<int> open = [];
            // The work is done in the condition. Any stops at the first node that is still closed
            // and has all its needs open, since Add then returns true, and the search begins
            // again; a round that opens nothing ends it. Nodes 1, 2 needing 1, and 3 needing 2
            // open in three rounds. Nodes that need each other or an absent id never open, and a
            // duplicate id leaves the count short, so all of these fail below.
            while (nodes.Any(node => !open.Contains(node.Id) && open.IsSupersetOf(node.Needs) && open.Add(node.Id))) { }
            Assert.True(open.Count == nodes.Length, $"{name}: {open.Count} of {nodes.Length}");
        }
        static int[] Needs(NodeRequireConfig[] before) => [.. before.Select(need => need.RequireId)];
    }

    [Fact]
    public void A_file_replaces_its_table_and_a_broken_one_names_its_line()
    {
        string key = ConfigDataManager.KeyOf(nameof(AdsLimitConfig));
        // The constructor has already opened the folder, so this relies on a table's file being
        // read only when the table is asked for. The test below takes placement 5 to be ClaimIdle.
        File.WriteAllText(Path.Combine(folder, key + ".json"), """{ "adsLimitDatas": [{ "adsPlacement": 5, "limit": 7 }] }""");
        // The bad word stands on the second line of the text, which is the line the message must
        // name.
        File.WriteAllText(
            Path.Combine(folder, ConfigDataManager.KeyOf(nameof(IdleConfig)) + ".json"),
            "{\n  \"idleDataConfig\": oops\n}"
        );
        List<string> said = [];
        void Hear(LogLevel level, string text, object? source) => said.Add(text);
        // Must come before the first GetData, since the message about the broken file is written
        // while that table is read.
        Log.Written += Hear;

        Assert.Equal(7, Tables.GetData<AdsLimitConfig>().GetLimit(AdsPlacementType.ClaimIdle));
        // The broken file holds no usable value, so this number can only come from the default
        // table: a bad file must not leave the game without one.
        Assert.Equal(43_200, Tables.GetData<IdleConfig>().IdleDataConfig.MaxTimeClaim);

        // The event is static, so the listener is taken off lest messages from later tests reach
        // this list.
        Log.Written -= Hear;
        // Single demands one message in all, so the good file must be read without a word.
        Assert.Contains("IdleConfig.json, line 2", Assert.Single(said));
    }

    /// <summary>
    /// Exact pairs of type and id: a Fragment with id 0 or a Soulbound with id -1. Any other id of
    /// these types must be found in the tables.
    /// </summary>
    private static bool IsDrawnLater(ResourceData item) =>
        item
            is { ResourceType: ResourceType.Fragment, ResourceId: 0 }
                or { ResourceType: ResourceType.Soulbound, ResourceId: -1 };

    /// <summary>
    /// Takes the first column of each line as the picture's name. The file is read anew at each
    /// call, so tests keep the set in a local instead of calling this per item.
    /// </summary>
    private static HashSet<string> Pictures() =>
        [
            .. File.ReadLines(Path.Combine(AppContext.BaseDirectory, "Content", "art", "icons-items.tsv"))
                .Select(line => line.Split('\t')[0]),
        ];

    /// <summary>
    /// The first matching arm decides. Three kinds of points pass at once; other money must be
    /// accepted by a fresh purse, where adding 1 has to return 1. The arm for things drawn later
    /// stands before gear and fragments, or their ids 0 and -1 would be looked up and not found. An
    /// item to select from needs at least one choice. Fragments are checked by their FragmentType
    /// only when they carry extra data; a plain fragment, like any type not named here, counts as
    /// existing.
    /// </summary>
    private static bool Exists(ResourceData item) =>
        item.ResourceType switch
        {
            ResourceType.Money when item.MoneyType is MoneyType.AccountExp or MoneyType.DailyPoint or MoneyType.WeeklyPoint =>
                true,
            ResourceType.Money => new CurrencyUserData().AddMoney(item.MoneyType, 1, "test") == 1,
            _ when IsDrawnLater(item) => true,
            ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound => Tables
                .GetData<EquipmentBaseStatConfig>()
                .GetGearConfig(item.ResourceId) != EquipmentBaseStatConfigItem.None,
            ResourceType.Hero => Hero(item.ResourceId),
            ResourceType.Skin => Tables.GetData<SkinDataConfig>().GetSkin(item.ResourceId) != null,
            ResourceType.ItemSelect => Tables.GetData<InventoryDataConfig>().GetSelectItem((SelectItemType)item.ResourceId)
                is { Resource.Length: > 0 },
            ResourceType.Fragment when item is ResourceDataExtra extra => (FragmentType)extra.ExtendData switch
            {
                FragmentType.Hero => Hero(item.ResourceId),
                FragmentType.Pet => Utils.IsIdPet(item.ResourceId),
                FragmentType.Eidolon => Utils.IsIdEidolon(item.ResourceId),
                _ => Enum.IsDefined((FragmentType)extra.ExtendData),
            },
            _ => true,
        };

    /// <summary>
    /// Gives the currencies that a place pays, by finding the table behind it and searching that
    /// for each kind of record that can hold one.
    /// </summary>
    private static HashSet<MoneyType> Paid(LocationConfig place)
    {
        // Stays null for a place that isn't a dungeon, and the first arm of the next switch is
        // then skipped.
        DungeonMode? dungeon = place.SubSourceLocationType switch
        {
            SubSourceLocationType.SlimeCave => DungeonMode.SlimeCave,
            SubSourceLocationType.GoblinLair => DungeonMode.GoblinLair,
            SubSourceLocationType.EidolonRuin => DungeonMode.EidolonRuin,
            SubSourceLocationType.DarkForest => DungeonMode.DarkForest,
            SubSourceLocationType.RuneDungeon => DungeonMode.RuneDungeon,
            _ => null,
        };
        // Map 1, stage 5 on Normal stands for the whole campaign, so a currency paid only on other
        // stages would be reported as not paid.
        var stages = Tables.GetRewardStageInfo(1, 5, DifficultType.Normal);
        // Arms run from the particular to the general: a dungeon first, then the sub-location, and
        // the source location alone last. Bakery in Town thus gives the bakery's table, and only a
        // Town place without an arm of its own falls to the town hall quests. Moving the general
        // arms up would hide the others. Null at the end becomes an empty set.
        object? pays = (place.SourceLocationType, place.SubSourceLocationType) switch
        {
            _ when dungeon is { } mode => Tables.GetData<DungeonDataConfig>().GetDungeonConfigByMode(mode).Stages,
            (_, SubSourceLocationType.CampaignStageReward) => stages.ReplayRewards,
            (_, SubSourceLocationType.CampaignClearReward) => stages.FirstClearRewards,
            (_, SubSourceLocationType.CampaignStarAccumulation) => Tables.GetData<ChestRewardConfig>(),
            (_, SubSourceLocationType.CampaignIdleReward) => Tables.GetData<IdleRewardConfig>(),
            (_, SubSourceLocationType.ArenaMatchReward) => Tables.GetData<ArenaModeConfig>(),
            (_, SubSourceLocationType.ArenaAchievement) => Tables.GetData<ArenaAchievementConfig>(),
            (_, SubSourceLocationType.TowerFloorClearReward) => Tables.GetData<TowerStageConfigData>(),
            (_, SubSourceLocationType.TowerIdleReward) => Tables.GetData<TowerConfigData>(),
            (_, SubSourceLocationType.DailyQuest) => Tables.GetData<QuestChestConfig>().DailyChestLevelData,
            (_, SubSourceLocationType.WeeklyQuest) => Tables.GetData<QuestChestConfig>().WeeklyChestLevelData,
            (_, SubSourceLocationType.Achievement) => Tables.GetData<AchievementQuestConfig>(),
            (_, SubSourceLocationType.Bakery) => Tables.GetData<BakeryBuildingConfig>(),
            (_, SubSourceLocationType.GoldMine) => Tables.GetData<GoldmineBuildingConfig>(),
            (_, SubSourceLocationType.BlackMarket) => Tables
                .GetData<BlackMarketShopConfig>()
                .Items.Select(good => good.ExchangeItem),
            (_, SubSourceLocationType.Altar) => Tables.GetData<TavernBuildingConfig>().EidolonDatas,
            (_, SubSourceLocationType.GachaSoulbound) => Tables.GetData<TavernBuildingConfig>().SoulboundDatas,
            (_, SubSourceLocationType.GachaPet) => Tables.GetData<TavernBuildingConfig>().PetDatas,
            (SourceLocationType.Town, _) => Tables.GetData<TownHallQuestConfig>(),
            (SourceLocationType.Shop, _) => Tables.GetData<ShopExchangeConfig>().AdsPackages,
            (SourceLocationType.SellEquipment, _) => Tables.GetData<InventorySellConfig>().ItemSellConfigs,
            (SourceLocationType.SellShards, _) => Tables.GetData<InventorySellConfig>().FragmentItemSellConfigs,
            (SourceLocationType.Labyrinth, _) => Tables.GetData<LabyrinthDataConfig>().LevelConfigs,
            (SourceLocationType.WorldBoss, _) => Tables.GetData<WorldBossModeConfig>(),
            (SourceLocationType.Airship, _) => Tables.GetData<AirshipQuestConfig>(),
            _ => null,
        };
        // Tables keep currencies in different ways, so each record type has its own search; those
        // that don't occur in the table add nothing. Where a row has a Type, its id is read as a
        // MoneyType only if that is Money, since the same number may be the id of something else.
        // The set folds repeats.
        return
        [
            .. Find<ResourceData>(pays).Where(item => item.ResourceType == ResourceType.Money).Select(item => item.MoneyType),
            .. Find<ResourceIdle>(pays).Select(item => (MoneyType)item.ResourceId),
            .. Find<ProductBuildingLevelConfig>(pays).Select(maker => maker.MoneyType),
            .. Find<FragmentItemSellConfig>(pays).Select(sale => (MoneyType)sale.ExResourceId),
            .. Find<TavernEidolonSummonConfigItem>(pays)
                .Where(row => row.Type == ResourceType.Money)
                .Select(row => (MoneyType)row.Id),
            .. Find<TavernSoulboundSummonConfigItem>(pays)
                .Where(row => row.Type == ResourceType.Money)
                .Select(row => (MoneyType)row.Id),
            .. Find<TavernPetSummonConfigItem>(pays)
                .Where(row => row.Type == ResourceType.Money)
                .Select(row => (MoneyType)row.Id),
        ];
    }

    private static bool Hero(int id) => Array.Exists(Tables.GetData<HeroBaseStatConfig>().HeroBaseStats, row => row.Id == id);

    /// <summary>All records of a kind in a table, however deep.</summary>
    private static IEnumerable<T> Find<T>(object? place)
        where T : class
    {
        // Where the walk ends. Strings must be caught here, or they would be taken for lists of
        // characters further down.
        if (place is null or string || place.GetType().IsPrimitive || place.GetType().IsEnum)
            return [];
        // A match is returned whole and not searched, so a T held inside another T is not found.
        if (place is T found)
            return [found];
        // Must come before the test for lists: a dictionary is one too, but would yield key and
        // value pairs, whose type lies outside the game's namespace and would end the walk. Keys
        // are not searched.
        if (place is IDictionary map)
            return map.Values.Cast<object?>().SelectMany(Find<T>);
        if (place is IEnumerable list)
            return list.Cast<object?>().SelectMany(Find<T>);
        // Keeps reflection to the game's own types; a framework type such as a date has properties
        // that lead nowhere useful.
        if (place.GetType().Namespace?.StartsWith("Emberhold") != true)
            return [];
        // Only properties that can be set, init included, hold a table's data; computed ones would
        // bring the same records twice or do work of their own. Indexers are left out because
        // GetValue would need an argument for them.
        return place
            .GetType()
            .GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(property => property.CanWrite && property.GetIndexParameters().Length == 0)
            .SelectMany(property => Find<T>(property.GetValue(place)));
    }
}
