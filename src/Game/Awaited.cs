// Types that other folders are about to bring, as small as units need them. Whoever adds the real one deletes its lines here;
// the file goes with the last of them.
#pragma warning disable CS9113
#pragma warning disable IDE0161 // one file for several folders, for a short while

namespace Emberhold.Units
{
    public abstract class ObjectInteractable;
}

namespace Emberhold.Units.Behaviors
{
    public class CharacterLabyrinthBehavior : CharacterBehavior { public UserData.HeroCacheUserData? CreateSaveUserData() => null; }
}

namespace Emberhold.Units.Effects
{
    public class StatBuffEffectModel(CharacterModel? a, CharacterModel b, float c, StatType d, float e, StatModifyType f) : StatusEffectModel(a, b, e) { public override StatusEffectType StatusEffectType => default; public override bool IsStackable => true; }
    public class StatDebuffEffectModel(CharacterModel? a, CharacterModel b, float c, StatType d, float e, StatModifyType f) : StatusEffectModel(a, b, e) { public override StatusEffectType StatusEffectType => default; public override bool IsStackable => true; }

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
    using Emberhold.Config;
    using Emberhold.Core;
    using Emberhold.Units;

    public enum GameState { None = 0, Prepare = 1, Playing = 2, Pause = 3, EndGame = 4 }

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
        public int StageId { get; set; }
        public int StagePrefId { get; set; }
        public DifficultType DifficultType { get; set; }
        public List<ConditionStar> ConditionStars { get; set; } = [];
        public bool IsAutoBattle { get; set; }
        public bool IsInMapIdle { get; set; }
        public List<ResourceData> RewardDrops { get; } = [];

        /// <summary>The view that a hero's trial was started from.</summary>
        public string ModalSource { get; set; } = "";

        public StageInfoConfigItem StageDataConfig { get; set; } = new();
        public int NumberMineDestroy { get; set; }
        public List<int> TreesCut { get; } = [];
        public List<int> MinesDestroyed { get; } = [];
        public long TimeInBattle { get; set; }
        public TeamTrackingData OpponentTeamTracking { get; } = new();
        public void InitTracking() { }
        public float GetHpPercentRemain() => 1;
        public int GetNumberHero() => 1;
        public bool CheckTeamHasClass(UnitClass unitClass) => false;
        public int NumberKillEnemy { get; set; }
        public int NumberTreeCut { get; set; }
        public int NumberChestOpened { get; set; }

        /// <summary>What the player's side has dealt so far.</summary>
        public TeamTrackingData MyTeamTracking { get; } = new();

        /// <summary>Modes that always fight on their own.</summary>
        public bool ModeCanAutoPlay => ModeType is ModeType.Arena or ModeType.Tower or ModeType.XmasRift or ModeType.LunarRift;

        /// <summary>Units do something: the battle runs, or there is none and they are at home.</summary>
        public bool UnitsAct => GameState == GameState.Playing || ModeType == ModeType.None || IsInMapIdle;
    }

    public sealed class TeamTrackingData
    {
        public float TotalAtk { get; set; }
        public List<int> TeamUnit { get; } = [];
        public int GetTrackingAtk(int id) => 0;
        public int GetTrackingDef(int id) => 0;
        public int GetTrackingHeal(int id) => 0;
    }

    public sealed class CameraController
    {
        public static CameraController? Instance { get; set; }

        /// <summary>The middle of what the camera frames.</summary>
        public Vector2 TeamCentre { get; set; }

        public void ShakeCamera(int strength) { }
        public void FollowLeader() { }
        public void SetAutoBattle(bool isOn) { }
        public void ChangeCameraSizeSmooth(float size, float seconds) { }
    }

    public sealed class RewardGamePlayData
    {
        public bool IsVictory { get; set; }
        public bool IsFirstClear { get; set; }
        public int[] Star { get; set; } = [];
        public List<ResourceData> ListReward { get; set; } = [];
        public bool IsPerfectClear { get; set; }
    }

    public class BaseMapControl
    {
        public Vector2 StartPoint { get; set; }
        public Vector2 BossPoint { get; set; }
        public Vector2[] OwnPlaces { get; set; } = [];
        public Vector2[] OpponentPlaces { get; set; } = [];
        public Vector2? OwnEidolonPlace { get; set; }
        public Vector2? OpponentEidolonPlace { get; set; }
        public List<int> Trees { get; } = [];
        public List<int> Mines { get; } = [];
        public int NumberChest { get; set; }
        public List<CharacterModel> Foes { get; } = [];
        public bool CheckClearMap() => false;
        public List<Vector2> GetListPositionBossArea() => [];
        public void ShowChest(ObjectRewardConfigItem[] rewards, Action opened) { }
        public void ShowPortal(Action entered) { }
    }
    public sealed class MapCampaignControl : BaseMapControl { public static Task<BaseMapControl> Open(Lifetime lifetime) => Task.FromResult(new BaseMapControl()); }
    public sealed class MapDungeonControl : BaseMapControl { public static Task<BaseMapControl> Open(Lifetime lifetime) => Task.FromResult(new BaseMapControl()); }
    public sealed class MapArenaControl : BaseMapControl { public static Task<BaseMapControl> Open(Lifetime lifetime) => Task.FromResult(new BaseMapControl()); }
    public sealed class MapTowerControl : BaseMapControl { public static Task<BaseMapControl> Open(Lifetime lifetime) => Task.FromResult(new BaseMapControl()); }
    public sealed class MapWorldBossControl : BaseMapControl { public static Task<BaseMapControl> Open(Lifetime lifetime, int boss) => Task.FromResult(new BaseMapControl()); }
    public sealed class MapBossRushControl : BaseMapControl { public static Task<BaseMapControl> Open(Lifetime lifetime) => Task.FromResult(new BaseMapControl()); }
    public sealed class MapLabyrinthControl : BaseMapControl { public static Task<BaseMapControl> Open(Lifetime lifetime, StageInfoConfigItem? stage) => Task.FromResult(new BaseMapControl()); }
    public sealed class JoystickPlayer : Column { public static bool IsPostInput => false; }


    public sealed class DamageFloatingTextController
    {
        public static DamageFloatingTextController? Instance { get; set; }

        public void Show(string kind, float value, Vector2 place, DamageType type, DamageType typeOfKo) { }
    }

    public sealed class UnitsManager : Singleton<UnitsManager>
    {
        private static Task<SceneObject?> No => Task.FromResult<SceneObject?>(null);
        public Task<SceneObject?> CreateHeroAsync(int id, int level, Vector2 place) => No;
        public Task<SceneObject?> CreateHeroLabyrinthAsync(int id, int level, Vector2 place, float hp) => No;
        public Task<SceneObject?> CreateHeroTrialModeAsync(int id, int skin, Vector2 place) => No;
        public Task<SceneObject?> CreateHeroPveAsync(UserData.HeroItem hero, int codex, Vector2 place, TowerOpponentInfo row) => No;
        public Task<SceneObject?> CreateHeroPvpAsync(UserData.HeroItem hero, int codex, UserData.TeamData team, Vector2 place) => No;
        public Task<SceneObject?> CreatePetAsync(int id, TeamType team, int level, int promote, IReadOnlyList<UserData.Skill> skills, IReadOnlyList<UserData.BerryEatUserData> berries, Vector2 place) => No;
        public Task<SceneObject?> CreateBossAsync(int id, int level, Vector2 place) => No;
        public Task<SceneObject?> CreateUnitAsBossAsync(BossBaseStats stats, Vector2 place) => No;
        public Task<SceneObject?> CreateEidolonAsync(int id, int level, Vector2 place) => No;
        public Task<SceneObject?> CreateEidolonOpponentAsync(UserData.EidolonItem item, Dictionary<int, int> mastery, Vector2 place) => No;
        public Task<SceneObject?> CreateEidolonOpponentAsync(int id, int level, int promote, Vector2 place) => No;
        public Task<SceneObject?> CreateCurveBulletAsync(string key, SceneObject from, SceneObject to, DamageInfo hit, TeamType team) => Task.FromResult<SceneObject?>(null);
        public Task<SceneObject?> CreateStraightBulletAsync(string key, SceneObject from, SceneObject to, DamageInfo hit, TeamType team) => Task.FromResult<SceneObject?>(null);
        public Task<SceneObject?> CreateStaticObjectAsync(string key, SceneObject from, SceneObject to, DamageInfo hit, TeamType team) => Task.FromResult<SceneObject?>(null);
    }

    /// <summary>Where units go when they have left the field.</summary>
    public static class UnitPools
    {
        public static SceneObject? FirstEnemy => null;

        /// <summary>Between two places: nothing of a battle goes along.</summary>
        public static void Clear() { }

        public static void Return(CharacterModel model) => model.OwnerTransform?.SetActive(false);
    }

    /// <summary>What enemies leave behind.</summary>
    public static class Drops
    {
        public static void Fall(EnemyModel enemy) => GameplayDataManager.Instance.RewardDrops.AddRange(enemy.Rewards);
    }
}
