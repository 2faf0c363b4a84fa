using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.UserData;

/// <summary>
/// What a day pays to somebody who looks in twice. Where no table says it
/// (events, passes, places in the ring), it is an estimate, and named so.
/// </summary>
internal sealed class Earning(Books books, Fights fights, float idleHours)
{
    private readonly Dictionary<DungeonMode, int> dungeons = [];
    private readonly HashSet<(StoreBundleType, int)> opened = [];
    private int today = 1,
        ring,
        labyrinthCoins,
        bossCoins;

    public int Labyrinth { get; private set; }
    public string Dungeons => string.Join('/', dungeons.OrderBy(row => row.Key).Select(row => row.Value));

    private static int LevelOf(TypeBuilding building) => Player.GetBuildingUpgradeDataByType(building)?.BuildingLevel ?? 0;

    private static bool IsOpen(FeatureType feature) => FeatureUnlockUtils.CheckFeatureUnlock(feature);

    public void Morning(int day)
    {
        const int chestsADay = 5,
            looksIn = 2;
        today = day;
        float hours = day == 1 ? 2 : idleHours;
        for (int half = 0; half < looksIn && day > 1; half++)
        {
            Player.CampaignUserData.IdleCampaignUserData.AddTimeIdle((long)(idleHours * 3600 / looksIn));
            books.Give("idle", [.. IdleRewards.Now(true), .. IdleRewards.Now(false)]);
            IdleRewards.Restart();
        }
        if (LevelOf(TypeBuilding.Bakery) is > 0 and var bakery)
            books.Give(
                "bakery",
                Reward.Of(
                    MoneyType.Bread,
                    (int)(hours * Tables.GetData<BakeryBuildingConfig>().BakeryDatas!.GetProductSpeed(bakery))
                )
            );
        if (LevelOf(TypeBuilding.Goldmine) is > 0 and var mine)
            books.Give(
                "mine",
                Reward.Of(
                    MoneyType.Gold,
                    (int)(hours * Tables.GetData<GoldmineBuildingConfig>().GoldmineDatas!.GetProductSpeed(mine))
                )
            );
        if (Player.TowerUserData.LevelIdle is > 0 and var floor)
            books.Give(
                "tower",
                Tables
                    .GetData<TowerConfigData>()
                    .TowerIdleConfigs[floor - 1]
                    .Rewards.Select(reward => reward with { ResourceNumber = (int)(reward.ResourceNumber * hours) })
            );
        books.Give(
            "free calls",
            Reward.Of(MoneyType.HeroGachaTicket, 1),
            Reward.Of(MoneyType.GearGachaTicket, 1),
            Reward.Of(MoneyType.EidolonGachaTicket, LevelOf(TypeBuilding.Altar) > 0 ? 1 : 0),
            Reward.Of(MoneyType.PetGachaTicket, LevelOf(TypeBuilding.PetTree) > 0 ? 1 : 0)
        );
        var chests = Tables.GetData<QuestChestConfig>();
        books.Give("daily quests", chests.DailyChestLevelData.Take(chestsADay).SelectMany(chest => chest.Rewards));
        if (day % 7 == 0)
            books.Give("weekly quests", chests.WeeklyChestLevelData.Take(chestsADay).SelectMany(chest => chest.Rewards));
        var calendar = Tables.GetData<CheckinConfig>().CheckinDatas.SelectMany(week => week.DayConfig).ToArray();
        books.Give("daily gift", calendar[(day - 1) % calendar.Length].Rewards);
        Estimates(day);
    }

    /// <summary>Free parcels, an event every second day, voyages and passes differ from day to day: this is their middle.</summary>
    private void Estimates(int day)
    {
        books.Give(
            "shop (estimate)",
            Reward.Gem(35),
            Reward.Of(MoneyType.Bread, 25),
            Reward.Of(MoneyType.GearStone, 20),
            Reward.Of(MoneyType.TinyGoldChest, 2)
        );
        books.Give("events (estimate)", day <= 7 ? [Reward.Of(MoneyType.HeroGachaTicket, 1), Reward.Gem(60)] : [Reward.Gem(90)]);
        books.Give("passes (estimate)", Reward.Gem(25));
        if (LevelOf(TypeBuilding.Airship) is > 0 and var ship)
            books.Give(
                "airship (estimate)",
                Reward.Of(MoneyType.Wood, 30 + 10 * ship),
                Reward.Of(MoneyType.NormalSoul, 8),
                Reward.Gem(8 + ship)
            );
    }

    /// <summary>Those that cost nothing, each once: for newcomers, for won stages, and for whoever has a new Legendary friend.</summary>
    private void Parcels()
    {
        var shop = Tables.GetData<IapDataConfig>();
        IapConfigItem[] mine =
        [
            .. shop.BeginnerPackages,
            .. Tables
                .GetData<NewbieDataConfig>()
                .Bundle.Where(row => row.ConditionType != ConditionType.Day || row.ConditionValue <= today)
                .Select(row => row.IapItem),
            .. shop.FlashSale.Concat(Tables.GetData<FlashSaleIapConfig>().CampaignPack).Where(sale => sale.IsPassMapCondition()),
            .. shop.HeroGrowthPack.Where(pack => Player.InventoryUserData.IsUnlockedHero(pack.ItemId)),
        ];
        foreach (var parcel in mine.Where(parcel => parcel.PriceType is PriceType.Iap or PriceType.Free))
            if (opened.Add((parcel.BundleType, parcel.ItemId)))
                books.Give("parcels", parcel.Rewards);
    }

    /// <summary>The errands of the main road and the feats. What isn't a fight is done on the way.</summary>
    public void Quests()
    {
        Parcels();
        if (QuestManager.Instance.GetQuest<MainQuestContainer>() is { } main)
            while (main.Current is { } quest)
            {
                if (!quest.IsCanReceive && quest.TargetType is TargetQuestType.ClearStage or TargetQuestType.AnyHero)
                    break;
                if (!quest.IsCanReceive)
                    quest.SetCompleteProgress();
                foreach (var reward in quest.Rewards)
                    books.Note("main quests", reward);
                if (main.ClaimCurrent().Count == 0)
                    break;
            }
        if (QuestManager.Instance.GetQuest<AchievementQuestContainer>() is { } feats)
            while (feats.GetQuestsComplete() is { Count: > 0 } due)
            {
                foreach (var reward in due.SelectMany(quest => quest.Rewards))
                    books.Note("feats", reward);
                feats.Claim();
            }
        RewardUtils.GrantOwed();
    }

    /// <summary>Dungeons, tower, maze, boss and ring, as far as the team reaches.</summary>
    public void Modes(int day, int power, Action<string, int, int, Fight> note)
    {
        const float dares = 0.8f;
        foreach (
            var (mode, feature) in new[]
            {
                (DungeonMode.SlimeCave, FeatureType.SlimeCave),
                (DungeonMode.GoblinLair, FeatureType.GoblinLair),
                (DungeonMode.EidolonRuin, FeatureType.EidolonRuin),
                (DungeonMode.DarkForest, FeatureType.DarkForest),
                (DungeonMode.RuneDungeon, FeatureType.RuneDungeon),
            }
        )
        {
            if (!IsOpen(feature))
                continue;
            bool isRune = mode == DungeonMode.RuneDungeon;
            int won = dungeons.GetValueOrDefault(mode);
            for (; won < 10; won++)
            {
                var rows = Tables.GetData<DungeonStageInfoConfig>();
                int asks = (isRune ? rows.GetRuneStageInfo(0, won) : rows.GetDungeonStageInfo(mode, won + 1))!.RecCp;
                if (power < dares * asks)
                    break;
                var fight = books.Watch("dungeons", fights, isRune ? $"rune-0-{won}" : $"dungeon-{(int)mode}-{won + 1}");
                note($"{mode}", won + 1, asks, fight);
                if (!fight.IsWon)
                    break;
            }
            dungeons[mode] = won;
            if (won == 0)
                continue;
            int runs = isRune ? Math.Min(4, Player.CurrencyRoamingData.GetMoney(MoneyType.RuneDungeonKey)) : 2;
            if (isRune)
                books.Pay("vaults", (MoneyType.RuneDungeonKey, runs));
            for (int run = 0; run < runs; run++)
                books.Give(
                    "dungeons",
                    Tables.GetData<DungeonDataConfig>().GetDungeonRewardStage(mode, isRune ? won - 1 : won, 0)
                );
        }
        if (IsOpen(FeatureType.TowerOfDarkness))
            for (int climbed = 0; climbed < 12 && Player.TowerUserData.CurrentStage < 100; climbed++)
            {
                int floor = Player.TowerUserData.CurrentStage + 1,
                    asks = Tables.GetData<TowerStageConfigData>().GetMainTowerFloorData(floor)!.RecCp;
                if (power < dares * asks)
                    break;
                var fight = books.Watch("tower", fights, $"tower-0-{floor}");
                note("Tower", floor, asks, fight);
                if (!fight.IsWon)
                    break;
            }
        Coins(day, power);
    }

    private void Coins(int day, int power)
    {
        if (IsOpen(FeatureType.Arena))
            ring += 90;
        if (IsOpen(FeatureType.RailBoss))
        {
            int level = Math.Clamp(power / 15_000, 1, 30);
            bossCoins += 2 * (10 + level);
            books.Give(
                "world boss (estimate)",
                Reward.Of(MoneyType.BlueAmber, 2 * (1 + level / 5)),
                Reward.Of(MoneyType.GearStone, 20)
            );
        }
        if (IsOpen(FeatureType.Labyrinth))
        {
            while (Labyrinth < 10 && power >= Measures.AskedBy($"labyrinth-{Labyrinth + 1}"))
                Labyrinth++;
            if (Labyrinth > 0)
            {
                labyrinthCoins += 90;
                books.Give("maze (estimate)", Reward.Of(MoneyType.SoulboundTicket, 1), Reward.Of(MoneyType.SoulboundStone, 60));
            }
        }
        // A week's coins go to the boxes with a hero, then to tickets and stones.
        if (day % 7 != 0)
            return;
        Buy(ref ring, 300, 1, Reward.Box(SelectItemType.HERO_ALL));
        Buy(ref ring, 100, 2, Reward.Of(MoneyType.HeroGachaTicket, 1));
        Buy(ref ring, 40, 6, Reward.Of(MoneyType.GearStone, 200));
        Buy(ref labyrinthCoins, 250, 2, Reward.Box(SelectItemType.HERO_ALL));
        Buy(ref labyrinthCoins, 25, 5, Reward.Of(MoneyType.DivineEssence, 20));
        Buy(ref bossCoins, 200, 2, Reward.Box(SelectItemType.HERO_ALL));
        Buy(ref bossCoins, 13, 5, Reward.Of(MoneyType.BlueAmber, 5));
    }

    private void Buy(ref int coins, int price, int most, ResourceData goods)
    {
        for (; most > 0 && coins >= price; most--)
        {
            coins -= price;
            books.Give("markets", goods);
        }
    }

    /// <summary>Bread that is left in the evening.</summary>
    public void Sweep()
    {
        const int keeps = 40;
        foreach (var difficulty in new[] { DifficultType.Hard, DifficultType.Normal })
        {
            if (Days.Reached(difficulty) is not (> 0 and var index))
                continue;
            var stage = Tables.GetStageInfo((index - 1) / 20 + 1, (index - 1) % 20 + 1, difficulty)!;
            int runs = Math.Max(0, Player.CurrencyRoamingData.Bread - keeps) / stage.StaminaSpend;
            if (runs == 0)
                return;
            books.Pay("sweeps", (MoneyType.Bread, runs * stage.StaminaSpend));
            books.Give(
                "sweeps",
                Tables
                    .GetRewardStageInfo(stage.MapId, stage.StageId, difficulty)
                    .ReplayRewards.Select(reward => reward with { ResourceNumber = reward.ResourceNumber * runs })
            );
        }
    }
}
