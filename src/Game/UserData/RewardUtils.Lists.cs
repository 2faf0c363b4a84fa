using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.Shared;

namespace Emberhold.UserData;

/// <summary>Lists of rewards, what the player can pay, and the items that rewards are rolled into.</summary>
public static partial class RewardUtils
{
    /// <summary>Things to wear: none is like another.</summary>
    private static bool IsOne(ResourceData gift) =>
        gift.ResourceType is ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound;

    /// <summary>
    /// One entry for each kind, in the order in which they came. Items with stats of their own
    /// stay apart, and so do whole heroes, eidolons and pets: a second one comes as shards.
    /// </summary>
    public static List<T> CompactGift<T>(IEnumerable<T> gifts)
        where T : ResourceData
    {
        var merged = new List<T>();
        var places = new Dictionary<(ResourceType, int, int), int>();
        foreach (var gift in gifts)
        {
            var kind = (gift.ResourceType, gift.ResourceId, (gift as ResourceDataExtra)?.ExtendData ?? 0);
            if (places.TryGetValue(kind, out int place))
            {
                long sum = (long)merged[place].ResourceNumber + gift.ResourceNumber;
                merged[place] = merged[place] with { ResourceNumber = int.CreateSaturating(sum) };
                continue;
            }
            if (!IsOne(gift) && gift.ResourceType is not (ResourceType.Hero or ResourceType.Eidolon or ResourceType.Pet))
                places[kind] = merged.Count;
            merged.Add(gift);
        }
        return merged;
    }

    public static List<ResourceDataExtra> ConvertGift(IEnumerable<ResourceData> gifts) =>
        CompactGift(gifts.Select(ResourceDataExtra.From));

    /// <summary>How much the player holds of what a price asks for; nothing of what can't be paid with.</summary>
    public static int GetStock(ResourceData price)
    {
        int kind = (price as ResourceDataExtra)?.ExtendData ?? 0;
        return price.ResourceType switch
        {
            ResourceType.Money => Player.CurrencyRoamingData.GetMoney(price.ResourceId),
            ResourceType.Fragment => Player.InventoryUserData.GetNumberShard(price.ResourceId, (FragmentType)kind),
            ResourceType.ItemSelect => Player.InventoryUserData.GetSelectItem(price.ResourceId)?.Quantity ?? 0,
            ResourceType.Berry => Player.BerryUserData.GetBerry((RarityType)kind, (BerryType)price.ResourceId),
            _ => 0,
        };
    }

    public static bool IsEnough(ResourceData price) => GetStock(price) >= price.ResourceNumber;

    /// <summary>Whether the player can pay. If not, shows where the money is found, or says what is missing.</summary>
    public static bool CheckEnoughResource(ResourceData price, bool canShowNoti = true)
    {
        if (IsEnough(price))
            return true;
        SoundManager.PlaySound(SoundType.PurchaseFail);
        if (price.ResourceType == ResourceType.Money && Tables.GetData<SourceLocationDataConfig>().IsHasLocation(price.MoneyType))
            PopupUtils.ShowItemDetailCommon(new ResourceDataExtra(price.MoneyType, GetStock(price)), true).Forget();
        else if (canShowNoti)
            PopupUtils.ShowToastMessage(Missing(price));
        return false;
    }

    /// <summary>Says what the player is short of.</summary>
    public static string Missing(ResourceData price) =>
        LocalizeUtils.GetFormattedText(
            "toast_message/not_enough_resource_notice",
            Utils.ChangeColorOrange(LocalizeUtils.GetNameItem(price))
        );

    public static bool CheckEnoughResource(MoneyType type, int number, bool canShowNoti = true) =>
        CheckEnoughResource(new(type, number), canShowNoti);

    public static GearItem GenGearItem(ResourceData data) => Roll(data.ResourceId, EquipmentExtension.GetEquipmentSubStat);

    public static GearItem GenRuneItem(ResourceData data) => Roll(data.ResourceId, EquipmentExtension.GetRuneSubStat);

    public static GearItem GenSoulboundItem(ResourceData data) => Roll(data.ResourceId, EquipmentExtension.GetSoulboundSubStat);

    /// <summary>A new item with a number of its own and stats drawn by the tables. It isn't in the inventory yet.</summary>
    private static GearItem Roll(int fullId, Func<EquipmentRarity, List<StatEquipment>> subStats)
    {
        var row = Tables.GetData<EquipmentBaseStatConfig>().GetGearConfig(fullId);
        return new(fullId, Player.InventoryUserData.GetUGearId())
        {
            MainStat = EquipmentExtension.GetEquipmentStat(row.StatBonus),
            SubStats = subStats(row.Key.RarityType),
        };
    }
}
