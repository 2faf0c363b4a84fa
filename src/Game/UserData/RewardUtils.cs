/*
 * Applies rewards and prices to the player's data and reports them to analytics. AddRewards first
 * splits stacks into single things, then AddReward picks the handler by resource type and answers
 * what really came, or null. Prices run through the same switch as negative numbers: Buy calls
 * Pay, which checks the whole sum before SpentData takes any of it. Heroes, pets and eidolons
 * share one path, driven by three Unit records that hold their checks, unlock steps and events.
 * Account experience can raise the level, which only notes the rewards as owed until GrantOwed
 * gives them.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.Units;

namespace Emberhold.UserData;

/// <summary>
/// The one door through which the player is given something or pays. It
/// has happened, and is on its way to the disk, when the call returns.
/// Nothing ever falls below 0, and a unit that is already owned comes as shards.
/// </summary>
public static partial class RewardUtils
{
    private const string AccountLevelSource = "account_level";
    /// <summary>
    /// Compared with the level the player has after GrantOwed has given, not with the levels passed
    /// on the way.
    /// </summary>
    private const int AsksForRating = 23;

    /// <summary>What the server gives for a code.</summary>
    public const string GiftCodeSource = "gift_code";

    /// <summary>
    /// Shards that one unit is worth. It is the threshold for bringing somebody, the least an owned
    /// unit turns into, and the divisor that counts copies. The examples below take it as 50.
    /// </summary>
    private const int Copy = ConfigStatic.NUMBER_SHARD_PER_HERO;

    /// <summary>
    /// The lambdas read Player when they are called, not when this static field is set up. Of the
    /// three units, this one alone has an event for copies.
    /// </summary>
    private static readonly Unit Hero = new(
        ResourceType.Hero,
        CharacterType.Hero,
        FragmentType.Hero,
        FeatureType.None,
        id => Player.InventoryUserData.IsUnlockedHero(id),
        UnlockHero,
        EventDispatcherIDs.UnlockHero,
        EventDispatcherIDs.UnlockCopyHero
    );

    /// <summary>
    /// The home feature is not asked for in Brings: enough pet shards bring the pet even while the
    /// feature is locked. Call and GetCalls do ask for it.
    /// </summary>
    private static readonly Unit Pet = new(
        ResourceType.Pet,
        CharacterType.Pet,
        FragmentType.Pet,
        FeatureType.PetFeature,
        id => Player.PetUserData.IsUnlockedPet(id),
        UnlockPet,
        EventDispatcherIDs.UnlockPet,
        null
    );

    /// <summary>
    /// Brings compares with this record to hold shards back until the home is open. An eidolon
    /// given as itself goes to AddUnit, which makes no such check.
    /// </summary>
    private static readonly Unit Eidolon = new(
        ResourceType.Eidolon,
        CharacterType.Eidolon,
        FragmentType.Eidolon,
        FeatureType.GachaEidolon,
        id => Player.InventoryUserData.IsUnlockedEidolon(id),
        UnlockEidolon,
        EventDispatcherIDs.UnlockEidolon,
        null
    );

    /// <summary>
    /// Goes straight to AddReward, so a value below 0 takes money without the SpentConsumableItem
    /// event that SpentData posts.
    /// </summary>
    public static ResourceDataExtra? EarnData(MoneyType type, int value, string source) => AddReward(new(type, value), source);

    /// <summary>Gives all of them; answers what was given.</summary>
    public static List<ResourceDataExtra> AddRewards(IEnumerable<ResourceData> rewards, string source) =>
        [.. rewards.SelectMany(Singles).ToList().Select(reward => AddReward(reward, source)).OfType<ResourceDataExtra>()];

    /// <summary>
    /// Several things to wear are several rewards. Shards that bring somebody
    /// are that somebody, who is greeted, and the shards that are left.
    /// </summary>
    private static IEnumerable<ResourceData> Singles(ResourceData reward)
    {
        int number = reward.ResourceNumber;
        if (IsOne(reward) && number > 1)
            return Enumerable.Repeat(reward with { ResourceNumber = 1 }, number);
        // The kind of shard stands in ExtendData, so a reward that is not a ResourceDataExtra
        // passes through whole, as do shards of no single unit and shards that bring nobody.
        if (
            reward is not ResourceDataExtra { ResourceType: ResourceType.Fragment } shards
            || UnitOf((FragmentType)shards.ExtendData) is not { } unit
            || !Brings(unit, shards.ResourceId, number)
        )
            return [reward];
        // AddRewards builds the full list before it gives anything, so two stacks of 50 for the
        // same missing hero both become that hero. The second then finds the hero owned, and
        // AddUnit turns it back into 50 shards.
        ResourceData somebody = new(unit.Type, shards.ResourceId, 1);
        // 120 shards become the unit and 70 shards; exactly 50 become the unit alone.
        return number > Copy ? [somebody, shards with { ResourceNumber = number - Copy }] : [somebody];
    }

    public static ResourceDataExtra? SpentData(MoneyType type, int value, string source) =>
        SpentData(new ResourceData(type, value), source);

    /// <summary>Takes a price, whatever its sign. Whether the player has it was asked before: see <see cref="Buy"/>.</summary>
    public static ResourceDataExtra? SpentData(ResourceData price, string source)
    {
        var result = AddReward(Negative(price), source);
        // Listeners get the price as the caller wrote it, not the negated one.
        Player.PostEvent(EventDispatcherIDs.SpentConsumableItem, price);
        return result;
    }

    /// <summary>Takes all of a price, or answers what is short.</summary>
    public static Refusal? Pay(string source, params IEnumerable<ResourceData> prices)
    {
        // Entries of 0 or less are dropped here. SpentData ignores the sign, so an entry of -5
        // would otherwise be charged as 5.
        var sum = CompactGift(prices).FindAll(price => price.ResourceNumber > 0);
        // The whole list is checked before the first deduction, so a shortage in the second price
        // leaves the first untouched.
        if (Refusal.IfShort(sum) is { } isShort)
            return isShort;
        foreach (var price in sum)
            SpentData(price, source);
        return null;
    }

    /// <summary>
    /// Pays and gives in one step, so that no second tap and no wait comes
    /// between. Null, and nothing happened, when the player can't pay.
    /// </summary>
    public static List<ResourceDataExtra>? Buy(
        IEnumerable<ResourceData> prices,
        IEnumerable<ResourceData> goods,
        string source
    ) => Buy(prices, goods, source, out _);

    /// <summary>
    /// A null list comes with the reason in why; otherwise why is null. Goods for which AddReward
    /// answers null are missing from the list.
    /// </summary>
    public static List<ResourceDataExtra>? Buy(
        IEnumerable<ResourceData> prices,
        IEnumerable<ResourceData> goods,
        string source,
        out Refusal? why
    )
    {
        why = Pay(source, prices);
        return why == null ? AddRewards(goods, source) : null;
    }

    /// <summary>Gives one reward or, below 0, takes a price. Null when it is nothing that can be given.</summary>
    public static ResourceDataExtra? AddReward(ResourceData data, string source)
    {
        // This converted reward supplies ExtendData for shards and berries, and is the answer of
        // the cases that end in break.
        var result = ResourceDataExtra.From(data);
        var (type, id, number) = (data.ResourceType, data.ResourceId, data.ResourceNumber);
        // Only these four types can be taken away. Without this check a hero with a negative
        // number would still be unlocked, because AddUnit unlocks whatever the number is. Zero
        // passes.
        if (
            number < 0
            && type is not (ResourceType.Money or ResourceType.Fragment or ResourceType.ItemSelect or ResourceType.Berry)
        )
        {
            Log.Error($"{type} {id} is no price");
            return null;
        }
        try
        {
            switch (type)
            {
                case ResourceType.Money:
                    AddMoney((MoneyType)id, number, source);
                    break;
                // The guard covers all three types. A stack goes back through AddRewards to be
                // given piece by piece, and the answer is the stack itself, without the IDs that
                // AddGear writes into single pieces.
                case ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound when number > 1:
                    AddRewards([data], source);
                    break;
                case ResourceType.Gear:
                    return AddGear(GenGearItem(data), result, source);
                case ResourceType.Rune:
                    return AddGear(GenRuneItem(data), result, source);
                case ResourceType.Soulbound:
                    return AddGear(GenSoulboundItem(data), result, source);
                case ResourceType.Hero:
                    return AddUnit(Hero, result, source);
                case ResourceType.Pet:
                    return AddUnit(Pet, result, source);
                case ResourceType.Eidolon:
                    return AddUnit(Eidolon, result, source);
                case ResourceType.Fragment:
                    // A negative number is a price: it can't reach Copy, so it brings nobody and
                    // ends as a deduction in AddOwnedShards. The answer stays the shards even when
                    // they unlocked the unit.
                    AddShards((FragmentType)result.ExtendData, id, number, source);
                    break;
                case ResourceType.ItemSelect:
                    Player.InventoryUserData.AddSelectItem((SelectItemType)id, number);
                    break;
                case ResourceType.Skin:
                    Player.SkinUserData.UnlockSkin(id);
                    GameAnalytics.Skin(id, source);
                    break;
                case ResourceType.Berry:
                    Player.BerryUserData.AddBerry((RarityType)result.ExtendData, (BerryType)id, number);
                    GameAnalytics.Berry((BerryType)id, (RarityType)result.ExtendData, number, source);
                    break;
                case ResourceType.UnlockTest or ResourceType.UnlockLog or ResourceType.UnlockOperator:
                    OpenTools(type, source);
                    // An empty reward rather than null, so AddRewards keeps an entry for it, even
                    // when OpenTools turned the source down.
                    return new();
                default:
                    Log.Error($"Not implement: {type}");
                    return new();
            }
            return result;
        }
        catch (Exception e)
        {
            // The unlock methods throw for unknown ids, and here that becomes null, which
            // AddRewards leaves out and Buy's callers never see. What was done before the throw is
            // not rolled back.
            Log.Exception(e, nameof(RewardUtils));
            return null;
        }
    }

    /// <summary>
    /// Raises the account's level as far as its experience reaches. The rewards
    /// are owed from now on and shown by the level-up window, which gives them.
    /// </summary>
    public static void CheckAccLevelUp()
    {
        var table = Tables.GetData<AccountLevelConfig>();
        var (info, rewards) = (Player.InfoUserData, new List<ResourceDataExtra>());
        // The loop works on copies, and the new level, experience and debts are written together
        // at the end.
        int level = info.PlayerLevel,
            exp = info.PlayerExp;
        // The row of the current level holds the price of the next one. With 300 experience and
        // rows asking 100, 150 and 200, two levels pass and 50 experience stays. The length check
        // ends the climb at the top of the table.
        while (level < table.AccountLevelData.Length && table.GetAccountLevelData(level) is { } row && exp >= row.ExpRequire)
        {
            rewards.AddRange(ConvertGift(row.Rewards));
            exp -= row.ExpRequire;
            level++;
        }
        if (level == info.PlayerLevel)
            return;

        // Set only while nothing is owed, so it keeps the level from before the first unpaid rise.
        // Going from 5 to 6 and then to 8 without GrantOwed in between, with rewards at 6, leaves
        // it at 5.
        if (info.OwedRewards.Count == 0)
            info.LevelTold = info.PlayerLevel;
        (info.PlayerLevel, info.PlayerExp, info.OwedRewards) = (level, exp, [.. info.OwedRewards, .. rewards]);
        info.PostEvent(EventDispatcherIDs.AccLevelUp);
    }

    /// <summary>
    /// Gives what new levels brought and nobody has given yet; answers it.
    /// The level-up window does so, or the next start when there was none.
    /// </summary>
    public static List<ResourceDataExtra> GrantOwed()
    {
        var owed = CompactGift(Player.InfoUserData.OwedRewards);
        if (owed.Count == 0)
            return [];
        // Emptied before giving, because a reward of account experience can raise the level again
        // and add new debts. Clearing afterwards would wipe those out.
        Player.InfoUserData.OwedRewards = [];
        var given = AddRewards(owed, AccountLevelSource);
        if (Player.InfoUserData.PlayerLevel == AsksForRating)
            Player.SettingUserData.RatingUserData.showWhenReachedAccLevel = true;
        return given;
    }

    /// <summary>
    /// Prices of 30 and of -30 both become -30.
    /// </summary>
    private static ResourceData Negative(ResourceData price) => price with { ResourceNumber = -Math.Abs(price.ResourceNumber) };

    /// <summary>
    /// Some money types are no balance but progress or switches kept elsewhere, and only the
    /// default case goes to the currency store. The number is negative when a price is taken.
    /// </summary>
    private static void AddMoney(MoneyType type, int number, string source)
    {
        switch (type)
        {
            case MoneyType.AccountExp:
                Player.InfoUserData.PlayerExp += number;
                // Runs before the event, so listeners to UpdatePlayerExp find the level and the
                // remaining experience already settled.
                CheckAccLevelUp();
                Player.PostEvent(EventDispatcherIDs.UpdatePlayerExp);
                break;
            case MoneyType.DailyPoint:
                Player.DailyUserData.DailyQuestUserData.DailyPoint += number;
                Player.PostEvent(EventDispatcherIDs.CollectDailyPoint, number);
                break;
            case MoneyType.WeeklyPoint:
                Player.DailyUserData.WeeklyQuestUserData.WeeklyPoint += number;
                break;
            case MoneyType.RemoveAllTutorial:
                Player.TutorialUserData.SkipAllTutorial = true;
                break;
            case MoneyType.UnlockAllResource:
                // From any source but a gift code this does nothing, though AddReward still
                // answers the reward.
                if (IsFromServer(source))
                    TestGrants.UnlockAllResource();
                break;
            default:
                int before = Player.CurrencyRoamingData.GetMoney(type),
                    after = Player.CurrencyRoamingData.AddMoney(type, number, source);
                // Logged only when the balance really moved; the direction comes from the number
                // asked for.
                if (after != before)
                    GameAnalytics.LogCurrencyChange($"{type}", source, before, after, isEarn: number > 0);
                break;
        }
    }

    /// <summary>The answer names the very thing, so that it can be looked at.</summary>
    private static ResourceDataExtra AddGear(GearItem gear, ResourceDataExtra reward, string source)
    {
        Player.InventoryUserData.AddGear(gear);
        GameAnalytics.Equipment(gear, AnalyticsActionType.Acquire, source);
        return reward with { ExtendData = gear.ID };
    }

    /// <summary>An owned unit comes as shards: never fewer than one copy of it is worth.</summary>
    private static ResourceDataExtra AddUnit(Unit unit, ResourceDataExtra reward, string source)
    {
        var (id, number) = (reward.ResourceId, reward.ResourceNumber);
        if (unit.IsOwned(id))
        {
            // A single owned hero becomes 50 shards, while a reward with the number 70 becomes 70.
            int shards = Math.Max(number, Copy);
            AddOwnedShards(unit, id, shards, source);
            // The type changes to shards, by which UseQuickly recognises that the drawn unit was
            // already owned.
            return new(unit.Shards, id, shards);
        }
        Unlock(unit, id, source);
        // The unit itself uses up one copy's worth: a number of 120 leaves 70 shards. These are
        // stored directly, without the analytics and copy event of AddOwnedShards.
        if (number > Copy)
            Player.InventoryUserData.AddShardItem(id, unit.Shards, number - Copy);
        return reward;
    }

    /// <summary>
    /// AddRewards has usually split off the unit in Singles already; the unlocking branch here
    /// serves shards handed directly to AddReward.
    /// </summary>
    private static void AddShards(FragmentType type, int id, int number, string source)
    {
        var unit = UnitOf(type);
        // Shards of no single unit are stored under their type's own number, the id under which
        // UseQuickly counts and removes them. An undefined type keeps the id it came with.
        if (unit == null)
            Player.InventoryUserData.AddShardItem(Enum.IsDefined(type) ? (int)type : id, type, number);
        else if (!Brings(unit, id, number))
            AddOwnedShards(unit, id, number, source);
        else
        {
            Unlock(unit, id, source);
            if (number > Copy)
                AddOwnedShards(unit, id, number - Copy, source);
        }
    }

    /// <summary>
    /// Null means shards that don't belong to one particular unit, such as those drawn from a pool.
    /// </summary>
    private static Unit? UnitOf(FragmentType type) =>
        type switch
        {
            FragmentType.Hero => Hero,
            FragmentType.Pet => Pet,
            FragmentType.Eidolon => Eidolon,
            _ => null,
        };

    /// <summary>Whether so many shards at once make somebody come. Eidolons wait for their altar.</summary>
    private static bool Brings(Unit unit, int id, int number) =>
        number >= Copy && !unit.IsOwned(id) && (unit != Eidolon || HasHome(unit));

    private static void Unlock(Unit unit, int id, string source)
    {
        // Comes first because it throws for an unknown id, and then neither the event nor the
        // analytics report somebody who never came.
        unit.Unlock(id);
        Player.PostEvent(unit.Unlocked, id);
        GameAnalytics.Character(id, 1, 0, 0, unit.Kind, AnalyticsActionType.Acquire, source);
    }

    /// <summary>
    /// Also takes shards away: a negative number skips the analytics and the event and only changes
    /// the inventory.
    /// </summary>
    private static void AddOwnedShards(Unit unit, int id, int number, string source)
    {
        if (number > 0)
            GameAnalytics.Character(id, 0, 0, 0, unit.Kind, AnalyticsActionType.AcquireFragment, source, number);
        // 120 shards count as 2 copies, 49 as none. The event is posted before the shards are
        // stored.
        if (number >= Copy && unit.Copied is { } copied)
            Player.PostEvent(copied, (id, number / Copy));
        Player.InventoryUserData.AddShardItem(id, unit.Shards, number);
    }

    private static void UnlockHero(int id)
    {
        // Checked before anything is stored, so an unknown id leaves no hero behind in the
        // inventory.
        if (!Array.Exists(Tables.GetAllHeroStatsBaseInfo(), row => row.Id == id))
            throw new ArgumentException($"There is no hero {id}.");
        Player.InventoryUserData.AddHero(id);
        Player.InventoryUserData.UnlockHero(id);
    }

    private static void UnlockPet(int id)
    {
        Player.PetUserData.UnlockPet(id);
        // Here the check follows the unlock: an id that is still not unlocked afterwards is
        // treated as unknown.
        if (!Player.PetUserData.IsUnlockedPet(id))
            throw new ArgumentException($"There is no pet {id}.");
    }

    private static void UnlockEidolon(int id)
    {
        // The row proves that the id exists and also supplies the class that is stored with it.
        if (Array.Find(Tables.GetData<EidolonBaseStatConfig>().EidolonBaseStats, row => row.Id == id) is not { } row)
            throw new ArgumentException($"There is no eidolon {id}.");
        Player.InventoryUserData.AddEidolon(id, row.ClassEidolon);
        Player.InventoryUserData.UnlockEidolon(id);
    }

    private static void OpenTools(ResourceType type, string source)
    {
        if (!IsFromServer(source))
            return;
        var account = Player.AnalyticsUserData;
        // Three outcomes: UnlockOperator marks an operator, UnlockLog a tester, and UnlockTest a
        // tester who also has the tools. The flags are set before the log and the button are
        // refreshed.
        if (type == ResourceType.UnlockOperator)
            account.IsAccountOperator = true;
        else
            account.IsAccountTest = true;
        if (type == ResourceType.UnlockTest)
            account.HasTools = true;
        GameSetup.CheckShowLog();
        Qa.ToolsButton.ShowToTesters();
    }

    /// <summary>Tools for testers and operators come with the server's gifts and nowhere else.</summary>
    private static bool IsFromServer(string source) => source == GiftCodeSource;

    /// <param name="Home">Where they can live at all.</param>
    private sealed record Unit(
        ResourceType Type,
        CharacterType Kind,
        FragmentType Shards,
        FeatureType Home,
        Func<int, bool> IsOwned,
        Action<int> Unlock,
        GameEvent<int> Unlocked,
        GameEvent<(int Id, int Copies)>? Copied
    );
}
