using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Rusk, Army Baker: heals the hero who needs it most, and hardens him.

public sealed record Hero4Skill1Config(float Cooldown, float BonusHealPercent, float BonusArmorPercent, float BonusArmorDuration)
    : SkillData(BonusHealPercent, BonusArmorPercent, BonusArmorDuration),
        IHasCooldown;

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
