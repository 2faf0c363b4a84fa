using Emberhold.Units.Views;

namespace Emberhold.Units.Skills;

/// <summary>
/// The warning on the ground where a blow is about to land: its outline fills up until that moment. It goes when its time is over or the
/// lifetime ends, whichever comes first: give it that of the cast.
/// </summary>
public static class Indicator
{
    public static void Circle(CharacterModel by, Vector2 place, float radius, float seconds, Lifetime lifetime) => Show(by, "warn-circle", place, radius, seconds, default, lifetime);

    /// <summary>From a place into a direction, as long as that is.</summary>
    public static void Rect(CharacterModel by, Vector2 from, Vector2 way, float width, float seconds, Lifetime lifetime) => Show(by, "warn-box", from, width, seconds, way, lifetime);

    public static void Sector(CharacterModel by, Vector2 from, Vector2 way, float seconds, Lifetime lifetime) => Show(by, "warn-sector", from, way.Length(), seconds, way, lifetime);

    private static void Show(CharacterModel by, string name, Vector2 place, float scale, float seconds, Vector2 way, Lifetime lifetime)
    {
        if (seconds <= 0 || lifetime.IsOver || StatusVfx.Play(by, name, place, scale, way) is not { } effect) return;
        effect.Speed = effect.Seconds / seconds;
        lifetime.OnEnd(effect.Stop);
    }
}
