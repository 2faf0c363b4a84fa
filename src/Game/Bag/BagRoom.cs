using Emberhold.Config;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>The places for gear, runes and keepsakes, worn ones too, and how to get more.</summary>
public static class BagRoom
{
    private const string Source = "gear";

    private static InventoryUserData Bag => Player.InventoryUserData;
    private static CapacityItemConfig? Rules => Tables.GetData<InventorySellConfig>().CapacityConfig.FirstOrDefault();

    /// <summary>
    /// Whether so many new items fit. Where they don't, the player hears
    /// why, and is offered more room while there is some to be had.
    /// </summary>
    public static bool Fits(int number)
    {
        if (Bag.GetNumberGear() + number <= Bag.CapacityItems)
            return true;
        if (Rules is { } rules && Bag.CapacityItems >= rules.NumberSlotMax && Bag.GetNumberGear() < rules.NumberSlotMax)
            PopupUtils.ShowToastMessage("toast_message/not_enough_slot_inventory");
        else
            Offer(isFull: true);
        return false;
    }

    public static void Offer(Action? grown = null, bool isFull = false)
    {
        if (Rules is not { } rules)
            return;
        if (Bag.CapacityItems >= rules.NumberSlotMax)
        {
            PopupUtils.ShowToastMessage("toast_message/max_slot_inventory");
            return;
        }
        string price =
            $"<color=gold>{Texts.Number(rules.ExchangePrice.ResourceNumber)} {LocalizeUtils.GetNameItem(rules.ExchangePrice)}</color>";
        PopupUtils.ShowPopupYesNo(
            LocalizeUtils.GetFormattedText(isFull ? "popup/expand_full_bag" : "popup/expand_bag", price, rules.QuantitySlotItem),
            title: "common/message",
            yes: () =>
            {
                if (!RewardUtils.CheckEnoughResource(rules.ExchangePrice))
                    return;
                RewardUtils.SpentData(rules.ExchangePrice, Source);
                Bag.CapacityItems += rules.QuantitySlotItem;
                SoundManager.PlaySound(SoundType.PurchaseSuccess);
                PopupUtils.ShowToastDone(LocalizeUtils.GetFormattedText("toast_message/slot_bag", rules.QuantitySlotItem));
                grown?.Invoke();
            }
        );
    }
}
