/*
 * Gives a boss a lasting heat around him, a patch of embers and a charge in several legs. The heat
 * starts in Begin and goes on apart from the casts, while each cast of the same skill picks a
 * place in Execute that Warn marks and Strike sets alight. The charge is a channel: Open resets
 * the count, and each Tick hits whoever is around him before it dashes on.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

/// <summary>Crackling, Boar of the Peaks: a boss who charges, too hot to hold.</summary>
public sealed class Enemy10011 : Enemy
{
    protected override bool IsUnshakable => true;
}

public sealed record Enemy10011Skill1Config(
    float Cooldown = 12,
    float BonusAtkPercent = 25,
    float Duration = 4,
    float Interval = 1,
    float BurnDuration = 2
) : SkillData, IHasCooldown;

/// <summary>Spreads glowing coals on one side of him. He is hot himself, too: whoever comes near burns.</summary>
public sealed class Enemy10011Skill1 : ActiveSkill<Enemy10011Skill1Config>
{
    private const float HeatRadius = 2.5f,
        HeatPercent = 10,
        Radius = 2,
        Away = 2.4f;

    private Vector2 place;

    protected override void Begin()
    {
        // Its duration has no practical end, so it relies on the Finish below. One launch is
        // enough because it follows him.
        IntervalStaticObject heat = new()
        {
            Look = "",
            Impact = "",
            Follows = OwnerModel,
            Duration = float.MaxValue,
            Burst = HeatRadius,
            DamageOf = _ => PercentOf(StatType.Damage, HeatPercent),
            OnEnter = foe => foe.Visuals.Show("burn", OwnerModel),
            OnLeave = foe => foe.Visuals.Hide("burn"),
        };
        // The 0 is only a filler for the amount: DamageOf works out 10 percent of his damage
        // instead.
        heat.Launch(
            OwnerModel.PosWorld,
            OwnerModel.GetDamageInfo(0, DamageType.MAGIC, DamageSource.FromPassive, OwnerModel, null)
        );
        // Also when he leaves the field alive.
        BuildLifetime.OnEnd(heat.Finish);
    }

    protected override void Execute()
    {
        // Fixed before the base starts the cast, so that the circle and the embers share one spot
        // even if he or the target moves meanwhile.
        place = OwnerModel.PosWorld + Away * Sides.Towards(OwnerModel, OwnerModel.CurrentTargetedTarget);
        base.Execute();
    }

    protected override void Warn(float seconds) => Indicator.Circle(OwnerModel, place, Radius, seconds, CastLifetime);

    protected override void Strike() => Put(Embers(), place, Row.BonusAtkPercent);

    private IntervalStaticObject Embers() =>
        new()
        {
            Duration = Row.Duration,
            Interval = Row.Interval,
            Burst = Radius,
            OnHit = foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)),
        };
}

public sealed record Enemy10011Skill2Config(
    float Cooldown = 8,
    float BonusAtkPercent = 50,
    float StunChance = 15,
    float StunDuration = 1
) : SkillData, IHasCooldown;

/// <summary>Charges at whoever leads four times, and tosses whatever is in his way.</summary>
public sealed class Enemy10011Skill2 : ChannelSkill<Enemy10011Skill2Config>
{
    private const int Legs = 4;
    private const float Reach = 5,
        Radius = 1.8f;

    private int tosses;

    /// <summary>
    /// Four legs of 0.5 seconds make a channel of 2 seconds.
    /// </summary>
    protected override float Duration => Legs * Interval;
    protected override float Interval => 0.5f;

    /// <summary>
    /// The current target has to be within 5, but Tick prefers to run at the leader, who may stand
    /// farther off.
    /// </summary>
    public override bool CheckCondition() =>
        base.CheckCondition()
        && OwnerModel.CurrentTargetedTarget is { } target
        && Vector2.Distance(target.PosWorld, OwnerModel.PosWorld) <= Reach;

    protected override void Open()
    {
        tosses = 0;
        Figure?.SetAnimation(AnimName, loop: true, timeScale: GetDurationSkill() / Interval);
        PlayVfx("shield", OwnerModel).Until(CastLifetime);
    }

    protected override void Tick()
    {
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Hit(foe, Row.BonusAtkPercent) && Luck(Row.StunChance))
                Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
        // Counted before the goal is looked at, so a tick without a goal uses up a leg too. The
        // fourth tick has already hit and stops here, which leaves three dashes at most.
        if (++tosses == Legs || (Team.Leader ?? LiveTarget) is not { } goal)
            return;
        var way = goal.PosWorld - OwnerModel.PosWorld;
        OwnerModel.Face(way);
        // A leg ends at the goal or as far as his speed takes him in 0.5 seconds, whichever is
        // nearer: at speed 6 with the goal 2 away, he goes 2 and not 3.
        Dash(
            OwnerModel.PosWorld
                + way.Direction() * Math.Min(way.Length(), OwnerModel.GetTotalStatValue(StatType.MoveSpeed) * Interval),
            Interval
        );
    }
}
