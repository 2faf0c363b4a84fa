/*
 * Runs four skills that turn a cook's Resistance and Health into fire for foes and help for
 * heroes. The first is a timed form whose steps breathe flames, the fourth a shot that heals by
 * what it hits. The second and third hang handlers on the heroes' events for as long as a kept
 * buff lasts, and the end of that buff takes them off again. So StopKept has to come before new
 * buffs are handed out, or the old ones would run on beside them.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Flambert, Dragon Chef: breathes fire as a dragon, and cooks for his team.

public sealed record Hero3007Skill1Config(
    float BonusAttackBaseMagicResPercent,
    float Cooldown = 15,
    float Interval = 1,
    float Duration = 5,
    float BurnDuration = 2
) : SkillData(BonusAttackBaseMagicResPercent, Interval, Duration, BurnDuration), IHasCooldown
{
    /// <summary>
    /// The worth of a cast is split over its breaths: 5 seconds with one each second make five.
    /// Change Duration or Interval and the 5 has to follow.
    /// </summary>
    public override Hero3007Skill1Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(Cooldown) * Few / 5)));
}

/// <summary>Turns into a dragon that breathes fire for a while. He can walk like that, but all he does is breathe.</summary>
public sealed class Hero3007Skill1 : NearSkill<Hero3007Skill1Config>
{
    /// <summary>Of the dragon, with his hat on.</summary>
    private const float Height = 3;

    /// <summary>
    /// Calls Grow when he turns, Breathe while it lasts and Shrink at the end.
    /// </summary>
    private TimedForm dragon = null!;
    private StackedDebuff chilli = null!;
    /// <summary>
    /// The one flame that Breathe starts and then moves along. Null while nobody is in reach.
    /// </summary>
    private PlayingEffect? breath;
    /// <summary>
    /// Seconds until the next breath. It only runs down while there is somebody to breathe at.
    /// </summary>
    private float breathLeft;

    /// <summary>As far as he throws.</summary>
    protected override float Reach => 5;

    private Soulbound600506DataItem? Chilli => SpecialSoulbound<Soulbound600506DataItem>();

    protected override void Begin()
    {
        dragon = new(this, Grow, Shrink) { Look = "beast", Step = Breathe };
        // Reads Chilli without asking whether it's there, and relies on Toast, which adds to this
        // debuff only when it is.
        chilli = new(1, (foe, _) =>
            Lower(foe, StatType.Resistance, Chilli!.ResistanceReducePercent, Chilli.Duration, ignoreBlock: true)
        );
    }

    /// <summary>
    /// A dragon can't turn into a dragon: the form has to end before the next cast.
    /// </summary>
    public override bool CheckCondition() => base.CheckCondition() && !dragon.IsOn;

    protected override void Strike()
    {
        // From here on he is free to go, and only to go.
        EndCast();
        dragon.Begin(Row.Duration);
    }

    private void Grow()
    {
        // Keeps him from attacking as long as he is a dragon. Shrink has to give it back, or he
        // would never attack again by this skill's doing.
        OwnerModel.IsReadyToAttack = false;
        Unit.Stand(Height);
        // At zero, the first step that finds a foe breathes at once instead of after a full
        // Interval.
        breathLeft = 0;
        PlayVfx("pop", OwnerModel);
    }

    private void Shrink()
    {
        breath?.Stop();
        breath = null;
        OwnerModel.IsReadyToAttack = true;
        PlayVfx("pop", OwnerModel);
    }

    private void Breathe()
    {
        // His own target goes first if it is in reach, otherwise the closest foe. With neither,
        // the flame goes out, and the next foe lights a new one.
        if ((Near.Targets.Contains(LiveTarget) ? LiveTarget : Near.GetClosestTarget(OwnerModel.PosWorld)) is not { } guest)
        {
            breath?.Stop();
            breath = null;
            return;
        }
        var way = (guest.PosWorld - OwnerModel.PosWorld).Direction() * Reach;
        var mouth = OwnerModel.PosWorld + OwnerModel.EffectMidPosition;
        OwnerModel.Face(way);
        breath ??= PlayVfx("cone-{element}", mouth, Reach, aim: way);
        // The flame is placed anew with each step, as both he and his guest may walk.
        if (breath != null)
            (breath.Owner.Position, breath.Aim) = (mouth, way);
        // At his very end he begins no further breath.
        if ((breathLeft -= Time.Delta) > 0 || dragon.TimeLeft <= 1.5f * Time.Delta)
            return;
        // Adds the Interval instead of setting it, so a step that comes a little late doesn't push
        // back all later breaths: from -0.02 it goes to 0.98.
        breathLeft += Row.Interval;
        foreach (var foe in FoesAhead(way))
            Toast(foe);
    }

    private void Toast(CharacterModel foe)
    {
        // Burn and chilli come before the blow, so the foe already has them when it lands.
        foe.Interactable?.GetSingleAffectStatus(new BurnModel(OwnerModel, foe, Row.BurnDuration), isResetTime: true);
        if (Chilli != null)
            chilli.Add(foe);
        Deal(foe, PercentOf(StatType.Resistance, Row.BonusAttackBaseMagicResPercent));
    }
}

public sealed record Hero3007Skill2Config(
    float BonusAllyAttackPercent,
    float RegenHpPercent = 2,
    float Duration = 6,
    float Cooldown = 15
) : SkillData(BonusAllyAttackPercent, RegenHpPercent, Duration), IHasCooldown
{
    public override Hero3007Skill2Config At(SkillWorth w) => new(Fine(w.OfHealth(w.BoostAll(Cooldown, Duration) * 1.3f)));
}

/// <summary>Raises the Damage of all heroes by his Health, and heals whoever beats a foe. Soup makes strong.</summary>
public sealed class Hero3007Skill2 : ActiveSkill<Hero3007Skill2Config>
{
    protected override void Execute()
    {
        // Ends what is left of the last meal when the cast begins, and with it the old kill
        // handlers.
        StopKept();
        base.Execute();
    }

    protected override void Strike()
    {
        PlayVfx("aura-{element}", OwnerModel, Row.Duration);
        // Reckoned once for all: 5000 Health at 1.2 percent gives each hero 60 Damage.
        float soup = OwnerModel.MaxHp * Row.BonusAllyAttackPercent / 100;
        foreach (var hero in Heroes)
        {
            var meal = RaiseBy(hero, StatType.Damage, soup, Row.Duration);
            // Set before the meal is applied, so that no end of it is missed. The handler is added
            // only if ApplyAndKeep returns a buff, as without one nothing would ever take it off.
            meal.FinishedEvent = () => hero.OnKillTarget -= ServeSeconds;
            if (ApplyAndKeep(meal) != null)
                hero.OnKillTarget += ServeSeconds;
        }
    }

    private void ServeSeconds(Blow blow)
    {
        // Uses his Health at the moment of the kill, not of the cast. Whoever blocks buffs gets no
        // heal either.
        if (blow.Attacker is { IsInBlockBuff: false })
            Heal(blow.Attacker, OwnerModel.MaxHp * Row.RegenHpPercent / 100);
    }

    protected override void HandleOnDeath()
    {
        base.HandleOnDeath();
        // The meals end with the cook, even if their time isn't up.
        StopKept();
    }
}

public sealed record Hero3007Skill3Config(
    float ReduceTakenDmgPercent,
    float CapReduceTakenDmgValue,
    float BonusReduceRequireHp,
    float Cooldown = 15,
    float BonusReducePercent = 1,
    float ShieldDuration = 6,
    float BurnDuration = 2
)
    : SkillData(
        ReduceTakenDmgPercent,
        BonusReducePercent,
        BonusReduceRequireHp,
        ShieldDuration,
        BurnDuration,
        CapReduceTakenDmgValue
    ),
        IHasCooldown
{
    /// <summary>
    /// The cap lies 7 above the start, and each full step of Health adds 1, so seven steps reach
    /// it.
    /// </summary>
    public override Hero3007Skill3Config At(SkillWorth w) =>
        new(
            Tidy(w.BoostAll(Cooldown, ShieldDuration) * 0.7f),
            Tidy(w.BoostAll(Cooldown, ShieldDuration) * 0.7f) + 7,
            Tidy(w.EachHealth(15))
        );
}

/// <summary>Keeps part of all harm off the heroes, and burns whoever hits them. Fresh from the oven.</summary>
public sealed class Hero3007Skill3 : ActiveSkill<Hero3007Skill3Config>
{
    protected override void Strike()
    {
        StopKept();
        // From 12 percent with a cap of 19 and 200 Health for a step, 1000 Health gives 17, and
        // anything from 1400 up gives 19.
        float percent = Math.Min(
            Row.ReduceTakenDmgPercent + Row.BonusReducePercent * MathF.Truncate(OwnerModel.MaxHp / Row.BonusReduceRequireHp),
            Row.CapReduceTakenDmgValue
        );
        foreach (var hero in Heroes)
        {
            var crust = TakesLess(hero, percent, Row.ShieldDuration);
            crust.FinishedEvent = () => hero.OnTakeDamage -= Burn;
            if (ApplyAndKeep(crust) != null)
                hero.OnTakeDamage += Burn;
        }
    }

    private void Burn(Blow blow)
    {
        // Lasting harm such as a burn or poison is no hit, so its ticks burn nobody. Blows without
        // an attacker have nobody to burn.
        if (
            blow.Attacker == null
            || blow.Source
                is DamageSource.FromOther
                    or DamageSource.FromBurn
                    or DamageSource.FromPoison
                    or DamageSource.FromBleed
                    or DamageSource.Expire
        )
            return;
        blow.Attacker.Interactable?.GetSingleAffectStatus(
            new BurnModel(OwnerModel, blow.Attacker, Row.BurnDuration),
            isResetTime: true
        );
    }
}

public sealed record Hero3007Skill4Config(float RegenHPBaseMagicRes, float BonusAttackBaseMagicRes, int NumberAttack = 4)
    : SkillData(BonusAttackBaseMagicRes, RegenHPBaseMagicRes, NumberAttack + 1)
{
    /// <summary>
    /// The 5 is NumberAttack + 1, the length of a round in Every. Keep the two in step.
    /// </summary>
    public override Hero3007Skill4Config At(SkillWorth w) =>
        new(Tidy(w.OfResistance(60 * w.Share)), Tidy(w.OfResistance(w.Hit(5) * Few * 0.8f)));
}

/// <summary>Every few attacks one hits all around the target, burning ones hardest, and heals the heroes. It is flambé.</summary>
public sealed class Hero3007Skill4 : NthAttackSkill<Hero3007Skill4Config>
{
    protected override int Every => Row.NumberAttack + 1;

    protected override bool Fits(AttackType type) => type == AttackType.AttackRange;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(
                new Flambe { OnLand = Heal },
                GetDamageInfo(PercentOf(StatType.Resistance, Row.BonusAttackBaseMagicRes), target, DamageSource.FromRangeAttack)
            );
    }

    /// <summary>
    /// Called when the shot lands, with the number of foes. Three foes at 40 each heal every hero
    /// by 120. The inner Heal takes a hero and an amount, so it is the inherited one and not this
    /// method again.
    /// </summary>
    private void Heal(Vector2 place, int foes)
    {
        if (foes == 0)
            return;
        float amount = foes * PercentOf(StatType.Resistance, Row.RegenHPBaseMagicRes);
        foreach (var hero in Heroes)
            Heal(hero, amount);
    }

    private sealed class Flambe : StraightProjectile
    {
        public Flambe() => (Look, Impact, Burst) = ("shot-fireball", "burst-{element}", 1.6f);

        /// <summary>
        /// Asked for each unit apart, so one burst can hit burning foes with DIRECT damage and the
        /// rest with the usual type.
        /// </summary>
        protected override DamageInfo HitFor(CharacterModel unit) =>
            unit.HasEffect(StatusEffectType.Burn) ? base.HitFor(unit) with { DamageType = DamageType.DIRECT } : base.HitFor(unit);
    }
}
