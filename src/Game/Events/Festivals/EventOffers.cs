using Emberhold.App;
using Emberhold.Town;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>Every event that runs has a note on the board in town.</summary>
public sealed class EventOffers : ITownOffers
{
    private const int OpensMap = 1, OpensStage = 6;

    private static EventUserData Player => BaseUserData.Instance.EventUserData;

    public IEnumerable<TownOffer> Offers =>
    [
        .. Festival.All.Where(one => one.Type is not (EventOnlineType.Newbie or EventOnlineType.SkinBundle)).Select(one => Note(one, one.Hub, () => LeftOf(one)) with { Greets = one.Type is EventOnlineType.MidAutumnFestival or EventOnlineType.EidolonEvent ? Greeting.Never : Greeting.Event }),
        Note(Festival.Of(ScreenIds.event_newbie_modal), ScreenIds.event_newbie_modal, FirstDays),
        // Each season of the Wardrobe has a window of its own.
        .. WardrobeModal.Seasons.Select((window, season) => Note(Festival.Of(ScreenIds.skin_bundle_modal_0), window, () => WardrobeModal.Now == season ? LeftOf(Festival.Of(ScreenIds.skin_bundle_modal_0)) : 0) with { Greets = Greeting.Outfits, IsNews = LacksOutfits }),
        new("Survey", "town/name_btn_survey", GameSetup.Settings.SurveyUrl, () => EventOnlineService.Instance.CheckEventOnlineOpen(EventOnlineType.EventSurvey) ? EventOnlineService.Instance.GetEventData(EventOnlineType.EventSurvey)!.TimeEventOpenRemain : 0),
        new("EventRateUp", "town/name_btn_event_rate_up", ScreenIds.event_modal, () => EventOnlineService.Instance.GetEventRateUpActiveInGroup().Select(guest => guest.TimeEventOpenRemain).DefaultIfEmpty().Max(),
            NotifyType.EventRateUpNew, NotifyType.EventRateUpPity, NotifyType.EventRateUpFreeBundleAll),
    ];

    private static TownOffer Note(Festival festival, string window, Func<long> left) => new(festival.Sign, festival.ShortName, window, left, festival.Waits) { WhatIsMissing = festival.WhatIsMissing };

    private static long LeftOf(Festival festival) => EventOnlineService.Instance.CheckEventOnlineOpen(festival.Type) ? festival.Entry?.TimeEventOpenRemain ?? 0 : 0;

    private static bool LacksOutfits() => !Festival.Of(ScreenIds.skin_bundle_modal_0).Skins.All(BaseUserData.Instance.SkinUserData.IsUnlockSkin);

    /// <summary>It comes with the first wins, and stays until its quests are done and its parcels gone.</summary>
    private static long FirstDays()
    {
        if (!BaseUserData.Instance.CampaignUserData.StageClear(OpensMap, OpensStage, DifficultType.Normal)) return 0;
        var record = Player.NewbieUserData;
        return record.NumbQuestClaimed < record.GetTotalQuest() ? TownOffer.Lasting : record.CheckShowBundle() ? record.TimeCloseBundle - TimeManager.NowInSeconds : 0;
    }
}
