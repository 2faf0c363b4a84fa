/*
 * Gives one eidolon a leap that stuns, a lasting aura and a form in which every few attacks strike
 * all around. The leap steers while he is in the air, and the blow falls where he comes down. The
 * aura is set up once in Begin and needs no cast. The form is begun by a cast, but its blows come
 * from his normal attacks: a counter picks the attack whose clip is replaced, and that clip calls
 * Prick.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Thorrick, The Thorn: leaps among foes and weakens them for good.

public sealed record Eidolon9914Skill1Config(
    float DmgAtkPercent,
    float Cooldown = 10,
    float StunDuration = 1,
    float ReduceDmgPercent = 5
) : SkillData(null, StunDuration, DmgAtkPercent, ReduceDmgPercent), IHasCooldown
{
    /// <summary>
    /// The stun is paid for first, and what is left of the worth goes into the damage.
    /// </summary>
    public override Eidolon9914Skill1Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - StunningAll) * Few));
}

/// <summary>Leaps onto the target, stuns all around it and weakens them for good. First there is only a shadow.</summary>
public sealed class Eidolon9914Skill1 : ActiveSkill<Eidolon9914Skill1Config>
{
    private const float Radius = 2.5f,
        LeapSeconds = 1.5f,
        Height = 9;

    protected override bool IsOutOfReach => true;
    protected override bool CooldownWaits => IsCasting;

    /// <summary>Nothing gives him away.</summary>
    protected override string CastVfx => "";

    /// <summary>He lands in the middle of his clip.</summary>
    private float LandSeconds => base.GetDurationSkill() / 2;

    /// <summary>
    /// With a clip of 1 second the whole takes 1.5 + 0.5 = 2 seconds: the clip starts at 1.0, its
    /// middle falls on the landing at 1.5, and its rest plays on the ground. LandSeconds asks the
    /// base method, since asking this one would never end.
    /// </summary>
    protected override float GetDurationSkill() => LeapSeconds + LandSeconds;

    protected override void Execute()
    {
        // The base method is not called, so the cooldown has to be started here.
        StartCooldown();
        Figure?.SetAnimation("jump", loop: false);
        var (target, place) = (LiveTarget, OwnerModel.PosWorld);
        // Landing is handed over as a function, not as a point, so the end of the leap can move
        // with the target.
        Dash(Landing, LeapSeconds, Height);
        After(LeapSeconds - LandSeconds, PlayCast);

        // Whom others have beaten meanwhile he leaves alone, and comes down on the next one.
        Vector2 Landing()
        {
            if (target is not { IsDead: false })
                target = LiveTarget;
            // Keeps the last good place as well as returning it: if no foe is left, he comes down
            // there, or where he started if there never was one.
            return place = target == null ? place : OwnerModel.PointToStrike(target);
        }
    }

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
        {
            // A foe for whom Deal returns false is neither stunned nor weakened.
            if (!Deal(foe, PercentOf(StatType.Damage, Row.DmgAtkPercent), DamageType.PHYSICS))
                continue;
            Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
            // Thorns stay in, each time.
            float less = foe.GetBaseStatValue(StatType.Damage) * Row.ReduceDmgPercent / 100;
            // The loss is a fixed amount, not a percentage: a base Damage of 200 at 5 percent
            // gives 10. Each landing applies another such effect.
            Apply(
                new StatDebuffEffectModel(OwnerModel, foe, less, StatType.Damage, -1, StatModifyType.BaseBonus)
                {
                    IgnoreBlock = true,
                }
            );
        }
    }
}

public sealed record Eidolon9914Skill2Config(
    float BuffAtkPercent,
    float BuffAspdPercent,
    float SkillRange = 5,
    float ReduceAtkPercent = 10,
    float ReduceAspdPercent = 10
) : SkillData(null, SkillRange, ReduceAtkPercent, ReduceAspdPercent, BuffAtkPercent, BuffAspdPercent)
{
    public override Eidolon9914Skill2Config At(SkillWorth w) => new(Tidy(25 * w.Share), Tidy(12 * w.Share));
}

/// <summary>Strengthens all heroes and weakens foes near him. Nobody relaxes in his presence.</summary>
public sealed class Eidolon9914Skill2 : PassiveSkill<Eidolon9914Skill2Config>
{
    protected override void Begin()
    {
        PlayVfx("aura-{element}", OwnerModel).Until(FightLifetime);
        // Both effects are made afresh for each hero, as each needs its own.
        _ = new SideBuff(this, hero =>
            [Raise(hero, StatType.Damage, Row.BuffAtkPercent, -1), Raise(hero, StatType.AttackSpeed, Row.BuffAspdPercent, -1)]
        );
        Scare(StatType.Damage, Row.ReduceAtkPercent);
        Scare(StatType.AttackSpeed, Row.ReduceAspdPercent);
    }

    private void Scare(StatType stat, float percent) =>
        _ = new Aura(this, FoesIn(Row.SkillRange), foe => Lower(foe, stat, percent, -1));
}

public sealed record Eidolon9914Skill3Config(
    float DmgAtkPercent,
    float Cooldown = 15,
    float BuffAspdPercent = 25,
    float BuffLifeSteal = 10,
    float Duration = 6,
    int AttackTrigger = 3,
    float ReduceChance = 50,
    float ReduceArmorPercent = 15,
    float ReduceDuration = 4
)
    : SkillData(
        null,
        BuffAspdPercent,
        BuffLifeSteal,
        Duration,
        AttackTrigger,
        DmgAtkPercent,
        ReduceChance,
        ReduceArmorPercent,
        ReduceDuration
    ),
        IHasCooldown
{
    /// <summary>
    /// Priced by the number of attacks between two blows, not by the cooldown: a higher
    /// AttackTrigger makes each blow stronger.
    /// </summary>
    public override Eidolon9914Skill3Config At(SkillWorth w) => new(Tidy(w.Hit(AttackTrigger) * Few));
}

/// <summary>Attacks faster and heals by it for a while, and every few attacks hit everybody around. He bristles.</summary>
public sealed class Eidolon9914Skill3 : ActiveSkill<Eidolon9914Skill3Config>
{
    private const float Radius = 2.2f;

    private TimedForm bristles = null!;
    private StackedDebuff armour = null!;
    private int attacks;

    protected override void Begin()
    {
        attacks = 0;
        armour = new(1, (foe, _) => Lower(foe, StatType.Armor, Row.ReduceArmorPercent, Row.ReduceDuration));
        bristles = new(this, off: StopKept);
        // He bristles at once: the clip belongs to the blows.
        string blow = AnimName;
        // The name has to be read before it is emptied, as both the blow and the replacement below
        // still need it.
        AnimName = "";
        OnBlow(blow, Prick);
        OwnerModel.OnAttack += _ =>
        {
            // Attacks outside the form don't count, but the number is not cleared when the form
            // ends.
            if (bristles.IsOn)
                attacks++;
        };
        // Asked before the attack is counted, hence the + 1: with AttackTrigger 3 and two attacks
        // counted, the third gets the clip of the blow. Null leaves the usual clip.
        Unit.GetBehavior<CharacterAttackBehavior>()
            ?.Replacements.Add(type =>
                bristles.IsOn && type == AttackType.AttackMelee && attacks + 1 >= Row.AttackTrigger ? blow : null
            );
    }

    protected override void Strike()
    {
        StopKept();
        ApplyAndKeep(Raise(OwnerModel, StatType.AttackSpeed, Row.BuffAspdPercent, Row.Duration));
        ApplyAndKeep(Raise(OwnerModel, StatType.LifeSteal, Row.BuffLifeSteal, Row.Duration));
        // Runs for the same Duration as the two boosts, so they and the counting end together.
        bristles.Begin(Row.Duration);
    }

    private void Prick()
    {
        attacks = 0;
        // One throw for the whole blow: either all foes it hurts lose Armor, or none do.
        bool tears = Luck(Row.ReduceChance);
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Radius);
        // Deal must stand before tears in the condition, or foes would take no damage when the
        // throw fails.
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Deal(foe, PercentOf(StatType.Damage, Row.DmgAtkPercent), DamageType.DIRECT) && tears)
                armour.Add(foe);
    }
}
