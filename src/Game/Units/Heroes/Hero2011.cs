using Emberhold.Config;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Origo, Paper Folder: folds paper tigers that fight for him.

public sealed record Hero2011Skill1Config(
    float Cooldown,
    float StatPercent,
    int Limit,
    float AttackMeleeRange,
    float AttackRange,
    float CritChance,
    float CritDamage,
    float LifeSteal,
    float AttackSpeed,
    float MoveSpeed,
    float HpRegen,
    float TimeRespawn
) : SkillData(StatPercent, Limit), IHasCooldown
{
    /// <summary>What the summoned folding is like: a share of the hero's own strength, the rest as the row says.</summary>
    public HeroBaseStats GetPetStatInfo(CharacterModel hero) =>
        Summons.ShareOf(hero, StatPercent) with
        {
            DamageType = Units.DamageType.PHYSICS,
            AttackSpeed = AttackSpeed,
            CritChance = CritChance,
            CritDamage = CritDamage,
            MoveSpeed = MoveSpeed,
            LifeSteal = LifeSteal,
            AttackMeleeRange = AttackMeleeRange,
            AttackRange = AttackRange,
            HpRegen = HpRegen,
            TimeRespawn = TimeRespawn,
        };
}

/// <summary>Folds a paper tiger that fights for him: a few folds, and it growls.</summary>
public sealed class Hero2011Skill1 : ActiveSkill<Hero2011Skill1Config>
{
    public Summons Tigers { get; private set; } = null!;

    protected override void Begin() => Tigers = new(this, Row.Limit) { Outlive = true };

    public override bool CheckCondition() => base.CheckCondition() && Tigers.Count < Row.Limit;

    protected override void Strike()
    {
        if (Tigers.Call("Pet2011", new(Row.GetPetStatInfo(OwnerModel)), -1) is { } tiger)
            Unit.Learned<Hero2011Skill3>()?.Teach(tiger);
    }
}

public sealed record Hero2011Skill2Config(float Cooldown, float BonusAtkValue, float BonusAspPercent, float Duration)
    : SkillData(BonusAtkValue, BonusAspPercent, Duration),
        IHasCooldown;

/// <summary>Makes his tigers stronger and faster for a while. Sharper creases, sharper claws.</summary>
public sealed class Hero2011Skill2 : ActiveSkill<Hero2011Skill2Config>
{
    private IReadOnlyList<CharacterModel> Tigers => Unit.Learned<Hero2011Skill1>()?.Tigers.Pets ?? [];

    public override bool CheckCondition() => base.CheckCondition() && Tigers.Count > 0;

    protected override void Strike()
    {
        StopKept();
        foreach (var tiger in Tigers)
        {
            ApplyAndKeep(RaiseBy(tiger, StatType.Damage, Row.BonusAtkValue, Row.Duration));
            ApplyAndKeep(Raise(tiger, StatType.AttackSpeed, Row.BonusAspPercent, Row.Duration));
        }
    }
}

public sealed record Hero2011Skill3Config(float MarkChance, float MarkDuration, float RestoreMaxHpPercent)
    : SkillData(MarkChance, MarkDuration, RestoreMaxHpPercent);

/// <summary>Marks foes now and then, and tigers heal when they hit them. He draws a fish on somebody; tigers like fish.</summary>
public sealed class Hero2011Skill3 : PassiveSkill<Hero2011Skill3Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Source.IsAttack() && RandomUtils.GetBool(Row.MarkChance / 100))
                Mark(blow.Target, MarkType.Mark2011Skill3, Row.MarkDuration);
        };

    /// <summary>From now on it eats whatever he has drawn, as much as he could give it at this moment.</summary>
    internal void Teach(CharacterModel tiger)
    {
        float meal = OwnerModel.MaxHp * Row.RestoreMaxHpPercent / 100;
        tiger.OnDealDamage += blow =>
        {
            if (blow.Target.HasMarkEffect(MarkType.Mark2011Skill3))
                Apply(new HealEffectModel(tiger, tiger, meal));
        };
    }
}
