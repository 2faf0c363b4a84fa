using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold;

/// <summary>What everybody needs, by one word each and without a using.</summary>
public static class AtHand
{
    /// <summary>All that is saved of the player. Its parts go by their own names.</summary>
    public static BaseUserData Player => BaseUserData.Instance;

    /// <summary>All numbers that a designer may change.</summary>
    public static ConfigDataManager Tables => DataManager.ConfigData;

    /// <summary>Which battle is on, and what it has brought so far.</summary>
    public static GameplayDataManager Battle => GameplayDataManager.Instance;

    /// <summary>Who fights in it, on both sides.</summary>
    public static LeaderHeroManager Team => LeaderHeroManager.Instance;
}
