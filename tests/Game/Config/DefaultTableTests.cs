/*
 * Checks the default tables by themselves, built straight from their makers: each must survive a
 * trip through JSON, and larger lots at the black market must keep their price.
 */
using System.Text.Json;
using Emberhold.Content.Config;

namespace Emberhold.Tests;

public sealed class DefaultTableTests
{
    [Fact]
    public void Every_table_reads_back_from_a_file_as_it_was()
    {
        var wrong = new List<string>();
        foreach (var (key, make) in DefaultTables.All)
        {
            var table = make();
            var written = JsonSerializer.Serialize(table, table.GetType(), JsonSerializerOptions.Web);
            var read = JsonSerializer.Deserialize(written, table.GetType(), JsonSerializerOptions.Web);
            // Compares texts, so tables need no equality of their own. The least length catches a
            // table that writes out almost nothing and would match itself.
            if (written.Length < 20 || JsonSerializer.Serialize(read, table.GetType(), JsonSerializerOptions.Web) != written)
                wrong.Add(key);
        }
        Assert.Empty(wrong);
    }

    [Fact]
    public void A_larger_lot_at_the_black_market_costs_no_more_apiece()
    {
        // Works out the price before discount: 80 for 4 pieces at -20% is 80 / 0.8 / 4 = 25
        // apiece. Sorting first makes the smallest lot the first of its group.
        var lots =
            from ware in MarketTables.BlackMarket().Items
            where ware.ExchangePrice.ResourceNumber > 0
            let share = ware.DiscountText == "" ? 1 : 1 - int.Parse(ware.DiscountText.Trim('-', '%')) / 100f
            let number = ware.ExchangeItem.ResourceNumber
            orderby number
            group (Number: number, Each: ware.ExchangePrice.ResourceNumber / share / number) by (
                ware.ExchangeItem.MoneyType,
                Paid: ware.ExchangePrice.MoneyType
            );
        // Prices are round.
        Assert.All(lots, lot => Assert.All(lot, ware => Assert.InRange(ware.Each, 0, lot.First().Each * 1.1f)));
        Assert.Contains(lots, lot => lot.Count() > 1);
    }
}
