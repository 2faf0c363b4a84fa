/*
 * Adds a second way to go to the usual death of an eidolon: on its timeout event it dies with the
 * source Expire, plays its farewell in real time and goes back to the pool.
 */
using Emberhold.Battles;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Views;

namespace Emberhold.Units.Eidolons;

/// <summary>An eidolon also leaves when its time is over: nobody killed it then, and it says goodbye. Not even a pause keeps it.</summary>
[Serves(CharacterBehaviorType.Die, For = typeof(Eidolon))]
public sealed class EidolonDieBehavior : CharacterDieBehavior
{
    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.TimeoutEidolon,
            uid =>
            {
                // The event carries a uid, so each eidolon picks out its own, and one already dead
                // is left to its usual death.
                if (uid == OwnerModel.UnitUId && !OwnerModel.IsDead)
                    Leave().Forget();
            },
            Lifetime
        );
        return true;
    }

    private async Task Leave()
    {
        OwnerModel.SetUntargetable(true);
        OwnerModel.ForceDie();
        OwnerModel.Die(DamageSource.Expire);
        if (Animation is SkeletonAnimatorComponent view)
        {
            string goodbye = view.GetAnimationName(AnimationType.End);
            view.Figure.InRealTime = true;
            // Tied to the lifetime, so the figure loses real time even if the wait is cut short.
            Lifetime.OnEnd(() => view.Figure.InRealTime = false);
            view.SetAnimation(goodbye, loop: false);
            await Wait.RealSeconds(view.GetAnimationLength(goodbye), Lifetime.Token);
        }
        // The object may have gone during the wait.
        if (OwnerTransform.Exists())
            UnitPools.Return(OwnerModel);
    }
}
