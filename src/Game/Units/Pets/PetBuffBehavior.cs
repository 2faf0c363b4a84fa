using Emberhold.Config;
using Emberhold.Pets;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Team;

namespace Emberhold.Units.Pets;

/// <summary>What a pet that the player raised lends to every hero of its side, for the whole battle. It comes after the heroes.</summary>
[Serves(CharacterBehaviorType.PetBuff)]
public class PetBuffBehavior : CharacterBehavior
{
    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        if (model is PetModel pet) LogicBuff(pet);
        return true;
    }

    protected virtual void LogicBuff(PetModel pet)
    {
        var buffs = GetTeamBuff(pet.UnitId, pet.Level, pet.Promote, pet.ListAteBerry);
        foreach (var hero in LeaderHeroManager.Instance.GetAllHero(pet.TeamType))
            foreach (var buff in buffs)
            {
                hero.BuffStat(buff.StatType, buff.ValueAdd, StatModifyType.TotalBonus);
                hero.BuffStat(buff.StatType, buff.ValuePercent / 100, StatModifyType.TotalMultiply);
            }
    }

    /// <summary>The sum of what its level, its promotion and its berries give; percentages are whole. Berries of one kind count up to the pet's cap.</summary>
    public static List<BuffCombineStat> GetTeamBuff(int petId, int level, int promote, IEnumerable<BerryEatUserData> berries)
    {
        var tables = DataManager.ConfigData;
        List<BuffCombineStat> sources = [];
        if (tables.GetPetLevelBuffs(petId) is { } byLevel) sources.AddRange(byLevel.GetTotalBuff(level).Values);
        if (promote > 0 && tables.GetData<PetPromoteBuffConfig>() is { } byPromotion) sources.AddRange(byPromotion.GetTotalBuff(petId, promote).Values);
        foreach (var kind in berries.GroupBy(eaten => eaten.BerryType))
        {
            if (tables.GetData<PetStatCapConfig>()?.GetPetConfig(petId)?.GetStatCap(kind.Key) is not { } cap || tables.GetData<BerryFarmBuildingConfig>()?.GetBerryConfig(kind.Key) is not { } seed) continue;
            float value = Math.Min(kind.Sum(eaten => seed.GetBuffValue(eaten.BerryRarity) * eaten.BerryNumber), cap.CapValue);
            sources.Add(cap.IsPercent() ? new(cap.GetStatType(), 0, value) : new(cap.GetStatType(), value, 0));
        }
        return [.. sources.GroupBy(buff => buff.StatType).Select(stat => new BuffCombineStat(stat.Key, stat.Sum(buff => buff.ValueAdd), stat.Sum(buff => buff.ValuePercent)))];
    }
}
