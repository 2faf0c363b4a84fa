/*
 * Sets up one hero, his animation behaviour and four skills that reward going for certain foes.
 * Two skills dash: Execute chooses a foe and starts the dash, and Strike deals the damage. Another
 * works on every few melee attacks and shares More with the first, which raises damage against
 * Tankers and Supporters. The third marks a circle and, while a TimedForm runs, sets a stacked
 * Damage buff to the number of foes in it.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Heroes;

/// <summary>Daw, Crow-Cloaked Thief: goes for tanks and supporters, and for whoever is nearly beaten.</summary>
public sealed class Hero3020 : Hero;

/// <summary>Yesterday's news, and it floats.</summary>
[Serves(CharacterBehaviorType.Animate, For = typeof(Hero3020))]
public sealed class Hero3020AnimateBehavior() : RideAnimateBehavior(2, "boat");

public sealed record Hero3020Skill1Config(float DmgPercent, float Cooldown = 10, float BonusDmgPercent = 25)
    : SkillData(DmgPercent, BonusDmgPercent),
        IHasCooldown
{
    public override Hero3020Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.6f));
}

/// <summary>Leaps at the closest foe and strikes all around it, tanks and supporters hardest. Nothing can hurt him meanwhile.</summary>
public sealed class Hero3020Skill1 : NearSkill<Hero3020Skill1Config>
{
    /// <summary>
    /// DmgPercent is for the whole skill. Strike deals one part in Blows, so this number has to
    /// match how often Strike is called in a cast.
    /// </summary>
    private const float Radius = 2,
        Blows = 6,
        DashAfterSeconds = 0.2f,
        DashSeconds = 0.4f;

    protected override float Reach => 5;
    protected override bool IsOutOfReach => true;
    protected override bool HasManyBlows => true;

    protected override void Execute()
    {
        base.Execute();
        if (OwnerModel.SkinId == 3)
            PlayOverScreen("over-masks");
        // The foe is chosen after the wait, not at the cast, so it is the closest one at that
        // moment. If there is none he stays where he is, and the landing effect isn't played.
        After(DashAfterSeconds, () =>
        {
            if (Near.GetClosestTarget(OwnerModel.PosWorld) is { } closest)
                DashAfter(closest, DashSeconds, landed: () => PlayVfx("crow-landing", OwnerModel.PosWorld, Radius));
        });
    }

    protected override void Strike()
    {
        // Foes are looked up afresh around where he is now, so each blow may meet others. At 300
        // percent a blow does 50, and 62.5 to a Tanker with a bonus of 25.
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            Hit(foe, Row.DmgPercent / Blows * More(foe, Row.BonusDmgPercent));
    }

    /// <summary>Tankers and Supporters have the fullest pockets.</summary>
    internal static float More(CharacterModel foe, float percent) =>
        foe.ClassHero is UnitClass.Tanker or UnitClass.Supporter ? 1 + percent / 100 : 1;
}

/// <summary>
/// SkillData gets one less than NumberAttack: 2 for the default 3, the attacks that go before the
/// stronger one.
/// </summary>
public sealed record Hero3020Skill2Config(float BonusDmgPercent, int NumberAttack = 3)
    : SkillData(NumberAttack - 1, BonusDmgPercent)
{
    public override Hero3020Skill2Config At(SkillWorth w) => new(Tidy(540 * w.Share));
}

/// <summary>Every few attacks one hurts tanks and supporters more. He finds something in their pockets.</summary>
public sealed class Hero3020Skill2 : NthAttackSkill<Hero3020Skill2Config>
{
    protected override int Every => Row.NumberAttack;

    /// <summary>
    /// Only melee attacks count towards Every.
    /// </summary>
    protected override bool Fits(AttackType type) => type == AttackType.AttackMelee;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            DealAsAttack(target, PercentOf(StatType.Damage, 100) * Hero3020Skill1.More(target, Row.BonusDmgPercent));
    }
}

public sealed record Hero3020Skill3Config(float AtkBuffPercent, float MaxBuffPercent, float Cooldown = 12, float Duration = 6)
    : SkillData(Duration, AtkBuffPercent, MaxBuffPercent),
        IHasCooldown
{
    /// <summary>
    /// The most is four times the tidied step, so at 10 for each foe the cap is 40 and a fifth foe
    /// adds nothing.
    /// </summary>
    public override Hero3020Skill3Config At(SkillWorth w) =>
        new(Tidy(w.BoostAll(Cooldown, Duration)), 4 * Tidy(w.BoostAll(Cooldown, Duration)));
}

/// <summary>Marks a circle, and hits harder for each foe in it.</summary>
public sealed class Hero3020Skill3 : ActiveSkill<Hero3020Skill3Config>
{
    private const float Radius = 2.5f;

    private RangeUnit circle = null!;
    private StackedBuff greed = null!;
    private TimedForm mark = null!;

    /// <summary>A circle without anybody in it is worth nothing.</summary>
    public override bool MoveToUse => true;

    protected override void Begin()
    {
        circle = FoesIn(Radius);
        // The stacks have no limit of their own, because Math.Min already caps the percent. The
        // buff is given -1 for its time and lasts until greed ends.
        greed = new(this, int.MaxValue, foes =>
            [Raise(OwnerModel, StatType.Damage, Math.Min(foes * Row.AtkBuffPercent, Row.MaxBuffPercent), -1)]
        );
        // Step counts again all the while, so the buff falls as foes leave the circle as well as
        // rising when they come.
        mark = new(this, off: () => greed.End()) { Step = () => greed.Set(circle.Targets.Count) };
    }

    protected override void Strike()
    {
        // The old mark ends before the circle moves, and its greed with it. Begin must come before
        // the effect below, which takes the new mark's Lifetime.
        mark.End();
        // Set once a cast: the circle lies where he stood.
        circle.Place = OwnerModel.PosWorld;
        mark.Begin(Row.Duration);
        PlayVfx("zone-{element}", OwnerModel.PosWorld, Radius).Until(mark.Lifetime);
        OwnerModel.AddMarkEffect(OwnerModel, MarkType.Mark3020, null, Row.Duration, canResetDuration: true);
    }
}

public sealed record Hero3020Skill4Config(float DmgPercent, float KillPercent, float Cooldown = 10)
    : SkillData(DmgPercent, KillPercent),
        IHasCooldown
{
    public override Hero3020Skill4Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.7f), Tidy(w.Always));
}

/// <summary>Dashes to the most hurt foe and may beat it at once. Then he is ready for the next.</summary>
public sealed class Hero3020Skill4 : NearSkill<Hero3020Skill4Config>
{
    private const float DashSeconds = 0.2f;

    /// <summary>
    /// Chosen in Execute and used in Strike. It is set at each cast, to null too, so Strike can't
    /// go on with the foe of an earlier one.
    /// </summary>
    private CharacterModel? target;

    protected override float Reach => 5;
    protected override bool IsOutOfReach => true;

    protected override void Execute()
    {
        base.Execute();
        if ((target = Near.GetLowestPercentHealthTarget()) != null)
            DashAfter(target, DashSeconds);
    }

    protected override void Strike()
    {
        // The pattern turns away both null and a foe who died during the dash. Neither makes him
        // ready again.
        if (target is not { IsDead: false })
            return;
        // A boss is never knocked out, and no luck is tried for it; it takes the plain hit.
        if (!target.IsBoss && Luck(Chance))
            KnockOut(target);
        else
            Hit(target, Row.DmgPercent);
        // Asked after both ways, so a kill by the plain hit also makes him ready.
        if (target.IsDead)
            GetReady();
    }

    /// <summary>
    /// The item adds its percent only while he has enough health himself: with a KillPercent of 10
    /// and a bonus of 15 the chance is 25, and 10 once he is below the trigger.
    /// </summary>
    private float Chance =>
        SpecialSoulbound<Soulbound600519DataItem>() is { } spoon && OwnerModel.HpPercent >= spoon.HpTrigger / 100
            ? Row.KillPercent + spoon.BonusExecutePercent
            : Row.KillPercent;
}
