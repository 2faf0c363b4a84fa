using Emberhold.Units.Views;

namespace Emberhold.Units.Enemies;

/// <summary>Foes strike in two ways, as it comes, where their bodies know two.</summary>
public class EnemyAnimComponent : SkeletonAnimatorComponent
{
    public override string GetAnimationName(AnimationType type) =>
        type == AnimationType.MeleeAttack
            ? GameRandom.Looks.Int(0, 2) == 0
                ? "attack_melee_1"
                : "attack_melee_2"
            : base.GetAnimationName(type);
}
