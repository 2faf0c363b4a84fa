/*
 * Looks after the heroes by healing, softening harm and shortening cooldowns. The first skill is
 * cast and hands out regeneration. The other two only listen: one to the damage the owner deals,
 * the other to the deaths announced to everybody through MessageManager. They share nothing but
 * the owner and the list of heroes.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Pluviel, The Rain: heals the heroes, and clears their cooldowns.

public sealed record Eidolon9906Skill1Config(
    float RatioConvertHeal,
    float Cooldown = 10,
    float IntervalHeal = 1,
    float DurationHeal = 5,
    float RatioReduceDealDamage = 15
) : SkillData(RatioConvertHeal, IntervalHeal, DurationHeal, RatioReduceDealDamage), IHasCooldown
{
    public override Eidolon9906Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.08f));
}

/// <summary>Heals the heroes for a while, who take less harm meanwhile. It's a warm shower.</summary>
public sealed class Eidolon9906Skill1 : ActiveSkill<Eidolon9906Skill1Config>
{
    protected override void Strike()
    {
        // Worked out once per cast, so everybody is given the same heal, and a later change of the
        // owner's Damage doesn't touch it.
        float heal = PercentOf(StatType.Damage, Row.RatioConvertHeal);
        // The owner is healed by this call, but the lessened harm below is given to Heroes only.
        Water(OwnerModel);
        foreach (var hero in Heroes)
        {
            Water(hero);
            hero.Interactable?.GetSingleAffectStatus(TakesLess(hero, Row.RatioReduceDealDamage, Row.DurationHeal));
        }

        void Water(CharacterModel unit) =>
            Apply(new RegenEffectModel(OwnerModel, unit, heal, Row.DurationHeal, Row.IntervalHeal));
    }
}

public sealed record Eidolon9906Skill2Config(float RatioConvertHeal) : SkillData(RatioConvertHeal)
{
    public override Eidolon9906Skill2Config At(SkillWorth w) => new(Tidy(60 * w.Share));
}

/// <summary>Her attacks also hit the target's neighbours and heal all heroes. Drops splash.</summary>
public sealed class Eidolon9906Skill2 : PassiveSkill<Eidolon9906Skill2Config>
{
    private const float Radius = 1.6f;

    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            // The splash deals damage too. Letting only attacks through keeps other damage from
            // splashing and healing in turn.
            if (!blow.Source.IsAttack())
                return;
            PlayVfx("burst-{element}", blow.Target.PosWorld, Radius);
            // The target has taken the blow already, so he is left out. His neighbours get the
            // blow's whole damage and its type, with a crit chance of their own.
            foreach (var foe in FoesAt(blow.Target.PosWorld, Radius))
                if (foe != blow.Target)
                    foe.Interactable?.GetHit(GetDamageInfo(blow.Damage, foe, type: blow.Type, critChance: CritChance));
            // Heals once per blow, no matter how many neighbours were splashed, and even if there
            // were none.
            foreach (var hero in Heroes)
                Heal(hero, PercentOf(StatType.Damage, Row.RatioConvertHeal));
        };
}

public sealed record Eidolon9906Skill3Config(float TimeCooldownReduce, float RangeDetect = 6) : SkillData(TimeCooldownReduce)
{
    public override Eidolon9906Skill3Config At(SkillWorth w) => new(Tidy(1.5f * w.Share));
}

/// <summary>Shortens all heroes' cooldowns for each foe who falls nearby. The sky clears up.</summary>
public sealed class Eidolon9906Skill3 : PassiveSkill<Eidolon9906Skill3Config>
{
    /// <summary>
    /// Hears of every death, so it sorts out itself what counts: a living owner, a fallen one of
    /// another team, and a distance of at most RangeDetect, 6 by default. BuildLifetime bounds the
    /// subscription.
    /// </summary>
    protected override void Begin() =>
        MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(
            message =>
            {
                var fallen = message.CharacterModel;
                if (
                    OwnerModel.IsDead
                    || fallen.TeamType == OwnerModel.TeamType
                    || Vector2.Distance(fallen.PosWorld, OwnerModel.PosWorld) > Row.RangeDetect
                )
                    return;
                foreach (var hero in Heroes)
                    Apply(new CooldownReduceEffectModel(OwnerModel, hero, Row.TimeCooldownReduce));
            },
            BuildLifetime
        );
}
