using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.UserData;

/// <summary>Lists of rewards, what the player can pay, and the items that rewards are rolled into.</summary>
public static partial class RewardUtils
{
    /// <summary>One entry for each kind, in the order in which they came. Items with stats of their own stay apart.</summary>
    public static List<T> CompactGift<T>(IEnumerable<T> gifts) where T : ResourceData
    {
        var merged = new List<T>();
        var byKind = new Dictionary<(ResourceType, int, int), T>();
        foreach (var gift in gifts)
        {
            var kind = (gift.resourceType, gift.resourceId, (gift as ResourceDataExtra)?.extendData ?? 0);
            if (byKind.TryGetValue(kind, out var known)) known.resourceNumber += gift.resourceNumber;
            else
            {
                var copy = (T)gift.Clone();
                merged.Add(copy);
                if (gift.resourceType is not (ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound)) byKind[kind] = copy;
            }
        }
        return merged;
    }

    public static List<ResourceDataExtra> ConvertGift(IEnumerable<ResourceData> gifts) =>
        CompactGift(gifts.Select(gift => gift as ResourceDataExtra ?? new ResourceDataExtra(gift)));

    /// <summary>How much the player holds of what a price asks for; nothing of what can't be paid with.</summary>
    public static int GetStock(ResourceData price)
    {
        int kind = (price as ResourceDataExtra)?.extendData ?? 0;
        return price.resourceType switch
        {
            ResourceType.Money => Player.CurrencyRoamingData.GetMoney(price.resourceId),
            ResourceType.Fragment => Player.InventoryUserData.GetNumberShard(price.resourceId, (FragmentType)kind),
            ResourceType.ItemSelect => Player.InventoryUserData.GetSelectItem(price.resourceId)?.Quantity ?? 0,
            ResourceType.Berry => Player.BerryUserData.GetBerry((RarityType)kind, (BerryType)price.resourceId),
            _ => 0,
        };
    }

    public static bool IsEnough(ResourceData price) => GetStock(price) >= price.resourceNumber;

    /// <summary>Whether the player can pay. If not, shows where the money is found, or says what is missing.</summary>
    public static Task<bool> CheckEnoughResource(ResourceData price, bool canShowNoti)
    {
        if (IsEnough(price)) return Task.FromResult(true);
        if (price.resourceType == ResourceType.Money && DataManager.ConfigData.GetSourceLocationConfig()?.IsHasLocation((MoneyType)price.resourceId) == true)
            PopupUtils.ShowItemDetailCommon(new ResourceDataExtra(ResourceType.Money, price.resourceId, GetStock(price), ""), true).Forget();
        else if (canShowNoti)
            PopupUtils.ShowToastMessage(LocalizeUtils.GetFormattedText("toast_message/not_enough_resource_notice", Utils.ChangeColorOrange(LocalizeUtils.GetNameConsumable(price.resourceId))));
        return Task.FromResult(false);
    }

    public static Task<bool> CheckEnoughResource(MoneyType type, int number, bool canShowNoti) => CheckEnoughResource(new(ResourceType.Money, (int)type, number, ""), canShowNoti);

    public static GearItem GenGearItem(ResourceData data) => Roll(data.resourceId, EquipmentExtension.GetEquipmentSubStat);

    public static GearItem GenRuneItem(ResourceData data) => Roll(data.resourceId, EquipmentExtension.GetRuneSubStat);

    public static GearItem GenSoulboundItem(ResourceData data) => Roll(data.resourceId, EquipmentExtension.GetSoulboundSubStat);

    /// <summary>A new item with a number of its own and stats drawn by the tables. It isn't in the inventory yet.</summary>
    private static GearItem Roll(int fullId, Func<EquipmentRarity, ISaveRoamingData?, List<StatEquipment>> subStats)
    {
        var row = DataManager.ConfigData.GetGearConfig(fullId);
        return new(fullId, Player.InventoryUserData.GetUGearId(), null)
        {
            MainStat = EquipmentExtension.GetEquipmentStat(row.StatBonus, null),
            SubStats = subStats(row.Key.RarityType, null),
        };
    }
}
