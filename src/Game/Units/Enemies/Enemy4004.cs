using Emberhold.Config;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Enemies;

// Poultice, Field Nurse: heals friends.

public sealed record Enemy4004Skill1Config(float Cooldown = 10, float BonusAttackPercent = 200, float RangeDetectBuff = 5)
    : SkillData,
        IHasCooldown;

/// <summary>Heals whoever has the smallest share of his health left. It's a plaster.</summary>
public sealed class Enemy4004Skill1 : HealSkill<Enemy4004Skill1Config>
{
    protected override float Reach => Row.RangeDetectBuff;

    protected override CharacterModel? Choose(RangeUnit friends) => friends.GetLowestPercentHealthTarget();

    protected override float Amount => OwnerModel.GetBaseStatValue(StatType.Damage) * Row.BonusAttackPercent / 100;
}
