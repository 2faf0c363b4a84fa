using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Director Noctule, Head of the Night Shift: a boss with light for the leader, and night for all around him.

public sealed record Enemy10024Skill1Config(float Cooldown = 8, float BonusAtkPercent = 150) : SkillData, IHasCooldown;

/// <summary>Shoots a light at the leader that goes through everybody on the way.</summary>
public sealed class Enemy10024Skill1 : ActiveSkill<Enemy10024Skill1Config>
{
    private const float Width = 1;

    protected override bool CooldownWaits => IsCasting;

    protected override void Strike()
    {
        if ((Team.Leader ?? LiveTarget) is not { } goal)
            return;
        Vector2 from = OwnerModel.PosWorld,
            way = goal.PosWorld - from;
        OwnerModel.Face(way);
        PlayVfx("beam-{element}", from, aim: way);
        foreach (var foe in FoesAlong(from, way + way.Direction() * Width / 2, Width))
            Hit(foe, Row.BonusAtkPercent);
    }
}

public sealed record Enemy10024Skill2Config(
    float Cooldown = 14,
    float BonusAtkPercent = 100,
    int NumberCast = 3,
    float IntervalCast = 0.6f,
    float DelayImpact = 1.2f,
    float ReduceResRatio = 20,
    float ReduceResDuration = 5
) : SkillData, IHasCooldown;

/// <summary>Lets the night fall on the leader, again and again, and thins the Resistance of whom it hits.</summary>
public sealed class Enemy10024Skill2 : RainSkill<Enemy10024Skill2Config>
{
    protected override int Number => Row.NumberCast;
    protected override float Pause => Row.IntervalCast;

    protected override void Fall(Vector2 leader) => Put(Nightfall(), leader, Row.BonusAtkPercent);

    private Blast Nightfall() =>
        new()
        {
            DelayTime = Row.DelayImpact,
            Burst = 1.5f,
            OnHit = Weaken,
        };

    private void Weaken(CharacterModel foe) => Apply(Lower(foe, StatType.Resistance, Row.ReduceResRatio, Row.ReduceResDuration));
}
