using Emberhold.Backend;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>How many of a stack to sell. Some things are worth so little that only several pay anything.</summary>
[View(ScreenIds.sell_one_item_confirm_modal)]
public sealed class SellOneItemConfirmModal : View
{
    private readonly ResourceDataExtra stack;
    private readonly int least;
    private int number;

    public SellOneItemConfirmModal(ResourceDataExtra stack)
    {
        this.stack = stack;
        number = least = Enumerable.Range(1, stack.ResourceNumber).First(count => PriceOf(count) != null);
    }

    public static Task Open(ResourceDataExtra stack) => Navigator.Main.OpenAsync(() => new SellOneItemConfirmModal(stack));

    public override Widget Build()
    {
        var (sold, gain) = (stack with { ResourceNumber = number }, PriceOf(number)!);
        return new Window("popup/title_sell_one_item_confirm")
        {
            new Row(gap: 30, centred: true)
            {
                Items.Cell(sold, 170, tells: false),
                new Icon("next", 72),
                Items.Cell(gain, 170, tells: false),
            },
            new Row(gap: 20)
            {
                "popup/how_many",
                new Slider(
                    number,
                    stack.ResourceNumber,
                    value =>
                    {
                        number = (int)value;
                        Refresh();
                    },
                    least: least
                ).Grow(),
            },
            new Button("button/sell", ButtonKind.Act, "coin-hand")
                .Named("sell")
                .Size(460)
                .Click(() => SellMultiItemConfirmModal.Open([sold], [gain], "inventory")),
        };
    }

    private ResourceData? PriceOf(int count) => new InventoryData(stack with { ResourceNumber = count }).RewardSell;

    /// <summary>Sold: what this window asked about is gone.</summary>
    protected override void ShownAgain(object[] results)
    {
        if (results.Length > 0)
            Close(results);
    }
}

/// <summary>The last question of every sale. It tells the view below what the player got.</summary>
[View(ScreenIds.sell_multi_item_confirm_modal)]
public sealed class SellMultiItemConfirmModal(List<ResourceDataExtra> items, List<ResourceData> gifts, string source) : View
{
    private bool isSold;

    public static Task Open(List<ResourceDataExtra> items, List<ResourceData> gifts, string source) =>
        Navigator.Main.OpenAsync(() => new SellMultiItemConfirmModal(items, gifts, source));

    public override Widget Build() =>
        new Window(items.Count == 1 ? "popup/title_sell_one_item_confirm" : "popup/title_sell_multi_item_confirm")
        {
            "popup/sell_text",
            Items.Cells(gifts, 150),
            new Row
            {
                new Button("button/cancel").Named("cancel").Click(() => Close()).Grow(),
                new Button("button/sell", ButtonKind.Act, "coin-hand").Named("sell").Sounds("Sell").Click(Sell).Grow(1.4f),
            },
        };

    private void Sell()
    {
        if (isSold)
            return;
        isSold = true;
        var bag = Player.InventoryUserData;
        var gained = RewardUtils.AddRewards(gifts, source);
        foreach (var item in items)
            if (item.ResourceType is ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound)
            {
                if (bag.GetGearItem(item.ExtendData) is not { } gear)
                    continue;
                bag.RemoveGear(gear);
                GameAnalytics.Equipment(gear, AnalyticsActionType.Sell, source);
            }
            else if (item.ResourceType == ResourceType.Fragment)
                bag.RemoveShardItem(item.ResourceId, (FragmentType)item.ExtendData, item.ResourceNumber);
        Close(gained);
        this.PostEvent(EventDispatcherIDs.RefreshInventoryAfterSell);
    }
}
