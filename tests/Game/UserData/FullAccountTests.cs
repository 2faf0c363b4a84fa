/*
 * Saves and reloads an account that owns everything, using the full default tables instead of the
 * few rows of PlayerTests. The JSON taken after the first save is the yardstick for the reloaded
 * account, both right after loading and after it has been played on.
 */
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class FullAccountTests : PlayerTests
{
    public override void Dispose()
    {
        // The tables are static, so the full set is replaced before the next test can meet it.
        EmptyTables.Open();
        base.Dispose();
    }

    [Fact]
    public void An_account_with_everything_in_it_comes_back_whole()
    {
        // The tables must be open before the restart, because the account is loaded against them.
        ConfigDataManager.Open(DefaultTables.All);
        StartAgain();
        Player.Complete();
        RewardUtils.AddReward(new ResourceDataExtra(MoneyType.UnlockAllResource, 1), RewardUtils.GiftCodeSource);
        Assert.Equal(
            (true, 200, 50),
            (
                Player.InventoryUserData.IsUnlockedHero(3032),
                Player.InventoryUserData.GetHero(3001)!.Level,
                Player.InventoryUserData.GetHero(1)!.LevelTranscend
            )
        );
        Assert.Equal(50000, Player.CurrencyRoamingData.GetMoney(MoneyType.DarkForestKey));
        // Opening an account sorts its gear by power.
        Player.InventoryUserData.SortingGear();
        PlayOn();
        string before = Player.GetDataJson();

        StartAgain();
        // Nothing in the save may have been unreadable, and completing the account again must add
        // nothing.
        Assert.Empty(Player.Damage);
        Assert.Equal(before, Player.GetDataJson());
        Player.Complete();
        PlayOn();
        Assert.Equal(before, Player.GetDataJson());
    }
}
