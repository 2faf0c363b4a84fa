using Emberhold.Core;

namespace Emberhold.UserData;

/// <summary>
/// The one door through which the player is given something or pays. It has happened, and is on its way to the disk, when the call returns.
/// Nothing ever falls below 0, and a unit that is already owned comes as shards.
/// </summary>
public static partial class RewardUtils
{
    /// <summary>The level-up window gives its rewards under this name; until then they are owed.</summary>
    public const string AccountLevelSource = "account_level";

    private const int Copy = ConfigStatic.NUMBER_SHARD_PER_HERO;

    private static readonly Unit Hero = new(FragmentType.Hero,
        id => Player.InventoryUserData.IsUnlockedHero(id), UnlockHero, EventDispatcherIDs.UnlockHero, EventDispatcherIDs.UnlockCopyHero);

    private static readonly Unit Pet = new(FragmentType.Pet,
        id => Player.PetUserData.IsUnlockedPet(id), UnlockPet, EventDispatcherIDs.UnlockPet, EventDispatcherIDs.UnlockCopyPet);

    private static readonly Unit Eidolon = new(FragmentType.Eidolon,
        id => Player.InventoryUserData.IsUnlockedEidolon(id), UnlockEidolon, EventDispatcherIDs.UnlockEidolon, null);

    private static BaseUserData Player => BaseUserData.Instance;

    public static Task<ResourceDataExtra?> EarnData(MoneyType type, int value, string source) => AddReward(new(ResourceType.Money, (int)type, value, ""), source);

    public static Task<ResourceDataExtra?> AddReward(ResourceData data, string source) => Task.FromResult(AddData(data, source));

    /// <summary>Gives all of them; answers what was given.</summary>
    public static Task<List<ResourceDataExtra>> AddRewards(IEnumerable<ResourceData> rewards, string source)
    {
        var given = rewards.ToList().Select(reward => AddData(reward, source)).OfType<ResourceDataExtra>().ToList();
        if (source == AccountLevelSource) Player.InfoUserData.OwedRewards = [];
        return Task.FromResult(given);
    }

    public static Task<ResourceDataExtra?> SpentData(MoneyType type, int value, string source) => SpentData(new ResourceData(ResourceType.Money, (int)type, value, ""), source);

    /// <summary>Takes a price, whatever its sign. Whether the player has it was asked before: see <see cref="Buy"/>.</summary>
    public static Task<ResourceDataExtra?> SpentData(ResourceData price, string source)
    {
        var result = AddData(Negative(price), source);
        EventDispatcherExtension.PostEvent(Player, EventDispatcherIDs.SpentConsumableItem, price);
        return Task.FromResult(result);
    }

    public static Task<List<ResourceDataExtra>> SpentData(IEnumerable<ResourceData> prices, string source) => AddRewards(prices.Select(Negative), source);

    /// <summary>
    /// Pays and gives in one step, so that no second tap and no wait comes between. Null, and nothing happened, when the player can't pay.
    /// </summary>
    public static List<ResourceDataExtra>? Buy(IEnumerable<ResourceData> prices, IEnumerable<ResourceData> goods, string source)
    {
        var sum = CompactGift(prices.ToList());
        if (!sum.TrueForAll(IsEnough)) return null;
        foreach (var price in sum) SpentData(price, source);
        return AddRewards(goods, source).Result;
    }

    /// <summary>Gives one reward or, below 0, takes a price. Null when it is nothing that can be given.</summary>
    public static ResourceDataExtra? AddData(ResourceData data, string source)
    {
        var result = new ResourceDataExtra();
        result.SetData(data);
        var (id, number) = (data.resourceId, data.resourceNumber);
        if (number < 0 && data.resourceType is not (ResourceType.Money or ResourceType.Fragment or ResourceType.ItemSelect or ResourceType.Berry))
        {
            Log.Error($"{data.resourceType} {id} is no price");
            return null;
        }
        try
        {
            switch (data.resourceType)
            {
                case ResourceType.Money: AddMoney((MoneyType)id, number, source); break;
                case ResourceType.Gear: Player.InventoryUserData.AddGear(GenGearItem(data)); break;
                case ResourceType.Rune: Player.InventoryUserData.AddGear(GenRuneItem(data)); break;
                case ResourceType.Soulbound: Player.InventoryUserData.AddGear(GenSoulboundItem(data)); break;
                case ResourceType.Hero: AddUnit(Hero, result); break;
                case ResourceType.Pet: AddUnit(Pet, result); break;
                case ResourceType.Eidolon: AddUnit(Eidolon, result); break;
                case ResourceType.Fragment: AddShards((FragmentType)result.extendData, id, number); break;
                case ResourceType.ItemSelect: Player.InventoryUserData.AddSelectItem((SelectItemType)id, number); break;
                case ResourceType.Skin: Player.SkinUserData.UnlockSkin(id); break;
                case ResourceType.Berry: Player.BerryUserData.AddBerry((RarityType)result.extendData, (BerryType)id, number); break;
                case ResourceType.UnlockTest or ResourceType.UnlockLog or ResourceType.UnlockOperator: OpenTools(data.resourceType, source); return new();
                default:
                    Log.Error($"Not implement: {data.resourceType}");
                    return new();
            }
            return result;
        }
        catch (Exception e)
        {
            Log.Exception(e, nameof(RewardUtils));
            return null;
        }
    }

    /// <summary>Raises the account's level as far as its experience reaches. The rewards are owed from now on and shown by the level-up window, which gives them.</summary>
    public static void CheckAccLevelUp()
    {
        if (DataManager.ConfigData.GetAccountLevelConfig() is not { } table) return;
        var (info, rewards) = (Player.InfoUserData, new List<ResourceDataExtra>());
        int level = info.PlayerLevel, exp = info.PlayerExp;
        while (level < table.AccountLevelData.Length && table.GetAccountLevelData(level) is { } row && exp >= row.ExpRequire)
        {
            rewards.AddRange(ConvertGift(row.Rewards));
            exp -= row.ExpRequire;
            level++;
        }
        if (level == info.PlayerLevel) return;

        (info.PlayerLevel, info.PlayerExp, info.OwedRewards) = (level, exp, [.. info.OwedRewards, .. rewards]);
        EventDispatcherExtension.PostEvent(info, EventDispatcherIDs.AccLevelUp);
        Navigator.Main.LoadModalAsync("Screens/levelup_modal", rewards).Forget();
    }

    /// <summary>Gives what an earlier run ended too soon to give.</summary>
    public static void GrantOwed()
    {
        if (Player.InfoUserData.OwedRewards is { Count: > 0 } owed) AddRewards(owed, AccountLevelSource);
    }

    private static ResourceData Negative(ResourceData price)
    {
        var cost = price.Clone();
        cost.resourceNumber = -Math.Abs(price.resourceNumber);
        return cost;
    }

    private static void AddMoney(MoneyType type, int number, string source)
    {
        switch (type)
        {
            case MoneyType.AccountExp:
                Player.InfoUserData.PlayerExp += number;
                CheckAccLevelUp();
                EventDispatcherExtension.PostEvent(Player, EventDispatcherIDs.UpdatePlayerExp);
                break;
            case MoneyType.DailyPoint:
                Player.DailyUserData.DailyQuestUserData.DailyPoint += number;
                EventDispatcherExtension.PostEvent(Player, EventDispatcherIDs.CollectDailyPoint, number);
                break;
            case MoneyType.WeeklyPoint:
                Player.DailyUserData.WeeklyQuestUserData.WeeklyPoint += number;
                break;
            case MoneyType.RemoveAllTutorial:
                Player.TutorialUserData.SkipAllTutorial = true;
                break;
            case MoneyType.UnlockAllResource:
                if (IsFromServer(source)) TestGrants.UnlockAllResource();
                break;
            default:
                Player.CurrencyRoamingData.AddMoney(type, number, source);
                break;
        }
    }

    /// <summary>An owned unit comes as shards: never fewer than one copy of it is worth.</summary>
    private static void AddUnit(Unit unit, ResourceDataExtra result)
    {
        var (id, number) = (result.resourceId, result.resourceNumber);
        if (unit.IsOwned(id))
        {
            (result.resourceType, result.extendData) = (ResourceType.Fragment, (int)unit.Shards);
            AddOwnedShards(unit, id, Math.Max(number, Copy));
            return;
        }
        unit.Unlock(id);
        EventDispatcherExtension.PostEvent(Player, unit.Unlocked, id);
        if (number > Copy) Player.InventoryUserData.AddShardItem(id, unit.Shards, number - Copy);
    }

    private static void AddShards(FragmentType type, int id, int number)
    {
        var unit = type switch { FragmentType.Hero => Hero, FragmentType.Pet => Pet, FragmentType.Eidolon => Eidolon, _ => null };
        if (unit == null) Player.InventoryUserData.AddShardItem(FragmentTypeExtend.IsCanUseQuickly(type) && Enum.IsDefined(type) ? (int)type : id, type, number);
        else if (number < Copy || unit.IsOwned(id) || (unit == Eidolon && !FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.GachaEidolon, false))) AddOwnedShards(unit, id, number);
        else
        {
            unit.Unlock(id);
            EventDispatcherExtension.PostEvent(Player, unit.Unlocked, id);
            if (number > Copy) AddOwnedShards(unit, id, number - Copy);
        }
    }

    private static void AddOwnedShards(Unit unit, int id, int number)
    {
        if (number >= Copy && unit.Copied is { } copied) EventDispatcherExtension.PostEvent(Player, copied, (id, number / Copy));
        Player.InventoryUserData.AddShardItem(id, unit.Shards, number);
    }

    private static void UnlockHero(int id)
    {
        if (DataManager.ConfigData.GetHeroStatsBaseInfo(id) == null) throw new ArgumentException($"There is no hero {id}.");
        Player.InventoryUserData.AddHero(id);
        Player.InventoryUserData.UnlockHero(id);
    }

    private static void UnlockPet(int id)
    {
        Player.PetUserData.UnlockPet(id);
        if (!Player.PetUserData.IsUnlockedPet(id)) throw new ArgumentException($"There is no pet {id}.");
    }

    private static void UnlockEidolon(int id)
    {
        if (DataManager.ConfigData.GetEidolonStatsBaseInfo(id) is not { } row) throw new ArgumentException($"There is no eidolon {id}.");
        Player.InventoryUserData.AddEidolon(id, row.ClassEidolon);
        Player.InventoryUserData.UnlockEidolon(id);
    }

    private static void OpenTools(ResourceType type, string source)
    {
        if (!IsFromServer(source)) return;
        if (type == ResourceType.UnlockOperator) Player.AnalyticsUserData.IsAccountOperator = true;
        else Player.AnalyticsUserData.IsAccountTest = true;
    }

    /// <summary>Tools for testers and operators come with the server's gifts and nowhere else.</summary>
    private static bool IsFromServer(string source) => source == "gift_code";

    private sealed record Unit(FragmentType Shards, Func<int, bool> IsOwned, Action<int> Unlock, EventDispatcherIDs Unlocked, EventDispatcherIDs? Copied);
}
