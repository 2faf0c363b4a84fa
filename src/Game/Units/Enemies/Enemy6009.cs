using Emberhold.Battle;
using Emberhold.Config.Skills;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;
using Emberhold.Units.Views;

namespace Emberhold.Units.Enemies;

/// <summary>Has a few words to say before he fights, and needs a moment when it goes badly.</summary>
public sealed class Enemy6009 : Enemy
{
    private const float Range = 10, StunnedSeconds = 3;

    private bool hasAppeared, hasStumbled;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        hasAppeared = hasStumbled = false;
        CharacterModel.SetSelfBlockCc();
        Pose("idle");
        var bubble = Owner.GetInChildren<SpeechBubble>() ?? new SceneObject("Speech", Owner) { Position = EffectHeadPoint }.Add<SpeechBubble>();
        for (int i = 0; i < 4; i++)
        {
            string line = $"dialog_6009_{i}";
            Animation?.SubscribeAnimationEvent(() => bubble.Say(LocalizeUtils.GetText("tutorial/" + line)), line);
        }
    }

    public override void UpdateManually()
    {
        if (!hasAppeared && GameplayDataManager.Instance.UnitsAct
            && LeaderHeroManager.Instance.Leader is { IsDead: false } leader && Vector2.Distance(leader.PosWorld, CharacterModel.PosWorld) < Range)
        {
            hasAppeared = true;
            Appear();
        }
        else if (!hasStumbled && CharacterModel is { IsDead: false, HpPercent: <= 0.5f, IsPlayingSkill: false })
        {
            hasStumbled = true;
            Pose("stun", StunnedSeconds);
        }
        base.UpdateManually();
    }
}

/// <summary>Coals all over one side of the hearth.</summary>
public sealed class Enemy6009Skill1 : ActiveSkill<Enemy6009Skill1Config>
{
    private Vector2 place;

    protected override void Warn(float seconds)
    {
        place = LiveTarget?.PosWorld ?? OwnerModel.PosWorld;
        Indicator.Circle(OwnerModel, place, 2, seconds, CastLifetime);
    }

    protected override void Strike() => new IntervalStaticObject
    {
        Duration = Row.Duration, Interval = Row.Interval, Burst = 2, OnHit = foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)),
    }.Launch(place, GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAtkPercent), type: DamageType.MAGIC));
}

/// <summary>His lid, at the leader.</summary>
public sealed class Enemy6009Skill2 : ActiveSkill<Enemy6009Skill2Config>
{
    protected override void Strike()
    {
        if ((LeaderHeroManager.Instance.Leader ?? LiveTarget) is { } leader) Put(new Blast { DelayTime = 1.5f, Burst = 1.8f, OnHit = Weaken }, leader.PosWorld, Row.BonusAtkPercent);
    }

    private void Weaken(CharacterModel foe) =>
        Apply(new StatDebuffEffectModel(OwnerModel, foe, Row.AtkReducePercent / 100, StatType.Damage, Row.AtkReduceDuration, StatModifyType.TotalMultiply));
}

/// <summary>Embers rain around the leader.</summary>
public sealed class Enemy6009Skill3 : ActiveSkill<Enemy6009Skill3Config>
{
    private const float Spread = 3, Pause = 0.15f, WarningSeconds = 2;

    protected override void Strike()
    {
        for (int i = 0; i < Row.Number; i++) After(i * Pause + 0.01f, Fall, FightLifetime);
    }

    private void Fall()
    {
        if (LeaderHeroManager.Instance.Leader is not { } leader) return;
        Vector2 aside = new(RandomUtils.Range(-Spread, Spread), RandomUtils.Range(-Spread, Spread));
        Put(new Blast { DelayTime = WarningSeconds, Burst = 1.2f, OnHit = foe => Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration)) }, leader.PosWorld + aside, Row.BonusAtkPercent);
    }
}

/// <summary>Low on coal he burns hotter: once for a while, and his blows for as long as it lasts.</summary>
public sealed class Enemy6009Skill4 : PassiveSkill<Enemy6009Skill4Config>
{
    private bool hasFlared;

    protected override void Begin()
    {
        hasFlared = false;
        OwnerModel.HealthChangedEvent += (_, _, _, _, _) =>
        {
            if (hasFlared || OwnerModel.IsDead || !IsLow) return;
            hasFlared = true;
            Apply(new StatBuffEffectModel(OwnerModel, OwnerModel, Row.AspdBuffPercent / 100, StatType.AttackSpeed, Row.BuffDuration, StatModifyType.TotalMultiply));
            Apply(new DmgTakenSubEffectModel(OwnerModel, OwnerModel, DamageType.PHYSICS, Row.PhysicDmgReduce / 100, Row.BuffDuration, vfx: "shield"));
        };
        OwnerModel.OnDealDamage += (_, _, source, _, target) =>
        {
            if (IsLow && source == DamageSource.FromMeleeAttack && RandomUtils.GetBool(Row.BurnTriggerChance / 100)) Apply(new BurnModel(OwnerModel, target, Row.BurnDuration));
        };
    }

    private bool IsLow => OwnerModel.HpPercent < Row.HpTrigger / 100;
}
