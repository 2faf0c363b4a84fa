using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Pets;

// --- those who throw something ---

public sealed record Pet9815Skill1Config(float Cooldown, float DmgPercent, float FreezeDuration)
    : SkillData(DmgPercent, FreezeDuration),
        IHasCooldown;

/// <summary>Sleet, Penguin Chick: hits and freezes a foe and its neighbours. His snowballs are larger than he is.</summary>
public sealed class Pet9815Skill1 : ActiveSkill<Pet9815Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(
                new CurveProjectile
                {
                    Look = "shot-snowball",
                    Impact = "freeze-up",
                    Burst = 1.5f,
                    BurstsOnGround = true,
                    OnHit = foe => Apply(new FreezeEffectModel(OwnerModel, foe, Row.FreezeDuration)),
                },
                GetDamageInfo(PercentOf(StatType.Damage, Row.DmgPercent), target, type: DamageType.MAGIC)
            );
    }
}

public sealed record Pet9816Skill1Config(float Cooldown, float DmgPercent, float BurnDuration)
    : SkillData(DmgPercent, BurnDuration),
        IHasCooldown;

/// <summary>Toast, Fire Drake: hits and burns a foe and its neighbours. He is sorry each time.</summary>
public sealed class Pet9816Skill1 : ActiveSkill<Pet9816Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(
                new CurveProjectile
                {
                    Look = "shot-fireball",
                    Impact = "burst-{element}",
                    Burst = 1.5f,
                    BurstsOnGround = true,
                    OnHit = foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)),
                },
                GetDamageInfo(PercentOf(StatType.Damage, Row.DmgPercent), target, type: DamageType.MAGIC)
            );
    }
}

public sealed record Pet9829Skill1Config(float Cooldown, int Number, float Range, float Duration)
    : SkillData(Number, Duration, Range),
        IHasCooldown;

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
            Shoot(
                new CurveProjectile
                {
                    Look = "shot-ice",
                    CannotMiss = true,
                    OnHit = Chill,
                },
                GetDamageInfo(0, foe, type: DamageType.NONE)
            );
    }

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

public sealed record Pet9821Skill1Config(float Cooldown, float AddDmgTaken, float Duration, float Range)
    : SkillData(AddDmgTaken, Duration),
        IHasCooldown;

/// <summary>Nibble, Goat Kid: makes foes nearby take more harm from blows.</summary>
public sealed class Pet9821Skill1 : PetPrank<Pet9821Skill1Config>
{
    protected override float Reach => Row.Range;

    protected override StatusEffectModel Prank(CharacterModel foe) =>
        TakesMore(foe, Row.AddDmgTaken, Row.Duration, DamageType.PHYSICS, "debuff-armour");
}

public sealed record Pet9822Skill1Config(float Cooldown, float AddDmgTaken, float Duration, float Range)
    : SkillData(AddDmgTaken, Duration),
        IHasCooldown;

/// <summary>Swank, Peacock: makes foes nearby take more harm from magic.</summary>
public sealed class Pet9822Skill1 : PetPrank<Pet9822Skill1Config>
{
    protected override float Reach => Row.Range;

    protected override StatusEffectModel Prank(CharacterModel foe) =>
        TakesMore(foe, Row.AddDmgTaken, Row.Duration, DamageType.MAGIC, "debuff-resistance");
}
