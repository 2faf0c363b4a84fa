/*
 * Strengthens friends in three ways, two of which hurt foes first. Moonlight lies at the target
 * and raises the friends' Damage for each new foe it hits; the second skill raises attack speed
 * outright. The tide hits foes ahead, adds up its damage and turns part of the sum into shields.
 * The first and third do nothing without a live target, the second needs none.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Selumo, The Moon: makes the team stronger and faster.

public sealed record Eidolon9904Skill1Config(
    float BonusAttack,
    float BonusAttackBuff,
    float Cooldown = 10,
    float Interval = 1,
    float TimeAttack = 4,
    float TimeBuff = 5
) : SkillData(BonusAttack, TimeAttack, BonusAttackBuff, TimeBuff), IHasCooldown
{
    public override Eidolon9904Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few / 4), w.Count(2, 3));
}

/// <summary>Moonlight hurts foes at the target, and each gives friends more Damage. Everybody likes to see whom they hit.</summary>
public sealed class Eidolon9904Skill1 : ActiveSkill<Eidolon9904Skill1Config>
{
    private const float Radius = 2;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        // Made anew for each strike and kept alive by See, so a foe counts once per moonlight but
        // counts again in the next one.
        HashSet<CharacterModel> seen = [];
        IntervalStaticObject moonlight = new()
        {
            Duration = Row.TimeAttack,
            Interval = Row.Interval,
            Burst = Radius,
            OnHit = See,
        };
        Put(moonlight, target.PosWorld, Row.BonusAttack, FightLifetime);

        void See(CharacterModel foe)
        {
            // The moonlight hits the same foe at each interval. Without this check he would raise
            // everybody's Damage each time, not just at his first hit.
            if (!seen.Add(foe))
                return;
            foreach (var friend in Others)
                Apply(Raise(friend, StatType.Damage, Row.BonusAttackBuff, Row.TimeBuff));
        }
    }
}

public sealed record Eidolon9904Skill2Config(float BuffAttackSpeed, float Cooldown = 12, float TimeBuff = 6)
    : SkillData(BuffAttackSpeed, TimeBuff),
        IHasCooldown
{
    public override Eidolon9904Skill2Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, TimeBuff)));
}

/// <summary>Makes all other friends attack faster.</summary>
public sealed class Eidolon9904Skill2 : ActiveSkill<Eidolon9904Skill2Config>
{
    /// <summary>
    /// Set in Begin, so nothing may use it earlier.
    /// </summary>
    private TimedForm moon = null!;

    /// <summary>
    /// The inner function names the field it is being assigned to. That works because it reads moon
    /// only when it runs, and it must not run before the assignment is done.
    /// </summary>
    protected override void Begin() => moon = new(this, () => PlayVfx("moon-orbit", OwnerModel).Until(moon.Lifetime));

    protected override void Strike()
    {
        // The form and the buffs get the same TimeBuff, so what is seen around the owner lasts as
        // long as what the friends are given.
        moon.Begin(Row.TimeBuff);
        foreach (var friend in Others)
            Apply(Raise(friend, StatType.AttackSpeed, Row.BuffAttackSpeed, Row.TimeBuff, ignoreBlock: true));
    }
}

public sealed record Eidolon9904Skill3Config(
    float BonusAttack,
    float Cooldown = 12,
    float NumberTarget = 2,
    float HealthBuff = 30,
    float Duration = 6
) : SkillData(BonusAttack, Duration, NumberTarget, HealthBuff), IHasCooldown
{
    public override Eidolon9904Skill3Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.4f));
}

/// <summary>Hits foes before him and pushes them back, and shields the weakest friends by it. It's the tide.</summary>
public sealed class Eidolon9904Skill3 : ActiveSkill<Eidolon9904Skill3Config>
{
    private const float Reach = 5,
        TideSeconds = 0.4f,
        PushDistance = 1.5f,
        PushSeconds = 0.5f;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        // Carries both direction and length, for the picture and for the search for foes alike.
        // Changing Reach changes both.
        var way = (target.PosWorld - OwnerModel.PosWorld).Direction() * Reach;
        PlayVfx("cone-{element}", OwnerModel.PosWorld + OwnerModel.EffectMidPosition, Reach, TideSeconds, way);
        float damage = PercentOf(StatType.Damage, Row.BonusAttack),
            sum = 0;
        foreach (var foe in FoesAhead(way).ToArray())
        {
            // Counted before the hit is known to succeed, so each foe ahead adds to the shields,
            // while only those really hit are pushed. Three foes at 100 damage make 300, and with
            // HealthBuff 30 each chosen friend gets a shield of 90.
            sum += damage;
            if (!Deal(foe, damage, DamageType.MAGIC))
                continue;
            // The line runs from the owner through the foe, so each is pushed straight away from
            // him and they spread out.
            var ashore = foe.PosWorld + (foe.PosWorld - OwnerModel.PosWorld).Direction() * PushDistance;
            Apply(new KnockBackEffectModel(OwnerModel, foe, ashore, PushSeconds));
        }
        if (sum == 0)
            return;
        foreach (var friend in Others.OrderBy(friend => friend.CurrentHp).Take((int)Row.NumberTarget).ToArray())
            Apply(new ShieldEffectModel(OwnerModel, friend, sum * Row.HealthBuff / 100, Row.Duration));
    }
}
