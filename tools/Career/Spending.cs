using Emberhold.Bag;
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town;
using Emberhold.Town.Summoning;
using Emberhold.Town.Training;
using Emberhold.UserData;

/// <summary>
/// Spends everything at once and sensibly, as most players would: calls
/// first, then buildings, levels, gear and lessons for those who fight.
/// </summary>
internal sealed class Spending(Books books)
{
    private readonly Dictionary<TypeBuilding, int> builtOn = [];
    private readonly Dictionary<SummonType, int> calls = [];
    private int tradedOn;
    private static CurrencyUserData Purse => Player.CurrencyRoamingData;
    private static InventoryUserData Bag => Player.InventoryUserData;
    private static FormationData Formation => Player.FormationUserData.GetFormationData(FormationType.Campaign);

    public static HeroItem[] Team => [.. Formation.TeamHeroes.Select(id => Bag.GetHero(id)).OfType<HeroItem>()];

    public void All(int day)
    {
        Unpack();
        Summon(day);
        Unpack();
        Build(day);
        Choose();
        foreach (var hero in Team)
            Promote(hero);
        RaiseHeroes();
        foreach (int id in Formation.GetListEidolon())
            RaiseEidolon(id);
        foreach (int id in Formation.PetIds)
            RaisePet(id);
        Dress();
        Learn();
        Trade(day);
    }

    private void Unpack()
    {
        foreach (
            var (chest, hours, pays) in new[]
            {
                (MoneyType.TinyHeroExpChest, 2, MoneyType.HeroExp),
                (MoneyType.SmallHeroExpChest, 6, MoneyType.HeroExp),
                (MoneyType.BigHeroExpChest, 24, MoneyType.HeroExp),
                (MoneyType.TinyGoldChest, 2, MoneyType.Gold),
                (MoneyType.SmallGoldChest, 6, MoneyType.Gold),
                (MoneyType.BigGoldChest, 24, MoneyType.Gold),
            }
        )
        {
            if (Purse.GetMoney(chest) is not (> 0 and var count))
                continue;
            books.Pay("bag", (chest, count));
            books.Give("crates", Reward.Of(pays, count * IdleRewards.IncomeOf(pays, hours * 3600)));
        }
        var gear = Tables.GetData<EquipmentBaseStatConfig>();
        for (var box = MoneyType.CommonEquipmentRandom; box <= MoneyType.UltimateEquipmentRandom; box++)
        for (; Purse.GetMoney(box) > 0; books.Pay("bag", (box, 1)))
            books.Give(
                "bag",
                new ResourceData(
                    ResourceType.Gear,
                    RandomUtils
                        .Random(gear.GetListGearItemByRarity(EquipmentRarity.Common + (box - MoneyType.CommonEquipmentRandom)))!
                        .Key.Id,
                    1
                )
            );
        for (var kind = FragmentType.HeroRandomRare; kind <= FragmentType.HeroRandomLegendary; kind++)
            RewardUtils.UseQuickly(kind, 99, out _);
        for (var kind = FragmentType.PetRandomRare; kind <= FragmentType.PetRandomLegendary; kind++)
            RewardUtils.UseQuickly(kind, 99, out _);
        foreach (var box in Bag.SelectItems.Where(box => box.Quantity > 0).ToList())
            Choose(box);
        Call(FragmentType.Hero, ResourceType.Hero, id => Bag.IsUnlockedHero(id));
        Call(FragmentType.Pet, ResourceType.Pet, id => Player.PetUserData.IsUnlockedPet(id));
        Call(FragmentType.Eidolon, ResourceType.Eidolon, id => Bag.IsUnlockedEidolon(id));
    }

    /// <summary>Boxes go to whoever of the team has the fewest stars, then to somebody whose shards have begun to gather.</summary>
    private void Choose(SelectItem box)
    {
        if (Tables.GetData<InventoryDataConfig>().GetSelectItem(box.SelectItemType) is not { } rows)
            return;
        int count = box.Quantity;
        Bag.AddSelectItem(box.SelectItemType, count, isSpend: true);
        for (; count > 0; count--)
        {
            var pool = ItemUses.PoolOf(rows);
            var best = pool.Where(row => row.ResourceType == ResourceType.Fragment && IsInTeam(row.ResourceId))
                .MinBy(row => StarsOf(row.ResourceId))
                ?? pool.FirstOrDefault(row => Bag.GetNumberShard(row.ResourceId, FragmentType.Hero) is > 0 and < 50)
                ?? RandomUtils.Random(pool);
            if (best != null)
                books.Give("boxes", best);
        }
    }

    private static bool IsInTeam(int id) =>
        Formation.CheckHasHero(id) || Formation.GetListEidolon().Contains(id) || Formation.PetIds.Contains(id);

    private static int StarsOf(int id) =>
        Bag.GetHero(id)?.LevelPromote ?? Bag.GetEidolon(id)?.LevelPromote ?? Player.PetUserData.GetPet(id)?.Promote ?? 0;

    private void Call(FragmentType shards, ResourceType somebody, Func<int, bool> isHere)
    {
        const int asks = 50;
        foreach (
            var shard in Bag
                .ShardItems.Where(shard => shard.ShardType == shards && shard.ShardQuantity >= asks && !isHere(shard.ShardId))
                .ToList()
        )
        {
            Bag.RemoveShardItem(shard.ShardId, shards, asks);
            books.Give("shards", new ResourceData(somebody, shard.ShardId, 1));
        }
    }

    private static int LevelOf(TypeBuilding building) => Player.GetBuildingUpgradeDataByType(building)?.BuildingLevel ?? 0;

    private void Summon(int day)
    {
        const int tenCalls = 1200;
        if (LevelOf(TypeBuilding.Tavern) == 0)
            return;
        bool hasAltar = LevelOf(TypeBuilding.Altar) > 0,
            hasTree = LevelOf(TypeBuilding.PetTree) > 0;
        while (Purse.Gem >= tenCalls)
        {
            books.Pay("calls", (MoneyType.Gem, tenCalls));
            var others = !hasAltar
                ? []
                : new[]
                {
                    Reward.Of(MoneyType.EidolonGachaTicket, 2),
                    Reward.Of(hasTree && day % 2 == 0 ? MoneyType.PetGachaTicket : MoneyType.SoulboundTicket, 1),
                };
            books.Give("calls", [Reward.Of(MoneyType.HeroGachaTicket, hasAltar ? 4 : 6), .. others]);
        }
        // The first ten calls bring somebody Legendary for certain, and the first at the altar an eidolon.
        if (Purse.HeroGachaTicket >= 10 && !Bag.GetListHeroUnlocked().Exists(hero => hero.RarityType == RarityType.Legendary))
            books.Give(
                "calls",
                new ResourceData(
                    ResourceType.Hero,
                    RandomUtils.Random(UnitTables.Heroes.Where(row => row.Rarity == RarityType.Legendary).ToList())!.Id,
                    1
                )
            );
        if (hasAltar && !Bag.GetAllEidolonUnlocked().Any())
            books.Give("calls", new ResourceData(ResourceType.Eidolon, RandomUtils.Random(UnitTables.Eidolons), 1));

        var rows = Tables.GetData<TavernBuildingConfig>();
        int tavern = LevelOf(TypeBuilding.Tavern);
        Draw(SummonType.Hero, MoneyType.HeroGachaTicket, rows.HeroDatas.At(tavern));
        Draw(SummonType.Equipment, MoneyType.GearGachaTicket, rows.EquipmentDatas.At(tavern));
        Draw(SummonType.Soulbound, MoneyType.SoulboundTicket, rows.SoulboundDatas.At(tavern));
        if (hasAltar)
            Draw(SummonType.Eidolon, MoneyType.EidolonGachaTicket, rows.EidolonDatas.At(LevelOf(TypeBuilding.Altar)));
        if (hasTree)
            Draw(SummonType.Pet, MoneyType.PetGachaTicket, rows.PetDatas.At(LevelOf(TypeBuilding.PetTree)));
    }

    private void Draw(SummonType type, MoneyType ticket, BaseTavernConfig rows)
    {
        const int forSure = 40;
        int count = Purse.GetMoney(ticket);
        if (count == 0)
            return;
        books.Pay("calls", (ticket, count));
        var results = rows.Results();
        foreach (int row in RandomUtils.RandomChoicesFollowingDistribution(rows.GetListPossibility(), count))
            if (RandomUtils.Random(results[row]) is { } item)
                books.Give("calls", item);
        int all = calls.GetValueOrDefault(type) + count;
        for (; all >= forSure; all -= forSure)
            books.Give("calls", Summons.ChestOf(type).PityReward);
        calls[type] = all;
    }

    /// <summary>Once a day, what the black market sells for gold that nothing else needs.</summary>
    private void Trade(int day)
    {
        int level = LevelOf(TypeBuilding.BlackMarket);
        if (level == 0 || tradedOn == day)
            return;
        tradedOn = day;
        var table = Tables.GetData<BlackMarketShopConfig>();
        var rates = table.GetRates(level);
        for (int place = 0; place < Tables.GetData<BlackMarketBuildingConfig>().GetNumberSlot(level); place++)
        {
            var rarity = rates[RandomUtils.RandomChoiceFollowingDistribution([.. rates.Select(rate => rate.Rate)])].Rarity;
            if (
                RandomUtils.Random(table.GetItems(rarity)) is { ExchangePrice: { MoneyType: MoneyType.Gold } price } good
                && Books.Can((MoneyType.Gold, 3 * price.ResourceNumber))
            )
            {
                books.Pay("black market", (MoneyType.Gold, price.ResourceNumber));
                books.Give("black market", good.ExchangeItem);
            }
        }
    }

    /// <summary>Work that takes more than an hour is done once a day.</summary>
    private void Build(int day)
    {
        foreach (var building in Enum.GetValues<TypeBuilding>())
            while (
                Player.GetBuildingUpgradeDataByType(building) is { } record
                && BuildingManager.Next(building) is { } next
                && next.ConditionUpgrades.All(BuildingManager.IsMet)
                && next.MaterialUpgrades.All(RewardUtils.IsEnough)
                && (next.UpgradeTime <= 3600 || builtOn.GetValueOrDefault(building) != day)
            )
            {
                foreach (var material in next.MaterialUpgrades)
                    books.Pay("buildings", (material.MoneyType, material.ResourceNumber));
                record.BuildingLevel++;
                builtOn[building] = day;
            }
        BuildingManager.Instance.CheckBuildingUpgrade();
        var hall = Player.BuildingUserData.TownHallUserData;
        QuestManager.Instance.GetQuest<TownHallQuestContainer>()?.ClaimMedals();
        while (
            Tables.GetData<HallEnhanceConfig>().GetHallLevelConfig(hall.HallLevel + 1) is { } step
            && Books.Can((MoneyType.HallMedal, step.MedalSpend))
        )
        {
            books.Pay("hall", (MoneyType.HallMedal, step.MedalSpend));
            hall.HallLevel++;
        }
    }

    /// <summary>
    /// One who stands in front, one who heals, and the best of the
    /// others; who has been raised stays as long as nobody rarer waits.
    /// </summary>
    private static void Choose()
    {
        var rules = Player.FormationUserData;
        static UnitClass ClassOf(HeroItem hero) => UnitTables.HeroOf(hero.HeroId).ClassHero;
        var best = Bag.GetListHeroUnlocked()
            .OrderByDescending(hero => 100 * (int)hero.RarityType + 6 * hero.LevelPromote + 1.2 * hero.Level)
            .ToList();
        List<HeroItem> team = [];
        if (rules.MaxHero >= 3)
            team.AddRange(
                new[] { UnitClass.Tanker, UnitClass.Supporter }
                    .Select(wanted => best.Find(hero => ClassOf(hero) == wanted))
                    .OfType<HeroItem>()
            );
        foreach (int alike in new[] { 2, rules.MaxHero })
        foreach (var hero in best)
            if (
                team.Count < rules.MaxHero
                && !team.Contains(hero)
                && team.Count(other => ClassOf(other) == ClassOf(hero)) < alike
            )
                team.Add(hero);
        int[] eidolons =
        [
            .. Bag.GetAllEidolonUnlocked()
                .OrderByDescending(eidolon => 10 * eidolon.LevelPromote + eidolon.Level)
                .Take(rules.MaxEidolon)
                .Select(eidolon => eidolon.ID),
        ];
        int[] pets = [.. UnitTables.Pets.Where(Player.PetUserData.IsUnlockedPet).OrderByDescending(WorthOf).Take(rules.MaxPet)];
        foreach (var type in Enum.GetValues<FormationType>())
        {
            FormationData data = new();
            for (int i = 0; i < team.Count; i++)
                data.SetTeamHero(i, team[i].HeroId);
            for (int i = 0; i < eidolons.Length; i++)
                data.SetTeamEidolon(i, eidolons[i]);
            for (int i = 0; i < pets.Length; i++)
                data.SetTeamPet(i, pets[i]);
            rules.UpdateFormationData(type, data);
        }

        static int WorthOf(int id) =>
            Player.PetUserData.GetPet(id) is { } pet ? 20 * (int)UnitTables.PetRarity(id) + pet.Level + 3 * pet.Promote : 0;
    }

    private void Promote(HeroItem hero)
    {
        var rows = Tables.GetData<HeroPromoteConfig>();
        while (
            hero.LevelPromote < rows.GetLevelMax(hero.RarityType)
            && rows.GetPromoteHero(hero.RarityType, hero.LevelPromote) is { } step
            && Books.Can((MoneyType.Gold, step.GoldRequire))
            && Bag.GetNumberShard(hero.HeroId, FragmentType.Hero) >= step.FragmentRequire
        )
        {
            books.Pay("stars", (MoneyType.Gold, step.GoldRequire));
            Bag.RemoveShardItem(hero.HeroId, FragmentType.Hero, step.FragmentRequire);
            if (step.PromoteType != PromoteType.None && hero.Skills.ElementAtOrDefault(step.Value - 1) is { Level: < 5 } skill)
                skill.Level++;
            hero.LevelPromote++;
            MessageManager.Instance.PublisherGlobal(new HeroPromoteMessage(hero.HeroId, hero.LevelPromote));
        }
    }

    /// <summary>Always the one who is behind.</summary>
    private void RaiseHeroes()
    {
        var levels = Tables.GetData<HeroUpgradeCostConfig>();
        while (
            Team.Where(hero => hero.Level < Math.Min(hero.LevelCap, ConfigStatic.HERO_LEVEL_MAX)).MinBy(hero => hero.Level)
                is { } hero
            && levels.GetUpgradeCost(hero.Level + 1) is { } cost
            && Books.Can((MoneyType.HeroExp, cost.ExpRequire), (MoneyType.Gold, cost.GoldRequire))
        )
        {
            books.Pay("levels", (MoneyType.HeroExp, cost.ExpRequire), (MoneyType.Gold, cost.GoldRequire));
            hero.Level++;
            MessageManager.Instance.PublisherGlobal(new HeroUpgradeMessage(hero.HeroId, hero.Level));
        }
        var rows = Tables.GetData<TranscendenceCostConfig>();
        while (
            Team.Where(hero => hero is { RarityType: >= RarityType.Unique, Level: >= 50, LevelTranscend: < 50 })
                .MinBy(hero => hero.LevelTranscend)
                is { } next
            && rows.GetTranscendenceCost(next.RarityType, next.LevelTranscend + 1) is { } price
            && Books.Can(
                (MoneyType.Gold, 2 * price.GoldReq),
                (MoneyType.Amber, price.AmberReq),
                (MoneyType.BlueAmber, price.BlueAmberReq)
            )
        )
        {
            books.Pay(
                "transcendence",
                (MoneyType.Gold, price.GoldReq),
                (MoneyType.Amber, price.AmberReq),
                (MoneyType.BlueAmber, price.BlueAmberReq)
            );
            next.LevelTranscend++;
        }
    }

    private void RaiseEidolon(int id)
    {
        if (Bag.GetEidolon(id) is not { } eidolon)
            return;
        var (levels, stars) = (
            Tables.GetData<EidolonUpgradeConfig>().GetUpgradeData(id)!,
            Tables.GetData<EidolonPromoteConfig>()
        );
        while (
            eidolon.LevelPromote < 20
            && stars.GetPromoteConfig(id, eidolon.LevelPromote) is { } step
            && Books.Can((MoneyType.Gold, step.GoldRequire))
            && Bag.GetNumberShard(id, FragmentType.Eidolon) >= step.FragmentRequire
        )
        {
            books.Pay("eidolons", (MoneyType.Gold, step.GoldRequire));
            Bag.RemoveShardItem(id, FragmentType.Eidolon, step.FragmentRequire);
            if (step.PromoteType != PromoteType.None && eidolon.Skills.ElementAtOrDefault(step.Value - 1) is { Level: < 5 } skill)
                skill.Level++;
            eidolon.LevelPromote++;
        }
        while (
            eidolon.Level < eidolon.LevelCap
            && levels.GetLevelData(eidolon.Level + 1) is { } cost
            && Books.Can((MoneyType.Gold, 2 * cost.GoldRequire), (MoneyType.AncientStone, cost.AncientStoneRequire))
        )
        {
            books.Pay("eidolons", (MoneyType.Gold, cost.GoldRequire), (MoneyType.AncientStone, cost.AncientStoneRequire));
            eidolon.Level++;
        }
    }

    private void RaisePet(int id)
    {
        if (Player.PetUserData.GetPet(id) is not { } pet)
            return;
        while (
            pet.Promote < 10
            && Tables.GetData<PetPromoteConfig>().GetPromotePet(UnitTables.PetRarity(id), pet.Promote) is { } step
            && Books.Can((MoneyType.Gold, step.GoldRequire))
            && Bag.GetNumberShard(id, FragmentType.Pet) >= step.FragmentRequire
        )
        {
            books.Pay("pets", (MoneyType.Gold, step.GoldRequire));
            Bag.RemoveShardItem(id, FragmentType.Pet, step.FragmentRequire);
            if (step.PromoteType != PromoteType.None && pet.Skills[0].Level < 5)
                pet.Skills[0].Level++;
            pet.Promote++;
        }
        while (
            pet.Level < pet.LevelCap
            && pet.LevelPrice is { } price
            && Books.Can((MoneyType.Gold, 2 * price.Gold), (MoneyType.PetFood, price.Food))
        )
        {
            books.Pay("pets", (MoneyType.Gold, price.Gold), (MoneyType.PetFood, price.Food));
            pet.Level++;
        }
    }

    private void Dress()
    {
        foreach (
            var hero in Team.OrderByDescending(hero =>
                UnitTables.HeroOf(hero.HeroId).ClassHero is UnitClass.Fighter or UnitClass.Mage
            )
        )
            Wardrobe.WearBest(hero);
        var worn = Bag.GearItems.Where(gear => gear.IDOwner > 0 && Team.Any(hero => hero.HeroId == gear.IDOwner)).ToList();
        // What nobody wears is sold, but for copies that a star still needs.
        var sales = Tables.GetData<InventorySellConfig>().ItemSellConfigs;
        foreach (
            var free in Bag
                .GearItems.Where(gear =>
                    gear.IsItemFree() && !worn.Exists(other => other.FullId == gear.FullId && other.LevelPromote < 5)
                )
                .ToList()
        )
        {
            var kind = GearLooks.RowOf(free).Key.EquipmentType switch
            {
                EquipmentType.Rune => ResourceType.Rune,
                EquipmentType.Soulbound => ResourceType.Soulbound,
                _ => ResourceType.Gear,
            };
            if (
                sales.FirstOrDefault(row => row.ResourceType == kind && row.Rarity == (int)free.RarityType) is
                { ValueExchange: { } pays }
            )
                books.Give("sold gear", pays);
            Bag.RemoveGear(free);
        }
        foreach (var gear in worn)
            while (
                GearWork.NextStar(gear) is { } star
                && Books.Can((MoneyType.Gold, 2 * star.GoldCost))
                && GearWork.Copies(gear).FirstOrDefault(copy => copy.IsItemFree()) is { } copy
            )
                GearWork.Promote(gear, [copy]);
        while (
            worn.Where(gear =>
                    GearWork.NextLevel(gear) is { } step
                    && Books.Can((MoneyType.Gold, 3 * step.GoldCost), (GearWork.MaterialOf(gear), step.ExpCost))
                )
                .MinBy(gear => GearWork.NextLevel(gear)!.ExpCost)
                is { } next
        )
        {
            int gold = Purse.Gold;
            GearWork.Enhance(next, out _);
            books.NoteSpent($"{GearWork.MaterialOf(next)}", MoneyType.Gold, gold - Purse.Gold);
        }
    }

    private void Learn()
    {
        if (LevelOf(TypeBuilding.Academy) > 0)
        {
            var classes = Team.Select(hero => UnitTables.HeroOf(hero.HeroId).ClassHero).Distinct().ToList();
            while (
                classes
                    .SelectMany(unitClass =>
                        AcademyTraining
                            .Masteries(unitClass)
                            .Where(IsCheap)
                            .Select(mastery => (Class: unitClass, Mastery: mastery))
                    )
                    .OrderBy(next => next.Mastery.Price[0].ResourceNumber)
                    .FirstOrDefault()
                    is { Mastery: not null } cheapest
            )
            {
                foreach (var part in cheapest.Mastery.Price)
                    books.NoteSpent("academy", part.MoneyType, part.ResourceNumber);
                AcademyTraining.Learn(cheapest.Class, cheapest.Mastery.Id);
            }
        }
        if (LevelOf(TypeBuilding.Altar) >= 3)
            while (
                AltarTraining.Masteries().Where(mastery => mastery.CanLearn).MinBy(mastery => mastery.Price[0].ResourceNumber)
                    is { } next
            )
            {
                foreach (var part in next.Price)
                    books.NoteSpent("altar", part.MoneyType, part.ResourceNumber);
                AltarTraining.Learn(next.Id);
            }

        static bool IsCheap(Mastery mastery) =>
            mastery.CanLearn
            && mastery.Price.All(part => part.MoneyType != MoneyType.Gold || Purse.Gold >= 2 * part.ResourceNumber);
    }
}
