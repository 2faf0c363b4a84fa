namespace Emberhold.Units;

/// <summary>What a hero takes from one labyrinth room to the next.</summary>
public sealed record HeroCacheData(int HeroId, float HpCache, IReadOnlyList<float> ListSkillCooldown, string[]? ExtendData = null);

/// <summary>What a skill hands to the pet that it calls. Each such skill has its own kind.</summary>
public abstract class PetSpawnData
{
    public T GetData<T>() where T : PetSpawnData => this as T ?? throw new InvalidCastException($"Cannot cast PetSpawnData to {typeof(T).Name}");
}
