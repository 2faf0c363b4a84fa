/*
 * Checks summoning from the price to the show. Summons.Summon takes the tickets, hands over what
 * was drawn ahead and draws the next, or returns null with a reason; SummonCounter.Ask stands
 * before it and offers to sell what is missing. A SummonCall is either a plain SummonType or a
 * guest of an event, with tickets, chances and presents of his own. The tests of SummonReveal and
 * TavernSummonResult tap and press through the show, and the event data is emptied to make a guest
 * leave.
 */
using Emberhold.Events;
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.Town.Summoning;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>Calls at the tavern, the altar and the tree, for anybody and for guests.</summary>
public sealed class SummonTests : GameTests
{
    [Fact]
    public void A_summon_takes_tickets_gives_all_it_shows_and_knows_the_next_one_already()
    {
        // Enough for two calls of ten; the third has to fail for want of tickets.
        RewardUtils.EarnData(MoneyType.HeroGachaTicket, 20, "test");
        var came = Summons.Summon(SummonType.Hero, 10, out _)!;
        // Copied, because the next call uses up this list and fills it again. It already holds the
        // ten results that the second call must bring.
        var ready = Player.BuildingUserData.TavernUserData.HeroSum10.ToList();
        Assert.Equal((10, 10, 10), (came.Count, ready.Count, Player.CurrencyRoamingData.GetMoney(MoneyType.HeroGachaTicket)));

        came = Summons.Summon(SummonType.Hero, 10, out _)!;
        Assert.Equal(ready.Select(item => item.ResourceId), came.Select(item => item.ResourceId));
        Assert.Null(Summons.Summon(SummonType.Hero, 10, out var why));
        Assert.Equal(MoneyType.HeroGachaTicket, why!.Price!.MoneyType);
    }

    /// <summary>Whoever is lucky is asked how they like it here. A legend who is here already comes as shards.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void Only_a_legend_whom_nobody_has_sent_is_luck(bool isLed, int luck)
    {
        // The guided start sends a legend of its own, which is no luck. Only with the tutorial
        // skipped may the counter go up.
        Player.TutorialUserData.SkipAllTutorial = !isLed;
        RewardUtils.EarnData(MoneyType.HeroGachaTicket, 1, "test");
        // Put into the list drawn ahead, so the next call for one brings just this and nothing is
        // left to chance.
        Player.BuildingUserData.TavernUserData.HeroSum1.Add(new(FragmentType.Hero, 3018, 50));
        Summons.Summon(SummonType.Hero, 1, out _);
        Assert.Equal(luck, Player.SettingUserData.RatingUserData.NumbGachaHeroUr);
    }

    [Fact]
    public void A_call_is_free_again_in_a_tavern_that_stands_open_at_midnight()
    {
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!.BuildingLevel = 1;
        var tavern = Player.BuildingUserData.TavernUserData;
        tavern.AddSummonFreeNumber(SummonType.Hero);
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.tavern_modal));
        // The free call is used up, so the button shows its name and a price. Once free again it
        // shows the name alone.
        Assert.Equal(2, Words());
        tavern.HeroTavernData.NumberFree = 0;
        // The number is reset by hand and the page hears only the event. It must draw itself again
        // without being closed.
        Player.PostEvent(EventDispatcherIDs.RefreshNewDay);
        host.Run(0.1f);
        Assert.Equal(1, Words());

        // What it is called, and what it costs.
        static int Words() => Check.Says(Navigator.Main.TopModal!.Find("summon 1")!).Count();
    }

    [Fact]
    public void The_last_guest_on_the_stage_stands_a_window_of_another_size()
    {
        int ended = 0;
        SummonReveal show = new(SummonType.Hero, [new(ResourceType.Hero, 3018, 1)], () => ended++);
        host.Run(() => Navigator.Main.OpenAsync(() => show));
        // Half a second before each tap lets the show get to where a tap counts. Two taps then end
        // it for a single guest, and the end is told once.
        for (int tap = 0; tap < 2; tap++)
        {
            host.Run(0.5f);
            Ui.Tap(new(540, 960));
        }
        Assert.Equal(1, ended);
        // A window that changes its size has the page built again, which must still work when the
        // show is over and no guest is next.
        Assert.NotNull(show.Build());
    }

    [Fact]
    public void Whoever_cant_wait_at_the_door_still_sees_who_comes()
    {
        int ended = 0;
        host.Run(() =>
            Navigator.Main.OpenAsync(() => new SummonReveal(SummonType.Hero, [new(ResourceType.Hero, 3018, 1)], () => ended++))
        );
        host.Run(0.5f);
        // The taps come 0.15 seconds apart, faster than the show moves on. Four of them must not
        // end it, though two slow ones would.
        for (int tap = 0; tap < 4; tap++)
        {
            Ui.Tap(new(540, 960));
            host.Run(0.15f);
        }
        Assert.Equal(0, ended);
    }

    [Fact]
    public void The_back_key_leads_past_nobody_who_comes()
    {
        host.Run(() => TavernSummonResult.Open(SummonType.Hero, [new(ResourceType.Hero, 3018, 1)]));
        // Three presses of the back key: the guest, then the summary, then nothing. Each press is
        // made only as the sequence is read, so the order holds.
        Assert.Equal(["star", "done", ""], Enumerable.Range(0, 3).Select(_ => Back()));

        // Gives the name of the stage that is seen after the press, or an empty string if neither
        // is there, as when the last modal has closed.
        string Back()
        {
            Navigator.Main.PressBack();
            host.Run(0.5f);
            return new[] { "star", "done" }.FirstOrDefault(seen => Navigator.Main.TopModal?.Find(seen) != null, "");
        }
    }

    /// <summary>The tallest, the widest, and one with a scythe.</summary>
    [Theory, InlineData(9909), InlineData(9902), InlineData(3010)]
    public void Whoever_comes_stands_on_the_stage_from_head_to_toe(int star)
    {
        // One tall and one wide window, as the stage has to fit its guest into both.
        foreach (var (width, height) in new[] { (1080, 1920), (2160, 1440) })
        {
            Ui.Resize(width, height);
            SummonReveal show = new(SummonType.Hero, [new(FragmentType.Hero, star, 50)], () => { });
            host.Run(() => Navigator.Main.OpenAsync(() => show));
            host.Run(0.5f);
            Ui.Tap(new(540, 960));
            host.Run(0.5f);
            // The area that the figure really covers. It must not start left of or above the
            // window, nor reach beyond its right edge.
            var seen = ((Figure)show.Find("star")!).Shown;
            Assert.True(seen is { Left: >= 0, Top: >= 0 } && seen.Right <= width, $"{seen}");
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        }
    }

    [Theory, InlineData(3001, MoneyType.HeroRateupGachaTicket), InlineData(990108, MoneyType.EidolonGachaTicket)]
    public void A_guest_is_called_with_tickets_of_his_own_and_each_call_brings_his_presents_nearer(int guest, MoneyType ticket)
    {
        TestGrants.OpenEvents();
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Altar)!.BuildingLevel = 1;
        var call = SummonCall.For(guest);
        Assert.Contains(call, SummonCall.GuestsOf(call.Type));
        // The chances are floats, so their sum is only near 100 and gets a tenth of a percent of
        // room on both sides.
        Assert.True(call.Chance > 0 && call.Table.Chances(guest).Sum(row => row.Percent) is > 99.9f and < 100.1f);
        Assert.Empty(call.Presents.Take());
        RewardUtils.EarnData(ticket, 10, "test");
        int came = 0;
        // With ten tickets at hand nothing has to be asked, and the result is there as soon as Ask
        // returns.
        SummonCounter.Ask(call, 10, result => came = result.Count);
        Assert.Equal((10, 10, 0), (came, call.Presents.Reached, Player.CurrencyRoamingData.GetMoney(ticket)));
        // Ten calls have reached at least the first present. It is handed out once, so the second
        // Take finds nothing.
        Assert.NotEmpty(call.Presents.Take());
        Assert.Empty(call.Presents.Take());

        // Who has nothing to buy tickets with is shown his parcels.
        SummonCounter.Ask(call, 1, _ => Assert.Fail("Nothing was left to pay with."));
        host.Run(0.5f);
        Assert.Equal(ScreenIds.rate_up_package_modal, Navigator.Main.TopModal!.Key);
        // Empty event data means that no event runs. The guest has left, and a call for him gives
        // null.
        EventOnlineService.Instance.SetData(new());
        Assert.Null(Summons.Summon(call, 1, out _));
    }

    [Fact]
    public void No_tickets_are_sold_for_a_guest_who_leaves_while_the_player_thinks()
    {
        TestGrants.OpenEvents();
        RewardUtils.EarnData(MoneyType.Gem, 10_000, "test");
        int gems = Player.CurrencyRoamingData.GetMoney(MoneyType.Gem);
        // There are gems but no tickets, so Ask offers to buy some and waits for an answer. The
        // guest leaves while that window is open.
        SummonCounter.Ask(SummonCall.For(3001), 10, _ => Assert.Fail("The guest has left."));
        host.Run(0.5f);
        EventOnlineService.Instance.SetData(new());
        Tap(Check.Reachable().First(thing => thing.Name == "pay").At);
        // The tap on "pay" came too late: no gem is spent, no result is called back, and the
        // window is closed.
        Assert.Equal((gems, null), (Player.CurrencyRoamingData.GetMoney(MoneyType.Gem), Navigator.Main.TopModal));
    }

    [Fact]
    public void A_guest_who_leaves_while_the_player_looks_takes_his_tickets_with_him()
    {
        TestGrants.OpenEvents();
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!.BuildingLevel = 1;
        host.Run(() => DirectionGoTo.GoTo(SummonCall.For(3001).Place));
        Assert.True(Counts(MoneyType.HeroRateupGachaTicket));
        EventOnlineService.Instance.SetData(new());
        // The page was built for the guest. When it is drawn again without him it must fall back
        // to the common call and show its tickets.
        Navigator.Main.TopModal!.Refresh();
        host.Run(0.1f);
        Assert.True(Counts(MoneyType.HeroGachaTicket));

        static bool Counts(MoneyType ticket) => Navigator.Main.TopModal!.Find($"{ticket}") != null;
    }

    /// <summary>Each has chances and tickets of its own.</summary>
    [Theory, InlineData(3001, 1), InlineData(3001, 10), InlineData(990108, 10)]
    public void What_was_drawn_ahead_for_anybody_goes_to_no_guest_and_waits_for_the_next_call(int guest, int count)
    {
        TestGrants.OpenEvents();
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Altar)!.BuildingLevel = 1;
        var call = SummonCall.For(guest);
        // Both lists hold what was drawn ahead for common calls, one for single calls and one for
        // calls of ten.
        var (one, ten) = call.Kind.Next(Player.BuildingUserData.TavernUserData);
        // Wood serves as a marker: filled in by hand, it can be recognised in whatever a call
        // brings.
        ResourceDataExtra drawn = new(MoneyType.Wood, 7);
        (count == 1 ? one : ten).AddRange(Enumerable.Repeat(drawn, count));
        Assert.DoesNotContain(drawn, Call(call));
        var record = Player.EventUserData.GetRateUpData(guest);
        var next = count == 1 ? record.Sum1 : record.Sum10;
        // A copy of what is drawn ahead for the guest. The common call below has to bring the
        // marked draw and leave the guest's own list as it was, in number and order.
        var ahead = next.ToList();
        Assert.All(Call(call.Type), item => Assert.Equal(drawn, item));
        Assert.Equal(count, next.Count);
        Assert.Equal(ahead, next);

        // Pays for exactly one call first, so that neither tickets nor their price can get in the
        // way. A bare SummonType can be passed too, and means a call without a guest.
        List<ResourceDataExtra> Call(SummonCall who)
        {
            RewardUtils.AddReward(ResourceDataExtra.From(who.Prices.Of(count)), "test");
            return Summons.Summon(who, count, out _)!;
        }
    }

    [Fact]
    public void Who_calls_two_friends_long_enough_gets_the_one_who_is_missing()
    {
        TestGrants.OpenEvents();
        var call = SummonCall.For(990108);
        foreach (int friend in call.Units)
        {
            // The last present is looked up anew for each friend. Once the first has been given to
            // the player, the same place must offer the other one.
            var gift = Assert.Single(call.Presents.All[^1].Rewards);
            Assert.Equal(new(ResourceType.Eidolon, friend, 1), gift);
            RewardUtils.AddReward(gift, "test");
        }
    }

    [Fact]
    public void A_house_opens_on_the_page_and_with_the_guest_that_one_came_for()
    {
        TestGrants.OpenEvents();
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!.BuildingLevel = 1;
        host.Run(() => DirectionGoTo.GoTo(SummonCall.For(3001).Place));
        host.Run(0.5f);
        Assert.NotNull(Navigator.Main.TopModal!.Find("bundles"));
        // The page for this type has no guests, so it must not keep the one that was chosen a
        // moment ago.
        host.Run(() => DirectionGoTo.GoTo(new SummonCall(SummonType.Soulbound).Place));
        host.Run(0.5f);
        Assert.Null(Navigator.Main.TopModal!.Find("guest 0"));
        host.Run(() => DirectionGoTo.GoTo(new SummonCall(SummonType.Pet).Place));
        // The tree is still to be found.
        Assert.Equal(ScreenIds.tavern_modal, Navigator.Main.TopModal!.Key);
    }
}
