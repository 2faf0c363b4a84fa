using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Brekka, Dart-Frog Scout: poison, traps, and more damage when she is cornered.

public sealed record Hero2001Skill1Config(
    float BonusAttackSpeedPercent,
    float Cooldown = 10,
    float BonusAttackSpeedDuration = 5,
    float PoisonChance = 30,
    float PoisonDuration = 4
) : SkillData(BonusAttackSpeedPercent, BonusAttackSpeedDuration, PoisonChance, PoisonDuration), IHasCooldown
{
    public override Hero2001Skill1Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, BonusAttackSpeedDuration) * 0.7f));
}

/// <summary>Shoots faster for a while, and some of the darts are poisoned. They are from the other pocket.</summary>
public sealed class Hero2001Skill1 : ActiveSkill<Hero2001Skill1Config>
{
    private IStatusEffect? haste;

    protected override string CastVfx => "";

    protected override void Begin()
    {
        // She doesn't stop for it.
        AnimName = "";
        haste = null;
        Unit.GetBehavior<CharacterAttackBehavior>()?.Shots.Add(Poison);
    }

    protected override void Strike()
    {
        StopKept();
        haste = ApplyAndKeep(Raise(OwnerModel, StatType.AttackSpeed, Row.BonusAttackSpeedPercent, Row.BonusAttackSpeedDuration));
    }

    private bool Poison(DamageInfo shot)
    {
        if (haste is not { HasFinished: false } || !Luck(Row.PoisonChance))
            return false;
        Shoot(PoisonDart(), shot);
        return true;
    }

    private CurveProjectile PoisonDart() =>
        new()
        {
            Look = "shot-orb-{element}",
            Duration = 0.4f,
            MaxHeight = 0.7f,
            OnHit = foe => Apply(new PoisonEffectModel(OwnerModel, foe, Row.PoisonDuration)),
        };
}

public sealed record Hero2001Skill2Config(
    float AdditionalDamagePercent,
    float Cooldown = 8,
    int TrapNumberLimit = 2,
    float Duration = 1.5f,
    float TimeExpired = 20
) : SkillData(Duration, AdditionalDamagePercent, TrapNumberLimit + 1), IHasCooldown
{
    public override Hero2001Skill2Config At(SkillWorth w) => new(Tidy(90 * w.Share));
}

/// <summary>Lays traps that stun and weaken whoever steps on them. Nobody looks twice at a lily pad.</summary>
public sealed class Hero2001Skill2 : ReflexSkill<Hero2001Skill2Config>
{
    /// <summary>Where she lays it on the way to her target.</summary>
    private const float ShareOfWay = 0.8f;

    private readonly List<Trap> pads = [];

    protected override void Begin()
    {
        pads.Clear();
        StartCooldown();
    }

    /// <summary>The limit is for those that lie there already.</summary>
    public override bool CheckCondition() => base.CheckCondition() && pads.Count(pad => pad.Exists()) <= Row.TrapNumberLimit;

    protected override void Act()
    {
        pads.RemoveAll(pad => !pad.Exists());
        Trap pad = new()
        {
            Look = "trap-lily",
            Impact = "trap-lily-shut",
            Radius = 0.5f,
            ArmSeconds = 0.35f,
            FuseSeconds = 0,
            ExpireTime = Row.TimeExpired,
            OnHit = Snap,
        };
        pads.Add(pad);
        pad.Launch(
            LiveTarget is { } target
                ? Vector2.Lerp(OwnerModel.PosWorld, target.PosWorld, ShareOfWay)
                : GamePlayHelper.GetValidPointInRange(OwnerModel.PosWorld, OwnerModel.GetTotalStatValue(StatType.AttackRange)),
            OwnerModel.GetDamageInfo(0, DamageType.NONE, DamageSource.FromTrap, OwnerModel, null)
        );
    }

    private void Snap(CharacterModel foe)
    {
        foe.Interactable?.GetSingleAffectStatus(TakesMore(foe, Row.AdditionalDamagePercent, Row.Duration), isResetTime: true);
        Apply(new StunEffectModel(OwnerModel, foe, Row.Duration));
    }
}

public sealed record Hero2001Skill3Config(float BonusAttackValue, float HpPercentBelow = 40)
    : SkillData(HpPercentBelow, BonusAttackValue)
{
    public override Hero2001Skill3Config At(SkillWorth w) => new(Tidy(w.Flat(100 * w.Share)));
}

/// <summary>Hits harder while she has little health. The brighter the frog, the worse the day of whoever corners it.</summary>
public sealed class Hero2001Skill3 : PassiveSkill<Hero2001Skill3Config>
{
    protected override void Begin() =>
        _ = new WhileBuff(
            this,
            () => OwnerModel.HpPercent <= Row.HpPercentBelow / 100,
            () => [RaiseBy(OwnerModel, StatType.Damage, Row.BonusAttackValue, -1)]
        );
}
