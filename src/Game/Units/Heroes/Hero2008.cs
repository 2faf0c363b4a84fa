/*
 * Strengthens and heals mages, freezes foes with every few ranged attacks, and guards hurt heroes
 * against magic. The mage and guard skills keep the effects they apply and call StopKept before
 * handing out new ones, so one cast doesn't pile on the last. The guard also ties a handler to
 * each hero it covers, and that handler slows whoever hits them for as long as the ice lasts.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Sorbie, Ice-Cream Alchemist: strengthens mages and freezes foes.

public sealed record Hero2008Skill1Config(
    float BonusAttackPercent,
    float HealValue,
    float Cooldown = 12,
    int NumberTarget = 2,
    float Duration = 6
) : SkillData(NumberTarget, BonusAttackPercent, HealValue, Duration), IHasCooldown
{
    public override Hero2008Skill1Config At(SkillWorth w) =>
        new(Tidy(w.Boost(Cooldown, Duration) * 0.45f), Tidy(w.Flat(w.Hit(Cooldown) * 0.05f)));
}

/// <summary>Strengthens and heals mages. Two scoops, it's science.</summary>
public sealed class Hero2008Skill1 : ActiveSkill<Hero2008Skill1Config>
{
    /// <summary>
    /// Without a living mage on her team the skill isn't used, so no cast is spent on nobody.
    /// </summary>
    public override bool CheckCondition() => base.CheckCondition() && Team.FindHero(OwnerModel.TeamType, IsMage) != null;

    private static bool IsMage(CharacterModel unit) => unit is { IsDead: false, ClassHero: UnitClass.Mage };

    protected override void Strike()
    {
        StopKept();
        // Takes mages in the order of Heroes, not by how hurt they are; with fewer than
        // NumberTarget, those there are get it.
        foreach (var mage in Heroes.Where(IsMage).Take(Row.NumberTarget))
        {
            ApplyAndKeep(Raise(mage, StatType.Damage, Row.BonusAttackPercent, Row.Duration));
            ApplyAndKeep(new RegenEffectModel(OwnerModel, mage, Row.HealValue, Row.Duration, interval: 1));
        }
    }
}

public sealed record Hero2008Skill2Config(float BonusAttackPercent, int NumberAttackTrigger = 8, float FreezeDuration = 1)
    : SkillData(NumberAttackTrigger, BonusAttackPercent, FreezeDuration)
{
    /// <summary>
    /// The number of attacks stands where other skills give their cooldown, so a longer wait is
    /// priced into the hit. The worth of the freeze comes off before the rest is scaled by Few.
    /// </summary>
    public override Hero2008Skill2Config At(SkillWorth w) => new(Tidy((w.Hit(NumberAttackTrigger) - Stunning) * Few));
}

/// <summary>Every few attacks a large scoop freezes the target and its neighbours.</summary>
public sealed class Hero2008Skill2 : NthAttackSkill<Hero2008Skill2Config>
{
    protected override int Every => Row.NumberAttackTrigger;

    /// <summary>
    /// Only ranged attacks fit, so other kinds don't bring the scoop.
    /// </summary>
    protected override bool Fits(AttackType type) => type == AttackType.AttackRange;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        Shoot(Scoop(), GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttackPercent), target, type: DamageType.MAGIC));
    }

    private StraightProjectile Scoop() =>
        new()
        {
            Look = "shot-ice",
            Impact = "freeze-up",
            Burst = 1.4f,
            OnHit = foe => Apply(new FreezeEffectModel(OwnerModel, foe, Row.FreezeDuration)),
        };
}

public sealed record Hero2008Skill3Config(
    float ReduceMagicDamagePercent,
    float Cooldown = 12,
    int NumberTarget = 2,
    float ReduceMagicDamageDuration = 5,
    float ReduceAttackSpeedPercent = 20,
    float ReduceAttackSpeedDuration = 3
)
    : SkillData(
        ReduceMagicDamageDuration,
        ReduceMagicDamagePercent,
        ReduceAttackSpeedPercent,
        ReduceAttackSpeedDuration,
        NumberTarget
    ),
        IHasCooldown
{
    /// <summary>
    /// Goes by level alone, not by share: level 1 gives 30 percent and level 5 gives 50.
    /// </summary>
    public override Hero2008Skill3Config At(SkillWorth w) => new(25 + 5 * w.Level);
}

/// <summary>Keeps magic off the most hurt heroes. Whoever hits them gets cold fingers, and is slower.</summary>
public sealed class Hero2008Skill3 : ActiveSkill<Hero2008Skill3Config>
{
    /// <summary>
    /// Made in Begin and shared by all guarded heroes, with a limit of 1, so hitting two of them
    /// doesn't build a deeper slow.
    /// </summary>
    private StackedDebuff chill = null!;

    protected override void Begin() =>
        chill = new(1, (foe, _) => Lower(foe, StatType.AttackSpeed, Row.ReduceAttackSpeedPercent, Row.ReduceAttackSpeedDuration));

    protected override void Strike()
    {
        StopKept();
        foreach (var hero in MostHurt.Take(Row.NumberTarget))
        {
            var ice = TakesLess(hero, Row.ReduceMagicDamagePercent, Row.ReduceMagicDamageDuration, DamageType.MAGIC, "shield");
            // Set before the ice is applied, so the handler has a way off from the start. Each
            // pass of the loop captures its own hero, and -= finds the handler because it is the
            // same method on the same skill.
            ice.FinishedEvent = () => hero.OnTakeDamage -= Chill;
            // Listens only if the ice took hold; otherwise no ending would come to take the
            // handler off again.
            if (ApplyAndKeep(ice) != null)
                hero.OnTakeDamage += Chill;
        }
    }

    /// <summary>
    /// Answers any blow that reaches a guarded hero, not just magic. Damage with no attacker, or
    /// from one already dead, chills nobody.
    /// </summary>
    private void Chill(Blow blow)
    {
        if (blow.Attacker is { IsDead: false })
            chill.Add(blow.Attacker);
    }
}
