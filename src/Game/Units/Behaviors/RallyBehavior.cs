using Emberhold.Battles;

namespace Emberhold.Units.Behaviors;

/// <summary>
/// Brings a unit with nothing to do back to its place: in the formation while the player steers, around the middle of an arena.
/// In automatic battles only the leader goes, and sends the others after him.
/// </summary>
[Serves(CharacterBehaviorType.Rally)]
public class RallyBehavior : CharacterBehavior, IUpdateManually
{
    /// <summary>How long it stands idle first; where everything is automatic, a while longer.</summary>
    private const float Pause = 0.1f,
        LongPause = 1;

    private const float EidolonDistance = 2.6f;

    /// <summary>How far friends may push each other aside where there is little room.</summary>
    private const float Aside = 2.5f;

    private float idleFor;

    /// <summary>Where it has walked since its last fight. Whom a friend pushed off there stays: a second walk helps nobody.</summary>
    private Vector2 found = Points.NoPoint;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        OwnerModel.TargetedEvent += state =>
        {
            if (state.Type == AttackType.None)
                return;
            found = Points.NoPoint;
            OwnerModel.CancelWalk();
        };
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.StopAutoPlay, () => OwnerModel.StopMovePathNav(), Lifetime);
        return true;
    }

    public void Update()
    {
        if (!OwnerModel.CanRally || Team.Leader is { IsHeldUp: true } || Battle.IsAutoBattle && !OwnerModel.IsLeader)
        {
            idleFor = 0;
            return;
        }
        if ((idleFor += Time.Delta) < (Battle.ModeCanAutoPlay ? LongPause : Pause))
            return;
        idleFor = 0;
        var point = RallyPoint(Battle);
        if (point.IsNoPoint())
            return;
        if (Battle.IsAutoBattle)
            Team.MoveAllyFollowLeader(OwnerModel, point);
        found = point;
        OwnerModel.StartMovePathNav(point);
    }

    /// <summary>Nowhere when it is there already, or has no place.</summary>
    private Vector2 RallyPoint(GameplayDataManager battle)
    {
        var place = OwnerModel.PosWorld;
        if (OwnerModel.CharacterType == CharacterType.Eidolon)
            return Team.Leader != null && Vector2.Distance(place, Team.Leader.PosWorld) > EidolonDistance
                ? Team.GenPosEidolon()
                : Points.NoPoint;
        // Whoever fights alone stays where the fight has led him.
        if (!battle.ModeCanAutoPlay)
        {
            if (Team.NumberHeroActive < 2 && !battle.IsInMapIdle && !battle.IsAutoBattle)
                return Points.NoPoint;
            var own = Team.GetPointRally(OwnerModel.UnitId);
            bool isThere =
                !battle.IsAutoBattle && own == found
                    ? Vector2.Distance(own, place) < Aside
                    : Team.CheckHeroInsideAreaTeam(OwnerModel.UnitId, place)
                        && (battle.IsAutoBattle || !Team.IsCrowding(OwnerModel));
            return isThere ? Points.NoPoint : own;
        }
        var point = Team.Beside(OwnerModel, Team.GetPointRallyArena(OwnerModel.TeamType));
        return point == found || Vector2.Distance(point, place) < 0.5f ? Points.NoPoint : point;
    }
}
