using Emberhold.Shared;
using Emberhold.Tutorial;
using Emberhold.UserData;

namespace Emberhold.Town;

/// <summary>When something opens by itself after the player has come to town: the first in this order that is due.</summary>
public enum Greeting
{
    Never,
    Goodbye,
    Event,
    Skins,
    Gifts,
    Sale,
    Growth,
    Rating,
}

/// <summary>What has opened by itself today.</summary>
public sealed class GreetedUserData : IRoamingDataChange
{
    /// <summary>When that day ends.</summary>
    [field: Saved("0")]
    public long Day
    {
        get;
        private set => Set(ref field, value);
    }

    [field: Saved("1")]
    public List<string> Said { get; private set; } = [];

    /// <summary>Whoever was shown a sale is left in peace for the rest of the day.</summary>
    [field: Saved("2")]
    public bool IsQuiet
    {
        get;
        private set => Set(ref field, value);
    }

    public void Note(TownOffer offer)
    {
        Said.Add(offer.Name);
        IsQuiet = offer.Greets == Greeting.Sale;
    }

    public void ResetNewDay()
    {
        if (!NewDay.IsDue(Day))
            return;
        Said.Clear();
        (Day, IsQuiet) = (NewDay.End, false);
    }
}

/// <summary>
/// What opens by itself a moment after the player has come to town: one window a visit, and each once a day. It
/// never comes between the guided start and the player, and whoever was on the way to a building is left alone.
/// </summary>
public sealed class Greetings : Singleton<Greetings>
{
    private const float Moment = 1.2f;

    private int visit;

    private static GreetedUserData Today => Player.SettingUserData.Greeted;

    /// <summary>The player is in town.</summary>
    /// <param name="isHere">Still there, and looking at it.</param>
    public async Task Come(Func<bool> isHere)
    {
        int now = ++visit;
        var last = Greeting.Never;
        // Whoever is still led sees the town for the first time.
        if (TutorialManager.Instance.IsLeading)
            return;
        do
        {
            await Wait.RealSeconds(Moment);
            if (
                now != visit
                || !isHere()
                || Navigator.Main.TopModal != null
                || Navigator.Main.IsLoading
                || DirectionGoTo.IsTravelling
                || TutorialManager.Instance.IsTeaching
                || Next(last) is not { } next
            )
                return;
            last = next.Greets;
            Today.Note(next);
            await next.Show();
            await Wait.Until(() => Navigator.Main.TopModal == null);
        }
        // Only these may follow one another.
        while (last == Greeting.Growth);
    }

    /// <summary>The player has something else in mind.</summary>
    public void Leave() => visit++;

    private static TownOffer? Next(Greeting last)
    {
        Today.ResetNewDay();
        return Today.IsQuiet
            ? null
            : TownOffers
                .Due()
                .Where(offer => offer.Greets >= last && !Today.Said.Contains(offer.Name))
                .MinBy(offer => offer.Greets);
    }
}
