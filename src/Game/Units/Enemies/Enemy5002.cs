using Emberhold.Config.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Aloe for the friend with the least health.</summary>
public sealed class Enemy5002Skill1 : HealSkill<Enemy5002Skill1Config>
{
    protected override CharacterModel? Choose() => AlliesIn(Row.RangeDetectBuff).GetListLowestCurrentHealthTarget(1).FirstOrDefault();
    protected override float Amount => PercentOf(StatType.Damage, Row.BonusAttackPercent);
}
