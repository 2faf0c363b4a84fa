/*
 * Gives this hero four skills that draw their strength from Health and Armour instead of Damage.
 * The first marks foes and listens to the blows they take until a count is passed and the crystal
 * bursts; the second lessens the harm she takes, and the third stuns those around her. The fourth
 * counts hits on herself, then heals and cleanses. The first has the longest path: Strike sets the
 * mark and the listener, Crack adds to the mark, Break ends it, and the end of the mark removes
 * the listener.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Geoda, Girl from the Geode: a tank of rock: her crystals crack, and all that sticks to her falls off.

public sealed record Hero3011Skill1Config(
    float BonusAttackPercent,
    float ImpactDamagePercent,
    float Cooldown = 15,
    float StunDuration = 1,
    float MarkDuration = 6,
    float MarkTrigger = 4
) : SkillData(BonusAttackPercent, StunDuration, MarkDuration, MarkTrigger - 1, ImpactDamagePercent), IHasCooldown
{
    /// <summary>
    /// Both numbers are converted to Health, because the first hit and the burst are both measured
    /// by it.
    /// </summary>
    public override Hero3011Skill1Config At(SkillWorth w) =>
        new(Tidy(w.OfHealth((w.Hit(Cooldown) - 150) * 0.3f)), Tidy(w.OfHealth(w.Hit(Cooldown) * 0.25f)));
}

/// <summary>Stuns foes around the target in crystals. Every blow on them leaves a crack, until something gives.</summary>
public sealed class Hero3011Skill1 : ActiveSkill<Hero3011Skill1Config>
{
    private const float Radius = 2;
    /// <summary>
    /// The sources that can crack a crystal: attacks and the four skills. Damage that carries none
    /// of these flags leaves the count alone.
    /// </summary>
    private const DamageSource Blows =
        DamageSource.FromMeleeAttack
        | DamageSource.FromRangeAttack
        | DamageSource.FromSkill_1
        | DamageSource.FromSkill_2
        | DamageSource.FromSkill_3
        | DamageSource.FromSkill_4;

    /// <summary>
    /// Where the spikes will rise, kept from the start of the cast so that a target that moves or
    /// falls meanwhile doesn't shift them.
    /// </summary>
    private Vector2 place;

    protected override void Execute()
    {
        // Without a target the spikes rise around herself.
        place = OwnerModel.CurrentTargetedTarget?.PosWorld ?? OwnerModel.PosWorld;
        base.Execute();
    }

    protected override void Strike()
    {
        PlayVfx("spikes", place, Radius);
        foreach (var foe in FoesAt(place, Radius))
        {
            // A foe the damage doesn't land on is neither stunned nor marked.
            if (!Deal(foe, PercentOf(StatType.Health, Row.BonusAttackPercent), DamageType.MAGIC))
                continue;
            Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
            // Heard once, however often he is marked.
            foe.OnTakeDamage -= Crack;
            // Listening starts only if the mark took hold. A new cast may renew the time of a
            // mark, whereas the blows in Crack may not, so striking a foe doesn't keep its crystal
            // alive.
            if (Mark(foe, null, canResetDuration: true) != null)
                foe.OnTakeDamage += Crack;
        }
    }

    /// <summary>
    /// Used both to set the mark and to add to it. When the mark finishes, Crack is taken off the
    /// foe, so no listener outlives its crystal.
    /// </summary>
    private MarkEffect? Mark(CharacterModel foe, Action<CharacterModel, int>? counted, bool canResetDuration) =>
        OwnerModel.AddMarkEffect(
            foe,
            MarkType.Mark3011Skill1,
            counted,
            Row.MarkDuration,
            "mark",
            () => foe.OnTakeDamage -= Crack,
            canResetDuration
        );

    /// <summary>Whoever strikes him, save her own crystals.</summary>
    private void Crack(Blow blow)
    {
        // One shared flag is enough to count. Her own damage from this skill is left out, but the
        // same skill used by another attacker does crack, since the attacker is compared as well.
        if ((blow.Source & Blows) != 0 && !(blow.Attacker == OwnerModel && blow.Source == Source) && !blow.Target.IsDead)
            Mark(blow.Target, Break, canResetDuration: false);
    }

    private void Break(CharacterModel foe, int cracks)
    {
        // With a trigger of 4, counts up to 4 do nothing and 5 bursts.
        if (cracks <= Row.MarkTrigger)
            return;
        // The mark has to go before the damage is dealt: its end takes the listener off, so the
        // burst can't crack the crystal it came from.
        OwnerModel.StopMarkEffect(foe, MarkType.Mark3011Skill1);
        PlayVfx("spikes", foe.PosWorld);
        Deal(foe, PercentOf(StatType.Health, Row.ImpactDamagePercent), DamageType.PHYSICS);
    }
}

public sealed record Hero3011Skill2Config(
    float ReduceBase,
    float HpRequire,
    float MaxReduceValue,
    float Cooldown = 12,
    float ReduceExtend = 1,
    float Duration = 6
) : SkillData(ReduceBase, ReduceExtend, HpRequire, Duration, MaxReduceValue), IHasCooldown
{
    /// <summary>
    /// The cap lies 10 above the base, so with 1 for each step ten steps of Health fill it.
    /// </summary>
    public override Hero3011Skill2Config At(SkillWorth w) =>
        new(Tidy(w.Boost(Cooldown, Duration) * 0.6f), Tidy(w.EachHealth(10)), Tidy(w.Boost(Cooldown, Duration) * 0.6f) + 10);
}

/// <summary>Takes less harm for a while, the more Health she has. She remembers that she is a rock.</summary>
public sealed class Hero3011Skill2 : ActiveSkill<Hero3011Skill2Config>
{
    protected override void Strike()
    {
        // Only whole steps of MaxHp count, as it stands at the cast. With a base of 20, 500 Health
        // for a step and 2600 MaxHp, that is 20 + 5 = 25, below the cap of 30.
        float less = Row.ReduceBase + MathF.Truncate(OwnerModel.MaxHp / Row.HpRequire) * Row.ReduceExtend;
        ApplyAndKeep(TakesLess(OwnerModel, Math.Min(less, Row.MaxReduceValue), Row.Duration));
    }
}

public sealed record Hero3011Skill3Config(float BonusAttackArmorPercent, float Cooldown = 12, float StunDuration = 1)
    : SkillData(BonusAttackArmorPercent, StunDuration),
        IHasCooldown
{
    public override Hero3011Skill3Config At(SkillWorth w) => new(Tidy(w.OfArmor((w.Hit(Cooldown) - 150) * Few)));
}

/// <summary>Hits and stuns everybody around her. She stamps, and the ground agrees.</summary>
public sealed class Hero3011Skill3 : NearSkill<Hero3011Skill3Config>
{
    protected override float Reach => 2.2f;

    /// <summary>
    /// Goes through a copy of the targets, because a blow can fell a foe and so change the list
    /// while it is being walked. The damage is worked out once and is the same for everybody.
    /// </summary>
    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Near.Radius);
        float damage = PercentOf(StatType.Armor, Row.BonusAttackArmorPercent);
        foreach (var foe in Near.Targets.ToArray())
            if (Deal(foe, damage, DamageType.MAGIC))
                Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
    }
}

public sealed record Hero3011Skill4Config(float HealArmorPercent, float NumberAttackTrigger = 10)
    : SkillData(NumberAttackTrigger, HealArmorPercent)
{
    public override Hero3011Skill4Config At(SkillWorth w) => new(Tidy(w.OfArmor(600 * w.Share)));
}

/// <summary>Every few hits taken she heals and shakes off what weakens her, and so does whoever she leans on.</summary>
public sealed class Hero3011Skill4 : PassiveSkill<Hero3011Skill4Config>
{
    protected override void Begin()
    {
        // The threshold is cut to a whole number when Begin runs, and the Tally calls Cry when it
        // is reached.
        Tally hits = new(this, (int)Row.NumberAttackTrigger, Cry);
        OwnerModel.OnTakeDamage += _ => hits.Count();
    }

    private void Cry()
    {
        Comfort(OwnerModel);
        // Without the soulbound the cry helps only herself.
        if (SpecialSoulbound<Soulbound600510DataItem>() is not { } pebble)
            return;
        var friends = RandomUtils.GetRandomList([.. Others]);
        // Those held by hard control come first. The sort keeps the order of equals, so the
        // shuffle above decides among them: with two places and one friend stunned, the second
        // place falls to chance. Fewer friends than places is no trouble.
        foreach (var friend in friends.OrderByDescending(friend => friend.IsInHardCcStatus).Take(pebble.ExtendTarget))
            Comfort(friend);
    }

    /// <summary>
    /// The heal is measured by her Armour, also when it goes to a friend.
    /// </summary>
    private void Comfort(CharacterModel unit)
    {
        Heal(unit, PercentOf(StatType.Armor, Row.HealArmorPercent));
        unit.ClearAllDebuffEffect();
    }
}
