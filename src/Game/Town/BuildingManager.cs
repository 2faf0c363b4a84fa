using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shop;
using Emberhold.Town.Airship;
using Emberhold.Tutorial;
using Emberhold.UserData;

namespace Emberhold.Town;

/// <summary>
/// Builds the town: starts and ends work on buildings, gives what their levels bring, and hands out what
/// bakery and mine have made. Times lie in the player's record, so work goes on while the game is closed.
/// </summary>
public sealed class BuildingManager : Singleton<BuildingManager>
{
    private const string Source = "building";
    private const float Pause = 1;
    private const int ErrandBread = 12;

    private bool isWatching;

    /// <summary>All buildings that have levels.</summary>
    private static IEnumerable<(House House, BuildingUpgradeData Record)> Growing =>
        from house in House.All
        let record = house.Record(Player.BuildingUserData)
        where record != null
        select (house, record);

    private static BuildingUpgradeData? RecordOf(TypeBuilding building) => Player.GetBuildingUpgradeDataByType(building);

    public static BuildingDataItem? RowsOf(TypeBuilding building) =>
        Tables.GetData<BuildingDataConfig>().GetBuildingData(building);

    /// <summary>What the next level asks and brings; null at the top.</summary>
    public static BuildingLevelConfig? Next(TypeBuilding building) =>
        RecordOf(building) is { } record ? RowsOf(building)?.GetBuildingUpgradeDataByLevel(record.BuildingLevel + 1) : null;

    /// <summary>Whether the account or another building is far enough.</summary>
    public static bool IsMet(ConditionUnlockBuilding condition) => LevelOf(condition.TypeCondition) >= condition.ValueCondition;

    /// <summary>Whether account or hall are not yet far enough for the next level.</summary>
    public static bool IsTooEarly(TypeBuilding building) =>
        Next(building) is { } next && next.ConditionUpgrades.Any(condition => Binds(condition) && !IsMet(condition));

    /// <summary>Whether the next level could begin right now.</summary>
    public static bool CanStart(TypeBuilding building) =>
        RecordOf(building) is { EndUpgradeTime: 0 }
        && Next(building) is { } next
        && !IsTooEarly(building)
        && next.MaterialUpgrades.All(material =>
            Player.CurrencyRoamingData.GetMoney((MoneyType)material.ResourceId) >= material.ResourceNumber
        );

    /// <summary>Whether a larger hall could be begun right now that has room for one more in the team.</summary>
    public static bool CanOpenSeat =>
        CanStart(TypeBuilding.TownHall)
        && Next(TypeBuilding.TownHall)!
            .FeatureUnlocks.Any(one =>
                one.FeatureType == FeatureType.MaxHeroSlot && one.ValueNew > Player.FormationUserData.MaxHero
            );

    /// <summary>Whether work has ended there that the player hasn't seen yet.</summary>
    public static bool HasGrown(TypeBuilding building) => RecordOf(building)?.HasGrown == true;

    /// <summary>Ends what has become ready, also while the game was closed, and keeps an eye on the rest.</summary>
    public void CheckBuildingUpgrade()
    {
        foreach (var (house, record) in Growing)
        {
            if (IsDone(house, record))
                Complete(house, record);
            GiveFeatures(house.Type, record.BuildingLevel);
        }
        AirshipManager.Instance.CheckDoingQuest();
        if (!isWatching)
            Watch().Forget();
    }

    /// <summary>Pays for the next level and begins.</summary>
    public Refusal? Start(TypeBuilding building)
    {
        // Nobody waits for a server to do what the guide has just asked for.
        if (!TutorialManager.Instance.IsTeaching && Connection.Missing is { } offline)
            return offline;
        if (RecordOf(building) is not { EndUpgradeTime: 0 } record || Next(building) is not { } next)
            return "";
        if (next.ConditionUpgrades.FirstOrDefault(condition => Binds(condition) && !IsMet(condition)) is { } missing)
            return Say(missing);
        if (RewardUtils.Pay(Source, next.MaterialUpgrades) is { } isShort)
            return isShort;
        (record.EndUpgradeTime, record.IsFromThisRun) = (TimeManager.NowInSeconds + next.UpgradeTime, true);
        MessageManager.Instance.PublisherGlobal(new BuildingUpgradeMessage(building));
        return null;
    }

    /// <summary>Somebody from town has talked, and meanwhile the work went faster.</summary>
    public void Shorten(TypeBuilding building)
    {
        if (RecordOf(building) is not { EndUpgradeTime: > 0 } record)
            return;
        record.EndUpgradeTime = Math.Max(TimeManager.NowInSeconds, record.EndUpgradeTime - RowsOf(building)!.ShortenTime);
        MessageManager.Instance.PublisherGlobal(new BuildingUpgradeShortenMessage(building));
    }

    /// <summary>Stops the work and gives every plank back.</summary>
    public void Cancel(TypeBuilding building)
    {
        // It may have been finished while the question stood there.
        if (RecordOf(building) is not { EndUpgradeTime: > 0 } record)
            return;
        record.EndUpgradeTime = 0;
        RewardUtils.AddRewards(Next(building)?.MaterialUpgrades ?? [], Source);
        MessageManager.Instance.PublisherGlobal(new CancelBuildingUpgradeMessage(building));
    }

    /// <summary>A condition in words.</summary>
    public static string Say(ConditionUnlockBuilding condition) =>
        condition.TypeCondition == TypeCondition.AccountLevel
            ? LocalizeUtils.GetFormattedText("building/need_account_level", condition.ValueCondition)
            : LocalizeUtils.GetFormattedText(
                "building/need_building_level",
                LocalizeUtils.GetNameBuilding(BuildingOf(condition.TypeCondition)),
                condition.ValueCondition
            );

    /// <summary>Whose level it asks for.</summary>
    public static string IconOf(ConditionUnlockBuilding condition) =>
        condition.TypeCondition == TypeCondition.AccountLevel
            ? "account-level"
            : House.Of(BuildingOf(condition.TypeCondition)).Icon;

    // ---- what buildings make ----

    /// <summary>Whoever is sent for the first bread gets it at once: from no work of the oven, and however full the bin is.</summary>
    private static bool IsErrand(BaseProductBuildingUserData store) =>
        store is BakeryUserData
        && QuestManager.Instance.GetQuest<MainQuestContainer>()?.Current is { QuestType: QuestType.Earn, IsCanReceive: false };

    /// <summary>How much of what lies ready, and how many seconds of work are in it.</summary>
    public static (MoneyType Money, int Amount) Made(BaseProductBuildingUserData store)
    {
        if (store.GetLocalData() is not { } rules || store.BuildingData.BuildingLevel < 1)
            return (MoneyType.None, 0);
        if (IsErrand(store))
            return (rules.MoneyType, ErrandBread);
        float time = Math.Min(store.ProduceTime, rules.ProductTimeCapacity);
        return (rules.MoneyType, (int)(time / rules.ProductTimeUnit) * rules.GetProductSpeed(store.BuildingData.BuildingLevel));
    }

    /// <summary>The houses that can be built, and whatever else opens, from one level of the account to another.</summary>
    public static IEnumerable<FeatureUnlock> OpensAt(int from, int to)
    {
        bool IsNow(int level) => level >= from && level <= to;
        var houses = Tables
            .GetData<BuildingDataConfig>()
            .BuildingDataConfigs.Where(row =>
                Array.Exists(row.ConditionUnlocks, need =>
                    need.TypeCondition == TypeCondition.AccountLevel && IsNow(need.ValueCondition)
                )
            );
        var features = Tables
            .GetData<FeatureUnlockConditionConfig>()
            .Conditions.Where(row =>
                row.ConditionalData.ConditionType == ConditionType.AccountLevel && IsNow(row.ConditionalData.ConditionValue)
            );
        // A house is named once, and not for its door too.
        return
        [
            .. houses.Select(row => new FeatureUnlock(
                FeatureUnlockType.UnlockBuilding,
                FeatureType.None,
                0,
                (int)row.TypeBuilding
            )),
            .. features
                .Where(row => !Array.Exists(House.All, house => house.Feature == row.FeatureType))
                .Select(row => new FeatureUnlock(FeatureUnlockType.UnlockFeature, row.FeatureType, 0, 1, $"{row.FeatureType}")),
        ];
    }

    /// <summary>Takes what was made. What isn't done yet goes on.</summary>
    public ResourceDataExtra? Collect(TypeBuilding building, out Refusal? why)
    {
        why = null;
        if (House.Of(building).Store(Player.BuildingUserData) is not { } store || store.GetLocalData() is not { } rules)
            return null;
        var (money, amount) = Made(store);
        int most = Tables.GetData<AccountLevelConfig>().GetAccountLevelData(Player.InfoUserData.PlayerLevel)?.StaminaMax
            ?? int.MaxValue;
        bool isErrand = IsErrand(store);
        if (!isErrand && Connection.HourMissing is { } missing)
            why = missing;
        else if (building == TypeBuilding.Bakery && Player.CurrencyRoamingData.Bread >= most && !isErrand)
            why = "toast_message/full_bread_notice";
        else if (amount < 1)
            why = LocalizeUtils.GetFormattedText(
                "toast_message/wait_x_time_to_collect",
                Texts.Time(Math.Max(0, rules.ProductTimeUnit - store.ProduceTime))
            );
        if (why != null)
            return null;
        if (!isErrand)
            store.ProduceTimeStart =
                TimeManager.NowInSeconds - (long)(Math.Min(store.ProduceTime, rules.ProductTimeCapacity) % rules.ProductTimeUnit);
        var given = RewardUtils.EarnData(money, amount, Source);
        this.PostEvent(EventDispatcherIDs.CollectGoldOrBakery);
        if (building == TypeBuilding.Bakery)
            this.PostEvent(EventDispatcherIDs.CollectBakery);
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    private async Task Watch()
    {
        isWatching = true;
        while (true)
        {
            await Wait.RealSeconds(Pause);
            // Whatever listens to finished work may fail; the other buildings and the next look go on.
            MainLoop.Guard(AirshipManager.Instance.CheckDoingQuest, this);
            foreach (var (house, record) in Growing)
                if (IsDone(house, record))
                    MainLoop.Guard(() => Complete(house, record), this);
        }
    }

    private static bool IsDone(House house, BuildingUpgradeData record) =>
        (TimeManager.IsSyncedTime || record.IsFromThisRun)
        && record.EndUpgradeTime > 0
        && record.GetTimeRemainUpgrade(Next(house.Type)?.UpgradeTime ?? long.MaxValue) < 1;

    private void Complete(House house, BuildingUpgradeData record)
    {
        (record.BuildingLevel, record.EndUpgradeTime, record.HasGrown) = (record.BuildingLevel + 1, 0, true);
        if (record.BuildingLevel == 1)
            house.Store(Player.BuildingUserData)?.ProduceTimeStart = TimeManager.NowInSeconds;
        GiveFeatures(house.Type, record.BuildingLevel);
        GameAnalytics.Building(house.Type, AnalyticsActionType.Upgrade, record.BuildingLevel);
        // The next work may be shortened as often again.
        Player.AdsUserData.ResetAdsInDayByType(house.Ads);
        MessageManager.Instance.PublisherGlobal(new BuildingUpgradeCompleteMessage(house.Type, record.BuildingLevel));
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    /// <summary>Slots and savings of all levels up to this one. They only ever grow, so that it can be asked for at any time.</summary>
    private static void GiveFeatures(TypeBuilding building, int level)
    {
        var (slots, town) = (Player.FormationUserData, Player.BuildingUserData);
        foreach (var row in RowsOf(building)?.BuildingUpgradeDatas ?? [])
        {
            if (row.LevelBuilding > level)
                continue;
            foreach (var feature in row.FeatureUnlocks)
            {
                int value = (int)feature.ValueNew;
                switch (feature.FeatureType)
                {
                    case FeatureType.MaxHeroSlot when value > slots.MaxHero:
                        slots.SetMaxHero(value);
                        break;
                    case FeatureType.Eidolon1st or FeatureType.Eidolon2nd when value > slots.MaxEidolon:
                        slots.SetMaxEidolon(value);
                        break;
                    case FeatureType.PetSlot1st when value > slots.MaxPet:
                        slots.SetMaxPet(value);
                        break;
                    case FeatureType.PetReduceEnhanceFood:
                        town.PetTreeUserData.AddReduceFood(row.LevelBuilding, feature.ValueNew - feature.ValueOld);
                        break;
                    case FeatureType.PetReduceEnhanceGold:
                        town.PetTreeUserData.AddReduceGold(row.LevelBuilding, feature.ValueNew - feature.ValueOld);
                        break;
                    case FeatureType.BerrySpot when value > town.BerryFarmUserData.MaxSpot:
                        town.BerryFarmUserData.SetMaxSpot(value);
                        break;
                    case FeatureType.BerryPlantingReduceTime when value > town.BerryFarmUserData.BuildingReduceTime:
                        town.BerryFarmUserData.SetBuildingReduceTime(value);
                        break;
                }
            }
        }
    }

    /// <summary>Other buildings are named for orientation only.</summary>
    private static bool Binds(ConditionUnlockBuilding condition) =>
        condition.TypeCondition is TypeCondition.AccountLevel or TypeCondition.HallLevel;

    private static int LevelOf(TypeCondition condition) =>
        condition switch
        {
            TypeCondition.None => int.MaxValue,
            TypeCondition.AccountLevel => Player.InfoUserData.PlayerLevel,
            _ => RecordOf(BuildingOf(condition))?.BuildingLevel ?? 0,
        };

    private static TypeBuilding BuildingOf(TypeCondition condition) =>
        Array.Find(House.All, house => house.Condition == condition)?.Type ?? TypeBuilding.TownHall;
}
