using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.Ui;

namespace Emberhold.Heroes;

/// <summary>How outfits are told about, on the hero's own page and wherever they are sold.</summary>
internal static class Skins
{
    private static readonly string[] Marks = ["", "outfit-elite", "outfit-heroic", "outfit-mythic"];

    /// <summary>For the corner of a card.</summary>
    public static string MarkOf(int skin) => Marks[(int)RarityOf(skin)];

    /// <summary>Its name, one line about it, and how rare it is.</summary>
    public static Column Tell(int skin) =>
        new(gap: 4)
        {
            new Label(LocalizeUtils.GetNameSkin(skin), Style.Value),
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

    private static SkinRarity RarityOf(int skin) => Tables.GetData<SkinDataConfig>().GetSkin(skin)?.Rarity ?? SkinRarity.Normal;
}
