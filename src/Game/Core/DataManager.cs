/*
 * Forwards each read to the ConfigDataManager singleton and keeps no tables itself.
 */
using Emberhold.Config;

namespace Emberhold.Core;

public static class DataManager
{
    /// <summary>All tables.</summary>
    public static ConfigDataManager ConfigData => ConfigDataManager.Instance;
}
