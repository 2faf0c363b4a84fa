using Emberhold.Events.Festivals;
using Emberhold.Shared;

namespace Emberhold.Events.Boards;

/// <summary>
/// A game of an event. All is decided and given when something moves,
/// the board only plays it: a tap or the back key hurries it to its end.
/// </summary>
public abstract class BoardView : FestivalView, IShowsWin
{
    private const float Shown = 1.5f;

    /// <summary>It plays on and on until somebody stops it, or the festival ends.</summary>
    protected bool IsAuto
    {
        get => field && !Festival.IsOver;
        set;
    }

    /// <summary>Nothing moves.</summary>
    protected abstract bool IsStill { get; }

    /// <summary>The player waits for what was won, or looks at it.</summary>
    public virtual bool ShowsWin => !IsStill;

    protected abstract void Hurry();

    /// <summary>Lies over the board while something moves.</summary>
    protected Widget? Cover => IsStill || IsAuto ? null : new Space().At(Place.Fill).Named("hurry").Silent().Click(Hurry);

    public override void Back()
    {
        IsAuto = false;
        if (IsStill)
            base.Back();
        else
            Hurry();
    }

    /// <summary>Puts away what was shown, so that the game can go on by itself.</summary>
    protected async Task CloseRewards(int windows = 1)
    {
        for (; windows > 0 && IsAuto; windows--)
        {
            await Wait.RealSeconds(Shown, Lifetime.Token);
            if (IsAuto)
                await Navigator.Main.PopModalAsync(ScreenIds.reward_modal);
        }
    }

    /// <summary>Another window of the festival. It calls as it does on the front page.</summary>
    protected RoundButton Door(string icon, string window) =>
        Door(
            icon,
            () => Navigator.Main.LoadModalAsync(window),
            Array.Find(Festival.Doors, door => door.Window == window)?.Waits ?? []
        );

    private protected RoundButton Door(string icon, Func<Task> open, params Func<Festival, bool>[] waits) =>
        new RoundButton(icon, size: 110).Named(icon).Notify(() => Festival.HasOneOf(waits)).Click(open);
}
