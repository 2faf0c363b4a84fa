using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Zizz, Static Witch: chain lightning, faster with every foe beaten.

public sealed record Hero2003Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    int BounceLimit,
    float DecreaseAttackPerBounce
) : SkillData(BonusAttackPercent, DecreaseAttackPerBounce, BounceLimit), IHasCooldown;

/// <summary>Lightning jumps from foe to foe, each time a little weaker.</summary>
public sealed class Hero2003Skill1 : ActiveSkill<Hero2003Skill1Config>
{
    private const float Reach = 6,
        JumpSeconds = 0.1f;

    protected override void Strike()
    {
        // Each chain has its own list: the next one may set out before it has come to its end.
        var chain = FoesIn(Reach).GetListClosestTarget(OwnerModel.PosWorld, Row.BounceLimit + 1);
        for (int i = 0; i < chain.Count; i++)
        {
            var (from, to) = (i > 0 ? chain[i - 1] : OwnerModel, chain[i]);
            float percent = Math.Max(Row.BonusAttackPercent - i * Row.DecreaseAttackPerBounce, 0);
            After(
                i * JumpSeconds,
                () =>
                    Shoot(
                        new TetherProjectile { From = from, DelayDealDamage = 0 },
                        GetDamageInfo(PercentOf(StatType.Damage, percent), to, type: DamageType.MAGIC)
                    ),
                BuildLifetime
            );
        }
    }
}

public sealed record Hero2003Skill2Config(float SkillChance, float BonusAttackPercent)
    : SkillData(SkillChance, BonusAttackPercent);

/// <summary>Now and then a shot is a stronger one. Some of his sparks are bigger than he meant them to be.</summary>
public sealed class Hero2003Skill2 : ShotSkill<Hero2003Skill2Config>
{
    protected override bool Fire(DamageInfo shot)
    {
        if (!RandomUtils.GetBool(Row.SkillChance / 100))
            return false;
        Shoot(new StraightProjectile { Look = "shot-bolt-{element}" }, shot.Target!, Row.BonusAttackPercent);
        return true;
    }
}

public sealed record Hero2003Skill3Config(float BonusAttackSpeed, int StackLimit, float Duration)
    : SkillData(BonusAttackSpeed, Duration, StackLimit, Duration);

/// <summary>Gets faster with each foe he beats, a little charged by every one.</summary>
public sealed class Hero2003Skill3 : PassiveSkill<Hero2003Skill3Config>
{
    protected override void Begin()
    {
        StackedBuff charge = new(this, Row.StackLimit, count =>
            [Raise(OwnerModel, StatType.AttackSpeed, count * Row.BonusAttackSpeed, Row.Duration)]
        );
        OwnerModel.OnKillTarget += _ => charge.Add();
        OwnerModel.OnAttack += _ => charge.Restart();
    }
}
