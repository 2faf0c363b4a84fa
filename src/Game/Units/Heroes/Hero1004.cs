using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Oolan, Tea Monk: heals with every blow, and keeps magic off the weakest.

public sealed record Hero1004Skill1Config(
    float BonusMagicResistant,
    float Cooldown = 10,
    int NumberTarget = 2,
    float Duration = 6
) : SkillData(BonusMagicResistant, Duration, NumberTarget), IHasCooldown
{
    public override Hero1004Skill1Config At(SkillWorth w) => new(Tidy(w.FlatArmor(60)));
}

/// <summary>Raises the Resistance of those who have the least. It's the tea.</summary>
public sealed class Hero1004Skill1 : ActiveSkill<Hero1004Skill1Config>
{
    protected override void Strike()
    {
        // A second cup doesn't add to the first.
        StopKept();
        foreach (var hero in Heroes.OrderBy(hero => hero.GetTotalStatValue(StatType.Resistance)).Take(Row.NumberTarget))
            ApplyAndKeep(RaiseBy(hero, StatType.Resistance, Row.BonusMagicResistant, Row.Duration));
    }
}

public sealed record Hero1004Skill2Config(float BonusHealPercent, int NumberTarget = 2)
    : SkillData(BonusHealPercent, NumberTarget)
{
    public override Hero1004Skill2Config At(SkillWorth w) => new(Tidy(60 * w.Share));
}

/// <summary>Heals the most hurt heroes with every hit, a sip at a time.</summary>
public sealed class Hero1004Skill2 : PassiveSkill<Hero1004Skill2Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Damage <= 0)
                return;
            foreach (var hero in MostHurt.Where(hero => hero.CurrentHp < hero.MaxHp).Take(Row.NumberTarget))
                Heal(hero, PercentOf(StatType.Damage, Row.BonusHealPercent));
        };
}
