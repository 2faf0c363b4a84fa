/*
 * Gives this hero four skills that reward him for foes low on health and for staying close. The
 * first counts its strokes and the damage they deal, beating weak foes outright and ending in a
 * shield. The second holds a circle on the ground and switches his bonuses by where he stands. The
 * third answers attacks on weakened foes with more damage, and the fourth takes the place of some
 * melee attacks. State that belongs to one cast is reset in Execute or Strike, while listeners are
 * hung up once in Begin.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Morrow, Apprentice Reaper: beats at once whoever has little health left.

public sealed record Hero3010Skill1Config(
    float TotalAttackPercent,
    float Cooldown = 12,
    float ExecuteMinionHp = 8,
    float ExecuteBossHp = 2,
    float ShieldBaseDealDmg = 10,
    float ShieldDuration = 6,
    float FirstDamagePercent = 30,
    float SecondDamagePercent = 30,
    float ThirdDamagePercent = 40
) : SkillData(TotalAttackPercent, ExecuteMinionHp, ExecuteBossHp, ShieldBaseDealDmg, ShieldDuration), IHasCooldown
{
    public override Hero3010Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.45f));
}

/// <summary>Strikes three times and shields himself by it. Whoever has hardly any health left is beaten at once.</summary>
public sealed class Hero3010Skill1 : NearSkill<Hero3010Skill1Config>
{
    private const float Radius = 1.8f,
        LastRadius = 2.5f;

    /// <summary>
    /// Strokes made in this cast; Strike runs once for each and tells by this number which one it
    /// is.
    /// </summary>
    private int strokes;
    /// <summary>
    /// Damage this skill has dealt in this cast, gathered by the listener in Begin and spent on the
    /// shield.
    /// </summary>
    private float dealt;

    protected override float Reach => 5;
    protected override bool HasManyBlows => true;

    protected override void Begin()
    {
        // The animation cue sets the moment and the length of the dash. Without a target he stays
        // where he is.
        OnCue("dash", seconds =>
        {
            if (Near.SelectTarget() is { } target)
                DashAfter(target, seconds);
        });
        OwnerModel.OnDealDamage += blow =>
        {
            // Compares the whole source, so damage from his attacks and other skills doesn't feed
            // the shield.
            if (blow.Source == Source)
                dealt += blow.Damage;
        };
    }

    /// <summary>
    /// Both must be zero before the base cast leads to strokes. Left over from a cast broken off
    /// after two, the count would make the next first stroke pass for the last.
    /// </summary>
    protected override void Execute()
    {
        (strokes, dealt) = (0, 0);
        base.Execute();
    }

    protected override void Strike()
    {
        strokes++;
        bool isLast = strokes == 3;
        // The shares 30, 30 and 40 add up to 100, so TotalAttackPercent is the sum of all three:
        // 200 gives strokes of 60, 60 and 80 percent.
        float radius = isLast ? LastRadius : Radius,
            percent = strokes switch
            {
                1 => Row.FirstDamagePercent,
                2 => Row.SecondDamagePercent,
                _ => Row.ThirdDamagePercent,
            };
        PlayVfx("reaping", OwnerModel.PosWorld, radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, radius))
            Reap(foe, Row.TotalAttackPercent * percent / 100);
        // Comes after the loop so that the last stroke counts too. With 500 dealt and 10 percent,
        // the shield is 50; with nothing dealt there is none.
        if (isLast && dealt > 0)
            Apply(new ShieldEffectModel(OwnerModel, OwnerModel, dealt * Row.ShieldBaseDealDmg / 100, Row.ShieldDuration));
    }

    /// <summary>
    /// Beats the foe outright at or below the threshold, and otherwise deals damage. Silence needs
    /// both the soulbound and a hit that Deal reports as landed.
    /// </summary>
    private void Reap(CharacterModel foe, float percent)
    {
        var diary = SpecialSoulbound<Soulbound600509DataItem>();
        // The soulbound's thresholds replace those of the skill, they don't add to them. HpPercent
        // is a fraction, hence the division below: 8 means 0.08 of full health.
        float due = foe.IsBoss ? diary?.ExecuteBossHp ?? Row.ExecuteBossHp : diary?.ExecuteMinionHp ?? Row.ExecuteMinionHp;
        if (foe.HpPercent <= due / 100)
            KnockOut(foe, DamageType.KO);
        else if (Deal(foe, PercentOf(StatType.Damage, percent), DamageType.MAGIC) && diary != null)
            Apply(new SilentEffectModel(OwnerModel, foe, diary.SilentDuration));
    }
}

public sealed record Hero3010Skill2Config(
    float BonusCritPercent,
    float BonusAttackPercent,
    float Cooldown = 15,
    float ReduceCooldown = 1,
    float Duration = 6
) : SkillData(Duration, BonusCritPercent, BonusAttackPercent, ReduceCooldown), IHasCooldown
{
    public override Hero3010Skill2Config At(SkillWorth w) =>
        new(Tidy(w.Boost(Cooldown, Duration) * 0.45f), Tidy(w.Boost(Cooldown, Duration) * 0.45f));
}

/// <summary>Draws a circle in which he strikes faster and harder, and where each foe beaten shortens his cooldowns. In it he is on time.</summary>
public sealed class Hero3010Skill2 : ActiveSkill<Hero3010Skill2Config>
{
    private const float Radius = 2.5f;

    /// <summary>
    /// Runs the distance check while it lasts, and takes the bonuses away when it ends.
    /// </summary>
    private TimedForm circle = null!;
    /// <summary>
    /// A mere switch with one stack at most: on inside the circle, off outside.
    /// </summary>
    private StackedBuff punctual = null!;
    /// <summary>
    /// The middle of the circle, fixed at the cast; it doesn't follow him.
    /// </summary>
    private Vector2 place;

    protected override void Begin()
    {
        // BonusCritPercent goes into attack speed here, not into critical chance.
        punctual = new(this, 1, _ =>
            [
                Raise(OwnerModel, StatType.AttackSpeed, Row.BonusCritPercent, -1),
                Raise(OwnerModel, StatType.Damage, Row.BonusAttackPercent, -1),
            ]
        );
        // Whoever looks for units around him never finds himself.
        circle = new(this, off: () => punctual.End())
        {
            Step = () => punctual.Set(Vector2.Distance(OwnerModel.PosWorld, place) <= Radius ? 1 : 0),
        };
        // What counts is that he stands in the circle at that moment, not where the foe fell.
        OwnerModel.OnKillTarget += _ =>
        {
            if (punctual.IsOn)
                Apply(new CooldownReduceEffectModel(OwnerModel, OwnerModel, Row.ReduceCooldown));
        };
    }

    protected override void Strike()
    {
        // Ends a circle still running, and its bonuses with it. The new place must be set before
        // Begin, since the distance check measures from it, and the picture comes last because it
        // hangs on the lifetime of the circle just begun.
        circle.End();
        place = OwnerModel.PosWorld;
        circle.Begin(Row.Duration);
        PlayVfx("zone-{element}", place, Radius).Until(circle.Lifetime);
    }
}

public sealed record Hero3010Skill3Config(float BonusAttackPercent, float EnemyHpTrigger = 35)
    : SkillData(BonusAttackPercent, EnemyHpTrigger)
{
    public override Hero3010Skill3Config At(SkillWorth w) => new(Tidy(100 * w.Share));
}

/// <summary>Adds magic damage to attacks on foes with little health: a reminder for those who are nearly due.</summary>
public sealed class Hero3010Skill3 : PassiveSkill<Hero3010Skill3Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            // A foe at exactly 35 percent still counts. The added damage must not itself pass as
            // an attack, or it would call this listener again.
            if (blow.Source.IsAttack() && !blow.Target.IsDead && blow.Target.HpPercent <= Row.EnemyHpTrigger / 100)
                Deal(blow.Target, PercentOf(StatType.Damage, Row.BonusAttackPercent), DamageType.MAGIC);
        };
}

public sealed record Hero3010Skill4Config(float BonusAttackHpPercent, float SkillChance = 20, float BleedDuration = 3)
    : SkillData(SkillChance, BonusAttackHpPercent, BleedDuration)
{
    /// <summary>
    /// Converted to a share of the foe's health because Strike measures by the MaxHp of whoever is
    /// hit, not by his own Damage.
    /// </summary>
    public override Hero3010Skill4Config At(SkillWorth w) =>
        new(Tidy(w.OfTheirHealth((w.Hit(5) - BleedDuration * Bleeding) * Few)));
}

/// <summary>Now and then an attack hits all around him for part of their own Health, and they bleed. It was meant for somebody else.</summary>
public sealed class Hero3010Skill4 : AttackSkill<Hero3010Skill4Config>
{
    private const float Radius = 2;

    /// <summary>
    /// The type is checked first, so luck is rolled only for melee attacks.
    /// </summary>
    protected override bool Replaces(AttackType type) => type == AttackType.AttackMelee && Luck(Row.SkillChance);

    protected override void Strike()
    {
        PlayVfx("slash-{element}", OwnerModel);
        // Each foe pays by its own size: 5 percent of 2000 MaxHp is 100. The damage goes out as a
        // melee attack, since it stands in for one, and only those it lands on bleed.
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Deal(foe, foe.MaxHp * Row.BonusAttackHpPercent / 100, DamageType.MAGIC, DamageSource.FromMeleeAttack))
                Apply(new BleedEffectModel(OwnerModel, foe, Row.BleedDuration));
    }
}
