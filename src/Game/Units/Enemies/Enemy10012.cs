/*
 * Speeds up a boss's attacks once her health falls below half, and gives her a burst around
 * herself and a rain of sparks. For the rain, Strike chooses the places, Light marks each one and
 * sets a fire there a second later, and the fires hand whoever they strike to Burn. All fires
 * share one table of burn times, which Strike empties for each new rain.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

/// <summary>Duchess Squib, Firework Maker: a boss whom nobody holds. With half of her health gone she loses her temper, once.</summary>
public sealed class Enemy10012 : Enemy
{
    private const float HpTrigger = 0.5f,
        AttackSpeedBuff = 1,
        Seconds = 10;

    protected override bool IsUnshakable => true;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        CharacterModel.HealthChangedEvent += LoseTemper;
    }

    private void LoseTemper(HealthChange change)
    {
        // HpPercent is a share of 1, so exactly half doesn't set her off, and neither does the
        // blow that kills her.
        if (CharacterModel.IsDead || CharacterModel.HpPercent >= HpTrigger)
            return;
        // Taken off before the buff goes on, so that a further health change doesn't bring a
        // second one.
        CharacterModel.HealthChangedEvent -= LoseTemper;
        Interactable?.GetAffectStatus(Temper());
    }

    private StatBuffEffectModel Temper() =>
        new(CharacterModel, CharacterModel, AttackSpeedBuff, StatType.AttackSpeed, Seconds, StatModifyType.TotalMultiply);
}

public sealed record Enemy10012Skill1Config(float Cooldown = 8, float BonusAtkPercent = 150, float BurnDuration = 2)
    : SkillData,
        IHasCooldown;

/// <summary>Hits and burns everybody near her: a firework that went off early.</summary>
public sealed class Enemy10012Skill1 : NearSkill<Enemy10012Skill1Config>
{
    protected override float Reach => 2.6f;

    protected override void Warn(float seconds) =>
        Indicator.Circle(OwnerModel, OwnerModel.PosWorld, Reach, seconds, CastLifetime);

    protected override void Strike()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Reach);
        HitAll(Near, Row.BonusAtkPercent, foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)));
    }
}

public sealed record Enemy10012Skill2Config(
    float Cooldown = 15,
    float NumberBullet = 6,
    float BulletDuration = 4,
    float BonusAtkHpPercent = 3,
    float Interval = 1,
    float BurnDuration = 1
) : SkillData, IHasCooldown;

/// <summary>
/// Rains sparks on the leader and all around him, the farther the
/// farther away he stands. They burn a share of whoever stays in them.
/// </summary>
public sealed class Enemy10012Skill2 : ActiveSkill<Enemy10012Skill2Config>
{
    private const float WarningSeconds = 1,
        Radius = 1;

    private readonly Dictionary<CharacterModel, double> burnt = [];

    protected override void Strike()
    {
        burnt.Clear();
        var middle = (Team.Leader ?? LiveTarget ?? OwnerModel).PosWorld;
        // Twice the way from her to the middle gives the ring its radius. With her at (0, 0) and
        // the leader at (3, 0) it is 6, and the fire at half a turn lands at (-3, 0), behind her.
        // If she is the middle herself, it is zero and all fires fall on her spot.
        var aside = 2 * (middle - OwnerModel.PosWorld);
        Light(middle);
        // Starts at 1 because the middle is the first fire: 6 gives five more, 60 degrees apart,
        // with a gap straight beyond the middle.
        for (int i = 1; i < Row.NumberBullet; i++)
            Light(middle + Vector2.TransformNormal(aside, Matrix3x2.CreateRotation(i * MathF.Tau / Row.NumberBullet)));
    }

    private void Light(Vector2 place)
    {
        Indicator.Circle(OwnerModel, place, Radius, WarningSeconds, FightLifetime);
        // Bound to the fight and not to the cast, so sparks already announced still fall after it.
        // The percentage is 0 because Burn deals the harm.
        After(WarningSeconds, () => Put(Fire(), place, 0), FightLifetime);
    }

    private Sparks Fire() =>
        new(Burn)
        {
            Duration = Row.BulletDuration + 1,
            Interval = Row.Interval,
            Burst = Radius,
        };

    /// <summary>Whoever stands in two of them burns no faster.</summary>
    private void Burn(CharacterModel foe)
    {
        // A foe not yet in the table gets the smallest double, so the first burn passes. With an
        // interval of 1, another fire 0.1 seconds later is turned away, while the next tick after
        // 1 second gets through.
        if (Time.Now - burnt.GetValueOrDefault(foe, double.MinValue) < Row.Interval / 2)
            return;
        // Noted before the damage is dealt, so a hit that fails uses up the turn as well.
        burnt[foe] = Time.Now;
        if (Deal(foe, foe.MaxHp * Row.BonusAtkHpPercent / 100, DamageType.DIRECT))
            Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration));
    }

    private sealed class Sparks(Action<CharacterModel> burn) : IntervalStaticObject
    {
        protected override void Strike(CharacterModel unit, bool showsImpact = true) => burn(unit);
    }
}
