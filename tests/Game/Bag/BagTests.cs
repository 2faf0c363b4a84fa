/*
 * Checks what items bring when they are sold, which of them may be sold at all, and how the links
 * between heroes and their gear are put in order after loading. The tests fill the player's
 * inventory through RewardUtils and then bend single fields to get the case they need.
 */
using Emberhold.Bag;
using Emberhold.Content.Config;
using Emberhold.Gear;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class BagTests : PlayerTests
{
    public BagTests()
    {
        // xUnit makes a new instance for each test, so these tables are set before every one.
        Tables.Set(FeatureTables.Sales());
        Tables.Set(GrowthTables.HeroPromote());
    }

    [Fact]
    public void Items_sell_by_their_rarity()
    {
        Assert.Equal(
            new ResourceDataExtra(MoneyType.GearStone, 50),
            new InventoryData(new(ResourceType.Gear, 300101, 5)).RewardSell
        );
        // What has no price gives null and not a reward of zero.
        Assert.Null(new InventoryData(new(MoneyType.Bread, 5)).RewardSell);
    }

    [Fact]
    public void Heroes_and_items_agree_on_who_wears_what_after_loading()
    {
        RewardUtils.AddRewards(
            [
                new(ResourceType.Hero, Legend, 1),
                new(ResourceType.Hero, Rare, 1),
                .. Enumerable.Repeat(new ResourceData(ResourceType.Gear, Sword, 1), 3),
                new(ResourceType.Soulbound, Relic, 1),
            ],
            "test"
        );
        var bag = Player.InventoryUserData;
        var (rare, legend) = (bag.GetHero(Rare)!, bag.GetHero(Legend)!);
        var shared = bag.GearItems[0];
        var right = bag.GearItems[1];
        var forgotten = bag.GearItems[2];
        var relic = bag.GearItems[3];
        (rare.Gears[0], legend.Gears[0], shared.IDOwner) = (shared.ID, shared.ID, Rare);
        (legend.Runes[0], legend.Runes[1], right.IDOwner) = (999, right.ID, Legend);
        forgotten.IDOwner = Legend;
        (legend.MythicId, relic.IDOwner) = (relic.ID, Rare);

        // A link stays only if hero and item agree. The sword that two heroes wear comes off both,
        // 999 belongs to no item, one sword names a hero who doesn't wear it, and the relic names
        // another hero than its wearer. Only the rune slot that matches its owner is kept.
        Player.Complete();
        Assert.Equal(
            (0, 0, 0, 0, right.ID, 0),
            (rare.Gears[0], legend.Gears[0], legend.MythicId, legend.Runes[0], legend.Runes[1], shared.IDOwner)
        );
        Assert.Equal((Legend, 0, 0), (right.IDOwner, forgotten.IDOwner, relic.IDOwner));
    }

    [Fact]
    public void What_is_gone_worn_or_locked_is_not_paid_for()
    {
        RewardUtils.AddRewards(Enumerable.Repeat(new ResourceData(ResourceType.Gear, Sword, 1), 3), "test");
        GearItem[] swords = [.. Player.InventoryUserData.GearItems];
        (swords[1].IsLock, swords[2].IDOwner) = (true, Legend);
        // The order counts: the first sword sells once and is gone the second time, the next is
        // locked, the last is worn. So 50 is paid once and two swords remain.
        Assert.Equal([1, 0, 0, 0], new[] { 0, 0, 1, 2 }.Select(Sell));
        Assert.Equal(
            (50, 2),
            (Player.CurrencyRoamingData.GetMoney(MoneyType.GearStone), Player.InventoryUserData.GetNumberGear())
        );

        int Sell(int sword) => ItemUses.Sell([GearLooks.AsItem(swords[sword])], [new(MoneyType.GearStone, 50)], "test").Count;
    }

    [Fact]
    public void Only_shards_that_a_hero_no_longer_needs_are_sold()
    {
        var shards = new ResourceDataExtra(FragmentType.Hero, Legend, 310);
        Assert.Null(new InventoryData(shards).RewardSell);

        RewardUtils.AddReward(new(ResourceType.Hero, Legend, 1), "test");
        var cell = new InventoryData(shards);
        // With the hero owned, 300 of the 310 shards are held back and 10 can go. At exactly 300
        // nothing is left to sell.
        Assert.Equal((10, new(MoneyType.PremiumSoul, 10)), (cell.NumberSell, cell.RewardSell));
        Assert.Null(new InventoryData(shards with { ResourceNumber = 300 }).RewardSell);
    }
}
