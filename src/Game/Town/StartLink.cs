using System.Web;
using Emberhold.Shared;
using Emberhold.Tutorial;

namespace Emberhold.Town;

/// <summary>
/// A link may start the program and say what the player came for: "emberhold://open?deep_link_value=first_purchase".
/// It comes from anywhere, so it leads only to the places listed here, and only while they are open.
/// </summary>
public static class StartLink
{
    private static readonly Dictionary<string, string> Windows = new()
    {
        ["checkin"] = ScreenIds.daily_checkin_modal,
        ["first_purchase"] = ScreenIds.first_purchase_modal,
        ["hero_rate_up"] = ScreenIds.event_modal,
    };

    private static string? wanted;

    public static void Read(string? link) =>
        wanted = Uri.TryCreate(link, UriKind.Absolute, out var uri)
            ? Windows.GetValueOrDefault(HttpUtility.ParseQueryString(uri.Query)["deep_link_value"] ?? "")
            : null;

    /// <summary>Opens it, once. A player who is still led by the hand comes there later.</summary>
    public static void Follow()
    {
        if (wanted is not { } window || TutorialManager.Instance.IsLeading)
            return;
        wanted = null;
        if (
            (window == ScreenIds.daily_checkin_modal && FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.Checkin))
            || TownOffers.Running().Any(row => row.Offer.Screen == window)
        )
            Navigator.Main.LoadModalAsync(window).Forget();
    }
}
