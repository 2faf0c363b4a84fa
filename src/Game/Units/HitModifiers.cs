namespace Emberhold.Units;

/// <summary>What a modifier adds to a hit, 0.1 for +10 %: for the unit that has it, against the other one.</summary>
public delegate float HitModifier(CharacterModel unit, CharacterModel? other);

/// <summary>Damage modifiers that come from outside the fight, such as the town's academy. No effect on a unit touches them.</summary>
public sealed class HitModifiers : Singleton<HitModifiers>
{
    private readonly List<HitModifier> onDeal = [],
        onTaken = [];

    /// <summary>For what units deal (DmgDeal) or take (DmgTaken); other stats aren't for hits.</summary>
    public void Add(StatType stat, HitModifier modifier)
    {
        if (stat == StatType.DmgDeal)
            onDeal.Add(modifier);
        else if (stat == StatType.DmgTaken)
            onTaken.Add(modifier);
    }

    /// <summary>Another battle begins.</summary>
    public void Clear()
    {
        onDeal.Clear();
        onTaken.Clear();
    }

    public float Deal(CharacterModel attacker, CharacterModel? target) => Sum(onDeal, attacker, target);

    public float Taken(CharacterModel target, CharacterModel? attacker) => Sum(onTaken, target, attacker);

    private static float Sum(List<HitModifier> modifiers, CharacterModel unit, CharacterModel? other)
    {
        float sum = 0;
        foreach (var modifier in modifiers)
            sum += modifier(unit, other);
        return sum;
    }
}
