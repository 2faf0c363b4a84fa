/*
 * Turns her Resistance and the heroes' maximum Health into damage, healing and shields. Each
 * config record works out its scaled numbers in At, and the skill beside it reads them through Row
 * when it acts. The first two skills do their work in Strike, while the last hangs a handler on
 * OnDealDamage in Begin and so lives off her attacks.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Levra, Moon-Rabbit Priestess: heals and shields the team, and hits with her Resistance.

public sealed record Hero2004Skill1Config(
    float BonusAttackPercent,
    float HealValuePerTarget,
    float Cooldown = 12,
    float SlowPercent = 20,
    float SlowDuration = 3
) : SkillData(BonusAttackPercent, SlowPercent, SlowDuration, HealValuePerTarget), IHasCooldown
{
    /// <summary>
    /// 60 comes off the hit's worth before it is turned into a share of Resistance, but the heal is
    /// a tenth of the full worth: a hit worth 200 gives 140 * Many for the one and 20 for the
    /// other.
    /// </summary>
    public override Hero2004Skill1Config At(SkillWorth w) =>
        new(Tidy(w.OfResistance((w.Hit(Cooldown) - 60) * Many)), Tidy(w.Flat(w.Hit(Cooldown) * 0.1f)));
}

/// <summary>Hits and slows foes around the target, and heals the heroes for each of them. It's the moon.</summary>
public sealed class Hero2004Skill1 : ActiveSkill<Hero2004Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        StaticObject mallet = new()
        {
            Falls = "fall-moon-mallet",
            Burst = 1.8f,
            OnHit = foe => Slow(foe, Row.SlowPercent, Row.SlowDuration),
            OnLand = Heal,
        };
        // The damage is fixed from her Resistance here, as the mallet is sent off; the slow and
        // the heal wait for its callbacks.
        Drop(mallet, target, GetDamageInfo(PercentOf(StatType.Resistance, Row.BonusAttackPercent)));
    }

    /// <summary>
    /// Called by the mallet with the number of foes, which multiplies the heal for each hero: 3
    /// foes at 10 give everyone 30.
    /// </summary>
    private void Heal(Vector2 place, int foes)
    {
        if (foes == 0)
            return;
        foreach (var hero in Heroes)
            Heal(hero, foes * Row.HealValuePerTarget);
    }
}

public sealed record Hero2004Skill2Config(
    float ShieldPercentMaxHp,
    float BonusAtkPercent,
    float Cooldown = 15,
    int NumberTarget = 5,
    float SkillAllyRadius = 6,
    float Duration = 6
) : SkillData(ShieldPercentMaxHp, BonusAtkPercent, NumberTarget), IHasCooldown
{
    public override Hero2004Skill2Config At(SkillWorth w) =>
        new(Tidy(w.OfHealth(w.Hit(Cooldown) * 0.25f)), Tidy(w.BoostAll(Cooldown, Duration) * 0.5f));
}

/// <summary>Shields and strengthens everybody near her. It's the rice cakes.</summary>
public sealed class Hero2004Skill2 : ActiveSkill<Hero2004Skill2Config>
{
    protected override void Strike()
    {
        // She stands first and uses up one place, so a limit of 5 leaves room for four allies.
        // ToArray fixes the list before any effect can change who is in range.
        foreach (var friend in AlliesIn(Row.SkillAllyRadius).Targets.Prepend(OwnerModel).Take(Row.NumberTarget).ToArray())
        {
            Apply(Raise(friend, StatType.Damage, Row.BonusAtkPercent, Row.Duration));
            // Measured by the friend's own maximum Health, not hers: 2000 at 10 percent is a
            // shield of 200.
            Apply(new ShieldEffectModel(OwnerModel, friend, friend.MaxHp * Row.ShieldPercentMaxHp / 100, Row.Duration));
        }
    }
}

public sealed record Hero2004Skill3Config(float HealBaseValue, float HealPercentMagicResistant, int NumberTarget = 1)
    : SkillData(HealBaseValue, HealPercentMagicResistant)
{
    public override Hero2004Skill3Config At(SkillWorth w) => new(Tidy(w.Flat(60 * w.Share)), Tidy(w.OfResistance(60 * w.Share)));
}

/// <summary>Heals the most hurt hero with each of her attacks.</summary>
public sealed class Hero2004Skill3 : PassiveSkill<Hero2004Skill3Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if (!blow.Source.IsAttack())
                return;
            // Filtering before Take keeps a hero at full health from using up the place.
            foreach (var hero in MostHurt.Where(hero => hero.CurrentHp < hero.MaxHp).Take(Row.NumberTarget))
                Heal(hero, Row.HealBaseValue + PercentOf(StatType.Resistance, Row.HealPercentMagicResistant));
        };
}
