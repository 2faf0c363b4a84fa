using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Pets;

// --- those who throw something ---

public sealed record Pet9815Skill1Config(float DmgPercent, float Cooldown = 12, float FreezeDuration = 1)
    : SkillData(DmgPercent, FreezeDuration),
        IHasCooldown
{
    public override Pet9815Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>Sleet, Penguin Chick: hits and freezes a foe and its neighbours. His snowballs are larger than he is.</summary>
public sealed class Pet9815Skill1 : ActiveSkill<Pet9815Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(Snowball(), GetDamageInfo(PercentOf(StatType.Damage, Row.DmgPercent), target, type: DamageType.MAGIC));
    }

    private CurveProjectile Snowball() =>
        new()
        {
            Look = "shot-snowball",
            Impact = "freeze-up",
            Burst = 1.5f,
            BurstsOnGround = true,
            OnHit = foe => Apply(new FreezeEffectModel(OwnerModel, foe, Row.FreezeDuration)),
        };
}

public sealed record Pet9816Skill1Config(float DmgPercent, float Cooldown = 10, float BurnDuration = 3)
    : SkillData(DmgPercent, BurnDuration),
        IHasCooldown
{
    public override Pet9816Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.6f));
}

/// <summary>Toast, Fire Drake: hits and burns a foe and its neighbours. He is sorry each time.</summary>
public sealed class Pet9816Skill1 : ActiveSkill<Pet9816Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(Ember(), GetDamageInfo(PercentOf(StatType.Damage, Row.DmgPercent), target, type: DamageType.MAGIC));
    }

    private CurveProjectile Ember() =>
        new()
        {
            Look = "shot-fireball",
            Impact = "burst-{element}",
            Burst = 1.5f,
            BurstsOnGround = true,
            OnHit = foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)),
        };
}

public sealed record Pet9829Skill1Config(int Number, float Cooldown = 12, float Range = 6, float Duration = 1.5f)
    : SkillData(Number, Duration, Range),
        IHasCooldown
{
    public override Pet9829Skill1Config At(SkillWorth w) => new(w.Count(2, 3));
}

/// <summary>Glint, Ice Unicorn Foal: freezes some of the foes who crowd the leader. She points politely; it is enough.</summary>
public sealed class Pet9829Skill1 : NearSkill<Pet9829Skill1Config>
{
    protected override float Reach => Row.Range;

    public override bool CheckCondition()
    {
        Near.Place = Team.Leader?.PosWorld;
        return base.CheckCondition();
    }

    protected override void Strike()
    {
        foreach (var foe in RandomUtils.GetRandomList(Near.Targets).Take(Row.Number))
            Shoot(Ice(), GetDamageInfo(0, foe, type: DamageType.NONE));
    }

    private CurveProjectile Ice() => new() { Look = "shot-ice", OnHit = Chill };

    private void Chill(CharacterModel foe) => Apply(new FreezeEffectModel(OwnerModel, foe, Row.Duration));
}

// --- those who are a nuisance ---

/// <summary>A pet that makes things harder for all foes near it.</summary>
public abstract class PetPrank<T> : NearSkill<T>
    where T : SkillData
{
    protected abstract StatusEffectModel Prank(CharacterModel foe);

    protected sealed override void Strike()
    {
        foreach (var foe in Near.Targets.ToArray())
            Apply(Prank(foe));
    }
}

public sealed record Pet9821Skill1Config(float AddDmgTaken, float Cooldown = 12, float Duration = 6, float Range = 6)
    : SkillData(AddDmgTaken, Duration),
        IHasCooldown
{
    public override Pet9821Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration) * 0.8f));
}

/// <summary>Nibble, Goat Kid: makes foes nearby take more harm from blows.</summary>
public sealed class Pet9821Skill1 : PetPrank<Pet9821Skill1Config>
{
    protected override float Reach => Row.Range;

    protected override StatusEffectModel Prank(CharacterModel foe) =>
        TakesMore(foe, Row.AddDmgTaken, Row.Duration, DamageType.PHYSICS, "debuff-armour");
}

public sealed record Pet9822Skill1Config(float AddDmgTaken, float Cooldown = 12, float Duration = 6, float Range = 6)
    : SkillData(AddDmgTaken, Duration),
        IHasCooldown
{
    public override Pet9822Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration) * 0.8f));
}

/// <summary>Swank, Peacock: makes foes nearby take more harm from magic.</summary>
public sealed class Pet9822Skill1 : PetPrank<Pet9822Skill1Config>
{
    protected override float Reach => Row.Range;

    protected override StatusEffectModel Prank(CharacterModel foe) =>
        TakesMore(foe, Row.AddDmgTaken, Row.Duration, DamageType.MAGIC, "debuff-resistance");
}
