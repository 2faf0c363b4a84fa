/*
 * Gives a boss four active skills, each with a config record for its tuning numbers. Where a skill
 * warns first, Warn shows the area, and the blow comes afterwards in Strike or in a callback that
 * Begin registers under a cue name. Skills 2 and 4 aim at Team.Leader and keep the aim in a field
 * from Warn to the dash, so Warn has to run first. Skill 3 picks its victims only when it strikes,
 * and chains its bolts through OnHit.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Bosses;

// Tantara, The Upstairs Neighbour: a world boss who hunts the team's leader.

public sealed record Boss20002Skill1Config(
    float Cooldown = 10,
    float AtkConvertPercent = 100,
    float ArmorReducePercent = 20,
    float TimeStun = 1,
    float ArmorReduceDuration = 5
) : SkillData(TimeStun, ArmorReducePercent, ArmorReduceDuration), IHasCooldown;

/// <summary>Hits and stuns whoever stands too near to her feet, and thins their Armour.</summary>
public sealed class Boss20002Skill1 : ActiveSkill<Boss20002Skill1Config>
{
    private const float Radius = 2.8f;

    /// <summary>
    /// Strike looks for foes again around her feet, so whoever has left the circle by then is
    /// spared, and others who came in are hit.
    /// </summary>
    public override bool CheckCondition() =>
        base.CheckCondition() && LiveTarget is { } target && Vector2.Distance(target.PosWorld, OwnerModel.PosWorld) < Radius;

    protected override void Warn(float seconds) =>
        Indicator.Circle(OwnerModel, OwnerModel.PosWorld, Radius, seconds, CastLifetime);

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        foreach (var hero in FoesAt(OwnerModel.PosWorld, Radius))
        {
            // A hit that returns false brings neither the stun nor the loss of Armour.
            if (!Hit(hero, Row.AtkConvertPercent))
                continue;
            Apply(new StunEffectModel(OwnerModel, hero, Row.TimeStun));
            Apply(Lower(hero, StatType.Armor, Row.ArmorReducePercent, Row.ArmorReduceDuration));
        }
    }
}

public sealed record Boss20002Skill2Config(
    float Cooldown = 12,
    float AtkConvertPercent = 100,
    int StackImmortal = 2,
    float TimeReduceCooldown = 0.5f
) : SkillData, IHasCooldown;

/// <summary>
/// Whirls through the team towards its leader. Whom she meets on the way
/// makes her harder to hit afterwards; her blows bring the next whirl closer.
/// </summary>
public sealed class Boss20002Skill2 : ActiveSkill<Boss20002Skill2Config>
{
    private const float Length = 6,
        Width = 1.6f,
        Seconds = 0.4f;

    private RangeUnit crossed = null!;
    /// <summary>
    /// The block from the last whirl that met somebody, kept so that the next one can stop it.
    /// </summary>
    private IStatusEffect? guard;
    /// <summary>
    /// Set in Warn and read in Whirl, so she dashes the way that was drawn even if the leader has
    /// moved on.
    /// </summary>
    private Vector2 way;
    /// <summary>
    /// Counts heroes touched in the current whirl, whatever Hit returned for them.
    /// </summary>
    private int met;

    protected override void Begin()
    {
        guard = null;
        crossed = FoesIn(Width / 2);
        crossed.UnitInRange += Meet;
        OwnerModel.OnAttack += _ => SetReduceCurrentCooldown(Row.TimeReduceCooldown);
        OnBlow("dash", () =>
        {
            // The cue does nothing when the cast is no longer running.
            if (IsCasting)
                Whirl();
        });
    }

    public override bool CheckCondition() => base.CheckCondition() && Team.Leader != null;

    protected override void Warn(float seconds)
    {
        way = Team.Leader is { } leader ? (leader.PosWorld - OwnerModel.PosWorld).Direction() : default;
        // The leader can be gone since CheckCondition. A zero way would make a dash of no length,
        // so she goes straight down instead.
        if (way == default)
            way = -Vector2.UnitY;
        Indicator.Rect(OwnerModel.PosWorld, way * Length, Width, seconds, CastLifetime);
    }

    private void Whirl()
    {
        // Count and touched heroes start afresh, or those of the whirl before would carry over
        // into this one.
        met = 0;
        crossed.Clear();
        // Updating the range at each step is what raises Meet along the way. Guard waits for the
        // landing, when the count is complete.
        Dash(OwnerModel.PosWorld + way * Length, Seconds, step: crossed.Update, landed: Guard);
    }

    private void Meet(CharacterModel hero)
    {
        met++;
        Hit(hero, Row.AtkConvertPercent);
    }

    private void Guard()
    {
        // Meeting nobody leaves an earlier guard in place instead of swapping it for one of zero
        // hits.
        if (met == 0)
            return;
        // The new guard replaces the old, so blocks don't add up from whirl to whirl. Three heroes
        // met at 2 each give 6.
        guard?.Stop();
        guard = Apply(
            new DmgBlockHitCountEffectModel(OwnerModel, OwnerModel, DamageType.ANY, met * Row.StackImmortal, -1)
            {
                Vfx = "shield",
            }
        );
    }
}

/// <summary>
/// NumberTargetLink counts those after the first hero, so the defaults reach at most 1 + 4 = 5.
/// DamageReducePercent is the share that later bolts keep, not what they lose.
/// </summary>
public sealed record Boss20002Skill3Config(
    float Cooldown = 10,
    float AtkConvertPercent = 100,
    int NumberTargetLink = 4,
    float DamageReducePercent = 15,
    float ChanceReduceAspd = 50,
    float ReduceAspdRatio = 20,
    float ReduceAspdDuration = 4
) : SkillData(ChanceReduceAspd, ReduceAspdRatio, ReduceAspdDuration), IHasCooldown;

/// <summary>Lightning jumps from the nearest hero to the next, and slows some. They thought that they were far enough away.</summary>
public sealed class Boss20002Skill3 : ActiveSkill<Boss20002Skill3Config>
{
    protected override void Strike()
    {
        CharacterModel[] team =
        [
            .. Team.GetAllAllyActive(TeamType.Ally, false)
                .Where(CanBeHit)
                .OrderBy(hero => Vector2.DistanceSquared(hero.PosWorld, OwnerModel.PosWorld)),
        ];
        if (team is not [var first, .. var others])
            return;
        float damage = PercentOf(StatType.Damage, Row.AtkConvertPercent);
        // The bolt strikes a moment after launch. If the first hero can't be hit by then, OnHit
        // never comes and the chain ends there.
        Shoot(new TetherProjectile { OnHit = _ => GoOn() }, GetDamageInfo(damage, first, type: DamageType.MAGIC));

        void GoOn()
        {
            Slow(first);
            // Starts with the farthest hero. Some may have fallen since the list was made, and
            // filtering before Take keeps them from using up a link. At 200 damage and 15 percent,
            // each bolt carries 30.
            foreach (var next in others.Reverse().Where(CanBeHit).Take(Row.NumberTargetLink))
                Shoot(
                    new TetherProjectile { From = first, OnHit = Slow },
                    GetDamageInfo(damage * Row.DamageReducePercent / 100, next, type: DamageType.MAGIC)
                );
        }
    }

    /// <summary>An eidolon that is only arriving would take the bolt, and nobody would feel it.</summary>
    private static bool CanBeHit(CharacterModel hero) => hero is { IsDead: false, Untargetable: false };

    /// <summary>
    /// Rolled separately for each hero who is struck, the first one included.
    /// </summary>
    private void Slow(CharacterModel hero)
    {
        if (Luck(Row.ChanceReduceAspd))
            Apply(Lower(hero, StatType.AttackSpeed, Row.ReduceAspdRatio, Row.ReduceAspdDuration));
    }
}

public sealed record Boss20002Skill4Config(float Cooldown = 15, float AtkConvertPercent = 150, float TimeIncreaseCooldown = 2)
    : SkillData(TimeIncreaseCooldown),
        IHasCooldown;

/// <summary>Leaps onto the leader. Whoever she hits waits longer for his skills.</summary>
public sealed class Boss20002Skill4 : ActiveSkill<Boss20002Skill4Config>
{
    private const float Radius = 2.2f,
        Height = 3;

    /// <summary>
    /// Fixed in Warn for the jump cue, so a leader who walks off afterwards isn't followed.
    /// </summary>
    private Vector2 landing;

    protected override void Begin() => OnCue("jump", seconds => Dash(landing, seconds, Height));

    protected override void Warn(float seconds)
    {
        var leader = Team.Leader;
        // With no leader she comes down where she stands, and no circle is drawn.
        landing = leader?.PosWorld ?? OwnerModel.PosWorld;
        if (leader != null)
            Indicator.Circle(OwnerModel, landing, Radius, seconds, CastLifetime);
    }

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        // Measured from where she is now, not from the stored landing. Cooldowns grow only where
        // Deal returns true.
        foreach (var hero in FoesAt(OwnerModel.PosWorld, Radius))
            if (Deal(hero, PercentOf(StatType.Damage, Row.AtkConvertPercent), DamageType.PHYSICS))
                Apply(new CooldownExtendEffectModel(OwnerModel, hero, Row.TimeIncreaseCooldown));
    }
}
