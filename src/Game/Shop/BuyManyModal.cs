/*
 * Lets the player choose how many of a trade to buy and pay for them in one go. The slider changes
 * number and refreshes, and Build then works out goods and prices anew for it. The buy button
 * hands trade and number to Till.Buy, with a callback that closes the modal first and then runs
 * bought, if there is one.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Buys an item once or several times in one go.</summary>
/// <param name="bought">After they were paid and given.</param>
[View(ScreenIds.buy_resource_multi_modal)]
public sealed class BuyManyModal(Trade trade, Action? bought = null) : View
{
    /// <summary>
    /// Kept outside Build, so that the choice outlives a refresh.
    /// </summary>
    private int number = 1;

    public override Widget Build()
    {
        var (item, most) = (trade.Item, trade.Most);
        return new Window("popup/title_buy_resource")
        {
            Items.Cells(trade.GoodsOf(number), 170),
            Descriptions.GetDescItem(item) is { Length: > 0 } words
                ? new Column(Frame.Paper) { words }
                : null,
            item.ResourceType is ResourceType.Money or ResourceType.Fragment or ResourceType.Berry
                ? new Label(
                    LocalizeUtils.GetFormattedText("common/owned_x", Texts.Show($"{RewardUtils.GetStock(item):#,###0}")),
                    Style.Value,
                    Tint.Gold
                ).At(Place.Centre)
                : null,
            most < 2
                ? null
                : new Row(gap: 20)
                {
                    new Label($"{number}/{most}", Style.Value).Size(170),
                    new Slider(
                        number,
                        most,
                        value =>
                        {
                            // The cast drops the fraction and the clamp keeps the rest within 1
                            // and most: 3.9 becomes 3, while 0.6 becomes 0 and then 1. Clamp
                            // throws when most is below 1, but the slider is only built from 2 up.
                            number = Math.Clamp((int)value, 1, most);
                            Refresh();
                        },
                        least: 1
                    ).Grow(),
                },
            new Button(
                "button/buy",
                ButtonKind.Act,
                costs: [.. trade.PricesOf(number).Select(price => Items.Price(price.MoneyType, price.ResourceNumber))]
            )
                .Named("pay")
                .Size(460)
                .Sounds(SoundType.Buy)
                .Click(() => Till.Buy(trade, number, Close + bought)),
        };
    }
}
