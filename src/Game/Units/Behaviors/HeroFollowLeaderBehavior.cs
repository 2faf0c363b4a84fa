namespace Emberhold.Units.Behaviors;

/// <summary>
/// Keeps a member with the leader in automatic battles. Idle, it trails
/// after him; sent to a point, it sets off a moment after the one before it;
/// too far behind, it flashes to the team.
/// </summary>
[Serves(CharacterBehaviorType.AutoControl)]
public class HeroFollowLeaderBehavior : CharacterBehavior, IUpdateManually
{
    private const float MaxDistance = 6,
        Trailing = 4,
        Near = 0.8f,
        NearStanding = 2.6f,
        SecondsBetween = 0.15f,
        Behind = 1,
        Ahead = 0.7f,
        ReplanSeconds = 0.15f;

    private float wait,
        replan;
    private Vector2 order = Points.NoPoint;
    private bool isFollowing;

    private bool IsCanFollow => !OwnerModel.IsLeader && Battle.IsAutoBattle;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        OwnerModel.AutoMovementChangedEvent += OnAutoMovementChanged;
        OwnerModel.TargetedEvent += state =>
        {
            if (state.Type != AttackType.None)
                OwnerModel.CancelWalk();
        };
        return true;
    }

    private void OnAutoMovementChanged(int index, Vector2 point)
    {
        if (!IsCanFollow || OwnerModel.IsPlayingSkill)
            return;
        (order, wait) = (point, point.IsNoPoint() ? 0 : Math.Max(1, index) * SecondsBetween);
    }

    /// <summary>Where the leader came by a moment ago.</summary>
    private static Vector2 GetPointFollow() =>
        Team.Leader is not { } leader ? Points.NoPoint
        : IsLeaderWalking ? leader.PositionPrevCache
        : leader.PosWorld;

    private static bool IsLeaderWalking => Team.Leader is { IsPathNavMoving: true };

    public void Update()
    {
        isFollowing &= IsCanFollow && OwnerModel.IsPathNavMoving;
        OwnerModel.KeepsPace = isFollowing && IsLeaderWalking;
        if (!IsCanFollow)
            return;
        // At the leader's pace he would never come up to his place, and all would walk in a line.
        OwnerModel.Hurries = isFollowing && Vector2.Distance(OwnerModel.MoveDestination, OwnerModel.PosWorld) > Behind;
        if (!isFollowing && !OwnerModel.CanRally)
            return;
        if (!order.IsNoPoint())
        {
            // Nobody waits for his turn until he is left behind.
            if ((wait -= Time.Delta) > 0 && Vector2.Distance(GetPointFollow(), OwnerModel.PosWorld) < Trailing)
                return;
            Walk(order);
            order = Points.NoPoint;
            return;
        }
        if ((replan -= Time.Delta) > 0)
            return;
        replan = ReplanSeconds;
        var point = GetPointFollow();
        if (point.IsNoPoint())
            return;
        float distance = Vector2.Distance(point, isFollowing ? OwnerModel.MoveDestination : OwnerModel.PosWorld);
        // Around a leader who stands there is room for all, and whoever has come so far stays.
        if (IsLeaderWalking ? isFollowing || distance > Near : distance > NearStanding)
            Walk(PointToGo());
    }

    /// <summary>
    /// A little ahead of a leader on his way. The point that trails him comes in steps: whoever
    /// went there would arrive, stand for a moment and set off again at each.
    /// </summary>
    private static Vector2 PointToGo() =>
        Team.Leader is not { } leader ? Points.NoPoint
        : IsLeaderWalking
            ? GamePlayHelper.GetValidPointInSafeArea(leader.PosWorld, leader.PosWorld + leader.MoveDirection * Ahead, 0)
        : leader.PosWorld;

    private void Walk(Vector2 point)
    {
        if (Team.Leader is { } leader && Vector2.Distance(GetPointFollow(), OwnerModel.PosWorld) >= MaxDistance)
        {
            Team.Flash(OwnerModel, leader.PosWorld).Forget();
            return;
        }
        isFollowing = true;
        OwnerModel.StartMovePathNav(Team.Beside(OwnerModel, point));
    }
}
