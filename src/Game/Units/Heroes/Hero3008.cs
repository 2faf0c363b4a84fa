/*
 * Plays a duellist whose four skills lean on one another. Darts and attacks add steps of speed to
 * the second skill, which also counts attacks towards a piercing one. A dodge leaves a debt in the
 * third, whose answer takes the place of the next melee attack and goes before that pierce. The
 * answer reports itself to the second through Count, so the round and the speed go on. Skills ask
 * for each other through Learned and do without those he lacks.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Libello, Dragonfly Duellist: pierces, dodges, and gets faster with every attack.

public sealed record Hero3008Skill1Config(
    float TotalBonusAttackPercent,
    float Cooldown = 12,
    float FirstDamagePercent = 25,
    float SecondDamagePercent = 50,
    float ReduceSkillCooldown = 0.5f
) : SkillData(TotalBonusAttackPercent, ReduceSkillCooldown), IHasCooldown
{
    public override Hero3008Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.6f));
}

/// <summary>Hits three times through all foes in the way, the last time hardest. The last point is the point.</summary>
public sealed class Hero3008Skill1 : ActiveSkill<Hero3008Skill1Config>
{
    private const float DartReach = 5;

    /// <summary>
    /// Blows struck in this cast. Execute sets it back before the first, or the next cast would
    /// begin with the hardest.
    /// </summary>
    private int shots;

    protected override bool HasManyBlows => true;

    protected override void Execute()
    {
        shots = 0;
        base.Execute();
    }

    protected override void Strike()
    {
        // The three shares add up to the whole: a total of 400 percent comes as 100, 100 and 200.
        float percent = Row.TotalBonusAttackPercent * (++shots < 3 ? Row.FirstDamagePercent : Row.SecondDamagePercent) / 100;
        // Each blow counts as a step of speed, so a full cast gives three.
        Unit.Learned<Hero3008Skill2>()?.Quicken();
        float damage = PercentOf(StatType.Damage, percent);
        var target = OwnerModel.CurrentTargetedTarget;
        // Only the picture needs a target to aim at; the shot goes out either way.
        if (target != null)
            PlayVfx("dragonfly-dart", OwnerModel.PosWorld, aim: DartReach * (target.PosWorld - OwnerModel.PosWorld).Direction());
        Shoot(Point(), GetDamageInfo(damage, target, type: DamageType.PHYSICS, critChance: CritChance));
    }

    private StraightProjectileOver Point() =>
        new()
        {
            Speed = 7,
            EndSpeed = 18,
            OnHit = foe =>
            {
                // Asked for every foe the dart goes through, so one dart may shorten the cooldown
                // for several who fall.
                if (foe.IsDead)
                    SetReduceCurrentCooldown(Row.ReduceSkillCooldown);
            },
        };
}

public sealed record Hero3008Skill2Config(
    float AspPercentLimit,
    float DmgPercent,
    float AspPercentPerAttack = 2,
    float ExpireTime = 3,
    int StackTrigger = 6
) : SkillData(AspPercentPerAttack, AspPercentLimit, ExpireTime, StackTrigger + 1, DmgPercent)
{
    public override Hero3008Skill2Config At(SkillWorth w) => new(Tidy(w.Always), Tidy(100 + 300 * w.Share));
}

/// <summary>Gets faster with each attack until he pauses, and every few attacks one pierces.</summary>
public sealed class Hero3008Skill2 : NthAttackSkill<Hero3008Skill2Config>
{
    private const float Length = 5;

    private StackedBuff speed = null!;

    protected override int Every => Row.StackTrigger + 1;

    /// <summary>Whoever missed him gets his answer first.</summary>
    protected override bool Fits(AttackType type) =>
        type == AttackType.AttackMelee && Unit.Learned<Hero3008Skill3>() is not { OwesAnAnswer: true };

    protected override void Begin()
    {
        // The steps are rounded up and the last is cut to fit: a limit of 15 at 2 each allows 8
        // steps, which give 15 and not 16.
        speed = new(this, (int)MathF.Ceiling(Row.AspPercentLimit / Row.AspPercentPerAttack), steps =>
            [
                Raise(
                    OwnerModel,
                    StatType.AttackSpeed,
                    Math.Min(steps * Row.AspPercentPerAttack, Row.AspPercentLimit),
                    Row.ExpireTime
                ),
            ]
        )
        {
            Forgets = true,
        };
        OwnerModel.OnAttack += _ => Quicken();
    }

    internal void Quicken() => speed.Add();

    /// <summary>An attack that doesn't tell of itself.</summary>
    internal void Count()
    {
        // Called by the third skill when its answer replaces an attack. The answer moves the round
        // on and keeps the speed alive, but adds no step.
        Attacks++;
        speed.Restart();
    }

    protected override void Strike()
    {
        // It makes him no faster, but it's no pause.
        speed.Restart();
        if (LiveTarget is { } target)
            Shoot(new StraightProjectileOver { Length = Length }, target, Row.DmgPercent);
    }
}

public sealed record Hero3008Skill3Config(float DodgeChance, float BonusEnemyArmorPercent)
    : SkillData(DodgeChance, BonusEnemyArmorPercent)
{
    public override Hero3008Skill3Config At(SkillWorth w) => new(Tidy(w.Always), Tidy(100 + 300 * w.Share));
}

/// <summary>Dodges now and then, and answers with a blow that ignores Armour.</summary>
public sealed class Hero3008Skill3 : AttackSkill<Hero3008Skill3Config>
{
    private const float Length = 3;

    /// <summary>
    /// A debt, not a count: several dodges before he can strike still earn one answer.
    /// </summary>
    public bool OwesAnAnswer { get; private set; }

    protected override void Begin()
    {
        OwesAnAnswer = false;
        OwnerModel.BuffStat(StatType.DodgeChance, Row.DodgeChance / 100, StatModifyType.TotalBonus);
        OwnerModel.OnDodge += _ =>
        {
            // Has to be set before the attack is called for, since Replaces looks at it to choose
            // the answer.
            OwesAnAnswer = true;
            Unit.GetBehavior<CharacterAttackBehavior>()?.AttackAtOnce();
        };
    }

    /// <summary>
    /// More than a question: saying yes pays the debt and counts the attack. Other kinds of attack
    /// leave the debt standing for the next melee one.
    /// </summary>
    protected override bool Replaces(AttackType type)
    {
        if (!OwesAnAnswer || type != AttackType.AttackMelee)
            return false;
        OwesAnAnswer = false;
        Unit.Learned<Hero3008Skill2>()?.Count();
        return true;
    }

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(
                new StraightProjectileOver { Length = Length },
                GetDamageInfo(PercentOf(StatType.Damage, Row.BonusEnemyArmorPercent), target, type: DamageType.DIRECT)
            );
    }
}

public sealed record Hero3008Skill4Config(float BonusCritPercent) : SkillData(BonusCritPercent), IHasInstantBuff
{
    public override Hero3008Skill4Config At(SkillWorth w) => new(Tidy(100 * w.Share));

    public IReadOnlyList<(float, StatType, StatModifyType)> GetBuffData() =>
        [(BonusCritPercent, StatType.CritChance, StatModifyType.TotalBonus)];
}

/// <summary>Has more chance of critical hits. His feet know where it hurts; with a slipper on one of them, even better.</summary>
public sealed class Hero3008Skill4 : BonusSkill<Hero3008Skill4Config>
{
    /// <summary>
    /// Empty until Begin, so a soulbound that loads earlier finds nothing to check.
    /// </summary>
    private WhileBuff[] slipper = [];

    protected override void Begin()
    {
        base.Begin();
        // Two buffs with opposite conditions, so with the slipper on just one of them fits at a
        // time, and without it neither.
        slipper = [Wearing(row => row.NormalMultiply, isPressed: false), Wearing(row => row.TriggerMultiply, isPressed: true)];
    }

    /// <summary>
    /// The comparison with HpTrigger comes first, and its result is then held against isPressed.
    /// With a trigger of 50, Health of 0.5 or less picks TriggerMultiply, and anything above picks
    /// NormalMultiply. The buff reads the row without a null check because the condition has
    /// already asked for it.
    /// </summary>
    private WhileBuff Wearing(Func<Soulbound600507DataItem, float> percent, bool isPressed) =>
        new(
            this,
            () =>
                SpecialSoulbound<Soulbound600507DataItem>() is { } row
                && OwnerModel.HpPercent <= row.HpTrigger / 100 == isPressed,
            () => [Raise(OwnerModel, StatType.CritDamage, percent(SpecialSoulbound<Soulbound600507DataItem>()!), -1)]
        )
        {
            IsInnate = true,
        };

    protected override void OnDoneLoadSoulbound(SoulboundData data)
    {
        // Both conditions depend on the soulbound, so they are asked again once it has loaded.
        foreach (var buff in slipper)
            buff.Check();
    }
}
