using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Events.Festivals;
using Emberhold.Units;

namespace Emberhold.Content.Config;

/// <summary>Two outfits for every Legendary hero. Those of the festivals are sold while theirs lasts, all others always.</summary>
public static class SkinTables
{
    /// <summary>The largest outfit of the Lantern Night stands third, where its window looks for it.</summary>
    public static readonly Dictionary<EventOnlineType, int[]> OfEvents = new()
    {
        [EventOnlineType.Halloween] = [3010001, 3029001, 3005001, 3003001],
        [EventOnlineType.Xmas] = [3006002, 3009002, 3017002, 3023002],
        [EventOnlineType.LunarNY] = [3030001, 3014001, 3016001, 3020002],
        [EventOnlineType.Spring] = [3005002, 3009001, 3021002, 3011002],
        [EventOnlineType.GoldenFall] = [3028001, 3015001, 3013001, 3027002],
        [EventOnlineType.MidAutumnFestival] = [3030002, 3032001, 3026001, 3024001],
        [EventOnlineType.Summer1] = [3018001, 3012001, 3007001, 3001002],
        [EventOnlineType.Summer2] = [3031001, 3025001, 3016002, 3003002],
    };

    /// <summary>Who is at home at a festival: shards of them are sold there.</summary>
    public static readonly Dictionary<EventOnlineType, int> Guests = new()
    {
        [EventOnlineType.Halloween] = 3010,
        [EventOnlineType.Xmas] = 3006,
        [EventOnlineType.LunarNY] = 3016,
        [EventOnlineType.Spring] = 3005,
        [EventOnlineType.GoldenFall] = 3028,
        [EventOnlineType.MidAutumnFestival] = 3032,
        [EventOnlineType.Summer1] = 3018,
        [EventOnlineType.Summer2] = 3031,
    };

    /// <summary>One that comes with an event's large offer, and in no other way.</summary>
    public static readonly Dictionary<EventOnlineType, int> OfLimitedOffers = new()
    {
        [EventOnlineType.Xmas] = 3021001,
        [EventOnlineType.LunarNY] = 3019002,
        [EventOnlineType.BlackFriday] = 3020003,
    };

    /// <summary>Back of the Wardrobe, Top Shelf, the Hatbox, Off the Washing Line, Grandma's Trunk, Sunday Best.</summary>
    public static readonly int[][] OfSkinBundles =
    [
        [3002001, 3004001, 3008001, 3022001],
        [3001001, 3014002, 3026002, 3032002],
        [3012002, 3002002, 3024002, 3020001],
        [3017001, 3018002, 3031002, 3027001],
        [3019001, 3013002, 3025002, 3015002],
        [3004002, 3010002, 3028002, 3029002],
    ];

    public static readonly int[] OfBlackFriday = [3006001, 3007002, 3011001, 3023001, 3022002];

    /// <summary>They bring more than clothes: something to ride on, a frame around the screen, a show.</summary>
    private static readonly int[] Mythic = [3006002, 3012001, 3016001, 3018001, 3020002, 3020003, 3023001, 3029001];

    public static SkinDataConfig Skins()
    {
        (int Id, EventOnlineType Event)[] sold =
        [
            .. OfEvents.SelectMany(sale => sale.Value.Select(id => (id, sale.Key))),
            .. OfLimitedOffers.Select(offer => (offer.Value, offer.Key)),
            .. OfSkinBundles.SelectMany(skins => skins.Select(id => (id, EventOnlineType.SkinBundle))),
            .. OfBlackFriday.Select(id => (id, EventOnlineType.BlackFriday)),
        ];
        return new()
        {
            SkinConfig =
            [
                .. from hero in UnitTables.Heroes
                where hero.Rarity == RarityType.Legendary
                from number in Enumerable.Range(1, hero.Id == Daw ? 3 : 2)
                select Skin(hero.Id * 1000 + number, number % 2 == 1 ? StatType.Damage : StatType.Health),
            ],
        };

        SkinConfig Skin(int id, StatType lends)
        {
            int[] events = [.. sold.Where(sale => sale.Id == id).Select(sale => (int)sale.Event)];
            // Wardrobe and Night Sale have for less what is there all year.
            bool isLimited = Array.Exists(events, kind => kind != (int)EventOnlineType.SkinBundle) && !OfBlackFriday.Contains(id);
            bool isMythic = Mythic.Contains(id) || OfLimitedOffers.ContainsValue(id);
            return new()
            {
                SkinId = id,
                Rarity =
                    isMythic ? SkinRarity.Mythic
                    : isLimited ? SkinRarity.Heroic
                    : SkinRarity.Elite,
                Limited = isLimited,
                EventId = events,
                // Those of a festival bring a piece of it home.
                Background = isLimited ? Festival.Find((EventOnlineType)events[0])!.Scene : "",
                BuffConfig = [new(lends, 2, StatModifyType.BaseMultiply)],
                PriceType = isLimited ? PriceType.None : PriceType.Money,
                PriceId = MoneyType.Gem,
                PriceNumber = Reward.SkinGems,
            };
        }
    }

    /// <summary>What an event asks for its outfits. Some also sell two that the player chooses: that offer comes last.</summary>
    public static IapConfigItem[] BundlesOf(EventOnlineType sold, StoreBundleType type) =>
        Bundles(
            OfEvents[sold],
            type,
            0,
            sold switch
            {
                EventOnlineType.Halloween => SelectItemType.EVENT_HALLOWEEN_SKIN,
                EventOnlineType.Summer2 => SelectItemType.EVENT_SUMMER_2,
                _ => SelectItemType.NONE,
            }
        );

    /// <summary>Each for itself, so many percent below the price of all year, and together for a quarter less still.</summary>
    public static IapConfigItem[] Bundles(
        int[] skins,
        StoreBundleType type,
        int off,
        SelectItemType choice = SelectItemType.NONE
    ) =>
        [
            .. skins.Select(
                (skin, i) => ShopTables.Bundle(type, i, off, [Reward.Skin(skin)]) with { ProductId = $"outfit.{skin}" }
            ),
            ShopTables.Bundle(type, skins.Length, off + 25, [.. skins.Select(Reward.Skin)]) with
            {
                ProductId = $"outfits.{skins[0]}",
            },
            .. choice == SelectItemType.NONE
                ? []
                : new[]
                {
                    ShopTables.Bundle(type, skins.Length + 1, off + 15, [Reward.Box(choice)]) with
                    {
                        ProductId = $"choice.{skins[0]}",
                    },
                },
        ];

    /// <summary>He can't decide.</summary>
    private const int Daw = 3020;
}
