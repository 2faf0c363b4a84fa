namespace Emberhold.Units.Behaviors;

/// <summary>How friends help each other: whoever fights calls those who have nothing to do, and they come.</summary>
public partial class CharacterAttackBehavior
{
    /// <summary>How often friends are called.</summary>
    private const float CallSeconds = 0.25f;

    private float callLeft;
    private CharacterModel? targetSupport,
        callSupportAgainst;

    /// <summary>Heroes and eidolons call idle teammates to the enemy they fight; they come from the next frame on.</summary>
    protected void CallSupportAttack()
    {
        if (
            OwnerModel is HeroModel or EidolonModel
            && OwnerModel is { InRevive: false, CurrentTargetedTarget: { IsDead: false } foe }
        )
            callSupportAgainst = foe;
    }

    private void KeepCalling()
    {
        // Who has just beaten his own foe hears of it too, and who comes along later.
        if ((callLeft -= Time.Delta) <= 0)
            CallSupportAttack();
        if (callSupportAgainst is not { } foe)
            return;
        callSupportAgainst = null;
        callLeft = CallSeconds;
        CallSupport(foe);
    }

    private void CallSupport(CharacterModel foe)
    {
        if (foe.IsDead || OwnerModel.InRevive)
            return;
        // One call reaches everybody who could come.
        if (Team.FindInTeam(OwnerModel.TeamType, CanSupport) != null)
            MessageManager.Instance.PublisherGlobal(new CallSupportMessage(OwnerModel, foe));
    }

    private static bool CanSupport(CharacterModel mate) =>
        mate
            is EidolonModel { InRevive: false }
                or HeroModel { InRevive: false, TargetResources: null, HasTarget: false, CheckCanSupport: true };

    private void HandleCallSupport(CallSupportMessage message)
    {
        if (
            message.Source.TeamType != OwnerModel.TeamType
            || message.Source == OwnerModel
            || message.TargetUnit is not { IsDead: false } foe
        )
            return;
        if (!OwnerModel.HasTarget)
            CurrAttackType = AttackType.None;
        if (
            OwnerModel.HasTarget
            || OwnerModel.IsDead
            || OwnerModel.InRevive
            || OwnerModel.IsMoving
            || !OwnerModel.IsMoveable
            || IsMoveToTarget
        )
            return;
        targetSupport = foe;
        OwnerModel.StartMovePathNav(Team.Beside(OwnerModel, foe.PosWorld));
    }

    private void TurnBackFromLostCall()
    {
        if (targetSupport is not { IsDead: true })
            return;
        EndSupport();
        StopMoveByPathNav();
    }

    private void EndSupport() => targetSupport = null;
}
