/*
 * Builds the secrets page and the shop page of the maze's window. The first turns the mastery
 * config and the player's levels into lessons for a LessonTree, which calls back into Learn; the
 * second turns each shop row into a Good that opens a purchase popup. Both read the record at
 * every build, so a change shows once the page is redrawn.
 */
using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.Town.Training;
using Emberhold.Ui;

namespace Emberhold.Modes.Maze;

/// <summary>The maze's secrets: odd socks buy them, and only the maze knows them.</summary>
internal sealed class LabyrinthSecrets(View window) : LabyrinthTab(window)
{
    private readonly LessonTree tree = new("labyrinth_mastery_upgrade", lesson => Learn(lesson.Id));

    public override Widget Build() => new Column(gap: 14)
    {
        new Row { Run.SeasonTimeRemain > 0 ? new Countdown(TimeSpan.FromSeconds(Run.SeasonTimeRemain), "common/season_refresh_in") : null, new Space(), Info("popup/labyrinth_mastery") },
        tree.Of(Lessons(), Refresh),
    }.Grow();

    public override void Shown() => Refresh();

    public static List<Lesson> Lessons() => [.. Table.MasteryConfigs.SelectMany((line, i) => line.Config.Select(node => new Lesson(
        node.Id, i, node.Slot, NameOf(node.Id), node.BuffStat!, Run.GetMasteryLevel(node.Id), node.LevelMax, node.NoteRequire, [.. node.Price],
        Missing: LessonTree.Missing(node.NoteRequire, Run.GetMasteryLevel, NameOf))))];

    /// <summary>
    /// Raises the level before the event goes out, so listeners already read the new one. The price
    /// isn't handled here; it travels with the lesson.
    /// </summary>
    public static void Learn(int node)
    {
        Run.AddMasteryLevel(node);
        Run.PostEvent(EventDispatcherIDs.LabyrinthUpgrade);
    }

    private static string NameOf(int node) => LocalizeUtils.GetText($"building/labyrinth_node_{node}");
}

/// <summary>Things that more important people lost. The shelves change with the season of the shop.</summary>
internal sealed class LabyrinthShop(View window) : LabyrinthTab(window)
{
    private const string Source = "labyrinth_shop";

    public override Widget Build() => new Column(gap: 18)
    {
        Market.Stall(Scenery.Of("maze").Size(height: 760).At(Place.Bottom, 0, 420), "keeper-blackmarket", Run.ShopResetRemain, Refresh, Info("popup/labyrinth_shop")),
        new Scroll { Market.Shelf((DataManager.ConfigData.GetData<LabyrinthShopConfig>()?.ShopConfig ?? []).Select(Offer)) },
    }.Grow();

    public override void Shown() => Refresh();

    private Good Offer(ExchangeItemRarityConfig row)
    {
        // A limit of 5 with 3 bought leaves 2, and more bought than allowed gives 0. The click
        // below uses this same number, so it holds only until the next build.
        int left = Math.Max(0, row.Limit - Run.GetNumberBought(row.Id));
        return new(row.ExchangeItem, row.ExchangePrice, left, row.Limit, () =>
        {
            // ValidateShopExchange is asked at the click, not at the build, and a refusal opens no
            // popup.
            if (Run.ValidateShopExchange()) PopupUtils.ShowPopupBuyResourceMultiple(row.ExchangeItem, row.ExchangePrice, Source, left, count => Run.AddShopNumberBought(row.Id, count));
        }) { Rarity = row.Rarity, Discount = row.DiscountText };
    }
}
