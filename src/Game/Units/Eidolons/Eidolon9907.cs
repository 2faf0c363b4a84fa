/*
 * Burns and hits foes close by, and rewards the burning. The first skill sets foes alight, and the
 * other two look for that Burn effect: the second hits harder for it, the third heals by it. The
 * effect on the foe is the only link between them, so a burn from elsewhere serves as well. The
 * first also passes Damage to the strongest heroes.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Cindrak, The Last Coal: burns whoever stands near, and heals by it.

public sealed record Eidolon9907Skill1Config(
    float BonusAttack,
    float BonusBuffAttack,
    float Cooldown = 10,
    float TimeBurn = 3,
    float NumberHeroBuff = 2,
    float TimeBuffAttack = 6
) : SkillData(BonusAttack, TimeBurn, NumberHeroBuff, BonusBuffAttack, TimeBuffAttack), IHasCooldown
{
    /// <summary>
    /// The burn's worth over its whole TimeBurn comes off before the scaling, so a longer burn
    /// leaves less for the hit itself.
    /// </summary>
    public override Eidolon9907Skill1Config At(SkillWorth w) =>
        new(Tidy((w.Hit(Cooldown) - TimeBurn * Burning) * Few), Tidy(15 * w.Share));
}

/// <summary>Hits and burns foes nearby, and the strongest heroes get Damage for each. He hands out coals.</summary>
public sealed class Eidolon9907Skill1 : NearSkill<Eidolon9907Skill1Config>
{
    protected override float Reach => 2.4f;

    protected override void Strike()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Reach);
        // Taken before the hits, so foes who fall to them still count for the heroes' buff below.
        CharacterModel[] foes = [.. Near.Targets];
        foreach (var foe in foes)
            if (Hit(foe, Row.BonusAttack))
                Apply(new BurnModel(OwnerModel, foe, Row.TimeBurn));
        if (foes.Length == 0)
            return;
        // The buff grows with the number of foes, and percent becomes a fraction: three foes at 15
        // give 3 * 15 / 100 = 0.45. A foe whom the hit failed on counts too.
        foreach (var hero in Strongest(Heroes).Take((int)Row.NumberHeroBuff))
            OwnerModel.AddAffectStatBuff(
                hero,
                foes.Length * Row.BonusBuffAttack / 100,
                StatType.Damage,
                StatModifyType.TotalMultiply,
                Row.TimeBuffAttack
            );
    }
}

public sealed record Eidolon9907Skill2Config(
    float BonusAttack,
    float BonusAttackBurn,
    float Cooldown = 10,
    float CountNormalAttack = 3
) : SkillData(CountNormalAttack, BonusAttack, BonusAttackBurn), IHasCooldown
{
    public override Eidolon9907Skill2Config At(SkillWorth w) =>
        new(Tidy(w.OfHealth(w.Hit(Cooldown) * 0.1f)), Tidy(w.OfHealth(w.Hit(Cooldown) * 0.15f)));
}

/// <summary>Strikes several times in a row, burning foes harder. Only after the last one he rests.</summary>
public sealed class Eidolon9907Skill2 : NearSkill<Eidolon9907Skill2Config>
{
    /// <summary>
    /// How many times the cooldown has been put off since it last started.
    /// </summary>
    private int lumps;

    protected override float Reach => 2;

    protected override void Begin()
    {
        lumps = 0;
        KeepPaceWithAttacks();
    }

    /// <summary>
    /// Holds the cooldown back so that the skill can go on striking. With CountNormalAttack 3, the
    /// first three calls only count up; the fourth sets the count back to 0 and starts it.
    /// </summary>
    protected override void StartCooldown()
    {
        if (lumps++ < Row.CountNormalAttack)
            return;
        lumps = 0;
        base.StartCooldown();
    }

    /// <summary>
    /// Each foe takes the full Damage stat plus a share of Health, and whether he burns decides
    /// which share. The two are not added together.
    /// </summary>
    protected override void Strike()
    {
        foreach (var foe in Near.Targets.ToArray())
            Deal(
                foe,
                PercentOf(StatType.Damage, 100)
                    + PercentOf(StatType.Health, foe.HasEffect(StatusEffectType.Burn) ? Row.BonusAttackBurn : Row.BonusAttack)
            );
    }
}

public sealed record Eidolon9907Skill3Config(float BonusAttack, float RegenHealth = 10) : SkillData(BonusAttack, RegenHealth)
{
    public override Eidolon9907Skill3Config At(SkillWorth w) => new(Tidy(60 * w.Share));
}

/// <summary>Hurts foes nearby all the time, and heals by those who burn. It is warm beside him.</summary>
public sealed class Eidolon9907Skill3 : PassiveSkill<Eidolon9907Skill3Config>
{
    private const float Radius = 2.2f;

    protected override void Begin()
    {
        PlayVfx("aura-{element}", OwnerModel).Until(FightLifetime);
        // Runs Glow once a second. The watch is tied to this skill, so no reference to it is kept.
        _ = new Watch(this, Glow) { Every = 1 };
    }

    private void Glow()
    {
        // Not before he is there.
        if (OwnerModel.IsPosing)
            return;
        // Here burning is a sum of damage, not a count of foes. At 60 damage with two of three
        // foes on fire it comes to 120, and RegenHealth 10 heals 12.
        float damage = PercentOf(StatType.Damage, Row.BonusAttack),
            burning = 0;
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
        {
            Deal(foe, damage, DamageType.MAGIC);
            if (foe.HasEffect(StatusEffectType.Burn))
                burning += damage;
        }
        if (burning > 0)
            Heal(OwnerModel, burning * Row.RegenHealth / 100);
    }
}
