using Emberhold.Config.Skills;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Units.Heroes;

/// <summary>Tea for those whom magic hurts most.</summary>
public sealed class Hero1004Skill1 : ActiveSkill<Hero1004Skill1Config>
{
    protected override void Strike()
    {
        // A second cup doesn't add to the first.
        StopKept();
        foreach (
            var hero in LeaderHeroManager
                .Instance.GetListActiveHeroConditionStat(OwnerModel.TeamType, StatType.Resistance, true, false)
                .Take(Row.NumberTarget)
        )
            ApplyAndKeep(
                new StatBuffEffectModel(
                    OwnerModel,
                    hero,
                    Row.BonusMagicResistant,
                    StatType.Resistance,
                    Row.Duration,
                    StatModifyType.TotalBonus
                )
            );
    }
}

/// <summary>Every blow he lands is a sip for the most wounded.</summary>
public sealed class Hero1004Skill2 : PassiveSkill<Hero1004Skill2Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += (damage, _, _, _, _) =>
        {
            if (damage <= 0)
                return;
            foreach (
                var hero in LeaderHeroManager
                    .Instance.GetListHeroActiveHealthPercent(OwnerModel.TeamType)
                    .Where(hero => hero.CurrentHp < hero.MaxHp)
                    .Take(Row.NumberTarget)
            )
                Apply(new HealEffectModel(OwnerModel, hero, PercentOf(StatType.Damage, Row.BonusHealPercent)));
        };
}
