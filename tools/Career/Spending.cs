using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Eidolons;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town;
using Emberhold.Town.Stalls;
using Emberhold.Town.Summoning;
using Emberhold.Town.Training;
using Emberhold.Tutorial;
using Emberhold.UserData;

/// <summary>
/// What a sensible player does with all that he has, and in which order: calls first, then
/// buildings, levels, gear and lessons for those who fight. What it costs and brings is the game's.
/// </summary>
internal sealed class Spending
{
    private const int Ten = ConfigStatic.SUMMON_10;

    /// <summary>For whom gems are spent, by turns.</summary>
    private static readonly SummonType[] Wishes =
    [
        SummonType.Hero,
        SummonType.Eidolon,
        SummonType.Hero,
        SummonType.Pet,
        SummonType.Hero,
        SummonType.Soulbound,
    ];

    private int wish;

    /// <summary>For the next star of somebody in the team: where its shards are there, it is worth some levels.</summary>
    private int saved;

    private static CurrencyUserData Purse => Player.CurrencyRoamingData;
    private static InventoryUserData Bag => Player.InventoryUserData;
    private static FormationData Formation => Player.FormationUserData.GetFormationData(FormationType.Campaign);

    public static HeroItem[] Team => [.. Formation.TeamHeroes.Select(Bag.GetHero).OfType<HeroItem>()];

    public void All()
    {
        Unpack();
        Summon();
        Unpack();
        Build();
        Choose(WorthRaised);
        Raise();
        Dress();
        Learn();
        Trade();
        // Until a newcomer has caught up, whoever he follows still fights.
        Choose(Worth);
    }

    private static bool IsBuilt(TypeBuilding building) => Player.GetBuildingUpgradeDataByType(building)?.BuildingLevel > 0;

    private static bool IsOpen(FeatureType feature) => FeatureUnlockUtils.CheckFeatureUnlock(feature);

    /// <summary>Heroes and their houses come first: whatever else costs gold waits until there is twice as much.</summary>
    private bool CanSpare(params IEnumerable<ResourceData?> price) => HasGold(2, price);

    /// <summary>So many times what it costs, and what is saved besides.</summary>
    private bool HasGold(int times, params IEnumerable<ResourceData?> price) =>
        price.All(part => part is not { MoneyType: MoneyType.Gold } || Purse.Gold >= saved + times * part.ResourceNumber);

    /// <summary>
    /// What a hero could be for the team: at its level, in its gear, and with the stars
    /// that its shards bring.
    /// </summary>
    private static double WorthRaised(HeroItem hero)
    {
        // Later on a newcomer takes what would raise all others for a week: only somebody much better is worth that.
        const double isUsed = 1.35;
        HeroGrowth growth = new(hero.HeroId);
        int stars = growth.Stars;
        for (int shards = growth.Shards; stars < growth.MostStars && shards >= growth.StarAfter(stars).Shards; stars++)
            shards -= growth.StarAfter(stars).Shards;
        int level = Team.Max(other => other.Level);
        return WithSkills(new(hero.HeroId, level, stars, hero.LevelTranscend, isPreview: true), hero, stars)
            * (Formation.CheckHasHero(hero.HeroId) ? isUsed : 1);
    }

    private static double Worth(HeroItem hero) => WithSkills(new(hero), hero, hero.LevelPromote);

    /// <summary>Power tells nothing about skills, so they are added.</summary>
    private static double WithSkills(HeroDataModel sheet, HeroItem hero, int stars)
    {
        const double known = 0.15,
            learned = 0.03;
        int lessons = 1 + stars;
        return sheet.GetCombatPower() * (1 + known * Math.Min(hero.Skills.Count, lessons) + learned * lessons);
    }

    private static void Unpack()
    {
        foreach (var money in Enum.GetValues<MoneyType>().Distinct().Where(ItemUses.CanOpen))
            while (Purse.GetMoney(money) > 0 && ItemUses.Open(money, 1, out _) != null) { }
        foreach (var box in Bag.SelectItems.ToList())
            while (box.Quantity > 0 && Wanted(box) is { } item && ItemUses.Pick(box.SelectItemType, [item], 1) != null) { }
        foreach (var shards in Bag.ShardItems.ToList())
            if (RewardUtils.GetCalls(shards.ShardType, shards.ShardId) is > 0 and var calls)
                if (RewardUtils.Call(shards.ShardType, shards.ShardId, out _) == null)
                    RewardUtils.UseQuickly(shards.ShardType, calls, out _);
    }

    /// <summary>Boxes go to whoever of the team has the fewest stars, then to whoever is nearest to joining it.</summary>
    private static ResourceDataExtra? Wanted(SelectItem box)
    {
        if (Tables.GetData<InventoryDataConfig>().GetSelectItem(box.SelectItemType) is not { } rows)
            return null;
        int[] team = [.. Formation.TeamHeroes, .. Formation.GetListEidolon(), .. Formation.PetIds];
        var pool = ItemUses.PoolOf(rows);
        return pool.Where(item => item.ResourceType == ResourceType.Fragment && team.Contains(item.ResourceId))
            .MinBy(item => Growth.Of(item.ResourceId).Stars)
            ?? pool.Where(item => item.ResourceType == ResourceType.Fragment)
                .MaxBy(item => (Growth.Of(item.ResourceId).Stars, RewardUtils.GetStock(item)))
            ?? RandomUtils.Random(pool);
    }

    private void Summon()
    {
        if (!IsBuilt(TypeBuilding.Tavern))
            return;
        // The altar's first lesson pays for somebody large.
        if (IsOpen(FeatureType.GachaEidolon) && Bag.GetAllEidolonUnlocked().Count == 0)
            FirstGifts.Give((int)TutorialIds.TapToTabGachaEidolon);
        foreach (var type in Wishes.Append(SummonType.Equipment).Distinct())
            while (IsBuilt(new SummonCall(type).Building) && (Call(type, Ten) || Call(type, 1))) { }
        Summons.BringFirstEidolon();
        for (SummonCall next = Wishes[wish]; !IsBuilt(next.Building) || BuyTickets(next) && Call(next, Ten); next = Wishes[wish])
            wish = (wish + 1) % Wishes.Length;
    }

    private static bool Call(SummonCall call, int count)
    {
        bool hasCome = Summons.Summon(call, count, out _) != null;
        Summons.OpenChests(call.Type);
        return hasCome;
    }

    /// <summary>Those that are missing for the next ten.</summary>
    private static bool BuyTickets(SummonCall call)
    {
        var (ten, each) = (call.Prices.Of(Ten), call.Prices.PriceConvert);
        int missing = ten.ResourceNumber - RewardUtils.GetStock(ten);
        var gems = each with { ResourceNumber = missing * each.ResourceNumber };
        return missing < 1 || RewardUtils.Buy([gems], [ten with { ResourceNumber = missing }], "gacha") != null;
    }

    private void Build()
    {
        foreach (var building in Enum.GetValues<TypeBuilding>())
            if (BuildingManager.Next(building) is { } next && HasGold(1, next.MaterialUpgrades))
                BuildingManager.Instance.Start(building);
        QuestManager.Instance.GetQuest<TownHallQuestContainer>()?.ClaimMedals();
        while (HallWork.Raise() == null) { }
    }

    private static bool Strikes(int hero) => HeroCards.ClassOf(hero) is UnitClass.Fighter or UnitClass.Mage;

    /// <summary>One of each class, and the best of the others who strike: three alike are worth less than their power says.</summary>
    private static void Choose(Func<HeroItem, double> worth)
    {
        var rules = Player.FormationUserData;
        var best = Bag.GetListHeroUnlocked().OrderByDescending(worth).Select(hero => hero.HeroId).ToList();
        UnitClass[] classes = [UnitClass.Tanker, UnitClass.Supporter, UnitClass.Mage, UnitClass.Fighter];
        int[] team =
        [
            .. (rules.MaxHero < 3 ? [] : classes.Select(wanted => best.Find(hero => HeroCards.ClassOf(hero) == wanted)))
                .Concat(best.Where(Strikes))
                .Concat(best)
                .Where(hero => hero > 0)
                .Distinct()
                .Take(rules.MaxHero),
        ];
        int[] eidolons =
        [
            .. Bag.GetAllEidolonUnlocked()
                .OrderByDescending(eidolon => 10 * eidolon.LevelPromote + eidolon.Level)
                .Take(rules.MaxEidolon)
                .Select(eidolon => eidolon.ID),
        ];
        int[] pets =
        [
            .. UnitTables
                .Pets.Where(Player.PetUserData.IsUnlockedPet)
                .Select(Growth.Of)
                .OrderByDescending(pet => 20 * (int)pet.Rarity + pet.Level + 3 * pet.Stars)
                .Take(rules.MaxPet)
                .Select(pet => pet.Id),
        ];
        foreach (var type in Enum.GetValues<FormationType>())
        {
            var formation = rules.GetFormationData(type);
            formation.SetTeam(team, eidolons, pets);
            // Whoever can take it goes first.
            formation.LeadSlot = 0;
        }
        TeamPower.Update();
    }

    /// <summary>
    /// Always the hero who is behind, and whoever is new before anybody gets a star: his first
    /// levels are cheap. Those at home get the stars that cost next to nothing.
    /// </summary>
    private void Raise()
    {
        const int nothing = 10,
            levelsOfStar = 8;
        foreach (var hero in Bag.GetListHeroUnlocked().Select(hero => new HeroGrowth(hero.HeroId)))
            while (hero.CanPayStar && Purse.Gold >= nothing * hero.NextStar.Gold && hero.Promote(out _) != null) { }
        HeroGrowth[] heroes = [.. Team.Select(hero => new HeroGrowth(hero.HeroId))];
        int newcomer = heroes.Max(hero => hero.Level) * 3 / 4;
        foreach (var hero in heroes)
            while (hero.Level < newcomer && hero.CanPayLevel && hero.LevelUp() == null) { }
        Growth[] helpers = [.. Formation.GetListEidolon().Concat(Formation.PetIds).Where(id => id > 0).Select(Growth.Of)];
        foreach (var somebody in heroes.Concat(helpers))
            while (somebody.CanPayStar && somebody.Promote(out _) != null) { }
        saved = heroes
            .Where(hero => !hero.HasAllStars && hero.Shards >= hero.NextStar.Shards)
            .Select(hero => hero.NextStar.Gold)
            .Where(gold => gold <= levelsOfStar * GoldOf(heroes[0]))
            .DefaultIfEmpty()
            .Min();
        while (
            heroes.Where(hero => hero.CanPayLevel).MinBy(hero => hero.Level) is { } next
            && HasGold(1, new ResourceData(MoneyType.Gold, GoldOf(next)))
            && next.LevelUp() == null
        ) { }
        while (
            heroes
                .Where(hero =>
                    hero is { CanTranscend: true, Level: >= 50 } && CanPay(hero.TranscendencePrice(hero.Transcendence + 1))
                )
                .MinBy(hero => hero.Transcendence)
                is { } next
            && next.Transcend() == null
        ) { }
        foreach (var helper in helpers)
            while (helper.CanPayLevel && CanPay(helper.LevelPrice) && helper.LevelUp() == null) { }

        static int GoldOf(Growth somebody) => somebody.LevelPrice.FirstOrDefault(part => part.Money == MoneyType.Gold).Amount;

        bool CanPay((MoneyType Money, int Amount)[] price)
        {
            ResourceData[] parts = [.. price.Select(part => new ResourceData(part.Money, part.Amount))];
            return parts.Length > 0 && parts.All(RewardUtils.IsEnough) && CanSpare(parts);
        }
    }

    private void Dress()
    {
        // Who strikes hardest has the first choice.
        foreach (var hero in Team.OrderByDescending(hero => Strikes(hero.HeroId)))
            Wardrobe.WearBest(hero);
        var worn = Bag.GearItems.Where(gear => Array.Exists(Team, hero => hero.HeroId == gear.IDOwner)).ToList();
        // What nobody wears is sold, but for copies that a star still needs.
        const int gearTab = 1;
        var rest = BagContents
            .Of(gearTab)
            .FindAll(item =>
                item.RewardSell != null
                && !worn.Exists(gear => gear.FullId == item.DataItemView.ResourceId && GearWork.NextStar(gear) != null)
            );
        if (rest.Count > 0)
            ItemUses.Sell(rest.Select(item => item.DataItemView), rest.Select(item => item.RewardSell!), "inventory");
        if (IsOpen(FeatureType.EquipmentPromote))
            foreach (var gear in worn)
                while (
                    GearWork.NextStar(gear) is { } star
                    && CanSpare(new ResourceData(MoneyType.Gold, star.GoldCost))
                    && GearWork.Copies(gear).FindAll(copy => copy.IsItemFree()) is var copies
                    && copies.Count >= star.CopyCost
                    && GearWork.Promote(gear, copies[..star.CopyCost]) == null
                ) { }
        while (
            IsOpen(FeatureType.EquipmentEnhance)
            && worn.Where(gear =>
                    GearWork.NextLevel(gear) is { } step
                    && CanSpare(new ResourceData(MoneyType.Gold, step.GoldCost))
                    && Purse.GetMoney(GearWork.MaterialOf(gear)) >= step.ExpCost
                )
                .MinBy(gear => GearWork.NextLevel(gear)!.ExpCost)
                is { } next
            && GearWork.Enhance(next, out _) != null
        ) { }
    }

    /// <summary>What the black market gives away, and what it sells for gold.</summary>
    private void Trade()
    {
        if (!IsBuilt(TypeBuilding.BlackMarket))
            return;
        foreach (var (_, good) in BlackMarket.Goods().ToList())
            if (good.Price is null or { ResourceNumber: 0 } or { MoneyType: MoneyType.Gold } && CanSpare(good.Price))
                good.Buy(1, out _);
    }

    /// <summary>The cheapest lesson first.</summary>
    private void Learn()
    {
        UnitClass[] classes =
        [
            .. IsOpen(FeatureType.AcademyMastery) ? Team.Select(hero => HeroCards.ClassOf(hero.HeroId)).Distinct() : [],
        ];
        while (
            classes
                .SelectMany(role => AcademyTraining.Masteries(role).Where(CanLearn).Select(mastery => (Role: role, mastery)))
                .OrderBy(next => next.mastery.Price[0].ResourceNumber)
                .FirstOrDefault()
                is { mastery: { } lesson } cheapest
            && AcademyTraining.Learn(cheapest.Role, lesson.Id) == null
        ) { }
        while (
            IsOpen(FeatureType.AltarMastery)
            && AltarTraining.Masteries().Where(CanLearn).MinBy(mastery => mastery.Price[0].ResourceNumber) is { } next
            && AltarTraining.Learn(next.Id) == null
        ) { }
        if (IsOpen(FeatureType.AltarLinking))
            foreach (var pair in Tables.GetData<EidolonPairConfig>().PairItemConfigs)
                while (EidolonLinks.CanRaise(pair) && EidolonLinks.Raise(pair) == null) { }

        bool CanLearn(Mastery mastery) => mastery.CanLearn && CanSpare(mastery.Price);
    }
}
