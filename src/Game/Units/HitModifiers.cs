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

    /// <summary>
    /// Changes what the heroes of a class deal (DmgDeal) or take (DmgTaken) while their health is at most this share of its maximum.
    /// Several add up, and no effect on the unit touches them.
    /// </summary>
    public void AddBelowHealth(TeamType team, Config.UnitClass unitClass, float share, StatType stat, float value)
    {
        float Modify(CharacterModel unit) =>
            unit is HeroModel && unit.TeamType == team && unit.ClassHero == unitClass && unit.HpPercent <= share ? value : 0;
        if (stat == StatType.DmgDeal) OnDeal.Add(Modify);
        else if (stat == StatType.DmgTaken) OnTaken.Add((unit, _) => Modify(unit));
    }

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
