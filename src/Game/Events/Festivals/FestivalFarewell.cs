/*
 * Closes the accounts of a festival, or of departed guests when the type is 0, in one farewell
 * window. The records are picked when the view is built, Initialize settles them and gathers gifts
 * and leftover money, Build shows both, and Pushed says goodbye to the records. Farewells offers
 * these windows to the town, one for each festival with a record and one for all guests together.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>
/// The host says goodbye: when the festival ends before the player's eyes, or
/// at the next visit to town. It hands over what the player had left there.
/// </summary>
/// <param name="type">The festival; 0 are the guests of the tavern who have left.</param>
[View(ScreenIds.festival_farewell_modal)]
public sealed class FestivalFarewell(int type = (int)EventOnlineType.Spring) : View
{
    /// <summary>Whoever comes later has forgotten it.</summary>
    internal const int Days = 30;

    /// <summary>
    /// A type that finds no festival borrows the one behind event_hero, so that there is a scene
    /// and a host to draw.
    /// </summary>
    private readonly Festival festival = Festival.Find((EventOnlineType)type) ?? Festival.Of(ScreenIds.event_hero);
    /// <summary>
    /// The type is looked up again here instead of using the field above, so the borrowed festival
    /// never adds its own record. Gone is a live filter on waiting gifts; copying it into a list
    /// fixes whose goodbye this is, even if their gifts change afterwards.
    /// </summary>
    private readonly List<BaseEventOnlineUserData> records =
        type == 0 ? [.. Gone]
        : Festival.Find((EventOnlineType)type)?.Record is { } record ? [record]
        : [];
    private List<ResourceDataExtra> gifts = [],
        rests = [];

    /// <summary>Guests who owe a goodbye.</summary>
    internal static IEnumerable<BaseEventOnlineUserData> Gone =>
        Player.EventUserData.EventOnlineData.Values.Where(guest => guest.Gifts.Count > 0);

    /// <summary>
    /// The view is made inside the function, so its records are picked only when the navigator
    /// calls it.
    /// </summary>
    public static Task Open(int type = (int)EventOnlineType.Spring) => Navigator.Main.OpenAsync(() => new FestivalFarewell(type));

    /// <summary>
    /// All records are settled before any is read, because the gifts and rests shown are those
    /// found after settling. They are kept in fields, and Build draws from these and not from the
    /// records.
    /// </summary>
    public override Task Initialize()
    {
        // It may have ended this very second.
        records.ForEach(record => record.Settle());
        (gifts, rests) = (
            RewardUtils.CompactGift(records.SelectMany(record => record.Gifts)),
            [.. records.SelectMany(record => record.Rests)]
        );
        return Task.CompletedTask;
    }

    /// <summary>
    /// Either well is left out when it has nothing to show. The gems are rounded up for each rest
    /// and then added: two rests worth 0.4 gems each show as 2, not 1.
    /// </summary>
    public override Widget Build() =>
        new Window(type == 0 ? "popup/title_event" : festival.Name)
        {
            new Poster(Posters.Of(Who, festival.Scene, 480), 480)
            {
                new Column(Frame.Paper) { type == 0 ? "game_event/guest_says_bye" : festival.Says("bye") }.Size(440),
            },
            gifts.Count == 0
                ? null
                : new Column(Frame.Well, gap: 38, centred: true)
                {
                    new Label("game_event/bye_gifts", Style.Value),
                    Items.Cells(gifts, 120),
                },
            rests.Count == 0
                ? null
                : new Column(Frame.Well, gap: 38, centred: true)
                {
                    new Label("game_event/bye_rests", Style.Value),
                    new Row(gap: 16, centred: true)
                    {
                        rests.Select(rest => Items.Cell(rest, 120)),
                        new Icon("next", 56),
                        Items.Cell(new ResourceData(MoneyType.Gem, Gems), 120),
                    },
                },
            new Button("button/ok", ButtonKind.Act).Size(460).At(Place.Centre).Named("done").Click(Close),
        };

    /// <summary>What the money that was left has become.</summary>
    private int Gems => rests.Sum(rest => FestivalEnd.GemsFor(rest.MoneyType, rest.ResourceNumber));

    /// <summary>
    /// Of several guests the first one speaks for all. The count is checked because the guest list
    /// can be empty, and then the festival's host steps in.
    /// </summary>
    private string Who =>
        type == 0 && records.Count > 0 ? $"{Town.Summoning.SummonCall.For(records[0].EventType).Units[0]}" : festival.Host;

    protected override void Pushed()
    {
        foreach (var record in records)
            record.SayGoodbye();
    }
}

/// <summary>Goodbyes leave no note on the board.</summary>
public sealed class Farewells : ITownOffers
{
    /// <summary>
    /// The debts are handed over as functions, so they are asked whenever the offer is checked and
    /// not when the list is made.
    /// </summary>
    public IEnumerable<TownOffer> Offers =>
        [
            .. Festival
                .All.Where(festival => festival.Record != null)
                .Select(festival => Goodbye($"{festival.Sign}Farewell", (int)festival.Type, () => festival.OwesGoodbye)),
            Goodbye("GuestFarewell", 0, () => FestivalFarewell.Gone.Any()),
        ];

    /// <summary>
    /// An offer that is owed lasts for TownOffer.Lasting, any other for 0. All goodbyes share one
    /// screen id, which can't tell whose it is, so Window opens the view with the type.
    /// </summary>
    private static TownOffer Goodbye(string name, int type, Func<bool> isOwed) =>
        new(name, "", ScreenIds.festival_farewell_modal, () => isOwed() ? TownOffer.Lasting : 0)
        {
            Window = () => FestivalFarewell.Open(type),
            Greets = Greeting.Goodbye,
            IsOnBoard = false,
        };
}
