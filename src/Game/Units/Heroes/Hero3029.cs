using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Odora, Skunk Alchemist: throws smells that poison, weaken, and stop healing.

/// <summary>A flask for one nose, and for those beside it. Whom she has picked gets it, wherever he runs.</summary>
public abstract class Hero3029Flask<T> : NearSkill<T>
    where T : SkillData
{
    protected const float Radius = 1.8f;

    private CharacterModel? target;

    protected sealed override float Reach => OwnerModel.GetTotalStatValue(StatType.AttackRange);

    /// <summary>The weakest, unless she says otherwise.</summary>
    protected virtual CharacterModel? Pick() => Near.Targets.MinBy(foe => foe.CurrentHp);

    protected sealed override void Execute()
    {
        target = Pick();
        base.Execute();
    }

    protected sealed override void Strike()
    {
        if ((target is { IsDead: false } ? target : Pick()) is { } foe)
            Throw(foe);
    }

    protected abstract void Throw(CharacterModel target);
}

public sealed record Hero3029Skill1Config(float DmgPercent, float Cooldown = 10, float Duration = 4, float ReduceCooldown = 0.2f)
    : SkillData(DmgPercent, Duration, ReduceCooldown),
        IHasCooldown
{
    public override Hero3029Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Many));
}

/// <summary>Throws a flask at the weakest foe whose smell stays and poisons. As long as somebody stands in it, her cooldowns run faster.</summary>
public sealed class Hero3029Skill1 : Hero3029Flask<Hero3029Skill1Config>
{
    protected override void Throw(CharacterModel target) => Shoot(Smell(), target, Row.DmgPercent);

    private CurveProjectile Smell() =>
        new()
        {
            Burst = Radius,
            BurstsOnGround = true,
            OnLand = (place, _) => Linger(place),
        };

    private void Linger(Vector2 place)
    {
        Dictionary<CharacterModel, IStatusEffect> sick = [];
        IntervalStaticObject smell = new()
        {
            Duration = Row.Duration,
            Burst = Radius,
            Inside = Sicken,
            OnLeave = Recover,
            OnLand = (_, noses) =>
            {
                if (noses > 0)
                    Apply(new CooldownReduceEffectModel(OwnerModel, OwnerModel, Row.ReduceCooldown));
            },
        };
        Put(smell, place, 0);

        void Sicken(CharacterModel foe)
        {
            // Bosses shake it off, but not for long.
            if (sick.GetValueOrDefault(foe) is { HasFinished: false })
                return;
            if (Apply(new PoisonEffectModel(OwnerModel, foe, Row.Duration)) is { } poison)
                sick[foe] = poison;
        }

        void Recover(CharacterModel foe)
        {
            if (sick.Remove(foe, out var poison))
                poison.Stop();
        }
    }
}

public sealed record Hero3029Skill2Config(float DmgPercent, float Cooldown = 12, float ReduceHealPercent = 40, float Duration = 5)
    : SkillData(DmgPercent, ReduceHealPercent, Duration),
        IHasCooldown
{
    public override Hero3029Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.4f));
}

/// <summary>Throws a flask at the weakest foe, and whoever is hit heals less. Nobody gets better in air like this.</summary>
public sealed class Hero3029Skill2 : Hero3029Flask<Hero3029Skill2Config>
{
    protected override void Throw(CharacterModel target) => Shoot(Stench(), target, Row.DmgPercent);

    private CurveProjectile Stench() =>
        new()
        {
            Burst = Radius,
            BurstsOnGround = true,
            OnHit = Stifle,
        };

    private void Stifle(CharacterModel foe) =>
        Apply(new ReduceHealEffectModel(OwnerModel, foe, Row.ReduceHealPercent / 100, Row.Duration) { Vfx = "debuff-health" });
}

public sealed record Hero3029Skill3Config(float DmgPercent, float Dmg2Percent, float Cooldown = 12)
    : SkillData(DmgPercent, Dmg2Percent),
        IHasCooldown
{
    public override Hero3029Skill3Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Many), Tidy(w.Hit(Cooldown) * 0.55f));
}

/// <summary>Throws a flask at the nearest foe that hits those hardest who bleed, burn or are poisoned already.</summary>
public sealed class Hero3029Skill3 : Hero3029Flask<Hero3029Skill3Config>
{
    protected override CharacterModel? Pick() => Near.GetClosestTarget(OwnerModel.PosWorld);

    protected override void Throw(CharacterModel target) => Shoot(Acid(), target, Row.DmgPercent);

    private CurveProjectile Acid() =>
        new()
        {
            Burst = Radius,
            BurstsOnGround = true,
            DamageOf = foe => PercentOf(StatType.Damage, IsUnwell(foe) ? Row.Dmg2Percent : Row.DmgPercent),
        };

    private static bool IsUnwell(CharacterModel foe) =>
        foe.HasEffect(StatusEffectType.Bleed) || foe.HasEffect(StatusEffectType.Burn) || foe.HasEffect(StatusEffectType.Poison);
}

public sealed record Hero3029Skill4Config(float DmgPercent, int StackTrigger = 6, float ExtendCooldown = 1)
    : SkillData(StackTrigger, ExtendCooldown, DmgPercent)
{
    public override Hero3029Skill4Config At(SkillWorth w) => new(Tidy(w.OfTheirHealth(360 * w.Share)));
}

/// <summary>Every few hits on one foe it and its neighbours lose health and wait longer for their skills. It gets into his clothes.</summary>
public sealed class Hero3029Skill4 : PassiveSkill<Hero3029Skill4Config>
{
    private const float Radius = 1.5f;

    private readonly Dictionary<CharacterModel, int> whiffs = [];

    protected override void Begin()
    {
        whiffs.Clear();
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Source is DamageSource.FromSkill_4 or DamageSource.FromOther)
                return;
            whiffs[blow.Target] = whiffs.GetValueOrDefault(blow.Target) + 1;
            if (whiffs[blow.Target] < Row.StackTrigger)
                return;
            whiffs.Remove(blow.Target);
            if (!blow.Target.IsDead)
                Reek(blow.Target);
        };
    }

    private void Reek(CharacterModel foe)
    {
        float wait = Row.ExtendCooldown + (SpecialSoulbound<Soulbound600528DataItem>()?.ExtendTime ?? 0);
        StaticObject whiff = new()
        {
            Burst = Radius,
            Impact = "burst-{element}",
            DamageOf = victim => victim.CurrentHp * Row.DmgPercent / 100,
            OnHit = victim => Apply(new CooldownExtendEffectModel(OwnerModel, victim, wait)),
        };
        Put(whiff, foe.PosWorld, 0);
    }
}
