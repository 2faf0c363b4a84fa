/*
 * Takes the place of some ranged attacks: one snowball at full strength for the target, weaker
 * ones for other foes in attack range.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Parsnip, Well-Armed Snowman: snowballs, sometimes many.

public sealed record Enemy7005Skill1Config(
    float Cooldown = 10,
    float Rate = 30,
    float NumberTarget = 2,
    float BonusAttackPercent = 80
) : SkillData, IHasCooldown;

/// <summary>Now and then throws a handful of snowballs.</summary>
public sealed class Enemy7005Skill1 : AttackSkill<Enemy7005Skill1Config>
{
    /// <summary>
    /// Luck is rolled only for ranged attacks, as &amp;&amp; stops at others.
    /// </summary>
    protected override bool Replaces(AttackType type) => type == AttackType.AttackRange && Luck(Row.Rate);

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        Shoot(Snowball(), target, 100);
        // The target already has its snowball, so it is left out here.
        var others = FoesAt(OwnerModel.PosWorld, OwnerModel.GetTotalStatValue(StatType.AttackRange)).Where(foe => foe != target);
        // NumberTarget includes the main target: 2 gives one extra snowball, 1 or less none.
        foreach (var other in others.Take((int)Row.NumberTarget - 1))
            Shoot(Snowball(), other, Row.BonusAttackPercent);
    }

    private static StraightProjectile Snowball() => new() { Look = "shot-snowball" };
}
