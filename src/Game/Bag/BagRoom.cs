using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>Asks the player whether the bag is to have more places for gear, runes and keepsakes.</summary>
public static class BagRoom
{
    private static InventoryUserData Bag => Player.InventoryUserData;

    /// <param name="missing">So many new things found no place just now: all that they need is sold at once.</param>
    public static void Offer(Action? grown = null, int missing = 0)
    {
        int least = Math.Max(1, missing);
        if (Bag.MorePlaces(least) is not { } places)
        {
            // Fewer may still fit.
            bool isFull = Bag.MorePlaces() == null && Bag.IfFull(1) != null;
            PopupUtils.ShowToastMessage(
                missing > 0 && !isFull ? "toast_message/not_enough_slot_inventory" : "toast_message/max_slot_inventory"
            );
            return;
        }
        string price =
            $"<color=gold>{Texts.Number(places.Price.ResourceNumber)} {LocalizeUtils.GetNameItem(places.Price)}</color>";
        PopupUtils.ShowPopupYesNo(
            LocalizeUtils.GetFormattedText(
                missing > 0 ? "popup/expand_full_bag" : "popup/expand_bag",
                price,
                places.Number,
                missing
            ),
            title: "common/message",
            yes: () =>
            {
                if (Bag.BuyPlaces(least) is { } why)
                {
                    PopupUtils.Explain(why);
                    return;
                }
                SoundManager.PlaySound(SoundType.PurchaseSuccess);
                PopupUtils.ShowToastDone(LocalizeUtils.GetFormattedText("toast_message/slot_bag", places.Number));
                grown?.Invoke();
            }
        );
    }
}
