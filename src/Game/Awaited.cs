// Types that other folders are about to bring, as small as units need them. Whoever adds the real one deletes its lines here;
// the file goes with the last of them.
#pragma warning disable IDE0161 // one file for several folders, for a short while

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
    }

    public sealed class CameraController
    {
        public static CameraController? Instance { get; set; }

        /// <summary>The middle of what the camera frames.</summary>
        public Vector2 TeamCentre { get; set; }

        public void ShakeCamera(int strength) { }
        public void FollowLeader() { }
    }

    public sealed class DamageFloatingTextController
    {
        public static DamageFloatingTextController? Instance { get; set; }

        public void Show(string kind, float value, Vector2 place, DamageType type, DamageType typeOfKo) { }
    }

    /// <summary>Where units go when they have left the field.</summary>
    public static class UnitPools
    {
        public static SceneObject? FirstEnemy => null;

        /// <summary>Between two places: nothing of a battle goes along.</summary>
        public static void Clear() { }

        public static void Return(CharacterModel model) => model.OwnerTransform?.SetActive(false);
    }
}
