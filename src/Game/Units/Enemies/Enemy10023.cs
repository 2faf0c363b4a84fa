using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Huggleroot, Lonely Stump: roots whoever stands near.

public sealed record Enemy10023Skill1Config(
    float Cooldown = 12,
    int NumberTarget = 2,
    float SkillInterval = 1,
    float BonusAtkPercent = 30,
    float RootDuration = 2
) : SkillData, IHasCooldown;

/// <summary>Hits and roots some of those near it, and heals by it. It only wants a hug.</summary>
public sealed class Enemy10023Skill1 : NearSkill<Enemy10023Skill1Config>
{
    /// <summary>Its arms are longer than that: whoever takes a step back is still caught.</summary>
    private const float Arms = 3;

    protected override float Reach => 2.2f;

    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Source == DamageSource.FromSkill_1)
                Heal(OwnerModel, blow.Damage);
        };

    protected override void Strike()
    {
        float damage = PercentOf(StatType.Damage, Row.BonusAtkPercent);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Arms).Take(Row.NumberTarget).ToArray())
        {
            bool isHeld = true;
            Apply(new RootEffectModel(OwnerModel, foe, Row.RootDuration) { FinishedEvent = () => isHeld = false });
            Deal(foe, damage);
            for (float at = Row.SkillInterval; at < Row.RootDuration; at += Row.SkillInterval)
                After(at, Squeeze, FightLifetime);

            void Squeeze()
            {
                if (isHeld && !foe.IsDead && !OwnerModel.IsInHardCcStatus)
                    Deal(foe, damage);
            }
        }
    }
}
