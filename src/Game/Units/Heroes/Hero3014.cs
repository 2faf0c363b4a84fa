/*
 * Builds a tank from four skills and a behavior that limits the health a single hit can take. The
 * behavior asks the second skill for that limit at each hit, so the skill holds the number and the
 * behavior applies it. That skill also keeps a count of beaten foes, from which the team's
 * Resistance is worked out. The first skill counts its shots, the third keeps one painted line at
 * a time, and the fourth marks foes so that their fall shortens his cooldowns. Counters and the
 * line are fields that Begin resets.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Heroes;

/// <summary>Hue, Chameleon Paladin: a tank whom no blow hurts much, and whose line across the field helps his friends.</summary>
public sealed class Hero3014 : Hero;

/// <summary>Nothing hits him harder than he allows.</summary>
[Serves(CharacterBehaviorType.Interactable, For = typeof(Hero3014))]
public sealed class Hero3014InteractableBehavior : CharacterInteractableBehavior
{
    /// <summary>
    /// Until the second skill is learned the limit is float.MaxValue, which leaves the damage as it
    /// was. With 2000 MaxHp and a limit of 30 percent, a hit of 900 takes 600.
    /// </summary>
    protected override void DebuffHp(in DamageInfo hit, float damageTaken) =>
        base.DebuffHp(hit, Math.Min(damageTaken, Owner.Learned<Hero3014Skill2>()?.MostDamage ?? float.MaxValue));
}

public sealed record Hero3014Skill1Config(
    float BonusAtkPercent,
    float SpecialBonusAtkValue,
    float Cooldown = 8,
    int StackSpecial = 3
) : SkillData(BonusAtkPercent, SpecialBonusAtkValue), IHasCooldown
{
    public override Hero3014Skill1Config At(SkillWorth w) =>
        new(Tidy(w.OfResistance(w.Hit(Cooldown) * Many)), Tidy(w.OfTheirHealth(w.Hit(Cooldown) * Many / 2)));
}

/// <summary>Hits all foes in a line with his tongue. Every few times it sticks, and takes part of their Health.</summary>
public sealed class Hero3014Skill1 : ActiveSkill<Hero3014Skill1Config>
{
    private const float Length = 7;

    /// <summary>
    /// Casts since the tongue last stuck; cleared when a labyrinth room is done.
    /// </summary>
    private int shots;

    protected override void Begin() => shots = 0;

    protected override void Strike()
    {
        // Leaves before counting, so a cast without a living target doesn't use up a step towards
        // the sticky one.
        if (LiveTarget is not { } target)
            return;
        // With StackSpecial at 3, the first two casts are plain, the third sticks and the count
        // starts over. The answer is kept in a local, so a tongue still flying isn't changed by a
        // later cast.
        bool sticks = ++shots >= Row.StackSpecial;
        if (sticks)
            shots = 0;
        StraightProjectileOver tongue = new()
        {
            Length = Length,
            OnHit = foe =>
            {
                if (sticks)
                    Deal(foe, foe.MaxHp * Row.SpecialBonusAtkValue / 100, DamageType.PHYSICS);
            },
        };
        // This damage comes from his Resistance and goes with the tongue itself; the share of the
        // foe's MaxHp is dealt on top in OnHit.
        Shoot(tongue, GetDamageInfo(PercentOf(StatType.Resistance, Row.BonusAtkPercent), target, type: DamageType.PHYSICS));
    }

    public override void HandleLabyrinthClearRoom()
    {
        base.HandleLabyrinthClearRoom();
        shots = 0;
    }
}

public sealed record Hero3014Skill2Config(float LimitTakenDamagePercent, float BonusMagicResValue)
    : SkillData(LimitTakenDamagePercent, BonusMagicResValue)
{
    /// <summary>
    /// A higher level means a lower limit: 30 percent at level 1, 22 at level 5.
    /// </summary>
    public override Hero3014Skill2Config At(SkillWorth w) => new(32 - 2 * w.Level, Tidy(w.FlatArmor(3)));
}

/// <summary>No hit takes more than a share of his health, and each foe he beats gives his friends Resistance. They all wear the colour.</summary>
public sealed class Hero3014Skill2 : PassiveSkill<Hero3014Skill2Config>
{
    private SideBuff colours = null!;
    /// <summary>
    /// Foes beaten since the last reset. Change it through Count once the fight runs, so that the
    /// buff follows.
    /// </summary>
    private int beaten;

    /// <summary>Of one hit.</summary>
    public float MostDamage => OwnerModel.MaxHp * Row.LimitTakenDamagePercent / 100;

    protected override void Begin()
    {
        beaten = 0;
        // The buff is worked out from the whole count: three beaten at 4 each make one raise of
        // 12. At zero the list is empty and nobody gets a buff.
        colours = new(this, unit => beaten > 0 ? [RaiseBy(unit, StatType.Resistance, beaten * Row.BonusMagicResValue, -1)] : [])
        {
            WithHelpers = true,
            Outlive = true,
        };
        OwnerModel.OnKillTarget += _ =>
        {
            // Kills during a block buff don't count, and the start of one, below, sets the count
            // back to zero.
            if (!OwnerModel.IsInBlockBuff)
                Count(beaten + 1);
        };
        OwnerModel.OnStartBlockBuff += _ => Count(0);
    }

    /// <summary>
    /// Refresh has to follow the new number, because the buff reads beaten when it is worked out.
    /// Without it friends would keep the old amount.
    /// </summary>
    private void Count(int number)
    {
        beaten = number;
        colours.Refresh();
    }

    public override void HandleLabyrinthClearRoom()
    {
        Count(0);
        base.HandleLabyrinthClearRoom();
    }
}

public sealed record Hero3014Skill3Config(
    float BonusAttackPercent,
    float AdditionAttackMagicResPercent,
    float Cooldown = 15,
    float Duration = 5,
    float Interval = 1,
    float Distant = 8
) : SkillData(Duration, BonusAttackPercent, AdditionAttackMagicResPercent), IHasCooldown
{
    public override Hero3014Skill3Config At(SkillWorth w) =>
        new(Tidy(w.OfTheirHealth(w.Hit(Cooldown) * Few / 5)), Tidy(w.OfResistance(40 * w.Share)));
}

/// <summary>Paints a line across the field that hurts foes on it, and friends hit harder there.</summary>
public sealed class Hero3014Skill3 : ReflexSkill<Hero3014Skill3Config>
{
    private const float HalfWidth = 0.7f;

    private RangeUnit range = null!;
    /// <summary>
    /// Set while a line lies on the field, and cleared by its OnFinish. CheckCondition relies on
    /// that null to allow the next one.
    /// </summary>
    private IntervalStaticObject? line;

    protected override void Begin()
    {
        // The reach is read once here, so a later change of the stat doesn't move this range.
        range = FoesIn(OwnerModel.GetTotalStatValue(StatType.AttackMeleeRange));
        line = null;
    }

    /// <summary>One at a time.</summary>
    public override bool CheckCondition() => base.CheckCondition() && line == null && !range.IsEmpty;

    protected override void Act()
    {
        // Picks an angle in degrees and turns it into radians. Between 120 and 250 the cosine is
        // negative, so the line runs towards smaller x; at 180 degrees and Distant 8 it is (-8,
        // 0).
        float angle = RandomUtils.Range(120, 250) * MathF.PI / 180;
        Vector2 way = Row.Distant * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        float seconds = Row.Duration + (SpecialSoulbound<Soulbound600513DataItem>()?.ExtendTime ?? 0);
        // OnEnter and OnLeave put AddColour on and take it off again, so a foe takes the extra
        // harm while he is on the line.
        line = new()
        {
            Look = "paint-line",
            Way = way,
            Burst = HalfWidth,
            Duration = seconds,
            Interval = Row.Interval,
            DamageOf = foe => foe.MaxHp * Row.BonusAttackPercent / 100,
            OnEnter = foe => foe.OnTakeDamage += AddColour,
            OnLeave = foe => foe.OnTakeDamage -= AddColour,
            OnFinish = () => line = null,
        };
        // Starts half a length back, so that the foe is in the middle: with him at x = 10 and a
        // way of (-8, 0) it runs from 14 to 6. The damage given is 0 because DamageOf supplies it.
        // SelectTarget needs the non-empty range that CheckCondition has seen.
        line.Launch(range.SelectTarget()!.PosWorld - way / 2, GetDamageInfo(0, type: DamageType.DIRECT));
        // Binds this very line, so the end of the fight finishes it even if the field has changed.
        FightLifetime.OnEnd(line.Finish);
    }

    /// <summary>What others hit on the line is hit a little more. What comes of that isn't.</summary>
    private void AddColour(Blow blow)
    {
        // The bonus hit below is sent as Extra, and this test turns it away when it comes back
        // here; without that it would call itself again and again.
        if (
            blow.Attacker == null
            || blow.Attacker.UnitId == OwnerModel.UnitId
            || (blow.Source & (DamageSource.Expire | DamageSource.Extra)) != 0
            || blow.Target.IsDead
        )
            return;
        // Reckoned from his Resistance, though the hit is credited to whoever struck.
        float damage = PercentOf(StatType.Resistance, Row.AdditionAttackMagicResPercent);
        blow.Target.Interactable?.GetHit(
            blow.Attacker.GetDamageInfo(damage, DamageType.DIRECT, DamageSource.Extra, blow.Attacker, blow.Target)
        );
    }
}

public sealed record Hero3014Skill4Config(
    float BonusAttackHpPercent,
    float Cooldown = 12,
    float MarkDuration = 5,
    float ReduceCooldown = 1
) : SkillData(BonusAttackHpPercent, MarkDuration, ReduceCooldown), IHasCooldown
{
    public override Hero3014Skill4Config At(SkillWorth w) => new(Tidy(w.OfTheirHealth(w.Hit(Cooldown) * Many)));
}

/// <summary>
/// Hits and marks foes nearby for part of their Health; when one
/// falls, his cooldowns get shorter. For a moment everybody sees him.
/// </summary>
public sealed class Hero3014Skill4 : NearSkill<Hero3014Skill4Config>
{
    protected override float Reach => 3;

    protected override void Strike()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Near.Radius);
        // Works on a copy, because a foe who falls or is moved may drop out of Targets during the
        // loop.
        foreach (var foe in Near.Targets.ToArray())
        {
            // The mark goes on before the damage, so that a foe who falls to this same hit already
            // carries it.
            OwnerModel.AddMarkEffect(
                foe,
                MarkType.Mark3014Skill4,
                null,
                Row.MarkDuration,
                "mark",
                canResetDuration: true,
                onBeforeFinish: Hurry
            );
            Deal(foe, foe.MaxHp * Row.BonusAttackHpPercent / 100, DamageType.PHYSICS);
        }
    }

    /// <summary>
    /// Runs as a mark finishes. If it merely ran out the foe is alive and nothing happens; if he is
    /// dead, 2 times at 1 second each take 2 off.
    /// </summary>
    private void Hurry(CharacterModel foe, int times)
    {
        if (foe.IsDead)
            Apply(new CooldownReduceEffectModel(OwnerModel, OwnerModel, times * Row.ReduceCooldown));
    }
}
