/*
 * Shows the feeding screen of one pet and turns clicks into calls on a PetFeeding, which holds the
 * choices and the rules. Build reads everything from that meal, so a click first changes the meal
 * and then calls Refresh to draw the screen again. Nothing leaves the stock until the feed button
 * runs Feed; taking, putting back and undoing touch only the meal.
 */
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Pets;

/// <summary>Berries for one pet: what it can still gain above, what the stock has for it below.</summary>
[View(ScreenIds.feed_berry_modal)]
public sealed class FeedBerryModal(int petId) : View
{
    /// <summary>
    /// Lives as long as the modal, so choices outlast each redraw, while a newly opened modal
    /// starts with nothing chosen.
    /// </summary>
    private readonly PetFeeding meal = new(petId);

    public static Task Open(int petId) => Navigator.Main.OpenAsync(() => new FeedBerryModal(petId));

    public override Widget Build()
    {
        // Read once, since the list is put together anew on each call. It leaves out kinds whose
        // stat is full, so a full pet has an empty list here and gets the text for full, with no
        // button below. An empty list for a pet that is not full leads to the berry farm instead.
        var berries = meal.Berries;
        return new Window("popup/title_feed_berry")
        {
            new Row(gap: 24)
            {
                new UnitCell($"{petId}", size: 150),
                new Column(gap: 10) { new Label(LocalizeUtils.GetNamePet(petId), Style.Value), Progress(meal) }.Grow(),
            },
            new Grid(2, gap: 12) { meal.Caps.Select(Stat) },
            berries.Count == 0
                ? new Label(meal.IsFull ? "toast_message/feed_full" : "pet/no_berries", Style.Value)
                : new Scroll { new Grid(4, gap: 16) { berries.Select(Berry) } }.Size(height: 500),
            meal.IsFull ? null
            : berries.Count == 0
                ? new Button("button/go", ButtonKind.Act)
                    .Named("farm")
                    .Size(460)
                    .Click(() => DirectionGoTo.Open(FeatureType.BerryFarm, TabHomeIds.Town, ScreenIds.berry_farm_modal).Forget())
            : new Row
            {
                new Button("button/undo", icon: "back")
                    .Named("reset")
                    .Disabled(meal.Count == 0)
                    .Click(() => Change(meal.PutAllBack))
                    .Grow(),
                new Button("button/feed", ButtonKind.Act, "pet-bowl")
                    .Named("feed")
                    .Disabled(meal.Count == 0 ? "toast_message/please_select_item" : null)
                    .Click(() => Change(meal.Feed))
                    .Grow(1.7f),
            },
        };
    }

    /// <summary>How full it is of all that it can eat.</summary>
    public static Bar Progress(PetFeeding meal) => new(meal.Progress, 1, text: Texts.Show($"{meal.Progress * 100:0.##}%"));

    private Row Stat(PetStatCapData cap)
    {
        // Both parts are cut to fit the cap: with 8 eaten, a cap of 10 and 5 coming, the row shows
        // 8 and +2, not +5. As eaten is cut first, the room left is never below zero.
        float eaten = Math.Min(meal.Eaten(cap.BerryType), cap.CapValue),
            coming = Math.Min(meal.Coming(cap.BerryType), cap.CapValue - eaten);
        string more = coming > 0 ? Texts.Show($"<color=good>+{coming:#,##0.##}</color>") : "";
        return new Row(Frame.Well, gap: 12)
        {
            new Icon(PathUtils.GetIconStat(cap.GetStatType()), 44),
            new Label(
                $"{Texts.Show($"{eaten:#,##0.##}")}{more}/{Texts.Exact(cap.CapValue, cap.IsPercent())}",
                Style.Count
            ).Grow(),
        };
    }

    private Column Berry(BerryItem berry)
    {
        // Decides what stands below the cell: the worth of a single berry while none is chosen,
        // then a minus button and the chosen number. The cell itself keeps showing the whole
        // stock.
        int chosen = meal.Chosen(berry);
        string name = $"{berry.BerryType} {berry.BerryRarity}";
        return new Column(gap: 8, centred: true)
        {
            Items
                .Cell(
                    new ResourceDataExtra(ResourceType.Berry, (int)berry.BerryType, berry.BerryNumber, (int)berry.BerryRarity),
                    150,
                    tells: false
                )
                .Selected(chosen > 0)
                .Silent()
                .Repeat()
                .Named(name)
                .Click(() =>
                {
                    // Take answers false both when the stock has no more of this berry and when
                    // the stat will be full with what is chosen, so one message serves both. Only
                    // a true answer changes the meal and needs a redraw.
                    if (meal.Take(berry))
                        Refresh();
                    else
                        PopupUtils.ShowToastMessage("common/max");
                }),
            chosen == 0
                ? new Label(
                    Texts.Show(
                        $"+{PetFeeding.ValueOf(berry.BerryType, berry.BerryRarity):#,##0.##}{(Utils.IsBerryPercent(berry.BerryType) ? "%" : "")}"
                    )
                ).Size(height: 60)
                : new Row(gap: 8, centred: true)
                {
                    new RoundButton("minus", size: 60).Repeat().Click(() => Change(() => meal.PutBack(berry))),
                    new Label(chosen, Style.Value, Tint.Good),
                },
        };
    }

    /// <summary>
    /// For changes that give no answer. The redraw has to follow the change, because Build reads
    /// the meal only while it runs.
    /// </summary>
    private void Change(Action change)
    {
        change();
        Refresh();
    }
}
