/*
 * Leaps at the team's leader when he is in reach, then hits and stuns the foes around the landing.
 * A watch made in Begin keeps turning the owner's target to the leader. Execute fixes the landing,
 * Warn draws its circle there, and the "jump" event dashes to it. Strike measures from where the
 * owner stands by then.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Haymaker, Haystack Champion: a boss who leaps at the leader.

public sealed record Enemy4007Skill1Config(
    float Cooldown = 8,
    float BonusAttackPercent = 150,
    float StunDuration = 1,
    float MaxJumpDistant = 8
) : SkillData, IHasCooldown;

/// <summary>Leaps at whoever leads, and stuns everybody around.</summary>
public sealed class Enemy4007Skill1 : ActiveSkill<Enemy4007Skill1Config>
{
    private const float Radius = 1.8f,
        LeapSeconds = 0.4f,
        Height = 2;

    private Vector2 landing;

    protected override void Begin()
    {
        OnBlow("jump", () =>
        {
            if (IsCasting)
                Dash(landing, LeapSeconds, Height);
        });
        // As soon as he can leap he looks for nobody else, and doesn't walk first.
        _ = new Watch(this, () =>
        {
            if (Battle.UnitsAct && base.CheckCondition() && !OwnerModel.IsPlayingSkill && Leader is { } leader)
                OwnerModel.SetCurrentTarget(leader);
        });
    }

    private CharacterModel? Leader =>
        Team.Leader is { IsDead: false, Untargetable: false } leader
        && Vector2.Distance(leader.PosWorld, OwnerModel.PosWorld) <= Row.MaxJumpDistant
            ? leader
            : null;

    protected override void Execute()
    {
        // Chosen before base.Execute, so that warning and leap share one place though the leader
        // walks on. With no leader in reach it is the owner's own place.
        landing = Leader is { } leader ? FreeWayTo(leader.PosWorld) : OwnerModel.PosWorld;
        base.Execute();
    }

    protected override void Warn(float seconds) => Indicator.Circle(OwnerModel, landing, Radius, seconds, CastLifetime);

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Deal(foe, PercentOf(StatType.Damage, Row.BonusAttackPercent), DamageType.PHYSICS))
                Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
    }
}
