using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Arroya, Two-Bow Drifter: shoots through armour, and can't be beaten for a while when she should be.

public sealed record Hero3012Skill1Config(
    float BonusAttackHpPercent,
    float Cooldown = 15,
    float NumberBullet = 3,
    float Duration = 5,
    float DurationAttackExtend = 0.2f,
    float DurationExtendLimit = 3,
    float KillEnemyReduceCooldown = 1
)
    : SkillData(NumberBullet, BonusAttackHpPercent, DurationAttackExtend, DurationExtendLimit, KillEnemyReduceCooldown),
        IHasCooldown
{
    public override Hero3012Skill1Config At(SkillWorth w) => new(Tidy(100 * (1 + 2.5f * w.Share) / 3));
}

/// <summary>Shoots several piercing bolts at once for a while, and each shot makes it last longer. That's the other bow.</summary>
public sealed class Hero3012Skill1 : ActiveSkill<Hero3012Skill1Config>
{
    /// <summary>Between two bolts: so close together that three strike even a lone foe, as far away as she stands.</summary>
    internal const float StepDegrees = 6;

    private const float Length = 6;

    private TimedForm showdown = null!;

    protected override void Begin()
    {
        showdown = new(this, () =>
        {
            PlayVfx("aura-{element}", OwnerModel).Until(showdown.Lifetime);
            if (OwnerModel.SkinId == 1)
                PlayOverScreen("over-surf", showdown.Lifetime);
        });
        Unit.GetBehavior<CharacterAttackBehavior>()?.Shots.Add(Fire);
        OwnerModel.OnKillTarget += blow =>
        {
            if ((blow.Source & Source) == 0)
                SetReduceCurrentCooldown(Row.KillEnemyReduceCooldown);
        };
    }

    protected override void Strike() => showdown.Begin(Row.Duration);

    private bool Fire(DamageInfo shot)
    {
        if (!showdown.IsOn)
            return false;
        float share = Row.BonusAttackHpPercent / 100;
        var bolt = shot with
        {
            Damage = shot.Damage * share + PercentOf(StatType.Damage, SpecialSoulbound<Soulbound600511DataItem>()?.BonusDmg ?? 0),
            CritDamage = shot.CritDamage * share,
            DamageSource = shot.DamageSource | Source,
            IsLifeSteal = true,
        };
        var ahead = (shot.Target!.PosWorld - OwnerModel.PosWorld).Direction();
        foreach (var way in Fan(ahead, (int)Row.NumberBullet, StepDegrees))
            Shoot(new StraightProjectileOver { Length = Length, Direction = way }, bolt);
        showdown.Extend(Row.DurationAttackExtend, Row.DurationExtendLimit);
        return true;
    }
}

public sealed record Hero3012Skill2Config(float Duration, float BuffAtkPercent, float BuffAspPercent, float Cooldown = 60)
    : SkillData(Duration, BuffAtkPercent, BuffAspPercent),
        IHasCooldown
{
    public override Hero3012Skill2Config At(SkillWorth w) => new(w.Count(3, 5), Tidy(100 * w.Share), Tidy(100 * w.Share));
}

/// <summary>Can't be beaten for a while when she should have been, and fights harder meanwhile. She has no time for that now.</summary>
public sealed class Hero3012Skill2 : PassiveSkill<Hero3012Skill2Config>
{
    private TimedForm stand = null!;
    private IStatusEffect? hat;

    /// <summary>Until the time is up, or somebody has taken it.</summary>
    private bool HasHat => hat is { HasFinished: false };

    protected override void Begin()
    {
        hat = null;
        stand = new(this, off: StopKept);
        _ = new LastStand(this, () => HasHat || MySkillModel is { IsReady: true } && !OwnerModel.IsInBlockBuff, HangOn)
        {
            HoldsAgainstAll = true,
        };
    }

    private void HangOn()
    {
        // Some blows beat whoever can't be hurt. She has no time for those either.
        if (HasHat)
            return;
        stand.End();
        StartCooldown();
        stand.Begin(Row.Duration);
        PlayVfx("revive", OwnerModel);
        if (OwnerModel.SkinId == 1)
            PlayOverScreen("over-surf", stand.Lifetime);
        hat = ApplyAndKeep(new ImmortalEffectModel(OwnerModel, OwnerModel, -1));
        ApplyAndKeep(Raise(OwnerModel, StatType.Damage, Row.BuffAtkPercent, -1));
        ApplyAndKeep(Raise(OwnerModel, StatType.AttackSpeed, Row.BuffAspPercent, -1));
    }
}

public sealed record Hero3012Skill3Config(
    float BonusAttackPercent,
    float Cooldown = 10,
    float NumberBullet = 5,
    float ReduceArmorPercent = 15,
    float Duration = 5
) : SkillData(NumberBullet, BonusAttackPercent, ReduceArmorPercent, Duration), IHasCooldown
{
    public override Hero3012Skill3Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Many * 0.8f));
}

/// <summary>Shoots a volley that pierces everybody and thins their Armour.</summary>
public sealed class Hero3012Skill3 : ActiveSkill<Hero3012Skill3Config>
{
    private const float Length = 7;

    private StackedDebuff holes = null!;

    protected override void Begin() =>
        holes = new(1, (foe, _) => Lower(foe, StatType.Armor, Row.ReduceArmorPercent, Row.Duration));

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        var hit = GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttackPercent), target, type: DamageType.PHYSICS);
        foreach (
            var way in Fan((target.PosWorld - OwnerModel.PosWorld).Direction(), (int)Row.NumberBullet, Hero3012Skill1.StepDegrees)
        )
            Shoot(Bolt(way), hit);
    }

    private StraightProjectileOver Bolt(Vector2 way) =>
        new()
        {
            Length = Length,
            Direction = way,
            OnHit = foe => holes.Add(foe),
        };
}

public sealed record Hero3012Skill4Config(float ImpactTriggerDamagePercent, float ImpactTriggerTime = 4, float TargetCooldown = 6)
    : SkillData(ImpactTriggerTime, ImpactTriggerDamagePercent, TargetCooldown)
{
    public override Hero3012Skill4Config At(SkillWorth w) => new(Tidy(200 * w.Share));
}

/// <summary>Counts her hits on each foe, and when the time is up they all hurt once more. She keeps a list.</summary>
public sealed class Hero3012Skill4 : PassiveSkill<Hero3012Skill4Config>
{
    private readonly Dictionary<CharacterModel, double> settled = [];

    protected override void Begin()
    {
        settled.Clear();
        OwnerModel.OnDealDamage += blow =>
        {
            // What settles a debt doesn't make another.
            if (
                blow.Type == DamageType.DIRECT && (blow.Source == Source || blow.Source == DamageSource.Extra)
                || blow.Target.IsDead
                || settled.GetValueOrDefault(blow.Target) > Time.Now
            )
                return;
            OwnerModel.AddMarkEffect(
                blow.Target,
                MarkType.Mark3012Skill4,
                null,
                Row.ImpactTriggerTime,
                "mark",
                onBeforeFinish: Settle
            );
        };
    }

    private void Settle(CharacterModel foe, int hits)
    {
        settled[foe] = Time.Now + Row.TargetCooldown;
        if (!foe.IsDead)
            Deal(foe, PercentOf(StatType.Damage, hits * Row.ImpactTriggerDamagePercent), DamageType.DIRECT);
    }
}
