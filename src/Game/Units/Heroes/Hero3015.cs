using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Sporrel, Mushroom Sage: sows spores that burst, and hides behind a soft shield.

public sealed record Hero3015Skill1Config(
    float BonusAtkPercent,
    float ImpactDmgHpPercent,
    float Cooldown = 10,
    float SkillRange = 5,
    float MarkDuration = 8,
    float TargetCooldown = 3,
    int Limit = 3
) : SkillData(BonusAtkPercent, MarkDuration, ImpactDmgHpPercent, Limit), IHasCooldown
{
    public override Hero3015Skill1Config At(SkillWorth w) =>
        new(Tidy(w.Hit(Cooldown) * Many * 0.6f), Tidy(w.OfTheirHealth(w.Hit(Cooldown) * 0.3f)));
}

/// <summary>Hits foes nearby and sows spores on them, which burst when there are enough. He shakes his hat.</summary>
public sealed class Hero3015Skill1 : NearSkill<Hero3015Skill1Config>
{
    private const float BurstRadius = 1.8f;

    private readonly Dictionary<CharacterModel, double> weeded = [];

    protected override float Reach => Row.SkillRange;

    protected override void Begin() => weeded.Clear();

    protected override void Strike()
    {
        PlayVfx("mushroom-ring", OwnerModel.PosWorld, BurstRadius);
        foreach (var foe in Near.Targets.ToArray())
        {
            Sow(foe);
            Hit(foe, Row.BonusAtkPercent);
        }
    }

    /// <summary>One more spore on a foe. Enough of them burst, and so do those on whoever is beaten.</summary>
    internal void Sow(CharacterModel foe)
    {
        Unit.Learned<Hero3015Skill4>()?.Count();
        // Where none grow, new ones need a while.
        if (!foe.HasMarkEffect(MarkType.Mark3015))
        {
            if (weeded.GetValueOrDefault(foe) > Time.Now)
                return;
            weeded[foe] = Time.Now + Row.TargetCooldown;
        }
        OwnerModel.AddMarkEffect(
            foe,
            MarkType.Mark3015,
            Ripen,
            Row.MarkDuration,
            "mark",
            canResetDuration: true,
            onBeforeFinish: (unit, _) =>
            {
                if (unit.IsDead)
                    Burst(unit);
            }
        );
    }

    private void Ripen(CharacterModel foe, int spores)
    {
        if (spores < Row.Limit)
            return;
        OwnerModel.StopMarkEffect(foe, MarkType.Mark3015);
        Burst(foe);
    }

    /// <summary>The cloud takes a part of everybody's health, and grows on those around.</summary>
    private void Burst(CharacterModel centre)
    {
        StaticObject cloud = new()
        {
            Burst = BurstRadius,
            Impact = "mushroom-ring",
            DamageOf = foe => foe.CurrentHp * Row.ImpactDmgHpPercent / 100,
            OnHit = foe =>
            {
                if (foe != centre && !foe.IsDead)
                    Sow(foe);
            },
        };
        Put(cloud, centre.PosWorld, 0);
    }
}

public sealed record Hero3015Skill2Config(int NumberBlockDamage, float Cooldown = 15, float PenetrateMagicResPercent = 30)
    : SkillData(NumberBlockDamage),
        IHasCooldown
{
    public override Hero3015Skill2Config At(SkillWorth w) => new(w.Count(3, 5));
}

/// <summary>Blocks the next few hits, and his magic finds less Resistance meanwhile. There is more of him than they think, and it is soft.</summary>
public sealed class Hero3015Skill2 : ActiveSkill<Hero3015Skill2Config>
{
    protected override void Strike()
    {
        StopKept();
        float pierced = 0;
        int hits = Row.NumberBlockDamage + (SpecialSoulbound<Soulbound600514DataItem>()?.BonusBlockHit ?? 0);
        DmgBlockHitCountEffectModel cushion = new(OwnerModel, OwnerModel, DamageType.ANY, hits, -1)
        {
            FinishedEvent = () => OwnerModel.DebuffStat(StatType.MagicPenetration, pierced, StatModifyType.TotalBonus),
            Vfx = "shield",
        };
        // No shield, no courage.
        if (ApplyAndKeep(cushion) == null)
            return;
        float courage = Row.PenetrateMagicResPercent / 100;
        pierced = OwnerModel.BuffStat(StatType.MagicPenetration, courage, StatModifyType.TotalBonus);
    }
}

public sealed record Hero3015Skill3Config(float BonusAtkPercent, float Cooldown = 12) : SkillData(BonusAtkPercent), IHasCooldown
{
    public override Hero3015Skill3Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>Hits foes around the target and sows spores on them. The puffball was ripe.</summary>
public sealed class Hero3015Skill3 : ActiveSkill<Hero3015Skill3Config>
{
    private const float Radius = 1.8f;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(Puffball(), target, Row.BonusAtkPercent);
    }

    private CurveProjectile Puffball() =>
        new()
        {
            Look = "shot-puffball",
            Impact = "burst-{element}",
            Burst = Radius,
            BurstsOnGround = true,
            OnHit = foe => Unit.Learned<Hero3015Skill1>()?.Sow(foe),
        };
}

public sealed record Hero3015Skill4Config(float DmgPercent, int StackTrigger = 10, float CooldownReduce = 1)
    : SkillData(StackTrigger, DmgPercent, CooldownReduce)
{
    public override Hero3015Skill4Config At(SkillWorth w) => new(Tidy(w.Hit(StackTrigger) * Few));
}

/// <summary>Every few spores he hits foes around the target, and his cooldowns get shorter. He sneezes.</summary>
public sealed class Hero3015Skill4 : ActiveSkill<Hero3015Skill4Config>
{
    private const float Radius = 2.2f;
    private const int MostShown = 5;

    private Charges itch = null!;
    private int spores;

    public override float Readiness => Math.Min((float)spores / Row.StackTrigger, 1);

    protected override void Begin()
    {
        itch = new(this, "spore-ready");
        spores = 0;
    }

    internal void Count()
    {
        spores++;
        itch.Count = (int)(MostShown * Readiness);
    }

    public override bool CheckCondition() => base.CheckCondition() && spores >= Row.StackTrigger;

    protected override void Strike()
    {
        spores = itch.Count = 0;
        Apply(new CooldownReduceEffectModel(OwnerModel, OwnerModel, Row.CooldownReduce));
        if (LiveTarget is { } target)
            Shoot(Sneeze(), target, Row.DmgPercent);
    }

    private CurveProjectile Sneeze() =>
        new()
        {
            Look = "shot-puffball",
            Impact = "burst-{element}",
            Burst = Radius,
            BurstsOnGround = true,
        };
}
