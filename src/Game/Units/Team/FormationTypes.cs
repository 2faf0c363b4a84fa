using Emberhold.Battle;
using Emberhold.UserData;

namespace Emberhold.Units.Team;

public static class FormationTypes
{
    /// <summary>The formation that a mode sends out. The town walks with the one of the campaign.</summary>
    public static FormationType Of(ModeType mode, int mapId) => mode switch
    {
        ModeType.Arena => FormationType.ArenaAttack,
        ModeType.Tower => mapId switch { 1 => FormationType.Agony, 2 => FormationType.Misery, _ => FormationType.Tower },
        ModeType.WorldBoss => FormationType.WorldBoss,
        ModeType.Labyrinth => FormationType.Labyrinth,
        ModeType.SpringBossRush => FormationType.Spring,
        ModeType.GoldenFallBossRush => FormationType.GoldenFall,
        ModeType.HalloweenBossRush => FormationType.Halloween,
        _ => FormationType.Campaign,
    };
}
