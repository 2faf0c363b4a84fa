/*
 * Two skills, one that answers blows and one that charges. The first listens for damage from Begin
 * on, but hits back only while the effect from its latest Strike lasts. The second dashes through
 * the target, and the step callback of that dash catches, carries, hurts and stuns it.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Urchin, Hedgehog Hussar: charges in, and hurts whoever hits her.

public sealed record Hero1002Skill1Config(float CounterDamagePercent, float Cooldown = 12, float Duration = 6)
    : SkillData(Duration, CounterDamagePercent),
        IHasCooldown
{
    /// <summary>
    /// Grows by level alone: level 3 gives 80, which the handler below divides by 100 to hand 0.8
    /// to HitBack.
    /// </summary>
    public override Hero1002Skill1Config At(SkillWorth w) => new(Tidy(50 + 10 * w.Level));
}

/// <summary>Gives part of every hit back to whoever dealt it: all spines out.</summary>
public class Hero1002Skill1 : ActiveSkill<Hero1002Skill1Config>
{
    private IStatusEffect? spines;

    protected override void Begin() =>
        OwnerModel.OnTakeDamage += blow =>
        {
            if (spines is { HasFinished: false } && OwnerModel.HitBack(blow, Row.CounterDamagePercent / 100))
                PlayVfx("shield-hit", OwnerModel);
        };

    protected override void Strike()
    {
        // Ends the kept effect before a new one starts, so spines points to the one that counts.
        StopKept();
        spines = ApplyAndKeep(new EmptyBuffEffectModel(OwnerModel, OwnerModel, Row.Duration) { Vfx = "shield" });
    }
}

public sealed record Hero1002Skill2Config(float BonusAttackPercent, float Cooldown = 12, float StunDuration = 1.5f)
    : SkillData(StunDuration, BonusAttackPercent),
        IHasCooldown
{
    public override Hero1002Skill2Config At(SkillWorth w) => new(Tidy(w.OfHealth(w.Hit(Cooldown) - StunDuration * Stunning)));
}

/// <summary>Charges through the target, takes it along and stuns it.</summary>
public class Hero1002Skill2 : ActiveSkill<Hero1002Skill2Config>
{
    /// <summary>How far beyond the target the charge leads, and how near it must come to catch it.</summary>
    private const float Beyond = 3,
        Contact = 0.5f;

    private const float Seconds = 1;

    protected override float GetDurationSkill() => Seconds;

    /// <summary>
    /// Without a live target only the base's conditions count; with one, the way to it must be free
    /// as well.
    /// </summary>
    public override bool CheckCondition() =>
        base.CheckCondition() && (LiveTarget is not { } target || HasFreeWayTo(target, Contact));

    protected override void Execute()
    {
        base.Execute();
        if (LiveTarget is not { } target)
            return;
        // Worked out once, so the charge keeps its line even if the target moves. A target 4 away
        // makes it 7 long.
        var way = (target.PosWorld - OwnerModel.PosWorld).Direction();
        bool isCaught = false;
        Dash(target.PosWorld + way * Beyond, Seconds, step: () =>
        {
            // Until the catch, each step only checks whether the target has come within Contact.
            // Once caught, it is carried without that check until it dies.
            if (target.IsDead || !isCaught && !FoesIn(Contact).Targets.Contains(target))
                return;
            // Bosses and units that block such effects stay where they are, but still go on to the
            // damage below.
            if (!target.IsInBlockCc && !target.IsInBlockDebuff && !target.IsBoss)
                target.Character?.SetPositionUnit(OwnerModel.PosWorld + way * Contact);
            if (isCaught)
                return;
            // Set before the damage, so one charge deals it at most once, even when Deal returns
            // false and no stun follows.
            isCaught = true;
            if (Deal(target, PercentOf(StatType.Health, Row.BonusAttackPercent)))
                Apply(new StunEffectModel(OwnerModel, target, Row.StunDuration));
        });
    }
}
