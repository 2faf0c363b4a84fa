using Emberhold.Config;

namespace Emberhold.Units;

public readonly record struct CallSupportMessage(CharacterModel Source, CharacterModel? TargetUnit);

/// <param name="DeathDataIdentity">What it leaves behind, at <paramref name="SpawnPos"/>.</param>
public readonly record struct CharacterDiedMessage(
    CharacterModel CharacterModel,
    DeathDataIdentity DeathDataIdentity,
    Vector2 SpawnPos
);

public readonly record struct CharacterReviveMessage(CharacterModel CharacterModel);

/// <summary>A hero of the player's side has come, at home or in a battle.</summary>
public readonly record struct HeroSpawnedMessage(HeroModel HeroModel, SceneObject HeroTransform);

public readonly record struct OpponentSpawnedMessage(HeroModel HeroModel, SceneObject HeroTransform);
