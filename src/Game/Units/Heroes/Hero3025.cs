using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Heroes;

/// <summary>Sarnai, Storm Rider: lightning from the saddle, blows on foot when she has fallen off.</summary>
public sealed class Hero3025 : Hero
{
    /// <summary>The horse has gone on without her.</summary>
    internal bool IsOnFoot => Learned<Hero3025Skill4>()?.IsOnFoot == true;
}

/// <summary>The spears are for later. From the saddle it is lightning.</summary>
public sealed class Hero3025ShootComponent : ShootComponent
{
    public override BaseBullet MakeBullet() => new StraightProjectile();
}

/// <summary>From the saddle she only shoots, on foot she only strikes.</summary>
[Serves(CharacterBehaviorType.Attack, For = typeof(Hero3025))]
public sealed class Hero3025AttackBehavior : CharacterAttackBehavior
{
    protected override void HandleAttack()
    {
        CurrAttackType = ((Hero3025)Owner).IsOnFoot ? AttackType.AttackMelee : AttackType.AttackRange;
        base.HandleAttack();
    }
}

/// <summary>And so she looks for foes.</summary>
[Serves(CharacterBehaviorType.DetectTarget, For = typeof(Hero3025))]
public sealed class Hero3025DetectTargetBehavior : CharacterDetectTargetBehavior
{
    public override void SetLayerMeleeDetect(int layer) => base.SetLayerMeleeDetect(((Hero3025)Owner).IsOnFoot ? layer : 0);

    public override void SetLayerRangeDetect(int layer) => base.SetLayerRangeDetect(((Hero3025)Owner).IsOnFoot ? 0 : layer);
}

public sealed record Hero3025Skill1Config(
    float BonusAtkPercent,
    float Cooldown = 12,
    float Duration = 2,
    float Interval = 0.5f,
    float CooldownReset = 20,
    float StunDuration = 1
) : SkillData(BonusAtkPercent, Interval, Duration, CooldownReset, StunDuration), IHasCooldown
{
    public override Hero3025Skill1Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - Stunning) / 4));
}

/// <summary>
/// Strikes the foe with the least Resistance again and again, then
/// stuns it. Lightning doesn't look for the weakest. It finds them.
/// </summary>
public sealed class Hero3025Skill1 : ChannelSkill<Hero3025Skill1Config>
{
    private const float Sight = 5;

    private RangeUnit range = null!;
    private CharacterModel? target;
    private bool mayStrikeTwice;

    protected override float Duration => Row.Duration;
    protected override float Interval => Row.Interval;

    protected override void Begin()
    {
        range = FoesIn(Sight);
        mayStrikeTwice = true;
    }

    public override bool CheckCondition() => base.CheckCondition() && !range.IsEmpty;

    protected override void Open() => target = null;

    protected override void Tick()
    {
        if (target == null || !range.Targets.Contains(target))
            target = range.Targets.MinBy(foe => foe.GetTotalStatValue(StatType.Resistance));
        if (target != null && Shock(target))
            return;
        if (!mayStrikeTwice && !range.IsEmpty)
            return;
        if (mayStrikeTwice)
        {
            mayStrikeTwice = false;
            After(Row.CooldownReset, () => mayStrikeTwice = true, BuildLifetime);
            GetReady();
        }
        EndCast();
    }

    private bool Shock(CharacterModel foe)
    {
        OwnerModel.Face(foe.PosWorld - OwnerModel.PosWorld);
        PlayVfx("storm-hooves", OwnerModel.PosWorld, aim: foe.PosWorld - OwnerModel.PosWorld);
        var shoe = SpecialSoulbound<Soulbound600524DataItem>();
        return Hit(
            foe,
            Row.BonusAtkPercent * (shoe != null && foe.HpPercent <= shoe.HpTrigger / 100 ? 1 + shoe.BonusDmg / 100 : 1)
        );
    }

    protected override void Ended()
    {
        if (!IsCutShort && target is { IsDead: false })
            Apply(new StunEffectModel(OwnerModel, target, Row.StunDuration));
    }
}

public sealed record Hero3025Skill2Config(float BonusAtkPercent, float Cooldown = 3, int NumberSpear = 3)
    : SkillData(NumberSpear, BonusAtkPercent)
{
    public override Hero3025Skill2Config At(SkillWorth w) => new(Tidy(300 * w.Share));
}

/// <summary>Each attack also throws a spear; they come back one by one. She always has some to spare.</summary>
public sealed class Hero3025Skill2 : PassiveSkill<Hero3025Skill2Config>
{
    private const float ReturnSeconds = 0.2f;

    private Charges spears = null!;

    protected override void Begin()
    {
        InitSkillCooldown(Row.Cooldown);
        spears = new(this, "spear-ready")
        {
            Place = static i => new(i == 1 ? 0.95f : -0.95f - i * 0.15f, 1.75f - i % 2 * 0.1f),
            Count = Row.NumberSpear,
        };
        MySkillModel!.IsReadyEvent += _ =>
        {
            Return();
            if (spears.Count < Row.NumberSpear)
                StartCooldown();
        };
        OwnerModel.OnDealDamage += blow =>
        {
            if (
                blow.Source is DamageSource.FromMeleeAttack or DamageSource.FromRangeAttack or DamageSource.FromSkill_1
                && !blow.Target.IsDead
                && spears.Count > 0
            )
                Throw(blow.Target);
        };
    }

    private void Throw(CharacterModel foe)
    {
        new StraightProjectile
        {
            Look = "shot-spear",
            OnHit = struck =>
            {
                if (struck.IsDead)
                    After(ReturnSeconds, Return, BuildLifetime);
            },
        }.Launch(spears.PlaceOf(--spears.Count), GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAtkPercent), foe));
        if (MySkillModel!.IsReady)
            StartCooldown();
    }

    private void Return() => spears.Count = Math.Min(spears.Count + 1, Row.NumberSpear);
}

public sealed record Hero3025Skill3Config(
    float BonusAtkPercent,
    float Cooldown = 12,
    float StunDuration = 1,
    int NumberBuffRemove = 1
) : SkillData(BonusAtkPercent, StunDuration, NumberBuffRemove), IHasCooldown
{
    public override Hero3025Skill3Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - 150) * Few));
}

/// <summary>From the saddle, hits and stuns foes around the strongest one and takes off what helps it. The horse aims, she throws.</summary>
public sealed class Hero3025Skill3 : NearSkill<Hero3025Skill3Config>
{
    private const float Radius = 1.5f;

    protected override float Reach => 5;

    public override bool CheckCondition() => base.CheckCondition() && !((Hero3025)Unit).IsOnFoot;

    protected override void Strike()
    {
        if (Strongest(Near.Targets).FirstOrDefault() is { } strongest)
            Shoot(Lightning(), strongest, Row.BonusAtkPercent);
    }

    /// <summary>Whoever falls off in the middle of a throw has thrown.</summary>
    internal void LetGo()
    {
        if (IsDrawn)
            Strike();
    }

    private StraightProjectile Lightning() =>
        new()
        {
            Look = "shot-bolt-{element}",
            Burst = Radius,
            Impact = "burst-{element}",
            OnHit = Unsettle,
        };

    private void Unsettle(CharacterModel foe)
    {
        Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
        foe.ClearRandomBuffEffect(Row.NumberBuffRemove);
    }
}

public sealed record Hero3025Skill4Config(
    float BuffAtkPercent,
    float MountHeal,
    float TriggerPercent = 40,
    float HealPercent = 10,
    float MountTime = 8
) : SkillData(TriggerPercent, BuffAtkPercent, HealPercent, MountTime, MountHeal)
{
    public override Hero3025Skill4Config At(SkillWorth w) => new(Tidy(150 * w.Share), 15 + 3 * w.Level);
}

/// <summary>Falls off her horse instead of falling, fights on foot for a while, and heals when it comes back. That makes her angry.</summary>
public sealed class Hero3025Skill4 : PassiveSkill<Hero3025Skill4Config>
{
    private const float RunSeconds = 1.2f;

    private TimedForm onFoot = null!;

    public bool IsOnFoot => onFoot.IsOn;

    /// <summary>On the way down, and on the way up.</summary>
    protected override bool IsOutOfReach => true;

    private string Clip => IsOnFoot ? "appear" : "jump";

    protected override float GetDurationSkill() => Figure?.GetAnimationLength(Clip) ?? 0;

    protected override void Begin()
    {
        InitSkillCooldown(Row.MountTime);
        onFoot = new(this, FallOff, MountAgain) { Look = "human", Step = FinishFirst };
        OwnerModel.OnTakeDamage += _ =>
        {
            if (!IsOnFoot && OwnerModel.HpPercent <= Row.TriggerPercent / 100)
                Dismount();
        };
        // Nobody hears of a blow that beats at once and leaves her shield whole.
        _ = new LastStand(this, () => !IsOnFoot, Dismount) { HoldsAgainstAll = true };
        OwnerModel.OnDealDamage += blow =>
        {
            if (IsOnFoot && blow.Source is DamageSource.FromSkill_1 or DamageSource.FromSkill_2 or DamageSource.FromSkill_3)
                Heal(OwnerModel, blow.Damage * Row.HealPercent / 100);
        };
    }

    /// <summary>Whatever it was, she only fell off the horse.</summary>
    private void Dismount()
    {
        OwnerModel.SetCurrentHp(OwnerModel.MaxHp * Row.TriggerPercent / 100, Source);
        onFoot.Begin(GetSkillCooldown());
    }

    private void FallOff()
    {
        Unit.Learned<Hero3025Skill3>()?.LetGo();
        Unit.GetBehavior<CharacterExecuteSkillBehavior>()?.Cancel();
        ApplyAndKeep(Raise(OwnerModel, StatType.Damage, Row.BuffAtkPercent, -1, ignoreBlock: true));
        LookAround();
        LetTheHorseRun();
        ExecuteSkill();
    }

    /// <summary>It doesn't wait for the end of this.</summary>
    private void LetTheHorseRun()
    {
        var away = OwnerModel.FaceRight ? -Vector2.UnitX : Vector2.UnitX;
        SceneObject horse = new("Horse", Scene.Root) { Position = OwnerModel.PosWorld, Scale = new(away.X, 1) };
        horse.Add<FigureVisual>();
        var figure = horse.GetOrAdd<FigurePlayer>();
        figure.Look = ArtBaker.Book.InForm(OwnerModel.Look, "pet");
        figure.Play("run", loop: true);
        horse.TweenMove(horse.Position + 4 * away, RunSeconds);
        horse.TweenFade(0, RunSeconds).OnDone(horse.Destroy);
    }

    /// <summary>Nobody mounts in the middle of a thunderstorm.</summary>
    private void FinishFirst()
    {
        if (OwnerModel.IsPlayingSkill)
            onFoot.TimeLeft = Math.Max(onFoot.TimeLeft, 0.1f);
    }

    private void MountAgain()
    {
        StopKept();
        if (OwnerModel.IsDead)
            return;
        LookAround();
        // When the fight is over, she simply sits there again.
        if (onFoot.TimeLeft > 0)
            return;
        Heal(OwnerModel, OwnerModel.MaxHp * Row.MountHeal / 100);
        ExecuteSkill();
    }

    /// <summary>Other foes matter to her now.</summary>
    private void LookAround() => Unit.GetBehavior<CharacterDetectTargetBehavior>()?.OnTargetToAlly(OwnerModel.IsInEnchant);

    protected override void Execute() => Figure?.SetAnimation(Clip, loop: false);
}
