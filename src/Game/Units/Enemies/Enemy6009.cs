/*
 * Runs a boss fight: the unit with its scenes and speech, three behaviours tied to it by the
 * Serves attribute, and four skills. The unit watches in its update for the leader coming near and
 * for half health, and plays one scene for each. The attack behaviour keeps a circle to his left
 * or right, which the choice of side, the warning and the blow all share. Two skills strike a
 * place fixed beforehand, one rains around the leader, and the passive one listens to health and
 * damage events. The die behaviour plays his farewell before the fade.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bosses;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Enemies;

/// <summary>Baron Clinker, Baron of All Sparks: a boss with a few words to say before he fights, when it goes badly, and after the end.</summary>
public sealed class Enemy6009 : Enemy
{
    private const float Range = 10,
        StunnedSeconds = 3;

    private bool hasAppeared,
        hasStumbled;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        // Set back with each Build, so both scenes can play again.
        hasAppeared = hasStumbled = false;
        Pose("idle");
        // A bubble already under Owner is used again, and only without one is a new one made.
        var bubble = Owner.GetInChildren<SpeechBubble>()
            ?? new SceneObject("Speech", Owner) { Position = EffectHeadPoint }.Add<SpeechBubble>();
        for (int i = 0; i < 4; i++)
        {
            // Names both the animation event and the text: the event dialog_6009_0 says
            // tutorial/dialog_6009_0. Declared inside the loop, so each handler keeps its own.
            string line = $"dialog_6009_{i}";
            Animation?.SubscribeAnimationEvent(() => bubble.Say("tutorial/" + line), line);
        }
    }

    public override void UpdateManually()
    {
        // One call starts at most one scene, and each flag is set before its scene, so it plays
        // once. Half health reached during a skill isn't lost: the flag stays false, and the
        // stumble comes at a later update.
        if (
            !hasAppeared
            && Battle.UnitsAct
            && Team.Leader is { IsDead: false } leader
            && Vector2.Distance(leader.PosWorld, CharacterModel.PosWorld) < Range
        )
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

/// <summary>A boss like the great ones: little sticks to him.</summary>
[Serves(CharacterBehaviorType.Interactable, For = typeof(Enemy6009))]
public sealed class Enemy6009InteractableBehavior : BossInteractableBehavior;

/// <summary>Sweeps now one side of the hearth and now the other, with all who stand there.</summary>
[Serves(CharacterBehaviorType.Attack, For = typeof(Enemy6009))]
public sealed class Enemy6009AttackBehavior : CharacterAttackBehavior
{
    private const float Radius = 2.2f,
        Away = 1.8f;

    /// <summary>How far into his blow it lands.</summary>
    private const float Lands = 0.38f;

    private RangeUnit side = null!;
    private bool isRight;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        side = new((CharacterModel)model, Radius);
        return base.InitBehavior(model, transform);
    }

    /// <summary>
    /// Settles the side before the base starts the blow. If the other side is empty he turns to
    /// that of his current target, whatever TurnTo answers then: with foes only on his right, he
    /// strikes right again and again.
    /// </summary>
    protected override void ExecuteAttackMelee()
    {
        // By turns, but not where nobody is.
        if (!TurnTo(!isRight))
            TurnTo(OwnerModel.CurrentTargetedTarget!.PosWorld.X > OwnerModel.PosWorld.X);
        base.ExecuteAttackMelee();
        OwnerModel.Face(new(isRight ? 1 : -1, 0));
        // Warns only if the base call has left him in an attack. The circle lasts until the blow
        // lands: with 2 seconds left, 2 * 0.38 = 0.76.
        if (OwnerModel.IsInAttack)
            Indicator.Circle(OwnerModel, side.Place!.Value, Radius, AttackLeft * Lands, Lifetime);
    }

    /// <summary>Answers whether somebody stands there.</summary>
    private bool TurnTo(bool theRight)
    {
        // Side and circle move even when the answer is no, so the caller has to turn him again.
        isRight = theRight;
        // A fixed point, taken from where he stands now. It doesn't follow him later.
        side.Place = OwnerModel.PosWorld + new Vector2(isRight ? Away : -Away, 0);
        return !side.IsEmpty;
    }

    protected override void HandleEventAttackMelee()
    {
        // Asks who stands there as the blow lands, not as it was begun. The copy keeps the loop
        // whole if a blow changes the targets.
        foreach (var foe in side.Targets.ToArray())
            Blow(foe);
    }
}

/// <summary>Beaten, he gets up, has the last word and leaps away. Only then it is over.</summary>
[Serves(CharacterBehaviorType.Die, For = typeof(Enemy6009))]
public sealed class Enemy6009DieBehavior : CharacterDieBehavior
{
    /// <summary>From here on nobody sees him any more.</summary>
    private const float IsAway = 0.6f;

    protected override async Task StartLayingOnGroundAsync(CancellationToken token)
    {
        // Stays true through all three clips and is taken back before Tell and the fade.
        OwnerModel.IsTakingLeave = true;
        foreach (string clip in new[] { "die", "wake_up" })
            await Show(clip, 1);
        await Show("jump", IsAway);
        OwnerModel.IsTakingLeave = false;
        Tell();
        await FadeoutCharacter(token);

        Task Show(string clip, float share)
        {
            Animation?.SetAnimation(clip, loop: false);
            // Waits for a share of the clip: a jump of 1 second is watched for 0.6. Without an
            // Animation the length counts as 0.
            return Wait.Seconds((Animation?.GetAnimationLength(clip) ?? 0) * share, token);
        }
    }
}

public sealed record Enemy6009Skill1Config(
    float Cooldown = 12,
    float Duration = 4,
    float BonusAtkPercent = 20,
    float Interval = 0.5f,
    float BurnDuration = 2
) : SkillData, IHasCooldown;

/// <summary>Spreads burning coals over one side of the hearth, whichever comes to his mind.</summary>
public sealed class Enemy6009Skill1 : ActiveSkill<Enemy6009Skill1Config>
{
    private const float Radius = 2;

    private static readonly Vector2[] Sides = [new(-2.8f, 0), new(2.8f, 0), new(0, -2)];

    private Vector2 place;

    protected override void Execute()
    {
        // Drawn once, before base.Execute, so that the warning and the coals get the same side.
        place = OwnerModel.PosWorld + RandomUtils.Random(Sides);
        OwnerModel.Face(place - OwnerModel.PosWorld);
        base.Execute();
    }

    protected override void Warn(float seconds) => Indicator.Circle(OwnerModel, place, Radius, seconds, CastLifetime);

    /// <summary>
    /// The coals lie at the marked place, with room for 4 / 0.5 = 8 intervals. A burn of 2 seconds
    /// outlasts the pause between two hits.
    /// </summary>
    protected override void Strike() =>
        new IntervalStaticObject
        {
            Duration = Row.Duration,
            Interval = Row.Interval,
            Burst = Radius,
            OnHit = foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)),
        }.Launch(place, GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAtkPercent), type: DamageType.MAGIC));
}

public sealed record Enemy6009Skill2Config(
    float Cooldown = 8,
    float BonusAtkPercent = 150,
    float AtkReducePercent = 20,
    float AtkReduceDuration = 5
) : SkillData, IHasCooldown;

/// <summary>Throws his lid at the leader, and weakens whom it hits.</summary>
public sealed class Enemy6009Skill2 : ActiveSkill<Enemy6009Skill2Config>
{
    private const float Radius = 1.8f,
        FlightSeconds = 1.5f;

    protected override void Strike()
    {
        // The living target counts only when there is no leader. With neither, nothing is thrown.
        if ((Team.Leader ?? LiveTarget) is not { } leader)
            return;
        // Has the same spot, radius and 1.5 seconds as the lid, so that the circle tells where and
        // when it lands. It hangs on the fight's lifetime, not the cast's.
        Indicator.Circle(OwnerModel, leader.PosWorld, Radius, FlightSeconds, FightLifetime);
        Shoot(Lid(leader.PosWorld), GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAtkPercent), type: DamageType.MAGIC));
    }

    /// <summary>
    /// The goal is a point and not a unit, so the lid doesn't follow a leader who walks on.
    /// </summary>
    private CurveProjectile Lid(Vector2 goal) =>
        new()
        {
            Look = "shot-lid",
            Impact = "burst-{element}",
            Duration = FlightSeconds,
            MaxHeight = 3,
            Goal = goal,
            BurstsOnGround = true,
            Burst = Radius,
            OnHit = Weaken,
        };

    private void Weaken(CharacterModel foe) => Apply(Lower(foe, StatType.Damage, Row.AtkReducePercent, Row.AtkReduceDuration));
}

public sealed record Enemy6009Skill3Config(
    float Cooldown = 15,
    int Number = 5,
    float BonusAtkPercent = 80,
    float StunDuration = 1
) : SkillData, IHasCooldown;

/// <summary>Drops embers around the leader, which stun.</summary>
public sealed class Enemy6009Skill3 : RainSkill<Enemy6009Skill3Config>
{
    private const float Spread = 3,
        WarningSeconds = 2;

    protected override int Number => Row.Number;
    protected override float Pause => 0.15f;

    protected override void Fall(Vector2 leader)
    {
        // Each axis is drawn by itself, so embers fall in a square of 6 by 6 around the leader, in
        // its corners up to about 4.2 away.
        Vector2 aside = new(RandomUtils.Range(-Spread, Spread), RandomUtils.Range(-Spread, Spread));
        Put(Ember(), leader + aside, Row.BonusAtkPercent);
    }

    private Blast Ember() =>
        new()
        {
            DelayTime = WarningSeconds,
            Burst = 1.2f,
            Falls = "meteor",
            OnHit = foe => Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration)),
        };
}

public sealed record Enemy6009Skill4Config(
    float HpTrigger = 40,
    float AspdBuffPercent = 25,
    float PhysicDmgReduce = 40,
    float BuffDuration = 8,
    float BurnTriggerChance = 25,
    float BurnDuration = 2
) : SkillData;

/// <summary>With little health left he strikes faster and takes less harm for a while, and his blows burn for as long as it lasts.</summary>
public sealed class Enemy6009Skill4 : PassiveSkill<Enemy6009Skill4Config>
{
    /// <summary>
    /// Lets the two buffs come once after each Begin, even if he is healed and falls low again. The
    /// burning blows don't ask for it.
    /// </summary>
    private bool hasFlared;

    protected override void Begin()
    {
        hasFlared = false;
        OwnerModel.HealthChangedEvent += _ =>
        {
            if (hasFlared || OwnerModel.IsDead || !IsLow)
                return;
            // Set before the buffs, so that a health change they might cause can't start them
            // twice.
            hasFlared = true;
            Apply(Raise(OwnerModel, StatType.AttackSpeed, Row.AspdBuffPercent, Row.BuffDuration));
            Apply(TakesLess(OwnerModel, Row.PhysicDmgReduce, Row.BuffDuration, DamageType.PHYSICS, "shield"));
        };
        OwnerModel.OnDealDamage += blow =>
        {
            // Looks at his health at each blow and not at the buffs, so healing above the mark
            // ends the burning.
            if (IsLow && blow.Source == DamageSource.FromMeleeAttack && Luck(Row.BurnTriggerChance))
                Apply(new BurnModel(OwnerModel, blow.Target, Row.BurnDuration));
        };
    }

    /// <summary>
    /// HpTrigger is a percentage and HpPercent a share: 40 becomes 0.4, and exactly 0.4 isn't low
    /// yet.
    /// </summary>
    private bool IsLow => OwnerModel.HpPercent < Row.HpTrigger / 100;
}
