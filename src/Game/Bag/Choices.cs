using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>Some rewards are one thing out of a pool: the player says which before taking them, and may think again until then.</summary>
public static class Choices
{
    private static ChooseItemUserData Record => BaseUserData.Instance.ChooseItemUserData;

    /// <summary>What the player wants to have; null while that is open.</summary>
    public static ResourceDataExtra? Of(ResourceDataExtra reward) =>
        Record.GetChooseItems(reward.ResourceId, reward.ExtendData) is { } choice && DataManager.ConfigData.GetData<InventoryDataConfig>()?.GetSelectItem((SelectItemType)reward.ResourceId) is { } box
            ? ItemUses.PoolOf(box).ElementAtOrDefault(choice.IdSelected) : null;

    public static void Make(ResourceDataExtra reward, int index) => Record.AddChooseItem(reward.ResourceId, reward.ExtendData, index);

    /// <summary>The rewards with everything that was chosen; null while something is open.</summary>
    public static ResourceDataExtra[]? Settle(ResourceDataExtra[] rewards)
    {
        ResourceDataExtra[] settled = [.. rewards.Select(reward => reward.ResourceType == ResourceType.ItemChoose ? Of(reward) : reward).OfType<ResourceDataExtra>()];
        return settled.Length < rewards.Length ? null : settled;
    }
}
