/*
 * Drives a tank's four skills: a shield with links to his friends, one damage reduction chosen
 * from his stats, a counterblow after a number of hits taken, and a second life. Each skill reads
 * its numbers from a config record, whose At works out the values that depend on SkillWorth and
 * leaves the others at their defaults. Begin sets up state and event handlers, and the other
 * methods rely on that. The end of the shield takes links and healing down with it, and the second
 * life uses this by calling LetGo on the first skill.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Pillar, Caterpillar Knight: a tank who takes part of his friends' harm, and comes out of a cocoon instead of falling.

public sealed record Hero3026Skill1Config(
    float ShieldValue,
    float RegenPercent,
    float Cooldown = 15,
    float Duration = 6,
    float DmgReduce = 20,
    float HpTrigger = 40,
    float RegenDuration = 4,
    float Interval = 1
) : SkillData(ShieldValue, Duration, DmgReduce, HpTrigger, RegenPercent, RegenDuration, Interval), IHasCooldown
{
    /// <summary>
    /// Shield and healing both grow with w.Hit(Cooldown), so a longer cooldown pays for itself in
    /// strength.
    /// </summary>
    public override Hero3026Skill1Config At(SkillWorth w) =>
        new(Tidy(w.OfHealth(w.Hit(Cooldown) * 0.8f)), Tidy(w.OfArmor(w.Hit(Cooldown) * 0.05f)));
}

/// <summary>Shields himself and takes part of his friends' harm; with little health left he heals. Six arms, six shields.</summary>
public sealed class Hero3026Skill1 : ActiveSkill<Hero3026Skill1Config>
{
    /// <summary>
    /// Both may still point at effects that have ended, so Munch looks at HasFinished before it
    /// counts the shield as up.
    /// </summary>
    private IStatusEffect? shield,
        meal;

    protected override void Begin()
    {
        (shield, meal) = (null, null);
        OwnerModel.HealthChangedEvent += change =>
        {
            // Changes that come from health regeneration are passed over, so such ticks can't keep
            // renewing the meal's time.
            if (change.Source != DamageSource.FromHpRegen)
                Munch();
        };
    }

    protected override void Strike()
    {
        // Ending the old shield first lets Relax drop its links. Done after the new links were
        // made, the same StopKept would take those too.
        LetGo();
        float seconds = Row.Duration + (SpecialSoulbound<Soulbound600525DataItem>()?.ExtendTime ?? 0);
        // ShieldValue is a percentage of his full health: 30 on 2000 gives a shield of 600. It
        // gets the same seconds as the links below.
        shield = Apply(
            new ShieldEffectModel(OwnerModel, OwnerModel, OwnerModel.MaxHp * Row.ShieldValue / 100, seconds)
            {
                FinishedEvent = Relax,
                IgnoreBlock = HasSpecialSoulbound,
                IsUnbreakable = HasSpecialSoulbound,
            }
        );
        // The links hang on the shield.
        if (shield == null)
            return;
        foreach (var friend in Others)
        {
            PlayVfx("pillar-thread", OwnerModel.PosWorld, aim: friend.PosWorld - OwnerModel.PosWorld);
            // The effect wants a fraction, so a DmgReduce of 20 goes in as 0.2. Keeping the link
            // is what lets Relax find and stop it.
            ApplyAndKeep(
                new DmgTakenShareEffectModel(OwnerModel, friend, Row.DmgReduce / 100, seconds, DamageType.ANY, (_, _) =>
                    PlayVfx("shield-hit", OwnerModel)
                )
            );
        }
        // He may be hurt already when the shield goes up, and no change of health need follow to
        // start the meal.
        Munch();
    }

    /// <summary>Behind the shield, and hurt, he eats something.</summary>
    private void Munch()
    {
        // HpTrigger 40 means he eats at 0.4 of his health and below, 0.4 itself included. A null
        // shield fails the pattern too, so nothing happens before the first cast.
        if (shield is not { HasFinished: false } || OwnerModel.HpPercent > Row.HpTrigger / 100)
            return;
        float heal = PercentOf(StatType.Armor, Row.RegenPercent);
        meal = OwnerModel.Interactable?.GetSingleAffectStatus(
            new RegenEffectModel(OwnerModel, OwnerModel, heal, Row.RegenDuration, Row.Interval),
            isResetTime: true
        );
    }

    internal void LetGo() => shield?.Stop();

    /// <summary>Nothing left to hold, so he doesn't need to eat for it.</summary>
    private void Relax()
    {
        // StopKept ends only what went through ApplyAndKeep, here the links. The meal was started
        // another way and has to be stopped by itself.
        StopKept();
        meal?.Stop();
    }
}

public sealed record Hero3026Skill2Config(float ReducePhysic, float ReduceMagic, float ReduceBalance)
    : SkillData(ReducePhysic, ReduceMagic, ReduceBalance)
{
    /// <summary>
    /// A Share of 0.5 gives 40, 40 and 27.5 before tidying. The balanced value is lower because it
    /// is used against both kinds of harm.
    /// </summary>
    public override Hero3026Skill2Config At(SkillWorth w) => new(Tidy(80 * w.Share), Tidy(80 * w.Share), Tidy(55 * w.Share));
}

/// <summary>Takes less harm from blows or from magic, whichever he is harder against.</summary>
public sealed class Hero3026Skill2 : PassiveSkill<Hero3026Skill2Config>
{
    private IStatusEffect? guard;
    private DamageType against;

    protected override void Begin()
    {
        guard = null;
        OwnerModel.StatChangedEvent += (stat, _) =>
        {
            if (stat is StatType.Armor or StatType.Resistance)
                Choose();
        };
        // If the guard has ended by the time he revives, Choose sees that it has finished and
        // applies a new one, even for the same type.
        OwnerModel.ReviveEvent += Choose;
        Choose();
    }

    private void Choose()
    {
        float armour = OwnerModel.GetTotalStatValue(StatType.Armor),
            resistance = OwnerModel.GetTotalStatValue(StatType.Resistance);
        // Armor 120 with Resistance 90 picks PHYSICS, the other way round MAGIC. Only an exact tie
        // falls through to ANY.
        var (type, percent) =
            armour > resistance ? (DamageType.PHYSICS, Row.ReducePhysic)
            : armour < resistance ? (DamageType.MAGIC, Row.ReduceMagic)
            : (DamageType.ANY, Row.ReduceBalance);
        // Comparing the type is enough, since the percentage follows from it. Without this check
        // each change of either stat would replace a guard that is still right.
        if (guard is { HasFinished: false } && against == type)
            return;
        guard?.Stop();
        against = type;
        guard = Apply(TakesLess(OwnerModel, percent, -1, type, vfx: "", ignoreBlock: true));
    }
}

public sealed record Hero3026Skill3Config(
    float BonusDmgPercent,
    int HitTrigger = 8,
    float CritChanceReduce = 10,
    int CritDamageReduce = 20,
    float Duration = 5,
    int StunTriggerStack = 3,
    int StunStackExpire = 15,
    int StunDuration = 1
)
    : SkillData(
        HitTrigger,
        BonusDmgPercent,
        CritChanceReduce,
        CritDamageReduce,
        Duration,
        StunTriggerStack,
        StunStackExpire,
        StunDuration
    )
{
    public override Hero3026Skill3Config At(SkillWorth w) => new(Tidy(w.OfHealth(280 * w.Share)));
}

/// <summary>
/// Every few hits taken he hits all around him and spoils their critical hits; the same foe often enough, and it is stunned.
/// He needs a snack.
/// </summary>
public sealed class Hero3026Skill3 : PassiveSkill<Hero3026Skill3Config>
{
    private const float Radius = 2.5f;

    private StackedDebuff dizzy = null!;

    protected override void Begin()
    {
        // The debuff itself does nothing but carry the count and its 15 seconds. The count needs
        // no cap, because Burst clears it at the stun threshold.
        dizzy = new(int.MaxValue, (foe, _) => new DebuffEmptyEffectModel(OwnerModel, foe, Row.StunStackExpire));
        AnswerHits(Row.HitTrigger, Radius, Burst);
    }

    private void Burst(CharacterModel[] foes)
    {
        // The last burst's debuffs go before new ones come, so a foe hit twice within 5 seconds
        // has 10 less critical chance from this skill, not 20.
        StopKept();
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        foreach (var foe in foes)
        {
            if (!Deal(foe, PercentOf(StatType.Health, Row.BonusDmgPercent), DamageType.PHYSICS))
                continue;
            // With a trigger of 3 the third burst that lands stuns and clears the count, so the
            // next stun takes three more.
            if (dizzy.Add(foe) >= Row.StunTriggerStack)
            {
                dizzy.Remove(foe);
                Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
            }
            ApplyAndKeep(Lower(foe, StatType.CritChance, Row.CritChanceReduce, Row.Duration));
            ApplyAndKeep(Lower(foe, StatType.CritDamage, Row.CritDamageReduce, Row.Duration));
        }
    }
}

public sealed record Hero3026Skill4Config(float HealPercent, int ReviveAlly, float Duration = 4)
    : SkillData(Duration, HealPercent, ReviveAlly)
{
    /// <summary>
    /// Level 1 heals 30 percent, level 4 heals 45.
    /// </summary>
    public override Hero3026Skill4Config At(SkillWorth w) => new(25 + 5 * w.Level, w.Count(1, 2));
}

/// <summary>Spins a cocoon instead of falling, and comes out of it with some of the fallen.</summary>
public sealed class Hero3026Skill4 : SecondLifeSkill<Hero3026Skill4Config>
{
    protected override float HealthPercent => Row.HealPercent;
    protected override float Seconds => Row.Duration;
    protected override string Look => "cocoon";

    /// <summary>
    /// Stopping the shield also ends links and meal through Relax. If he hasn't learned the first
    /// skill there is nothing to let go.
    /// </summary>
    protected override void Fall() => Unit.Learned<Hero3026Skill1>()?.LetGo();

    protected override void Rise()
    {
        var napping = Waking.Fallen(OwnerModel.TeamType);
        // Each hero drawn is taken off the list, so none is picked twice. With two revivals and
        // one fallen friend the loop ends after one.
        for (int i = 0; i < Row.ReviveAlly && napping.Count > 0; i++)
        {
            var hero = RandomUtils.Random(napping)!;
            napping.Remove(hero);
            hero.ReviveCharacter(1);
        }
    }
}
