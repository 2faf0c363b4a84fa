using Emberhold.Config;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>What the shop gives away.</summary>
public sealed class ShopNotices : INotices
{
    private static BaseUserData Player => BaseUserData.Instance;
    private static ShopUserData Shop => Player.ShopUserData;
    private static PassUserData Passes => Player.PassUserData;
    private static ConfigDataManager Tables => DataManager.ConfigData;

    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
    [
        (NotifyType.ShopMoney, _ => AdsPacks.Any(CanWatch)),
        (NotifyType.ShopMoneyItem, index => AdsPacks.Length > 0 && CanWatch(AdsPacks[Math.Clamp(index, 0, AdsPacks.Length - 1)])),
        (NotifyType.ShopDailyBundle, _ => HasFreeBundle(table => table.DailyBundle)), (NotifyType.ShopWeeklyBundle, _ => HasFreeBundle(table => table.WeeklyBundle)), (NotifyType.ShopMonthlyBundle, _ => HasFreeBundle(table => table.MonthlyBundle)),
        (NotifyType.ShopCampaignBundleFree, _ => HasFreeBundle(table => table.CampaignBundleConfigItems)),
        (NotifyType.FirstPurchase, _ => Player.DailyUserData.FirstPurchaseUserData is { IsCanClaim: true } or { DailyNoti: false }),
        (NotifyType.Subscription, _ => Shop.GemMonthly.GetTimeResetClaim() < 1 || Shop.GoldMonthly.GetTimeResetClaim() < 1),

        (NotifyType.ShopAccPass1, _ => Tables.GetData<LevelPassAccountConfig>() is { } table && HasLevelPass(Passes.IsNewLevel1, table.LevelPass1New, table.LevelPass1)),
        (NotifyType.ShopAccPass2, _ => Tables.GetData<LevelPassAccountConfig>() is { } table && HasLevelPass(Passes.IsNewLevel2, table.LevelPass2New, table.LevelPass2)),
        (NotifyType.ShopAccPass3, _ => Tables.GetData<LevelPassAccountConfig>() is { } table && HasLevelPass(Passes.IsNewLevel3, table.LevelPass3New, table.LevelPass3)),
        (NotifyType.ShopHeroGrowthPass1, _ => Tables.GetData<HeroGrowthPassConfig>() is { } table && (Passes.IsNewHero
            ? IsReached(table.HeroPass1New, Shop.HeroSummonAccumulation, Passes.HeroGrowthClaimed, Passes.HeroGrowthPreClaimed)
            : IsReached(table.HeroPass1, Shop.HeroSummonAccumulation, Shop.HeroGrowthPassClaimed, Shop.HeroGrowthPassPreClaimed))),
        (NotifyType.ShopEquipmentGrowthPass1, _ => Tables.GetData<EquipmentGrowthPassConfig>() is { } table && (Passes.IsNewEquipment
            ? IsReached(table.EquipmentPass1New, Shop.EquipmentSummonAccumulation, Passes.EquipmentGrowthClaimed, Passes.EquipmentGrowthPreClaimed)
            : IsReached(table.EquipmentPass1, Shop.EquipmentSummonAccumulation, Shop.EquipmentGrowthPassClaimed, Shop.EquipmentGrowthPassPreClaimed))),
        (NotifyType.CampaignPass1, _ => Tables.GetData<CampaignPassConfig>() is { } table && (Passes.IsNewCampaign1
            ? IsReached(table.CampaignPass1New, Stage, Passes.CampaignClaimed, Passes.CampaignPreClaimed)
            : IsReached(table.CampaignPass1, Stage, Shop.CampaignPassClaimed, Shop.CampaignPassPreClaimed))),
        (NotifyType.CampaignPass2, _ => Tables.GetData<CampaignPassConfig>() is { } table && IsReached(table.CampaignPass2New, Stage, Passes.CampaignClaimed, Passes.CampaignPreClaimed)),
        (NotifyType.TowerPass, _ => Tables.GetData<TowerPassConfig>() is { } table && (Passes.IsNewTower
            ? IsReached(table.TowerPass1New, Player.TowerUserData.CurrentStage, Passes.TowerClaimed, Passes.TowerPreClaimed)
            : IsReached(table.TowerPass1, Player.TowerUserData.CurrentStage, Shop.TowerPassClaimed, Shop.TowerPassPreClaimed))),
    ];

    private static ExchangeConfigItem[] AdsPacks => Tables.GetData<ShopExchangeConfig>()?.AdsPackages ?? [];

    private static long Stage => Player.CampaignUserData.CalculateBattleIdHighest();

    private static bool CanWatch(ExchangeConfigItem pack)
    {
        int watched = Shop.GetNumberAdsPackWatched(pack.ItemId);
        return watched < pack.LimitDaily && pack.ExchangeItemLevels[Math.Min(watched, pack.ExchangeItemLevels.Length - 1)].PriceType is PriceType.Free or PriceType.WatchAds;
    }

    /// <summary>The bundles that cost nothing stand before those that do.</summary>
    private static bool HasFreeBundle(Func<IapDataConfig, IapConfigItem[]> bundles) =>
        FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.ShopDailyWeeklyMonthlyBundle) && Tables.GetData<IapDataConfig>() is { } table
        && bundles(table).TakeWhile(bundle => bundle.PriceType is PriceType.Free or PriceType.WatchAds).Any(bundle => Purchases.Left(bundle) > 0);

    private static bool HasLevelPass(bool isNew, LevelPassConfig[] newer, LevelPassConfig[] older) => isNew
        ? IsReached(newer, Player.InfoUserData.PlayerLevel, Passes.LvlAccClaimed, Passes.LvlAccPreClaimed)
        : IsReached(older, Player.InfoUserData.PlayerLevel, Shop.LvlAccPassClaimed, Shop.LvlAccPassPreClaimed);

    private static bool IsReached(LevelPassConfig[] pass, long progress, List<int> claimed, List<int> premium) =>
        pass.Any(row => progress >= row.Level && (!claimed.Contains(row.Level) || !premium.Contains(row.Level)));
}
