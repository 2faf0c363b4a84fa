using Emberhold.Quests;
using Emberhold.Tutorial;
using Emberhold.Ui;

namespace Emberhold.Town;

/// <summary>When something opens by itself after the player has come to town: the first in this order that is due.</summary>
public enum Greeting { Never, Event, Outfits, Gifts, Sale, Growth, Rating }

/// <summary>
/// What opens by itself a moment after the player has come to town: one window a visit, and each once a day while the game runs. It never comes between the guided start and the player,
/// and whoever was on the way to a building is left alone.
/// </summary>
public sealed class Greetings : Singleton<Greetings>
{
    private const float Moment = 1.2f;

    private readonly HashSet<string> said = [];
    private long day;
    private int visit;
    private bool isQuiet;

    /// <summary>The player is in town.</summary>
    /// <param name="isHere">Still there, and looking at it.</param>
    public async Task Come(Func<bool> isHere)
    {
        int now = ++visit;
        var last = Greeting.Never;
        // Whoever is still led sees the town for the first time.
        if (TutorialManager.Instance.IsLeading) return;
        do
        {
            await Wait.RealSeconds(Moment);
            if (now != visit || !isHere() || Navigator.Main.TopModal != null || Navigator.Main.IsLoading || DirectionGoTo.IsTravelling || ScreenNavigator.Instance.IsInTutorial() || Next(last) is not { } next) return;
            last = next.Greets;
            said.Add(next.Name);
            // Whoever was shown a sale is left in peace for the rest of the day.
            isQuiet = last == Greeting.Sale;
            await Navigator.Main.LoadModalAsync(next.Screen, next.Arguments);
            await Wait.Until(() => Navigator.Main.TopModal == null);
        }
        // Only these may follow one another.
        while (last == Greeting.Growth);
    }

    /// <summary>The player has something else in mind.</summary>
    public void Leave() => visit++;

    private TownOffer? Next(Greeting last)
    {
        if (day != TimeManager.EndTimeOfDaySeconds)
        {
            day = TimeManager.EndTimeOfDaySeconds;
            said.Clear();
            isQuiet = false;
        }
        return isQuiet ? null : TownOffers.Due().Where(offer => offer.Greets >= last && !said.Contains(offer.Name)).MinBy(offer => offer.Greets);
    }
}
