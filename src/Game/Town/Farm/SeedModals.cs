using Emberhold.Config;
using Emberhold.Ui;

namespace Emberhold.Town.Farm;

/// <summary>Which seed goes into a bed. What it grows stands below.</summary>
[View(ScreenIds.seed_bag_modal)]
public sealed class SeedBagModal(int bed) : View
{
    private MoneyType chosen = Array.Find(BerryBeds.Seeds, seed => BerryBeds.HeldOf(seed) > 0);

    public static Task Open(int bed) => Navigator.Main.OpenAsync(() => new SeedBagModal(bed));

    public override Widget Build() =>
        new Window("popup/title_seed_bag")
        {
            new Grid(4, gap: 20) { BerryBeds.Seeds.Select(Seed) },
            BerryBeds.HeldOf(chosen) > 0
                ? new Column(Frame.Paper, gap: 10)
                {
                    new Label(LocalizeUtils.GetNameConsumable(chosen), Style.Value),
                    Descriptions.GetSeedDes(chosen),
                }
                : new Speech("keeper-berryfarm", "toast_message/not_enough_seed"),
            new Row
            {
                new Button("button/tab_seeds", icon: "bag")
                    .Named("shop")
                    .Grow()
                    .Click(() => Navigator.Main.LoadModalAsync(ScreenIds.berry_farm_modal)),
                new Button("button/plant", ButtonKind.Act, "sprout")
                    .Named("plant")
                    .Grow(1.6f)
                    .Disabled(BerryBeds.HeldOf(chosen) < 1)
                    .Refused(() => PopupUtils.ShowToastMessage("toast_message/chose_seed_to_plant"))
                    .Click(() =>
                    {
                        if (BerryBeds.Plant(bed, chosen))
                            Close();
                    }),
            },
        };

    protected override void ShownAgain() => Refresh();

    private Column Seed(MoneyType seed) =>
        new(gap: 8, centred: true)
        {
            Items
                .Cell(new ResourceDataExtra(seed, BerryBeds.HeldOf(seed)), 180, tells: false)
                .Selected(seed == chosen)
                .Disabled(BerryBeds.HeldOf(seed) < 1)
                .Named($"{seed}")
                .Refused(() => PopupUtils.ShowToastMessage("toast_message/not_enough_seed"))
                .Click(() =>
                {
                    chosen = seed;
                    Refresh();
                }),
            new Row(gap: 6, centred: true)
            {
                new Icon("cooldown", 32),
                new Label(Texts.Time(BerryBeds.GrowTimeOf(seed)), Style.Count),
            },
        };
}

/// <summary>All seeds that the farm sells.</summary>
public static class SeedShop
{
    private const string Source = "berry_farm_shop";

    public static Scroll Of() => new() { Market.Shelf(Tables.GetData<BerryFarmBuildingConfig>().ShopConfig.Select(Offer)) };

    private static Good Offer(BerryShopConfig row)
    {
        int most = Math.Max(1, Player.CurrencyRoamingData.GetMoney(row.Price.MoneyType) / Math.Max(1, row.Price.ResourceNumber));
        return new(row.Item, row.Price, most, 0, () => PopupUtils.ShowPopupBuyResourceMultiple(row.Item, row.Price, Source, most))
        {
            Discount = row.Discount,
        };
    }
}
