using Emberhold.Config.Skills;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Blows hot air at whoever is right before it.</summary>
public sealed class Enemy6002Skill1 : ChannelSkill<Enemy6002Skill1Config>
{
    protected override float Duration => Row.Duration;
    protected override float Interval => Row.Interval;

    public override bool CheckCondition() => base.CheckCondition() && !FoesIn(2).IsEmpty;

    protected override void Tick()
    {
        foreach (var foe in FoesAt(OwnerModel.PosWorld + new Vector2(OwnerModel.FaceRight ? 1.2f : -1.2f, 0), 1.5f)) Hit(foe, Row.BonusAttackPercent);
    }
}
