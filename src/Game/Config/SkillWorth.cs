namespace Emberhold.Config;

/// <summary>
/// What a skill may do at one level. It is worth a share of its hero's normal attacks; whatever it does is paid out of that:
/// damage, heals, shields, seconds of control. Percentages are of the hero's Damage unless a name says otherwise.
/// </summary>
public sealed class SkillWorth(CharacterBaseStats unit, UnitClass unitClass, int level, float shareAtTop)
{
    /// <summary>What a hero's Damage has grown to, against its base row, by the time its skills have reached levels 1 to 5.</summary>
    private static readonly float[][] GrownDamage =
    [
        [2, 3.2f, 5, 6.5f, 8],
        [2.5f, 5, 7.5f, 10, 15],
        [2.4f, 7, 10, 18, 27],
        [3, 9, 17, 30, 42],
    ];

    public int Level { get; } = level;

    /// <summary>The skill's share of the hero's normal attacks.</summary>
    public float Share { get; } = shareAtTop * (0.5f + 0.1f * level);

    private float Grown => GrownDamage[(int)unit.Rarity][Level - 1];
    private float GrownEarly => GrownDamage[(int)unit.Rarity][1];

    /// <summary>Damage to one foe for a skill that comes every so many seconds, or replaces one attack in so many.</summary>
    public float Hit(float every) => 100 * (1 + Share * every);

    /// <summary>Percent points that one ally may have for some seconds.</summary>
    public float Boost(float every, float seconds) => 100 * Share * every / seconds;

    /// <summary>The same for the whole team.</summary>
    public float BoostAll(float every, float seconds) => Boost(every, seconds) / 3;

    /// <summary>Percent points that a skill may give for good; twice that when it holds a third of the time.</summary>
    public float Always => 50 * Share;

    /// <summary>A flat amount worth a percentage of what the hero's Damage will be by then.</summary>
    public float Flat(float percent) => percent / 100 * unit.Damage * Grown;

    /// <summary>Flat armour or resistance worth a percentage of the hero's own by then. Armour grows slower than damage.</summary>
    public float FlatArmor(float percent) => percent / 100 * MathF.Max(unit.Armor, unit.Resistance) * MathF.Max(1, 0.65f * Grown);

    // How much of a stat it takes for a bit more of something. A hero who has just reached a level is
    // no stronger than before, so all levels ask the same, and what grows with them is the limit.

    public float EachDamage(float percent) => percent / 100 * unit.Damage * GrownEarly;

    public float EachHealth(float percent) => percent / 100 * unit.Hp * GrownEarly;

    public float EachArmor(float percent) => percent / 100 * MathF.Max(unit.Armor, unit.Resistance) * 0.65f * GrownEarly;

    // The same worth, told as a percentage of another stat.
    public float OfArmor(float percent) => percent * unit.Damage / unit.Armor * 1.5f;

    public float OfResistance(float percent) => percent * unit.Damage / unit.Resistance * 1.5f;

    public float OfHealth(float percent) => percent * (unitClass == UnitClass.Tanker ? 0.035f : 0.07f);

    /// <summary>Foes bring far less armour than a hero brings damage.</summary>
    public float OfTheirArmor(float percent) => percent * 20;

    /// <summary>What grows with the hero's Damage, told of a foe's Resistance: most are born with 150, and gain little.</summary>
    public float OfTheirResistance(float percent) => 100 * Flat(percent) / 150;

    /// <summary>A common foe falls to some 25 blows.</summary>
    public float OfTheirHealth(float percent) => percent * 0.04f;

    /// <summary>A number for each skill level that grows in steps: 1, 1, 2, 2, 3 from 1 to 3.</summary>
    public int Count(int first, int last) => first + (int)MathF.Round((last - first) * (Level - 1) / 4f);
}
