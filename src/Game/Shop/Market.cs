using Emberhold.Core;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Something on a market's shelf.</summary>
/// <param name="Price">What it costs; null for a clip.</param>
/// <param name="Left">How often it can still be had.</param>
/// <param name="Most">How often in all; 0 shows no limit.</param>
public sealed record Good(ResourceDataExtra Item, ResourceData? Price, int Left, int Most, Action Buy);

/// <summary>The shelves that all markets have in common.</summary>
public static class Market
{
    public static Widget Shelf(IEnumerable<Good> goods) => new Grid(3, gap: 18) { goods.Select((good, i) => Card(good).Named($"good {i}")) };

    private static Column Card(Good good)
    {
        bool isLeft = good.Left > 0;
        var button = good.Price is { } price ? new Button(Texts.Number(price.ResourceNumber), ButtonKind.Summon, PathUtils.GetIcon(price), small: true) : new Button("shop/watch", ButtonKind.Go, "film-clip", small: true);
        return new Column(Frame.Card, gap: 12, centred: true)
        {
            Items.Cell(good.Item, 140),
            good.Most == 0 ? null : new Label(isLeft ? LocalizeUtils.GetFormattedText("shop/limit_format_name", $"{good.Left}/{good.Most}") : LocalizeUtils.GetText("common/sold_out"), Style.Count, isLeft ? Tint.Quiet : Tint.Bad),
            button.Named("buy").Locked(isLeft ? null : "").Refused(() => PopupUtils.ShowToastMessage("common/sold_out")).Click(good.Buy),
        };
    }
}

/// <summary>Buys an item once or several times in one go.</summary>
/// <param name="price">Of one.</param>
/// <param name="most">How many can still be had.</param>
/// <param name="bought">Told how many, after they were paid and given.</param>
[View(ScreenIds.buy_resource_multi_modal)]
public sealed class BuyManyModal(ResourceDataExtra item, ResourceData price, string source, int most, Action<int>? bought = null) : View
{
    private int number = 1;

    public override Widget Build() => new Window("popup/title_buy_resource")
    {
        Items.Cell(item with { ResourceNumber = item.ResourceNumber * number }, 170),
        most < 2 ? null : new Row(gap: 20)
        {
            new Label($"{number}", Style.Title).Size(90), new Slider(number, most, value =>
            {
                number = Math.Clamp((int)value, 1, most);
                Refresh();
            }, least: 1).Grow(),
        },
        new Button("button/buy", ButtonKind.Act, costs: Items.Price(price.MoneyType, (double)price.ResourceNumber * number)).Named("pay").Size(460).Sounds("Buy").Click(Buy),
    };

    private void Buy()
    {
        var sum = price with { ResourceNumber = price.ResourceNumber * number };
        if (!RewardUtils.CheckEnoughResource(sum, true) || RewardUtils.Buy([sum], [item with { ResourceNumber = item.ResourceNumber * number }], source) is not { } given) return;
        Close();
        bought?.Invoke(number);
        PopupUtils.ShowPopupReward(given);
    }
}
