using Emberhold.Ui;

namespace Emberhold.Events.Festivals;

/// <summary>The Wardrobe sells outfits on ordinary days. Its season has the number of its key.</summary>
[View(ScreenIds.skin_bundle_modal_0, ScreenIds.skin_bundle_modal_1, ScreenIds.skin_bundle_modal_2, ScreenIds.skin_bundle_modal_3, ScreenIds.skin_bundle_modal_4, ScreenIds.skin_bundle_modal_5)]
public sealed class WardrobeModal(int chosen = 0) : View
{
    /// <summary>By the number of the season.</summary>
    internal static readonly string[] Seasons =
        [ScreenIds.skin_bundle_modal_0, ScreenIds.skin_bundle_modal_1, ScreenIds.skin_bundle_modal_2, ScreenIds.skin_bundle_modal_3, ScreenIds.skin_bundle_modal_4, ScreenIds.skin_bundle_modal_5];

    private static readonly Festival Wardrobe = Festival.Of(ScreenIds.skin_bundle_modal_0);

    public override bool IsFullScreen => true;

    /// <summary>The season that runs.</summary>
    internal static int Now => Wardrobe.Entry?.SeasonId ?? 0;

    private int Number => Array.IndexOf(Seasons, Key);

    public override Widget Build() => new Page(LocalizeUtils.GetSkinBundleSeason(Number), Scenery.Living(Wardrobe.Scene), money: Items.Held(MoneyType.Gem))
    {
        OutfitStand.Of(Season.Of(Wardrobe.Table(Number)).Outfits, ref chosen, Key, skin =>
        {
            chosen = skin;
            Refresh();
        }),
    };
}
