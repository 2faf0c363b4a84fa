/*
 * Brings in what an account gains beside its campaign fights. Collect, Unwrap and Quests take what
 * has gathered, Modes sends the team through dungeons and the tower, and Estimates pays fixed sums
 * for what isn't played here and spends market coins once a week. Modes doesn't fight by itself:
 * the caller hands in a function that plays a battle and says whether it was won. Progress lives
 * in the static Player, except for the level of the maze, which is kept in the instance and
 * carries over from day to day.
 */
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Events.Festivals;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.Towers;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Town;
using Emberhold.Town.Airship;
using Emberhold.Town.Stalls;
using Emberhold.UserData;

/// <summary>
/// What waits for somebody who looks in, and what the modes beside the road pay. Festivals, the ring
/// and the giant need the server, and the maze takes long: those are estimates, and named so.
/// </summary>
internal sealed class Earning
{
    private const int Floors = 10;

    private static CampaignUserData Road => Player.CampaignUserData;

    /// <summary>How many levels of the maze the team is strong enough for.</summary>
    public int Labyrinth { get; private set; }

    public static string Dungeons => string.Join('/', DungeonKinds.Kinds.Keys.Select(Won));

    /// <summary>
    /// The rune dungeon keeps its progress in a record of its own kind, under another name, so it
    /// has to be matched first.
    /// </summary>
    private static int Won(DungeonMode mode) =>
        Player.DungeonUserData.GetDungeonDataByMode(mode) switch
        {
            DungeonRuneData runes => runes.HighestLevel,
            var record => record!.CurrentStage,
        };

    private static bool IsOpen(FeatureType feature) => FeatureUnlockUtils.CheckFeatureUnlock(feature);

    /// <summary>What has gathered since the last time, and voyages.</summary>
    public static void Collect()
    {
        BuildingManager.Instance.CheckBuildingUpgrade();
        IdleRewards.Claim();
        TowerIdle.Claim();
        CampaignSweep.Claim();
        BuildingManager.Instance.Collect(TypeBuilding.Goldmine, out _);
        BuildingManager.Instance.Collect(TypeBuilding.Bakery, out _);
        // An open feature isn't enough: the airship must also have been built.
        if (!IsOpen(FeatureType.AirshipExpedition) || Player.BuildingUserData.AirshipUserData.BuildingData.BuildingLevel == 0)
            return;
        // Returned voyages are claimed before new crews are picked.
        AirshipQuests.Claim(out _);
        // The list is fixed before the first voyage leaves, because sailing changes what is being
        // looped over.
        foreach (var quest in AirshipQuests.Offered.Where(AirshipQuests.CanSail).ToList())
            AirshipQuests.Sail(quest, AirshipQuests.Crew(AirshipQuests.Look(quest)));
    }

    /// <summary>Everything that is there for the taking, also for a word from town.</summary>
    public static void Unwrap()
    {
        RewardUtils.GrantOwed();
        if (IsOpen(FeatureType.Checkin))
            Player.DailyUserData.CheckinUserData.Claim();
        Player.DailyUserData.FirstPurchaseUserData.Claim();
        foreach (var pass in Passes.All)
            pass.Claim();
        foreach (var difficulty in new[] { DifficultType.Normal, DifficultType.Hard })
            for (int map = 1; map <= CampaignProgress.HighestMap(difficulty); map++)
                StarChests.Of(map, difficulty).Take();
        foreach (var offer in Tables.GetData<IapDataConfig>().SubscriptionPackages)
            Player.ShopUserData.RecordOf(offer).Claim(offer, out _);
        // Takes one from each pack per call; later calls go on from there.
        foreach (var pack in AdsPacks.All)
            AdsPacks.Next(pack).Buy(1, out _);
        // Settled as a list first, since buying can change which offers are waiting.
        foreach (var offer in Offers().Where(Purchases.Waits).ToList())
            Purchases.Buy(offer, out _);
    }

    private static IEnumerable<IapConfigItem> Offers()
    {
        var shop = Tables.GetData<IapDataConfig>();
        // Has to come before the lists below are read, so that offers which are due now are
        // already open.
        Player.ShopUserData.OpenDue();
        return
        [
            .. shop.BeginnerPackages,
            .. shop.FlashSale,
            .. Tables.GetData<FlashSaleIapConfig>().CampaignPack,
            .. shop.HeroGrowthPack,
            .. shop.EidolonGrowthPack,
            .. shop.SoulboundGrowthPack,
            .. IsOpen(FeatureType.ShopCampaignBundle) ? shop.CampaignBundleConfigItems : [],
            .. IsOpen(FeatureType.ShopDailyWeeklyMonthlyBundle)
                ? shop.DailyBundle.Concat(shop.WeeklyBundle).Concat(shop.MonthlyBundle)
                : [],
            .. Player.EventUserData.NewbieUserData.CheckShowBundle()
                ? Tables.GetData<NewbieDataConfig>().Bundle.Select(row => row.IapItem)
                : [],
        ];
    }

    /// <summary>The errands of the day and of the week, as they get done by themselves, with the visits to ring and giant.</summary>
    public static void Quests()
    {
        var quests = QuestManager.Instance;
        foreach (
            var family in new QuestContainer?[]
            {
                quests.GetQuest<DailyQuestContainer>(),
                quests.GetQuest<WeeklyQuestContainer>(),
            }
        )
        {
            // Ring and giant are not fought in this simulation, so their errands are marked as
            // done, but only once the feature is open.
            foreach (var quest in family!.GetQuests())
                if (
                    quest.TargetType == TargetQuestType.ArenaMode && IsOpen(FeatureType.Arena)
                    || quest.TargetType == TargetQuestType.WorldBossMode && IsOpen(FeatureType.RailBoss)
                )
                    quest.SetCompleteProgress();
            family.Claim();
        }
        // Chests come after the claims, so that what those bring already counts.
        PointChests.Daily.Take();
        PointChests.Weekly.Take();
        // Claiming one step can make the next one ready, so it repeats until a claim brings
        // nothing.
        while (quests.GetQuest<AchievementQuestContainer>()!.Claim().Count > 0) { }
    }

    /// <summary>Dungeons, as long as a run is free or a key is left, and the tower, as far as the team reaches.</summary>
    /// <param name="wins">Fights there: what it is called, the floor, and the battle.</param>
    public static void Modes(Func<int> power, Func<string, int, string, bool> wins)
    {
        const float dares = 0.8f;
        // Today's. Who has won a level in one of them goes on from there in all.
        int vault = Array.FindIndex(DungeonKinds.Table.RuneModes, row => DungeonKinds.UntilOpen(row) == 0);
        // Stricter than on the campaign: a floor that asks for 10000 is tried from a power of
        // 8000.
        bool Dares(string battle) => power() >= dares * Measures.AskedBy(battle);
        foreach (var mode in DungeonKinds.Kinds.Keys.Where(mode => DungeonKinds.WhatIsMissing(mode) == null))
        {
            // The vaults count from 0.
            bool isVault = mode == DungeonMode.RuneDungeon,
                goesOn = true;
            // Floors count from 1 here. Floor 3 becomes 2 in the name of a vault's battle and
            // stays 3 for the other dungeons.
            string Battle(int floor) => isVault ? $"rune-{vault}-{floor - 1}" : $"dungeon-{(int)mode}-{floor}";
            // No fee means that a run is free. The fee is asked for again each round, as every run
            // may change it.
            while (DungeonKinds.FeeOf(mode) is not { } fee || RewardUtils.IsEnough(fee))
            {
                int won = Won(mode);
                // Climbs until the first loss, the tenth floor or one that asks too much. After
                // that the remaining runs sweep the highest level won. If a sweep is refused, that
                // level is fought again, and a loss there ends the mode, as does having won
                // nothing yet.
                if (goesOn && won < Floors && Dares(Battle(won + 1)))
                    goesOn = wins($"{mode}", won + 1, Battle(won + 1));
                else if (
                    won == 0
                    || DungeonKinds.Sweep(mode, isVault ? won - 1 : won, 1, out _, vault) == null
                        && !wins($"{mode}", won, Battle(won))
                )
                    break;
            }
        }
        // All the work is in the condition, whose order matters: the floor is bound and checked
        // against 100 first, then the strength, and only then is it fought. A win raises the
        // current stage, so the next round asks for the floor above; a loss ends it.
        while (
            IsOpen(FeatureType.TowerOfDarkness)
            && Player.TowerUserData.CurrentStage + 1 is <= 100 and var floor
            && Dares($"tower-0-{floor}")
            && wins("Tower", floor, $"tower-0-{floor}")
        ) { }
    }

    /// <summary>What a day brings to somebody who goes to festivals, ring, giant and maze.</summary>
    public void Estimates(int day, int power)
    {
        Give("festivals", day <= 7 ? [Reward.Of(MoneyType.HeroGachaTicket, 1), Reward.Gem(60)] : [Reward.Gem(90)]);
        if (IsOpen(FeatureType.Arena))
            Give("ring", Reward.Of(MoneyType.ArenaCoin, 90));
        if (IsOpen(FeatureType.RailBoss))
        {
            // A power of 80000 gives level 5, which pays 2 * (10 + 5) = 30 coins and 2 * (1 + 5 /
            // 5) = 4 amber. Below 15000 it is still level 1.
            int level = Math.Clamp(power / 15_000, 1, 30);
            Give(
                "giant",
                Reward.Of(MoneyType.WorldBossCoin, 2 * (10 + level)),
                Reward.Of(MoneyType.BlueAmber, 2 * (1 + level / 5)),
                Reward.Of(MoneyType.GearStone, 20)
            );
        }
        // Climbs as many levels as the power allows, up to ten, and never falls back. The pay
        // below is the same from the first level on.
        while (IsOpen(FeatureType.Labyrinth) && Labyrinth < 10 && power >= Measures.AskedBy($"labyrinth-{Labyrinth + 1}"))
            Labyrinth++;
        if (Labyrinth > 0)
            Give(
                "maze",
                Reward.Of(MoneyType.LabyrinthCoin, 90),
                Reward.Of(MoneyType.SoulboundTicket, 1),
                Reward.Of(MoneyType.SoulboundStone, 60)
            );
        if (day % 7 == 0)
            Shop();

        // The name becomes the source of the reward, so estimates can be told apart from what was
        // really earned.
        static void Give(string from, params IEnumerable<ResourceData> rewards) =>
            RewardUtils.AddRewards(rewards, $"{from} (estimate)");
    }

    /// <summary>A week's coins and sparks, the dearest goods first.</summary>
    private static void Shop()
    {
        foreach (var good in ArenaMarket.Goods().OrderByDescending(good => good.Price!.ResourceNumber).ToList())
            good.Buy(1, out _);
        // Brings three markets into one shape of price, item and limit, so that a single loop can
        // buy from them all. Of the giant's goods only the first step counts, and only if it is
        // priced in money; rows of the maze's shop with a negative id are left out.
        IEnumerable<(ResourceData Price, ResourceData Item, int Most)> goods =
        [
            .. Tables
                .GetData<WorldBossMarketConfig>()
                .WorldBossMarket.Select(row => (row, step: row.ExchangeItemLevels[0]))
                .Where(good => good.step.PriceType == PriceType.Money)
                .Select(good =>
                    (
                        new ResourceData(MoneyType.WorldBossCoin, (int)good.step.Price),
                        (ResourceData)good.step.Rewards[0],
                        good.row.Limit
                    )
                ),
            .. Tables
                .GetData<LabyrinthShopConfig>()
                .ShopConfig.Where(row => row.ExchangeItem.ResourceId >= 0)
                .Select(row => (row.ExchangePrice, (ResourceData)row.ExchangeItem, row.Limit)),
            .. IsOpen(FeatureType.SoulShop)
                ? BlackMarket.SoulShop().Select(good => (good.Row.ExchangePrice, (ResourceData)good.Item, good.Row.Limit))
                : [],
        ];
        // Buys one piece at a time, up to the limit or until a purchase fails. Coins too few for
        // the dear goods are then left for cheaper ones. The order goes by the bare number of the
        // price, whatever its currency.
        foreach (var (price, item, most) in goods.OrderByDescending(good => good.Price.ResourceNumber))
            for (int left = most; left > 0 && RewardUtils.Buy([price], [item], "markets") != null; left--) { }
    }
}
