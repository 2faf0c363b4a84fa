/*
 * Shows offers that run out as the pages of one window, for flash sales and for growth offers, and
 * the welcome presents in a window of their own. OfferWindow leads: Build asks the subclass for
 * Running, lets First choose the opening page, tells Seen which offer is shown and draws that
 * page. The subclasses supply the rows, the texts and the choice but keep no list of offers, so
 * Build works from the player's record and the tables as they stand. WelcomeModal is separate and
 * draws its days from a record of its own.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Offers that end, one on each page: who brings it, what is in it, how long it stays. When the last is gone, so is the window.</summary>
public abstract class OfferWindow : View
{
    /// <summary>
    /// -1 until the first Build has asked First. After that the player's own page is kept, and
    /// First isn't asked again.
    /// </summary>
    private int page = -1;

    protected static ShopUserData Record => Player.ShopUserData;

    /// <summary>What runs now: who stands beside it, how long it stays, and what it is.</summary>
    protected abstract IReadOnlyList<(IapConfigItem Offer, string Face, long Left)> Running { get; }

    protected abstract string Title { get; }

    /// <summary>Which of them is seen first.</summary>
    protected abstract int First(IReadOnlyList<IapConfigItem> offers);

    /// <summary>The player has it before their eyes.</summary>
    protected virtual void Seen(IapConfigItem offer) { }

    public override Widget Build()
    {
        // Taken once for the whole Build: the property puts its list together anew on each access,
        // and the count, the page and the row must come from the same one.
        var running = Running;
        // Has to come before the clamp below, which would get an upper bound of -1 and throw.
        if (running.Count == 0)
            return new Window(Title) { new Speech("keeper-goddess", "shop/offers_over") };
        // The clamp serves two cases. When offers end, the page may lie past the end: on page 2 of
        // three, with one gone, it becomes 1. And First may answer -1, as LastIndexOf does in
        // FlashSaleModal when the wanted kind isn't running, which becomes page 0.
        page = Math.Clamp(page < 0 ? First([.. running.Select(row => row.Offer)]) : page, 0, running.Count - 1);
        var (offer, face, left) = running[page];
        // Comes after First, which in GrowthOfferModal chooses by the very mark that is set here.
        Seen(offer);
        // Part of Build, so it reports the offer again when the window is redrawn, not only when a
        // page is turned.
        GameAnalytics.ProductShow($"{offer.BundleType}", Purchases.KeyOf(offer), left);
        return new Window(Title)
        {
            new Stack
            {
                new Poster(Posters.Of(face, Tint.Violet, 540), 540)
                {
                    new Label(NameOf(offer), Style.Title),
                    MadeFor(offer),
                    new Space(),
                    new Countdown(left, ended: Look),
                },
                page > 0 ? new RoundButton("back", size: 84).Named("previous").Click(() => Turn(-1)).At(Place.Left, -20) : null,
                page < running.Count - 1
                    ? new RoundButton("next", size: 84).Named("next").Click(() => Turn(1)).At(Place.Right, 20)
                    : null,
            }.Size(height: 540),
            Items.Cells(offer.Rewards, 170),
            Offers.Price(offer, small: false).Size(460).At(Place.Centre),
        };
    }

    protected virtual string NameOf(IapConfigItem offer) => Offers.NameOf(offer);

    /// <summary>What it helps, where nobody stands there for it.</summary>
    protected virtual Widget? MadeFor(IapConfigItem offer) => null;

    /// <summary>
    /// Look has two callers: this event, and the countdown on the page when it reaches its end.
    /// </summary>
    protected override void Pushed() =>
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNotify, Look, Lifetime);

    /// <summary>Something was bought, or its time is over.</summary>
    private void Look()
    {
        // Asks for the list anew, since what was drawn may hold an offer that is bought or over by
        // now. Refresh leads back to Build, which puts the page in range.
        if (Running.Count == 0)
            Close();
        else
            Refresh();
    }

    private void Turn(int by)
    {
        // No check is needed here: an arrow is only drawn where there is a neighbour, and Build
        // clamps the page if the list has shrunk since.
        page += by;
        Refresh();
    }
}

/// <summary>What a won stage has opened for a day.</summary>
/// <param name="wanted">Which kind is seen first.</param>
[View(ScreenIds.flash_sale_modal)]
public sealed class FlashSaleModal(StoreBundleType wanted = StoreBundleType.None) : OfferWindow
{
    /// <summary>
    /// Picked by the sale's id, held within the array: id 2 gives "7001", and any id above 5 gives
    /// the last.
    /// </summary>
    private static readonly string[] Faces = ["4002", "5001", "7001", "10003", "6001", "10013"];

    public static Task Open(StoreBundleType wanted = StoreBundleType.None) =>
        Navigator.Main.OpenAsync(() => new FlashSaleModal(wanted));

    protected override string Title => "popup/title_flash_sale";

    /// <summary>Of the parcels from the road the one that came last.</summary>
    protected override int First(IReadOnlyList<IapConfigItem> offers) =>
        offers.Select(offer => offer.BundleType).ToList().LastIndexOf(wanted);

    protected override IReadOnlyList<(IapConfigItem, string, long)> Running => Sales;

    /// <summary>
    /// Two sources in a fixed order, the campaign parcels first and then the other flash sales. A
    /// sale without its row in the table is left out, so the window never gets an offer that is
    /// null. Static, so that it can be asked without opening the window. Left is in seconds for the
    /// parcels: the end less the present time.
    /// </summary>
    internal static IReadOnlyList<(IapConfigItem Offer, string Face, long Left)> Sales =>
        [
            .. from sale in Record.GetListFlashSaleNew()
            let row = Tables.GetData<FlashSaleIapConfig>().GetFlashSaleItem(StoreBundleType.FlashSaleCampaignPack, sale.Id)
            where row != null
            select ((IapConfigItem)row, Faces[Math.Clamp(sale.Id, 0, Faces.Length - 1)], sale.TimeEnd - TimeManager.NowInSeconds),
            .. from sale in Record.FlashSales
            where sale.CanShowBundle() && sale.GetLocalIAP() != null
            select ((IapConfigItem)sale.GetLocalIAP()!, "keeper-blackmarket", sale.GetTimeRemain()),
        ];
}

/// <summary>What helps a new hero, eidolon or keepsake to grow.</summary>
/// <param name="kind">0 heroes, 1 eidolons, 2 keepsakes.</param>
[View(ScreenIds.bundle_legend_hero_modal)]
public sealed class GrowthOfferModal(int kind = 0) : OfferWindow
{
    private static IapDataConfig Table => Tables.GetData<IapDataConfig>();

    public static Task Open(int kind = 0) => Navigator.Main.OpenAsync(() => new GrowthOfferModal(kind));

    protected override string Title =>
        kind switch
        {
            0 => "town/name_btn_hero_growth_bundle",
            1 => "town/name_btn_eidolon_growth_bundle",
            _ => "town/name_btn_soulbound_growth_bundle",
        };

    /// <summary>
    /// Keyed by the id of what is to grow. Seen and First look records up by the offer's ItemId, so
    /// a table row must carry as ItemId the key it is stored under, or the lookup throws.
    /// </summary>
    private Dictionary<int, FlashSaleNewUserData> Records =>
        kind switch
        {
            0 => Record.GetHeroGrowthBundleActive(),
            1 => Record.GetEidolonGrowthBundleActive(),
            _ => Record.GetSoulboundGrowthBundleActive(),
        };

    /// <summary>
    /// Takes the kind as a parameter, so it can be asked without a window. Anything but 0 and 1
    /// means the third table.
    /// </summary>
    internal static IReadOnlyDictionary<int, IapConfigItem> RowsOf(int kind) =>
        kind switch
        {
            0 => Table.DictHeroGrowth,
            1 => Table.DictEidolonGrowth,
            _ => Table.DictSoulboundGrowth,
        };

    /// <summary>
    /// Joins the player's records to the table by key and drops records that have no row. What ends
    /// soonest comes first, which fixes the order of the pages. For kind 2 a keeper stands on the
    /// poster, and MadeFor shows the item itself.
    /// </summary>
    protected override IReadOnlyList<(IapConfigItem, string, long)> Running =>
        [
            .. from row in Records
            where RowsOf(kind).ContainsKey(row.Key)
            orderby row.Value.TimeEnd
            select (
                RowsOf(kind)[row.Key],
                kind == 2 ? "keeper-tavern" : $"{row.Key}",
                row.Value.TimeEnd - TimeManager.NowInSeconds
            ),
        ];

    protected override int First(IReadOnlyList<IapConfigItem> offers)
    {
        // Holds page numbers, not ids. With three offers of which only the first was shown, it is
        // [1, 2] and one of those is picked. When all were shown, any page may open. The list
        // isn't empty here, because Build returns earlier in that case.
        int[] unseen = [.. Enumerable.Range(0, offers.Count).Where(i => !Records[offers[i].ItemId].IsShowed)];
        return unseen.Length > 0 ? GameRandom.Looks.Pick(unseen) : GameRandom.Looks.Int(0, offers.Count);
    }

    protected override void Seen(IapConfigItem offer)
    {
        // Writes only on the first showing, so drawing the page again leaves the record alone.
        // Pages the player never turns to stay unseen and are preferred at the next opening.
        if (Records[offer.ItemId] is { IsShowed: false } record)
            record.IsShowed = true;
    }

    protected override string NameOf(IapConfigItem offer) =>
        kind switch
        {
            0 => LocalizeUtils.GetNameHero(offer.ItemId),
            1 => LocalizeUtils.GetNameEidolon(offer.ItemId),
            _ => LocalizeUtils.GetNameSoulBound(offer.ItemId),
        };

    protected override Widget? MadeFor(IapConfigItem offer) =>
        kind == 2 ? Items.Cell(new(ResourceType.Soulbound, offer.ItemId, 1), 124) : null;
}

/// <summary>A present a day for turning up, three in all.</summary>
[View(ScreenIds.first_purchase_modal)]
public sealed class WelcomeModal : View
{
    private static FirstPurchaseUserData Record => Player.DailyUserData.FirstPurchaseUserData;
    private static FirstPurchaseDayConfig[] Days => Tables.GetData<FirstPurchaseConfig>().DayConfig;

    /// <summary>Presents that are still to come.</summary>
    public static bool IsRunning => Record.IsTrigger && Record.LastDay < Days.Length;

    /// <summary>
    /// Days are compared with LastDay as numbers that start at 1: with LastDay 1, the first row is
    /// marked done and the second isn't. Below them stands either the claim button or the time
    /// until the day ends.
    /// </summary>
    public override Widget Build() =>
        new Window("popup/title_first_purchase")
        {
            new Speech("keeper-goddess", "popup/first_purchase_text"),
            Days.Select(day =>
                new Row(Record.IsDue(day) ? Frame.Ready : Frame.Card, gap: 24)
                {
                    new Icon(Offers.Wrapping(day.Day), 150),
                    new Label(LocalizeUtils.GetFormattedText("common/day_x", day.Day), Style.Title).Grow(),
                    day.Reward.Select(reward => Items.Cell(reward, 150)),
                }.Done(day.Day <= Record.LastDay)
            ),
            Record.IsCanClaim
                ? new Button("button/btn_claim", ButtonKind.Act).Named("claim").Size(520).Click(Claim)
                : new Countdown(TimeManager.GetEndTimeOfDaySecondsRemain(), "common/next_day_in"),
        };

    protected override void Pushed()
    {
        // Called once by hand, because the event only comes when a new day begins while the window
        // is open.
        See();
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNewDay, See, Lifetime);
    }

    private static void See()
    {
        // Set before the event is posted, so that whoever listens already finds the mark.
        Record.DailyNoti = true;
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    private void Claim()
    {
        // The claim comes before IsRunning is asked, so the question is answered with the LastDay
        // that the claim leaves behind. With three days and LastDay at 3, the window closes.
        PopupUtils.ShowPopupReward(Record.Claim());
        if (IsRunning)
            Refresh();
        else
            Close();
    }
}
