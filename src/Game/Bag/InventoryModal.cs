/*
 * Shows the bag as a tabbed grid with two modes, looking and selling. The list on show is a
 * snapshot: turning a tab or an inventory event runs Reload, which takes a new one, forgets the
 * choice and refreshes the view. Tapping a cell opens its details or, in selling mode, toggles it
 * in the choice. The sale itself is left to a confirmation modal, and the grid catches up when an
 * event arrives.
 */
using Emberhold.Gear;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>All that the player holds and no hero wears. Tap a thing to see what it is for; in selling mode, to sell it.</summary>
[View(ScreenIds.inventory_modal)]
public sealed class InventoryModal(int tab = 0) : View
{
    /// <summary>Its pages.</summary>
    public const int Gear = 1,
        Shards = 2;

    private const int InRow = 6;
    private const float CellSize = 150;

    /// <summary>
    /// Holds the items just as the cells carry them, with the full number held. A copy made by Sold
    /// may have another number, so it must not be used to look things up here.
    /// </summary>
    private readonly HashSet<ResourceDataExtra> chosen = [];
    private List<InventoryData> shown = [];
    /// <summary>
    /// Ids of gear that gets a mark in its cell; rebuilt together with the list so that both
    /// describe the same moment.
    /// </summary>
    private HashSet<int> better = [];
    private bool isSelling;

    private static InventoryUserData Bag => Player.InventoryUserData;

    public static Task Open(int tab = 0) => Navigator.Main.OpenAsync(() => new InventoryModal(tab));

    public override Task Initialize()
    {
        // Both events need Reload, not just Refresh: a redraw alone would still draw sold items
        // from the old snapshot.
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshInventoryAfterSell, Reload, Lifetime);
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshInventory, Reload, Lifetime);
        (shown, better) = (BagContents.Of(tab), Wardrobe.BetterForTeam());
        return Task.CompletedTask;
    }

    public override Widget Build() =>
        new Page("popup/title_inventory", Backdrop.Rays(Tint.Find("#8A5A22"), 0.2f))
        {
            new Tabs(tab, Turn)
            {
                { "button/tab_all", "bag", List },
                { "button/tab_gear", "sword", List },
                { "button/tab_shards", "hero-shard", List },
                { "button/tab_items", "potion", List },
            },
        };

    protected override void Closed()
    {
        // Stored before the event is posted, so a listener that reads PresentsSeen finds the new
        // count.
        Bag.PresentsSeen = ItemUses.Presents;
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    private void Turn(int to)
    {
        // The constructor parameter doubles as the current page, so it must change before Reload
        // reads it. Selling mode stays on through a turn of the tab.
        tab = to;
        Reload();
    }

    private void Reload()
    {
        // Without this, chosen.Count would still count items that are no longer on the page, while
        // the gains are summed only from those that are.
        chosen.Clear();
        (shown, better) = (BagContents.Of(tab), Wardrobe.BetterForTeam());
        Refresh();
    }

    /// <summary>
    /// The panel below the grid is the sale in selling mode and is left out on an empty page. The
    /// gear page keeps it even when empty, because it carries the capacity bar and the button for
    /// more room.
    /// </summary>
    private Widget List() =>
        new Column(gap: 20)
        {
            shown.Count > 0
                ? ListView.Cells(shown, InRow, Cell, 18)
                : new Nothing("keeper-goddess", tab == 0 ? "common/empty_bag" : "common/empty"),
            isSelling ? Sale()
            : shown.Count == 0 && tab != Gear ? null
            : new Row(Frame.Well)
            {
                tab == Gear
                    ?
                    [
                        new Icon("bag", 64),
                        new Column(gap: 8)
                        {
                            "popup/bag_room",
                            new Bar(Bag.GetNumberGear(), Bag.CapacityItems, text: $"{Bag.GetNumberGear()}/{Bag.CapacityItems}"),
                        }.Grow(),
                        new RoundButton("add", size: 76).Named("more-room").Click(() => BagRoom.Offer(Refresh)),
                    ]
                    : (Widget[])[new Label("popup/bag_hint").Grow()],
                new Button("button/sell", icon: "coin-hand")
                    .Named("sell")
                    .Disabled(shown.Exists(CanSell) ? null : "toast_message/nothing_to_sell")
                    .Click(() => Sell(true)),
            },
        };

    private Widget Cell(InventoryData entry)
    {
        var item = entry.DataItemView;
        // For gear, ExtendData is the item's own id. Where the bag has no such item, the plain
        // cell is drawn instead.
        Widget cell =
            item.ResourceType is ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound
            && Bag.GetGearItem(item.ExtendData) is { } gear
                ? better.Contains(gear.ID)
                    ? GearLooks.Marked(GearLooks.Cell(gear, CellSize), CellSize)
                    : GearLooks.Cell(gear, CellSize)
                : Items.Cell(isSelling && CanSell(entry) ? Sold(entry) : item, CellSize, tells: false);
        if (!isSelling)
            return cell.Badge(ItemUses.IsPresent(item)).Click(() => Open(entry));
        return cell.Disabled(
                CanSell(entry) ? null
                : entry.IsLock ? "toast_message/item_locked"
                : "toast_message/cannot_sell"
            )
            .Selected(chosen.Contains(item))
            .Click(() =>
            {
                // Remove returns false when the item wasn't chosen, so the same tap adds or
                // removes it.
                if (!chosen.Remove(item))
                    chosen.Add(item);
                Refresh();
            });
    }

    private static void Open(InventoryData entry)
    {
        if (entry.DataItemView.ResourceType is ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound)
            GearDetailModal.Open(heroId: 0, Bag.GetGearItem(entry.DataItemView.ExtendData)!, entry.RewardSell).Forget();
        else
            PopupUtils.ShowItemDetailModal(entry.DataItemView, entry.RewardSell);
    }

    // ---- selling several at once ----

    private static bool CanSell(InventoryData entry) =>
        entry
            is {
                // Money, choice boxes and berries stay out even if the sell table has a price for
                // them.
                RewardSell: not null,
                IsLock: false,
                DataItemView.ResourceType: not (ResourceType.Money or ResourceType.ItemSelect or ResourceType.Berry)
            };

    private Widget Sale()
    {
        // The price can't be null here: select-all filters by CanSell, and cells that fail it are
        // disabled.
        var gains = RewardUtils.CompactGift([.. Chosen().Select(entry => entry.RewardSell!)]);
        // Comparing counts is enough as long as the choice holds nothing but sellable items of the
        // current list.
        bool areAll = chosen.Count == shown.Count(CanSell);
        return new Column(Frame.Well)
        {
            new Row
            {
                new Label(LocalizeUtils.GetFormattedText("popup/chosen_to_sell", chosen.Count), Style.Value).Grow(),
                gains.Select(gain => new Cost(PathUtils.GetIcon(gain), gain.ResourceNumber)),
            },
            new Row
            {
                new Button("button/cancel", icon: "close").Named("stop-selling").Click(() => Sell(false)).Grow(),
                new Button(areAll ? "button/deselect" : "button/select_all")
                    .Named("all")
                    .Click(() =>
                    {
                        chosen.Clear();
                        // Worked out when the panel was built, so clearing the choice just before
                        // doesn't alter it.
                        if (!areAll)
                            chosen.UnionWith(shown.Where(CanSell).Select(entry => entry.DataItemView));
                        Refresh();
                    })
                    .Grow(),
                new Button("button/sell", ButtonKind.Act, "coin-hand")
                    .Named("sell-chosen")
                    .Click(() =>
                    {
                        if (chosen.Count == 0)
                            PopupUtils.ShowToastMessage("toast_message/select_item_to_sell");
                        else
                            SellMultiItemConfirmModal.Open([.. Chosen().Select(Sold)], gains, "inventory").Forget();
                    })
                    .Grow(1.2f),
            },
        };
    }

    /// <summary>
    /// Goes through the list on show, so the result has the order of the page.
    /// </summary>
    private IEnumerable<InventoryData> Chosen() => shown.Where(entry => chosen.Contains(entry.DataItemView));

    /// <summary>
    /// Of 120 shards with a surplus of 40, the copy says 40, so cell and confirmation show what is
    /// really sold; the entry itself keeps 120.
    /// </summary>
    private static ResourceDataExtra Sold(InventoryData entry) => entry.DataItemView with { ResourceNumber = entry.NumberSell };

    /// <summary>
    /// Clears on entering and on leaving, so a cancelled choice doesn't come back.
    /// </summary>
    private void Sell(bool yes)
    {
        isSelling = yes;
        chosen.Clear();
        Refresh();
    }
}
