/*
 * Gives static access to the one ConfigDataManager instance.
 */
namespace Emberhold.Config;

public static class DataManager
{
    /// <summary>All tables.</summary>
    public static ConfigDataManager ConfigData => ConfigDataManager.Instance;
}
