namespace Emberhold.Core;

public enum TeamFocus
{
    All = 0,
    Ally = 1,
    Enemy = 2,
}

public enum PetActionType
{
    None = 0,
    Upgrade = 1,
    Promote = 2,
    FeedBerry = 3,
}

public enum VfxActionType
{
    Spawn = 0,
    Remove = 1,
}

// Town

public readonly record struct AirshipQuestClaimMessage;

public readonly record struct BerryActionMessage(int SpotId, BerrySpotAction Action);

public readonly record struct BuildingUpgradeMessage(TypeBuilding Building);

/// <param name="CurrLevel">The level reached.</param>
public readonly record struct BuildingUpgradeCompleteMessage(TypeBuilding Building, int CurrLevel);

public readonly record struct BuildingUpgradeShortenMessage(TypeBuilding TypeBuilding);

public readonly record struct CancelBuildingUpgradeMessage(TypeBuilding TypeBuilding);

public readonly record struct CollectResourceIdleFxMessage(int NumberItem, ResourceData Reward, Vector2 From);

public readonly record struct NPCDetectPlayerMessage(Vector2 NpcPos, TypeBuilding TypeBuilding, bool IsDetected);

/// <summary>Home, to this tab and building.</summary>
/// <param name="Page">The name of a page in the building; without one the door stays closed.</param>
/// <param name="Guest">Whom to find there.</param>
public readonly record struct QuestGoToMessage(
    TabHomeIds TabHomeId,
    TypeBuilding BuildingTarget = TypeBuilding.TownHall,
    string Page = "",
    int Guest = 0
);

// Battle

/// <summary>Where auto battle sends the leader.</summary>
public readonly record struct AutoInputMessage(Vector2 Direction, TeamFocus TeamFocus);

/// <summary>Where the player sends the leader.</summary>
public readonly record struct LeaderInputMessage(Vector2 Direction);

public readonly record struct StopMoveMessage;

public readonly record struct BossHealthBarChangeMessage(
    int BossId,
    float CurrentHealth,
    float MaxHealth,
    int SkinId,
    bool IsActive = true
)
{
    public BossHealthBarChangeMessage(bool isActive)
        : this(0, 0, 0, 0, isActive) { }
}

/// <summary>A battle is over, and all that follows from it is noted.</summary>
public readonly record struct GameResultAnalyticsMessage(ModeType ModeType, bool IsWin);

public readonly record struct GameStateChangedMessage(GameStateEventType GameStateType);

public readonly record struct RemoveAllHeroMessage;

public readonly record struct TrackingAtkMessage(int UnitId, float Value, TeamType TeamType);

public readonly record struct TrackingDefenseMessage(int UnitId, float Value, TeamType TeamType);

public readonly record struct TrackingHealMessage(int UnitId, float Value, TeamType TeamType);

public readonly record struct VfxBattleUiMessage(string EffectType, string EffectName, VfxActionType ActionType);

public readonly record struct WorldBossDeathMessage(int BossId, int CurrentLevel, bool IsMaxLevel);

// Heroes, items and progress

public readonly record struct EidolonPromoteMessage(int EidolonId, int LevelPromote);

public readonly record struct EidolonUpgradeMessage(int EidolonId, int EidolonLevel);

public readonly record struct HeroPromoteMessage(int HeroId, int LevelPromote);

public readonly record struct HeroTranscendMessage(int HeroId, int LevelTranscend);

public readonly record struct HeroUpgradeMessage(int HeroId, int HeroLevel);

/// <param name="ExtendData">The level or promotion reached, or the berries fed.</param>
public readonly record struct PetActionMessage(int PetId, PetActionType ActionType, int ExtendData);

public readonly record struct SummonEidolonMessage(IReadOnlyList<ResourceDataExtra> Results);

public readonly record struct SummonEquipmentMessage(IReadOnlyList<ResourceDataExtra> Results);

public readonly record struct SummonHeroMessage(IReadOnlyList<ResourceDataExtra> Results);

public readonly record struct SummonPetMessage(IReadOnlyList<ResourceDataExtra> Results);

public readonly record struct SummonSoulboundMessage(IReadOnlyList<ResourceDataExtra> Results);

public readonly record struct TeamFormationChangeMessage(FormationType FormationType, int[] HeroIds);

// Player, screens, guided start

public readonly record struct ChangeAvatarMessage(int NewAvatarId);

public readonly record struct ChangeLanguageMessage(LanguageType LanguageType);

/// <param name="Value">The change, not the amount held.</param>
public readonly record struct ChangeMoneyMessage(MoneyType MoneyType, long Value);

public readonly record struct ChangeUserNameMessage(string NewName);
