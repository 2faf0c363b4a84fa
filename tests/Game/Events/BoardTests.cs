/*
 * Tests the boards of the festivals: wheel, beach, dice, summons and soulbound presents. Most
 * tests earn an exact amount of the event's currency, play until a call returns null or the round
 * is over, and then compare the records in Player with what was paid and given. The last ones open
 * the windows and let host time run to see which window is on top. The calls change the player's
 * data, so their order within a test matters.
 */
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Events.Boards;
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class BoardTests : GameTests
{
    public BoardTests()
    {
        // xUnit runs this before each test; the ten coins pay for exactly ten turns of the wheel.
        RewardUtils.EarnData(MoneyType.SunCoin, 10, "test");
    }

    [Fact]
    public void Ten_turns_are_paid_once_and_open_the_first_present_once()
    {
        // Ten turns in one call take all ten coins. The field where the wheel stops belongs to the
        // last of the ten gifts, and a further turn without a coin gives null.
        var spun = Summer1Wheel.Turn(10, out _)!;
        Assert.Equal((10, 10, 0), (spun.Given.Count, Summer1Wheel.Turns, Player.CurrencyRoamingData.GetMoney(MoneyType.SunCoin)));
        Assert.Equal(Summer1Wheel.Fields[spun.Field].RewardSpin.ResourceId, spun.Given[^1].ResourceId);
        Assert.Null(Summer1Wheel.Turn(1, out _));

        var first = Summer1Wheel.Presents.All[0].Rewards[0];
        // Ten turns are enough for the first present and no other. Taking again gives nothing, as
        // the present is remembered as taken.
        Assert.Equal(first, Assert.Single(Summer1Wheel.Presents.Take()));
        Assert.Empty(Summer1Wheel.Presents.Take());
    }

    [Fact]
    public void Each_beach_hides_small_finds_once_and_then_its_prize()
    {
        var record = Player.EventUserData.EventSummer2UserData;
        RewardUtils.EarnData(MoneyType.Summer2Ticket, 60, "test");
        // Read back instead of taken to be 60, so the count is right whatever the player had
        // before.
        int spades = Player.CurrencyRoamingData.GetMoney(MoneyType.Summer2Ticket);
        for (int beach = 0; beach < 6; beach++)
        {
            List<Dug> dug = [];
            // Digs at place 0, 1, 2 and so on until the prize comes up, which ends the beach.
            while (dug.Count == 0 || !dug[^1].IsPrize)
                dug.Add(Summer2Dig.Dig(dug.Count, out _)!);
            // The prize moves the player on to the next beach and clears the list of opened
            // places.
            Assert.Equal((beach + 1, 0), (record.ShellMatrixId, record.ListSeashellSecretsOpened.Count));
            // The prize comes at the sixth dig at the latest, and the finds before it all differ
            // in kind or number.
            Assert.True(
                dug.Count <= 6
                    && dug.SkipLast(1).Select(one => (one.Given[0].ResourceId, one.Given[0].ResourceNumber)).Distinct().Count()
                        == dug.Count - 1
            );
            // Each dig costs one spade, the one that finds the prize too.
            spades -= dug.Count;
        }
        Assert.Equal(spades, Player.CurrencyRoamingData.GetMoney(MoneyType.Summer2Ticket));
    }

    [Fact]
    public void The_dice_lead_round_the_table_and_the_moon_pays_each_round()
    {
        RewardUtils.EarnData(MoneyType.Dice, 12, "test");
        int way = 0,
            paid = 0;
        // Rolls until the dice are used up, which Roll tells by null.
        while (MidAutumnDice.Roll() is { } rolled)
        {
            // The table has 20 fields and way counts all steps made. After 47 steps two rounds are
            // done and the piece stands on field 7, where the next roll must begin.
            Assert.Equal(way % 20, rolled.From);
            way += rolled.Steps;
            if (rolled.Round.Count > 0)
                paid++;
        }
        // Paid counts the rolls that brought something for a finished round, so it has to equal
        // the number of rounds.
        Assert.Equal(
            (way / 20, way / 20, way % 20, 0),
            (MidAutumnDice.Rounds, paid, MidAutumnDice.Place, Player.CurrencyRoamingData.GetMoney(MoneyType.Dice))
        );
        Assert.NotEmpty(MidAutumnDice.Presents.Take());
        Assert.Empty(MidAutumnDice.Presents.Take());
    }

    [Fact]
    public void Who_was_hoped_for_comes_out_of_the_dark_in_time()
    {
        var record = Player.EventUserData.EventBlackFridayUserData;
        RewardUtils.EarnData(MoneyType.BlackFridayTicket, 40, "test");
        // Without chosen heroes there is no summon, and no ticket is taken: all 40 are still there
        // for the four calls below.
        Assert.Null(BlackFridayCalls.Call(1, out _));
        record.SetSelectHero([3001, 3002, 3003]);
        // ToList makes the four calls happen here. Left lazy, they would come after the single
        // call below, which must find no ticket.
        var came = Enumerable.Range(0, 4).SelectMany(round => BlackFridayCalls.Call(10, out _)!).ToList();
        Assert.Null(BlackFridayCalls.Call(1, out _));
        Assert.Equal((40, 0), (came.Count, Player.CurrencyRoamingData.GetMoney(MoneyType.BlackFridayTicket)));
        Assert.Contains(came, item =>
            item.ResourceType == ResourceType.Hero && Player.InventoryUserData.IsUnlockedHero(item.ResourceId)
        );
    }

    /// <summary>Two Legendary heroes among fifty summons make the next ones rarer.</summary>
    [Theory, InlineData(1, "1%"), InlineData(2, "0.5%")]
    public void The_night_sale_tells_the_chances_that_hold_now(int legends, string chance)
    {
        Player.EventUserData.EventBlackFridayUserData.UrCount = legends;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.black_friday_gacha_modal));
        Tap("rates");
        // The signs around the number belong to the tags beside it and make it match as a whole; a
        // bare 1% would also be found in 0.1%.
        Assert.Contains(Check.Says((Widget)Navigator.Main.TopModal!.Owner!), text => text.Contains($">{chance}<"));
    }

    [Fact]
    public void The_soulbound_event_lets_down_what_was_hoped_for_and_then_asks_again()
    {
        var record = Player.EventUserData.EventSoulboundUserData;
        TestGrants.UnlockAllResource();
        Player.InventoryUserData.GearItems.Clear();
        // Nobody has been chosen yet, so the call gives null.
        Assert.Null(EventSoulboundCalls.Call(10, out _));
        int[] hopes =
        [
            .. Tables
                .GetData<EquipmentBaseStatConfig>()
                .GetListSoulboundItemByRarity(EquipmentRarity.Ultimate)
                .Take(4)
                .Select(item => item.Key.Id),
        ];
        record.AddSoulboundSelectGacha(hopes);
        List<int> came = [];
        // Twenty calls of ten make 200 summons, among which all four hopes must turn up. The gear
        // is emptied after each call so that it doesn't pile up.
        for (int i = 0; i < 20; i++)
        {
            came.AddRange(EventSoulboundCalls.Call(10, out _)!.Select(item => item.ResourceId));
            Player.InventoryUserData.GearItems.Clear();
        }
        Assert.Empty(hopes.Except(came));
        // When the last hope has come, the round is counted and the list of hopes is emptied. That
        // is why the next call gives null until new ones are chosen.
        Assert.Equal((1, 0), (record.RoundCompletedGacha, record.ListSoulboundGacha.Count));
        Assert.Null(EventSoulboundCalls.Call(10, out _));
    }

    [Fact]
    public async Task A_bundle_with_a_choice_gives_what_was_chosen()
    {
        var bundle = Tables.GetData<EventSoulboundSeasonConfig>().GetSeasonConfig(0).Bundle[2];
        RewardUtils.EarnData(MoneyType.Gem, 5000, "test");
        // Without a choice the purchase is refused before any gems are taken.
        Assert.False(await Till.Buy(bundle));
        Assert.Equal(5000, Player.CurrencyRoamingData.GetMoney(MoneyType.Gem));

        // The choice counts from 0, so 3 means the fourth item of the pool, which must then be the
        // one piece of gear the player owns.
        ItemUses.Choose(bundle.Rewards[0], 3);
        Assert.True(await Till.Buy(bundle));
        Assert.Equal(
            Tables.GetData<InventoryDataConfig>().GetSelectItem(SelectItemType.EVENT_SOULBOUND_POOL_1)!.Resource[3].ResourceId,
            Assert.Single(Player.InventoryUserData.GearItems).FullId
        );
        Assert.False(await Till.Buy(bundle));
    }

    [Fact]
    public void Stars_open_each_present_once_and_the_last_one_takes_them()
    {
        RewardUtils.EarnData(MoneyType.StarSoulboundEvent, 170, "test");
        // The 170 stars open one present, and 10 of them are left over. As it was the last one,
        // the round is counted too, and opening again gives nothing.
        Assert.Equal(160, Assert.Single(EventSoulboundCalls.Open()).ResourceNumber);
        Assert.Equal((10, 1), (EventSoulboundCalls.Stars, Player.EventUserData.EventSoulboundUserData.RoundCompletedQuest));
        Assert.Empty(EventSoulboundCalls.Open());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_tap_or_the_back_key_lets_the_wheel_stand_and_shows_what_came(bool isKey)
    {
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.summer_1_spin_modal));
        var view = (Summer1WheelModal)Navigator.Main.TopModal!;
        view.Play(Summer1Wheel.Turn(10, out _)!);
        host.Run(0.5f);
        // After half a second the wheel is still turning, so its window must not have given way
        // yet.
        Assert.Same(view, Navigator.Main.TopModal);

        if (isKey)
            Navigator.Main.PressBack();
        else
            Ui.Tap(new(540, 960));
        // Two seconds have passed in all, much less than the seven that the next test gives a
        // wheel left alone.
        host.Run(1.5f);
        Assert.Equal(ScreenIds.reward_modal, Navigator.Main.TopModal!.Key);
    }

    [Fact]
    public void What_the_last_seconds_bring_is_seen_before_the_goodbye()
    {
        TestGrants.OpenEvents();
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.summer_1_spin_modal));
        ((Summer1WheelModal)Navigator.Main.TopModal!).Play(Summer1Wheel.Turn(10, out _)!);
        // The turn was made and is being shown when the clock jumps 15 days ahead, past the end of
        // the event. What was won must still be shown first, and the farewell waits until that
        // window is closed.
        TimeManager.AddTimeServer(15 * ConfigStatic.TIME_SECONDS_OF_DAY);
        host.Run(7);
        Assert.Equal(ScreenIds.reward_modal, Navigator.Main.TopModal!.Key);
        host.Run(() => Navigator.Main.PopModalAsync());
        host.Run(1);
        Assert.Equal(ScreenIds.festival_farewell_modal, Navigator.Main.TopModal!.Key);
    }
}
