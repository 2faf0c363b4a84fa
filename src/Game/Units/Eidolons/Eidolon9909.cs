using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Lucerin, The Lamp: beams and fire for crowds, some of whom fall silent.

public sealed record Eidolon9909Skill1Config(float BonusAttack, float Cooldown = 8) : SkillData(BonusAttack), IHasCooldown
{
    public override Eidolon9909Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>Hits all foes in the way of a beam. It is one long look.</summary>
public sealed class Eidolon9909Skill1 : ActiveSkill<Eidolon9909Skill1Config>
{
    private const float Length = 9,
        Width = 1.4f;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        var way = (target.PosWorld - OwnerModel.PosWorld).Direction() * Length;
        PlayVfx("beam-{element}", OwnerModel.PosWorld, aim: way);
        foreach (var foe in FoesAlong(OwnerModel.PosWorld, way, Width))
            Hit(foe, Row.BonusAttack);
    }
}

public sealed record Eidolon9909Skill2Config(
    float BonusAttack,
    float Cooldown = 10,
    float RateSilence = 40,
    float TimeSilence = 1.5f
) : SkillData(BonusAttack, RateSilence, TimeSilence), IHasCooldown
{
    public override Eidolon9909Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.4f));
}

/// <summary>Hits foes around the target and silences some. They forget what they were going to say.</summary>
public sealed class Eidolon9909Skill2 : ActiveSkill<Eidolon9909Skill2Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(Flash(), target, Row.BonusAttack);
    }

    private StraightProjectile Flash() =>
        new()
        {
            Look = "shot-star",
            Impact = "burst-{element}",
            Burst = 1.8f,
            OnHit = Dazzle,
        };

    private void Dazzle(CharacterModel foe)
    {
        if (Luck(Row.RateSilence))
            Apply(new SilentEffectModel(OwnerModel, foe, Row.TimeSilence));
    }
}

public sealed record Eidolon9909Skill3Config(float RateBurn, float TimeBurn = 3) : SkillData(RateBurn, TimeBurn)
{
    public override Eidolon9909Skill3Config At(SkillWorth w) => new(20 + 4 * w.Level);
}

/// <summary>His attacks also hit the target's neighbours, and burn some. All that he throws is hot, and drips.</summary>
public sealed class Eidolon9909Skill3 : ShotSkill<Eidolon9909Skill3Config>
{
    protected override bool Fire(DamageInfo shot)
    {
        Shoot(HotDrop(), shot);
        return true;
    }

    private StraightProjectile HotDrop() =>
        new()
        {
            Look = "shot-fireball",
            Impact = "burst-{element}",
            Burst = 1.2f,
            OnHit = Scorch,
        };

    private void Scorch(CharacterModel foe)
    {
        if (Luck(Row.RateBurn))
            Apply(new BurnModel(OwnerModel, foe, Row.TimeBurn));
    }
}
