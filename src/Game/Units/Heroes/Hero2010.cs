using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Heroes;

// Postilla, Express Courier: dashes through foes, and turns their own defence against them.

public sealed record Hero2010Skill1Config(
    float BonusAttackValue,
    float BonusAttackPercent,
    float Cooldown = 8,
    float SkillRange = 5
) : SkillData(BonusAttackValue, BonusAttackPercent), IHasCooldown
{
    public override Hero2010Skill1Config At(SkillWorth w) =>
        new(Tidy(w.Flat(w.Hit(Cooldown) * 0.25f)), Tidy(w.Hit(Cooldown) * 0.25f));
}

/// <summary>Dashes through foes and hits each. It is the shortest way to the next address.</summary>
public sealed class Hero2010Skill1 : NearSkill<Hero2010Skill1Config>
{
    private const float Touch = 1.2f,
        Seconds = 0.5f;

    /// <summary>Whom she hits on the way.</summary>
    private RangeUnit path = null!;

    protected override float Reach => Row.SkillRange;

    protected override void Begin()
    {
        path = FoesIn(Touch);
        path.UnitInRange += foe =>
        {
            if (IsCasting)
                Deal(foe, Row.BonusAttackValue + PercentOf(StatType.Damage, Row.BonusAttackPercent));
        };
        OnBlow("dash", () =>
        {
            if (IsCasting)
                Run();
        });
    }

    public override bool CheckCondition() => base.CheckCondition() && Next != null;

    /// <summary>The nearest one whom she can run to.</summary>
    private CharacterModel? Next =>
        Near.Targets.Where(foe => HasFreeWayTo(foe, Touch)).MinBy(foe => Vector2.Distance(foe.PosWorld, OwnerModel.PosWorld));

    private void Run()
    {
        if (Next is not { } next)
            return;
        path.Clear();
        Dash(
            OwnerModel.PosWorld + (next.PosWorld - OwnerModel.PosWorld).Direction() * Row.SkillRange,
            Seconds,
            step: path.Update
        );
    }
}

public sealed record Hero2010Skill2Config(float BonusAttackValue, float SkillChance = 0.25f, float BonusAttackPercent = 200)
    : SkillData(100 * SkillChance, BonusAttackValue, BonusAttackPercent)
{
    public override Hero2010Skill2Config At(SkillWorth w) => new(Tidy(w.Flat(w.Hit(4) * Few)));
}

/// <summary>Now and then a blow hits all around her, with part of their own Resistance. The parcel said which side was up.</summary>
public sealed class Hero2010Skill2 : AttackSkill<Hero2010Skill2Config>
{
    private const float Radius = 2;

    protected override bool Replaces(AttackType type) => type == AttackType.AttackMelee && RandomUtils.GetBool(Row.SkillChance);

    protected override void Strike()
    {
        PlayVfx("slash-{element}", OwnerModel);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
        {
            float damage = Row.BonusAttackValue + foe.GetTotalStatValue(StatType.Resistance) * Row.BonusAttackPercent / 100;
            foe.Interactable?.GetHit(GetDamageInfo(damage, foe, critChance: CritChance));
        }
    }
}

public sealed record Hero2010Skill3Config(float BonusAttackValue, float SkillChance = 0.25f, float BonusAttackPercent = 300)
    : SkillData(100 * SkillChance, BonusAttackValue, BonusAttackPercent)
{
    public override Hero2010Skill3Config At(SkillWorth w) => new(Tidy(w.Flat(w.Hit(4) * 0.8f)));
}

/// <summary>Now and then a shot hits with part of the target's own Armour. Undeliverable.</summary>
public sealed class Hero2010Skill3 : AttackSkill<Hero2010Skill3Config>
{
    protected override bool Replaces(AttackType type) => type == AttackType.AttackRange && RandomUtils.GetBool(Row.SkillChance);

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        float damage = Row.BonusAttackValue + target.GetTotalStatValue(StatType.Armor) * Row.BonusAttackPercent / 100;
        Shoot(
            new CurveProjectile { Look = "shot-bolt-{element}", Impact = "crit" },
            GetDamageInfo(damage, target, critChance: CritChance)
        );
    }
}
