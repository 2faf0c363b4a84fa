/*
 * Gives one eidolon a channelled dash attack, a Damage boost for a time and a passive that counts
 * melee hits in a row on one foe. Each tick of the channel dashes to the other side of the foe and
 * cuts halfway there. The passive sits in the owner's damage calculation, so it alters the very
 * blow being worked out. Bleed joins the two: the channel applies it, and the passive pays a
 * higher bonus on a foe that has it.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

/// <summary>Umbrik, The Shadow: hunts one foe, from behind.</summary>
public sealed class Eidolon9910 : Eidolon
{
    /// <summary>He grows first, and then he comes.</summary>
    protected override void SetupSkillData(CharacterModel model, IReadOnlyList<Skill>? skills)
    {
        base.SetupSkillData(model, skills);
        // True sorts before false here, and the sort is stable, so Ids 0, 1, 2 become 1, 0, 2. A
        // missing list becomes an empty one.
        model.SkillModels = [.. (model.SkillModels ?? []).OrderByDescending(skill => skill.Id == 1)];
    }
}

public sealed record Eidolon9910Skill1Config(
    float BonusAttack,
    float Cooldown = 10,
    float TimeBleed = 4,
    float RangeDetectSkill = 6
) : SkillData(BonusAttack, TimeBleed), IHasCooldown
{
    /// <summary>
    /// The bleed is paid for out of the hit: a longer TimeBleed leaves a smaller BonusAttack.
    /// </summary>
    public override Eidolon9910Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) - TimeBleed * Bleeding));
}

/// <summary>Strikes the foe with the most Damage from every side, and makes it bleed. Nobody finds him there.</summary>
public sealed class Eidolon9910Skill1 : ChannelSkill<Eidolon9910Skill1Config>
{
    private const int Strikes = 4;
    private const float PassSeconds = 0.25f;

    private CharacterModel? target;
    private int side;

    protected override bool IsOutOfReach => true;
    protected override float Interval => 0.5f;
    protected override float Duration => Strikes * Interval;

    /// <summary>
    /// With no foe in range MaxBy gives null, and then LiveTarget stands in, which can be null as
    /// well.
    /// </summary>
    private CharacterModel? Prey =>
        FoesAt(OwnerModel.PosWorld, Row.RangeDetectSkill).MaxBy(foe => foe.GetTotalStatValue(StatType.Damage)) ?? LiveTarget;

    /// <summary>
    /// Tick flips side before using it, so the dashes go to -1, 1, -1, 1.
    /// </summary>
    protected override void Open() => (target, side) = (Prey, 1);

    protected override void Tick()
    {
        // Whom others have beaten before him he leaves for the next.
        if (target is not { IsDead: false })
            target = Prey;
        if (target == null)
        {
            EndCast();
            return;
        }
        side = -side;
        // The landing still reads the same side, because a dash of 0.25 seconds is over before the
        // next tick at 0.5.
        Dash(target.PosWorld + new Vector2(side * (target.Character!.BodyRadius + Unit.BodyRadius), 0), PassSeconds, landed: () =>
            OwnerModel.Face(new(-side, 0))
        );
        After(PassSeconds / 2, () => Cut(target));
    }

    /// <summary>As he rushes by.</summary>
    private void Cut(CharacterModel foe)
    {
        if (foe.IsDead)
            return;
        PlayVfx("slash-{element}", foe);
        // A BonusAttack of 200 makes four blows of 50, and a blow for which Hit returns false
        // brings no bleed.
        if (Hit(foe, Row.BonusAttack / Strikes))
            Apply(new BleedEffectModel(OwnerModel, foe, Row.TimeBleed));
    }
}

public sealed record Eidolon9910Skill2Config(float BonusAttack, float Cooldown = 12, float TimeBuff = 6)
    : SkillData(BonusAttack, TimeBuff),
        IHasCooldown
{
    public override Eidolon9910Skill2Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, TimeBuff) * 0.6f));
}

/// <summary>Has more Damage for a while. It gets late, and he gets longer.</summary>
public sealed class Eidolon9910Skill2 : ActiveSkill<Eidolon9910Skill2Config>
{
    private TimedForm evening = null!;

    protected override void Begin() =>
        evening = new(
            this,
            () =>
            {
                ApplyAndKeep(Raise(OwnerModel, StatType.Damage, Row.BonusAttack, -1));
                PlayVfx("aura-{element}", OwnerModel).Until(evening.Lifetime);
            },
            StopKept
        );

    protected override void Strike() => evening.Begin(Row.TimeBuff);
}

public sealed record Eidolon9910Skill3Config(float BonusAttack, float BonusAttackBleed, float NumberAttack = 3)
    : SkillData(NumberAttack, BonusAttack, BonusAttackBleed)
{
    public override Eidolon9910Skill3Config At(SkillWorth w) => new(Tidy(150 * w.Share), Tidy(240 * w.Share));
}

/// <summary>Every few hits in a row on the same foe one hurts more, and bleeding ones still more.</summary>
public sealed class Eidolon9910Skill3 : PassiveSkill<Eidolon9910Skill3Config>
{
    private CharacterModel? followed;
    private IStatusEffect? steps;
    private int hits;

    protected override void Begin()
    {
        Lose();
        OwnerModel.OnCalculateDealDamage += (ref damage, ref hit) =>
        {
            // Hits from other sources neither count nor break the row. A returned 150 makes the
            // damage 2.5 times as large.
            if (hit.DamageSource == DamageSource.FromMeleeAttack)
                damage *= 1 + Follow(hit.Target!) / 100;
        };
        OwnerModel.TargetedEvent += state =>
        {
            if (!state.HasTarget)
                Lose();
        };
        BuildLifetime.OnEnd(Lose);
    }

    /// <summary>How many percent this hit is harder.</summary>
    private float Follow(CharacterModel foe)
    {
        // With NumberAttack 3, two hits return 0 and the third returns the bonus; the row is
        // cleared by then, so the fourth counts as 1. This must be read before Lose, which sets
        // hits to 0.
        int now = foe == followed ? hits + 1 : 1;
        Lose();
        if (now >= Row.NumberAttack)
            return foe.HasEffect(StatusEffectType.Bleed) ? Row.BonusAttackBleed : Row.BonusAttack;
        (followed, hits) = (foe, now);
        steps = Apply(new EmptyEffectModel(OwnerModel, foe, -1) { Vfx = now == 1 ? "step-one" : "step-two" });
        return 0;
    }

    private void Lose()
    {
        steps?.Stop();
        (followed, steps, hits) = (null, null, 0);
    }
}
