/*
 * Checks wearing, enhancing, promoting and unpacking gear against small tables whose numbers can
 * be worked out by hand. The constructor installs those tables and gives two heroes, 10,000 gold
 * and 100 gear stones; single tests then replace a table where they need other numbers. `Make`
 * puts an item with a chosen main stat into the bag, and `Team` stores a formation with a planted
 * power. The tests call `Wardrobe`, `GearWork`, `ItemUses` or the bag, then read the same player
 * data back, so amounts left in the purse always count from the constructor's gifts.
 */
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Teams;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class GearTests : PlayerTests
{
    private const int Ring = 500401,
        Rune = 600101;

    public GearTests()
    {
        // The ring and the rune are added to the rows already there, since `Set` replaces the
        // whole table and the sword and relic still need theirs.
        Tables.Set(
            new EquipmentBaseStatConfig
            {
                ItemEquipments =
                [
                    .. Tables.GetData<EquipmentBaseStatConfig>().ItemEquipments,
                    new(
                        new(Ring, EquipmentRarity.Legendary, EquipmentType.Ring),
                        new(StatType.Armor, 10, 10, StatModifyType.BaseBonus),
                        1,
                        5
                    ),
                    new(
                        new(Rune, EquipmentRarity.Ultimate, EquipmentType.Rune),
                        new(StatType.Health, 10, 10, StatModifyType.BaseBonus),
                        1,
                        5
                    ),
                ],
            }
        );
        Tables.Set(FeatureTables.Sales());
        // Ten percent off the smith's gold prices: 999 becomes 899 and 100 becomes 90 in the tests
        // below. Gear stones aren't reduced.
        Tables.Set(new BlacksmithBuildingConfig { BlacksmithLevelConfigs = [new(0, 10)] });
        // The first step costs 999 gold and 7 stones, has no chance of success at first and adds
        // 100 to the bonus when it fails, which makes the second try certain.
        Tables.Set(
            new EquipmentEnhanceConfig
            {
                EquipmentEnhanceItems = [new(EquipmentRarity.Legendary, [new(1, 999, 7, 0, 100), new(2, 0, 0, 0, 0)])],
            }
        );
        Tables.Set(new EquipmentPromoteConfig { EquipmentPromoteItems = [new(EquipmentRarity.Legendary, [new(1, 100, 1)])] });
        RewardUtils.AddRewards(
            [
                new(ResourceType.Hero, Legend, 1),
                new(ResourceType.Hero, Rare, 1),
                new(MoneyType.Gold, 10_000),
                new(MoneyType.GearStone, 100),
            ],
            "test"
        );
    }

    private static InventoryUserData Bag => Player.InventoryUserData;
    private static HeroItem Hero => Bag.GetHero(Legend)!;

    [Fact]
    public void The_smith_takes_off_what_he_promises_to_the_last_coin()
    {
        // Three percent off 2,890,000 is 86,700, which leaves exactly 2,803,300. With a price this
        // large, a discount computed too coarsely would be off by whole coins.
        Tables.Set(new BlacksmithBuildingConfig { BlacksmithLevelConfigs = [new(0, 3)] });
        Tables.Set(
            new EquipmentEnhanceConfig { EquipmentEnhanceItems = [new(EquipmentRarity.Legendary, [new(1, 2_890_000, 0, 0, 0)])] }
        );
        Assert.Equal(2_803_300, GearWork.NextLevel(Make(Sword, 1))!.GoldCost);
    }

    /// <summary>
    /// The sword of 900 is the best but belongs to the other hero, so the free one of 100 is chosen
    /// and the owner keeps his. The ring goes to the third place of `Gears`, the relic to
    /// `MythicId`.
    /// </summary>
    [Fact]
    public void The_best_that_nobody_wears_is_put_on()
    {
        var (weak, worn, strong) = (Make(Sword, 50), Make(Sword, 900), Make(Sword, 100));
        var (ring, rune, relic) = (Make(Ring, 10), Make(Rune, 10), Make(Relic, 10));
        Wardrobe.Wear(Rare, worn);
        // One step below the level at which runes may be worn, so the rune stays in the bag until
        // `LevelPromote` is raised further down.
        Hero.LevelPromote = ConfigStatic.HERO_RUNE_EQUIP_LEVEL - 1;

        Assert.True(Wardrobe.WearBest(Hero));
        Assert.Equal([strong.ID, 0, ring.ID, 0], Hero.Gears);
        Assert.Equal((relic.ID, 0, Rare), (Hero.MythicId, Hero.Runes[0], worn.IDOwner));

        // As strong as the sword already worn. Equal is not better, so nothing is exchanged and
        // `WearBest` answers false.
        Make(Sword, 100);
        // Great, but not for this hero.
        Make(Ring, 9000).MainStat.BuffClass = UnitClass.Supporter;
        Assert.False(Wardrobe.WearBest(Hero));

        Assert.False(Wardrobe.HasBetter(Hero));
        Hero.LevelPromote++;
        Assert.True(Wardrobe.HasBetter(Hero));
        Assert.True(Wardrobe.WearBest(Hero));
        Assert.Equal([rune.ID, 0, 0, 0], Hero.Runes);

        Wardrobe.TakeAllOff(Hero);
        Assert.All([weak, strong, ring, rune, relic], item => Assert.True(item.IsItemFree()));
    }

    /// <summary>Runes of one kind bring something together, but not everything.</summary>
    [Fact]
    public void The_best_runes_never_make_a_hero_weaker()
    {
        const int first = 600200;
        Tables.Set(
            new EquipmentBaseStatConfig
            {
                ItemEquipments =
                [
                    .. Tables.GetData<EquipmentBaseStatConfig>().ItemEquipments,
                    .. Enumerable
                        .Range(0, 5)
                        .Select(set => new EquipmentBaseStatConfigItem(
                            new(first + set, EquipmentRarity.Ultimate, EquipmentType.Rune, SetId: set + 1),
                            new(StatType.Health, 10, 10, StatModifyType.BaseBonus),
                            1,
                            5
                        )),
                ],
            }
        );
        // Only the first of the five sets has a bonus, and only with four pieces. The runes of the
        // other sets bring nothing beyond their main stat.
        Tables.Set(
            new EquipmentSetConfig
            {
                Sets = [new(1, [first], [new(4, 0, 500, SetBuffType.Stat, StatType.Health, StatModifyType.BaseBonus)])],
            }
        );
        Hero.LevelPromote = ConfigStatic.HERO_RUNE_EQUIP_LEVEL;
        // Four runes from four different sets, so that none of their strength comes from wearing
        // them together.
        GearItem[] great = [.. Enumerable.Range(1, 4).Select(set => Make(first + set, 5000))];
        Assert.True(Wardrobe.WearBest(Hero));
        int power = new HeroDataModel(Hero).GetCombatPower();
        GearItem[] plain = [.. Enumerable.Range(0, 4).Select(_ => Make(first, 100))];
        // Four plain runes would complete the set but give up 4900 health each, far more than the
        // bonus of 500 returns. The hero has to keep what he wears.
        Assert.False(Wardrobe.WearBest(Hero));
        Assert.Equal(power, new HeroDataModel(Hero).GetCombatPower());

        // A little weaker each, and stronger together.
        foreach (var rune in plain)
            rune.MainStat.Value = 4900;
        // At 4900 against 5000 the four plain runes lose 400 in all, and the set's 500 outweighs
        // that. Comparing rune by rune would never find this, since each single exchange looks
        // like a loss.
        Assert.True(Wardrobe.WearBest(Hero));
        Assert.Equal(plain.Select(rune => rune.ID), Hero.Runes);
        Assert.True(new HeroDataModel(Hero).GetCombatPower() > power);
        Assert.All(great, rune => Assert.True(rune.IsItemFree()));

        // When two of them are enough for that, two of the great ones find a place beside them.
        Tables.Set(
            new EquipmentSetConfig
            {
                Sets = [new(1, [first], [new(2, 0, 500, SetBuffType.Stat, StatType.Health, StatModifyType.BaseBonus)])],
            }
        );
        // Undressed first, so the choice is made from all eight runes. Two plain ones already earn
        // the bonus, and the other two places are worth more with 5000 than with 4900.
        Wardrobe.TakeAllOff(Hero);
        Assert.True(Wardrobe.WearBest(Hero));
        Assert.Equal(2, great.Count(rune => !rune.IsItemFree()));
        // A second call finds nothing to improve, so the choice doesn't swing between equally good
        // sets.
        Assert.False(Wardrobe.WearBest(Hero));
    }

    [Fact]
    public void What_moves_to_another_hero_makes_both_teams_know()
    {
        var ring = Make(Ring, 500);
        var (from, to) = (Team(FormationType.Campaign, Rare), Team(FormationType.ArenaDefense, Legend));
        Wardrobe.Wear(Rare, ring);
        Assert.True(from.Power > 0);

        // The ring is still on the other hero. Wearing it here has to take it off there, change
        // its owner and bring the power of both formations up to date.
        Wardrobe.Wear(Legend, ring);
        Assert.Equal((0, ring.ID, Legend), (Bag.GetHero(Rare)!.Gears[2], Hero.Gears[2], ring.IDOwner));
        // The campaign team consists of the hero who has just lost the ring and now comes to 0, so
        // a power left over from before would be noticed.
        Assert.Equal(0, from.Power);
        Assert.True(to.Power > 0);
    }

    [Fact]
    public void A_failed_blow_makes_the_next_one_sure()
    {
        var sword = Make(Sword, 50);
        Assert.False(GearWork.Enhance(sword, out _));
        Assert.Equal(
            (0, 100f, 10_000 - 899, 93),
            (
                sword.Level,
                sword.EnhanceBonus,
                Player.CurrencyRoamingData.Gold,
                Player.CurrencyRoamingData.GetMoney(MoneyType.GearStone)
            )
        );
        // The bonus of 100 from the failure carries this try, and is used up by it. The level
        // rises by one and the main stat from 50 to 51.
        Assert.True(GearWork.Enhance(sword, out _));
        Assert.Equal((1, 0f, 51f), (sword.Level, sword.EnhanceBonus, sword.MainStat.Value));
    }

    /// <summary>
    /// Locked items, worn items and the sword itself are no material, even if passed in directly.
    /// `Promote` returns null when it succeeds and a reason when it refuses.
    /// </summary>
    [Fact]
    public void A_star_takes_a_copy_that_is_free_and_unlocked()
    {
        var sword = Make(Sword, 50);
        var locked = Make(Sword, 60);
        var worn = Make(Sword, 70);
        var copy = Make(Sword, 80);
        locked.IsLock = true;
        Wardrobe.Wear(Legend, worn);
        Assert.Equal([copy], GearWork.Copies(sword));
        Assert.NotNull(GearWork.Promote(sword, [locked, worn, sword]));

        Assert.Null(GearWork.Promote(sword, [copy]));
        // Only 90 gold are gone, so the refused attempt before cost nothing. One star raises the
        // main stat from 50 to 55, and the copy is used up.
        Assert.Equal((1, 55f, 10_000 - 90), (sword.LevelPromote, sword.MainStat.Value, Player.CurrencyRoamingData.Gold));
        Assert.Null(Bag.GetGearItem(copy.ID));
    }

    /// <summary>
    /// Three boxes need three places and the empty bag has two, so one is lacking and none of the
    /// boxes is opened, not even the two that would fit. Asking for two then works and fills the
    /// bag.
    /// </summary>
    [Fact]
    public void Boxes_stay_closed_while_the_bag_has_no_room()
    {
        RewardUtils.AddReward(new(MoneyType.LegendEquipmentRandom, 5), "test");
        Bag.CapacityItems = 2;
        Assert.Null(ItemUses.Open(MoneyType.LegendEquipmentRandom, 3, out var why));
        Assert.Equal(1, why?.Room);
        Assert.Equal(5, Player.CurrencyRoamingData.GetMoney(MoneyType.LegendEquipmentRandom));

        Assert.Equal(2, ItemUses.Open(MoneyType.LegendEquipmentRandom, 2, out _)!.Count);
        Assert.Equal((3, 2), (Player.CurrencyRoamingData.GetMoney(MoneyType.LegendEquipmentRandom), Bag.GetNumberGear()));
    }

    [Fact]
    public void All_places_that_a_full_bag_lacks_are_sold_at_once()
    {
        // Places are sold in lots of 10 for 50 gems each, up to a capacity of 100.
        Tables.Set(new InventorySellConfig { CapacityConfig = [new(new ResourceData(MoneyType.Gem, 50), 10, 0, 100)] });
        (Bag.CapacityItems, Player.CurrencyRoamingData.Gem) = (40, 200);
        int missing = Bag.IfFull(63)!.Room;
        Assert.Equal(23, missing);
        // 23 places are rounded up to three lots: the capacity goes from 40 to 70 and the gems
        // from 200 to 50.
        Assert.Null(Bag.BuyPlaces(missing));
        Assert.Equal((70, 50, null), (Bag.CapacityItems, Player.CurrencyRoamingData.Gem, Bag.IfFull(63)));
        // Eleven places take two lots, 100 gems, and only 50 are left.
        Assert.NotNull(Bag.BuyPlaces(11));
        // There aren't as many to be had.
        Assert.Equal((null, 30), (Bag.MorePlaces(31), Bag.MorePlaces(30)?.Number));
    }

    [Fact]
    public void A_box_gives_what_was_picked_once_for_each()
    {
        RewardUtils.AddReward(new(ResourceType.ItemSelect, (int)SelectItemType.TEST, 3), "test");
        var given = ItemUses.Pick(SelectItemType.TEST, [new(ResourceType.Gear, Sword, 1), new(MoneyType.Gem, 200)], 3);
        // Both picks are given for each of the three boxes: three swords as separate entries and 3
        // × 200 gems as one, four entries together. No box is left for the next call.
        Assert.Equal((4, 3, 600), (given!.Count, Bag.GetNumberGear(), Player.CurrencyRoamingData.GetMoney(MoneyType.Gem)));
        Assert.Null(ItemUses.Pick(SelectItemType.TEST, [new(MoneyType.Gem, 200)], 1));
    }

    /// <summary>An item whose main stat is known.</summary>
    private static GearItem Make(int fullId, float value)
    {
        RewardUtils.AddReward(
            new(
                fullId switch
                {
                    Relic => ResourceType.Soulbound,
                    Rune => ResourceType.Rune,
                    _ => ResourceType.Gear,
                },
                fullId,
                1
            ),
            "test"
        );
        // Relies on the reward being appended at the end of the list, so it has to be fetched
        // before `SortingGearItem` is called, which comes after the new value is set.
        var item = Bag.GearItems[^1];
        item.MainStat.Value = value;
        Bag.SortingGearItem(item);
        return item;
    }

    private static FormationData Team(FormationType type, int heroId)
    {
        var team = new FormationData(heroId);
        Player.FormationUserData.UpdateFormationData(type, team);
        // Read back so that the planted 1000 lands on the object that the player data hand out,
        // which is the one the game updates.
        team = Player.FormationUserData.GetFormationData(type);
        team.Power = 1000;
        return team;
    }
}
