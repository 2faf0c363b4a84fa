using Emberhold.Bag;
using Emberhold.Gear;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Shared;

/// <summary>Opens what all screens share: short messages, rewards, questions. Each opener returns at once.</summary>
public static class PopupUtils
{
    private static Navigator Screens => Navigator.Main;

    /// <summary>A red toast says why something can't be done. While it stands there, it isn't said a second time.</summary>
    public static void ShowToastMessage(string content)
    {
        Ui.LetGo();
        if (Screens.Toasts.OfType<ToastMessage>().FirstOrDefault(toast => toast.IsOpen && toast.Content == content) is { } said)
            said.Repeat();
        else
            Screens.ShowToast(new ToastMessage(content));
    }

    /// <summary>A green one says that it worked.</summary>
    public static void ShowToastDone(string content) => Screens.ShowToast(new ToastMessage(content, isGood: true));

    /// <summary>Says why a rule did nothing, shows where to find what is short, or offers more room. Nothing has to be said where it did its work.</summary>
    public static void Explain(Refusal? why)
    {
        if (why == null)
            return;
        // Nothing may cover what a lesson points at.
        bool isFree = !ScreenNavigator.Instance.IsInTutorial();
        if (isFree && why.Price is { } price)
            RewardUtils.CheckEnoughResource(price);
        else if (isFree && why.Room > 0)
            BagRoom.Offer(missing: why.Room);
        else if (why.Word != "")
            ShowToastMessage(why.Word);
    }

    public static void ShowComingSoon() => ShowToastMessage("common/coming_soon");

    /// <summary>
    /// What was just given. Several in a row are shown one after the other, so that none is missed.
    /// One common thing is told in passing, and nobody has to tap it away.
    /// </summary>
    public static void ShowPopupReward(IEnumerable<ResourceData> gifts, Action? closed = null)
    {
        ResourceDataExtra[] shown = [.. RewardUtils.ConvertGift(gifts)];
        if (closed == null && shown is [{ ResourceType: ResourceType.Money } one])
        {
            SoundManager.PlaySound(SoundType.Reward);
            Screens.ShowToast(new ToastGain(one));
        }
        else if (shown.Length > 0)
            RewardModal.Show(shown, closed);
        else
            closed?.Invoke();
    }

    /// <summary>
    /// What the player has just seen and taken: money flies to its counter, and nobody has
    /// to tap it or shards away. Who came, and what was hidden till now, is shown once more.
    /// </summary>
    public static void ShowTaken(IReadOnlyCollection<ResourceDataExtra> given, Widget? from)
    {
        SoundManager.PlaySound(SoundType.Reward);
        var bar = Screens.Modals.LastOrDefault(view => view.Find($"{MoneyType.Gold}") != null) ?? Screens.Screen;
        foreach (var gift in given.Where(gift => gift.ResourceType == ResourceType.Money))
            if (from != null && bar?.Find($"{gift.MoneyType}") is { } counter)
                Motion.Fly(PathUtils.GetIcon(gift), gift.ResourceNumber, from, counter).Forget();
        ShowPopupReward(given.Where(gift => gift.ResourceType is not (ResourceType.Money or ResourceType.Fragment)));
    }

    /// <summary>A question. The buttons say what they do; without words of their own they are yes and no.</summary>
    public static void ShowPopupYesNo(
        string content,
        Action? yes = null,
        Action? no = null,
        string title = "",
        string yesText = "",
        string noText = "",
        bool isLoss = false,
        string speaker = ""
    ) => Screens.OpenAsync(() => new YesNoModal(content, title, yes, no, yesText, noText, isLoss, speaker)).Forget();

    public static void ShowPopupNotice(string content, Action? ok = null, bool mustAnswer = false) =>
        Screens.OpenAsync(() => new NoticeModal(content, ok, mustAnswer)).Forget();

    public static void ShowPopupInfo(string content) => Screens.OpenAsync(() => new InfoModal(content)).Forget();

    public static void ShowPopupForceUpdate() => Screens.LoadModalAsync(ScreenIds.force_update_modal).Forget();

    /// <summary>Asks whether some things are worth their price. Whoever says yes buys them.</summary>
    public static void ShowPopupBuyResource(List<ResourceDataExtra> goods, ResourceData price, Action buy) =>
        Screens.OpenAsync(() => new BuyResourceModal(goods, price, buy)).Forget();

    /// <summary>Gems are never spent by a single tap: a list may have moved under the finger. Everything else is bought at once.</summary>
    public static void AskForGems(ResourceData? price, IEnumerable<ResourceDataExtra> goods, Action buy)
    {
        if (
            price is { ResourceType: ResourceType.Money, MoneyType: MoneyType.Gem, ResourceNumber: > 0 } gems
            && RewardUtils.IsEnough(gems)
        )
            ShowPopupBuyResource([.. goods], gems, buy);
        else
            buy();
    }

    /// <summary>Buys one or several of what a market sells, or says why it can't be had.</summary>
    /// <param name="bought">After they were paid and given.</param>
    public static void ShowPopupBuyResourceMultiple(Trade trade, Action? bought = null)
    {
        if (trade.WhyNot is { } why)
            Explain(why);
        else
            Screens.OpenAsync(() => new BuyManyModal(trade, bought)).Forget();
    }

    /// <summary>
    /// What an item is and where to find more of it; of things to wear what they
    /// can be, of boxes what is inside. What can be chosen is chosen there.
    /// </summary>
    public static Task ShowItemDetailCommon(ResourceDataExtra item, bool showLocation = false) =>
        item.ResourceType switch
        {
            ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound => GearDetailModal.Open(
                heroId: 0,
                Player.InventoryUserData.GetGearItem(item.ExtendData) ?? new GearItem(item.ResourceId, 0)
            ),
            ResourceType.ItemSelect => ItemDetailModal.Open(item, gift: null, isPreview: true),
            ResourceType.ItemChoose => ItemDetailModal.Open(item, gift: null, isPreview: false, (_, index) =>
                ItemUses.Choose(item, index)
            ),
            _ => Screens.OpenAsync(() => new ItemDetailCommonModal(item with { }, showLocation)),
        };

    /// <summary>What an item is and what can be done with it.</summary>
    /// <param name="gift">What it sells for; null where it can't be sold.</param>
    /// <param name="done">Told what was done: with a choice its number, with a use how many.</param>
    public static void ShowItemDetailModal(
        ResourceDataExtra item,
        ResourceData? gift = null,
        bool isPreview = false,
        Action<ActionItemType, int>? done = null
    ) => ItemDetailModal.Open(item, gift, isPreview, done).Forget();
}

public static class RefusalExtensions
{
    extension<T>(T widget)
        where T : Widget
    {
        /// <summary>Grey while something stands in the way; a tap says what.</summary>
        public T Disabled(Refusal? why) => widget.Disabled(why != null).Refused(() => PopupUtils.Explain(why));
    }
}
