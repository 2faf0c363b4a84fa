using Emberhold.Config;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Enemies;

// Aloette, Cactus Nurse: heals friends.

public sealed record Enemy5002Skill1Config(float Cooldown = 10, float BonusAttackPercent = 200, float RangeDetectBuff = 5)
    : SkillData,
        IHasCooldown;

/// <summary>Heals the friend with the least health. It's the aloe.</summary>
public sealed class Enemy5002Skill1 : HealSkill<Enemy5002Skill1Config>
{
    protected override float Reach => Row.RangeDetectBuff;

    protected override CharacterModel? Choose(RangeUnit friends) => friends.GetListLowestCurrentHealthTarget(1).FirstOrDefault();

    protected override float Amount => PercentOf(StatType.Damage, Row.BonusAttackPercent);
}
