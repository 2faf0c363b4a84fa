using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Brekka, Dart-Frog Scout: poison, traps, and more damage when she is cornered.

public sealed record Hero2001Skill1Config(
    float Cooldown,
    float BonusAttackSpeedPercent,
    float BonusAttackSpeedDuration,
    float PoisonChance,
    float PoisonDuration
) : SkillData(BonusAttackSpeedPercent, BonusAttackSpeedDuration, PoisonChance, PoisonDuration), IHasCooldown;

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
        if (haste is not { HasFinished: false } || !RandomUtils.GetBool(Row.PoisonChance / 100))
            return false;
        Shoot(
            new CurveProjectile
            {
                Look = "shot-orb-{element}",
                Duration = 0.4f,
                MaxHeight = 0.7f,
                CannotMiss = true,
                OnHit = foe => Apply(new PoisonEffectModel(OwnerModel, foe, Row.PoisonDuration)),
            },
            shot
        );
        return true;
    }
}

public sealed record Hero2001Skill2Config(
    float Cooldown,
    int TrapNumberLimit,
    float AdditionalDamagePercent,
    float Duration,
    float TimeExpired
) : SkillData(Duration, AdditionalDamagePercent, TrapNumberLimit + 1), IHasCooldown;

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

public sealed record Hero2001Skill3Config(float HpPercentBelow, float BonusAttackValue)
    : SkillData(HpPercentBelow, BonusAttackValue);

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
