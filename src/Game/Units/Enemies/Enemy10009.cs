/*
 * Runs a sleeper who wakes when a living leader comes closer than 4, and the two skills he then
 * fights with. Rise holds both skills back for a moment. The first skill counts its blows from
 * Execute through each Strike; the second steers its dash in Warn and hits in Strike around
 * wherever he has got to.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

/// <summary>Mossop, Do Not Wake: a hill that somebody shouldn't have walked up to.</summary>
public sealed class Enemy10009 : Sleeper
{
    private const float Range = 4,
        Yawn = 1;

    protected override string Disguise => "asleep";
    protected override bool IsUnshakable => true;

    protected override void Watch()
    {
        // No leader, or a dead one, fails the pattern, so he sleeps on.
        if (Team.Leader is { IsDead: false } leader && Vector2.Distance(leader.PosWorld, CharacterModel.PosWorld) < Range)
            WakeUp();
    }

    /// <summary>He needs a moment before he can do more than push.</summary>
    protected override void Rise() => InitSkillCooldownCurrent([Yawn, Yawn], isStartCooldown: true);
}

public sealed record Enemy10009Skill1Config(float Cooldown = 8, float BonusAtkPercent = 70, float BonusAtkPercentSpecial = 150)
    : SkillData,
        IHasCooldown;

/// <summary>Strikes three times, the third time hardest.</summary>
public sealed class Enemy10009Skill1 : ActiveSkill<Enemy10009Skill1Config>
{
    private int blow;

    public override bool MoveToUse => true;
    protected override bool HasManyBlows => true;

    protected override void Execute()
    {
        // Strike counts on in this field, so it has to be back at 0 before the cast starts: left
        // at 3, the next cast would count from 4 and miss the hard blow.
        blow = 0;
        base.Execute();
    }

    protected override void Strike()
    {
        // Counted up before it is compared: with the defaults, blows 1 and 2 deal 70 percent and
        // blow 3 deals 150.
        float damage = PercentOf(StatType.Damage, ++blow == 3 ? Row.BonusAtkPercentSpecial : Row.BonusAtkPercent);
        PlayVfx("smash", OwnerModel.PosWorld, 2.2f);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, 2.2f))
            Deal(foe, damage, DamageType.PHYSICS);
    }
}

public sealed record Enemy10009Skill2Config(float Cooldown = 14, float BonusAtkPercent = 100, float StunDuration = 1)
    : SkillData,
        IHasCooldown;

/// <summary>Runs at somebody and leaps: run until the last moment.</summary>
public sealed class Enemy10009Skill2 : ActiveSkill<Enemy10009Skill2Config>
{
    private const float Radius = 2,
        Follows = 0.8f;

    public override bool MoveToUse => true;

    protected override void Warn(float seconds)
    {
        if (LiveTarget is not { } target)
            return;
        var goal = target.PosWorld;
        double sure = Time.Now + seconds * Follows;
        // The goal follows the target for the first 0.8 of the warning, and each answer is kept.
        // After that, or once the target is dead, the last one stands: with 1 second of warning,
        // 0.2 are left to step aside.
        Dash(() => Time.Now < sure && !target.IsDead ? goal = FreeWayTo(target.PosWorld) : goal, seconds, 1.5f);
    }

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Hit(foe, Row.BonusAtkPercent))
                Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
    }
}
