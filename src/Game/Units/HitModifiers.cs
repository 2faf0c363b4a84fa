namespace Emberhold.Units;

/// <summary>
/// Damage modifiers that come from outside the fight, such as the town's academy. Whoever gives some adds a function;
/// it answers a fraction, 0.1 for +10 %. Battles begin with an empty list.
/// </summary>
public sealed class HitModifiers : Singleton<HitModifiers>
{
    /// <summary>For what the attacker (first) deals to a unit of the other side.</summary>
    public List<Func<CharacterModel, float>> OnDeal { get; } = [];

    /// <summary>For what the unit (first) takes from an attacker.</summary>
    public List<Func<CharacterModel, CharacterModel?, float>> OnTaken { get; } = [];

    public float Deal(CharacterModel attacker)
    {
        float sum = 0;
        foreach (var modifier in OnDeal) sum += modifier(attacker);
        return sum;
    }

    public float Taken(CharacterModel target, CharacterModel? attacker)
    {
        float sum = 0;
        foreach (var modifier in OnTaken) sum += modifier(target, attacker);
        return sum;
    }
}
