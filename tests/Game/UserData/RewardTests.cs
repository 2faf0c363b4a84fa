/*
 * Covers the ways in which rewards and prices reach the player: units and shards, purchases,
 * limits of amounts, summed gifts, level payouts and gear. Nearly everything goes through
 * RewardUtils and is then checked in the bag or the currencies of PlayerTests' account. The
 * recurring rule is that fifty shards stand for one unit: the first fifty unlock it and what is
 * left stays as shards. The amounts are chosen around that number and around the largest int.
 */
using Emberhold.Bag;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class RewardTests : PlayerTests
{
    private static InventoryUserData Bag => Player.InventoryUserData;

    [Theory]
    // An unowned unit is unlocked by the first; what is left over comes as shards. An owned one is worth 50 at least.
    [InlineData(ResourceType.Hero, Legend, 1, 0, 50)]
    [InlineData(ResourceType.Hero, Legend, 120, 70, 190)]
    [InlineData(ResourceType.Pet, Pet, 60, 10, 70)]
    [InlineData(ResourceType.Eidolon, Eidolon, 50, 0, 50)]
    public void A_unit_comes_once_and_then_as_shards(ResourceType type, int id, int number, int first, int second)
    {
        var shards = type switch
        {
            ResourceType.Hero => FragmentType.Hero,
            ResourceType.Pet => FragmentType.Pet,
            _ => FragmentType.Eidolon,
        };
        // With 120, fifty go into the unlocking and 70 remain; the same gift again adds all 120
        // and makes 190. With 1, the unit itself is enough, and its repeat is raised to 50 shards.
        Assert.Equal(type, RewardUtils.AddReward(new(type, id, number), "test")!.ResourceType);
        Assert.Equal(first, Bag.GetNumberShard(id, shards));
        // The second result names only what this gift added, which is why the first count is
        // subtracted.
        Assert.Equal(new ResourceDataExtra(shards, id, second - first), RewardUtils.AddReward(new(type, id, number), "test"));
        Assert.Equal(second, Bag.GetNumberShard(id, shards));
    }

    [Fact]
    public void Fifty_shards_unlock_a_hero()
    {
        RewardUtils.AddReward(new ResourceDataExtra(FragmentType.Hero, Legend, 30), "test");
        Assert.False(Bag.IsUnlockedHero(Legend));
        RewardUtils.AddReward(new ResourceDataExtra(FragmentType.Hero, Legend, 120), "test");
        // 30 and 120 make 150, of which the unlocking takes 50.
        Assert.Equal((true, 100), (Bag.IsUnlockedHero(Legend), Bag.GetNumberShard(Legend, FragmentType.Hero)));
        RewardUtils.AddReward(new ResourceDataExtra(FragmentType.HeroRandomEpic, 0, 9), "test");
        // Random shards belong to no unit, so they are stored under the number of their own type,
        // whatever id the reward carried.
        Assert.Equal(9, Bag.GetNumberShard((int)FragmentType.HeroRandomEpic, FragmentType.HeroRandomEpic));
    }

    [Fact]
    public void Who_comes_for_shards_is_named_and_what_is_left_of_them_too()
    {
        var shards = new ResourceDataExtra(FragmentType.Hero, Legend, 60);
        // 60 shards are reported as the hero and the 10 left over. Once the hero is owned, the
        // same gift is reported unchanged and the pile grows to 70.
        Assert.Equal(
            [new(ResourceType.Hero, Legend, 1), shards with { ResourceNumber = 10 }],
            RewardUtils.AddRewards([shards], "test")
        );
        Assert.Equal([shards], RewardUtils.AddRewards([shards], "test"));
        Assert.Equal(70, Bag.GetNumberShard(Legend, FragmentType.Hero));
    }

    [Fact]
    public void Shards_that_came_one_by_one_call_somebody_from_the_bag()
    {
        Assert.Equal(0, RewardUtils.GetCalls(FragmentType.Hero, Legend));
        // The pile reaches 60, yet small gifts do not unlock the hero by themselves, unlike the
        // single gift of 120 above. They only make a call possible.
        for (int i = 0; i < 3; i++)
            RewardUtils.AddReward(new ResourceDataExtra(FragmentType.Hero, Legend, 20), "test");
        Assert.Equal((1, 1), (RewardUtils.GetCalls(FragmentType.Hero, Legend), ItemUses.Presents));
        Assert.True(UINotify.CanShowNotify(NotifyType.BagPresents));
        // The call spends fifty of the 60, so 10 remain and no second call is possible.
        Assert.Equal(new ResourceDataExtra(ResourceType.Hero, Legend, 1), RewardUtils.Call(FragmentType.Hero, Legend, out _));
        Assert.Equal(
            (true, 10, 0),
            (
                Bag.IsUnlockedHero(Legend),
                Bag.GetNumberShard(Legend, FragmentType.Hero),
                RewardUtils.GetCalls(FragmentType.Hero, Legend)
            )
        );
    }

    [Fact]
    public void Random_shards_draw_as_often_as_there_are_enough()
    {
        var shards = new ResourceDataExtra(FragmentType.HeroRandomLegendary, 0, 130);
        RewardUtils.AddReward(shards, "test");
        // Five uses are asked for, but 130 shards pay for only two, and 30 stay. The first draw
        // brings the hero, the second meets an owned one and turns into 50 shards.
        Assert.Equal(
            [new(ResourceType.Hero, Legend, 1), new ResourceDataExtra(FragmentType.Hero, Legend, 50)],
            RewardUtils.UseQuickly(FragmentType.HeroRandomLegendary, 5, out _)
        );
        Assert.Equal(
            (30, 50),
            (
                Bag.GetNumberShard((int)FragmentType.HeroRandomLegendary, FragmentType.HeroRandomLegendary),
                Bag.GetNumberShard(Legend, FragmentType.Hero)
            )
        );
        // Without a single shard the result is an empty list, not null.
        Assert.Empty(RewardUtils.UseQuickly(FragmentType.PetRandomLegendary, 1, out _));
    }

    [Fact]
    public void What_is_bought_is_paid_or_nothing_happens()
    {
        Player.CurrencyRoamingData.Gold = 100;
        ResourceData half = new(MoneyType.Gold, 60);
        // Each half is affordable alone, but together they cost 120 of 100 gold. The prices must
        // be summed before anything is taken, or the first 60 would be gone with no gear in
        // return.
        Assert.Null(RewardUtils.Buy([half, half], [new(ResourceType.Gear, Sword, 1)], "test"));
        Assert.Equal((100, 0), (Player.CurrencyRoamingData.Gold, Bag.GetNumberGear()));
        Assert.NotNull(RewardUtils.Buy([half], [new(ResourceType.Gear, Sword, 1)], "test"));
        Assert.Equal((40, 1), (Player.CurrencyRoamingData.Gold, Bag.GetNumberGear()));
        // A unit cannot be used as payment, so this is refused although the gold it would buy is
        // harmless.
        Assert.Null(RewardUtils.Buy([new(ResourceType.Hero, Legend, 1)], [new(MoneyType.Gold, 1)], "test"));
    }

    [Fact]
    public void Nothing_falls_below_zero_or_runs_over()
    {
        var money = Player.CurrencyRoamingData;
        // Taking 50 from nothing returns the new balance, 0, and not -50.
        Assert.Equal(0, money.AddMoney(MoneyType.Gold, -50, "test"));
        money.Gold = int.MaxValue - 1;
        // Adding 50 to one below the largest int stops at that limit instead of wrapping round to
        // a negative balance.
        Assert.Equal(int.MaxValue, money.AddMoney(MoneyType.Gold, 50, "test"));
        RewardUtils.SpentData(new ResourceDataExtra(FragmentType.Hero, Rare, 5), "test");
        RewardUtils.SpentData(new ResourceDataExtra(ResourceType.Berry, 0, 5, (int)RarityType.Epic), "test");
        Assert.Equal((0, 0), (Bag.GetNumberShard(Rare, FragmentType.Hero), Player.BerryUserData.GetBerry(RarityType.Epic, 0)));
        // A negative gear or unit is no price and must not become a gift.
        Assert.Null(RewardUtils.SpentData(new ResourceData(ResourceType.Gear, Sword, 1), "test"));
        Assert.Null(RewardUtils.SpentData(new ResourceData(ResourceType.Hero, Legend, 1), "test"));
        Assert.Equal((0, false), (Bag.GetNumberGear(), Bag.IsUnlockedHero(Legend)));
        // The two names that differ most from their amounts.
        Assert.Equal((4, 4), (money.AddMoney(MoneyType.GearStone, 4, "test"), money.GearExp));
        // Adding 4 SkinMoney returns 0.
        Assert.Equal(0, money.AddMoney(MoneyType.SkinMoney, 4, "test"));
    }

    [Fact]
    public void What_is_one_of_its_kind_stays_apart_when_rewards_are_summed_up()
    {
        ResourceDataExtra gold = new(MoneyType.Gold, 100),
            relic = new(ResourceType.Soulbound, Relic, 1),
            hero = new(ResourceType.Hero, Legend, 1);
        // The two berries differ only in the rarity held in ExtendData, and that alone must keep
        // them on separate lines.
        ResourceDataExtra epic = new(ResourceType.Berry, 1, 2, (int)RarityType.Epic),
            unique = epic with { ExtendData = (int)RarityType.Unique };
        // Gold is merged into 150 at the place where it first appeared, while relics and heroes
        // are listed one by one even when equal.
        Assert.Equal(
            [gold with { ResourceNumber = 150 }, relic, relic, hero, hero, epic, unique],
            RewardUtils.CompactGift([gold, relic, gold with { ResourceNumber = 50 }, relic, hero, hero, epic, unique])
        );
    }

    [Fact]
    public void Large_rewards_stay_whole_and_never_become_a_price()
    {
        ResourceDataExtra gold = new(MoneyType.Gold, 2_000_000_000);
        // Twice two thousand million does not fit an int and would wrap to a negative number,
        // which elsewhere would read as a price.
        Assert.Equal(int.MaxValue, gold.Times(2).ResourceNumber);
        // All of it must be exactly all of it. Times 100 this number is 82,779,300, beyond
        // 16,777,216, up to which a float holds every whole number, so float arithmetic could lose
        // one.
        Assert.Equal(827_793, (gold with { ResourceNumber = 827_793 }).Percent(100).ResourceNumber);
        Assert.Equal(int.MaxValue, Assert.Single(RewardUtils.CompactGift([gold, gold])).ResourceNumber);
    }

    [Fact]
    public void Levels_reached_are_paid_even_when_the_game_ends_before_their_window()
    {
        RewardUtils.EarnData(MoneyType.AccountExp, 250, "test");
        Assert.Equal((3, 50), (Player.InfoUserData.PlayerLevel, Player.InfoUserData.PlayerExp));
        // Saves the reached levels while their reward is still unpaid; the restart then stands for
        // a game that ended before the window was seen.
        PlayOn();
        StartAgain();
        Player.IsCanCheckNewDay = true;
        // Set a second time because the levels must be paid once only: the gems are 3 after both.
        Player.IsCanCheckNewDay = true;
        Assert.Equal(3, Player.CurrencyRoamingData.Gem);
    }

    [Fact]
    public void Tools_open_only_to_gifts_from_the_server()
    {
        // The same reward has an effect or not depending on its source text alone, so a new source
        // has to be weighed with care.
        RewardUtils.AddReward(new(ResourceType.UnlockOperator), "check_in");
        Assert.False(Player.AnalyticsUserData.IsAccountOperator);
        RewardUtils.AddReward(new(ResourceType.UnlockOperator), RewardUtils.GiftCodeSource);
        Assert.True(Player.AnalyticsUserData.IsAccountOperator);
    }

    [Fact]
    public void Gear_is_found_by_kind_the_strongest_first_and_numbers_never_return()
    {
        for (int i = 0; i < 3; i++)
            RewardUtils.AddReward(new(ResourceType.Gear, Sword, 1), "test");
        // Ids are given in the order of arrival, starting at 1.
        var (first, second, third) = (Bag.GetGearItem(1)!, Bag.GetGearItem(2)!, Bag.GetGearItem(3)!);
        second.MainStat.Value = 1000;
        // Changing the value does not move the item in the sorted list, so it has to be sorted in
        // again.
        Bag.SortingGearItem(second);
        Assert.Same(second, Bag.GetGearItemFreeByType(EquipmentType.Weapon));
        second.IDOwner = Legend;
        // Gear with an owner is no longer free, so the search falls to the next one even though it
        // is weaker.
        Assert.NotSame(second, Bag.GetGearItemFreeByType(EquipmentType.Weapon));
        Bag.RemoveGear(third);
        // The copies leave out the item asked about, and the third is gone, so only the first
        // remains.
        Assert.Equal([first], Bag.GetGearItemCopy(second.ID, Sword, 0, EquipmentType.Weapon));
        RewardUtils.AddReward(new(ResourceType.Soulbound, Relic, 1), "test");
        // The new relic gets 4, not the freed 3, and counts on from the same numbers as ordinary
        // gear. Reusing an id could make an old reference point to another item.
        Assert.Equal((4, Legend), (Bag.GetListSoulboundItem()[0].ID, Bag.GetSoulboundItemFree(Legend)!.VictimHero));
        // The relic is tied to Legend, so another hero finds none.
        Assert.Null(Bag.GetSoulboundItemFree(Rare));
    }
}
