namespace Emberhold.Core;

/// <summary>The side or kind of a unit. Ally is the player's; Enemy and Boss fight against it.</summary>
public enum TeamType
{
    None = 0,
    Ally = 1,
    Enemy = 2,
    Object = 3,
    Trap = 4,
    DamageArea = 5,
    Boss = 6,
    Decoration = 7,
    Parasite = 8,
    Wood = 9,
    Mine = 10,
    Chest = 11,
    Pet = 12,
}

public enum UnitClass
{
    None = -1,
    Fighter = 0,
    Tanker = 1,
    Mage = 2,
    Supporter = 3,
}

/// <summary>How a hero greets: Lady is voice-lady in Content/sound/effects.txt.</summary>
public enum Voice
{
    /// <summary>Says nothing.</summary>
    None = 0,
    Child = 1,
    Man = 2,
    Lady = 3,
    Elder = 4,
    Goblin = 5,
    Giant = 6,
    Spirit = 7,
}

/// <summary>The numbers that describe a unit in a fight.</summary>
public enum StatType
{
    None = 0,
    Health = 1,
    Armor = 2,
    Resistance = 3,
    AttackSpeed = 4,
    CritChance = 5,
    CritDamage = 6,
    CooldownReduction = 7,
    Damage = 8,
    AttackMeleeRange = 9,
    AttackRange = 10,
    MoveSpeed = 11,
    LifeSteal = 12,
    HpRegen = 13,
    TimeRespawn = 14,
    ArmorPenetration = 15,
    Shield = 16,
    DistanceAttack = 17,
    MagicPenetration = 18,
    CcResistant = 19,
    LifeTime = 20,
    DmgDeal = 21,
    DmgTaken = 22,
    TimeReducePvp = 23,
    TimeReducePve = 24,
    DodgeChance = 25,
    HealScale = 26,
    IgnoreArmorResChance = 27,

    /// <summary>How many real stats there are.</summary>
    Last = 28,

    /// <summary>Armor and Resistance under one name, for display only.</summary>
    ArmorResistance = 99,
}

/// <summary>The land a foe lives in, by which the codex groups them.</summary>
public enum LandType
{
    None = 0,
    SlimeGround = 1,
    GoblinLair = 2,
    LizardDent = 3,
    DarkForest = 4,
    OrcStronghold = 5,
    FieldEnemies = 6,
    Last = 7,
}
