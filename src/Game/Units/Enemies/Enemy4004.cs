using Emberhold.Config.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>A plaster for whoever has the smallest share of his health left.</summary>
public sealed class Enemy4004Skill1 : HealSkill<Enemy4004Skill1Config>
{
    protected override CharacterModel? Choose() => AlliesIn(Row.RangeDetectBuff).GetLowestPercentHealthTarget();
    protected override float Amount => OwnerModel.GetBaseStatValue(StatType.Damage) * Row.BonusAttackPercent / 100;
}
