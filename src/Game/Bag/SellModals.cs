/*
 * Leads a sale from the choice of a number to the final question and the trade itself. The first
 * window finds the smallest number that pays and passes the chosen part of the stack with its
 * price to the second, which sells through ItemUses.Sell. Then the callbacks run back down: the
 * second window calls Finish of the first, which calls the sold action it was given and closes.
 */
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>How many of a stack to sell. Some things are worth so little that only several pay anything.</summary>
[View(ScreenIds.sell_one_item_confirm_modal)]
public sealed class SellOneItemConfirmModal : View
{
    private readonly ResourceDataExtra stack;
    private readonly Action? sold;
    /// <summary>
    /// The lower end of the slider, fixed when the window is made.
    /// </summary>
    private readonly int least;
    private int number;

    public SellOneItemConfirmModal(ResourceDataExtra stack, Action? sold)
    {
        (this.stack, this.sold) = (stack, sold);
        // Tries 1, 2, 3 and so on until a count has a price. If only 10 or more pay, both fields
        // start at 10. First throws when no count pays, so open this window only for a stack that
        // can be sold.
        number = least = Enumerable.Range(1, stack.ResourceNumber).First(count => PriceOf(count) != null);
    }

    public static Task Open(ResourceDataExtra stack, Action? sold = null) =>
        Navigator.Main.OpenAsync(() => new SellOneItemConfirmModal(stack, sold));

    public override Widget Build()
    {
        // The price can't be null here as long as each count from least upwards pays something.
        var (some, gain) = (stack with { ResourceNumber = number }, PriceOf(number)!);
        return new Window("popup/title_sell_one_item_confirm")
        {
            new Row(gap: 30, centred: true)
            {
                Items.Cell(some, 170, tells: false),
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
                        // The cells and the sell button hold the part and price of the Build that
                        // made them, so Refresh has to follow each change.
                        number = (int)value;
                        Refresh();
                    },
                    least: least
                ).Grow(),
            },
            new Button("button/sell", ButtonKind.Act, "coin-hand")
                .Named("sell")
                .Size(460)
                .Click(() => SellMultiItemConfirmModal.Open([some], [gain], "inventory", Finish)),
        };
    }

    /// <summary>
    /// The price is asked for the whole count at once and not multiplied from one piece, which lets
    /// small counts pay nothing.
    /// </summary>
    private ResourceData? PriceOf(int count) => new InventoryData(stack with { ResourceNumber = count }).RewardSell;

    /// <summary>What this window asked about is gone.</summary>
    private void Finish()
    {
        sold?.Invoke();
        Close();
    }
}

/// <summary>The last question of every sale.</summary>
/// <param name="sold">Closes the windows below that were about what is gone.</param>
[View(ScreenIds.sell_multi_item_confirm_modal)]
public sealed class SellMultiItemConfirmModal(
    List<ResourceDataExtra> items,
    List<ResourceData> gifts,
    string source,
    Action? sold
) : View
{
    /// <summary>
    /// Keeps a second tap from selling again before the window is gone.
    /// </summary>
    private bool isSold;

    public static Task Open(List<ResourceDataExtra> items, List<ResourceData> gifts, string source, Action? sold = null) =>
        Navigator.Main.OpenAsync(() => new SellMultiItemConfirmModal(items, gifts, source, sold));

    public override Widget Build() =>
        new Window(items.Count == 1 ? "popup/title_sell_one_item_confirm" : "popup/title_sell_multi_item_confirm")
        {
            "popup/sell_text",
            Items.Cells(gifts, 150),
            new Row
            {
                new Button("button/cancel", icon: "close").Named("cancel").Click(Close).Grow(),
                new Button("button/sell", ButtonKind.Act, "coin-hand")
                    .Named("sell")
                    .Sounds(SoundType.Sell)
                    .Click(Sell)
                    .Grow(1.4f),
            },
        };

    private void Sell()
    {
        if (isSold)
            return;
        // Set before the sale, so that it already holds while the sale and its callbacks run.
        isSold = true;
        var gained = ItemUses.Sell(items, gifts, source);
        // The windows below close first, then this one, and the reward is shown last.
        sold?.Invoke();
        Close();
        PopupUtils.ShowPopupReward(gained);
    }
}
