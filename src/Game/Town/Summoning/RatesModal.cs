/*
 * Lists the chances of one summon call in a window. Build takes the rows from the call's table,
 * groups them into tiers by TierOf, orders the tiers by rank and hands them to a list that draws a
 * Header per tier and an Entry per row. The guests of the call come first within their tier and
 * are marked in gold.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Town.Summoning;

/// <summary>
/// How often a call brings everybody and everything, the rarest first, and those
/// who come themselves before their shards. The guests stand out in gold.
/// </summary>
[View(ScreenIds.tavern_rate_info_modal)]
public sealed class RatesModal(SummonCall call) : View
{
    private const int InRow = 2;

    /// <summary>
    /// Ranks sort downwards, so supplies at -1 end up last, and eidolons at 0 stand behind gear,
    /// whose grades start at 1.
    /// </summary>
    private static readonly Tier Supplies = new(-1, "common/text_resource", Tint.Indigo),
        Eidolons = new(0, "button/tab_codex_eidolons", Tint.Rarity[3]);

    /// <summary>
    /// SummonCall works out Table and Units at each read, so both are kept for as long as the
    /// window lives. Without a guest the array is empty and nothing turns gold.
    /// </summary>
    private readonly BaseTavernConfig table = call.Table;
    private readonly int[] guests = call.Units;

    public static Task Open(SummonCall call) => Navigator.Main.OpenAsync(() => new RatesModal(call));

    public override Widget Build()
    {
        // The shard flag is part of the key, so heroes and shards of one rarity form two groups of
        // equal rank; false sorts before true, which puts the heroes first.
        var tiers = table
            .Chances(call.Guest)
            .Where(row => row.Percent > 0)
            .GroupBy(row => TierOf(row.Item) with { IsShards = row.Item.ResourceType == ResourceType.Fragment })
            .OrderByDescending(tier => tier.Key.Rank)
            .ThenBy(tier => tier.Key.IsShards)
            .Select(tier => (Tier: tier.Key, Rows: Sorted(tier)));
        return new Window("button/rates", gap: 16)
        {
            call.Guest > 0 ? null : new Label(Source, Style.Value).At(Place.Centre),
            ListView
                .Groups(tiers, tier => Header(tier.Tier, tier.Rows.Sum(row => row.Percent)), tier => tier.Rows, InRow, Entry, 12)
                .Grow(),
        }.Size(1000, 1500);
    }

    /// <summary>Guests first.</summary>
    private List<(ResourceDataExtra Item, float Percent)> Sorted(IEnumerable<(ResourceDataExtra Item, float Percent)> rows) =>
        [.. rows.OrderByDescending(row => guests.Contains(row.Item.ResourceId))];

    /// <summary>Whose chances they are: they rise with the building.</summary>
    private string Source =>
        $"{LocalizeUtils.GetNameBuilding(call.Building)}, {LocalizeUtils.GetFormattedText("gameplay/level_x", table.Level)}";

    /// <summary>
    /// Rounds the sum to two decimals at most, where Entry shows four: a tier of 0.004 reads "0%"
    /// here and "0.0040%" below.
    /// </summary>
    private static Row Header(Tier tier, float percent) =>
        new(Frame.Plate with { Colour = tier.Colour }, gap: 20, centred: true)
        {
            new Label(tier.Name, Style.Value),
            tier.IsShards ? new Label("common/shard", Style.Value) : null,
            new Label(Texts.Show($"{percent:0.##}%"), Style.Value),
        };

    /// <summary>
    /// Guests are matched by id alone, so their shards are gold too, though SummonCall.Chance
    /// leaves shards out.
    /// </summary>
    private Row Entry((ResourceDataExtra Item, float Percent) row) =>
        new(Frame.Well, gap: 14)
        {
            row.Item.ResourceType == ResourceType.Fragment
                ? new Cell(PathUtils.GetIcon(row.Item), size: 96)
                : Items.Cell(row.Item, 96, tells: false),
            new Column(gap: 2)
            {
                new Label(LocalizeUtils.GetNameItem(row.Item), Style.Count),
                new Label(
                    Texts.Show($"{row.Percent:0.0000}%"),
                    Style.Count,
                    guests.Contains(row.Item.ResourceId) ? Tint.Gold : Tint.Quiet
                ),
            }.Grow(),
        };

    /// <summary>
    /// The order of the checks counts: eidolons are known by id before the type is looked at, so
    /// their shards land in the same tier, and only what is left is looked up in Growth.
    /// </summary>
    private static Tier TierOf(ResourceDataExtra item)
    {
        if (item.ResourceType == ResourceType.Money)
            return Supplies;
        if (Utils.IsIdEidolon(item.ResourceId))
            return Eidolons;
        if (item.ResourceType is ResourceType.Gear or ResourceType.Soulbound)
        {
            // Grades count from 1 but their colours from index 0, hence the minus one; rarities
            // index their colours directly.
            var grade = Utils.GetRarityEquipment(item.ResourceId);
            return new((int)grade, LocalizeUtils.GetEquipmentRarity(grade), Tint.Grade[(int)grade - 1]);
        }
        var rarity = Growth.Of(item.ResourceId).Rarity;
        return new((int)rarity, LocalizeUtils.GetRarity(rarity), Tint.Rarity[(int)rarity]);
    }

    /// <summary>
    /// Has to stay a record: GroupBy relies on its equality by value, since TierOf makes a new one
    /// for nearly every row.
    /// </summary>
    private sealed record Tier(int Rank, string Name, SKColor Colour, bool IsShards = false);
}
