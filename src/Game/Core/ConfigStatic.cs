/*
 * Holds the shared limits as compile-time constants, apart from the list of default heroes, which
 * is built once at run time.
 */
namespace Emberhold.Core;

/// <summary>Limits and times that hold everywhere.</summary>
public static class ConfigStatic
{
    /// <summary>
    /// 86400 is 24 * 60 * 60, and 259200 is three such days.
    /// </summary>
    public const int TIME_SECONDS_OF_DAY = 86400,
        EVENT_QUEST_EXPIRE_TIME = 259200;

    public const float CAMERA_SIZE_NEAR = 8.4f,
        CAMERA_SIZE_FAR = Camera.Farthest;

    public const int HERO_LEVEL_MAX = 200,
        HERO_PROMOTE_MAX = 20,
        HERO_LEVEL_TRANSCENDENCE_MAX = 50,
        LEVEL_HERO_UNLOCK_TRANSCENDENCE = 50,
        PET_LEVEL_MAX = 150,
        PET_PROMOTE_MAX = 10,
        SKILL_LEVEL_MAX = 5,
        GEAR_LEVEL_ENHANCE_MAX = 20,
        GEAR_LEVEL_PROMOTE_MAX = 5,
        EIDOLON_LEVEL_MAX = 200,
        EIDOLON_PROMOTE_MAX = 20,
        HERO_LEVEL_TRIGGER_SOULBOUND = 100,
        HERO_RUNE_EQUIP_LEVEL = 10;

    public const int NUMBER_SHARD_PER_HERO = 50,
        NUMBER_SHARD_PER_EIDOLON = 50;
    public const int START_SLOT_HERO = 3,
        MAX_HERO_TEAM = 5,
        MAX_EIDOLON_TEAM = 2,
        MAX_PET_TEAM = 1;
    /// <summary>
    /// This hero is also in listHeroDefaults, so change both together.
    /// </summary>
    public const int FIRST_HERO_ID = 1009;

    /// <summary>
    /// The highest map gives 30 * VALUE_MAP = 3000, which stays below VALUE_DIFFICULTY. By the same
    /// factors 10220 splits into 1 * 10000 + 2 * 100 + 20.
    /// </summary>
    public const int MAX_MAP = 30,
        MAX_MAP_IDLE = 6,
        VALUE_DIFFICULTY = 10000,
        VALUE_MAP = 100,
        RATING_STAGE_TRIGGER = 10220;

    public const int MIN_NAME_RANGE = 4,
        MAX_NAME_RANGE = 20,
        SUMMON_10 = 10;

    /// <summary>Every player has these heroes.</summary>
    public static readonly int[] listHeroDefaults = [1, 1009];
}
