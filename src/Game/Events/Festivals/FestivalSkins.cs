/*
 * Shows a season's outfits on a stand, and lets the player pick several missing ones for one
 * price. FestivalSkins serves festivals and the Wardrobe alike: the place of its Key in
 * SkinBundles decides which title and which table it uses. Its fields hold the outfit and the
 * layout, and Refresh redraws after a choice. SkinChoice gathers the picks through Turn, and Buy
 * puts them into the offer before it goes to the Till.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Events.Festivals;

/// <summary>The season's outfits: the chosen one large on the square, all of them below, and one button to have it.</summary>
[FestivalPage(typeof(FestivalSkins))]
public sealed class FestivalSkins : FestivalView
{
    /// <summary>The Wardrobe sells outfits on ordinary days. Each of its seasons has a window of its own.</summary>
    internal static readonly string[] SkinBundles =
    [
        ScreenIds.skin_bundle_modal_0,
        ScreenIds.skin_bundle_modal_1,
        ScreenIds.skin_bundle_modal_2,
        ScreenIds.skin_bundle_modal_3,
        ScreenIds.skin_bundle_modal_4,
        ScreenIds.skin_bundle_modal_5,
    ];

    /// <summary>
    /// Goes to SkinStand.Of by reference, so building the page can change it. The view of the
    /// outfit alone only reads it, and is reached by a button on the page that has the stand.
    /// </summary>
    private int chosen;
    /// <summary>
    /// Both layouts belong to one window, so going from one to the other is a Refresh and opens
    /// nothing.
    /// </summary>
    private bool isAlone;

    /// <summary>Below 0 at festivals.</summary>
    private int SkinBundleSeason => Array.IndexOf(SkinBundles, Key);

    /// <summary>
    /// ReturnTo passes the outfit that was tried while it opens the page. Only the field is set,
    /// and the next Build shows it.
    /// </summary>
    private protected override void Wear(int skin) => chosen = skin;

    public override Widget Build() =>
        isAlone
            ? new Stack
            {
                Square,
                SkinStand.Star(PathUtils.GetLook(chosen), chosen, 3.2f).Size(900, 900).At(Place.Bottom, 0, -240),
                new Row(Frame.Edge) { new RoundButton("back").Click(Back).Sounds(SoundType.Back).Named("back"), new Space() }
                    .Size(Ui.Wide)
                    .At(Place.Top),
            }
            : new Page(
                SkinBundleSeason < 0 ? Title : LocalizeUtils.GetSkinBundleSeason(SkinBundleSeason),
                Square,
                money: Items.Held(MoneyType.Gem)
            )
            {
                // Some wear so much on their heads that they would reach over the time.
                new Stack
                {
                    // A Key that isn't among the bundles gives -1 and takes the festival's own
                    // season. The third bundle gives 2 and builds its season from table 2.
                    SkinStand
                        .Of(
                            (SkinBundleSeason < 0 ? Festival.Season : Season.Of(Festival.Table(SkinBundleSeason))).Skins,
                            ref chosen,
                            Key,
                            Choose
                        )
                        .At(Place.Fill),
                    new Row
                    {
                        Clock(),
                        new Space(),
                        new RoundButton("expand", size: 88).Named("alone").Click(() => Show(true)),
                    }.At(Place.Top),
                }.Grow(),
            };

    /// <summary>
    /// The first step back only leaves the outfit's lone view, and the next one leaves the window.
    /// The button in the lone view comes through here as well.
    /// </summary>
    public override void Back()
    {
        if (isAlone)
            Show(false);
        else
            base.Back();
    }

    /// <summary>The outfit on the square, with nothing before it.</summary>
    private void Show(bool alone)
    {
        isAlone = alone;
        Refresh();
    }

    private void Choose(int skin)
    {
        chosen = skin;
        Refresh();
    }
}

/// <summary>So many of the outfits that are still missing, for one price. They are given at once.</summary>
[View(ScreenIds.skin_select_bundle_modal)]
public sealed class SkinChoice(IapConfigItem offer) : View
{
    private const int InRow = 4;

    /// <summary>
    /// Lives as long as the window, so the picks outlast each Refresh and a purchase that fails.
    /// </summary>
    private readonly List<ResourceDataExtra> chosen = [];

    /// <summary>
    /// The window must be opened only for an offer in which ChoiceOf finds something to choose,
    /// since the result is used without a check.
    /// </summary>
    private SelectItemConfig Choice => EventSales.ChoiceOf(offer)!;

    public static Task Open(IapConfigItem offer) => Navigator.Main.OpenAsync(() => new SkinChoice(offer));

    /// <summary>
    /// Outfits the player already has are left out of the grid. With NumberUse 3 and two picks the
    /// label reads 2/3 and the button stays disabled, with a text that asks for 3. An offer without
    /// a price shows no costs.
    /// </summary>
    public override Widget Build() =>
        new Window("popup/title_skin_select_bundle")
        {
            new Label(
                LocalizeUtils.GetFormattedText("game_event/skin_selected", $"{chosen.Count}/{Choice.NumberUse}"),
                Style.Value
            ),
            new Grid(InRow) { Choice.Resource.Where(skin => !Player.SkinUserData.Has(skin)).Select(Card) },
            Skins.Unworn(chosen),
            new Button(
                "button/buy",
                ButtonKind.Act,
                costs: Purchases.PriceOf(offer) is { } price ? [Items.Price(price.MoneyType, price.ResourceNumber)] : []
            )
                .Named("buy")
                .Size(520)
                .Disabled(
                    chosen.Count < Choice.NumberUse
                        ? LocalizeUtils.GetFormattedText("game_event/select_item_noti", Choice.NumberUse)
                        : null
                )
                .Click(Buy),
        };

    private UnitCard Card(ResourceDataExtra skin) =>
        new UnitCard(
            PathUtils.GetLook(skin.ResourceId),
            role: Skins.MarkOf(skin.ResourceId),
            foot: LocalizeUtils.GetNameSkin(skin.ResourceId)
        )
            .Size(height: 310)
            .Named($"skin {skin.ResourceId}")
            .Selected(chosen.Contains(skin))
            .Click(() => Turn(skin));

    private void Turn(ResourceDataExtra skin)
    {
        // Remove comes first, so a tap on a picked outfit drops it even when the choice is full.
        // With 3 of 3 picked, a tap on a fourth changes nothing and plays no voice until another
        // is dropped.
        if (!chosen.Remove(skin) && chosen.Count < Choice.NumberUse)
        {
            chosen.Add(skin);
            SoundManager.PlayVoiceIn(skin.ResourceId);
        }
        Refresh();
    }

    private async Task Buy()
    {
        // The entry that stands for the choice is replaced by the picks: a choice and gems, with A
        // and B picked, become A, B and gems. Left in, it would be handed over along with them.
        var others = offer.Rewards.Where(reward => reward.ResourceType != ResourceType.ItemSelect);
        // The picks go into a copy, so the offer keeps its own rewards for another attempt. The
        // window closes only when the purchase succeeds.
        if (await Till.Buy(offer with { Rewards = [.. chosen, .. others] }))
            Close();
    }
}
