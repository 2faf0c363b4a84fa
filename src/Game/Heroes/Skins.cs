using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Heroes;

/// <summary>How outfits are told about, on the hero's own page and wherever they are sold.</summary>
internal static class Skins
{
    private static readonly string[] Marks = ["", "outfit-elite", "outfit-heroic", "outfit-mythic"];

    /// <summary>For the corner of a card.</summary>
    public static string MarkOf(int skin) => Marks[(int)RarityOf(skin)];

    /// <summary>Its name, one line about it, and how rare it is.</summary>
    /// <param name="tellsWhose">Where the hero isn't named beside it.</param>
    public static Column Tell(int skin, bool tellsWhose = false) =>
        new(gap: 4)
        {
            new Label(LocalizeUtils.GetNameSkin(skin), Style.Value),
            tellsWhose
                ? new Label(
                    LocalizeUtils.GetFormattedText("skin/made_for", LocalizeUtils.GetNameHero(skin / 1000)),
                    Style.Count,
                    Tint.Gold
                )
                : null,
            LocalizeUtils.GetDescSkin(skin),
            RarityOf(skin) == SkinRarity.Normal
                ? null
                : new Row(gap: 10) { new Icon(MarkOf(skin), 44), new Label($"skin/rarity_{(int)RarityOf(skin)}", Style.Count) },
        };

    /// <summary>The button for one that the player doesn't have.</summary>
    public static Button Deal(SkinOffer offer) =>
        offer switch
        {
            { Price: { } price } => new Button(
                "button/buy",
                ButtonKind.Summon,
                costs: Items.Price(price.MoneyType, price.ResourceNumber)
            ),
            { Product: { } product } when Purchases.PriceOf(product) is { } price => new Button(
                "button/buy",
                ButtonKind.Summon,
                costs: Items.Price(price.MoneyType, price.ResourceNumber)
            ),
            { Product: not null } => new Button("button/free_name", ButtonKind.Act),
            _ => new Button("common/limited_event").Disabled(),
        };

    /// <summary>Outfits are dear: asks first, then buys it.</summary>
    public static void Buy(SkinOffer offer, int skinId, Action bought)
    {
        PopupUtils.AskForGems(
            offer.Price ?? (offer.Product == null ? null : Purchases.PriceOf(offer.Product)),
            [new(ResourceType.Skin, skinId, 1)],
            async () =>
            {
                var now = SkinOffer.Of(skinId);
                if (now.Product != null && now.Event == offer.Event)
                    await Till.Buy(now.Product);
                else if (offer.Buy(skinId, out var why) is { } given)
                    PopupUtils.ShowPopupReward(given);
                else
                    PopupUtils.Explain(why);
                bought();
            }
        );
    }

    /// <summary>Among goods there may be outfits of heroes who aren't there yet: their names, before anybody pays. Null when all are there.</summary>
    public static Label? Unworn(IEnumerable<ResourceData> goods)
    {
        string[] names =
        [
            .. goods
                .Where(item => item.ResourceType == ResourceType.Skin)
                .Select(item => item.ResourceId / 1000)
                .Distinct()
                .Where(hero => !IsHere(hero))
                .Select(LocalizeUtils.GetNameHero),
        ];
        return names.Length == 0
            ? null
            : new Label(LocalizeUtils.GetFormattedText("skin/not_here", Texts.List(names)), Style.Value, Tint.Amber).Named(
                "not-here"
            );
    }

    public static bool IsHere(int hero) => Player.InventoryUserData.GetHero(hero) is { Unlock: true };

    private static SkinRarity RarityOf(int skin) => Tables.GetData<SkinDataConfig>().GetSkin(skin)?.Rarity ?? SkinRarity.Normal;
}
