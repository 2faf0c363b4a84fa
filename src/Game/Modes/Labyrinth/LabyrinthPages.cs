using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Modes.Labyrinth;

/// <summary>The tab of the maze's secrets.</summary>
internal sealed class LabyrinthSecrets(View window) : LabyrinthTab(window)
{
    private readonly MasteryTree tree = new(LabyrinthTraining.Learn);

    public override Widget Build() =>
        new Column(gap: 14)
        {
            new Row
            {
                Run.SeasonTimeRemain > 0 ? new Countdown(Run.SeasonTimeRemain, "common/season_refresh_in") : null,
                new Space(),
                Info("popup/labyrinth_mastery"),
            },
            tree.Of(LabyrinthTraining.Masteries(), Refresh),
        }.Grow();

    public override NotifyType[] Waits => [NotifyType.LabyrinthMastery];

    public override void Shown() => Refresh();
}

/// <summary>Things that more important people lost. The shelves change with the season of the shop.</summary>
internal sealed class LabyrinthShop(View window) : LabyrinthTab(window)
{
    private const string Source = "labyrinth_shop";

    public override Widget Build() =>
        new Column(gap: 18)
        {
            Market.Stall(
                Scenery.Of("maze").Size(height: 760).At(Place.Bottom, 0, 420),
                "keeper-blackmarket",
                Run.ShopResetRemain,
                Refresh,
                Info("popup/labyrinth_shop")
            ),
            // What was sold yesterday is cleared away until the server has told of the new stock.
            Run.ShopResetRemain < 1
                ? new Speech("keeper-blackmarket", "common/connect_internet")
                : new Scroll { Market.Shelf(Tables.GetData<LabyrinthShopConfig>().ShopConfig.Select(Offer)) },
        }.Grow();

    public override void Shown() => Refresh();

    private Good Offer(ExchangeItemRarityConfig row)
    {
        var item = row.ExchangeItem is { ResourceType: ResourceType.Soulbound, ResourceId: < 0 } any
            ? any with
            {
                ResourceId = SoulboundOn(row.Id),
                IconName = "",
            }
            : row.ExchangeItem;
        Trade trade = new(item, row.ExchangePrice, Source)
        {
            Left = () => Math.Max(0, row.Limit - Run.GetNumberBought(row.Id)),
            Missing = () => Run.ShopResetRemain < 1 ? "common/connect_internet" : null,
            Count = number => Run.AddShopNumberBought(row.Id, number),
        };
        return Good.Of(trade, row.Limit) with { Rarity = row.Rarity, Discount = row.DiscountText };
    }

    /// <summary>
    /// Some shelves sell a keepsake that was made for a hero. Which one is drawn
    /// for each stock, as long as there are others never the same twice or again.
    /// </summary>
    private static int SoulboundOn(int shelf)
    {
        if (Run.GetSlotRandomId(shelf) is > 0 and var drawn)
            return drawn;
        int[] all =
        [
            .. Tables
                .GetData<EquipmentBaseStatConfig>()
                .GetAllSoulboundItem()
                .Where(item => Utils.IsIdHero(item.VictimActiveEffect))
                .Select(item => item.Key.Id),
        ];
        int[] others = [.. all.Except(Run.CachedRandomId).Except(Run.DictSlotRandomId.Values)];
        Run.SetSlotRandomId(shelf, RandomUtils.Random(others.Length > 0 ? others : all));
        return Run.GetSlotRandomId(shelf);
    }
}
