using Emberhold.Units.Views;

namespace Emberhold.Units.Heroes;

/// <summary>Heroes strike in two ways, as it comes.</summary>
public class HeroAnimComponent : SkeletonAnimatorComponent
{
    public override string GetAnimationName(AnimationType type) =>
        type == AnimationType.MeleeAttack && GameRandom.Looks.Int(0, 2) == 0 ? "attack_melee_2" : base.GetAnimationName(type);
}
