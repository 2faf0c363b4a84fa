/*
 * Builds a tank whose four skills feed on foes close to him. The leap turns the number of foes hit
 * into shields and shorter cooldowns for friends, and the second skill replaces some melee attacks
 * with a splash that also heals. The third raises the magic damage that foes take after he hits
 * them, and the fourth sets his attack speed by the foes in range. The fourth also tells the
 * second about each kill through Ready, which makes the next melee attack a splash.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Wallop, The Leaping Whale: a tank who leaps into crowds, and whose team gains by each foe he wets.

public sealed record Hero3016Skill1Config(
    float BonusAttackHpPercent,
    float ShieldHpPercent,
    float Cooldown = 15,
    float StunDuration = 1,
    float ReduceCooldownValue = 0.3f,
    float ShieldDuration = 6
) : SkillData(BonusAttackHpPercent, StunDuration, ReduceCooldownValue, ShieldHpPercent, ShieldDuration), IHasCooldown
{
    public override Hero3016Skill1Config At(SkillWorth w) =>
        new(Tidy(w.OfHealth((w.Hit(Cooldown) - StunningAll) * Few)), Tidy(6 * w.Share));
}

/// <summary>Leaps among foes, hits and stuns them, and his friends get shields and shorter cooldowns for each one who is wet.</summary>
public sealed class Hero3016Skill1 : ActiveSkill<Hero3016Skill1Config>
{
    private const float Radius = 2.2f,
        FriendlyDistance = 5,
        Height = 1.5f;

    /// <summary>
    /// Holds himself and whoever has come into range since Begin. Nothing takes a friend out when
    /// he walks off, and the set keeps one who comes back from being served twice.
    /// </summary>
    private readonly HashSet<CharacterModel> friends = [];

    protected override void Begin()
    {
        friends.Clear();
        friends.Add(OwnerModel);
        var near = AlliesIn(FriendlyDistance);
        near.UnitInRange += friend => friends.Add(friend);
        // The range has to be updated for UnitInRange to find friends who come near during the
        // fight.
        _ = new Watch(this, near.Update);
        // The leap belongs to the cue, before the blow. Strike measures from where he stands by
        // then, so the two must stay in this order.
        OnCue("jump", seconds =>
        {
            if (LiveTarget is { } target)
                DashAfter(target, seconds, Height);
        });
    }

    protected override void Strike()
    {
        StopKept();
        PlayVfx("whale-splash", OwnerModel.PosWorld, Radius);
        // Counted before the damage, so foes who fall to the hit still add to the shields.
        var soaked = FoesAt(OwnerModel.PosWorld, Radius);
        foreach (var foe in soaked)
            if (Deal(foe, PercentOf(StatType.Health, Row.BonusAttackHpPercent), DamageType.MAGIC))
                Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
        // A leap that reaches nobody gives nothing, yet StopKept has already ended the shields of
        // the last one.
        if (soaked.Length == 0)
            return;
        // Three foes at 4 percent make 12 percent of his Health, which is 600 at 5000. Each friend
        // gets that whole amount, not a part of it.
        float shield = PercentOf(StatType.Health, soaked.Length * Row.ShieldHpPercent);
        foreach (var friend in friends.Where(friend => !friend.IsDead))
        {
            Apply(new CooldownReduceEffectModel(OwnerModel, friend, soaked.Length * Row.ReduceCooldownValue));
            ApplyAndKeep(new ShieldEffectModel(OwnerModel, friend, shield, Row.ShieldDuration));
        }
    }
}

public sealed record Hero3016Skill2Config(
    float BonusAttackHpPercent,
    float HealPercent,
    float SkillChance = 20,
    float ReduceAttackSpeedPercent = 15,
    float DurationReduceAttackSpeed = 3
) : SkillData(SkillChance, BonusAttackHpPercent, ReduceAttackSpeedPercent, DurationReduceAttackSpeed, HealPercent)
{
    public override Hero3016Skill2Config At(SkillWorth w) => new(Tidy(w.OfHealth(w.Hit(5) * Few * 0.7f)), Tidy(3 * w.Share));
}

/// <summary>Now and then an attack hits and slows all foes around him and heals the team, and always after one has fallen. It's the oar.</summary>
public sealed class Hero3016Skill2 : AttackSkill<Hero3016Skill2Config>
{
    private const float Radius = 2;

    private StackedDebuff dripping = null!;
    /// <summary>
    /// Promises that the next melee attack is a splash. It is a flag and not a count, so two kills
    /// before that attack still give one.
    /// </summary>
    private bool isNext;

    protected override void Begin()
    {
        isNext = false;
        dripping = new(1, (foe, _) =>
            Lower(foe, StatType.AttackSpeed, Row.ReduceAttackSpeedPercent, Row.DurationReduceAttackSpeed)
        );
    }

    internal void Ready() => isNext = true;

    protected override bool Replaces(AttackType type)
    {
        // The && binds first: a melee attack is let go as a plain one when luck fails and nothing
        // was promised. Other attack types leave here without spending the promise.
        if (type != AttackType.AttackMelee || !Luck(Row.SkillChance) && !isNext)
            return false;
        // Cleared for a lucky splash too, so luck and promise on the same attack give one splash,
        // not two.
        isNext = false;
        return true;
    }

    protected override void Strike()
    {
        if (LiveTarget == null)
            return;
        PlayVfx("whale-splash", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
        {
            dripping.Add(foe);
            // Stands in for the attack that was replaced, with his full Damage as a melee hit. The
            // magic part from his Health comes on top.
            Harm(foe, PercentOf(StatType.Damage, 100), OwnerModel.DamageType, DamageSource.FromMeleeAttack);
            Deal(foe, PercentOf(StatType.Health, Row.BonusAttackHpPercent), DamageType.MAGIC);
        }
        // Outside the loop over foes, so the healing is the same for one foe as for six.
        foreach (var hero in Heroes)
            Heal(hero, PercentOf(StatType.Health, Row.HealPercent));
    }
}

public sealed record Hero3016Skill3Config(
    float BonusMagicDmgPercent,
    float BonusHpRequire,
    float MarkDuration = 5,
    float BonusPercent = 1
) : SkillData(MarkDuration, BonusMagicDmgPercent, BonusPercent, BonusHpRequire)
{
    public override Hero3016Skill3Config At(SkillWorth w) => new(Tidy(30 * w.Share), Tidy(w.EachHealth(30)));
}

/// <summary>Makes foes whom he hits take more magic damage. Wet things burn badly and hurt well.</summary>
public sealed class Hero3016Skill3 : PassiveSkill<Hero3016Skill3Config>
{
    protected override void Begin()
    {
        StackedDebuff mark = new(1, (foe, _) =>
            new MarkEffectModel(OwnerModel, foe, MarkType.Mark3016Skill3, Row.MarkDuration) { Vfx = "mark" }
        );
        OwnerModel.OnDealDamage += blow =>
        {
            // The order matters: a dead target is turned away before Add is called on it. When Add
            // gives 0, the extra damage is left out as well.
            if (blow.Target.IsDead || mark.Add(blow.Target) == 0)
                return;
            // Counts whole steps of Health: 3500 MaxHp with 1000 a step gives 3, and at 1 percent
            // each a base of 30 becomes 33. BonusHpRequire must be above zero.
            float more = Row.BonusMagicDmgPercent + MathF.Truncate(OwnerModel.MaxHp / Row.BonusHpRequire) * Row.BonusPercent;
            Apply(TakesMore(blow.Target, more, Row.MarkDuration, DamageType.MAGIC));
        };
    }
}

public sealed record Hero3016Skill4Config(float BonusAspPercent, float MaxBonusAspPercent, float Range = 5)
    : SkillData(BonusAspPercent, MaxBonusAspPercent)
{
    /// <summary>
    /// The limit is five times the rounded bonus, so it is reached at five foes: a Share of 0.5
    /// gives 6 a foe and at most 30.
    /// </summary>
    public override Hero3016Skill4Config At(SkillWorth w) => new(Tidy(12 * w.Share), 5 * Tidy(12 * w.Share));
}

/// <summary>Strikes faster for each foe nearby. He never liked an empty pool.</summary>
public sealed class Hero3016Skill4 : PassiveSkill<Hero3016Skill4Config>
{
    protected override void Begin()
    {
        var pool = FoesIn(Row.Range);
        // The stack itself has no real limit here; Splash sets the limits for each stat, as they
        // differ.
        StackedBuff splashing = new(this, int.MaxValue, Splash);
        _ = new Watch(this, () => splashing.Set(pool.Targets.Count));
        OwnerModel.OnKillTarget += _ => Unit.Learned<Hero3016Skill2>()?.Ready();
    }

    private IEnumerable<StatusEffectModel> Splash(int foes)
    {
        // With 6 a foe and a limit of 30, three foes give 18 and seven give 30, not 42.
        yield return Raise(OwnerModel, StatType.AttackSpeed, Math.Min(foes * Row.BonusAspPercent, Row.MaxBonusAspPercent), -1);
        // Without the ring the list ends after the attack speed, and Armor and Resistance stay as
        // they are.
        if (SpecialSoulbound<Soulbound600515DataItem>() is not { } ring)
            yield break;
        yield return Raise(OwnerModel, StatType.Armor, Math.Min(foes * ring.BonusArmor, ring.BonusArmorMax), -1);
        yield return Raise(OwnerModel, StatType.Resistance, Math.Min(foes * ring.BonusRes, ring.BonusResMax), -1);
    }
}
