using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Origo, Paper Folder: folds paper tigers that fight for him.

public sealed record Hero2011Skill1Config(
    float StatPercent,
    int Limit,
    float Cooldown = 12,
    float AttackMeleeRange = 4,
    float AttackRange = 0,
    float CritChance = 5,
    float CritDamage = 50,
    float LifeSteal = 0,
    float AttackSpeed = 1,
    float MoveSpeed = 3.5f,
    float HpRegen = 0,
    float TimeRespawn = 0
) : SkillData(StatPercent, Limit), IHasCooldown
{
    public override Hero2011Skill1Config At(SkillWorth w) => new(20 + 4 * w.Level, w.Count(1, 2));

    /// <summary>What the summoned folding is like: a share of the hero's own strength, the rest as the row says.</summary>
    public HeroBaseStats GetPetStatInfo(CharacterModel hero) =>
        HeroPets.ShareOf(hero, StatPercent) with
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
    public HeroPets Tigers { get; private set; } = null!;

    protected override void Begin() => Tigers = new(this, Row.Limit) { Outlive = true };

    public override bool CheckCondition() => base.CheckCondition() && Tigers.Count < Row.Limit;

    protected override void Strike()
    {
        if (Tigers.Call("Pet2011", new(Row.GetPetStatInfo(OwnerModel)), -1) is { } tiger)
            Unit.Learned<Hero2011Skill3>()?.Teach(tiger);
    }
}

public sealed record Hero2011Skill2Config(float BonusAtkValue, float BonusAspPercent, float Cooldown = 12, float Duration = 6)
    : SkillData(BonusAtkValue, BonusAspPercent, Duration),
        IHasCooldown
{
    public override Hero2011Skill2Config At(SkillWorth w) =>
        new(Tidy(w.Flat(50 * w.Share)), Tidy(w.Boost(Cooldown, Duration) * 0.5f));
}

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

public sealed record Hero2011Skill3Config(float RestoreMaxHpPercent, float MarkChance = 25, float MarkDuration = 5)
    : SkillData(MarkChance, MarkDuration, RestoreMaxHpPercent)
{
    public override Hero2011Skill3Config At(SkillWorth w) => new(Tidy(w.OfHealth(150 * w.Share)));
}

/// <summary>Marks foes now and then, and tigers heal when they hit them. He draws a fish on somebody; tigers like fish.</summary>
public sealed class Hero2011Skill3 : PassiveSkill<Hero2011Skill3Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Source.IsAttack() && Luck(Row.MarkChance))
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
