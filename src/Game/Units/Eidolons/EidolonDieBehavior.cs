using Emberhold.Units.Behaviors;
using Emberhold.Units.Views;

namespace Emberhold.Units.Eidolons;

/// <summary>An eidolon also leaves when its time is over: nobody killed it then, and it only fades.</summary>
[Serves(CharacterBehaviorType.Die, For = typeof(Eidolon))]
public sealed class EidolonDieBehavior : CharacterDieBehavior
{
    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.TimeoutEidolon, (_, uid) =>
        {
            if (uid is int id && id == OwnerModel.UnitUId && !OwnerModel.IsDead) Leave();
        }, Lifetime);
        return true;
    }

    private void Leave()
    {
        OwnerModel.SetUntargetable(true);
        OwnerModel.ForceDie();
        OwnerModel.Die(DamageSource.Expire);
        Animation?.SetAnimation(Animation.GetAnimationName(AnimationType.End), loop: false);
        FadeoutCharacter(Lifetime.Token).Forget();
    }
}
