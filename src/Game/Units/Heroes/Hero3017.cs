/*
 * Builds a tank who draws harm to himself and hinders foes around him. The first skill dashes and
 * hits, the second heals and shields from debuffs, the third shares the damage of friends for a
 * while, and the fourth replaces a melee attack once enough have been counted. The second and
 * third put their effects through ApplyAndKeep, so that a new cast or an early end can stop them
 * together. Counting of blocked debuffs is done by a handler that lives as long as its effect.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Rambert, Shepherd Knight: a tank who takes the blows that were meant for others.

public sealed record Hero3017Skill1Config(
    float DmgArmorPercent,
    float Cooldown = 12,
    float DmgTakenAddPercent = 10,
    float Duration = 5,
    float CooldownExtend = 2
) : SkillData(DmgArmorPercent, DmgTakenAddPercent, Duration, CooldownExtend), IHasCooldown
{
    public override Hero3017Skill1Config At(SkillWorth w) => new(Tidy(w.OfArmor(w.Hit(Cooldown) * 0.3f)));
}

/// <summary>Dashes to the weakest foe and hits all around it; they take more harm and wait longer for their skills.</summary>
public sealed class Hero3017Skill1 : NearSkill<Hero3017Skill1Config>
{
    private const float Radius = 2;

    protected override float Reach => 5;

    protected override void Begin() => OnCue("dash", seconds =>
        {
            // Chooses by percent of health within Reach. With nobody there he doesn't dash, and
            // Strike still hits around the spot where he stands.
            if (Near.GetLowestPercentHealthTarget() is { } stray)
                DashAfter(stray, seconds);
        });

    protected override void Strike()
    {
        PlayVfx("wool-rush", OwnerModel.PosWorld, Radius);
        float delay = Row.CooldownExtend + (SpecialSoulbound<Soulbound600516DataItem>()?.ExtendCooldown ?? 0);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
        {
            // A foe for whom Deal returns false gets neither the extra harm nor the longer
            // cooldowns.
            if (!Deal(foe, PercentOf(StatType.Armor, Row.DmgArmorPercent), DamageType.PHYSICS))
                continue;
            Apply(TakesMore(foe, Row.DmgTakenAddPercent, Row.Duration));
            Apply(new CooldownExtendEffectModel(OwnerModel, foe, delay));
        }
    }
}

public sealed record Hero3017Skill2Config(
    float RegenHpPercent,
    float Cooldown = 12,
    int NumberTarget = 2,
    float Duration = 4,
    int NumberBlockDebuff = 2
) : SkillData(NumberTarget, RegenHpPercent, Duration, NumberBlockDebuff), IHasCooldown
{
    /// <summary>
    /// Level 1 gives 1 percent and level 5 gives 3.
    /// </summary>
    public override Hero3017Skill2Config At(SkillWorth w) => new(0.5f + 0.5f * w.Level);
}

/// <summary>Heals the most hurt friends bit by bit, and keeps the first few bad effects off them. It's the wool.</summary>
public sealed class Hero3017Skill2 : ActiveSkill<Hero3017Skill2Config>
{
    protected override void Strike()
    {
        StopKept();
        // Sorted by health points, not by percent: a hero with 300 of 400 comes before one with
        // 500 of 5000.
        foreach (var hero in Heroes.OrderBy(hero => hero.CurrentHp).Take(Row.NumberTarget))
        {
            ApplyAndKeep(new RegenEffectModel(OwnerModel, hero, PercentOf(StatType.Health, Row.RegenHpPercent), Row.Duration, 1));
            Wrap(hero);
        }
    }

    /// <summary>
    /// Each call has its own count and effect, shared with Fray, so the wrapped heroes are counted
    /// apart.
    /// </summary>
    private void Wrap(CharacterModel hero)
    {
        int keptOut = 0;
        // Declared before the effect is made, because Fray needs it to stop that effect and the
        // handler is taken off by the effect's own end.
        IStatusEffect? wool = null;
        wool = ApplyAndKeep(
            new BlockDebuffEffectModel(OwnerModel, hero, Row.Duration) { FinishedEvent = () => hero.EventBlockDebuff -= Fray }
        );
        if (wool != null)
            hero.EventBlockDebuff += Fray;

        void Fray(StatusEffectType type)
        {
            // With NumberBlockDebuff at 2, the first blocked effect only counts and the second
            // stops the wool. Stopping it leads to FinishedEvent, which takes Fray off the hero.
            if (++keptOut >= Row.NumberBlockDebuff)
                wool?.Stop();
        }
    }
}

public sealed record Hero3017Skill3Config(
    float DmgTakenSubPercent,
    float Cooldown = 15,
    float Duration = 6,
    float DmgSplitPercent = 30
) : SkillData(Duration, DmgSplitPercent, DmgTakenSubPercent), IHasCooldown
{
    public override Hero3017Skill3Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, Duration) * 0.6f));
}

/// <summary>Takes the blows that were meant for his friends, part of each, and is harder meanwhile.</summary>
public sealed class Hero3017Skill3 : ActiveSkill<Hero3017Skill3Config>
{
    private TimedForm watch = null!;

    protected override void Begin()
    {
        // Whether the time runs out or End is called, StopKept ends his own protection and the
        // sharing together.
        watch = new(this, off: StopKept);
        OwnerModel.OnStartBlockBuff += _ => watch.End();
    }

    protected override void Strike()
    {
        // Comes before the check, so a cast during a block buff still ends the last watch. It also
        // clears the old effects before new ones are added.
        watch.End();
        if (OwnerModel.IsInBlockBuff)
            return;
        // Begins before the effects are kept, so that nothing done at the start of the watch can
        // end them.
        watch.Begin(Row.Duration);
        ApplyAndKeep(TakesLess(OwnerModel, Row.DmgTakenSubPercent, Row.Duration));
        float share = Row.DmgSplitPercent / 100;
        foreach (var friend in Others)
            ApplyAndKeep(new DmgTakenShareEffectModel(OwnerModel, friend, share, Row.Duration, DamageType.ANY, TakeOver));
    }

    /// <summary>
    /// Shows the shared blow and changes no damage; the chain points from him to the friend.
    /// </summary>
    private void TakeOver(float share, CharacterModel friend)
    {
        PlayVfx("shield-hit", OwnerModel);
        PlayVfx("chain-{element}", OwnerModel.PosWorld, aim: friend.PosWorld - OwnerModel.PosWorld);
    }
}

public sealed record Hero3017Skill4Config(float DmgHpPercent, int StackTrigger = 5, float SilenceChance = 30, float Duration = 1)
    : SkillData(StackTrigger, DmgHpPercent, SilenceChance, Duration)
{
    public override Hero3017Skill4Config At(SkillWorth w) => new(Tidy(w.OfTheirHealth(250 * w.Share)));
}

/// <summary>Every few attacks he hits everybody around for part of their Health, and some fall silent. One, two, three, four ...</summary>
public sealed class Hero3017Skill4 : NthAttackSkill<Hero3017Skill4Config>
{
    private const float Radius = 1.5f;

    protected override int Every => Row.StackTrigger;

    protected override bool Fits(AttackType type) => type == AttackType.AttackMelee;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        PlayVfx("wool-rush", target.PosWorld, Radius);
        // The circle lies around the target, not around him, so foes behind the target are reached
        // too.
        foreach (var foe in FoesAt(target.PosWorld, Radius))
        {
            // Worked out for each foe from his own MaxHp: 300 Damage and 3 percent of 4000 make
            // 420.
            float damage = PercentOf(StatType.Damage, 100) + foe.MaxHp * Row.DmgHpPercent / 100;
            bool livesOn = Deal(foe, damage, DamageType.PHYSICS, DamageSource.FromMeleeAttack);
            // Luck is rolled anew for each foe who lives on, so one attack may silence some and
            // spare others.
            if (livesOn && Luck(Row.SilenceChance))
                Apply(new SilentEffectModel(OwnerModel, foe, Row.Duration));
        }
    }
}
