using Emberhold.Battle;

namespace Emberhold.Units.Views;

/// <summary>Short effects on a unit. They come from the battle's pool and return there by themselves; without one nothing shows.</summary>
public static class StatusVfx
{
    public static void Show(CharacterModel target, string name, float seconds) => PoolVfxManager.Instance?.ShowStatus(target, name, seconds);

    /// <summary>The mark of a blow. Enemies may have one of their own.</summary>
    public static void ShowImpact(CharacterModel target) => PoolVfxManager.Instance?.Show(target, "Common", "impact_melee_common");

    public static void ShowDeath(CharacterModel target) => PoolVfxManager.Instance?.Show(target, "Common", "impact_die_ground");
}
