/*
 * Makes the reward entries that the content tables hand out, and keeps the gem price of the things
 * that have one. Most factories take an exact number and store it as given; Worth instead divides
 * a budget in gems by the price and lets Curves.Handful settle the number. A change to a price
 * therefore moves what Worth gives, but not the amounts written out in the tables.
 */
using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>What tables pay and ask, and what things are worth in gems: every reward is a budget divided by a price.</summary>
public static class Reward
{
    /// <summary>
    /// Gem is the unit, so its price is 1. Gold and HeroExp have no entry, and looking up a missing
    /// key throws, so a currency needs a price here before Worth or GemsOf can take it. Prices
    /// divide a budget and must stay above zero.
    /// </summary>
    private static readonly Dictionary<MoneyType, float> Gems = new()
    {
        [MoneyType.Gem] = 1, [MoneyType.Bread] = 1, [MoneyType.Wood] = 0.3f, [MoneyType.Mileage] = 1,
        [MoneyType.HeroGachaTicket] = 200, [MoneyType.HeroRateupGachaTicket] = 250, [MoneyType.GearGachaTicket] = 80, [MoneyType.GearRateupGachaTicket] = 100,
        [MoneyType.EidolonGachaTicket] = 150, [MoneyType.PetGachaTicket] = 150, [MoneyType.SoulboundTicket] = 150,
        [MoneyType.GearStone] = 0.4f, [MoneyType.AncientStone] = 0.4f, [MoneyType.PetFood] = 0.4f, [MoneyType.MagicDust] = 0.8f, [MoneyType.SoulboundStone] = 1,
        [MoneyType.Amber] = 1, [MoneyType.BlueAmber] = 8, [MoneyType.DivineEssence] = 3, [MoneyType.NormalSoul] = 4, [MoneyType.PremiumSoul] = 20,
        [MoneyType.GoblinKey] = 40, [MoneyType.SlimeKey] = 40, [MoneyType.EidolonKey] = 40, [MoneyType.DarkForestKey] = 40, [MoneyType.RuneDungeonKey] = 40,
        [MoneyType.ArenaCoin] = 2, [MoneyType.WorldBossCoin] = 3, [MoneyType.LabyrinthCoin] = 2.4f,
        [MoneyType.TinyGoldChest] = 10, [MoneyType.SmallGoldChest] = 30, [MoneyType.BigGoldChest] = 120,
        [MoneyType.TinyHeroExpChest] = 10, [MoneyType.SmallHeroExpChest] = 30, [MoneyType.BigHeroExpChest] = 120,
        [MoneyType.CommonEquipmentRandom] = 20, [MoneyType.RareEquipmentRandom] = 40, [MoneyType.EpicEquipmentRandom] = 80,
        [MoneyType.UniqueEquipmentRandom] = 200, [MoneyType.LegendEquipmentRandom] = 600, [MoneyType.UltimateEquipmentRandom] = 2000,
        [MoneyType.UniqueSoulboundRandom] = 150, [MoneyType.LegendSoulboundRandom] = 500, [MoneyType.UltimateSoulboundRandom] = 1500,
    };

    /// <summary>A box from which the player picks shards of one Legendary hero.</summary>
    public const int HeroBoxGems = 600;

    /// <summary>
    /// The price of a single piece, so a caller multiplies by the number: five SmallGoldChest are 5
    /// x 30 = 150 gems.
    /// </summary>
    public static float GemsOf(MoneyType money) => Gems[money];

    /// <summary>
    /// Takes the number unchanged, without a price, so it also works for currencies missing from
    /// Gems.
    /// </summary>
    public static ResourceDataExtra Of(MoneyType money, int number) => new(money, number);
    public static ResourceDataExtra Gem(int number) => new(MoneyType.Gem, number);
    public static ResourceDataExtra Gold(int number) => new(MoneyType.Gold, number);

    /// <summary>As many as the budget buys.</summary>
    public static ResourceDataExtra Worth(MoneyType money, float gems) => new(money, Curves.Handful(gems / Gems[money]));

    /// <summary>
    /// The box type travels as the id of an ItemSelect resource, so the enum's numeric values are
    /// part of the data.
    /// </summary>
    public static ResourceDataExtra Box(SelectItemType box, int number = 1) => new(ResourceType.ItemSelect, (int)box, number);
    public static ResourceDataExtra Shards(FragmentType kind, int unitId, int number) => new(kind, unitId, number);
    public static ResourceDataExtra Skin(int skinId) => new(ResourceType.Skin, skinId, 1);
}
