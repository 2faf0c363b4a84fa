/*
 * Checks what InventoryData offers for an item when it is sold. The price comes from the sales
 * table, and for hero shards also from the promotion table and from whether the player owns the
 * hero. Both tables therefore have to be set in the constructor, before a cell is built.
 */
using Emberhold.Content.Config;
using Emberhold.Core;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class BagTests : PlayerTests
{
    public BagTests()
    {
        DataManager.ConfigData.Set(FeatureTables.Sales());
        DataManager.ConfigData.Set(GrowthTables.HeroPromote());
    }

    [Fact]
    public void Items_sell_by_their_rarity()
    {
        // The amount counts for the whole stack: five pieces bring 50, so one brings 10.
        Assert.Equal(new ResourceDataExtra(MoneyType.GearStone, 50), new InventoryData(new(ResourceType.Gear, 300101, 5)).RewardSell);
        Assert.Null(new InventoryData(new(MoneyType.Bread, 5)).RewardSell);
    }

    [Fact]
    public void Only_shards_that_a_hero_no_longer_needs_are_sold()
    {
        var shards = new ResourceDataExtra(FragmentType.Hero, Legend, 310);
        Assert.Null(new InventoryData(shards).RewardSell);

        // Owning the hero is what makes shards sellable at all.
        RewardUtils.AddReward(new(ResourceType.Hero, Legend, 1), "test");
        var cell = new InventoryData(shards);
        // Of 310 shards 300 are held back, so 10 can go; a stack of exactly 300 has nothing to
        // sell.
        Assert.Equal((10, new(MoneyType.PremiumSoul, 10)), (cell.NumberSell, cell.RewardSell));
        Assert.Null(new InventoryData(shards with { ResourceNumber = 300 }).RewardSell);
    }
}
