/*
 * Holds three skills of one boss that share no state: a boost to his own attack speed, a leap
 * beside the leader, and a rage in which his attacks may splash. The leap fixes its place in
 * Execute, and warning, jump and blow all use it. The rage hands a TimedForm two callbacks, one to
 * switch it on and one to undo it, and Strike only starts the form.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Simmer, Captain of the Pots: a boss who gets faster, leaps and burns.

public sealed record Enemy6008Skill1Config(float Cooldown = 12, float AspdBuffPercent = 30, float Duration = 6)
    : SkillData,
        IHasCooldown;

/// <summary>Strikes faster for a while: he comes to the boil.</summary>
public sealed class Enemy6008Skill1 : ActiveSkill<Enemy6008Skill1Config>
{
    private IStatusEffect? boil;

    protected override void Begin() => boil = null;

    protected override void Strike()
    {
        // Keeps hold of the last boost: while that runs its time starts anew, so the bonus doesn't
        // add up.
        if (boil is { HasFinished: false })
            boil.Restart();
        else
            boil = Apply(Raise(OwnerModel, StatType.AttackSpeed, Row.AspdBuffPercent, Row.Duration, vfx: "buff-attack-speed"));
    }
}

public sealed record Enemy6008Skill2Config(float Cooldown = 8, float BonusAttackPercent = 150) : SkillData, IHasCooldown;

/// <summary>Leaps beside the leader and carves.</summary>
public sealed class Enemy6008Skill2 : ActiveSkill<Enemy6008Skill2Config>
{
    private const float Radius = 1.6f,
        Beside = 3.19f,
        LeapSeconds = 0.45f;

    private Vector2 place;

    protected override void Begin() => OnBlow("jump_start", () =>
        {
            if (!IsCasting)
                return;
            // He lands on the side he comes from. From x = 0, with the place at x = 5, he goes for
            // 5 - 3.19 = 1.81.
            var beside = place + new Vector2(place.X > OwnerModel.PosWorld.X ? -Beside : Beside, 0);
            Dash(GamePlayHelper.GetValidPointInSafeArea(place, beside, Unit.BodyRadius), LeapSeconds, 2);
        });

    protected override void Execute()
    {
        // Taken once, before the cast, so the marked circle stays put when the leader walks on.
        // Without a leader there must be a current target.
        place = (Team.Leader ?? OwnerModel.CurrentTargetedTarget!).PosWorld;
        base.Execute();
    }

    protected override void Warn(float seconds) => Indicator.Circle(OwnerModel, place, Radius, seconds, CastLifetime);

    protected override void Strike()
    {
        PlayVfx("carve-{element}", place, Radius, aim: place - OwnerModel.PosWorld);
        foreach (var foe in FoesAt(place, Radius))
            Hit(foe, Row.BonusAttackPercent);
    }
}

public sealed record Enemy6008Skill3Config(
    float Cooldown = 20,
    float BuffDuration = 8,
    float AtkBuffPercent = 25,
    float SkillChance = 30,
    float BurnDuration = 3
) : SkillData, IHasCooldown;

/// <summary>His blows hit all around the target for a while, and some burn. He boils over.</summary>
public sealed class Enemy6008Skill3 : ActiveSkill<Enemy6008Skill3Config>
{
    private TimedForm rage = null!;

    protected override void Begin()
    {
        IStatusEffect? strength = null;
        // The two callbacks have to mirror each other: whatever BoilOver adds, CoolDown must take
        // back, or it would outlast the rage. The strength is shared between them, so that
        // CoolDown can stop the very effect that was applied.
        rage = new(this, BoilOver, CoolDown);

        void BoilOver()
        {
            OwnerModel.OnAttack += Splash;
            // The buff wants a share, not a percentage: 25 becomes 0.25.
            float more = Row.AtkBuffPercent / 100;
            strength = Apply(
                new StatBuffEffectModel(OwnerModel, OwnerModel, more, StatType.Damage, -1, StatModifyType.BaseMultiply)
                {
                    Vfx = "rage",
                }
            );
        }

        void CoolDown()
        {
            OwnerModel.OnAttack -= Splash;
            strength?.Stop();
        }
    }

    protected override void Strike() => rage.Begin(Row.BuffDuration);

    private void Splash(Blow blow)
    {
        // One draw for the whole attack, not one for each foe: either the splash comes for all
        // around the target or for nobody.
        if (!Luck(Row.SkillChance))
            return;
        PlayVfx("burst-{element}", blow.Target.PosWorld, 1.5f);
        foreach (var foe in FoesAt(blow.Target.PosWorld, 1.5f))
            if (Hit(foe, 100))
                Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration));
    }
}
