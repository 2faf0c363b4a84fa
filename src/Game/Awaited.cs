// Types that other folders are about to bring, as small as units need them. Whoever adds the real one deletes its lines here;
// the file goes with the last of them.
#pragma warning disable IDE0161 // one file for several folders, for a short while

namespace Emberhold.Core
{
    using Emberhold.Config;
    using Emberhold.Units;
    using Emberhold.Units.Effects;

    public enum EventOnlineType
    {
        None = -1, Halloween = 3, SkinBundle = 4, Xmas = 7, LunarNY = 8, Spring = 9, Summer1 = 11, Summer2 = 12, GoldenFall = 14, MidAutumnFestival = 15,
    }

    public interface IUpdatable
    {
        void UpdateManually();
    }

    public sealed class UpdateManager : Singleton<UpdateManager>
    {
        private readonly List<IUpdatable> modules = [], ticked = [];

        public UpdateManager() => MainLoop.Modules.Add(Tick);

        public void Register(IUpdatable module) => modules.Add(module);

        public void Unregister(IUpdatable module) => modules.Remove(module);

        private void Tick()
        {
            if (Instance != this)
            {
                MainLoop.Modules.Remove(Tick);
                return;
            }
            ticked.Clear();
            ticked.AddRange(modules);
            foreach (var module in ticked)
            {
                try { module.UpdateManually(); }
                catch (Exception e) { Log.Exception(e, module); }
            }
        }
    }

    public sealed class MessageManager : Singleton<MessageManager>
    {
        private readonly Dictionary<Type, Delegate?> handlers = [];

        public void PublisherGlobal<T>(T message) => (handlers.GetValueOrDefault(typeof(T)) as Action<T>)?.Invoke(message);

        public void SubscriberGlobal<T>(Action<T> handler, Lifetime? lifetime = null)
        {
            handlers[typeof(T)] = Delegate.Combine(handlers.GetValueOrDefault(typeof(T)), handler);
            lifetime?.OnEnd(() => handlers[typeof(T)] = Delegate.Remove(handlers[typeof(T)], handler));
        }
    }

    public enum TargetQuestType
    {
        Hero = 0, Equipment = 1, EnemyUnlock = 2, AnyStage = 3, AnyHero = 4, AnyEquipment = 5, BuyOnBlackMarket = 6, CollectBakeryOrMine = 7,
        CollectIdle = 8, DailyDungeon = 9, HeroOrEquipment = 10, GoblinLairLevel = 11, SlimeCaveLevel = 12, DarkForestLevel = 13, FirstClear = 14,
        ArenaMode = 15, TowerMode = 16, HeroOfRarity = 17, Online = 18, AccountLevel = 19, EquipmentOfRarity = 20, TownHall = 21, CodexLevel = 22,
        AcademyLevel = 23, FirstClearStage = 24, Tavern = 25, BlackMarket = 26, BlackSmith = 27, Bakery = 28, ClickFightCampaign = 29, CutTree = 30,
        SelectTabEquipmentGacha = 31, AutoEquip = 32, AnyEnemy = 33, CollectChest = 34, ArenaPoint = 35, ArenaFormation = 36, ClearStage = 37,
        CompleteAllQuest = 38, EquipGearFullSlot = 39, Eidolon = 40, ConsumableItem = 41, CompleteAllQuestDaily = 42, EidolonRuinLevel = 43,
        WinEidolonRuin = 44, WinGoblinLair = 45, WinSlimeCave = 46, WinDarkForest = 47, DamageWorldBoss = 48, XmasRift = 49, WorldBossMode = 50,
        LunarNyRift = 51, SpringBossRush = 52, Soulbound = 53, DailyPoint = 54, CompleteQuestDaily = 55, Pet = 56, HeroLevelHighest = 57,
        GoldenFallBossRush = 58, FirstPerfectClear = 59, TowerOfAgonyLevel = 60, TowerOfMiseryLevel = 61, LabyrinthLevel = 62, StreakLogin = 63,
        AnyPet = 64, HalloweenBossRush = 65, RuneDungeonLevel = 66, WinRuneDungeon = 67,
    }

    public enum TeamFocus { All = 0, Ally = 1, Enemy = 2 }

    public readonly record struct CharacterDiedMessage(CharacterModel CharacterModel, DeathDataIdentity DeathDataIdentity, Vector2 SpawnPos);

    public readonly record struct CharacterReviveMessage(CharacterModel CharacterModel);

    public readonly record struct CallSupportMessage(CharacterModel Source, CharacterModel? TargetUnit, ObjectInteractable? TargetObj);

    public readonly record struct LeaderInputMessage(Vector2 Direction);

    public readonly record struct StopMoveMessage;

    public readonly record struct RemoveAllHeroMessage;

    public readonly record struct AutoInputMessage(Vector2 Direction, TeamFocus TeamFocus);

    public readonly record struct LeaderStuckMessage(bool IsStuck);

    public readonly record struct TrackingAtkMessage(int UnitId, float Value, TeamType TeamType);

    public readonly record struct TrackingDefenseMessage(int UnitId, float Value, TeamType TeamType);

    public readonly record struct TrackingHealMessage(int UnitId, float Value, TeamType TeamType);

    public readonly record struct BossHealthBarChangeMessage(int BossId, float CurrentHealth, float MaxHealth, int SkinId, bool IsActive = true)
    {
        public BossHealthBarChangeMessage(bool isActive) : this(0, 0, 0, 0, isActive) { }
    }

    public static class GamePlayHelper
    {
        public static bool ValidatePointInAreaSafe(Vector2 point) => PathMap.Current?.Contains(point) ?? true;

        /// <summary>The farthest point on the way that is still short of an obstacle.</summary>
        public static Vector2 GetValidPointInSafeArea(Vector2 start, Vector2 end, float extendDistant) => PathMap.Current?.CanSee(start, end) == false ? start : end;

        public static int GetLayerBodyByTeamType(TeamType team) => team switch
        {
            TeamType.Ally => 6,
            TeamType.Enemy or TeamType.Boss => 7,
            TeamType.Object => 8,
            TeamType.Pet => 18,
            _ => 0,
        };

        /// <summary>Whether a detector on one layer sees a body on the other.</summary>
        public static bool Meets(int detector, int body) => (detector, body) is (9, 6) or (10, 7) or (11, 8);

        public static int GetLayerDetectTarget(TeamType team) => team switch { TeamType.Ally => 10, TeamType.Enemy or TeamType.Boss => 9, _ => 0 };

        public static int GetLayerDetectAlly(TeamType team) => team switch { TeamType.Ally => 9, TeamType.Enemy or TeamType.Boss => 10, _ => 0 };
    }

    public static class Utils
    {
        public static int GetRarityHero(int heroId) => heroId < 1001 ? 0 : heroId / 1000;
        public static int GetRarityEquipment(int id) => id / 100000;
        public static bool IsIdHero(int id) => id is >= 1 and <= 3999;
        public static bool IsIdHeroUr(int id) => id is >= 3001 and <= 3999;
        public static bool IsSkinId(int id) => IsIdHeroUr(id / 1000);
        public static bool IsConnect(bool showNotify, bool isCheckNewDay) => true;
        public static float GetCombatPowerGear(StatType type, float value) => value * 3;
        public static string ChangeColorOrange(string text) => $"<color=\"orange\">{text}</color>";

        /// <summary>Rates are fractions.</summary>
        public static long GetCombatPower(float damage, float attackSpeed, float lifeSteal, float critChance, float critDmg, float armor, float resistance,
            float hp, float moveSpeed, float cooldown) =>
            (long)(damage * attackSpeed * (1 + lifeSteal) * (1 + critChance * critDmg) * 3 + armor * 30 + resistance * 30 + hp * 0.8f + moveSpeed * 40 + cooldown * 300);
    }
}

namespace Emberhold.Core
{
    public readonly record struct ChangeMoneyMessage(MoneyType MoneyType, long Value);

    public readonly record struct ChangeAvatarMessage(int NewAvatarId);

    public readonly record struct ChangeUserNameMessage(string NewName);

    public static class LocalizeUtils
    {
        public static string GetText(string key) => key;
        public static string GetFormattedText(string key, params object[] args) => string.Format(System.Globalization.CultureInfo.InvariantCulture, GetText(key), args);
        public static string GetNameConsumable(int money) => GetText($"items/item_consumable_name_{money}");
        public static void SetLanguage(string code) { }
    }

    public static class DeviceUtility
    {
        public static string DeviceName => Environment.MachineName;
        public static string DetectLanguageDevice() => "en";
        public static bool IsLowEndDevice() => false;
    }

    public static class FeatureUnlockUtils
    {
        public static bool CheckFeatureUnlock(FeatureType feature, bool isShowPopup) => true;
    }

    public static class DataManager
    {
        public static Config.ConfigDataManager ConfigData { get; } = new();
    }
}

namespace Emberhold.Config
{
    using Emberhold.Core;

    public abstract class BaseConfig;

    public sealed record AcademyNodeConfig(int Id, int LevelMax, int AcademyLevelRequired, ResourceData[] UpgradeCost);

    public sealed class AcademyBuildingConfig : BaseConfig { public AcademyNodeConfig[] MasteryNodeConfig { get; init; } = []; }

    public sealed record ProductBuildingLevelConfig(MoneyType MoneyType, float ProductTimeUnit, float ProductTimeCapacity);

    public sealed class BakeryBuildingConfig : BaseConfig { public ProductBuildingLevelConfig? BakeryDatas { get; init; } }

    public sealed class GoldmineBuildingConfig : BaseConfig { public ProductBuildingLevelConfig? GoldmineDatas { get; init; } }

    public sealed record CheckinWeekConfig(int Week, CheckinDayConfig[] DayConfig);

    public sealed class CheckinConfig : BaseConfig
    {
        public CheckinWeekConfig[] CheckinDatas { get; init; } = [];
        public CheckinWeekConfig? GetWeek(int week) => Array.Find(CheckinDatas, row => row.Week == week);
    }

    public sealed record AccountLevelData(int Level, int ExpRequire, int StaminaMax, int MapMax, ResourceData[] Rewards);

    public sealed class AccountLevelConfig : BaseConfig
    {
        public AccountLevelData[] AccountLevelData { get; init; } = [];
        public AccountLevelData? GetAccountLevelData(int level) => Array.Find(AccountLevelData, row => row.Level == level);
    }

    public sealed record AdsLimitData(AdsPlacementType AdsPlacement, int Limit);

    public sealed class AdsLimitConfig : BaseConfig
    {
        public AdsLimitData[] AdsLimitDatas { get; init; } = [];
        public int GetLimit(AdsPlacementType placement) => Array.Find(AdsLimitDatas, row => row.AdsPlacement == placement)?.Limit ?? 0;
    }

    public sealed record ArenaConfigItem(int TicketMax);

    public sealed class ArenaModeConfig : BaseConfig { public ArenaConfigItem ArenaConfig { get; init; } = new(0); }

    public sealed class ArenaMarketShopConfig : BaseConfig;

    public sealed record BerrySeedDataConfig(BerryType BerryType, float[] BuffValues) { public float GetBuffValue(RarityType rarity) => BuffValues[(int)rarity]; }

    public sealed class BerryFarmBuildingConfig : BaseConfig
    {
        public BerrySeedDataConfig[] BerrySeeds { get; init; } = [];
        public BerrySeedDataConfig? GetBerryConfig(BerryType berry) => Array.Find(BerrySeeds, row => row.BerryType == berry);
    }

    public sealed record IdleRewardLevel(int Level, int MapId, int StageId);

    public class IdleRewardConfig : BaseConfig { public IdleRewardLevel[] IdleRewardLevels { get; init; } = []; }

    public sealed class HardIdleRewardConfig : IdleRewardConfig;

    public sealed record ObjectRewardConfigItem(float ResourceRate, ResourceData Reward);

    public sealed record StageInfoConfigItem;

    public sealed record EquipmentEnhanceItem(EquipmentRarity EquipmentRarity);

    public sealed record EquipmentPromoteItem(EquipmentRarity EquipmentRarity);

    public sealed record PityConfig;

    public sealed record TavernHeroLevelConfigItem;

    public sealed record TavernEidolonLevelConfigItem;

    public sealed record SummonPrice;

    public sealed record CheckinDayConfig(int Day, ResourceDataExtra[] Rewards);

    public sealed record ObjectLevelConfigItem
    {
        public int Level { get; init; }
        public string DestroyPrefabVfx { get; init; } = "";
        public float TimeRespawn { get; init; }
        public int DestroyHits { get; init; }
        public float DistanceAttack { get; init; } = 1;
        public ObjectRewardConfigItem[] Rewards { get; init; } = [];
    }

    public sealed record ChestConfigItem
    {
        public float TimeClaimTrigger { get; init; }
        public float RangeDetect { get; init; }
        public ObjectRewardConfigItem[] Rewards { get; init; } = [];
    }
}

namespace Emberhold.Ui
{
    using Emberhold.Core;

    public static class PopupUtils
    {
        public static void ShowToastMessage(string text) => Log.Info(text);
        public static Task ShowItemDetailCommon(ResourceDataExtra item, bool showLocation) => Task.CompletedTask;
    }
}

namespace Emberhold.Engine
{
    /// <summary>Moves its object with the physics; obstacles stop it.</summary>
    public sealed class SolidBody : Component
    {
        public Vector2 Velocity { get; set; }

        protected override void FixedStep() => Owner.WorldPosition += Velocity * Time.FixedDelta;
    }

    public abstract class PathMap
    {
        public static PathMap? Current { get; set; }

        public abstract bool Contains(Vector2 point);
        public abstract Vector2 Nearest(Vector2 point);

        /// <summary>Adds the points of the way, or none when there is no way.</summary>
        public abstract void FindPath(Vector2 start, Vector2 goal, List<Vector2> path);

        public abstract bool CanSee(Vector2 one, Vector2 other);
    }
}

namespace Emberhold.Units
{
    public abstract class ObjectInteractable;
}

namespace Emberhold.Units.Effects
{
    public abstract class BlindEffect : IStatusEffect
    {
        public abstract float MissChance { get; }
        public abstract StatusEffectType StatusEffectType { get; }
        public abstract StatusEffectModel StatusEffectModel { get; }
        public abstract bool HasFinished { get; }
        public abstract void Start();
        public abstract void Update();
        public abstract void Stop();
        public abstract void Restart();
    }

    /// <summary>Whether a unit takes an effect, and what becomes of those it has.</summary>
    public static class EffectRules
    {
        public static IStatusEffect? Apply(CharacterModel target, StatusEffectModel model, bool isStatusInit, bool ignoreBlock) => null;

        /// <summary>Restarts the sender's earlier effect and answers it, or ends it and answers none.</summary>
        public static IStatusEffect? TakeOver(CharacterModel target, StatusEffectModel model, bool isStack, bool isResetTime) => null;
    }
}

namespace Emberhold.Units.Skills
{
    public abstract class CharacterSkillBehavior : Component
    {
        public SkillModel? MySkillModel { get; protected set; }
        public int SkillId => MySkillModel?.Id ?? 0;
        public abstract void SetReduceCurrentCooldown(float cooldown);
        public abstract void ExtendCurrentCooldown(float cooldown);
        public abstract void StopCooldown();
        public abstract void InitSkillCooldownCurrent(float cooldown, bool isStartCooldown);
    }

    public class CharacterExecuteSkillBehavior : Behaviors.CharacterBehavior
    {
        public IReadOnlyList<CharacterSkillBehavior> AllSkills { get; } = [];
        public bool DoneInitSkill => true;
        public CharacterSkillBehavior? GetSkillActive() => null;
    }
}

namespace Emberhold.Battle
{
    using Emberhold.Core;
    using Emberhold.Units;

    public enum GameState { None = 0, Prepare = 1, Playing = 2, Pause = 3, EndGame = 4 }

    public enum ModeType
    {
        None = -1, Campaign = 0, DailyDungeon = 1, Arena = 2, Tower = 3, WorldBoss = 4, XmasRift = 5, HeroTrial = 6, LunarRift = 7, Labyrinth = 8,
        SpringBossRush = 9, GoldenFallBossRush = 10, HalloweenBossRush = 11,
    }

    public static class ModeTypes
    {
        /// <summary>The boss doesn't die there, it rises to the next level.</summary>
        public static bool HasLevelledBoss(this ModeType mode) =>
            mode is ModeType.WorldBoss or ModeType.SpringBossRush or ModeType.GoldenFallBossRush or ModeType.HalloweenBossRush;
    }

    public sealed class GameplayDataManager : Singleton<GameplayDataManager>
    {
        public GameState GameState { get; set; }
        public ModeType ModeType { get; set; } = ModeType.None;
        public int MapId { get; set; }
        public bool IsAutoBattle { get; set; }
        public bool IsInMapIdle { get; set; }
        public List<ResourceData> RewardDrops { get; } = [];

        /// <summary>Modes that always fight on their own.</summary>
        public bool ModeCanAutoPlay => ModeType is ModeType.Arena or ModeType.Tower or ModeType.XmasRift or ModeType.LunarRift;

        /// <summary>Units do something: the battle runs, or there is none and they are at home.</summary>
        public bool UnitsAct => GameState == GameState.Playing || ModeType == ModeType.None || IsInMapIdle;

        /// <summary>The share of every hit that the arena and the tower take off, known before the first hit.</summary>
        public float HitReduction { get; set; }

        /// <summary>What does nothing to the tower's defenders: PHYSICS on Agony (map 1), MAGIC on Misery (map 2).</summary>
        public DamageType IgnoredDamage => ModeType != ModeType.Tower ? DamageType.NONE
            : MapId switch { 1 => DamageType.PHYSICS, 2 => DamageType.MAGIC, _ => DamageType.NONE };
    }

    public sealed class CameraController
    {
        public static CameraController? Instance { get; set; }

        /// <summary>The middle of what the camera frames.</summary>
        public Vector2 TeamCentre { get; set; }

        public void ShakeCamera(int strength) { }
        public void FollowLeader() { }
    }

    public sealed class PoolVfxManager
    {
        public static PoolVfxManager? Instance { get; set; }

        public void ShowStatus(CharacterModel target, string name, float seconds) { }
        public void Show(CharacterModel target, string group, string name) { }
    }

    public sealed class DamageFloatingTextController
    {
        public static DamageFloatingTextController? Instance { get; set; }

        public void Show(string kind, float value, Vector2 place, DamageType type, DamageType typeOfKo) { }
    }

    public sealed class UnitsManager : Singleton<UnitsManager>
    {
        public Task<SceneObject?> CreateCurveBulletAsync(string key, SceneObject from, SceneObject to, DamageInfo hit, TeamType team) => Task.FromResult<SceneObject?>(null);
        public Task<SceneObject?> CreateStraightBulletAsync(string key, SceneObject from, SceneObject to, DamageInfo hit, TeamType team) => Task.FromResult<SceneObject?>(null);
        public Task<SceneObject?> CreateStaticObjectAsync(string key, SceneObject from, SceneObject to, DamageInfo hit, TeamType team) => Task.FromResult<SceneObject?>(null);
    }

    /// <summary>Where units go when they have left the field.</summary>
    public static class UnitPools
    {
        public static SceneObject? FirstEnemy => null;

        public static void Return(CharacterModel model) => model.OwnerTransform?.SetActive(false);
    }

    /// <summary>What enemies leave behind.</summary>
    public static class Drops
    {
        public static void Fall(EnemyModel enemy) => GameplayDataManager.Instance.RewardDrops.AddRange(enemy.Rewards);
    }
}
