using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Buys an item once or several times in one go.</summary>
/// <param name="price">Of one.</param>
/// <param name="most">How many can still be had.</param>
/// <param name="bought">Told how many, after they were paid and given.</param>
/// <param name="bonus">Comes with each of them.</param>
[View(ScreenIds.buy_resource_multi_modal)]
public sealed class BuyManyModal(
    ResourceDataExtra item,
    ResourceData price,
    string source,
    int most,
    Action<int>? bought = null,
    ResourceDataExtra? bonus = null
) : View
{
    private int number = 1;

    /// <summary>Never so much that it turns into less than nothing.</summary>
    private int Sum => (int)Math.Min(int.MaxValue, (long)price.ResourceNumber * number);

    public override Widget Build() =>
        new Window("popup/title_buy_resource")
        {
            Items.Cells(Goods, 170),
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
                            number = Math.Clamp((int)value, 1, most);
                            Refresh();
                        },
                        least: 1
                    ).Grow(),
                },
            new Button("button/buy", ButtonKind.Act, costs: Items.Price(price.MoneyType, Sum))
                .Named("pay")
                .Size(460)
                .Sounds(SoundType.Buy)
                .Click(Buy),
        };

    private ResourceDataExtra[] Goods =>
        [
            .. new[] { item, bonus }
                .OfType<ResourceDataExtra>()
                .Select(one => one with { ResourceNumber = one.ResourceNumber * number }),
        ];

    private void Buy()
    {
        var sum = price with { ResourceNumber = Sum };
        if (!RewardUtils.CheckEnoughResource(sum) || RewardUtils.Buy([sum], Goods, source) is not { } given)
            return;
        Close();
        bought?.Invoke(number);
        PopupUtils.ShowPopupReward(given);
    }
}
