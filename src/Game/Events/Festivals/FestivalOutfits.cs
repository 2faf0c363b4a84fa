/*
 * Lets the player look at outfits, try them on and buy them. FestivalOutfits only remembers which
 * one is chosen; OutfitStand draws the stand for any list of offers and reports a choice through a
 * callback. The chosen outfit goes in by reference, because the stand replaces one that isn't for
 * sale. A choice, or the end of a purchase, comes back through Choose, which redraws everything.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shop;
using Emberhold.Ui;

namespace Emberhold.Events.Festivals;

/// <summary>The season's outfits: the chosen one large on the square, all of them below, and one button to have it.</summary>
/// <param name="chosen">The one to begin with.</param>
[View(ScreenIds.spring_skin_modal, ScreenIds.golden_fall_skin_modal, ScreenIds.halloween_skin_modal, ScreenIds.xmas_skin_modal, ScreenIds.lunar_skin_modal, ScreenIds.summer_1_skin_modal, ScreenIds.summer_2_skin_modal,
    ScreenIds.mid_autumn_festival_skin_modal, ScreenIds.black_friday_skin_modal)]
public sealed class FestivalOutfits(int chosen = 0) : FestivalView
{
    /// <summary>
    /// By reference, the stand can write its correction into chosen: the default 0 becomes the
    /// first outfit at the first drawing and stays so at the next.
    /// </summary>
    public override Widget Build() => new Page(Title, Square, money: Items.Held(MoneyType.Gem)) { Clock(), OutfitStand.Of(Festival.Season.Outfits, ref chosen, Key, Choose) };

    private void Choose(int skin)
    {
        // Build reads this value, so it is set before the redraw.
        chosen = skin;
        Refresh();
    }
}

/// <summary>Outfits to look at, to try on and to buy, wherever they are sold.</summary>
internal static class OutfitStand
{
    /// <summary>
    /// Up to four cards share the width. From the fifth on they get a fixed size and scroll
    /// sideways.
    /// </summary>
    private const int InRow = 4;

    /// <param name="offers">Each for itself, and perhaps all together.</param>
    /// <param name="home">The window to come back to from the trial.</param>
    public static Column Of(IapConfigItem[] offers, ref int chosen, string home, Action<int> choose)
    {
        int[] skins = SkinsOf(offers);
        // This has to come before the next step, which takes skins[0].
        if (skins.Length == 0) return new Column { new Speech("keeper-blackmarket", "common/sold_out") };
        if (!skins.Contains(chosen)) chosen = skins[0];
        // A copy is needed because C# doesn't let a lambda capture a ref parameter, and the
        // buttons below use the value. Skin 7002 gives hero 7, and the trial gets 2 as the outfit.
        int skin = chosen, hero = skin / 1000;
        var offer = OutfitOffer.Of(skin);
        var cards = skins.Select(one => Card(one, one == skin, choose));
        // All of them, or a box to choose from.
        var all = Array.Find(offers, offer => offer.Rewards.FirstOrDefault()?.ResourceType != ResourceType.Skin || offer.Rewards.Count(reward => reward.ResourceType == ResourceType.Skin) > 1);
        // The second button sells the first offer that holds several outfits or begins with
        // something other than an outfit, while it is still left and has a price. For three
        // outfits its text is common/buy_all_3 if that exists, else common/buy_all; a box shows
        // its item's name.
        return new Column(gap: 20)
        {
            new Stack { new Figure(PathUtils.GetLook(skin), scale: 2.4f).Size(620, 640).At(Place.Bottom, 0, -10) }.Grow(),
            new Row(Frame.Well, gap: 16) { Outfits.Tell(skin).Grow(), new Button("button/try_on", icon: "fighter", small: true).Named("try-on").Click(() => DirectionGoTo.GotoHeroTrialBattle(hero, skin % 1000, home)) },
            skins.Length > InRow ? new Scroll(across: true, gap: 14) { cards.Select(card => card.Size(230, 310)) }.Size(height: 330) : new Row(gap: 14) { cards.Select(card => card.Size(height: 330).Grow()) },
            new Row
            {
                (offer.IsOwned ? new Button("common/owned").Disabled() : Outfits.Deal(offer)).Named("deal").Grow(1.3f).Click(async () =>
                {
                    // The window stays usable during the purchase, so the player may have chosen
                    // another outfit meanwhile. The next step goes back to the one that was bought
                    // and redraws, which turns the deal into the owned label.
                    await offer.Buy(skin);
                    choose(skin);
                }),
                all == null || Purchases.Left(all) < 1 || Purchases.PriceOf(all) is not { } price ? null
                    : new Button(all.Rewards[0].ResourceType == ResourceType.Skin ? LocalizeUtils.Find($"common/buy_all_{skins.Length}") ?? "common/buy_all" : LocalizeUtils.GetNameItem(all.Rewards[0]), ButtonKind.Summon, costs: Items.Price(price.MoneyType, price.ResourceNumber))
                        .Named("all").Grow().Tag(Offers.Discount(all)).Click(() => Purchases.Buy(all).Forget()),
            },
        }.Grow();
    }

    /// <summary>
    /// An outfit sold alone and also within a set gets one card. What a box may contain is not
    /// listed, because its reward isn't of the Skin type.
    /// </summary>
    public static int[] SkinsOf(IapConfigItem[] offers) => [.. offers.SelectMany(offer => offer.Rewards).Where(reward => reward.ResourceType == ResourceType.Skin).Select(reward => reward.ResourceId).Distinct()];

    private static UnitCard Card(int skin, bool isChosen, Action<int> choose)
    {
        // Owned goes before any discount, and an outfit without a product gets an empty tag.
        var offer = OutfitOffer.Of(skin);
        return new UnitCard(PathUtils.GetLook(skin), role: Outfits.MarkOf(skin), foot: LocalizeUtils.GetNameSkin(skin)).Selected(isChosen).Named($"outfit {skin}")
            .Tag(offer.IsOwned ? "common/owned" : offer.Product is { } product ? Offers.Discount(product) : "").Click(() => choose(skin));
    }
}
