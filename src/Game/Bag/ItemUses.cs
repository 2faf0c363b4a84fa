/*
 * Decides which things in the bag count as presents, and trades opened, picked or sold things for
 * what they give. Open works out the contents of a chest or box and Pick takes entries marked in a
 * pool from PoolOf; both end in Swap, which pays and gives through RewardUtils.Buy, then saves and
 * announces the change. Sell goes its own way, removing shards and gear piece by piece. Choose
 * stores a mere index and Chosen reads it back through PoolOf, so the order of that pool matters.
 * BagNotices compares Presents with the count already seen.
 */
using Emberhold.Backend;
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>Presents that came since the player last looked into the bag.</summary>
public sealed class BagNotices : INotices
{
    /// <summary>
    /// Fires only when the count is above the one last seen. With 5 seen, opening two and gaining
    /// one makes 4 and stays quiet.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [(NotifyType.BagPresents, _ => ItemUses.Presents > Player.InventoryUserData.PresentsSeen)];
}

/// <summary>What the chests and boxes in the bag turn into when they are opened.</summary>
public static class ItemUses
{
    /// <summary>
    /// Both go to RewardUtils.Buy as the source of a reward: the first for opened chests and boxes,
    /// the second for picks.
    /// </summary>
    private const string Source = "inventory_consumable",
        ChoiceSource = "reward_select_pool";
    private const int Hour = 3600;

    /// <summary>Chests hold what the team would earn in so many hours.</summary>
    private static readonly Dictionary<MoneyType, (int Hours, MoneyType Pays)> Chests = new()
    {
        [MoneyType.TinyHeroExpChest] = (2, MoneyType.HeroExp),
        [MoneyType.SmallHeroExpChest] = (6, MoneyType.HeroExp),
        [MoneyType.BigHeroExpChest] = (24, MoneyType.HeroExp),
        [MoneyType.TinyGoldChest] = (2, MoneyType.Gold),
        [MoneyType.SmallGoldChest] = (6, MoneyType.Gold),
        [MoneyType.BigGoldChest] = (24, MoneyType.Gold),
    };

    public static bool CanOpen(MoneyType money) => Chests.ContainsKey(money) || BoxOf(money) != null;

    /// <summary>
    /// Must stay below Chests. Static fields are set in the order they are written, and CanOpen
    /// reads Chests, which would still be null if this line came first.
    /// </summary>
    private static readonly MoneyType[] Openable = [.. Enum.GetValues<MoneyType>().Where(CanOpen)];

    /// <summary>How much in the bag can be opened, chosen or called.</summary>
    public static int Presents
    {
        get
        {
            var (purse, bag) = (Player.CurrencyRoamingData, Player.InventoryUserData);
            // Chests, random boxes and select boxes count by the piece, but shards count by the
            // calls that they are enough for.
            return Openable.Sum(purse.GetMoney)
                + bag.SelectItems.Sum(item => item.Quantity)
                + bag.ShardItems.Sum(shards => RewardUtils.GetCalls(shards.ShardType, shards.ShardId));
        }
    }

    /// <summary>Whether it is one of those.</summary>
    public static bool IsPresent(ResourceDataExtra item) =>
        item.ResourceType switch
        {
            ResourceType.Money => CanOpen(item.MoneyType),
            ResourceType.ItemSelect => true,
            ResourceType.Fragment => RewardUtils.GetCalls((FragmentType)item.ExtendData, item.ResourceId) > 0,
            _ => false,
        };

    /// <summary>Opens so many at once. Null, and nothing was spent, where that can't be.</summary>
    public static List<ResourceDataExtra>? Open(MoneyType money, int number, out Refusal? why)
    {
        List<ResourceDataExtra> inside = [];
        why = Refusal.IfShort(new ResourceData(money, number));
        // Boxes hold equipment, so they also need room for number pieces and a connection. Chests
        // pay in currency and skip both checks. A shortage is reported first, then a full bag,
        // then the missing connection.
        if (why == null && BoxOf(money) != null)
            why = Player.InventoryUserData.IfFull(number) ?? Connection.Missing;
        if (why != null)
            return null;
        if (Chests.TryGetValue(money, out var chest))
        {
            // The income is worked out for one chest and then multiplied. A SmallGoldChest asks
            // for the gold of 6 * 3600 = 21600 seconds, and opening three gives three times that.
            ResourceDataExtra income = new(chest.Pays, IdleRewards.IncomeOf(chest.Pays, chest.Hours * Hour));
            // A team that earns nothing yet leaves the list empty, which ends in the refusal below
            // instead of a spent chest.
            if (income.ResourceNumber > 0)
                inside.Add(income.Times(number));
        }
        else if (BoxOf(money) is { } box)
        {
            var table = Tables.GetData<EquipmentBaseStatConfig>();
            var pool =
                box.Kind == ResourceType.Gear
                    ? table.GetListGearItemByRarity(box.Rarity)
                    : table.GetListSoulboundItemByRarity(box.Rarity);
            // Each box draws by itself from the whole pool, so the same piece can come up more
            // than once.
            if (pool.Length > 0)
                inside.AddRange(
                    Enumerable
                        .Range(0, number)
                        .Select(_ => new ResourceDataExtra(box.Kind, pool[RandomUtils.Range(0, pool.Length)].Key.Id, 1))
                );
        }
        if (inside.Count > 0)
            return Swap(new(money, number), inside, Source);
        // Nothing has been paid by now, because only Swap spends.
        why = "common/empty";
        return null;
    }

    /// <summary>What such a reward really is: of a choice what the player has chosen before, null while that is open.</summary>
    public static ResourceDataExtra? Chosen(ResourceDataExtra reward)
    {
        if (reward.ResourceType != ResourceType.ItemChoose)
            return reward;
        // An index beyond the end of the pool also gives null, through ElementAtOrDefault.
        return
            Player.ChooseItemUserData.GetChooseItems(reward.ResourceId, reward.ExtendData) is { } choice
            && Tables.GetData<InventoryDataConfig>().GetSelectItem((SelectItemType)reward.ResourceId) is { } box
            ? PoolOf(box).ElementAtOrDefault(choice.IdSelected)
            : null;
    }

    /// <param name="index">In the pool of the choice.</param>
    public static void Choose(ResourceDataExtra reward, int index)
    {
        Player.ChooseItemUserData.AddChooseItem(reward.ResourceId, reward.ExtendData, index);
        // Choosing moves no items, so only the notices have to be looked at again.
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    /// <summary>What the player may pick from a box.</summary>
    public static ResourceDataExtra[] PoolOf(SelectItemConfig box)
    {
        // The first entry of the box is the pattern for generated pools: units copy all of it but
        // type and id, and soulbound items take its number.
        var model = box.Resource.FirstOrDefault() ?? new();
        var items = Tables.GetData<EquipmentBaseStatConfig>().GetAllSoulboundItem();
        // The special types build their pool from the tables, and the rest offer exactly what the
        // box lists. A saved choice is an index into this result, so a change of order or filter
        // changes what it points to.
        return box.SelectType switch
        {
            SelectItemType.HERO_ALL => Units(Tables.GetAllHeroStatsBaseInfo().Select(hero => hero.Id).Where(Utils.IsIdHeroUr)),
            SelectItemType.PET_ALL => Units(
                Tables
                    .GetData<PetBaseStatConfig>()
                    .PetBaseStats.Where(pet => pet.Rarity == RarityType.Legendary)
                    .Select(pet => pet.Id)
            ),
            SelectItemType.EIDOLON_ALL => Units(
                Tables.GetData<EidolonBaseStatConfig>().EidolonBaseStats.Select(eidolon => eidolon.Id)
            ),
            SelectItemType.SOULBOUND_NORMAL_ALL => Soulbounds(ownedByOne: false),
            SelectItemType.SOULBOUND_HERO_ALL => Soulbounds(ownedByOne: true),
            _ => box.Resource,
        };

        // Sorting by id keeps the places the same whatever order the tables come in.
        ResourceDataExtra[] Units(IEnumerable<int> ids) =>
            [.. ids.Order().Select(id => model with { ResourceType = ResourceType.Fragment, ResourceId = id })];

        // The two soulbound types split one list by whether VictimActiveEffect is the id of a UR
        // hero, so no item is in both pools.
        ResourceDataExtra[] Soulbounds(bool ownedByOne) =>
            [
                .. items
                    .Where(item => Utils.IsIdHeroUr(item.VictimActiveEffect) == ownedByOne)
                    .Select(item => item.Key.Id)
                    .Order()
                    .Select(id => new ResourceDataExtra(ResourceType.Soulbound, id, model.ResourceNumber)),
            ];
    }

    /// <summary>Takes what was picked, once for each box. Null, and nothing happened, when there aren't so many.</summary>
    public static List<ResourceDataExtra>? Pick(SelectItemType box, IEnumerable<ResourceDataExtra> picked, int number) =>
        Swap(new(ResourceType.ItemSelect, (int)box, number), picked.Select(item => item.Times(number)), ChoiceSource);

    /// <summary>Takes them from the bag and gives the price. Nothing happens when one of them is gone, worn or locked.</summary>
    public static List<ResourceDataExtra> Sell(
        IEnumerable<ResourceDataExtra> items,
        IEnumerable<ResourceData> gifts,
        string source
    )
    {
        var bag = Player.InventoryUserData;
        ResourceDataExtra[] sold = [.. items];
        // All items are checked before anything changes, so one bad item stops the whole sale, and
        // the empty list tells the caller so.
        if (!Array.TrueForAll(sold, IsFree))
            return [];
        var given = RewardUtils.AddRewards(gifts, source);
        // Shards leave by number, while gear leaves as a whole piece, found by the id in
        // ExtendData.
        foreach (var item in sold)
            if (item.ResourceType == ResourceType.Fragment)
                bag.RemoveShardItem(item.ResourceId, (FragmentType)item.ExtendData, item.ResourceNumber);
            else if (bag.GetGearItem(item.ExtendData) is { } gear)
            {
                bag.RemoveGear(gear);
                GameAnalytics.Equipment(gear, AnalyticsActionType.Sell, source);
            }
        bag.PostEvent(EventDispatcherIDs.RefreshInventoryAfterSell);
        return given;

        // Gear that is no longer in the bag fails the pattern just like locked gear.
        bool IsFree(ResourceDataExtra item) =>
            item.ResourceType == ResourceType.Fragment
                ? RewardUtils.IsEnough(item)
                : bag.GetGearItem(item.ExtendData) is { IsLock: false } gear && gear.IsItemFree();
    }

    private static List<ResourceDataExtra>? Swap(ResourceData price, IEnumerable<ResourceDataExtra> inside, string source)
    {
        // Null from Buy means that the price wasn't paid, so nothing is saved or announced.
        if (RewardUtils.Buy([price], inside, source) is not { } given)
            return null;
        PlayerService.Instance.AutoBackupData(isForce: true).Forget();
        Player.PostEvent(EventDispatcherIDs.RefreshInventory);
        return given;
    }

    /// <summary>
    /// The rarity is the distance from the first box of the range: two steps after
    /// CommonEquipmentRandom gives EquipmentRarity.Common + 2. Both enums must therefore list their
    /// rarities in the same order without gaps, and a new box belongs inside its range.
    /// </summary>
    private static (ResourceType Kind, EquipmentRarity Rarity)? BoxOf(MoneyType money) =>
        money switch
        {
            >= MoneyType.CommonEquipmentRandom and <= MoneyType.UltimateEquipmentRandom => (
                ResourceType.Gear,
                EquipmentRarity.Common + (money - MoneyType.CommonEquipmentRandom)
            ),
            >= MoneyType.UniqueSoulboundRandom and <= MoneyType.UltimateSoulboundRandom => (
                ResourceType.Soulbound,
                EquipmentRarity.Unique + (money - MoneyType.UniqueSoulboundRandom)
            ),
            _ => null,
        };
}
