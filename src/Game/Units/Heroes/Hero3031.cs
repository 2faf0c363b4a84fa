/*
 * Gives a ranged hero four skills that feed on each other's hits. The light of Hero3031Skill1 hits
 * each foe on a timer of its own and reports to Hero3031Skill2, which counts those hits together
 * with normal attacks until a large one is due. Hero3031Skill3 and Hero3031Skill4 also change
 * damage while it is being worked out, through OnCalculateDealDamage, and put their own Source on
 * the hits they touch. Begin resets state and hooks the events, and Strike runs at each use.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units.Heroes;

// Fanal, Lighthouse Keeper: a turning light that sees through armour, and dazzles.

public sealed record Hero3031Skill1Config(
    float DmgPercent,
    float Cooldown = 12,
    float Duration = 4,
    float Interval = 1,
    float ArmorPenChance = 30,
    float ArmorPen = 40,
    float TrueDmgTrigger = 20
) : SkillData(Duration, Interval, DmgPercent, ArmorPenChance, ArmorPen, TrueDmgTrigger), IHasCooldown
{
    public override Hero3031Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.1f));
}

/// <summary>Lets his light go round: it hits foes nearby, and sometimes through their Armour. Nobody gets past it.</summary>
public sealed class Hero3031Skill1 : ActiveSkill<Hero3031Skill1Config>
{
    private const float Radius = 3;

    /// <summary>
    /// The time from which each foe may be hit again. A foe not in it counts as 0 and is hit at
    /// once.
    /// </summary>
    private readonly Dictionary<CharacterModel, double> again = [];
    private IntervalStaticObject? lamp;

    /// <summary>
    /// Holds the cooldown back while he casts or the light still stands, so a second light doesn't
    /// come up beside the first.
    /// </summary>
    protected override bool CooldownWaits => IsCasting || lamp.Exists();

    /// <summary>He shoots from farther off than it shines.</summary>
    public override bool MoveToUse => true;

    protected override void Begin() => lamp = null;

    protected override void Strike()
    {
        // Times left from the last light would make foes wait at the start of this one.
        again.Clear();
        lamp = new()
        {
            Look = "lamp-sweep",
            Impact = "",
            Duration = Row.Duration,
            Burst = Radius,
            Follows = OwnerModel,
            Inside = Shine,
        };
        Put(lamp, OwnerModel.PosWorld, 0, FightLifetime);
    }

    /// <summary>Everybody has a time of his own until the light is round again.</summary>
    private void Shine(CharacterModel foe)
    {
        // The light may find a foe far more often than it should hurt him. With an Interval of 1,
        // a hit at 5.0 makes it pass over him until 6.0.
        if (foe.IsDead || Time.Now < again.GetValueOrDefault(foe))
            return;
        again[foe] = Time.Now + Row.Interval;
        float damage = PercentOf(StatType.Damage, Row.DmgPercent);
        // HpPercent runs from 0 to 1, hence the division. A foe at exactly 20 percent isn't bare
        // yet here, though Hero3031Skill2's own Strike counts him in.
        bool isBare = foe.HpPercent < Row.TrueDmgTrigger / 100;
        // Every hit of the light that gets this far counts as a bite. Only the one that fills the
        // count gets a config back, and then carries both damages: 30 and 250 percent make 280.
        if (Unit.Learned<Hero3031Skill2>()?.Bite() is { } catchOfTheDay)
        {
            damage += PercentOf(StatType.Damage, catchOfTheDay.DmgPercent);
            isBare |= foe.HpPercent < catchOfTheDay.TrueDmgTrigger / 100;
        }
        // A null leaves the choice of type to GetDamageInfo. The source is that of a ranged
        // attack, which is among those that Hero3031Skill3's mark answers to.
        var hit = GetDamageInfo(damage, foe, DamageSource.FromRangeAttack, isBare ? DamageType.DIRECT : null);
        // Adds to whatever penetration the hit already has: 0.1 becomes 0.5 with an ArmorPen of
        // 40.
        if (Luck(Row.ArmorPenChance))
            hit.ArmorPenetration += Row.ArmorPen / 100;
        foe.Interactable?.GetHit(hit);
        StatusVfx.Strike(OwnerModel, "hit-{element}", foe);
    }
}

public sealed record Hero3031Skill2Config(
    float DmgPercent,
    int StackTrigger = 5,
    float RootDuration = 1,
    float TrueDmgTrigger = 20
) : SkillData(StackTrigger, DmgPercent, RootDuration, TrueDmgTrigger)
{
    public override Hero3031Skill2Config At(SkillWorth w) => new(Tidy(250 * w.Share));
}

/// <summary>
/// Every few hits the next attack is a large one that roots everybody around the target. They bite, one after the other, and
/// then comes the big one.
/// </summary>
public sealed class Hero3031Skill2 : AttackSkill<Hero3031Skill2Config>
{
    private const float Radius = 1.2f;

    /// <summary>
    /// One count for normal attacks and the light, so either may fill it and both start again from
    /// 0.
    /// </summary>
    private int bites;

    protected override void Begin()
    {
        bites = 0;
        OwnerModel.OnAttack += _ => bites++;
        OwnerModel.OnDealDamage += blow =>
        {
            // Source is tested as a flag, since a hit may carry several. This is where the burst's
            // victims are rooted, one by one as they are hurt; the dead are left out.
            if ((blow.Source & Source) != 0 && !blow.Target.IsDead)
                Apply(new RootEffectModel(OwnerModel, blow.Target, Row.RootDuration));
        };
    }

    /// <summary>One more, from the light. When that makes it enough, this is the big one.</summary>
    internal Hero3031Skill2Config? Bite()
    {
        bites++;
        return Haul() ? Row : null;
    }

    /// <summary>
    /// Asking spends the count: a true sets it back to 0, so ask only where the large hit follows
    /// at once. With a StackTrigger of 5, the count of 4 gives false and stays as it is.
    /// </summary>
    private bool Haul()
    {
        if (bites < Row.StackTrigger)
            return false;
        bites = 0;
        return true;
    }

    /// <summary>
    /// The type must be tested first. An attack of another kind then never reaches Haul, and the
    /// full count waits for a ranged one.
    /// </summary>
    protected override bool Replaces(AttackType type) => type == AttackType.AttackRange && Haul();

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        // The target's health decides the type for the whole burst, healthier neighbours included.
        // The damage is a normal attack and the extra together, so 250 gives 350 percent.
        var type = target.HpPercent <= Row.TrueDmgTrigger / 100 ? DamageType.DIRECT : OwnerModel.DamageType;
        new StaticObject { Burst = Radius, Impact = "burst-{element}" }.Launch(
            target.PosWorld,
            GetDamageInfo(PercentOf(StatType.Damage, 100 + Row.DmgPercent), type: type)
        );
    }
}

public sealed record Hero3031Skill3Config(
    float DmgPercent,
    float MarkDmgPercent,
    float Cooldown = 12,
    float StunDuration = 1,
    float MarkDuration = 8,
    int MarkCount = 4
) : SkillData(DmgPercent, StunDuration, MarkDuration, MarkCount, MarkDmgPercent), IHasCooldown
{
    /// <summary>
    /// The worth of the stun is taken off before the first hit gets its part. The mark gets 0.075
    /// for each hit, which makes 0.3 over its four.
    /// </summary>
    public override Hero3031Skill3Config At(SkillWorth w) =>
        new(Tidy((w.Hit(Cooldown) - Stunning) * 0.6f), Tidy(w.Hit(Cooldown) * 0.075f));
}

/// <summary>Hits, stuns and marks the closest foe, and the next hits on it hurt more. Then he steps back to go on telling it.</summary>
public sealed class Hero3031Skill3 : NearSkill<Hero3031Skill3Config>
{
    private const float Distance = 3,
        DashSeconds = 0.4f,
        Height = 0.5f;
    private const DamageSource Marked = DamageSource.FromMeleeAttack | DamageSource.FromRangeAttack | DamageSource.FromSkill_1;

    /// <summary>
    /// Kept after Strike because the dash comes later, on a cue of the animation.
    /// </summary>
    private CharacterModel? target;
    private IStatusEffect? mark;
    private int left;

    protected override float Reach => 5;

    protected override void Begin()
    {
        (target, mark) = (null, null);
        OwnerModel.OnCalculateDealDamage += GoOn;
        OnCue("dash", _ =>
        {
            // The spot lies 3 from the foe on the side where he stands. From 1 away he goes back
            // to 3, and from 5 away he comes in to 3.
            if (target != null)
                Dash(target.PosWorld + Distance * (OwnerModel.PosWorld - target.PosWorld).Direction(), DashSeconds, Height);
        });
    }

    protected override void Strike()
    {
        target = Near.GetClosestTarget(OwnerModel.PosWorld);
        // If the hit fails, he leaves here and an earlier mark stays as it was.
        if (target == null || !Hit(target, Row.DmgPercent))
            return;
        Apply(new StunEffectModel(OwnerModel, target, Row.StunDuration));
        // The old mark ends before the new one is set, so only one foe is marked at a time and
        // left belongs to him.
        mark?.Stop();
        mark = Apply(new EmptyEffectModel(OwnerModel, target, Row.MarkDuration) { Vfx = "quarry" });
        left = Row.MarkCount;
    }

    private void GoOn(ref float damage, ref DamageInfo hit)
    {
        // A mark that was never set, was refused or has run out adds nothing, nor does a hit on
        // somebody else. Hits already carrying this skill's Source are passed over, so its own
        // blow doesn't use up the mark.
        if (
            left == 0
            || mark is not { HasFinished: false }
            || hit.Target != mark.StatusEffectModel.TargetModel
            || (hit.DamageSource & Source) != 0
            || (hit.DamageSource & Marked) == 0
        )
            return;
        left--;
        // A flat addition: with 200 Damage and 10 percent, each counted hit gains 20.
        damage += PercentOf(StatType.Damage, Row.MarkDmgPercent);
        hit.DamageSource |= Source;
    }
}

public sealed record Hero3031Skill4Config(
    float DmgPercent,
    float Cooldown = 12,
    int NumberTarget = 3,
    float BlindDuration = 3,
    float TriggerDmgPercent = 15
) : SkillData(NumberTarget, DmgPercent, BlindDuration, null, TriggerDmgPercent), IHasCooldown
{
    public override Hero3031Skill4Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Many));
}

/// <summary>Hits and blinds the strongest foes, who take more harm from him then.</summary>
public sealed class Hero3031Skill4 : NearSkill<Hero3031Skill4Config>
{
    protected override float Reach => OwnerModel.GetTotalStatValue(StatType.AttackRange);

    protected override void Begin() =>
        OwnerModel.OnCalculateDealDamage += (ref float damage, ref DamageInfo hit) =>
        {
            // Any blindness will do, whoever caused it. The factor also covers what earlier
            // handlers have added: 100 raised to 120 by a mark becomes 138 at 15 percent, but with
            // the mark coming after, it would be 135.
            if (hit.Target?.HasEffect(StatusEffectType.Blind) != true)
                return;
            damage *= 1 + Row.TriggerDmgPercent / 100;
            hit.DamageSource |= Source;
        };

    protected override void Strike()
    {
        // The soulbound item adds its ExtendHit to the number; without it, 0 is added.
        int number = Row.NumberTarget + (SpecialSoulbound<Soulbound600530DataItem>()?.ExtendHit ?? 0);
        foreach (var foe in Strongest(Near.Targets).Take(number))
            Shoot(Glare(), foe, Row.DmgPercent);
    }

    /// <summary>
    /// Makes a new bolt for each foe, which blinds when it hits.
    /// </summary>
    private StraightProjectile Glare() =>
        new()
        {
            Look = "shot-bolt-{element}",
            OnHit = victim => Apply(new BlindEffectModel(OwnerModel, victim, Row.BlindDuration)),
        };
}
