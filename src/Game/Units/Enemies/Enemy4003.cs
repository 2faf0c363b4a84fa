/*
 * Fires a tether at the living target and, once that hits, strikes the other foes in a narrow
 * strip between owner and target. StrikeLine measures from where both stand at that moment and
 * skips the target, which is left to the shot.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Weatherhen, Off Her Roof: lightning in a straight line.

public sealed record Enemy4003Skill1Config(float Cooldown = 10, float BonusAttackPercent = 150) : SkillData, IHasCooldown;

/// <summary>Lightning hits everybody between it and its target.</summary>
public sealed class Enemy4003Skill1 : ActiveSkill<Enemy4003Skill1Config>
{
    private const float Width = 0.5f;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        Shoot(new TetherProjectile { OnHit = _ => StrikeLine(target) }, target, Row.BonusAttackPercent);
    }

    private void StrikeLine(CharacterModel target)
    {
        Vector2 from = OwnerModel.PosWorld,
            way = target.PosWorld - from;
        foreach (var foe in FoesAt(from + way / 2, way.Length() / 2))
        {
            // How far along the way the foe stands, from 0 at the owner to 1 at the target. The
            // floor of 0.01 prevents a division by zero when both share one spot.
            float along = Math.Clamp(Vector2.Dot(foe.PosWorld - from, way) / Math.Max(way.LengthSquared(), 0.01f), 0, 1);
            if (foe != target && Vector2.Distance(foe.PosWorld, from + way * along) <= Width)
                Hit(foe, Row.BonusAttackPercent);
        }
    }
}
