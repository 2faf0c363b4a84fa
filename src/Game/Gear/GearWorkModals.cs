/*
 * Shows the windows in which the player raises an item by a level or a star, and leaves rules and
 * payment to GearWork. Each Build reads the item and its next step afresh, and leaves out the
 * costs and the button when there is no step. A click calls GearWork; a refusal is explained and
 * changes nothing, otherwise Refresh brings the new values and a motion plays on the picture that
 * GearLooks.Head names "item". Only the promotion window has state of its own, the copies chosen
 * so far.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Gear;

/// <summary>One more blow of the hammer: what it adds, how likely it works, what it costs.</summary>
[View(ScreenIds.gear_enhance_modal)]
public sealed class GearEnhanceModal(GearItem gear) : View
{
    public static Task Open(GearItem gear) => Navigator.Main.OpenAsync(() => new GearEnhanceModal(gear));

    public override Widget Build()
    {
        var step = GearWork.NextLevel(gear);
        // The same sum that GearWork.Enhance rolls with, capped for the bar: a rate of 90 and a
        // bonus of 20 show as 100%. Without a step the value isn't shown.
        float chance = Math.Min(100, (step?.SuccessRate ?? 0) + gear.EnhanceBonus);
        return new Window("popup/title_gear_enhance")
        {
            GearLooks.Head(gear),
            step == null
                ? new Row(Frame.Card, centred: true) { GearLooks.MainStat(gear) }
                : GearLooks.NowAndNext(gear, GearLooks.RowOf(gear).StatBonusPerLevelEnhance),
            GearLooks.SubStats(gear),
            step == null
                ? new Label("common/max_level", Style.Value)
                : new Row(gap: 18)
                {
                    new Icon("clover", 64),
                    new Column(gap: 8)
                    {
                        "upgrade/hint_enhance_chance",
                        new Bar(chance, 100, Tint.Green, text: Texts.Show($"{chance:0.#}%")),
                    }.Grow(),
                },
            step == null
                ? null
                : new Button(
                    "button/enhance_name",
                    ButtonKind.Act,
                    "builders-hammer",
                    costs: [Items.Price(MoneyType.Gold, step.GoldCost), Items.Price(GearWork.MaterialOf(gear), step.ExpCost)]
                )
                    .Named("enhance")
                    .Silent()
                    .Size(700)
                    .Click(Enhance),
        };
    }

    private void Enhance()
    {
        // Null is a refusal, with nothing spent; false is a blow that was paid for and failed. The
        // two must be kept apart.
        if (GearWork.Enhance(gear, out var why) is not { } works)
        {
            PopupUtils.Explain(why);
            return;
        }
        Audio.Play(works ? "Enhance" : "Misblow");
        // A good blow speaks for itself, and a message would lie upon the numbers that have grown.
        if (!works)
            PopupUtils.ShowToastMessage("toast_message/gear_enhance_fail");
        Refresh(() =>
        {
            // Head gives this name to the picture; renaming it there would break the lookup here
            // and in the promotion window.
            var item = Find("item")!;
            if (works)
                Motion.LevelUp(item);
            else
                Motion.Spark("misblow", item.Middle).Forget();
        });
    }
}

/// <summary>One star more. The player picks the copies that it takes.</summary>
[View(ScreenIds.gear_promote_modal)]
public sealed class GearPromoteModal(GearItem gear) : View
{
    /// <summary>
    /// Holds the picked items themselves, not their places in the list, so the choice outlasts a
    /// redraw. GearWork.Promote checks it against the bag again.
    /// </summary>
    private readonly List<GearItem> chosen = [];

    public static Task Open(GearItem gear) => Navigator.Main.OpenAsync(() => new GearPromoteModal(gear));

    /// <summary>
    /// The button is there even with too few copies picked; GearWork.Promote then answers with the
    /// reason.
    /// </summary>
    public override Widget Build()
    {
        var copies = GearWork.Copies(gear);
        if (GearWork.NextStar(gear) is not { } step)
            return new Window("popup/title_gear_promote")
            {
                GearLooks.Head(gear),
                new Label("toast_message/max_promotion", Style.Value),
            };
        return new Window("popup/title_gear_promote")
        {
            GearLooks.Head(gear),
            new Row(gap: 24, centred: true)
            {
                new Stars(gear.LevelPromote, size: 56),
                new Icon("next", 56),
                new Stars(gear.LevelPromote + 1, size: 56),
            },
            GearLooks.NowAndNext(gear, GearLooks.RowOf(gear).StatBonusPerLevelPromote),
            new Column(Frame.Well)
            {
                new Row
                {
                    new Label("upgrade/title_copies").Grow(),
                    new Label(
                        $"<color={(chosen.Count >= step.CopyCost ? "good" : "bad")}>{chosen.Count}</color>/{step.CopyCost}",
                        Style.Value
                    ),
                },
                copies.Count == 0
                    ? new Label("upgrade/no_copies")
                    : new Scroll(across: true) { copies.Select((copy, i) => Copy(copy, i, step.CopyCost)) },
            },
            new Button("button/name_tab_promote", ButtonKind.Act, "star", costs: Items.Price(MoneyType.Gold, step.GoldCost))
                .Named("promote")
                .Silent()
                .Size(700)
                .Click(Promote),
        };
    }

    /// <summary>
    /// The index serves only for the widget's name and follows the order of GearWork.Copies; the
    /// choice goes by the item.
    /// </summary>
    private Widget Copy(GearItem copy, int index, int most) =>
        GearLooks.Cell(copy).Named($"copy {index}").Selected(chosen.Contains(copy)).Click(() => Choose(copy, most));

    private void Choose(GearItem copy, int most)
    {
        // Remove answers true for a copy that was chosen, so the click only takes it out. With a
        // limit of 2, a third copy is ignored until one of the two is clicked away.
        if (!chosen.Remove(copy) && chosen.Count < most)
            chosen.Add(copy);
        Refresh();
    }

    private async Task Promote()
    {
        // After a refusal the choice stays as it was, so the player can add what is missing.
        if (GearWork.Promote(gear, chosen) is { } why)
        {
            PopupUtils.Explain(why);
            return;
        }
        // The melted copies must go before the redraw, or they would count towards the next star.
        chosen.Clear();
        Refresh(() => Motion.LevelUp(Find("item")!));
        // The star has already been added here, so this asks whether it was the last one.
        if (gear.LevelPromote < ConfigStatic.GEAR_LEVEL_PROMOTE_MAX)
            return;
        // Nothing is left to do here, but the last star wants to be seen.
        await Wait.RealSeconds(0.9f, Lifetime.Token);
        Close();
    }
}
