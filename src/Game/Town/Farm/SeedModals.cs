/*
 * Lets the player choose a seed, either within the page of beds or in a bag window opened for one
 * bed. SeedChoice holds the choice, draws it and refreshes the window it was given after a tap.
 * SeedBagModal owns such a choice and plants it through BerryBeds.Plant, which decides whether the
 * bed takes it.
 */
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Town.Farm;

/// <summary>Which seed is to be planted, and what it grows.</summary>
/// <param name="window">Shows the choice, and shows it anew when another one is chosen.</param>
public sealed class SeedChoice(View window)
{
    /// <summary>When none of them is left, the first that is there.</summary>
    public MoneyType Chosen
    {
        // Reading may also change the choice: when the last seed of a kind is used, the first one
        // held takes its place and stays chosen, even if the old kind is bought again. With no
        // seeds at all it gives the first of Seeds, so callers still have to ask HeldOf.
        get =>
            BerryBeds.HeldOf(field) > 0
                ? field
                : field = BerryBeds.Seeds.FirstOrDefault(seed => BerryBeds.HeldOf(seed) > 0, BerryBeds.Seeds[0]);
        private set;
    } = BerryBeds.Seeds[0];

    public IEnumerable<Widget> Build()
    {
        yield return new Grid(4, gap: 20) { BerryBeds.Seeds.Select(Seed) };
        yield return BerryBeds.HeldOf(Chosen) > 0
            ? new Column(Frame.Paper, gap: 10)
            {
                new Label(LocalizeUtils.GetNameConsumable(Chosen), Style.Value),
                Descriptions.GetSeedDes(Chosen),
            }
            : new Speech("keeper-berryfarm", "toast_message/not_enough_seed");
    }

    /// <summary>
    /// Chosen names a seed even when none is held, so the mark also asks for the number.
    /// </summary>
    private Column Seed(MoneyType seed) =>
        new(gap: 8, centred: true)
        {
            Items
                .Cell(new ResourceDataExtra(seed, BerryBeds.HeldOf(seed)), 180, tells: false)
                .Selected(seed == Chosen && BerryBeds.HeldOf(seed) > 0)
                .Disabled(BerryBeds.HeldOf(seed) < 1)
                .Named($"{seed}")
                .Refused(() => PopupUtils.ShowToastMessage("toast_message/not_enough_seed"))
                .Click(() =>
                {
                    Chosen = seed;
                    window.Refresh();
                }),
            new Row(gap: 6, centred: true)
            {
                new Icon("cooldown", 32),
                new Label(Texts.Time(BerryBeds.GrowTimeOf(seed)), Style.Count),
            },
        };
}

/// <summary>Which seed goes into a bed. What it grows stands below.</summary>
[View(ScreenIds.seed_bag_modal)]
public sealed class SeedBagModal : View
{
    private readonly int bed;
    private readonly SeedChoice seeds;

    /// <summary>
    /// The window passes itself on, so that a tap on a seed refreshes it.
    /// </summary>
    public SeedBagModal(int bed) => (this.bed, seeds) = (bed, new(this));

    public static Task Open(int bed) => Navigator.Main.OpenAsync(() => new SeedBagModal(bed));

    /// <summary>
    /// Disabled gets the reason why planting is not possible, or null to leave the button usable.
    /// </summary>
    public override Widget Build() =>
        new Window("popup/title_seed_bag")
        {
            seeds.Build(),
            new Row
            {
                new Button("button/tab_seeds", icon: "bag")
                    .Named("shop")
                    .Grow()
                    .Click(() => Doors.Enter(TypeBuilding.BerryFarm, "button/tab_seeds")),
                new Button("button/plant", ButtonKind.Act, "sprout")
                    .Named("plant")
                    .Grow(1.6f)
                    .Disabled(BerryBeds.HeldOf(seeds.Chosen) < 1 ? "toast_message/chose_seed_to_plant" : null)
                    .Click(Plant),
            },
        };

    private void Plant()
    {
        // After a refusal the window stays open, so that another seed can be tried; only a planted
        // seed closes it.
        if (BerryBeds.Plant(bed, seeds.Chosen) is { } why)
        {
            PopupUtils.Explain(why);
            return;
        }
        PopupUtils.ShowToastDone("toast_message/seed_planted");
        Close();
    }
}
