using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Core.MoneyType;

namespace Emberhold.Content.Config;

/// <summary>Shops that take what is earned by playing. They sell at list price, and one offer in three for less.</summary>
public static class MarketTables
{
    /// <summary>
    /// Gold is worth most in the first days, when these shelves matter: a
    /// gem's worth costs about ten minutes of income there, and less later on.
    /// </summary>
    private const int GoldPerGem = 5000;

    /// <summary>
    /// What is Unique takes the gold of those who have more than they can use: calls, keys, and
    /// what else they run out of. For newcomers it is out of reach, and better shelves come later.
    /// </summary>
    private const int MuchGoldPerGem = 15_000;

    private const int Levels = 10,
        Week = 7 * 86_400;

    private static readonly MarketRefresh Refresh = new(1, Reward.Gem(20), 10);

    public static BlackMarketBuildingConfig Slots() =>
        new()
        {
            LevelConfigs = [.. Enumerable.Range(1, Levels).Select(level => new BlackMarketLevelConfig(level, Shelves(level)))],
        };

    /// <summary>The rarer the shelf, the better the goods. The guided start takes the free one.</summary>
    public static BlackMarketShopConfig BlackMarket()
    {
        (RarityType Rarity, MoneyType Money, int Number)[] goods =
        [
            (RarityType.Rare, GearStone, 50),
            (RarityType.Rare, Bread, 20),
            (RarityType.Rare, Wood, 50),
            (RarityType.Rare, NormalSoul, 5),
            (RarityType.Rare, TinyHeroExpChest, 2),
            (RarityType.Epic, GearStone, 200),
            (RarityType.Epic, GearGachaTicket, 1),
            (RarityType.Epic, SmallGoldChest, 1),
            (RarityType.Epic, SmallHeroExpChest, 1),
            (RarityType.Epic, GoblinKey, 1),
            (RarityType.Epic, SlimeKey, 1),
            (RarityType.Unique, HeroGachaTicket, 1),
            (RarityType.Unique, EidolonKey, 1),
            (RarityType.Unique, DarkForestKey, 1),
            (RarityType.Unique, RuneDungeonKey, 1),
            (RarityType.Unique, AncientStone, 200),
            (RarityType.Unique, PetFood, 200),
            (RarityType.Unique, BigHeroExpChest, 1),
            (RarityType.Legendary, HeroGachaTicket, 3),
            (RarityType.Legendary, EidolonGachaTicket, 2),
            (RarityType.Legendary, SoulboundTicket, 2),
            (RarityType.Legendary, BlueAmber, 20),
            (RarityType.Legendary, LegendEquipmentRandom, 1),
            // Players' lists know goods by their place in this one: what is new stands last.
            (RarityType.Unique, Amber, 150),
            (RarityType.Unique, Wood, 500),
        ];
        BlackMarketItemConfig Offer(int id, RarityType rarity, ResourceDataExtra item, float gems)
        {
            int off = id % 3 == 0 ? 10 * (1 + id / 3 % 4) : 0;
            float price = gems * (100 - off) / 100;
            // A larger lot of what the Rare shelf has costs no more apiece.
            bool isCommon = Array.Exists(goods, good => good.Rarity == RarityType.Rare && good.Money == item.MoneyType);
            return new()
            {
                Id = id,
                Rarity = rarity,
                ExchangeItem = item,
                Limit = 1,
                DiscountText = off == 0 ? "" : $"-{off}%",
                ExchangePrice = rarity switch
                {
                    RarityType.Rare or RarityType.Unique => Reward.Gold(
                        Curves.Tidy((isCommon ? GoldPerGem : MuchGoldPerGem) * price)
                    ),
                    _ => Reward.Gem((int)MathF.Ceiling(price)),
                },
                // One is had for a word from town.
                PriceType = item.MoneyType == TinyHeroExpChest ? PriceType.WatchAds : PriceType.Money,
            };
        }
        return new()
        {
            Items =
            [
                new()
                {
                    Id = 0,
                    Rarity = RarityType.Epic,
                    ExchangeItem = Reward.Of(GearStone, 50),
                    ExchangePrice = Reward.Gem(0),
                    PriceType = PriceType.Free,
                    Limit = 1,
                },
                .. goods.Select(
                    (good, i) =>
                        Offer(i + 1, good.Rarity, Reward.Of(good.Money, good.Number), good.Number * Reward.GemsOf(good.Money))
                ),
            ],
            RateConfigs =
            [
                .. Enumerable
                    .Range(1, Levels)
                    .Select(level => new BlackMarketRateLevelConfig(
                        level,
                        [
                            new(RarityType.Rare, 65 - RareGoods(level)),
                            new(RarityType.Epic, 35),
                            new(RarityType.Unique, RareGoods(level) - level - 2),
                            new(RarityType.Legendary, level + 2),
                        ]
                    )),
            ],
            RefreshConfig = Refresh,
            TimeRefreshSoulShop = Week,
            SoulShopItems =
            [
                // Shards of three heroes who change with every stock: whose, the shop fills in by the id.
                .. Enumerable.Range(0, 3).Select(id => Trade(id, Reward.Shards(FragmentType.Hero, 0, 10), PremiumSoul, 30, 2)),
                Trade(3, Reward.Box(SelectItemType.HERO_ALL), NormalSoul, 150, 2),
                Trade(4, Reward.Of(HeroGachaTicket, 1), NormalSoul, 50, 5),
                Trade(5, Reward.Of(BlueAmber, 5), PremiumSoul, 2, 5),
                Trade(6, Reward.Of(Amber, 20), NormalSoul, 5, 5),
                Trade(7, Reward.Of(SmallHeroExpChest, 1), NormalSoul, 8, 5),
            ],
        };
    }

    public static ArenaMarketShopConfig ArenaMarket() =>
        new()
        {
            NumberItemActive = 6,
            RefreshConfig = Refresh,
            ShopItems =
            [
                .. new (ResourceDataExtra Item, float Gems, int Limit, float Rate)[]
                {
                    (Reward.Box(SelectItemType.HERO_ALL), Reward.HeroBoxGems, 1, 15),
                    (Reward.Of(HeroGachaTicket, 1), 200, 2, 15),
                    (Reward.Of(GearGachaTicket, 1), 80, 3, 20),
                    (Reward.Of(GearStone, 200), 80, 3, 20),
                    (Reward.Of(SmallGoldChest, 1), 30, 5, 20),
                    (Reward.Of(SmallHeroExpChest, 1), 30, 5, 20),
                    (Reward.Of(UniqueEquipmentRandom, 1), 200, 2, 10),
                    (Reward.Of(SoulboundStone, 50), 50, 3, 10),
                    (Reward.Of(MagicDust, 50), 40, 3, 10),
                    (Reward.Of(Amber, 50), 50, 3, 10),
                }.Select(
                    (good, id) =>
                        new ArenaMarketItemConfig
                        {
                            Id = id,
                            ExchangeItem = good.Item,
                            ExchangePrice = Reward.Of(ArenaCoin, (int)MathF.Round(good.Gems / Reward.GemsOf(ArenaCoin))),
                            Limit = good.Limit,
                            Rate = good.Rate,
                        }
                ),
            ],
        };

    public static LabyrinthShopConfig LabyrinthShop() =>
        new()
        {
            ShopConfig =
            [
                .. new (ResourceDataExtra Item, float Gems, RarityType Rarity, int Limit)[]
                {
                    (Reward.Box(SelectItemType.HERO_ALL), Reward.HeroBoxGems, RarityType.Legendary, 2),
                    (Reward.Of(SoulboundTicket, 1), 150, RarityType.Unique, 5),
                    (Reward.Of(SoulboundStone, 100), 100, RarityType.Unique, 5),
                    (Reward.Of(UltimateSoulboundRandom, 1), 1500, RarityType.Legendary, 1),
                    (Reward.Of(EidolonGachaTicket, 1), 150, RarityType.Unique, 3),
                    (Reward.Of(DivineEssence, 20), 60, RarityType.Epic, 5),
                    (Reward.Of(MagicDust, 100), 80, RarityType.Epic, 5),
                    (Reward.Of(BigGoldChest, 1), 120, RarityType.Epic, 3),
                    (Reward.Of(BigHeroExpChest, 1), 120, RarityType.Epic, 3),
                    // Keepsakes made for a hero: which ones, the shop draws for each stock.
                    (Heirloom, 1500, RarityType.Legendary, 1),
                    (Heirloom, 1500, RarityType.Legendary, 1),
                }.Select(
                    (good, i) =>
                        new ExchangeItemRarityConfig(
                            i + 1,
                            good.Item,
                            Reward.Of(LabyrinthCoin, (int)MathF.Round(good.Gems / Reward.GemsOf(LabyrinthCoin))),
                            good.Rarity,
                            good.Limit
                        )
                ),
            ],
        };

    /// <summary>How many goods the black market shows at a time.</summary>
    public static int Shelves(int level) => 4 + level / 2;

    /// <summary>How many of a hundred goods of the black market are Unique or Legendary.</summary>
    public static float RareGoods(int level) => 15 + 3 * (level - 1);

    private static ResourceDataExtra Heirloom => new(ResourceType.Soulbound, -1, 1) { IconName = "icon_chest_soulbound_hero" };

    private static ExchangeItemConfig Trade(int id, ResourceDataExtra item, MoneyType coin, int price, int limit) =>
        new()
        {
            Id = id,
            ExchangeItem = item,
            ExchangePrice = Reward.Of(coin, price),
            Limit = limit,
        };
}
