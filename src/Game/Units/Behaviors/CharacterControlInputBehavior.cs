namespace Emberhold.Units.Behaviors;

/// <summary>
/// Turns the player's joystick and the orders of automatic battles into movement. The leader obeys at once,
/// each other hero after a short delay of its own, so that the team starts and turns like people, not like a block.
/// </summary>
[Serves(CharacterBehaviorType.ControlInput)]
public class CharacterControlInputBehavior : CharacterBehavior
{
    private float delay = RandomUtils.Range(0.1f, 0.4f);
    private bool hadToWait;
    private Vector2 steered;

    /// <summary>Counts what was wanted of it: whatever had to wait is old when something else has come.</summary>
    private int wishes;

    private static float NewDelay() => RandomUtils.Range(0.2f, 0.4f);

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        MessageManager.Instance.SubscriberGlobal<LeaderInputMessage>(HandlePlayerInput, Lifetime);
        MessageManager.Instance.SubscriberGlobal<StopMoveMessage>(HandleStopMove, Lifetime);
        MessageManager.Instance.SubscriberGlobal<AutoInputMessage>(message => HandleAutoInput(message).Forget(), Lifetime);
        OwnerModel.MovementChangedEvent += () =>
        {
            if (!OwnerModel.IsMoving)
                delay = NewDelay();
        };
        return true;
    }

    /// <summary>Comes with every fixed step while the player steers.</summary>
    private void HandlePlayerInput(LeaderInputMessage message)
    {
        if (OwnerModel.TeamType != TeamType.Ally || OwnerModel.IsDead)
            return;
        wishes++;
        if (!OwnerModel.CanStep)
        {
            hadToWait = true;
            return;
        }
        var direction = message.Direction.Direction();
        if (steered.X * direction.X < 0)
            delay = NewDelay();
        steered = direction;
        if (!OwnerModel.IsLeader && !hadToWait && delay > 0 && direction != Vector2.Zero)
        {
            delay -= Time.FixedDelta;
            return;
        }
        hadToWait = false;
        // The player's hand breaks off whatever way the unit was on.
        if (direction != Vector2.Zero)
            OwnerModel.StopMovePathNav();
        OwnerModel.SetMoveDirection(direction);
    }

    private void HandleStopMove(StopMoveMessage message)
    {
        hadToWait = false;
        OwnerModel.StopMove();
    }

    private async Task HandleAutoInput(AutoInputMessage message)
    {
        bool isAlly = OwnerModel.TeamType == TeamType.Ally;
        if (OwnerModel.IsDead || message.TeamFocus == TeamFocus.Ally && !isAlly || message.TeamFocus == TeamFocus.Enemy && isAlly)
            return;
        int wish = ++wishes;
        if (Battle.IsAutoBattle)
        {
            if (OwnerModel.IsLeader)
                LeadTo(message.Direction);
            return;
        }
        // Where nobody steers, a leader's head start would decide between equal teams.
        if (!OwnerModel.IsLeader || Battle.ModeCanAutoPlay)
            await Wait.Seconds(NewDelay(), Lifetime.Token);
        // A walk would take the place of the skill's clip, and its blow would never come.
        if (OwnerModel.IsPlayingSkill)
            await Wait.Until(() => !OwnerModel.IsPlayingSkill, Lifetime.Token);
        if (wish != wishes || OwnerModel.IsDead)
            return;
        // Two sides meet at one point. A team that goes somewhere alone spreads around it: nobody is hidden behind another.
        bool goesBeside = message.TeamFocus != TeamFocus.All && !OwnerModel.IsLeader;
        OwnerModel.StartMovePathNav(goesBeside ? Team.Beside(OwnerModel, message.Direction) : message.Direction);
    }

    private void LeadTo(Vector2 point)
    {
        OwnerModel.PositionPrevCache = OwnerModel.PosWorld;
        bool canLead = OwnerModel.CanAutoMove;
        if (canLead)
            OwnerModel.StartMovePathNav(point);
        Team.MoveAllyFollowLeader(OwnerModel, canLead ? point : Points.NoPoint);
    }
}
