using Emberhold.Config;
using Emberhold.Town;
using Emberhold.Ui;

namespace Emberhold.Events.Festivals;

/// <summary>Each host has words of its own for each part of its festival: "game_event/spring_says_quests".</summary>
internal static class HostWords
{
    /// <summary>What it says to those who come again, one after the other.</summary>
    private const int Returns = 3;

    extension(Festival festival)
    {
        public string Says(string about) => $"game_event/{festival.Words}_says_{about}";

        /// <summary>A greeting, something else on each further day that the player looks in, and on the last one a word about what doesn't keep.</summary>
        public string WordOfToday => festival.IsLastDay ? festival.Says("last") : festival.Record is { Visits: > 1 } record ? festival.Says($"again_{(record.Visits - 2) % Returns}") : festival.Line;

        public bool IsLastDay => festival.Entry is { StartTime: >= 0, TimeEventOpenRemain: <= ConfigStatic.TIME_SECONDS_OF_DAY };

        /// <summary>How many more days will begin before it ends.</summary>
        public int DaysLeft => (int)((festival.Entry?.TimeEventOpenRemain ?? 0) / ConfigStatic.TIME_SECONDS_OF_DAY);

        /// <summary>It is over, and nobody has told the player who was there.</summary>
        public bool OwesGoodbye => !festival.IsOn && festival.Record is { Visits: > 0 } record && TimeManager.NowInSeconds - record.LastVisit < FestivalFarewell.Days * ConfigStatic.TIME_SECONDS_OF_DAY;
    }
}

/// <summary>The host says goodbye: when the festival ends before the player's eyes, or at the next visit to town.</summary>
/// <param name="type">The festival.</param>
[View(ScreenIds.festival_farewell_modal)]
public sealed class FestivalFarewell(int type = (int)EventOnlineType.Spring) : View
{
    /// <summary>Whoever comes later has forgotten it.</summary>
    internal const int Days = 30;

    private readonly Festival festival = Festival.Find((EventOnlineType)type)!;

    public override Widget Build() => new Window(festival.Name)
    {
        new Poster(Posters.Of(festival.Host, Scenery.Part(festival.Scene, new(660, 900), 0.86f), 480), 480) { new Column(Frame.Paper) { festival.Says("bye") }.Size(440) },
        new Button("button/ok", ButtonKind.Act).Size(460).At(Place.Centre).Named("done").Click(() => Close()),
    };

    protected override void Pushed() => festival.Record?.SayGoodbye();
}

/// <summary>Goodbyes leave no note on the board.</summary>
public sealed class Farewells : ITownOffers
{
    public IEnumerable<TownOffer> Offers => Festival.All.Where(festival => festival.Type is not (EventOnlineType.Newbie or EventOnlineType.SkinBundle)).Select(festival =>
        new TownOffer($"{festival.Sign}Farewell", festival.ShortName, ScreenIds.festival_farewell_modal, () => festival.OwesGoodbye ? TownOffer.Lasting : 0)
        {
            Arguments = [(int)festival.Type], Greets = Greeting.Event, IsOnBoard = false,
        });
}
