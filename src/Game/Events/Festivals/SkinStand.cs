/*
 * Lays out a stand for outfits: the chosen one large, cards to choose from, and buttons to try on,
 * buy or wear. Of gathers the outfits from the offers' rewards and builds the rest around the
 * chosen one. The caller owns that choice: Of corrects it by ref, and cards and buttons report
 * back through choose. An outfit's number holds its hero in the thousands and the hero's own
 * outfit number in the rest.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Events.Festivals;

/// <summary>Outfits to look at, to try on and to buy, wherever they are sold. Whoever is chosen says something.</summary>
internal static class SkinStand
{
    private const int InRow = 4;

    /// <summary>
    /// A figure may lack some of these, so Star filters them by CanPlay before it picks one.
    /// </summary>
    private static readonly string[] Antics = ["show", "idle_1", "idle_2", "win"];

    /// <summary>A tap makes them show off.</summary>
    /// <param name="skin">Who speaks, and in which outfit.</param>
    public static Figure Star(string look, int skin, float scale)
    {
        var star = new Figure(look, scale: scale).Named("star");
        return star.Click(() =>
        {
            string[] antics = [.. Antics.Where(star.Player.CanPlay)];
            // Only an idle figure reacts, so taps during an antic don't pile up voices and moves.
            if (antics.Length == 0 || star.Player.Current != "idle")
                return;
            SoundManager.PlayVoiceIn(skin);
            star.Player.Play(GameRandom.Looks.Pick(antics));
            // Without the way back to idle, the check above would turn away later taps.
            star.Player.Queue("idle", loop: true);
        });
    }

    /// <param name="offers">Each for itself, and perhaps all together.</param>
    /// <param name="home">The window to come back to from the trial.</param>
    public static Column Of(IapConfigItem[] offers, ref int chosen, string home, Action<int> choose)
    {
        int[] skins = SkinsOf(offers);
        // Leaves before skins[0] is read, which an empty array doesn't have.
        if (skins.Length == 0)
            return new Column { new Speech("keeper-blackmarket", "common/sold_out") };
        // The chosen outfit may not be among these offers. Writing the first one back through ref
        // keeps the caller's choice the same as what is shown.
        if (!skins.Contains(chosen))
            chosen = skins[0];
        // Outfit 3002 gives hero 3, and 3002 % 1000 gives that hero's outfit 2.
        int skin = chosen,
            hero = skin / 1000;
        var offer = SkinOffer.Of(skin);
        // Lazy: the cards are made when one of the two layouts below runs through them, and only
        // one does.
        var cards = skins.Select(one => Card(one, one == skin, choose));
        return new Column(gap: 20)
        {
            new Stack { Star(PathUtils.GetLook(skin), skin, 2.4f).Size(620, 640).At(Place.Bottom, 0, -10) }
                .Grow()
                .Aside(),
            new Row(Frame.Well, gap: 16)
            {
                Skins.Tell(skin, tellsWhose: true).Grow(),
                new Button("button/try_on", icon: "fighter", small: true)
                    .Named("try-on")
                    .Click(() => DirectionGoTo.GotoHeroTrialBattle(hero, skin % 1000, home)),
            },
            skins.Length > InRow
                ? new Scroll(across: true, gap: 14) { cards.Select(card => card.Size(230, 310)) }.Size(height: 330)
                : new Row(gap: 14) { cards.Select(card => card.Size(height: 330).Grow()) },
            new Row
            {
                Deal(skin, offer, () => choose(skin)).Named("deal").Grow(1.3f),
                offers.Where(several => Purchases.Left(several) > 0).Select(several => Several(several, skins.Length)),
            },
        }.Grow();
    }

    /// <summary>
    /// An outfit sold both alone and in a set counts once, and rewards of other kinds are passed
    /// over.
    /// </summary>
    public static int[] SkinsOf(IapConfigItem[] offers) =>
        [
            .. offers
                .SelectMany(offer => offer.Rewards)
                .Where(reward => reward.ResourceType == ResourceType.Skin)
                .Select(reward => reward.ResourceId)
                .Distinct(),
        ];

    /// <summary>Buys it, and then puts it on.</summary>
    private static Button Deal(int skin, SkinOffer offer, Action changed)
    {
        if (!offer.IsOwned)
            return Skins.Deal(offer).Click(() => Skins.Buy(offer, skin, changed));
        // Asked before a HeroGrowth is made for the hero; an outfit can be owned while this is
        // false, and then there is nothing to press.
        if (!Skins.IsHere(skin / 1000))
            return new Button("common/owned").Disabled();
        HeroGrowth hero = new(skin / 1000);
        return hero.Skin == skin % 1000
            ? new Button("skin/worn").Disabled()
            : new Button("button/equip_name", ButtonKind.Act, "coat-hanger").Click(() =>
            {
                // Worn first, so that the rebuild reads the new Skin and shows the outfit as worn.
                hero.Wear(skin % 1000);
                changed();
            });
    }

    /// <summary>All of them for one price, or some that the player chooses.</summary>
    private static Button? Several(IapConfigItem offer, int all)
    {
        var (choice, rest) = (EventSales.ChoiceOf(offer), EventSales.RestOf(offer));
        // No button for a plain offer of fewer than two outfits, nor for one whose rest has no
        // price.
        if (choice == null && SkinsOf([offer]).Length < 2 || Purchases.PriceOf(rest) is not { } price)
            return null;
        int left = SkinsOf([rest]).Length;
        // With five outfits on show and two left, the name says 2. With all five left it looks for
        // "common/buy_all_5" and falls back to the plain text.
        string name =
            choice != null ? LocalizeUtils.GetFormattedText("game_event/skin_choice", choice.NumberUse)
            : left < all ? LocalizeUtils.GetFormattedText("game_event/skin_rest", left)
            : LocalizeUtils.Find($"common/buy_all_{all}") ?? "common/buy_all";
        return new Button(name, ButtonKind.Summon, costs: Items.Price(price.MoneyType, price.ResourceNumber))
            .Named(choice != null ? "choice" : "all")
            .Grow()
            .Tag(Offers.Discount(offer))
            .Click(() =>
            {
                // A choice is settled in a dialog of its own. Otherwise the player is asked about,
                // and charged for, the rest and not the whole offer.
                if (choice != null)
                    SkinChoice.Open(offer).Forget();
                else
                    PopupUtils.AskForGems(price, rest.Rewards, () => Till.Buy(rest).Forget());
            });
    }

    private static UnitCard Card(int skin, bool isChosen, Action<int> choose)
    {
        var offer = SkinOffer.Of(skin);
        return new UnitCard(PathUtils.GetLook(skin), role: Skins.MarkOf(skin), foot: LocalizeUtils.GetNameSkin(skin))
            .Glow(isChosen)
            .Named($"skin {skin}")
            .Tag(
                offer.IsOwned ? "common/owned"
                : offer.Product is { } product ? Offers.Discount(product)
                : ""
            )
            .Click(() =>
            {
                // The voice marks a change of outfit, while choose runs for the chosen card too.
                if (!isChosen)
                    SoundManager.PlayVoiceIn(skin);
                choose(skin);
            });
    }
}
