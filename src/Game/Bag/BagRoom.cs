using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>Asks the player whether the bag is to have more places for gear, runes and keepsakes.</summary>
public static class BagRoom
{
    private static InventoryUserData Bag => Player.InventoryUserData;

    /// <param name="isFull">Something found no place just now.</param>
    public static void Offer(Action? grown = null, bool isFull = false)
    {
        if (Bag.MorePlaces is not { } places)
        {
            PopupUtils.ShowToastMessage(
                isFull && Bag.IfFull(1) == null ? "toast_message/not_enough_slot_inventory" : "toast_message/max_slot_inventory"
            );
            return;
        }
        string price =
            $"<color=gold>{Texts.Number(places.ExchangePrice.ResourceNumber)} {LocalizeUtils.GetNameItem(places.ExchangePrice)}</color>";
        PopupUtils.ShowPopupYesNo(
            LocalizeUtils.GetFormattedText(isFull ? "popup/expand_full_bag" : "popup/expand_bag", price, places.QuantitySlotItem),
            title: "common/message",
            yes: () =>
            {
                if (Bag.BuyPlaces() is { } why)
                {
                    PopupUtils.Explain(why);
                    return;
                }
                SoundManager.PlaySound(SoundType.PurchaseSuccess);
                PopupUtils.ShowToastDone(LocalizeUtils.GetFormattedText("toast_message/slot_bag", places.QuantitySlotItem));
                grown?.Invoke();
            }
        );
    }
}
