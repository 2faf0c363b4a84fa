using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Rusk, Army Baker: heals the hero who needs it most, and hardens him.

public sealed record Hero4Skill1Config(
    float BonusHealPercent,
    float BonusArmorPercent,
    float Cooldown = 10,
    float BonusArmorDuration = 6
) : SkillData(BonusHealPercent, BonusArmorPercent, BonusArmorDuration), IHasCooldown
{
    public override Hero4Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.9f), 15 + 5 * w.Level);
}

/// <summary>Heals and hardens the most hurt hero with a warm roll, also when the fight is over.</summary>
public sealed class Hero4Skill1 : ActiveSkill<Hero4Skill1Config>
{
    public override bool NeedsTarget => false;

    public override bool CheckCondition() =>
        base.CheckCondition() && Team.FindInTeam(OwnerModel.TeamType, static unit => unit is HeroModel { CanHeal: true }) != null;

    protected override void Strike()
    {
        if (MostHurt.FirstOrDefault(hero => hero.CanHeal) is not { } hero)
            return;
        StopKept();
        Heal(hero, PercentOf(StatType.Damage, Row.BonusHealPercent));
        ApplyAndKeep(Raise(hero, StatType.Armor, Row.BonusArmorPercent, Row.BonusArmorDuration));
    }
}
