/*
 * Gives this hero four skills, with numbers worked out in the At methods of the config records and
 * read through Row when a skill acts. Begin prepares counters, timed forms and listeners; Strike
 * does the deed of the three active skills, while the passive second one lives on OnDealDamage
 * alone. Resistance ties them together: the first skill raises hers, the second lowers that of
 * foes, and the third and fourth turn hers into attack bonuses and damage. What happens after a
 * hit is left to callbacks, so much of the outcome falls after Strike has returned.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Matroya, Nesting-Doll Witch: foes she has marked burst when they fall, and each makes her harder.

public sealed record Hero3009Skill1Config(
    float BonusAttackPercent,
    float BonusResistance,
    float MaxBonusResistance,
    float Cooldown = 10,
    float BurnDuration = 3
) : SkillData(BonusAttackPercent, BurnDuration, BonusResistance, MaxBonusResistance), IHasCooldown
{
    /// <summary>
    /// What the burn is worth over its duration comes off the hit before scaling. The cap is eight
    /// times the rounded step, so exactly eight fallen foes fill it.
    /// </summary>
    public override Hero3009Skill1Config At(SkillWorth w) =>
        new(Tidy((w.Hit(Cooldown) - BurnDuration * Burning) * Few), Tidy(w.FlatArmor(5)), 8 * Tidy(w.FlatArmor(5)));
}

/// <summary>
/// Hits and burns foes around the target, and gets Resistance for each
/// that falls. The bits that come back make her a little thicker.
/// </summary>
public sealed class Hero3009Skill1 : ActiveSkill<Hero3009Skill1Config>
{
    private const float Radius = 1.8f;

    /// <summary>
    /// Counts the foes that fell to the doll, and turns the count into Resistance.
    /// </summary>
    private StackedBuff shell = null!;

    /// <summary>
    /// The count has no practical limit, only the bonus has: at 5 for each foe and a cap of 40, the
    /// ninth gives min(45, 40) = 40.
    /// </summary>
    protected override void Begin() =>
        shell = new(this, int.MaxValue, beaten =>
            [RaiseBy(OwnerModel, StatType.Resistance, Math.Min(beaten * Row.BonusResistance, Row.MaxBonusResistance), -1)]
        );

    protected override void Execute()
    {
        // The guard goes on before the base cast runs, so it doesn't wait for the doll to be
        // thrown.
        if (HasSpecialSoulbound)
            Apply(new BlockDebuffEffectModel(OwnerModel, OwnerModel, GetDurationSkill()));
        base.Execute();
    }

    protected override void Strike()
    {
        // The target is asked for anew here, and without a live one nothing is thrown.
        if (LiveTarget is not { } target)
            return;
        // The cast holds only while HasSpecialSoulbound means exactly this behaviour; another type
        // would throw here. The factor multiplies the percentage: 200 with a factor of 1.5 strikes
        // for 300 percent of Damage.
        float times = HasSpecialSoulbound ? ((Soulbound600508Behavior)SoulboundBehavior!).GetBuffDmg() : 1;
        float damage = PercentOf(StatType.Damage, Row.BonusAttackPercent * times);
        Shoot(Doll(), GetDamageInfo(damage, target, type: DamageType.MAGIC, critChance: CritChance));
    }

    private CurveProjectile Doll() =>
        new()
        {
            Look = "shot-doll",
            Impact = "burst-{element}",
            Burst = Radius,
            BurstsOnGround = true,
            OnHit = Scorch,
        };

    /// <summary>
    /// Called for a foe the burst has hit. It needs the hit's damage to be settled already, since
    /// IsDead decides between a stack and a burn. A foe that falls later to the burn adds no stack
    /// here.
    /// </summary>
    private void Scorch(CharacterModel foe)
    {
        if (foe.IsDead)
            shell.Add();
        else
            Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration));
    }
}

public sealed record Hero3009Skill2Config(
    float ReduceMagicResPercent,
    float BuffAtkPercent,
    float MaxBuffAtkPercent,
    float ReduceDuration = 5
) : SkillData(ReduceMagicResPercent, ReduceDuration, BuffAtkPercent, MaxBuffAtkPercent)
{
    /// <summary>
    /// The cap is five times the step, so five opened foes reach it: a step of 3 gives a cap of 15.
    /// </summary>
    public override Hero3009Skill2Config At(SkillWorth w) => new(Tidy(60 * w.Share), w.Count(2, 4), 5 * w.Count(2, 4));
}

/// <summary>Takes Resistance from everybody she hurts, and has more critical hits for each of them. She likes seeing what is inside.</summary>
public sealed class Hero3009Skill2 : PassiveSkill<Hero3009Skill2Config>
{
    /// <summary>
    /// Keeps two things in step: the debuff on the foes, and a count of how many carry it, which
    /// feeds her critical chance. The handler raises the count, the end of a debuff lowers it, and
    /// the Watch carries it over to the buff.
    /// </summary>
    protected override void Begin()
    {
        // Lives on in the closures below, and starts from zero whenever Begin runs.
        int open = 0;
        StackedBuff curiosity = new(this, int.MaxValue, foes =>
            [Raise(OwnerModel, StatType.CritChance, Math.Min(foes * Row.BuffAtkPercent, Row.MaxBuffAtkPercent), -1)]
        );
        StackedDebuff opened = new(1, (foe, _) => Open(foe));
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Target.IsDead)
                return;
            // Must be asked before Add, which changes the answer. A foe hit again while still
            // opened only has the debuff renewed and isn't counted twice.
            bool isNew = opened.CountOn(blow.Target) == 0;
            if (opened.Add(blow.Target) > 0 && isNew)
                open++;
        };
        _ = new Watch(this, () => curiosity.Set(open));

        StatDebuffEffectModel Open(CharacterModel foe)
        {
            var opening = Lower(foe, StatType.Resistance, Row.ReduceMagicResPercent, Row.ReduceDuration);
            // The counterpart of the increment above; without it foes would go on counting after
            // their debuff had ended.
            opening.FinishedEvent = () => open--;
            return opening;
        }
    }
}

public sealed record Hero3009Skill3Config(
    float BonusAspPercent,
    float AspMagicResRequire,
    float BonusAtkPercent,
    float AtkMagicResRequire,
    float Cooldown = 15,
    float BonusAspBaseMagicRes = 1,
    float BonusAtkBaseMagicRes = 1,
    float Duration = 6,
    float BonusDuration = 0.5f,
    float MaxBonusDuration = 4
)
    : SkillData(
        BonusAspPercent,
        BonusAspBaseMagicRes,
        AspMagicResRequire,
        BonusAtkPercent,
        BonusAtkBaseMagicRes,
        AtkMagicResRequire,
        Duration,
        BonusDuration,
        MaxBonusDuration
    ),
        IHasCooldown
{
    public override Hero3009Skill3Config At(SkillWorth w) =>
        new(
            BonusAspPercent: Tidy(w.Boost(Cooldown, 8) * 0.35f),
            AspMagicResRequire: Tidy(w.EachArmor(15)),
            BonusAtkPercent: Tidy(w.Boost(Cooldown, 8) * 0.35f),
            AtkMagicResRequire: Tidy(w.EachArmor(15))
        );
}

/// <summary>Attacks faster and harder for a while, by her Resistance; each attack makes it last longer.</summary>
public sealed class Hero3009Skill3 : ActiveSkill<Hero3009Skill3Config>
{
    /// <summary>
    /// The time during which the bonuses hold. Its end calls StopKept, which takes off what Strike
    /// applied with ApplyAndKeep.
    /// </summary>
    private TimedForm heat = null!;

    protected override void Begin()
    {
        // The callback names heat itself, which works because it runs only once the form begins,
        // after the assignment.
        heat = new(this, () => PlayVfx("aura-{element}", OwnerModel).Until(heat.Lifetime), StopKept);
        OwnerModel.OnStartBlockBuff += _ => heat.End();
        OwnerModel.OnDealDamage += blow =>
        {
            // Only attacks lengthen it, not skill damage. With steps of 0.5 and a limit of 4,
            // eight attacks use up the extension.
            if (blow.Source.IsAttack())
                heat.Extend(Row.BonusDuration, Row.MaxBonusDuration);
        };
    }

    protected override void Strike()
    {
        // Clears the bonuses of an earlier cast first, or casting again before the time is up
        // would lay new ones on top.
        StopKept();
        heat.Begin(Row.Duration);
        // Read once for each cast, so Resistance gained or lost later changes nothing until the
        // next one.
        float resistance = OwnerModel.GetTotalStatValue(StatType.Resistance);
        // Only whole steps count: with 37 Resistance, 10 needed for a step, a base of 20 and 1 for
        // each step, the result is 20 + 3 = 23.
        float speed = Row.BonusAspPercent + MathF.Truncate(resistance / Row.AspMagicResRequire) * Row.BonusAspBaseMagicRes,
            strength = Row.BonusAtkPercent + MathF.Truncate(resistance / Row.AtkMagicResRequire) * Row.BonusAtkBaseMagicRes;
        ApplyAndKeep(Raise(OwnerModel, StatType.AttackSpeed, speed, -1));
        ApplyAndKeep(Raise(OwnerModel, StatType.Damage, strength, -1));
    }
}

public sealed record Hero3009Skill4Config(
    float BonusAttackPercent,
    float ImpactDmgPercent,
    float Cooldown = 12,
    float MarkDuration = 6
) : SkillData(BonusAttackPercent, MarkDuration, ImpactDmgPercent), IHasCooldown
{
    public override Hero3009Skill4Config At(SkillWorth w) =>
        new(Tidy(w.OfResistance(w.Hit(Cooldown) * Many * 0.7f)), Tidy(w.Hit(Cooldown) * Many / 2));
}

/// <summary>Hits and marks foes around the target, who burst when they fall. She leaves one of her sisters with each.</summary>
public sealed class Hero3009Skill4 : ActiveSkill<Hero3009Skill4Config>
{
    private const float Radius = 1.5f,
        BlastRadius = 2;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(
                new StraightProjectile { Burst = Radius, OnHit = Mark },
                GetDamageInfo(PercentOf(StatType.Resistance, Row.BonusAttackPercent), target, type: DamageType.MAGIC)
            );
    }

    /// <summary>Each hit leaves one of its own.</summary>
    private void Mark(CharacterModel foe)
    {
        // If no mark comes of it, the cast yields null and no burst is prepared. The callback is
        // hung on the effect itself, so each marked foe has its own.
        MarkEffectModel fuse = new(OwnerModel, foe, MarkType.Mark3009Skill4, Row.MarkDuration) { Vfx = "mark" };
        (Apply(fuse) as MarkEffect)?.SetOnBeforeComplete((unit, _) => Burn(unit));
    }

    /// <summary>
    /// Runs just before the mark completes, whatever ended it. A mark that runs out on a living foe
    /// does nothing, and neither does one that outlives her.
    /// </summary>
    private void Burn(CharacterModel foe)
    {
        if (foe.IsDead && !OwnerModel.IsDead)
            Blast(foe.PosWorld);
    }

    /// <summary>
    /// Strikes around the place where the foe fell. If that fells another marked foe, its own mark
    /// leads back here through Burn, so bursts can run on from one to the next.
    /// </summary>
    private void Blast(Vector2 place)
    {
        PlayVfx("doll-opens", place, BlastRadius);
        foreach (var foe in FoesAt(place, BlastRadius))
            Deal(foe, PercentOf(StatType.Damage, Row.ImpactDmgPercent), DamageType.MAGIC);
    }
}
