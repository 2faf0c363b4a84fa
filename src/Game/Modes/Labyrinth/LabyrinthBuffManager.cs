using Emberhold.Config;

namespace Emberhold.Modes.Labyrinth;

/// <summary>
/// What the player has learned in the maze, added up by stat: more for heroes at
/// all times, more for heroes at the start of a room, and less for foes there.
/// </summary>
public static class LabyrinthBuffManager
{
    private const int LevelMax = 10;

    public static List<BuffStatConfig> GetStatBuffAlly() => Get(TeamType.Ally, AffectTriggerPoint.OnCalculate);

    public static List<BuffStatConfig> GetStartBattleBuffAlly() => Get(TeamType.Ally, AffectTriggerPoint.OnStartBattle);

    public static List<BuffStatConfig> GetStartBattleDebuffEnemy() => Get(TeamType.Enemy, AffectTriggerPoint.OnStartBattle);

    private static List<BuffStatConfig> Get(TeamType team, AffectTriggerPoint moment)
    {
        var nodes = Tables.GetData<LabyrinthDataConfig>().MasteryNodeConfig;
        // The first mastery on a stat says when and for how long; the others only add to it.
        return
        [
            .. Player
                .LabyrinthUserData.DictMastery.OrderBy(entry => entry.Key)
                .SelectMany(entry =>
                    nodes?.GetValueOrDefault(entry.Key)?.BuffStat is { } buff && buff.TeamType == team && entry.Value > 0
                        ? Parts(buff with { ValueBuff = buff.ValueBuff / 100 * Math.Min(entry.Value, LevelMax) })
                        : []
                )
                .GroupBy(buff => buff.StatType)
                .Select(group => group.First() with { ValueBuff = group.Sum(buff => buff.ValueBuff) })
                .Where(buff => buff.TriggerPoint == moment),
        ];
    }

    private static IEnumerable<BuffStatConfig> Parts(BuffStatConfig buff) =>
        buff is { TeamType: TeamType.Enemy, StatType: StatType.ArmorResistance }
            ? [buff with { StatType = StatType.Armor }, buff with { StatType = StatType.Resistance }]
            : [buff];
}
