/*
 * Runs the four skills of a hero: a cone of light, a shot that now and then replaces a range
 * attack, a shield for when she is badly hurt, and marks that end in a stun and a burn. The first
 * three work through Strike or Act when they are used, with numbers from Row. The last one only
 * listens to the damage she deals and filters it by source, so the replaced shots, sent as range
 * attacks, add marks too. The shot and the shield grow with her Resistance, the cone with her
 * Damage.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Vitralda, Window Witch: light that ignores Resistance, and burns those who stand in it for long.

public sealed record Hero3002Skill1Config(float BonusAttackPercent, float Cooldown = 12, float MagicResistantPenetration = 30)
    : SkillData(BonusAttackPercent, MagicResistantPenetration),
        IHasCooldown
{
    public override Hero3002Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Many));
}

/// <summary>
/// Hits all foes before her, through part of their Resistance. She only
/// holds up a pane; through rosy glasses there is soon another one.
/// </summary>
public sealed class Hero3002Skill1 : ActiveSkill<Hero3002Skill1Config>
{
    private const float Reach = 5.5f,
        LightSeconds = 0.5f;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        // The target gives only the direction. The light is as long for a near foe as for a far
        // one.
        var way = (target.PosWorld - OwnerModel.PosWorld).Direction() * Reach;
        PlayVfx("cone-{element}", OwnerModel.PosWorld + OwnerModel.EffectMidPosition, Reach, LightSeconds, way);
        var hit = GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttackPercent));
        // Added as a fraction, 30 becoming 0.3, on top of any penetration the hit already has. It
        // must be done before the loop, since the same hit goes to each foe.
        hit.MagicPenetration += Row.MagicResistantPenetration / 100;
        foreach (var foe in FoesAhead(way))
            foe.Interactable?.GetHit(hit);
    }

    /// <summary>
    /// The ordinary cooldown starts in any case. Only when the soulbound can trigger is it used up
    /// and the skill made ready again; GetReady has to come last, or the base call would put the
    /// rest back.
    /// </summary>
    protected override void StartCooldown()
    {
        base.StartCooldown();
        if (!HasSpecialSoulbound || SoulboundBehavior is not Soulbound600501Behavior { CanTrigger: true })
            return;
        SoulboundBehavior.Execute();
        GetReady();
    }
}

public sealed record Hero3002Skill2Config(
    float BonusMagicResistantPercent,
    float BonusAttackValue = 0,
    float TriggerChance = 25,
    float SlowPercent = 20,
    float SlowDuration = 3
) : SkillData(TriggerChance, BonusMagicResistantPercent, SlowPercent)
{
    /// <summary>
    /// Converted by OfResistance because Strike takes this percentage from her Resistance and not
    /// from her Damage. The flat BonusAttackValue isn't set here and stays 0.
    /// </summary>
    public override Hero3002Skill2Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(4) * Many)));
}

/// <summary>Now and then a shot hits and slows foes around the target. White is only what all colours are called together.</summary>
public sealed class Hero3002Skill2 : AttackSkill<Hero3002Skill2Config>
{
    /// <summary>
    /// Luck is asked only for range attacks, so a melee blow costs no roll.
    /// </summary>
    protected override bool Replaces(AttackType type) => type == AttackType.AttackRange && Luck(Row.TriggerChance);

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        float damage = Row.BonusAttackValue + PercentOf(StatType.Resistance, Row.BonusMagicResistantPercent);
        Shoot(Colour(), GetDamageInfo(damage, target, DamageSource.FromRangeAttack));
    }

    private StraightProjectile Colour() =>
        new()
        {
            Look = "shot-star",
            Impact = "burst-{element}",
            Burst = 1.5f,
            OnHit = foe => Slow(foe, Row.SlowPercent, Row.SlowDuration),
        };
}

public sealed record Hero3002Skill3Config(
    float BonusShieldPercent,
    float Cooldown = 20,
    float HpTriggerPercent = 40,
    float Duration = 6,
    float BonusAttackSpeedPercent = 20
) : SkillData(BonusShieldPercent, Duration, BonusAttackSpeedPercent), IHasCooldown
{
    public override Hero3002Skill3Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(Cooldown) * 0.8f)));
}

/// <summary>Shields herself and shoots faster when badly hurt. That is what the second pane is for.</summary>
public sealed class Hero3002Skill3 : ReflexSkill<Hero3002Skill3Config>
{
    /// <summary>
    /// Exactly 40 percent is low enough: the row's 40 becomes 0.4 and is compared with a fraction.
    /// </summary>
    public override bool CheckCondition() => base.CheckCondition() && OwnerModel.HpPercent <= Row.HpTriggerPercent / 100;

    protected override void Act()
    {
        // Ends what is left of the last shield and speed, so that they don't add up with the new
        // ones. After the two calls below it would end the new ones instead.
        StopKept();
        ApplyAndKeep(
            new ShieldEffectModel(OwnerModel, OwnerModel, PercentOf(StatType.Resistance, Row.BonusShieldPercent), Row.Duration)
        );
        ApplyAndKeep(Raise(OwnerModel, StatType.AttackSpeed, Row.BonusAttackSpeedPercent, Row.Duration));
    }
}

/// <summary>
/// StackTrigger is both the number of marks needed and the number taken away. It must stay above
/// zero, or each marked hit would stun.
/// </summary>
public sealed record Hero3002Skill4Config(int StackTrigger, float StackDuration = 6, float AffectDuration = 1.5f)
    : SkillData(StackTrigger, StackDuration, AffectDuration)
{
    public override Hero3002Skill4Config At(SkillWorth w) => new(w.Count(9, 6));
}

/// <summary>Marks foes with each hit; after enough of them they are stunned and burn.</summary>
public sealed class Hero3002Skill4 : PassiveSkill<Hero3002Skill4Config>
{
    /// <summary>
    /// A set of flags: a blow counts if its source shares at least one bit with it.
    /// </summary>
    private const DamageSource Light =
        DamageSource.FromMeleeAttack
        | DamageSource.FromRangeAttack
        | DamageSource.FromSkill_1
        | DamageSource.FromSkill_2
        | DamageSource.FromSkill_3;

    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if ((blow.Source & Light) == 0)
                return;
            var sunshine = Mark(blow.Target, MarkType.Mark3002, Row.StackDuration);
            // Mark can give null, and then there is nothing to count.
            if (sunshine == null || sunshine.NumberStack < Row.StackTrigger)
                return;
            // Takes off only the price and leaves the surplus: 11 marks with a trigger of 9 leave
            // 2. It is done before the stun and the burn, so anything these set off already finds
            // the lower count.
            sunshine.NumberStack -= Row.StackTrigger;
            Apply(new StunEffectModel(OwnerModel, blow.Target, Row.AffectDuration));
            Apply(new BurnModel(OwnerModel, blow.Target, Row.AffectDuration));
        };
}
