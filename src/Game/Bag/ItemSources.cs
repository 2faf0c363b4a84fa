/*
 * Turns a currency into the places that give it, and each place into an icon, a name and a route.
 * Callers begin with Of, then pass each LocationConfig to SignOf for display and to Way for the
 * button, as ItemDetailCommonModal does. SignOf and Way switch over SourceLocationType separately,
 * so a new place needs an arm in both: without one the sign is two empty strings and the way is
 * null, which draws no button. Way only builds a delegate; DirectionGoTo is called when that
 * delegate is invoked, so listing places moves nobody.
 */
using Emberhold.App;
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Modes.Arena;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Town;
using Emberhold.Town.Stalls;
using Emberhold.Town.Summoning;

namespace Emberhold.Bag;

/// <summary>Where currencies come from, and how to get there.</summary>
public static class ItemSources
{
    /// <summary>
    /// Takes the first entry in SourceItems whose ResourceType is this currency and returns its
    /// LocationConfigs in the order of the table, which is also the order of the cards on screen. A
    /// currency without an entry, or an entry without LocationConfigs, gives an empty array and not
    /// null, so callers can read Length at once. Should two entries name the same currency, the
    /// later one is passed over. The array is handed on from the config with no copy made here, so
    /// callers should only read it.
    /// </summary>
    public static LocationConfig[] Of(MoneyType money) =>
        Tables
            .GetData<SourceLocationDataConfig>()
            .SourceItems.FirstOrDefault(source => source.ResourceType == money)
            ?.LocationConfigs
        ?? [];

    /// <summary>What stands on the way to a place. A house of the town shows which one it is.</summary>
    public static (string Icon, string Name) SignOf(LocationConfig place) =>
        place.SourceLocationType switch
        {
            SourceLocationType.Campaign => ("campaign", "town/name_btn_campaign"),
            SourceLocationType.Arena => ("laurel-swords", "building/feature_name_15"),
            SourceLocationType.Tower => ("candle-tower", "building/feature_name_31"),
            SourceLocationType.Checkin => ("check-in", "town/name_btn_check_in"),
            SourceLocationType.Quest => ("quest", "town/name_btn_quest"),
            SourceLocationType.Dungeon => ($"DungeonMode/{place.SubSourceLocationType}", "building/feature_name_32"),
            SourceLocationType.Town => (HouseOf(place.SubSourceLocationType)?.Icon ?? "town", "town/name_btn_town"),
            SourceLocationType.Shop => ("shop", "button/btn_shop"),
            SourceLocationType.SellEquipment => ("bag", "items/source_main_title_9"),
            SourceLocationType.SellShards => ("bag", "items/source_main_title_15"),
            SourceLocationType.Tavern => ("tavern", "town/building_name_2"),
            SourceLocationType.PetTree => ("pet-tree", "town/building_name_7"),
            SourceLocationType.Labyrinth => ("maze", "building/feature_name_34"),
            SourceLocationType.WorldBoss => ("mountain-boss", "building/feature_name_33"),
            SourceLocationType.Airship => ("airship", "town/building_name_9"),
            _ => ("", ""),
        };

    /// <summary>The way to a place; null when there is none. Checks that refuse say why before anything closes.</summary>
    public static Func<Task>? Way(LocationConfig place, MoneyType money) =>
        (place.SourceLocationType, place.SubSourceLocationType) switch
        {
            (SourceLocationType.Campaign, SubSourceLocationType.CampaignIdleReward) => () =>
                DirectionGoTo.GotoCampaign(CampaignCallbackType.None),
            (SourceLocationType.Campaign, _) => () => DirectionGoTo.GotoCampaign(CampaignCallbackType.GoSelectStage),
            (SourceLocationType.Arena, var sub) => () =>
                DirectionGoTo.Open(FeatureType.Arena, TabHomeIds.ShadowRealm, () => ArenaModal.Open(
                        tab: sub switch
                        {
                            SubSourceLocationType.ArenaShop => 1,
                            SubSourceLocationType.ArenaAchievement => 2,
                            _ => 0,
                        }
                    )),
            (SourceLocationType.Tower, _) => () =>
                DirectionGoTo.Open(FeatureType.TowerOfDarkness, TabHomeIds.ShadowRealm, ScreenIds.tower_main_modal),
            (SourceLocationType.Checkin, _) => () =>
                DirectionGoTo.Open(FeatureType.Checkin, TabHomeIds.Town, ScreenIds.daily_checkin_modal),
            (
                SourceLocationType.Quest,
                >= SubSourceLocationType.DailyQuest
                    and <= SubSourceLocationType.Achievement
                    and var quest
            ) => () =>
                DirectionGoTo.Open(FeatureType.None, TabHomeIds.Town, () =>
                    DailyWeeklyQuestModal.Open((TabQuestIds)(quest - SubSourceLocationType.DailyQuest))
                ),
            (SourceLocationType.Dungeon, var dungeon) => () =>
                DirectionGoTo.GotoDungeonMode(
                    dungeon switch
                    {
                        SubSourceLocationType.SlimeCave => DungeonMode.SlimeCave,
                        SubSourceLocationType.GoblinLair => DungeonMode.GoblinLair,
                        SubSourceLocationType.EidolonRuin => DungeonMode.EidolonRuin,
                        SubSourceLocationType.DarkForest => DungeonMode.DarkForest,
                        SubSourceLocationType.RuneDungeon => DungeonMode.RuneDungeon,
                        _ => DungeonMode.None,
                    }
                ),
            (SourceLocationType.Town, SubSourceLocationType.Altar) when money == MoneyType.AncientStone => () =>
                DirectionGoTo.GoTo(new SummonCall(SummonType.Eidolon).Place),
            (SourceLocationType.Town, SubSourceLocationType.BlackMarket) => () => DirectionGoTo.GoTo(BlackMarket.Place),
            (SourceLocationType.Town, var sub) when HouseOf(sub) is { } house => () =>
                DirectionGoTo.GoTo(new(TabHomeIds.Town, house.Type)),
            (SourceLocationType.Shop, _) => () =>
                DirectionGoTo.Open(FeatureType.None, TabHomeIds.Town, () => ShopModal.Open(ShopModal.BundlesTab, "ads")),
            (SourceLocationType.SellEquipment, _) => () =>
                DirectionGoTo.Open(FeatureType.None, TabHomeIds.Town, () => InventoryModal.Open(InventoryModal.Gear)),
            (SourceLocationType.SellShards, _) => () =>
                DirectionGoTo.Open(FeatureType.None, TabHomeIds.Town, () => InventoryModal.Open(InventoryModal.Shards)),
            (SourceLocationType.Tavern, SubSourceLocationType.GachaSoulbound) => () =>
                DirectionGoTo.GoTo(new SummonCall(SummonType.Soulbound).Place),
            (SourceLocationType.PetTree, SubSourceLocationType.GachaPet) => () =>
                DirectionGoTo.GoTo(new SummonCall(SummonType.Pet).Place),
            (SourceLocationType.Labyrinth, _) => () =>
                DirectionGoTo.Open(FeatureType.Labyrinth, TabHomeIds.ShadowRealm, ScreenIds.labyrinth_modal),
            (SourceLocationType.WorldBoss, _) => () =>
                DirectionGoTo.Open(FeatureType.RailBoss, TabHomeIds.ShadowRealm, ScreenIds.world_boss_modal),
            (SourceLocationType.Airship, _) => () => DirectionGoTo.GoTo(new(TabHomeIds.Town, TypeBuilding.Airship)),
            _ => null,
        };

    /// <summary>
    /// Gives the first house whose Source equals this value, or null when no house has it. SignOf
    /// answers null with the plain town icon. In Way the guard fails instead, and as no later arm
    /// takes SourceLocationType.Town, the place ends up without a route. The Altar and BlackMarket
    /// arms must stay above the one that calls this, because they lead to places of their own and a
    /// house with the same Source would otherwise win. The Altar arm holds only for AncientStone;
    /// with any other currency the Altar comes down to this lookup.
    /// </summary>
    private static House? HouseOf(SubSourceLocationType source) => Array.Find(House.All, house => house.Source == source);
}
