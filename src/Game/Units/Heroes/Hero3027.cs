/*
 * Drives a berserker whose skills live on counted blows. Her attacks fill Anger until she may
 * whirl, and a whirl that runs its full course leaves a Damage buff. Blows she deals wear down a
 * foe's Armor until they set off a timed rage, which swaps her melee attack for a wide one. Hits
 * she takes end in a burst that heals her, raises her Damage and adds one Anger to the whirl
 * through Unit.Learned. The last skill watches who comes near and lessens their harm to her. Begin
 * resets the counts and hooks up the events, so it has to run before the rest.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Heroes;

// Mildred, Recovering Berserker: counts blows until she whirls and rages.

public sealed record Hero3027Skill1Config(
    float DmgAtkPercent,
    int StackLimit = 10,
    float SkillDuration = 2,
    float Interval = 0.5f,
    float StunDuration = 0.5f,
    float BuffAtkPercent = 10,
    float BuffDuration = 5
) : SkillData(StackLimit, SkillDuration, Interval, DmgAtkPercent, StunDuration, BuffAtkPercent, BuffDuration)
{
    /// <summary>
    /// The divisor 4 matches SkillDuration 2 over Interval 0.5, which spreads the worth over the
    /// ticks. Change either default and it has to change too.
    /// </summary>
    public override Hero3027Skill1Config At(SkillWorth w) => new(Tidy((w.Hit(10) - 50) * Few / 4));
}

/// <summary>
/// After a number of attacks she whirls, hits everybody around, and is stronger afterwards. She counts to ten; her bar shows
/// how far she has come.
/// </summary>
public sealed class Hero3027Skill1 : ChannelSkill<Hero3027Skill1Config>
{
    private const float Radius = 2.2f;

    private RangeUnit range = null!;
    /// <summary>
    /// The last buff from Ended, kept so that the next whirl can renew it instead of adding a
    /// second.
    /// </summary>
    private IStatusEffect? calm;

    /// <summary>What she has counted so far; the rest stays for the next time.</summary>
    public int Anger { get; set; }

    /// <summary>
    /// The cast keeps the division from being cut to a whole number: 7 of 10 gives 0.7. Anger may
    /// run past the limit, hence the cap at 1.
    /// </summary>
    public override float Readiness => Math.Min((float)Anger / Row.StackLimit, 1);

    protected override float Duration => Row.SkillDuration;
    protected override float Interval => Row.Interval;

    private Soulbound600526DataItem? Ribbon => SpecialSoulbound<Soulbound600526DataItem>();

    protected override void Begin()
    {
        range = FoesIn(Radius);
        // She starts with a full count, so the first whirl needs no attacks beforehand.
        Anger = Row.StackLimit;
        calm = null;
        // The Ribbon is looked up and its luck rolled at each attack. Without it, or without luck,
        // an attack counts as 1.
        OwnerModel.OnAttack += _ => Anger += Ribbon is { } ribbon && Luck(ribbon.TriggerPercent) ? ribbon.Stack : 1;
    }

    public override bool CheckCondition() => base.CheckCondition() && Anger >= Row.StackLimit && !range.IsEmpty;

    protected override void Execute()
    {
        // Taking the limit off instead of clearing keeps what is over: 12 leaves 2. It is paid at
        // the start, so a whirl cut short has still cost it.
        Anger -= Row.StackLimit;
        base.Execute();
    }

    protected override void Tick()
    {
        PlayVfx("red-whirl", OwnerModel.PosWorld, Radius);
        // The loop runs over a copy, because a hit could remove a foe from the range, and changing
        // a collection while walking through it throws.
        foreach (var foe in range.Targets.ToArray())
            if (Deal(foe, PercentOf(StatType.Damage, Row.DmgAtkPercent), DamageType.PHYSICS))
                Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
    }

    protected override void Ended()
    {
        if (IsCutShort)
            return;
        // A running buff is restarted, so two don't add up. The Ribbon's extra time is read only
        // when a new buff is made.
        if (calm is { HasFinished: false })
            calm.Restart();
        else
            calm = ApplyAndKeep(
                Raise(OwnerModel, StatType.Damage, Row.BuffAtkPercent, Row.BuffDuration + (Ribbon?.ExtendTime ?? 0))
            );
    }
}

public sealed record Hero3027Skill2Config(
    float BuffAspdPercent,
    float ReduceArmorPercent = 4,
    int MaxStack = 5,
    float ReduceDuration = 5,
    float BuffLifeStealPercent = 10,
    float BuffDuration = 6
) : SkillData(ReduceArmorPercent, MaxStack, ReduceDuration, BuffLifeStealPercent, BuffAspdPercent, BuffDuration)
{
    public override Hero3027Skill2Config At(SkillWorth w) => new(Tidy(120 * w.Share));
}

/// <summary>Each hit takes some Armour off. When it can't get any thinner she rages: her attacks are wide, fast and heal her.</summary>
public sealed class Hero3027Skill2 : AttackSkill<Hero3027Skill2Config>
{
    private const float Radius = 2;

    private TimedForm fury = null!;

    protected override void Begin()
    {
        // One debuff holds the whole sum: 3 stacks at 4 percent lower Armor by 12, the full 5 by
        // 20.
        StackedDebuff shred = new(Row.MaxStack, (foe, count) =>
            Lower(foe, StatType.Armor, count * Row.ReduceArmorPercent, Row.ReduceDuration)
        );
        fury = new(
            this,
            () =>
            {
                // This body runs only when the rage begins, and by then the field fury has been
                // set.
                PlayVfx("rage", OwnerModel).Until(fury.Lifetime);
                // These two are given -1 instead of a time and kept, so that StopKept, handed to
                // the form below, ends them with the rage.
                ApplyAndKeep(Raise(OwnerModel, StatType.LifeSteal, Row.BuffLifeStealPercent, -1));
                ApplyAndKeep(Raise(OwnerModel, StatType.AttackSpeed, Row.BuffAspdPercent, -1));
            },
            StopKept
        );
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Target.IsDead)
                return;
            // The count has to be read before Add changes it. With a maximum of 5, the step from 4
            // to 5 starts or renews the rage, while a further hit at 5 starts it only if none is
            // on.
            int before = shred.CountOn(blow.Target);
            // Whoever has it all already doesn't make her any angrier.
            if (shred.Add(blow.Target) >= Row.MaxStack && (before < Row.MaxStack || !fury.IsOn))
                fury.Begin(Row.BuffDuration);
        };
    }

    protected override bool Replaces(AttackType type) => type == AttackType.AttackMelee && fury.IsOn;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        float damage = PercentOf(StatType.Damage, 100);
        // Called once, for the chosen target and outside the loop, so a swing that reaches four
        // foes is still one attack.
        OwnerModel.EventAttack(new(damage, DamageType.DIRECT, Source, OwnerModel, target));
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            Harm(foe, damage, DamageType.DIRECT, DamageSource.FromMeleeAttack);
    }
}

public sealed record Hero3027Skill3Config(
    float DmgHpPercent,
    float AtkBuffValue,
    float AtkBuffLimit,
    int StackLimit = 10,
    float HealDmgPercent = 30
) : SkillData(StackLimit, DmgHpPercent, HealDmgPercent, AtkBuffValue, AtkBuffLimit)
{
    /// <summary>
    /// Level 1 gives 30 a burst up to 300, level 3 gives 60 up to 600. The limit is ten bursts'
    /// worth at any level.
    /// </summary>
    public override Hero3027Skill3Config At(SkillWorth w) =>
        new(Tidy(w.OfTheirHealth(250 * w.Share)), 15 + 15 * w.Level, 150 + 150 * w.Level);
}

/// <summary>Every few hits taken all foes around lose health, and she gets health and Damage for good. She did say ten.</summary>
public sealed class Hero3027Skill3 : PassiveSkill<Hero3027Skill3Config>
{
    private const float Radius = 2.5f;

    private StackedBuff grudge = null!;
    /// <summary>
    /// Kept apart from the buff, so the count outlives it and can be put back when she revives.
    /// </summary>
    private int times;

    protected override void Begin()
    {
        times = 0;
        // The stacks have no cap of their own; Math.Min limits the value. At 30 a burst and a
        // limit of 300, 4 bursts give 120 and 12 give 300.
        grudge = new(this, int.MaxValue, count =>
            [RaiseBy(OwnerModel, StatType.Damage, Math.Min(count * Row.AtkBuffValue, Row.AtkBuffLimit), -1)]
        )
        {
            IsInnate = true,
        };
        OwnerModel.ReviveEvent += () => grudge.Set(times);
        AnswerHits(Row.StackLimit, Radius, Burst);
    }

    private void Burst(CharacterModel[] foes)
    {
        // A burst counts as one more blow for the whirl, if she has learned it.
        if (Unit.Learned<Hero3027Skill1>() is { } whirl)
            whirl.Anger++;
        PlayVfx("red-whirl", OwnerModel.PosWorld, Radius);
        float dealt = 0;
        foreach (var foe in foes)
        {
            float damage = foe.MaxHp * Row.DmgHpPercent / 100;
            Deal(foe, damage, DamageType.PHYSICS);
            // The sum takes the amounts as worked out here: three foes of 1000 health at 10
            // percent make 300, and 30 percent of that heals her by 90.
            dealt += damage;
        }
        Heal(OwnerModel, dealt * Row.HealDmgPercent / 100);
        grudge.Set(++times);
    }

    public override void HandleLabyrinthClearRoom()
    {
        base.HandleLabyrinthClearRoom();
        // The count starts over, so the next burst sets the buff to a single stack.
        times = 0;
    }
}

public sealed record Hero3027Skill4Config(
    float ReducePercent,
    float TriggerReduceValue,
    float ReduceDuration = 5,
    float TargetCooldown = 10
) : SkillData(ReducePercent, ReduceDuration, TriggerReduceValue, TargetCooldown)
{
    public override Hero3027Skill4Config At(SkillWorth w) => new(Tidy(60 * w.Share), Tidy(100 * w.Share));
}

/// <summary>Makes foes who come near her do less harm to her, and those she has hit still less.</summary>
public sealed class Hero3027Skill4 : PassiveSkill<Hero3027Skill4Config>
{
    private const float Radius = 3;

    /// <summary>
    /// For each foe, the time from which he may be met again and the debuff he got, null if none
    /// was applied. Entries stay until Begin clears them.
    /// </summary>
    private readonly Dictionary<CharacterModel, (double Again, DmgDealSubTargetEffect? Respect)> met = [];
    private RangeUnit range = null!;

    protected override void Begin()
    {
        met.Clear();
        range = FoesIn(Radius);
        _ = new Watch(this, () =>
        {
            // A foe is met when he is new or his time is up. With a 10 second wait and a 5 second
            // debuff, one who stays near is free of it for about half the time.
            foreach (var foe in range.Targets)
                if (!met.TryGetValue(foe, out var before) || Time.Now >= before.Again)
                    Meet(foe);
        });
        OwnerModel.OnDealDamage += blow =>
        {
            // Foes she hasn't met, or whose debuff wasn't applied, are passed over. The time in
            // the entry stays as it was, so hitting a foe doesn't put off the next meeting.
            if (met.TryGetValue(blow.Target, out var known))
                known.Respect?.UpdateData(Row.TriggerReduceValue / 100);
        };
    }

    /// <summary>
    /// The wait is written down even when Apply gives nothing, so a foe who refuses the debuff
    /// isn't tried again at each look.
    /// </summary>
    private void Meet(CharacterModel foe) =>
        met[foe] = (
            Time.Now + Row.TargetCooldown,
            Apply(
                new DmgDealSubTargetEffectModel(OwnerModel, foe, DamageType.ANY, Row.ReducePercent / 100, Row.ReduceDuration)
                {
                    Vfx = "debuff-attack",
                }
            ) as DmgDealSubTargetEffect
        );
}
