using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Shared;

namespace Emberhold.Town;

/// <summary>Something that runs in town for a while: an event, or an offer.</summary>
/// <param name="Name">Also finds its icon: "Lunar" is Town/btnLunar.</param>
/// <param name="Text">Its name for the player.</param>
/// <param name="Screen">What a tap opens: a window, or a page of the web.</param>
/// <param name="Left">Seconds; below 1 it doesn't run.</param>
public sealed record TownOffer(string Name, string Text, string Screen, Func<long> Left)
{
    /// <summary>What stays until it is used up shows no time.</summary>
    public const long Lasting = long.MaxValue;

    /// <summary>Opens a window that asks for arguments.</summary>
    public Func<Task>? Window { get; init; }

    /// <summary>Whether it opens by itself, and when.</summary>
    public Greeting Greets { get; init; }

    /// <summary>Whether that would be news to this player.</summary>
    public Func<bool> IsNews { get; init; } = () => true;

    /// <summary>Some only greet, and leave no note.</summary>
    public bool IsOnBoard { get; init; } = true;

    /// <summary>The whole town celebrates it.</summary>
    public bool IsFeast { get; init; }

    /// <summary>Whether it is too good to lie on the board now, and has a way of its own beside it.</summary>
    public Func<bool> ComesForward { get; init; } = () => false;

    /// <summary>What the player has to do before it opens; null when it does.</summary>
    public Func<string?> WhatIsMissing { get; init; } = () => null;

    /// <summary>Whether something waits for the player there.</summary>
    public Func<bool> Waits { get; init; } = () => false;

    /// <summary>Nothing waits behind a locked door.</summary>
    public bool HasNews => WhatIsMissing() == null && Waits();

    public string Icon => $"Town/btn{Name}";

    /// <summary>Goes there, or says why not.</summary>
    public void Open()
    {
        if (GameSetup.HasAddress(Screen))
            GameSetup.OpenAddress(Screen);
        else if (!Connection.IsConnect())
            return;
        else if (WhatIsMissing() is { } missing)
            PopupUtils.ShowToastMessage(missing);
        else
            Show().Forget();
    }

    /// <summary>Opens its window.</summary>
    public Task Show() => Window?.Invoke() ?? Navigator.Main.LoadModalAsync(Screen);
}

/// <summary>What can run in town. Each folder brings its own; they are found wherever they are written.</summary>
public interface ITownOffers
{
    IEnumerable<TownOffer> Offers { get; }
}

/// <summary>All that runs now. <see cref="Greetings"/> opens some of it by itself.</summary>
public static class TownOffers
{
    private static readonly Lazy<TownOffer[]> All = new(() =>
        [
            .. Registry
                .MakeAll<ITownOffers>()
                .SelectMany(some => some.Offers)
                .Where(offer => ViewBook.Has(offer.Screen) || GameSetup.HasAddress(offer.Screen)),
        ]
    );

    /// <summary>What ends first comes first.</summary>
    public static List<(TownOffer Offer, long Left)> Running() =>
        [
            .. All
                .Value.Where(offer => offer.IsOnBoard)
                .Select(offer => (offer, Left: offer.Left()))
                .Where(row => row.Left > 0)
                .OrderBy(row => row.Left),
        ];

    /// <summary>Somebody who leaves has something to say.</summary>
    internal static bool HasGoodbye => All.Value.Any(offer => offer.Greets == Greeting.Goodbye && IsDue(offer));

    /// <summary>What may open by itself, if it isn't known yet.</summary>
    internal static IEnumerable<TownOffer> Due() => All.Value.Where(offer => offer.Greets != Greeting.Never && IsDue(offer));

    private static bool IsDue(TownOffer offer) => offer.Left() > 0 && offer.WhatIsMissing() == null && offer.IsNews();
}
