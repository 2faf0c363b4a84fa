using Emberhold.Config;

namespace Emberhold.Units;

public enum ObjectState
{
    Idle = 0,
    Destroyed = 1,
}

/// <summary>A tree or mine that heroes gather from, blow by blow.</summary>
public class ObjectModel : UnitModel
{
    private readonly int level;

    public ObjectModel(int unitUId, int unitId, int skinId, TeamType teamType, ObjectLevelConfigItem row)
        : base(unitUId, unitId, skinId, teamType)
    {
        level = row.Level;
        (DistanceAttack, Rewards) = (row.DistanceAttack, row.Rewards);
        CurrentDestroyHits = row.DestroyHits;
    }

    public int CurrentDestroyHits { get; set; }
    public float DistanceAttack { get; }
    public IReadOnlyList<ObjectRewardConfigItem> Rewards { get; }
    public ObjectState ObjectState { get; set; }

    public override int Level => level;
    public override bool IsDead => CurrentDestroyHits < 1;

    /// <summary>Beside the object, on whichever side chance has it.</summary>
    public override Vector2 GetCombatPoint(CharacterModel unitDetect) =>
        PosWorld + new Vector2(RandomUtils.Range(0, 2) == 0 ? -DistanceAttack : DistanceAttack, RandomUtils.Range(0, 0.15f));
}

/// <summary>A chest that opens when a hero stays near it.</summary>
public sealed class ChestObjectModel(
    int unitUId,
    int unitId,
    int skinId,
    TeamType teamType,
    ChestConfigItem row,
    Action<List<int>>? callbackOpen
) : UnitModel(unitUId, unitId, skinId, teamType)
{
    public float TimeTrigger { get; } = row.TimeClaimTrigger;
    public float RangeDetect { get; } = row.RangeDetect;
    public IReadOnlyList<ObjectRewardConfigItem> Rewards { get; } = row.Rewards;

    /// <summary>Hears which of the rewards were in it.</summary>
    public Action<List<int>>? CallbackOpen { get; } = callbackOpen;
}
