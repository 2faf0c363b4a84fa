using Emberhold.Config;

namespace Emberhold.Units;

/// <summary>What some modes do to every hit. The tables are asked once, so that a hit is done within its call.</summary>
public sealed class ModeHitRules : Singleton<ModeHitRules>
{
    private readonly float arena = Share(Tables.GetData<ArenaModeConfig>().ArenaConfig.RatioReduceAtk);
    private readonly float tower = Share(Tables.GetData<TowerConfigData>().TowerConfigItems.FirstOrDefault()?.RatioReduceAtk);

    /// <summary>The share that is taken off: fights between players' teams last longer than others.</summary>
    public float Reduction =>
        Battle.ModeType switch
        {
            ModeType.Arena => arena,
            ModeType.Tower => tower,
            _ => 0,
        };

    /// <summary>One tower's defenders don't feel steel, the other's no magic.</summary>
    public static bool Ignores(TeamType team, DamageType type) =>
        team is TeamType.Enemy or TeamType.Boss
        && Battle is { ModeType: ModeType.Tower, MapId: var tower }
        && (tower, type) is (1, DamageType.PHYSICS) or (2, DamageType.MAGIC);

    private static float Share(float? percent) => (percent ?? 0) / 100;
}
