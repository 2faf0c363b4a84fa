using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Units;

/// <summary>A unit's level and the stats it has there.</summary>
public record CharacterLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo);

public sealed record HeroLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo) : CharacterLevelModel(Level, CharacterStatsInfo);

public sealed record EidolonLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo) : CharacterLevelModel(Level, CharacterStatsInfo);

public sealed record BossLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo) : CharacterLevelModel(Level, CharacterStatsInfo);

public sealed record PetLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo) : CharacterLevelModel(Level, CharacterStatsInfo);

public sealed record HeroPetLevelModel(CharacterStatsInfo CharacterStatsInfo) : CharacterLevelModel(1, CharacterStatsInfo);

/// <summary>An enemy's level, and what this spawn of it is and leaves behind.</summary>
public sealed record EnemyLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo, DeathDataIdentity DeathDataIdentity) : CharacterLevelModel(Level, CharacterStatsInfo)
{
    public bool IsBoss { get; private set; }
    public bool IsScale { get; private set; }
    public IReadOnlyList<ResourceData> Rewards { get; private set; } = [];

    public void SetIsBossAndScale(bool isBoss, bool isScale) => (IsBoss, IsScale) = (isBoss, isScale);

    public void SetRewardDrop(IReadOnlyList<ResourceData> rewards) => Rewards = rewards;
}
