using Emberhold.Config.Skills;
using Emberhold.Core;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Units.Enemies;

/// <summary>Has a few words to say before he fights, and needs a moment when it goes badly.</summary>
public sealed class Enemy6009 : Enemy
{
    private const float Range = 10, StunnedSeconds = 3;
    private const int Slot = 3;

    private enum Mood { Waiting, Speaking, Fighting, Stunned, Angry }

    private Mood mood;
    private float left;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        mood = Mood.Waiting;
        CharacterModel.SetSelfBlockCc();
        if (!IsDummy) CharacterModel.SetSkillPlaying(Slot, true);
    }

    public override void UpdateManually()
    {
        if (!IsDummy && Battle.GameplayDataManager.Instance.UnitsAct && !CharacterModel.IsDead) Act();
        base.UpdateManually();
    }

    private void Act()
    {
        if (mood == Mood.Waiting && LeaderHeroManager.Instance.Leader is { IsDead: false } leader && Vector2.Distance(leader.PosWorld, CharacterModel.PosWorld) < Range)
            Play(Mood.Speaking, "appear", Animation?.GetAnimationLength("appear") ?? 0);
        else if (mood == Mood.Fighting && CharacterModel.HpPercent <= 0.5f && !CharacterModel.IsPlayingSkill) Play(Mood.Stunned, "stun", StunnedSeconds);
        else if (mood is Mood.Speaking or Mood.Stunned && (left -= Time.Delta) <= 0)
        {
            mood = mood == Mood.Speaking ? Mood.Fighting : Mood.Angry;
            CharacterModel.SetSkillPlaying(Slot, false);
            CharacterModel.PlaySkillCompleteEvent?.Invoke(Slot);
        }
    }

    private void Play(Mood next, string clip, float seconds)
    {
        (mood, left) = (next, seconds);
        CharacterModel.SetSkillPlaying(Slot, true);
        Animation?.SetAnimation(clip, loop: next == Mood.Stunned);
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
