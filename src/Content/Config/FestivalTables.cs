/*
 * Builds the settings of the birthday, the night sale and the eidolons' errands, the first two
 * with a single season each. Bundles, check-ins and errands come mostly from shared helpers in
 * other tables, while the exchange steps and the draw rates are worked out here. Nothing is kept
 * between calls.
 */
using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Core.MoneyType;

namespace Emberhold.Content.Config;

/// <summary>The town's birthday, the night sale, and the errands of the eidolons.</summary>
public static class FestivalTables
{
    public static EventBirthDaySeasonConfig Birthday() => new()
    {
        Seasons =
        [
            new()
            {
                // Rewards grow with the position in the level list, not with the level itself.
                // Whole-number division lifts the tickets every third step: levels 5, 10 and 20
                // give 1, levels 30 to 50 give 2, and 60 and 80 give 3. Level 80, at position 7,
                // gives 45 gems, 3 tickets and 450 gems. A level put in the middle raises all
                // later rewards and shifts their offer numbers.
                LimitedOffer = EventTables.Bundles(StoreBundleType.BirthDayLimitedOfferBundle), Checkin = EventTables.Checkin(Gem, 20),
                AccountLevelExchange = [.. new[] { 5, 10, 20, 30, 40, 50, 60, 80 }.Select((level, i) => new BirthDayExchangeConfig(level,
                    Reward.Gem(10 + 5 * i), Reward.Of(HeroGachaTicket, 1 + i / 3), Reward.Gem(150 * (1 + i / 3)),
                    ShopTables.Offer(StoreBundleType.BirthDayExchangeBundle, i, 300, [Reward.Of(HeroGachaTicket, 1), Reward.Of(Bread, 50)])))],
            },
        ],
    };

    public static EventBlackFridaySeasonConfig NightSale() => new()
    {
        Seasons =
        [
            new()
            {
                // In the rates, the third and fourth numbers each add up to 100 over the four
                // rarities (45, 33, 18, 4 and 50, 34, 14, 2). Raising one means lowering another
                // in its column.
                Limited = EventTables.Bundles(StoreBundleType.BlackFridayLimitedBundle), Bundle = EventTables.Bundles(StoreBundleType.BlackFridayBundle),
                Skin = SkinTables.BundlesOf(EventOnlineType.SkinBundle, StoreBundleType.BlackFridaySkinBundle),
                Checkin = [.. Enumerable.Range(1, 14).Select(day => new BlackFridayCheckinConfig(day, Reward.Of(BlackFridayTicket, 1), Reward.Of(BlackFridayTicket, 2)))],
                Quest = EventTables.Errands(BlackFridayTicket, FeatureFocusType.None, null, 1),
                Gacha = new()
                {
                    ResourceType = ResourceType.Fragment, NumberSelect = 3, RateSelect = 50, GuaranteeNumber = 40, UrSingleCap = 2, OverrideNumber = 10, OverrideUr = 5,
                    RateConfig = [new((int)RarityType.Rare, 10, 45, 50), new((int)RarityType.Epic, 10, 33, 34), new((int)RarityType.Unique, 10, 18, 14), new((int)RarityType.Legendary, 50, 4, 2)],
                },
            },
        ],
    };

    public static EidolonEventQuestConfig EidolonQuests() => new() { QuestLevelData = EventTables.Errands(AncientStone, FeatureFocusType.None, null, 30) };
}
