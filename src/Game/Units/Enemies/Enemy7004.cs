using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Globlin, Snow-Globe Goblin: puts down a snow globe that bursts.

// His blow grows with his Resistance, of which he has little.
public sealed record Enemy7004Skill1Config(float Cooldown = 10, float BonusAttackPercent = 2500, float SkillAllyRadius = 2)
    : SkillData,
        IHasCooldown;

/// <summary>Puts his snow globe where somebody stands. Whoever is still near when it cracks feels it.</summary>
public sealed class Enemy7004Skill1 : ActiveSkill<Enemy7004Skill1Config>
{
    private Vector2 place;

    protected override void Execute()
    {
        place = OwnerModel.CurrentTargetedTarget!.PosWorld;
        base.Execute();
    }

    protected override void Warn(float seconds) =>
        Indicator.Circle(OwnerModel, place, Row.SkillAllyRadius, seconds, CastLifetime);

    protected override void Strike() =>
        new Trap
        {
            Look = "snow-globe",
            Impact = "snow-globe-crack",
            Burst = Row.SkillAllyRadius,
        }.Launch(place, GetDamageInfo(PercentOf(StatType.Resistance, Row.BonusAttackPercent)));
}
