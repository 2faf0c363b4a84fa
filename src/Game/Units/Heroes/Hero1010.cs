using Emberhold.Config.Skills;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Units.Heroes;

/// <summary>A verse for the hurt.</summary>
public sealed class Hero1010Skill1 : ActiveSkill<Hero1010Skill1Config>
{
    protected override void Strike()
    {
        foreach (
            var hero in LeaderHeroManager.Instance.GetListHeroActiveHealthPercent(OwnerModel.TeamType).Take(Row.NumberTarget)
        )
            Apply(new HealEffectModel(OwnerModel, hero, PercentOf(StatType.Damage, Row.BonusAttackBuffPercent)));
    }
}

/// <summary>A march for the strong.</summary>
public sealed class Hero1010Skill2 : ActiveSkill<Hero1010Skill2Config>
{
    protected override void Strike()
    {
        foreach (var hero in Strongest(Heroes).Take(Row.NumberTarget))
            ApplyAndKeep(
                new StatBuffEffectModel(
                    OwnerModel,
                    hero,
                    Row.BonusAttackBuffPercent / 100,
                    StatType.Damage,
                    Row.Duration,
                    StatModifyType.TotalMultiply
                )
            );
    }
}
