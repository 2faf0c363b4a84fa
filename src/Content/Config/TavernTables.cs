/*
 * Builds the summon tables from a few formulas: what a summon can give at a tavern level, what it
 * costs, and what a run of summons guarantees. Summons makes one row per level through Each, with
 * chances in percent taken from HeroRates, GearRates or fixed numbers. FeaturedHero and
 * FeaturedPair reuse the same row builders, Heroes and Eidolons, at the middle level with featured
 * ids put in. Nothing here is changed after start; callers get a new config from each call. The
 * order of rows within a level matters, because the first summons rely on it.
 */
using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>What summons give and cost. The building's level makes the good results more frequent.</summary>
public static class TavernTables
{
    /// <summary>
    /// WholeUnit is both a count and a mark: hero rows give it out as 50, while pet rows compare
    /// with it and give one whole pet instead. No other entry in Parts may have that number.
    /// </summary>
    private const int Levels = 10, Milestone = 40, RateUpMilestone = 60, WholeUnit = 50;

    /// <summary>A rarity's chance is shared out over few, some and many shards and the whole unit.</summary>
    private static readonly (int Number, float Share)[] Parts = [(5, 0.5f), (10, 0.3f), (20, 0.13f), (WholeUnit, 0.07f)];

    /// <summary>
    /// The chances in a level's row add up to 100, so raising one means lowering another. Soulbound
    /// goes from 67 + 25 + 7 + 1 at level 1 to 59.8 + 25 + 11.5 + 3.7 at level 10; pets are 20 for
    /// food plus 0.8 of the hero rates.
    /// </summary>
    public static TavernBuildingConfig Summons() => new()
    {
        HeroDatas = [.. Each(level => Heroes(level))],
        EquipmentDatas = [.. Each(level => new TavernEquipmentLevelConfigItem
        {
            Level = level, ResourceType = ResourceType.Gear,
            SummonEquipmentData = [.. GearRates(level).SelectMany((rate, i) => Enumerable.Range(0, 4).Select(type => new TavernEquipmentSummonConfigItem((EquipmentRarity)(i + 1), (EquipmentType)type, rate / 4)))],
        })],
        EidolonDatas = [.. Each(level => Eidolons(level))],
        SoulboundDatas = [.. Each(level => new TavernSoulboundLevelConfigItem
        {
            Level = level, ResourceType = ResourceType.Soulbound,
            SummonSoulboundData =
            [
                // No keepsake is less than Legendary: the share of those below pays more stones.
                new(ResourceType.Money, EquipmentRarity.None, (int)MoneyType.SoulboundStone, 20, 67 - 0.8f * (level - 1)),
                new(ResourceType.Money, EquipmentRarity.None, (int)MoneyType.SoulboundStone, 50, 25),
                new(ResourceType.Soulbound, EquipmentRarity.Legendary, 0, 1, 7 + 0.5f * (level - 1)),
                new(ResourceType.Soulbound, EquipmentRarity.Ultimate, 0, 1, 1 + 0.3f * (level - 1)),
            ],
        })],
        PetDatas = [.. Each(level => new TavernPetLevelConfigItem
        {
            Level = level, ResourceType = ResourceType.Fragment,
            SummonPetData =
            [
                new(ResourceType.Money, (int)RarityType.None, (int)MoneyType.PetFood, 50, 20),
                .. HeroRates(level).SelectMany((rate, rarity) => Parts.Select(part => part.Number == WholeUnit
                    ? new TavernPetSummonConfigItem(ResourceType.Pet, rarity, 0, 1, 0.8f * rate * part.Share)
                    : new TavernPetSummonConfigItem(ResourceType.Fragment, rarity, 0, part.Number, 0.8f * rate * part.Share))),
            ],
        })],
    };

    /// <summary>
    /// Eidolon and pet rate-ups take the same ticket as their normal summons, but without a free
    /// one.
    /// </summary>
    public static TavernSummonPriceConfig Prices() => new()
    {
        SummonHeroDatas = Price(MoneyType.HeroGachaTicket, 1), RateUpHeroDatas = Price(MoneyType.HeroRateupGachaTicket),
        SummonEquipmentDatas = Price(MoneyType.GearGachaTicket, 1), RateUpEquipmentDatas = Price(MoneyType.GearRateupGachaTicket),
        SummonEidolonDatas = Price(MoneyType.EidolonGachaTicket, 1), RateUpEidolonDatas = Price(MoneyType.EidolonGachaTicket),
        SummonSoulboundDatas = Price(MoneyType.SoulboundTicket), SummonPetDatas = Price(MoneyType.PetGachaTicket, 1), RateUpPetDatas = Price(MoneyType.PetGachaTicket),
    };

    /// <summary>
    /// These milestones belong to the normal summons; the featured ones carry their own, at
    /// RateUpMilestone.
    /// </summary>
    public static TavernSummonPityConfig Pity() => new()
    {
        HeroPityConfig = new(Milestone, [Reward.Box(SelectItemType.HERO_ALL, 2)]), EquipmentPityConfig = new(Milestone, [Reward.Of(MoneyType.UniqueEquipmentRandom, 1)]),
        EidolonPityConfig = new(Milestone, [Reward.Box(SelectItemType.EIDOLON_ALL)]), SoulboundPityConfig = new(Milestone, [Reward.Box(SelectItemType.SOULBOUND_NORMAL_ALL)]),
        PetPityConfig = new(Milestone, [Reward.Box(SelectItemType.PET_ALL)]),
    };

    /// <summary>The featured hero takes half of the Legendary results, and sixty summons bring it for certain.</summary>
    public static EventRateUpHeroConfig FeaturedHero(int heroId) => new()
    {
        RateUpConfig = [Heroes(Levels / 2, heroId)], FreePackages = Gifts(), PairPackages = Offers(heroId, MoneyType.HeroRateupGachaTicket),
        PityConfigs = [new(RateUpMilestone, [new(ResourceType.Hero, heroId, 1)])],
    };

    /// <summary>The better half of the results are the featured pair.</summary>
    public static EventRateUpEidolonConfig FeaturedPair(int pairId)
    {
        // Both ids go into one row, so each gets 5 % for shards and 6 % for the whole eidolon.
        var (one, other) = Utils.GetIdEidolonByPairId(pairId);
        // Eidolons only writes the level into its row, so the middle level changes no chance here,
        // unlike in FeaturedHero.
        return new()
        {
            RateUpConfig = [Eidolons(Levels / 2, one, other)], FreePackages = Gifts(), PairPackages = Offers(pairId, MoneyType.EidolonGachaTicket),
            PityConfigs = [new(RateUpMilestone, [Reward.Shards(FragmentType.Eidolon, one, 25), Reward.Shards(FragmentType.Eidolon, other, 25)])],
        };
    }

    /// <summary>
    /// Levels count from 1, which is why the formulas use level - 1: their first number is the
    /// chance at level 1.
    /// </summary>
    private static IEnumerable<T> Each<T>(Func<int, T> row) => Enumerable.Range(1, Levels).Select(row);

    /// <summary>Rare to Legendary, in percent.</summary>
    private static float[] HeroRates(int level) => [50 - 2.2f * (level - 1), 32, 14 + 1.2f * (level - 1), 4 + (level - 1)];

    /// <summary>
    /// Six chances in order of rarity. Summons turns index i into rarity i + 1 and splits each
    /// evenly over four types, so the order must follow the enum.
    /// </summary>
    private static float[] GearRates(int level)
    {
        float epic = 15 + 1.7f * (level - 1), unique = 4 + 1.5f * (level - 1), legendary = 0.5f + 0.9f * (level - 1), ultimate = 0.22f * (level - 1);
        // The two lowest rarities share what is left, which keeps the sum at 100: 80.5 at level 1,
        // 41.62 at level 10. It loses 4.32 a level and would fall below zero at level 20.
        float rest = 100 - epic - unique - legendary - ultimate;
        return [0.55f * rest, 0.45f * rest, epic, unique, legendary, ultimate];
    }

    /// <summary>The last row is a whole Legendary hero: the first ten summons begin with it.</summary>
    private static TavernHeroLevelConfigItem Heroes(int level, int featured = 0)
    {
        (int Who, float Rate)[] rates = [.. HeroRates(level).Select((rate, rarity) => (rarity, rate))];
        // Who is a rarity index from 0 to 3, or the featured hero's id. At level 5 the Legendary 8
        // % becomes 4 % and 4 %; the featured row is added last, so its whole unit ends the list.
        if (featured != 0) rates = [.. rates[..^1], (rates[^1].Who, rates[^1].Rate / 2), (featured, rates[^1].Rate / 2)];
        // Parts runs inside each rate, giving 16 rows, or 20 with a featured hero. Reordering
        // Parts would change which row comes last.
        return new()
        {
            Level = level, ResourceType = ResourceType.Fragment,
            SummonHeroData = [.. rates.SelectMany(row => Parts.Select(part => new TavernHeroSummonConfigItem(row.Who, part.Number, row.Rate * part.Share)))],
        };
    }

    /// <summary>Stones first and a whole eidolon last, which is what the first ten summons count on. Without a featured one it is any.</summary>
    private static TavernEidolonLevelConfigItem Eidolons(int level, params int[] featured) => new()
    {
        Level = level, ResourceType = ResourceType.Fragment,
        SummonEidolonData =
        [
            new(ResourceType.Money, (int)MoneyType.AncientStone, 100, 30), new(ResourceType.Fragment, 0, 5, 30), new(ResourceType.Fragment, 0, 10, 18),
            .. Any(featured).Select(id => new TavernEidolonSummonConfigItem(ResourceType.Fragment, id, 20, 10f / Any(featured).Length)),
            .. Any(featured).Select(id => new TavernEidolonSummonConfigItem(ResourceType.Eidolon, id, 1, 12f / Any(featured).Length)),
        ],
    };

    /// <summary>
    /// The 0 stands in for an empty list, so that the 22 % for better results is neither lost nor
    /// divided by zero.
    /// </summary>
    private static int[] Any(int[] featured) => featured is [] ? [0] : featured;

    private static SummonPrice Price(MoneyType ticket, int free = 0) => new(free, Reward.Of(ticket, 1), Reward.Of(ticket, 10), Reward.Gem((int)Reward.GemsOf(ticket)));

    /// <summary>
    /// Steps 0, 1 and 2 give 20, 40 and 60 gems.
    /// </summary>
    private static RateUpFreePackageConfig[] Gifts() => [.. Enumerable.Range(0, 3).Select(step => new RateUpFreePackageConfig(step, [Reward.Gem(20 * (step + 1))]))];

    /// <summary>
    /// Three offers at 0.99, 2.99 and 4.99 with 2, 3 and 4 tickets, each sold once. The id is part
    /// of ProductId, so changing its pattern changes which store product is asked for.
    /// </summary>
    private static IapConfigItem[] Offers(int id, MoneyType ticket) => [.. Enumerable.Range(0, 3).Select(step => new IapConfigItem
    {
        BundleType = StoreBundleType.RateUpHeroBundle, ItemId = step, ProductId = $"rateup.{id}.{step}", Price = 0.99f + 2 * step, Limit = 1, Victim = id, Rewards = [Reward.Of(ticket, 2 + step), Reward.Gem(50)],
    })];
}
