/*
 * Runs the four skills of an archer, built around a volley whose arrows are spent one at a time.
 * Execute of the first skill fills the volley and settles the coming cooldown, each call of Fire
 * takes one arrow, and the last one starts the rest. The second skill looks up the first through
 * Unit.Learned and, while a volley is open, looses its next arrow in place of a plain shot. The
 * other two only listen: one to damage dealt, to gather marks and weaken foes, the other to
 * attacks, to gain speed.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Tern, Far-North Archer: shoots ever faster, through several foes at once.

public sealed record Hero3003Skill1Config(
    float BonusAttackPercent,
    float Cooldown = 10,
    int NumberAttack = 3,
    float ReduceCooldown = 0.5f
) : SkillData(NumberAttack, BonusAttackPercent, ReduceCooldown), IHasCooldown
{
    public override Hero3003Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.2f));
}

/// <summary>Shoots some arrows that don't stop at the first foe, as fast as she attacks. Only with the last of them her rest begins.</summary>
public sealed class Hero3003Skill1 : ActiveSkill<Hero3003Skill1Config>
{
    private const float Length = 20,
        LightReach = 7;

    /// <summary>
    /// Zero means that no volley is open. While it is above zero, CurrentCooldown holds the rest
    /// still to come and not one that is running.
    /// </summary>
    private int arrowsLeft;

    public bool IsInVolley => arrowsLeft > 0;

    /// <summary>
    /// Falls with each arrow, from 1 over 0.67 to 0.33 for three. Without the cast to float the
    /// division would be done in whole numbers and give 0 after the first arrow.
    /// </summary>
    public override float Readiness => IsInVolley ? (float)arrowsLeft / Row.NumberAttack : base.Readiness;

    /// <summary>
    /// Shows the effect only while no arrow of the volley has been shot, so Execute must fill the
    /// count before it calls PlayCast.
    /// </summary>
    protected override string CastVfx => arrowsLeft == Row.NumberAttack ? base.CastVfx : "";

    protected override void Begin()
    {
        arrowsLeft = 0;
        KeepPaceWithAttacks();
    }

    /// <summary>
    /// Serves the first arrow and the later ones alike: an open volley is carried on, and only an
    /// empty one is filled again.
    /// </summary>
    protected override void Execute()
    {
        // How long she will rest is settled now. Until then, whoever falls makes it shorter.
        if (!IsInVolley)
            (arrowsLeft, MySkillModel!.CurrentCooldown) = (Row.NumberAttack, GetSkillCooldown());
        PlayCast();
    }

    protected override void Strike()
    {
        // Without a living target no arrow is spent, and the volley stays open.
        if (LiveTarget is { } target)
            Fire(target);
    }

    /// <summary>The next arrow of the volley, whichever skill looses it.</summary>
    internal void Fire(CharacterModel target)
    {
        // The hit is sent as a range attack, while the attack event below names the skill's own
        // Source. Listeners to damage and to attacks are so told different things.
        var hit = GetDamageInfo(
            PercentOf(StatType.Damage, Row.BonusAttackPercent),
            target,
            DamageSource.FromRangeAttack,
            DamageType.PHYSICS
        );
        if (HasSpecialSoulbound && SoulboundBehavior is Soulbound600502Behavior scarf)
            hit.ArmorPenetration += scarf.GetBonusArmorPenetration();
        OwnerModel.EventAttack(new(hit.Damage, hit.DamageType, Source, OwnerModel, target));
        PlayVfx(
            "northern-light",
            OwnerModel.PosWorld + OwnerModel.EffectMidPosition,
            aim: LightReach * (target.PosWorld - OwnerModel.PosWorld).Direction()
        );
        Shoot(Arrow(), hit);
        // Callers must have an arrow left: from 0 the count would go to -1, and the rest wouldn't
        // start. The rest begins with what the kills have left of it, for example 9 seconds when
        // two kills took 0.5 each from 10.
        if (--arrowsLeft == 0)
            StartCooldown(MySkillModel!.CurrentCooldown);
    }

    private StraightProjectileOver Arrow() =>
        new()
        {
            Look = "shot-arrow",
            Length = Length,
            OnHit = foe =>
            {
                // Relies on the damage being done before OnHit is called; only then does IsDead
                // tell whether this arrow killed.
                if (foe.IsDead)
                    SetReduceCurrentCooldown(Row.ReduceCooldown);
            },
        };

    /// <summary>
    /// During a volley the extra time goes onto the rest that is waiting, and the last arrow starts
    /// it with that sum. Bosses go through the base method even then.
    /// </summary>
    public override void ExtendCurrentCooldown(float cooldown)
    {
        if (IsInVolley && OwnerModel is not BossModel)
            MySkillModel!.CurrentCooldown += cooldown;
        else
            base.ExtendCurrentCooldown(cooldown);
    }

    public override void HandleLabyrinthClearRoom()
    {
        // The count is cleared only at the end of the method, because IsInVolley reads it.
        base.HandleLabyrinthClearRoom();
        // She rests from the last arrow on, and nobody is left for it: a break would keep her waiting for nothing.
        if (IsInVolley)
            GetReady();
        arrowsLeft = 0;
    }
}

public sealed record Hero3003Skill2Config(float BonusAttackPercent, int NumberAttackTrigger = 4)
    : SkillData(NumberAttackTrigger, BonusAttackPercent)
{
    public override Hero3003Skill2Config At(SkillWorth w) => new(Tidy(200 * w.Share));
}

/// <summary>Every few shots two more arrows fly at other foes.</summary>
public sealed class Hero3003Skill2 : NthAttackSkill<Hero3003Skill2Config>
{
    private const float BetweenSeconds = 0.2f;

    protected override int Every => Row.NumberAttackTrigger;

    protected override bool Fits(AttackType type) => type == AttackType.AttackRange;

    /// <summary>
    /// Shoots its own arrow first and plans the two extra ones after it.
    /// </summary>
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        // Made even when the volley shoots instead, because the two extra arrows are copied from
        // it. They so follow her plain Damage and not the percentage of the volley.
        var hit = GetDamageInfo(PercentOf(StatType.Damage, 100), target, DamageSource.FromRangeAttack);
        if (Unit.Learned<Hero3003Skill1>() is { IsInVolley: true } volley)
            volley.Fire(target);
        else
        {
            OwnerModel.EventAttack(new(hit.Damage, hit.DamageType, hit.DamageSource, OwnerModel, target));
            Shoot(new StraightProjectile { Look = "shot-arrow" }, hit);
        }
        // This one was its own.
        Attacks = 0;

        // Scales both the damage and the critical damage of the extra arrows: 200 in the row makes
        // each 2 times as large.
        float share = Row.BonusAttackPercent / 100;
        // The target stands at the end twice so that there are two entries to take even when
        // nobody else is near. With no other foe both arrows fly at the target, with one other foe
        // the second does, and with more the first two found are taken.
        CharacterModel[] others =
        [
            .. FoesAt(OwnerModel.PosWorld, OwnerModel.GetTotalStatValue(StatType.AttackRange)).Where(foe => foe != target),
            target,
            target,
        ];
        for (int i = 0; i < 2; i++)
        {
            // Made inside the loop, so each delayed shot keeps its own copy, and the first hit
            // isn't changed. The arrows follow after 0.2 and 0.4 seconds.
            var small = hit with { Target = others[i], Damage = hit.Damage * share, CritDamage = hit.CritDamage * share };
            After((i + 1) * BetweenSeconds, () => Shoot(new StraightProjectile { Look = "shot-arrow" }, small), FightLifetime);
        }
    }
}

public sealed record Hero3003Skill3Config(
    float ArmorReducePercent,
    float ResistantReducePercent,
    int NumberStackTrigger = 5,
    float StackDuration = 5,
    float SlowPercent = 20,
    float AffectDuration = 5
) : SkillData(StackDuration, SlowPercent, ArmorReducePercent, AffectDuration)
{
    /// <summary>
    /// Both reductions get the same value. The base record is given only the armour one, which
    /// speaks for both just as long as they are equal.
    /// </summary>
    public override Hero3003Skill3Config At(SkillWorth w) => new(Tidy(60 * w.Share), Tidy(60 * w.Share));
}

/// <summary>Marks foes with each shot; enough marks slow them and thin their defence. It blows a little colder each time.</summary>
public sealed class Hero3003Skill3 : PassiveSkill<Hero3003Skill3Config>
{
    protected override void Begin()
    {
        // Created once and used for all foes she marks; the handler only adds a foe to them.
        StackedDebuff armour = Chill(StatType.Armor, Row.ArmorReducePercent),
            resistance = Chill(StatType.Resistance, Row.ResistantReducePercent);
        OwnerModel.OnDealDamage += blow =>
        {
            // Compares whole values and doesn't test bits, so a source that combines several flags
            // wouldn't pass.
            if (blow.Source is not (DamageSource.FromRangeAttack or DamageSource.FromSkill_1 or DamageSource.FromSkill_2))
                return;
            var frost = Mark(blow.Target, MarkType.Mark3003, Row.StackDuration);
            if (frost == null || frost.NumberStack < Row.NumberStackTrigger)
                return;
            // Ends the whole mark instead of taking off a price, so no surplus is left and the foe
            // has to be marked from the start again.
            frost.Stop();
            Slow(blow.Target, Row.SlowPercent, Row.AffectDuration);
            armour.Add(blow.Target);
            resistance.Add(blow.Target);
        };
    }

    /// <summary>
    /// The second argument of the lambda is ignored, so the stat is lowered by the same percentage
    /// each time.
    /// </summary>
    private StackedDebuff Chill(StatType stat, float percent) =>
        new(1, (foe, _) => Lower(foe, stat, percent, Row.AffectDuration));
}

public sealed record Hero3003Skill4Config(float BonusAttackSpeedPercent, int StackLimit = 4)
    : SkillData(BonusAttackSpeedPercent, StackLimit)
{
    public override Hero3003Skill4Config At(SkillWorth w) => new(Tidy(w.Always / 4));
}

/// <summary>Shoots faster with each attack. There is always another one.</summary>
public sealed class Hero3003Skill4 : PassiveSkill<Hero3003Skill4Config>
{
    protected override void Begin()
    {
        // One effect stands for all the stacks, its strength multiplied by the count: at 5 percent
        // each, three stacks give 15. The handler below only asks for one more and doesn't check
        // the limit, which is handed to StackedBuff.
        StackedBuff wind = new(this, Row.StackLimit, count =>
            [Raise(OwnerModel, StatType.AttackSpeed, count * Row.BonusAttackSpeedPercent, -1)]
        );
        OwnerModel.OnAttack += _ => wind.Set(wind.Count + 1);
    }
}
