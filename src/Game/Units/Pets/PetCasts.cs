using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Pets;

/// <summary>A pet that now and then helps somebody: it says whom, and what each of them gets.</summary>
public abstract class PetCast<T> : ActiveSkill<T>
    where T : SkillData
{
    /// <summary>Chosen when the blow lands: all heroes, <see cref="Healable"/>, or whoever fits among the team.</summary>
    protected virtual IEnumerable<CharacterModel> Whom => Heroes;

    protected virtual IEnumerable<StatusEffectModel> Gifts(CharacterModel unit) => [];

    /// <summary>Those of the team who miss some health and can be given it, the weakest first.</summary>
    protected IEnumerable<CharacterModel> Healable => Friends.Where(unit => unit.CanHeal).OrderBy(unit => unit.CurrentHp);

    /// <summary>For <see cref="CharacterSkillBehavior.CheckCondition"/>, which asks in every frame.</summary>
    protected bool CanHealAnybody => Team.FindInTeam(OwnerModel.TeamType, static unit => unit.CanHeal) != null;

    protected override void Strike()
    {
        foreach (var unit in Whom.ToArray())
            Give(unit);
    }

    protected virtual void Give(CharacterModel unit)
    {
        foreach (var gift in Gifts(unit))
            Apply(gift);
    }
}

// --- for those who are hurt ---

public sealed record Pet9805Skill1Config(float HealPercent, float Cooldown = 10) : SkillData(HealPercent), IHasCooldown
{
    public override Pet9805Skill1Config At(SkillWorth w) => new(Tidy(35 * w.Share));
}

/// <summary>Porridge, Rescue Pup: heals the most hurt friend.</summary>
public sealed class Pet9805Skill1 : PetCast<Pet9805Skill1Config>
{
    public override bool CheckCondition() => base.CheckCondition() && CanHealAnybody;

    protected override IEnumerable<CharacterModel> Whom => Healable.Take(1);

    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel unit) =>
        [new HealEffectModel(OwnerModel, unit, unit.MaxHp * Row.HealPercent / 100)];
}

public sealed record Pet9809Skill1Config(float HealPercent, float Cooldown = 12, int NumberHeal = 2)
    : SkillData(HealPercent, NumberHeal),
        IHasCooldown
{
    public override Pet9809Skill1Config At(SkillWorth w) => new(Tidy(35 * w.Share));
}

/// <summary>Dabble, Mother Duck: heals the most hurt friends.</summary>
public sealed class Pet9809Skill1 : PetCast<Pet9809Skill1Config>
{
    public override bool CheckCondition() => base.CheckCondition() && CanHealAnybody;

    protected override IEnumerable<CharacterModel> Whom => Healable.Take(Row.NumberHeal);

    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel unit) =>
        [new HealEffectModel(OwnerModel, unit, unit.MaxHp * Row.HealPercent / 100)];
}

public sealed record Pet9813Skill1Config(int NumberRemove, int NumberBuff, float Cooldown = 10)
    : SkillData(NumberRemove, NumberBuff),
        IHasCooldown
{
    public override Pet9813Skill1Config At(SkillWorth w) => new(w.Count(1, 2), w.Count(2, 4));
}

/// <summary>Rinse, Washing Raccoon: takes off some of what weakens the team.</summary>
public sealed class Pet9813Skill1 : PetCast<Pet9813Skill1Config>
{
    public override bool CheckCondition() =>
        base.CheckCondition() && Team.FindInTeam(OwnerModel.TeamType, static unit => unit.IsInDebuff) != null;

    protected override IEnumerable<CharacterModel> Whom => Friends.Where(unit => unit.IsInDebuff).Take(Row.NumberBuff);

    protected override void Give(CharacterModel unit)
    {
        PlayVfx("cleanse", unit);
        unit.ClearRandomDebuffEffect(Row.NumberRemove);
    }
}

public sealed record Pet9814Skill1Config(float ShieldPercent, float Cooldown = 12, int BuffNumber = 2, float Duration = 6)
    : SkillData(BuffNumber, ShieldPercent, Duration),
        IHasCooldown
{
    public override Pet9814Skill1Config At(SkillWorth w) => new(Tidy(45 * w.Share));
}

/// <summary>Bloop, Bubble Puffer: shields the most hurt friends.</summary>
public sealed class Pet9814Skill1 : PetCast<Pet9814Skill1Config>
{
    public override bool CheckCondition() =>
        base.CheckCondition() && Team.FindInTeam(OwnerModel.TeamType, static unit => unit.IsHurt) != null;

    protected override IEnumerable<CharacterModel> Whom =>
        Friends.Where(unit => unit.IsHurt).OrderBy(unit => unit.CurrentHp).Take(Row.BuffNumber);

    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel unit) =>
        [new ShieldEffectModel(OwnerModel, unit, unit.MaxHp * Row.ShieldPercent / 100, Row.Duration)];
}

public sealed record Pet9818Skill1Config(float RegenPercent, float Cooldown = 15, float Interval = 1, float Duration = 5)
    : SkillData(RegenPercent, Duration),
        IHasCooldown
{
    public override Pet9818Skill1Config At(SkillWorth w) => new(Tidy(8 * w.Share));
}

/// <summary>Doze, Sloth: heals all heroes bit by bit. He takes his time, and then some more.</summary>
public sealed class Pet9818Skill1 : PetCast<Pet9818Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [new HealEffectModel(OwnerModel, hero, hero.MaxHp * Row.RegenPercent / 100)];

    protected override void Strike()
    {
        base.Strike();
        for (float later = Row.Interval; later < Row.Duration; later += Row.Interval)
            After(later, base.Strike, FightLifetime);
    }
}

public sealed record Pet9830Skill1Config(float HealPercent, float Cooldown = 15, float CooldownReduce = 0.5f)
    : SkillData(HealPercent, CooldownReduce),
        IHasCooldown
{
    public override Pet9830Skill1Config At(SkillWorth w) => new(Tidy(15 * w.Share));
}

/// <summary>Saffron, Phoenix Chick: heals all heroes and shortens their cooldowns.</summary>
public sealed class Pet9830Skill1 : PetCast<Pet9830Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [
            new HealEffectModel(OwnerModel, hero, hero.MaxHp * Row.HealPercent / 100),
            new CooldownReduceEffectModel(OwnerModel, hero, Row.CooldownReduce),
        ];
}

// --- for those who fight ---

public sealed record Pet9807Skill1Config(float BuffAspd, float Cooldown = 15, float Duration = 6)
    : SkillData(BuffAspd, Duration),
        IHasCooldown
{
    public override Pet9807Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration)));
}

/// <summary>Thrum, Hummingbird: makes all heroes attack faster for a while.</summary>
public sealed class Pet9807Skill1 : PetCast<Pet9807Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [Raise(hero, StatType.AttackSpeed, Row.BuffAspd, Row.Duration)];
}

public sealed record Pet9808Skill1Config(float BuffAtk, float Cooldown = 15, float Duration = 6)
    : SkillData(BuffAtk, Duration),
        IHasCooldown
{
    public override Pet9808Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration) * 0.9f));
}

/// <summary>Truffle, War Piglet: makes all heroes hit harder for a while.</summary>
public sealed class Pet9808Skill1 : PetCast<Pet9808Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [Raise(hero, StatType.Damage, Row.BuffAtk, Row.Duration)];
}

public sealed record Pet9810Skill1Config(float BuffCritChance, float Cooldown = 12, float Duration = 6)
    : SkillData(BuffCritChance, Duration),
        IHasCooldown
{
    public override Pet9810Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration) * 1.2f));
}

/// <summary>Freckle, Lucky Ladybird: gives all heroes more critical hits for a while.</summary>
public sealed class Pet9810Skill1 : PetCast<Pet9810Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [Raise(hero, StatType.CritChance, Row.BuffCritChance, Row.Duration)];
}

public sealed record Pet9811Skill1Config(float BuffCritDmg, float Cooldown = 12, float Duration = 6)
    : SkillData(BuffCritDmg, Duration),
        IHasCooldown
{
    public override Pet9811Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration) * 2.5f));
}

/// <summary>Tappet, Woodpecker: makes all heroes' critical hits harder for a while.</summary>
public sealed class Pet9811Skill1 : PetCast<Pet9811Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [Raise(hero, StatType.CritDamage, Row.BuffCritDmg, Row.Duration)];
}

public sealed record Pet9812Skill1Config(float ReducePercent, float Cooldown = 12, float Duration = 5)
    : SkillData(ReducePercent, Duration),
        IHasCooldown
{
    public override Pet9812Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration) * 0.7f));
}

/// <summary>Gable, Cottage Snail: keeps part of all harm off the heroes for a while.</summary>
public sealed class Pet9812Skill1 : PetCast<Pet9812Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [TakesLess(hero, Row.ReducePercent, Row.Duration)];
}

public sealed record Pet9817Skill1Config(
    float BuffCritChance,
    float BuffCritDmg,
    float Cooldown = 12,
    int NumberBuff = 2,
    float Duration = 6
) : SkillData(NumberBuff, BuffCritChance, BuffCritDmg, Duration), IHasCooldown
{
    public override Pet9817Skill1Config At(SkillWorth w) =>
        new(Tidy(w.Boost(Cooldown, Duration) * 0.3f), Tidy(w.Boost(Cooldown, Duration) * 0.7f));
}

/// <summary>Hoolet, Owlet: gives the strongest heroes more and harder critical hits for a while.</summary>
public sealed class Pet9817Skill1 : PetCast<Pet9817Skill1Config>
{
    protected override IEnumerable<CharacterModel> Whom => Strongest(Heroes).Take(Row.NumberBuff);

    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [
            Raise(hero, StatType.CritDamage, Row.BuffCritDmg, Row.Duration),
            Raise(hero, StatType.CritChance, Row.BuffCritChance, Row.Duration),
        ];
}

public sealed record Pet9819Skill1Config(float BuffAtk, float Cooldown = 12, float Duration = 6)
    : SkillData(BuffAtk, Duration),
        IHasCooldown
{
    public override Pet9819Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration)));
}

/// <summary>Menace, Extremely Small Tiger: makes the whole team hit harder for a while.</summary>
public sealed class Pet9819Skill1 : PetCast<Pet9819Skill1Config>
{
    protected override IEnumerable<CharacterModel> Whom => Friends;

    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel unit) =>
        [Raise(unit, StatType.Damage, Row.BuffAtk, Row.Duration)];
}

public sealed record Pet9820Skill1Config(int BlockNumber, float Cooldown = 15, float Duration = 6)
    : SkillData(BlockNumber, Duration),
        IHasCooldown
{
    public override Pet9820Skill1Config At(SkillWorth w) => new(w.Count(1, 2));
}

/// <summary>Thunk, Rhinoceros Beetle: lets every hero block the next hits.</summary>
public sealed class Pet9820Skill1 : PetCast<Pet9820Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [new DmgBlockHitCountEffectModel(OwnerModel, hero, DamageType.ANY, Row.BlockNumber, Row.Duration) { Vfx = "shield" }];
}

public sealed record Pet9823Skill1Config(float BuffAspd, float Cooldown = 10, float Duration = 5)
    : SkillData(BuffAspd, Duration),
        IHasCooldown
{
    public override Pet9823Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration)));
}

/// <summary>Zip, Jerboa: makes all heroes attack faster for a while.</summary>
public sealed class Pet9823Skill1 : PetCast<Pet9823Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [Raise(hero, StatType.AttackSpeed, Row.BuffAspd, Row.Duration)];
}

public sealed record Pet9824Skill1Config(float BuffCritChance, float Cooldown = 12, float Duration = 6)
    : SkillData(BuffCritChance, Duration),
        IHasCooldown
{
    public override Pet9824Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration) * 1.3f));
}

/// <summary>Penny, Wishing-Pond Koi: gives all heroes more critical hits for a while.</summary>
public sealed class Pet9824Skill1 : PetCast<Pet9824Skill1Config>
{
    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [Raise(hero, StatType.CritChance, Row.BuffCritChance, Row.Duration)];
}

public sealed record Pet9825Skill1Config(float ReduceCooldown, float Cooldown = 12) : SkillData(ReduceCooldown), IHasCooldown
{
    public override Pet9825Skill1Config At(SkillWorth w) => new(Tidy(6 * w.Share));
}

/// <summary>Halfpast, Clock Cuckoo: shortens the cooldowns of Supporters.</summary>
public sealed class Pet9825Skill1 : PetCast<Pet9825Skill1Config>
{
    protected override IEnumerable<CharacterModel> Whom => Friends.Where(unit => unit.ClassHero == UnitClass.Supporter);

    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel unit) =>
        [new CooldownReduceEffectModel(OwnerModel, unit, Row.ReduceCooldown)];
}

public sealed record Pet9826Skill1Config(float BuffAtk, float Cooldown = 12, float Duration = 6)
    : SkillData(BuffAtk, Duration),
        IHasCooldown
{
    public override Pet9826Skill1Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, Duration) * 0.6f));
}

/// <summary>Blot, Library Octopus: makes Mages hit harder for a while.</summary>
public sealed class Pet9826Skill1 : PetCast<Pet9826Skill1Config>
{
    protected override IEnumerable<CharacterModel> Whom => Friends.Where(unit => unit.ClassHero == UnitClass.Mage);

    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel unit) =>
        [Raise(unit, StatType.Damage, Row.BuffAtk, Row.Duration)];
}

public sealed record Pet9831Skill1Config(float BuffAtk, float Cooldown = 12, float Duration = 6)
    : SkillData(BuffAtk, Duration),
        IHasCooldown
{
    public override Pet9831Skill1Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, Duration) * 0.6f));
}

/// <summary>Jab, Boxing Joey: makes Fighters hit harder for a while.</summary>
public sealed class Pet9831Skill1 : PetCast<Pet9831Skill1Config>
{
    protected override IEnumerable<CharacterModel> Whom => Friends.Where(unit => unit.ClassHero == UnitClass.Fighter);

    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel unit) =>
        [Raise(unit, StatType.Damage, Row.BuffAtk, Row.Duration)];
}

public sealed record Pet9832Skill1Config(float BuffArmor, float BuffMres, float Cooldown = 12, float Duration = 6)
    : SkillData(BuffArmor, BuffMres, Duration),
        IHasCooldown
{
    public override Pet9832Skill1Config At(SkillWorth w) =>
        new(Tidy(w.Boost(Cooldown, Duration)), Tidy(w.Boost(Cooldown, Duration)));
}

/// <summary>Coil, Clockwork Dragonet: gives Fighters more Armour and Resistance for a while.</summary>
public sealed class Pet9832Skill1 : PetCast<Pet9832Skill1Config>
{
    protected override IEnumerable<CharacterModel> Whom => Heroes.Where(hero => hero.ClassHero == UnitClass.Fighter);

    protected override IEnumerable<StatusEffectModel> Gifts(CharacterModel hero) =>
        [Raise(hero, StatType.Armor, Row.BuffArmor, Row.Duration), Raise(hero, StatType.Resistance, Row.BuffMres, Row.Duration)];
}
