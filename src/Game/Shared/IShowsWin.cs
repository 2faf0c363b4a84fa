namespace Emberhold.Shared;

/// <summary>A window that plays or shows what was just won. Nothing closes it over the player's head, not even the end of a festival.</summary>
public interface IShowsWin
{
    bool ShowsWin => true;
}
