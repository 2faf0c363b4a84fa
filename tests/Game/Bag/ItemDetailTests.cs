/*
 * Opens the window of a chest of which the player has five, lowers the number on its slider and
 * uses it by double taps. Two must be left at the end.
 */
using Emberhold.Bag;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class ItemDetailTests : GameTests
{
    [Fact]
    public void Chests_that_were_kept_back_are_opened_one_by_one_also_by_double_clicks()
    {
        RewardUtils.EarnData(MoneyType.TinyGoldChest, 5, "test");
        host.Run(() => ItemDetailModal.Open(new(MoneyType.TinyGoldChest, 5)));
        var window = (Widget)Navigator.Main.TopModal!.Owner!;
        for (int i = 0; i < 3; i++)
            Tap(Below(window).OfType<Slider>().Single().Parts[0].Middle);
        for (int i = 0; i < 2; i++)
        {
            // Two taps 0.15 seconds apart make one double click.
            Ui.Tap(Navigator.Main.TopModal.Find("use")!.Middle);
            host.Run(0.15f);
            Tap(Navigator.Main.TopModal.Find("use")!.Middle);
        }
        Assert.Equal(2, Player.CurrencyRoamingData.GetMoney(MoneyType.TinyGoldChest));
    }
}
