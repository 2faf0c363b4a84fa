/*
 * Gives buildings that produce over time a window with a heap of goods, the rate, the filling
 * store and a collect button. BakeryModal and GoldmineModal only supply the building, texts and
 * pictures. Tick watches the amount made and refreshes the page when it changes, whereupon Store
 * reads everything anew. Both the window's button and KeeperButtons end in the static Collect,
 * which pays out or explains the refusal.
 */
using Emberhold.Shared;

namespace Emberhold.Town;

/// <summary>A building that works while nobody looks, and what it has made.</summary>
/// <param name="room">Where it lies, as a wide window shows it.</param>
public abstract class MakerModal(TypeBuilding building, string tab, string icon, string room) : BuildingModal(building)
{
    private const float Hour = 3600;

    /// <summary>
    /// The amount that Tick saw last. It starts at 0, so a store that already holds goods causes
    /// one refresh on the first Tick.
    /// </summary>
    private int shown;

    protected override IEnumerable<BuildingPage> Pages =>
        [new(tab, icon, Store, Money: [MoneyType.Bread, MoneyType.Gold, MoneyType.Gem])];

    /// <summary>
    /// The building's row in House must set Store, or this is null; a new subclass needs that row
    /// first.
    /// </summary>
    private BaseProductBuildingUserData Stored => House.Store(Player.BuildingUserData)!;

    /// <summary>The next loaf is seen to come out.</summary>
    protected override void Tick()
    {
        if (BuildingManager.Made(Stored).Amount is var now && now == shown)
            return;
        shown = now;
        Refresh();
    }

    private Widget Store()
    {
        var (store, rules) = (Stored, Stored.GetLocalData()!);
        var (money, amount) = BuildingManager.Made(store);
        // Speed is the yield of one ProductTimeUnit, so a speed of 5 with a unit of 600 makes 5 *
        // 3600 / 600 = 30 in an hour.
        int speed = rules.GetProductSpeed(store.BuildingData.BuildingLevel);
        // The heap goes by time stored against capacity, not by the amount, and so matches the
        // filling bar below.
        var heap = Heap(PathUtils.GetIconConsumable(money), (float)(store.ProduceTime / rules.ProductTimeCapacity));
        return new Column(gap: 24, centred: true)
        {
            Ui.IsBroad ? new Diorama(Scenery.Part(room, new(540, 1150), 1)) { heap.At(Place.Bottom, 0, -40) }.Grow() : heap,
            new Row(gap: 14, centred: true)
            {
                new Icon(PathUtils.GetIconConsumable(money), 64),
                new Label(amount, Style.Title, Tint.Gold).Counting(),
            },
            Items.Filling(() => (long)store.ProduceTime, (long)rules.ProductTimeCapacity),
            new Label(
                LocalizeUtils.GetFormattedText("building/makes_in_an_hour", Texts.Number(speed * Hour / rules.ProductTimeUnit)),
                Style.Value
            ),
            Ui.IsBroad ? null : new Space(),
            new Button("button/collect", ButtonKind.Act)
                .Named("collect")
                .Size(560)
                .Disabled(amount < 1)
                .Refused(Collect)
                .Click(Collect),
        }.Grow();
    }

    /// <summary>What was made lies there, and the heap grows until the store is full.</summary>
    private static Drawing Heap(string icon, float share) =>
        new Drawing(
            (pen, box) =>
            {
                const int lowest = 8;
                const float size = 108,
                    apart = 84,
                    above = 30;
                // A full heap has rows of 8, 7 and so on down to 1, which is 36 pieces. Half full
                // gives 18: rows of 8, 7 and 3. Rounding up shows one piece as soon as the share
                // is above zero.
                int left = (int)MathF.Ceiling(Math.Clamp(share, 0, 1) * lowest * (lowest + 1) / 2);
                for (int row = 0; left > 0; row++)
                for (int i = 0; i < lowest - row && left > 0; i++, left--)
                {
                    // From the middle to both sides, never quite in line.
                    float x =
                        (i % 2 == 0 ? -i : i + 1) / 2 * apart
                        + ((lowest - row) % 2 == 0 ? -apart / 2 : 0)
                        + (row * 7 + i * 5) % 9
                        - 4;
                    // Lower rows are drawn first, so higher ones lie over them. The small shifts
                    // come from row and place alone, not from chance, so the pieces keep still
                    // from one drawing to the next.
                    pen.Glyph(
                        icon,
                        SkiaSharp.SKRect.Create(
                            box.MidX + x - size / 2,
                            box.Bottom - size - row * above + (row * 3 + i * 7) % 11,
                            size,
                            size
                        )
                    );
                }
            }
        ).Size(820, 322);

    /// <summary>What isn't ready yet says when it will be.</summary>
    private void Collect()
    {
        // The button calls this when it is disabled too, so that a press on an empty store gets
        // its explanation.
        Collect(House.Type, Find("collect"));
        Refresh();
    }

    /// <param name="from">Where it flies from.</param>
    public static void Collect(TypeBuilding building, Widget? from)
    {
        // Null means that nothing was given, and only then is the reason in why told.
        if (BuildingManager.Instance.Collect(building, out var why) is { } given)
            PopupUtils.ShowTaken([given], from);
        else
            PopupUtils.Explain(why);
    }
}

[View(ScreenIds.bakery_modal)]
public sealed class BakeryModal() : MakerModal(TypeBuilding.Bakery, "building/tab_oven", "bread", "oven");

[View(ScreenIds.goldmine_modal)]
public sealed class GoldmineModal() : MakerModal(TypeBuilding.Goldmine, "building/tab_mine", "gold-mine", "shaft");
