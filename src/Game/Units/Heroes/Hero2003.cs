using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Zizz, Static Witch: chain lightning, faster with every foe beaten.

public sealed record Hero2003Skill1Config(
    float BonusAttackPercent,
    float DecreaseAttackPerBounce,
    float Cooldown = 10,
    int BounceLimit = 4
) : SkillData(BonusAttackPercent, MathF.Round(100 * DecreaseAttackPerBounce / BonusAttackPercent), BounceLimit), IHasCooldown
{
    public override Hero2003Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few), Tidy(w.Hit(Cooldown) * 0.075f));
}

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
            After(i * JumpSeconds, () => Jump(from, to, percent), BuildLifetime);
        }
    }

    private void Jump(CharacterModel from, CharacterModel to, float percent) =>
        Shoot(
            new TetherProjectile { From = from, DelayDealDamage = 0 },
            GetDamageInfo(PercentOf(StatType.Damage, percent), to, type: DamageType.MAGIC)
        );
}

public sealed record Hero2003Skill2Config(float BonusAttackPercent, float SkillChance = 25)
    : SkillData(SkillChance, BonusAttackPercent)
{
    public override Hero2003Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(4)));
}

/// <summary>Now and then a shot is a stronger one. Some of his sparks are bigger than he meant them to be.</summary>
public sealed class Hero2003Skill2 : ShotSkill<Hero2003Skill2Config>
{
    protected override bool Fire(DamageInfo shot)
    {
        if (!Luck(Row.SkillChance))
            return false;
        Shoot(new StraightProjectile { Look = "shot-bolt-{element}" }, shot.Target!, Row.BonusAttackPercent);
        return true;
    }
}

public sealed record Hero2003Skill3Config(float BonusAttackSpeed, int StackLimit = 4, float Duration = 6)
    : SkillData(BonusAttackSpeed, Duration, StackLimit, Duration)
{
    public override Hero2003Skill3Config At(SkillWorth w) => new(Tidy(25 * w.Share));
}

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
