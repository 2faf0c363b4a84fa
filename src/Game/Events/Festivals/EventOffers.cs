/*
 * Builds the list of town notes for festivals, limited offers, the survey and raised summoning
 * rates. Each read of the list makes new notes, but their time left is a callback that asks the
 * event service or the player's data when it is called, with 0 for nothing to show. Most festivals
 * share one recipe, and the newcomers' event and the Wardrobe start from it and replace what
 * differs.
 */
using Emberhold.App;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Town;

namespace Emberhold.Events.Festivals;

/// <summary>Every event that runs has a note on the board in town.</summary>
public sealed class EventOffers : ITownOffers
{
    private const int OpensMap = 1,
        OpensStage = 6;

    private static Festival SkinBundle => Festival.Of(ScreenIds.skin_bundle_modal_0);

    /// <summary>
    /// The newcomers' event and the Wardrobe have no saved record in the festival table, so the
    /// first row skips them and they are added by hand below. A Wardrobe window's place in its list
    /// is its season: the window at index 2 has time left only while the running season is 2. For
    /// raised rates the longest remaining time counts, and DefaultIfEmpty makes it 0 when none
    /// runs, where Max alone would throw.
    /// </summary>
    public IEnumerable<TownOffer> Offers =>
        [
            .. Festival.All.Where(one => one.Record != null).Select(Note),
            .. Festival
                .All.Where(one => one.Limited != "")
                .Select(one => new TownOffer($"{one.Sign}Limited", $"{one.ShortName}_limited", one.Limited, () =>
                    one.Season.Limited is { } offer && Purchases.Left(offer) > 0 ? LeftOf(one) : 0
                )),
            Note(Festival.Of(ScreenIds.event_newbie_modal)) with
            {
                Left = FirstDays,
            },
            // Each season of the Wardrobe has a window of its own.
            .. FestivalSkins.SkinBundles.Select(
                (window, season) =>
                    Note(SkinBundle) with
                    {
                        Screen = window,
                        Left = () => SkinBundle.Entry?.SeasonId == season ? LeftOf(SkinBundle) : 0,
                        Greets = Greeting.Skins,
                        IsNews = LacksSkins,
                    }
            ),
            new("Survey", "town/name_btn_survey", GameSetup.Settings.SurveyUrl, () =>
                EventOnlineService.Instance.CheckEventOnlineOpen(EventOnlineType.EventSurvey)
                    ? EventOnlineService.Instance.GetEventData(EventOnlineType.EventSurvey)!.TimeEventOpenRemain
                    : 0
            ),
            new("EventRateUp", "town/name_btn_event_rate_up", ScreenIds.event_modal, () =>
                EventOnlineService
                    .Instance.GetEventRateUpActiveInGroup()
                    .Select(guest => guest.TimeEventOpenRemain)
                    .DefaultIfEmpty()
                    .Max()
            )
            {
                Waits = () =>
                    UINotify.CanShowNotify([
                        NotifyType.EventRateUpNew,
                        NotifyType.EventRateUpPity,
                        NotifyType.EventRateUpFreeBundleAll,
                    ]),
            },
        ];

    private static TownOffer Note(Festival festival) =>
        new(festival.Sign, festival.ShortName, festival.Hub, () => LeftOf(festival))
        {
            Waits = () => festival.HasNews,
            WhatIsMissing = festival.WhatIsMissing,
            IsFeast = festival.IsInStreets,
            Greets = festival.IsQuiet ? Greeting.Never : Greeting.Event,
        };

    /// <summary>
    /// A closed event gives 0 even if its schedule still holds a time, and so does one without a
    /// schedule.
    /// </summary>
    private static long LeftOf(Festival festival) =>
        EventOnlineService.Instance.CheckEventOnlineOpen(festival.Type) ? festival.Entry?.TimeEventOpenRemain ?? 0 : 0;

    /// <summary>
    /// One locked outfit is enough; with no outfits on sale this is false.
    /// </summary>
    private static bool LacksSkins() => !SkinBundle.Skins.All(Player.SkinUserData.IsUnlockSkin);

    /// <summary>It comes with the first wins, and stays until its quests are done and its parcels gone.</summary>
    private static long FirstDays()
    {
        if (!Player.CampaignUserData.StageClear(OpensMap, OpensStage, DifficultType.Normal))
            return 0;
        var record = Player.EventUserData.NewbieUserData;
        // Quests come before parcels: with 9 of 10 claimed the note is lasting, without a
        // countdown. At 10 of 10 a parcel that closes at 5000 leaves 600 seconds when it is 4400.
        return record.NumbQuestClaimed < record.GetTotalQuest() ? TownOffer.Lasting
            : record.CheckShowBundle() ? record.TimeCloseBundle - TimeManager.NowInSeconds
            : 0;
    }
}
