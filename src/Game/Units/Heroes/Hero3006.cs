/*
 * Builds a tank out of a riding animation and four skills that draw on his Armour or Health. Each
 * config's At works out the numbers of a level, and its skill reads them through Row. Two skills
 * carry a count from one cast to the next: puffs of steam for each hero in the first, attacks
 * taken in the fourth. Begin and a cleared room set both back to nothing.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

/// <summary>Chuffer, Steam Guardian: a tank on wheels who shields the team and strengthens it by each foe he hits.</summary>
public sealed class Hero3006 : Hero;

/// <summary>Why walk?</summary>
[Serves(CharacterBehaviorType.Animate, For = typeof(Hero3006))]
public sealed class Hero3006AnimateBehavior() : RideAnimateBehavior(2, "cart");

public sealed record Hero3006Skill1Config(
    float BonusAttackBaseArmor,
    float DamageBuff,
    float MaxBuffValue,
    float Cooldown = 15,
    float StunDuration = 1
) : SkillData(BonusAttackBaseArmor, DamageBuff, MaxBuffValue), IHasCooldown
{
    /// <summary>
    /// The cap is five times the Damage for one foe, made from the same expression, so Share stops
    /// at five puffs: 4 for each foe gives a cap of 20. Change one and the other has to follow.
    /// </summary>
    public override Hero3006Skill1Config At(SkillWorth w) =>
        new(Tidy(w.OfArmor((w.Hit(Cooldown) - StunningAll) * Few)), Tidy(w.Flat(12 * w.Share)), 5 * Tidy(w.Flat(12 * w.Share)));
}

/// <summary>Hits and stuns foes around him, and gives all heroes Damage for each of them. He lets off steam.</summary>
public sealed class Hero3006Skill1 : ActiveSkill<Hero3006Skill1Config>
{
    private const float Radius = 2.4f;

    /// <summary>
    /// Puffs that each hero has gathered over several casts. The buffs are ended and rebuilt with
    /// every cast, so the sum has to live here.
    /// </summary>
    private readonly Dictionary<CharacterModel, int> steam = [];

    public override bool MoveToUse => true;

    /// <summary>
    /// The soulbound makes a puff worth more but doesn't change how many fit: with 4 for each foe,
    /// a cap of 20 and a multiple of 1.5, five puffs give 30.
    /// </summary>
    private float Worth => Row.DamageBuff * (SpecialSoulbound<Soulbound600505DataItem>()?.BuffMultiple ?? 1);

    protected override void Begin() => steam.Clear();

    protected override void Strike()
    {
        PlayVfx("steam-column", OwnerModel.PosWorld, Radius);
        // Taken before anybody is hurt, so foes who fall by this very blow still count for the
        // buff.
        var foes = FoesAt(OwnerModel.PosWorld, Radius);
        foreach (var foe in foes)
            if (Deal(foe, PercentOf(StatType.Armor, Row.BonusAttackBaseArmor)))
                Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
        // Each new buff holds the hero's whole count, so the last cast's buffs have to go first,
        // or old puffs would count twice.
        StopKept();
        foreach (var hero in Heroes)
            Share(hero, foes.Length);
    }

    /// <summary>Whoever naps lets it all out.</summary>
    private void Share(CharacterModel hero, int more)
    {
        // With 3 puffs, 4 foes and room for 5, he gets 5. A cast that meets nobody adds nothing,
        // yet the old puffs are applied again, since StopKept has just ended their buff.
        int puffs = steam[hero] = Math.Min(steam.GetValueOrDefault(hero) + more, (int)(Row.MaxBuffValue / Row.DamageBuff));
        if (puffs == 0)
            return;
        var pressure = RaiseBy(hero, StatType.Damage, puffs * Worth, -1, ignoreBlock: true);
        // StopKept ends the buffs of living heroes too, and their puffs must last into the next
        // cast. Hence the look at IsDead.
        pressure.FinishedEvent = () =>
        {
            if (hero.IsDead)
                steam.Remove(hero);
        };
        ApplyAndKeep(pressure);
    }

    public override void HandleLabyrinthClearRoom()
    {
        base.HandleLabyrinthClearRoom();
        steam.Clear();
    }
}

public sealed record Hero3006Skill2Config(float ShieldBaseArmor, float Cooldown = 15, float Duration = 6, float BuffRange = 5)
    : SkillData(Duration, ShieldBaseArmor),
        IHasCooldown
{
    public override Hero3006Skill2Config At(SkillWorth w) => new(Tidy(w.OfArmor(w.Hit(Cooldown) * 0.5f)));
}

/// <summary>Shields heroes nearby and keeps bad effects off them. Doors closing.</summary>
public sealed class Hero3006Skill2 : ActiveSkill<Hero3006Skill2Config>
{
    protected override void Strike()
    {
        float shield = PercentOf(StatType.Armor, Row.ShieldBaseArmor);
        // The edge of the range still counts. The shield is reckoned once from his own Armour, so
        // all who stand near get the same.
        foreach (var hero in Heroes.Where(hero => Vector2.Distance(hero.PosWorld, OwnerModel.PosWorld) <= Row.BuffRange))
        {
            Apply(new ShieldEffectModel(OwnerModel, hero, shield, Row.Duration));
            Apply(new BlockDebuffEffectModel(OwnerModel, hero, Row.Duration));
        }
    }
}

public sealed record Hero3006Skill3Config(float HpUnitRequire, float MaxBuffValue, float CritDamageBuffPercent = 2)
    : SkillData(HpUnitRequire, CritDamageBuffPercent, MaxBuffValue)
{
    public override Hero3006Skill3Config At(SkillWorth w) => new(Tidy(w.EachHealth(10)), 14 + 2 * w.Level);
}

/// <summary>Raises the critical damage of all heroes, the more Health he has. It's the boiler.</summary>
public sealed class Hero3006Skill3 : PassiveSkill<Hero3006Skill3Config>
{
    protected override void Begin()
    {
        // Only full steps count, on both sides. With 1000 Health, 150 for a step, 2 percent each
        // and a cap of 16, that is the lesser of 6 and 8 steps: 12 percent, passed on as 0.12. It
        // is reckoned once here, so Health gained later doesn't change it.
        float percent =
            Row.CritDamageBuffPercent
            * Math.Min(
                MathF.Truncate(OwnerModel.MaxHp / Row.HpUnitRequire),
                MathF.Truncate(Row.MaxBuffValue / Row.CritDamageBuffPercent)
            );
        _ = new SideBuff(this, hero =>
            [new StatBuffEffectModel(OwnerModel, hero, percent / 100, StatType.CritDamage, -1, StatModifyType.BaseBonus)]
        )
        {
            WaitSeconds = 2,
            Outlive = true,
            IsInnate = true,
        };
    }
}

public sealed record Hero3006Skill4Config(
    float BonusDamageBaseArmorPercent,
    int NumberAttackTrigger = 8,
    float StunChance = 20,
    float Duration = 1
) : SkillData(NumberAttackTrigger, BonusDamageBaseArmorPercent, StunChance, Duration)
{
    public override Hero3006Skill4Config At(SkillWorth w) => new(Tidy(w.OfArmor(w.Hit(NumberAttackTrigger) * Few * 0.6f)));
}

/// <summary>Every few hits he takes, he hits everybody around, and may stun them: the valve opens.</summary>
public sealed class Hero3006Skill4 : ActiveSkill<Hero3006Skill4Config>
{
    private const float Radius = 2.2f;

    private int hits;

    protected override string CastVfx => "";

    protected override void Begin()
    {
        hits = 0;
        OwnerModel.OnTakeDamage += blow =>
        {
            // Harm from other sources doesn't bring the valve any nearer to opening.
            if (blow.Source.IsAttack())
                hits++;
        };
    }

    public override bool CheckCondition() => base.CheckCondition() && hits >= Row.NumberAttackTrigger;

    protected override void Strike()
    {
        // Takes off one round instead of starting at zero, because hits go on counting while he
        // can't cast: of 10 hits with a trigger of 8, 2 stay for the next time.
        hits -= Row.NumberAttackTrigger;
        PlayVfx("steam-column", OwnerModel.PosWorld, Radius);
        float damage = PercentOf(StatType.Armor, Row.BonusDamageBaseArmorPercent);
        // Luck is tried for each foe apart, and only where Deal has returned true.
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Deal(foe, damage) && Luck(Row.StunChance))
                Apply(new StunEffectModel(OwnerModel, foe, Row.Duration));
    }

    public override void HandleLabyrinthClearRoom()
    {
        base.HandleLabyrinthClearRoom();
        hits = 0;
    }
}
