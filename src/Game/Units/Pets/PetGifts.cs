using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Pets;

/// <summary>A pet that makes all heroes of its side stronger by being there, also those who join later.</summary>
public abstract class PetGift<T> : PassiveSkill<T>
    where T : SkillData
{
    /// <summary>What each hero gets, in percent.</summary>
    protected abstract (StatType Stat, float Percent)[] Gift { get; }

    /// <summary>Some like only one kind of hero.</summary>
    protected virtual bool IsFor(CharacterModel hero) => true;

    protected sealed override void Begin() =>
        _ = new SideBuff(this, hero => IsFor(hero) ? Gift.Select(gift => Raise(hero, gift.Stat, gift.Percent, -1)) : [])
        {
            WaitSeconds = 1,
            IsInnate = true,
        };
}

public sealed record Pet9801Skill1Config(float DmgBuff) : SkillData(DmgBuff)
{
    public override Pet9801Skill1Config At(SkillWorth w) => new(Tidy(w.Always / 2));
}

/// <summary>Tuft, Fox Kit: Fighters and Mages hit harder.</summary>
public sealed class Pet9801Skill1 : PetGift<Pet9801Skill1Config>
{
    protected override (StatType, float)[] Gift => [(StatType.Damage, Row.DmgBuff)];

    protected override bool IsFor(CharacterModel hero) => hero.ClassHero is UnitClass.Fighter or UnitClass.Mage;
}

public sealed record Pet9802Skill1Config(float BuffAspd) : SkillData(BuffAspd)
{
    public override Pet9802Skill1Config At(SkillWorth w) => new(Tidy(w.Always / 3));
}

/// <summary>Jitter, Squirrel: all heroes attack faster.</summary>
public sealed class Pet9802Skill1 : PetGift<Pet9802Skill1Config>
{
    protected override (StatType, float)[] Gift => [(StatType.AttackSpeed, Row.BuffAspd)];
}

public sealed record Pet9803Skill1Config(float BuffArmor) : SkillData(BuffArmor)
{
    public override Pet9803Skill1Config At(SkillWorth w) => new(Tidy(100 * w.Share));
}

/// <summary>Button, Pangolin: Tanks have more Armour.</summary>
public sealed class Pet9803Skill1 : PetGift<Pet9803Skill1Config>
{
    protected override (StatType, float)[] Gift => [(StatType.Armor, Row.BuffArmor)];

    protected override bool IsFor(CharacterModel hero) => hero.ClassHero == UnitClass.Tanker;
}

public sealed record Pet9804Skill1Config(float MagicResBuff) : SkillData(MagicResBuff)
{
    public override Pet9804Skill1Config At(SkillWorth w) => new(Tidy(100 * w.Share));
}

/// <summary>Woolsey, Unimpressed Lamb: Tanks have more Resistance.</summary>
public sealed class Pet9804Skill1 : PetGift<Pet9804Skill1Config>
{
    protected override (StatType, float)[] Gift => [(StatType.Resistance, Row.MagicResBuff)];

    protected override bool IsFor(CharacterModel hero) => hero.ClassHero == UnitClass.Tanker;
}

public sealed record Pet9806Skill1Config(float BuffLifeSteal) : SkillData(BuffLifeSteal)
{
    public override Pet9806Skill1Config At(SkillWorth w) => new(Tidy(20 * w.Share));
}

/// <summary>Plum, Fruit Bat: all heroes heal by their hits.</summary>
public sealed class Pet9806Skill1 : PetGift<Pet9806Skill1Config>
{
    protected override (StatType, float)[] Gift => [(StatType.LifeSteal, Row.BuffLifeSteal)];
}

public sealed record Pet9827Skill1Config(float BuffAtk) : SkillData(BuffAtk)
{
    public override Pet9827Skill1Config At(SkillWorth w) => new(Tidy(w.Always * 0.7f));
}

/// <summary>Huzzah, Griffin Cub: Fighters and Mages hit harder.</summary>
public sealed class Pet9827Skill1 : PetGift<Pet9827Skill1Config>
{
    protected override (StatType, float)[] Gift => [(StatType.Damage, Row.BuffAtk)];

    protected override bool IsFor(CharacterModel hero) => hero.ClassHero is UnitClass.Fighter or UnitClass.Mage;
}

public sealed record Pet9828Skill1Config(float BuffArmor, float BuffMres) : SkillData(BuffArmor, BuffMres)
{
    public override Pet9828Skill1Config At(SkillWorth w) => new(Tidy(100 * w.Share), Tidy(100 * w.Share));
}

/// <summary>Quilt, Elephant Calf: Tanks and Supporters have more Armour and Resistance.</summary>
public sealed class Pet9828Skill1 : PetGift<Pet9828Skill1Config>
{
    protected override (StatType, float)[] Gift => [(StatType.Armor, Row.BuffArmor), (StatType.Resistance, Row.BuffMres)];

    protected override bool IsFor(CharacterModel hero) => hero.ClassHero is UnitClass.Tanker or UnitClass.Supporter;
}
