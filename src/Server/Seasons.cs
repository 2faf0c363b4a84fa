/*
 * Works out from a time in Unix seconds which season each shared mode is in, and fills in the
 * config for it. Arena, WorldBoss and Labyrinth pass their season's length to At, which adds the
 * common start and the season number; what depends on the number or the day is set afterwards.
 */
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>The calendar of the modes that players share.</summary>
public sealed class Seasons(ServerSettings settings)
{
    private static readonly int[][] WorldBossHeroes =
    [
        [3009, 3010, 8, 20, 1],
        [3001, 3005, 8, 20, 1],
        [3002, 3012, 8, 20, 1],
        [3004, 3016, 8, 20, 1],
    ];

    public ArenaConfigData Arena(long now) =>
        At(
            now,
            new ArenaConfigData
            {
                SeasonTime = 14 * ServerSettings.Day - 3600,
                MaintenanceTime = 3600,
                MapCurrent = 1,
                PointAttackWin = 20,
                PointAttackLose = -10,
                PointDefenseWin = 5,
                PointDefenseLose = -10,
            }
        );

    public WorldBossConfigData WorldBoss(long now)
    {
        var config = At(now, new WorldBossConfigData { SeasonTime = 7 * ServerSettings.Day - 3600, MaintenanceTime = 3600 });
        // The bosses alternate and the hero rows repeat after four seasons: season 5 has boss
        // 20002 and row 1.
        config.BossId = 20001 + config.SeasonCurrent % 2;
        config.HeroBuff = WorldBossHeroes[config.SeasonCurrent % WorldBossHeroes.Length];
        return config;
    }

    public LabyrinthConfigData Labyrinth(long now)
    {
        var config = At(now, new LabyrinthConfigData { SeasonTime = 14 * ServerSettings.Day });
        // The next midnight in UTC. At midnight itself it is the one after: 86400 gives 172800.
        config.TimeNextResetShop = (now / ServerSettings.Day + 1) * ServerSettings.Day;
        return config;
    }

    private T At<T>(long now, T config)
        where T : SeasonConfig
    {
        config.StartTime = settings.FirstSeason;
        // Before the first season the number stays 0; a negative one would make WorldBoss reach
        // outside its array.
        config.SeasonCurrent = Math.Max(0, config.SeasonAt(now));
        return config;
    }
}
