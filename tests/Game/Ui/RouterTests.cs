/*
 * Checks that DirectionGoTo brings the player to the right tab of the home scene, even when the
 * way there fails or windows are open. Begin opens the tables and completes the player before each
 * journey, and Dispose empties the static tables again.
 */
using Emberhold.Content.Config;
using Emberhold.App;
using Emberhold.Config;
using Emberhold.Ui;

namespace Emberhold.Tests;

public sealed class RouterTests : PlayerTests
{
    private static Navigator Screens => Navigator.Main;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_way_that_leads_nowhere_ends_at_home_and_the_cover_lifts(bool hangs)
    {
        Begin();
        // Starts from stopped time, since a journey that fails must also leave the scale at 1.
        Time.Scale = 0;
        var journey = DirectionGoTo.Travel(LoadingType.None, road => hangs ? Wait.Until(() => false, road.Token) : throw new InvalidOperationException("no such place"));
        Assert.True(DirectionGoTo.IsTravelling);
        // A second request while one is under way has to come back completed at once.
        Assert.True(DirectionGoTo.GotoHome(TabHomeIds.Heroes).IsCompleted);
        // A way that hangs ends only through its token, so the host runs 41 seconds to get past
        // the point where the journey is given up.
        if (hangs) Host.Run(41);
        // The town is painted on other threads, in real time.
        while (!journey.IsCompleted)
        {
            Host.Step();
            Thread.Sleep(1);
        }
        Assert.Equal((false, false, 1f, ScreenIds.home_scene), (DirectionGoTo.IsTravelling, Screens.IsActivityOpen, Time.Scale, Screens.CurrentScreen?.Key));
    }

    [Fact]
    public void A_quest_leads_to_its_place_past_all_windows()
    {
        Begin();
        Host.Run(() => DirectionGoTo.GotoHome(TabHomeIds.Heroes));
        // Opens a window first, so that GoTo has something to close on its way to the town.
        Host.Run(() => Screens.LoadModalAsync(ScreenIds.daily_quest_modal));
        Host.Run(() => DirectionGoTo.GoTo(new(TabHomeIds.Town, TypeBuilding.Tavern)));
        Assert.Equal((false, TabHomeIds.Town), (Screens.IsOpeningAModal, ((HomeScene)Screens.CurrentScreen!).Current));
    }

    public override void Dispose()
    {
        ConfigDataManager.Open(new Dictionary<string, Func<BaseConfig>>());
        base.Dispose();
    }

    private void Begin()
    {
        ConfigDataManager.Open(DefaultTables.All);
        StartAgain();
        Player.Complete();
    }
}
