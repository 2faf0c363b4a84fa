/*
 * Makes an eidolon's attacks and skills out of lightning. The shoot component supplies tethers
 * that deal damage without delay, and the first skill drops a row of bolts around the target. The
 * other two hook into the owner's events in Begin: OnAttack passes a blow on from foe to foe,
 * OnDealDamage may add a stun. Both roll their luck anew for each blow that fits.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units.Eidolons;

// Orrum, The Thunder: lightning that jumps on, and stuns.

/// <summary>Lightning isn't thrown. It is there.</summary>
public class Eidolon9902ShootComponent : ShootComponent
{
    public override BaseBullet MakeBullet() => new TetherProjectile { DelayDealDamage = 0 };
}

public sealed record Eidolon9902Skill1Config(float RatioDamage, int NumberTarget, float Cooldown = 10)
    : SkillData(NumberTarget, RatioDamage),
        IHasCooldown
{
    public override Eidolon9902Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.25f), w.Count(4, 6));
}

/// <summary>Lightning falls around the target several times.</summary>
public sealed class Eidolon9902Skill1 : ActiveSkill<Eidolon9902Skill1Config>
{
    private const float Spread = 1.6f,
        Radius = 1.2f,
        BetweenSeconds = 0.1f;

    protected override void Strike()
    {
        // Without a live target the bolts fall around the owner himself, so the strike still
        // happens.
        var centre = (LiveTarget ?? OwnerModel).PosWorld;
        // The bolts are all put at once and only their delays set them apart: four of them wait 0,
        // 0.1, 0.2 and 0.3 seconds. Each gets its own random place.
        for (int i = 0; i < Row.NumberTarget; i++)
            Put(Bolt(i * BetweenSeconds), GamePlayHelper.GetValidPointInRange(centre, Spread), Row.RatioDamage);
    }

    private StaticObject Bolt(float delay) =>
        new()
        {
            DelayTime = delay,
            Burst = Radius,
            Impact = "bolt-{element}",
        };
}

public sealed record Eidolon9902Skill2Config(float RatioTrigger, int NumberTarget = 4, float RatioDamageReduce = 25)
    : SkillData(RatioTrigger, NumberTarget, RatioDamageReduce)
{
    /// <summary>
    /// Grows by level alone, not by the worth of a hit: level 1 gives 30, level 2 gives 35.
    /// </summary>
    public override Eidolon9902Skill2Config At(SkillWorth w) => new(25 + 5 * w.Level);
}

/// <summary>Now and then an attack jumps on to other foes, a little weaker each time.</summary>
public sealed class Eidolon9902Skill2 : PassiveSkill<Eidolon9902Skill2Config>
{
    private const float Reach = 3;

    protected override void Begin() =>
        OwnerModel.OnAttack += blow =>
        {
            if (blow.Source.IsAttack() && Luck(Row.RatioTrigger))
                PassOn(blow.Damage, blow.Type, blow.Target);
        };

    private void PassOn(float damage, DamageType type, CharacterModel first)
    {
        var (last, told) = (first, 1);
        var nearest = FoesAt(first.PosWorld, Reach).OrderBy(foe => Vector2.DistanceSquared(foe.PosWorld, first.PosWorld));
        // The first target was hit by the attack itself and counts as one of NumberTarget, so 4
        // means three jumps at most. The order is by distance from him, not from the foe hit last.
        foreach (var foe in nearest.Where(foe => foe != first).Take(Row.NumberTarget - 1))
        {
            // Each share is taken from the full damage: with 25, a blow of 100 passes on 75, 50
            // and 25. The floor of 0 keeps a long chain from dealing negative damage.
            float share = Math.Max(1 - told++ * Row.RatioDamageReduce / 100, 0);
            Shoot(new TetherProjectile { From = last }, GetDamageInfo(damage * share, foe, type: type, critChance: CritChance));
            last = foe;
        }
    }
}

public sealed record Eidolon9902Skill3Config(float RatioTrigger, float DurationStun = 1) : SkillData(RatioTrigger, DurationStun)
{
    public override Eidolon9902Skill3Config At(SkillWorth w) => new(6 + 2 * w.Level);
}

/// <summary>Now and then an attack stuns. Whoever stands too near hears nothing for a while.</summary>
public sealed class Eidolon9902Skill3 : PassiveSkill<Eidolon9902Skill3Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            // Luck comes last, so it is rolled only for a fitting source and a target who is still
            // alive.
            if (
                blow.Source is DamageSource.FromMeleeAttack or DamageSource.FromRangeAttack or DamageSource.FromSkill_2
                && !blow.Target.IsDead
                && Luck(Row.RatioTrigger)
            )
                Apply(new StunEffectModel(OwnerModel, blow.Target, Row.DurationStun));
        };
}
