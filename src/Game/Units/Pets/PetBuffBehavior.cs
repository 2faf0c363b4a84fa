using Emberhold.Pets;
using Emberhold.Units.Behaviors;

namespace Emberhold.Units.Pets;

/// <summary>What a pet that the player raised lends to every hero of its side, for the whole battle. It comes after the heroes.</summary>
[Serves(CharacterBehaviorType.PetBuff)]
public sealed class PetBuffBehavior : CharacterBehavior
{
    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        if (model is PetModel pet)
            Lend(pet);
        return true;
    }

    private static void Lend(PetModel pet)
    {
        var heroes = Team.GetAllHero(pet.TeamType);
        foreach (var buff in new PetDataModel(pet.UnitId, pet.Level, pet.Promote, pet.ListAteBerry).DictCombineStat.Values)
        // Those who throw things hit as much harder as the heroes.
        foreach (var unit in buff.StatType == StatType.Damage ? heroes.Append(pet) : heroes)
        {
            unit.BuffStat(buff.StatType, buff.ValueAdd, StatModifyType.TotalBonus);
            unit.BuffStat(buff.StatType, buff.ValuePercent / 100, StatModifyType.TotalMultiply);
        }
    }
}
