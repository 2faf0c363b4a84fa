using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units;

namespace Emberhold.Content.Config;

/// <summary>Two outfits for every Legendary hero. Some are sold at an event while it lasts.</summary>
public static class SkinTables
{
    private const int Gems = 1500;

    public static readonly Dictionary<EventOnlineType, int[]> OfEvents = new()
    {
        [EventOnlineType.Halloween] = [3010001, 3029001, 3005001, 3003001],
        [EventOnlineType.Xmas] = [3006002, 3009002, 3017002, 3023002],
        [EventOnlineType.LunarNY] = [3016001, 3030001, 3014001, 3020002],
        [EventOnlineType.Spring] = [3005002, 3009001, 3021002, 3011002],
        [EventOnlineType.GoldenFall] = [3028001, 3015001, 3013001, 3027002],
        [EventOnlineType.MidAutumnFestival] = [3030002, 3032001, 3026001, 3024001],
        [EventOnlineType.Summer1] = [3018001, 3012001, 3007001, 3001002],
        [EventOnlineType.Summer2] = [3031001, 3025001, 3016002, 3003002],
        [EventOnlineType.SkinBundle] = [3002001, 3004001, 3008001, 3019001, 3022001, 3031002],
    };

    public static int[] EventSkins => OfEvents[EventOnlineType.Halloween];

    public static SkinDataConfig Skins() => new()
    {
        SkinConfig = [.. UnitTables.Heroes.Where(hero => hero.Rarity == RarityType.Legendary).SelectMany(hero => Enumerable.Range(1, 2).Select(number =>
        {
            var id = hero.Id * 1000 + number;
            int[] events = [.. OfEvents.Where(sold => sold.Value.Contains(id)).Select(sold => (int)sold.Key)];
            return new SkinConfig
            {
                SkinId = id, Rarity = events is [] ? SkinRarity.Elite : SkinRarity.Heroic, Limited = events is not [], EventId = events,
                BuffConfig = [new(number == 1 ? StatType.Damage : StatType.Health, 2, StatModifyType.BaseMultiply)],
                PriceType = PriceType.Money, PriceId = MoneyType.Gem, PriceNumber = Gems,
            };
        }))],
    };

    /// <summary>What an event asks for its outfits.</summary>
    public static IapConfigItem[] BundlesOf(EventOnlineType sold, StoreBundleType type) =>
        [.. OfEvents[sold].Select((skin, i) => ShopTables.Bundle(type, i, PriceType.Money, Gems, [Reward.Skin(skin)]))];
}
