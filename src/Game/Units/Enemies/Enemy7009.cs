using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Nanna Muffle, Giantess with the Mittens: a boss whose needles no armour stops, and who holds everybody still.

public sealed record Enemy7009Skill1Config(float Cooldown = 8, float BonusAttackPercent = 150) : SkillData, IHasCooldown;

/// <summary>Hits everybody on one side of her with her needles. No armour helps.</summary>
public sealed class Enemy7009Skill1 : ActiveSkill<Enemy7009Skill1Config>
{
    private const float Radius = 1.7f,
        Ahead = 1.5f;

    private Vector2 place;

    public override bool MoveToUse => true;

    protected override void Warn(float seconds)
    {
        place = OwnerModel.PosWorld + new Vector2(OwnerModel.FaceRight ? Ahead : -Ahead, 0);
        Indicator.Circle(OwnerModel, place, Radius, seconds, CastLifetime);
    }

    protected override void Strike()
    {
        PlayVfx("smash", place, Radius);
        foreach (var foe in FoesAt(place, Radius))
            Deal(foe, PercentOf(StatType.Damage, Row.BonusAttackPercent), DamageType.DIRECT);
    }
}

public sealed record Enemy7009Skill2Config(float Cooldown = 14, float BonusAttackPercent = 100, float Duration = 1)
    : SkillData,
        IHasCooldown;

/// <summary>Hits and holds everybody around her. Nothing stops her from tucking them in.</summary>
public sealed class Enemy7009Skill2 : ActiveSkill<Enemy7009Skill2Config>
{
    private const float Radius = 2.6f;

    public override bool MoveToUse => true;

    protected override void Execute()
    {
        OwnerModel.SetSelfBlockCc();
        CastLifetime.OnEnd(OwnerModel.StopSelfBlockCc);
        base.Execute();
    }

    protected override void Warn(float seconds) =>
        Indicator.Circle(OwnerModel, OwnerModel.PosWorld, Radius, seconds, CastLifetime);

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Deal(foe, PercentOf(StatType.Damage, Row.BonusAttackPercent), DamageType.PHYSICS))
                Apply(new StunEffectModel(OwnerModel, foe, Row.Duration));
    }
}
