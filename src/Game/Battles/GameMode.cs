using Emberhold.App;
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Modes;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.Labyrinth;
using Emberhold.Modes.Towers;
using Emberhold.Modes.WorldBoss;
using Emberhold.Protocol;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Units;

namespace Emberhold.Battles;

/// <summary>Where a battle was started: the tab, and the windows that lead to it.</summary>
/// <param name="Event">What has to be open still.</param>
public sealed record WayBack(
    TabHomeIds Tab,
    IEnumerable<Func<Task>> Windows,
    bool IsOnline = false,
    EventOnlineType Event = EventOnlineType.None
);

/// <summary>
/// All that tells one mode from the next, for everybody who isn't the mode
/// itself. The present battle knows its own: <c>Battle.Mode.Song</c>.
/// Festivals write theirs in <see cref="Festival.All"/>.
/// </summary>
/// <param name="Scene">Where it is fought.</param>
/// <param name="Team">The formation that it sends out.</param>
/// <param name="Map">Its field, or the first of them.</param>
public sealed record GameMode(ModeType Type, Type Scene, FormationType Team, string Song, string Map)
{
    private const int MapsPerLand = 5;

    private static readonly string[] Lands = ["meadow", "dunes", "frost", "marsh", "ember", "starlit"];

    public string Screen => ViewBook.KeyOf(Scene);

    /// <summary>The map that this row is about, where each has one of its own.</summary>
    public int? MapId { get; init; }

    public Func<WayBack> Back { get; init; } = () => new(TabHomeIds.Town, []);

    /// <summary>What the button that leads back says.</summary>
    public string BackText { get; init; } = "button/back";

    /// <summary>Where the player's choice to steer or to watch is kept; null in modes that always begin anew.</summary>
    public Func<IAutoChoice?> AutoChoice { get; init; } = () => null;

    /// <summary>Nobody steers there, ever.</summary>
    public bool IsAutomatic { get; init; }

    /// <summary>Another player's team is fought.</summary>
    public bool IsPvp { get; init; }

    /// <summary>A win pays what lies on the field. Elsewhere foes leave nothing, and there is nothing to gather.</summary>
    public bool HasLoot { get; init; }

    /// <summary>What is felled, opened or met there is noted for good.</summary>
    public bool KeepsClaims { get; init; }

    /// <summary>Nobody can be hurt.</summary>
    public bool IsHarmless { get; init; }

    /// <summary>The team goes from room to room, and what has happened to it goes along.</summary>
    public bool HasRooms { get; init; }

    /// <summary>The boss doesn't die there, it rises to the next level.</summary>
    public bool HasLevelledBoss { get; init; }

    /// <summary>The damage is a score: no blow counts for more than there was left to take.</summary>
    public bool IsScored { get; init; }

    /// <summary>Who can only strike finds the last foe wherever it stands.</summary>
    public bool SeesAll { get; init; }

    /// <summary>Per cent taken off every hit: fights between teams last longer than others.</summary>
    public Func<float?> Softened { get; init; } = () => null;

    /// <summary>What its defenders don't feel.</summary>
    public DamageType? Unfelt { get; init; }

    /// <summary>Heroes who are stronger there than elsewhere, for a season or for a day.</summary>
    public Func<IReadOnlyList<int>> Favourites { get; init; } = () => [];

    /// <summary>What makes them so.</summary>
    public Func<IEnumerable<BuffStatConfig>> Favours { get; init; } = () => [];

    /// <summary>The player who is fought.</summary>
    public Func<ArenaServerData?> Rival { get; init; } = () => null;

    /// <summary>A team that others see, what the server has of it, and how it gets there.</summary>
    public (FormationType Team, Func<byte[]?> Known, Func<TeamData, Task<GameClientCode>> Send)? Shown { get; init; }

    /// <summary>What everybody has done so far, where a fight is only a part of it.</summary>
    public Func<IReadOnlyDictionary<int, TrackingStats>> Deeds { get; init; } = () => new Dictionary<int, TrackingStats>();

    /// <summary>A festival may be over with the day, so a fight through midnight still belongs to the old one.</summary>
    public bool MayEndAtMidnight { get; init; }

    private static readonly GameMode None = new(ModeType.None, typeof(HomeScene), FormationType.Campaign, Lands[0], "")
    {
        HasLoot = true,
    };

    public static readonly GameMode[] All =
    [
        None,
        .. Lands.SelectMany(
            (song, land) => Enumerable.Range(land * MapsPerLand + 1, MapsPerLand).Select(map => Campaign(map, song))
        ),
        Dungeon(DungeonMode.SlimeCave, "marsh", "jelly-cellar"),
        Dungeon(DungeonMode.GoblinLair, "meadow", "goblin-pantry"),
        Dungeon(DungeonMode.EidolonRuin, "starlit", "hall-of-halves"),
        Dungeon(DungeonMode.DarkForest, "frost", "hushwood"),
        Dungeon(DungeonMode.RuneDungeon, "ember", "chisel-vaults"),
        Tower(TowerModeType.MainTower, FormationType.Tower, "long-candle"),
        Tower(TowerModeType.Agony, FormationType.Agony, "quill") with
        {
            Unfelt = DamageType.PHYSICS,
        },
        Tower(TowerModeType.Misery, FormationType.Misery, "doorstop") with
        {
            Unfelt = DamageType.MAGIC,
        },
        new(ModeType.Arena, typeof(BattleArenaScene), FormationType.ArenaAttack, "arena", "arena")
        {
            IsPvp = true,
            Rival = () => ArenaService.Instance.NearestEnemy,
            Shown = (
                FormationType.ArenaDefense,
                () => ArenaService.Instance.YourData?.HeroDefenseData,
                team => ArenaService.Instance.UpdateTeamDefense(team)
            ),
            IsAutomatic = true,
            SeesAll = true,
            Softened = () => Tables.GetData<ArenaModeConfig>().ArenaConfig.RatioReduceAtk,
            Back = () => new(TabHomeIds.ShadowRealm, [() => ArenaModal.Open(findsOpponent: true)], IsOnline: true),
        },
        new(ModeType.WorldBoss, typeof(BattleWorldBossScene), FormationType.WorldBoss, "boss", "grumbold")
        {
            HasLevelledBoss = true,
            IsScored = true,
            Shown = (
                FormationType.WorldBoss,
                () => WorldBossService.Instance.YourData?.HeroAttackData,
                team => WorldBossService.Instance.UpdateTeam(team)
            ),
            Favourites = () => WorldBossService.Instance.BuffHero,
            Favours = () => WorldBossService.Instance.BuffStats,
            AutoChoice = () => Player.WorldBossUserData,
            Back = () => new(TabHomeIds.ShadowRealm, [DirectionGoTo.Window(ScreenIds.world_boss_modal)], IsOnline: true),
        },
        new(ModeType.Labyrinth, typeof(BattleLabyrinthScene), FormationType.Labyrinth, "labyrinth", "maze-gates")
        {
            HasRooms = true,
            Deeds = () => Player.LabyrinthUserData.TrackingData,
            Back = () => new(TabHomeIds.ShadowRealm, [DirectionGoTo.Window(ScreenIds.labyrinth_modal)]),
        },
        new(ModeType.HeroTrial, typeof(BattleHeroTrialScene), FormationType.Campaign, Lands[0], "jelly-cellar")
        {
            IsHarmless = true,
            Back = HeroTrialBattleController.WayBack,
        },
        .. Festival.All.Where(festival => festival.Fight != null).Select(Fair),
    ];

    /// <summary>The row of a mode; of its first map, if it has none for this one.</summary>
    public static GameMode Of(ModeType type, int map = 0) =>
        Array.Find(All, mode => mode.Type == type && (mode.MapId ?? map) == map)
        ?? Array.Find(All, mode => mode.Type == type)
        ?? throw new ArgumentException($"{type} has no row in GameMode.All.");

    /// <summary>Where a team fights; of several modes the first.</summary>
    public static GameMode Of(FormationType team) => Array.Find(All, mode => mode.Team == team) ?? None;

    /// <summary>Whether a hero is of use there: the blows are felt, or they help those whose are.</summary>
    public bool Needs(int hero) =>
        Tables.GetHeroStatsBaseInfo(hero) is not { } stats
        || stats.DamageType != Unfelt
        || stats.ClassHero == UnitClass.Supporter;

    /// <summary>What heroes are compared by before a fight there: whoever can do nothing comes last, however strong.</summary>
    public (bool IsNeeded, int Power) Worth(int hero, int power) => (Needs(hero), power);

    private static GameMode Campaign(int map, string song) =>
        new(ModeType.Campaign, typeof(BattleCampaignScene), FormationType.Campaign, song, PathUtils.MapCampaign(map))
        {
            MapId = map,
            HasLoot = true,
            KeepsClaims = true,
            AutoChoice = () => Player.CampaignUserData,
            BackText = "button/to_map",
            Back = CampaignWays.WayBack,
        };

    private static GameMode Dungeon(DungeonMode dungeon, string song, string map) =>
        new(ModeType.DailyDungeon, typeof(BattleDungeonScene), FormationType.Campaign, song, map)
        {
            MapId = (int)dungeon,
            AutoChoice = () => Player.DungeonUserData,
            Back = () => DungeonKinds.WayBack(dungeon),
        };

    private static GameMode Tower(TowerModeType tower, FormationType team, string map) =>
        new(ModeType.Tower, typeof(BattleTowerScene), team, "tower", map)
        {
            MapId = (int)tower,
            IsAutomatic = true,
            SeesAll = true,
            Softened = () => Tables.GetData<TowerConfigData>().TowerConfigItems.FirstOrDefault()?.RatioReduceAtk,
            Back = () => TowerBattleController.WayBack(tower),
        };

    /// <summary>A rift is fought as a floor of the tower is, and a rush like the world's boss.</summary>
    private static GameMode Fair(Festival festival)
    {
        var fight = festival.Fight!;
        GameMode mode = fight.IsRift
            ? new(fight.Mode, typeof(BattleTowerScene), fight.Team, festival.Song, fight.Map) { IsAutomatic = true }
            : new(fight.Mode, typeof(BattleBossRushScene), fight.Team, "boss", fight.Map) { HasLevelledBoss = true };
        return mode with
        {
            MayEndAtMidnight = true,
            AutoChoice = () => festival.Record as IAutoChoice,
            Favourites = () => fight.IsRift || !festival.IsOn ? [] : RushDay.HelpersOf(festival),
            Favours = () => festival.Record is IBossRushUserData { BuffStatConfig: { } buff } ? [buff] : [],
            Back = () =>
                new(
                    TabHomeIds.Town,
                    [DirectionGoTo.Window(festival.Hub), DirectionGoTo.Window(festival.Doors[0].Window)],
                    IsOnline: true,
                    festival.Type
                ),
        };
    }
}
